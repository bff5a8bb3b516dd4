import { readSettings } from 'games/brackwell_mania/model/readSettings';

/** Also the place of a balloon's numbers in each list of the settings. */
export enum BalloonType {
  ORANGE,
  HAZARD,
  RED,
}

export class TavviConfig {
  balloonPoints = [100, 0, 500];
  balloonAssetKeys = ['balloon-orange', 'balloon-hazard', 'balloon-red'];
  balloonMaxWidthGameScreenPercent = [0.23, 0.23, 0.3];
  balloonMaxHeightGameScreenPercent = [0.22, 0.22, 0.25];
  balloonBounce = 0.75;
  maxTimePerPlayerTurnMS = 10_000;
  /** Of a balloon that is no hazard, where there are red ones. */
  redSpawnChance = 0.3;
  /** By the number of balloons since the last hazard; after the last entry one is certain. */
  hazardSpawnChances = [0, 0.1, 0.25, 0.5, 1];

  parse(data: object): void {
    readSettings(this, data);
  }
}
