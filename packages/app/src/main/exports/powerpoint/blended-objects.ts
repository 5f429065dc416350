/**
 * Objects whose colours mix with those behind them, which PowerPoint can't do. They become pictures that also show what
 * lies behind, as long as that stands still.
 */
import { text } from '@velmora/core/interface/text/current-text';
import { frameCorners } from '@velmora/core/geometry/plane';
import { polygonBounds } from '@velmora/core/geometry/polygons';
import { authoredId } from '@velmora/core/objects/derived-ids';
import type { Frame } from '@velmora/core/objects/records/property-values';
import { isFlat, onSlide } from '@velmora/core/scene/advice/backdrop/places';
import type { FlatNode, SceneNode } from '@velmora/core/scene/node-types';
import { type SlideContext, warnAbout } from './export-context.ts';
import { addPaintedPicture } from './media/picture-element.ts';
import { packed } from './media/read-resource.ts';

const isBlended = ({ blendMode }: Pick<FlatNode, 'blendMode'>): boolean =>
  blendMode !== undefined && blendMode !== 'normal';

/** Answers whether the object is done with: the picture of a group comes with its last member. */
export async function addBlendedObject(node: FlatNode, slide: SlideContext): Promise<boolean> {
  const group = node.groups?.find(isBlended);
  if (!(group || isBlended(node))) return false;
  const { deck, joined } = slide;
  const { nodes } = joined.finalScene;
  const isPart = (each: SceneNode) =>
    each.id === node.id || (group && isFlat(each) && each.visible && each.groups?.some(({ id }) => id === group.id));
  const [first, last] = [nodes.findIndex(isPart), nodes.findLastIndex(isPart)];
  const warn = warnAbout(node, slide);
  const painted = await deck.paint?.(joined, joined.finalScene, nodes.filter(isPart));
  if (!painted || !deck.drawing || nodes.slice(0, first).some((behind) => moves(behind, painted.frame, slide))) {
    warn(text.pptx.blendCovers);
    return false;
  }
  warn(text.pptx.blend);
  if (nodes[last]!.id !== node.id) return true;

  const both = await deck.paint!(joined, joined.finalScene, nodes.slice(0, last + 1), painted.frame);
  const { width, height } = painted.frame;
  const { scale } = deck.drawing;
  const photo = { bytes: both!.png, mime: 'image/png', drawnMime: 'image/jpeg' };
  const jpeg = await deck.drawing.redrawn(photo, { width: width * scale, height: height * scale });
  const file = jpeg ? packed(jpeg, 'image/jpeg') : packed(both!.png, 'image/png');
  addPaintedPicture(slide, node, file, painted.frame);
  return true;
}

/** Whether something comes, leaves or moves in that place. */
function moves(node: SceneNode, place: Frame, { moving }: SlideContext): boolean {
  if (!moving.has(authoredId(node))) return false;
  if (!('frame' in node)) return true;
  const { x, y, width, height } = polygonBounds(onSlide(node, frameCorners({ ...node.frame, x: 0, y: 0 })));
  return x < place.x + place.width && place.x < x + width && y < place.y + place.height && place.y < y + height;
}
