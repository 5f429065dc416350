/**
 * The slides, section by section. The list itself handles the presses, keys and drags of all its rows, so a row is drawn
 * anew only when something about it has changed.
 */
import { text } from '@velmora/core/interface/text/current-text';
import { type CSSProperties, type DragEvent, type MouseEvent, useEffect, useMemo, useRef, useState } from 'react';
import { useStore } from 'zustand';
import type { RoomPerson } from '../../../../shared/contracts/presence.ts';
import { usePaneWidth } from '../../../kit/stored/pane-widths.ts';
import { otherPeople, slidePresence } from '../../../session/presence.ts';
import { isThemeAwaited } from '../../../session/runtime-state.ts';
import { openFromLightTable } from '../../commands/light-table.ts';
import { keptListedSlides, type ListedSlide } from '../../plans/listed-slides.ts';
import { selectionOffSkipped } from '../../plans/selection-off-skipped.ts';
import { useRuntime } from '../../state/editor-page.ts';
import { useHidesSkipped, useThumbnailSize } from '../../state/light-table.ts';
import { useSlidesOfSelectedMedia } from '../../state/media-library.ts';
import { typeSectionName, useListedSections } from '../../state/open-sections.ts';
import { applySelection } from '../../state/selection.ts';
import { slideSizeOf } from '../../state/shown-objects.ts';
import { unrenderedSpace } from '../../state/unrendered-space.ts';
import { openSectionMenu, openSlideMenu } from './context-menus.ts';
import { dropPlaceAt } from './drop-places.ts';
import { isSectionName, rowAt, type SlideListForm } from './list-rows.ts';
import { listKey, pressRow } from './list-selection.ts';
import { useMediaDrop } from './media-drop.ts';
import { useRevealedSlide, useSelectedSection } from './revealed-slide.ts';
import { sectionGroups } from './section-groups.ts';
import { SectionHead } from './section-head.tsx';
import { SectionMark } from './section-mark.tsx';
import { useShownThumbnails } from './shown-thumbnails.ts';
import { slideDragPicture, useNavigatorDrag } from './slide-drag.ts';
import { SlideThumbnail } from './thumbnail.tsx';

/** Left and right of the slides, together. */
const GUTTERS = 64;
/**
 * The filmstrip has a fixed width in pixels, whereas the column follows the pane and the table its
 * own size setting.
 */
const STRIP_WIDTH = 112;
/**
 * One shared array for all slides without people. A new empty one in each render would look like a
 * changed prop to every row.
 */
const NOBODY: readonly RoomPerson[] = [];
/**
 * Shared for the same reason: without a snapshot the selector gets the same array each time.
 */
const NO_SLIDES: readonly ListedSlide[] = [];

export interface SlideListProps {
  readonly form: SlideListForm;
  readonly disabled: boolean;
}

/**
 * Rows get plain values and stable references, and the handlers sit on the outer element and find
 * their row from the event's target. A new handler or a new piece of state therefore belongs here,
 * not in the rows, as long as it concerns all of them.
 */
export function SlideList({ form, disabled }: SlideListProps) {
  // React calls keptListedSlides once, so each mounted list keeps its own function for as long as
  // it lives.
  const [listed] = useState(keptListedSlides);
  const slides = useRuntime(({ snapshot }) => listed(snapshot?.document.presentation.slides ?? NO_SLIDES));
  const sections = useRuntime(({ snapshot }) => snapshot?.document.presentation.sections);
  // While the theme is awaited no slide is marked as unavailable.
  const standIns = useRuntime((state) =>
    isThemeAwaited(state) ? undefined : state.snapshot?.document.presentation.standIns,
  );
  const selectedIds = useRuntime(({ snapshot }) => snapshot?.document.selection.selectedSlideIds);
  const active = useRuntime(({ snapshot }) => snapshot?.document.selection.activeSlideId ?? null);
  const slideSize = useRuntime(slideSizeOf);
  // A pane of 264 leaves 200 for the slides.
  const columnWidth = usePaneWidth(({ left }) => left) - GUTTERS;
  const [tableWidth] = useThumbnailSize();
  const hidesSkipped = useHidesSkipped();
  // Undefined unless skipped slides are hidden, which switches off the effect below and spares
  // redraws for selection changes it wouldn't use.
  const selection = useRuntime(({ snapshot }) => (hidesSkipped ? snapshot?.document.selection : undefined));
  const { closed, renamed } = useListedSections();
  const list = useRef<HTMLDivElement>(null);
  const followShown = useShownThumbnails();
  const drag = useNavigatorDrag(list, form, disabled);
  const media = useMediaDrop(disabled);
  const usingMedia = useSlidesOfSelectedMedia();
  const people = useStore(otherPeople, slidePresence);
  const unrendered = useStore(unrenderedSpace, ({ slideIds }) => slideIds);

  // Kept between renders, since the hooks below run their effects again when the groups are a new
  // object.
  const groups = useMemo(() => sectionGroups(slides, sections), [slides, sections]);
  const selected = useMemo(() => new Set(selectedIds), [selectedIds]);
  // Null as soon as the selected slides are no longer exactly those of the section.
  const selectedSection = useSelectedSection(groups, selected);
  useRevealedSlide(list, active, groups);
  // Moves the selection off slides that have just been hidden. A selected section is left out,
  // because it counts as selected only while all its slides are, skipped ones included. When
  // nothing has to move, next is null or false and no selection is applied, so the effect doesn't
  // set itself off again.
  useEffect(() => {
    const next = selection && selectedSection === null && selectionOffSkipped(selection, slides);
    if (next) void applySelection(next);
  }, [selection, selectedSection, slides]);

  const beginDrag = (event: DragEvent): void => {
    // Null for a drag that begins outside the rows, which is then left to the browser.
    const row = rowAt(event.target);
    if (row?.kind === 'section') drag.begin(event, { kind: 'section', id: row.id });
    else if (row) {
      // Dragging a selected slide takes the whole selection along; any other slide goes alone and
      // the selection doesn't matter. With a and b selected, a drag of b moves both, and one of c
      // only c.
      const ids = selected.has(row.id) ? [...selected] : [row.id];
      // The picture is made only if the drag was let begin, otherwise it would be drawn for a
      // cancelled event.
      if (drag.begin(event, { kind: 'slides', ids })) slideDragPicture(event, row.element, ids.length);
    }
  };
  const dragOver = (event: DragEvent): void => {
    // Files come first: media.over answers true for them even between the slides, so they never
    // reach the code for moving slides.
    if (media.over(event)) return;
    const dragged = drag.dragged();
    // Null when nothing from this list is dragged. Only the column has its slides above each
    // other; in the table and the strip the horizontal position decides.
    const place = dragged && dropPlaceAt(event, dragged.kind, groups, { closed, isAcross: form !== 'column' });
    // With no place the old mark has to go, or a drop here would still use it.
    if (place) drag.accept(event, place);
    else drag.clear();
  };
  // Gives every row but the marked one the same null, so moving the mark changes the props of two
  // rows at most.
  const dropAt = (id: string) => (drag.drop?.at === id ? drag.drop.side : null);
  const width = { column: columnWidth, table: tableWidth, strip: STRIP_WIDTH }[form];
  // The slides are laid out at full size and scaled down by style: 200 wide for a slide of 1000
  // gives a scale of 0.2. Changing the width touches only these variables, not the rows.
  const style = {
    '--slide-ratio': `${slideSize.width} / ${slideSize.height}`,
    '--slide-scale': width / slideSize.width,
    '--thumbnail-width': `${width}px`,
  } as CSSProperties;
  return (
    <div
      ref={list}
      className={`scene-slide-list is-${form}`}
      style={style}
      role="group"
      aria-label={form === 'table' ? text.slideList.lightTable : text.slideList.slides}
      tabIndex={-1}
      data-focus-scope="slides"
      onClick={pressRow}
      onDoubleClick={({ target }) => openRow(target, form, disabled)}
      onContextMenu={openMenu}
      onKeyDown={(event) => listKey(event, form, disabled)}
      onDragStart={beginDrag}
      onDragOver={dragOver}
      onDragLeave={(event) => {
        // Dragleave also fires between two elements inside the list. Only leaving the list itself
        // counts, or leaving the window, where relatedTarget is null.
        if (event.currentTarget.contains(event.relatedTarget as Node | null)) return;
        drag.clear();
        media.clear();
      }}
      onDrop={(event) => media.finish(event) || drag.finish(event)}
      onDragEnd={drag.end}
    >
      {slides.length === 0 && !sections?.length && <p className="scene-empty-words">{text.app.mediaMenu.noSlides}</p>}
      {groups.map(({ section, slides: members, from }, place) => {
        // The strip has no way to unfold a section, so it shows all of them, whatever is closed
        // elsewhere.
        const isOpen = !section || form === 'strip' || !closed.has(section.id);
        // False, which draws nothing, when the section is folded or empty. Hidden skipped slides
        // still take up a number: with three slides before the section, its second is number 5
        // even if its first is hidden.
        const rows = isOpen && members.length > 0 && (
          <div className="scene-slide-rows">
            {members.map((slide, index) =>
              hidesSkipped && slide.skipped ? null : (
                <SlideThumbnail
                  key={slide.id}
                  slideId={slide.id}
                  skipped={slide.skipped}
                  number={from + index + 1}
                  form={form}
                  active={slide.id === active}
                  selected={selected.has(slide.id)}
                  unavailable={standIns?.has(slide.id) ?? false}
                  draggable={!disabled}
                  drop={dropAt(slide.id)}
                  mediaDrop={slide.id === media.slideId}
                  usesMedia={usingMedia.has(slide.id)}
                  unrendered={unrendered.has(slide.id)}
                  people={people.get(slide.id) ?? NOBODY}
                  followShown={followShown}
                />
              ),
            )}
          </div>
        );
        // Without sections there is a single group, and its rows stand directly in the list.
        if (!section) return rows;
        // Spread into single props below, so this new object doesn't get in the way of the memo of
        // SectionHead.
        const head = { section, selected: section.id === selectedSection, drop: dropAt(section.id) };
        return (
          <div key={section.id} className="scene-slide-section" role="group" aria-label={section.name}>
            {form === 'strip' ? (
              <SectionMark {...head} number={place + 1} />
            ) : (
              <SectionHead
                {...head}
                open={isOpen}
                count={members.length}
                usingMedia={members.filter(({ id }) => usingMedia.has(id)).length}
                unrendered={members.some(({ id }) => unrendered.has(id))}
                renamed={section.id === renamed}
                disabled={disabled}
              />
            )}
            {rows}
          </div>
        );
      })}
    </div>
  );
}

/** The name of a section can be typed, and a slide of the light table is shown. */
function openRow(target: EventTarget, form: SlideListForm, disabled: boolean): void {
  // The strip is left out for sections because its marks have no field to type in, and a disabled
  // list allows no renaming. Opening a slide from the table changes nothing, so that works in a
  // disabled list too.
  const row = rowAt(target);
  if (row?.kind === 'slide' && form === 'table') openFromLightTable(row.id);
  if (row?.kind === 'section' && form !== 'strip' && !disabled && isSectionName(target)) typeSectionName(row.id);
}

function openMenu(event: MouseEvent): void {
  // The browser's own menu is kept away between the rows as well, where no other menu opens.
  event.preventDefault();
  const row = rowAt(event.target);
  // The right button is number 2. Anything else that asks for a menu is taken as coming from the
  // keyboard.
  const place = { x: event.clientX, y: event.clientY, fromKeys: event.button !== 2 };
  if (row) (row.kind === 'slide' ? openSlideMenu : openSectionMenu)(row.id, place);
}
