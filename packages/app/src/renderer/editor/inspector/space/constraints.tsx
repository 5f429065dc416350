/** What holds a model or the camera to other objects, or a model to its volume. An object can have several. */
import { mintId } from '@velmora/core/base/text/stable-ids';
import { constraintStrengthLabel } from '@velmora/core/interface/naming/parameter-labels';
import { objectDisplayName } from '@velmora/core/interface/naming/object-names';
import { text } from '@velmora/core/interface/text/current-text';
import { CONSTRAINT_DEFAULTS } from '@velmora/core/objects/catalogue/camera';
import { constraintStrengthParameter } from '@velmora/core/objects/catalogue/animation-parameters';
import { isSpaceParentType } from '@velmora/core/objects/parents';
import type {
  AimConstraint,
  Axis,
  Constraint,
  PositionConstraint,
  SquashAndStretchConstraint,
} from '@velmora/core/objects/records/property-values';
import type { SlideObject } from '@velmora/core/scene/resolution-types';
import { X } from 'lucide';
import type { ReactNode } from 'react';
import type { MenuEntryItem, SelectOption } from '../../../kit/control-props.ts';
import { IconButton } from '../../../kit/controls/icon-button.tsx';
import { MenuButton } from '../../../kit/controls/menu-button.tsx';
import { CheckboxRow, SelectRow, SwitchRow } from '../../../kit/controls/rows.tsx';
import { InspectorSection, InspectorTitle } from '../../../kit/controls/section.tsx';
import { NumberField } from '../../../kit/fields/number-field.tsx';
import { fromPercent, toPercent } from '../../../kit/fields/percent.ts';
import { AnimatedPropertyRow } from '../../controls/animated-row.tsx';
import { removePropertyOperation } from '../../plans/remove-property.ts';
import { useInspector } from '../frame/context.ts';
import { BaseOnly, useBaseReason } from '../moment/base-only.tsx';
import { NOT_SHOWN, useRowFact } from '../moment/row-facts.ts';
import { useRowEdits } from '../rows/row-edits.ts';
import { useModelNodes } from './model-nodes.ts';
import { NodeRow } from './relations.tsx';

/**
 * Also decides the order in which the axes of a position constraint are stored, because turnOver
 * filters this list.
 */
const AXES: readonly Axis[] = ['x', 'y', 'z'];

/** For one model or the camera. */
export function ConstraintsSection() {
  const { onEdit, onPreparePanelChange } = useInspector();
  const { constraints: words, aim, position } = text.inspector;
  const { squashAndStretch } = text.inspector.space;
  // Looks at the first object only. The facts for the menu and for the rows are gathered in one
  // go, so they belong to the same state of the slide.
  const { id, isCamera, constraints, targets, own } = useRowFact(({ objects: [owner], slide }) => {
    // A model or camera qualifies even before it has a constraint. An object of another type does
    // so only if it carries the property.
    if (!owner || !('constraints' in owner || owner.type === 'camera' || owner.type === 'model')) return NOT_SHOWN;
    // An object isn't offered as its own target; aims within one model get it added separately
    // further down. A model can also be held to a camera, but a camera can't be held to another
    // camera.
    const isTarget = ({ id: other, type }: SlideObject) =>
      other !== owner.id && (isSpaceParentType(type) || (type === 'camera' && owner.type === 'model'));
    return {
      id: owner.id,
      isCamera: owner.type === 'camera',
      constraints: ('constraints' in owner && owner.constraints) || [],
      targets: (slide?.objects ?? []).filter(isTarget).map(targetOption),
      own: targetOption(owner),
    };
  });
  const edits = useRowEdits('constraints', [id]);
  const reason = useBaseReason(words.baseOnly);
  // The list is read when the edit's turn comes, and the new id is minted against the ids in it at
  // that point. Two quick additions therefore each see what the one before has added, and neither
  // overwrites the other.
  const add = (type: Constraint['type'], target: string | undefined) =>
    edits.update((shown) => {
      // An object without constraints has no list yet, so the first addition starts from an empty
      // one.
      const before = (shown as readonly Constraint[] | undefined) ?? [];
      return [...before, newConstraint(type, mintId(type, new Set(before.map((each) => each.id))), target ?? '')];
    });
  // Only the first two are needed to tell none, one and several apart. Despite its name, only is
  // simply the first target when there are more.
  const [only, another] = targets;
  // A camera takes just position constraints, so with several targets the menu lists the targets
  // themselves, and with one or none it has a single entry for the kind. A model chooses between
  // two kinds, and aim is disabled while there is nothing to aim at.
  const items: readonly MenuEntryItem[] = isCamera
    ? another
      ? targets.map(({ value, label }) => ({ id: value, label, authored: true }))
      : [{ id: 'position', label: position.title }]
    : [
        { id: 'aim', label: aim.title, enabled: only !== undefined },
        { id: 'squash-and-stretch', label: squashAndStretch.label },
      ];
  // What was chosen means different things, matching the items above. For a camera with targets A
  // and B it is an object id, so choosing B holds it to B; with A alone it is the word position,
  // and A is filled in. For a model it is the kind, and an aim starts at the first target, which
  // can be changed in its rows.
  const choose = (chosen: string) =>
    isCamera ? add('position', another ? chosen : only?.value) : add(chosen as Constraint['type'], only?.value);
  // Constraint ids are minted only against those of the same object, so two objects can use the
  // same one. The owner's id in the key keeps React from carrying the state of a row over to
  // another object. The reason about a missing target is for the camera alone, since a model can
  // hold its volume without one.
  return (
    <InspectorSection title={words.title} onPrepare={onPreparePanelChange}>
      {constraints.map((constraint) => (
        <ConstraintRows
          key={`${id} ${constraint.id}`}
          owner={id}
          constraint={constraint}
          targets={aimsInside(constraint, id) ? [own, ...targets] : targets}
          onRemove={() => void onEdit((slide) => removePropertyOperation(slide, id, 'constraints', constraint.id))}
        />
      ))}
      <MenuButton
        label={words.add.label}
        info={isCamera ? position.add.info : words.add.info}
        reason={reason ?? (isCamera && !only ? position.add.noTarget : undefined)}
        items={items}
        onChoose={(chosen) => void choose(chosen)}
      />
    </InspectorSection>
  );
}

/**
 * The value is the id that a constraint stores as its target, and the label is only for reading.
 */
const targetOption = (object: SlideObject) => ({ value: object.id, label: objectDisplayName(object) });

/** A node of a model can look at another one of the same model. */
function aimsInside(constraint: Constraint, owner: string): boolean {
  // Either sign is enough. With a node chosen, the model joins the targets so that it can be
  // picked. If the node is cleared afterwards while the model is still the target, the second test
  // keeps it in the list; otherwise TargetRows would report it as missing.
  return constraint.type === 'aim' && (constraint.node !== undefined || constraint.target === owner);
}

/**
 * Each kind gets just its own fields, and the last return is for squash and stretch, which ignores
 * the target. A new position constraint has no spring, which its rows read as switched off.
 */
function newConstraint(type: Constraint['type'], id: string, target: string): Constraint {
  const { axis, axes, relativeToTarget, mode, freeAxis, volume, strength } = CONSTRAINT_DEFAULTS;
  if (type === 'aim') return { id, type, target, axis, strength };
  if (type === 'position') return { id, type, target, axes, relativeToTarget, strength };
  return { id, type, mode, freeAxis, volume, strength };
}

/**
 * The targets arrive complete: the section has already added the owner for aims that need it.
 */
interface ConstraintProps<Kind extends Constraint = Constraint> {
  readonly owner: string;
  readonly constraint: Kind;
  readonly targets: readonly SelectOption[];
}

/**
 * Picks the rows by the kind of constraint and puts them all in the same frame. The constraint is
 * passed again after the spread props because the checks on its type narrow this variable and not
 * the one inside props; the value is the same.
 */
function ConstraintRows({ onRemove, ...props }: ConstraintProps & { readonly onRemove: () => void }) {
  const { aim, position, constraints: words } = text.inspector;
  const { squashAndStretch } = text.inspector.space;
  const { constraint } = props;
  const reason = useBaseReason(words.baseOnly);
  // Gives each kind the same group, title and remove button. The button is disabled for the same
  // reason that the add button in the section is.
  const framed = (title: string, remove: { readonly label: string; readonly info: string }, rows: ReactNode) => (
    <div className="scene-inspector-stack" role="group" aria-label={title}>
      <InspectorTitle
        sub
        actions={
          <IconButton
            icon={X}
            {...remove}
            disabled={reason !== undefined}
            data-info-reason={reason}
            onClick={onRemove}
          />
        }
      >
        {title}
      </InspectorTitle>
      {rows}
    </div>
  );
  if (constraint.type === 'aim')
    return framed(aim.title, aim.remove, <AimConstraintRows {...props} constraint={constraint} />);
  if (constraint.type === 'position') {
    return framed(position.title, position.remove, <PositionConstraintRows {...props} constraint={constraint} />);
  }
  // Aim and position have returned above, so only squash and stretch is left and TypeScript knows
  // it.
  return framed(
    squashAndStretch.label,
    squashAndStretch.remove,
    <VolumeConstraintRows {...props} constraint={constraint} />,
  );
}

/** Nothing takes the part away. */
type Changes<Kind> = { readonly [Part in keyof Kind]?: Kind[Part] | undefined };

/** Changes one constraint as it is when the edit's turn comes. */
function useConstraintEdits<Kind extends Constraint>({ owner, constraint: { id, type } }: ConstraintProps<Kind>) {
  // The edit covers the owner's whole list, since constraints are one property. That is why a
  // change has to hand back all of them and not just its own.
  const edits = useRowEdits('constraints', [owner]);
  // Turns a change to one constraint into a function from the stored list to the new one, which
  // serves both writing and previewing.
  const changed = (change: Changes<Kind>) => (shown: unknown) =>
    ((shown as readonly Constraint[] | undefined) ?? []).map((each) => {
      // Both the id and the type have to match. If the constraint has been removed by the time the
      // edit runs, nothing matches and the list keeps its content, so the change can't bring it
      // back or land on another one.
      if (each.id !== id || each.type !== type) return each;
      // Parts that are undefined are left out of the result. A change with spring set to undefined
      // therefore removes the spring, whereas a plain spread would leave a key without a value.
      return Object.fromEntries(Object.entries({ ...each, ...change }).filter(([, value]) => value !== undefined));
    });
  // A preview of null is passed on as it is, without being turned into a change. Writing has no
  // such case, so the fields catch null before they call set.
  return {
    set: (change: Changes<Kind>) => edits.update(changed(change)),
    preview: (change: Changes<Kind> | null) => edits.preview(change && changed(change)),
  };
}

/**
 * Strength stands outside BaseOnly because it has an animated row of its own, while the other
 * parts are held back together under one reason.
 */
function AimConstraintRows(props: ConstraintProps<AimConstraint>) {
  const { aim } = text.inspector;
  const { owner, constraint } = props;
  const edits = useConstraintEdits(props);
  // These are the nodes of the owner, for the part that does the looking. TargetRows asks for
  // those of the target.
  const nodes = useModelNodes(owner);
  return (
    <>
      <BaseOnly reason={aim.baseOnly}>
        {nodes.length > 0 && (
          <NodeRow
            words={aim.node}
            nodes={nodes}
            node={constraint.node}
            onChoose={(node) => void edits.set({ node })}
          />
        )}
        <TargetRows {...props} words={aim} />
        <SelectRow<AimConstraint['axis']>
          label={aim.axis.label}
          info={aim.axis.info}
          value={constraint.axis}
          options={(Object.keys(aim.axis.choices) as AimConstraint['axis'][]).map((value) => ({
            value,
            label: aim.axis.choices[value],
          }))}
          onChange={(axis) => void edits.set({ axis })}
        />
      </BaseOnly>
      <StrengthRow {...props} words={aim.strength} />
    </>
  );
}

/**
 * This kind holds a model to its own volume, so there are no rows for a target. The volume can be
 * typed from 0.001 up to a million, but dragging covers only the stretch up to 100, where a small
 * movement still makes a small change. A commit of null writes nothing.
 */
function VolumeConstraintRows(props: ConstraintProps<SquashAndStretchConstraint>) {
  const { squashAndStretch: words, freeAxis } = text.inspector.space;
  const { constraint } = props;
  const edits = useConstraintEdits(props);
  return (
    <>
      <BaseOnly reason={words.baseOnly}>
        <SelectRow<SquashAndStretchConstraint['mode']>
          label={words.mode.label}
          info={words.mode.info}
          infoKeys={words.mode.rows}
          value={constraint.mode}
          options={[
            { value: 'strict', label: words.strict },
            { value: 'uniform', label: words.uniform },
            { value: 'single-axis', label: words.singleAxis },
          ]}
          onChange={(mode) => void edits.set({ mode })}
        />
        <SelectRow<Axis>
          {...freeAxis}
          value={constraint.freeAxis}
          options={AXES.map((value) => ({ value, label: text.inspector.space[value].label }))}
          onChange={(axis) => void edits.set({ freeAxis: axis })}
        />
        <NumberField
          {...words.volume}
          value={constraint.volume}
          min={0.001}
          max={1_000_000}
          dragRange={{ min: 0.001, max: 100 }}
          step={0.01}
          digits={3}
          onPreview={(volume) => edits.preview(volume === null ? null : { volume })}
          onCommit={(volume) => volume === null || edits.set({ volume })}
        />
      </BaseOnly>
      <StrengthRow {...props} words={words.strength} />
    </>
  );
}

/** A spring that settles in half a second. */
const NEW_SPRING = { dampingRatio: 0.5, response: 0.5 } as const;

function PositionConstraintRows(props: ConstraintProps<PositionConstraint>) {
  const { position: words } = text.inspector;
  const { axes, relativeToTarget, spring } = props.constraint;
  const edits = useConstraintEdits(props);
  // Flips one axis and keeps the others as they are. From x and z, turning y gives x, y, z, and
  // turning z gives x alone. Filtering AXES keeps that order however the boxes were clicked.
  const turnOver = (axis: Axis) =>
    edits.set({ axes: AXES.filter((each) => (each === axis ? !axes.includes(each) : axes.includes(each))) });
  // Strength sits between two BaseOnly blocks so that it stays outside both without changing the
  // order of the rows. The box of the last remaining axis is disabled, so the list can't be
  // emptied here. A change merges only the top level of a constraint, so both spring fields spread
  // the present spring first; without that, setting the response would lose the damping ratio.
  return (
    <>
      <BaseOnly reason={words.baseOnly}>
        <TargetRows {...props} words={words} />
        <div
          className="scene-property-row"
          role="group"
          aria-label={words.axes.label}
          data-info-title={words.axes.label}
          data-info={words.axes.info}
        >
          <span>{words.axes.label}</span>
          <div className="scene-toggles">
            {AXES.map((axis) => (
              <CheckboxRow
                key={axis}
                label={text.inspector.space[axis].label}
                checked={axes.includes(axis)}
                disabled={axes.length === 1 && axes.includes(axis)}
                onChange={() => void turnOver(axis)}
              />
            ))}
          </div>
        </div>
        <CheckboxRow
          label={words.offset.label}
          info={words.offset.info}
          checked={relativeToTarget}
          onChange={(checked) => void edits.set({ relativeToTarget: checked })}
        />
      </BaseOnly>
      <StrengthRow {...props} words={words.strength} percent />
      <BaseOnly reason={words.baseOnly}>
        <SwitchRow
          {...words.spring}
          checked={spring !== undefined}
          onChange={(isOn) => void edits.set({ spring: isOn ? NEW_SPRING : undefined })}
        />
        {spring && (
          <>
            <NumberField
              {...words.dampingRatio}
              value={toPercent(spring.dampingRatio)}
              unit="%"
              min={1}
              max={100}
              slider
              onCommit={(percent) =>
                percent === null || edits.set({ spring: { ...spring, dampingRatio: fromPercent(percent) } })
              }
            />
            <NumberField
              {...words.response}
              value={spring.response}
              unit="s"
              digits={2}
              step={0.1}
              min={0.01}
              dragRange={{ min: 0.01, max: 5 }}
              onCommit={(response) => response === null || edits.set({ spring: { ...spring, response } })}
            />
          </>
        )}
      </BaseOnly>
    </>
  );
}

/**
 * The words that aim and position constraints have in common, which lets TargetRows serve both.
 */
interface TargetWords {
  readonly target: { readonly label: string; readonly info: string; readonly missingReason: string };
  readonly targetNode: { readonly label: string; readonly info: string; readonly wholeModel: string };
}

function TargetRows(props: ConstraintProps<AimConstraint | PositionConstraint> & { readonly words: TargetWords }) {
  const { constraint, targets, words } = props;
  const edits = useConstraintEdits(props);
  // Follows the target, so choosing another model brings up its nodes. Where there are none, the
  // row for them is left out.
  const nodes = useModelNodes(constraint.target);
  // True when the stored target isn't among those offered, for example after that object was
  // deleted.
  const isMissing = !targets.some(({ value }) => value === constraint.target);
  // The stored id is put in front of the options as an invalid one. The list can then still show
  // what the constraint holds, and the value stays until another target is chosen.
  const missing = { value: constraint.target, label: constraint.target, invalid: true };
  // A new target clears the node in the same edit, because the node belonged to the former target
  // and would point at nothing, or at the wrong part, in the next one.
  return (
    <>
      <SelectRow<string>
        label={words.target.label}
        info={isMissing ? words.target.missingReason : words.target.info}
        invalid={isMissing}
        value={constraint.target}
        options={[...(isMissing ? [missing] : []), ...targets.map((target) => ({ ...target, authored: true }))]}
        onChange={(target) => void edits.set({ target, targetNode: undefined })}
      />
      {nodes.length > 0 && (
        <NodeRow
          words={words.targetNode}
          nodes={nodes}
          node={constraint.targetNode}
          onChoose={(targetNode) => void edits.set({ targetNode })}
        />
      )}
    </>
  );
}

/**
 * The percent flag changes only how the strength is shown and typed, not how it is stored.
 */
interface StrengthRowProps extends ConstraintProps {
  readonly words: { readonly label: string; readonly info: string };
  readonly percent?: boolean;
}

function StrengthRow({ words, percent = false, ...props }: StrengthRowProps) {
  const { id, type, strength } = props.constraint;
  const edits = useConstraintEdits(props);
  // Brings what was typed back to the stored scale from 0 to 1: with percent, 50 becomes 0.5, and
  // without it 0.5 stays as it is. Preview and commit both go through here, so the canvas shows
  // the same value that is written afterwards.
  const stored = (value: number): Changes<Constraint> => ({ strength: percent ? fromPercent(value) : value });
  // The parameter is named after the constraint's id, so several constraints on one object each
  // have a strength of their own to animate. The limits match in both forms: 0 to 100 in whole
  // percent, or 0 to 1 with three digits.
  return (
    <AnimatedPropertyRow property={constraintStrengthParameter(id) as `${string}.${string}`} label={words.label}>
      <NumberField
        {...words}
        ariaLabel={constraintStrengthLabel(type)}
        value={percent ? toPercent(strength) : strength}
        {...(percent ? { unit: '%', digits: 0, step: 1, max: 100 } : { digits: 3, step: 0.01, max: 1 })}
        min={0}
        slider
        onPreview={(value) => edits.preview(value === null ? null : stored(value))}
        onCommit={(value) => value === null || edits.set(stored(value))}
      />
    </AnimatedPropertyRow>
  );
}
