/** The surface of a model at rest as one list of triangles. */
import { isMirrorMatrix4, type Matrix4 } from '../../base/numbers/matrices.ts';
import type { AccessorReader } from './gltf-accessors.ts';
import { ModelLimitError } from './model-refusal.ts';
import type { DrawnPart } from './posed-vertices.ts';

export interface ModelMesh {
  /** Three numbers for each vertex. */
  readonly points: Float64Array;
  /** Three vertices for each triangle, counterclockwise when seen from outside. */
  readonly triangles: readonly number[];
}

const [TRIANGLES, STRIP, FAN] = [4, 5, 6];

const MOST_CORNERS = 3 * 2 ** 24;

/**
 * Parts whose node has no matrix are not drawn. A model that deforms has no one surface: it gives nothing. The vertices
 * are those of the model's poser, as are the parts.
 */
export function meshTriangles(
  worlds: ReadonlyMap<number, Matrix4>,
  parts: readonly DrawnPart[],
  reader: AccessorReader,
  vertices: Float64Array,
): ModelMesh | undefined {
  const drawn = parts.filter(({ node }) => worlds.has(node));
  if (drawn.some(({ deforms }) => deforms)) return undefined;

  const surfaces = drawn.filter(({ primitive: { mode = TRIANGLES } }) => mode >= TRIANGLES && mode <= FAN);
  const points = new Float64Array(3 * surfaces.reduce((count, { start, end }) => count + end - start, 0));
  const triangles: number[] = [];
  let before = 0;
  for (const { node, primitive, start, end } of surfaces) {
    points.set(vertices.subarray(3 * start, 3 * end), 3 * before);
    const count = end - start;
    const { indices, mode } = primitive;
    const corners = indices === undefined ? Array.from({ length: count }, (_, at) => at) : reader.readStored(indices);
    if (triangles.length + 3 * corners.length > MOST_CORNERS) {
      throw new ModelLimitError('The file draws too many triangles', { kind: 'too-large' });
    }
    const isMirrored = isMirrorMatrix4(worlds.get(node)!);
    for (const [a, b, c] of cornersOf(corners, mode)) {
      if (!(a < count && b < count && c < count)) continue; // it names a vertex that isn't there
      triangles.push(before + (isMirrored ? b : a), before + (isMirrored ? a : b), before + c);
    }
    before += count;
  }
  return { points, triangles };
}

function* cornersOf(list: ArrayLike<number>, mode = TRIANGLES): Generator<[number, number, number]> {
  if (mode === TRIANGLES) {
    for (let at = 0; at + 2 < list.length; at += 3) yield [list[at]!, list[at + 1]!, list[at + 2]!];
  } else if (mode === STRIP) {
    for (let at = 0; at + 2 < list.length; at++) {
      const turned = at % 2; // every other triangle of a strip runs the other way round
      yield [list[at + turned]!, list[at + 1 - turned]!, list[at + 2]!];
    }
  } else {
    for (let at = 1; at + 1 < list.length; at++) yield [list[0]!, list[at]!, list[at + 1]!];
  }
}
