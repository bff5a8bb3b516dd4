/*
 * Maps the key of a cut-scene to the state of the minigame it counts for, with a finer label where
 * one state has several scenes to tell apart. It is plain data: many keys may share a state, so a
 * state can't be turned back into one cut-scene.
 */
import { StateNames } from 'games/brackwell_mania/StateNames';

/** To which game a cut-scene belongs, for the reports. */
export interface CutsceneTrackInfo {
  stateKey: string;
  /** The villain steals in it. */
  isSteal?: boolean;
  /**
   * Tells apart scenes under one state, as 'Intro' and 'Complete' do for the posters; the entries
   * marked as steals carry none.
   */
  micro?: string;
}

/**
 * The index type takes any string, but a key that isn't listed gives undefined at run time, so
 * whoever looks one up must allow for that.
 */
export const CUTSCENE_DATA: Readonly<Record<string, CutsceneTrackInfo>> = {
  game_corlin_intro: { stateKey: StateNames.GAME_CORLIN_LASSO, micro: 'Lasso' },
  game_corlin_balance: { stateKey: StateNames.GAME_CORLIN_BALANCE, micro: 'Balance' },
  game_corlin_toss: { stateKey: StateNames.GAME_CORLIN_THROW, micro: 'Toss' },
  grubbet_steal_corlin: { stateKey: StateNames.GAME_CORLIN_LASSO, isSteal: true },
  game_porcell_intro: { stateKey: StateNames.GAME_PORCELL },
  grubbet_steal_porcell: { stateKey: StateNames.GAME_PORCELL, isSteal: true },
  game_grumbo_pindrake_intro: { stateKey: StateNames.GAME_TAVVI },
  grubbet_steal_tavvi: { stateKey: StateNames.GAME_TAVVI, isSteal: true },
  game_kommo_intro: { stateKey: StateNames.GAME_KOMMO },
  grubbet_steal_kommo: { stateKey: StateNames.GAME_KOMMO, isSteal: true },
  game_zorbo_intro: { stateKey: StateNames.GAME_HURLWINGS },
  grubbet_steal_zorbo: { stateKey: StateNames.GAME_HURLWINGS, isSteal: true },
  game_maribet_intro: { stateKey: StateNames.GAME_DRAWING },
  game_grumbo_intro_corlin: { stateKey: StateNames.GAME_DRESS_UP },
  game_grumbo_intro_tavvi: { stateKey: StateNames.GAME_DRESS_UP },
  game_grumbo_intro_porcell: { stateKey: StateNames.GAME_DRESS_UP },
  game_grumbo_intro_kommo: { stateKey: StateNames.GAME_DRESS_UP },
  game_grumbo_intro_zorbo: { stateKey: StateNames.GAME_DRESS_UP },
  posters_intro: { stateKey: StateNames.POSTER, micro: 'Intro' },
  posters_complete: { stateKey: StateNames.POSTER, micro: 'Complete' },
};
