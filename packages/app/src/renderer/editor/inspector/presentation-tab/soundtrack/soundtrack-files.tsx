/** The files of the soundtrack in the order in which they play. They are selected as in every list, and dragged to other places. */
import { text } from '@velmora/core/interface/text/current-text';
import { X } from 'lucide';
import { type DragEvent, type KeyboardEvent, type MouseEvent, useEffect, useId, useState } from 'react';
import { IconButton } from '../../../../kit/controls/icon-button.tsx';
import { MiddleCutName } from '../../../../kit/controls/middle-cut.tsx';
import { takeKey } from '../../../../kit/focus/taken-keys.ts';
import { encodeInfoRows } from '../../../../kit/help/info-rows.ts';
import { type ListAction, NO_ROWS, reduceListSelection } from '../../../../session/list-selection.ts';
import { holdsFiles, takeDropped, type TakeFiles } from '../../../commands/media-drag.ts';
import { audioLength } from './audio-length.ts';

export interface SoundtrackFilesProps {
  /** Their paths in the presentation. */
  readonly files: readonly string[];
  /**
   * Turns a path from files into the address from which its row reads the length.
   */
  readonly sourceOf: (file: string) => string;
  readonly readOnly: boolean;
  /**
   * Places are indexes into files, not the row names that the selection uses.
   */
  readonly onRemove: (places: ReadonlySet<number>) => void;
  /** @param to the place in front of which they go, counted while they are still where they were */
  readonly onMove: (places: ReadonlySet<number>, to: number) => void;
  /** Files of the desktop, or of a media library. */
  readonly onDrop: (take: TakeFiles, to: number) => void;
}

/**
 * The selection is kept by row names and turned into places only when something is removed or
 * dragged. The component never changes the files itself: it reports places through onRemove,
 * onMove and onDrop, and shows whatever files it is given next.
 */
export function SoundtrackFiles(props: SoundtrackFilesProps) {
  const { files, sourceOf, readOnly, onRemove, onMove, onDrop } = props;
  const words = text.soundtrack.files;
  const listId = useId();
  const rows = rowsOf(files);
  const [{ selected, cursor }, setSelection] = useState(NO_ROWS);
  const choose = (action: ListAction) => setSelection((before) => reduceListSelection(rows, before, action));
  // Goes through the rows, not the ids, so an id whose row is gone simply yields no place.
  const placesOf = (ids: ReadonlySet<string>) => new Set(rows.flatMap((id, place) => (ids.has(id) ? [place] : [])));
  // The places of the rows being dragged from this list. Null also while something from outside is
  // dragged over it, which is how over and drop tell the two apart.
  const [dragged, setDragged] = useState<ReadonlySet<number> | null>(null);
  /** Where what is dragged would land. */
  const [place, setPlace] = useState<number | null>(null);

  // The browser drops only where dragover was prevented, so returning early is what refuses a
  // drag: when the list is read-only, or when what comes from outside holds no audio.
  const over = (event: DragEvent) => {
    if (readOnly || (dragged === null && !holdsFiles(event.dataTransfer, 'audio'))) return;
    event.preventDefault();
    event.stopPropagation();
    setPlace(placeAt(event, files.length));
  };
  // Does nothing unless over has accepted the drag and set a place. Rows of this list are moved,
  // files from outside are handed on.
  const drop = (event: DragEvent) => {
    if (place === null) return;
    event.preventDefault();
    event.stopPropagation();
    // Taken during the event itself, because the browser empties dataTransfer once the event is
    // over.
    const take = dragged === null ? takeDropped(event.dataTransfer, 'audio') : null;
    if (dragged !== null) onMove(dragged, place);
    else if (take) onDrop(take, place);
    // Needed for files from outside, for which no row fires a dragend.
    end();
  };
  const end = () => {
    setDragged(null);
    setPlace(null);
  };
  const remove = () => {
    const places = placesOf(selected);
    if (places.size === 0) return;
    const left = rows.filter((id) => !selected.has(id));
    // Selects the row that moves up into the first freed place, or the last one left. With A, B, C
    // and D, removing B and D leaves A and C, and place 1 is C. Removing C from A, B and C gives
    // min(2, 1), which is B. When nothing is left the index is -1, next is undefined and the
    // selection is emptied.
    const next = left[Math.min(Math.min(...places), left.length - 1)];
    onRemove(places);
    setSelection(next === undefined ? NO_ROWS : { selected: new Set([next]), cursor: next });
  };
  // Walking comes first, then deleting; any other key returns early and keeps its usual effect.
  // Delete and Backspace are taken even when the list is read-only, they just remove nothing.
  const key = (event: KeyboardEvent) => {
    const action = walkOf(event, rows, cursor);
    if (action) choose(action);
    else if (event.key !== 'Delete' && event.key !== 'Backspace') return;
    else if (!readOnly) remove();
    takeKey(event);
    event.preventDefault();
  };
  // The focus stays on the list, and aria-activedescendant names the row at the cursor; it is left
  // out when that row no longer exists. The place behind the last row has no row of its own to
  // mark, so the last one shows it as 'after'.
  return (
    <div
      className="scene-soundtrack-files"
      role="listbox"
      tabIndex={0}
      aria-label={words.label}
      aria-multiselectable="true"
      aria-activedescendant={cursor !== null && rows.includes(cursor) ? `${listId}-${rows.indexOf(cursor)}` : undefined}
      data-keeps-keys=""
      data-info-title={words.label}
      data-info={words.info}
      data-info-keys={readOnly ? undefined : encodeInfoRows(words.rows)}
      onDragOver={over}
      onDragLeave={() => setPlace(null)}
      onDrop={drop}
      onKeyDown={key}
    >
      {files.map((file, index) => (
        <FileRow
          key={rows[index]}
          id={`${listId}-${index}`}
          name={nameOf(file)}
          source={sourceOf(file)}
          selected={selected.has(rows[index]!)}
          drop={place === index ? 'before' : place === files.length && index === files.length - 1 ? 'after' : null}
          readOnly={readOnly}
          onPick={({ shiftKey, ctrlKey, metaKey }) =>
            choose({ type: shiftKey ? 'range' : ctrlKey || metaKey ? 'toggle' : 'select', id: rows[index]! })
          }
          onDragStart={(event) => {
            event.dataTransfer.effectAllowed = 'move';
            // The drop handler doesn't read this value back, as it knows the rows from dragged.
            event.dataTransfer.setData('application/x-velmora-soundtrack', String(index));
            // Dragging a selected row takes the whole selection along. Dragging another takes that
            // row alone and leaves the selection as it is.
            setDragged(selected.has(rows[index]!) ? placesOf(selected) : new Set([index]));
          }}
          onDragEnd={end}
          onRemove={() => onRemove(new Set([index]))}
        />
      ))}
    </div>
  );
}

/** A name for each row. The same file may play twice. */
function rowsOf(files: readonly string[]): readonly string[] {
  // Counts how often each file has come up so far: a.mp3, b.mp3, a.mp3 become 'a.mp3 0', 'b.mp3 0'
  // and 'a.mp3 1'. React keys and the selection both need names that differ.
  const times = new Map<string, number>();
  return files.map((file) => {
    const time = times.get(file) ?? 0;
    times.set(file, time + 1);
    return `${file} ${time}`;
  });
}

/**
 * Turns a key into a step of the selection, or undefined for a key that doesn't walk the list.
 */
function walkOf(
  { key, shiftKey, ctrlKey, metaKey }: KeyboardEvent,
  rows: readonly string[],
  cursor: string | null,
): ListAction | undefined {
  // With Ctrl or Cmd only 'a' counts, so arrows pressed with them are left alone.
  if (ctrlKey || metaKey) return key === 'a' ? { type: 'all' } : undefined;
  // -1 when there is no cursor or its row is gone. Both arrows then lead to the first row: down
  // gives 0, and up is held at 0.
  const from = cursor === null ? -1 : rows.indexOf(cursor);
  const ends: Readonly<Record<string, number>> = {
    ArrowUp: Math.max(0, from - 1),
    ArrowDown: Math.min(rows.length - 1, from + 1),
    Home: 0,
    End: rows.length - 1,
  };
  // A key that isn't in ends looks up rows[-1], which is undefined. An empty list ends the same
  // way for each of the four keys.
  const id = rows[ends[key] ?? -1];
  if (id === undefined) return undefined;
  // Shift asks for 'step' with an arrow and for 'range' with Home or End. Without a row to start
  // from, it selects like a plain key.
  return { type: !shiftKey || from < 0 ? 'select' : key.startsWith('Arrow') ? 'step' : 'range', id };
}

/**
 * Without a slash lastIndexOf gives -1, and the slice from 0 keeps the whole path.
 */
const nameOf = (file: string): string => file.slice(file.lastIndexOf('/') + 1);

/** The place between two rows that is nearest to the pointer. */
function placeAt({ currentTarget, clientY }: DragEvent, end: number): number {
  // Finds the first row whose middle lies below the pointer. With rows 30 pixels high from 0 on, a
  // pointer at 40 is past the middle at 15 but not the one at 45, so the place is 1.
  const rows = [...currentTarget.querySelectorAll(':scope > [role=option]')];
  const below = rows.findIndex((row) => {
    const { top, height } = row.getBoundingClientRect();
    return clientY < top + height / 2;
  });
  // Below all the middles, or in an empty list, the place is the end.
  return below < 0 ? end : below;
}

interface FileRowProps {
  readonly id: string;
  readonly name: string;
  readonly source: string;
  readonly selected: boolean;
  /**
   * On which side of this row the landing place is marked, null for no mark.
   */
  readonly drop: 'before' | 'after' | null;
  readonly readOnly: boolean;
  readonly onPick: (event: MouseEvent) => void;
  readonly onDragStart: (event: DragEvent) => void;
  readonly onDragEnd: () => void;
  readonly onRemove: () => void;
}

/**
 * Shows one file with its length and passes every gesture on through the handlers gathered in on.
 * The remove button stays out of the tab order, and its mousedown is prevented so that a click
 * doesn't take the focus from the list.
 */
function FileRow({ id, name, source, selected, drop, readOnly, ...on }: FileRowProps) {
  const words = text.soundtrack.files;
  const length = useLengthText(source);
  const classes = ['scene-list-row scene-soundtrack-row', selected && 'is-selected', drop && `is-drop-${drop}`];
  return (
    <div
      id={id}
      role="option"
      aria-selected={selected}
      aria-label={text.mediaDock.fileLabel.parts([name, length].filter(Boolean))}
      className={classes.filter(Boolean).join(' ')}
      draggable={!readOnly}
      onClick={on.onPick}
      onDragStart={on.onDragStart}
      onDragEnd={on.onDragEnd}
    >
      <MiddleCutName name={name} />
      <span className="scene-soundtrack-length" aria-hidden="true">
        {length}
      </span>
      {!readOnly && (
        <IconButton
          label={words.remove.label(name)}
          info={words.remove.info}
          icon={X}
          tabIndex={-1}
          onMouseDown={(event) => event.preventDefault()}
          onClick={(event) => {
            // The click would otherwise reach the row too and pick the file that is being removed.
            event.stopPropagation();
            on.onRemove();
          }}
        />
      )}
    </div>
  );
}

function useLengthText(source: string): string {
  const [known, setKnown] = useState<{ readonly source: string; readonly length: string }>();
  useEffect(() => {
    // A length that arrives after the source has changed or the row has gone is ignored.
    let isGone = false;
    void audioLength(source).then((length) => {
      if (!isGone) setKnown({ source, length });
    });
    return () => void (isGone = true);
  }, [source]);
  // Right after a change of source, known still holds the old length until the new one arrives.
  // Comparing the sources shows nothing in that time instead of a wrong length.
  return known?.source === source ? known.length : '';
}
