/**
 * Search trees for the triangles of large meshes: without one, a ray meets them one by one, and the pointer waits. They
 * are grown while the page has nothing else to do.
 */
import type { BufferGeometry, Intersection, Mesh, Object3D, Raycaster } from 'three';
import { acceleratedRaycast, CENTER, MeshBVH } from 'three-mesh-bvh';

/** Fewer triangles are looked through in no time. */
const LARGE = 5000;

const trees = new WeakMap<BufferGeometry, MeshBVH>();

/** What the ray meets first of a mesh that has a tree; false for all other objects. */
export function raycastByTree(object: Object3D, ray: Raycaster, hits: Intersection[]): boolean {
  const mesh = object as Mesh;
  const tree = mesh.isMesh && isRigid(mesh) ? trees.get(mesh.geometry) : undefined;
  if (!tree) return false;
  mesh.geometry.boundsTree = tree;
  Object.assign(ray, { firstHitOnly: true });
  acceleratedRaycast.call(mesh, ray, hits);
  return true;
}

/** Grows the tree of one more large mesh. False when all of them have theirs. */
export function growTree(objects: readonly Object3D[]): boolean {
  for (const object of objects) {
    let bare: BufferGeometry | undefined;
    object.traverse((each) => {
      const mesh = each as Mesh;
      if (!bare && mesh.isMesh && isRigid(mesh) && isLarge(mesh.geometry) && !trees.has(mesh.geometry)) {
        bare = mesh.geometry;
      }
    });
    if (!bare) continue;
    trees.set(bare, new MeshBVH(bare, { indirect: true, strategy: CENTER }));
    return true;
  }
  return false;
}

/** What bends is elsewhere than its file says. */
const isRigid = (mesh: Mesh): boolean => !('isSkinnedMesh' in mesh) && !mesh.morphTargetInfluences;

function isLarge({ index, attributes }: BufferGeometry): boolean {
  return (index?.count ?? attributes.position?.count ?? 0) / 3 > LARGE;
}
