/**
 * The objects of a slide in paint order, with an element around every run of members of a group.
 *
 * Pages keep and change single elements, so each object and each group's element is a part of its own. What a page
 * calls it stands beside it: `object:title`, `group:card`.
 */
import type { GroupLayer, PlaceholderNode, SceneNode, SpaceNode } from '../scene/node-types.ts';
import type { SlideScene } from '../scene/types.ts';
import { objectAttributes } from './attributes.ts';
import { ghost } from './ghosts.ts';
import { groupWrapper, wipeTravels } from './groups.ts';
import { objectRoot } from './object-root.ts';
import { objectWriter } from './reuse.ts';
import type { MarkupPart, NodeContext, Wrapper } from './types.ts';
import { objectWipeWrapper } from './wipes.ts';
import { type MarkupElement, printMarkup } from './write.ts';

/** Each object is one step of the work. */
export function* nodeParts(scene: SlideScene, context: NodeContext): Generator<undefined, MarkupPart[]> {
  const parts: MarkupPart[] = [];
  const open: OpenGroup[] = [];
  const writer = objectWriter(context, context.options.memo);
  const close = (left: number) => {
    for (const { wrapper } of open.splice(left).toReversed()) parts.push({ html: wrapper.close });
  };
  const { surface, placeholders } = context.options;
  const travels = wipeTravels(scene.nodes.filter(isFlat), scene);
  for (const node of surface === 'editor' && placeholders ? withGhosts(scene) : scene.nodes) {
    if (!isFlat(node)) continue;
    yield;
    const isGhost = node.type === 'placeholder';
    const wipe = isGhost ? undefined : objectWipeWrapper(node, context.slide, Boolean(context.options.print));
    const part = isGhost
      ? ghostPart(node, context.covered.has(node.id) ? [] : [ghost(node.id, node.kind, placeholders!)])
      : writer.write(node, wipe !== undefined);
    if (!part) continue;
    const groups = node.groups ?? [];
    const shared = groups.findIndex(({ id }, depth) => open[depth]?.id !== id);
    close(shared < 0 ? groups.length : shared);
    for (const group of groups.slice(open.length)) {
      const wrapper = groupWrapper(group, scene, Boolean(context.options.print), travels);
      open.push({ id: group.id, wrapper });
      parts.push({ html: wrapper.open, key: `group:${group.id}` });
    }
    if (wipe) parts.push({ html: wipe.open, key: `wipe:${node.id}` }, part, { html: wipe.close });
    else parts.push(part);
  }
  close(0);
  writer.keep();
  return parts;
}

/** What lies over an empty frame hides it. */
function withGhosts({ nodes, ghosts = [] }: SlideScene): readonly (SceneNode | PlaceholderNode)[] {
  return ghosts.reduceRight<readonly (SceneNode | PlaceholderNode)[]>(
    (all, { node, at }) => all.toSpliced(at, 0, node),
    nodes,
  );
}

interface OpenGroup {
  readonly id: GroupLayer['id'];
  readonly wrapper: Wrapper;
}

/** The 3D layer draws the others. */
function isFlat<Node extends SceneNode | PlaceholderNode>(node: Node): node is Exclude<Node, SpaceNode> {
  return node.type !== 'model' && node.type !== 'shadow-catcher' && node.type !== 'floor';
}

function ghostPart(node: PlaceholderNode, content: readonly MarkupElement[]): MarkupPart {
  const root = objectRoot({ ...objectAttributes(node), class: 'vq-scene-object' }, node);
  return { html: printMarkup(root(content)), key: `object:${node.id}` };
}
