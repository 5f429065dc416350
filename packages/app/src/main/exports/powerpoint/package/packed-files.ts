/** Pictures, films and sounds as files of the package. What has the same bytes and the same ending is there once. */
import { createHash } from 'node:crypto';
import { createReadStream } from 'node:fs';
import { pipeline } from 'node:stream/promises';
import type { PackedFile } from './elements.ts';

export interface MediaContent extends Pick<PackedFile, 'contentType' | 'content'> {
  /** Without its dot. */
  readonly extension: string;
  /** The SHA-256 of the bytes, in hexadecimal. */
  readonly digest: string;
}

export function mediaFile({ extension, digest, ...file }: MediaContent): PackedFile {
  // The format knows one type for each ending, whatever its letter case.
  return { path: `ppt/media/${digest.slice(0, 32)}.${extension.toLowerCase()}`, ...file };
}

/** One that stays on the disk until the package is written. */
export async function packedCopy(path: string, contentType: string, extension: string): Promise<PackedFile> {
  const hash = createHash('sha256');
  await pipeline(createReadStream(path), hash);
  return mediaFile({ contentType, extension, digest: hash.digest('hex'), content: { file: path } });
}
