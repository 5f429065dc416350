/** What the words of a text are written with: what the caller asks for, and what the writers of blocks add to it. */
import type { RichTextNode } from '../../words/rich-text/record.ts';
import type { FieldTexts } from '../../words/rich-text/text-blocks.ts';
import type { LinkOptions } from '../types.ts';
import type { MovingWords, TextMoment } from './pieces/moving-words.ts';

export interface TextContentOptions extends LinkOptions {
  readonly fields?: FieldTexts | undefined;
  /** Paragraphs tell their number among those that animations count. */
  readonly motionParagraphs?: boolean | undefined;
  /** Blocks tell their place among the text's blocks, and breaks that they are breaks. */
  readonly sourceBlocks?: boolean | undefined;
  /** Colour roles that the scheme lacks. */
  readonly unknownRoles?: readonly string[] | undefined;
  /** Its lines begin on the right. */
  readonly isRightToLeft?: boolean | undefined;
  /** Where the motions of the text have come to. */
  readonly moment?: TextMoment | undefined;
}

/** What the writers of blocks hand down to each other. */
export interface RenderOptions extends TextContentOptions {
  readonly paragraphByNode?: ReadonlyMap<RichTextNode, number> | undefined;
  readonly sourceByNode?: ReadonlyMap<RichTextNode, number> | undefined;
  /** The digits of the largest number among the text's lists. */
  readonly listDigits?: number | undefined;
  /** How many lists are around what is written. */
  readonly listDepth?: number | undefined;
  /** Absent while all words stand in place. */
  readonly moving?: MovingWords | undefined;
}
