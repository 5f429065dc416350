import { expect, test } from 'vitest';
import type { OperationRecord } from '../operations.ts';
import { changesReplaced, objectReplacements } from './replacements.ts';

const slideId = 'master';
const paste = { type: 'pasteObjects', slideId, objects: [{ type: 'shape' }], offset: { x: 0, y: 0 } } as const;
const deleted = { type: 'deleteObjects', slideId, objectIds: ['pie', 'note'] } as const;

test('what takes the place of other objects is told from what merely comes and goes', () => {
  const kinds = (operation: OperationRecord) =>
    objectReplacements(operation, (id) => (id === 'pie' ? 'chart' : 'shape')).map(({ kind }) => kind);
  expect(kinds({ type: 'ungroupObjects', slideId, objectIds: ['logo'] })).toEqual(['group']);
  expect(kinds({ type: 'batch', operations: [{ ...paste, beforeObjectId: 'pie' }, deleted] })).toEqual(['chart']);
  expect(kinds({ type: 'batch', operations: [{ ...paste, beforeObjectId: 'note' }, deleted] })).toEqual(['shapes']);
  expect(kinds({ type: 'batch', operations: [paste, deleted] })).toEqual([]);

  const group = { kind: 'group', replaced: ['logo'] } as const;
  expect(changesReplaced({ objects: { logo: { type: 'removal' } }, text: {} }, group)).toBe(true);
  expect(changesReplaced({ objects: { other: { type: 'removal' } }, text: {} }, group)).toBe(false);
});
