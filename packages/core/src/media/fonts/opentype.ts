/** What a font says about itself: its names, weights, axes, and whether it may be embedded. */
import { clamp, type NumberRange } from '../../base/numbers/rounding.ts';
import { latin1, viewOf } from '../bytes.ts';
import { readNameTable } from './name-table.ts';
import type { FontNames } from './name-table.ts';
import { POSTSCRIPT_OUTLINES, tableBytes, tableDirectory } from './sfnt.ts';

/** What the font's maker lets others do with a copy inside a document. */
export type EmbeddingPermission =
  | 'installable'
  | 'editable'
  | 'view-and-print'
  | 'bitmaps-only'
  | 'restricted'
  | 'unknown';

export interface FontInfo {
  readonly family: string;
  readonly subfamily: string;
  readonly fullName: string;
  readonly postscriptName: string;
  /** Whole numbers from 1 to 1000; the same twice unless the weight varies. */
  readonly weight: NumberRange;
  readonly italic: boolean;
  /** From 1, the narrowest, to 9; 5 is normal. */
  readonly width: number;
  /** The tags of the axes other than the weight, sorted. */
  readonly axes: readonly string[];
  /** The text sizes that the font has shapes for. */
  readonly opticalSize?: NumberRange;
  readonly embedding: EmbeddingPermission;
  /** Whether the outlines are PostScript's. */
  readonly cff: boolean;
}

/** The facts of the face whose table directory begins there. What the font leaves out or cuts short has a default. */
export function fontInfo(bytes: Uint8Array, directoryOffset = 0): FontInfo {
  const tables = tableDirectory(bytes, directoryOffset);
  const view = (tag: string) => viewOf(tableBytes(bytes, tables.get(tag)));
  const os2 = view('OS/2');
  const axes = variationAxes(tableBytes(bytes, tables.get('fvar')));
  const weightClass = uint16(os2, 4) ?? 400;
  const weight = axes.get('wght') ?? { min: weightClass, max: weightClass };
  const opticalSize = axes.get('opsz');
  return {
    ...fontNames(readNameTable(bytes, tables.get('name'))),
    weight: { min: wholeWeight(weight.min), max: wholeWeight(weight.max) },
    italic: ((uint16(os2, 62) ?? 0) & 1) !== 0 || ((uint16(view('head'), 44) ?? 0) & 2) !== 0,
    width: uint16(os2, 6) ?? 5,
    axes: [...axes.keys()].filter((tag) => tag !== 'wght').sort(),
    ...(opticalSize && { opticalSize }),
    embedding: embeddingPermission(uint16(os2, 0) ?? 0, uint16(os2, 8)),
    cff: bytes.length >= directoryOffset + 4 && viewOf(bytes).getUint32(directoryOffset) === POSTSCRIPT_OUTLINES,
  };
}

/** The number at that place of a table; nothing when the table ends before it. */
function uint16(table: DataView, at: number): number | undefined {
  return at + 2 <= table.byteLength ? table.getUint16(at) : undefined;
}

function fontNames(names: FontNames): Pick<FontInfo, 'family' | 'subfamily' | 'fullName' | 'postscriptName'> {
  const name = (id: number) => names.get(id)?.value;
  const english = (id: number) => (names.get(id)?.english ? name(id) : undefined);
  const family = english(16) || english(1) || name(16) || name(1) || '';
  return {
    family,
    subfamily: name(17) || name(2) || 'Regular',
    fullName: name(4) || family,
    postscriptName: name(6) || '',
  };
}

function variationAxes(fvar: Uint8Array): ReadonlyMap<string, NumberRange> {
  const axes = new Map<string, NumberRange>();
  if (fvar.length < 16) return axes;
  const view = viewOf(fvar);
  const [start, count, size] = [view.getUint16(4), view.getUint16(8), view.getUint16(10)];
  for (let index = 0; index < count; index++) {
    const at = start + index * size;
    if (at + 20 > fvar.length) break;
    axes.set(latin1(fvar, at, at + 4), { min: view.getInt32(at + 4) / 65536, max: view.getInt32(at + 12) / 65536 });
  }
  return axes;
}

function wholeWeight(weight: number): number {
  return clamp(Math.round(weight), 1, 1000);
}

/** The bits of `fsType` that grant a use, from the strictest on. */
const USES: readonly (readonly [bit: number, permission: EmbeddingPermission])[] = [
  [0x0002, 'restricted'],
  [0x0004, 'view-and-print'],
  [0x0008, 'editable'],
];
const BITMAPS_ONLY = 0x0200;

function embeddingPermission(version: number, fsType: number | undefined): EmbeddingPermission {
  if (fsType === undefined) return 'unknown';
  const granted = USES.filter(([bit]) => fsType & bit);
  // Only one bit should be set. Up to version 2 of the table several could be, and the most generous counts.
  const use = granted.at(version < 3 ? -1 : 0)?.[1] ?? 'installable';
  return use !== 'restricted' && fsType & BITMAPS_ONLY ? 'bitmaps-only' : use;
}
