/**
 * The objects of a slide in paint order, with an element around every run of members of a group.
 *
 * Pages keep and change single elements, so each object and each group's element is a part of its own. What a page
 * calls it stands beside it: `object:title`, `group:card`.
 */
import type { FlatNode, GroupLayer, PlaceholderNode, SceneNode } from '../scene/node-types.ts';
import type { SlideScene } from '../scene/types.ts';
import { objectAttributes } from './attributes.ts';
import { ghost } from './ghosts.ts';
import { groupWrapper, wipeTravels } from './groups.ts';
import { objectRoot } from './object-root.ts';
import { objectWriter } from './reuse.ts';
import type { MarkupPart, NodeContext, PlaceholderTexts, Wrapper } from './types.ts';
import { objectWipeWrapper } from './wipes.ts';
import { printMarkup } from './write.ts';

/** Each object is one step of the work. */
export function* nodeParts(scene: SlideScene, context: NodeContext): Generator<undefined, MarkupPart[]> {
  const parts: MarkupPart[] = [];
  const open: OpenGroup[] = [];
  const writer = objectWriter(context, context.options.memo);
  const close = (left: number) => {
    for (const { wrapper } of open.splice(left).toReversed()) parts.push({ html: wrapper.close });
  };
  const nodes = scene.nodes.filter(isFlat);
  const travels = wipeTravels(nodes, scene);
  for (const node of nodes) {
    yield;
    const wipe = objectWipeWrapper(node, context.slide, Boolean(context.options.print));
    const part = writer.write(node, wipe !== undefined);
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
  const { surface, placeholders } = context.options;
  const ghosts = surface === 'editor' && placeholders ? (scene.ghosts ?? []) : [];
  return [...parts, ...ghosts.map(({ node }) => ghostPart(node, placeholders!))];
}

interface OpenGroup {
  readonly id: GroupLayer['id'];
  readonly wrapper: Wrapper;
}

/** The 3D layer draws the others. */
function isFlat(node: SceneNode): node is FlatNode {
  return node.type !== 'model' && node.type !== 'shadow-catcher' && node.type !== 'floor';
}

function ghostPart(node: PlaceholderNode, texts: PlaceholderTexts): MarkupPart {
  const root = objectRoot({ ...objectAttributes(node), class: 'vq-scene-object' }, node);
  return { html: printMarkup(root([ghost(node.id, node.kind, texts)])), key: `object:${node.id}` };
}
