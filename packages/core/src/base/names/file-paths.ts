/**
 * Relative paths as files of a presentation write them: segments joined with "/", on every system.
 */

/** A relative path that stays below its folder on every system: plain segments joined with "/". */
export function isNormalizedFilePath(path: string): boolean {
  if (/[\\\0]|^[a-z]:/i.test(path)) return false;
  return path.split('/').every((segment) => segment !== '' && segment !== '.' && segment !== '..');
}

/** Whether the path names a hidden file or leads through a hidden folder. */
export function isHiddenPath(path: string): boolean {
  return /(?:^|\/)\./.test(path);
}
