/**
 * People who edit together while connections break, programs end and files arrive late, in random orders. Time is made,
 * so that an hour passes in no time and every seed tells the same story again.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { CollaborationRoom } from './collaboration-room.ts';
import { MadeDrive, type MadeFolder } from './made-drive.ts';
import { MadeHost } from './made-host.ts';
import { MadeNetwork } from './made-joiner.ts';
import type { RoomBounds } from './waits.ts';

// This replaces `Date.now()` along with the timers, which the cables and the story's own
// measurements of time rely on.
beforeEach(() => vi.useFakeTimers());
afterEach(() => vi.useRealTimers());

/** `SEEDS=1-6000` tells more of them. */
const SEEDS = process.env.SEEDS ?? '1-40';

interface Patience {
  /** The longest time that a window takes to move onto another document. */
  readonly moving: number;
  readonly bounds?: Partial<RoomBounds>;
}

interface Person {
  readonly name: string;
  readonly readOnly: boolean;
  readonly folder: MadeFolder;
  /**
   * Null while his program is closed. Every opening makes a new host.
   */
  host: MadeHost | null;
}

/**
 * The host tells apart the sessions of one person, since a word counts as kept by different rules
 * once its host is gone.
 */
interface TypedWord {
  readonly word: string;
  readonly host: MadeHost;
  readonly time: number;
}

/**
 * One seed's run: random steps, then a calm stretch, then a comparison of what everybody ended up
 * with. Chance comes from `#next` alone, so one more draw, or one in another place, changes what
 * follows in every seed's story.
 */
class Story {
  readonly #next: () => number;
  readonly #patience: Patience;
  readonly #network: MadeNetwork;
  readonly #drive: MadeDrive;
  readonly #people: readonly Person[];
  readonly #typed: TypedWord[] = [];
  /**
   * Words that may be missing at the end: somebody deleted them, or they were typed shortly before
   * a kill.
   */
  readonly #erased = new Set<string>();
  readonly #keptByGone = new Set<string>();
  readonly #faults: string[] = [];
  /** Since when somebody can't edit. */
  readonly #waiting = new Map<MadeHost, number>();

  constructor(seed: number, patience: Patience) {
    const next = (this.#next = numbersFrom(seed));
    this.#patience = patience;
    this.#network = new MadeNetwork(() => 1 + next() * 60);
    this.#drive = new MadeDrive({ save: 'first', words: ['a', 'b'] }, () => 100 + next() * 8000);
    // Two to four people. Only the third and the fourth can be read-only, so at least two can
    // always write.
    this.#people = ['Ada', 'Ben', 'Cleo', 'Dan'].slice(0, 2 + this.#below(3)).map((name, index) => ({
      name,
      readOnly: index > 1 && next() < 0.3,
      folder: this.#drive.folder(),
      host: null,
    }));
  }

  async run(): Promise<readonly string[]> {
    for (let step = 0; step < 40; step++) {
      this.#act(this.#people[this.#below(this.#people.length)]!);
      // About three in ten pauses last up to 20 seconds, the others up to half a second, so that
      // many steps fall into the middle of what earlier ones started.
      await this.#passes(this.#next() < 0.3 ? this.#next() * 20_000 : this.#next() * 500);
    }
    // Everything works again and everybody is open before the last wait. The checks at the end
    // need a host for each person.
    this.#network.isUp = true;
    for (const person of this.#people) {
      person.folder.isOnline = true;
      person.folder.downloads();
      if (!person.host) this.#open(person);
    }
    await this.#passes(300_000);
    this.#lookAtTheEnd();
    for (const { host } of this.#people) host!.quit();
    return this.#faults;
  }

  #act(person: Person): void {
    const { name, folder, host } = person;
    if (!host) {
      if (this.#next() < 0.5) this.#open(person);
      return;
    }
    const actions: readonly [chance: number, act: () => void][] = [
      [4, () => this.#edit(host, name)],
      [0.5, () => this.#close(person, () => host.close())],
      [0.3, () => this.#kill(person)],
      [2, () => this.#breaks(name)],
      [0.5, () => (this.#network.isUp = !this.#network.isUp)],
      [0.5, () => (folder.isOnline = !folder.isOnline)],
      [0.3, () => this.#namesWriter(person)],
    ];
    // The chances are weights that add up to 8.1. A draw of 0.55 gives 4.455; taking off 4 for
    // editing leaves 0.455, and taking off 0.5 goes below zero, so the person closes.
    let left = this.#next() * actions.reduce((sum, [chance]) => sum + chance, 0);
    actions.find(([chance]) => (left -= chance) < 0)![1]();
  }

  /** The relay may change its mind about who writes while somebody comes back. */
  #breaks(name: string): void {
    this.#network.breaks(name);
    for (let times = 0; times < 3; times++) {
      // The moment is drawn now, but the person only when the timer fires.
      setTimeout(() => this.#namesWriter(this.#people[this.#below(this.#people.length)]!), this.#next() * 1500);
    }
  }

  #namesWriter({ name, readOnly }: Person): void {
    const { room } = this.#network;
    // If he has no peer in the room, the present writer is named again. Viewers are never named.
    if (!readOnly) room.names(room.peerOf(name) ?? room.writer);
  }

  #open(person: Person): void {
    const { moving, bounds = {} } = this.#patience;
    const room = new CollaborationRoom({ joiner: this.#network.joiner(person), folder: () => person.name, bounds });
    const pause = () => new Promise((resolve) => setTimeout(resolve, this.#next() * moving));
    person.host = new MadeHost(room, person.folder, pause);
    // Not awaited, so the story goes on while the document is still opening.
    void person.host.open();
  }

  #edit(host: MadeHost, name: string): void {
    if (!host.isOpen || !host.canEdit) return;
    host.edit((words) => {
      // May equal the length, which appends: with three words it is 0 to 3, and at 3 nothing can
      // be deleted.
      const at = this.#below(words.length + 1);
      if (at < words.length && this.#next() < 0.2) {
        this.#erased.add(words.get(at));
        words.delete(at);
        return;
      }
      // The number of words typed so far makes each word unique, as in `Ada7`. The search for
      // doubled words at the end depends on that.
      const word = `${name}${this.#typed.length}`;
      this.#typed.push({ word, host, time: Date.now() });
      words.insert(at, [word]);
    });
  }

  #close(person: Person, close: () => Promise<void>): void {
    const host = person.host!;
    if (!host.isOpen) return;
    // Cleared before the closing has finished, so he may open a new host on the same folder while
    // the old one is still busy. What the old one kept is collected once it is done.
    person.host = null;
    void close().then(() => host.kept.forEach((word) => this.#keptByGone.add(word)));
  }

  /** What somebody typed right before is lost with him. */
  #kill(person: Person): void {
    const host = person.host!;
    this.#close(person, async () => {
      for (const typed of this.#typed) {
        // Only words from this host in the last 20 seconds are excused; older ones must still turn
        // up somewhere.
        if (typed.host === host && Date.now() - typed.time < 20_000) this.#erased.add(typed.word);
      }
      this.#network.breaks(person.name);
      host.quit();
    });
  }

  async #passes(time: number): Promise<void> {
    // Goes in pieces of at most two seconds, so that autosaves and the look at who waits also
    // happen during a long pause: 5000 ms become 2000, 2000 and 1000.
    for (let left = time; left > 0; left -= 2000) {
      await vi.advanceTimersByTimeAsync(Math.min(left, 2000));
      for (const { name, host } of this.#people) {
        if (!host?.isOpen) continue;
        host.autosave();
        // The clock starts when somebody is first seen waiting and is reset by any other standing.
        // More than 60 seconds without a break is a fault.
        if (host.room.standing !== 'waiting') this.#waiting.delete(host);
        else if (!this.#waiting.has(host)) this.#waiting.set(host, Date.now());
        else if (Date.now() - this.#waiting.get(host)! > 60_000) this.#faults.push(`${name} waits`);
      }
    }
  }

  #lookAtTheEnd(): void {
    const standings = this.#people.map(({ host }) => host!.room.standing);
    // After the calm stretch nobody may still be waiting or succeeding: each is the writer, or
    // else a viewer or follower according to his rights.
    const isInOrder = this.#people.every(
      ({ readOnly }, index) => standings[index] === (readOnly ? 'viewer' : 'follower') || standings[index] === 'writer',
    );
    if (!isInOrder || standings.filter((each) => each === 'writer').length !== 1) this.#faults.push(`${standings}`);

    // The first person's words are the measure for all the other documents and files, their order
    // included.
    const words = this.#people[0]!.host!.words;
    if (new Set(words).size < words.length) this.#faults.push(`doubled: ${words}`);
    for (const { name, host, folder } of this.#people) {
      if (String(host!.words) !== String(words)) this.#faults.push(`${name} has ${host!.words}, not ${words}`);
      if (String(folder.file.words) !== String(words)) this.#faults.push(`${name}'s file: ${folder.file.words}`);
    }
    if (this.#drive.copies.length > 0) this.#faults.push('there are copies');

    // A version is enough for whoever closed the presentation without a connection, or may only view it.
    const lost = this.#typed.filter(({ word, host }) => {
      const person = this.#people.find((each) => each.host === host);
      // While the host is still somebody's current one, a version counts only for a read-only
      // person; an editor's word must be in the document itself. For a host that is gone, any
      // closed host's version will do.
      const isKept = person ? person.readOnly && host.kept.has(word) : this.#keptByGone.has(word);
      return !words.includes(word) && !this.#erased.has(word) && !isKept;
    });
    if (lost.length > 0) this.#faults.push(`lost: ${lost.map(({ word }) => word)}`);
  }

  #below(end: number): number {
    return Math.floor(this.#next() * end);
  }
}

/** From 0 to 1, the same ones for the same seed. */
function numbersFrom(seed: number): () => number {
  let state = seed;
  return () => {
    // Wraps around at 32 bits. As the step is odd, the state passes through all 2 ** 32 values
    // before it repeats.
    state = (state + 0x6d2b79f5) | 0;
    let mixed = Math.imul(state ^ (state >>> 15), 1 | state);
    mixed = (mixed + Math.imul(mixed ^ (mixed >>> 7), 61 | mixed)) ^ mixed;
    // `>>> 0` makes the number unsigned, so the result is at least 0 and stays below 1, which
    // `#below` needs to stay below its end.
    return ((mixed ^ (mixed >>> 14)) >>> 0) / 2 ** 32;
  };
}

async function faultsIn(patience: Patience): Promise<readonly string[]> {
  // Both ends count. Each fault carries its seed in front, as in `7: Ada waits`, so that this
  // story alone can be told again with `SEEDS=7-7`.
  const [first, last] = SEEDS.split('-').map(Number);
  const faults: string[] = [];
  for (let seed = first!; seed <= last!; seed++) {
    for (const fault of await new Story(seed, patience).run()) faults.push(`${seed}: ${fault}`);
  }
  return faults;
}

test('no word is lost, and nobody stands still', async () => {
  expect(await faultsIn({ moving: 500 })).toEqual([]);
}, 6_000_000);

test('no word doubles when somebody comes in after others have stopped waiting for him', async () => {
  // Moving may take up to 4000 ms, twice the bound for joining. Only doubled words matter here;
  // other faults are left out of the comparison.
  const faults = await faultsIn({ moving: 4000, bounds: { join: 2000 } });
  expect(faults.filter((fault) => fault.includes('doubled'))).toEqual([]);
}, 6_000_000);
