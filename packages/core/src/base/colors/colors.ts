/**
 * Colours as texts. A file names a colour by its role in the theme's scheme (`accent`) or by hexadecimal digits
 * (`#E85D3F`): three or six of them, or four or eight, whose last ones tell how opaque it is.
 */
import { ownEntry } from '../data/plain-data.ts';
import { PATTERN_END } from '../text/character-classes.ts';
import { STABLE_ID_PATTERN } from '../text/stable-ids.ts';
import type { RgbaColor } from './color-math.ts';

const HEX_PATTERN = '#(?:[0-9a-fA-F]{3,4}|[0-9a-fA-F]{6}|[0-9a-fA-F]{8})';
const OPAQUE_HEX_PATTERN = '#(?:[0-9a-fA-F]{3}|[0-9a-fA-F]{6})';

export const HEX_COLOR = new RegExp(`^${HEX_PATTERN}${PATTERN_END}`, 'u');
/** A role's name or a hex colour. */
export const COLOR_TEXT = new RegExp(`^(?:${STABLE_ID_PATTERN}|${HEX_PATTERN})${PATTERN_END}`, 'u');
/** The same, where a colour can't be transparent. */
export const OPAQUE_COLOR_TEXT = new RegExp(`^(?:${STABLE_ID_PATTERN}|${OPAQUE_HEX_PATTERN})${PATTERN_END}`, 'u');

export function isHexColor(text: string): boolean {
  return HEX_COLOR.test(text);
}

export function isColorText(text: string): boolean {
  return COLOR_TEXT.test(text);
}

/** The six or eight digits of a hex colour, in the letter case they were written in. */
export function hexColorDigits(text: string): string | undefined {
  if (!isHexColor(text)) return undefined;
  const digits = text.slice(1);
  return digits.length < 6 ? digits.replace(/./g, '$&$&') : digits;
}

/** `#` and upper-case digits: eight for a colour that is not opaque, else six. Other texts stay as they are. */
export function canonicalHexColor(text: string): string {
  const digits = hexColorDigits(text)?.toUpperCase();
  return digits === undefined ? text : `#${digits.replace(/^(.{6})FF$/, '$1')}`;
}

/** The colour without its transparency. Other texts stay as they are. */
export function opaqueHexColor(text: string): string {
  const digits = hexColorDigits(text);
  return digits === undefined ? text : `#${digits.slice(0, 6)}`;
}

export function canonicalColor(text: string): string {
  return text.startsWith('#') ? canonicalHexColor(text) : text;
}

export function parseHexColor(text: string): RgbaColor | undefined {
  const digits = hexColorDigits(text);
  if (digits === undefined) return undefined;
  const channel = (start: number) => Number.parseInt(digits.slice(start, start + 2) || 'ff', 16) / 255;
  return { r: channel(0), g: channel(2), b: channel(4), a: channel(6) };
}

/** The colour's six digits. Whoever writes a transparent colour writes its alpha beside them, as an opacity. */
export function colorHex({ r, g, b }: RgbaColor): string {
  const digits = (channel: number) =>
    Math.round(Math.min(1, Math.max(0, channel)) * 255)
      .toString(16)
      .padStart(2, '0');
  return `#${digits(r)}${digits(g)}${digits(b)}`.toUpperCase();
}

/** What a colour text stands for in a scheme; nothing for a role that the scheme lacks. */
export function resolvedColor(text: string, roles: Readonly<Record<string, string>>): RgbaColor | undefined {
  return parseHexColor(text.startsWith('#') ? text : (ownEntry(roles, text) ?? ''));
}
