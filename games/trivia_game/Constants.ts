/** The paths of the screens, and names that they share. */
export class Constants {
  static readonly ROUTE_HOME = '/';
  static readonly ROUTE_QUESTION_ID = '/question-screen/:questionId';
  /**
   * The same path as `ROUTE_QUESTION_ID` without its placeholder, ready for an id to be appended.
   * The two have to change together, or an address built from this one no longer fits the pattern.
   */
  static readonly ROUTE_QUESTION = '/question-screen/';
  static readonly ROUTE_ROUND_OVER = '/round-over';

  static readonly ORBLY_AVATAR_DEFAULT = 'assets/default_avatar.png';

  static readonly ORBLY_ANIMATION_RIGHT = 'animateRight';
  static readonly ORBLY_ANIMATION_RIGHT_BOUNCE = 'animateRightWithBounce';
  static readonly ORBLY_ANIMATION_POINT4DELAY = 'point4Delay';
  static readonly ORBLY_ANIMATION_POINT6DELAY = 'point6Delay';
  static readonly ORBLY_ANIMATION_POINT8DELAY = 'point8Delay';
  static readonly ORBLY_ANIMATION_ONESECONDDELAY = 'oneSecondDelay';
}
