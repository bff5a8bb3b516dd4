import type { EngineSignal } from 'engine/EngineSignal';

/** Ends what a widget still waits for when its screen ends. Without one, nothing does. */
export type ShutdownSignal = EngineSignal<[]> | undefined;
