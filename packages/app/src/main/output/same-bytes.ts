/** Whether a copy is what it was made of, down to the last byte. */
import { readStableFileParts } from '@velmora/storage/files/stable-reads';

/**
 * Each file is asked for 1 MiB at a time rather than for all its bytes at once.
 */
const CHUNK_BYTES = 1 << 20;

export interface CompareOptions {
  /** The folder that holds the source. */
  readonly root: string;
  readonly signal?: AbortSignal | undefined;
}

/**
 * The copy is read within the reading of the source, which ends only once the answer is there.
 */
export async function sameFileBytes(source: string, copy: string, options: CompareOptions): Promise<boolean> {
  const { root: containmentRoot, signal } = options;
  const { value } = await readStableFileParts(
    source,
    'File',
    async (readSource, size) => {
      const compared = await readStableFileParts(
        copy,
        'Copy',
        async (readCopy, copySize) => {
          if (copySize !== size) return false;
          // For 2.5 MiB the offsets are 0, 1 and 2 MiB, and the last step asks for more than is
          // left. Empty files take no step and count as the same.
          for (let offset = 0; offset < size; offset += CHUNK_BYTES) {
            signal?.throwIfAborted();
            const [bytes, copied] = await Promise.all([readSource(offset, CHUNK_BYTES), readCopy(offset, CHUNK_BYTES)]);
            if (Buffer.compare(bytes, copied) !== 0) return false;
          }
          return true;
        },
        { justWritten: true },
      );
      return compared.value;
    },
    { containmentRoot },
  );
  return value;
}
