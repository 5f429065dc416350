/** The controls at work, as rows of an inspector that edits a record of the gallery's own. */
import {
  ALargeSmall,
  AlignCenter,
  AlignLeft,
  AlignRight,
  Bold,
  Ellipsis,
  Italic,
  MoveHorizontal,
  MoveVertical,
  Type,
} from 'lucide';
import { useState } from 'react';
import { IconButton } from '../../kit/controls/icon-button.tsx';
import { MenuButton } from '../../kit/controls/menu-button.tsx';
import { MiddleCutName } from '../../kit/controls/middle-cut.tsx';
import { CheckboxRow, MenuRow, RadioRow, SelectRow, SwitchRow } from '../../kit/controls/rows.tsx';
import { RunningButton } from '../../kit/controls/running-button.tsx';
import { SearchField } from '../../kit/controls/search-field.tsx';
import { InspectorSection, InspectorTitle, SectionMore } from '../../kit/controls/section.tsx';
import { SegmentedControl, ToggleGroup } from '../../kit/controls/segmented-control.tsx';
import { panelOf, tabOf, Tabs } from '../../kit/controls/tabs.tsx';
import { DateRow } from '../../kit/fields/date-row.tsx';
import { FIELD_SCOPE } from '../../kit/fields/field-order.ts';
import { IntegerStepper } from '../../kit/fields/integer-stepper.tsx';
import { NameField } from '../../kit/fields/name-field.tsx';
import { NumberField } from '../../kit/fields/number-field.tsx';
import { TextArea } from '../../kit/fields/text-area.tsx';

/**
 * The record that the rows edit, as it stands at first, and also the source of its type:
 * Partial<typeof FIRST> is what a change may hold. The casts widen what TypeScript would infer.
 * Without them size would be a plain number and a cleared field could not be stored as null, and
 * tab would be any string instead of the three names. A new row needs its field here first. The
 * name is read from here once more when a renaming is left.
 */
const FIRST = {
  tab: 'text' as 'style' | 'text' | 'arrange',
  size: 440 as number | null,
  lines: 0.85 as number | null,
  spacing: -0.05 as number | null,
  opacity: 60 as number | null,
  columns: 2,
  weight: 'bold',
  case: 'none',
  align: 'left',
  bold: true,
  italic: false,
  kerning: true,
  shadow: false,
  playing: false,
  notes: 'Let the number stand for a moment.',
  search: '',
  date: '2026-12-30',
  name: 'Temperature',
  renaming: false,
};

/**
 * The rows hold no values of their own here: a control gets its value from the record, reports a
 * change through its callback, and set stores it for the next render. Renaming runs the same way.
 * The menu sets renaming, which puts a NameField in place of the name; typing writes straight to
 * the record; keeping ends the renaming unless the name is blank. A name of two spaces trims to
 * nothing, so the field stays open with its refusal. Leaving puts “Temperature” back.
 */
export function InspectorPanel({ disabled, wide }: { readonly disabled: boolean; readonly wide: boolean }) {
  // Lives in this component, so edits outlast a change of disabled or wide from the gallery's
  // knobs, which merely renders the panel again.
  const [values, setValues] = useState(FIRST);
  // Takes just the fields that change, so a row needs to know nothing of the others. Leaving a
  // renaming passes two at once, the flag and the name, and both change in the same render.
  const set = (next: Partial<typeof FIRST>) => {
    // Merges into the newest state, not into the values of the last render, so two calls in one
    // event both count. The change is spread last and wins over the old field. A null is kept as a
    // value: { lines: null } empties the line height. Size and opacity turn null into 48 and 100
    // before they call this. FIRST itself is never written to, because each change makes a new
    // object.
    setValues((before) => ({ ...before, ...next }));
    // Says that the change was taken, whatever it was. Handlers written as a bare set(…) hand this
    // on to their control; keeping a blank name gives an empty string instead, as && stops before
    // set.
    return true;
  };
  // Disabling the fieldset disables the form controls inside it without a prop on each row. The
  // scope's attribute has a computed name, which JSX takes only through a spread. The tabs and
  // their panel are tied by the id gallery-tabs, which must be the same in all three places;
  // choosing a tab changes the panel's label, while the rows below stay. Size and opacity count as
  // authored when they differ from their default: 440 against 48 and 60 against 100 at first. The
  // section's toggle and Cast shadow share one field, so either moves the other.
  return (
    <fieldset
      className="controls-gallery-panel scene-inspector"
      style={{ width: wide ? 480 : 308 }}
      disabled={disabled}
      {...{ [FIELD_SCOPE]: '' }}
    >
      <InspectorTitle
        actions={
          <MenuButton
            label="Object actions"
            iconOnly
            icon={Ellipsis}
            items={[{ id: 'rename', label: 'Rename' }]}
            onChoose={() => set({ renaming: true })}
          />
        }
      >
        {values.renaming ? (
          <NameField
            label="Name"
            form="title"
            value={values.name}
            refusal={values.name.trim() ? null : 'Enter a name.'}
            onChange={(name) => set({ name })}
            onKeep={() => values.name.trim() && set({ renaming: false })}
            onLeave={() => set({ renaming: false, name: FIRST.name })}
          />
        ) : (
          <MiddleCutName name={values.name} />
        )}
      </InspectorTitle>
      <Tabs
        id="gallery-tabs"
        label="Properties"
        shown={values.tab}
        tabs={[
          { id: 'style', label: 'Style', info: 'Fill, stroke, effects, and opacity.' },
          { id: 'text', label: 'Text', info: 'Font, size, color, and spacing.' },
          { id: 'arrange', label: 'Arrange', info: 'Position, size, rotation, and order.' },
        ]}
        onShow={(tab) => set({ tab })}
      />
      <div id={panelOf('gallery-tabs')} role="tabpanel" aria-labelledby={tabOf('gallery-tabs', values.tab)}>
        <InspectorSection title="Text">
          <div className="scene-pair">
            <SelectRow
              compact={{ icon: Type }}
              label="Font weight"
              value={values.weight}
              options={WEIGHTS}
              onChange={(weight) => set({ weight })}
            />
            <NumberField
              label="Size"
              compact={ALargeSmall}
              unit="px"
              min={1}
              integer
              value={values.size}
              defaultValue={48}
              authored={values.size !== 48}
              info="How large the letters are."
              onCommit={(size) => set({ size: size ?? 48 })}
            />
          </div>
          <div className="scene-pair">
            <NumberField
              label="Line height"
              compact={MoveVertical}
              unit="×"
              min={0}
              step={0.05}
              digits={2}
              value={values.lines}
              info="How far apart the lines stand, as a share of the size."
              onCommit={(lines) => set({ lines })}
            />
            <NumberField
              label="Letter spacing"
              compact={MoveHorizontal}
              unit="em"
              step={0.01}
              digits={3}
              value={values.spacing}
              info="Room added between letters."
              onCommit={(spacing) => set({ spacing })}
            />
          </div>
          <div className="scene-property-row">
            <span>Format</span>
            <ToggleGroup label="Format">
              <IconButton
                label="Bold"
                info="Make the words bold."
                icon={Bold}
                pressed={values.bold}
                onClick={() => set({ bold: !values.bold })}
              />
              <IconButton
                label="Italic"
                info="Slant the words."
                icon={Italic}
                pressed={values.italic}
                onClick={() => set({ italic: !values.italic })}
              />
            </ToggleGroup>
          </div>
          <SectionMore title="Text">
            <SelectRow
              label="Case"
              value={values.case}
              options={[
                { value: 'none', label: 'As typed' },
                { value: 'upper', label: 'Uppercase' },
                { value: 'lower', label: 'Lowercase', separated: true },
              ]}
              onChange={(next) => set({ case: next })}
            />
            <div className="scene-pair">
              <CheckboxRow label="Kerning" checked={values.kerning} onChange={(kerning) => set({ kerning })} />
              <CheckboxRow label="Ligatures" mixed checked={false} onChange={() => undefined} />
            </div>
          </SectionMore>
        </InspectorSection>
        <InspectorSection title="Paragraph">
          <RadioRow
            label="Align"
            info="Where the lines begin and end."
            iconOnly
            value={values.align}
            options={[
              { value: 'left', label: 'Left', icon: AlignLeft },
              { value: 'center', label: 'Center', icon: AlignCenter },
              { value: 'right', label: 'Right', icon: AlignRight },
            ]}
            onChange={(align) => set({ align })}
          />
          <IntegerStepper
            label="Columns"
            min={1}
            max={6}
            value={values.columns}
            info="How many columns the words run through."
            onCommit={(columns) => set({ columns })}
            onStep={(by) => set({ columns: values.columns + by })}
          />
          <NumberField
            label="Opacity"
            info="How much shows through the object."
            unit="%"
            min={0}
            max={100}
            integer
            slider
            value={values.opacity}
            defaultValue={100}
            authored={values.opacity !== 100}
            onCommit={(opacity) => set({ opacity: opacity ?? 100 })}
          />
          <MenuRow
            label="Style"
            shown="Headline"
            items={[
              { id: 'headline', label: 'Headline', checked: true },
              { id: 'body', label: 'Body', checked: false },
            ]}
            onPreview={() => undefined}
            onChoose={() => undefined}
          />
        </InspectorSection>
        <InspectorSection
          title="Shadow"
          toggle={{ info: 'Shadow behind the object.', checked: values.shadow, onChange: (shadow) => set({ shadow }) }}
        >
          <SwitchRow
            label="Cast shadow"
            info="Let the object throw a shadow on the slide."
            checked={values.shadow}
            onChange={(shadow) => set({ shadow })}
          />
          <DateRow
            label="Date"
            info="The day from which the shadow shows."
            value={values.date}
            onCommit={(date) => set({ date })}
          />
          <TextArea
            aria-label="Notes"
            data-info-title="Notes"
            data-info="Words for the presenter."
            value={values.notes}
            onChange={(notes) => set({ notes })}
          />
          <SearchField
            form="field"
            label="Search"
            info="Find an object by its name."
            value={values.search}
            onChange={(search) => set({ search })}
          />
          <div className="scene-pair">
            <RunningButton
              label="Play"
              info="Show how the shadow moves."
              running={values.playing}
              onClick={() => set({ playing: true })}
              onStop={() => set({ playing: false })}
            />
            <SegmentedControl
              label="Shown"
              options={[
                { value: 'x', label: 'X', info: 'The shadow follows this axis.', active: true },
                { value: 'y', label: 'Y', disabled: true, reason: 'There is no second axis.' },
              ]}
              onSelect={() => undefined}
            />
          </div>
        </InspectorSection>
      </div>
    </fieldset>
  );
}

/**
 * Stands below the component that uses it, which works because it is read during a render, after
 * the whole module has run. The record's weight has to be one of these values; it starts as bold.
 * Black can't be chosen and carries the reason for that, so the list also shows a disabled option.
 */
const WEIGHTS = [
  { value: 'regular', label: 'Regular' },
  { value: 'semibold', label: 'Semibold' },
  { value: 'bold', label: 'Bold' },
  { value: 'black', label: 'Black', disabled: true, reason: 'The font has no such weight.' },
];
