/**
 * ZIP archives, as far as theme packages need them: files that are deflated or stored, in one archive under 4 GB.
 *
 * Each file has a header before its data and another one in the directory at the archive's end, which its last record
 * leads to. All numbers are little-endian.
 */

/** The largest size and offset that the headers hold. */
export const MAX_ZIP_BYTES = 0xffff_ffff;
/** The most entries, and the most bytes in the name of one. */
export const MAX_ZIP_COUNT = 0xffff;

export const STORED = 0;
export const DEFLATED = 8;

/** The general-purpose flags that matter here. */
export const ZIP_FLAGS = {
  /** Any of three ways to encrypt: the data, the data with a strong cipher, the headers. */
  encrypted: 0x2041,
  /** The sizes follow the data, because they weren't known before it. */
  dataDescriptor: 0x0008,
  utf8Name: 0x0800,
};

/** The kind of a file in its Unix mode, which the directory keeps in the upper half of its external attributes. */
export const UNIX_KIND = { mask: 0o170000, file: 0o100000, folder: 0o040000 };

interface RecordLayout<Field extends string> {
  readonly signature: number;
  /** The bytes of each field, in their order. */
  readonly fields: Readonly<Record<Field, 2 | 4>>;
  /** In bytes, with the signature. */
  readonly size: number;
}
export type RecordValues<Layout> = Layout extends RecordLayout<infer Field> ? Readonly<Record<Field, number>> : never;

/** What both headers of an entry tell. */
const ENTRY_FIELDS = {
  versionNeeded: 2,
  flags: 2,
  method: 2,
  time: 2,
  date: 2,
  crc: 4,
  compressedSize: 4,
  size: 4,
  nameLength: 2,
  extraLength: 2,
} as const;

/** Stands before an entry's data; the name follows it. */
export const LOCAL_HEADER = recordLayout(0x04034b50, ENTRY_FIELDS);

/** Stands in the directory; name, extra field and comment follow it. */
export const CENTRAL_HEADER = recordLayout(0x02014b50, {
  versionMadeBy: 2,
  ...ENTRY_FIELDS,
  commentLength: 2,
  disk: 2,
  internalAttributes: 2,
  externalAttributes: 4,
  localOffset: 4,
});

export const END_RECORD = recordLayout(0x06054b50, {
  disk: 2,
  centralDisk: 2,
  diskEntries: 2,
  entries: 2,
  centralSize: 4,
  centralOffset: 4,
  commentLength: 2,
});

/** Follows an entry's data, with or without its signature. */
export const DATA_DESCRIPTOR = recordLayout(0x08074b50, { crc: 4, compressedSize: 4, size: 4 });

/** Stands before the end record of archives whose numbers need 64 bits. */
export const ZIP64_LOCATOR = recordLayout(0x07064b50, { disk: 4, offsetLow: 4, offsetHigh: 4, disks: 4 });

export function zipRecordBytes<Field extends string>(
  layout: RecordLayout<Field>,
  values: Readonly<Record<Field, number>>,
): Buffer {
  const bytes = Buffer.alloc(layout.size);
  let at = bytes.writeUInt32LE(layout.signature);
  for (const [field, length] of fieldsOf(layout)) at = bytes.writeUIntLE(values[field], at, length);
  return bytes;
}

/** The record's values; nothing when the bytes are no such record. */
export function readZipRecord<Field extends string>(
  layout: RecordLayout<Field>,
  bytes: Buffer,
): Readonly<Record<Field, number>> | undefined {
  if (bytes.length < layout.size || bytes.readUInt32LE() !== layout.signature) return undefined;
  const values: Partial<Record<Field, number>> = {};
  let at = 4;
  for (const [field, length] of fieldsOf(layout)) {
    values[field] = bytes.readUIntLE(at, length);
    at += length;
  }
  return values as Record<Field, number>;
}

function recordLayout<Field extends string>(
  signature: number,
  fields: Readonly<Record<Field, 2 | 4>>,
): RecordLayout<Field> {
  const lengths: number[] = Object.values(fields);
  return { signature, fields, size: lengths.reduce((sum, length) => sum + length, 4) };
}

function fieldsOf<Field extends string>({ fields }: RecordLayout<Field>): [Field, 2 | 4][] {
  return Object.entries(fields) as [Field, 2 | 4][];
}
