/** A rectangle drawn over the rows selects the keyframes inside. */
import type { PointerEvent as ReactPointerEvent } from 'react';
import { isSecondaryClick } from '../../kit/focus/press-handling.ts';
import type { KeyframeReference } from '../plans/animation/keyframes/named-keyframes.ts';
import { chooseKeyframes, chosenKeyframes, referenceTo } from './chosen-keyframes.ts';
import type { BeginDrag } from './panel-drags.ts';
import { shownStep } from './shown-step.ts';

/** @param mark the rectangle's own element, which is shown while it is drawn */
export function pressBesideKeyframes(event: ReactPointerEvent<HTMLElement>, mark: HTMLElement, begin: BeginDrag): void {
  const isTrack = event.target instanceof Element && event.target.closest('.timeline-track') !== null;
  // Only the main button on a track begins a rectangle: a press on the names at the side does
  // nothing.
  if (event.button !== 0 || isSecondaryClick(event) || !isTrack) return;
  const rows = event.currentTarget;
  // Fixed at the press. Each move adds to this list and not to the last result, so keyframes that
  // the rectangle leaves again are dropped.
  const kept = event.shiftKey ? chosenKeyframes.getState().entries : [];
  // Scrolling is added to y, so the corner stays with the rows: pressed at 300 with 40 scrolled it
  // is 340, however far the rows scroll later.
  const from = { x: event.clientX, y: event.clientY + rows.scrollTop };
  const height = rows.scrollHeight; // the rectangle would make it grow
  const draw = ({ clientX, clientY }: PointerEvent): void => {
    const place = rows.getBoundingClientRect();
    // Whoever draws on beyond the rows that are seen gets to see the next ones.
    rows.scrollTop += Math.min(0, clientY - place.top) + Math.max(0, clientY - place.bottom);
    const to = { x: clientX, y: Math.min(clientY + rows.scrollTop, place.top + height) };
    // Sorted, so the rectangle can be drawn in any direction.
    const [left, right] = [Math.min(from.x, to.x), Math.max(from.x, to.x)];
    const [top, bottom] = [Math.min(from.y, to.y), Math.max(from.y, to.y)];
    Object.assign(mark.style, {
      left: `${left - place.left}px`,
      top: `${top - place.top}px`,
      width: `${right - left}px`,
      height: `${bottom - top}px`,
    });
    mark.hidden = false;
    const inside = new Set<string>();
    // Measured anew on each move, since the rows may have scrolled. Disabled keyframes are left
    // out.
    for (const keyframe of rows.querySelectorAll<HTMLElement>('.timeline-keyframe:enabled')) {
      const box = keyframe.getBoundingClientRect();
      // The centre decides, in the same scrolled coordinates as the corners: a box at x 100 that
      // is 10 wide counts as 105.
      const [x, y] = [box.x + box.width / 2, box.y + box.height / 2 + rows.scrollTop];
      if (x >= left && x <= right && y >= top && y <= bottom) inside.add(keyframe.dataset['keyframe']!);
    }
    chooseKeyframes([...kept, ...referencesOf(inside)]);
  };
  // Release and cancel both only hide the rectangle; the keyframes of the last move stay chosen.
  const end = (): void => {
    mark.hidden = true;
  };
  // A click without Shift clears the choice, because nothing was kept. With Shift it leaves the
  // choice as it was.
  begin(event, { move: draw, release: end, cancel: end, click: () => chooseKeyframes(kept) });
}

/** Those that are listed and can be changed. */
export function chooseAllKeyframes(panel: Element): void {
  // Goes by the attribute and not by the class of the rows, so every enabled element in the panel
  // that carries a keyframe id counts.
  const listed = panel.querySelectorAll<HTMLElement>('[data-keyframe]:enabled');
  chooseKeyframes(referencesOf(new Set(Array.from(listed, (keyframe) => keyframe.dataset['keyframe']!))));
}

/**
 * Ids that the shown step doesn't have are dropped, and the result follows the order of the
 * curves, not that of the ids.
 */
function referencesOf(ids: ReadonlySet<string>): readonly KeyframeReference[] {
  const { curves = [] } = shownStep()?.step ?? {};
  return curves.flatMap((curve) =>
    curve.keyframes.flatMap((keyframe) => (ids.has(keyframe.id) ? [referenceTo({ curve, keyframe })] : [])),
  );
}
