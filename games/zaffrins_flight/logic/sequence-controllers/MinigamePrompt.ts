export enum MinigamePromptStatus {
  DONT_ASK = 0,
  NOT_ASKED = 1,
  NOT_ACCEPTED = 2,
  ACCEPTED = 3,
}

/** Where the offer of the drawing game stands; shared by the book's logic and the game's own pages. */
export const MinigamePrompt = {
  status: MinigamePromptStatus.DONT_ASK,
  lastGameDisplay: 0,
};
