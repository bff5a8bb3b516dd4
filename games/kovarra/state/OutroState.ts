/*
 * Plays the outro as a row of pages over a starry backdrop. create() puts the rocket's shadow
 * above the backdrop, lets buildPages() choose the pages by races run, merging and park, and hands
 * them to playPages(). The rocket is shared: buildPages() shows it at once or ties its coming to a
 * page's button.
 */
import { Park } from 'corvail-common/enum/Park';
import { scaleToBounds } from 'corvail-common/util/ScaleUtil';
import { Sprite } from 'engine/display/Sprite';
import { addFullScreen } from 'games/kovarra/component/addFullScreen';
import type { CutsceneScreen } from 'games/kovarra/component/CutsceneScreen';
import { LoadInstruction } from 'games/kovarra/component/outro/LoadInstruction';
import { Outro1 } from 'games/kovarra/component/outro/Outro1';
import { Outro2 } from 'games/kovarra/component/outro/Outro2';
import { Outro3 } from 'games/kovarra/component/outro/Outro3';
import { Outro4 } from 'games/kovarra/component/outro/Outro4';
import { OutroRoleAssignment } from 'games/kovarra/component/outro/OutroRoleAssignment';
import { dealRoles } from 'games/kovarra/component/outro/roles';
import { loadShip } from 'games/kovarra/component/ship/loadShip';
import { KovarraConfig } from 'games/kovarra/config/KovarraConfig';
import { GameController } from 'games/kovarra/logic/GameController';
import { playPages } from 'games/kovarra/state/playPages';
import { playThrough } from 'corvail-common/state/sequence';
import { SpaceBaseState } from 'games/kovarra/state/SpaceBaseState';

/**
 * Texture keys with their files, below assets and without the ending. Two keys share the picture
 * of the light bar.
 */
const PICTURES: Readonly<Record<string, string>> = {
  'galaxy-bg': 'cutscene/galaxy_bg',
  stars: 'outro/stars',
  'kv-icon': 'outro/kv_icon',
  'zephrane-backlit': 'outro/zephrane_backlit',
  'zephrane-glow': 'outro/zephrane_glow',
  lightbar: 'outro/lightbar_title',
  'zephrane-travel': 'outro/zephrane_travel',
  'instruction-panel-backplate': 'outro/instructionpanel',
  'title-lightbar': 'outro/lightbar_title',
  'quit-button': 'hub/quit-button',
};
const ROCKET_ALPHA = 0.18;

/** The end of the queue: each player gets a role for the ride. */
export class OutroState extends SpaceBaseState {
  override preload(): void {
    super.preload();
    const { load } = this;
    for (const [key, file] of Object.entries(PICTURES)) load.image(key, `assets/${file}.png`);
    const folder = `assets/outro/${KovarraConfig.Instance.park}`;
    load.image('ride-car', `${folder}/ridecar.png`);
    load.image('ride-glow', `${folder}/ridecar_glow.png`);
    loadShip(load);
  }

  override create(): void {
    void super.create();
    addFullScreen(this, 'galaxy-bg');
    addFullScreen(this, 'stars');
    const pages = this.buildPages(this.addRocket());
    // Not awaited, so the pages start while the overlay is still going.
    void this.dismissOverlay();
    playThrough(playPages(this, pages));
  }

  /** Only from the end of the queue on, which the last page records as soon as it is built. */
  override async transitionToPreRaceState(): Promise<void> {
    if (GameController.Instance.state.hasMerged) await super.transitionToPreRaceState();
  }

  private buildPages(rocket: Sprite): CutsceneScreen[] {
    const { game } = this;
    const { players, state } = GameController.Instance;
    const hasRaced = state.numRaces > 0;
    const pages: CutsceneScreen[] = [];
    if (hasRaced) {
      const fastest = new Outro2(game);
      // Outro1 and Outro2 are seen without the shadow. It is fully there 1.2 seconds after the
      // click: 1000 ms of delay and 200 of fading.
      fastest.onButtonClickedSignal.addOnce(() => this.tweens.to(rocket, { alpha: ROCKET_ALPHA }, { duration: 200, delay: 1000 }));
      pages.push(new Outro1(game), fastest);
    } else {
      rocket.alpha = ROCKET_ALPHA;
    }
    // Must be asked before LoadInstruction is built, which sets hasMerged; after that, Outro3
    // would be left out on the first visit too.
    if (!state.hasMerged) pages.push(new Outro3(game));
    // Two players who have raced once and not merged get seven pages: Outro1, Outro2, Outro3,
    // Outro4, a role each, and LoadInstruction. Without a race, and in a park other than EMX, only
    // Outro3 and LoadInstruction are left.
    if (hasRaced || KovarraConfig.Instance.park === Park.EMX) {
      // As many roles as players are dealt, so each index below finds one.
      const roles = dealRoles(players.length, game.random);
      pages.push(new Outro4(game), ...players.map(({ name }, index) => new OutroRoleAssignment(game, name, roles[index].title, roles[index].description)));
    }
    return [...pages, new LoadInstruction(game)];
  }

  /** Looms behind the pages once they no longer show it themselves: a mere shadow, so that texts on it are read with ease. */
  private addRocket(): Sprite {
    const { game } = this;
    const rocket = this.add.existing(new Sprite(game, game.width / 2, game.height * 0.98, 'zephrane-backlit'));
    rocket.anchor.set(0.5);
    scaleToBounds(rocket, game.width * 0.9, game.width * 0.9);
    rocket.tint = 0x000000;
    // Unseen until buildPages() decides when it shows.
    rocket.alpha = 0;
    return rocket;
  }
}
