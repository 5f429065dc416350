/**
 * Theme files that were edited and aren't on disk yet. Each knows the text that it was made from: when another program
 * writes the file meanwhile, the edit is made again on the new text, or goes with a file that is gone.
 */
import { compareText } from '@velmora/core/base/data/lists';
import { sha256 } from '@velmora/core/base/digests';

export interface PendingThemeFile {
  /** In the theme's folder. */
  readonly path: string;
  readonly base: string;
  /** Null deletes the file. */
  readonly text: string | null;
}

/** The file is with a cloud drive: nobody can say whether it changed. */
export const UNPLACED = Symbol('unplaced');

export class PendingThemeFiles {
  readonly #files = new Map<string, PendingThemeFile>();

  get size(): number {
    return this.#files.size;
  }

  /** By path. */
  get entries(): readonly PendingThemeFile[] {
    return [...this.#files.values()].sort((a, b) => compareText(a.path, b.path));
  }

  /** Tells what is pending from everything else that could be; nothing when there is nothing. */
  get digest(): string | undefined {
    const texts = this.entries.map(({ path, text }) => [path, text]);
    return texts.length > 0 ? sha256(JSON.stringify(texts)) : undefined;
  }

  get(path: string): PendingThemeFile | undefined {
    return this.#files.get(path);
  }

  /** Of several edits the first one tells what they began with. */
  record(path: string, base: string, text: string | null): void {
    this.#keep({ path, base: this.#files.get(path)?.base ?? base, text });
  }

  /**
   * Brings the edits together with what is on disk now.
   *
   * @param read the file's text now; null when it is gone
   * @param rebase makes the edit again on another text
   */
  meet(
    read: (path: string) => string | null | typeof UNPLACED,
    rebase: (file: PendingThemeFile, disk: string) => string | null,
  ): void {
    for (const file of this.entries) {
      const disk = read(file.path);
      if (disk === UNPLACED || disk === file.base) continue;
      if (disk === null) this.drop(file.path);
      else this.#keep({ path: file.path, base: disk, text: rebase(file, disk) });
    }
  }

  /** These are on disk. What was edited again since stays. */
  saved(files: readonly PendingThemeFile[]): void {
    for (const file of files) if (this.#files.get(file.path) === file) this.drop(file.path);
  }

  drop(path: string): void {
    this.#files.delete(path);
  }

  #keep(file: PendingThemeFile): void {
    if (file.text === file.base) this.drop(file.path);
    else this.#files.set(file.path, file);
  }
}
