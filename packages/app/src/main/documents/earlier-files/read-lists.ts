/**
 * Which files somebody had read before he wrote his own, told by lists. Each window that saves in a synchronised folder
 * lists the files that it had, the oldest first. Whoever saved one had read all that stands before it in his list, and
 * all that their writers had read.
 *
 * A file itself only tells its digest. Two windows may save the same words, and one may save them twice, with something
 * else between. So each save has a name of its own, which begins with the digest.
 */

/** Names of files. Those that the window took in, and didn't save itself, begin with a plus. */
export type ReadList = readonly string[];

/** So many figures tell the files of one presentation apart. */
export const DIGEST_LENGTH = 12;

const TAKEN_IN = '+';

export const takenIn = (name: string): string => TAKEN_IN + name;

const plain = (entry: string): string => (entry.startsWith(TAKEN_IN) ? entry.slice(TAKEN_IN.length) : entry);
const digestOf = (name: string): string => name.slice(0, DIGEST_LENGTH);

/** Where two have gone on with each other's files at once, no single file is the last that both had. */
export interface CommonFiles {
  /** Their digests. None of them was made from another one. The newest first. */
  readonly last: readonly string[];
  /** Both had read a file whose text isn't known here. */
  readonly isMore: boolean;
}

type Names = ReadonlySet<string>;

export class ReadLists {
  /** Others list what they read, too. */
  readonly areShared: boolean;
  readonly #lists: readonly { readonly names: ReadList; readonly saved: ReadonlyMap<string, number> }[];
  /** What this window has read. */
  readonly #own: Names;

  /**
   * @param lists those of others, and of earlier windows
   * @param own this window's list
   */
  constructor(lists: readonly ReadList[], own: ReadList, areShared: boolean) {
    this.areShared = areShared;
    const saves = [...lists, own].flatMap((list) => list.filter((entry) => !entry.startsWith(TAKEN_IN)));
    const byDigest = new Map(saves.toReversed().map((name) => [digestOf(name), name]));
    // Of a file that was taken in before its writer had told of it, the list has only the digest.
    const told = (entry: string) => {
      const name = plain(entry);
      return name.length > DIGEST_LENGTH ? name : (byDigest.get(name) ?? name);
    };
    this.#lists = [...lists, own].map((list) => ({
      names: list.map(told),
      saved: new Map(list.flatMap((entry, at) => (entry.startsWith(TAKEN_IN) ? [] : [[entry, at] as const]))),
    }));
    const names = own.map(told);
    this.#own = new Set([...names, ...this.#readBefore(names)]);
  }

  /** All that the writers of these files had read. */
  #readBefore(files: Iterable<string>): Names {
    const read = new Set<string>();
    const ends = new Map<object, number>();
    const next = [...files];
    for (let file = next.pop(); file !== undefined; file = next.pop()) {
      for (const list of this.#lists) {
        const at = list.saved.get(file) ?? 0;
        for (let index = ends.get(list) ?? 0; index < at; index++) {
          const name = list.names[index]!;
          if (!read.has(name)) next.push(name);
          read.add(name);
        }
        ends.set(list, Math.max(ends.get(list) ?? 0, at));
      }
    }
    return read;
  }

  /** Whether this window has read a file that says the same. */
  hasRead(digest: string): boolean {
    return [...this.#own].some((name) => digestOf(name) === digest);
  }

  /** The save with this digest that this window hasn't read yet. Nothing while no list has it. */
  news(digest: string): string | undefined {
    const isNews = (name: string) => digestOf(name) === digest && !this.#own.has(name);
    const saves = this.#lists.flatMap(({ saved }) => [...saved.keys()].findLast(isNews) ?? []);
    if (saves.length < 2) return saves[0];
    // Of two who saved the same, one may have deleted what the other one had never read. Nothing is lost with that one.
    const read = saves.map((name) => this.#readBefore([name]).size);
    return saves[read.indexOf(Math.min(...read))];
  }

  /**
   * The last files that both the writer of this one and this window had read.
   *
   * @param kept digests of those whose texts are still known, the oldest first
   */
  lastCommon(file: string, kept: readonly string[]): CommonFiles {
    return this.#lastAmong(this.#readBefore([file]), this.#own, kept);
  }

  /** The same of what the writers of two files had read that this window has had. */
  commonOf(one: string, other: string, kept: readonly string[]): CommonFiles {
    const upTo = (digest: string) => {
      const files = [...this.#own].filter((name) => digestOf(name) === digest);
      return new Set([...files, ...this.#readBefore(files)]);
    };
    return this.#lastAmong(upTo(one), upTo(other), kept);
  }

  #lastAmong(theirs: Names, ours: Names, kept: readonly string[]): CommonFiles {
    const common = new Set([...theirs].filter((name) => ours.has(name)));
    const last: string[] = [];
    for (const digest of new Set(kept.toReversed())) {
      const files = [...common].filter((name) => digestOf(name) === digest);
      if (files.length === 0) continue;
      last.push(digest);
      for (const older of [...files, ...this.#readBefore(files)]) common.delete(older);
    }
    return { last, isMore: common.size > 0 };
  }
}
