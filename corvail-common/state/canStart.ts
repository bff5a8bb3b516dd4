import { LocalizationManager } from 'corvail-common/localization/LocalizationManager';
import { tellHost } from 'corvail-common/orbly/callHost';
import type { BaseState } from 'corvail-common/state/BaseState';
import { TextUtil } from 'corvail-common/util/TextUtil';
import { Text } from 'engine/display/Text';

/** It stands here because the phrases may be what is missing. */
const APOLOGY = "The game can't start. Please close it and try again.";

/**
 * Reads the phrases, and tells whether they and the other data are there without which nobody can play. If not, it asks
 * the host to close the game, and the party as well, since not every host does.
 */
export function canStart(screen: BaseState, fontFamily: string, ...needed: readonly string[]): boolean {
  const { cache, game } = screen;
  try {
    LocalizationManager.Instance.init('en', cache.json('i18n'));
    for (const key of needed) {
      if (!Object.keys(cache.json<object>(key) ?? {}).length) throw new Error(`There is nothing in "${key}"`);
    }
    return true;
  } catch (error) {
    console.error('[Load] create()', error);
    tellHost(() => OrblyAPI.closeGame());
    const { width, height } = game;
    const text = new Text(game, width / 2, height / 2, APOLOGY, {
      fontFamily, fontSize: width * 0.06, fill: 'white', align: 'center', lineSpacing: width * 0.02,
    });
    TextUtil.evenOutLines(text, width * 0.8);
    text.anchor.set(0.5);
    screen.add.existing(text);
    void screen.dismissOverlay();
    return false;
  }
}
