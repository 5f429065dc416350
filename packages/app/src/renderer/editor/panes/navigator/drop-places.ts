/** Where in the list of slides a drag would land. */
import { type ListRow, rowAt } from './list-rows.ts';
import type { SectionGroup } from './section-groups.ts';
import type { NavigatorDropPlace } from './slide-drag.ts';

/**
 * The part of a drag event that matters here, so that a plain object will do as well.
 */
export interface DropPoint {
  readonly target: EventTarget;
  readonly clientX: number;
  readonly clientY: number;
}

export interface ShownList {
  /** The sections that are folded up. */
  readonly closed: ReadonlySet<string>;
  /** Slides stand side by side. */
  readonly isAcross: boolean;
}

/** Null: nothing can be dropped there. */
export function dropPlaceAt(
  { target, clientX, clientY }: DropPoint,
  dragged: 'slides' | 'section',
  groups: readonly SectionGroup[],
  { closed, isAcross }: ShownList,
): NavigatorDropPlace | null {
  // Slides dropped beside all rows go to the nearest slide, but a section has to be over a row
  // itself.
  const row = rowAt(target) ?? (dragged === 'slides' ? nearestSlide(target, clientX, clientY) : null);
  // A section lands only at the heading of another section; over a slide there is no place for it.
  if (dragged === 'section') return row?.kind === 'section' ? sectionPlace(row.id, row.element, clientY, groups) : null;
  if (row?.kind === 'section') {
    const first = groups.find(({ section }) => section?.id === row.id)?.slides[0]?.id ?? null;
    // On an open heading the slides land ahead of the section's first slide. A section that is
    // folded up or empty gives null, which is also what the place behind its last slide gives.
    const beforeSlideId = closed.has(row.id) ? null : first;
    return { at: row.id, side: 'inside', target: { kind: 'slides', sectionId: row.id, beforeSlideId } };
  }
  const at = row?.id;
  const group = groups.find(({ slides }) => slides.some(({ id }) => id === at));
  if (!row || at === undefined || !group) return null;
  // Only one axis decides: the horizontal one where slides stand side by side, otherwise the
  // vertical one.
  const isBehind = isAcross ? isRightOfMiddle : isBelowMiddle;
  const side = isBehind(row.element, isAcross ? clientX : clientY) ? 'after' : 'before';
  // Looks no further than the same group. With slides a, b and c, the far half of b gives c, and
  // the far half of c gives null with this section's id, so the drop stays in the section and
  // doesn't slip into the next.
  const next = group.slides[group.slides.findIndex(({ id }) => id === at) + 1]?.id ?? null;
  const beforeSlideId = side === 'before' ? at : next;
  return { at, side, target: { kind: 'slides', sectionId: group.section?.id ?? null, beforeSlideId } };
}

/** In a gap, behind the last one of a row or below all rows. The row counts first. */
function nearestSlide(list: EventTarget, x: number, y: number): ListRow | null {
  const slides = list instanceof Element ? [...list.querySelectorAll('[data-vq-slide]')] : [];
  // How far the point is from the slide, down and across, with 0 inside its extent. For a slide
  // from top 100 to bottom 180, y 200 gives 20 and y 150 gives 0.
  const away = (slide: Element): readonly [number, number] => {
    const { left, right, top, bottom } = slide.getBoundingClientRect();
    return [Math.max(top - y, 0, y - bottom), Math.max(left - x, 0, x - right)];
  };
  // Across counts only between slides equally far down, so a point in a gap of a row stays with
  // that row, even if a slide above or below is closer in a straight line.
  const isNearer = ([down, across]: readonly [number, number], [bestDown, bestAcross]: readonly [number, number]) =>
    down < bestDown || (down === bestDown && across < bestAcross);
  // Of two slides equally near, the earlier one stays. An empty list gives null, and rowAt passes
  // that on.
  const nearest = slides.reduce<Element | null>(
    (best, each) => (best && !isNearer(away(each), away(best)) ? best : each),
    null,
  );
  return rowAt(nearest);
}

/**
 * With sections A, B and C, the upper half of B's heading gives B, its lower half gives C, and the
 * lower half of C's gives null, as no section follows.
 */
function sectionPlace(id: string, head: Element, y: number, groups: readonly SectionGroup[]): NavigatorDropPlace {
  const side = isBelowMiddle(head, y) ? 'after' : 'before';
  const next = groups[groups.findIndex(({ section }) => section?.id === id) + 1]?.section?.id ?? null;
  return { at: id, side, target: { kind: 'section', beforeSectionId: side === 'before' ? id : next } };
}

function isBelowMiddle(element: Element, y: number): boolean {
  const { top, height } = element.getBoundingClientRect();
  return y > top + height / 2;
}

function isRightOfMiddle(element: Element, x: number): boolean {
  const { left, width } = element.getBoundingClientRect();
  return x > left + width / 2;
}
