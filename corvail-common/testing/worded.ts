/**
 * What to look for where a test names the key of a phrase, such as `hub.play`: its text, which a screen may show in
 * capitals. Texts, names and pictures stay as they are.
 */
export function worded(name: string | RegExp, textOf: (key: string) => string): string | RegExp {
  if (typeof name !== 'string') return name;
  const text = textOf(name);
  return text === name ? name : new RegExp(`^\\s*${text.trim().replace(/[^\w\s]/g, '\\$&')}\\s*$`, 'i');
}
