/** The activities that a party plays, as the content file and the reports name them. */
export class ActivityType {
  static readonly INSTRUCTIONS = 'Instructions';
  static readonly HAPPY_THOUGHTS = 'HappyThoughts';
  static readonly POPULAR_OPINION = 'PopularOpinion';
  static readonly WOULD_YOU_RATHER = 'WouldYouRather';
  static readonly THIS_OR_THAT = 'ThisOrThat';
  static readonly COMPLIMENT = 'Compliment';
  static readonly JOKE = 'Joke';
  static readonly FRIENDSHIP = 'Friendship';
  static readonly TWENTY_QUESTIONS = '20Questions';
  static readonly TWO_TRUTHS = 'TwoTruths';
  static readonly CHARADES = 'Charades';
  static readonly DRAWING = 'Drawing';
  static readonly DRAWING_PROMPT = 'DrawingPrompt';
}
