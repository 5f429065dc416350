/**
 * A shared cloud folder for tests, with a copy on everybody's computer. Files arrive late, and whoever writes on top of
 * an older file gets a second copy beside the first, as cloud drives do. A presentation is one file here: its words.
 */

export interface MadeFile {
  /** The save that wrote it. */
  readonly save: string;
  readonly words: readonly string[];
}

export class MadeDrive {
  file: MadeFile;
  /** Files that were written on top of an older one. */
  copies: readonly MadeFile[] = [];
  readonly folders: MadeFolder[] = [];
  /** How long the next file takes, in milliseconds. */
  readonly delay: () => number;

  constructor(file: MadeFile, delay: () => number) {
    this.file = file;
    this.delay = delay;
  }

  folder(): MadeFolder {
    const folder = new MadeFolder(this);
    this.folders.push(folder);
    return folder;
  }

  /** Everybody gets what is new, each in his own time. */
  tells(): void {
    for (const folder of this.folders) setTimeout(() => folder.downloads(), this.delay());
  }
}

export class MadeFolder {
  readonly #drive: MadeDrive;
  file: MadeFile;
  copies: readonly MadeFile[];
  isOnline = true;
  onChange = (): void => {};
  /** The file at the service that the one here goes on from. */
  #base: MadeFile;
  #uploads = false;

  constructor(drive: MadeDrive) {
    this.#drive = drive;
    this.file = this.#base = drive.file;
    this.copies = drive.copies;
  }

  write(file: MadeFile): void {
    this.file = file;
    if (!this.#uploads) setTimeout(() => this.#upload(), this.#drive.delay());
    this.#uploads = true;
  }

  removeCopies(gone: readonly MadeFile[]): void {
    this.copies = this.copies.filter((copy) => !gone.includes(copy));
    this.#drive.copies = this.#drive.copies.filter((copy) => !gone.includes(copy));
    this.#drive.tells();
  }

  downloads(): void {
    if (!this.isOnline) return;
    const { file, copies } = this.#drive;
    const hasNews = copies !== this.copies || (!this.#uploads && file !== this.file);
    this.copies = copies;
    if (!this.#uploads) this.file = this.#base = file;
    if (hasNews) this.onChange();
  }

  #upload(): void {
    if (!this.isOnline) {
      setTimeout(() => this.#upload(), this.#drive.delay());
      return;
    }
    this.#uploads = false;
    if (this.#base === this.#drive.file) this.#base = this.#drive.file = this.file;
    else this.#drive.copies = [...this.#drive.copies, this.file];
    this.#drive.tells();
  }
}
