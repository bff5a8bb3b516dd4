const TYPES: Readonly<Record<string, string>> = {
  m4a: 'audio/mp4',
  mp4: 'audio/mp4',
  mp3: 'audio/mpeg',
  ogg: 'audio/ogg; codecs="vorbis"',
  wav: 'audio/wav',
};

/** The first of a sound's encodings that this browser plays; the very first when it claims to play none. */
export function playableFile(urls: readonly string[]): string {
  if (typeof Audio === 'undefined') return urls[0];
  const player = new Audio();
  return urls.find((url) => {
    const type = TYPES[/\.(\w+)(?:[?#].*)?$/.exec(url)?.[1].toLowerCase() ?? ''];
    return type !== undefined && player.canPlayType(type) !== '';
  }) ?? urls[0];
}
