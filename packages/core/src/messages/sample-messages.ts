/**
 * A message of every code, for tests of catalogues. Each has a value for every name that some sentence reads.
 */
import type { AnyMessage } from './any-message.ts';
import { AUTHOR_MESSAGES } from './english/author-messages.ts';
import type { MessageCode } from './message-record.ts';

/**
 * The names are split at whitespace, so a line may break between any two of them. Each becomes its
 * own name in angle brackets, such as `<action>`, so that a finished sentence shows which value it
 * took.
 */
const TEXTS = `action axis block category command comment curve declared entry example extension family file first folder
  format group id key keyframe kept layout listed locale location mark marker model name needs next node object other outer
  paragraph parameter parent path point presentation property quoted readable rewritten role scheme second shared shown
  source spelling state step style table target transaction type value words written`;
/**
 * The order counts: each number is 1200 plus the place in the list, so `attempts` is 1200, `cells`
 * 1201 and `columns` 1202. No two names share a number, and a name put in the middle shifts those
 * after it.
 */
const NUMBERS = `attempts cells column columns count depth last levels limit line loopStart maximum minimum offset others
  plays ratio required row rows scale series shownColumns shownRows shownSeries size slide time`;
const LISTS = 'commands files ids missing placeholders providers slides unknown';

const SHARED_VALUES: Readonly<Record<string, unknown>> = {
  ...Object.fromEntries(names(TEXTS).map((name) => [name, `<${name}>`])),
  ...Object.fromEntries(names(NUMBERS).map((name, index) => [name, 1200 + index])),
  ...Object.fromEntries(names(LISTS).map((name) => [name, [`<${name} 1>`, `<${name} 2>`]])),
  at: ['objects', 2, 'fill'],
  describe: 'describe.color',
  expected: { kind: 'boolean' },
  kind: 'slide',
  reason: { code: 'name.empty' },
  reasons: [{ code: 'name.empty' }, { code: 'font.one-face' }],
};

/** Where a name stands for something else than in most sentences. */
const OWN_VALUES: { readonly [Code in MessageCode]?: Readonly<Record<string, unknown>> } = {
  'animation.setting-needed': { required: ['fill', 'stroke'] },
  'edit.newer-objects-inherited': { change: 'layout' },
  'edit.unread-objects-inherited': { change: 'layout' },
  'edit.rescale-limit': { value: 12 },
  'edit.rescale-minimum': { value: 12 },
  'edit.root-only': { type: 'model' },
  'edit.styled-ungroup': { looks: ['blur', 'tilt'] },
  'edit.table-track-index': { at: 7 },
  'file.light-type': { words: ['sun', 'spot'] },
  'file.spelled-otherwise': { kind: 'image' },
  'file.transition-key': { key: 'color' },
  'file.unavailable': { kind: 'image' },
  'scene.effect-size-limit': { value: 12 },
  'scene.line-plane': { tilted: 'both' },
  'scene.loops-misaligned-followed': { others: ['<others 1>', '<others 2>'] },
  'scene.retype-failed': { type: 'chart' },
};

export function sampleMessages(): readonly AnyMessage[] {
  // Later spreads win: `edit.table-track-index` gets 7 for `at` instead of the key path. A code
  // without an entry in `OWN_VALUES` spreads undefined, which adds nothing. The copies are
  // shallow, so all messages share the same lists and reasons.
  return Object.keys(AUTHOR_MESSAGES).map((code) => ({
    code,
    values: { ...SHARED_VALUES, ...OWN_VALUES[code as MessageCode] },
  }));
}

/**
 * A list must start and end with a name: whitespace at either end would give an empty name.
 */
function names(list: string): readonly string[] {
  return list.split(/\s+/);
}
