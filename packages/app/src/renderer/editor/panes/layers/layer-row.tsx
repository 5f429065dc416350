/** One object in the list of layers. The list handles what is done with it, and finds it by its `data-vq-layer`. */
import { objectDisplayName } from '@velmora/core/interface/naming/object-names';
import { text } from '@velmora/core/interface/text/current-text';
import type { SlideObject } from '@velmora/core/scene/resolution-types';
import type { FieldTexts } from '@velmora/core/words/rich-text/text-blocks';
import { ChevronDown, Eye, EyeOff, Lock, LockOpen } from 'lucide';
import { type CSSProperties, memo } from 'react';
import { Icon } from '../../../kit/controls/icon.tsx';
import { encodeInfoRows } from '../../../kit/help/info-rows.ts';
import { ObjectKindIcon } from '../../controls/object-kind-icon.tsx';
import { RenamableName } from '../../controls/renamable-name.tsx';
import { renameObject, setObjectFlag } from './layer-edits.ts';

/**
 * 'on' is the object's own flag and 'inherited' comes from a group around it. A click on
 * 'inherited' sets the object's own flag as well; only a click on 'on' takes it away.
 */
export type FlagState = 'on' | 'inherited' | 'off';
export type LayerDrop = 'before' | 'after' | 'inside';

export interface LayerRowProps {
  readonly object: SlideObject;
  /** What the fields in its words say. */
  readonly fields: FieldTexts | undefined;
  /**
   * Counts from 0 for the outermost rows; `aria-level` counts from 1, hence the added one below.
   */
  readonly depth: number;
  readonly selected: boolean;
  /** It hides something selected. */
  readonly holdsSelection: boolean;
  /** The row that Tab comes to. */
  readonly current: boolean;
  /** Absent for what holds nothing. */
  readonly open?: boolean | undefined;
  readonly hidden: FlagState;
  readonly locked: FlagState;
  readonly ofMaster: boolean;
  /** What the rows are a list of. */
  readonly place: 'slide' | 'layout';
  /**
   * Stops renaming, dragging and both flags. The disclosure button still works, since opening a
   * group changes only the list.
   */
  readonly disabled: boolean;
  /**
   * Becomes the class `is-drop-before`, `is-drop-after` or `is-drop-inside`; null leaves the row
   * without a mark.
   */
  readonly drop: LayerDrop | null;
  /**
   * May be smaller than `depth`: behind the last row of a group the mark can stand at the level of
   * something further out.
   */
  readonly dropDepth: number;
  /** Counts how often its name was asked for by a key. */
  readonly renameRequest: number;
  /**
   * Gets the state that is wanted, not the one that is shown.
   */
  readonly onToggle: (objectId: string, open: boolean) => void;
  readonly onKeyClose: () => void;
}

/**
 * `memo` skips a row whose props are all the same by reference. A callback created anew in each
 * render of the list would defeat that, so the list passes functions of its module.
 */
export const LayerRow = memo(function LayerRow(props: LayerRowProps) {
  const { object, fields, depth, selected, holdsSelection, current, open, hidden, locked, ofMaster, disabled } = props;
  const { place, drop, dropDepth, renameRequest, onToggle, onKeyClose } = props;
  const { id } = object;
  // The name that is shown can differ from `object.name`, so the rename control below gets both:
  // the stored one to edit and this one to display.
  const name = objectDisplayName(object, fields);
  const words = text.layers;
  // Entries that don't apply are false or null and are filtered out before the classes are joined.
  const look = [
    selected && 'is-selected',
    holdsSelection && 'holds-selection',
    hidden !== 'off' && 'is-hidden',
    drop && `is-drop-${drop}`,
  ];
  const group = object.type === 'group' ? words.group : words.children;
  // Only the current row has `tabIndex` 0. The other rows, the disclosure and the flags have -1,
  // so Tab doesn't stop at every button of every row. Objects of the master can't be dragged or
  // renamed here, but their flags stay usable unless the row is disabled.
  return (
    <div
      className={['scene-layer', ...look].filter(Boolean).join(' ')}
      style={{ '--depth': depth, '--drop-depth': dropDepth } as CSSProperties}
      role="treeitem"
      aria-level={depth + 1}
      aria-selected={selected}
      aria-expanded={open}
      aria-label={name}
      tabIndex={current ? 0 : -1}
      data-vq-layer={id}
      {...helpOf(object, ofMaster && place)}
      draggable={!disabled && !ofMaster}
    >
      {open !== undefined && (
        <button
          type="button"
          className="scene-layer-disclosure"
          tabIndex={-1}
          aria-label={words.group.label(!open, name)}
          data-info-title={group.title}
          data-info={group.info}
          onClick={(event) => {
            // The click would otherwise bubble to the list, which selects the row that was
            // clicked.
            event.stopPropagation();
            onToggle(id, !open);
          }}
        >
          <Icon of={ChevronDown} className={open ? 'scene-section-chevron' : 'scene-section-chevron is-closed'} />
        </button>
      )}
      <ObjectKindIcon object={object} />
      <RenamableName
        name={object.name}
        shownName={name}
        label={name}
        disabled={disabled || ofMaster}
        canonical={renameObject.canonical}
        onRename={(next) => renameObject(id, next)}
        labelClassName="scene-layer-label"
        renameRequest={renameRequest}
        onKeyClose={onKeyClose}
      >
        {name}
      </RenamableName>
      <LayerFlag
        kind="visibility"
        state={hidden}
        label={
          ofMaster
            ? words.masterObject.label(hidden === 'off', name, place)
            : words.visibility.label(hidden === 'off', name)
        }
        title={words.visibility.title(hidden !== 'on')}
        info={ofMaster ? words.masterObject.info(place) : words.visibility.info}
        disabled={disabled}
        onToggle={() => setObjectFlag(id, { visible: hidden === 'on' })}
      />
      <LayerFlag
        kind="lock"
        state={locked}
        label={
          ofMaster
            ? words.masterObject.lockLabel(locked === 'on', name, place)
            : words.lock.label(locked === 'on', name)
        }
        title={words.lock.title(locked === 'on')}
        info={ofMaster ? words.masterObject.info(place) : words.lock.info}
        disabled={disabled}
        onToggle={() => setObjectFlag(id, { locked: locked !== 'on' })}
      />
    </div>
  );
});

/** Of the others the head of the pane tells enough. */
/** @param masterOn where it shows an object of the master */
function helpOf({ type }: SlideObject, masterOn: LayerRowProps['place'] | false): object {
  const { camera, masterObject, dock } = text.layers;
  // The camera is asked for first, so it keeps its own help whatever `masterOn` says.
  if (type === 'camera') return { 'data-info-title': camera.title, 'data-info': camera.info };
  if (masterOn) return { 'data-info-title': masterObject.title, 'data-info': masterObject.info(masterOn) };
  // Other rows repeat the help of the pane, with just the first two of its key rows.
  return {
    'data-info-title': text.layers.title,
    'data-info': dock.columnInfo,
    'data-info-keys': encodeInfoRows(dock.columnRows.slice(0, 2)),
  };
}

interface LayerFlagProps {
  /**
   * Taken from the table of icons, so a new kind of flag needs its pair of icons there before it
   * type-checks.
   */
  readonly kind: keyof typeof FLAG_ICONS;
  readonly state: FlagState;
  readonly label: string;
  readonly title: string;
  readonly info: string;
  readonly disabled: boolean;
  /**
   * Takes no argument: the row has already worked out which value the click writes.
   */
  readonly onToggle: () => void;
}

/**
 * There is no entry for 'inherited'. The button draws a dot for that state before it looks in
 * here, which also narrows the state to the two keys that exist.
 */
const FLAG_ICONS = { visibility: { on: EyeOff, off: Eye }, lock: { on: Lock, off: LockOpen } } as const;

/** Hides or locks an object. What a group around it does to it shows as a dot. */
function LayerFlag({ kind, state, label, title, info, disabled, onToggle }: LayerFlagProps) {
  // The class names the state only when it isn't 'off': a lock set by a group gets `is-lock
  // is-inherited`, an open one just `is-lock`.
  return (
    <button
      type="button"
      className={`scene-layer-flag is-${kind}${state === 'off' ? '' : ` is-${state}`}`}
      tabIndex={-1}
      disabled={disabled}
      aria-label={label}
      data-info-title={title}
      data-info={info}
      onClick={(event) => {
        // Without this, hiding or locking an object would also select it, as the list listens for
        // clicks on the whole row.
        event.stopPropagation();
        onToggle();
      }}
    >
      {state === 'inherited' ? <i className="scene-layer-flag-dot" /> : <Icon of={FLAG_ICONS[kind][state]} />}
    </button>
  );
}
