/**
 * What of the slide something covers, as a grid of cells. Each cell knows how near to the eye the thing is there, so that
 * two of them can be asked which lies in front.
 */
import type { Frame } from '@velmora/core/objects/records/property-values';
import type { SlideSize } from '@velmora/core/themes/records';

/** Along the longer side of the slide. */
const CELLS = 640;

/** On the slide, with its nearness: one over the distance from the eye, which runs evenly over a flat face. */
export interface SeenPoint {
  readonly x: number;
  readonly y: number;
  readonly nearness: number;
}

export class Silhouette {
  /** Of a cell, in slide pixels. */
  readonly #side: number;
  readonly #columns: number;
  readonly #rows: number;
  /** By cell, row by row; 0 where nothing is. */
  readonly #nearness: Float32Array;

  constructor({ width, height }: SlideSize) {
    this.#side = Math.max(width, height) / CELLS;
    this.#columns = Math.ceil(width / this.#side);
    this.#rows = Math.ceil(height / this.#side);
    this.#nearness = new Float32Array(this.#columns * this.#rows);
  }

  /** @param corners of a convex face */
  addFace(corners: readonly SeenPoint[]): void {
    for (let corner = 2; corner < corners.length; corner++) {
      this.#addTriangle(corners[0]!, corners[corner - 1]!, corners[corner]!);
    }
  }

  /** Lies behind everything that has a place in space. */
  addRectangle({ x, y, width, height }: Frame): void {
    const [left, right] = this.#cellsBetween(x, x + width, this.#columns);
    const [top, bottom] = this.#cellsBetween(y, y + height, this.#rows);
    for (let row = top; row <= bottom; row++) {
      this.#nearness.fill(FARTHEST, row * this.#columns + left, row * this.#columns + Math.max(left, right + 1));
    }
  }

  /** Takes the other one in. */
  add(other: Silhouette): void {
    for (const [cell, nearness] of other.#nearness.entries()) {
      if (nearness > this.#nearness[cell]!) this.#nearness[cell] = nearness;
    }
  }

  /** Takes away what lies outside of the other one. */
  cutTo(other: Silhouette): void {
    for (const [cell, nearness] of other.#nearness.entries()) if (nearness === 0) this.#nearness[cell] = 0;
  }

  /** The part of it, from 0 to 1, that the other one hides. */
  hiddenBehind(other: Silhouette): number {
    let [all, hidden] = [0, 0];
    for (const [cell, nearness] of this.#nearness.entries()) {
      if (nearness === 0) continue;
      all += 1;
      if (other.#nearness[cell]! > nearness) hidden += 1;
    }
    return all === 0 ? 0 : hidden / all;
  }

  /** On the slide; null when nothing of it is seen. */
  bounds(): Frame | null {
    let [left, right, top, bottom] = [Infinity, -Infinity, Infinity, -Infinity];
    for (let row = 0; row < this.#rows; row++) {
      for (let column = 0; column < this.#columns; column++) {
        if (this.#nearness[row * this.#columns + column] === 0) continue;
        left = Math.min(left, column);
        right = Math.max(right, column);
        top = Math.min(top, row);
        bottom = Math.max(bottom, row);
      }
    }
    if (left > right) return null;
    const side = this.#side;
    return { x: left * side, y: top * side, width: (right - left + 1) * side, height: (bottom - top + 1) * side };
  }

  /** Marks the cells whose middle the triangle holds. */
  #addTriangle(a: SeenPoint, b: SeenPoint, c: SeenPoint): void {
    const area = (b.x - a.x) * (c.y - a.y) - (c.x - a.x) * (b.y - a.y);
    if (area === 0) return;
    const [left, right] = this.#cellsBetween(Math.min(a.x, b.x, c.x), Math.max(a.x, b.x, c.x), this.#columns);
    const [top, bottom] = this.#cellsBetween(Math.min(a.y, b.y, c.y), Math.max(a.y, b.y, c.y), this.#rows);
    for (let row = top; row <= bottom; row++) {
      const y = (row + 0.5) * this.#side;
      for (let column = left; column <= right; column++) {
        const x = (column + 0.5) * this.#side;
        const shareB = ((x - a.x) * (c.y - a.y) - (c.x - a.x) * (y - a.y)) / area;
        const shareC = ((b.x - a.x) * (y - a.y) - (x - a.x) * (b.y - a.y)) / area;
        if (shareB < 0 || shareC < 0 || shareB + shareC > 1) continue;
        const nearness = a.nearness + shareB * (b.nearness - a.nearness) + shareC * (c.nearness - a.nearness);
        const cell = row * this.#columns + column;
        if (nearness > this.#nearness[cell]!) this.#nearness[cell] = nearness;
      }
    }
  }

  /** The first and the last cell whose middle lies between the places. */
  #cellsBetween(from: number, to: number, count: number): readonly [number, number] {
    return [Math.max(0, Math.ceil(from / this.#side - 0.5)), Math.min(count - 1, Math.floor(to / this.#side - 0.5))];
  }
}

/** Flat objects lie under the whole 3D layer. */
const FARTHEST = 1e-30;
