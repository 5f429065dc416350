/**
 * The two spellings in which JSON is written: canonical, one line that is the same for the same data, for digests
 * and keys; and laid out, for files that people read and compare.
 */
import { isRecord } from '../data/plain-data.ts';

/** No white space, keys sorted by code unit, members without a value left out. */
export function canonicalJson(value: unknown): string {
  if (Array.isArray(value)) return `[${Array.from(value, canonicalJson).join(',')}]`;
  if (isRecord(value)) {
    const keys = Object.keys(value).filter((key) => value[key] !== undefined);
    return `{${keys
      .sort()
      .map((key) => `${JSON.stringify(key)}:${canonicalJson(value[key])}`)
      .join(',')}}`;
  }
  if (typeof value === 'number' && !Number.isFinite(value)) {
    throw new TypeError('Canonical JSON holds only finite numbers');
  }
  return JSON.stringify(value) ?? 'null';
}

/** In a layout record: an empty line between the entries. A symbol, since every text can be a member's name. */
export const SPACED = Symbol('spaced');

/**
 * How a record or list is laid out. Without a layout it stands on one line; `true` gives every entry a line of its
 * own, `'spaced'` an empty line between them too, with the entries broken in turn. A record says it for each member:
 * by its name, a list's item by its index, and `*` for all others.
 */
export type JsonLayout = true | 'spaced' | JsonLayoutRecord | undefined;
export interface JsonLayoutRecord {
  readonly [member: string]: JsonLayout;
  readonly [SPACED]?: true;
}

/** `indent` stands before the closing bracket; entries have two more spaces. */
export function writeJsonValue(value: unknown, layout?: JsonLayout, indent = ''): string {
  if (!layout || typeof value !== 'object' || value === null) return JSON.stringify(value) ?? 'null';
  const inner = `${indent}  `;
  const write = (entry: unknown, name: string) => writeJsonValue(entry, memberLayout(layout, name), inner);
  const entries = Array.isArray(value)
    ? value.map((item, index) => inner + write(item, String(index)))
    : Object.entries(value)
        .filter(([, member]) => member !== undefined)
        .map(([key, member]) => `${inner}${JSON.stringify(key)}: ${write(member, key)}`);
  const [opening, closing] = Array.isArray(value) ? '[]' : '{}';
  if (entries.length === 0) return `${opening}${closing}`;
  const separator = isSpaced(layout) ? ',\n\n' : ',\n';
  return `${opening}\n${entries.join(separator)}\n${indent}${closing}`;
}

function isSpaced(layout: true | 'spaced' | JsonLayoutRecord): boolean {
  return layout === 'spaced' || (layout !== true && layout[SPACED] === true);
}

function memberLayout(layout: true | 'spaced' | JsonLayoutRecord, name: string): JsonLayout {
  if (layout === true) return undefined;
  if (layout === 'spaced') return true;
  const named = [name, '*'].find((each) => Object.hasOwn(layout, each));
  if (named !== undefined) return layout[named];
  return isSpaced(layout) ? true : undefined;
}
