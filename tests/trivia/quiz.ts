import { questionBank } from 'host/trivia';
import type { HostBridge } from 'corvail-common/orbly/OrblyAPI';
import { expect, type Page } from '@playwright/test';
import type { Play } from '../play';

export const GAME = 'trivia_game';

const rightAnswers = new Map(Object.values(questionBank).flat().map(({ question, answer }) => [question, answer]));

/** Changes how the host answers, before the game asks it anything. The function runs in the game's page, on its own. */
export function changeHost(page: Page, change: (bridge: HostBridge, api: typeof TriviaAPI) => void): Promise<unknown> {
  return page.addInitScript(`{
    let api;
    Object.defineProperty(globalThis, 'TriviaAPI', {
      get: () => api,
      set(value) {
        api = value;
        (${change})(OrblyAPI, api);
      },
    });
  }`);
}

export const button = (game: Play, name: string) => game.screen.getByRole('button', { name });

export async function start(game: Play): Promise<void> {
  await button(game, "Let's Play").click();
  await game.screen.getByText(/^Question \d of \d$/).waitFor();
}

/** Answers the question on the screen and goes on. Gives the question. */
export async function answer(game: Play, isRight: boolean): Promise<string> {
  const question = await game.screen.getByRole('heading', { level: 1 }).innerText();
  const right = rightAnswers.get(question) ?? '';
  const answers = game.screen.getByRole('listitem').getByRole('button');
  await expect(answers).toHaveCount(4);
  const isRightOne = game.screen.getByText(right, { exact: true });
  const chosen = answers.filter(isRight ? { has: isRightOne } : { hasNot: isRightOne }).first();
  await chosen.click();
  await expect(chosen).toHaveText(isRight ? /^✓/ : /^✕/);
  await expect(answers.filter({ has: isRightOne })).toHaveText(/^✓/);
  const goOn = button(game, 'Continue, Button');
  await expect(goOn).toHaveAccessibleDescription(new RegExp(isRight ? "^That's right!" : `^Not quite. The right answer is: ${right}`));
  await goOn.click({ trial: true });
  // Twice at once, as children tap.
  await goOn.evaluate((element: HTMLElement) => [element, element].forEach((each) => each.click()));
  return question;
}

/** Makes rounds two questions long, where their length doesn't matter. */
export const shortenRounds = (page: Page) =>
  changeHost(page, (_, api) => {
    const fetch = api.fetchRoundQuestions;
    api.fetchRoundQuestions = async (locationId) => ({ questions: (await fetch(locationId)).questions.slice(0, 2) });
  });

/** Plays the round on the screen, with the given number of right answers. Gives its questions. */
export async function playRound(game: Play, rightAnswerCount: number): Promise<string[]> {
  const questions: string[] = [];
  const progress = await game.screen.getByText(/^Question 1 of \d$/).innerText();
  for (let number = 1; number <= Number(progress.at(-1)); number++) {
    await game.screen.getByText(`Question ${number} of`).waitFor();
    questions.push(await answer(game, number <= rightAnswerCount));
  }
  await game.screen.getByText('Great Job!').waitFor();
  return questions;
}

/** What the round-over screen says. */
export async function expectScores(game: Play, scores: { count: string; round: number; today: number }): Promise<void> {
  await expect(game.screen.getByRole('img', { name: scores.count })).toBeVisible();
  const score = (heading: string) => game.screen.locator('div').filter({ has: game.screen.getByRole('heading', { name: heading }) }).last();
  await expect(score('Score this Round')).toContainText(String(scores.round));
  await expect(score('Your score today')).toContainText(String(scores.today));
}

/** How much of the ring around the avatar is filled, in per cent. */
export const filledShare = (game: Play) =>
  game.screen.locator('canvas').evaluate((canvas: HTMLCanvasElement) => {
    const context = canvas.getContext('2d');
    const middle = canvas.width / 2;
    const colourAt = (percent: number) => {
      const turn = (percent / 100) * 2 * Math.PI;
      return String(context?.getImageData(middle + middle * 0.74 * Math.sin(turn), middle - middle * 0.74 * Math.cos(turn), 1, 1).data);
    };
    // The last per cent before twelve o'clock is the last to be filled.
    return Array.from({ length: 100 }, (_, index) => colourAt(index + 0.5)).filter((colour) => colour !== colourAt(99.5)).length;
  });
