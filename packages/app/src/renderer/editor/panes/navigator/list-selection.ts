/** Selecting in the list of slides, with the pointer and with the keys. */
import type { KeyboardEvent, MouseEvent } from 'react';
import { editorSessions } from '../../../kit/editor-sessions.ts';
import { takeKey } from '../../../kit/focus/taken-keys.ts';
import { type ListAction, type ListSelection, reduceListSelection } from '../../../session/list-selection.ts';
import { openFromLightTable } from '../../commands/light-table.ts';
import { selectSection } from '../../commands/sections.ts';
import { runtimeNow } from '../../state/editor-page.ts';
import { isListed } from '../../state/light-table.ts';
import { openSections, typeSectionName } from '../../state/open-sections.ts';
import { selectionNow, chooseShownSlide, selectSlides } from '../../state/selection.ts';
import { isSectionName, rowAt, type SlideListForm, thumbnailOf } from './list-rows.ts';
import { KEY_DIRECTIONS, nextThumbnailKey, placedThumbnails } from './thumbnail-keys.ts';

/**
 * A press has three outcomes: beside the rows it goes to chooseShownSlide, on the name of a
 * section it selects the section, and on a slide it changes the selection according to the
 * modifier keys.
 */
export function pressRow(event: MouseEvent): void {
  const row = rowAt(event.target);
  if (!row || (row.kind === 'section' && !isSectionName(event.target))) {
    // Buttons and fields in the list, such as the one that folds up a section, handle their own
    // press, so it changes no selection here.
    if (!(event.target as Element).closest('button, input')) chooseShownSlide(); // beside the slides
    return;
  }
  if (!editorSessions.prepareForChange()) return;
  // For a slide Shift goes before Ctrl and Meta, so holding Shift and Ctrl together selects a
  // range.
  if (row.kind === 'section') selectSection(row.id);
  else choose({ type: event.shiftKey ? 'range' : event.ctrlKey || event.metaKey ? 'toggle' : 'select', id: row.id });
}

/**
 * The one way from here to a new selection of slides, for the pointer and the keys alike. Does
 * nothing while there is no document.
 */
function choose(action: ListAction): void {
  const { document } = runtimeNow().snapshot ?? {};
  if (!document) return;
  const { selectedSlideIds, activeSlideId } = document.selection;
  const before: ListSelection = { selected: new Set(selectedSlideIds), cursor: activeSlideId };
  // Slides that aren't listed are left out of the order, so the reducer counts rows as they are
  // seen.
  const order = document.presentation.slides.filter(isListed).map(({ id }) => id);
  const { selected, cursor } = reduceListSelection(order, before, action);
  void selectSlides([...selected], cursor);
}

/** Return, Delete and all others that run a command are left to the key router. */
export function listKey(event: KeyboardEvent<HTMLElement>, form: SlideListForm, disabled: boolean): void {
  // Shift is missing here on purpose of the code below, where it extends the selection.
  if (event.altKey || event.ctrlKey || event.metaKey) return;
  const row = rowAt(event.target);
  // In the other forms Return falls through to walk, which doesn't know it and leaves it alone.
  const isOpening = form === 'table' && event.key === 'Enter' && row?.kind === 'slide';
  if (isOpening) openFromLightTable(row.id);
  const isTaken = isOpening || (row?.kind === 'section' ? sectionKey(event, row.id, disabled) : walk(event, row?.id));
  if (!isTaken) return;
  // Reached only for a key that did something here or was meant for the list, so the router and
  // the browser's scrolling don't act on it a second time.
  takeKey(event);
  event.preventDefault();
}

/**
 * The answer says whether the key belongs to the list, not whether the selection changed.
 */
function walk({ key, shiftKey, currentTarget }: KeyboardEvent<HTMLElement>, from: string | undefined): boolean {
  const direction = KEY_DIRECTIONS.get(key);
  if (!direction && key !== 'Home' && key !== 'End') return false;
  const thumbnails = placedThumbnails(currentTarget);
  // An arrow starts from the row in focus, or else from the active slide. Home and End need no
  // start and take the first or last thumbnail.
  const next = direction
    ? nextThumbnailKey(thumbnails, from ?? selectionNow()?.activeSlideId ?? null, direction)
    : (key === 'Home' ? thumbnails[0] : thumbnails.at(-1))?.key;
  // At the end of the list, or when prepareForChange refuses, nothing moves, but the key still
  // counts as taken.
  if (next == null || !editorSessions.prepareForChange()) return true;
  // With Shift an arrow goes on by one step, while Home and End take the whole range up to the
  // slide.
  choose({ type: !shiftKey ? 'select' : direction ? 'step' : 'range', id: next });
  const thumbnail = thumbnailOf(currentTarget, next);
  // Focusing could scroll by itself, so that is held back, and the next line scrolls no further
  // than needed.
  thumbnail?.focus({ preventScroll: true });
  thumbnail?.scrollIntoView({ block: 'nearest' }); // it may have been chosen before, and scrolled away since
  return true;
}

/** From the heading of a section the arrows go to the slides around it, or fold it up and open it. */
function sectionKey(
  { key, target, currentTarget }: KeyboardEvent<HTMLElement>,
  id: string,
  disabled: boolean,
): boolean {
  // Left folds up and Right opens, whichever state the section is in.
  if (key === 'ArrowLeft' || key === 'ArrowRight') openSections([id], key === 'ArrowRight');
  else if (key === 'F2') typeSectionName(disabled ? null : id);
  else if (key === 'ArrowUp' || key === 'ArrowDown') {
    // Slides and names of sections in document order, so the arrows pass from one section into the
    // next.
    const stops = [...currentTarget.querySelectorAll<HTMLElement>('[data-vq-slide], .scene-section-name')];
    // Beyond either end there is no stop: from index 0 ArrowUp reads index -1, which is undefined,
    // and the focus stays.
    const next = stops[stops.indexOf(target as HTMLElement) + (key === 'ArrowUp' ? -1 : 1)];
    // A slide is selected as well as focused; the name of a section only gets the focus.
    if (next?.dataset.vqSlide !== undefined) choose({ type: 'select', id: next.dataset.vqSlide });
    next?.focus();
  } else return false;
  return true;
}
