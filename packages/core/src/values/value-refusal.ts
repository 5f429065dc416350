/**
 * Refusals as the readers of values hand them on, before anybody has to be told.
 */
import { isRecord } from '../base/data/plain-data.ts';
import type { KeyPath } from '../messages/any-message.ts';
import { refusal } from '../messages/author-message.ts';
import type { ExpectedValue } from '../messages/expected-value.ts';

/** The way to a value: a key path that the caller gave, and the steps below it. */
export type ValuePlace = KeyPath | { readonly above: ValuePlace; readonly step: string | number };

export function keyPath(place: ValuePlace): KeyPath {
  const steps: (string | number)[] = [];
  let here = place;
  while ('above' in here) {
    steps.push(here.step);
    here = here.above;
  }
  return [...here, ...steps.reverse()];
}

/** A refused value, and how to make the error that says so. */
export class ValueRefusal {
  readonly place: ValuePlace;
  readonly #makeError: (at: KeyPath) => unknown;
  #error: unknown;

  constructor(place: ValuePlace, makeError: (at: KeyPath) => unknown) {
    this.place = place;
    this.#makeError = makeError;
  }

  /** Whatever was thrown; an error names the innermost place where it arose. */
  get error(): unknown {
    if (this.#error === undefined) {
      const at = keyPath(this.place);
      this.#error = this.#makeError(at);
      if (this.#error instanceof Error && !('at' in this.#error)) Object.assign(this.#error, { at });
    }
    return this.#error;
  }

  /** Whether a newer minor format could hold the value. */
  get isUnknownValue(): boolean {
    return isRecord(this.error) && this.error.unknownValue === true;
  }
}

export function mustBe(place: ValuePlace, expected: ExpectedValue): ValueRefusal {
  return new ValueRefusal(place, (at) => refusal(TypeError, at, expected));
}
