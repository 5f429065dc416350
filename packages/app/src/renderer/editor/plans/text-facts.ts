/** What the words of an object are as a whole: bold, a list, code. Only what all of them are counts. */
import { Memo } from '@velmora/core/base/caches/carried';
import { ownEntry } from '@velmora/core/base/data/plain-data';
import { beginsRightToLeft } from '@velmora/core/base/text/writing-direction';
import { readsBold, type TextWeights, weightRuns } from '@velmora/core/edits/run-marks';
import { text } from '@velmora/core/interface/text/current-text';
import type { ObjectProperty } from '@velmora/core/objects/catalogue/object-properties';
import { SCENE_BOLD_WEIGHT } from '@velmora/core/objects/paint/type-sizes';
import type { ResolvedSlide, SlideObject } from '@velmora/core/scene/resolution-types';
import { PAGE_LAYOUT } from '@velmora/core/scene/theme-pages';
import { ownWords } from '@velmora/core/scene/words/plain-text';
import { type CodeFence, codeFence } from '@velmora/core/words/markdown/code-fence';
import {
  isMarkdownLinkMark,
  isMarkdownSlantMark,
  isMarkdownSpanAttributesMark,
} from '@velmora/core/words/rich-text/marks';
import { isList, type RichTextNode, type TextMark } from '@velmora/core/words/rich-text/record';
import { drawnSemanticTree, sharedTable } from '@velmora/core/words/rich-text/semantic-tree';
import { cellAlignment } from '@velmora/core/words/rich-text/table-cells';
import type { TextFormat } from '../../rich-text-editor/formatting/toggle-format.ts';
import { ownValue, shownValue, type StyleContext } from './object-values.ts';

export type TextList = 'none' | 'bullet' | 'number';

export interface TextFacts {
  /** Whether any words can have marks: code has none. */
  readonly isMarkable: boolean;
  readonly marks: Readonly<Record<TextFormat, boolean>>;
  /** Null when only some paragraphs are in a list, or in lists of both kinds. */
  readonly list: TextList | null;
  readonly code: readonly CodeFence[];
  readonly rightToLeft: boolean;
  /** Of a table: how all of its columns are aligned. */
  readonly columns: 'left' | 'center' | 'right' | 'mixed' | undefined;
}

interface WordFacts extends Omit<TextFacts, 'marks' | 'isMarkable'> {
  readonly runs: ReturnType<typeof weightRuns>;
  /** Some words look otherwise than the rest. */
  readonly isStyled: boolean;
}

/** What is read off the words alone is kept with the object: most changes leave them as they are. */
const known = new Memo<SlideObject, WordFacts>();

export function textFacts(object: SlideObject, style: StyleContext): TextFacts {
  const { runs, isStyled: _, ...facts } = known.get(object, wordFacts);
  const { weights, isItalic } = wordsLook(object, style);
  const isEvery = (test: (run: (typeof runs)[number]) => boolean, without = false) =>
    runs.length > 0 ? runs.every(test) : without;
  const areMarked = (mark: Exclude<TextFormat, 'bold' | 'italic'>) => isEvery(({ marks }) => marks.includes(mark));
  return {
    ...facts,
    isMarkable: runs.length > 0,
    marks: {
      bold: isEvery((run) => readsBold(run, weights), weights.text >= SCENE_BOLD_WEIGHT),
      italic: isEvery(
        ({ marks }) => !marks.some(isMarkdownSlantMark) && (isItalic || marks.includes('italic')),
        isItalic,
      ),
      strikethrough: areMarked('strikethrough'),
      highlight: areMarked('highlight'),
      code: areMarked('code'),
      superscript: areMarked('superscript'),
      subscript: areMarked('subscript'),
    },
  };
}

/** Its words are formatted as a whole. */
export const isFormattedObject = ({ type }: SlideObject): boolean =>
  type === 'text' || type === 'shape' || type === 'table';

/** Null when its paragraphs differ. */
export const textList = (object: SlideObject): TextList | null => known.get(object, wordFacts).list;

/** How the object draws words without marks. */
export function wordsLook(
  object: SlideObject,
  style: StyleContext,
): { readonly weights: TextWeights; readonly isItalic: boolean } {
  const { textStyle } = object as { readonly textStyle?: string };
  const bold = ownEntry(style.textStyles, textStyle ?? '')?.marks?.bold?.fontWeight;
  return {
    weights: { text: shownValue(object, 'fontWeight', style) as number, bold },
    isItalic: shownValue(object, 'fontStyle', style) === 'italic',
  };
}

function wordFacts({ type, text: words = '', ...object }: SlideObject & { readonly text?: string }): WordFacts {
  const rightToLeft = beginsRightToLeft(words);
  if (type === 'table') {
    const { table } = sharedTable(words);
    const { headerRow, headerColumn } = object as { readonly headerRow?: boolean; readonly headerColumn?: boolean };
    const sides = new Set(table?.content?.[0]?.content?.map((cell) => cellAlignment(cell)));
    const isHeader = (row: number, column: number) =>
      (headerRow === true && row === 0) || (headerColumn === true && column === 0);
    return {
      runs: table ? weightRuns(table, isHeader) : [],
      isStyled: table !== undefined && hasStyledWords(table),
      list: 'none',
      code: [],
      rightToLeft,
      columns: sides.size > 1 ? 'mixed' : [...sides][0],
    };
  }
  const tree = drawnSemanticTree(words);
  const lists = new Set(listKinds(tree));
  return {
    runs: weightRuns(tree),
    isStyled: hasStyledWords(tree),
    list: lists.size > 1 ? null : ([...lists][0] ?? 'none'),
    code: [...codeBlocks(tree)].map(({ attrs }) => codeFence(String(attrs?.language ?? ''))),
    rightToLeft,
    columns: undefined,
  };
}

/** One for each list and for each paragraph outside of lists. */
function* listKinds({ content = [] }: RichTextNode): Generator<TextList> {
  for (const node of content) {
    if (isList(node)) yield node.type === 'bulletList' ? 'bullet' : 'number';
    else if (node.type === 'paragraph' || node.type === 'heading') yield 'none';
    if (node.type === 'blockquote') yield* listKinds(node);
  }
}

function* codeBlocks({ content = [] }: RichTextNode): Generator<RichTextNode> {
  for (const node of content) {
    if (node.type === 'codeBlock') yield node;
    else yield* codeBlocks(node);
  }
}

function hasStyledWords({ marks = [], content = [] }: RichTextNode): boolean {
  return marks.some(isLook) || content.some(hasStyledWords);
}

/** A link leads somewhere, whatever it looks like. */
const isLook = (mark: TextMark): boolean => !isMarkdownLinkMark(mark) && !isMarkdownSpanAttributesMark(mark);

/** What can be said of all words of an object, beside their named style. */
export const WORD_LOOK = [
  'fontFamily',
  'fontStyle',
  'fontSize',
  'fontWeight',
  'tracking',
  'lineHeight',
  'case',
  'color',
  'textStroke',
  'textStrokeWeight',
] as const satisfies readonly ObjectProperty[];

/** Those that the slide itself says, and neither its layout nor the named style. */
export function givenLook(object: SlideObject, { provenance }: ResolvedSlide): readonly ObjectProperty[] {
  const { level = 'slide', overridden = [] } = ownEntry(provenance.objects, object.id) ?? {};
  const isGiven = (property: ObjectProperty): boolean =>
    level === 'slide' ? ownValue(object, property) !== undefined : overridden.includes(property);
  return WORD_LOOK.filter(isGiven);
}

/** Whether its words, or some of them, have a look that can be taken away. */
export function hasGivenLook(object: SlideObject, slide: ResolvedSlide): boolean {
  if (givenLook(object, slide).length > 0) return true;
  return ownWords(object, slide) !== null && known.get(object, wordFacts).isStyled;
}

/** Why the words can't be changed on the slide. */
export function themeWordsReason(
  object: SlideObject,
  { layout, provenance }: ResolvedSlide,
  kind: 'text' | 'chart' | 'table',
): string | undefined {
  const { level = 'slide', overridden = [], placeholder } = ownEntry(provenance.objects, object.id) ?? {};
  if (level === 'slide' || placeholder || overridden.includes('text')) return undefined;
  return text.inspector.style.themeWords[layout === PAGE_LAYOUT ? 'masterInTheme' : level][kind];
}
