/** What the controls of colours, fills and gradients take. */
import type {
  ColorText,
  Fill,
  Gradient,
  LinearGradient,
  RadialGradient,
} from '@velmora/core/objects/records/property-values';
import type { ColorRoles } from '@velmora/core/scene/node-types';
import type { ReactNode } from 'react';
import type { CommitAnswer, Optional } from '../control-props.ts';
import type { EditorSessionChange } from '../editor-sessions.ts';

/** What a colour button shows and answers. */
export type ColorChoice =
  | { readonly type: 'role'; readonly role: string }
  | { readonly type: 'hex'; readonly hex: string }
  | { readonly type: 'special'; readonly id: string }
  | { readonly type: 'mixed' };

/** A choice that is no colour, such as "None" or "Default", with the colour that it looks like. */
export interface SpecialColor {
  readonly id: string;
  readonly label: string;
  readonly paint?: string | null | undefined;
}

interface ColorParts {
  /** The names of the scheme's colours, and what each looks like. */
  readonly roles: readonly string[];
  readonly colorValues: ColorRoles;
}

export type ColorButtonProps = ColorParts & {
  readonly label: string;
  readonly value: ColorChoice;
  readonly onCommit: (choice: ColorChoice) => void;
} & Optional<{
    authoredLabel: string;
    info: string;
    specials: readonly SpecialColor[];
    /** What the roles are called together, and what choosing a colour of one's own does. */
    library: { readonly label: string; readonly info: string; readonly note?: string | undefined };
    defaultRole: string | null;
    /** The colour can't be transparent. */
    opaque: boolean;
    disabled: boolean;
    reason: string;
    onPreview: (choice: ColorChoice | null) => void;
    /** The picker is gone, and the keyboard may go elsewhere than back to the button. */
    onClosed: () => void;
    onEditorSessionChange: EditorSessionChange;
  }>;

export type ColorRowProps = ColorParts & {
  readonly label: string;
  /** A role, a hex colour, or empty for the default. */
  readonly value: ColorText;
  readonly onCommit: (color: ColorText) => void;
} & Optional<{
    authored: boolean;
    ariaLabel: string;
    defaultValue: ColorText;
    defaultOpacity: number;
    defaultPaint: string;
    defaultLabel: string;
    onPreview: (color: ColorText | null) => void;
    onEditorSessionChange: EditorSessionChange;
    info: string;
    reason: string;
    mixed: boolean;
    allowDefault: boolean;
    opaque: boolean;
    disabled: boolean;
  }>;

/** Makes the new fill of the one that stands when the change is applied; `undefined` changes nothing. */
export type FillUpdater<From = Fill | null, To = Fill> = (fill: From) => To | undefined;

/** The objects whose gradient is edited, each with the line that it has of its own. */
export interface GradientTargets {
  readonly shown: readonly { readonly id: string; readonly line?: LinearGradient['line'] | undefined }[];
}

interface GradientParts {
  targets: GradientTargets;
  /** Whether the gradient's line is shown on the canvas, and a switch for it. */
  onCanvas: { readonly shown: boolean; readonly onChange: (shown: boolean) => void };
  /** Asked before the form of the control changes; false keeps it. */
  onPrepare: () => boolean;
  onPreview: (fill: Fill | null, byTarget?: ReadonlyMap<string, Fill>) => void;
  onEditorSessionChange: EditorSessionChange;
}

export type FillPropertyProps = ColorParts & {
  /** `null` where the object has none of its own. */
  readonly fill: Fill | null;
  readonly defaultColor: ColorText;
  /** `null` gives the object's own fill back. */
  readonly onCommit: (change: FillUpdater | null) => void;
} & Optional<
    GradientParts & { info: string; emptyLabel: string; allowClear: boolean; allowNone: boolean; mixed: boolean }
  >;

export type SolidFillRowProps = ColorParts & {
  readonly fill: Fill | null;
  readonly color: ColorText;
  readonly onCommit: (fill: Exclude<Fill, Gradient> | null) => void;
} & Optional<{
    info: string;
    emptyLabel: string;
    /** What stands there without a fill of its own; `color` when absent. */
    emptyColor: ColorText;
    allowClear: boolean;
    allowNone: boolean;
    mixed: boolean;
    onPreview: (fill: Fill | null) => void;
    onEditorSessionChange: EditorSessionChange;
  }>;

export type TextFillPropertyProps = ColorParts & {
  readonly color: ColorText;
  readonly fill: Gradient | null;
  readonly onColor: (color: ColorText) => void;
  /** Gets what stands when the change is applied, and gives a gradient, or the colour that takes its place. */
  readonly onFill: (change: FillUpdater<Gradient | null, Gradient | ColorText>) => void;
} & Optional<
    Omit<GradientParts, 'onPreview'> & {
      defaultColor: ColorText;
      info: string;
      onPreviewColor: (color: ColorText | null) => void;
      onPreviewFill: GradientParts['onPreview'];
      /** Put around the colour form and around the gradient form. */
      colorKey: (form: ReactNode) => ReactNode;
      fillKey: (form: ReactNode) => ReactNode;
      label: string;
      modeLabel: string;
      modeInfo: string;
      /** Stands in place of the colour row. */
      colorControl: ReactNode;
      mixed: { readonly fill?: boolean | undefined; readonly color?: boolean | undefined };
    }
  >;

export type GradientFillProps = ColorParts & {
  readonly fill: Gradient;
  readonly onCommit: (change: FillUpdater<Gradient, Gradient>) => void;
} & Optional<GradientParts>;

export type GradientCenterFieldsProps = {
  readonly fill: RadialGradient;
  readonly onCommit: (change: FillUpdater<Gradient, Gradient>) => CommitAnswer;
} & Optional<{ onPreview: (fill: Gradient | null) => void; onEditorSessionChange: EditorSessionChange }>;
