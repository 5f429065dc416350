/**
 * A problem as the core tells it: a code and its values. The sentence is made from them in the reader's language,
 * so one record serves issue lists, thrown errors, answers to requests and logs.
 *
 * The type knows each code and the values its sentence needs: `{ code: 'file.uuid', values: { at } }` compiles, and
 * without `at` it doesn't. Code that treats all messages alike reads them as `AnyMessage`, and a message that comes
 * from a file or another process is let in by `isMessage`.
 */
import type { AnyMessage, KeyPath } from './any-message.ts';
import type { AUTHOR_MESSAGES } from './english/author-messages.ts';

export type MessageCode = keyof typeof AUTHOR_MESSAGES;

export type AuthorMessage<Code extends MessageCode = MessageCode> = { [Each in Code]: MessageOf<Each> }[Code];

type MessageOf<Code extends MessageCode> =
  unknown extends SentenceValues<Code>
    ? { readonly code: Code }
    : { readonly code: Code; readonly values: GivenValues<SentenceValues<Code>> };

type SentenceValues<Code extends MessageCode> = (typeof AUTHOR_MESSAGES)[Code] extends (
  values: infer Values,
  ...rest: never
) => unknown
  ? Values
  : never;

/** The names of the values that a sentence takes. */
export type ValueName<Code extends MessageCode> =
  unknown extends SentenceValues<Code> ? never : keyof SentenceValues<Code>;

/** What the raising code gives: a key path where the sentence shows its text, and whole messages as reasons. */
type GivenValues<Values> = {
  readonly [Name in keyof Values]: Name extends 'at' ? KeyPath | Values[Name] : GivenValue<Values[Name]>;
};
type GivenValue<Value> = Value extends AnyMessage
  ? AuthorMessage
  : Value extends readonly AnyMessage[]
    ? readonly AuthorMessage[]
    : Value;
