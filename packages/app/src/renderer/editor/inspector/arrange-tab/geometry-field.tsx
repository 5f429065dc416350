/** One number of where the selected objects are, how large they are or how they are turned. */
import { millionths } from '@velmora/core/base/numbers/rounding';
import { text } from '@velmora/core/interface/text/current-text';
import { coordinate } from '@velmora/core/objects/catalogue/number-domains';
import { FLAT_SCALE_VALUE } from '@velmora/core/objects/catalogue/spatial-values';
import type { SlideObject } from '@velmora/core/scene/resolution-types';
import type { IconNode } from 'lucide';
import { nearestAllowed } from '../../../kit/fields/number-scrub.ts';
import { numberText } from '../../../kit/fields/number-text.ts';
import { NumberField } from '../../../kit/fields/number-field.tsx';
import { fromPercent, toPercent } from '../../../kit/fields/percent.ts';
import { AnimatedPropertyRow } from '../../controls/animated-row.tsx';
import { useInspector } from '../frame/context.ts';
import { useRowFact, useRowFactsNow } from '../moment/row-facts.ts';
import { useFollowedNumber } from './followed-number.ts';
import { AXIS_ICONS } from './axis-icons.ts';
import { type PositionParameter, positionUpdates, positionValue } from './position-model.ts';

/**
 * Shows one number of the selected objects and writes it back to them, as a preview, a commit or a
 * step. fieldForm gives the label, unit and limits of a parameter; positionValue reads the number
 * from each object, and positionUpdates turns a new one into changes. Percent fields convert at
 * this border, so the objects keep factors while the field shows percent. While objects move on
 * the canvas, useFollowedNumber writes their numbers into the input without drawing the row anew.
 */
interface FieldForm {
  readonly label: string;
  readonly info: string;
  /** Or the letter that the language has for it. */
  readonly icon?: IconNode | string;
  readonly unit: 'px' | '°' | '%';
  readonly min?: number;
  readonly max?: number;
  /**
   * The range for dragging. It is apart from min and max, which limit the number itself: an angle
   * has a span of -180 to 180 but no limits.
   */
  readonly span?: { readonly min: number; readonly max: number };
}

function fieldForm(parameter: PositionParameter): FieldForm {
  const { x, y, edgeInfo, width, height, sizeInfo, startX, startY, endX, endY, endInfo, angle, scale } =
    text.inspector.geometry;
  // Both bases are spread first, so an entry can override them: a width or height has a min of 1
  // in place of the smallest coordinate.
  const place = { unit: 'px', min: coordinate.minimum!, max: coordinate.maximum! } as const;
  const factor = { unit: '%', min: 0, max: toPercent(FLAT_SCALE_VALUE.maximum), span: { min: 0, max: 200 } } as const;
  // The Record type asks for an entry for every PositionParameter, so a parameter added without a
  // form fails to compile.
  const forms: Readonly<Record<PositionParameter, FieldForm>> = {
    'frame.x': { ...place, label: x, info: edgeInfo.x, icon: AXIS_ICONS.x },
    'frame.y': { ...place, label: y, info: edgeInfo.y, icon: AXIS_ICONS.y },
    'frame.width': { ...place, min: 1, label: width, info: sizeInfo.width, icon: width },
    'frame.height': { ...place, min: 1, label: height, info: sizeInfo.height, icon: height },
    'start.x': { ...place, label: startX, info: endInfo.startX, icon: AXIS_ICONS.startX },
    'start.y': { ...place, label: startY, info: endInfo.startY, icon: AXIS_ICONS.startY },
    'end.x': { ...place, label: endX, info: endInfo.endX, icon: AXIS_ICONS.endX },
    'end.y': { ...place, label: endY, info: endInfo.endY, icon: AXIS_ICONS.endY },
    rotation: { unit: '°', label: angle.label, info: angle.info, span: { min: -180, max: 180 } },
    'scale.x': { ...factor, ...scale.x, icon: AXIS_ICONS.x },
    'scale.y': { ...factor, ...scale.y, icon: AXIS_ICONS.y },
    scale: { ...factor, label: scale.label, info: scale.info },
  };
  return forms[parameter];
}

const DIGITS = 2;

export interface GeometryFieldProps {
  readonly parameter: PositionParameter;
  readonly reason?: string | undefined;
}

export function GeometryField({ parameter, reason }: GeometryFieldProps) {
  const inspector = useInspector();
  const now = useRowFactsNow();
  const { label, info, icon, unit, ...range } = fieldForm(parameter);
  // Used for the drawn value and for the painted one, so both round and mix by the same rules. It
  // takes all the objects of the slide as well, because positionValue is given them to read a
  // number.
  const common = (objects: readonly SlideObject[], slideObjects: readonly SlideObject[]) => {
    // An object that has no such number is left out and doesn't make the value mixed. The numbers
    // are compared as rounded: 10.001 and 10.004 both show 10 and agree, while 10.004 and 10.006
    // show 10 and 10.01 and are mixed.
    const values = objects.flatMap((object) => {
      const number = positionValue(object, parameter, slideObjects);
      return number === undefined ? [] : [shownIn(unit, number)];
    });
    const mixed = values.some((each) => each !== values[0]);
    // Null stands for mixed numbers and for no number at all; `mixed` tells the two apart.
    return { value: mixed ? null : (values[0] ?? null), mixed };
  };
  const { key, value, mixed } = useRowFact(({ key, objects, slide }) => {
    return { key, ...common(objects, slide?.objects ?? []) };
  });
  // The selection says which objects count, but their numbers come from the painted ones. The
  // painted list is also passed as the surroundings, so that moving objects are measured against
  // others at the same moment.
  const row = useFollowedNumber((painted) => {
    const ids = new Set(now().objects.map(({ id }) => id));
    const moving = painted.filter(({ id }) => ids.has(id));
    return numberText(common(moving, painted).value, DIGITS);
  });
  // The objects as they are when the number is typed, not when the field was drawn.
  const updates = (typed: number) => {
    const { objects, slide } = now();
    const number = unit === '%' ? fromPercent(typed) : typed;
    return positionUpdates(objects, parameter, number, slide?.objects ?? []);
  };
  const stepEach = (by: number) => {
    // The ids are taken when the step is made, and the numbers only from the objects that
    // onTransform hands over.
    const ids = new Set(now().objects.map(({ id }) => id));
    // Each object steps from its own number, so differences remain: 10 and 20 stepped by 1 become
    // 11 and 21, where a typed 11 would go to both.
    const stepped = (current: number): number => {
      // The step is added in the unit of the field, so in a percent field 1 means one percent.
      // millionths removes the tail of floating-point sums, such as 0.1 + 0.2, before the result
      // is held within the range.
      const next = nearestAllowed(millionths((unit === '%' ? toPercent(current) : current) + by), range);
      return unit === '%' ? fromPercent(next) : next;
    };
    return inspector.onTransform(({ objects }) => {
      const moved = objects.filter(({ id }) => ids.has(id));
      return positionUpdates(moved, parameter, stepped, objects);
    });
  };
  // Preview and commit both go through `updates`, so what is seen while typing is computed like
  // what is kept. An empty field sends null to the preview and commits without a change.
  return (
    <AnimatedPropertyRow ref={row} property={parameter} label={label} of={`${key} ${parameter}`}>
      <NumberField
        label={label}
        info={info}
        compact={icon}
        unit={unit}
        digits={DIGITS}
        {...range}
        dragRange={range.span}
        value={value}
        mixed={mixed}
        reason={reason}
        onPreview={(typed) => inspector.onTransformPreview(typed === null ? null : updates(typed))}
        onCommit={(typed) => typed === null || inspector.onTransform(updates(typed))}
        onStepEach={stepEach}
      />
    </AnimatedPropertyRow>
  );
}

/** As precise as the field: what looks the same isn't mixed. */
const shownIn = (unit: FieldForm['unit'], value: number): number =>
  unit === '%' ? toPercent(value) : Math.round(value * 100) / 100;
