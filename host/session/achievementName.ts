/** An achievement as people read it: "Happy Thoughts" for `zaffrinsFlightEMX-zaffrinHappyThoughts`. */
export function achievementName(id: string): string {
  const name = id.slice(id.lastIndexOf('-') + 1);
  // The first word is the game's own, the same in all its achievements.
  return name.replace(/^[a-z]+(?=[A-Z])/, '').replace(/[a-z](?=[A-Z])|[A-Z](?=[A-Z][a-z])/g, '$& ');
}
