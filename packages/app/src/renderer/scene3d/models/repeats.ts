/**
 * What a model holds many times over, such as its bolts, is drawn at once. The single ones stay in their places without
 * being drawn themselves: they are what moves, and what is picked and measured.
 */
import { InstancedMesh, Matrix4, Mesh, type Material, type Object3D } from 'three';
import { LAYERS } from '../layers.ts';
import { mayCastShadow } from './loader-plug-in.ts';

export interface Repeats {
  /** Brings what is drawn to where the single ones are. */
  refresh(): void;
  release(): void;
}

/** @param root of one placed model, whose materials nobody else has */
export function drawRepeatsAtOnce(root: Object3D): Repeats {
  root.updateMatrixWorld(true);
  const alike = new Map<string, Mesh[]>();
  root.traverse((object) => {
    if (!isRepeatable(object)) return;
    const isMirrored = placeIn(root, object).determinant() < 0;
    const key = [object.geometry.id, (object.material as Material).id, mayCastShadow(object), isMirrored].join(' ');
    alike.set(key, [...(alike.get(key) ?? []), object]);
  });
  const batches = [...alike.values()].filter((meshes) => meshes.length > 1).map((meshes) => makeBatch(root, meshes));
  return {
    refresh() {
      if (batches.length === 0) return;
      root.updateMatrixWorld(true);
      for (const batch of batches) placeBatch(root, batch);
    },
    release() {
      for (const { drawn } of batches) drawn.dispose();
    },
  };
}

interface Batch {
  readonly drawn: InstancedMesh;
  readonly repeats: readonly Mesh[];
}

/** What one sees through is drawn from back to front, one by one, and skins have a form of their own each. */
function isRepeatable(object: Object3D): object is Mesh {
  if (!(object instanceof Mesh) || 'isSkinnedMesh' in object || object.morphTargetInfluences) return false;
  const { material } = object as Mesh;
  if (Array.isArray(material) || material.transparent) return false;
  return !('transmission' in material && (material.transmission as number) > 0);
}

function makeBatch(root: Object3D, repeats: readonly Mesh[]): Batch {
  const [first] = repeats as readonly [Mesh];
  const drawn = new InstancedMesh(first.geometry, first.material, repeats.length);
  drawn.name = `${first.name} ×${repeats.length}`;
  drawn.userData = first.userData;
  // Mirrored ones are turned inside out, which only the whole batch can be.
  if (placeIn(root, first).determinant() < 0) drawn.scale.x = -1;
  for (const repeat of repeats) repeat.layers.set(LAYERS.repeats);
  root.add(drawn);
  const batch = { drawn, repeats };
  placeBatch(root, batch);
  return batch;
}

function placeBatch(root: Object3D, { drawn, repeats }: Batch): void {
  const mirror = new Matrix4().makeScale(drawn.scale.x, 1, 1);
  for (const [index, repeat] of repeats.entries()) drawn.setMatrixAt(index, placeIn(root, repeat).premultiply(mirror));
  drawn.instanceMatrix.needsUpdate = true;
  drawn.boundingSphere = null; // it is worked out anew
}

function placeIn(root: Object3D, object: Object3D): Matrix4 {
  return root.matrixWorld.clone().invert().multiply(object.matrixWorld);
}
