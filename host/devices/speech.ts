/*
 * Speaks a game's texts with the browser's speech synthesis; the identifiers that `listVoices`
 * gives out are the ones `speak` looks for.
 */
import type { VoiceListResult } from 'corvail-common/orbly/OrblyAPI';

export function speak(text: string, voiceId?: string): void {
  const words = new SpeechSynthesisUtterance(text);
  // An unknown or absent identifier gives null, which leaves the choice to the browser's default
  // voice.
  words.voice = speechSynthesis.getVoices().find(({ voiceURI }) => voiceURI === voiceId) ?? null;
  speechSynthesis.speak(words);
}

export const stopSpeaking = (): void => speechSynthesis.cancel();

export const listVoices = (): VoiceListResult => ({
  voices: speechSynthesis.getVoices().map(({ voiceURI }) => ({ identifier: voiceURI })),
});
