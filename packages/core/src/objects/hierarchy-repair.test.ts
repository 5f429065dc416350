/*
 * Checks the mending of group trees: which parents are dropped, in what order the objects come
 * out, and which issues tell of it. Small trees with known results come first, then random ones
 * that must need no second mending, and last the warnings made from the issues.
 */
import { assert, constantFrom, option, property, record, uniqueArray, type Arbitrary } from 'fast-check';
import { expect, test } from 'vitest';
import type { Issue } from '../issues/issue.ts';
import { MAX_GROUP_DEPTH, normalizeObjectHierarchy, pushGroupIssues } from './hierarchy-repair.ts';
import type { TreeObject } from './parents.ts';

const group = (id: string, parent?: string): TreeObject => ({ id, type: 'group', ...(parent && { parent }) });
const icon = (id: string, parent?: string): TreeObject => ({ id, type: 'icon', ...(parent && { parent }) });

/** Objects as "id" or "id<parent", issues as "id reason". */
function outcome(list: readonly TreeObject[]) {
  const { objects, issues } = normalizeObjectHierarchy(list);
  return [
    objects.map(({ id, parent }) => (parent ? `${id}<${parent}` : id)).join(' '),
    issues.map(({ objectId, reason }) => `${objectId} ${reason}`).join(', '),
  ];
}

// Issues come in the order of the passes: parents, cycles, depth, then at most one for order,
// naming the first object that differs from the list at its place. For groups in one another, a
// and b both lose their parent but c keeps a, so "b c a" becomes "b a c" and a is named. The id
// "constructor" must not be found as an inherited property.
test.each<[string, TreeObject[], string, string]>([
  ['a parent that is no group', [icon('a'), icon('b', 'a')], 'a b', 'b invalid-parent'],
  ['a parent that is itself', [group('a', 'a')], 'a', 'a invalid-parent'],
  ['a parent that is gone', [icon('a', 'constructor')], 'a', 'a invalid-parent'],
  ['a sound in a group', [group('a'), { id: 'b', type: 'audio', parent: 'a' }], 'a b', 'b invalid-parent'],
  ['groups in one another', [group('b', 'a'), icon('c', 'a'), group('a', 'b')], 'b a c<a', 'a cycle, b cycle, a order'],
  ['a group after its member', [icon('b', 'a'), icon('c'), group('a')], 'c a b<a', 'c order'],
  [
    'what hangs in space',
    [
      { id: 'm', type: 'model', parent: 'l' },
      { id: 'l', type: 'light' },
    ],
    'm<l l',
    '',
  ],
])('%s', (_, list, objects, issues) => {
  expect(outcome(list)).toEqual([objects, issues]);
});

test('the deepest group moves to the top with what it holds', () => {
  // These are 17 groups, g0 to g16, one more than may nest. Cutting g16 restarts its depth at 1,
  // so the icon in it stays there.
  const nested = Array.from({ length: MAX_GROUP_DEPTH + 1 }, (_, depth) =>
    group(`g${depth}`, depth ? `g${depth - 1}` : ''),
  );
  const deepest = `g${MAX_GROUP_DEPTH}`;
  const { objects, issues } = normalizeObjectHierarchy([
    ...nested,
    icon('a', deepest),
    icon('b', `g${MAX_GROUP_DEPTH - 1}`),
  ]);
  expect(issues.map(({ objectId, reason }) => [objectId, reason])).toEqual([
    [deepest, 'depth'],
    ['b', 'order'],
  ]);
  // The icon b may stay in g15, since only groups add to the depth. It now comes before g16, which
  // has left g15 for the top.
  expect(objects.slice(-3)).toEqual([icon('b', `g${MAX_GROUP_DEPTH - 1}`), group(deepest), icon('a', deepest)]);
});

test('an object without its group loses what undid the pose of the group, and the given record stays whole', () => {
  // Both keys must go together, and from a copy: the caller's record still names its parent
  // afterwards.
  const object = { ...icon('a', 'gone'), parentInverse: { x: 1, y: 2, rotation: 0, scale: 1 } };
  expect(normalizeObjectHierarchy([object]).objects).toEqual([icon('a')]);
  expect(object.parent).toBe('gone');
});

test('any tree is mended once and for all, and keeps every object', () => {
  // Ten ids make missing parents, self-parents and cycles likely, but can't nest deeper than 16
  // groups, so the depth limit is left to the test above.
  const id = constantFrom(...'abcdefghij');
  const object = record({
    id,
    type: constantFrom('group', 'icon', 'model'),
    parent: option(id, { nil: undefined }),
  });
  assert(
    property(uniqueArray(object as Arbitrary<TreeObject>, { selector: (each) => each.id }), (list) => {
      // Ids are compared sorted because mending may reorder them. The second run must find
      // nothing, or each load would warn again.
      const { objects } = normalizeObjectHierarchy(list);
      expect(objects.map((each) => each.id).sort()).toEqual(list.map((each) => each.id).sort());
      expect(normalizeObjectHierarchy(objects)).toEqual({ objects, issues: [] });
    }),
  );
});

test('what was mended is told where it stands', () => {
  const issues: Issue[] = [];
  pushGroupIssues(
    issues,
    [
      { objectId: 'a', reason: 'cycle' },
      { objectId: 'b', reason: 'order' },
    ],
    ['slides', 's'],
  );
  // A cycle points at the parent key of its object, while a wrong order concerns the whole list,
  // so its path stops at "objects".
  expect(issues).toMatchObject([
    { severity: 'warning', code: 'group-cycle', at: ['slides', 's', 'objects', 'a', 'parent'], objectId: 'a' },
    { severity: 'warning', code: 'group-order', at: ['slides', 's', 'objects'], slideId: 's' },
  ]);
});
