/** SVG: the size stands in the attributes of the root element, which may come after much else. */
import { part, type PartReading } from '../../part-readings.ts';
import type { PictureSize } from '../types.ts';

/** A root element begins near the start of any real drawing, but some editors keep their whole source in it. */
const FURTHEST_ROOT_END = 1 << 24;

export function* svgFileSize(): PartReading<PictureSize | undefined> {
  for (let length = 4096; length <= FURTHEST_ROOT_END; length *= 4) {
    const bytes = yield* part(0, length);
    const attributes = svgRootAttributes(new TextDecoder().decode(bytes));
    if (attributes === undefined) return undefined;
    if (attributes !== MORE) return svgSize(attributes);
    if (bytes.length < length) return undefined;
  }
  return undefined;
}

/** The text ends before the root element does. */
export const MORE = Symbol('more');

/**
 * The attributes of the root element as written, given the beginning of a file; nothing when it is no SVG. Without its
 * namespace it is none: no browser draws it.
 */
export function svgRootAttributes(text: string): string | typeof MORE | undefined {
  let at = text.indexOf('<');
  while (at >= 0 && (text[at + 1] === '!' || text[at + 1] === '?')) {
    const end = declarationEnd(text, at);
    at = end < 0 ? -1 : text.indexOf('<', end);
  }
  if (at < 0 || at + 1 === text.length) return MORE;

  const name = /^[a-z_][\w.:-]*/i.exec(text.slice(at + 1, at + 257))?.[0];
  if (name === undefined) return undefined;
  const start = at + 1 + name.length;
  if (start === text.length) return MORE;
  const root = /^(?:([^:]+):)?svg$/i.exec(name);
  if (!root) return undefined;

  const end = tagEnd(text, start);
  if (end < 0) return MORE;
  const attributes = text.slice(start, end);
  const namespace = root[1] === undefined ? 'xmlns' : `xmlns:${root[1]}`;
  const isDeclared = Array.from(attributes.matchAll(ATTRIBUTE)).some(([, attribute]) => attribute === namespace);
  return isDeclared ? attributes : undefined;
}

/**
 * Where a comment, an instruction or a document type ends; −1 when the text ends first. A document type can hold
 * declarations, comments and quoted texts of its own.
 */
export function declarationEnd(text: string, start: number): number {
  const mark = /<!--|<\?|["'[\]<>]/g;
  mark.lastIndex = start;
  let open = 0;
  for (let found = mark.exec(text); found; found = mark.exec(text)) {
    const closing = CLOSINGS.get(found[0]);
    if (closing !== undefined) {
      const end = text.indexOf(closing, mark.lastIndex);
      if (end < 0) return -1;
      mark.lastIndex = end + closing.length;
    } else {
      open += found[0] === '<' || found[0] === '[' ? 1 : -1;
    }
    if (open === 0) return mark.lastIndex;
  }
  return -1;
}

const CLOSINGS = new Map([
  ['<!--', '-->'],
  ['<?', '?>'],
  ['"', '"'],
  ["'", "'"],
]);

/** The first ">" outside quotes. */
function tagEnd(text: string, start: number): number {
  let quote = '';
  for (let at = start; at < text.length; at++) {
    const character = text[at]!;
    if (quote) {
      if (character === quote) quote = '';
    } else if (character === '"' || character === "'") {
      quote = character;
    } else if (character === '>') {
      return at;
    }
  }
  return -1;
}

/** The size that the drawing gives itself; without any, the one at which browsers show it. */
export function svgSize(rootAttributes: string): PictureSize {
  const attributes = new Map<string, string>();
  for (const [, name, double, single, bare] of rootAttributes.matchAll(ATTRIBUTE)) {
    attributes.set(name!.toLowerCase(), double ?? single ?? bare ?? '');
  }
  const view = viewBoxSize(attributes.get('viewbox') ?? '');
  const width = lengthInPixels(attributes.get('width') ?? '');
  const height = lengthInPixels(attributes.get('height') ?? '');
  if (view && width === undefined && height !== undefined)
    return { width: (height * view.width) / view.height, height };
  if (view && height === undefined && width !== undefined) return { width, height: (width * view.height) / view.width };
  return { width: width ?? view?.width ?? 300, height: height ?? view?.height ?? 150 };
}

const ATTRIBUTE = /([^\s=>"'/]+)(?:\s*=\s*(?:"([^"]*)"|'([^']*)'|([^\s>]+)))?/g;

function viewBoxSize(value: string): PictureSize | undefined {
  const [, , width, height, ...more] = value
    .trim()
    .split(/[\s,]+/)
    .map(Number);
  if (more.length > 0 || !isLength(width) || !isLength(height)) return undefined;
  return { width, height };
}

const PIXELS_PER_UNIT = new Map([
  ['', 1],
  ['px', 1],
  ['in', 96],
  ['cm', 96 / 2.54],
  ['mm', 96 / 25.4],
  ['q', 96 / 101.6],
  ['pt', 96 / 72],
  ['pc', 16],
  ['em', 16],
  ['rem', 16],
  ['ex', 8],
  ['ch', 8],
]);

/** Nothing for shares of a page that isn't there, and for what is no length. */
function lengthInPixels(value: string): number | undefined {
  const [, number, unit] = /^\s*([+-]?[\d.]+(?:e[+-]?\d+)?)([a-z]*)\s*$/i.exec(value) ?? [];
  const pixels = Number(number) * (PIXELS_PER_UNIT.get(unit?.toLowerCase() ?? '') ?? Number.NaN);
  return isLength(pixels) ? pixels : undefined;
}

function isLength(value: number | undefined): value is number {
  return value !== undefined && value > 0 && value < Infinity;
}
