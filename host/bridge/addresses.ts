/** Where a game's page finds the host's scripts. */
export const BRIDGE_ADDRESS = '/host-bridge.js';
export const SCENE_ADDRESS = '/host-scene.js';
