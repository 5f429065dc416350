/** The rows of the layers: the slide's objects, then what it has from the master, and the camera where it matters. */
import './layers.css';
import { objectDisplayName } from '@velmora/core/interface/naming/object-names';
import { text } from '@velmora/core/interface/text/current-text';
import { interfacePlatform } from '@velmora/core/messages/interface-platform';
import type { SlideObject } from '@velmora/core/scene/resolution-types';
import { type KeyboardEvent, type MouseEvent, useEffect, useRef, useState, useSyncExternalStore } from 'react';
import { editorSessions } from '../../../kit/editor-sessions.ts';
import { deepActiveElement } from '../../../kit/focus/elements.ts';
import { takeKey } from '../../../kit/focus/taken-keys.ts';
import { useLatest } from '../../../kit/latest.ts';
import { afterPaint } from '../../../kit/page/after-paint.ts';
import { storeOpen, useOpenInPage } from '../../../kit/stored/open-sections.ts';
import { renderEntryOf } from '../../../session/render-state.ts';
import { useMenuState } from '../../commands/menu-state/menu-state.ts';
import { layerRowsModel, layerRowState } from '../../plans/layer-rows.ts';
import { slideHierarchy } from '../../../../shared/plans/slide-hierarchy.ts';
import { drawnSlideNow, followSeenSlide } from '../../state/animation/seen-now.ts';
import { useRuntime } from '../../state/editor-page.ts';
import { layerKey } from '../../state/open-layers.ts';
import { selectObjects } from '../../state/selection.ts';
import { activeSlideOf, isLockedOnSlides } from '../../state/shown-objects.ts';
import { shownLayoutOf, useThemeShown } from '../../state/theme-editing.ts';
import { type LayersMovement, layersMove } from './layer-moves.ts';
import { type FlagState, LayerRow } from './layer-row.tsx';
import { foundLayers } from './layer-search.ts';
import { useLayersDrag } from './layers-drag.ts';

/**
 * One array for every render without a selection, so that the value keeps its identity between
 * reads.
 */
const NOTHING: readonly string[] = [];

export interface LayersListProps {
  /** Shows only what has these words in its name. Empty: everything. */
  readonly sought: string;
  /**
   * Called after the object has been put into the selection, if it wasn't there.
   */
  readonly onObjectMenu: (event: MouseEvent, objectId: string) => void;
}

/** Equal for as long as the same ones are hidden: the playhead moves with every frame. */
function unseenObjects(): string {
  // Joined to a string because `useSyncExternalStore` compares snapshots with `Object.is`; a new
  // array from each call would always count as a change. Without a drawn slide there are no
  // objects to go through.
  const { objects = [] } = drawnSlideNow() ?? {};
  return objects.flatMap((object) => ('visible' in object && object.visible === false ? [object.id] : [])).join(' ');
}

export function LayersList({ sought, onObjectMenu }: LayersListProps) {
  const slide = useRuntime(activeSlideOf);
  const place = useThemeShown() ? 'layout' : 'slide';
  // Differs from `place` only for the words of an empty list: theme editing without a shown layout
  // means the master.
  const emptyPlace = useRuntime((state) => (place === 'layout' && shownLayoutOf(state) === null ? 'master' : place));
  const ids = useRuntime(({ snapshot }) => snapshot?.document.selection.objectIds ?? NOTHING);
  const primary = useRuntime(({ snapshot }) => snapshot?.document.selection.primaryObjectId ?? null);
  // Undefined or null until the slide has an animation scene; names are then made without the
  // texts of fields.
  const fields = useRuntime((state) => slide && renderEntryOf(state, slide.id)?.section.animationScene?.context.fields);
  // The result isn't used. The subscription is there to render again when an object appears or
  // disappears during playback, so that `seen` below is read anew.
  useSyncExternalStore(followSeenSlide, unseenObjects);
  const readOnly = useMenuState((state) => state.readOnly);
  const open = useOpenInPage();
  const list = useRef<HTMLDivElement>(null);
  // The count makes a second request for the same row differ from the first.
  const [renamed, setRenamed] = useState({ id: '', request: 0 });

  const isSearching = sought !== '';
  const whole = slide && layerRowsModel(slide, ids, (id) => isSearching || open.get(layerKey(id)) === true);
  const nameOf = (object: SlideObject): string => objectDisplayName(object, fields ?? undefined);
  const model = whole && isSearching ? foundLayers(whole, sought, nameOf) : whole;
  // Where something would land among rows that don't show, nobody can see.
  const drag = useLayersDrag(slide, model?.rows ?? [], readOnly || isSearching);
  // Read while rendering: a row that goes takes the keyboard with it, and the next one gets it.
  const hasKeys = useLatest(deepActiveElement()?.closest('.scene-layers-list') != null);
  // Runs when the primary object changes, also from outside the list. Focus moves only if the list
  // had the keyboard during rendering and has lost it since. The row of the primary object gets
  // it, or else the one that Tab comes to. What `afterPaint` returns is handed to React as the
  // cleanup.
  useEffect(() => {
    const row = primary === null || !list.current ? null : rowOf(list.current, primary);
    if (hasKeys.current && !list.current?.contains(document.activeElement)) {
      (row ?? list.current?.querySelector<HTMLElement>('.scene-layer[tabindex="0"]'))?.focus({ preventScroll: true });
    }
    return row ? afterPaint(() => row.scrollIntoView({ block: 'nearest' })) : undefined;
  }, [primary, hasKeys]);
  // All hooks stand above this return, as React needs the same ones in each render.
  if (!slide || !model) return <p className="scene-empty-words">{text.app.inspectorTarget.noSlide}</p>;

  const { rows, masterObjects, camera, navIds } = model;
  // Built from the slide as it is stored, for the selection; `seen` is built from the slide as it
  // is drawn now, for the flags.
  const hierarchy = slideHierarchy(slide);
  const seen = slideHierarchy(drawnSlideNow() ?? slide);
  const selected = new Set(ids);
  const closed = new Set(model.closedOver.values());
  // A row is an open holder if the next one is deeper: depths 0, 1, 1, 0 give only the first. A
  // search shows every group open, so no row counts as one that could be closed.
  const holding = isSearching ? [] : rows.filter(({ depth }, place) => (rows[place + 1]?.depth ?? 0) > depth);
  const openHolders = new Set(holding.map(({ object }) => object.id));
  // The one row that Tab comes to. If the primary object has no row, the first one steps in, so
  // the list stays reachable by keyboard.
  const current = primary !== null && navIds.includes(primary) ? primary : navIds[0];

  // Shared by pointer, keys and menu. Nothing is selected if the movement changes nothing or an
  // open editing session can't be brought to an end.
  const move = (movement: LayersMovement): void => {
    const next = layersMove(model, hierarchy, { ids, primary }, movement);
    if (!next || !editorSessions.prepareForChange()) return;
    void selectObjects(next.ids, next.primary);
    // `selectObjects` isn't awaited, and focus goes to the row right away if it is drawn already.
    // The effect above sees to scrolling once the primary object has changed.
    if (next.primary !== null) rowOf(list.current!, next.primary)?.focus({ preventScroll: true });
  };
  const keyDown = (event: KeyboardEvent): void => {
    // Shortcuts with these keys are left to others. Shift is let through, as it extends the
    // selection.
    if (event.ctrlKey || event.metaKey || event.altKey) return;
    // Enter renames on macOS only; elsewhere it falls through to `movementOf`, which doesn't know
    // it.
    const isRename = event.key === 'F2' || (event.key === 'Enter' && interfacePlatform() === 'macos');
    if (isRename && primary !== null && !readOnly) {
      setRenamed(({ request }) => ({ id: primary, request: request + 1 }));
    } else if (event.key === 'ArrowRight' && current !== undefined && closed.has(current)) {
      // The first press on a closed group opens it, and the next one moves into it, since the row
      // is no longer in `closed`. ArrowLeft works the same way round: close first, then move out.
      storeOpen(layerKey(current), true);
    } else if (event.key === 'ArrowLeft' && current !== undefined && openHolders.has(current)) {
      storeOpen(layerKey(current), false);
    } else {
      const movement = movementOf(event);
      // Leaves before the key is taken, so keys that mean nothing here keep their usual effect.
      if (!movement) return;
      move(movement);
    }
    // Taken even if the selection stays as it is, so ArrowUp on the first row doesn't scroll the
    // list instead.
    takeKey(event);
    event.preventDefault();
  };
  const press = (event: MouseEvent): void => {
    const id = layerAt(event.target);
    if (id !== undefined)
      move({ kind: event.shiftKey ? 'range' : event.ctrlKey || event.metaKey ? 'toggle' : 'select', id });
  };
  const openMenu = (event: MouseEvent): void => {
    event.preventDefault();
    const id = layerAt(event.target);
    if (id === undefined) return;
    // A click on a selected row keeps the whole selection, so the menu can apply to all of it.
    if (!selected.has(id)) move({ kind: 'select', id });
    onObjectMenu(event, id);
  };
  const row = (object: SlideObject, depth: number, ofMaster: boolean) => {
    // The flags follow what is drawn at the moment. An object that the drawn slide lacks falls
    // back to its stored form.
    const state = layerRowState(seen, seen.get(object.id) ?? object, model.takesNothing);
    return (
      <LayerRow
        key={object.id}
        object={object}
        fields={fields ?? undefined}
        depth={depth}
        selected={selected.has(object.id)}
        holdsSelection={model.holdingSelection.has(object.id)}
        current={object.id === current}
        open={closed.has(object.id) ? false : openHolders.has(object.id) || undefined}
        hidden={flagState(state.hidden, state.eyeInherited)}
        locked={isLockedOnSlides(object.id, slide.provenance) ? 'on' : flagState(state.locked, state.lockInherited)}
        place={place}
        ofMaster={ofMaster}
        disabled={readOnly || state.takesNothing}
        drop={drag.drop?.at === object.id ? drag.drop.side : null}
        dropDepth={drag.drop?.at === object.id ? drag.drop.depth : 0}
        renameRequest={renamed.id === object.id ? renamed.request : 0}
        onToggle={toggleRow}
        onKeyClose={focusCurrentLayer}
      />
    );
  };
  // The handlers sit on the list and find the row from the event's target. `dragleave` also fires
  // between rows, so the mark is cleared only if the pointer goes to something outside the list;
  // outside the window `relatedTarget` is null, which counts as outside too.
  return (
    <div
      ref={list}
      className="scene-layers-list"
      role="tree"
      aria-label={text.layers.title}
      aria-multiselectable="true"
      data-focus-scope="layers"
      onClick={press}
      onContextMenu={openMenu}
      onKeyDown={keyDown}
      onDragStart={(event) => {
        // Dragging a selected row takes the whole selection along. An unselected row goes alone
        // and leaves the selection as it is.
        const id = layerAt(event.target);
        if (id !== undefined) drag.begin(event, selected.has(id) ? ids : [id]);
      }}
      onDragOver={drag.over}
      onDragLeave={(event) => !event.currentTarget.contains(event.relatedTarget as Node | null) && drag.clear()}
      onDrop={drag.finish}
      onDragEnd={drag.end}
    >
      {isSearching && navIds.length === 0 && <p className="scene-empty-words">{text.find.matches(0)}</p>}
      {!isSearching && rows.length === 0 && <p className="scene-empty-words">{text.layers.empty(emptyPlace)}</p>}
      {rows.map(({ object, depth }) => row(object, depth, false))}
      {masterObjects.length > 0 && <div className="scene-layers-master">{text.layers.master}</div>}
      {masterObjects.map((object) => row(object, 0, true))}
      {camera && row(camera, 0, false)}
    </div>
  );
}

/**
 * A group's flag wins over the object's own: if both are set, the row shows 'inherited'.
 */
const flagState = (isSet: boolean, isInherited: boolean): FlagState =>
  isInherited ? 'inherited' : isSet ? 'on' : 'off';

/**
 * Stands outside the component to stay the same function in every render, which the memoized rows
 * rely on.
 */
const toggleRow = (objectId: string, open: boolean): void => storeOpen(layerKey(objectId), open);

/** Gives the list the keyboard. A field that had it is gone by the next frame. */
export function focusCurrentLayer(): void {
  requestAnimationFrame(() => {
    // Searched in the whole document, because the pane calls this too, from its search field,
    // where the list's ref is out of reach.
    document.querySelector<HTMLElement>('.scene-layer[tabindex="0"]')?.focus({ preventScroll: true });
  });
}

/**
 * Undefined for a target outside any row, such as the heading above the master's objects.
 */
const layerAt = (target: EventTarget): string | undefined =>
  (target as Element).closest<HTMLElement>('[data-vq-layer]')?.dataset.vqLayer;

/**
 * Escaped because a quote or backslash in an id would break the selector.
 */
const rowOf = (list: Element, id: string) => list.querySelector<HTMLElement>(`[data-vq-layer="${CSS.escape(id)}"]`);

function movementOf({ key, shiftKey }: KeyboardEvent): LayersMovement | null {
  switch (key) {
    case 'ArrowUp':
    case 'ArrowDown':
      // Shift turns a move to one neighbour into a step that extends the selection.
      return { kind: shiftKey ? 'step' : 'move', toward: key === 'ArrowUp' ? 'up' : 'down' };
    case 'Home':
    case 'End':
      return { kind: 'end', toward: key === 'Home' ? 'up' : 'down', extend: shiftKey };
    // Reached only if `keyDown` found no closed row to open; the same goes for ArrowLeft and open
    // ones.
    case 'ArrowRight':
      return { kind: 'into' };
    case 'ArrowLeft':
      return { kind: 'out' };
    default:
      return null;
  }
}
