/** The guides of the master as lines that can be taken: dragged to another place, or off the slide. */
import './guide-handles.css';
import { mintId } from '@velmora/core/base/text/stable-ids';
import { text } from '@velmora/core/interface/text/current-text';
import type { MasterGuide } from '@velmora/core/themes/records';
import { type MouseEvent, type PointerEvent, useLayoutEffect, useRef, useState } from 'react';
import { createPortal } from 'react-dom';
import { encodeInfoRows } from '../../../kit/help/info-rows.ts';
import { editingUnavailable } from '../../../session/runtime-state.ts';
import { openMenuHere } from '../../commands/command-menu.ts';
import { canvasSlot } from '../../state/canvas-slots.ts';
import { runtimeNow, useRuntime, useRuntimeData } from '../../state/editor-page.ts';
import { useEditorUi } from '../../state/editor-ui-store.ts';
import { isThemeShown, shownLayoutOf, submitThemeEdit } from '../../state/theme-editing.ts';

/**
 * Draws the guides of the edited master over the slide and turns drags and menu choices into theme
 * edits. Everything depends on the master itself being shown, not one of its layouts. A drag lives
 * in component state and a ref until the pointer is released; only then is a complete new list of
 * guides submitted, built from the list the runtime holds at that moment. The functions for adding
 * a guide and telling its place are shared with the canvas menu and the rulers, so all three round
 * and submit alike.
 */
const isMasterShown = (state = runtimeNow()): boolean => isThemeShown(state) && shownLayoutOf(state) === null;

/**
 * Read anew at each call, so an edit starts from the present list and not from the one that was
 * last rendered. Without an edited theme the list is empty.
 */
const guidesNow = (): readonly MasterGuide[] => runtimeNow().snapshot?.editedTheme?.master.guides ?? [];

/**
 * The edit carries the whole list, not a change to it: a guide that the caller leaves out is
 * thereby removed.
 */
function setGuides(guides: readonly MasterGuide[]): void {
  void submitThemeEdit({ type: 'setGuides', guides });
}

/**
 * Replaces by id and keeps the order. If the guide is no longer in the list, the result has the
 * same guides as before, so a late edit doesn't bring a deleted one back.
 */
const withGuide = (guide: MasterGuide): readonly MasterGuide[] =>
  guidesNow().map((each) => (each.id === guide.id ? guide : each));

/**
 * The default argument lets it be called plainly, as guideEntries does, or handed to useRuntime as
 * a selector, as the rulers do.
 */
export const canAddGuides = (state = runtimeNow()): boolean => isMasterShown(state) && !editingUnavailable(state);

/** @param offset from the edge of the slide */
export function newGuide(axis: MasterGuide['axis'], offset: number): void {
  const guides = guidesNow();
  // The ids in use are handed over as the keys of a map, so that the new id can be told apart from
  // them.
  setGuides([...guides, { id: mintId('guide', new Map(guides.map(({ id }) => [id, true]))), axis, offset }]);
}

/** @param offset null when it is held nowhere on the slide */
export function tellGuidePlace(axis: MasterGuide['axis'], offset: number | null, event: PointerEvent): void {
  canvasSlot('overSlide')?.tell(offset === null ? null : text.canvas.readout.guide(axis, offset), event);
}

/** The entries of the canvas menu that add a guide where it was opened. */
export function guideEntries() {
  if (!canAddGuides()) return [];
  const { addVertical, addHorizontal } = text.master.guides;
  return [
    { id: 'guide-x', label: addVertical },
    { id: 'guide-y', label: addHorizontal },
  ];
}

/** @returns whether the entry was one of these */
export function addGuide(entry: string, at: { readonly x: number; readonly y: number } | undefined): boolean {
  const axis = entry === 'guide-x' ? 'x' : entry === 'guide-y' ? 'y' : null;
  // Without a clicked point the guide goes to the middle of the slide. If the slot isn't there
  // either, nothing is added and the result is false.
  const place = at ?? canvasSlot('overSlide')?.middle();
  if (!axis || !place) return false;
  newGuide(axis, Math.round(place[axis]));
  return true;
}

export function GuideHandles() {
  // A selected object has handles of its own, perhaps on the same line.
  const isShown = useRuntime((state) => isMasterShown(state) && !state.snapshot!.document.selection.objectIds.length);
  const isVisible = useEditorUi((ui) => ui.guidesVisible);
  return isShown && isVisible && <Handles />;
}

function Handles() {
  // The element is made once, in the state initializer, because the portal needs the same
  // container at each render. It lives inside the canvas slot, outside the tree that React renders
  // here.
  const [layer] = useState(() => Object.assign(document.createElement('div'), { className: 'scene-guide-layer' }));
  const guides = useRuntimeData(({ snapshot }) => snapshot?.editedTheme?.master.guides ?? []);
  const isReadOnly = useRuntime(editingUnavailable);
  // A layout effect puts the layer in place before the browser paints, and its cleanup takes the
  // element out again when the guides are hidden.
  useLayoutEffect(() => {
    canvasSlot('overSlide')?.element.append(layer);
    return () => layer.remove();
  }, [layer]);
  return createPortal(
    guides.map((guide) => <GuideHandle key={guide.id} guide={guide} disabled={isReadOnly} />),
    layer,
  );
}

function GuideHandle({ guide, disabled }: { readonly guide: MasterGuide; readonly disabled: boolean }) {
  const { axis, offset, locked = false } = guide;
  const words = text.master.guides;
  /** Where it is being dragged: null beyond the slide. */
  const [held, setHeld] = useState<{ readonly to: number | null } | null>(null);
  /** Where the pointer took it, on the slide. */
  const from = useRef<number | null>(null);
  // Keeps the distance between the pointer and the line as it was when taken. With the guide at
  // 100, taken at 103 and the pointer now at 153, the result is 100 + 153 - 103 = 150. On a slide
  // 1280 wide, 1280 still counts as on it, and 1281 gives null.
  const placeOf = (event: PointerEvent): number | null => {
    const over = canvasSlot('overSlide');
    if (!over || from.current === null) return offset;
    const { width, height } = over.size();
    const place = Math.round(offset + over.place(event)[axis] - from.current);
    return place < 0 || place > (axis === 'x' ? width : height) ? null : place;
  };
  // The event is stopped even for locked guides, so that the canvas beneath doesn't take the press
  // as its own. Capturing the pointer keeps the moves coming when it leaves the thin line. While
  // from stays null, follow and release do nothing.
  const press = (event: PointerEvent<HTMLElement>) => {
    event.stopPropagation();
    if (event.button !== 0 || locked || disabled) return;
    event.currentTarget.setPointerCapture(event.pointerId);
    from.current = canvasSlot('overSlide')?.place(event)[axis] ?? null;
  };
  const follow = (event: PointerEvent) => {
    if (from.current === null) return;
    const to = placeOf(event);
    setHeld({ to });
    tellGuidePlace(axis, to, event);
  };
  // Ends a drag without saving. It serves a cancelled pointer directly, and release calls it
  // before it submits.
  const letGo = (event: PointerEvent) => {
    from.current = null;
    setHeld(null);
    tellGuidePlace(axis, null, event);
  };
  const release = (event: PointerEvent) => {
    if (from.current === null) return;
    // Must be read before letGo, which clears from: after that placeOf would answer with the old
    // offset and the move would be lost.
    const to = placeOf(event);
    letGo(event);
    // Off the slide means delete. An unchanged offset submits nothing, so a mere click on a guide
    // makes no edit.
    if (to === null) setGuides(guidesNow().filter(({ id }) => id !== guide.id));
    else if (to !== offset) setGuides(withGuide({ ...guide, offset: to }));
  };
  const openMenu = (event: MouseEvent) => {
    event.preventDefault();
    event.stopPropagation();
    const items = [
      { id: 'lock', label: locked ? words.unlock : words.lock, enabled: !disabled },
      { id: 'delete', label: words.delete, enabled: !disabled },
    ];
    void openMenuHere([items], { x: event.clientX, y: event.clientY }, (id) => {
      // Takes the locked key out instead of setting it to false, so an unlocked guide has the same
      // form as one that was never locked.
      const { locked: _locked, ...free } = guide;
      if (id === 'lock') setGuides(withGuide(locked ? free : { ...free, locked: true }));
      else setGuides(guidesNow().filter((each) => each.id !== guide.id));
    });
  };
  // A drag beyond the slide has held.to null, which the style turns into -9999. The line is out of
  // sight but still mounted, so the drag goes on and can return.
  const place = held ? held.to : offset;
  return (
    <div
      role="separator"
      aria-orientation={axis === 'x' ? 'vertical' : 'horizontal'}
      aria-label={words.title}
      className={`scene-guide-handle is-${axis}${held ? ' is-held' : ''}${locked ? ' is-locked' : ''}`}
      style={{ [axis === 'x' ? 'left' : 'top']: `calc(${place ?? -9999} * var(--vq-unit))` }}
      data-info-title={words.title}
      data-info={locked ? words.locked : words.info}
      data-info-keys={locked ? undefined : encodeInfoRows(words.rows)}
      onPointerDown={press}
      onPointerMove={follow}
      onPointerUp={release}
      onPointerCancel={letGo}
      onContextMenu={openMenu}
    />
  );
}
