/** The files of the soundtrack in the order in which they play. They are dragged to other places. */
import { text } from '@velmora/core/interface/text/current-text';
import { X } from 'lucide';
import { type DragEvent, useEffect, useState } from 'react';
import { IconButton } from '../../../../kit/controls/icon-button.tsx';
import { MiddleCutName } from '../../../../kit/controls/middle-cut.tsx';
import { encodeInfoRows } from '../../../../kit/help/info-rows.ts';
import { holdsFiles, takeDropped, type TakeFiles } from '../../../commands/media-drag.ts';
import { audioLength } from './audio-length.ts';

export interface SoundtrackFilesProps {
  /** Their paths in the presentation. */
  readonly files: readonly string[];
  readonly sourceOf: (file: string) => string;
  readonly readOnly: boolean;
  readonly onRemove: (place: number) => void;
  /** @param to the place in front of which it goes, counted while it is still where it was */
  readonly onMove: (from: number, to: number) => void;
  /** Files of the desktop, or of a media library. */
  readonly onDrop: (take: TakeFiles, to: number) => void;
}

export function SoundtrackFiles(props: SoundtrackFilesProps) {
  const { files, sourceOf, readOnly, onRemove, onMove, onDrop } = props;
  const words = text.soundtrack.files;
  const [chosen, setSelected] = useState(0);
  const selected = Math.min(chosen, files.length - 1); // the last ones may be gone
  const [dragged, setDragged] = useState<number | null>(null);
  /** Where what is dragged would land. */
  const [place, setPlace] = useState<number | null>(null);

  const over = (event: DragEvent) => {
    if (readOnly || (dragged === null && !holdsFiles(event.dataTransfer, 'audio'))) return;
    event.preventDefault();
    event.stopPropagation();
    setPlace(placeAt(event, files.length));
  };
  const drop = (event: DragEvent) => {
    if (place === null) return;
    event.preventDefault();
    event.stopPropagation();
    const take = dragged === null ? takeDropped(event.dataTransfer, 'audio') : null;
    if (dragged !== null) onMove(dragged, place);
    else if (take) onDrop(take, place);
    end();
  };
  const end = () => {
    setDragged(null);
    setPlace(null);
  };
  return (
    <div
      className="scene-soundtrack-files"
      role="listbox"
      tabIndex={0}
      aria-label={words.label}
      data-keeps-keys=""
      data-info-title={words.label}
      data-info={words.info}
      data-info-keys={readOnly ? undefined : encodeInfoRows(words.rows)}
      onDragOver={over}
      onDragLeave={() => setPlace(null)}
      onDrop={drop}
      onKeyDown={(event) => {
        if (event.key === 'ArrowUp') setSelected(Math.max(0, selected - 1));
        else if (event.key === 'ArrowDown') setSelected(Math.min(files.length - 1, selected + 1));
        else if (!readOnly && (event.key === 'Delete' || event.key === 'Backspace')) onRemove(selected);
        else return;
        event.preventDefault();
      }}
    >
      {files.map((file, index) => (
        <FileRow
          // The same file may play twice.
          key={`${file} ${files.slice(0, index).filter((each) => each === file).length}`}
          name={nameOf(file)}
          source={sourceOf(file)}
          selected={index === selected}
          drop={place === index ? 'before' : place === files.length && index === files.length - 1 ? 'after' : null}
          readOnly={readOnly}
          onPick={() => setSelected(index)}
          onDragStart={(event) => {
            event.dataTransfer.effectAllowed = 'move';
            event.dataTransfer.setData('application/x-velmora-soundtrack', String(index));
            setDragged(index);
          }}
          onDragEnd={end}
          onRemove={() => onRemove(index)}
        />
      ))}
    </div>
  );
}

const nameOf = (file: string): string => file.slice(file.lastIndexOf('/') + 1);

/** The place between two rows that is nearest to the pointer. */
function placeAt({ currentTarget, clientY }: DragEvent, end: number): number {
  const rows = [...currentTarget.querySelectorAll(':scope > [role=option]')];
  const below = rows.findIndex((row) => {
    const { top, height } = row.getBoundingClientRect();
    return clientY < top + height / 2;
  });
  return below < 0 ? end : below;
}

interface FileRowProps {
  readonly name: string;
  readonly source: string;
  readonly selected: boolean;
  readonly drop: 'before' | 'after' | null;
  readonly readOnly: boolean;
  readonly onPick: () => void;
  readonly onDragStart: (event: DragEvent) => void;
  readonly onDragEnd: () => void;
  readonly onRemove: () => void;
}

function FileRow({ name, source, selected, drop, readOnly, ...on }: FileRowProps) {
  const words = text.soundtrack.files;
  const length = useLengthText(source);
  const classes = ['scene-list-row scene-soundtrack-row', selected && 'is-selected', drop && `is-drop-${drop}`];
  return (
    <div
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
    let isGone = false;
    void audioLength(source).then((length) => {
      if (!isGone) setKnown({ source, length });
    });
    return () => void (isGone = true);
  }, [source]);
  return known?.source === source ? known.length : '';
}
