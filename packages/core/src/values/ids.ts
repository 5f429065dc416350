/** Ids and keys from outside, read with refusals. */
import { isRecord } from '../base/data/plain-data.ts';
import { sourceKeyIn } from '../base/text/keys.ts';
import { validStableId } from '../base/text/stable-ids.ts';
import type { KeyPath } from '../messages/any-message.ts';
import { coded, placedRefusal } from '../messages/author-message.ts';

export function requireStableId(value: unknown, at: KeyPath): asserts value is string {
  if (!validStableId(value)) throw placedRefusal(new TypeError(), { code: 'file.stable-id', values: { at } }, at);
}

/** A record in the spelling of requests, with its keys as files spell them. Other values stay as they are. */
export function sourceKeyedRecord(value: unknown, sourceKeys: ReadonlySet<string>, at: KeyPath): unknown {
  if (!isRecord(value)) return value;
  const entries = Object.entries(value).map(([key, entry]) => {
    const sourceKey = sourceKeyIn(sourceKeys, key);
    if (sourceKey === undefined) {
      throw coded(new TypeError(), { code: 'format.unknown-key', values: { key, at } });
    }
    return [sourceKey, entry] as const;
  });
  return Object.fromEntries(entries);
}
