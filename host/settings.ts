/*
 * Holds the choices of the settings panel as signals that save themselves. Each setting starts
 * from its stored value or else its default, and an effect writes it back whenever it changes, so
 * a view only has to assign to `.value`.
 */
import { effect, signal, type Signal } from '@preact/signals';
import { LANDS } from './lands';
import { Store } from './Store';

export type Mood = 'normal' | 'slow' | 'silent' | 'failing';
export type EffectOutcome = 'success' | 'failure' | 'running' | 'resetting' | 'none';
export type Resort = 'elmscarpResort' | 'tollinWorld';
export type MotionSource = 'none' | 'sliders' | 'phone';
export type CameraPicture = 'drawn' | 'real';
export type CameraPermission = 'allowed' | 'asks' | 'refused';

export const MOST_PLAYERS = 6;

/**
 * The achievements in session/phone.ts are stored under 'host/' too, by the name 'grants', so no
 * setting may take that name.
 */
const store = new Store('host/');

/** What the panel sets, kept from one visit to the next. */
export const settings = {
  party: kept('party', ['Ada', 'Bruno', 'Cleo']),
  asksForParty: kept('asksForParty', true),
  resort: kept<Resort>('resort', 'elmscarpResort'),
  waitMinutes: kept('waitMinutes', 45),
  land: kept<string>('land', LANDS[0].id),
  mood: kept<Mood>('mood', 'normal'),
  effect: kept<EffectOutcome>('effect', 'success'),
  motion: kept<MotionSource>('motion', matchMedia('(pointer: coarse)').matches ? 'phone' : 'none'),
  cameraPicture: kept<CameraPicture>('cameraPicture', 'drawn'),
  cameraPermission: kept<CameraPermission>('cameraPermission', 'allowed'),
  screen: kept('screen', 1),
};

function kept<T>(name: string, initial: T): Signal<T> {
  // Only a missing record gives way to the default: a stored false or 0 stays.
  const setting = signal<T>(store.read<T>(name) ?? initial);
  effect(() => store.write(name, setting.value));
  return setting;
}
