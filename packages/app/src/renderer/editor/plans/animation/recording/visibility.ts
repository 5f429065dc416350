/** Objects that are shown or hidden in a step. */
import type { OperationOf, OperationRecord } from '@velmora/core/edits/operations';
import { objectDisplayName } from '@velmora/core/interface/naming/object-names';
import { text } from '@velmora/core/interface/text/current-text';
import { AuthorError } from '@velmora/core/messages/author-message';
import { slideHierarchy } from '../../../../../shared/plans/slide-hierarchy.ts';
import { effectName } from '../names.ts';
import type { Recorder, RecordingContext } from './context.ts';
import { overrideRefusal } from './hidden-changes.ts';

export const recordVisibility: Recorder<'setObjectFlags'> = (context, operation) => {
  const { slide, isNew } = context;
  const { visible, locked, objectIds } = operation;
  if (visible === undefined) return { operations: [operation] };
  const hierarchy = slideHierarchy(slide);
  const isOpen = (id: string) => {
    const isFree = locked === false || !hierarchy.hasFlag(id, 'locked');
    const group = hierarchy.ancestorChain(id)[0];
    // What the step brings in can be hidden by itself, and is shown again here.
    return isFree && (isNew(id) ? !group || hierarchy.isVisible(group.id) : hierarchy.isVisible(id));
  };
  if (!objectIds.every(isOpen)) throw new AuthorError(text.animation.refusals.objectUnavailable);

  const { visible: _visible, ...lock } = operation;
  const asked = objectIds.filter(isNew).map((id) => ({ id, refusal: flagRefusal(context, id, visible) }));
  const own = asked.flatMap(({ id, refusal }) => (refusal === undefined ? [id] : []));
  const refusal = asked.find((each) => each.refusal !== undefined)?.refusal;
  const flags: OperationOf<'setObjectFlags'> = { type: 'setObjectFlags', slideId: slide.id, objectIds: own, visible };
  const operations: readonly OperationRecord[] = [
    ...(locked === undefined ? [] : [lock]),
    ...(own.length > 0 ? [flags] : []),
  ];
  const keyed = objectIds.filter((id) => !isNew(id));
  return {
    operations,
    values: keyed.map((objectId) => ({ target: { objectId, parameter: 'visible' }, value: visible })),
    ...(refusal !== undefined && { refusal }),
  };
};

/** Why an object that the step brings in can't be shown or hidden as a whole here. */
function flagRefusal(context: RecordingContext, objectId: string, visible: boolean): string | undefined {
  const { slide, sample, keying, moment, values } = context;
  const isSeen = sample.visible.get(objectId);
  if (isSeen === undefined || isSeen === visible) return undefined;
  const object = slideHierarchy(slide).get(objectId)!;
  const step = slide.steps.find(({ id }) => id === keying?.step.id);
  const effect = step?.effects?.find((each) => each.objectId === objectId);
  const isPlayed = step?.curves.some(({ target, effect: by }) => by === objectId && target.parameter === 'visible');
  if (effect && isPlayed)
    return text.animation.refusals.playedByEffect(effectName(effect, object), objectDisplayName(object));
  // Hidden at rest it is hidden everywhere; shown at rest it still waits for what brings it in.
  return visible ? overrideRefusal(slide, { before: object, after: object }, 'visible', moment, values) : undefined;
}
