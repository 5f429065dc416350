/**
 * The vertices of a mesh that lie farthest out, one for each of many directions. Wherever the mesh is looked at from, the
 * line around them is that around the mesh, nearly, and a large model takes no longer than a small one. Of a mesh that
 * bends they are found for each of its bones, since what lies between them can't reach farther.
 */
import { Carried } from '@velmora/core/base/caches/carried';
import { Box3, Sphere, Vector3, type BufferAttribute, type BufferGeometry, type Mesh, type SkinnedMesh } from 'three';

const found = new Carried<BufferGeometry, readonly number[]>();

/** Spread evenly over a sphere. */
const DIRECTIONS = Array.from({ length: 64 }, (_, at) => {
  const y = 1 - (2 * at + 1) / 64;
  const turn = at * Math.PI * (3 - Math.sqrt(5));
  const level = Math.sqrt(1 - y * y);
  return new Vector3(Math.cos(turn) * level, y, Math.sin(turn) * level);
});

/** There are many bones, and each is small. */
const BONE_DIRECTIONS = DIRECTIONS.filter((_, at) => at % 4 === 0);

/** Of more than these only some are looked at. */
const MOST_VERTICES = 20_000;

/** In the space of the mesh, where its pose has brought them. */
export function outlinePoints(mesh: Mesh): readonly Vector3[] {
  const { geometry } = mesh;
  let vertices = found.get(geometry);
  if (!vertices) found.set(geometry, (vertices = farthestVertices(geometry)));
  return vertices.map((vertex) => mesh.getVertexPosition(vertex, new Vector3()));
}

/** The library keeps the box and the sphere of the first pose, and takes no notice of what has left them. */
export function boundSkin(skin: SkinnedMesh): void {
  const box = new Box3().setFromPoints([...outlinePoints(skin)]);
  skin.boundingBox = box.expandByScalar(0.05 * box.getSize(new Vector3()).length()); // a little lies between the points
  skin.boundingSphere = skin.boundingBox.getBoundingSphere(new Sphere());
}

function farthestVertices({ attributes }: BufferGeometry): readonly number[] {
  const { position, skinIndex, skinWeight } = attributes as Partial<Record<string, BufferAttribute>>;
  if (!position) return [];
  const directions = skinIndex && skinWeight ? BONE_DIRECTIONS : DIRECTIONS;
  const bones = new Map<number, { readonly reaches: number[]; readonly farthest: number[] }>();
  const step = Math.ceil(position.count / MOST_VERTICES);
  for (let vertex = 0; vertex < position.count; vertex += step) {
    const bone = skinIndex && skinWeight ? strongestBone(vertex, skinIndex, skinWeight) : 0;
    let own = bones.get(bone);
    if (!own) bones.set(bone, (own = { reaches: directions.map(() => -Infinity), farthest: directions.map(() => 0) }));
    const [x, y, z] = [position.getX(vertex), position.getY(vertex), position.getZ(vertex)];
    for (const [at, direction] of directions.entries()) {
      const reach = x * direction.x + y * direction.y + z * direction.z;
      if (reach <= own.reaches[at]!) continue;
      own.reaches[at] = reach;
      own.farthest[at] = vertex;
    }
  }
  return [...new Set(Array.from(bones.values(), ({ farthest }) => farthest).flat())];
}

function strongestBone(vertex: number, bones: BufferAttribute, weights: BufferAttribute): number {
  const weightOf = (place: number) => weights.getComponent(vertex, place);
  const strongest = [1, 2, 3].reduce((most, place) => (weightOf(place) > weightOf(most) ? place : most), 0);
  return bones.getComponent(vertex, strongest);
}
