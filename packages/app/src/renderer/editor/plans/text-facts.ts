/** What the words of an object are as a whole: bold, a list, code. Only what all of them are counts. */
import { Memo } from '@velmora/core/base/caches/carried';
import { ownEntry } from '@velmora/core/base/data/plain-data';
import { beginsRightToLeft } from '@velmora/core/base/text/writing-direction';
import { readsBold, type TextWeights, weightRuns } from '@velmora/core/edits/run-marks';
import { text } from '@velmora/core/interface/text/current-text';
import { holdsWords } from '@velmora/core/objects/object-words';
import { SCENE_BOLD_WEIGHT } from '@velmora/core/objects/paint/type-sizes';
import type { ResolvedSlide, SlideObject } from '@velmora/core/scene/resolution-types';
import { PAGE_LAYOUT } from '@velmora/core/scene/theme-pages';
import { type CodeFence, codeFence } from '@velmora/core/words/markdown/code-fence';
import { isMarkdownSlantMark } from '@velmora/core/words/rich-text/marks';
import { parseVelMoraTable } from '@velmora/core/words/rich-text/read-table';
import { isList, type RichTextNode } from '@velmora/core/words/rich-text/record';
import { sharedSemanticTree } from '@velmora/core/words/rich-text/semantic-tree';
import { cellAlignment } from '@velmora/core/words/rich-text/table-cells';
import type { TextFormat } from '../../rich-text-editor/formatting/toggle-format.ts';
import { shownValue, type StyleContext } from './object-values.ts';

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
}

/** What is read off the words alone is kept with the object: most changes leave them as they are. */
const known = new Memo<SlideObject, WordFacts>();

export function textFacts(object: SlideObject, style: StyleContext, slide: ResolvedSlide): TextFacts {
  const { runs, ...facts } = known.get(object, wordFacts);
  const { weights, isItalic } = wordsLook(object, style, slide);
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
  { provenance }: ResolvedSlide,
): { readonly weights: TextWeights; readonly isItalic: boolean } {
  const { textStyle } = object as { readonly textStyle?: string };
  const bold = ownEntry(style.textStyles, textStyle ?? '')?.marks?.bold?.fontWeight;
  return {
    weights: { text: shownValue(object, 'fontWeight', style, provenance) as number, bold },
    isItalic: shownValue(object, 'fontStyle', style, provenance) === 'italic',
  };
}

function wordFacts({ type, text: words = '', ...object }: SlideObject & { readonly text?: string }): WordFacts {
  const rightToLeft = beginsRightToLeft(words);
  if (type === 'table') {
    const { table } = parseVelMoraTable(words, { unsupportedAsText: true });
    const { headerRow, headerColumn } = object as { readonly headerRow?: boolean; readonly headerColumn?: boolean };
    const sides = new Set(table?.content?.[0]?.content?.map((cell) => cellAlignment(cell)));
    const isHeader = (row: number, column: number) =>
      (headerRow === true && row === 0) || (headerColumn === true && column === 0);
    return {
      runs: table ? weightRuns(table, isHeader) : [],
      list: 'none',
      code: [],
      rightToLeft,
      columns: sides.size > 1 ? 'mixed' : [...sides][0],
    };
  }
  const tree = sharedSemanticTree(words, 'rich-text', true);
  const lists = new Set(listKinds(tree));
  return {
    runs: weightRuns(tree),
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

/** Its own words as Markdown; null while it shows those of its layout or none at all. */
export function ownWords(object: SlideObject, { provenance }: ResolvedSlide): string | null {
  const { text: words } = object as { readonly text?: string };
  const { level = 'slide', overridden = [] } = ownEntry(provenance.objects, object.id) ?? {};
  return holdsWords(words) && (level === 'slide' || overridden.includes('text')) ? words : null;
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
