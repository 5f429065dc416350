/**
 * The themes that the author has added from the hub. Each is kept as it came: the theme, its example presentation and its
 * pictures, in a folder that is called by the theme's id on the hub.
 */
import { randomUUID } from 'node:crypto';
import { mkdir, readdir, readFile, rename, rm, writeFile } from 'node:fs/promises';
import { join } from 'node:path';
import { sideBySide } from '@velmora/core/base/async';
import { isRecord } from '@velmora/core/base/data/plain-data';
import { THEME_EXAMPLE_DIRECTORY, THEME_PACKAGE_EXTENSION } from '@velmora/core/base/names/member-paths';
import { text } from '@velmora/core/interface/text/current-text';
import { AuthorError } from '@velmora/core/messages/author-message';
import { errnoCode } from '@velmora/core/messages/caught-errors';
import { pathExists } from '@velmora/storage/files/file-identity';
import { stagedFolderName } from '@velmora/storage/files/staged-names';
import { verifyThemePackageFolder } from '@velmora/storage/themes/package';
import { unpackedTheme } from '../package-files.ts';
import { type HubRelease, isHubId } from './answers.ts';
import type { ThemeHubClient } from './client.ts';

/**
 * The folder called by hubThemeId holds the release record and, one level below, the theme itself
 * in a folder called by its theme key. themeRoot is that inner folder.
 */
export interface LibraryTheme {
  readonly hubThemeId: string;
  readonly releaseId: string;
  readonly name: string;
  readonly themeRoot: string;
}

/**
 * Holds releaseId, name and themeKey as JSON. The hub's id isn't in it, as the name of the folder
 * around it tells that.
 */
const RELEASE_FILE = 'release.json';

export class HubThemeLibrary {
  readonly #folder: string;

  constructor(folder: string) {
    this.#folder = folder;
  }

  async list(): Promise<readonly LibraryTheme[]> {
    // A folder that can't be read counts as empty, and so does one that doesn't exist before the
    // first theme is added.
    const names = await readdir(this.#folder).catch(() => []);
    // Themes on their way in or out lie in this folder too, under staged names, so names are held
    // against the form of hub ids first.
    const found = await sideBySide(names.filter(isHubId), (hubThemeId) => this.find(hubThemeId));
    return found.filter((theme) => theme !== undefined);
  }

  /** What can't be read isn't there: adding the theme again mends it. */
  async find(hubThemeId: string): Promise<LibraryTheme | undefined> {
    const folder = join(this.#folder, hubThemeId);
    try {
      const record: unknown = JSON.parse(await readFile(join(folder, RELEASE_FILE), 'utf8'));
      // JSON that isn't a record gives three undefined values, which the next check turns away
      // like a missing field.
      const { releaseId, name, themeKey } = isRecord(record) ? record : {};
      if (![releaseId, name, themeKey].every((each) => typeof each === 'string')) return undefined;
      const themeRoot = join(folder, themeKey as string);
      // A record alone isn't enough: if the theme's own folder is gone, the theme counts as not
      // added.
      if (!(await pathExists(themeRoot))) return undefined;
      return { hubThemeId, releaseId: releaseId as string, name: name as string, themeRoot };
    } catch {
      return undefined;
    }
  }

  /** Presentations that were made with it have copies of their own. */
  async remove(hubThemeId: string): Promise<void> {
    if (!isHubId(hubThemeId)) return;
    // The folder gets a staged name before it is deleted, so a deletion that stops halfway leaves
    // no partial theme under the hub's id.
    const going = join(this.#folder, stagedFolderName());
    try {
      await rename(join(this.#folder, hubThemeId), going);
    } catch (error) {
      // A theme that is already gone is no failure. With force, the rm below accepts that there is
      // nothing to delete.
      if (errnoCode(error) !== 'ENOENT') throw error;
    }
    await rm(going, { recursive: true, force: true });
  }

  /** Takes the place of another release of the same theme. */
  async install(archive: string, { hubThemeId, releaseId }: HubRelease): Promise<LibraryTheme> {
    await mkdir(this.#folder, { recursive: true, mode: 0o700 });
    // Both lie beside the final place, since rename can't move a folder to another file system.
    const [staged, former] = [stagedFolderName(), stagedFolderName()].map((name) => join(this.#folder, name)) as [
      string,
      string,
    ];
    try {
      // Unpacking and checking happen in the staged folder, so a package that fails here leaves
      // the installed release as it was.
      const { manifest, name } = await verifyThemePackageFolder(await unpackedTheme(archive, staged));
      const { themeKey } = manifest;
      // The example presentation is asked for separately, still before anything is replaced.
      if (!(await pathExists(join(staged, themeKey, THEME_EXAMPLE_DIRECTORY)))) {
        throw new AuthorError(text.hubThemes.broken);
      }
      // find() needs this record, so it is written before the folder moves and arrives together
      // with the theme.
      await writeFile(join(staged, RELEASE_FILE), JSON.stringify({ releaseId, name, themeKey }));
      const place = join(this.#folder, hubThemeId);
      // A folder can't be renamed onto one that has files in it, so the former release steps aside
      // first.
      if (await pathExists(place)) await rename(place, former);
      await rename(staged, place);
      return { hubThemeId, releaseId, name, themeRoot: join(place, themeKey) };
    } finally {
      // After a success, staged has moved away and former holds the replaced release, if there was
      // one. A failed deletion is swallowed, so that it doesn't take the place of the result or of
      // the first error.
      for (const folder of [staged, former]) await rm(folder, { recursive: true, force: true }).catch(() => undefined);
    }
  }
}

export interface HubThemeAdderServices {
  readonly library: Pick<HubThemeLibrary, 'find' | 'install'>;
  /** For packages on their way. */
  readonly downloads: string;
}

type DownloadingHub = Pick<ThemeHubClient, 'download' | 'countInstall'>;

export class HubThemeAdder {
  readonly #services: HubThemeAdderServices;
  /**
   * Keyed by theme and release: theme t1 in release r2 is `t1/r2`. An entry stays only while its
   * adding runs.
   */
  readonly #running = new Map<string, Promise<LibraryTheme>>();

  constructor(services: HubThemeAdderServices) {
    this.#services = services;
  }

  /** Whoever asks for a release that is being added gets the same one. */
  add(release: HubRelease, hub: DownloadingHub): Promise<LibraryTheme> {
    const key = `${release.hubThemeId}/${release.releaseId}`;
    const running = this.#running.get(key);
    // No await lies between this look-up and the set below, so two calls can't both find nothing
    // and start twice.
    if (running) return running;
    // The entry goes after a failure too, so the next call starts anew. Everyone who waited gets
    // the same error.
    const adding = this.#add(release, hub).finally(() => this.#running.delete(key));
    this.#running.set(key, adding);
    return adding;
  }

  async #add(release: HubRelease, hub: DownloadingHub): Promise<LibraryTheme> {
    const { library, downloads } = this.#services;
    const known = await library.find(release.hubThemeId);
    // The same release is given back without a download or a count. Another release of the theme
    // goes on, and install() replaces it.
    if (known?.releaseId === release.releaseId) return known;
    await mkdir(downloads, { recursive: true, mode: 0o700 });
    // A random name keeps downloads that run at once out of each other's files.
    const archive = join(downloads, randomUUID() + THEME_PACKAGE_EXTENSION);
    try {
      await hub.download(release, archive);
      const added = await library.install(archive, release);
      // Counted only once the theme is in its place, and not awaited, so the caller doesn't wait
      // for the count.
      void hub.countInstall(release.hubThemeId);
      return added;
    } finally {
      await rm(archive, { force: true });
    }
  }
}
