/** The kinds of pages in the book's content, as the file and the achievements name them. */
export class LayoutType {
  static readonly INTRO = 'INTRO';
  static readonly TEXT_WITH_IMAGE = 'TEXT_WITH_IMAGE';
  static readonly JOKE_PAGE = 'JOKE_PAGE';
  static readonly OPEN_QUESTION = 'OPEN_QUESTION';
  static readonly CHARADES = 'CHARADES';
  static readonly PICK_ONE_OF_TWO = 'PICK_ONE_OF_TWO';
  static readonly COUNTER = 'COUNTER';
  static readonly MULTI_OPTIONS = 'MULTI_OPTIONS';
  static readonly TWO_TRUTHS = 'TWO_TRUTHS';
  static readonly MULTI_PAGE = 'MULTI_PAGE';
}
