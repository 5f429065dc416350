/** What 3D objects name and a slide doesn't have: nodes of parents, and what aims and the camera are set to. */
import { rigNode } from '../../media/models/model-rig.ts';
import type { AuthorMessage } from '../../messages/message-record.ts';
import { CAMERA_ID } from '../../objects/object-types.ts';
import { isSpaceParentType } from '../../objects/parents.ts';
import type { PlacingRecord } from './placing-records.ts';

/** The property is spelled as in files. */
export type WarnOfSpace = (objectId: string, property: string, message: AuthorMessage) => void;

/** Tells of parents' nodes, and of targets and nodes of aims, that aren't there. */
export function tellMissing(
  record: PlacingRecord,
  byId: ReadonlyMap<string, PlacingRecord>,
  parents: ReadonlyMap<string, string>,
  kind: 'slide' | 'layout' | 'master',
  warn: WarnOfSpace,
): void {
  const { id, parentNode, constraints = [], rig } = record;
  const lacks = (object: PlacingRecord, node: string | undefined): node is string =>
    node !== undefined &&
    (object.type !== 'model' || (object.rig !== undefined && rigNode(object.rig, node) === undefined));

  const parent = byId.get(parents.get(id) ?? '');
  if (parent && lacks(parent, parentNode)) {
    warn(id, 'parent-node', { code: 'scene.parent-node', values: { parent: parent.id, node: parentNode, id } });
  }
  for (const constraint of constraints) {
    if (constraint.type === 'squash-and-stretch') continue;
    const isCamera = id === CAMERA_ID;
    if (!isCamera && constraint.type === 'position') continue; // only the camera follows
    const { target, targetNode: node } = constraint;
    const aimed = byId.get(target);
    const isTarget = isSpaceParentType(aimed?.type) || (!isCamera && aimed?.type === 'camera');
    if (!aimed || !isTarget) {
      const message: AuthorMessage = isCamera
        ? { code: 'scene.position-target', values: { target, kind } }
        : { code: 'scene.aim-target', values: { id, target, kind } };
      warn(id, 'constraints', message);
    } else if (lacks(aimed, node)) {
      const message: AuthorMessage = isCamera
        ? { code: 'scene.position-target-node', values: { target, node } }
        : { code: 'scene.aim-target-node', values: { target, node, id } };
      warn(id, 'constraints', message);
    }
    if (constraint.type === 'aim' && rig && lacks(record, constraint.node)) {
      warn(id, 'constraints', { code: 'scene.aim-node', values: { id, node: constraint.node } });
    }
  }
}
