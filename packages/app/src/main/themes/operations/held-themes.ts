/**
 * Theme files that a step took away, or hasn't put in their place yet. They lie in hidden folders of the presentation,
 * so that each way is a rename on any drive.
 *
 * Themes that the author deleted go to the trash when the presentation closes, or when it is opened again after a crash.
 * Until then nobody may clear them away: so they lie in a folder of another kind, whose name says which computer holds
 * them.
 */
import type { Dirent } from 'node:fs';
import { lstat, mkdir, mkdtemp, readdir, rm, rmdir } from 'node:fs/promises';
import { basename, join } from 'node:path';
import { domainHash } from '@velmora/core/base/digests';
import { STAGED_NAME_PREFIX } from '@velmora/storage/constants';
import { stagedFolderName } from '@velmora/storage/files/staged-names';
import { storeFileSystem } from '@velmora/storage/store/file-system';
import type { Trash } from '../../media/retired-media.ts';

const DELETED_PREFIX = `${STAGED_NAME_PREFIX}deleted-`;
/** After that long, another computer that holds a theme won't come back for it. */
const MONTH = 30 * 86_400_000;

export class HeldThemes {
  readonly #root: () => string;
  readonly #stateDirectory: string;
  #folder: string | undefined;

  constructor(root: () => string, stateDirectory: string) {
    this.#root = root;
    this.#stateDirectory = stateDirectory;
  }

  /** Room for one file or folder of that name, as a path below the presentation's root. */
  room(name: string): Promise<string> {
    this.#folder ??= stagedFolderName();
    return this.#roomIn(this.#folder, name);
  }

  /** Room for a theme that is the author's, who may look for it in the trash. */
  async roomForDeleted(name: string): Promise<string> {
    return this.#roomIn(await this.#deletedFolder(), name);
  }

  async end(trash: Trash | undefined): Promise<void> {
    if (this.#folder !== undefined) await rm(join(this.#root(), this.#folder), { recursive: true, force: true });
    await this.trashDeleted(trash);
  }

  /** Also what an earlier session left. Without a trash the themes stay where they are. */
  async trashDeleted(trash: Trash | undefined): Promise<void> {
    const held = (await foldersIn(this.#root())).filter((folder) => basename(folder).startsWith(DELETED_PREFIX));
    if (!trash || held.length === 0) return;
    const own = await this.#deletedFolder();
    for (const folder of held) {
      const isLeft = basename(folder) === own || Date.now() - (await lstat(folder)).mtimeMs > MONTH;
      if (isLeft) await emptyIntoTrash(folder, trash);
    }
  }

  async #roomIn(folder: string, name: string): Promise<string> {
    const path = join(this.#root(), folder);
    await mkdir(path, { recursive: true, mode: 0o700 });
    return `${folder}/${basename(await mkdtemp(join(path, 'held-')))}/${name}`;
  }

  /** The same name for every session on this computer. Drives are numbered anew when it starts. */
  async #deletedFolder(): Promise<string> {
    await mkdir(this.#stateDirectory, { recursive: true, mode: 0o700 });
    const { ino, born } = storeFileSystem.directoryIdentitySync(this.#stateDirectory);
    return DELETED_PREFIX + domainHash('velmora-held-themes-v1', [this.#stateDirectory, ino, born]).slice(0, 16);
  }
}

async function emptyIntoTrash(folder: string, trash: Trash): Promise<void> {
  const places = await foldersIn(folder);
  const themes: string[] = [];
  for (const place of places) themes.push(...(await readdir(place)).map((name) => join(place, name)));
  if (themes.length > 0) await trash(themes);
  for (const each of [...places, folder]) await rmdir(each);
}

/** Links are left out: they lead to what isn't the presentation's. */
async function foldersIn(folder: string): Promise<string[]> {
  const entries = await readdir(folder, { withFileTypes: true }).catch((): Dirent[] => []);
  return entries.filter((entry) => entry.isDirectory()).map(({ name }) => join(folder, name));
}
