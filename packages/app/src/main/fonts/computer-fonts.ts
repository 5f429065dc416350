/**
 * The fonts of this computer, as far as a theme may carry copies of them. Looking through all of them takes a while, so
 * the first list is kept, and looked at again when it is asked for and the author rests.
 */
import { open, stat } from 'node:fs/promises';
import { sideBySide } from '@velmora/core/base/async';
import { groupedBy } from '@velmora/core/base/data/lists';
import { errnoCode } from '@velmora/core/messages/caught-errors';
import { fontEmbeddingRefusal } from '@velmora/core/media/fonts/font-admission';
import { fontFileFaces } from '@velmora/core/media/fonts/font-files';
import type { FontInfo } from '@velmora/core/media/fonts/opentype';
import { shippedFamily } from '@velmora/core/themes/fonts';
import { THEME_FONT_FILE_BYTES } from '@velmora/storage/constants';
import { fileTimesSettleIn, nsFileFingerprint } from '@velmora/storage/files/file-identity';
import { readFilePart } from '@velmora/storage/files/stable-reads';
import { fontFilesIn, fontFolders } from './font-folders.ts';

export interface ComputerFace {
  readonly file: string;
  /** The group of folders that it was found in. Lower ones count more. */
  readonly rank: number;
  /** Its number in the file. */
  readonly index: number;
  readonly info: FontInfo;
  /** How long it is as a font of its own. */
  readonly bytes: number;
}

export interface SystemFontsOptions {
  readonly scanFaces?: () => Promise<readonly ComputerFace[]>;
  /** Settles when work may begin that nobody waits for. */
  readonly rested: () => Promise<unknown>;
}

interface Scan {
  readonly faces: readonly ComputerFace[];
  readonly families: readonly string[];
}

export class SystemFonts {
  readonly #scanFaces: () => Promise<readonly ComputerFace[]>;
  readonly #rested: () => Promise<unknown>;
  #families: readonly string[] | undefined;
  #scanning: Promise<Scan> | undefined;
  #isStale = false;
  #refreshing: Promise<void> | undefined;

  constructor({ scanFaces = newFontScanner(), rested }: SystemFontsOptions) {
    this.#scanFaces = scanFaces;
    this.#rested = rested;
  }

  /** The families that a theme can have, in the order of the alphabet. */
  async families(): Promise<readonly string[]> {
    if (!this.#families) return (await this.#scan()).families;
    this.#isStale = true;
    this.#refreshing ??= this.#refresh();
    return this.#families;
  }

  /** The same once they have been looked at again: somebody may just have installed one. */
  async newestFamilies(): Promise<readonly string[]> {
    const known = await this.families();
    await this.#refreshing;
    return this.#families ?? known;
  }

  /** All faces as they are after the call. */
  async faces(): Promise<readonly ComputerFace[]> {
    await this.#scanning?.catch(() => undefined);
    return (await this.#scan()).faces;
  }

  async #refresh(): Promise<void> {
    try {
      while (this.#isStale) {
        await this.#rested();
        if (this.#isStale) await this.#scan().catch(() => undefined); // the old list is better than none
      }
    } finally {
      this.#refreshing = undefined;
    }
  }

  #scan(): Promise<Scan> {
    this.#scanning ??= this.#newScan().finally(() => (this.#scanning = undefined));
    return this.#scanning;
  }

  async #newScan(): Promise<Scan> {
    this.#isStale = false;
    const faces = await this.#scanFaces();
    this.#families = carriedFamilies(faces);
    return { faces, families: this.#families };
  }
}

// Families

const NORMAL_WIDTH = 5;

/** The faces of a family that a theme gets: upright ones first, and none that a variable one draws as well. */
export function variableFamilyFaces(faces: readonly ComputerFace[], family: string): readonly ComputerFace[] {
  const byName = new Map<string, ComputerFace>();
  const ofFamily = faces.filter(({ info }) => info.family === family && info.width === NORMAL_WIDTH);
  for (const face of ofFamily.toSorted((a, b) => a.rank - b.rank)) {
    const name = face.info.postscriptName || face.info.fullName;
    if (!byName.has(name)) byName.set(name, face);
  }
  const distinct = [...byName.values()];
  const variable = distinct.filter(({ info: { weight } }) => weight.min < weight.max);
  const isCovered = ({ info: { weight, italic } }: ComputerFace) =>
    weight.min === weight.max &&
    variable.some(({ info }) => {
      return info.italic === italic && info.weight.min <= weight.min && weight.max <= info.weight.max;
    });
  return distinct
    .filter((face) => !isCovered(face))
    .sort((a, b) => Number(a.info.italic) - Number(b.info.italic) || a.info.weight.min - b.info.weight.min);
}

/** Families whose makers let nobody use them outside of their own systems. Names with a dot are hidden there. */
const SYSTEM_ONLY =
  /^(\.|SF (Pro|Compact|Mono|Arabic|Hebrew|Armenian|Georgian)\b|New York$|Segoe\b|Apple (Color Emoji|SD Gothic|Symbols)\b)/;

export const isSystemOnly = ({ family }: Pick<FontInfo, 'family'>): boolean => SYSTEM_ONLY.test(family);

function carriedFamilies(faces: readonly ComputerFace[]): readonly string[] {
  const byFamily = groupedBy(faces, ({ info }) => info.family);
  const mayCarry = ({ info, bytes }: ComputerFace) =>
    !isSystemOnly(info) && !fontEmbeddingRefusal(info.embedding, info.family) && bytes <= THEME_FONT_FILE_BYTES;
  const isOffered = ([family, own]: [string, ComputerFace[]]): boolean => {
    if (family === '' || shippedFamily(family.replace(/ (variable|vf)$/i, ''))) return false;
    const copied = variableFamilyFaces(own, family);
    return copied.length > 0 && copied.every(mayCarry);
  };
  return Array.from(byFamily)
    .filter(isOffered)
    .map(([family]) => family)
    .sort(new Intl.Collator().compare);
}

// Looking through the files

interface KnownFile {
  /** Null while another change of the file might not show. */
  readonly stamp: string | null;
  readonly faces: readonly ComputerFace[];
}

/** Reads only files that have changed since it was called before. */
export function newFontScanner(folders = fontFolders()): () => Promise<readonly ComputerFace[]> {
  let known = new Map<string, KnownFile>();
  return async () => {
    const ranks = new Map<string, number>();
    for (const [rank, group] of folders.entries()) {
      const files = (await sideBySide(group, (folder) => fontFilesIn(folder))).flat();
      for (const file of files) if (!ranks.has(file)) ranks.set(file, rank);
    }
    const read = await sideBySide([...ranks], async ([file, rank]): Promise<[string, KnownFile] | undefined> => {
      const before = known.get(file);
      try {
        return [file, await readFontFile(file, rank, before)];
      } catch (error) {
        const isGone = errnoCode(error) === undefined || errnoCode(error) === 'ENOENT';
        return before && !isGone ? [file, { stamp: null, faces: before.faces }] : undefined;
      }
    });
    known = new Map(read.filter((entry) => entry !== undefined));
    return Array.from(known.values(), ({ faces }) => faces).flat();
  };
}

async function readFontFile(file: string, rank: number, before: KnownFile | undefined): Promise<KnownFile> {
  const stats = await stat(file, { bigint: true });
  const stamp = `${rank}:${nsFileFingerprint(stats)}`;
  if (before?.stamp === stamp) return before;
  if (!stats.isFile()) return { stamp, faces: [] }; // a pipe would hold the reader
  const length = Number(stats.size);
  const handle = await open(file);
  try {
    const faces = await fontFileFaces({ length, read: (offset, size) => readFilePart(handle, offset, size, length) });
    return {
      stamp: fileTimesSettleIn(stats) === 0 ? stamp : null,
      faces: faces.map(({ index, info, length: bytes }) => ({ file, rank, index, info, bytes })),
    };
  } finally {
    await handle.close();
  }
}
