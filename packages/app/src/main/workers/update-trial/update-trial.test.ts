/*
 * Checks that `UpdateTrial` refuses an update that takes too long to apply, and with it what else
 * its sender has waiting, while another sender's update still passes. `endlessUpdate` builds the
 * slow one byte by byte.
 */
import { resolve } from 'node:path';
import { expect, test } from 'vitest';
import { bundleForNode } from '../../../../../../scripts/build.mjs';
import { DamagedUpdateError, encodeDocument, newSharedDocument, SharedText } from '../../../shared/document/crdt.ts';
import { UpdateTrial } from './update-trial.ts';

const SCRIPT = '.build/tests/update-trial.mjs';

test('an update that takes minutes is refused, with all else from its sender; others go on', async () => {
  await bundleForNode('packages/app/src/main/workers/update-trial/worker.ts', SCRIPT);
  const doc = newSharedDocument(false);
  doc.get('title', SharedText).insert(0, 'One');
  const trial = new UpdateTrial(resolve(SCRIPT), doc);
  const typed = (words: string): Uint8Array => {
    const theirs = newSharedDocument(false);
    theirs.get('title', SharedText).insert(0, words);
    return encodeDocument(theirs);
  };
  // Gives the worker its copy: the first trial is answered with `has-no-copy` and repeated with
  // the whole state.
  await trial.check(typed('Two'), 'Ben');
  // Eve's first trial runs out of time and aborts her signal, which also ends her second. Ben's
  // then reaches a new worker, which has to be sent the state again.
  const results = await Promise.allSettled([
    trial.check(endlessUpdate(), 'Eve'),
    trial.check(endlessUpdate(), 'Eve'),
    trial.check(typed('Three'), 'Ben'),
  ]);
  expect(results.map(({ status }) => status)).toEqual(['rejected', 'rejected', 'fulfilled']);
  expect(results[0]).toMatchObject({ reason: expect.any(DamagedUpdateError) });
  doc.destroy();
});

/** Letters that all begin at the same place and end at different ones: each is compared with all before it. */
function endlessUpdate(count = 20_000): Uint8Array {
  const bytes: number[] = [];
  const number = (value: number): void => {
    // Seven bits to a byte, lowest first, with the top bit set while more follow: 300 becomes 172,
    // 2.
    for (; value > 127; value = Math.floor(value / 128)) bytes.push((value % 128) | 128);
    bytes.push(value);
  };
  const words = (text: string): void => {
    number(text.length);
    for (const letter of text) bytes.push(letter.charCodeAt(0));
  };
  const [theirs, more] = [9, 5];
  for (const value of [2, 1, theirs, 0, 4, 1]) number(value);
  words('title');
  words('z'.repeat(count));
  for (const value of [count, more, 0]) number(value);
  for (let end = count - 1; end >= 0; end--) {
    for (const value of [0x44, theirs, end]) number(value);
    words('a');
  }
  number(0);
  return Uint8Array.from(bytes);
}
