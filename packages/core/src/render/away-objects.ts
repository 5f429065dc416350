/**
 * What has faded out in a show, or is still to fade in. It keeps its place on the slide, but nobody should hear its words or
 * follow its links there. An object that is never seen is another thing: it can be a link over a picture.
 */
import type { PresentationAnimation } from '../animation/records.ts';
import { hidesPiece } from '../animation/text-motion/piece-looks.ts';
import { Memo } from '../base/caches/carried.ts';
import { authoredId } from '../objects/derived-ids.ts';
import type { FlatNode, SceneNode, TextNode } from '../scene/node-types.ts';
import { isFlat } from '../scene/advice/backdrop/places.ts';

export function withAwayMarked(nodes: readonly SceneNode[], animation: PresentationAnimation): readonly SceneNode[] {
  const isAway = awayIn(animation);
  const marked = nodes.map((node) => (isAway(node) ? marks.get(node, markedAway) : node));
  return marked.some((node, index) => node !== nodes[index]) ? marked : nodes;
}

/** Tells of a node whether it is away. */
export function awayIn(animation: PresentationAnimation): (node: SceneNode) => node is FlatNode {
  const fading = fades.get(animation, fadingObjects);
  const hasFaded = (id: string, opacity: number) => opacity === 0 && fading.has(id);
  return (node): node is FlatNode => {
    if (!isRead(node)) return false;
    const { groups = [] } = node;
    return (
      hasFaded(authoredId(node), node.opacity) ||
      groups.some(({ id, opacity }) => hasFaded(id, opacity)) ||
      (node.type === 'text' && showsNoWord(node))
    );
  };
}

const fades = new Memo<PresentationAnimation, ReadonlySet<string>>();

function fadingObjects({ initial = [], steps }: PresentationAnimation): ReadonlySet<string> {
  const changed = [...initial, ...steps.flatMap(({ curves }) => curves)].map(({ target }) => target);
  return new Set(changed.flatMap(({ objectId, parameter }) => (parameter === 'opacity' ? objectId : [])));
}

/** Words, what leads somewhere, and drawings with a description. Films go on playing, and may be heard. */
function isRead(node: SceneNode): node is FlatNode {
  if (!isFlat(node)) return false;
  if (node.type === 'text' || node.type === 'shape' || node.type === 'table' || node.link !== undefined) return true;
  return node.description !== undefined || (node.type === 'image' && node.alt !== '');
}

/** Its words come and go by themselves, and there is nothing else of it. */
function showsNoWord({ enter, exit, fill, strokeWeight = 0 }: TextNode): boolean {
  if (fill?.color !== undefined || fill?.image !== undefined || strokeWeight > 0) return false;
  return (
    (enter !== undefined && enter.progress <= 0 && hidesPiece(enter.from)) ||
    (exit !== undefined && exit.progress >= 1 && hidesPiece(exit.to))
  );
}

/** The same record for each frame, so that nothing is written again. */
const marks = new Memo<FlatNode, FlatNode>();
const markedAway = (node: FlatNode): FlatNode => ({ ...node, isAway: true });
