/** How a game's page and the host's page reach each other. Whatever crosses is JSON text, so neither side keeps the other's objects. */
export interface HostLine {
  ask(operation: string, args: string): Promise<string>;
  /** True when the panel, not another window or a screen of the host's, has taken the keyboard from the game. */
  borrowsFocus(): boolean;
}

export interface GamePage {
  raise(event: string, payload: string): void;
}

declare global {
  interface Window {
    /** Offered by the host's page to the games in its frame. */
    connectGame?: (page: GamePage) => HostLine;
  }
}
