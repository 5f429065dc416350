/**
 * Texts with half of a character in them. JSON can spell one (`\ud800`) and a script can make one, but no file can hold
 * it: UTF-8 would put a replacement sign in its place.
 */
import { walkJsonContainers } from '../base/json/json-faults.ts';
import type { PlainRecord } from '../base/data/plain-data.ts';
import { wellFormedText } from '../base/text/utf8.ts';
import type { KeyPath } from '../messages/any-message.ts';
import type { AuthorMessage } from '../messages/message-record.ts';

/** The way to the first such text inside the record, be it a key or a value. */
export function unpairedSurrogate(record: PlainRecord): KeyPath | undefined {
  let found: KeyPath | undefined;
  walkJsonContainers(record, (member, step, location) => {
    if (![step, member].every((each) => typeof each !== 'string' || wellFormedText(each))) found = location();
    return found !== undefined;
  });
  return found;
}

export function unpairedSurrogateRefusal(at: KeyPath): AuthorMessage {
  return { code: 'format.must-be', values: { at, expected: { kind: 'text', describe: 'describe.well-formed-text' } } };
}
