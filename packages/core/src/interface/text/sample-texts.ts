/**
 * Every text of a catalogue beside its English one, for the checks of translations. Sentences are called with sample
 * values: names stand in ‹ ›, and numbers come as 0, 1, 2 and 1,234.
 */
import { isRecord } from '../../base/data/plain-data.ts';
import type { AnyMessage } from '../../messages/any-message.ts';
import { AUTHOR_MESSAGES } from '../../messages/english/author-messages.ts';
import { formatAuthorMessage } from '../../messages/format-message.ts';
import type { MessageCode } from '../../messages/message-record.ts';
import { sampleMessages } from '../../messages/sample-messages.ts';
import type { InterfaceText } from './english.ts';
import { SAMPLE_VALUES } from './generated/sample-values.ts';

export interface SampleText {
  /** The way of keys to it, as in "slideList.section.title". */
  readonly path: string;
  readonly english: string;
  readonly translated: string;
  /** What a sentence was called with. */
  readonly values?: readonly unknown[];
}

export interface SampledCatalogue {
  readonly texts: readonly SampleText[];
  /** Keys that one of the catalogues has alone, and sentences that nobody can call. */
  readonly faults: readonly string[];
}

/** What both catalogues hold as the very same record isn't translated yet, and is passed over. */
export function sampleTexts(english: InterfaceText, translated: InterfaceText): SampledCatalogue {
  const texts: SampleText[] = [];
  const faults: string[] = [];

  function compare(path: string, ours: unknown, theirs: unknown, values?: readonly unknown[]): void {
    if (/\.\d+\.command$/.test(path)) {
      if (ours !== theirs) faults.push(`${path} is the id of another command`);
    } else if (typeof ours === 'string' && typeof theirs === 'string') {
      texts.push({ path, english: ours, translated: theirs, ...(values && { values }) });
    } else if (typeof ours === 'function' && typeof theirs === 'function') {
      if (ours === theirs) return;
      const samples = SAMPLE_VALUES[path];
      if (!samples) faults.push(`${path} has no samples: run packages/core/scripts/make-sample-values.mjs`);
      for (const call of samples ? calls(samples) : []) compare(path, ours(...call), theirs(...call), call);
    } else if ((isRecord(ours) && isRecord(theirs)) || (Array.isArray(ours) && Array.isArray(theirs))) {
      if (ours === theirs) return;
      const [our, their] = [ours as Record<string, unknown>, theirs as Record<string, unknown>];
      for (const key of new Set([...Object.keys(our), ...Object.keys(their)])) {
        const inner = path ? `${path}.${key}` : key;
        if (LEFT_OUT.has(inner)) continue;
        if (!Object.hasOwn(their, key)) faults.push(`${inner} is missing`);
        else if (!Object.hasOwn(our, key)) faults.push(`${inner} isn’t in English`);
        else compare(inner, our[key], their[key], values);
      }
    } else if (ours !== theirs) {
      faults.push(`${path}${values ? ` with ${JSON.stringify(values)}` : ''}: ${typeof theirs}, not ${typeof ours}`);
    }
  }

  compare('', english, translated);
  return { texts: [...texts, ...messageTexts(english, translated)], faults };
}

/** Phrases that sentences are built from, the platform’s mark, pairs that each language chooses, and messages. */
const LEFT_OUT = new Set(['quote', 'list', 'more', 'messageName', 'keys.mac', 'menus.accessKeys', 'authorMessages']);

const MOST_CALLS = 300;

/** All combinations, or where these are too many: each value beside the first and beside the second ones. */
function calls(samples: readonly (readonly unknown[])[]): readonly (readonly unknown[])[] {
  const count = samples.reduce((product, values) => product * values.length, 1);
  if (count <= MOST_CALLS) {
    return samples.reduce<readonly (readonly unknown[])[]>(
      (begun, values) => begun.flatMap((call) => values.map((value) => [...call, value])),
      [[]],
    );
  }
  return [0, 1].flatMap((base) => {
    const usual = samples.map((values) => values[base] ?? values[0]);
    return samples.flatMap((values, index) => values.map((value) => usual.with(index, value)));
  });
}

function messageTexts(english: InterfaceText, translated: InterfaceText): readonly SampleText[] {
  const told = ({ authorMessages, messageName }: InterfaceText, message: AnyMessage) =>
    formatAuthorMessage(authorMessages, message, (_kind, id) => messageName(id));
  return sampleMessages().flatMap((message) => {
    const code = message.code as MessageCode;
    if (english.authorMessages[code] === translated.authorMessages[code]) return [];
    const read = readValues(message);
    return variants(message, read).map((each) => ({
      path: `authorMessages.${code}`,
      english: told(english, each),
      translated: told(translated, each),
      values: [Object.fromEntries(read.map((name) => [name, each.values?.[name]]))],
    }));
  });
}

/** The names of the values that the English sentence reads. */
function readValues({ code, values = {} }: AnyMessage): readonly string[] {
  const source = String(AUTHOR_MESSAGES[code as MessageCode]);
  return Object.keys(values).filter((name) => new RegExp(`\\b${name}\\b`).test(source));
}

/** The message with other counts, and with lists of one. */
function variants(message: AnyMessage, names: readonly string[]): readonly AnyMessage[] {
  const changed = names.flatMap((name) => {
    const value = message.values?.[name];
    const isList = Array.isArray(value) && name !== 'at';
    const others = typeof value === 'number' ? [0, 1, 2] : isList ? [value.slice(0, 1)] : [];
    return others.map((other) => ({ ...message, values: { ...message.values, [name]: other } }));
  });
  return [message, ...changed];
}
