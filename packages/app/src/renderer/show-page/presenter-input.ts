/** What a presenter presses on the slides: keys, clicks and links. The host makes commands of them. */
import { SLIDE_LINK_ID_PREFIX } from '@velmora/core/markup/vocabulary';
import type { ShowSlide } from '../../shared/contracts/show-page.ts';
import { showKeyOf, type ShowSignal } from '../../shared/show/show-keys.ts';
import type { PresenterVoice } from './show-part.ts';

/** Held down, only these go on. */
const REPEATING: ReadonlySet<string> = new Set(['next', 'previous', 'notes-scroll', 'notes-size', 'go-to-step']);

/** A click that comes so many milliseconds after the window was brought forward has done that, and no more. */
const WAKING = 100;

/** A press that goes farther points at something with the laser or the hand. */
const CLICK_REACH = 12;

/**
 * @param takes which keys are the show's, in somebody else's browser: there all others, and the right button, do what they
 *   always do. Absent: the window is the show's own, and nothing else answers in it.
 */
export function followPresenter(
  page: Window,
  voice: Omit<PresenterVoice, 'video'>,
  slides: () => readonly Pick<ShowSlide, 'slideId'>[],
  takes?: (signal: ShowSignal) => boolean,
): void {
  let cameForward = -Infinity;
  let isWaking = false;
  let pressed: PointerEvent | undefined;
  page.addEventListener('focus', ({ timeStamp }) => (cameForward = timeStamp));
  page.addEventListener('pointerdown', (event) => {
    pressed = event;
    isWaking = event.timeStamp - cameForward < WAKING;
  });
  page.addEventListener('dragstart', (event) => event.preventDefault()); // of a picture or a link
  page.addEventListener('pointerup', leaveKeyboard);
  if (!takes) {
    page.addEventListener('contextmenu', (event) => event.preventDefault());
    page.addEventListener('wheel', (event) => event.ctrlKey && event.preventDefault(), { passive: false });
  }
  page.addEventListener('keydown', (event) => {
    if (event.key === 'Tab' || pressesControl(event)) return;
    const key = showKeyOf(event);
    const isOurs = key !== undefined && (takes?.(key) ?? true);
    if (isOurs || !takes) event.preventDefault(); // whatever else it would do in a browser
    if (!isOurs) return;
    leaveKeyboard(); // the Enter behind a slide's number doesn't press a button
    const { signal, value } = key;
    if (!event.repeat || REPEATING.has(signal)) voice.signal({ signal, ...(value !== undefined && { value }) });
  });
  page.addEventListener('click', (event) => {
    if (event.defaultPrevented) return; // a control has taken it
    event.preventDefault();
    const isByKey = event.detail === 0;
    if (isWaking || (!isByKey && pressed && isFar(pressed, event))) return;
    const link = event.composedPath().find((node) => node instanceof HTMLElement && node.matches('a, [data-vq-link]'));
    if (!link) return voice.signal({ signal: 'next' });
    const target = (link as HTMLElement).getAttribute('href');
    if (!target) return; // it leads to a slide that isn't shown
    if (target.startsWith('#')) {
      const slide = slides().findIndex(({ slideId }) => target === `#${SLIDE_LINK_ID_PREFIX}${slideId}`);
      if (slide >= 0) voice.command({ type: 'go-to', slide });
    } else voice.command({ type: 'link', target });
  });
}

const isFar = (from: MouseEvent, to: MouseEvent): boolean =>
  Math.hypot(to.clientX - from.clientX, to.clientY - from.clientY) > CLICK_REACH;

/** Who has gone to a control or a link by keyboard works with it. */
function pressesControl(event: KeyboardEvent): boolean {
  const { key } = event;
  const [target] = event.composedPath(); // slides and what lies over them have roots of their own
  if (target instanceof HTMLInputElement) return key.startsWith('Arrow');
  if (target instanceof HTMLAnchorElement) return key === 'Enter';
  return target instanceof HTMLButtonElement && (key === 'Enter' || key === ' ');
}

/** Only who works with a control by keyboard keeps the keys of the show from it. */
function leaveKeyboard(): void {
  let focused = document.activeElement;
  while (focused?.shadowRoot?.activeElement) focused = focused.shadowRoot.activeElement;
  if (focused instanceof HTMLElement) focused.blur();
}
