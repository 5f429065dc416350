/**
 * The room of each letter on a path. Letters that follow each other share an edge, so that the line can be cut between
 * them. Where a path crosses itself, later letters lie over earlier ones: there a new layer begins.
 */
import { hundredths } from '../../../base/numbers/rounding.ts';
import type { Point } from '../../../base/paths/contours.ts';
import { segmenter } from '../../../base/text/segmenter.ts';
import { FrameTree } from '../../../geometry/frame-tree.ts';
import { intersectConvexPolygons, polygonBounds, signedPolygonArea, type Polygon } from '../../../geometry/polygons.ts';

/** A letter as the page has laid it on the path. */
export interface LetterChord {
  /** Where it begins and ends on the path. */
  readonly p: Point;
  readonly q: Point;
  /** Of length 1, to the side on which letters stand. */
  readonly normal: Point;
  /** Whether it is more than a blank. */
  readonly inked: boolean;
  /** How far along the line it begins. */
  readonly along: number;
  readonly advance: number;
}

export interface LetterCell {
  readonly along: number;
  readonly advance: number;
  /** Its corners: above the start, above the end, below the end, below the start. A blank has only a place. */
  readonly cell: Polygon;
}

/** In font sizes. */
const [ASCENT, DESCENT] = [1, 0.35];
/** Wider gaps belong to no letter, in font sizes. */
const MOST_GAP = 0.3;

export function letterCells(chords: readonly LetterChord[], fontSize: number): readonly LetterCell[] {
  const starts = chords.map(({ p, normal }): Edge => ({ at: p, normal }));
  const ends = chords.map(({ q, normal }): Edge => ({ at: q, normal }));
  const inked = alongLine(chords).filter((index) => chords[index]!.inked);
  for (const [place, index] of inked.entries()) {
    const before = inked[place - 1];
    if (before === undefined) continue;
    const [end, start] = [ends[before]!, starts[index]!];
    if (Math.hypot(start.at.x - end.at.x, start.at.y - end.at.y) > MOST_GAP * fontSize) continue;
    ends[before] = starts[index] = { at: middle(end.at, start.at), normal: sumOfNormals(end.normal, start.normal) };
  }
  return chords.map(({ p, q, inked, along, advance }, index) => {
    const [start, end, place] = [starts[index]!, ends[index]!, rounded(middle(p, q))];
    const corners = [beside(start, ASCENT), beside(end, ASCENT), beside(end, -DESCENT), beside(start, -DESCENT)];
    return { along, advance, cell: inked ? corners : [place, place, place, place] };
  });

  function beside({ at, normal }: Edge, height: number): Point {
    return rounded({ x: at.x + normal.x * height * fontSize, y: at.y + normal.y * height * fontSize });
  }
}

interface Edge {
  readonly at: Point;
  readonly normal: Point;
}

function alongLine(letters: readonly { readonly along: number }[]): number[] {
  return Array.from(letters.keys()).toSorted((a, b) => letters[a]!.along - letters[b]!.along || a - b);
}

const middle = (a: Point, b: Point): Point => ({ x: (a.x + b.x) / 2, y: (a.y + b.y) / 2 });

const rounded = ({ x, y }: Point): Point => ({ x: hundredths(x), y: hundredths(y) });

function sumOfNormals(a: Point, b: Point): Point {
  const [x, y] = [a.x + b.x, a.y + b.y];
  const length = Math.hypot(x, y) || 1;
  return { x: x / length, y: y / length };
}

/** Cells that share an edge overlap by what was rounded. */
const LEAST_OVERLAP = 0.5;

/** The letters with which new layers begin: always whole words. */
export function letterLayers(text: string, cells: readonly LetterCell[]): readonly number[] {
  const count = Math.min(text.length, cells.length);
  const words = wordStarts(text);
  const ranks = new Map(alongLine(cells).map((letter, rank) => [letter, rank]));
  const inked = cells.slice(0, count).flatMap(({ cell }, letter) => (areaOf(cell) > 0 ? [letter] : []));
  const boxes = new Map(inked.map((letter) => [letter, polygonBounds(cells[letter]!.cell)]));
  const tree = new FrameTree(boxes);
  const layers: number[] = [];
  let lastBlank = -1;
  for (let letter = 0; letter < count; letter += 1) {
    if (/\s/.test(text[letter]!)) lastBlank = letter;
    const box = boxes.get(letter);
    if (!box) continue;
    const first = layers.at(-1) ?? 0;
    const under = tree.meeting(box).filter((other) => {
      if (other < first || other >= letter || words[other] === words[letter]) return false;
      if (Math.abs(ranks.get(other)! - ranks.get(letter)!) === 1) return false;
      return areaOf(intersectConvexPolygons(cells[other]!.cell, cells[letter]!.cell)) > LEAST_OVERLAP;
    });
    if (under.length > 0) layers.push(lastBlank > Math.max(...under) ? lastBlank + 1 : words[letter]!);
  }
  return layers;
}

const areaOf = (polygon: Polygon): number => Math.abs(signedPolygonArea(polygon));

/** For each letter where its word begins. */
function wordStarts(text: string): readonly number[] {
  return Array.from(segmenter('und', 'word').segment(text)).flatMap(({ segment, index }) =>
    Array<number>(segment.length).fill(index),
  );
}
