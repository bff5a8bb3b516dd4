/*
 * Picks the page that closes a game. The choice hangs on exitConfirmed in GameController, read
 * afresh at each request: while it is false the party gets the question, afterwards the end page.
 * Nothing is remembered here, so asking again before the confirmation gives a new question page.
 */
import { GameController } from 'games/zaffrins_flight/logic/GameController';
import type { ISequenceController } from 'games/zaffrins_flight/logic/sequence-controllers/ISequenceController';
import type { Activity } from 'games/zaffrins_flight/model/BookData';
import { ExitPromptPageData } from 'games/zaffrins_flight/pages/ExitPromptPageData';
import { LoadInstructionsPageData } from 'games/zaffrins_flight/pages/LoadInstructionsPageData';

const EXIT_PROMPT = {
  title_key: 'outro.confirm_page.title',
  text_key: 'outro.confirm_page.text',
  answer_1_key: 'outro.confirm_page.yes',
  answer_2_key: 'outro.confirm_page.no',
  is_final_activity_page: false,
};

const END_PAGE = {
  text_top: 'outro.main_text',
  picture: 'load_illustration',
  text_bottom: 'outro.sub_text',
  is_final_activity_page: false,
};

/** How a game ends: the question whether the party is there, then the page that stays. */
export class OutroSequenceController implements ISequenceController {
  getNextSequence(): Activity {
    const page = GameController.Instance.exitConfirmed
      ? new LoadInstructionsPageData().parse(END_PAGE)
      : new ExitPromptPageData().parse(EXIT_PROMPT);
    // A parse that yields nothing becomes an empty activity, so callers get a list either way.
    return page ? [page] : [];
  }
}
