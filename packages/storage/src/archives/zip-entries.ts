/**
 * The list of what a ZIP archive holds, checked without unpacking anything: both headers of each entry agree, no two
 * entries share bytes or a place on the disk, and every name stays below the folder that it is unpacked into.
 */
import type { FileHandle } from 'node:fs/promises';
import { isFolderBookkeepingPath, isWindowsDeviceName } from '@velmora/core/base/names/file-names';
import { isNormalizedFilePath } from '@velmora/core/base/names/file-paths';
import { CONTROL_CHARACTERS } from '@velmora/core/base/text/character-classes';
import { text } from '@velmora/core/interface/text/current-text';
import { AuthorError } from '@velmora/core/messages/author-message';
import { fileBytes, headerReader } from './file-chunks.ts';
import { checkZipNameCollisions, type ZipName } from './write-zip.ts';
import {
  CENTRAL_HEADER,
  DATA_DESCRIPTOR,
  DEFLATED,
  END_RECORD,
  LOCAL_HEADER,
  MAX_ZIP_BYTES,
  MAX_ZIP_COUNT,
  readZipRecord,
  STORED,
  UNIX_KIND,
  ZIP64_LOCATOR,
  ZIP_FLAGS,
  zipRecordBytes,
} from './zip-format.ts';

interface ListedEntry extends ZipName {
  /** The name as the archive writes it. */
  readonly rawName: Buffer;
  /** What file managers add for themselves. It isn't unpacked. */
  readonly passedOver: boolean;
  readonly versionNeeded: number;
  readonly flags: number;
  readonly method: number;
  readonly crc: number;
  readonly compressedSize: number;
  readonly size: number;
  readonly localOffset: number;
}

export interface PlacedEntry extends ListedEntry {
  readonly dataOffset: number;
  readonly dataEnd: number;
  /** Where the entry ends with what follows its data. */
  readonly entryEnd: number;
}

/** The entries to unpack, checked as far as it goes without unpacking them. */
export async function readZipEntries(archive: FileHandle): Promise<PlacedEntry[]> {
  const stats = await archive.stat();
  if (!stats.isFile() || stats.size === 0) throw new Error('ZIP must be a non-empty file');
  const { entries: count, centralOffset, endOffset } = await readZipEndRecord(archive, stats.size);

  const headers = headerReader(archive, stats.size);
  const listed: ListedEntry[] = [];
  let offset = centralOffset;
  while (listed.length < count) {
    const { entry, next } = await readZipCentralEntry(headers, offset, endOffset);
    listed.push(entry);
    offset = next;
  }
  if (offset !== endOffset) throw new Error('ZIP central directory holds more than its entries');

  const placed: PlacedEntry[] = [];
  for (const entry of listed) placed.push(await checkZipLocalHeader(headers, entry, centralOffset));
  refuseSharedBytes(placed);
  const entries = placed.filter((entry) => !entry.passedOver);
  checkZipNameCollisions(entries);
  return entries;
}

/** Entries that share their data unpack to far more than the archive holds. */
function refuseSharedBytes(entries: readonly PlacedEntry[]): void {
  let end = 0;
  for (const { name, localOffset, entryEnd } of entries.toSorted((a, b) => a.localOffset - b.localOffset)) {
    if (localOffset < end) throw new Error(`ZIP data for "${name}" overlaps another entry`);
    end = entryEnd;
  }
}

async function readZipEndRecord(
  archive: FileHandle,
  size: number,
): Promise<{ readonly entries: number; readonly centralOffset: number; readonly endOffset: number }> {
  const start = Math.max(0, size - END_RECORD.size - MAX_ZIP_COUNT);
  const tail = await fileBytes(archive, start, size - start);
  const at = endRecordIn(tail);
  const record = at === undefined ? undefined : readZipRecord(END_RECORD, tail.subarray(at));
  if (at === undefined || !record) throw new Error('ZIP has no end record');

  const endOffset = start + at;
  const endsThere = record.centralOffset + record.centralSize === endOffset;
  const before = tail.subarray(Math.max(0, at - ZIP64_LOCATOR.size), at);
  if (!endsThere && readZipRecord(ZIP64_LOCATOR, before)) throw new AuthorError(text.files.unreadableZip.zip64);
  if (record.disk !== 0 || record.centralDisk !== 0) throw new AuthorError(text.files.unreadableZip.split);
  if (record.diskEntries !== record.entries) throw new Error('ZIP end record counts its entries two ways');
  if (!endsThere) {
    throw new Error('ZIP central directory is outside or does not end at the archive end record');
  }
  return { entries: record.entries, centralOffset: record.centralOffset, endOffset };
}

/** The last place where an end record stands whose comment reaches just to the end of the file. */
function endRecordIn(tail: Buffer): number | undefined {
  for (let at = tail.length - END_RECORD.size; at >= 0; at--) {
    if (tail.readUInt32LE(at) !== END_RECORD.signature) continue;
    const record = readZipRecord(END_RECORD, tail.subarray(at));
    if (record && at + END_RECORD.size + record.commentLength === tail.length) return at;
  }
  return undefined;
}

type HeaderReader = ReturnType<typeof headerReader>;

async function readZipCentralEntry(
  headers: HeaderReader,
  offset: number,
  limit: number,
): Promise<{ readonly entry: ListedEntry; readonly next: number }> {
  const nameOffset = offset + CENTRAL_HEADER.size;
  if (nameOffset > limit) throw new Error('ZIP central directory is outside the archive');
  const header = readZipRecord(CENTRAL_HEADER, await headers(offset, CENTRAL_HEADER.size));
  if (!header) throw new Error('ZIP central directory is malformed');
  const next = nameOffset + header.nameLength + header.extraLength + header.commentLength;
  if (header.nameLength === 0) throw new Error('ZIP entry filename is empty');
  if (next > limit) throw new Error('ZIP central entry is outside the archive');

  const { versionNeeded, flags, method, crc, compressedSize, size, localOffset } = header;
  if (flags & ZIP_FLAGS.encrypted) throw new AuthorError(text.files.unreadableZip.password);
  if (method !== STORED && method !== DEFLATED) throw new AuthorError(text.files.unreadableZip.method);
  if (versionNeeded >= 45 || [compressedSize, size, localOffset].includes(MAX_ZIP_BYTES)) {
    throw new AuthorError(text.files.unreadableZip.zip64);
  }

  const rawName = await headers(nameOffset, header.nameLength);
  const name = decodedName(rawName, flags);
  const isDirectory = name.endsWith('/');
  const path = name.replace(/\/$/, '');
  const passedOver = path.split('/', 1)[0] === '__MACOSX' || isFolderBookkeepingPath(path);
  if (!passedOver) checkName(path, isDirectory, header.externalAttributes);
  if (isDirectory && (size > 0 || compressedSize > 0)) throw new Error(`ZIP directory "${name}" carries file data`);
  const facts = { versionNeeded, flags, method, crc, compressedSize, size, localOffset };
  return { entry: { name, rawName, isDirectory, passedOver, ...facts }, next };
}

/** The entry must be a plain file or folder that keeps its place on every system. */
function checkName(path: string, isDirectory: boolean, externalAttributes: number): void {
  const isPlain = isNormalizedFilePath(path) && !CONTROLS.test(path) && !path.split('/').some(isWindowsDeviceName);
  if (!isPlain) throw new Error(`ZIP entry "${path}" has an unsafe name`);
  const kind = (externalAttributes >>> 16) & UNIX_KIND.mask;
  // Archives from Windows say nothing here.
  if (kind !== 0 && kind !== (isDirectory ? UNIX_KIND.folder : UNIX_KIND.file)) {
    throw new Error(`ZIP entry "${path}" is neither a file nor a folder`);
  }
}

const CONTROLS = new RegExp(`[${CONTROL_CHARACTERS}]`);

/** What the upper half of the bytes means where a name isn't UTF-8: the characters of the first PCs. */
const PC_CHARACTERS =
  'ÇüéâäàåçêëèïîìÄÅÉæÆôöòûùÿÖÜ¢£¥₧ƒáíóúñÑªº¿⌐¬½¼¡«»░▒▓│┤╡╢╖╕╣║╗╝╜╛┐└┴┬├─┼╞╟╚╔╩╦╠═╬╧╨╤╥╙╘╒╓╫╪┘┌█▄▌▐▀αßΓπΣσµτΦΘΩδ∞φε∩≡±≥≤⌠⌡÷≈°∙·√ⁿ²■\u00a0';

/** Some programs write UTF-8 without saying so, and what reads as UTF-8 is hardly ever anything else. */
function decodedName(rawName: Buffer, flags: number): string {
  try {
    return new TextDecoder('utf-8', { fatal: true, ignoreBOM: true }).decode(rawName);
  } catch (error) {
    if (flags & ZIP_FLAGS.utf8Name) throw new Error('ZIP entry filename is not UTF-8', { cause: error });
    return Array.from(rawName, (byte) => (byte < 128 ? String.fromCharCode(byte) : PC_CHARACTERS[byte - 128])).join('');
  }
}

/** Finds the entry's data. The header before it must say what the directory says. */
async function checkZipLocalHeader(
  headers: HeaderReader,
  entry: ListedEntry,
  centralOffset: number,
): Promise<PlacedEntry> {
  const { name, rawName, flags, localOffset } = entry;
  const nameEnd = localOffset + LOCAL_HEADER.size + rawName.length;
  const found = nameEnd <= centralOffset ? await headers(localOffset, nameEnd - localOffset) : undefined;
  const header = found && readZipRecord(LOCAL_HEADER, found);
  if (!header) throw new Error(`ZIP local header is malformed for "${name}"`);

  const followed = (flags & ZIP_FLAGS.dataDescriptor) !== 0;
  const agrees =
    (['versionNeeded', 'flags', 'method'] as const).every((field) => header[field] === entry[field]) &&
    (['crc', 'compressedSize', 'size'] as const).every(
      (field) => header[field] === entry[field] || (followed && header[field] === 0),
    ) &&
    header.nameLength === rawName.length &&
    found.subarray(LOCAL_HEADER.size).equals(rawName);
  if (!agrees) throw new Error(`ZIP local and central headers disagree for "${name}"`);

  const dataOffset = nameEnd + header.extraLength;
  const dataEnd = dataOffset + entry.compressedSize;
  const placed = { ...entry, dataOffset, dataEnd, entryEnd: dataEnd };
  if (dataEnd > centralOffset) throw new Error(`ZIP data for "${name}" overlaps the central directory`);
  if (!followed) return placed;
  return { ...placed, entryEnd: dataEnd + (await zipDataDescriptorLength(headers, placed, centralOffset)) };
}

/** What follows the data must repeat the directory's numbers. Its signature may be left out. */
async function zipDataDescriptorLength(
  headers: HeaderReader,
  entry: PlacedEntry,
  centralOffset: number,
): Promise<number> {
  const { name, crc, compressedSize, size, dataEnd } = entry;
  const expected = zipRecordBytes(DATA_DESCRIPTOR, { crc, compressedSize, size });
  const unsigned = expected.subarray(4);
  const length = Math.min(expected.length, centralOffset - dataEnd);
  if (length < unsigned.length) throw new Error(`ZIP data descriptor for "${name}" overlaps the central directory`);
  const found = await headers(dataEnd, length);
  if (found.equals(expected)) return expected.length;
  if (found.subarray(0, unsigned.length).equals(unsigned)) return unsigned.length;
  throw new Error(`ZIP data descriptor and central header disagree for "${name}"`);
}
