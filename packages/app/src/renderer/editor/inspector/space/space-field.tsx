/** One number of where the selected objects stand in space, how they are turned or how large they are. */
import { millionths } from '@velmora/core/base/numbers/rounding';
import { quaternionOfRotation, rotationOfQuaternion } from '@velmora/core/geometry/rotations';
import { propertyKeyName } from '@velmora/core/interface/naming/property-names';
import { coordinate } from '@velmora/core/objects/catalogue/number-domains';
import { resolveSlideCamera } from '@velmora/core/objects/geometry/camera';
import { isPresentationSpaceObject } from '@velmora/core/objects/object-types';
import type { Axis, Quaternion, SpacePoint } from '@velmora/core/objects/records/property-values';
import type { SlideObject } from '@velmora/core/scene/resolution-types';
import type { SlideSize } from '@velmora/core/themes/records';
import { nearestAllowed } from '../../../kit/fields/number-scrub.ts';
import { NumberField } from '../../../kit/fields/number-field.tsx';
import { AnimatedPropertyRow } from '../../controls/animated-row.tsx';
import { useInspector } from '../frame/context.ts';
import { useRowFact } from '../moment/row-facts.ts';

/**
 * Shows one axis of the position, rotation or scale of the selected space objects and writes
 * changes back as transforms. Values are read through spacePart, which completes what an object
 * leaves out, so that showing and stepping start from the same three numbers. A number typed in is
 * given to all of the objects, whereas a step is added to each one's own value and keeps their
 * differences. Preview and commit build the same updates, and an empty preview is passed on as
 * null.
 */
export type SpacePart = 'position' | 'rotation' | 'scale';

export interface SpaceFieldProps {
  readonly part: SpacePart;
  readonly axis: Axis;
  readonly label: string;
  readonly info: string;
}

/**
 * Each form is spread into the number field and also into nearestAllowed, so typing and stepping
 * share the same limits. Rotation has a drag range but no minimum or maximum.
 */
const FORMS = {
  position: { unit: 'px', digits: 2, min: coordinate.minimum, max: coordinate.maximum },
  rotation: { unit: '°', digits: 2, dragRange: { min: -360, max: 360 } },
  scale: {
    digits: 3,
    step: 0.01,
    min: coordinate.minimum,
    max: coordinate.maximum,
    dragRange: { min: -4, max: 4 },
  },
} as const;

export function SpaceField({ part, axis, label, info }: SpaceFieldProps) {
  const inspector = useInspector();
  const form = FORMS[part];
  const { key, ids, values, size } = useRowFact(({ key, objects, style }) => {
    // Ids and values come from this one filtered list, which leaves out selected objects that
    // aren't in space.
    const shown = objects.filter(isPresentationSpaceObject);
    // Rounds to the digits the field shows: with 2 digits the precision is 100, so 12.3456 becomes
    // 1235 / 100 = 12.35.
    const precision = 10 ** form.digits;
    return {
      key,
      size: style.size,
      ids: shown.map(({ id }) => id),
      values: shown.map((object) => Math.round(spacePart(object, part, style.size)[axis] * precision) / precision),
    };
  });
  // Compares the rounded values, so differences too small to be shown don't count: 10.001 and
  // 10.004 both read 10 and aren't mixed. With no values it is false, and the field gets null.
  const mixed = values.some((value) => value !== values[0]);
  // Names only the one axis, so the other two aren't part of the change.
  const update = (id: string, value: number) => ({ id, space: { [part]: { [axis]: millionths(value) } } });
  const updates = (value: number) => ids.map((id) => update(id, value));
  // Works from the objects handed to onTransform and their unrounded values, not from the numbers
  // on show. With x at 10 and 50, a step of 5 leads to 15 and 55, and each result is held to the
  // limits by itself.
  const stepEach = (by: number) =>
    inspector.onTransform(({ objects }) =>
      objects
        .filter(({ id }) => ids.includes(id))
        .map((object) =>
          update(object.id, nearestAllowed(spacePart(object, part, size)[axis] + by, { integer: false, ...form })),
        ),
    );
  return (
    <AnimatedPropertyRow property={`${part}.${axis}`} label={label} of={`${key} ${part} ${axis}`}>
      <NumberField
        label={label}
        // Its place is told beside it by the same letters.
        ariaLabel={part === 'scale' ? propertyKeyName(`scale.${axis}`) : undefined}
        info={info}
        {...form}
        value={mixed ? null : (values[0] ?? null)}
        mixed={mixed}
        onPreview={(value) => inspector.onTransformPreview(value === null ? null : updates(value))}
        onCommit={(value) => value === null || inspector.onTransform(updates(value))}
        onStepEach={stepEach}
      />
    </AnimatedPropertyRow>
  );
}

/** As the fields show it: what the object leaves out is there, and every rotation is three angles. */
function spacePart(object: SlideObject, part: SpacePart, size: SlideSize): SpacePoint {
  // A camera's place depends on the slide size when it has none of its own, so zeros would be
  // wrong for it.
  if (part === 'position' && object.type === 'camera') return resolveSlideCamera(size, object).position;
  // A scale left out means full size, hence 1 and not 0.
  const whole = part === 'scale' ? { x: 1, y: 1, z: 1 } : { x: 0, y: 0, z: 0 };
  const own = (object as { readonly [Part in SpacePart]?: Partial<SpacePoint> | Quaternion })[part];
  // Only a quaternion has a w. It is turned into angles here because its x, y and z aren't degrees
  // and couldn't be shown for an axis.
  if (own && 'w' in own) return rotationOfQuaternion(quaternionOfRotation(own as Quaternion), undefined);
  // The object's own axes go over the defaults: a position of only x = 5 becomes 5, 0, 0.
  // Spreading undefined adds nothing, so an object without the part gets the plain defaults.
  return { ...whole, ...own };
}
