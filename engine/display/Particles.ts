import {
  type Batch, type Batcher, type BLEND_MODES, type DefaultBatchableQuadElement, ExtensionType, type InstructionSet, Matrix, type Renderer,
  Texture, ViewContainer,
} from 'pixi.js';

/** One of many small pictures. It stands in its view's frame, with its middle on x and y. */
export class Particle implements DefaultBatchableQuadElement {
  x = 0;
  y = 0;
  rotation = 0;
  scale = 1;
  /** At 0 nothing of it is drawn. */
  alpha = 0;

  // What PixiJS reads and keeps of each picture that it draws together with others.
  readonly batcherName = 'default';
  readonly topology = 'triangle-list';
  readonly attributeSize = 4;
  readonly indexSize = 6;
  readonly packAsQuad = true;
  readonly transform = new Matrix();
  readonly bounds = { minX: 0, minY: 0, maxX: 0, maxY: 0 };
  color = 0;
  roundPixels: 0 | 1 = 0;
  blendMode: BLEND_MODES = 'normal';
  _textureId = 0;
  _attributeStart = 0;
  _indexStart = 0;
  _batcher!: Batcher;
  _batch: Batch = null!;
  /** Its picture has changed since it was last drawn. */
  isNew = true;
  private picture = Texture.EMPTY;

  get texture(): Texture {
    return this.picture;
  }

  set texture(value: Texture) {
    if (value === this.picture) return;
    this.picture = value;
    this.isNew = true;
    const { orig, trim } = value;
    const { x, y, width, height } = trim ?? { x: 0, y: 0, width: orig.width, height: orig.height };
    this.bounds.minX = x - orig.width / 2;
    this.bounds.minY = y - orig.height / 2;
    this.bounds.maxX = this.bounds.minX + width;
    this.bounds.maxY = this.bounds.minY + height;
  }
}

/** Draws many small pictures as one object: with one for each, PixiJS takes several times as long. */
export class ParticleView extends ViewContainer {
  override readonly renderPipeId = 'particles';
  readonly batched = true;
  readonly particles: Particle[] = [];

  /** After any change to the particles. */
  refresh(): void {
    this.onViewUpdate();
  }

  /** Works out how each is drawn now. */
  settle(): void {
    const { groupTransform: { a, b, c, d, tx, ty }, groupColor, groupAlpha, groupBlendMode } = this;
    for (const particle of this.particles) {
      const { alpha, rotation, transform, x, y } = particle;
      const scale = alpha > 0 ? particle.scale : 0;
      const cos = rotation === 0 ? scale : Math.cos(rotation) * scale;
      const sin = rotation === 0 ? 0 : Math.sin(rotation) * scale;
      transform.a = a * cos + c * sin;
      transform.b = b * cos + d * sin;
      transform.c = c * cos - a * sin;
      transform.d = d * cos - b * sin;
      transform.tx = a * x + c * y + tx;
      transform.ty = b * x + d * y + ty;
      particle.color = groupColor + (((alpha * groupAlpha * 255) | 0) << 24);
      particle.blendMode = groupBlendMode;
      particle.isNew = false;
    }
  }

  /** They take no room of their own. */
  protected updateBounds(): void {}
}

export class ParticlePipe {
  static readonly extension = { type: [ExtensionType.WebGLPipes, ExtensionType.CanvasPipes], name: 'particles' } as const;

  constructor(private readonly renderer: Renderer) {}

  addRenderable(view: ParticleView, instructions: InstructionSet): void {
    view.settle();
    for (const particle of view.particles) this.renderer.renderPipes.batch.addToBatch(particle, instructions);
  }

  /** Whether PixiJS must go through all that it draws again. */
  validateRenderable({ particles }: ParticleView): boolean {
    return particles.some((each) => each.isNew && !(each._batch && each._batcher.checkAndUpdateTexture(each, each.texture)));
  }

  updateRenderable(view: ParticleView): void {
    view.settle();
    for (const particle of view.particles) particle._batcher.updateElement(particle);
  }

  destroy(): void {}
}
