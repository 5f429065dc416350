/**
 * Photos and drawings that a mask, a wipe or a blur changes. PowerPoint has none of these, so such an object comes as a
 * picture of itself. What has words stays whole instead, and can be edited.
 */
import { text } from '@velmora/core/interface/text/current-text';
import { authoredId } from '@velmora/core/objects/derived-ids';
import type { FlatNode, SceneNode } from '@velmora/core/scene/node-types';
import { type SlideContext, warnAbout } from './export-context.ts';
import { addPaintedPicture } from './media/picture-element.ts';
import { packed } from './media/read-resource.ts';

/**
 * Answers whether the object is done with.
 *
 * @param drawn the object as the slide paints it
 */
export async function addEffectPicture(drawn: SceneNode, node: FlatNode, slide: SlideContext): Promise<boolean> {
  const { deck, joined } = slide;
  const { clip, blur = 0, wipe, groups = [] } = node;
  const isChanged = clip !== undefined || groups.some((group) => group.clip !== undefined) || blur > 0;
  if (!deck.paint || !isWordless(node) || !(isChanged || (wipe?.progress ?? 1) < 1)) return false;
  // The names and numbers of a chart would stay sharp and whole beside its parts.
  if (joined.slide.objects.some(({ id, type }) => type === 'chart' && id === authoredId(node))) return false;
  warnAbout(node, slide)(text.pptx.effectPicture);
  const painted = await deck.paint(joined, joined.finalScene, [drawn]);
  if (painted) addPaintedPicture(slide, node, packed(painted.png, 'image/png'), painted.frame);
  return true;
}

function isWordless(node: FlatNode): boolean {
  return node.type === 'shape' ? !node.text || node.text.empty : ['image', 'icon', 'path', 'line'].includes(node.type);
}
