const PROBE_PX = 100;

/**
 * Tells the style sheet how many times larger the device shows texts than their size says. Those few that stand in a
 * picture or a badge take that back.
 */
export function measureTextZoom(): void {
  const probe = document.createElement('p');
  // The style sheets may not be there yet.
  probe.style.cssText = `position: absolute; visibility: hidden; font: ${PROBE_PX}px/1 sans-serif`;
  probe.textContent = 'A';
  document.body.append(probe);
  const zoom = probe.offsetHeight / PROBE_PX;
  probe.remove();
  if (zoom > 0) document.documentElement.style.setProperty('--text-zoom', String(zoom));
}
