/** The phrases in which the format reference says what the grammar says in records: ranges, values, defaults. */
import { isRecord } from '../base/data/plain-data.ts';
import {
  MAX_LAYOUT_LENGTH,
  MAX_PRESENTATION_ANIMATION_ROTATION,
  MAX_PRESENTATION_ANIMATION_TIME,
} from '../base/limits.ts';
import { kebabCaseKey } from '../base/text/keys.ts';
import { englishChoice, englishList, englishMeasure } from '../messages/english/words.ts';
import { openBound } from '../messages/expected-value.ts';
import { type NumberDomain, unitFollowsNumber, unitWords } from '../values/formats.ts';

/** Bounds that only keep arithmetic safe: nobody meets them. */
const GUARDS: ReadonlySet<number> = new Set([
  MAX_LAYOUT_LENGTH,
  MAX_PRESENTATION_ANIMATION_ROTATION,
  MAX_PRESENTATION_ANIMATION_TIME,
]);

/** Which numbers a domain takes: "0 to 1", "more than 0 seconds". */
export function referenceRangeWords({ minimum, maximum, integer, exact, unit, values }: NumberDomain): string {
  const named = unitWords(unit);
  const inUnit = named === undefined ? '' : ` ${named}`;
  // Listed values take precedence over bounds and the integer flag: 1, 2 and 4 in seconds become
  // "1, 2, 4 seconds".
  if (values) return values.map(englishMeasure).join(', ') + inUnit;
  const whole = integer ? 'whole numbers, ' : '';
  const least = boundOf(minimum, -Infinity);
  const most = boundOf(maximum, Infinity);
  if (least === -Infinity && most === Infinity) {
    // With no number in the phrase, a unit that follows its number has nothing to follow and is
    // dropped; another is said as "of" that unit.
    return `${whole}any number${named === undefined || unitFollowsNumber(named) ? '' : ` of ${named}`}`;
  }
  const above = openBound(least, 'least', exact);
  const below = openBound(most, 'most', exact);
  // Open bounds need both sides spelled out, as "0 to 1" would include its ends. A lone maximum
  // comes here too: 5 gives "at most 5".
  if (above !== undefined || below !== undefined || least === -Infinity) {
    const from = above === undefined ? `at least ${englishMeasure(least)}` : `more than ${englishMeasure(above)}`;
    const to = below === undefined ? `at most ${englishMeasure(most)}` : `less than ${englishMeasure(below)}`;
    const sides = [...(least === -Infinity ? [] : [from]), ...(most === Infinity ? [] : [to])];
    return whole + sides.join(' and ') + inUnit;
  }
  // The minimum is finite from here on and both ends are included, so just the maximum can be
  // missing: "0 or more" or "0 to 1".
  const range =
    most === Infinity ? `${englishMeasure(least)} or more` : `${englishMeasure(least)} to ${englishMeasure(most)}`;
  return whole + range + inUnit;
}

function boundOf(bound: number | undefined, none: number): number {
  // The absolute value lets a guard count in either direction, so its negative as a minimum also
  // reads as no bound.
  return bound === undefined || GUARDS.has(Math.abs(bound)) ? none : bound;
}

/** A value as the reference writes it, in few signs rather than in JSON. */
export function valueWords(value: unknown): string {
  if (typeof value === 'number') return englishMeasure(value);
  if (Array.isArray(value)) return value.map(valueWords).join(', ');
  if (!isRecord(value)) return String(value);
  if (value.type === 'none') return 'none';
  // A solid fill is told by its color alone. Without a color it falls through to the list of keys,
  // where `{ type: 'solid' }` becomes "type solid".
  if (value.type === 'solid' && value.color !== undefined) return valueWords(value.color);
  return Object.entries(value)
    .map(([key, part]) => `${kebabCaseKey(key)} ${valueWords(part)}`)
    .join(', ');
}

/** What can be animated where kinds of object differ in it: the most common answer stands first. */
export function animatesWords(parametersByType: ReadonlyMap<string, readonly string[]>): string {
  const groups = new Map<string, string[]>();
  for (const [type, parameters] of parametersByType) {
    // Kinds with the same parameters in the same order share a group; those with none are grouped
    // under the empty string.
    const words = parameters.join(', ');
    groups.set(words, [...(groups.get(words) ?? []), type]);
  }
  const [first, ...others] = [...groups].sort(([, a], [, b]) => b.length - a.length);
  if (!first) return 'none';
  // Moves the group that has no parameters to the end while the others stay ordered by size. If
  // three kinds animate x and a fourth, d, nothing, the result is "x; none on d".
  const named = others
    .sort(([a], [b]) => Number(a === '') - Number(b === ''))
    .map(([words, types]) => {
      return words === ''
        ? `none on ${englishChoice(types)}`
        : `${englishList(words.split(', '))} on ${englishList(types)}`;
    });
  return [first[0] || 'none', ...named].join('; ');
}
