/** The words of a text as PowerPoint's paragraphs. */
import { SCENE_HEADING_SIZE_SCALES, boldBlockWeight } from '@velmora/core/objects/paint/type-sizes';
import type { ShownFieldValues } from '@velmora/core/words/fields/field-table';
import { headingLevel } from '@velmora/core/words/rich-text/record';
import { sharedSemanticTree } from '@velmora/core/words/rich-text/semantic-tree';
import { type TextSourceBlock, textSourceBlocks } from '@velmora/core/words/rich-text/text-blocks';
import { element, type XmlElement } from '../package/elements.ts';
import type { TextLayout } from '../slide-records.ts';
import { paragraphProperties, type RunLook, runProperties, type TextContext } from './text-options.ts';

export interface WrittenText {
  readonly paragraphs: readonly XmlElement[];
  readonly layout: TextLayout;
}

/** One paragraph for each block, in the look of the text as a whole. */
export function writtenText(markdown: string, fields: ShownFieldValues | undefined, context: TextContext): WrittenText {
  const blocks = textSourceBlocks(sharedSemanticTree(markdown, 'rich-text', true), fields);
  return {
    paragraphs: blocks.map((block) => paragraph(block, context)),
    layout: { paragraphs: blocks.map(() => ({ level: 0, start: 0, hang: 0 })) },
  };
}

function paragraph({ node, text }: TextSourceBlock, context: TextContext): XmlElement {
  const { fontSize, fontWeight, color } = context.style;
  const isHeading = node.type === 'heading';
  const look: RunLook = {
    size: isHeading ? fontSize * SCENE_HEADING_SIZE_SCALES[headingLevel(node) - 1]! : fontSize,
    weight: isHeading ? boldBlockWeight(fontWeight) : fontWeight,
    color,
  };
  const properties = runProperties('a:rPr', look, context);
  const runs = text
    .split('\n')
    .flatMap((line, index) => [
      ...(index > 0 ? [element('a:br', {}, properties)] : []),
      ...(line === '' ? [] : [element('a:r', {}, properties, element('a:t', {}, line))]),
    ]);
  return element('a:p', {}, paragraphProperties(context), runs, runProperties('a:endParaRPr', look, context));
}
