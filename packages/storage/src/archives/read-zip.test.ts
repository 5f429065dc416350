/*
 * Tests the unpacking of ZIP archives against real files in a scratch folder. Most archives are
 * put together by `archiveOf`, which writes truthful records unless an entry or the end record is
 * told to lie, so a test states just the one thing that is wrong. The bytes are written to
 * `a.zip`, `extractZipArchive` unpacks them beside it, and the test then looks at the folder.
 * Refusals are told apart by a part of their message, and the folder must be as it was before.
 */
import { mkdirSync, readdirSync, readFileSync, writeFileSync } from 'node:fs';
import { join } from 'node:path';
import { crc32, deflateRawSync } from 'node:zlib';
import { expect } from 'vitest';
import { test } from '../../../../tests/scratch-folder.ts';
import { extractZipArchive } from './read-zip.ts';
import {
  CENTRAL_HEADER,
  DATA_DESCRIPTOR,
  DEFLATED,
  END_RECORD,
  LOCAL_HEADER,
  ZIP64_LOCATOR,
  zipRecordBytes,
  type RecordValues,
} from './zip-format.ts';

/** Made by another program that didn't know the sizes beforehand and doesn't say that its names are UTF-8. */
const FOREIGN_ARCHIVE =
  'UEsDBBQACAAIADAunl0AAAAAAAAAABgAAAARAAAAZm9udHMvZ3LDtsOfZS50eHTLSM3JyVfIQCe5AFBLBwgAiFkLCwAAABgAAABQSwMEFAAIAAgAMC6e' +
  'XQAAAAAAAAAAAQAAAAwAAABfX01BQ09TWC8uX2GrAABQSwcIgxbcjAMAAAABAAAAUEsBAh4DFAAIAAgAMC6eXQCIWQsLAAAAGAAAABEAAAAAAAAAAQAA' +
  'AKSBAAAAAGZvbnRzL2dyw7bDn2UudHh0UEsBAh4DFAAIAAgAMC6eXYMW3IwDAAAAAQAAAAwAAAAAAAAAAQAAAKSBSgAAAF9fTUFDT1NYLy5fYVBLBQYA' +
  'AAAAAgACAHkAAACHAAAAAAA=';

/**
 * Later fields win: `local` and `central` each override `both`, which overrides the truth. A lie
 * in `both` keeps the two headers in agreement, and a lie in one of them makes them differ.
 */
interface Entry {
  readonly name?: string;
  /** What the headers say otherwise than the truth. */
  readonly both?: Partial<RecordValues<typeof LOCAL_HEADER>>;
  readonly local?: Partial<RecordValues<typeof LOCAL_HEADER>>;
  readonly central?: Partial<RecordValues<typeof CENTRAL_HEADER>>;
  readonly data?: Buffer;
  /**
   * Stands between the data and the next header, where a data descriptor belongs.
   */
  readonly afterData?: Buffer;
}

const CONTENT = Buffer.from('hello');
const NONE = Buffer.alloc(0);
/**
 * These stay the same when an entry has other data, so such an entry must correct its sizes
 * itself.
 */
const TRUTH = { crc: crc32(CONTENT), compressedSize: CONTENT.length, size: CONTENT.length };

/** An archive of entries that hold "hello" if nothing else, put together by hand. */
function archiveOf(
  entries: readonly Entry[],
  end: Partial<RecordValues<typeof END_RECORD>> = {},
  comment = '',
): Buffer {
  const parts: Buffer[] = [];
  const directory: Buffer[] = [];
  let offset = 0;
  for (const { name = 'a.txt', both, local, central, data = CONTENT, afterData = NONE } of entries) {
    // One byte for each character up to `\xff`, so a test can write raw name bytes that aren't
    // UTF-8.
    const raw = Buffer.from(name, 'latin1');
    const facts = { versionNeeded: 20, flags: 0, method: 0, time: 0, date: 33, ...TRUTH, extraLength: 0 };
    const header = { ...facts, nameLength: raw.length, ...both };
    const elsewhere = { versionMadeBy: 0, commentLength: 0, disk: 0, internalAttributes: 0, externalAttributes: 0 };
    // `offset` is still where this entry's local header will begin. `central` comes last, so
    // `localOffset: 0` can point a second entry at the first one.
    directory.push(zipRecordBytes(CENTRAL_HEADER, { ...header, ...elsewhere, localOffset: offset, ...central }), raw);
    const entry = Buffer.concat([zipRecordBytes(LOCAL_HEADER, { ...header, ...local }), raw, data, afterData]);
    parts.push(entry);
    // A plain "a.txt" takes 30 bytes of header, 5 of name and 5 of data, so the next entry begins
    // at 40.
    offset += entry.length;
  }
  const counts = { diskEntries: entries.length, entries: entries.length };
  // The directory follows the last entry directly, so the final offset is also where it starts.
  const place = { centralSize: Buffer.concat(directory).length, centralOffset: offset };
  const record = { disk: 0, centralDisk: 0, ...counts, ...place, commentLength: comment.length, ...end };
  // The record counts the comment in characters and the file holds bytes, so comments must stay
  // ASCII for the two to agree.
  return Buffer.concat([...parts, ...directory, zipRecordBytes(END_RECORD, record), Buffer.from(comment)]);
}

/**
 * Bit 3 of the flags says that the checksum and sizes follow the data.
 */
const FOLLOWED = { flags: 0x0008 };
/**
 * Its first four bytes are the signature, which the format lets a program leave out. `subarray(4)`
 * makes that shorter form.
 */
const descriptor = zipRecordBytes(DATA_DESCRIPTOR, TRUTH);

test('archives of other programs are read, without what file managers add', async ({ folder }) => {
  const archive = join(folder, 'foreign.zip');
  writeFileSync(archive, Buffer.from(FOREIGN_ARCHIVE, 'base64'));
  // Four words, three spaces and a line break: 20 + 3 + 1 = 24 bytes.
  expect(await extractZipArchive(archive, join(folder, 'out'))).toEqual({ files: 1, bytes: 24 });
  expect(readdirSync(join(folder, 'out'))).toEqual(['fonts']);
  expect(readFileSync(join(folder, 'out/fonts/größe.txt'), 'utf8')).toBe('hello hello hello hello\n');
});

// The byte 0x94 can't begin a UTF-8 character, and in code page 437 it is "ö". The longest comment
// has 65,535 bytes, as many as its 16-bit length can tell, and begins with the signature of an end
// record, so a search from the file's end meets a false record before the true one.
test.for<[string, Buffer, string]>([
  ['a name of the first PCs', archiveOf([{ name: '\x94l.txt' }]), 'öl.txt'],
  ['numbers after the data', archiveOf([{ both: FOLLOWED, local: { size: 0 }, afterData: descriptor }]), 'a.txt'],
  ['no signature before them', archiveOf([{ both: FOLLOWED, afterData: descriptor.subarray(4) }]), 'a.txt'],
  ['the longest comment', archiveOf([{}], {}, 'PK\x05\x06'.padEnd(0xffff)), 'a.txt'],
])('%s: the archive is read', async ([, bytes, name], { folder }) => {
  writeFileSync(join(folder, 'a.zip'), bytes);
  await extractZipArchive(join(folder, 'a.zip'), join(folder, 'out'));
  expect(readdirSync(join(folder, 'out'))).toEqual([name]);
  expect(readFileSync(join(folder, 'out', name), 'utf8')).toBe('hello');
});

/** A megabyte that says it is shorter. */
const bomb = (size: number): Entry => {
  // A million zeros shrink to about a thousand bytes. `bomb(9)` therefore takes the way of small
  // files, while 900,000 is above CHUNK_BYTES (262,144) and takes the way of streams, so both
  // limits are tested.
  const data = deflateRawSync(Buffer.alloc(1_000_000));
  return { data, both: { method: DEFLATED, compressedSize: data.length, size } };
};

/**
 * They climb out, start at a root, have an empty part, name a drive, use a backslash or a control
 * character, or name a Windows device, which stays one with an extension.
 */
const unsafeNames = ['../a', 'a/../../b', '/a', 'a//b', 'C:/a', 'a\\b', 'a\nb', 'media/nul.png'];

// Some rows need their numbers. The link's mode stands in the upper 16 bits; it is multiplied
// because a shift would turn it negative. The bomb of many files declares 4,026,531,840 bytes
// twice, so it is the sum of 8,053,063,680 that is refused. "hello" has 5 bytes: a declared 4 is
// passed, and a declared 6 is never reached, which counts as damage.
test.for<[string, Buffer, string]>([
  ['empty', Buffer.alloc(0), 'must be a non-empty file'],
  ['cut short', archiveOf([{}]).subarray(0, -1), 'has no end record'],
  ...unsafeNames.map((name): [string, Buffer, string] => [
    `a file named ${JSON.stringify(name)}`,
    archiveOf([{ name }]),
    'has an unsafe name',
  ]),
  ['a name too long for any disk', archiveOf([{ name: 'a'.repeat(300) }]), 'ZIP holds a name too long'],
  [
    'a name said to be UTF-8',
    archiveOf([{ name: '\x94l', both: { flags: 0x0800 } }]),
    'ZIP entry filename is not UTF-8',
  ],
  ['a link', archiveOf([{ central: { externalAttributes: 0o120777 * 0x10000 } }]), 'neither a file nor a folder'],
  ['two spellings', archiveOf([{}, { name: 'A.txt' }]), 'count as one name'],
  ['a folder with data', archiveOf([{ name: 'a/' }]), 'carries file data'],
  ['two files in one place', archiveOf([{}, { name: 'b.txt', central: { localOffset: 0 } }]), 'disagree for "b.txt"'],
  ['shared data', archiveOf([{ name: 'b' }, { name: 'b', central: { localOffset: 0 } }]), 'overlaps another entry'],
  ['another method in the file', archiveOf([{ central: { method: DEFLATED } }]), 'disagree for "a.txt"'],
  ['data in the directory', archiveOf([{ both: { compressedSize: 99 } }]), 'overlaps the central directory'],
  [
    'other numbers later',
    archiveOf([{ both: { ...FOLLOWED, crc: 1 }, afterData: descriptor }]),
    'descriptor and central',
  ],
  ['more than declared', archiveOf([{ both: { size: 4 } }]), 'larger than it declares'],
  ['a small bomb', archiveOf([bomb(9)]), 'larger than it declares'],
  ['a large bomb', archiveOf([bomb(900_000)]), 'larger than it declares'],
  [
    'a bomb of many files',
    archiveOf(['a', 'b'].map((name) => ({ name, both: { size: 0xf000_0000 } }))),
    'must be smaller than 4 GB',
  ],
  ['less than declared', archiveOf([{ both: { size: 6 } }]), 'integrity check failed'],
  ['other content', archiveOf([{ both: { crc: 1 } }]), 'integrity check failed'],
  ['damaged data', archiveOf([{ both: { method: DEFLATED } }]), 'invalid'],
  ['a password', archiveOf([{ both: { flags: 1 } }]), 'because it has a password'],
  ['another method', archiveOf([{ both: { method: 12 } }]), 'other than Deflate'],
  ['large numbers', archiveOf([{ both: { versionNeeded: 45 } }]), 'it’s a ZIP64 file'],
  ['several files', archiveOf([{}], { disk: 1 }), 'split into several files'],
  ['an entry left out', archiveOf([{}, { name: 'b' }], { entries: 1, diskEntries: 1 }), 'more than its entries'],
])('%s: the archive is refused, and nothing is left', async ([, bytes, refusal], { folder }) => {
  writeFileSync(join(folder, 'a.zip'), bytes);
  await expect(extractZipArchive(join(folder, 'a.zip'), join(folder, 'out'))).rejects.toThrow(refusal);
  // Neither the destination nor the staged folder beside it may remain.
  expect(readdirSync(folder)).toEqual(['a.zip']);
});

test('an archive with 64-bit offsets is told by what stands before its end', async ({ folder }) => {
  // ZIP64 archives put this highest 32-bit value where the real number doesn't fit.
  const bytes = archiveOf([{}], { centralOffset: 0xffff_ffff });
  const locator = zipRecordBytes(ZIP64_LOCATOR, { disk: 0, offsetLow: 0, offsetHigh: 0, disks: 1 });
  // Right only because this archive has no comment, so its end record is the last thing in the
  // file. The locator has to stand directly before it.
  const end = bytes.length - END_RECORD.size;
  writeFileSync(join(folder, 'a.zip'), Buffer.concat([bytes.subarray(0, end), locator, bytes.subarray(end)]));
  await expect(extractZipArchive(join(folder, 'a.zip'), join(folder, 'out'))).rejects.toThrow('ZIP64 file');
});

test('nothing is unpacked over a folder, nor onto a full disk', async ({ folder }) => {
  writeFileSync(join(folder, 'a.zip'), archiveOf([{}]));
  mkdirSync(join(folder, 'out'));
  // `freeBytes` is declared below, which works because `extract` is first called after that line.
  const extract = (name: string) => extractZipArchive(join(folder, 'a.zip'), join(folder, name), { freeBytes });
  // One byte less than "hello" needs. The message still says 1 MB, as it rounds up.
  const freeBytes = async () => 4;
  await expect(extract('out')).rejects.toThrow('must be a new non-root path');
  await expect(extract('new')).rejects.toThrow('The theme needs 1 MB of free disk space.');
  expect(readdirSync(folder)).toEqual(['a.zip', 'out']);
});
