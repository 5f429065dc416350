/*
 * Checks that sync and awareness messages come back from their bytes as they went in, and that
 * damaged ones end in a `SyncMessageError` whose text names the reason. Damage is built with
 * `wireBytes`, which the writers in messages.ts use too, so that just the intended part of a
 * message is wrong. The readers do all the work here; no relay or room takes part.
 */
import { joinedBytes } from '@velmora/core/media/bytes';
import { expect, test } from 'vitest';
import { newSharedDocument } from '../../shared/document/crdt.ts';
import {
  AWARENESS_STATE_DEPTH,
  awarenessMessage,
  awarenessUpdate,
  MAX_AWARENESS_SIZE,
  readAwarenessUpdate,
  readSyncMessage,
  step1Message,
  updateMessage,
} from './messages.ts';
import { wireBytes } from './wire-bytes.ts';

const encode = (text: string) => new TextEncoder().encode(text);
/**
 * One entry: the count 1, client 7, clock 1, and then the JSON as its state.
 */
const withState = (json: string) => wireBytes([1, 7, 1, encode(json)]);
/**
 * The innermost `{}` counts as a level, so `nested(3)` is `{"a":{"a":{}}}`.
 */
const nested = (levels: number) => '{"a":'.repeat(levels - 1) + '{}' + '}'.repeat(levels - 1);
const extra = Uint8Array.of(0);

test('awareness reads back, with large clocks and nobody there', () => {
  const entries = [
    { client: 2 ** 32 - 1, clock: Number.MAX_SAFE_INTEGER, state: { slide: 'größe', pointer: { x: 0.5, y: 1 } } },
    { client: 0, clock: 128, state: null },
  ];
  const message = readSyncMessage(awarenessMessage(awarenessUpdate(entries)));
  expect(message.kind).toBe('awareness');
  // The kind is tested again to narrow the type. Were it another, `extra` would read as zero
  // entries and the comparison would fail.
  expect(readAwarenessUpdate(message.kind === 'awareness' ? message.update : extra)).toEqual(entries);
});

// `readSyncMessage` reads the body before it judges the kind, so unknown kind 9 needs a body to
// get as far as its own error.
test.each([
  ['bytes follow the sync message', joinedBytes([step1Message(newSharedDocument()), extra])],
  ['bytes follow the awareness message', joinedBytes([awarenessMessage(awarenessUpdate([])), extra])],
  ['sync message 9 is unknown', wireBytes([0, 9, extra])],
  ['message type 300 is unknown', wireBytes([300])],
  ['the bytes end early', updateMessage(new Uint8Array(300)).subarray(0, 200)],
  ['the bytes end early', new Uint8Array()],
  ['a number is too large', new Uint8Array(40).fill(0xff)],
])('a damaged message is refused: %s', (reason, message) => {
  expect(() => readSyncMessage(message)).toThrow(
    expect.objectContaining({ name: 'SyncMessageError', message: reason }),
  );
});

test('a length never reaches behind the message', () => {
  // The length 9 covers the one byte left in the message plus the 8 of "a secret", which lie in
  // the same memory. A reader that measured the underlying buffer instead of the view would hand
  // them out.
  const memory = Buffer.concat([Buffer.from([0, 2, 9, 1]), Buffer.from('a secret')]);
  expect(() => readSyncMessage(memory.subarray(0, 4))).toThrow('the bytes end early');
});

// The count 2 ** 40 is followed by one entry, so reading stops at the second. The oversized update
// is all zeros, and only the size check, which comes first, gives it this reason.
test.each([
  ['an awareness state is an object or null', withState('[1]')],
  ['an awareness state is an object or null', withState('"text"')],
  ['an awareness state is nested too deeply', withState(nested(AWARENESS_STATE_DEPTH + 1))],
  ['an awareness state is not valid UTF-8', wireBytes([1, 7, 1, Uint8Array.of(0x22, 0xff, 0x22)])],
  ['an awareness update is too large', new Uint8Array(MAX_AWARENESS_SIZE + 1)],
  ['bytes follow the awareness entries', joinedBytes([withState('null'), extra])],
  ['the bytes end early', wireBytes([2 ** 40, 1, 1, encode('null')])],
])('damaged awareness is refused: %s', (reason, update) => {
  expect(() => readAwarenessUpdate(update)).toThrow(
    expect.objectContaining({ name: 'SyncMessageError', message: reason }),
  );
  // The deepest state allowed still passes, which pins the limit from both sides.
  expect(readAwarenessUpdate(withState(nested(AWARENESS_STATE_DEPTH)))).toHaveLength(1);
});
