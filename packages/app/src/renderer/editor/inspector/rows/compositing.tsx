/** How an object mixes with what lies below it. */
import { text } from '@velmora/core/interface/text/current-text';
import { DEFAULT_WIPE, objectBlurLimit, PASS_THROUGH } from '@velmora/core/objects/catalogue/common';
import { useRowWarning } from '../frame/issues.ts';
import { useRowFact } from '../moment/row-facts.ts';
import { useProperty } from './row-edits.ts';
import { SelectionChoiceRow, SelectionNumberRow, SelectionSwitchRow } from './selection-rows.tsx';

export function OpacityRow() {
  return <SelectionNumberRow property="opacity" words={text.inspector.style.rows.opacity} slider />;
}

export function BlurRow() {
  // The upper end of the slider is worked out from the size in the current style, so it can move
  // when the object is resized.
  const most = useRowFact(({ style }) => objectBlurLimit(style.size));
  const { blur } = text.inspector.appearance;
  return <SelectionNumberRow property="blur" words={blur} max={most} slider warning={useRowWarning('blur')} />;
}

/**
 * The three rows edit parts of one 'wipe' value, not three properties. They share DEFAULT_WIPE as
 * the fresh value, so whichever is touched first starts from the same whole. Just the progress row
 * carries resetsWhole.
 */
export function WipeRows() {
  const { wipe, wipeAngle, wipeFeather } = text.inspector.appearance;
  return (
    <>
      <SelectionNumberRow property="wipe" part="progress" words={wipe} fresh={DEFAULT_WIPE} resetsWhole slider />
      <SelectionNumberRow property="wipe" part="angle" words={wipeAngle} fresh={DEFAULT_WIPE} />
      <SelectionNumberRow property="wipe" part="feather" words={wipeFeather} fresh={DEFAULT_WIPE} />
    </>
  );
}

/**
 * Offers pass-through, and the help that goes with it, when the whole selection consists of
 * groups. For the types 'group' and 'image' the test fails, so the list holds the ordinary modes
 * alone.
 */
export function BlendModeRow() {
  const { types } = useProperty('blendMode');
  const { blend } = text.inspector.appearance;
  const isGroup = types.every((type) => type === 'group');
  // The order of the entries in the text object is the order of the menu; pass-through is put
  // before them.
  const modes = Object.entries(blend.modes).map(([value, label]) => ({ value, label }));
  return (
    <SelectionChoiceRow
      property="blendMode"
      words={{
        label: blend.label,
        info: isGroup ? blend.groupInfo : blend.info,
        rows: isGroup ? blend.groupRows : blend.rows,
      }}
      options={isGroup ? [{ value: PASS_THROUGH, label: blend.passThrough }, ...modes] : modes}
      always
    />
  );
}

export function MaskSwitchRow() {
  const { useAsMask: words } = text.inspector.style;
  return <SelectionSwitchRow property="useAsMask" words={words} />;
}
