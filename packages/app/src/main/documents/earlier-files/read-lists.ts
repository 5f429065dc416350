/**
 * Which files somebody had read before he wrote his own, told by lists. Each window that saves in a synchronised folder
 * lists the files that it had, the oldest first. Whoever saved one had read all that stands before it in his list, and
 * all that their writers had read.
 */

/** Names of files. Those that the window took in, and didn't save itself, begin with a plus. */
export type ReadList = readonly string[];

/**
 * A file is named by its digest. One that says what an older one did, after somebody took something back, is another one:
 * it is numbered.
 */
const nameOf = (digest: string, count: number): string => (count === 1 ? digest : `${digest}*${count}`);

const TAKEN_IN = '+';

export const takenIn = (name: string): string => TAKEN_IN + name;

const plain = (entry: string): string => (entry.startsWith(TAKEN_IN) ? entry.slice(TAKEN_IN.length) : entry);

/** Where two have gone on with each other's files at once, no single file is the last that both had. */
export interface CommonFiles {
  /** None of them was made from another one. The newest first. */
  readonly last: readonly string[];
  /** Both had read a file whose text isn't known here. */
  readonly isMore: boolean;
}

export class ReadLists {
  readonly #lists: readonly { readonly names: ReadList; readonly saved: ReadonlyMap<string, number> }[];
  /** What this window has read. */
  readonly #own: ReadonlySet<string>;
  /** Others list what they read, too. */
  readonly areShared: boolean;

  /**
   * @param lists those of others, and of earlier windows
   * @param own this window's list
   */
  constructor(lists: readonly ReadList[], own: ReadList, areShared: boolean) {
    this.areShared = areShared;
    this.#lists = [...lists, own].map((list) => ({
      names: list.map(plain),
      saved: new Map(list.flatMap((entry, at) => (entry.startsWith(TAKEN_IN) ? [] : [[entry, at] as const]))),
    }));
    const names = own.map(plain);
    this.#own = new Set([...names, ...this.#readBefore(names)]);
  }

  /** All that the writers of these files had read. */
  #readBefore(files: readonly string[]): ReadonlySet<string> {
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

  hasRead(digest: string): boolean {
    return this.#own.has(digest);
  }

  /** A file that was written after all that is known here. */
  newName(digest: string): string {
    for (let count = 1; ; count++) if (!this.#own.has(nameOf(digest, count))) return nameOf(digest, count);
  }

  /** The last file with this digest that this window hasn't read yet. Nothing while no list has it. */
  news(digest: string): string | undefined {
    let last: string | undefined;
    for (let count = 1; ; count++) {
      const name = nameOf(digest, count);
      const isListed = this.#lists.some(({ saved }) => saved.has(name));
      if (isListed && !this.#own.has(name)) last = name;
      else if (!isListed && !this.#own.has(name)) return last;
    }
  }

  /**
   * The last files that both the writer of this one and this window had read.
   *
   * @param kept those whose texts are still known, the oldest first
   */
  lastCommon(file: string, kept: readonly string[]): CommonFiles {
    return this.#lastAmong(this.#readBefore([file]), this.#own, kept);
  }

  /** The same of what the writers of two files had read, or of one that is older than the other. */
  commonOf(one: string, other: string, kept: readonly string[]): CommonFiles {
    const upTo = (file: string) => new Set([file, ...this.#readBefore([file])]);
    return this.#lastAmong(upTo(one), upTo(other), kept);
  }

  #lastAmong(theirs: Names, ours: Names, kept: readonly string[]): CommonFiles {
    const common = new Set([...theirs].filter((name) => ours.has(name)));
    const last: string[] = [];
    const known = new Set(kept);
    for (const name of [...known].toReversed()) {
      if (!common.has(name)) continue;
      last.push(name);
      for (const older of [name, ...this.#readBefore([name])]) common.delete(older);
    }
    return { last, isMore: common.size > 0 };
  }
}

type Names = ReadonlySet<string>;
