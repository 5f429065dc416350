/** How objects are turned, scaled and mirrored, and the point about which they are. */
import { text } from '@velmora/core/interface/text/current-text';
import { TrianglesCenterlineDashedHorizontal, TrianglesCenterlineDashedVertical } from 'lucide';
import { InspectorSection, InspectorTitle } from '../../../kit/controls/section.tsx';
import { ToggleGroup } from '../../../kit/controls/segmented-control.tsx';
import { useRevealed } from '../../state/inspector-navigation.ts';
import { setEditorUi, useEditorUi } from '../../state/editor-ui-store.ts';
import { editOnCanvas } from '../frame/edit-on-canvas.ts';
import { useInspector } from '../frame/context.ts';
import { useIsBase } from '../moment/base-only.tsx';
import { useRowFact } from '../moment/row-facts.ts';
import { CommandButton, useCommandEnabled } from '../rows/command-buttons.tsx';
import { Drawn, SelectionNumberRow, SelectionSwitchRow } from '../rows/selection-rows.tsx';
import { AXIS_ICONS } from './axis-icons.ts';
import { GeometryField } from './geometry-field.tsx';
import type { PositionModel } from './position-model.ts';

/**
 * Shows the fields for turning, scaling and mirroring, the anchor point of a single object, and a
 * separate section for tilt. The position model decides about turning and axis scaling, while
 * mirroring follows its command. If none of the three applies the whole group goes, and the anchor
 * rows with it. The anchor button changes no property itself: it opens or closes the anchor editor
 * in the editor UI store, from which it also reads its own wording.
 */
export function TransformGroup({ turns, scales, single }: PositionModel & { readonly single: boolean }) {
  const inspector = useInspector();
  // A group mixed with any other object makes this false, so the single scale field needs groups
  // alone. It also needs a moment off the base, and a number typed there goes to x and y alike.
  const areGroups = useRowFact(({ objects }) => objects.every(({ type }) => type === 'group'));
  const isBase = useIsBase();
  const { transform, scale, flip } = text.inspector.geometry;
  // The horizontal command answers for the pair: both mirror buttons come and go with it.
  const flips = useCommandEnabled('flip-horizontally');
  // This has to stay below the hooks, since leaving earlier would change how many of them run
  // between renders.
  if (!turns && !scales && !flips) return null;
  return (
    <InspectorSection title={transform} onPrepare={inspector.onPreparePanelChange}>
      {turns && <GeometryField parameter="rotation" />}
      {areGroups && !isBase && <GeometryField parameter="scale" />}
      {flips && (
        <div className="scene-property-row" data-info-title={flip.label} data-info={flip.info}>
          <span>{flip.label}</span>
          <ToggleGroup label={flip.label}>
            <CommandButton command="flip-horizontally" icon={TrianglesCenterlineDashedVertical} info={flip.info} />
            <CommandButton command="flip-vertically" icon={TrianglesCenterlineDashedHorizontal} info={flip.info} />
          </ToggleGroup>
        </div>
      )}
      {scales && (
        <>
          <InspectorTitle sub>{scale.label}</InspectorTitle>
          <div className="scene-pair">
            <GeometryField parameter="scale.x" />
            <GeometryField parameter="scale.y" />
          </div>
          <SelectionSwitchRow property="constrainProportions" words={scale.constrain} box />
        </>
      )}
      {single && (
        <Drawn by="anchorPoint">
          <AnchorRows />
        </Drawn>
      )}
    </InspectorSection>
  );
}

function AnchorRows() {
  const words = text.inspector.geometry.anchorPoint;
  const objectId = useRowFact(({ objects: [object] }) => object?.id);
  // Kind and id must both match. If the anchor of another object is being edited, this button
  // still says edit, and pressing it moves the editor to this object. Pressing it while its own
  // object is edited sets null, which closes the editor.
  const isEdited = useEditorUi(
    ({ objectEditor }) => objectEditor?.kind === 'anchor' && objectEditor.objectId === objectId,
  );
  const button = isEdited ? words.done : words.edit;
  return (
    <>
      <InspectorTitle sub>{words.title}</InspectorTitle>
      <div className="scene-pair">
        <SelectionNumberRow property="anchorPoint" part="x" words={words.x} icon={AXIS_ICONS.x} />
        <SelectionNumberRow property="anchorPoint" part="y" words={words.y} icon={AXIS_ICONS.y} />
      </div>
      <button
        type="button"
        className="button"
        data-info-title={button.label}
        data-info={button.info}
        onClick={() =>
          editOnCanvas(() =>
            setEditorUi({ objectEditor: isEdited || objectId === undefined ? null : { kind: 'anchor', objectId } }),
          )
        }
      >
        {button.label}
      </button>
    </>
  );
}

/** A flat object turned out of the slide's plane. */
export function TiltSection() {
  // Nothing here checks whether the objects can be tilted; that is up to whoever shows the
  // section.
  const inspector = useInspector();
  const { threeD, tiltX, tiltY } = text.inspector.geometry;
  const ids = useRowFact(({ objects }) => objects.map(({ id }) => id));
  // These paths name the property and parts of the two rows below, so they must change together.
  const reveal = useRevealed(ids, ['tilt.x', 'tilt.y']);
  return (
    <InspectorSection title={threeD} onPrepare={inspector.onPreparePanelChange} reveal={reveal}>
      <SelectionNumberRow property="tilt" part="x" words={tiltX} />
      <SelectionNumberRow property="tilt" part="y" words={tiltY} />
    </InspectorSection>
  );
}
