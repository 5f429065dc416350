/** One number or name of a chart's data. It is written like a cell of a spreadsheet. */
import type { NumberRule } from '@velmora/core/base/locales/number-format';
import { type ClipboardEvent, type KeyboardEvent, type MouseEvent, useLayoutEffect, useRef } from 'react';
import type { StepKind } from '../../../../shared/history-step-names.ts';
import type { CommitAnswer } from '../../../kit/control-props.ts';
import { fieldKey } from '../../../kit/fields/field-keys.ts';
import { TextField } from '../../../kit/fields/text-field.tsx';
import { useTextEntry } from '../../../kit/fields/text-entry.ts';
import type { WordsPlace } from '../../../kit/editor-sessions.ts';
import { takeKey } from '../../../kit/focus/taken-keys.ts';
import { messageSentence } from '../../../session/failure-sentences.ts';
import { tellDoubt, useDoubt } from '../../commands/clipboard/doubtful-figures.ts';
import { pastedFigures, plainRaisedWords } from '../../commands/clipboard/pasted-table.ts';
import { chartFigures } from '../../commands/clipboard/written-figures.ts';
import type { CellPlace } from '../../plans/chart-data.ts';
import { runtimeNow } from '../../state/editor-page.ts';
import { selectionNow } from '../../state/selection.ts';
import { useRowWarning } from '../frame/issues.ts';

/** Where a cell, or the button of a row or column, stands in the grid. */
export const areaOf = ({ row, column }: CellPlace) => ({ gridArea: `${row + 1} / ${column + 1}` });

interface DataCellProps {
  readonly chartId: string;
  readonly place: CellPlace;
  readonly label: string;
  readonly value: string;
  readonly lacksNumber: boolean;
  readonly rule: NumberRule;
  readonly disabled: boolean;
  readonly onWrite: (cells: readonly (readonly string[])[], stepName?: StepKind) => CommitAnswer;
  readonly onTab: () => void;
  /** To the row below, or to the one above. */
  readonly onEnter: (by: 1 | -1, key: string) => void;
  /** From the last cell to a new row, unless that one is new and empty itself. */
  readonly onLastTab: (() => boolean) | undefined;
}

export function DataCell(props: DataCellProps) {
  const { chartId, place, label, value, lacksNumber, rule, disabled, onWrite, onTab, onEnter, onLastTab } = props;
  const isHead = place.row === 0 || place.column === 0;
  const { session, field } = useTextEntry({
    value,
    clean: (typed) => typed.trim(),
    // A decimal comma is one where it can't be anything else, as in pasted numbers.
    onCommit: (typed) => onWrite(chartFigures([[{ words: typed }]], rule, {}, place).cells),
    cellOf: () => placeOf(chartId),
  });
  const name = `${place.row} ${place.column}` as const;
  useNewNumber(name, value, field.value);
  /** The pointer has chosen the cell before, and may place the caret. */
  const isPressed = useRef(false);
  const choose = (event: MouseEvent<HTMLInputElement>): void => {
    const { button, currentTarget: input } = event;
    const isOpen = document.activeElement === input && (isPressed.current || session.dirty);
    if (button !== 0 || isOpen) return;
    event.preventDefault();
    input.focus();
    input.select();
    isPressed.current = true;
  };
  /** What is typed took the place of all that stood there. */
  const isReplaced = useRef(false);
  const press = (event: KeyboardEvent<HTMLInputElement>) => {
    const { currentTarget: input } = event;
    const wasTyped = session.dirty;
    if (!wasTyped) isReplaced.current = input.selectionStart === 0 && input.selectionEnd === input.value.length;
    if (event.key === 'Tab') onTab();
    const step = event.key === 'Enter' ? (event.shiftKey ? -1 : 1) : ROW_KEYS.get(event.key);
    const isLastTab = onLastTab !== undefined && isPlainTab(event);
    const isMove = !event.nativeEvent.isComposing && (step !== undefined || isLastTab);
    if (!isMove || (isLastTab && session.commit() && !onLastTab())) {
      fieldKey(event, session);
      const isUndone = wasTyped && session.active && !session.dirty;
      if (isUndone && isReplaced.current) queueMicrotask(() => input.select()); // before the next key
      return;
    }
    event.preventDefault();
    takeKey(event);
    if (step !== undefined && session.commit()) onEnter(step, event.key);
  };
  const paste = (event: ClipboardEvent<HTMLInputElement>) => {
    const { clipboardData, currentTarget: input } = event;
    const pasted = pastedFigures(clipboardData, rule, place);
    const raised = pasted ? undefined : plainRaisedWords(clipboardData);
    if (!pasted && raised === undefined) return; // words for the field
    event.preventDefault();
    if (raised !== undefined) {
      input.setRangeText(raised, input.selectionStart ?? 0, input.selectionEnd ?? 0, 'end');
      input.dispatchEvent(new InputEvent('input', { bubbles: true }));
    }
    if (!pasted || !session.commit()) return;
    void onWrite(pasted.cells, 'paste');
    tellDoubt(chartId, pasted);
    session.begin(); // the keyboard is still here, and undo means what was pasted
  };
  const [warned, doubt] = [useRowWarning(`cell ${name}`), useDoubt(chartId, value)];
  const warning = warned ?? (lacksNumber ? withoutNumber(value, place) : undefined) ?? doubt;
  const look = isHead ? ' is-head' : warning === undefined ? '' : ' is-warned';
  return (
    <TextField
      {...field}
      className={`scene-chart-cell${look}`}
      data-info-title={warning && label}
      data-info={warning}
      style={areaOf(place)}
      data-cell={name}
      aria-label={label}
      disabled={disabled}
      onMouseDown={choose}
      onFocus={({ currentTarget }) => {
        isPressed.current = false;
        field.onFocus();
        currentTarget.select();
      }}
      onKeyDown={press}
      onPaste={paste}
    />
  );
}

function placeOf(objectId: string): WordsPlace | undefined {
  const slideId = selectionNow()?.activeSlideId;
  return slideId ? { slideId, objectId } : undefined;
}

/** What the notice for the whole chart says of the first such cell. */
function withoutNumber(words: string, { row, column }: CellPlace): string {
  const values = { words, row: row + 1, column: column + 1, others: 0 };
  return messageSentence({ code: 'scene.chart-cell-no-value', values }, runtimeNow().snapshot);
}

/**
 * The first word of a new row brings numbers to its other cells. Where one of them has the keyboard already, what is typed
 * takes the place of that number, too.
 */
function useNewNumber(cell: string, value: string, shown: string): void {
  const before = useRef(shown);
  /** What stood there when nothing was typed. */
  const untouched = useRef(value);
  useLayoutEffect(() => {
    const isTyped = before.current !== untouched.current;
    before.current = shown;
    if (shown !== value) return;
    const isNew = !isTyped && untouched.current !== value;
    untouched.current = value;
    const { activeElement } = document;
    if (isNew && activeElement instanceof HTMLInputElement && activeElement.dataset.cell === cell)
      activeElement.select();
  }, [cell, value, shown]);
}

const isPlainTab = ({ key, shiftKey, ctrlKey, altKey, metaKey }: KeyboardEvent): boolean =>
  key === 'Tab' && !shiftKey && !ctrlKey && !altKey && !metaKey;

const ROW_KEYS: ReadonlyMap<string, 1 | -1> = new Map([
  ['ArrowDown', 1],
  ['ArrowUp', -1],
]);
