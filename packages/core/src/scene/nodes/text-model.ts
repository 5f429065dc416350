/**
 * The 3D form of a text's words. The scene only names the model: letters are made from the words' outlines by the host,
 * or stand in a file that was made of them.
 */
import { modelFile } from '../../animation/space/placing-records.ts';
import { lettersAway } from '../../animation/space/letter-places.ts';
import { settledPose } from '../../animation/space/rig-pose.ts';
import { hidesPiece, type TextMotionSettings } from '../../animation/text-motion/piece-looks.ts';
import { namedRecord, ownEntry } from '../../base/data/plain-data.ts';
import { preparedResourceKey, renderFileReference } from '../../base/names/resource-keys.ts';
import { posable } from '../../media/models/model-rig.ts';
import { descriptorDefault } from '../../objects/catalogue/defaults.ts';
import { isMarkdownLinkMark } from '../../words/rich-text/marks.ts';
import type { RichTextNode } from '../../words/rich-text/record.ts';
import { drawnSemanticTree } from '../../words/rich-text/semantic-tree.ts';
import type { TextModelRecord, TextNode } from '../node-types.ts';
import type { SceneContext } from '../types.ts';
import type { ShownObjectOf } from './node-input.ts';

type ModelledText = Pick<TextNode, 'style' | 'content' | 'unknownRoles'>;

/** Nothing for a text that is drawn flat. */
export function textModelOf(
  object: ShownObjectOf<'text'>,
  { style, content, unknownRoles = [] }: ModelledText,
  context: SceneContext,
): TextModelRecord | undefined {
  const { id, model, castShadow } = object;
  if (!model) return undefined;
  const { colorRoles } = context;
  const look = {
    size: style.fontSize,
    castShadow: castShadow ?? (descriptorDefault('text', 'castShadow') as boolean),
  };
  const reach = style.lineHeight / 2;
  if (model.type === 'extrusion') {
    const path = ownEntry(context.letterModels, id);
    // Letters in a color that the scheme lacks are drawn like the others.
    const lacking = unknownRoles.map((role) => [role, colorRoles.text!] as const);
    return {
      extrusion: { depth: model.depth, bevel: model.bevel },
      ...look,
      colors: namedRecord([...Object.entries(colorRoles), ...lacking]),
      ...(path === undefined ? { stale: true } : { file: { path, url: renderFileReference('cache', path) } }),
      ...(lettersGone(object, reach) && holdsLink(object, content) && { linksAway: true }),
    };
  }

  const url = modelFile(object)!;
  const rig = ownEntry(context.rigs, preparedResourceKey(url, 'model'));
  const pose = rig ? settledPose(object.actionPose, rig.actions) : object.actionPose;
  const isCarried = () => pose !== undefined && posable(rig) && lettersAway(rig, pose, reach);
  const isAway = holdsLink(object, content) && (lettersGone(object, reach) || isCarried());
  return {
    file: { path: model.file, url },
    ...look,
    colors: namedRecord(Object.entries(colorRoles)),
    ...(pose && { pose }),
    ...(!context.textModels?.includes(id) && { stale: true }),
    ...(isAway && { linksAway: true }),
  };
}

/** Whether none of the letters has come yet, or all have left. Those that are on their way count as there. */
function lettersGone({ enter, exit }: TextMotionSettings, tolerance: number): boolean {
  const looks = [
    ...(enter && enter.progress <= 0 ? [enter.from] : []),
    ...(exit && exit.progress >= 1 ? [exit.to] : []),
  ];
  return looks.some((look) => hidesPiece(look) || Math.hypot(look.offset.x, look.offset.y) > tolerance);
}

/** Whether the text is a link, or some of its words are. */
export function holdsLink({ link }: { readonly link?: string | undefined }, content: string): boolean {
  return link !== undefined || hasLink(drawnSemanticTree(content));
}

function hasLink({ marks = [], content = [] }: RichTextNode): boolean {
  return marks.some(isMarkdownLinkMark) || content.some(hasLink);
}
