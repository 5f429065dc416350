/*
 * Checks that a memo filled by one call serves the next only while ids, types, parents and the
 * root-only state stay the same. The first test recognises a replay by the identity of memo.shape,
 * which a new ordering would replace.
 */
import { describe, expect, it } from 'vitest';
import type { TreeObject } from '../parents.ts';
import { parentOrderedObjects, type ParentOrderMemo } from './parent-first-order.ts';

const card = { id: 'card', type: 'text', parent: 'group' } as const;
const group = { id: 'group', type: 'group' } as const;
/**
 * A text can't hold objects, so this record comes out as a copy without its parent.
 */
const stray = { id: 'stray', type: 'shape', parent: 'card' } as const;

describe('parentOrderedObjects', () => {
  it('plays the order back over new values, with the records as given', () => {
    const memo: ParentOrderMemo = {};
    parentOrderedObjects([card, stray, group], memo);
    const { shape } = memo;

    const moved = { ...card, opacity: 0.5 };
    const ordered = parentOrderedObjects([moved, stray, group], memo);

    // The kept order is places 1, 2, 0, with place 1 dropped.
    expect(ordered).toEqual([{ id: 'stray', type: 'shape' }, group, moved]);
    expect(ordered[2]).toBe(moved);
    expect(memo.shape).toBe(shape);
  });

  it.each([
    { change: 'a new parent', objects: [{ ...card, parent: undefined }, group] },
    { change: 'a text that gets 3D letters, which stand in no group', objects: [{ ...card, model: {} }, group] },
  ])('looks again after $change', ({ objects }: { objects: TreeObject[] }) => {
    const memo: ParentOrderMemo = {};
    parentOrderedObjects([card, group], memo);
    // The call without a memo orders afresh, and so gives the true answer.
    expect(parentOrderedObjects(objects, memo)).toEqual(parentOrderedObjects(objects));
  });

  it('keeps no order for a list in which an id repeats', () => {
    const memo: ParentOrderMemo = {};
    parentOrderedObjects([group, card], memo);
    parentOrderedObjects([group, card, card], memo);
    expect(memo.shape).toBeUndefined();
  });
});
