/** The fill of an object and of its words: one colour or a gradient. */
import type { ReactNode } from 'react';
import { text } from '@velmora/core/interface/text/current-text';
import type { ColorText, Fill, Gradient, LinearGradient } from '@velmora/core/objects/records/property-values';
import { SegmentedControl } from '../controls/segmented-control.tsx';
import { CLEAR_OPTION, NONE_OPTION } from '../fields/select-field.tsx';
import { ColorButton } from './color-button.tsx';
import { chosenColor, colorChoice, paintOf } from './color-choice.ts';
import type {
  ColorChoice,
  FillPropertyProps,
  SolidFillRowProps,
  SpecialColor,
  TextFillPropertyProps,
} from './color-props.ts';
import { ColorRow } from './color-row.tsx';
import { GradientFill } from './gradient-editor.tsx';

type Mode = 'solid' | 'gradient';

/**
 * Shows the solid row or the gradient editor, as the fill itself demands; the mode isn't stored
 * anywhere here. Changes go out as functions of the current fill, so they apply to what is stored
 * at that time, not to what was last drawn. A change of stops gives undefined when the fill has
 * meanwhile stopped being a gradient.
 */
export function FillProperty(props: FillPropertyProps) {
  const { fill, roles, colorValues, defaultColor, mixed = false, onCommit, onPrepare, onPreview } = props;
  // With mixed fills the editor stays away even if `fill` is a gradient, since its stops wouldn't
  // hold for all.
  const gradient = !mixed && fill && isGradient(fill) ? fill : null;
  // `null` equals neither mode, so both segments can be chosen while the fills are mixed.
  const mode = mixed ? null : gradient ? 'gradient' : 'solid';
  // Without a solid fill, be it missing, none or a gradient, the default colour stands in for the
  // row and for a new gradient.
  const solid = fill?.type === 'solid' ? fill.color : defaultColor;
  const choose = (next: Mode) => {
    // Choosing the mode that is already on stops before `onPrepare` is asked. Only an explicit
    // false calls the change off; an owner without `onPrepare` doesn't hinder it.
    if (next === mode || onPrepare?.() === false) return;
    if (next === 'solid') {
      // A gradient from red to blue becomes plain red. Whatever isn't a gradient gets the default
      // colour.
      onCommit((current) => ({
        type: 'solid',
        color: (current && isGradient(current) ? current.stops[0]?.color : undefined) ?? defaultColor,
      }));
    } else {
      onCommit(() => gradientFrom(solid));
    }
  };
  return (
    <div className="scene-fill-property">
      <ModeRow
        label={text.fill.fill}
        title={text.fill.mode.label}
        info={text.fill.mode.info}
        mode={mode}
        onChoose={choose}
      />
      {gradient ? (
        <GradientFill
          fill={gradient}
          roles={roles}
          colorValues={colorValues}
          targets={props.targets}
          onCanvas={props.onCanvas}
          onPrepare={onPrepare}
          onPreview={onPreview}
          onEditorSessionChange={props.onEditorSessionChange}
          onCommit={(change) => onCommit((current) => (current && isGradient(current) ? change(current) : undefined))}
        />
      ) : (
        <SolidFillRow
          info={props.info}
          fill={fill}
          color={solid}
          emptyColor={defaultColor}
          roles={roles}
          colorValues={colorValues}
          emptyLabel={props.emptyLabel}
          allowClear={props.allowClear}
          allowNone={props.allowNone || fill?.type === 'none'}
          mixed={mixed}
          onPreview={onPreview && ((next) => onPreview(next))}
          onEditorSessionChange={props.onEditorSessionChange}
          onCommit={(next) => onCommit(next && (() => next))}
        />
      )}
    </div>
  );
}

function ModeRow(props: {
  readonly label: string;
  readonly title: string;
  readonly info: string;
  /**
   * `null` marks neither segment.
   */
  readonly mode: Mode | null;
  readonly onChoose: (mode: Mode) => void;
}) {
  const { label, title, info, mode, onChoose } = props;
  const words = text.fill.mode;
  return (
    <div className="scene-property-row scene-fill-mode" data-info-title={title} data-info={info}>
      <span>{label}</span>
      <div className="scene-fill-mode-controls">
        <SegmentedControl
          radio
          label={title}
          options={[
            { value: 'solid', label: words.solid, info: words.solidInfo, active: mode === 'solid' },
            { value: 'gradient', label: words.gradient, info: words.gradientInfo, active: mode === 'gradient' },
          ]}
          onSelect={onChoose}
        />
      </div>
    </div>
  );
}

/**
 * Translates between a fill and a choice of the colour button. No fill and the fill `none` have no
 * colour, so they travel as special choices with ids of their own.
 */
function SolidFillRow(props: SolidFillRowProps) {
  const { fill, color, emptyColor = color, roles, colorValues, emptyLabel, mixed = false, onCommit, onPreview } = props;
  // Offered only as far as the owner allows. Clearing is painted with the colour that shows once
  // the fill is gone.
  const specials: readonly SpecialColor[] = [
    ...(props.allowNone ? [{ id: NONE_OPTION, label: text.fill.none, paint: null }] : []),
    ...(props.allowClear
      ? [{ id: CLEAR_OPTION, label: emptyLabel ?? text.fill.noOverride, paint: paintOf(emptyColor, colorValues) }]
      : []),
  ];
  // The order decides. Mixed comes before everything else, and a missing fill reads as cleared
  // only where clearing is offered; elsewhere the row shows `color`, which FillProperty has set to
  // the default.
  const value: ColorChoice = mixed
    ? { type: 'mixed' }
    : !fill && props.allowClear
      ? { type: 'special', id: CLEAR_OPTION }
      : fill?.type === 'none'
        ? { type: 'special', id: NONE_OPTION }
        : colorChoice(color);
  // `null` is the answer for clearing. FillProperty hands it on as it is, while it wraps a real
  // fill in a function.
  const solidOf = (choice: ColorChoice): Exclude<Fill, Gradient> | null => {
    const chosen = chosenColor(choice);
    if (chosen !== undefined) return { type: 'solid', color: chosen };
    return choice.type === 'special' && choice.id === NONE_OPTION ? { type: 'none' } : null;
  };
  return (
    <div className="scene-property-row scene-fill-color">
      <span>{text.fill.colorLabel}</span>
      <ColorButton
        label={text.fill.fill}
        info={props.info ?? text.fill.colorControls.info}
        value={value}
        roles={roles}
        colorValues={colorValues}
        specials={specials}
        onPreview={onPreview && ((choice) => onPreview(choice && solidOf(choice)))}
        onCommit={(choice) => onCommit(solidOf(choice))}
        onEditorSessionChange={props.onEditorSessionChange}
      />
    </div>
  );
}

/**
 * Like FillProperty, but for words, whose gradient and colour arrive and are written apart:
 * `onFill` for the one, `onColor` for the other. A fill that is present counts as a gradient, and
 * without one the colour row shows.
 */
export function TextFillProperty(props: TextFillPropertyProps) {
  const { color, defaultColor, fill, roles, colorValues, mixed = {}, onFill, onColor, onPrepare } = props;
  const words = text.fill.text;
  const mode = mixed.fill ? null : fill ? 'gradient' : 'solid';
  // A new gradient starts from the words' own colour, else from the default, else from the role
  // `text`. An empty colour is passed over like a missing one.
  const choose = (next: Mode) => {
    if (next === mode || onPrepare?.() === false) return;
    // Going back to one colour also runs through `onFill`, whose function then returns a colour
    // text, that of the first stop, in place of a gradient.
    if (next === 'solid') onFill((current) => current?.stops[0]?.color);
    else onFill(() => gradientFrom(color || defaultColor || 'text'));
  };
  const modeRow = (
    <ModeRow
      label={props.modeLabel ?? words.mode}
      title={props.modeLabel ?? words.mode}
      info={props.modeInfo ?? words.modeInfo}
      mode={mode}
      onChoose={choose}
    />
  );
  // Lets the owner put something round the form. Without a wrapper, or when it returns null or
  // undefined, the form stands by itself.
  const wrapped = (form: ReactNode, wrapper: ((form: ReactNode) => ReactNode) | undefined) => wrapper?.(form) ?? form;
  // Holds for mixed fills too: the editor shows `fill`, while the mode row marks neither segment.
  if (fill) {
    const form = (
      <div className="scene-fill-property">
        {modeRow}
        <GradientFill
          fill={fill}
          roles={roles}
          colorValues={colorValues}
          targets={props.targets}
          onCanvas={props.onCanvas}
          onPrepare={onPrepare}
          onPreview={props.onPreviewFill}
          onEditorSessionChange={props.onEditorSessionChange}
          onCommit={(change) => onFill((current) => (current ? change(current) : undefined))}
        />
      </div>
    );
    return wrapped(form, props.fillKey);
  }
  const form = (
    <div className="scene-fill-property">
      {modeRow}
      {props.colorControl ?? (
        <ColorRow
          label={props.label ?? words.color}
          info={props.info}
          value={color}
          roles={roles}
          colorValues={colorValues}
          mixed={mixed.color}
          defaultValue={defaultColor}
          allowDefault={defaultColor === undefined}
          onCommit={onColor}
          onPreview={props.onPreviewColor}
          onEditorSessionChange={props.onEditorSessionChange}
        />
      )}
    </div>
  );
  // A control that the owner brings along replaces the row and isn't wrapped by `colorKey`.
  return props.colorControl ? form : wrapped(form, props.colorKey);
}

/** From the colour that stood there to the scheme's accent, so that the gradient shows at once. */
function gradientFrom(color: ColorText): LinearGradient {
  // The two ends have to differ: `accent` runs to `text`, any other colour to `accent`.
  const second = color === 'accent' ? 'text' : 'accent';
  return { type: 'linear', angle: 90, stops: [{ color }, { color: second }] };
}

/**
 * Tells apart the fills that have stops, so that `solid` and `none` never reach code that reads
 * them.
 */
const isGradient = (fill: Fill): fill is Gradient => fill.type === 'linear' || fill.type === 'radial';
