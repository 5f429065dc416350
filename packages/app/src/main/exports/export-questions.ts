/** What authors are asked before others get to see their slides. */
import { randomUUID } from 'node:crypto';
import type { MovieExportOptions } from '@velmora/core/automation/movie-options';
import { text } from '@velmora/core/interface/text/current-text';
import type { LeftOut } from '@velmora/core/render/left-out';
import { accessibilityFindings } from '@velmora/core/scene/advice/accessibility-findings';
import type { Page } from '@velmora/shell/desktop-shell';
import type { RuntimeSnapshot } from '../../shared/contracts/runtime-snapshot.ts';
import { windowCommandsContract } from '../../shared/contracts/window-commands.ts';
import { tellPage } from '../requests/page-events.ts';
import type { AuthorQuestions } from '../windows/author-questions.ts';

type Asking = Pick<AuthorQuestions, 'ask'>;

/**
 * @param range the slides that are exported, when not all are
 * @returns whether the export may go on
 */
export async function confirmAccessibleExport(
  questions: Asking,
  page: Page,
  snapshot: Pick<RuntimeSnapshot, 'render' | 'document'>,
  range?: MovieExportOptions['slides'],
): Promise<boolean> {
  const sentences = accessibilitySentences(snapshot, range);
  if (sentences.length === 0) return true;
  const { question: message, detail, confirm, review } = text.export.accessibility;
  const { response } = await questions.ask(page, {
    type: 'warning',
    message,
    detail: detail(sentences),
    buttons: [confirm, review, text.dialog.cancel],
    defaultId: 0,
    cancelId: 2,
  });
  if (response === 1) {
    tellPage(page, windowCommandsContract.onCommand, { command: 'check-accessibility', activationId: randomUUID() });
  }
  return response === 0;
}

function accessibilitySentences(
  { render, document }: Pick<RuntimeSnapshot, 'render' | 'document'>,
  { first, last }: NonNullable<MovieExportOptions['slides']> = { first: 1, last: Infinity },
): string[] {
  if (render.status !== 'ready') return [];
  const findings = accessibilityFindings(render.projection.issues, document.presentation.slides).filter(
    ({ slideNumber }) => slideNumber >= first && slideNumber <= last,
  );
  const { noDescription, hardToRead } = text.export.accessibility;
  const kinds = { 'missing-alt': noDescription, 'low-text-contrast': hardToRead };
  return Object.entries(kinds).flatMap(([kind, sentence]) => {
    const numbers = new Set(findings.flatMap((each) => (each.kind === kind ? [each.slideNumber] : [])));
    return numbers.size > 0 ? [sentence([...numbers])] : [];
  });
}

/**
 * @param slides the numbers of those on which words are partly hidden, or null when nobody could tell
 * @returns whether the export may go on
 */
export async function confirmClippedExport(
  questions: Asking,
  page: Page,
  slides: readonly number[] | null,
): Promise<boolean> {
  if (slides?.length === 0) return true;
  const { question, uncheckedQuestion, unchecked, detail, onSlides, confirm } = text.export.clipped;
  const { response } = await questions.ask(page, {
    type: 'warning',
    message: slides ? question : uncheckedQuestion,
    detail: slides ? detail(onSlides(slides)) : unchecked,
    buttons: [confirm, text.dialog.cancel],
    defaultId: 1,
    cancelId: 1,
  });
  return response === 0;
}

/** What an output can lack against its author's will, with the sentence that tells it and the questions before an export and a publication. */
const OUTCOMES = [
  ['slide', 'undrawable', 'slidesQuestion', 'publishSlidesQuestion'],
  ['object', 'onSlides', 'question', 'publishQuestion'],
  ['numbers', 'misread', 'misreadQuestion', 'publishMisreadQuestion'],
  ['values', 'values', 'valuesQuestion', 'publishValuesQuestion'],
  ['covered', 'covered', 'coveredQuestion', 'publishCoveredQuestion'],
] as const satisfies readonly (readonly [LeftOut['what'], ...string[]])[];

/** @returns whether the export may go on without these */
export async function confirmIncompleteExport(
  questions: Asking,
  page: Page,
  leftOut: readonly LeftOut[],
  purpose: 'export' | 'publish' = 'export',
): Promise<boolean> {
  const words = text.export.incomplete;
  const slidesWith = (what: LeftOut['what']) => [
    ...new Set(leftOut.flatMap((each) => (each.what === what ? [each.slide] : []))),
  ];
  // What is worst comes first, and is asked about.
  const found = OUTCOMES.filter(([what]) => slidesWith(what).length > 0);
  if (found.length === 0) return true;
  const details = found.map(([what, sentence]) => words[sentence](slidesWith(what)));
  const [, , exporting, publishing] = found[0]!;
  const { response } = await questions.ask(page, {
    type: 'warning',
    message: words[purpose === 'export' ? exporting : publishing],
    detail: text.notices.sentences(details),
    buttons: [purpose === 'export' ? words.confirm : text.share.publish.create.label, text.dialog.cancel],
    defaultId: 1,
    cancelId: 1,
  });
  return response === 0;
}
