/**
 * What every control takes: one page to read for whoever writes a screen. The components stand in `controls/`,
 * `fields/` and `dialogs/`, under the names that these types begin with. Those of colours have a page of their own,
 * `color/color-props.ts`.
 *
 * Some habits hold for all of them. `info` is a sentence of help, shown at the foot of the column; `infoKeys` are rows
 * of keys and gestures below it. `reason` says why a control can't be used. `authored` marks a label as the author's
 * own words.
 */
import type { NumberRange } from '@velmora/core/base/numbers/rounding';
import type { InfoRow } from '@velmora/core/interface/text/entry-shapes';
import type { IconNode } from 'lucide';
import type { ComponentPropsWithoutRef, CSSProperties, ReactNode, Ref } from 'react';
import type { EditorSessionChange } from './editor-sessions.ts';

/** Props that may be left out, or given as `undefined`, which says the same. */
export type Optional<Props> = { readonly [Name in keyof Props]?: Props[Name] | undefined };

/** What else stands on the element itself. */
type Attributes<Tag extends 'button' | 'input' | 'select' | 'textarea', Own extends string> = Optional<
  Omit<ComponentPropsWithoutRef<Tag>, Own>
> & { readonly [Name in `data-${string}`]?: string | undefined };

/** False refuses the value. A promise keeps it shown until it settles; then the field shows the presentation's. */
export type CommitAnswer = boolean | Promise<unknown>;

// ——— Buttons

export type IconButtonProps = {
  readonly label: string;
  readonly icon: IconNode;
} & Optional<{
  /** Set for buttons that stay pressed in: tells assistive technology so. */
  pressed: boolean;
  /** Looks pressed in, without being a switch. */
  on: boolean;
  disabled: boolean;
  info: string;
  infoTitle: string;
  bordered: boolean;
  className: string;
}> &
  Attributes<'button', 'disabled' | 'className' | 'children'>;

/** Starts something that goes on, and stops it. */
export type RunningButtonProps = {
  readonly label: string;
  readonly running: boolean;
  readonly onStop: () => void;
} & Optional<{
  /** Stands behind the label, quieter. */
  detail: string;
  info: string;
  stopInfo: string;
}> &
  Attributes<'button', 'children'>;

// ——— Menus

export interface MenuItem {
  readonly type?: 'item' | undefined;
  readonly id: string;
  readonly label: string;
  readonly enabled?: boolean | undefined;
  readonly checked?: boolean | undefined;
  readonly authored?: boolean | undefined;
  /** The keys that do the same. They are only shown. */
  readonly accelerator?: string | undefined;
  readonly submenu?: readonly MenuEntryItem[] | undefined;
}
export interface MenuSeparator {
  readonly type: 'separator';
}
export type MenuEntryItem = MenuItem | MenuSeparator;

export interface MenuSection {
  readonly title?: string | undefined;
  readonly items: readonly MenuEntryItem[];
}

export type MenuButtonProps = {
  readonly label: string;
  readonly onChoose: (id: string) => void;
} & Optional<{
  ariaLabel: string;
  className: string;
  icon: IconNode;
  iconOnly: boolean;
  /** Stands behind the label, quieter. */
  mark: ReactNode;
  authored: boolean;
  items: readonly MenuEntryItem[];
  sections: readonly MenuSection[];
  /** Gives the items when the menu opens. */
  loadItems: () => readonly MenuEntryItem[] | Promise<readonly MenuEntryItem[]>;
  /** The same in sections, for a menu that tells what is pointed at. */
  loadSections: () => readonly MenuSection[];
  disabled: boolean;
  info: string;
  infoTitle: string;
  infoKeys: readonly InfoRow[];
  reason: string;
  /** Told of the item under the pointer, and `null` when there is none. */
  onPreview: (id: string | null) => void;
}>;

/** A row whose control is a menu button. */
export type MenuRowProps = Omit<MenuButtonProps, 'label'> & {
  readonly label: string;
  /** What the closed button shows. */
  readonly shown: string;
} & Optional<{ compact: { readonly icon?: IconNode | undefined }; wordsKept: boolean }>;

// ——— One of several, several at once

export type SegmentOption<Value extends string = string> = {
  readonly value: Value;
  readonly label: string;
} & Optional<{
  icon: IconNode;
  info: string;
  infoKeys: readonly InfoRow[];
  reason: string;
  authored: boolean;
  active: boolean;
  disabled: boolean;
}>;

export type SegmentedControlProps<Value extends string = string> = {
  readonly label: string;
  readonly options: readonly SegmentOption<Value>[];
  readonly onSelect: (value: Value) => void;
} & Optional<{
  /** Exactly one is chosen. Otherwise each button is pressed in for itself. */
  radio: boolean;
  iconOnly: boolean;
  /** Arrow keys also press the part that is chosen already. */
  pressesChecked: boolean;
  warned: boolean;
}>;

/** Buttons on one line, each pressed in for itself. */
export type ToggleGroupProps = { readonly label: string; readonly children: ReactNode };

export interface Tab<Id extends string = string> {
  readonly id: Id;
  readonly label: string;
  readonly info?: string | undefined;
  readonly icon?: IconNode | undefined;
}
export type TabsProps<Id extends string = string> = {
  /** Names the panel: its element has the id `<id>-panel`. */
  readonly id: string;
  readonly label: string;
  readonly tabs: readonly Tab<Id>[];
  readonly shown: Id;
  /** False leaves the keyboard where it is. */
  readonly onShow: (id: Id) => unknown;
} & Optional<{
  iconOnly: boolean;
  /** They stand below each other, beside the panel. */
  vertical: boolean;
}>;

// ——— Sections and rows

export interface SectionSwitch {
  readonly info: string;
  readonly reason?: string | undefined;
  readonly checked: boolean;
  /** Some of what it is for is on. */
  readonly mixed?: boolean;
  readonly onChange: (checked: boolean) => void;
}

export type InspectorSectionProps = { readonly title: string; readonly children: ReactNode } & Optional<{
  /** Asked before the section opens or closes; false keeps it as it is. */
  onPrepare: () => boolean;
  sub: boolean;
  /** A new value that isn't null opens the section. */
  reveal: unknown;
  toggle: SectionSwitch;
}>;

export type SectionMoreProps = { readonly title: string; readonly children: ReactNode } & Optional<{
  label: string;
  info: string;
  onPrepare: () => boolean;
}>;

export type InspectorTitleProps = { readonly children: ReactNode } & Optional<{
  sub: boolean;
  /** The author's name for what the title is about. */
  name: string;
  className: string;
  ref: Ref<HTMLHeadingElement>;
  actions: ReactNode;
}>;

export type CheckboxRowProps = { readonly checked: boolean; readonly onChange: (checked: boolean) => void } & Optional<{
  label: ReactNode;
  mixed: boolean;
  disabled: boolean;
  info: string;
  infoTitle: string;
  infoKeys: readonly InfoRow[];
  ariaLabel: string;
  reason: string;
  tabIndex: number;
  className: string;
  style: CSSProperties;
}>;

/** A name on the left, a switch on the right. */
export type SwitchRowProps = Omit<CheckboxRowProps, 'label'> & { readonly label: string } & Optional<{
    warning: string;
  }>;

export type RadioRowProps<Value extends string = string> = {
  readonly label: string;
  readonly value: Value | null;
  readonly options: readonly SegmentOption<Value>[];
  readonly onChange: (value: Value) => void;
} & Optional<{
  info: string;
  infoKeys: readonly InfoRow[];
  warning: string;
  reason: string;
  disabled: boolean;
  iconOnly: boolean;
}>;

export type SelectOption<Value extends string = string> = {
  readonly value: Value;
  readonly label: string;
} & Optional<{
  disabled: boolean;
  authored: boolean;
  invalid: boolean;
  reason: string;
  /** Stands behind the label in the open list. */
  note: string;
  /** A line stands before it. */
  separated: boolean;
}>;

export type SelectRowProps<Value extends string = string> = {
  readonly label: string;
  readonly value: Value;
  readonly options: readonly SelectOption<Value>[];
  readonly onChange: (value: Value) => void;
} & Optional<{
  id: string;
  ariaLabel: string;
  infoTitle: string;
  info: string;
  infoKeys: readonly InfoRow[];
  reason: string;
  warning: string;
  /** The selection holds several values; a text stands for "Mixed". */
  mixed: boolean | string;
  /** Shown when the value has no option of its own. */
  unnamed: string;
  disabled: boolean;
  invalid: boolean;
  /** Without a label, for two controls side by side. */
  compact: { readonly icon?: IconNode | undefined };
  labelIcon: IconNode;
  /** The text editor keeps its selection while the control is used. */
  wordsKept: boolean;
  tabIndex: number;
}>;

/** A text that is written when its author is done with it. */
export type TextRowProps = {
  readonly label: string;
  readonly value: string;
  readonly onCommit: (text: string) => CommitAnswer;
} & Optional<{
  /** The text as it may be kept. */
  clean: (typed: string) => string;
  /** Several lines, below the name. */
  lines: boolean;
  placeholder: string;
  info: string;
  warning: string;
  reason: string;
  disabled: boolean;
  ref: Ref<HTMLInputElement & HTMLTextAreaElement>;
}>;

export type DateRowProps = {
  readonly label: string;
  /** As `2026-01-31`, or empty. */
  readonly value: string;
  readonly onCommit: (value: string) => CommitAnswer;
} & Optional<{ info: string; reason: string; disabled: boolean; onReset: () => void; resetInfo: string }>;

// ——— Fields

export type TextFieldProps = {
  readonly value: string;
  readonly onChange: (text: string) => void;
} & Optional<{
  invalid: boolean;
  type: 'text' | 'search' | 'password' | 'email' | 'url';
  glyph: IconNode;
  authored: boolean;
  ref: Ref<HTMLInputElement>;
}> &
  Attributes<'input', 'value' | 'onChange' | 'type'>;

export type SelectFieldProps = {
  readonly value: string;
  readonly onChange: (value: string) => void;
  readonly children: ReactNode;
} & Optional<{ mixed: boolean | string; unnamed: string; invalid: boolean }> &
  Attributes<'select', 'value' | 'onChange' | 'children'>;

export type TextAreaProps = {
  readonly value: string;
  readonly onChange: (text: string) => void;
} & Optional<{ invalid: boolean; ref: Ref<HTMLTextAreaElement> }> &
  Attributes<'textarea', 'value' | 'onChange'>;

export type SearchFieldProps = {
  readonly form: 'field' | 'palette';
  readonly value: string;
  readonly onChange: (text: string) => void;
  readonly label: string;
} & Optional<{ info: string; infoTitle: string; ref: Ref<HTMLInputElement> }> &
  Attributes<'input', 'form' | 'value' | 'onChange' | 'type'>;

/** A name that is typed where it stands. Return keeps it, Escape leaves it. */
export type NameFieldProps = {
  readonly value: string;
  readonly label: string;
  readonly onChange: (text: string) => void;
  readonly onKeep: () => void;
  readonly onLeave: () => void;
} & Optional<{
  ref: Ref<HTMLInputElement>;
  onBlur: () => void;
  onFocus: () => void;
  form: 'row' | 'title';
  refusal: string | null;
  busy: boolean;
  readOnly: boolean;
  disabled: boolean;
  info: string;
  infoTitle: string;
}>;

/** Says why something failed. */
export type FailureWords = (error: unknown) => string;

interface NumberParts {
  ariaLabel: string;
  infoTitle: string;
  info: string;
  infoKeys: readonly InfoRow[];
  reason: string;
  disabled: boolean;
  /** Such as "%", "°" or "×". */
  unit: string;
  /** How many decimals are shown. */
  digits: number;
  min: number;
  max: number;
  step: number;
  /** What dragging the name covers, where the allowed range is too wide for it. */
  dragRange: NumberRange;
  integer: boolean;
  placeholder: string;
  /** Shown in grey while there is no value, and taken when the field is emptied. */
  defaultValue: number;
  /** The name is an icon or a letter, for two fields side by side. */
  compact: IconNode | string;
  onPreview: (value: number | null) => void;
  onEditorSessionChange: EditorSessionChange;
}

/** A number that takes the nearest allowed value. `onCommit` gets `null` when the value is given back. */
export type NumberFieldProps = {
  readonly label: string;
  readonly value: number | null;
  readonly onCommit: (value: number | null) => CommitAnswer;
} & Optional<
  NumberParts & {
    /** The selection holds several values. */
    mixed: boolean;
    /** An arrow key in a mixed field: each of the values goes up by that much. */
    onStepEach: (by: number) => CommitAnswer;
    /** There is a value, but it can't be told. */
    unknown: boolean;
    /** The value is being worked out. */
    pending: boolean;
    /** The value is set here, not inherited, so it can be reset. */
    authored: boolean;
    /** What the reset button commits; the default value when absent. `null` gives the value back. */
    resetValue: number | null;
    /** Runs in place of committing `resetValue`. */
    onReset: () => void;
    resetInfo: string;
    warning: string;
    /** A slider beside the field; `waiting` keeps its room until it can be used. */
    slider: boolean | 'waiting';
    /** The range of the slider, where it isn't the allowed one. */
    span: NumberRange;
    sliderMax: number;
    /** How a screen reader says the value of the slider, where the number alone says too little. */
    spoken: (value: number) => string;
    /** The only values that are allowed. */
    values: readonly number[];
  }
>;

/** A number that refuses what isn't allowed. */
export type IntegerFieldProps = {
  readonly label: string;
  readonly value: number | null;
  readonly onCommit: (value: number | null) => CommitAnswer;
} & Optional<
  NumberParts & {
    /** The field alone, without a row around it. */
    bare: boolean;
    labelIcon: IconNode;
    /** An emptied field commits `null`. */
    allowEmpty: boolean;
  }
>;

export type IntegerStepperProps = {
  readonly label: string;
  readonly value: number | null;
  readonly onCommit: (value: number) => CommitAnswer;
  readonly onStep: (by: 1 | -1) => void;
} & Optional<{
  min: number;
  max: number;
  mixed: boolean;
  disabled: boolean;
  reason: string;
  info: string;
  addLabel: string;
  removeLabel: string;
  addInfo: string;
  removeInfo: string;
  placeholder: string;
  defaultValue: number;
  /** Set where the field may be empty. */
  onClear: () => CommitAnswer;
  onEditorSessionChange: EditorSessionChange;
  compact: IconNode;
}>;

// ——— Dialogs and small things

export type DialogActionsProps = Optional<{
  /** Stands at the start, such as a check box or a quiet button. */
  leading: ReactNode;
  hint: ReactNode;
  status: ReactNode;
  className: string;
  /** The buttons. */
  children: ReactNode;
}>;

export type PopoverFooterProps = Optional<{ leading: ReactNode; trailing: ReactNode }>;

export type InfoViewFooterProps = { readonly open: boolean; readonly onToggle: () => void } & Optional<{
  /** Closed, it lies over the list above it instead of taking a line. */
  floating: boolean;
  tabIndex: number;
}>;

export type MessageTextProps = { readonly message: string };

export type RefusalProps = MessageTextProps & Optional<{ className: string; id: string; role: 'alert' | 'status' }>;

/** A name that keeps its start and its end where it doesn't fit. */
export type MiddleCutNameProps = { readonly name: string } & Optional<{ className: string }>;

export type SpinnerProps = Optional<{ label: string }>;
