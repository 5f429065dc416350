/**
 * A model as one object of a slide shows it. All that show a file share its geometries and textures; nodes and
 * materials are each one's own, since they are posed, coloured and faded apart.
 */
import { DoubleSide, SkinnedMesh, type Material, type Object3D } from 'three';
import { clone } from 'three/addons/utils/SkeletonUtils.js';
import { isDrawn, materialsOf } from './drawn-objects.ts';
import type { LoadedModel } from './model-files.ts';
import { poseApplier, type PoseApplier } from './poses.ts';

export type LetGo = (material: Material) => void;

export interface ModelCopy {
  readonly root: Object3D;
  readonly materials: readonly Material[];
  /** By the index of the node in the file. */
  readonly nodes: ReadonlyMap<number, Object3D>;
  readonly pose: PoseApplier;
  /** Frees what isn't shared, but for its materials, which are handed on. */
  release(letGo: LetGo): void;
}

export function copyModel({ gltf, nodes: originals }: LoadedModel): ModelCopy {
  const root = clone(gltf.scene);
  const nodes = copiedNodes(gltf.scene, root, originals);
  const materials = new Map(Array.from(materialsOf(root), (material) => [material, ownMaterial(material)]));
  const skins: SkinnedMesh[] = [];
  root.traverse((object) => {
    if (object instanceof SkinnedMesh) skins.push(object);
    if (!isDrawn(object)) return;
    const own = [object.material].flat().map((material) => materials.get(material)!);
    object.material = Array.isArray(object.material) ? own : own[0]!;
  });
  // The sphere around a skin is that of its first pose: it would be missing in others.
  for (const skin of skins) skin.frustumCulled = false;
  return {
    root,
    materials: [...materials.values()],
    nodes,
    pose: poseApplier(nodes),
    release(letGo) {
      for (const material of materials.values()) letGo(material);
      for (const { skeleton } of skins) skeleton.dispose();
    },
  };
}

/** A copy has the same tree. */
function copiedNodes(original: Object3D, copy: Object3D, nodes: LoadedModel['nodes']): Map<number, Object3D> {
  const copies = new Map<Object3D, Object3D>();
  const pair = (from: Object3D, to: Object3D): void => {
    copies.set(from, to);
    for (const [index, child] of from.children.entries()) pair(child, to.children[index]!);
  };
  pair(original, copy);
  return new Map(Array.from(nodes, ([node, object]) => [node, copies.get(object)!]));
}

function ownMaterial(material: Material): Material {
  const own = material.clone();
  // The library would take the far side, which leaves a line of light at the foot of what stands on something.
  own.shadowSide = DoubleSide;
  // Light is held back where it would glare. A colour without light is meant as it is.
  if ('isMeshBasicMaterial' in own) own.toneMapped = false;
  return own;
}
