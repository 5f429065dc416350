/** One row for each control, one column for each state. */
import { ALargeSmall, Bold, Type } from 'lucide';
import { useLayoutEffect, type ReactNode } from 'react';
import { ColorButton } from '../../kit/color/color-button.tsx';
import { Icon } from '../../kit/controls/icon.tsx';
import { CheckboxRow, SelectRow, SwitchRow } from '../../kit/controls/rows.tsx';
import { IconButton } from '../../kit/controls/icon-button.tsx';
import { SegmentedControl } from '../../kit/controls/segmented-control.tsx';
import { NumberField } from '../../kit/fields/number-field.tsx';
import { showStates } from './shown-states.ts';

/**
 * The order here is the order of the columns on screen. Being `as const`, the list also gives the
 * type below, so a misspelt heading in a call of `same` or in `SHOWN_AS` fails the type check.
 */
const COLUMNS = ['Rest', 'Hover', 'Pressed', 'Selected, on', 'Focus', 'Disabled', 'Invalid', 'Mixed'] as const;

type Column = (typeof COLUMNS)[number];
/**
 * A column that a row leaves out gets a dash in its cell. Slider, for instance, names no Pressed,
 * so that cell shows "–". The name is also the React key of the row and has to be unique.
 */
type Row = readonly [name: string, shown: Partial<Record<Column, ReactNode>>];

/**
 * Hover, Pressed and Focus cells may hold the very same element as Rest. They look different only
 * because the cell around them carries `data-shows`, which the copied style rules look for. The
 * other states come from props or classes of the control itself.
 */
export function StatesPanel() {
  // Runs once the table is in the document and before the browser paints, so the cells don't first
  // flash in their resting look. What `showStates` returns becomes the cleanup, so the added rules
  // go when the panel does. Style sheets that load later are not copied, as the list is walked
  // just once.
  useLayoutEffect(showStates, []);
  return (
    <table className="controls-gallery-states">
      <thead>
        <tr>
          <td />
          {COLUMNS.map((column) => (
            <th key={column} scope="col">
              {column}
            </th>
          ))}
        </tr>
      </thead>
      <tbody>
        {ROWS.map(([name, shown]) => (
          <tr key={name}>
            <th scope="row">{name}</th>
            {COLUMNS.map((column) => (
              <td key={column} data-shows={SHOWN_AS[column]}>
                {shown[column] ?? <span className="controls-gallery-none">–</span>}
              </td>
            ))}
          </tr>
        ))}
      </tbody>
    </table>
  );
}

/**
 * The values have to be those that `STATES` maps to. Hover gives `data-shows="hover"`, which a
 * rule copied from `:hover` finds as `[data-shows='hover']`. A column without an entry yields
 * undefined, and React then leaves the attribute out.
 */
const SHOWN_AS: Partial<Record<Column, string>> = { Hover: 'hover', Pressed: 'press', Focus: 'focus' };

/**
 * For handlers that a control requires: the values are fixed, so a click in the gallery changes no
 * prop.
 */
const nothing = () => undefined;

/**
 * `look` is added to the class `button`; an empty one leaves the plain button.
 */
const button = (look: string, label: string, disabled = false) => (
  <button type="button" className={`button ${look}`} disabled={disabled}>
    {label}
  </button>
);

/**
 * Puts one element under several headings: `same(x, 'Rest', 'Hover')` gives `{ Rest: x, Hover: x
 * }`. Sharing it is fine, since an element is only a description and React mounts a separate
 * control in each cell.
 */
const same = (content: ReactNode, ...columns: readonly Column[]) =>
  Object.fromEntries(columns.map((column) => [column, content]));

/**
 * The given props are spread last, so they win over the defaults: `number({ mixed: true })` still
 * has the value 24 and the unit px, and is mixed besides.
 */
const number = (props: Partial<Parameters<typeof NumberField>[0]> = {}) => (
  <NumberField label="Size" compact={ALargeSmall} unit="px" value={24} onCommit={() => false} {...props} />
);

/**
 * The single option is the one chosen, so the name Medium can be found for the value. The invalid
 * cell passes `unnamed` along with `invalid` and leaves the value as it is.
 */
const select = (props: Partial<Parameters<typeof SelectRow>[0]> = {}) => (
  <SelectRow
    compact={{}}
    label="Weight"
    value="medium"
    options={[{ value: 'medium', label: 'Medium' }]}
    onChange={nothing}
    {...props}
  />
);

/** It comes of typing what can't be read. */
const invalidNumber = (
  <label className="scene-compact-field">
    <span className="scene-compact-icon">
      <Icon of={ALargeSmall} />
    </span>
    <input aria-label="Size" aria-invalid defaultValue="24 or so" />
    <span className="unit">px</span>
  </label>
);

/**
 * The spread is shallow: `color({ value: { type: 'mixed' } })` replaces the whole value, so no
 * role is left in it. The role in the default value has to be among `roles` and to have an entry
 * in `colorValues`.
 */
const color = (props: Partial<Parameters<typeof ColorButton>[0]> = {}) => (
  <ColorButton
    label="Fill"
    value={{ type: 'role', role: 'accent' }}
    roles={['accent']}
    colorValues={{ accent: '#2E8B57' }}
    onCommit={nothing}
    {...props}
  />
);

/**
 * An option is active when its label equals `active`. 'Circle' moves the choice to the second one,
 * and an empty string matches neither, which is how the Mixed cell gets a control with nothing
 * chosen. `disabled` is set on each option, not on the control.
 */
const shapes = (active: string, disabled = false) => (
  <SegmentedControl
    radio
    label="Shape"
    options={['Ellipse', 'Circle'].map((label) => ({ value: label, label, active: label === active, disabled }))}
    onSelect={nothing}
  />
);

/**
 * The same field as in `number`, with `slider` and a range: 60 lies between 0 and 100, away from
 * both ends.
 */
const slider = (props: Partial<Parameters<typeof NumberField>[0]> = {}) => (
  <div className="controls-gallery-slider">
    <NumberField label="Level" slider min={0} max={100} value={60} onCommit={() => false} {...props} />
  </div>
);

/**
 * State comes in as class names. This is a plain `div`, which the copied `:focus` and
 * `:focus-visible` rules pass over because they reach only buttons, inputs and selects, so the
 * Focus cell says `is-here` itself.
 */
const listRow = (state = '') => (
  <div className={`scene-list-row ${state}`}>
    <Icon of={Type} />
    Title
  </div>
);

/**
 * Built once when the module loads, so the helpers it calls have to be defined above it.
 * `StatesPanel` can stand higher up because it reads the rows only when it renders.
 */
const ROWS: readonly Row[] = [
  [
    'Button',
    { ...same(button('', 'Replace…'), 'Rest', 'Hover', 'Pressed', 'Focus'), Disabled: button('', 'Replace…', true) },
  ],
  [
    'Primary button',
    {
      ...same(button('primary', 'Create'), 'Rest', 'Hover', 'Pressed', 'Focus'),
      Disabled: button('primary', 'Create', true),
    },
  ],
  ['Default button', same(button('is-default', 'Cancel'), 'Rest', 'Hover', 'Pressed', 'Focus')],
  [
    'Icon button',
    {
      ...same(<IconButton label="Bold" icon={Bold} />, 'Rest', 'Hover', 'Pressed', 'Focus'),
      'Selected, on': <IconButton label="Bold" icon={Bold} pressed />,
      Disabled: <IconButton label="Bold" icon={Bold} disabled />,
    },
  ],
  [
    'Number field',
    {
      ...same(number(), 'Rest', 'Hover', 'Focus'),
      Disabled: number({ disabled: true }),
      Invalid: invalidNumber,
      Mixed: number({ mixed: true }),
    },
  ],
  [
    'Choice',
    {
      ...same(select(), 'Rest', 'Hover', 'Pressed', 'Focus'),
      Disabled: select({ disabled: true }),
      Invalid: select({ invalid: true, unnamed: 'Unavailable' }),
      Mixed: select({ mixed: true }),
    },
  ],
  [
    'Color button',
    {
      ...same(color(), 'Rest', 'Hover', 'Pressed', 'Focus'),
      Disabled: color({ disabled: true }),
      Mixed: color({ value: { type: 'mixed' } }),
    },
  ],
  [
    'One of several',
    {
      ...same(shapes('Ellipse'), 'Rest', 'Hover', 'Focus'),
      'Selected, on': shapes('Circle'),
      Disabled: shapes('Ellipse', true),
      Mixed: shapes(''),
    },
  ],
  [
    'Check box',
    {
      ...same(<CheckboxRow ariaLabel="Check" checked={false} onChange={nothing} />, 'Rest', 'Hover', 'Focus'),
      'Selected, on': <CheckboxRow ariaLabel="Check" checked onChange={nothing} />,
      Disabled: <CheckboxRow ariaLabel="Check" checked disabled onChange={nothing} />,
      Mixed: <CheckboxRow ariaLabel="Check" checked={false} mixed onChange={nothing} />,
    },
  ],
  [
    'Switch',
    {
      Rest: <SwitchRow label="" ariaLabel="Switch" checked={false} onChange={nothing} />,
      ...same(<SwitchRow label="" ariaLabel="Switch" checked onChange={nothing} />, 'Selected, on', 'Focus'),
      Disabled: <SwitchRow label="" ariaLabel="Switch" checked disabled onChange={nothing} />,
    },
  ],
  [
    'Slider',
    {
      ...same(slider(), 'Rest', 'Hover', 'Focus'),
      Disabled: slider({ disabled: true }),
      Mixed: slider({ mixed: true }),
    },
  ],
  [
    'Row of a list',
    {
      ...same(listRow(), 'Rest', 'Hover'),
      'Selected, on': listRow('is-selected'),
      Focus: listRow('is-selected is-here'),
      Disabled: listRow('is-disabled'),
    },
  ],
];
