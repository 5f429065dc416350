/**
 * Fields in words, filled in after everything else is built. So a new slide at the front of a presentation changes the
 * numbers that the other slides show, and nothing of theirs is built again.
 */
import { groupedBy } from '../../base/data/lists.ts';
import { ownEntry } from '../../base/data/plain-data.ts';
import { issueMessage } from '../../messages/author-message.ts';
import { PRESENTATION_FIELD_NAMES, type ShownFieldValues } from '../../words/fields/field-table.ts';
import { resolvePresentationFieldTree } from '../../words/fields/field-text.ts';
import type { SceneNode } from '../node-types.ts';
import { tableCells } from '../nodes/table.ts';
import { IN_WORDS } from '../nodes/unsupported-markdown.ts';
import type { FieldBinding, SceneIssue } from '../types.ts';

/**
 * The part of a build that this step reads. It changes none of it, so the same build can be bound
 * again with other values.
 */
interface Unbound {
  readonly nodes: readonly SceneNode[];
  readonly issues: readonly SceneIssue[];
  readonly bindings: ReadonlyMap<string, FieldBinding>;
}

/** Nodes without fields come back as they are. What is wrong with fields stands before the object's other issues. */
export function bindNodeFields(
  { nodes, issues, bindings }: Unbound,
  values: ShownFieldValues,
  slideId: string,
): { nodes: SceneNode[]; issues: SceneIssue[] } {
  // Still copies both lists, so the caller gets arrays of its own in either case.
  if (bindings.size === 0) return { nodes: [...nodes], issues: [...issues] };
  // Walks the bindings and not the nodes, so each name listed in a binding is checked once for its
  // object.
  const placed = [...bindings].flatMap(([id, { names, issueAt, original }]) =>
    names.flatMap((name) => {
      const issue = fieldIssue(name, { id, original }, values, slideId);
      return issue ? [{ issueAt, issue }] : [];
    }),
  );
  const warnings = groupedBy(placed, ({ issueAt }) => issueAt);
  // An index is a place in the list before any warning is put in. With issues a and b, a warning
  // at 1 gives a, warning, b. One at 2 equals the length and is added by the last call, after b.
  // So issueAt must lie between 0 and the number of issues.
  const before = (index: number) => warnings.get(index)?.map(({ issue }) => issue) ?? [];
  return {
    nodes: nodes.map((node) => {
      const binding = bindings.get(node.id);
      return binding ? boundNode(node, binding, values) : node;
    }),
    issues: [...issues.flatMap((issue, index) => [...before(index), issue]), ...before(issues.length)],
  };
}

const KNOWN: ReadonlySet<string> = new Set(PRESENTATION_FIELD_NAMES);

/**
 * Only a string counts as a value. A name from the table of known fields without one is
 * unresolved, any other name is unknown; both are warnings, and the presentation is shown all the
 * same.
 */
function fieldIssue(
  name: string,
  { id: objectId, original }: { readonly id: string; readonly original: string | undefined },
  values: ShownFieldValues,
  slideId: string,
): SceneIssue | undefined {
  if (typeof ownEntry(values, name) === 'string') return undefined;
  const isKnown = KNOWN.has(name);
  const code = isKnown ? 'scene.field-unresolved' : 'scene.field-unknown';
  return {
    severity: 'warning',
    code: isKnown ? 'unresolved-field' : 'unknown-field',
    disposition: 'show-presentation',
    slideId,
    objectId,
    ...(original !== undefined && { details: { original } }),
    ...issueMessage({ code, values: { name } }),
    ...IN_WORDS,
  };
}

/**
 * Tables are filled in here, by resolving the kept tree and making the cells again. Texts and
 * shapes only receive the values, and their words stay as they are. Every change makes a new node,
 * because the one from the build is kept for later.
 */
function boundNode(node: SceneNode, { names, table }: FieldBinding, values: ShownFieldValues): SceneNode {
  if (node.type === 'table') {
    return table
      ? { ...node, cells: tableCells(resolvePresentationFieldTree(table, values).tree, node.style.align) }
      : node;
  }
  // Names without a value are left out altogether, instead of being passed on as undefined.
  const known = names.filter((name) => ownEntry(values, name) !== undefined);
  // Holds just the fields that this object names, so a change to another field doesn't show up in
  // its node.
  const fields: ShownFieldValues = Object.fromEntries(known.map((name) => [name, ownEntry(values, name)]));
  if (node.type === 'text') return { ...node, fields };
  return node.type === 'shape' && node.text ? { ...node, text: { ...node.text, fields } } : node;
}
