/**
 * Writes a diagram in two layers. The upper one takes the colours of the slide; the lower one keeps those of its author.
 * So what he coloured has to be cut out of whatever the diagram has below it, and lines and words upon it, whose inks
 * nobody could read there in every scheme, move down to him in black or white.
 */
import { Resvg } from '@resvg/resvg-js';
import { BoundedCache } from '@velmora/core/base/caches/bounded-cache';
import { relativeLuminance } from '@velmora/core/base/colors/color-math';
import { thousandths } from '@velmora/core/base/numbers/rounding';
import type { Point, Rect } from '@velmora/core/base/paths/contours';
import { frameCenter, grownRegion } from '@velmora/core/geometry/plane';
import { polygonBounds } from '@velmora/core/geometry/polygons';
import { pathContourPolyline } from '@velmora/core/geometry/path-lengths';
import { DIAGRAM_LAYER_STYLE, DIAGRAM_LAYERS } from '@velmora/core/markup/vocabulary';
import { GROUND, type Ink, type PaintInks, TEXT } from './diagram-inks.ts';
import type { DiagramMark } from './diagram-marks.ts';
import { shortPath } from './short-path.ts';
import { SVG_NAMESPACE } from './svg-tree.ts';

/** One stroke of the brush: an area, a line or letters. */
interface Part extends Rect {
  /** What has a higher number lies over it. */
  readonly order: number;
  readonly mark: DiagramMark;
  readonly way: 'fill' | 'stroke';
  readonly ink: Ink;
  readonly opacity: number;
  /** What hides all below it, and is the ground of what stands on it. */
  readonly isGround: boolean;
  /** Boxes around what it covers: a line that bends leaves most of its own box free. */
  readonly pieces: readonly Rect[];
}

export interface DiagramPage {
  /** What is seen, in the coordinates of the diagram. */
  readonly box: Rect;
  /** How much larger the picture wants to be than the diagram. */
  readonly scale: number;
}

export function layeredDiagram(marks: readonly DiagramMark[], inks: PaintInks, { box, scale }: DiagramPage): string {
  const parts = partsOf(marks, inks);
  const layers = new Layers(parts, box);
  for (const part of parts) {
    if (part.mark.middle) layers.write(part);
    else if (part.ink.kind === 'author') layers.paintAuthors(part, part.ink.color);
    else if (part.ink.kind === 'themed') layers.paintThemed(part, part.ink.hex);
  }
  const { x, y, width, height } = box;
  return (
    `<svg xmlns="${SVG_NAMESPACE}" width="${thousandths(width * scale)}" height="${thousandths(height * scale)}" ` +
    `viewBox="${x} ${y} ${width} ${height}"><style>${DIAGRAM_LAYER_STYLE}</style>${layers.written}</svg>`
  );
}

const [THEMED, AUTHOR] = DIAGRAM_LAYERS;

class Layers {
  readonly #cuts: Cuts;
  readonly #grounds: readonly Part[];
  readonly #authorsGrounds: readonly Part[];
  readonly #authorsLines: readonly Part[];
  readonly #gaps: readonly Part[];
  readonly #drawn = { [THEMED]: [] as string[], [AUTHOR]: [] as string[] };
  readonly #letters = { [THEMED]: [] as string[], [AUTHOR]: [] as string[] };

  constructor(parts: readonly Part[], box: Rect) {
    this.#cuts = new Cuts(box);
    this.#grounds = parts.filter(({ isGround }) => isGround);
    this.#authorsGrounds = this.#grounds.filter(({ ink }) => ink.kind === 'author');
    this.#authorsLines = parts.filter(({ ink, way }) => way === 'stroke' && ink.kind === 'author');
    this.#gaps = parts.filter(({ ink }) => ink.kind === 'gap');
  }

  get written(): string {
    const layer = (name: (typeof DIAGRAM_LAYERS)[number]) =>
      `<g id="${name}">${[...this.#drawn[name], ...this.#letters[name]].join('')}</g>`;
    return `<defs>${this.#cuts.definitions.join('')}</defs>${layer(AUTHOR)}${layer(THEMED)}`;
  }

  /** Words come last: nothing is meant to cover them. */
  write(part: Part): void {
    const { ink } = part;
    if (ink.kind === 'author') this.#letters[AUTHOR].push(drawnPart(part, ink.color));
    else if (ink.kind === 'themed') this.#letters[THEMED].push(drawnPart(part, ink.hex));
  }

  paintAuthors(part: Part, color: string): void {
    this.#drawn[AUTHOR].push(this.#cuts.clipped(drawnPart(part, color), this.#awayFromGaps(part)));
  }

  paintThemed(part: Part, color: string): void {
    const cuts = this.#cuts;
    const drawn = drawnPart(part, color);
    const covered = over(part, this.#authorsGrounds).map((ground) => cuts.outside(ground));
    const kept = [...this.#awayFromGaps(part), ...covered];
    if (part.isGround) {
      const lines = over(part, this.#authorsLines).map((line) => drawnPart(line, '#000000'));
      this.#drawn[THEMED].push(cuts.masked(cuts.clipped(drawn, kept), lines));
      return;
    }
    // The outline of an area doesn't lie on it.
    const beneath = under(part, this.#authorsGrounds).filter(({ mark }) => mark !== part.mark);
    const outside = beneath.map((ground) => cuts.outside(ground));
    this.#drawn[THEMED].push(cuts.clipped(drawn, [...kept, ...outside]));
    for (const ground of beneath) {
      const shapes = under(part, this.#grounds).filter((shape) => shape.order > ground.order && meet(shape, ground));
      // On a shape of the theme that stands on the author's, the line is of the theme again.
      for (const shape of shapes.filter(({ ink }) => ink.kind === 'themed')) {
        this.#drawn[THEMED].push(cuts.clipped(drawn, [...kept, cuts.inside(ground), cuts.inside(shape)]));
      }
      const shown = [...kept, cuts.inside(ground), ...shapes.map((shape) => cuts.outside(shape))];
      this.#drawn[AUTHOR].push(cuts.clipped(drawnPart(part, readableOn(ground)), shown));
    }
  }

  /** Lines end where the words upon them begin. */
  #awayFromGaps(part: Part): readonly string[] {
    return part.way === 'fill' ? [] : over(part, this.#gaps).map((gap) => this.#cuts.outside(gap));
  }
}

// Parts

function partsOf(marks: readonly DiagramMark[], inks: PaintInks): readonly Part[] {
  const parts: Part[] = [];
  const add = (part: Omit<Part, 'order'>) => parts.push({ ...part, order: parts.length });
  for (const mark of marks) {
    const { fill, fillOpacity, stroke, strokeOpacity, bounds, lineWidth, middle } = mark;
    const ground = groundAt(parts, middle ?? frameCenter(bounds));
    const filled = fill && (middle ? (inks.letters(fill) ?? lettersOn(ground)) : inks.fill(fill));
    if (filled && fillOpacity > 0) {
      const isGround = !middle && fillOpacity > 0.5 && Math.min(bounds.width, bounds.height) > LEAST_GROUND;
      const opacity = isGround && filled.kind === 'themed' ? 1 : fillOpacity; // words are to be read on it
      add({ ...bounds, mark, way: 'fill', ink: filled, opacity, isGround, pieces: [bounds] });
    }
    if (stroke && strokeOpacity > 0 && filled?.kind !== 'gap' && !middle) {
      const own = inks.stroke(stroke);
      const isLost = own === filled && own === ground?.ink; // an area on one of the same colour
      const line = { way: 'stroke', ink: isLost ? GROUND : own, opacity: strokeOpacity, isGround: false } as const;
      add({ ...grownRegion(bounds, lineWidth / 2), mark, ...line, pieces: linePieces(mark) });
    }
  }
  return parts;
}

/** Smaller areas are arrowheads and dots, which belong to lines. In pixels. */
const LEAST_GROUND = 14;

const groundAt = (parts: readonly Part[], point: Point): Part | undefined =>
  parts.findLast((part) => part.isGround && part.ink.kind !== 'gap' && contains(part.mark, point));

function lettersOn(ground: Part | undefined): Ink {
  if (ground?.ink.kind === 'author') return { kind: 'author', color: readableOn(ground) };
  return ground?.ink.kind === 'themed' && ground.ink.isStrong ? GROUND : TEXT;
}

const over = (part: Part, others: readonly Part[]): readonly Part[] =>
  others.filter((other) => other.order > part.order && meet(part, other));

const under = (part: Part, others: readonly Part[]): readonly Part[] =>
  others.filter((other) => other.order < part.order && meet(part, other));

/** Black or white, whichever differs more from what the author chose. */
function readableOn({ ink }: Part): string {
  return ink.kind === 'author' && luminances.get(ink.color, luminanceOf) < 0.179 ? '#ffffff' : '#000000';
}

const luminances = new BoundedCache<string, number>(200);

/** Authors write colours in any way that style sheets know, so one is painted to see what it is. */
function luminanceOf(color: string): number {
  const pixel = new Resvg(
    `<svg xmlns="${SVG_NAMESPACE}" width="1" height="1"><path d="M0 0h1v1h-1z" fill="${color}"/></svg>`,
    { font: { loadSystemFonts: false }, background: '#ffffff' },
  ).render().pixels;
  const [r = 0, g = 0, b = 0] = Array.from(pixel, (channel) => channel / 255);
  return relativeLuminance({ r, g, b, a: 1 });
}

// Geometry

function meet(a: Part, b: Part): boolean {
  return boxesMeet(a, b) && a.pieces.some((one) => b.pieces.some((other) => boxesMeet(one, other)));
}

function linePieces({ contours, lineWidth }: DiagramMark): readonly Rect[] {
  return contours.flatMap((contour) => {
    const line = pathContourPolyline(contour);
    const ends = contour.closed ? [...line, ...line.slice(0, 1)] : line;
    return ends.slice(1).map((end, index) => grownRegion(polygonBounds([ends[index]!, end]), lineWidth / 2));
  });
}

function boxesMeet(a: Rect, b: Rect): boolean {
  return a.x < b.x + b.width && b.x < a.x + a.width && a.y < b.y + b.height && b.y < a.y + a.height;
}

function contains({ contours, bounds }: DiagramMark, { x, y }: Point): boolean {
  if (x < bounds.x || y < bounds.y || x > bounds.x + bounds.width || y > bounds.y + bounds.height) return false;
  let isInside = false;
  for (const contour of contours) {
    const line = pathContourPolyline(contour);
    for (let index = 0, before = line.length - 1; index < line.length; before = index++) {
      const [a, b] = [line[index]!, line[before]!];
      if (a.y > y !== b.y > y && x < ((b.x - a.x) * (y - a.y)) / (b.y - a.y) + a.x) isInside = !isInside;
    }
  }
  return isInside;
}

// Writing

function drawnPart({ mark, way, opacity }: Part, color: string): string {
  const d = shortPath(mark.contours);
  const faint = opacity < 1 ? ` ${way}-opacity="${thousandths(opacity)}"` : '';
  if (way === 'fill') return `<path d="${d}" fill="${color}"${faint}/>`;
  const line = Object.entries(mark.line).map(([name, value]) => ` ${name}="${value}"`);
  const width = thousandths(mark.lineWidth);
  return `<path d="${d}" fill="none" stroke="${color}" stroke-width="${width}"${faint}${line.join('')}/>`;
}

/** The paths by which parts are cut, each of them once. */
class Cuts {
  readonly definitions: string[] = [];
  readonly #known = new Map<string, string>();
  readonly #box: string;
  readonly #area: string;

  constructor({ x, y, width, height }: Rect) {
    this.#area = `x="${x}" y="${y}" width="${width}" height="${height}"`;
    this.#box = `M${x} ${y}h${width}v${height}h${-width}Z`;
  }

  inside({ mark }: Part): string {
    return this.#clip(shortPath(mark.contours));
  }

  outside({ mark }: Part): string {
    return this.#clip(`${this.#box}${shortPath(mark.contours)}`);
  }

  #clip(path: string): string {
    return this.#defined('clip', path, (id) => {
      return `<clipPath id="${id}"><path d="${path}" clip-rule="evenodd"/></clipPath>`;
    });
  }

  clipped(drawn: string, clips: readonly string[]): string {
    return [...new Set(clips)].reduce((inner, id) => `<g clip-path="url(#${id})">${inner}</g>`, drawn);
  }

  /** Without what the lines cover. */
  masked(drawn: string, lines: readonly string[]): string {
    if (lines.length === 0) return drawn;
    const white = `<path d="${this.#box}" fill="#ffffff"/>`;
    const id = this.#defined('mask', lines.join(''), (name) => {
      return `<mask id="${name}" maskUnits="userSpaceOnUse" ${this.#area}>${white}${lines.join('')}</mask>`;
    });
    return `<g mask="url(#${id})">${drawn}</g>`;
  }

  #defined(kind: string, key: string, write: (id: string) => string): string {
    const known = this.#known.get(`${kind} ${key}`);
    if (known !== undefined) return known;
    const id = `${kind}-${this.#known.size + 1}`;
    this.#known.set(`${kind} ${key}`, id);
    this.definitions.push(write(id));
    return id;
  }
}
