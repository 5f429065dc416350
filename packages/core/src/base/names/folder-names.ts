/**
 * A new name for the folder of a presentation: what an author may type, how the system keeps it, and what a renaming
 * that failed means.
 */
import { holdsWindowsRefusedCharacter, isWindowsDeviceName } from './file-names.ts';

/** Why a folder can't have its new name. The words for it are the interface's. */
export type RenameRefusal =
  | 'taken'
  | 'characters'
  | 'unusable'
  | 'reserved'
  | 'tooLong'
  | 'permission'
  | 'inUse'
  | 'failed';

/**
 * The name that a presentation's folder gets when an author types this one; nothing when it keeps its name.
 * `platform` is spelled as Node.js spells it.
 */
export function presentationFolderNewName(
  typed: string,
  current: string,
  platform: string,
): { readonly name: string } | { readonly refused: RenameRefusal; readonly name: string } | undefined {
  const windows = platform === 'win32';
  const name = windows ? typed.trim().replace(/[. ]+$/, '') : typed.trim();
  if (name === '') return undefined;
  if (name.includes('\0') || name === '.' || name === '..') return { refused: 'unusable', name };
  if (windows ? holdsWindowsRefusedCharacter(name) : name.includes(':')) return { refused: 'characters', name };
  if (windows && isWindowsDeviceName(name)) return { refused: 'reserved', name };
  if (platform !== 'darwin' && name.includes('/')) return { refused: 'characters', name };

  const stored = name.replaceAll('/', ':'); // macOS keeps a slash that an author typed as a colon
  return stored === current ? undefined : { name: stored };
}

/** What the system's error code says about a renaming that failed; `held`: something in the folder is open. */
export function renameFailure(code: string | undefined, held: boolean): RenameRefusal {
  switch (code) {
    case 'EEXIST':
    case 'ENOTEMPTY':
    case 'ENOTDIR':
      return 'taken';
    case 'ENAMETOOLONG':
      return 'tooLong';
    case 'EPERM':
      return held ? 'inUse' : 'permission';
    case 'EACCES':
    case 'EROFS':
      return 'permission';
    case 'EBUSY':
      return 'inUse';
    case 'EINVAL':
      return 'unusable';
    default:
      return 'failed';
  }
}
