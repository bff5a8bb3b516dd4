export interface IScrollableGroupSettings {
  horizontalScroll: boolean;
  /** Room below the contents when they are scrolled to their end. */
  paddingBottom: number;
  paddingRight: number;
  /** Milliseconds in which the glide after a flick falls to about a third. */
  timeConstantScroll: number;
  verticalScroll: boolean;
}
