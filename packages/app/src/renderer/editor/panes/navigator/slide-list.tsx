/**
 * The slides, section by section. The list itself handles the presses, keys and drags of all its rows, so a row is drawn
 * anew only when something about it has changed.
 */
import { text } from '@velmora/core/interface/text/current-text';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';
import { type CSSProperties, type DragEvent, type MouseEvent, useEffect, useMemo, useRef, useState } from 'react';
import { usePaneWidth } from '../../../kit/stored/pane-widths.ts';
import { useRuntime } from '../../state/editor-page.ts';
import { typeSectionName, useListedSections } from '../../state/open-sections.ts';
import { slideSizeOf } from '../../state/shown-objects.ts';
import { openSectionMenu, openSlideMenu } from './context-menus.ts';
import { dropPlaceAt } from './drop-places.ts';
import { isSectionName, rowAt } from './list-rows.ts';
import { listKey, pressRow } from './list-selection.ts';
import { useRevealedSlide, useSelectedSection } from './revealed-slide.ts';
import { sectionGroups } from './section-groups.ts';
import { SectionHead } from './section-head.tsx';
import { type FollowShown, type ShownThumbnails, trackShownThumbnails } from './shown-thumbnails.ts';
import { slideDragPicture, useNavigatorDrag } from './slide-drag.ts';
import { SlideThumbnail } from './thumbnail.tsx';

/** Left and right of the slides, together. */
const GUTTERS = 64;
const NO_SLIDES: readonly ResolvedSlide[] = [];

export function SlideList({ disabled }: { readonly disabled: boolean }) {
  const presentation = useRuntime((state) => state.snapshot?.document.presentation);
  const selection = useRuntime((state) => state.snapshot?.document.selection);
  const slideSize = useRuntime(slideSizeOf);
  const paneWidth = usePaneWidth(({ left }) => left);
  const { closed, renamed } = useListedSections();
  const list = useRef<HTMLDivElement>(null);
  const followShown = useShownThumbnails();
  const drag = useNavigatorDrag(list, disabled);

  const { slides = NO_SLIDES, sections, standIns } = presentation ?? {};
  const groups = useMemo(() => sectionGroups(slides, sections), [slides, sections]);
  const selected = useMemo(() => new Set(selection?.selectedSlideIds), [selection?.selectedSlideIds]);
  const active = selection?.activeSlideId ?? null;
  const selectedSection = useSelectedSection(groups, selected);
  useRevealedSlide(list, active, groups);

  const beginDrag = (event: DragEvent): void => {
    const row = rowAt(event.target);
    if (row?.kind === 'section') drag.begin(event, { kind: 'section', id: row.id });
    else if (row) {
      const ids = selected.has(row.id) ? [...selected] : [row.id];
      if (drag.begin(event, { kind: 'slides', ids })) slideDragPicture(event, row.element, ids.length);
    }
  };
  const dragOver = (event: DragEvent): void => {
    const dragged = drag.dragged();
    const place = dragged && dropPlaceAt(event, dragged.kind, groups, closed);
    if (place) drag.accept(event, place);
    else drag.clear();
  };
  const dropAt = (id: string) => (drag.drop?.at === id ? drag.drop.side : null);
  const style = {
    '--slide-ratio': `${slideSize.width} / ${slideSize.height}`,
    '--slide-scale': (paneWidth - GUTTERS) / slideSize.width,
  } as CSSProperties;
  return (
    <div
      ref={list}
      className="scene-slide-list"
      style={style}
      role="group"
      aria-label={text.slideList.slides}
      tabIndex={-1}
      data-focus-scope="slides"
      onClick={pressRow}
      onDoubleClick={({ target }) => !disabled && isSectionName(target) && typeSectionName(rowAt(target)!.id)}
      onContextMenu={openMenu}
      onKeyDown={(event) => listKey(event, disabled)}
      onDragStart={beginDrag}
      onDragOver={dragOver}
      onDragLeave={(event) => !event.currentTarget.contains(event.relatedTarget as Node | null) && drag.clear()}
      onDrop={drag.finish}
      onDragEnd={drag.end}
    >
      {groups.map(({ section, slides: members, from }) => {
        const isOpen = !section || !closed.has(section.id);
        const rows =
          isOpen &&
          members.map((slide, index) => (
            <SlideThumbnail
              key={slide.id}
              slide={slide}
              number={from + index + 1}
              active={slide.id === active}
              selected={selected.has(slide.id)}
              unavailable={standIns?.has(slide.id) ?? false}
              draggable={!disabled}
              drop={dropAt(slide.id)}
              followShown={followShown}
            />
          ));
        if (!section) return rows;
        return (
          <div key={section.id} role="group" aria-label={section.name}>
            <SectionHead
              section={section}
              open={isOpen}
              count={members.length}
              selected={section.id === selectedSection}
              renamed={section.id === renamed}
              disabled={disabled}
              drop={dropAt(section.id)}
            />
            {rows}
          </div>
        );
      })}
    </div>
  );
}

/** The rows follow it before the effects of their list run, so the first of them begins it. */
function useShownThumbnails(): FollowShown {
  const shown = useRef<ShownThumbnails | null>(null);
  useEffect(
    () => () => {
      shown.current?.end();
      shown.current = null;
    },
    [],
  );
  const [follow] = useState<FollowShown>(() => (thumbnail: Element, changed: (isNear: boolean) => void) => {
    shown.current ??= trackShownThumbnails(thumbnail.closest('.scene-slide-list')!);
    return shown.current.follow(thumbnail, changed);
  });
  return follow;
}

function openMenu(event: MouseEvent): void {
  event.preventDefault();
  const row = rowAt(event.target);
  const place = { x: event.clientX, y: event.clientY, fromKeys: event.button !== 2 };
  if (row) (row.kind === 'slide' ? openSlideMenu : openSectionMenu)(row.id, place);
}
