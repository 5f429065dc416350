/** Keeps the active slide in view, whoever has made it that. */
import { type RefObject, useEffect, useLayoutEffect, useRef } from 'react';
import { deepActiveElement } from '../../../kit/focus/elements.ts';
import { followTurns } from '../../../kit/history-turn.ts';
import { useLatest } from '../../../kit/latest.ts';
import { useRuntime } from '../../state/editor-page.ts';
import { editorUi, setEditorUi, useEditorUi } from '../../state/editor-ui-store.ts';
import { listSectionsOf, openSections } from '../../state/open-sections.ts';
import { selectionNow } from '../../state/selection.ts';
import { textEditRequests } from '../../state/text-edit-requests.ts';
import { rowAt, thumbnailOf } from './list-rows.ts';
import type { SectionGroup } from './section-groups.ts';

/** Where the keyboard was in the list it goes along, also when the slide that had it is gone. */
export function useRevealedSlide(
  list: RefObject<HTMLElement | null>,
  active: string | null,
  groups: readonly SectionGroup[],
): void {
  const session = useRuntime((state) => state.snapshot?.sessionId ?? null);
  useLayoutEffect(() => listSectionsOf(session), [session]);

  const section = groups.find(({ slides }) => slides.some(({ id }) => id === active))?.section?.id;
  const isSectionSelected = useEditorUi((ui) => ui.selectedSectionId !== null);
  // Read while rendering: afterwards a deleted slide has taken the keyboard with it.
  const hasKeys = useLatest(deepActiveElement()?.closest('.scene-slide-list') != null);
  const shown = useRef(active);
  useLayoutEffect(() => {
    if (active === null) {
      shown.current = null;
      if (hasKeys.current) list.current?.focus(); // until there is a slide again
      return undefined;
    }
    if (section !== undefined && !isSectionSelected) openSections([section], true);
    // A slide that has gone to another section is drawn anew there, and has lost the keyboard by that.
    const isWithoutKeys = shown.current !== active || !list.current?.contains(deepActiveElement());
    const isFocused = hasKeys.current && isWithoutKeys && !isSectionSelected;
    shown.current = active;
    const reveal = (): boolean => {
      const thumbnail = revealThumbnail(list.current, active);
      if (isFocused && !textEditRequests.isComposing && !list.current?.querySelector('input'))
        thumbnail?.focus({ preventScroll: true });
      return Boolean(thumbnail);
    };
    if (reveal()) return undefined;
    const frame = requestAnimationFrame(reveal); // its section opens first
    return () => cancelAnimationFrame(frame);
  }, [active, section, isSectionSelected, hasKeys, list]);
  // Slides that others bring and move push the shown one aside.
  const place = groups.flatMap(({ slides }) => slides).findIndex(({ id }) => id === active);
  const lastPlace = useRef(place);
  const wasInSight = useLatest(isInSight(list.current, active));
  useLayoutEffect(() => {
    const isMoved = lastPlace.current !== place;
    lastPlace.current = place;
    if (isMoved && wasInSight.current && !isInSight(list.current, active)) revealThumbnail(list.current, active);
  }, [active, place, wasInSight, list]);
  useEffect(() => followTurns(() => revealThumbnail(list.current, selectionNow()?.activeSlideId)), [list]);
  useEffect(() => {
    // React tells nothing of what moves while it removes a dialog.
    const { current } = list;
    current!.addEventListener('focusin', keepKeysOnShownSlide);
    return () => current!.removeEventListener('focusin', keepKeysOnShownSlide);
  }, [list]);
}

function revealThumbnail(list: HTMLElement | null, slideId: string | null | undefined): HTMLElement | null {
  const thumbnail = list && slideId ? thumbnailOf(list, slideId) : null;
  if (!isNamePressed()) thumbnail?.scrollIntoView({ block: 'nearest' });
  return thumbnail;
}

function isInSight(list: HTMLElement | null, slideId: string | null | undefined): boolean {
  const thumbnail = list && slideId ? thumbnailOf(list, slideId) : null;
  if (!list || !thumbnail) return false;
  const [room, place] = [list.getBoundingClientRect(), thumbnail.getBoundingClientRect()];
  return place.bottom > room.top && place.top < room.bottom && place.right > room.left && place.left < room.right;
}

/** The name of a section, which selects its slides, stays under the pointer: a second press renames it. */
const isNamePressed = (): boolean =>
  editorUi().selectedSectionId !== null && rowAt(deepActiveElement())?.kind === 'section';

/** A dialog gives the keyboard back to the slide that had it, though it may have added another one. */
function keepKeysOnShownSlide({ target }: Event): void {
  const row = rowAt(target);
  const shown = selectionNow()?.activeSlideId;
  if (row?.kind !== 'slide' || shown == null || row.id === shown || row.element.matches(':active')) return;
  const list = row.element.closest('.scene-slide-list');
  if (list) thumbnailOf(list, shown)?.focus({ preventScroll: true });
}

/** A section counts as selected for as long as just its slides are. */
export function useSelectedSection(groups: readonly SectionGroup[], selected: ReadonlySet<string>): string | null {
  const sectionId = useEditorUi((ui) => ui.selectedSectionId);
  useEffect(() => {
    if (sectionId === null) return;
    const slides = groups.find(({ section }) => section?.id === sectionId)?.slides;
    const isWhole = slides?.length === selected.size && slides.every(({ id }) => selected.has(id));
    if (!isWhole) setEditorUi({ selectedSectionId: null });
  }, [groups, sectionId, selected]);
  return sectionId;
}
