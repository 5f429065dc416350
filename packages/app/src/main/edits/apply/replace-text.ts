/**
 * Words replaced in the places where somebody found them: for a search, a spelling that is mended, an agent's edit.
 *
 * The new words are written over the old ones with the smallest change, so that all others stay the same letters.
 */
import { type OnSlide, PresentationNoChangeError, type SkippedItem } from '@velmora/core/edits/operation-results';
import type { TextReplacementTarget } from '@velmora/core/edits/operations';
import { locationText } from '@velmora/core/messages/format-message';
import { PresentationOperationRefusedError } from '@velmora/core/messages/refused-operation';
import { fileChartTable } from '@velmora/core/objects/charts/cell-numbers';
import { assertTextReplacementTargets, replaceMarkdownText } from '@velmora/core/words/rich-text/text-ranges';
import { normalizePresentationTextValue } from '@velmora/core/words/rich-text/stored-words';
import { prepareWords, type WordsContent } from '../../../shared/document/block-words.ts';
import type { ElementRecord } from '../../../shared/document/element-registry.ts';
import { readTableMarkdown, tracksOf } from '../../../shared/document/tables/table-words.ts';
import { followWords } from '../follow-ups/paragraph-cues.ts';
import { type Applier, idEffects, type OperationRun } from '../operation-run.ts';
import { editedSlide, type SlideEditContext } from '../slide-edit-context.ts';
import { refuseTooLong, stageSpelling } from '../words.ts';

/**
 * Works through the targets in order, staging each change at once, so a later target on the same
 * text must expect the words that an earlier one left. Any throw ends the whole operation; only
 * locked objects are passed over and reported.
 */
export const replaceText: Applier<'replaceText'> = ({ targets }, run) => {
  assertTextReplacementTargets(targets);
  const skipped: SkippedItem[] = [];
  const steps: OnSlide[] = [];
  let isChanged = false;
  for (const target of targets) {
    const { slideId, objectId } = target;
    if (!run.staged.slide(slideId)) {
      throw new RangeError(`Unknown slide "${slideId}" in ${locationText(['replaceText', 'slideId'])}`);
    }
    if (objectId === null) {
      // The call stands before the "or" on purpose: the other way round, one earlier change would
      // be enough to keep the notes from being replaced.
      isChanged = replaceInNotes(run, target) || isChanged;
      continue;
    }
    const view = editedSlide(run, slideId, ['replaceText', 'slideId']);
    const block = replacedBlock(view, objectId);
    // The words are compared before the lock is looked at. Outdated words therefore refuse the
    // operation even on a locked object, and a locked object whose words would stay the same is
    // not reported as skipped.
    const content = replaced(view, block, target);
    if (!content) continue;
    if (view.lockedMessage(objectId)) {
      skipped.push(view.skipped(objectId));
      continue;
    }
    // Must be read before staging, since followWords needs the old words next to the new ones to
    // adjust the steps that follow paragraphs.
    const before = view.staged.markdown(block);
    if (content.schema === 'table') view.staged.stageTable(block, content.table);
    else view.staged.stageWords(block, content);
    // The length is measured on the staged markdown, so what counts is the text as it will be
    // stored and not the words handed in.
    refuseTooLong(view.staged.markdown(block));
    stageSpelling(view.staged, block);
    if (content.schema === 'rich-text') {
      steps.push(...followWords(view, objectId, before).map((id) => ({ slideId, id })));
    }
    isChanged = true;
  }
  // The skipped objects travel with the error, so a caller can still tell that locks were the
  // reason.
  if (!isChanged) throw new PresentationNoChangeError(skipped);
  return { skipped, ids: idEffects({ steps: { created: steps }, animation: { steps } }) };
};

/**
 * Notes are plain markdown on the slide without an object, so neither locks nor steps come into
 * it. Missing notes count as an empty string, and the result tells whether anything was staged.
 */
function replaceInNotes(run: OperationRun, { slideId, before, replacements }: TextReplacementTarget): boolean {
  const { notes = '' } = run.staged.readSlide(slideId).record;
  if (notes !== before) throw textChanged();
  const words = normalizePresentationTextValue(replaceMarkdownText(notes, 'rich-text', replacements));
  if (words === notes) return false;
  refuseTooLong(words);
  run.staged.stageNotes(run.staged.slide(slideId)!, words);
  return true;
}

/**
 * Finds the block whose words may be rewritten, or throws. Hidden words count as changed. Words
 * that exist only in the layout are refused as inherited, since writing them here would alter what
 * belongs to the layout.
 */
function replacedBlock(view: SlideEditContext, objectId: string): ElementRecord {
  if (view.projection.hiddenWords.has(view.storedName(objectId))) throw textChanged();
  const values = { id: objectId, slide: view.slideId };
  const block = view.textEntry(objectId);
  if (!view.staged.isLive(block)) {
    if (view.isInherited(objectId)) {
      throw new PresentationOperationRefusedError({ code: 'edit.inherited-words', values });
    }
    throw new RangeError(`Unknown text "${objectId}"`);
  }
  if (!view.hasOwnWords(objectId)) {
    const code = view.hierarchy.get(objectId) && view.isInherited(objectId) ? 'inherited-words' : 'text-not-owned';
    throw new PresentationOperationRefusedError({ code: `edit.${code}`, values });
  }
  return block;
}

/** Nothing when the words come out the same. */
function replaced(
  view: SlideEditContext,
  block: ElementRecord,
  { objectId, before, replacements }: TextReplacementTarget,
): WordsContent | undefined {
  // Offsets are applied to the staged markdown, whichever of the two spellings the target was
  // matched against.
  const old = view.staged.words(block);
  const markdown = view.staged.markdown(block);
  // A match may also have been found in the spelling of the author, whose words are the same.
  if (before !== markdown && before !== view.record.text[objectId!]) throw textChanged();
  const written = normalizePresentationTextValue(replaceMarkdownText(markdown, old.schema, replacements));
  // A chart keeps its numbers as a table, so the replaced words pass through fileChartTable before
  // they are compared with the old ones.
  const words = view.hierarchy.get(objectId!)?.type === 'chart' ? fileChartTable(written) : written;
  if (words === markdown) return undefined;
  if (old.schema === 'rich-text') return prepareWords(words, 'rich-text');
  // Rows and columns take over the ids of the old tracks at the same index, so that what is stored
  // for a track, such as a minimum row height, stays with it.
  const table = readTableMarkdown(words, (axis, index) => tracksOf(old.table, axis)[index]!.id);
  // When the new words can no longer be read as a table, they are kept as rich text instead of
  // being lost.
  return table ? { schema: 'table', table } : prepareWords(words, 'rich-text');
}

function textChanged(): Error {
  return new PresentationOperationRefusedError({ code: 'edit.text-changed' });
}
