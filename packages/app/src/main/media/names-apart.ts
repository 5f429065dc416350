/**
 * Names for files in a folder that a cloud drive copies. People add files there before they have each other's, and pasted
 * pictures all have one name. Where two of them meet, the drive renames one, and all slides show the other. So these
 * names end with a few letters that tell different files apart on every computer.
 */
import { randomBytes } from 'node:crypto';
import { endedFileName, markOfDigest } from '@velmora/core/base/names/file-names';

/** "photo.jpg" becomes "photo-3f2a.jpg", by what is in it. A name that tells this already stays. */
export function nameWithDigest(name: string, sha256: string): string {
  const mark = markOfDigest(sha256);
  const ending = /-([0-9a-f]{4,})\.[^.]*$/.exec(name)?.[1];
  const isTold = ending !== undefined && (ending === mark || sha256.startsWith(ending));
  return isTold ? name : endedFileName(name, mark);
}

/** For a copy that is about to be changed: somebody else may copy the same file for that. */
export const nameWithChance = (name: string): string =>
  endedFileName(name, markOfDigest(randomBytes(8).toString('hex')));
