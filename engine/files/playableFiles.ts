const TYPES: Readonly<Record<string, string>> = {
  m4a: 'audio/mp4',
  mp4: 'audio/mp4',
  mp3: 'audio/mpeg',
  ogg: 'audio/ogg; codecs="vorbis"',
  wav: 'audio/wav',
};

/** Those of a sound's encodings that this browser claims to play; all when it claims to play none. */
export function playableFiles(urls: readonly string[]): readonly string[] {
  if (typeof Audio === 'undefined') return urls;
  const player = new Audio();
  const playable = urls.filter((url) => {
    const type = TYPES[/\.(\w+)(?:[?#].*)?$/.exec(url)?.[1].toLowerCase() ?? ''];
    return type !== undefined && player.canPlayType(type) !== '';
  });
  return playable.length > 0 ? playable : urls;
}
