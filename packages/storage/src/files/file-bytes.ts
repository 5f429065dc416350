/**
 * The bytes of a file, in parts. A save changes a slide or two of hundreds: it takes over the parts whose text stayed. A
 * file that is read to see whether it changed is compared block by block, and not kept a second time. Most of the time
 * that a long file takes goes into new memory.
 */
import { createHash } from 'node:crypto';
import { closeSync, constants, openSync, readFileSync, readSync } from 'node:fs';
import { open, type FileHandle } from 'node:fs/promises';
import { sameStrings } from '@velmora/core/base/data/lists';
import type { LongText } from '@velmora/core/base/text/long-text';
import { wellFormedText } from '@velmora/core/base/text/utf8';
import { errnoCode } from '@velmora/core/messages/caught-errors';

interface EncodedText {
  readonly pieces: readonly string[];
  readonly bytes: Buffer;
  readonly isWellFormed: boolean;
}

/** Of a text's pieces, so many are encoded as one part. */
const TOGETHER = 16;

export class FileBytes implements Iterable<Uint8Array> {
  readonly parts: readonly Buffer[];
  readonly length: number;
  #texts: readonly EncodedText[] = [];

  constructor(parts: readonly Buffer[]) {
    this.parts = parts;
    this.length = parts.reduce((length, part) => length + part.length, 0);
  }

  /** @param last what the file held before */
  static ofText(text: string | LongText, last = NOTHING): FileBytes {
    const all = typeof text === 'string' ? [text] : text.pieces;
    const texts: EncodedText[] = [];
    for (let at = 0; at < all.length; at += TOGETHER) {
      const pieces = all.slice(at, at + TOGETHER);
      const known = last.#texts[texts.length];
      texts.push(known && sameStrings(known.pieces, pieces) ? known : encoded(pieces));
    }
    const made = new FileBytes(texts.map(({ bytes }) => bytes));
    made.#texts = texts;
    return made;
  }

  /** Whether the text that they were made of says the same as they do: no half of a character stood alone. */
  get areWellFormed(): boolean {
    return this.#texts.every(({ isWellFormed }) => isWellFormed);
  }

  get whole(): Uint8Array {
    return this.parts.length === 1 ? this.parts[0]! : Buffer.concat(this.parts);
  }

  get sha256(): string {
    const hash = createHash('sha256');
    for (const part of this.parts) hash.update(part);
    return hash.digest('hex');
  }

  [Symbol.iterator](): Iterator<Uint8Array> {
    return this.parts[Symbol.iterator]();
  }

  equals(other: FileBytes): boolean {
    return other === this || (other.length === this.length && other.parts.every(this.matcher()));
  }

  /** Tells of blocks that follow each other whether they are these bytes. */
  matcher(): (block: Uint8Array) => boolean {
    let [part, from] = [0, 0];
    return (block) => {
      for (let at = 0; at < block.length;) {
        const bytes = this.parts[part];
        if (!bytes) return false;
        const count = Math.min(bytes.length - from, block.length - at);
        if (bytes.compare(block, at, at + count, from, from + count) !== 0) return false;
        at += count;
        from += count;
        if (from === bytes.length) [part, from] = [part + 1, 0];
      }
      return true;
    };
  }
}

const NOTHING = new FileBytes([]);

function encoded(pieces: readonly string[]): EncodedText {
  const text = pieces.join('');
  return { pieces, bytes: Buffer.from(text), isWellFormed: wellFormedText(text) };
}

// ——— Files

const BLOCK = 2 ** 19;
/** Blocks that nobody reads into now. */
const spareBlocks: Buffer[] = [];
const takeBlock = () => spareBlocks.pop() ?? Buffer.allocUnsafeSlow(BLOCK);
const giveBack = (block: Buffer) => void (spareBlocks.length < 2 && spareBlocks.push(block));

/** What the file holds: `expected` itself when it is just that. */
export async function readFileBytes(path: string, expected?: FileBytes): Promise<FileBytes> {
  const file = await open(path, UNNOTED_READ).catch((error: unknown) => openPlainly(error, () => open(path)));
  try {
    const isExpected = expected && (await holds(file, expected));
    return isExpected ? expected : new FileBytes([await file.readFile()]);
  } finally {
    await file.close();
  }
}

export function readFileBytesSync(path: string, expected?: FileBytes): FileBytes {
  const file = openUnnotedSync(path);
  try {
    const isExpected = expected && holdsSync(file, expected);
    return isExpected ? expected : new FileBytes([readFileSync(file)]);
  } finally {
    closeSync(file);
  }
}

/**
 * Linux notes when a file was read. Our own reads aren't noted: these times tell whether another program knew what was
 * saved here.
 */
export const UNNOTED_READ = constants.O_RDONLY | (constants.O_NOATIME ?? 0);

function openUnnotedSync(path: string): number {
  try {
    return openSync(path, UNNOTED_READ);
  } catch (error) {
    return openPlainly(error, () => openSync(path, 'r'));
  }
}

/** Only the owner of a file may read it so. */
function openPlainly<File>(error: unknown, openFile: () => File): File {
  if (errnoCode(error) !== 'EPERM') throw error;
  return openFile();
}

async function holds(file: FileHandle, expected: FileBytes): Promise<boolean> {
  const block = takeBlock();
  try {
    const matches = expected.matcher();
    for (let at = 0; ;) {
      const { bytesRead } = await file.read(block, 0, BLOCK, at);
      if (bytesRead === 0) return at === expected.length;
      if (!matches(block.subarray(0, bytesRead))) return false;
      at += bytesRead;
    }
  } finally {
    giveBack(block);
  }
}

function holdsSync(file: number, expected: FileBytes): boolean {
  const block = takeBlock();
  try {
    const matches = expected.matcher();
    for (let at = 0; ;) {
      const count = readSync(file, block, 0, BLOCK, at);
      if (count === 0) return at === expected.length;
      if (!matches(block.subarray(0, count))) return false;
      at += count;
    }
  } finally {
    giveBack(block);
  }
}

/** Writes them from the file's beginning: one write may take only some of them. */
export async function writeFileBytes(file: FileHandle, { parts, length }: FileBytes): Promise<void> {
  let rest = parts;
  for (let written = 0; written < length;) {
    let { bytesWritten: count } = await file.writev(rest, written);
    written += count;
    let taken = 0;
    while (taken < rest.length && count >= rest[taken]!.length) count -= rest[taken++]!.length;
    rest = count > 0 ? [rest[taken]!.subarray(count), ...rest.slice(taken + 1)] : rest.slice(taken);
  }
}
