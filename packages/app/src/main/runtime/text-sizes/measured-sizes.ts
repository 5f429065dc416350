/**
 * What pages measured of words, by signature: whoever shows the same words in the same fonts and width finds the size
 * here, after an undo just as in another slide. Sizes that two renders in a row had no use for are forgotten.
 */
import { untilAborted } from '@velmora/core/base/async';
import type { DeckTextSizes } from '@velmora/core/render/fit-deck';
import type { TextNeed } from '@velmora/core/scene/resolution-types';

/** By slide id and object id: the signatures of what is to be measured. */
export type MeasuringNeeds = DeckTextSizes['unmeasured'];

export interface SizeEntry {
  readonly slideId: string;
  readonly objectId: string;
  readonly signature: string;
}

export class MeasuredTextSizes {
  readonly #measures = new Map<string, TextNeed>();
  /** The generation in which each signature was last in use. */
  readonly #standing = new Map<string, number>();
  #generation = 0;
  #lastRender: string | undefined;
  /** What couldn't be measured in the state of the presentation in which it was tried last. */
  #unmeasurable = { marker: '', entries: new Set<string>() };
  #turn: Promise<unknown> = Promise.resolve();

  get snapshot(): ReadonlyMap<string, TextNeed> {
    return this.#measures;
  }

  /** The first measure of a signature stays. */
  accept(measures: Iterable<{ readonly signature: string; readonly measure: TextNeed }>): void {
    for (const { signature, measure } of measures) {
      this.#standing.set(signature, this.#generation);
      if (!this.#measures.has(signature)) this.#measures.set(signature, measure);
    }
  }

  stood(signatures: Iterable<string>): void {
    for (const signature of signatures) this.#standing.set(signature, this.#generation);
  }

  /** Another key is another render, which had use for these. */
  rendered(key: string, signatures: Iterable<string>): void {
    if (key !== this.#lastRender) this.#generation += 1;
    this.#lastRender = key;
    this.stood(signatures);
    for (const [signature, generation] of this.#standing) {
      if (generation >= this.#generation - 1) continue;
      this.#standing.delete(signature);
      this.#measures.delete(signature);
    }
  }

  markUnmeasurable(entries: Iterable<SizeEntry>, marker: string): void {
    if (this.#unmeasurable.marker !== marker) this.#unmeasurable = { marker, entries: new Set() };
    for (const entry of entries) this.#unmeasurable.entries.add(entryKey(entry));
  }

  #isUnmeasurable(entry: SizeEntry, marker: string): boolean {
    return this.#unmeasurable.marker === marker && this.#unmeasurable.entries.has(entryKey(entry));
  }

  /** What is still to be measured. The marker names the state of the presentation: another one is another try. */
  waiting(needs: MeasuringNeeds, marker: string): MeasuringNeeds {
    const slides = Array.from(needs, ([slideId, boxes]) => {
      const waits = ([objectId, signature]: readonly [string, string]) =>
        !this.#measures.has(signature) && !this.#isUnmeasurable({ slideId, objectId, signature }, marker);
      return [slideId, new Map([...boxes].filter(waits))] as const;
    });
    return new Map(slides.filter(([, boxes]) => boxes.size > 0));
  }

  /** One measuring at a time: the next often finds that nothing is left to do. Null when the signal ends the wait. */
  async inTurn<Result>(
    needs: MeasuringNeeds,
    marker: string,
    signal: AbortSignal | undefined,
    work: (waiting: MeasuringNeeds) => Promise<Result>,
  ): Promise<Result | false | null> {
    const before = this.#turn;
    let end = () => {};
    const turn = new Promise<void>((settle) => (end = settle));
    this.#turn = before.then(() => turn);
    try {
      const isItsTurn = await untilAborted(
        before.then(() => true),
        signal,
        () => false,
      );
      if (!isItsTurn) return null;
      const waiting = this.waiting(needs, marker);
      return waiting.size > 0 ? await work(waiting) : false;
    } finally {
      end();
    }
  }
}

const entryKey = ({ slideId, objectId, signature }: SizeEntry) => `${slideId}\0${objectId}\0${signature}`;
