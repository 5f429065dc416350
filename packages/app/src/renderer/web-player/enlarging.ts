/**
 * Who can't read small type enlarges the page, or spreads two fingers on it. A slide that always fits its window would stay
 * as small as it was: so it grows with its page, and is moved to see the rest of it. Arrow keys do that, too, as on every
 * other page, until there is nothing more to see that way: then they lead on.
 */

/** How far a key moves the slide, as browsers do it. */
const STEP = 40;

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
  window.addEventListener('keydown', (event) => {
    const { key, altKey, ctrlKey, metaKey, shiftKey, repeat } = event;
    const way = waysToGo(room).get(key);
    if (!way || altKey || ctrlKey || metaKey || shiftKey || event.composedPath()[0] instanceof HTMLInputElement) return;
    const isHeld = repeat && room.classList.contains('is-enlarged');
    if (way.unseen < 1 && !isHeld) return;
    event.stopImmediatePropagation(); // from the show; the browser itself moves what fingers have enlarged
    room.scrollBy(way.across, way.down);
  });
}

/** By the arrow keys, with how much of the slide lies beyond what is seen. */
function waysToGo({ scrollLeft, scrollTop, scrollWidth, scrollHeight, clientWidth, clientHeight }: HTMLElement) {
  const { offsetLeft = 0, offsetTop = 0, width = innerWidth, height = innerHeight } = visualViewport ?? {};
  const [left, top] = [scrollLeft + offsetLeft, scrollTop + offsetTop];
  const right = scrollWidth - clientWidth + innerWidth - width - left;
  const bottom = scrollHeight - clientHeight + innerHeight - height - top;
  return new Map([
    ['ArrowLeft', { across: -STEP, down: 0, unseen: left }],
    ['ArrowRight', { across: STEP, down: 0, unseen: right }],
    ['ArrowUp', { across: 0, down: -STEP, unseen: top }],
    ['ArrowDown', { across: 0, down: STEP, unseen: bottom }],
  ]);
}
