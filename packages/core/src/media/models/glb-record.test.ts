/*
 * Puts a record into a real model twice, then checks that the two records merge and that the rest
 * of the model is unchanged.
 */
import { readFileSync } from 'node:fs';
import { resolve } from 'node:path';
import { expect, test } from 'vitest';
import { readGlb } from './glb.ts';
import { glbRecord, withGlbRecord } from './glb-record.ts';

test('a model remembers where it comes from, and stays the same model', () => {
  const tree = new Uint8Array(
    readFileSync(resolve(import.meta.dirname, '../../../../../fixtures/gallery/media/tree.glb')),
  );
  // The é takes two bytes in UTF-8, so a chunk length counted in characters would come out short.
  const first = withGlbRecord(tree, { model: 'task-1', note: 'é' });
  const second = withGlbRecord(first, { model: 'task-2', rig: 'task-3' });
  expect(glbRecord(readGlb(second))).toEqual({ model: 'task-2', note: 'é', rig: 'task-3' });
  const [before, after] = [readGlb(tree), readGlb(second)];
  expect(after.bin).toEqual(before.bin);
  expect({ ...after.json, asset: before.json.asset }).toEqual(before.json);
});
