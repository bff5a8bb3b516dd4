/**
 * How long a sound lasts, in milliseconds, read from its file: known before the samples are worked out, and on devices
 * that can't play it. 0 for a kind of file other than MPEG-4 and Ogg.
 */
export function soundLength(file: ArrayBuffer): number {
  const view = new DataView(file);
  const isOgg = file.byteLength > 4 && view.getUint32(0) === codeOf('OggS');
  return (isOgg ? oggSeconds(view) : mp4Seconds(view)) * 1000;
}

function mp4Seconds(view: DataView): number {
  const header = find(view, 'mvhd', 0, 1);
  if (header < 0 || header + 36 > view.byteLength) return 0;
  const isLong = view.getUint8(header + 4) === 1;
  const rate = view.getUint32(header + (isLong ? 24 : 16));
  const length = isLong ? Number(view.getBigUint64(header + 28)) : view.getUint32(header + 20);
  return rate ? length / rate : 0;
}

/** The last page tells how many samples there are up to its end. */
function oggSeconds(view: DataView): number {
  const page = find(view, 'OggS', view.byteLength - 14, -1);
  const vorbis = find(view, 'vorb', 0, 1);
  const rate = vorbis < 0 ? 48_000 : view.getUint32(vorbis + 11, true);
  return page < 0 || !rate ? 0 : Number(view.getBigInt64(page + 6, true)) / rate;
}

function find(view: DataView, text: string, from: number, step: 1 | -1): number {
  const code = codeOf(text);
  for (let at = from; at >= 0 && at + 4 <= view.byteLength; at += step) {
    if (view.getUint32(at) === code) return at;
  }
  return -1;
}

/** Four letters as the number that they are in a file. */
function codeOf(text: string): number {
  return [...text].reduce((code, letter) => code * 256 + letter.charCodeAt(0), 0);
}
