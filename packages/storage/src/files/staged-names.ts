/**
 * Names for what is still being written. It lies beside its final place, so that putting it there is one rename inside
 * a folder, and its name begins with a dot, so that listings pass over it.
 */
import { randomBytes } from 'node:crypto';
import { STAGED_NAME_PREFIX } from '../constants.ts';

/** A fresh name; with an extension, for programs that go by it. */
export function stagedFileName(extension = ''): string {
  return stagedFolderName() + extension;
}

export function stagedFolderName(): string {
  return STAGED_NAME_PREFIX + randomBytes(8).toString('hex');
}

export function isStagedName(name: string): boolean {
  return new RegExp(`^${STAGED_NAME_PREFIX}[0-9a-f]{16}(?:\\.|$)`).test(name);
}

/** For names that come out of a file, and lead to a folder that will be removed. */
export function isStagedFolderName(name: string): boolean {
  return name.startsWith(STAGED_NAME_PREFIX) && /^[0-9a-f]{16}$/.test(name.slice(STAGED_NAME_PREFIX.length));
}
