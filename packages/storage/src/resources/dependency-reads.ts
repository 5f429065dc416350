/**
 * The reads of files that several joins of one window share. While an author works, joins follow each other quickly and
 * want nearly the same files: a read under way serves everybody who asks, and what was read last is kept.
 */
import { FILES_SIDE_BY_SIDE, untilAborted } from '@velmora/core/base/async';
import { BoundedCache } from '@velmora/core/base/caches/bounded-cache';
import { partitionPoint } from '@velmora/core/base/data/lists';
import type { DependencyReads, ReadTurn, ReadWish, RecordWork, ResourceRecord } from '@velmora/core/render/files';

interface Running {
  readonly outcome: Promise<ResourceRecord>;
  readonly facts: RunningFacts;
}

interface RunningFacts {
  /** That of whoever wants it most. */
  rank: number;
  /** How many still wait for it. One that nobody wants any more doesn't begin to read. */
  wanted: number;
}

interface Waiting {
  readonly rank: number;
  readonly begin: () => void;
}

/** In characters. What a record carries of its file counts, its few facts hardly do. */
const MOST_KEPT = 2 ** 27;
const FACTS_OF_A_RECORD = 1000;

export class SharedReads implements DependencyReads {
  readonly #kept = new BoundedCache<string, ResourceRecord>(
    MOST_KEPT,
    ({ dataUrl = '' }) => FACTS_OF_A_RECORD + dataUrl.length,
  );
  readonly #running = new Map<string, Running>();
  /** The most wanted one is last. */
  readonly #waiting: Waiting[] = [];
  #reading = 0;

  kept(readKey: string): ResourceRecord | undefined {
    return this.#kept.peek(readKey);
  }

  async read(readKey: string, { rank, signal }: ReadWish, work: RecordWork): Promise<ResourceRecord> {
    signal?.throwIfAborted();
    const running = this.#running.get(readKey) ?? this.#begin(readKey, rank, work);
    const { facts } = running;
    facts.rank = Math.min(facts.rank, rank);
    facts.wanted++;
    try {
      return await untilAborted(running.outcome, signal);
    } finally {
      facts.wanted--;
      if (facts.wanted === 0) this.#forget(readKey, running);
    }
  }

  #begin(readKey: string, rank: number, work: RecordWork): Running {
    const facts: RunningFacts = { rank, wanted: 0 };
    const outcome = work(this.kept(readKey), this.#turnOf(facts)).then((record) => this.#kept.set(readKey, record));
    const running = { outcome, facts };
    this.#running.set(readKey, running);
    return running;
  }

  #forget(readKey: string, running: Running): void {
    if (this.#running.get(readKey) === running) this.#running.delete(readKey);
  }

  #turnOf(facts: RunningFacts): ReadTurn {
    return async (read) => {
      await new Promise<void>((begin) => this.#queue({ rank: facts.rank, begin }));
      try {
        if (facts.wanted === 0) throw new Error('Nobody waits for this file any more');
        return await read();
      } finally {
        this.#reading--;
        this.#next();
      }
    };
  }

  #queue(waiting: Waiting): void {
    const place = partitionPoint(0, this.#waiting.length, (index) => this.#waiting[index]!.rank > waiting.rank);
    this.#waiting.splice(place, 0, waiting);
    this.#next();
  }

  #next(): void {
    if (this.#reading === FILES_SIDE_BY_SIDE) return;
    const next = this.#waiting.pop();
    if (!next) return;
    this.#reading++;
    next.begin();
  }
}
