/** The rows of the library. The list itself handles the presses, keys and drags of all of them. */
import { PRESENTATION_MEDIA_DIRECTORY } from '@velmora/core/base/names/member-paths';
import { text } from '@velmora/core/interface/text/current-text';
import { interfacePlatform } from '@velmora/core/messages/interface-platform';
import {
  type CSSProperties,
  type DragEvent,
  Fragment,
  type KeyboardEvent,
  type MouseEvent,
  useEffect,
  useMemo,
  useRef,
  useState,
} from 'react';
import { editorSessions } from '../../../kit/editor-sessions.ts';
import { deepActiveElement, isTextEntry } from '../../../kit/focus/elements.ts';
import { takeKey } from '../../../kit/focus/taken-keys.ts';
import { TypedStart } from '../../../kit/focus/typed-start.ts';
import { useLatest } from '../../../kit/latest.ts';
import { editingUnavailable } from '../../../session/runtime-state.ts';
import { writeDraggedMedia } from '../../commands/media-drag.ts';
import { canEditMedia, canPlaceMedia, placeSelectedMedia, typeMediaName } from '../../commands/media-library.ts';
import {
  filesOfRows,
  isMovable,
  isPlaceable,
  type MediaListRow,
  type MediaListView,
  mediaLibraryView,
} from '../../plans/media-rows.ts';
import { useRuntime } from '../../state/editor-page.ts';
import { useEditorUi } from '../../state/editor-ui-store.ts';
import { mediaLibraryNow, mediaLibraryStore, mediaViewNow, useMediaLibrary } from '../../state/media-library.ts';
import { useLibraryDrop } from './media-drop.ts';
import { openMediaMenu } from './media-menus.ts';
import { mediaListMove, type MediaMovement } from './media-moves.ts';
import { MediaRowItem } from './media-row.tsx';
import { MisnamedFile } from './misnamed-file.tsx';

/**
 * Shows the rows of the library and keeps their selection in the store. The handlers find a row
 * through its `data-vq-media` attribute, then change the store through `move` and `disclose`.
 * These read the store afresh instead of the rendered `view`, so several steps within one event
 * build on each other.
 */
export function MediaList() {
  const { library, filter, closed, selection, renaming } = useMediaLibrary((all) => all);
  const isReadOnly = useRuntime(editingUnavailable);
  const isCommenting = useEditorUi((ui) => ui.commentMode);
  const isCovered = useEditorUi((ui) => ui.lightTable);
  const editable = !isReadOnly && !isCommenting;
  // Null until there is a library. The memo relies on new objects in the store: a set changed in
  // place would leave the old rows standing.
  const view = useMemo(
    () => library && mediaLibraryView(library, { filter, closed, selection }),
    [library, filter, closed, selection],
  );
  const list = useRef<HTMLDivElement>(null);
  // One instance for the life of the list, so what it holds between two keys survives a render.
  const [typed] = useState(() => new TypedStart());
  const drop = useLibraryDrop(!editable);
  const cursor = view?.cursor?.key ?? null;
  // Read while rendering: a row that goes takes the keyboard with it, and the next one gets it.
  const hasKeys = useLatest(deepActiveElement()?.closest('.scene-media-list') != null);
  // Brings the row of the cursor into view whenever the cursor changes. A press on the row that
  // already has the cursor doesn't come here, which is why `move` also calls `focusCurrentRow`.
  useEffect(() => {
    const row = cursor === null ? null : rowOf(list.current, cursor);
    row?.scrollIntoView({ block: 'nearest' });
    // A file with a new name is another row, which comes a moment after the old one has gone.
    if (hasKeys.current) takeKeysBack(row ?? firstStop(list.current));
  }, [cursor, hasKeys]);
  // Has to stay below the hooks, which must run in the same order in every render.
  if (!view) return null;

  const { rows } = view;
  // Undefined for the ground behind the rows and for whatever else in the list carries no key.
  const rowAt = (target: EventTarget): MediaListRow | undefined => {
    const key = (target as Element).closest<HTMLElement>('[data-vq-media]')?.dataset.vqMedia;
    return rows.find((row) => row.key === key);
  };
  const press = (event: MouseEvent): void => {
    const row = rowAt(event.target);
    // A click into the field of a name places the caret and leaves the selection alone.
    if (!row || isTextEntry(event.target)) return;
    const kind = event.shiftKey ? 'range' : event.ctrlKey || event.metaKey ? 'toggle' : 'select';
    move({ kind, key: row.key });
  };
  // Bound to the capture phase, so it runs before the handlers inside a row and can keep the event
  // from them.
  const open = (event: MouseEvent): void => {
    const row = rowAt(event.target);
    if (!row || isTextEntry(event.target)) return;
    event.stopPropagation(); // the name would be typed
    if (row.kind === 'folder') disclose(row.path, !row.open);
    else placeSelectedMedia();
  };
  const openMenu = (event: MouseEvent): void => {
    event.preventDefault();
    event.stopPropagation();
    const row = rowAt(event.target);
    // A right-click on one of several selected rows keeps them all, so the menu is for all of
    // them. On another row it selects that one first, because `openMediaMenu` reads the selection
    // from the store.
    if (row && !view.selection.selected.has(row.key)) move({ kind: 'select', key: row.key });
    const { clientX: x, clientY: y } = event;
    void openMediaMenu({ x, y, fromKeys: event.button !== 2 }, row);
  };
  const keyDown = (event: KeyboardEvent): void => {
    // A key that isn't one of the list goes on untouched, to whoever else listens.
    if (isTextEntry(event.target) || !pressedKey(event, view, typed)) return;
    takeKey(event);
    event.preventDefault();
  };
  const beginDrag = (event: DragEvent): void => {
    const row = rowAt(event.target);
    // Preventing the default of a drag's start cancels the drag.
    if (!row || !library || !editorSessions.prepareForChange()) return event.preventDefault();
    if (!view.selection.selected.has(row.key)) move({ kind: 'select', key: row.key });
    // Read from the store, since `view` is still that of the last render and misses a row selected
    // just above.
    const dragged = mediaViewNow().selected.filter(isMovable);
    const files = filesOfRows(library, dragged).filter(isPlaceable);
    writeDraggedMedia(event.dataTransfer, {
      paths: dragged.map(({ path }) => path),
      files: files.map(({ file }) => file),
    });
  };
  return (
    <div
      ref={list}
      className={`scene-media-list${drop.folder === PRESENTATION_MEDIA_DIRECTORY ? ' is-drop-inside' : ''}`}
      role="tree"
      aria-label={text.mediaDock.list.label}
      aria-multiselectable="true"
      tabIndex={rows.length === 0 ? 0 : -1}
      data-focus-scope="media"
      data-info-title={text.mediaDock.list.label}
      data-info={text.mediaDock.list.info}
      onClick={press}
      onDoubleClickCapture={open}
      onContextMenu={openMenu}
      onKeyDown={keyDown}
      onDragStart={beginDrag}
      onDragOver={(event) => drop.over(event, rowAt(event.target))}
      onDragLeave={(event) => !event.currentTarget.contains(event.relatedTarget as Node | null) && drop.clear()}
      onDrop={drop.finish}
      onDragEnd={drop.clear}
    >
      {rows.length === 0 && (filter !== 'all' || library?.misnamed.length === 0) && (
        <p className="scene-empty-words">{text.mediaDock.empty[filter === 'all' ? 'none' : filter]}</p>
      )}
      {rows.map((row) => (
        <Fragment key={row.key}>
          <MediaRowItem
            row={row}
            selected={view.selection.selected.has(row.key)}
            current={row.key === (cursor ?? rows[0]?.key)}
            editable={editable}
            placeable={editable && !isCovered}
            drop={row.kind === 'folder' && row.path === drop.folder}
            renameRequest={renaming?.key === row.key ? renaming.request : 0}
            onToggle={disclose}
            onKeyClose={focusCurrentRow}
          />
          {row.kind === 'folder' && row.open && row.empty && (
            <p className="scene-empty-words" style={{ '--depth': row.depth + 1 } as CSSProperties}>
              {text.mediaDock.empty.folder}
            </p>
          )}
        </Fragment>
      ))}
      {filter === 'all' && library?.misnamed.map((path) => <MisnamedFile key={path} path={path} />)}
    </div>
  );
}

/**
 * Takes the selection to its next state. When the movement leads nowhere, it stops before
 * `prepareForChange`, so nothing under way is disturbed for it.
 */
function move(movement: MediaMovement): void {
  const selection = mediaListMove(mediaViewNow(), movement);
  if (!selection || !editorSessions.prepareForChange()) return;
  mediaLibraryStore.setState({ selection });
  focusCurrentRow();
}

function disclose(folder: string, open: boolean): void {
  // A copy, because the store and the memo in `MediaList` notice a change by the new set. Closed
  // folders are the ones kept, so opening takes a folder out.
  const closed = new Set(mediaLibraryNow().closed);
  if (open) closed.delete(folder);
  else closed.add(folder);
  mediaLibraryStore.setState({ closed });
}

// Keys

/** @returns whether the key is one of the list */
function pressedKey(event: KeyboardEvent, { cursor }: MediaListView, typed: TypedStart): boolean {
  const { key, shiftKey, ctrlKey, metaKey, altKey } = event;
  // The lower case lets it work with Caps Lock or Shift as well.
  if ((ctrlKey || metaKey) && !altKey && key.toLowerCase() === 'a') {
    move({ kind: 'all' });
    return true;
  }
  if (ctrlKey || metaKey || altKey) return false;
  // On macOS Enter renames. Elsewhere it falls through to the typed text at the end.
  const isRename = key === 'F2' || (key === 'Enter' && interfacePlatform() === 'macos');
  // Means something only for the arrows, Home and End; the other branches don't read it.
  const toward = key === 'ArrowUp' || key === 'Home' ? 'up' : 'down';
  if (isRename) {
    // The key counts as taken even when the row can't be renamed, so nothing else answers to it.
    if (cursor && isMovable(cursor) && canEditMedia()) typeMediaName(cursor.key);
  } else if (key === 'ArrowUp' || key === 'ArrowDown') {
    move({ kind: shiftKey ? 'step' : 'move', toward });
  } else if (key === 'Home' || key === 'End') {
    move({ kind: 'end', toward, extend: shiftKey });
  } else if (key === 'ArrowRight') {
    // Right opens a closed folder, steps into an open one, and places a file on the slide.
    if (cursor?.kind === 'folder' && !cursor.open) disclose(cursor.path, true);
    else if (cursor?.kind === 'folder') enterFolder(cursor.key);
    else if (cursor && canPlaceMedia()) placeSelectedMedia();
  } else if (key === 'ArrowLeft') {
    // Left closes an open folder. From a closed one or a file it goes to the folder around it, and
    // at the top level it does nothing.
    if (cursor?.kind === 'folder' && cursor.open) disclose(cursor.path, false);
    else if (cursor?.parent) move({ kind: 'select', key: cursor.parent });
  } else {
    // Undefined means that the key doesn't belong to a typed beginning, so the list leaves it
    // alone.
    const start = typed.take(event);
    if (start === undefined) return false;
    move({ kind: 'type', text: start });
  }
  return true;
}

/**
 * Goes to the first row inside an open folder. `order` runs parallel to `rows`: with a folder at
 * 0, the row at 1 is taken if its parent is that folder. In an empty folder the next row has
 * another parent or is absent, and the selection stays.
 */
function enterFolder(folder: string): void {
  const { rows, order } = mediaViewNow();
  const next = rows[order.indexOf(folder) + 1];
  if (next?.parent === folder) move({ kind: 'select', key: next.key });
}

/** A field that had the keyboard is gone by the next frame. */
function focusCurrentRow(): void {
  requestAnimationFrame(() => takeKeysBack(firstStop(document.body)));
}

/** Unless the author types a name by now, or has gone elsewhere. */
function takeKeysBack(row: HTMLElement | null | undefined): void {
  // The body is active when the element that had the focus was removed, so that counts as still
  // being in the list.
  const { activeElement: active, body } = document;
  const isHere = active === body || (active?.closest('.scene-media-list') && !isTextEntry(active));
  if (isHere) row?.focus({ preventScroll: true });
}

/** The row that Tab comes to. */
const firstStop = (list: Element | null) => list?.querySelector<HTMLElement>('.scene-media-row[tabindex="0"]');

/**
 * The key is escaped because a quote or a backslash in it would break the selector.
 */
const rowOf = (list: Element | null, key: string) =>
  list?.querySelector<HTMLElement>(`[data-vq-media="${CSS.escape(key)}"]`) ?? null;
