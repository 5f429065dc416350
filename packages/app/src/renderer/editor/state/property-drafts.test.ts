/*
 * Takes drafts through trying out, withdrawal and a failed write, with a real `PendingWrites`
 * behind them.
 */
import { expect, test } from 'vitest';
import { PendingWrites } from '../../session/pending-writes.ts';
import { PropertyDrafts } from './property-drafts.ts';

test('what is tried out stays painted while it is written, and goes when it can’t be', async () => {
  const writes = new PendingWrites();
  const drafts = new PropertyDrafts(writes);
  const shown = () =>
    drafts.getState().map(({ objectId, property, value, phase }) => [objectId, property, value, phase]);

  drafts.change('one', { property: 'opacity', objectIds: ['a', 'b', 'c'], value: 0.5 });
  // Null withdraws the opacity of `b` alone.
  drafts.change('one', { property: 'opacity', objectId: 'b', value: null });
  expect(shown()).toEqual([
    ['a', 'opacity', 0.5, 'draft'],
    ['c', 'opacity', 0.5, 'draft'],
  ]);
  // Another value replaces the whole list, so the opacities of `a` and `c` go.
  drafts.change('one', { property: 'fill', values: new Map([['a', '#111111']]) });
  let answer: (isWritten: boolean) => void = () => undefined;
  // `commit` runs up to the call of `write` at once, so `answer` is set before it's used below.
  const written = drafts.commit(
    () => true,
    () => new Promise<boolean>((settle) => (answer = settle)),
  );
  // The fill has already moved to the pending write, so this replaces no draft.
  drafts.change('one', { property: 'stroke', objectId: 'a', value: '#222222' });
  expect(shown()).toEqual([
    ['a', 'fill', '#111111', 'pending'],
    ['a', 'stroke', '#222222', 'draft'],
  ]);
  answer(false);
  expect(await written).toBe(false);
  expect(shown()).toEqual([['a', 'stroke', '#222222', 'draft']]);
});
