/**
 * The words of a block as its author sees and types them in the outline, and the operation that brings them into the
 * presentation. Whoever changed the same words meanwhile loses nothing.
 */
import { filledRange } from '@velmora/core/base/text/lines';
import type { OperationOf } from '@velmora/core/edits/operations';
import { text } from '@velmora/core/interface/text/current-text';
import { AuthorError } from '@velmora/core/messages/author-message';
import { presentationTextSchema } from '@velmora/core/objects/object-types';
import type { SlideObject } from '@velmora/core/scene/resolution-types';
import { canonicalEditorMarkdown } from '@velmora/core/words/rich-text/editor-document';
import {
  readRichText,
  spellingWithoutParagraphIds,
  withParagraphIds,
} from '@velmora/core/words/rich-text/paragraph-id-spelling';
import { MarkdownTableError } from '@velmora/core/words/rich-text/table-issue';
import type { DocumentSnapshot } from '../../../../shared/contracts/runtime-snapshot.ts';
import { hasEditableWords } from '../../state/edit-kind.ts';
import type { ParagraphIdKeeper } from './kept-paragraph-ids.ts';
import { mergeLineEdits } from './lines/line-merge.ts';
import { settleOutlineText, withoutHeldItems } from './lines/settled-text.ts';

type Words = Pick<SlideObject, 'type' | 'text'>;

/** The author's own lines, without what only programs read. */
export function outlineText({ type, text: source = '' }: Words): string {
  if (presentationTextSchema(type) === 'table') return source;
  const lines = source.includes('<!--')
    ? (spellingWithoutParagraphIds(source) ?? withParagraphIds(readRichText(source), []))
    : source;
  const bare = withoutHeldItems(lines);
  return bare === lines || meaningOf(bare, type) === meaningOf(lines, type) ? bare : lines;
}

/** What the lines say, however they are spelled. */
export function meaningOf(lines: string, type: SlideObject['type']): string {
  if (presentationTextSchema(type) === 'table') return tableMeaning(lines) ?? lines;
  return canonicalEditorMarkdown(settleOutlineText(lines).text);
}

/** A table isn't one while a row of it is being typed. */
export const isComplete = (lines: string, type: SlideObject['type']): boolean =>
  presentationTextSchema(type) !== 'table' || tableMeaning(lines) !== undefined;

function tableMeaning(lines: string): string | undefined {
  try {
    return canonicalEditorMarkdown(lines, 'table');
  } catch (error) {
    if (error instanceof MarkdownTableError) return undefined;
    throw error;
  }
}

/** Whether the same would be written. */
export const isSameWritten = (a: string, b: string): boolean => a === b || writtenLines(a) === writtenLines(b);

/** Without blank lines around them. */
function writtenLines(lines: string): string {
  const { start, end } = filledRange(lines);
  return lines.slice(start, end).trimEnd();
}

export function outlineObject({ presentation }: DocumentSnapshot, slideId: string, objectId: string) {
  const slide = presentation.slides.find(({ id }) => id === slideId);
  const object = slide?.objects.find(({ id }) => id === objectId);
  return object && hasEditableWords(object) ? object : undefined;
}

export interface OutlineEdit {
  readonly slideId: string;
  readonly objectId: string;
  /** What the author began with. */
  readonly base: string;
  readonly typed: string;
  readonly refills: boolean;
}

/** Null when the presentation says all of it already. */
export function outlineTextOperation(
  document: DocumentSnapshot,
  { slideId, objectId, base, typed, refills }: OutlineEdit,
  keeper: ParagraphIdKeeper,
): OperationOf<'setText'> | null {
  const object = outlineObject(document, slideId, objectId);
  if (!object) throw new AuthorError(text.notices.outlineTextGone);
  const current = outlineText(object);
  const meant = (lines: string): string => meaningOf(lines, object.type);
  const words = meant(mergeLineEdits(meant(base), meant(typed), meant(current)));
  const lines = writtenLines(mergeLineEdits(base, typed, current));
  const spelling = meant(lines) === words ? lines : words;
  if (words === meant(current) && isSameWritten(spelling, current)) return null;
  const value = object.type === 'table' ? words : keeper.write(words, object.text ?? '', refills);
  return { type: 'setText', slideId, objectId, value, spelling };
}
