/** The files of a theme that is being edited: as they stand on disk, and as its pages have them now. */
import { basename } from 'node:path';
import type { ThemeFileEdit, ThemeFiles } from '@velmora/core/edits/themes/file-checks';
import { themeFileKey } from '@velmora/core/themes/names';
import type { LayoutRecord, MasterRecord } from '@velmora/core/themes/records';
import type { ThemeChange } from '@velmora/storage/store/types';
import type { SharedDocumentHandles } from '../../../shared/document/layout.ts';
import { ORIGINS } from '../../../shared/document/origins.ts';
import type { DocumentCore } from '../../documents/document-core.ts';
import type { HostTheme } from '../../documents/theme-workspace.ts';
import { themePath } from '../operations/theme-files.ts';
import { EarlierTexts } from './earlier-texts.ts';
import { editedTheme, withFilesOnDisk } from './edited-theme.ts';
import { type DisplacedFile, mergedFiles } from './merged-files.ts';
import type { FoundCopy } from './own-copies.ts';
import { takeInThemeFiles } from './page-edits.ts';
import { differingFiles, type FilesOfPages, filesOfPages, fileText, pageReadings } from './session-files.ts';
import type { WrittenFiles } from './written-files.ts';

export interface ThemeOnDisk {
  readonly found: HostTheme;
  readonly disk: ThemeFiles;
  /** In earlier runs. */
  readonly written: WrittenFiles;
}

export class EditedFiles {
  readonly #handles: SharedDocumentHandles;
  readonly #core: DocumentCore;
  #found: HostTheme;
  #disk: ThemeFiles;
  #now: FilesOfPages;
  /** Those that the slides know of. */
  #told: ThemeFiles;
  readonly #earlier = new EarlierTexts();

  constructor(handles: SharedDocumentHandles, core: DocumentCore, { found, disk, written }: ThemeOnDisk) {
    this.#handles = handles;
    this.#core = core;
    this.#found = found;
    this.#disk = this.#told = disk;
    for (const [file, texts] of Object.entries(written)) {
      for (const [at, text] of texts.entries()) {
        const isOurs = at > 0; // the first one had been there before
        this.#earlier.add(withFilesOnDisk(disk, [{ file, text }], disk), isOurs);
      }
    }
    this.#earlier.add(disk, false);
    this.#now = { files: disk, readings: pageReadings(handles, core.document.slides) };
  }

  /** As they were when they were followed last. */
  get now(): ThemeFiles {
    return this.#now.files;
  }

  get folder(): string {
    return this.#found.root!;
  }

  /** Takes over what the pages say. Fails when no file could say it, and changes nothing then. */
  follow(): ThemeFiles {
    const earlier = (page: string, record: MasterRecord | LayoutRecord) => this.#earlier.saying(page, record);
    this.#now = filesOfPages(this.#handles, this.#core.document.slides, this.#now, this.#disk, earlier);
    return this.#now.files;
  }

  /** The theme for the slides, if they don't know it yet. */
  news(): HostTheme | undefined {
    const { files } = this.#now;
    if (files === this.#told) return undefined;
    this.#told = files;
    return this.theme;
  }

  get theme(): HostTheme {
    return editedTheme(this.#found, this.#disk, this.#now.files);
  }

  // The disk

  /** What isn't on disk yet. */
  get pending(): readonly ThemeChange[] {
    const { themeKey } = this.#disk.parsed.record;
    return differingFiles(this.#disk, this.#now.files).map(({ file, text }) => ({
      path: themePath(themeKey, file),
      beforeText: fileText(this.#disk, file),
      text,
    }));
  }

  saved(changes: readonly ThemeChange[]): void {
    const files = changes.map(({ path, text }) => ({ file: basename(path), text }));
    this.#disk = withFilesOnDisk(this.#disk, files, this.#now.files);
    this.#earlier.add(this.#disk, true);
  }

  /** What was written here into these files since somebody else wrote them, and what he had left there. */
  written(changes: readonly ThemeChange[]): WrittenFiles {
    const files = changes.flatMap(({ path, text }) => (text === null ? [] : [[basename(path), text] as const]));
    return Object.fromEntries(
      files.map(([file, text]) => [file, [...this.#earlier.before(themeFileKey(file), text), text]]),
    );
  }

  /**
   * Brings the pages to what a step of the slides has written into the files.
   *
   * @returns whether anything is new
   */
  takeIn(found: HostTheme, disk: ThemeFiles, origin: string = ORIGINS.themeWatcher): boolean {
    this.#found = found;
    const changed = differingFiles(this.#disk, disk);
    if (changed.length === 0) return false;
    this.#bring(disk, changed, origin);
    this.#onDisk(disk, true);
    return true;
  }

  /**
   * Brings the pages to what somebody else has written into the files. What was only changed here stays, and is written
   * beside it.
   *
   * @param taking runs what takes something away that was changed here
   * @returns the copies of which the pages have everything now; absent when nothing is new
   */
  join(
    found: HostTheme,
    disk: ThemeFiles,
    copies: readonly FoundCopy[],
    taking: (overwrite: () => void) => void,
  ): readonly FoundCopy[] | undefined {
    this.#found = found;
    const [isSame, displaced] = [differingFiles(this.#disk, disk).length === 0, this.displaced(copies, disk)];
    if (isSame && displaced.length === 0) return undefined;
    const [base, live] = [this.#disk, this.follow()];
    const { files, taken } = mergedFiles({ base, live, file: disk }, displaced);
    if (isSame && taken.length === 0) return undefined; // what can't be taken in now lies there for long
    const { files: kept } = mergedFiles({ base, live: disk, file: live }, []);
    this.#bring(kept, differingFiles(live, kept), ORIGINS.themeWatcher);
    taking(() => this.#bring(files, differingFiles(kept, files), ORIGINS.outside));
    this.#onDisk(disk, false);
    return taken;
  }

  /** Those of the copies that were written here, and that a file of somebody else has taken the place of. */
  displaced(copies: readonly FoundCopy[], disk = this.#disk): readonly DisplacedFile[] {
    return copies.flatMap((copy) => {
      const before = this.#earlier.before(themeFileKey(copy.file), copy.text);
      const there = fileText(disk, copy.file);
      return before.length > 0 && there !== null && there !== copy.text ? [{ ...copy, before }] : [];
    });
  }

  #bring(wanted: ThemeFiles, changed: readonly ThemeFileEdit[], origin: string): void {
    const files = takeInThemeFiles(this.#now.files, wanted, changed, { handles: this.#handles, origin });
    this.#now = { files, readings: pageReadings(this.#handles, this.#core.document.slides) };
    this.#told = files;
  }

  #onDisk(disk: ThemeFiles, isOurs: boolean): void {
    this.#disk = disk;
    this.#earlier.add(disk, isOurs);
  }
}
