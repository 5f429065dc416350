/*
 * Checks that a ray meets a sphere at the same distance with a picking tree as with the library's
 * own raycast, and that growing the tree leaves the index as it was.
 */
import { BufferGeometry, Mesh, Raycaster, SphereGeometry, Vector3, type Intersection } from 'three';
import { expect, test } from 'vitest';
import { growTree, raycastByTree } from './picking-trees.ts';

test('a large mesh is met at the same place with its tree, and keeps the order of its triangles', () => {
  const sphere = new Mesh(new SphereGeometry(10, 128, 64));
  const small = new Mesh(new SphereGeometry(10, 8, 8));
  // A copy, because comparing the index with itself would hide a reordering in place.
  const triangles = [...sphere.geometry.index!.array];
  const ray = new Raycaster(new Vector3(3, 2, 50), new Vector3(0, 0, -1));
  const plain: Intersection[] = [];
  sphere.raycast(ray, plain);
  const byTree: Intersection[] = [];
  expect(raycastByTree(sphere, ray, byTree)).toBe(false);
  // The second call finds nothing left to grow and says so with false.
  expect([growTree([small, sphere]), growTree([small, sphere])]).toEqual([true, false]);
  expect(raycastByTree(sphere, ray, byTree)).toBe(true);
  const nearest = Math.min(...plain.map(({ distance }) => distance));
  expect(byTree.map(({ distance }) => distance)).toEqual([expect.closeTo(nearest, 6)]);
  expect([...sphere.geometry.index!.array]).toEqual(triangles);
  expect(raycastByTree(new Mesh(new BufferGeometry()), ray, byTree)).toBe(false);
});
