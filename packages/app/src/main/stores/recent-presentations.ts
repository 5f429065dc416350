/**
 * The presentations that the author opened last. A folder that was moved is followed. One that is missing isn't shown,
 * but stays in the list: its drive may come back.
 */
import { homedir } from 'node:os';
import { basename, dirname, join, resolve } from 'node:path';
import { Turns } from '@velmora/core/base/async';
import { isRecord, type PlainRecord } from '@velmora/core/base/data/plain-data';
import { isWithinFolder } from '@velmora/storage/files/folder-paths';
import { pathExists } from '@velmora/storage/files/file-identity';
import { readStateFile, writeStateFile } from '@velmora/storage/files/state-records';
import type { FolderPlaces } from '../windows/open-presentations.ts';

const FILE = 'recent-presentations.json';
const TYPE = 'recent-presentations';
/**
 * `#change` cuts the list to this length, so remembering a 21st presentation drops the last one.
 */
const MOST = 20;

export interface RecentPresentation {
  readonly root: string;
  /** The folder itself, wherever it is moved. */
  readonly folder?: string;
  readonly name: string;
  /** Milliseconds since 1970. */
  readonly openedAt: number;
}

export interface ShownRecent extends RecentPresentation {
  /** The place of the folder, written for the author. */
  readonly location: string;
}

export class RecentPresentations {
  readonly #path: string;
  readonly #folders: FolderPlaces;
  /**
   * Changes read and write within one turn, so none of them overwrites another.
   */
  readonly #turns = new Turns();

  constructor(stateFolder: string, folders: FolderPlaces) {
    this.#path = join(stateFolder, FILE);
    this.#folders = folders;
  }

  /** Those that can be opened now, the newest first. */
  async shown(): Promise<readonly ShownRecent[]> {
    const recents = await this.all();
    // A lookup that fails counts as a missing folder, so one bad drive doesn't empty the list. The
    // results keep the order of `recents`, which the next step relies on to pair them by index.
    const places = await Promise.all(recents.map(({ root, folder }) => this.locate(root, folder).catch(() => null)));
    // From the remembered root to the present one, for found folders only: a folder B renamed to C
    // gives B → C, one that stayed maps to itself, and a missing one has no entry.
    const moves = new Map(recents.flatMap(({ root }, index) => (places[index] ? [[root, places[index]]] : [])));
    const follow = (recent: RecentPresentation) => movedTo(recent, moves.get(recent.root) ?? recent.root);
    // The lookups ran outside any turn, so the list may have changed meanwhile. The moves are
    // therefore applied to the list as it is read now, and nothing is written when no folder
    // moved.
    if ([...moves].some(([from, to]) => from !== to)) await this.#change((all) => all.map(follow));
    // Missing ones are left out of the result only; in the file they keep their old root.
    const standing = recents.filter(({ root }) => moves.has(root)).map(follow);
    return standing.map((recent) => ({ ...recent, location: placeOf(recent) }));
  }

  /** Where the author keeps presentations, as far as one can tell by the newest. */
  async usualFolder(): Promise<string | undefined> {
    const [newest] = await this.shown();
    return newest && dirname(newest.root);
  }

  all(): Promise<readonly RecentPresentation[]> {
    return this.#turns.take(() => this.#read());
  }

  remember(root: string, folder?: string, openedAt = Date.now()): Promise<void> {
    const place = resolve(root);
    const recent = { root: place, ...(folder !== undefined && { folder }), name: basename(place), openedAt };
    // Being put in front is what makes it the newest: `openedAt` is stored but never used for
    // sorting. Older entries with the same root or the same folder go, so a presentation opened
    // again after a move stands in the list once.
    return this.#change((recents) => [recent, ...without(recents, place, folder)]);
  }

  forget(root: string): Promise<void> {
    return this.#change((recents) => without(recents, resolve(root)));
  }

  /** Where the presentation lies now; null when it is nowhere to be found. */
  async locate(root: string, folder?: string): Promise<string | null> {
    // The remembered path wins when anything exists there; `placeOf` is asked only when it
    // doesn't.
    if (await pathExists(root)) return root;
    const place = folder === undefined ? undefined : await this.#folders.placeOf(root, folder);
    return place !== undefined && (await pathExists(place)) ? place : null;
  }

  #change(change: (recents: readonly RecentPresentation[]) => readonly RecentPresentation[]): Promise<void> {
    return this.#turns.take(async () => {
      const presentations = change(await this.#read()).slice(0, MOST);
      await writeStateFile(this.#path, TYPE, { presentations });
    });
  }

  async #read(): Promise<readonly RecentPresentation[]> {
    const reading = await readStateFile(this.#path, TYPE);
    const list = reading.standing === 'readable' ? reading.fields.presentations : undefined;
    // Malformed items are dropped one by one, and the rest of the list survives.
    return Array.isArray(list) ? list.filter((item): item is RecentPresentation => isRecent(item)) : [];
  }
}

function without(recents: readonly RecentPresentation[], root: string, folder?: string) {
  // Without a `folder` only the root decides, as in `forget`.
  return recents.filter((recent) => recent.root !== root && (folder === undefined || recent.folder !== folder));
}

function movedTo(recent: RecentPresentation, root: string): RecentPresentation {
  // The name follows the folder, so a rename from B to C is shown as C.
  return root === recent.root ? recent : { ...recent, root, name: basename(root) };
}

function isRecent(value: unknown): boolean {
  if (!isRecord(value)) return false;
  const { root, folder, name, openedAt }: PlainRecord = value;
  const areTexts = typeof root === 'string' && typeof name === 'string';
  return areTexts && (folder === undefined || typeof folder === 'string') && typeof openedAt === 'number';
}

function placeOf({ root }: RecentPresentation): string {
  const [folder, home] = [dirname(root), homedir()];
  // With the home folder /home/me, /home/me/Talks becomes ~/Talks. The home folder itself is
  // written in full.
  return folder !== home && isWithinFolder(home, folder) ? `~${folder.slice(home.length)}` : folder;
}
