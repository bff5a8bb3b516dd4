/**
 * Runs at the top of every built page. Where a hole in the network has swallowed the page's script, the page begins again
 * once it can be had; a lost style sheet only comes later.
 */
export function beginAgain(): void {
  const LONGEST_WAIT_S = 16;
  // It outlasts the page. What is missing for good is asked for less and less.
  let seconds = Number(window.name) || 1;

  const whenBack = (goOn: () => void): void => void setTimeout(async () => {
    // Past the cache: an old page may name files that are gone.
    const isBack = await fetch(location.href, { cache: 'reload' }).then(({ status }) => status < 400, () => false);
    if (!isBack) return whenBack(goOn);
    seconds = Math.min(2 * seconds, LONGEST_WAIT_S);
    goOn();
  }, seconds * 1000);

  addEventListener('error', ({ target }) => {
    if (target instanceof HTMLScriptElement) {
      whenBack(() => {
        window.name = String(seconds);
        location.reload();
      });
    } else if (target instanceof HTMLLinkElement && target.rel === 'stylesheet') {
      whenBack(() => target.replaceWith(target.cloneNode()));
    }
  }, true);
}
