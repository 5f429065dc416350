/**
 * Colours and fills read with refusals.
 *
 * They have three spellings. A file writes a colour as text and a solid fill as its colour; in memory a fill always
 * is a record with a type; and a request says which kind of colour it means, `{ role }` or `{ hex }`, since it often
 * comes from a program that would otherwise invent a role.
 */
import {
  canonicalColor,
  canonicalHexColor,
  COLOR_TEXT,
  HEX_COLOR,
  isColorText,
  OPAQUE_COLOR_TEXT,
} from '../base/colors/colors.ts';
import { isRecord } from '../base/data/plain-data.ts';
import type { KeyPath } from '../messages/any-message.ts';
import { placedRefusal } from '../messages/author-message.ts';
import type { TextFormat } from './formats.ts';

export const FONT_WEIGHTS = [100, 200, 300, 400, 500, 600, 700, 800, 900] as const;

/** The fonts that a theme gives. */
export const RENDER_FONT_ROLES = ['display', 'body', 'mono'] as const;

export const HEX_COLOR_VALUE: TextFormat = {
  kind: 'text',
  pattern: HEX_COLOR,
  describe: 'describe.hex-color',
  check: (text) => canonicalHexColor(text),
};

/** A colour role or a hex colour. */
export const COLOR_VALUE: TextFormat = {
  kind: 'text',
  pattern: COLOR_TEXT,
  describe: 'describe.color',
  check: (text) => canonicalColor(text),
};

/** The same, where nothing can shine through. */
export const OPAQUE_COLOR_VALUE: TextFormat = {
  kind: 'text',
  pattern: OPAQUE_COLOR_TEXT,
  describe: 'describe.opaque-color',
  check: (text) => canonicalColor(text),
};

/** A file's fill in its form in memory. Only its spelling is judged: the property's format reads the rest. */
export function fillFromSource(value: unknown, at: KeyPath): unknown {
  if (value === 'none') return { type: 'none' };
  if (typeof value === 'string') return isColorText(value) ? { type: 'solid', color: canonicalColor(value) } : value;
  if (!isRecord(value)) return value;
  const { type, stops } = value;
  if (type === 'solid' || type === 'none' || !Array.isArray(stops) || !stops.every(hasColorText)) {
    throw placedRefusal(new TypeError(), { code: 'file.fill-spelling', values: { at } }, at);
  }
  return { ...value, stops: stops.map(canonicalStop) };
}

function hasColorText(stop: unknown): boolean {
  return !isRecord(stop) || stop.color === undefined || typeof stop.color === 'string';
}

function canonicalStop(stop: unknown): unknown {
  if (!isRecord(stop) || typeof stop.color !== 'string' || !isColorText(stop.color)) return stop;
  return { ...stop, color: canonicalColor(stop.color) };
}
