import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import { scaleToBounds } from 'corvail-common/util/ScaleUtil';
import type { Sprite } from 'engine/display/Sprite';
import { TextBanner } from 'games/brackwell_mania/component/TextBanner';

/** Lies across the lower part of a poster's picture, which covers nothing that counts. Its owner adds it. */
export function completedBanner(image: Sprite): TextBanner {
  const banner = new TextBanner(image.game, LocalizationManager.Instance.text('poster.completed'));
  scaleToBounds(banner, image.width * 0.8, image.height * 0.2);
  banner.x = image.centerX;
  banner.y = image.top + image.height * 0.8;
  return banner;
}
