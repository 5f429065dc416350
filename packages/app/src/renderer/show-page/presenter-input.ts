/** What a presenter presses on the slides: keys, clicks and links. The host makes commands of them. */
import { SLIDE_LINK_ID_PREFIX } from '@velmora/core/markup/vocabulary';
import type { BridgeOf } from '../../shared/contracts/contract.ts';
import type { ShowSlide, showPageContract } from '../../shared/contracts/show-page.ts';
import { showKeyOf } from '../../shared/show/show-keys.ts';

/** Held down, only these go on. */
const REPEATING: ReadonlySet<string> = new Set(['next', 'previous', 'notes-scroll', 'notes-size', 'go-to-step']);

/** A click that comes so many milliseconds after the window was brought forward has done that, and no more. */
const WAKING = 100;

export function followPresenter(
  page: Window,
  host: BridgeOf<typeof showPageContract>,
  slides: () => readonly Pick<ShowSlide, 'slideId'>[],
): void {
  let cameForward = -Infinity;
  let isWaking = false;
  page.addEventListener('focus', ({ timeStamp }) => (cameForward = timeStamp));
  page.addEventListener('pointerdown', ({ timeStamp }) => (isWaking = timeStamp - cameForward < WAKING));
  page.addEventListener('contextmenu', (event) => event.preventDefault());
  page.addEventListener('keydown', (event) => {
    const key = showKeyOf(event);
    if (!key) return;
    event.preventDefault();
    const { signal, value } = key;
    if (!event.repeat || REPEATING.has(signal)) host.showSignal({ signal, ...(value !== undefined && { value }) });
  });
  page.addEventListener('click', (event) => {
    if (event.defaultPrevented) return; // a control has taken it
    event.preventDefault();
    if (isWaking) return;
    const link = event.composedPath().find((element) => element instanceof HTMLAnchorElement);
    const target = link?.getAttribute('href');
    if (!target) host.showSignal({ signal: 'next' });
    else if (target.startsWith('#')) {
      const slide = slides().findIndex(({ slideId }) => target === `#${SLIDE_LINK_ID_PREFIX}${slideId}`);
      if (slide >= 0) host.showCommand({ type: 'go-to', slide });
    } else host.showCommand({ type: 'link', target });
  });
}
