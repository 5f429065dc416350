/** Words with their marks as PowerPoint's runs. */
import { cased, markedCase, spanCases } from '@velmora/core/animation/text-motion/letter-case';
import { runStyle } from '@velmora/core/objects/paint/run-style';
import { SCENE_BASELINE_SIZE_SCALE } from '@velmora/core/objects/paint/type-sizes';
import type { MarkName } from '@velmora/core/themes/records';
import {
  isBaselineMark,
  isMarkdownLinkMark,
  isMarkdownSlantMark,
  sortedByNesting,
} from '@velmora/core/words/rich-text/marks';
import type { RichTextNode, TextMark } from '@velmora/core/words/rich-text/record';
import { isMarkdownCommentNode, resolvedInlineNodes } from '@velmora/core/words/rich-text/text-blocks';
import { guidOf } from '../package/deck-parts.ts';
import { element, type XmlElement } from '../package/elements.ts';
import { type RunLook, runProperties, type TextContext } from './text-options.ts';

/** What a block does to its words: see `StyledRun`. */
export interface BlockLook {
  /**
   * Multiplies the size of the text: 1 for plain paragraphs, more or less for headings.
   */
  readonly sizeScale: number;
  readonly boldBlock: boolean;
}

/**
 * Fields and letter case are settled for the content as a whole, then each node becomes runs with
 * the look of its own marks.
 */
export function inlineRuns(
  content: readonly RichTextNode[],
  block: BlockLook,
  context: TextContext,
): readonly XmlElement[] {
  // Comments go first, because `given`, `cases` and `texts` are matched to the nodes by index.
  const nodes = resolvedInlineNodes(content, context.fields).filter((node) => !isMarkdownCommentNode(node));
  // A hard break becomes a line end, which `runsOf` turns into a break.
  const given = nodes.map((node) => (node.type === 'hardBreak' ? '\n' : (node.text ?? node.raw ?? '')));
  const letters = { text: context.style.case, marks: context.marks };
  const cases = nodes.map(({ marks = [] }) => markedCase(marks, letters));
  // Upper case is taken from the node's own words, and may make them longer: "straße" becomes
  // "STRASSE".
  const texts = spanCases(given, cases, context.locale).map((text, index) =>
    cases[index] === 'upper' ? cased(given[index]!, 'upper', context.locale) : text,
  );
  return nodes.flatMap((node, index) => {
    const look = markedLook(node.marks ?? [], block, context);
    // Becomes a field that PowerPoint fills in. Elsewhere the number is written as plain words.
    const isNumber = context.tellsSlideNumber && node.type === 'field' && node.attrs?.name === 'slide-number';
    return isNumber ? [slideNumber(texts[index]!, look, context)] : runsOf(texts[index]!, look, context);
  });
}

/** One run for each line, with breaks between them: a paragraph of the text stays one in PowerPoint. */
export function runsOf(text: string, look: RunLook, context: TextContext): readonly XmlElement[] {
  // The words are handed over too, since the typeface depends on their letters. Breaks share the
  // properties, so an empty line is as high as the others.
  const properties = runProperties('a:rPr', look, context, text);
  return text
    .split(/\r\n|[\n\r\u2028\u2029]/)
    .flatMap((line, index) => [
      ...(index > 0 ? [element('a:br', {}, properties)] : []),
      ...(line === '' ? [] : [element('a:r', {}, properties, element('a:t', {}, line))]),
    ]);
}

function slideNumber(shown: string, look: RunLook, context: TextContext): XmlElement {
  const kind = { id: guidOf('slide number'), type: 'slidenum' };
  return element('a:fld', kind, runProperties('a:rPr', look, context), element('a:t', {}, shown));
}

function markedLook(marks: readonly TextMark[], block: BlockLook, context: TextContext): RunLook {
  const { style, marks: styles, roles } = context;
  // Looks at all marks, those around code included; the loop below settles font, tracking and
  // slant.
  const { color, size, weight } = runStyle({ marks, ...block }, style, styles, roles);
  const isCode = marks.includes('code');
  const baseline = marks.find(isBaselineMark);
  let { fontFamily: font, tracking } = style;
  let italic = style.fontStyle === 'italic';
  // From the outermost: what stands further in wins.
  for (const mark of sortedByNesting(marks)) {
    // Code keeps its own font and slant, whatever marks are around it.
    if (isCode && mark !== 'code') continue;
    const set = styles[(typeof mark === 'string' ? mark : mark.type) as MarkName];
    font = set?.fontFamily ?? (mark === 'code' ? 'mono' : font);
    tracking = set?.tracking ?? tracking;
    if (mark === 'italic') italic = true;
    // Undoes an italic mark further out, or the slant of the style.
    if (isMarkdownSlantMark(mark)) italic = false;
  }
  // PowerPoint makes raised and lowered words smaller by itself, so the scale is divided out of
  // their size; otherwise they would shrink twice.
  return {
    font,
    size: baseline ? size / SCENE_BASELINE_SIZE_SCALE : size,
    weight,
    italic,
    color,
    tracking,
    strike: marks.includes('strikethrough') && !isCode,
    baseline,
    link: marks.find(isMarkdownLinkMark)?.href,
  };
}
