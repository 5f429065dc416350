/**
 * The folder in which filmed pieces are kept, for all windows and for the next run. What draws 3D layers may change with the
 * application, so each build of it has a folder of its own.
 */
import { mkdir, readdir, readFile, rm, stat, utimes } from 'node:fs/promises';
import { join } from 'node:path';
import { sideBySide } from '@velmora/core/base/async';
import { sha256 } from '@velmora/core/base/digests';
import { PIECE_PAGE_FILE } from '../../shared/contracts/piece-page.ts';

/** What tells the pages of this build from others: those that draw pieces are named after all that they are made of. */
export async function pieceBuild(pagesFolder: string): Promise<string> {
  return sha256(await readFile(join(pagesFolder, PIECE_PAGE_FILE))).slice(0, 16);
}

/** The key of the small film that lies beside one, where no graphics card helps to play it. */
export const smallFilm = (key: string): string => `${key}-small`;

const sentFilm = (key: string): string => `${key}-sent`;

interface KeptMovie {
  readonly path: string;
  readonly size: number;
  readonly used: number;
}

/** What was used so recently may be playing in another application of this author. In milliseconds. */
const SURELY_FREE = 24 * 60 * 60 * 1000;

export class ScenePieceMovies {
  readonly #root: string;
  readonly #budget: number;
  readonly #folder: Promise<string>;

  /** @param budget how many bytes all builds together may keep between two runs */
  constructor(root: string, build: Promise<string>, budget: number) {
    this.#root = root;
    this.#budget = budget;
    this.#folder = build.then(async (name) => {
      const folder = join(root, name);
      await mkdir(folder, { recursive: true, mode: 0o700 });
      return folder;
    });
    this.#folder.catch(() => undefined); // whoever wants a movie hears of it
  }

  get folder(): Promise<string> {
    return this.#folder;
  }

  async path(key: string): Promise<string> {
    return join(await this.#folder, `${key}.mp4`);
  }

  /** It counts as used from now on. */
  async has(key: string): Promise<boolean> {
    const now = new Date();
    return utimes(await this.path(key), now, now).then(
      () => true,
      () => false,
    );
  }

  /**
   * The key of the film that others get. One that shows here play without a graphics card leaves out pictures, and isn't for
   * them.
   */
  async keyForOthers(key: string): Promise<string> {
    return (await this.has(smallFilm(key))) ? sentFilm(key) : key;
  }

  /**
   * Removes what wasn't used for longest, until the rest fits the budget.
   *
   * @param unneeded the keys of films that surely nobody plays, however new they are
   */
  async trim(unneeded: readonly string[] = [], now = Date.now()): Promise<void> {
    const films = unneeded.flatMap((key) => [key, smallFilm(key), sentFilm(key)]);
    const free = new Set(await Promise.all(films.map((key) => this.path(key))));
    const folders = await readdir(this.#root).catch(() => []);
    const movies = (await sideBySide(folders, (name) => keptMovies(join(this.#root, name)))).flat();
    let room = this.#budget;
    for (const { path, size, used } of movies.toSorted((a, b) => b.used - a.used)) {
      room -= size;
      if (room < 0 && (now - used > SURELY_FREE || free.has(path))) await rm(path, { force: true });
    }
  }
}

async function keptMovies(folder: string): Promise<readonly KeptMovie[]> {
  const names = await readdir(folder).catch(() => []);
  const movies = await sideBySide(names, async (name): Promise<KeptMovie[]> => {
    const path = join(folder, name);
    const facts = await stat(path).catch(() => undefined);
    return facts ? [{ path, size: facts.size, used: facts.mtimeMs }] : [];
  });
  return movies.flat();
}
