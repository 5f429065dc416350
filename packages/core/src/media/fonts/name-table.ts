/**
 * The names in a font. A name stands there once for each system and language; the American English one for Windows
 * is preferred, then the one for old Macs, then any other.
 */
import { viewOf } from '../bytes.ts';
import type { TableRecord } from './sfnt.ts';

export interface FontName {
  readonly value: string;
  readonly english: boolean;
}

/** By name ID: 1 is the family, 2 the style, 4 the full name and so on. */
export type FontNames = ReadonlyMap<number, FontName>;

const RECORD_LENGTH = 12;

/**
 * Names from here on have no meaning yet, or belong to axes and features; nobody asks for them. A damaged table could
 * have tens of thousands, each of them as long as the last.
 */
const FIRST_OTHER_NAME = 26;

export function readNameTable(bytes: Uint8Array, table: TableRecord | undefined): FontNames {
  const names = new Map<number, FontName & { rank: number }>();
  const end = table ? Math.min(table.offset + table.length, bytes.length) : 0;
  if (!table || end - table.offset < 6) return names;

  const view = viewOf(bytes);
  const strings = table.offset + view.getUint16(table.offset + 4);
  const first = table.offset + 6;
  const count = Math.min(view.getUint16(table.offset + 2), Math.floor((end - first) / RECORD_LENGTH));
  for (let at = first; at < first + count * RECORD_LENGTH; at += RECORD_LENGTH) {
    const id = view.getUint16(at + 6);
    const rank = rankOf(view.getUint16(at), view.getUint16(at + 2), view.getUint16(at + 4));
    const start = strings + view.getUint16(at + 10);
    const stop = start + view.getUint16(at + 8);
    if (rank === undefined || id >= FIRST_OTHER_NAME || stop > bytes.length) continue;
    if (rank >= (names.get(id)?.rank ?? Infinity)) continue;
    const text = bytes.subarray(start, stop);
    const value = (rank === MAC_ENGLISH ? MAC_ROMAN : UTF_16).decode(text).trim();
    names.set(id, { value, english: rank < OTHER, rank });
  }
  return names;
}

const WINDOWS_ENGLISH = 0;
const MAC_ENGLISH = 1;
const OTHER = 2;

/** The lower, the better; nothing for a record that isn't read. */
function rankOf(platform: number, encoding: number, language: number): number | undefined {
  if (platform === 3) return language === 0x0409 ? WINDOWS_ENGLISH : OTHER;
  if (platform === 1) return encoding === 0 && language === 0 ? MAC_ENGLISH : undefined;
  return platform === 0 ? OTHER : undefined;
}

const UTF_16 = new TextDecoder('utf-16be');
const MAC_ROMAN = new TextDecoder('macintosh');
