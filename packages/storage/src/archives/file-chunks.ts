/** Reading an open file from one offset to another. */
import type { FileHandle } from 'node:fs/promises';

export const CHUNK_BYTES = 1 << 18;

/** The bytes in pieces of a size that memory always has. The file must hold them all. */
export async function* fileChunks(file: FileHandle, start: number, end: number): AsyncGenerator<Buffer, void> {
  for (let position = start; position < end;) {
    const room = Buffer.allocUnsafe(Math.min(end - position, CHUNK_BYTES));
    const { bytesRead } = await file.read(room, 0, room.length, position);
    if (bytesRead === 0) throw new Error(`The file ends at ${position}, before ${end}`);
    yield room.subarray(0, bytesRead);
    position += bytesRead;
  }
}

/** The same in one piece, for headers and names. */
export async function fileBytes(file: FileHandle, start: number, length: number): Promise<Buffer> {
  const chunks: Buffer[] = [];
  for await (const chunk of fileChunks(file, start, start + length)) chunks.push(chunk);
  return Buffer.concat(chunks, length);
}

/** Gives headers and names, which mostly stand beside each other, from one stretch of the file after the other. */
export function headerReader(file: FileHandle, fileSize: number): (start: number, length: number) => Promise<Buffer> {
  let stretch: Buffer = Buffer.alloc(0);
  let from = 0;
  return async (start, length) => {
    if (start < from || start + length > from + stretch.length) {
      stretch = await fileBytes(file, start, Math.max(length, Math.min(STRETCH_BYTES, fileSize - start)));
      from = start;
    }
    return stretch.subarray(start - from, start - from + length);
  };
}

/** Little enough to be read in vain where headers stand far apart. */
const STRETCH_BYTES = 1 << 13;
