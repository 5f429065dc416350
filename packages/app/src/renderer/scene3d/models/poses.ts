/** Brings the nodes of a model into a pose, and back to rest where the pose says nothing. */
import type { NodePoses } from '@velmora/core/media/models/node-matrices';
import type { Object3D } from 'three';

interface Morphing extends Object3D {
  readonly morphTargetInfluences: number[];
}

export type PoseApplier = (pose: NodePoses) => void;

/** @param nodes the objects of the model by the index of their node, all at rest */
export function poseApplier(nodes: ReadonlyMap<number, Object3D>): PoseApplier {
  const known = new Set(nodes.values());
  const rests = Array.from(nodes, ([node, object]) => ({
    node,
    object,
    position: object.position.clone(),
    quaternion: object.quaternion.clone(),
    scale: object.scale.clone(),
    morphs: morphsOf(object, known).map((mesh) => ({ mesh, weights: [...mesh.morphTargetInfluences] })),
  }));
  return (pose) => {
    for (const { node, object, position, quaternion, scale, morphs } of rests) {
      const posed = pose.get(node);
      if (posed?.translation) object.position.fromArray(posed.translation);
      else object.position.copy(position);
      if (posed?.rotation) object.quaternion.fromArray(posed.rotation);
      else object.quaternion.copy(quaternion);
      if (posed?.scale) object.scale.fromArray(posed.scale);
      else object.scale.copy(scale);
      for (const { mesh, weights } of morphs) {
        for (const [target, weight] of weights.entries()) {
          mesh.morphTargetInfluences[target] = posed?.weights?.[target] ?? weight;
        }
      }
    }
  };
}

/** A mesh of several materials is a group of objects, one for each. */
function morphsOf(object: Object3D, nodes: ReadonlySet<Object3D>): Morphing[] {
  const parts = 'isGroup' in object ? object.children.filter((child) => !nodes.has(child)) : [];
  return [object, ...parts].filter((part): part is Morphing => {
    return Array.isArray((part as Partial<Morphing>).morphTargetInfluences);
  });
}
