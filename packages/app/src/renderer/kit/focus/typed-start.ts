/** Rows that are found by the beginning of their names: letters that are typed in one go are one beginning. */
import { caselessKey } from '@velmora/core/base/text/caseless-names';

/** Milliseconds. After a longer pause another name begins. */
const PAUSE = 1000;

export class TypedStart {
  #text = '';
  #at = -Infinity;

  /** All that was typed in one go with this key. Nothing when it is no part of a name, as a space in front of one. */
  take({ key, timeStamp }: Pick<KeyboardEvent, 'key' | 'timeStamp'>): string | undefined {
    const before = timeStamp - this.#at < PAUSE ? this.#text : '';
    if (key.length !== 1 || (key === ' ' && before === '')) return undefined;
    this.#text = before + key;
    this.#at = timeStamp;
    return this.#text;
  }
}

/**
 * One letter goes on from row to row, also when it is pressed again and again; more of a name stay with the row that has
 * them.
 *
 * @param current the place of the row that is chosen now, or -1
 */
export function nextNamed<Row extends { readonly name: string }>(
  rows: readonly Row[],
  current: number,
  typed: string,
): Row | undefined {
  const from = Math.max(0, typed.length === 1 ? current + 1 : current);
  const inTurn = [...rows.slice(from), ...rows.slice(0, from)];
  const found = inTurn.find(({ name }) => caselessKey(name).startsWith(caselessKey(typed)));
  const isOneLetter = typed.length > 1 && [...typed].every((letter) => letter === typed[0]);
  return found ?? (isOneLetter ? nextNamed(rows, current, typed[0]!) : undefined);
}
