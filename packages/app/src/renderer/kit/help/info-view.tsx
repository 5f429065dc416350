/** The help at the foot of a column, in place of tooltips. */
import { Info } from 'lucide';
import { memo } from 'react';
import { useStore } from 'zustand';
import { text } from '@velmora/core/interface/text/current-text';
import type { InfoRow } from '@velmora/core/interface/text/entry-shapes';
import type { InfoViewFooterProps } from '../control-props.ts';
import { IconButton } from '../controls/icon-button.tsx';
import { useDialogStands } from '../dialogs/dialog-stack.ts';
import { areHeld, described } from './described.ts';
import { keyCapParts, rowInput } from './key-caps.ts';

/**
 * The described element is read in InfoView and not here, so the toggle isn't rendered anew
 * whenever the pointer reaches something else.
 */
export const InfoViewFooter = memo(function InfoViewFooter({
  open,
  floating = false,
  tabIndex,
  onToggle,
}: InfoViewFooterProps) {
  const { toggle } = text.infoView;
  // Not found by `:has()`: the page would look through all its lists whenever an element comes or goes.
  const isBesideDialog = useDialogStands();
  // Open wins over floating, and a dialog matters only while open: open beside a dialog gives "
  // is-open is-beside-dialog", closed and floating gives " is-floating". Each form begins with a
  // space because it is joined straight to the class before it.
  const form = open ? ` is-open${isBesideDialog ? ' is-beside-dialog' : ''}` : floating ? ' is-floating' : '';
  return (
    <div className={`scene-info-footer${form}`}>
      {open && <InfoView />}
      <IconButton
        className="scene-info-toggle"
        pressed={open}
        label={toggle.label}
        info={toggle.info}
        icon={Info}
        tabIndex={tabIndex}
        onClick={onToggle}
      />
    </div>
  );
});

function InfoView() {
  // Takes the info alone from the store, so pressing a modifier renders only the rows of keys and
  // not the whole text.
  const info = useStore(described, (state) => state.info);
  if (!info) return <div className="scene-info-view" />;
  return (
    <div className="scene-info-view">
      {info.title && <h3 className={info.authored ? 'author-words' : undefined}>{info.title}</h3>}
      {info.reason !== null && <p className="scene-info-reason">{info.reason}</p>}
      {info.text.split('\n').map((paragraph, index) => (
        <p key={index}>{paragraph}</p>
      ))}
      {info.rows.length > 0 && <KeysRows rows={info.rows} />}
    </div>
  );
}

/** Keys and gestures with what they do. A command without a key is left out. */
export function KeysRows({ rows }: { readonly rows: readonly InfoRow[] }) {
  return (
    <dl className="scene-info-keys">
      {rows.map((row, index) => (
        <KeysRow key={index} row={row} />
      ))}
    </dl>
  );
}

function KeysRow({ row }: { readonly row: InfoRow }) {
  // Read before the early return below, since hooks must run in the same order on each render,
  // also when a row has no input.
  const held = useStore(described, (state) => state.held);
  const input = rowInput(row);
  if (!input) return null;
  const parts = keyCapParts(input);
  const modifiers = parts.flatMap(({ modifier }) => (modifier ? [modifier] : []));
  // The match is exact: a row with shift and drag is marked while shift alone is held, but not
  // with shift and option. A row without modifiers is never marked, and command means meta on a
  // Mac and control elsewhere.
  return (
    <div className={areHeld(modifiers, held, text.keys.mac) ? 'is-held' : undefined}>
      <dt>
        {parts.map(({ part, modifier, key, separator }, index) => (
          <span key={index}>
            {separator}
            {key ? (
              <kbd className="key" data-modifier={modifier ?? undefined}>
                {part}
              </kbd>
            ) : (
              part
            )}
          </span>
        ))}
      </dt>
      <dd>{row.effect}</dd>
    </div>
  );
}
