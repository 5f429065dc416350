/** The files of a theme that is being edited: as they stand on disk, and as its pages have them now. */
import type { ThemeFiles } from '@velmora/core/edits/themes/file-checks';
import type { LayoutRecord, MasterRecord } from '@velmora/core/themes/records';
import type { ThemeChange } from '@velmora/storage/store/types';
import type { SharedDocumentHandles } from '../../../shared/document/layout.ts';
import { ORIGINS } from '../../../shared/document/origins.ts';
import type { DocumentCore } from '../../documents/document-core.ts';
import type { HostTheme } from '../../documents/theme-workspace.ts';
import { themePath } from '../operations/theme-files.ts';
import { EarlierTexts } from './earlier-texts.ts';
import { editedTheme, withFilesOnDisk } from './edited-theme.ts';
import { takeInThemeFiles } from './page-edits.ts';
import { differingFiles, type FilesOfPages, filesOfPages, fileText, pageReadings } from './session-files.ts';

export class EditedFiles {
  readonly #handles: SharedDocumentHandles;
  readonly #core: DocumentCore;
  #found: HostTheme;
  #disk: ThemeFiles;
  #now: FilesOfPages;
  /** Those that the slides know of. */
  #told: ThemeFiles;
  readonly #earlier = new EarlierTexts();

  constructor(handles: SharedDocumentHandles, core: DocumentCore, found: HostTheme, disk: ThemeFiles) {
    this.#handles = handles;
    this.#core = core;
    this.#found = found;
    this.#disk = this.#told = disk;
    this.#earlier.add(disk);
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
    const files = changes.map(({ path, text }) => ({ file: path.slice(path.lastIndexOf('/') + 1), text }));
    this.#disk = withFilesOnDisk(this.#disk, files, this.#now.files);
    this.#earlier.add(this.#disk);
  }

  /**
   * Brings the pages to what was written into the files.
   *
   * @returns whether anything is new
   */
  takeIn(found: HostTheme, disk: ThemeFiles, origin: string = ORIGINS.themeWatcher): boolean {
    this.#found = found;
    const changed = differingFiles(this.#disk, disk);
    if (changed.length === 0) return false;
    const write = { handles: this.#handles, origin };
    const files = takeInThemeFiles(this.#now.files, disk, changed, write);
    this.#now = { files, readings: pageReadings(this.#handles, this.#core.document.slides) };
    this.#disk = disk;
    this.#earlier.add(disk);
    this.#told = files;
    return true;
  }
}
