/** Objects that are shown or hidden in a step. */
import type { OperationOf, OperationRecord } from '@velmora/core/edits/operations';
import { text } from '@velmora/core/interface/text/current-text';
import { AuthorError } from '@velmora/core/messages/author-message';
import { slideHierarchy } from '../../slide-hierarchy.ts';
import type { Recorder } from './context.ts';

export const recordVisibility: Recorder<'setObjectFlags'> = ({ slide, isNew }, operation) => {
  const { visible, locked, objectIds } = operation;
  if (visible === undefined) return { operations: [operation] };
  const hierarchy = slideHierarchy(slide);
  const isOpen = (id: string) => (locked === false || !hierarchy.hasFlag(id, 'locked')) && hierarchy.isVisible(id);
  if (!objectIds.every(isOpen)) throw new AuthorError(text.animation.refusals.objectUnavailable);

  const { visible: _visible, ...lock } = operation;
  const own = objectIds.filter(isNew);
  const flags: OperationOf<'setObjectFlags'> = { type: 'setObjectFlags', slideId: slide.id, objectIds: own, visible };
  const operations: readonly OperationRecord[] = [
    ...(locked === undefined ? [] : [lock]),
    ...(own.length > 0 ? [flags] : []),
  ];
  const keyed = objectIds.filter((id) => !isNew(id));
  return {
    operations,
    values: keyed.map((objectId) => ({ target: { objectId, parameter: 'visible' }, value: visible })),
  };
};
