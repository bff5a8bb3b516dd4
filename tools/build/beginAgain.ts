/**
 * Runs at the top of every built page, as it stands here. Where a hole in the network has swallowed the page's script, the
 * page begins again once it can be had; a lost style sheet only comes later.
 */
export function beginAgain(): void {
  /** What is missing for good is asked for less and less. */
  const longer = (seconds: number): number => Math.min(2 * seconds, 16);

  const whenBack = (seconds: number, goOn: () => void): void => void setTimeout(async () => {
    // Past the cache: an old page may name files that are gone.
    const isBack = await fetch(location.href, { cache: 'reload' }).then(({ status }) => status < 400, () => false);
    if (isBack) goOn();
    else whenBack(seconds, goOn);
  }, 1000 * seconds);

  // Left by the page before, if that had to begin again.
  const pageWait = Number(history.state) || 1;
  history.replaceState(null, '');
  let sheetWait = 1;

  addEventListener('error', ({ target }) => {
    // The app may add scripts of its own, which a game can do without.
    if (target instanceof HTMLScriptElement && target.type === 'module') {
      whenBack(pageWait, () => {
        history.replaceState(longer(pageWait), '');
        location.reload();
      });
    } else if (target instanceof HTMLLinkElement && target.rel === 'stylesheet') {
      whenBack(sheetWait, () => target.replaceWith(target.cloneNode()));
      sheetWait = longer(sheetWait);
    }
  }, true);
}
