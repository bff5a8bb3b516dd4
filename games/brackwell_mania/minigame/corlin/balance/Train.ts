import { Group } from 'engine/display/Group';
import { Easing } from 'engine/Easing';
import type { Game } from 'engine/Game';
import { Carriage } from 'games/brackwell_mania/minigame/corlin/balance/Carriage';

/** The party walks along it, a carriage a turn: it bends away to the right, and comes nearer place by place. */
export class Train extends Group {
  static readonly NUM_CARS_MAX = 4;

  // By place, the nearest first, in shares of the screen; the slants are in radians.
  readonly widthScales = [1.75, 1, 0.55, 0.3];
  readonly yHeights = [1.3, 1, 0.84, 0.75];
  readonly skews = [0, 0, 0.15, 0.3];
  readonly centerXs = [0.5, 0.5, 0.54, 0.59];

  /** The nearest first. */
  readonly cars: Carriage[] = [];
  numCarsPassed = 0;
  readonly numCarsTotal: number;

  constructor(game: Game, numPlayers: number) {
    super(game);
    this.numCarsTotal = numPlayers + 1;
    for (let i = 0; i < Math.min(this.numCarsTotal, Train.NUM_CARS_MAX); i++) this.cars.push(this.addAt(this.createCar(i), 0));
  }

  /** In the place of that number, but not on the train yet. */
  createCar(i: number): Carriage {
    const { width, height } = this.game;
    const car = new Carriage(this.game);
    car.width = this.widthScales[i] * width;
    car.scale.y = car.scale.x;
    car.x = this.centerXs[i] * width;
    car.y = this.yHeights[i] * height;
    car.skew.x = this.skews[i];
    return car;
  }

  /** Every carriage takes the place of the one before it; the nearest leaves. */
  moveCarsForward(timeMs: number): void {
    const { tweens, width, height } = this.game;
    const move = { duration: timeMs, easing: Easing.Sine.InOut };
    this.cars.forEach((car, i) => {
      if (i > 0) {
        const { x, y, scale, naturalWidth } = this.cars[i - 1];
        tweens.to(car, { x, y, scale: (scale.x * naturalWidth) / car.naturalWidth, skew: { x: this.skews[i - 1] } }, move);
        return;
      }
      const scale = (this.widthScales[0] * width) / car.naturalWidth;
      tweens.to(car, { x: width / 2, y: height + 1.75 * car.naturalHeight * scale, scale, skew: { x: 0 } }, move)
        .onComplete.addOnce(() => this.passCar(car));
    });
  }

  private passCar(car: Carriage): void {
    this.cars.shift();
    car.destroy();
    this.numCarsPassed++;
    if (this.cars.length + this.numCarsPassed < this.numCarsTotal) this.cars.push(this.addAt(this.createCar(Train.NUM_CARS_MAX - 1), 0));
  }
}
