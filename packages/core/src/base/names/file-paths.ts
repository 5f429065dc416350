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

/** How messages name a file that lies in the folder: by its path from there, or else by its own name. */
export function fileNameIn(folder: string, path: string): string {
  const [root, file] = [folder, path].map((each) => each.replaceAll('\\', '/'));
  const prefix = root!.endsWith('/') ? root! : `${root}/`;
  return file!.startsWith(prefix) ? file!.slice(prefix.length) : file!.slice(file!.lastIndexOf('/') + 1);
}
