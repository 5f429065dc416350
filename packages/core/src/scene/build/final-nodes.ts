/**
 * The last step of a build: each node with what its surroundings add. An object that stands by itself keeps the very
 * node that its kind made.
 */
import { sameData } from '../../base/data/plain-data.ts';
import type { GroupLayer, SceneNode } from '../node-types.ts';
import type { SceneGhost } from '../types.ts';
import type { DrawnNode, SceneBuildFrame, SceneEntry } from './build-frame.ts';
import { clipFields } from './group-layers.ts';

/** The layers of this build; equal ones are the records of the build before. */
export function keptLayers({ layers, memo }: SceneBuildFrame): ReadonlyMap<string, GroupLayer> {
  // Without a last build there is nothing to reuse, and the map of this build is handed back
  // itself.
  if (!memo) return layers;
  return new Map(
    [...layers].map(([id, layer]) => {
      // Compared by content, since the layers are made anew in each build. The old record is what
      // lets finalNode find the same groups by identity.
      const last = memo.layers.get(id);
      return [id, last && sameData(last, layer) ? last : layer];
    }),
  );
}

export function finalNode(
  entry: SceneEntry,
  layers: ReadonlyMap<string, GroupLayer>,
  { memo, finals }: SceneBuildFrame,
): DrawnNode {
  const { resolved, clip, clipSource, blur, opacity, wipe } = entry;
  const own = 'blur' in resolved ? resolved.blur : undefined;
  const isPlain = entry.groups.length === 0 && !clip && !clipSource;
  // The wipe needs no check: entryOf takes one that the node lacks only inside of a tilted group,
  // and an entry with groups isn't plain.
  if (isPlain && blur === own && opacity === resolved.opacity) return resolved;

  const last = memo?.finals.get(resolved.id);
  // The entry holds the layers as they were made; these are the kept ones for the same ids, in the
  // same order from the outermost.
  const current = entry.groups.map(({ id }) => layers.get(id)!);
  // Without a last record the lengths already differ, as undefined equals no number, so last is
  // there whenever this holds.
  const isSameList = last?.groups.length === current.length && current.every((each, at) => each === last.groups[at]);
  const groups = isSameList ? last.groups : current;
  // Everything the result depends on, compared one by one by identity. The clip is taken apart, so
  // a new clip record with the same outline still matches. The groups come last, as their number
  // varies.
  const from = [resolved, clip?.outline, clip?.evenodd, clipSource, blur, opacity, wipe, ...groups];
  const isSame = last?.from.length === from.length && from.every((each, at) => each === last.from[at]);
  const node = isSame ? last.node : composed(entry, groups);
  // Recorded even when the node is reused, since this map replaces the old one after the build.
  // Plain nodes returned above have no record and need none.
  finals.set(resolved.id, { from, groups, node });
  return node;
}

/**
 * What the entry says overrides the fields of the resolved node. An object that serves as a clip
 * is marked as one and gets no clip of its own.
 */
function composed(entry: SceneEntry, groups: readonly GroupLayer[]): DrawnNode {
  const { resolved, clip, clipSource, blur, opacity, wipe } = entry;
  return {
    ...resolved,
    ...(groups.length > 0 && { groups }),
    ...(clipSource ? { clipSource } : clip && clipFields(clip)),
    ...(blur !== undefined && { blur }),
    opacity,
    ...(wipe && { wipe }),
  } as DrawnNode;
}

export function ghostsApart(drawn: readonly DrawnNode[]) {
  const nodes: SceneNode[] = [];
  const ghosts: SceneGhost[] = [];
  for (const node of drawn) {
    // at is the number of real nodes before the ghost: a, ghost, b gives 1. Ghosts in a row share
    // the same number and keep their order in the list.
    if (node.type === 'placeholder') ghosts.push({ node, at: nodes.length });
    else nodes.push(node);
  }
  return { nodes, ...(ghosts.length > 0 && { ghosts }) };
}
