/**
 * From a message to its sentence, in the language of a catalogue.
 *
 * A catalogue holds one function for each code. It gets the message's values with the ids already replaced by what
 * the reader calls the thing, and words the reasons inside them with the same catalogue and the same names.
 */
import { isRecord, ownEntry } from '../base/data/plain-data.ts';
import { type AnyMessage, type KeyPath, quotedId, type WordMessage } from './any-message.ts';
import { reportUnexpectedError } from './caught-errors.ts';
import type { AUTHOR_MESSAGES } from './english/author-messages.ts';
import { ISSUE_VALUE_KINDS, type IssueValueKind } from './issue-value-kinds.ts';
import type { AuthorMessage, MessageCode } from './message-record.ts';

/** The sentences of one language. English says which codes there are and what values each of them takes. */
export type MessageCatalogue = {
  readonly [Code in MessageCode]: (...words: Parameters<(typeof AUTHOR_MESSAGES)[Code]>) => string;
};

type ReferenceKind = 'object' | 'slide' | 'step' | 'property';

/** What stands in a sentence in place of an id, quotation marks included. */
export type NameReference = (kind: ReferenceKind, id: string, message: AnyMessage) => string;

type Values = Readonly<Record<string, unknown>>;

export function formatAuthorMessage(
  catalogue: MessageCatalogue,
  message: AnyMessage,
  nameReference: NameReference = quotedReference,
): string {
  const sentences: Readonly<Record<string, (values: never, word: WordMessage) => string>> = catalogue;
  const word: WordMessage = (each) => {
    const sentence = ownEntry(sentences, each.code);
    if (sentence) return sentence((issueValues(each, nameReference) ?? {}) as never, word);
    // Whoever reads this is being told of a problem already, which must not vanish because its words are missing.
    reportUnexpectedError(new Error(`No sentence for the message code "${each.code}"`));
    return word({ code: 'internal.unexpected' });
  };
  return word(message);
}

export function quotedReference(_kind: ReferenceKind, id: string): string {
  return quotedId(id);
}

/** The values as a sentence gets them: names in place of ids, and the key path as text. */
function issueValues(message: AnyMessage, nameReference: NameReference): Values | undefined {
  const { values } = message;
  const kinds = valueKinds(message);
  if (!values || (!kinds && !Array.isArray(values.at))) return values;

  const prepared: Record<string, unknown> = { ...values };
  if (Array.isArray(values.at)) prepared.at = locationText(values.at);
  for (const name in kinds) {
    const kind = kinds[name]!;
    const one = singular(kind);
    const value = values[name];
    if (typeof value === 'string') prepared[name] = nameReference(one, value, message);
    else if (Array.isArray(value) && one !== kind) {
      prepared[name] = value.map((id) => nameReference(one, String(id), message));
    }
  }
  return prepared;
}

/** A key path as sentences show it: `slides.intro.objects[2].fill`. */
export function locationText(path: KeyPath): string {
  return path.map((step, index) => (typeof step === 'number' ? `[${step}]` : index > 0 ? `.${step}` : step)).join('');
}

/** Whether the value is a message, as one from a file or another process must prove. */
export function isMessage(value: unknown): value is AuthorMessage {
  return isRecord(value) && typeof value.code === 'string';
}

/** Codes whose sentences have a form for a reader who has been told of the field, or sees it. */
const FIELDLESS_CODES: ReadonlySet<string> = new Set<MessageCode>([
  'format.must-be',
  'format.unknown-key',
  'format.missing-key',
  'format.map-key',
  'file.light-key',
  'file.shape-key',
  'file.light-intensity',
  'file.object-key',
]);

/**
 * The message as it is told of the field at the prefix: its key paths begin there, and one that only names the field
 * again is left out. The alternatives of a choice keep theirs, since each is a sentence of its own.
 */
export function messageWithin(message: AuthorMessage, prefix: KeyPath, inChoice = false): AuthorMessage {
  const { code, values }: AnyMessage = message;
  if (!values) return message;

  const within = (value: unknown) =>
    isMessage(value) ? messageWithin(value, prefix, inChoice || code === 'format.any-of') : value;
  const entries = Object.entries(values).flatMap(([name, value]): [string, unknown][] => {
    if (name === 'at' && Array.isArray(value)) {
      const rest = pathWithin(value, prefix);
      if (rest?.length === 0 && !inChoice && FIELDLESS_CODES.has(code)) return [];
      return [[name, rest?.length ? rest : value]];
    }
    return [[name, Array.isArray(value) ? value.map(within) : within(value)]];
  });
  return { code, values: Object.fromEntries(entries) } as AuthorMessage;
}

/** The rest of a path that leads through the prefix. */
function pathWithin(path: KeyPath, prefix: KeyPath): KeyPath | undefined {
  return prefix.every((step, index) => step === path[index]) ? path.slice(prefix.length) : undefined;
}

/** The message with a slide's id replaced by a name, or the very same message when it doesn't name that slide. */
export function renamedSlide<Message extends AnyMessage>(message: Message, slide: string, name: string): Message {
  const { values } = message;
  if (!values) return message;

  const kinds = valueKinds(message);
  const renamed = Object.entries(values).map(([key, value]): [string, unknown] => {
    const kind = kinds && ownEntry(kinds, key);
    if (kind === 'slide' && value === slide) return [key, name];
    if (kind === 'slides' && Array.isArray(value) && value.includes(slide)) {
      return [key, value.map((id) => (id === slide ? name : id))];
    }
    return [key, isMessage(value) ? renamedSlide(value, slide, name) : value];
  });
  const isSame = renamed.every(([key, value]) => value === values[key]);
  return isSame ? message : { ...message, values: Object.fromEntries(renamed) };
}

function valueKinds(message: AnyMessage): Readonly<Record<string, IssueValueKind>> | undefined {
  const table: Readonly<Record<string, Readonly<Record<string, IssueValueKind>> | undefined>> = ISSUE_VALUE_KINDS;
  return ownEntry(table, message.code);
}

function singular(kind: IssueValueKind): ReferenceKind {
  return kind === 'objects' ? 'object' : kind === 'slides' ? 'slide' : kind;
}
