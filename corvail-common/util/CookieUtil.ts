/**
 * Keeps small text values in the page's cookies, encoded on writing and decoded on reading, so
 * that a semicolon in a value can't cut it short. Erasing is writing an empty value that has
 * already expired.
 */
const DAY_MS = 24 * 60 * 60 * 1000;

export class CookieUtil {
  /** The value, or null where the page has no such cookie. */
  static get(name: string): string | null {
    // With the equals sign, `id` doesn't match a cookie called `id2`.
    const start = `${name}=`;
    const cookie = document.cookie.split(';').map((piece) => piece.trimStart()).find((piece) => piece.startsWith(start));
    return cookie === undefined ? null : decodeURIComponent(cookie.slice(start.length));
  }

  static set(name: string, value: string, daysTilExpiry = 1): void {
    const expiry = new Date(Date.now() + daysTilExpiry * DAY_MS).toUTCString();
    document.cookie = `${name}=${encodeURIComponent(value)}; expires=${expiry}; path = /`;
  }

  static erase(name: string): void {
    CookieUtil.set(name, '', -1);
  }
}
