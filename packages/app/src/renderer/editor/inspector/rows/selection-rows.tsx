/**
 * The rows that most properties need. They act on whatever is selected, one object or many: a property is one line in a
 * tab, such as
 *
 *     <SelectionNumberRow property="opacity" words={text.inspector.style.rows.opacity} slider />
 *
 * A row needs an object that draws its property: put it into `<Drawn by="opacity">`, which leaves it out otherwise.
 */
import { millionths } from '@velmora/core/base/numbers/rounding';
import { PARTIAL_OVERRIDE_KEYS } from '@velmora/core/objects/catalogue/key-families';
import { OBJECT_PROPERTY_DESCRIPTORS, type ObjectProperty } from '@velmora/core/objects/catalogue/object-properties';
import { draws } from '@velmora/core/objects/catalogue/property-formats';
import type { ObjectType } from '@velmora/core/objects/object-types';
import type { OperationRecord } from '@velmora/core/edits/operations';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';
import type { InfoRow } from '@velmora/core/interface/text/entry-shapes';
import { text } from '@velmora/core/interface/text/current-text';
import type { IconNode } from 'lucide';
import type { ReactNode } from 'react';
import type { CommitAnswer, SegmentOption, SelectOption } from '../../../kit/control-props.ts';
import { CheckboxRow, RadioRow, SelectRow, SwitchRow } from '../../../kit/controls/rows.tsx';
import { SegmentedControl } from '../../../kit/controls/segmented-control.tsx';
import { IntegerStepper } from '../../../kit/fields/integer-stepper.tsx';
import { NumberField } from '../../../kit/fields/number-field.tsx';
import { nearestAllowed } from '../../../kit/fields/number-scrub.ts';
import { DEFAULT_OPTION } from '../../../kit/fields/select-field.tsx';
import { AnimatedPropertyRow } from '../../controls/animated-row.tsx';
import { useRowFact } from '../moment/row-facts.ts';
import { partOf, type PropertyReading, type RowEdits, useProperty, useRowEdits } from './row-edits.ts';
import { rowBounds, rowUnit, shownNumber, writtenNumber } from './row-units.ts';

/** An entry of `text.inspector`. */
export interface RowWords {
  readonly label: string;
  readonly ariaLabel?: string;
  readonly info?: string;
  readonly tableInfo?: string;
  readonly iconInfo?: string;
  readonly resetInfo?: string;
  readonly rows?: readonly InfoRow[];
}

export interface RowProps {
  readonly property: ObjectProperty;
  readonly words: RowWords;
  /** Only for those objects of the selection that draw this one, too. */
  readonly beside?: ObjectProperty | undefined;
  /** Stands for the label, for two controls side by side. */
  readonly icon?: IconNode | undefined;
  readonly reason?: string | undefined;
}

/** Its rows show when every selected object draws the property, audio aside; with `some`, when one of them does. */
export function Drawn({ by, some = false, children }: { by: ObjectProperty; some?: boolean; children: ReactNode }) {
  const isDrawn = useRowFact(({ objects }) => {
    const takers = objects.filter(({ type }) => draws(type, by));
    return takers.length > 0 && (some || objects.every(({ type }) => type === 'audio' || draws(type, by)));
  });
  return isDrawn ? children : null;
}

/** What the row is for, in one sentence. */
export function rowHelp({ label, info, tableInfo, iconInfo }: RowWords, { count, types }: PropertyReading): string {
  if (count > 1) return text.inspector.selection.numberInfo(label);
  const ofKind: Partial<Record<ObjectType, string | undefined>> = { table: tableInfo, icon: iconInfo };
  return ofKind[types[0]!] ?? info ?? text.inspector.style.adjust(label);
}

function resetHelp({ count, inherits }: PropertyReading): string | undefined {
  if (count > 1) return text.inspector.selection.resetInfo;
  return inherits ? text.inspector.style.inheritedResetInfo : undefined;
}

export interface NumberRowProps extends RowProps {
  /** A number inside the property's record: `start` of `trim`. */
  readonly part?: string;
  readonly min?: number;
  readonly max?: number;
  readonly step?: number;
  /** Where it isn't that of the property. */
  readonly unit?: string;
  readonly slider?: boolean;
  readonly placeholder?: string;
  readonly warning?: string | undefined;
  /** What a slider or a dragged name covers, as the row shows it. */
  readonly span?: { readonly min: number; readonly max: number };
  /** An emptied field, and the reset button, give back the whole record and not just the part. */
  readonly resetsWhole?: boolean;
  /** Told as well of what is tried out, as records hold it. */
  readonly onPreview?: ((value: number | null) => void) | undefined;
  /** The record that a part is set in where an object has none. */
  readonly fresh?: Readonly<Record<string, unknown>>;
  /** What holds where nothing is set, when it follows from other values. */
  readonly otherwise?: number | undefined;
}

/** Unit, steps and range of the property stand in `row-units.ts`. */
export function SelectionNumberRow(props: NumberRowProps) {
  const { property, part, words, beside, icon, reason, slider, placeholder, warning, resetsWhole, fresh } = props;
  const reading = useProperty(property, { beside, part });
  const edits = useRowEdits(property, reading.ids);
  const unit = rowUnit(property, part);
  const bounds = { ...rowBounds(property, reading.types, part), ...given(props) };
  const span = props.span ?? unit.span;
  const givenBack = reading.fallback ?? (part === undefined ? props.otherwise : partOf(fresh, part));
  // A record that is set has all its numbers. Only those are given back that are others than before.
  const { value, mixed } = reading;
  const isOther = mixed || (value !== undefined && givenBack !== undefined && value !== givenBack);
  const authored = reading.authored && (part === undefined ? !reading.needed : resetsWhole === true || isOther);
  const change = (value: number): unknown => {
    const written = writtenNumber(value, unit);
    return part === undefined ? written : (shown: unknown) => withPart(shown ?? fresh, part, written);
  };
  const stepEach = (by: number) =>
    edits.update((shown) => {
      const from = shownNumber(partOf(shown, part) ?? givenBack, unit) ?? 0;
      const next = writtenNumber(nearestAllowed(millionths(from + by), bounds), unit);
      return part === undefined ? next : withPart(shown ?? fresh, part, next);
    });
  const reset = () => {
    if (reading.needed) return true;
    if (part === undefined || resetsWhole) return edits.reset();
    if (isGivenInParts(property)) return edits.reset(part);
    // The record is the object's own as a whole: only the number goes back.
    return edits.update((shown) => withPart(shown ?? fresh, part, givenBack));
  };
  return (
    <AnimatedPropertyRow
      property={part === undefined ? property : `${property}.${part}`}
      label={words.label}
      of={reading.control}
    >
      <NumberField
        label={words.label}
        ariaLabel={words.ariaLabel}
        info={rowHelp(words, reading)}
        infoKeys={words.rows}
        compact={icon}
        unit={props.unit ?? unit.unit}
        step={props.step ?? unit.step}
        digits={unit.digits}
        integer={unit.digits === 0}
        {...bounds}
        dragRange={span}
        span={span}
        value={shownNumber(value, unit)}
        mixed={mixed}
        defaultValue={shownNumber(givenBack, unit) ?? undefined}
        authored={authored}
        resetInfo={words.resetInfo ?? resetHelp(reading)}
        onReset={() => void reset()}
        slider={slider}
        placeholder={placeholder}
        warning={warning}
        reason={reason}
        onPreview={(value) => {
          edits.preview(value === null ? null : change(value));
          props.onPreview?.(value === null ? null : writtenNumber(value, unit));
        }}
        onCommit={(value) => (value === null ? reset() : edits.set(change(value)))}
        onStepEach={stepEach}
      />
    </AnimatedPropertyRow>
  );
}

const isGivenInParts = (property: ObjectProperty): boolean =>
  (PARTIAL_OVERRIDE_KEYS as readonly string[]).includes(OBJECT_PROPERTY_DESCRIPTORS[property].sourceKey);

const given = ({ min, max }: { readonly min?: number; readonly max?: number }) => ({
  ...(min !== undefined && { min }),
  ...(max !== undefined && { max }),
});

/** The record with one value inside it changed. */
export function withPart(record: unknown, part: string, value: unknown): unknown {
  const [key, ...rest] = part.split('.') as [string, ...string[]];
  const known = (record ?? {}) as Readonly<Record<string, unknown>>;
  return { ...known, [key]: rest.length === 0 ? value : withPart(known[key], rest.join('.'), value) };
}

export function SelectionCountRow({ property, words, beside, icon, reason, min = 1 }: NumberRowProps) {
  const reading = useProperty<number>(property, { beside });
  const edits = useRowEdits(property, reading.ids);
  const { max } = rowBounds(property, reading.types);
  const { value, mixed } = reading;
  const step = (by: number) => {
    if (mixed || value === undefined) return;
    const next = Math.min(Math.max(value + by, min), max ?? Infinity);
    if (next !== value) void edits.set(next);
  };
  return (
    <AnimatedPropertyRow property={property} label={words.label} of={reading.control}>
      <IntegerStepper
        label={words.label}
        info={rowHelp(words, reading)}
        compact={icon}
        min={min}
        max={max}
        value={value ?? null}
        mixed={mixed}
        reason={reason}
        onCommit={(count) => edits.set(count)}
        onStep={step}
      />
    </AnimatedPropertyRow>
  );
}

export interface ChoiceRowProps<Value extends string> extends RowProps {
  readonly options: readonly SelectOption<Value>[];
  /** Takes the place of writing the value; null stands for the default. */
  readonly onChoose?: (value: Value | null, edits: RowEdits) => CommitAnswer;
  /** Records hold numbers: `fontWeight`. */
  readonly numeric?: boolean;
  /** The property always has a value of its own, so no default is offered. */
  readonly always?: boolean;
}

/** A menu. One object names its default by what it is; several have "Use default". */
export function SelectionChoiceRow<Value extends string>(props: ChoiceRowProps<Value>) {
  const { property, words, beside, icon, reason, options, onChoose, numeric = false, always = false } = props;
  const reading = useProperty(property, { beside });
  const edits = useRowEdits(property, reading.ids);
  const { mixed, authored, fallback } = reading;
  const value = reading.value === undefined ? undefined : String(reading.value);
  const known = options.find((option) => option.value === value);
  const strange: readonly SelectOption[] = value !== undefined && !known ? [{ value, label: value }] : [];
  const offered = [...strange, ...options];
  const isDefault = !mixed && (!authored || value === String(fallback));
  const choose = (chosen: string) => {
    const next = chosen === DEFAULT_OPTION ? null : (chosen as Value);
    if (onChoose) void onChoose(next, edits);
    else void edits.set(next === null || !numeric ? next : Number(next));
  };
  return (
    <AnimatedPropertyRow property={property} label={words.label}>
      <SelectRow<string>
        label={words.label}
        info={rowHelp(words, reading)}
        infoKeys={words.rows}
        compact={icon && { icon }}
        reason={reason}
        mixed={mixed}
        value={always || !isDefault ? (value ?? DEFAULT_OPTION) : DEFAULT_OPTION}
        options={always ? offered : withDefault(offered, fallback, reading)}
        onChange={choose}
      />
    </AnimatedPropertyRow>
  );
}

/** One object names its default where it stands among the others. Several have a choice that gives each its own back. */
export function withDefault(
  options: readonly SelectOption[],
  fallback: unknown,
  { count }: PropertyReading,
): readonly SelectOption[] {
  const { words, style } = text.inspector;
  if (count > 1 || fallback === undefined) return [{ value: DEFAULT_OPTION, label: words.useDefault }, ...options];
  const value = String(fallback);
  const known = options.some((option) => option.value === value);
  return (known ? options : [{ value, label: value }, ...options]).map((option) =>
    option.value === value ? { ...option, value: DEFAULT_OPTION, note: style.inheritedChoice('').trim() } : option,
  );
}

export interface SegmentedRowProps<Value extends string> extends RowProps {
  readonly options: readonly SegmentOption<Value>[];
  readonly iconOnly?: boolean;
  /** The control alone, without its name. */
  readonly bare?: boolean;
  readonly onChoose?: (value: Value, edits: RowEdits) => CommitAnswer;
}

/** A few choices on one line. */
export function SegmentedPropertyRow<Value extends string>(props: SegmentedRowProps<Value>) {
  const { property, words, beside, reason, options, iconOnly, bare = false, onChoose } = props;
  const reading = useProperty<Value>(property, { beside });
  const edits = useRowEdits(property, reading.ids);
  const value = reading.mixed ? null : (reading.value ?? null);
  const choose = (next: Value) => void (onChoose ? onChoose(next, edits) : next !== value && edits.set(next));
  if (bare || onChoose) {
    const row = reason === undefined ? 'scene-property-row' : 'scene-property-row is-disabled';
    return (
      <AnimatedPropertyRow property={property} label={words.label}>
        <div
          className={bare ? undefined : row}
          data-info-title={words.label}
          data-info={rowHelp(words, reading)}
          data-info-reason={reason}
        >
          {!bare && <span>{words.label}</span>}
          <SegmentedControl
            radio
            label={words.label}
            iconOnly={iconOnly}
            // Choosing what is chosen already means something to whoever takes the choice.
            pressesChecked={onChoose !== undefined}
            options={options.map((option) => ({
              ...option,
              reason: option.reason ?? reason,
              active: option.value === value,
              disabled: option.disabled || reason !== undefined,
            }))}
            onSelect={choose}
          />
        </div>
      </AnimatedPropertyRow>
    );
  }
  return (
    <AnimatedPropertyRow property={property} label={words.label}>
      <RadioRow
        label={words.label}
        info={rowHelp(words, reading)}
        reason={reason}
        iconOnly={iconOnly}
        value={value}
        options={options}
        onChange={choose}
      />
    </AnimatedPropertyRow>
  );
}

export interface SwitchPropertyRowProps extends RowProps {
  /** A check box before its name, for two on one line. */
  readonly box?: boolean;
  /** What records hold for on and off, where that isn't true and false; `undefined` stands for no value. */
  readonly values?: readonly [on: unknown, off: unknown];
  /** Of a switch, and not of a check box. */
  readonly warning?: string | undefined;
  /** What goes with turning it off. */
  readonly alsoOff?: (slide: ResolvedSlide, objectIds: readonly string[]) => OperationRecord | null;
}

export function SelectionSwitchRow(props: SwitchPropertyRowProps) {
  const { property, words, beside, reason, warning, box = false, values = [true, false], alsoOff } = props;
  const reading = useProperty(property, { beside });
  const edits = useRowEdits(property, reading.ids);
  const Row = box ? CheckboxRow : SwitchRow;
  const change = (checked: boolean) => {
    const value = values[checked ? 0 : 1];
    // Where the layout has one, giving it back wouldn't turn it over.
    if (value === undefined && reading.fallback !== undefined) return edits.clear();
    const objects = reading.ids();
    return edits.set(value, checked || !alsoOff ? undefined : { also: (slide) => alsoOff(slide, objects) });
  };
  return (
    <AnimatedPropertyRow property={property} label={words.label}>
      <Row
        label={words.label}
        info={rowHelp(words, reading)}
        {...(!box && { warning })}
        infoKeys={words.rows}
        reason={reason}
        checked={reading.value === values[0]}
        mixed={reading.mixed}
        onChange={(checked) => void change(checked)}
      />
    </AnimatedPropertyRow>
  );
}
