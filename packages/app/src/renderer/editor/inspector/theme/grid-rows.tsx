/** The grid that objects snap to: columns, and the lines on which words stand. */
import { text } from '@velmora/core/interface/text/current-text';
import type { MasterGrid } from '@velmora/core/themes/records';
import { NumberField } from '../../../kit/fields/number-field.tsx';
import { editTheme, useMaster } from './theme-facts.ts';

/**
 * What the rest of a part is filled with when its first number is entered. Typing 8 into the empty
 * columns field stores a count of 8 with gutter and margin 0; once columns exist, their own values
 * win over these.
 */
const FIRST_COLUMNS = { count: 12, gutter: 0, margin: 0 };
const FIRST_BASELINE = { start: 0, increment: 12 };

export function GridRows() {
  const words = text.master.grid;
  const { columns, baseline } = useMaster(({ grid }) => grid) ?? {};
  // When neither part is left the grid is stored as null, not as an empty record.
  const change = (next: MasterGrid) => {
    const isEmpty = !next.columns && !next.baseline;
    return editTheme({ type: 'setGrid', grid: isEmpty ? null : next }, 'grid');
  };
  // An edit replaces the whole grid, so the part that is not edited has to be carried along. With
  // columns and a baseline, clearing the columns gives a grid with the baseline alone; clearing
  // that as well gives an empty one, which change turns into null.
  const rest = <Part extends keyof MasterGrid>(part: Part, value: MasterGrid[Part] | undefined): MasterGrid => {
    // Parts that are not set are left out, so no key with an undefined value gets into the theme.
    const others = { ...(columns && { columns }), ...(baseline && { baseline }) };
    const { [part]: _old, ...kept } = others;
    return value ? { ...kept, [part]: value } : kept;
  };
  // Shared by the fields that hold lengths. The baseline increment puts its own minimum of 1 after
  // the spread, so that lines cannot lie 0 px apart.
  const length = { unit: 'px', step: 1, digits: 2, min: 0 };
  return (
    <>
      <NumberField
        label={words.columns}
        info={words.info.columns}
        value={columns?.count ?? null}
        authored={columns !== undefined}
        resetValue={null}
        placeholder={words.none}
        integer
        step={1}
        min={1}
        max={1000}
        dragRange={{ min: 1, max: 24 }}
        onCommit={(count) =>
          change(rest('columns', count === null ? undefined : { ...FIRST_COLUMNS, ...columns, count }))
        }
      />
      {columns &&
        (['gutter', 'margin'] as const).map((part) => (
          <NumberField
            key={part}
            label={words[part]}
            info={words.info[part]}
            value={columns[part]}
            {...length}
            onCommit={(value) => change(rest('columns', { ...columns, [part]: value ?? 0 }))}
          />
        ))}
      <NumberField
        label={words.baseline}
        info={words.info.baseline}
        value={baseline?.increment ?? null}
        authored={baseline !== undefined}
        resetValue={null}
        placeholder={words.none}
        {...length}
        min={1}
        onCommit={(increment) =>
          change(rest('baseline', increment === null ? undefined : { ...FIRST_BASELINE, ...baseline, increment }))
        }
      />
      {baseline && (
        <NumberField
          label={words.start}
          info={words.info.start}
          value={baseline.start}
          {...length}
          onCommit={(start) => change(rest('baseline', { ...baseline, start: start ?? 0 }))}
        />
      )}
    </>
  );
}
