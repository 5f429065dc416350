/**
 * The 3D form of a text's words. The scene only names the model: letters are made from the words' outlines by the host,
 * or stand in a file that was made of them.
 */
import { modelFile } from '../../animation/space/placing-records.ts';
import { lettersAway } from '../../animation/space/letter-places.ts';
import { settledPose } from '../../animation/space/rig-pose.ts';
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
  if (model.type === 'extrusion') {
    const path = ownEntry(context.letterModels, id);
    // Letters in a color that the scheme lacks are drawn like the others.
    const lacking = unknownRoles.map((role) => [role, colorRoles.text!] as const);
    return {
      extrusion: { depth: model.depth, bevel: model.bevel },
      ...look,
      colors: namedRecord([...Object.entries(colorRoles), ...lacking]),
      ...(path === undefined ? { stale: true } : { file: { path, url: renderFileReference('cache', path) } }),
    };
  }

  const url = modelFile(object)!;
  const rig = ownEntry(context.rigs, preparedResourceKey(url, 'model'));
  const pose = rig ? settledPose(object.actionPose, rig.actions) : object.actionPose;
  const isAway = pose && posable(rig) && holdsLink(object, content) && lettersAway(rig, pose, style.lineHeight / 2);
  return {
    file: { path: model.file, url },
    ...look,
    colors: namedRecord(Object.entries(colorRoles)),
    ...(pose && { pose }),
    ...(!context.textModels?.includes(id) && { stale: true }),
    ...(isAway && { linksAway: true }),
  };
}

/** Whether the text is a link, or some of its words are. */
export function holdsLink({ link }: { readonly link?: string | undefined }, content: string): boolean {
  return link !== undefined || hasLink(drawnSemanticTree(content));
}

function hasLink({ marks = [], content = [] }: RichTextNode): boolean {
  return marks.some(isMarkdownLinkMark) || content.some(hasLink);
}
