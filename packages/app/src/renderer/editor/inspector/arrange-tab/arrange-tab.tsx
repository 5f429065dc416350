/** Where the selected objects are, how they stand to others, and whether they are locked or hidden. */
import { text } from '@velmora/core/interface/text/current-text';
import { isPresentationSpaceObject } from '@velmora/core/objects/object-types';
import { grownSides } from '@velmora/core/objects/catalogue/grown-sides';
import { fitToSlidePlan, proportionsRefusal } from '../../../../shared/plans/arrange.ts';
import { dispatchCommand } from '../../commands/dispatch.ts';
import { CheckboxRow } from '../../../kit/controls/rows.tsx';
import { canvasSlot } from '../../state/canvas-slots.ts';
import { useGeneratingObjects } from '../../state/image-generations.ts';
import { encodeInfoRows } from '../../../kit/help/info-rows.ts';
import { Lockable, lockReasonOf } from '../frame/lockable.tsx';
import { ownValue } from '../../plans/object-values.ts';
import { useRowFact } from '../moment/row-facts.ts';
import { useCommandEnabled } from '../rows/command-buttons.tsx';
import { RowGroup } from '../rows/row-group.tsx';
import { TextButton } from '../rows/text-button.tsx';
import { Drawn, SegmentedPropertyRow, SelectionNumberRow, SelectionSwitchRow } from '../rows/selection-rows.tsx';
import { AlignRows } from './align.tsx';
import { CONNECTION_ICONS } from './axis-icons.ts';
import { SpaceArrangeRows } from '../space/arrange-rows.tsx';
import { GeometryField } from './geometry-field.tsx';
import { LineHoldRows } from './line-holds.tsx';
import { ObjectStateRow } from './object-state.tsx';
import { positionModel } from './position-model.ts';
import { TiltSection, TransformGroup } from './transform.tsx';

/**
 * Puts together the rows for where the selected objects are and how they stand to others. One
 * object that belongs to the presentation's space is enough to replace the flat rows with those
 * for space. The flat rows take their fields from positionModel, and add others by the type of the
 * object when just one is selected. The row for the state of the objects stands outside Lockable,
 * apart from what a lock applies to.
 */
export function ArrangeTab() {
  const inSpace = useRowFact(({ objects }) => objects.some(isPresentationSpaceObject));
  return (
    <>
      <Lockable>{inSpace ? <SpaceArrangeRows /> : <FlatRows />}</Lockable>
      <ObjectStateRow />
    </>
  );
}

function FlatRows() {
  const { model, only, isSolid } = useRowFact(({ objects }) => {
    const [first, another] = objects;
    // `only` is the type of a single selected object, and null for several or none. Everything
    // that compares it with a type therefore appears for one object alone. `isSolid` likewise
    // needs a single object, one that has a value for 'model'.
    return {
      model: positionModel(objects),
      only: another ? null : (first?.type ?? null),
      isSolid: !another && first !== undefined && ownValue(first, 'model') !== undefined,
    };
  });
  // Undefined leaves the fields without a reason. For attached objects every field of the grid
  // gets the same one.
  const reason = model.attached ? text.infoView.reasons.attached : undefined;
  // Takes the parameters two by two, in their order: a, b, c, d become [a, b] and [c, d], each
  // pair on one line. The grid has to have an even length, since the second of a pair is taken
  // without a check.
  const pairs = model.grid.flatMap((parameter, index) =>
    index % 2 === 0 ? [[parameter, model.grid[index + 1]!]] : [],
  );
  return (
    <>
      <RowGroup>
        {pairs.map((pair) => (
          <div key={pair.join()} className="scene-pair">
            {pair.map((parameter) => (
              <GeometryField key={parameter} parameter={parameter!} reason={reason} />
            ))}
          </div>
        ))}
        {isSolid && <SelectionNumberRow property="z" words={text.inspector.space.z} />}
        {only === 'group' && <GroupProportionsRow />}
        <FitRow />
      </RowGroup>
      <TransformGroup {...model} single={only !== null} />
      {(only === 'group' || isSolid) && (
        <Drawn by="tilt">
          <TiltSection />
        </Drawn>
      )}
      {only === 'line' && <ConnectionRow />}
      <AlignRows />
    </>
  );
}

function FitRow() {
  const { fitToSlideInfo, fitToSlideReasons, fitFrameToText } = text.inspector.arrange;
  const { label } = text.commands['fit-to-slide'];
  // Whether the button can be pressed comes from the command itself. The refusal below only
  // explains it.
  const isEnabled = useCommandEnabled('fit-to-slide');
  const generating = useGeneratingObjects();
  // The refusal is worked out with the plan for fitting to the slide, and is left out where a lock
  // already explains the state. Without a slide or a refusal the value is falsy and no reason is
  // given. `fitted` is an id only for a single text that follows no path and whose height doesn't
  // grow; only then does the second button stand beside the first.
  const { onlyAudio, refusal, fitted } = useRowFact((facts) => {
    const { objects, slide, style } = facts;
    const [only, another] = objects;
    const ids = objects.map(({ id }) => id);
    return {
      onlyAudio: objects.every(({ type }) => type === 'audio'),
      // Around everything that is locked it is said why.
      refusal:
        slide &&
        !lockReasonOf(facts) &&
        fitToSlidePlan({ objects: slide.objects, size: style.size, generating }, ids).refusal,
      // A box that grows with its words is as high as they are.
      fitted: only?.type === 'text' && !another && !only.textPath && !grownSides(only).height ? only.id : null,
    };
  });
  // This also holds for an empty selection, because every() is true when there are no objects.
  if (onlyAudio) return null;
  return (
    <div className={fitted === null ? 'scene-inspector-stack' : 'scene-pair'}>
      <TextButton
        label={label}
        info={fitToSlideInfo}
        disabled={!isEnabled}
        reason={refusal ? fitToSlideReasons[refusal] : undefined}
        onPress={() => void dispatchCommand('fit-to-slide', { surface: 'objects' })}
      />
      {fitted !== null && <TextButton {...fitFrameToText} onPress={() => canvasSlot('fitWords')?.(fitted)} />}
    </div>
  );
}

/** What stands aslant in a group has to keep its form, and so has the group. */
function GroupProportionsRow() {
  // The two reasons are taken out, so that the remaining words can be spread into either kind of
  // row.
  const { forcedReason, generatingReason, ...words } = text.inspector.arrange.constrainProportions;
  const generating = useGeneratingObjects();
  // Asks about the first selected object. FlatRows draws this row only when a group is the sole
  // one, so that object is the group.
  const refusal = useRowFact(({ objects: [group], slide }) =>
    group && slide ? proportionsRefusal({ objects: slide.objects, generating }, group.id) : undefined,
  );
  // Here the members force the proportions: the box is shown checked whatever the group's own
  // value is, and its handler changes nothing. Any other refusal keeps the row that shows the real
  // value and gives generatingReason.
  if (refusal === 'members') {
    return <CheckboxRow {...words} checked reason={forcedReason} onChange={() => undefined} />;
  }
  return <SelectionSwitchRow property="constrainProportions" words={words} reason={refusal && generatingReason} box />;
}

/**
 * Drawn for a single line only, as FlatRows decides. The form of the connection and what holds the
 * line's ends share one group.
 */
function ConnectionRow() {
  const words = text.inspector.arrange.connection;
  return (
    <RowGroup>
      <div data-info-keys={encodeInfoRows(words.rows)}>
        <SegmentedPropertyRow
          property="connection"
          words={words}
          iconOnly
          options={[
            { value: 'straight', label: words.straight, icon: CONNECTION_ICONS.straight },
            { value: 'curved', label: words.curved, icon: CONNECTION_ICONS.curved },
            { value: 'elbow', label: words.elbow, icon: CONNECTION_ICONS.elbow },
          ]}
        />
      </div>
      <LineHoldRows />
    </RowGroup>
  );
}
