/** What a slide says, as plain text: for whoever searches it, titles it or writes about it. */
import { ownEntry } from '../../base/data/plain-data.ts';
import { ObjectHierarchy } from '../../objects/hierarchy.ts';
import { hasPresentationWords, holdsWords } from '../../objects/object-words.ts';
import { presentationTextSchema } from '../../objects/object-types.ts';
import { drawnTableTree, tablePastCellBudget } from '../../words/rich-text/read-table.ts';
import type { RichTextNode } from '../../words/rich-text/record.ts';
import { withDigitsSet } from '../../words/rich-text/set-digits.ts';
import { drawnSemanticTree } from '../../words/rich-text/semantic-tree.ts';
import { MarkdownTableError } from '../../words/rich-text/table-issue.ts';
import { textSourceBlocks, type FieldTexts } from '../../words/rich-text/text-blocks.ts';
import type { ObjectProvenance, ResolvedSlide, SlideObject } from '../resolution-types.ts';
import { readingOrderOf, readsFromRight } from './reading-order.ts';

type WordedSlide = Pick<ResolvedSlide, 'objects' | 'provenance'>;

/** The words of the slide's own texts and filled placeholders. What the theme says on every slide isn't among them. */
export function slidePlainText(slide: WordedSlide, fields: FieldTexts): string {
  const hierarchy = new ObjectHierarchy(slide.objects);
  return objectsInReadingOrder(slide)
    .filter((object) => hasPresentationWords(object) && hierarchy.isVisible(object.id))
    .filter((object) => slideTextEditable(object, ownEntry(slide.provenance.objects, object.id)))
    .flatMap((object) => wordsOfBlocks(object, fields))
    .join('\n')
    .trim();
}

/** Whether the object's words belong to the slide rather than to its theme. */
export function slideTextEditable(object: SlideObject, provenance: ObjectProvenance | undefined): boolean {
  return (
    hasPresentationWords(object) && (!provenance || provenance.level === 'slide' || provenance.placeholder === true)
  );
}

/** The object's own words as Markdown; null while it shows those of its layout or none at all. */
export function ownWords(object: SlideObject, { provenance }: Pick<WordedSlide, 'provenance'>): string | null {
  const { level = 'slide', overridden = [] } = ownEntry(provenance.objects, object.id) ?? {};
  return holdsWords(object.text) && (level === 'slide' || overridden.includes('text')) ? object.text : null;
}

/** Those without a frame come last, as they stand. */
export function objectsInReadingOrder({ objects }: Pick<WordedSlide, 'objects'>): SlideObject[] {
  const framed = objects.filter((object) => 'frame' in object);
  const directions = objects.flatMap((object) => (object.type === 'text' ? [object.textDirection] : []));
  return [
    ...readingOrderOf(framed, { fromRight: readsFromRight(directions) }),
    ...objects.filter((object) => !('frame' in object)),
  ];
}

function wordsOfBlocks({ type, text = '' }: SlideObject, fields: FieldTexts): string[] {
  if (!holdsWords(text)) return [];
  try {
    return textSourceBlocks(withDigitsSet(treeOf(text, presentationTextSchema(type) === 'table')), fields).flatMap(
      (block) => (block.text === '' ? [] : [block.text]),
    );
  } catch (error) {
    if (error instanceof MarkdownTableError) return [];
    throw error;
  }
}

function treeOf(text: string, isTable: boolean): RichTextNode {
  if (!isTable) return drawnSemanticTree(text);
  return tablePastCellBudget(text) ? drawnTableTree(text) : drawnSemanticTree(text, 'table');
}

// The title

/** The text that names the slide: the one called so, or else the first that is set as a title or begins with a heading. */
export function slideTitle(slide: WordedSlide, fields: FieldTexts): SlideObject | undefined {
  const hierarchy = new ObjectHierarchy(slide.objects);
  const texts = slide.objects.filter(({ type, id }) => type === 'text' && hierarchy.isVisible(id));
  // A slide can have hundreds and is named anew after each edit: only titles are read, and mostly there is one.
  const first = (isTitle: (object: SlideObject) => boolean) => {
    const titles = texts.filter((object) => isTitle(object) && firstWordsOf(object.text ?? '', fields) !== '');
    return titles.length > 1 ? objectsInReadingOrder(slide).find((object) => titles.includes(object)) : titles[0];
  };
  const nameOf = ({ id }: SlideObject) => ownEntry(slide.provenance.objects, id)?.kept?.words ?? id;
  return (
    first((object) => nameOf(object) === 'title') ??
    first((object) => object.type === 'text' && object.textStyle === 'title') ??
    first(({ text = '' }) => drawnSemanticTree(beginningOf(text)).content?.[0]?.type === 'heading')
  );
}

// One text

const CJK = String.raw`[\p{Script=Han}\p{Script=Hiragana}\p{Script=Katakana}\u3000-\u303f\uff00-\uffef]`;
/** Between signs that are written without blanks, a line break is none either. */
const BREAK_BETWEEN_SIGNS = new RegExp(`(?<=${CJK})\\s*\\n(?=${CJK})`, 'gu');

/** The words of a text block on one line. */
export function plainWordsOf(words: string, fields: FieldTexts): string {
  const lines = textSourceBlocks(withDigitsSet(drawnSemanticTree(words)), fields).map(({ text }) => text);
  return lines.join('\n').replace(BREAK_BETWEEN_SIGNS, '').replace(/\s+/g, ' ').trim();
}

/** Further nobody reads in a name. */
const NAMING_LENGTH = 2000;

/** Enough of the words to name something by them: a long text is asked for its name with each key that is typed in it. */
export function firstWordsOf(words: string, fields: FieldTexts): string {
  return plainWordsOf(beginningOf(words), fields) || plainWordsOf(words, fields);
}

function beginningOf(words: string): string {
  const end = words.indexOf('\n', NAMING_LENGTH);
  return end > 0 ? words.slice(0, end) : words;
}
