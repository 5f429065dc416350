/** The point that a camera or a light keeps looking at, wherever it stands. Without one it has a rotation. */
import { text } from '@velmora/core/interface/text/current-text';
import type { Axis, SpacePoint } from '@velmora/core/objects/records/property-values';
import type { SlideObject } from '@velmora/core/scene/resolution-types';
import type { SlideSize } from '@velmora/core/themes/records';
import { InspectorSection } from '../../../kit/controls/section.tsx';
import { ownValue } from '../../plans/object-values.ts';
import { removePropertyOperation } from '../../plans/remove-property.ts';
import { useInspector } from '../frame/context.ts';
import { useBaseReason } from '../moment/base-only.tsx';
import { NOT_SHOWN, useRowFact, useRowFactsNow } from '../moment/row-facts.ts';
import { SelectionNumberRow } from '../rows/selection-rows.tsx';
import { TextButton } from '../rows/text-button.tsx';
import { RotationSection } from './arrange-rows.tsx';

/**
 * Shows either the rotation of an object or the three coordinates of the point it is aimed at,
 * never both. Which of them appears depends on whether ownValue finds a pointOfInterest on the
 * object. The caller brings its own words and a function that works out the first point, so that
 * the same rows serve different kinds of objects. Adding a point writes that computed value as a
 * property update; removing it is an edit of the slide, after which the rotation rows come back.
 */
export interface PointOfInterestWords {
  /** What the point is along each axis. */
  readonly info: Readonly<Record<Axis, string>>;
  readonly add: string;
  readonly remove: string;
}

interface AimRowsProps {
  readonly words: PointOfInterestWords;
  /** Where the object looks now. */
  readonly pointOf: (object: SlideObject, size: SlideSize) => SpacePoint;
}

/** For one object. */
export function AimRows({ words, pointOf }: AimRowsProps) {
  const { onEdit, onUpdate, onPreparePanelChange } = useInspector();
  const { title, add, remove, baseOnly } = text.inspector.space.target;
  // One reason serves both buttons, so adding and removing are held back under the same condition.
  const reason = useBaseReason(baseOnly);
  const { propertyNames } = text.inspector;
  const now = useRowFactsNow();
  const { id, isAimed } = useRowFact(({ objects: [object] }) =>
    object ? { id: object.id, isAimed: ownValue(object, 'pointOfInterest') !== undefined } : NOT_SHOWN,
  );
  // Full property names for the aria labels; the visible label of each axis comes from the target
  // words instead.
  const names = { x: propertyNames.targetX, y: propertyNames.targetY, z: propertyNames.targetZ };
  // The value is a function, so the point is worked out from the object handed over when the
  // update is applied, not from the one last rendered. The slide size is likewise read at the
  // press.
  const aim = () => {
    const { style } = now();
    return onUpdate(
      [id],
      [{ property: 'pointOfInterest', value: (_: unknown, object: SlideObject) => pointOf(object, style.size) }],
    );
  };
  return (
    <>
      {!isAimed && <RotationSection />}
      <InspectorSection title={title} onPrepare={onPreparePanelChange}>
        {isAimed &&
          (['x', 'y', 'z'] as const).map((axis) => (
            <SelectionNumberRow
              key={axis}
              property="pointOfInterest"
              part={axis}
              words={{ label: text.inspector.space.target[axis].label, ariaLabel: names[axis], info: words.info[axis] }}
            />
          ))}
        {isAimed ? (
          <TextButton
            label={remove.label}
            info={words.remove}
            reason={reason}
            onPress={() => void onEdit((slide) => removePropertyOperation(slide, id, 'pointOfInterest'))}
          />
        ) : (
          <TextButton label={add.label} info={words.add} reason={reason} onPress={() => void aim()} />
        )}
      </InspectorSection>
    </>
  );
}
