/**
 * Dragging slides and sections to another place in their list. What is dragged stays in this page: others see only that
 * something moves.
 */
import { sameData } from '@velmora/core/base/data/plain-data';
import { type DragEvent, type RefObject, useRef, useState } from 'react';
import { editorSessions } from '../../../kit/editor-sessions.ts';
import { placeSection, selectSection } from '../../commands/sections.ts';
import { placeSlides } from '../../commands/slides.ts';
import { editorUi } from '../../state/editor-ui-store.ts';
import { selectionNow, selectSlides } from '../../state/selection.ts';
import { type SlideListForm, thumbnailOf } from './list-rows.ts';

/**
 * The ids of slides are never empty when they come from the list: it passes either the whole
 * selection or the one pressed slide.
 */
export type NavigatorDragSource =
  | { readonly kind: 'slides'; readonly ids: readonly string[] }
  | { readonly kind: 'section'; readonly id: string };

export type DropSide = 'before' | 'after' | 'inside';

export interface NavigatorDropPlace {
  /** The slide or the section that shows the mark. */
  readonly at: string;
  /**
   * Only says where the mark is drawn. The move itself goes by target.
   */
  readonly side: DropSide;
  /**
   * Null for beforeSlideId or beforeSectionId stands for the end, as there is nothing to go
   * before.
   */
  readonly target:
    | { readonly kind: 'slides'; readonly sectionId: string | null; readonly beforeSlideId: string | null }
    | { readonly kind: 'section'; readonly beforeSectionId: string | null };
}

/**
 * One drag runs through begin, then accept or clear for each dragover, then finish if it is
 * dropped, and end in any case.
 */
export interface NavigatorDrag {
  readonly drop: NavigatorDropPlace | null;
  dragged(): NavigatorDragSource | null;
  begin(event: DragEvent, source: NavigatorDragSource): boolean;
  accept(event: DragEvent, place: NavigatorDropPlace): void;
  clear(): void;
  finish(event: DragEvent): void;
  end(): void;
}

/**
 * A type of its own, with a value that tells nothing. Which slides are meant is kept in the source
 * ref.
 */
const DRAG_TYPE = 'application/x-velmora-navigation';

/**
 * The source sits in a ref, because handlers need it at once and nothing is drawn from it. The
 * place sits in state, because the rows draw their marks from it.
 */
export function useNavigatorDrag(
  list: RefObject<HTMLElement | null>,
  form: SlideListForm,
  disabled: boolean,
): NavigatorDrag {
  const source = useRef<NavigatorDragSource | null>(null);
  const [drop, setDrop] = useState<NavigatorDropPlace | null>(null);
  const end = (): void => {
    source.current = null;
    setDrop(null);
  };
  return {
    drop: disabled ? null : drop,
    dragged: () => (disabled ? null : source.current),
    begin(event, dragged) {
      // When a change can't be prepared, cancelling dragstart keeps the browser from dragging at
      // all.
      if (disabled || !editorSessions.prepareForChange()) {
        event.preventDefault();
        return false;
      }
      source.current = dragged;
      event.dataTransfer.setData(DRAG_TYPE, 'move');
      event.dataTransfer.effectAllowed = 'move';
      return true;
    },
    accept(event, place) {
      // Without a source the drag began elsewhere, and leaving the event alone means that the
      // browser refuses the drop.
      if (disabled || !source.current) return;
      // A dragover has to be cancelled for a drop to be allowed.
      event.preventDefault();
      event.stopPropagation();
      event.dataTransfer.dropEffect = 'move';
      // Dragover comes many times a second with a new object each time. Keeping the held one while
      // its data is the same spares a redraw.
      setDrop((held) => (sameData(held, place) ? held : place));
      if (list.current) scrollNearEdge(list.current, form, event);
    },
    clear: () => setDrop(null),
    finish(event) {
      const dragged = source.current;
      // Needs a place that was accepted before. After clear there is none, and the drop does
      // nothing.
      if (disabled || !dragged || !drop) return;
      event.preventDefault();
      event.stopPropagation();
      // Cleared before the commands run, so the mark is gone by then. The source and the place
      // stay readable in the local constants.
      end();
      const { target } = drop;
      // Slides go only to places for slides and sections only to places for sections. A mismatched
      // pair just ends the drag.
      if (dragged.kind === 'slides' && target.kind === 'slides') {
        // The one that was pressed has the keyboard, and undo comes back to it.
        if (!selectionNow()?.selectedSlideIds.includes(dragged.ids[0]!)) void selectSlides(dragged.ids);
        const placed = placeSlides(dragged.ids, target.sectionId, target.beforeSlideId);
        // In another section it is a new element.
        void Promise.resolve(placed).then(() => requestAnimationFrame(() => keepKeys(list.current, dragged.ids[0]!)));
      } else if (dragged.kind === 'section' && target.kind === 'section') {
        // Selected first unless it already is, so the moved section is the selected one.
        if (editorUi().selectedSectionId !== dragged.id) selectSection(dragged.id);
        void placeSection(dragged.id, target.beforeSectionId);
      }
    },
    end,
  };
}

/**
 * Steps in only if the focus has fallen back to the body, as happens when the focused element is
 * removed. Focus that has gone elsewhere is not taken away.
 */
function keepKeys(list: Element | null, slideId: string): void {
  if (list && document.activeElement === document.body) thumbnailOf(list, slideId)?.focus({ preventScroll: true });
}

/**
 * Both in pixels: within EDGE of either end each dragover scrolls by SCROLL.
 */
const EDGE = 32;
const SCROLL = 20;

/** The browser asks again and again while something is held over the list. */
function scrollNearEdge(list: HTMLElement, form: SlideListForm, { clientX, clientY }: DragEvent): void {
  // For a list from 100 to 500, a pointer at 120 scrolls by -20, one at 480 by 20 and one at 300
  // not at all. Only the strip runs sideways; the column and the table scroll up and down.
  const { left, right, top, bottom } = list.getBoundingClientRect();
  const [from, at, to] = form === 'strip' ? [left, clientX, right] : [top, clientY, bottom];
  const by = at < from + EDGE ? -SCROLL : at > to - EDGE ? SCROLL : 0;
  list.scrollBy(form === 'strip' ? { left: by } : { top: by });
}

/** Several slides hang at the pointer as the pressed one with their number. One alone is drawn by the browser. */
export function slideDragPicture(
  { dataTransfer, clientX, clientY }: DragEvent,
  thumbnail: HTMLElement,
  count: number,
): void {
  if (count < 2) return;
  const { left, top } = thumbnail.getBoundingClientRect();
  const picture = thumbnail.cloneNode(true) as HTMLElement;
  // The copy stands in the document for a moment, where ids must not occur twice.
  for (const element of [picture, ...picture.querySelectorAll('[id]')]) element.removeAttribute('id');
  picture.setAttribute('aria-hidden', 'true');
  // Otherwise two elements would claim to be the same slide while the copy is there.
  picture.removeAttribute('data-vq-slide');
  picture.classList.add('is-drag-picture');
  const { offsetLeft, offsetTop, offsetWidth, offsetHeight } = thumbnail;
  // The copy gets the layout box of the original in numbers, as it can't count on the flow of the
  // list for its place and size.
  const place = { left: offsetLeft, top: offsetTop, width: offsetWidth, height: offsetHeight };
  for (const [side, pixels] of Object.entries(place)) picture.style.setProperty(side, `${pixels}px`);
  copyShadows(thumbnail, picture);
  const badge = document.createElement('span');
  badge.className = 'drag-badge';
  badge.textContent = String(count);
  picture.append(badge);
  // An element has to be in the document to be drawn as a drag image. Next to the original it also
  // gets the same inherited styles.
  thumbnail.parentElement!.append(picture);
  // The offset is that of the pointer within the thumbnail: pressed at 130 with the left edge at
  // 100, the picture hangs 30 to the left of the pointer.
  dataTransfer.setDragImage(picture, clientX - left, clientY - top);
  // The browser takes the picture once dragstart has been handled, so it may only go after that.
  setTimeout(() => picture.remove(), 0);
}

/** The slide itself stands in a shadow root, which copies leave out. */
function copyShadows(from: Element, to: Element): void {
  // A clone has the same elements in the same order, so equal indexes belong together.
  const copies = to.querySelectorAll('.scene-thumbnail-slide');
  for (const [index, slide] of [...from.querySelectorAll('.scene-thumbnail-slide')].entries()) {
    // A slide that has no shadow root yet has nothing to copy, and its clone stays empty.
    if (!slide.shadowRoot) continue;
    const copy = copies[index]!.attachShadow({ mode: 'open' });
    copy.append(...Array.from(slide.shadowRoot.childNodes, (node) => node.cloneNode(true)));
  }
}
