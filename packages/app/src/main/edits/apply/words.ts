/** The words of an object, given as a whole. */
import { PresentationNoChangeError } from '@velmora/core/edits/operation-results';
import { coded } from '@velmora/core/messages/author-message';
import { locationText } from '@velmora/core/messages/format-message';
import { PresentationOperationRefusedError } from '@velmora/core/messages/refused-operation';
import { holdsWords } from '@velmora/core/objects/object-words';
import { presentationTextSchema } from '@velmora/core/objects/object-types';
import type { SlideObject } from '@velmora/core/scene/resolution-types';
import { isPictureFile, isWordFillType } from '@velmora/core/scene/word-objects';
import { requireStableId } from '@velmora/core/values/ids';
import { normalizePresentationTextValue } from '@velmora/core/words/rich-text/stored-words';
import { SPELLING } from '../../../shared/document/read-slide.ts';
import { turnFirstWords } from '../follow-ups/first-words.ts';
import { followWords } from '../follow-ups/paragraph-cues.ts';
import { type Applier, idEffects, type PreparedOperation } from '../operation-run.ts';
import { emptyPlaceholder, fillablePlaceholder, fillWithWords } from '../placeholder-fills.ts';
import { editedSlide, type SlideEditContext } from '../slide-edit-context.ts';
import { wordsMarkdown } from '../staged-words.ts';
import {
  identifiedWords,
  readTableWords,
  readWords,
  refuseTooLong,
  stageObjectWords,
  stageSpelling,
} from '../words.ts';

/**
 * Replaces the whole text of an object. A given fill goes its own way; otherwise the words are
 * read for the type of the object, matched with those that stand, and staged only if they differ.
 * Returns the ids of steps that were created for new paragraphs, if there are any.
 */
export const setText: Applier<'setText'> = ({ slideId, objectId, value, spelling, fill }, run) => {
  const view = editedSlide(run, slideId, ['setText', 'slideId']);
  const object = view.object(objectId, ['setText', 'objectId']);
  if (typeof value !== 'string') throw new TypeError('setText.value must be a string');
  if (spelling !== undefined && typeof spelling !== 'string') throw new TypeError('setText.spelling must be a string');
  if (fill !== undefined) return fillPlaceholder(view, object, value, fill, spelling);
  view.refuseUnwritable(object);

  const { staged } = view;
  const { id, type } = object;
  const content = readWords(value, type);
  const known = view.textEntry(id);
  // An entry can be known without being live; it then counts as no text, and the words that come
  // are first words.
  const block = staged.isLive(known) ? known : undefined;
  const before = block ? staged.markdown(block) : '';
  const isEmptied = !holdsWords(wordsMarkdown(content));
  // Without a text there is nothing to clear.
  if (!block && isEmptied) throw new PresentationNoChangeError();
  // Tables and charts that stand in a fillable placeholder are filled and emptied as a whole. Only
  // new words for a block that is already there go on to the ordinary path below.
  if (fillablePlaceholder(view, id) && presentationTextSchema(type) === 'table') {
    if (isEmptied) {
      emptyPlaceholder(view, id);
      return {};
    }
    if (!block) {
      turnFirstWords(view, object);
      stageSpelling(staged, fillWithWords(view, id, type as 'table' | 'chart', content), spelling);
      return {};
    }
  }

  const target = block ?? view.writableBlock(object);
  // Carries the ids of standing paragraphs over to the new words, which cues depend on.
  const next = identifiedWords(staged.words(target), content, type);
  const isSame = block !== undefined && wordsMarkdown(next) === before;
  if (!isSame) {
    turnFirstWords(view, object);
    stageObjectWords(view, object, target, next);
  }
  // A new spelling of the same words is a change of its own. It is read before and after staging,
  // so that the edit is refused only if both words and spelling stay as they were.
  const spelledBefore = staged.get(target, SPELLING);
  stageSpelling(staged, target, spelling);
  if (isSame && staged.get(target, SPELLING) === spelledBefore) throw new PresentationNoChangeError();
  if (isSame || type === 'table' || type === 'chart') return {};
  // Needs the text as it was before, to tell new paragraphs from those that stood. Created steps
  // are reported twice: as new ids and as part of the animation that changed.
  const steps = followWords(view, id, before).map((step) => ({ slideId: view.slideId, id: step }));
  return steps.length === 0 ? {} : { ids: idEffects({ steps: { created: steps }, animation: { steps } }) };
};

export const setNotes: Applier<'setNotes'> = ({ slideId, value }, { staged }) => {
  requireStableId(slideId, ['setNotes', 'slideId']);
  const slide = staged.slide(slideId);
  if (!slide) throw new RangeError(`Unknown slide "${slideId}" in ${locationText(['setNotes', 'slideId'])}`);
  if (typeof value !== 'string') throw new TypeError('setNotes.value must be a string');
  const words = normalizePresentationTextValue(value);
  // Missing notes count as empty, so clearing notes that aren't there is no change. Both sides are
  // compared in normalized form.
  if (words === (staged.readSlide(slideId).record.notes ?? '')) throw new PresentationNoChangeError();
  refuseTooLong(words);
  staged.stageNotes(slide, words);
  return {};
};

/** Puts a table or a chart where the layout has a place for a picture or for something else. */
function fillPlaceholder(
  view: SlideEditContext,
  object: SlideObject,
  value: string,
  fill: unknown,
  spelling: string | undefined,
): PreparedOperation {
  if (!isWordFillType(fill)) throw new TypeError('setText.fill must be "chart" or "table"');
  const { id } = object;
  const values = { id, slide: view.slideId };
  // Only a placeholder that comes from the layout can be filled; an object of the slide itself is
  // refused, whatever its type.
  if (!view.isInherited(id) || !fillablePlaceholder(view, id)) {
    throw coded(new RangeError(), { code: 'edit.no-text', values });
  }
  view.refuseLocked(object);
  // A picture that was put here already isn't replaced by a table without a word; the edit is
  // refused instead.
  if (isPictureFile(view.overridesOf(id).file)) {
    throw new PresentationOperationRefusedError({ code: 'edit.placeholder-filled', values });
  }
  // The direction is judged as if the object had its new type already, because the placeholder may
  // be held for something without words.
  turnFirstWords(view, { ...object, type: fill } as SlideObject);
  const block = fillWithWords(view, id, fill, readTableWords(value, fill, 'setText.value'));
  stageSpelling(view.staged, block, spelling);
  return {};
}
