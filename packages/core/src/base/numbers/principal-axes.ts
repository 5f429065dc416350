/**
 * The directions in which a 3 × 3 transform only stretches, found by turning pairs of axes until they stand at
 * right angles (Jacobi's method).
 */
import { dot, type Vector3 } from './quaternions.ts';

export interface EigenPair {
  readonly value: number;
  /** Of length 1. */
  readonly axis: Vector3;
}

export interface PrincipalAxis {
  /** Of length 1. */
  readonly axis: Vector3;
  /** Where the vectors carry it. */
  readonly carried: Vector3;
  /** How long it is there. */
  readonly size: number;
}

type Rows = [number[], number[], number[]];

const PAIRS = [
  [0, 1],
  [0, 2],
  [1, 2],
] as const;
const MOST_ROUNDS = 64;

/** The values and axes of a symmetric matrix, given by its rows: the largest value first. */
export function symmetricEigen3(matrix: readonly [Vector3, Vector3, Vector3]): EigenPair[] {
  const rows = matrix.map((row) => [...row]) as Rows;
  const axes = identity();
  for (let round = 0; round < MOST_ROUNDS && !isDiagonal(rows); round++) {
    for (const [p, q] of PAIRS) {
      if (rows[p][q] === 0) continue;
      const turn = turnThatSeparates(rows[p][p]!, rows[q][q]!, rows[p][q]!);
      for (const row of rows) turnPair(row, p, q, turn);
      turnRows(rows, p, q, turn);
      turnRows(axes, p, q, turn);
    }
  }
  const pairs = axes.map((axis, at) => ({ value: rows[at]![at]!, axis: vector(axis) }));
  return pairs.sort((a, b) => b.value - a.value);
}

function isDiagonal([[xx, xy, xz], [, yy, yz], [, , zz]]: Rows): boolean {
  return xy! ** 2 + xz! ** 2 + yz! ** 2 <= (xx! ** 2 + yy! ** 2 + zz! ** 2) * 1e-32;
}

/** The directions that the three vectors, as images of the axes, carry to vectors at right angles: longest first. */
export function principalAxes3(vectors: readonly [Vector3, Vector3, Vector3]): PrincipalAxis[] {
  const carried = vectors.map((each) => [...each]) as Rows;
  const axes = identity();
  let turned = true;
  for (let round = 0; round < MOST_ROUNDS && turned; round++) {
    turned = false;
    for (const [p, q] of PAIRS) {
      const [a, b] = [vector(carried[p]), vector(carried[q])];
      const [aa, bb, ab] = [dot(a, a), dot(b, b), dot(a, b)];
      if (!(Math.abs(ab) > 1e-15 * Math.sqrt(aa * bb))) continue;
      const turn = turnThatSeparates(aa, bb, ab);
      turnRows(carried, p, q, turn);
      turnRows(axes, p, q, turn);
      turned = true;
    }
  }
  const found = axes.map((axis, at) => ({
    axis: vector(axis),
    carried: vector(carried[at]!),
    size: Math.hypot(...carried[at]!),
  }));
  return found.sort((a, b) => b.size - a.size);
}

interface Turn {
  readonly cosine: number;
  readonly sine: number;
}

/** The smaller of the two turns after which the block [[pp, pq], [pq, qq]] has nothing beside its diagonal. */
function turnThatSeparates(pp: number, qq: number, pq: number): Turn {
  const slope = (qq - pp) / (2 * pq);
  const tangent = (slope < 0 ? -1 : 1) / (Math.abs(slope) + Math.hypot(slope, 1));
  const cosine = 1 / Math.hypot(tangent, 1);
  return { cosine, sine: tangent * cosine };
}

function turnPair(row: number[], p: number, q: number, { cosine, sine }: Turn): void {
  const [atP, atQ] = [row[p]!, row[q]!];
  row[p] = cosine * atP - sine * atQ;
  row[q] = sine * atP + cosine * atQ;
}

function turnRows(rows: Rows, p: 0 | 1 | 2, q: 0 | 1 | 2, { cosine, sine }: Turn): void {
  const [rowP, rowQ] = [rows[p], rows[q]];
  rows[p] = rowP.map((atP, at) => cosine * atP - sine * rowQ[at]!);
  rows[q] = rowQ.map((atQ, at) => sine * rowP[at]! + cosine * atQ);
}

function identity(): Rows {
  return [
    [1, 0, 0],
    [0, 1, 0],
    [0, 0, 1],
  ];
}

function vector(numbers: readonly number[]): Vector3 {
  return [numbers[0]!, numbers[1]!, numbers[2]!];
}
