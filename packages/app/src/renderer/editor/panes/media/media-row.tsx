/** One file or folder of the library. The list handles what is done with it, and finds it by its `data-vq-media`. */
import type { InfoRow } from '@velmora/core/interface/text/entry-shapes';
import { text } from '@velmora/core/interface/text/current-text';
import { oneLineName } from '@velmora/core/base/text/one-line-names';
import { ChevronDown, Folder } from 'lucide';
import { type CSSProperties, memo } from 'react';
import { Icon } from '../../../kit/controls/icon.tsx';
import { encodeInfoRows } from '../../../kit/help/info-rows.ts';
import { renameMedia } from '../../commands/media-library.ts';
import { RenamableName } from '../../controls/renamable-name.tsx';
import { isMovable, isPlaceable, type MediaListRow, nameWithoutEnding } from '../../plans/media-rows.ts';
import { MediaThumbnail } from './media-thumbnail.tsx';

/**
 * The row keeps no state of its own: selection, focus, drop mark and rename requests all come from
 * outside, and it reports back through the two callbacks.
 */
export interface MediaListRowProps {
  readonly row: MediaListRow;
  readonly selected: boolean;
  /** The row that Tab comes to. */
  readonly current: boolean;
  /**
   * Governs renaming and dragging, and whether the help names the keys for edits.
   */
  readonly editable: boolean;
  /**
   * Only affects the help shown for the row; dragging depends on editable and on the file being
   * there.
   */
  readonly placeable: boolean;
  /** What is dragged would go into this folder. */
  readonly drop: boolean;
  /** Counts how often its name was asked for. */
  readonly renameRequest: number;
  /**
   * Takes the path of the folder and the state it should get, so one function can serve every row.
   */
  readonly onToggle: (folder: string, open: boolean) => void;
  readonly onKeyClose: () => void;
}

/**
 * Memoized with a shallow comparison of the props, so a row is drawn again only when one of them
 * changes identity. Callbacks created anew on each render of the parent would undo that for the
 * whole list.
 */
export const MediaRowItem = memo(function MediaRowItem(props: MediaListRowProps) {
  const { row, selected, current, editable, placeable, drop, renameRequest, onToggle, onKeyClose } = props;
  const { key, path, name, depth, kind } = row;
  // A folder is neither missing nor unused. The check of the kind comes first because only file
  // rows carry a file.
  const isMissing = kind === 'file' && row.file.missing;
  const isUnused = kind === 'file' && !row.file.used;
  // Conditions that don't hold leave false in the list, and the filter drops them before joining.
  // A selected file that no slide uses gets "scene-media-row is-file is-selected is-unused".
  const look = [
    `is-${kind}`,
    selected && 'is-selected',
    isMissing && 'is-missing',
    isUnused && 'is-unused',
    drop && 'is-drop-inside',
  ];
  // Depth counts from 0 and aria-level from 1, so a row at depth 2 is at level 3. A file has no
  // aria-expanded at all, as false would announce it as a closed folder. Renaming a file starts
  // from its name without the ending, though the row shows the whole name, and an empty name is
  // never passed on to renameMedia.
  return (
    <div
      className={['scene-media-row', ...look].filter(Boolean).join(' ')}
      style={{ '--depth': depth } as CSSProperties}
      role="treeitem"
      aria-level={depth + 1}
      aria-selected={selected}
      aria-expanded={kind === 'folder' ? row.open : undefined}
      aria-label={labelOf(row)}
      tabIndex={current ? 0 : -1}
      data-vq-media={key}
      {...helpOf(row, { editable, placeable })}
      draggable={editable && !isMissing}
    >
      {kind === 'folder' ? (
        <>
          <button
            type="button"
            className="scene-media-disclosure"
            tabIndex={-1}
            aria-label={text.layers.group.label(!row.open, name)}
            onClick={(event) => {
              // The click ends at the button, so that click handlers further up don't also treat
              // it as a click on the row.
              event.stopPropagation();
              onToggle(path, !row.open);
            }}
          >
            <Icon of={ChevronDown} className={`scene-section-chevron${row.open ? '' : ' is-closed'}`} />
          </button>
          <Icon of={Folder} />
        </>
      ) : (
        <MediaThumbnail {...row.file} />
      )}
      <RenamableName
        name={kind === 'folder' ? name : nameWithoutEnding(path)}
        shownName={name}
        label={name}
        renameInfo={text.mediaDock.rename.info}
        disabled={!editable || !isMovable(row)}
        canonical={oneLineName}
        onRename={(typed) => typed !== '' && renameMedia(row, typed)}
        labelClassName="scene-media-label"
        renameRequest={renameRequest}
        onKeyClose={onKeyClose}
      >
        {name}
      </RenamableName>
      {kind === 'file' && row.file.slides.length > 0 && (
        <span className="scene-media-count" aria-hidden="true">
          {row.file.slides.length}
        </span>
      )}
    </div>
  );
});

/**
 * What a screen reader says for the row. The count of slides drawn in the row is hidden from it,
 * because the number is spoken here.
 */
function labelOf(row: MediaListRow): string {
  if (row.kind === 'folder') return row.name;
  const { missing, slides, soundtrack, used } = row.file;
  const words = text.mediaDock.fileLabel;
  const parts = [
    row.name,
    missing && words.missing,
    slides.length > 0 && words.slides(slides.length),
    soundtrack && words.soundtrack,
    !used && words.unused,
  ];
  // Each part is either a text or exactly false: the slides are tested with "> 0", so a count of 0
  // gives false and not a stray 0. A missing file on two slides yields its name, the word for
  // missing and the text for 2 slides.
  return words.parts(parts.filter((part) => part !== false));
}

interface Possible {
  readonly editable: boolean;
  readonly placeable: boolean;
}

/** The keys and gestures that do something with the row now. */
function helpOf(row: MediaListRow, { editable, placeable }: Possible): object {
  const { folder, file, missingFile } = text.mediaDock;
  const isMissing = row.kind === 'file' && row.file.missing;
  // Being missing goes before the kind, so a missing file gets its own title, info and keys,
  // whatever its type.
  const help = isMissing ? missingFile : row.kind === 'folder' ? folder : file;
  const rows: readonly InfoRow[] =
    row.kind === 'file' && (row.file.type === 'audio' || row.file.type === 'model') ? file.newObjectRows : help.rows;
  // The first two of a file put it on a slide.
  const places = row.kind === 'file' ? rows.slice(0, 2) : [];
  // The rest after the places. A file with five rows has rows 0 and 1 as places and 2 to 4 as
  // edits; a folder has no places, so all its rows are edits. The order of the rows in the texts
  // therefore matters.
  const edits = rows.slice(places.length);
  // Places and edits are shown independently of each other: a file that can't be placed now still
  // lists its edits, and a read-only library may still list the places.
  const mayPlace = placeable && row.kind === 'file' && isPlaceable(row.file);
  return {
    'data-info-title': help.title,
    'data-info': help.info,
    'data-info-keys': isMissing
      ? encodeInfoRows(missingFile.rows)
      : encodeInfoRows(mayPlace ? places : [], editable ? edits : []),
  };
}
