/**
 * The group tree as files give it, made sound: no object in what isn't a group, no groups inside one another's
 * members, none too deep, and each group followed by what it holds.
 *
 * An object whose parent won't do moves to the top of the slide, where the author sees it. Nothing is lost.
 */
import { groupedBy } from '../base/data/lists.ts';
import { pushIssue } from '../issues/issue-list.ts';
import type { Issue } from '../issues/issue.ts';
import type { KeyPath } from '../messages/any-message.ts';
import type { AuthorMessage } from '../messages/message-record.ts';
import { groupOf, hasSpaceParent, isRootOnlyObject, type TreeObject } from './parents.ts';

/** The groups around an object; a group itself counts as one more. */
export const MAX_GROUP_DEPTH = 16;

export interface HierarchyIssue {
  readonly objectId: string;
  readonly reason: 'invalid-parent' | 'cycle' | 'depth' | 'order';
}

/** The group of each object that stands in one. */
type Links = Map<string, string>;

/** The objects in the order of the tree; those whose parent won't do are copies without it. */
export function normalizeObjectHierarchy<Item extends TreeObject>(
  objects: readonly Item[],
): { objects: readonly Item[]; issues: HierarchyIssue[] } {
  const issues: HierarchyIssue[] = [];
  const links = groupLinks(objects, issues);
  cutCycles(objects, links, issues);
  cutDeepGroups(objects, links, issues);

  const ordered = inTreeOrder(objects.map((object) => withParentIn(links, object)));
  const moved = ordered.find(({ id }, place) => id !== objects[place]!.id);
  if (moved) issues.push({ objectId: moved.id, reason: 'order' });
  return { objects: issues.length > 0 ? ordered : objects, issues };
}

function groupLinks(objects: readonly TreeObject[], issues: HierarchyIssue[]): Links {
  const byId = new Map(objects.map((object) => [object.id, object]));
  const links: Links = new Map();
  for (const object of objects) {
    const { id, parent } = object;
    if (!parent || hasSpaceParent(object)) continue;
    const fits = !isRootOnlyObject(object) && parent !== id && byId.get(parent)?.type === 'group';
    if (fits) links.set(id, parent);
    else issues.push({ objectId: id, reason: 'invalid-parent' });
  }
  return links;
}

function cutCycles(objects: readonly TreeObject[], links: Links, issues: HierarchyIssue[]): void {
  const walked = new Set<string>();
  for (const { id } of objects) {
    const { path, end } = pathUpwards(id, links, walked);
    for (const each of path) walked.add(each);
    const start = end === undefined ? -1 : path.indexOf(end);
    if (start < 0) continue;
    for (const objectId of path.slice(start).sort()) {
      links.delete(objectId);
      issues.push({ objectId, reason: 'cycle' });
    }
  }
}

function cutDeepGroups(objects: readonly TreeObject[], links: Links, issues: HierarchyIssue[]): void {
  const groups = new Set(objects.flatMap(({ id, type }) => (type === 'group' ? [id] : [])));
  const depths = new Map<string, number>();
  for (const { id } of objects) {
    const { path, end } = pathUpwards(id, links, depths);
    let depth = end === undefined ? 0 : depths.get(end)!;
    for (const each of path.reverse()) {
      if (groups.has(each)) depth += 1;
      if (depth > MAX_GROUP_DEPTH) {
        links.delete(each);
        issues.push({ objectId: each, reason: 'depth' });
        depth = 1;
      }
      depths.set(each, depth);
    }
  }
}

/** From the object through its groups to the top, to an id that is known, or round to one of the path itself. */
function pathUpwards(id: string, links: Links, known: { has(id: string): boolean }) {
  const path = new Set<string>();
  let end: string | undefined = id;
  while (end !== undefined && !known.has(end) && !path.has(end)) {
    path.add(end);
    end = links.get(end);
  }
  return { path: [...path], end };
}

function withParentIn<Item extends TreeObject>(links: Links, object: Item): Item {
  return links.get(object.id) === object.parent || hasSpaceParent(object) ? object : withoutParent(object);
}

/** What undoes the pose of a group has no meaning without it, and no file may hold it alone. */
export function withoutParent<Item extends TreeObject>(object: Item): Item {
  const { parent: _parent, parentInverse: _inverse, ...rest } = object as Item & { readonly parentInverse?: unknown };
  return rest as unknown as Item;
}

function inTreeOrder<Item extends TreeObject>(objects: readonly Item[]): Item[] {
  const members = groupedBy(objects, groupOf);
  const ordered: Item[] = [];
  const place = (group: string | undefined) => {
    const inside = members.get(group) ?? [];
    members.delete(group); // if an id repeats, its members still come once
    for (const object of inside) {
      ordered.push(object);
      if (object.type === 'group') place(object.id);
    }
  };
  place(undefined);
  return ordered;
}

// Telling

const ISSUE_CODES = {
  'invalid-parent': 'invalid-group-parent',
  cycle: 'group-cycle',
  depth: 'group-depth',
  order: 'group-order',
} as const satisfies Record<HierarchyIssue['reason'], string>;

/** Takes the warnings of a caller who knows better where they belong. */
export interface GroupIssueReporter {
  order(code: string, message: AuthorMessage): void;
  parent(objectId: string, code: string, message: AuthorMessage): void;
}

/** Warns of what was mended. `at` is the place of the slide or the theme file that lists the objects. */
export function pushGroupIssues(
  issues: Issue[],
  found: readonly HierarchyIssue[],
  at: KeyPath,
  reporter: GroupIssueReporter = {
    order: (code, message) => pushIssue(issues, 'warning', 'velc', code, message, [...at, 'objects']),
    parent: (id, code, message) =>
      pushIssue(issues, 'warning', 'velc', code, message, [...at, 'objects', id, 'parent']),
  },
): void {
  for (const { objectId: id, reason } of found) {
    const code = ISSUE_CODES[reason];
    if (reason === 'order') reporter.order(code, { code: 'scene.group-order' });
    else reporter.parent(id, code, { code: 'scene.group-root', values: { id, reason, depth: MAX_GROUP_DEPTH } });
  }
}
