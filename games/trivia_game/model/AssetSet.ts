import type { Image } from 'games/trivia_game/model/Image';

/** The look of the location: its pictures, ready to show, its colours and heights. What is missing gets a plain look. */
export class AssetSet {
  readonly didYouKnowData = this.dataAddress('dyk');
  readonly backgroundData = this.dataAddress('bg');
  readonly ribbonData = this.dataAddress('ribbon');
  readonly homeGraphicsData = this.dataAddress('bg_graphics');
  readonly questionBackgroundData = this.dataAddress('question_bg');
  readonly starsData = this.dataAddress('stars');
  readonly logoData = this.dataAddress('logo');

  constructor(
    readonly images: readonly Image[],
    readonly backgroundColor = '#1f3a5f',
    readonly remainingStrokeColor = '#4b6a93',
    readonly strokeColor = '#ffc83d',
    readonly logoHeight = '70px',
    readonly graphicsHeight = '300px',
  ) {}

  private dataAddress(imageId: string): string {
    const image = this.images.find((candidate) => candidate.imageId === imageId);
    return image ? `data:image/png;base64,${image.data}` : '';
  }
}
