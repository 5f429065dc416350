import { PresentationOperationRefusedError } from '@velmora/core/messages/refused-operation';
import { isFixedObjectType } from '@velmora/core/objects/object-types';
import { stageDeletion } from '../object-deletion.ts';
import { objectIdsAt } from '../operation-input.ts';
import { type Applier, idEffects } from '../operation-run.ts';
import { editedSlide } from '../slide-edit-context.ts';

export const deleteObjects: Applier<'deleteObjects'> = ({ slideId, objectIds }, run) => {
  const view = editedSlide(run, slideId, ['deleteObjects', 'slideId']);
  const named = objectIdsAt(view, objectIds, ['deleteObjects', 'objectIds']);
  for (const { type } of named) {
    if (isFixedObjectType(type)) {
      throw new PresentationOperationRefusedError({ code: 'edit.remove-fixed', values: { type } });
    }
  }
  const { free, skipped } = view.unlockedRoots(
    named.map(({ id }) => id),
    'delete',
  );
  const ids = view.hierarchy.expand(free).map(({ id }) => id);
  stageDeletion(view, ids);
  return { skipped, ids: idEffects({ objects: { deleted: ids.map((id) => ({ slideId: view.slideId, id })) } }) };
};
