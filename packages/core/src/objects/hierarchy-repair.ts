/**
 * The group tree as files give it, made sound: no object in what isn't a group, no groups inside one another's
 * members, none too deep, and each group followed by what it holds.
 *
 * An object whose parent won't do moves to the top of the slide, where the author sees it. Nothing is lost.
 */
import { groupedBy } from '../base/data/lists.ts';
import { namedRecord, ownEntry } from '../base/data/plain-data.ts';
import { pushIssue } from '../issues/issue-list.ts';
import type { Issue } from '../issues/issue.ts';
import type { KeyPath } from '../messages/any-message.ts';
import type { AuthorMessage } from '../messages/message-record.ts';
import { groupOf, hasSpaceParent, isRootOnlyObject, type TreeObject } from './parents.ts';
import type { ObjectEntry, OwnObjectEntry } from './records/object-record.ts';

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

type ObjectEntries = Readonly<Record<string, ObjectEntry>>;

/**
 * The same for what a slide says about its objects. Whether a group that it inherits will do isn't known here; only
 * one that the slide itself moves into a group of its own takes part.
 */
export function normalizeEntryHierarchy(entries: ObjectEntries): { objects: ObjectEntries; issues: HierarchyIssue[] } {
  const own = new Map(
    Object.entries(entries).filter((pair): pair is [string, OwnObjectEntry] => pair[1].type === 'own'),
  );
  if (!Array.from(own.values(), parentIn).some(Boolean)) return { objects: entries, issues: [] };

  const { list, leftAlone } = ownTree(entries, own);
  const { objects, issues } = normalizeObjectHierarchy(list);
  const parents = new Map(list.map(({ id, parent }) => [id, parent]));
  for (const { objectId, reason } of issues) {
    if (reason !== 'cycle' || own.has(objectId)) continue;
    // A change of what is inherited closes this circle. It is opened where the two are joined.
    for (let id = parents.get(objectId); id && id !== objectId && !leftAlone.has(id); id = parents.get(id)) {
      leftAlone.add(id);
    }
  }

  const ordered = objects.flatMap(({ id, parent }): [string, ObjectEntry][] => {
    const entry = own.get(id);
    if (!entry) return [];
    const isKept = leftAlone.has(id) || parent === parentIn(entry);
    return [[id, isKept ? entry : { ...entry, object: withoutParent(entry.object) }]];
  });
  return {
    objects: namedRecord([...Object.entries(entries).filter(([id]) => !own.has(id)), ...ordered]),
    issues: issues.filter(
      ({ objectId, reason }) => reason === 'order' || (own.has(objectId) && !leftAlone.has(objectId)),
    ),
  };
}

/** The slide's own objects, and before its first member each inherited group that stands in one of them. */
function ownTree(entries: ObjectEntries, own: ReadonlyMap<string, OwnObjectEntry>) {
  const list: TreeObject[] = [];
  const leftAlone = new Set<string>();
  const inherited = new Set<string>();
  for (const [id, entry] of own) {
    const object: TreeObject = { ...entry.object, id };
    const { parent } = object;
    const isInherited = parent !== undefined && !own.has(parent) && !hasSpaceParent(object);
    const around = isInherited ? ownGroupAround(parent, entries) : undefined;
    if (isInherited && around === undefined) leftAlone.add(id);
    if (around !== undefined && !inherited.has(parent!)) {
      inherited.add(parent!);
      list.push({ id: parent!, type: 'group', parent: around });
    }
    list.push(leftAlone.has(id) ? withoutParent(object) : object);
  }
  return { list, leftAlone };
}

function parentIn({ object }: OwnObjectEntry): string | undefined {
  return (object as TreeObject).parent;
}

/** The slide's own group into which it moves an inherited one. */
function ownGroupAround(id: string, entries: ObjectEntries): string | undefined {
  const entry = ownEntry(entries, id);
  const parent = entry?.type === 'override' ? entry.properties.parent : undefined;
  const around = typeof parent === 'string' ? ownEntry(entries, parent) : undefined;
  return around?.type === 'own' && around.object.type === 'group' ? (parent as string) : undefined;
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
