/** Where objects stand in space. Floors are endless and level, so all that they have is a height. */
import { text } from '@velmora/core/interface/text/current-text';
import { isPresentationSpaceObject } from '@velmora/core/objects/object-types';
import { hasSpaceParent } from '@velmora/core/objects/parents';
import type { Axis } from '@velmora/core/objects/records/property-values';
import { InspectorSection } from '../../../kit/controls/section.tsx';
import { useInspector } from '../frame/context.ts';
import { useRowFact } from '../moment/row-facts.ts';
import { RowGroup } from '../rows/row-group.tsx';
import { Drawn, SegmentedPropertyRow, SelectionNumberRow } from '../rows/selection-rows.tsx';
import { ConstraintsSection } from './constraints.tsx';
import { RelationsSection } from './relations.tsx';
import { SpaceField } from './space-field.tsx';

/**
 * Sets the order of the fields in the three sections, and is what PositionSection shows when it is
 * given no axes.
 */
const AXES: readonly Axis[] = ['x', 'y', 'z'];

/**
 * One floor among the selected objects narrows the rows for all of them. A floor and a model
 * together leave only the height: rotation goes because of the floor, scale because not every type
 * is a model, and relations and constraints because there are two objects.
 */
export function SpaceArrangeRows() {
  // Only the space objects count. A model selected along with an object of another kind still
  // makes isOne true.
  const { types, isOne } = useRowFact(({ objects }) => {
    const shown = objects.filter(isPresentationSpaceObject);
    return { types: shown.map(({ type }) => type), isOne: shown.length === 1 };
  });
  const haveFloors = types.includes('floor');
  return (
    <>
      <PositionSection axes={haveFloors ? ['y'] : AXES} />
      {!haveFloors && <RotationSection />}
      <Drawn by="orientation">
        <CatcherRows />
      </Drawn>
      {types.every((type) => type === 'model') && <ScaleSection />}
      {isOne && !haveFloors && <RelationsSection />}
      {isOne && types[0] === 'model' && <ConstraintsSection />}
    </>
  );
}

/** A parent turns the directions in which its children move. */
export function PositionSection({ axes = AXES }: { readonly axes?: readonly Axis[] }) {
  const { onPreparePanelChange } = useInspector();
  const words = text.inspector.space;
  // Picks the help text by how the objects are related to a parent. The Set folds equal answers
  // together: two parented objects give parentedInfo, a parented and a free one give mixedInfo,
  // and no objects at all give info.
  const { isCamera, relation } = useRowFact(({ objects }) => {
    const shown = objects.filter(isPresentationSpaceObject);
    const relations = new Set<keyof typeof words.x>(
      shown.map((object) => {
        // Asked first, so an object that has a parent counts as parented even if it also carries a
        // parentInverse. That field matters only for those without one.
        if (hasSpaceParent(object)) return 'parentedInfo';
        return 'parentInverse' in object && object.parentInverse ? 'freedInfo' : 'info';
      }),
    );
    // The camera is looked for in the first object only, while the relation is worked out from all
    // of them.
    return {
      isCamera: shown[0]?.type === 'camera',
      relation: relations.size > 1 ? 'mixedInfo' : ([...relations][0] ?? 'info'),
    };
  });
  // The camera's z has its own help text, whatever its relation. Its x and y follow the relation
  // like those of other objects.
  return (
    <InspectorSection title={words.position} onPrepare={onPreparePanelChange}>
      {axes.map((axis) => (
        <SpaceField
          key={axis}
          part="position"
          axis={axis}
          label={words[axis].label}
          info={isCamera && axis === 'z' ? words.camera.z.info : words[axis][relation]}
        />
      ))}
    </InspectorSection>
  );
}

export function RotationSection() {
  const { onPreparePanelChange } = useInspector();
  const { space, geometry } = text.inspector;
  // Keyed by axis so that the fields can be spread from it in the order of AXES. The x row joins a
  // label and a help text from two groups of words, while y and z are taken over whole.
  const rows = {
    x: { label: geometry.rotationX.label, info: space.xRotation.info },
    y: geometry.rotationY,
    z: space.zRotation,
  };
  return (
    <InspectorSection title={space.rotation} onPrepare={onPreparePanelChange}>
      {AXES.map((axis) => (
        <SpaceField key={axis} part="rotation" axis={axis} {...rows[axis]} />
      ))}
    </InspectorSection>
  );
}

/**
 * Shown by SpaceArrangeRows when every space object is a model, so one object of another type
 * among them hides it.
 */
function ScaleSection() {
  const { onPreparePanelChange } = useInspector();
  const { scale, scaleAxis } = text.inspector.space;
  return (
    <InspectorSection title={scale} onPrepare={onPreparePanelChange}>
      {AXES.map((axis) => (
        <SpaceField key={axis} part="scale" axis={axis} {...scaleAxis[axis]} />
      ))}
    </InspectorSection>
  );
}

/**
 * Width and height start at 1, so neither can be set to zero or below here. The orientation is
 * stored as the letter of an axis, y or z.
 */
function CatcherRows() {
  const { width, height, orientation } = text.inspector.space;
  return (
    <RowGroup>
      <SelectionNumberRow property="width" words={width} min={1} />
      <SelectionNumberRow property="height" words={height} min={1} />
      <SegmentedPropertyRow
        property="orientation"
        words={orientation}
        options={[
          { value: 'y', label: orientation.y },
          { value: 'z', label: orientation.z },
        ]}
      />
    </RowGroup>
  );
}
