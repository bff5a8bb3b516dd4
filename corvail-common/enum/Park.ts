/** The two resorts, as the host reports where the party is. */
export class Park {
  static readonly EMX = 'elmscarpResort';
  static readonly TVQ = 'tollinWorld';
}
