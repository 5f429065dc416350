/**
 * Files that edits have copied into themes: fonts of this computer and pictures of the presentation. They stay while the
 * presentation is open, so that redo has them at once. When it closes, those go that their theme no longer names.
 */
import { join } from 'node:path';
import { appendTo } from '@velmora/core/base/data/lists';
import { caselessKey } from '@velmora/core/base/text/caseless-names';
import { type OwnCopy, ownCopy, removeOwnCopies } from '@velmora/storage/files/copies';
import { posixRelativePath } from '@velmora/storage/files/folder-paths';
import { listThemePackageFiles } from '@velmora/storage/themes/packaged-files';

export class ThemeCopies {
  /** The presentation's folder, which may move meanwhile. */
  readonly #root: () => string;
  /** By theme, with paths inside it. */
  readonly #copies = new Map<string, OwnCopy[]>();

  constructor(root: () => string) {
    this.#root = root;
  }

  /** @param files inside the theme's folder */
  async add(themeRoot: string, files: readonly string[]): Promise<void> {
    const theme = posixRelativePath(this.#root(), themeRoot);
    for (const file of files) appendTo(this.#copies, theme, { ...(await ownCopy(join(themeRoot, file))), file });
  }

  async takeBack(): Promise<void> {
    for (const [theme, copies] of this.#copies) {
      const themeRoot = join(this.#root(), theme);
      // A theme that is gone or can't be read keeps everything.
      const named = await listThemePackageFiles(themeRoot).catch(() => undefined);
      if (!named) continue;
      const used = new Set(named.map(({ file }) => caselessKey(file)));
      const left = copies.filter(({ file }) => !used.has(caselessKey(file)));
      await removeOwnCopies(left.map((copy) => ({ ...copy, file: join(themeRoot, copy.file) })));
    }
    this.#copies.clear();
  }
}
