/** Gives the outline of a letter a depth: a front, a back, and sides that are rounded where they meet. */
import { cubicAt, type PathContour, pathContourSegments, type Point } from '@velmora/core/base/paths/contours';
import { loadPathBooleans } from '@velmora/core/geometry/path-booleans';
import { mappedContours } from '@velmora/core/geometry/path-paint';
import { signedPolygonArea } from '@velmora/core/geometry/polygons';
import { parsePathData } from '@velmora/core/values/path-data';
import {
  type BufferAttribute,
  type BufferGeometry,
  ExtrudeGeometry,
  Path,
  Shape,
  Triangle,
  Vector2,
  Vector3,
} from 'three';
import { mergeVertices, toCreasedNormals } from 'three/examples/jsm/utils/BufferGeometryUtils.js';
import type { LetterOutline, OutlinePiece } from './placed-letters.ts';

/** How far a straight piece may lie beside the curve that it stands for, in font sizes. */
const FLATNESS = 0.001;
/** Thin strokes would lose their middle with more. */
const WIDEST_BEVEL = 0.02;
/** What is smaller isn't seen: in font sizes, and in squares of them. */
const LEAST_BEVEL = 0.003;
const LEAST_TEAR = 0.004;
const SLANT = 0.2;
/** Sides that meet at a smaller angle look round. */
const ROUND = Math.PI / 5;

/** How deep lines are, in depths of their letters: where both meet, only one of them is in front. */
const LINE_DEPTHS = { below: 0.96, through: 1.04, beside: 1 } as const;

export interface LetterDepth {
  /** The font size in pixels. */
  readonly size: number;
  readonly depth: number;
  readonly bevel: number;
}

/** In font sizes, the middle of its depth at 0. Nothing for an outline without an inside. */
export async function extrudedLetter(
  { pieces, line }: Pick<LetterOutline, 'pieces' | 'line'>,
  { size, ...look }: LetterDepth,
): Promise<BufferGeometry | undefined> {
  const depth = look.depth * (line ? LINE_DEPTHS[line.kind] : 1);
  const bevel = line ? 0 : look.bevel; // the line of the next letter goes on without a notch
  const { wound } = await loadPathBooleans();
  const outline = pieces.flatMap((piece) => placed(piece, size));
  // Parts of a letter may overlap in a font: they become one.
  const shapes = outline.length > 0 ? shapesOf(wound({ outline })) : [];
  if (shapes.length === 0) return undefined;
  const solid = solidOf(shapes, depth, bevel);
  solid.deleteAttribute('uv');
  solid.clearGroups();
  return mergeVertices(withFlatFronts(toCreasedNormals(solid, ROUND), depth / 2), 1e-5) as BufferGeometry;
}

/** In the middle of its depth. Where strokes are thinner than what is taken from their sides, less is taken. */
function solidOf(shapes: Shape[], depth: number, bevel: number): ExtrudeGeometry {
  const thickness = Math.min(bevel, depth / 2);
  for (let inset = Math.min(bevel, WIDEST_BEVEL); ; inset /= 2) {
    const solid = new ExtrudeGeometry(shapes, {
      depth: Math.max(depth - 2 * thickness, 1e-6),
      curveSegments: 1,
      bevelEnabled: bevel > 0,
      bevelThickness: thickness,
      bevelSize: inset,
      bevelOffset: -inset, // the letter is no wider than its outline
      bevelSegments: 3,
    });
    solid.translate(0, 0, thickness - depth / 2);
    if (inset < LEAST_BEVEL || !isTorn(solid, depth / 2)) return solid;
  }
}

/** The front is as large as what the rounded sides leave of it, unless both sides of a stroke have passed one another. */
function isTorn({ attributes }: ExtrudeGeometry, front: number): boolean {
  const { position } = attributes as { readonly position: BufferAttribute };
  let [covered, left] = [0, 0];
  for (let first = 0; first < position.count; first += 3) {
    const corners = [first, first + 1, first + 2].map((at) => new Vector3().fromBufferAttribute(position, at));
    const behind = corners.filter(({ z }) => z < front - 1e-5);
    if (behind.length === 0) covered += signedPolygonArea(corners);
    if (behind.length !== 1) continue;
    const apart = corners.indexOf(behind[0]!);
    const [a, b] = [corners[(apart + 1) % 3]!, corners[(apart + 2) % 3]!];
    left += (b.x * a.y - a.x * b.y) / 2; // sides run along the front the other way
  }
  return Math.abs(covered - left) > LEAST_TEAR;
}

/** Smoothing bends the light on front and back: they stay flat, and what is round begins there as flat as they are. */
function withFlatFronts(solid: BufferGeometry, front: number): BufferGeometry {
  const { position, normal } = solid.attributes as Record<'position' | 'normal', BufferAttribute>;
  const [face, corners] = [new Vector3(), [new Vector3(), new Vector3(), new Vector3()] as const];
  for (let first = 0; first < position.count; first += 3) {
    for (const [index, corner] of corners.entries()) corner.fromBufferAttribute(position, first + index);
    if (Math.abs(Triangle.getNormal(...corners, face).z) < Math.cos(ROUND)) continue;
    for (const [index, { z }] of corners.entries()) {
      if (Math.abs(z) > front - 1e-5) normal.setXYZ(first + index, 0, 0, Math.sign(z));
    }
  }
  return solid;
}

function placed({ path, x, y, scale, isSlanted }: OutlinePiece, size: number): readonly PathContour[] {
  return mappedContours(parsePathData(path).contours, (point) => ({
    x: (x + (point.x + (isSlanted ? point.y * SLANT : 0)) * scale) / size,
    y: (y + point.y * scale) / size,
  }));
}

/** Its outline in pixels, of straight pieces. */
export function pieceRings(piece: OutlinePiece): readonly (readonly Point[])[] {
  return placed(piece, 1).map(flattened);
}

/** Holes wind the other way than what they are in. */
function shapesOf(contours: readonly PathContour[]): Shape[] {
  const rings = contours
    .map(flattened)
    .map((points) => ({ points, area: signedPolygonArea(points) }))
    .filter(({ area }) => Math.abs(area) > FLATNESS ** 2)
    .toSorted((a, b) => Math.abs(b.area) - Math.abs(a.area));
  const winding = Math.sign(rings[0]?.area ?? 0);
  const vectors = (points: readonly Point[]) => points.map(({ x, y }) => new Vector2(x, y));
  const solids = rings
    .filter(({ area }) => Math.sign(area) === winding)
    .map(({ points }) => ({ points, shape: new Shape(vectors(points)) }));
  for (const { points } of rings.filter(({ area }) => Math.sign(area) !== winding)) {
    const around = solids.findLast((solid) => holds(solid.points, points[0]!)); // the smallest one
    around?.shape.holes.push(new Path(vectors(points)));
  }
  return solids.map(({ shape }) => shape);
}

/** Curves as straight pieces, without the first point once more at the end. */
function flattened(contour: PathContour): readonly Point[] {
  return pathContourSegments({ ...contour, closed: true }).flatMap(({ from, c1, c2, to, straight }) => {
    if (straight) return from.x === to.x && from.y === to.y ? [] : [from];
    const bend = Math.max(bentBy(from, c1, c2), bentBy(c1, c2, to));
    const count = Math.max(1, Math.ceil(Math.sqrt((0.75 * bend) / FLATNESS)));
    return Array.from({ length: count }, (_, index) => ({
      x: cubicAt(from.x, c1.x, c2.x, to.x, index / count),
      y: cubicAt(from.y, c1.y, c2.y, to.y, index / count),
    }));
  });
}

const bentBy = (a: Point, b: Point, c: Point): number => Math.hypot(a.x - 2 * b.x + c.x, a.y - 2 * b.y + c.y);

function holds(ring: readonly Point[], { x, y }: Point): boolean {
  let isInside = false;
  for (const [index, a] of ring.entries()) {
    const b = ring.at(index - 1)!;
    if (a.y > y !== b.y > y && x < ((b.x - a.x) * (y - a.y)) / (b.y - a.y) + a.x) isInside = !isInside;
  }
  return isInside;
}
