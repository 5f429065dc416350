/** What the rulers tell about themselves. While the master is edited, guides are pulled out of them; else they say so. */
import { text } from '@velmora/core/interface/text/current-text';
import { type PointerEvent, useRef, useState } from 'react';
import { createPortal } from 'react-dom';
import { encodeInfoRows } from '../../../kit/help/info-rows.ts';
import { canvasSlot } from '../../state/canvas-slots.ts';
import { useRuntime } from '../../state/editor-page.ts';
import { useEditorUi } from '../../state/editor-ui-store.ts';
import { useView } from '../../state/view-store.ts';
import { canAddGuides, newGuide, tellGuidePlace } from './guide-handles.tsx';

/**
 * Lays a strip over each ruler that explains it and, while guides can be added and are visible,
 * lets new ones be dragged out. A press starts the hold, moves show a provisional line on the
 * slide, and the release adds a guide through the same function as the canvas menu. Nothing is
 * submitted before that, so a cancelled drag leaves no trace. The strip along the top gives
 * horizontal guides, whose axis is y.
 */
export function RulerStrips() {
  const isShown = useView((view) => view.rulersVisible);
  const areGuidesShown = useEditorUi((ui) => ui.guidesVisible);
  const givesGuides = useRuntime(canAddGuides) && areGuidesShown;
  if (!isShown) return null;
  return (
    <>
      <RulerStrip axis="y" givesGuides={givesGuides} />
      <RulerStrip axis="x" givesGuides={givesGuides} />
    </>
  );
}

/** @param axis of the guides that come out of it: those across come from the top */
function RulerStrip({ axis, givesGuides }: { readonly axis: 'x' | 'y'; readonly givesGuides: boolean }) {
  const { title, info, rows, themeInfo, themeRows } = text.rulers;
  const [place, setPlace] = useState<number | null>(null);
  const isHeld = useRef(false);
  // The slide's element is looked up only while there is a place to show, and its absence also
  // keeps the provisional line from being rendered.
  const slide = place === null ? undefined : canvasSlot('overSlide')?.element;

  // Both coordinates must be on the slide, since the drag begins outside it on the ruler. For axis
  // x, a pointer at x 200.4 and y -5 gives null; once y is 40 it gives 200.
  const placeOf = (event: PointerEvent): number | null => {
    const over = canvasSlot('overSlide');
    if (!over) return null;
    const at = over.place(event);
    const { width, height } = over.size();
    const isOnSlide = at.x >= 0 && at.y >= 0 && at.x <= width && at.y <= height;
    return isOnSlide ? Math.round(at[axis]) : null;
  };
  // Capture sends the later moves to this strip although the pointer is then over the slide.
  // Without it follow and release would miss them.
  const press = (event: PointerEvent<HTMLElement>) => {
    if (event.button !== 0 || !givesGuides) return;
    event.currentTarget.setPointerCapture(event.pointerId);
    isHeld.current = true;
  };
  const follow = (event: PointerEvent) => {
    if (!isHeld.current) return;
    const to = placeOf(event);
    setPlace(to);
    tellGuidePlace(axis, to, event);
  };
  const letGo = (event: PointerEvent) => {
    isHeld.current = false;
    setPlace(null);
    tellGuidePlace(axis, null, event);
  };
  const release = (event: PointerEvent) => {
    // Read before letGo, which resets the hold. A release that no press began gives null and adds
    // nothing, as does one beyond the slide.
    const to = isHeld.current ? placeOf(event) : null;
    letGo(event);
    if (to !== null) newGuide(axis, to);
  };
  return (
    <>
      <div
        className={`scene-ruler-strip is-${axis}${givesGuides ? ' gives-guides' : ''}`}
        data-info-title={title}
        data-info={givesGuides ? themeInfo : info}
        data-info-keys={encodeInfoRows(givesGuides ? themeRows : [...themeRows.slice(0, 1), ...rows])}
        onPointerDown={press}
        onPointerMove={follow}
        onPointerUp={release}
        onPointerCancel={letGo}
      />
      {slide &&
        createPortal(
          <div
            className={`scene-guide-handle is-${axis} is-held`}
            style={{ [axis === 'x' ? 'left' : 'top']: `calc(${place} * var(--vq-unit))` }}
          />,
          slide,
        )}
    </>
  );
}
