/**
 * Who can't read small type enlarges the page, or spreads two fingers on it. A slide that always fits its window would stay
 * as small as it was: so it grows with its page, and is moved to see the rest of it.
 */

/** @param room has the slides in it, as large as it is while nothing is enlarged */
export function followEnlarging(room: HTMLElement): void {
  const seen = () => ({ density: devicePixelRatio, pixels: innerWidth * devicePixelRatio });
  let before = seen();
  let zoom = 1;
  const look = (): void => {
    const now = seen();
    // On another display, or in another size, the window has as many pixels of the page for each of its own.
    if (Math.abs(now.pixels - before.pixels) <= 2 * now.density) zoom *= now.density / before.density;
    before = now;
    room.style.setProperty('--zoom', String(Math.max(1, zoom)));
    room.classList.toggle('is-enlarged', zoom > 1.01 || (visualViewport?.scale ?? 1) > 1.01);
  };
  window.addEventListener('resize', look);
  visualViewport?.addEventListener('resize', look);
}
