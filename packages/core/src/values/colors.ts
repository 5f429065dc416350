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
  isHexColor,
  OPAQUE_COLOR_TEXT,
} from '../base/colors/colors.ts';
import { isPlainRecord, isRecord, type PlainRecord } from '../base/data/plain-data.ts';
import { validStableId } from '../base/text/stable-ids.ts';
import type { KeyPath } from '../messages/any-message.ts';
import { placedRefusal } from '../messages/author-message.ts';
import { locationText } from '../messages/format-message.ts';
import type { TextFormat } from './formats.ts';
import { assertExactKeys } from './record-keys.ts';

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

/** The colour text that a request's `{ role }` or `{ hex }` stands for. */
export function structuredColor(value: unknown, at: KeyPath): string {
  if (!isPlainRecord(value)) throw new TypeError(`${locationText(at)} must be a { role } or { hex } color`);
  if (Object.hasOwn(value, 'role')) {
    assertExactKeys(value, ['role'], at);
    if (validStableId(value.role)) return value.role;
    throw new TypeError(`${locationText(at)}.role must be a color role`);
  }
  assertExactKeys(value, ['hex'], at);
  if (typeof value.hex === 'string' && isHexColor(value.hex)) return value.hex;
  throw new TypeError(`${locationText(at)}.hex must be a hex color`);
}

/** A request's fill as files spell it. What is no fill stays as it is, for the property's format to refuse. */
export function structuredFill(value: unknown, at: KeyPath): unknown {
  if (!isPlainRecord(value)) return value;
  const keys = Object.keys(value);
  if (value.type === 'none' && keys.length === 1) return 'none';
  if (value.type === 'solid' && keys.every((key) => key === 'type' || key === 'color')) {
    if (isPlainRecord(value.color) && value.color.role === 'none') {
      throw new TypeError(`${locationText(at)}.color names the role none, which no theme has`);
    }
    return structuredColor(value.color, [...at, 'color']);
  }
  return structuredGradient(value, at);
}

function structuredGradient(value: PlainRecord, at: KeyPath): unknown {
  if (!Array.isArray(value.stops)) return value;
  const stops = value.stops.map((stop: unknown, index) =>
    isPlainRecord(stop) ? { ...stop, color: structuredColor(stop.color, [...at, 'stops', index, 'color']) } : stop,
  );
  return { ...value, stops };
}
