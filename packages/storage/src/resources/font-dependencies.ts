/**
 * The fonts of a theme. They are read before all other files, since texts can't be measured without them, and one after
 * the other: what a drawing carries of them has to fit into one room.
 */
import { resolve } from 'node:path';
import { pendingResources } from '@velmora/core/render/dependencies';
import {
  DependencyStaleError,
  type DependencyInput,
  type DependencyReadOptions,
  type FontAdmission,
  type PendingResource,
  type RenderDependencies,
  type ResourceFontFace,
  type ResourceRecord,
} from '@velmora/core/render/files';
import { FONT_ROOM_BYTES } from '../constants.ts';
import { readStableFileSnapshot } from '../files/stable-reads.ts';
import { SharedReads } from './dependency-reads.ts';
import { takenFontRoom } from './kind-readers.ts';
import { checkRoot, DiskLook, verifyRecords } from './probe.ts';
import { isReadable, readResourceRecord, withOccurrences, type ResourceRoots } from './record.ts';

/**
 * Splits the theme's fonts in two: held ones come from the previous snapshot without a look at the
 * disk, the others are either kept as a whole set or all read again. Held ones come first in the
 * result, so its order can differ from that of the pending resources.
 */
export async function admitFontRecords(
  { selectedMaster, bundledFontsRoot }: Pick<DependencyInput, 'selectedMaster' | 'bundledFontsRoot'>,
  options: DependencyReadOptions = {},
  previous?: RenderDependencies,
  { verify = true, held = false }: FontAdmission = {},
): Promise<readonly ResourceRecord[]> {
  if (held && !previous) throw new TypeError('A held theme needs the snapshot it holds');
  const pending = pendingResources(selectedMaster.master);
  const known = new Map(previous?.records.map((record) => [record.key, record]));
  const isHeld = ({ reference }: PendingResource) => held && reference.scope === 'theme';
  const heldRecords = recordsOf(pending.filter(isHeld), known);
  const wanted = pending.filter((font) => !isHeld(font));

  const themeRoot = held ? previous!.themeRoot : await checkRoot(selectedMaster.themeRoot, 'selected theme root');
  const bundled = bundledFontsRoot === undefined ? null : resolve(bundledFontsRoot);
  const roots: ResourceRoots = { presentation: themeRoot, theme: themeRoot, bundled, cache: null };
  // Records are verified by paths below these roots, so those from other folders would be compared
  // with the wrong files. Without a previous snapshot this is false, and all wanted fonts are
  // read.
  const isSameFolders = previous?.themeRoot === themeRoot && previous.bundledFontsRoot === bundled;
  const kept = isSameFolders ? await keptFonts(wanted, known, roots, verify) : undefined;
  const read = kept ?? (await readAdmittedFonts(wanted, { ...options, roots, previous: known, used: heldRecords }));
  return [...heldRecords, ...read];
}

function recordsOf(fonts: readonly PendingResource[], known: ReadonlyMap<string, ResourceRecord>): ResourceRecord[] {
  return fonts.flatMap((font) => {
    const record = known.get(font.key);
    return record ? [withOccurrences(record, font)] : [];
  });
}

/** The previous records, if they are all there and their files are the same. */
async function keptFonts(
  fonts: readonly PendingResource[],
  known: ReadonlyMap<string, ResourceRecord>,
  roots: ResourceRoots,
  verify: boolean,
): Promise<readonly ResourceRecord[] | undefined> {
  const records = recordsOf(fonts, known);
  // The comparison by identity lets a record pass only where withOccurrences hands back the very
  // object of the snapshot. One gap, one unreadable font or one changed use has the whole set read
  // again, which also counts the room anew from the first font.
  const isWhole =
    records.length === fonts.length &&
    records.every((record) => isReadable(record) && record === known.get(record.key)); // other uses need other faces
  if (!isWhole) return undefined;
  try {
    if (verify) await verifyRecords(records, roots);
    return records;
  } catch (error) {
    // A changed file is no failure here: undefined sends the caller on to a new reading.
    if (error instanceof DependencyStaleError) return undefined;
    throw error;
  }
}

interface FontReading extends DependencyReadOptions {
  readonly roots: ResourceRoots;
  readonly previous: ReadonlyMap<string, ResourceRecord>;
  /** Fonts that take their room already. */
  readonly used: readonly ResourceRecord[];
}

/** Reads fonts in the order of their keys. Those that find no room any more are told so by their records. */
export async function readAdmittedFonts(
  fonts: readonly PendingResource[],
  { reads = new SharedReads(), signal, roots, previous, used }: FontReading,
): Promise<ResourceRecord[]> {
  // Missing fonts are waited for together, before the first one is read.
  const look = new DiskLook();
  // What the probes find is thrown away; the waiting is what counts. They share one DiskLook, so
  // ten missing fonts wait through the same rounds together. A font that was missing in the
  // previous snapshot isn't waited for again.
  await Promise.all(
    fonts.map(async ({ key, reference }) => {
      const root = roots[reference.scope];
      const patient = previous.get(key)?.status !== 'missing';
      if (root !== null && patient) await look.probe(root, reference.path, { patient });
    }),
  );

  let fontRoom = used.reduce((room, record) => room - takenFontRoom(record), FONT_ROOM_BYTES);
  const records: ResourceRecord[] = [];
  for (const font of fonts) {
    const { key, reference, occurrences } = font;
    // The room and the occurrences belong to the key because the outcome hangs on them: the same
    // font can fit with 5,000 characters left and be too large with 500.
    const readKey = JSON.stringify([roots[reference.scope], reference.path, key, fontRoom, occurrences]);
    // The lowest rank is the most wanted, so -Infinity goes ahead of waiting files with a finite
    // rank. A record kept under this key was made for the same place, room and uses and may be
    // reused; the snapshot's record is handed over without that permission.
    const record = await reads.read(readKey, { rank: -Infinity, signal }, (kept, turn) => {
      return readResourceRecord(font, {
        roots,
        fontRoom,
        previous: kept ?? previous.get(key),
        reuse: kept !== undefined,
        turn,
      });
    });
    records.push(record);
    // A font without a data URL, such as a bundled or a refused one, takes nothing, so a smaller
    // font after one that was too large can still find room.
    fontRoom -= takenFontRoom(record);
  }
  return records;
}

// ——— The fonts themselves

async function fontRecordBytes(
  { bundledFontsRoot }: Pick<RenderDependencies, 'bundledFontsRoot'>,
  record: ResourceRecord,
): Promise<Uint8Array> {
  const { dataUrl, status, reference, absolutePath, byteLength, fingerprint } = record;
  if (dataUrl !== undefined) return Buffer.from(dataUrl.slice(dataUrl.indexOf(',') + 1), 'base64');
  // Available fonts of a theme carry their bytes in the data URL, so what gets this far is read
  // from the folder of bundled fonts or not at all.
  const isThere = status === 'available' && reference.scope === 'bundled' && bundledFontsRoot !== null;
  if (!isThere || absolutePath === undefined || byteLength === undefined) {
    throw new DependencyStaleError('Font is not available', record);
  }
  const options = { containmentRoot: bundledFontsRoot, requireNonEmpty: true };
  // A failed read becomes undefined, whose fingerprint doesn't match the record's, so a file that
  // is gone and one that changed both end as DependencyStaleError.
  const read = await readStableFileSnapshot(absolutePath, byteLength, 'Font', options).catch(() => undefined);
  if (read?.fingerprint !== fingerprint) throw new DependencyStaleError('Font changed since it was read', record);
  return read!.bytes;
}

export interface FontFaceBytes extends ResourceFontFace {
  readonly bytes: Uint8Array;
}

/** The faces of all fonts that can be used, or of some families, by the names that scenes give them. */
export async function dependencyFontFaces(
  dependencies: Pick<RenderDependencies, 'bundledFontsRoot' | 'records'>,
  families?: ReadonlySet<string>,
): Promise<FontFaceBytes[]> {
  const faces: FontFaceBytes[] = [];
  for (const record of dependencies.records) {
    if (record.kind !== 'font' || record.status !== 'available') continue;
    const wanted = record.fontFaces.filter(({ family }) => families?.has(family) ?? true);
    if (wanted.length === 0) continue;
    const bytes = await fontRecordBytes(dependencies, record);
    // The faces of one font share one byte array: whoever changes it for one changes it for the
    // others.
    faces.push(...wanted.map((face) => ({ ...face, bytes })));
  }
  return faces;
}
