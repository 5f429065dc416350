/**
 * The vertices of a mesh that lie farthest out, one for each of many directions. Wherever the mesh is looked at from, the
 * line around them is that around the mesh, nearly, and a large model takes no longer than a small one.
 */
import { Carried } from '@velmora/core/base/caches/carried';
import { Vector3, type BufferGeometry } from 'three';

const found = new Carried<BufferGeometry, readonly Vector3[]>();

/** Spread evenly over a sphere. */
const DIRECTIONS = Array.from({ length: 64 }, (_, at) => {
  const y = 1 - (2 * at + 1) / 64;
  const turn = at * Math.PI * (3 - Math.sqrt(5));
  const level = Math.sqrt(1 - y * y);
  return new Vector3(Math.cos(turn) * level, y, Math.sin(turn) * level);
});

/** Of more than these only some are looked at. */
const MOST_VERTICES = 20_000;

export function outlinePoints(geometry: BufferGeometry): readonly Vector3[] {
  let points = found.get(geometry);
  if (!points) found.set(geometry, (points = farthestPoints(geometry)));
  return points;
}

function farthestPoints(geometry: BufferGeometry): readonly Vector3[] {
  const positions = geometry.getAttribute('position');
  if (!positions) return [];
  const [reaches, farthest] = [DIRECTIONS.map(() => -Infinity), DIRECTIONS.map(() => 0)];
  const step = Math.ceil(positions.count / MOST_VERTICES);
  for (let vertex = 0; vertex < positions.count; vertex += step) {
    const [x, y, z] = [positions.getX(vertex), positions.getY(vertex), positions.getZ(vertex)];
    for (const [at, direction] of DIRECTIONS.entries()) {
      const reach = x * direction.x + y * direction.y + z * direction.z;
      if (reach <= reaches[at]!) continue;
      reaches[at] = reach;
      farthest[at] = vertex;
    }
  }
  return Array.from(new Set(farthest), (vertex) => new Vector3().fromBufferAttribute(positions, vertex));
}
