/**
 * Exports that authors ask for in their windows. Each is made from the presentation as it stood when the work began, with
 * copies of its files: whatever is edited meanwhile isn't in it, and waits for nothing.
 */
import { basename, dirname } from 'node:path';
import type { ExportFormat, MovieExportOptions } from '@velmora/core/automation/movie-options';
import { text } from '@velmora/core/interface/text/current-text';
import { AuthorError } from '@velmora/core/messages/author-message';
import type { Page } from '@velmora/shell/desktop-shell';
import {
  type ExportAnswer,
  type ExportProgress,
  exportsContract,
  type ScheduledSlide,
} from '../../shared/contracts/exports.ts';
import { StaticExportRefusedError } from '../output/export-document.ts';
import { pageSignal, tellPage } from '../requests/page-events.ts';
import type { PresentationRuntime } from '../runtime/presentation-runtime.ts';
import type { AuthorQuestions } from '../windows/author-questions.ts';
import { checkExportDestination, exportPlaceQuestion } from './export-destination.ts';
import { confirmAccessibleExport, confirmClippedExport, confirmIncompleteExport } from './export-questions.ts';
import type { ExportServices, WrittenExport } from './export-formats.ts';
import { movieScheduleOf } from './movie/movie-schedule.ts';
import type { HiddenWordsCheck } from './png-folder.ts';
import { type FinishedExport, type WindowExportOrder, writeExport } from './write-export.ts';

export interface WindowExportServices extends ExportServices {
  readonly questions: Pick<AuthorQuestions, 'ask' | 'saveDialog'>;
  readonly reveal: (path: string) => Promise<void>;
}

/**
 * What it takes to stop an export and to wait until it has ended. The end may also be a rejection.
 */
interface RunningExport {
  readonly format: ExportFormat;
  readonly cancel: AbortController;
  readonly end: Promise<unknown>;
}

interface RequestedExport {
  readonly format: ExportFormat;
  readonly movie: MovieExportOptions | undefined;
  readonly signal: AbortSignal;
}

export type AskedExport = Omit<WindowExportOrder, 'signal' | 'newFile' | 'isCurrent'> & {
  readonly signal?: AbortSignal | undefined;
};

/**
 * A window runs one export of its author at a time, found by its page. Exports for other programs
 * are kept apart: they don't block the author's, and a window can have several of them.
 */
export class WindowExports {
  readonly #services: WindowExportServices;
  /**
   * An entry stays from the start of the work, questions included, until the export has ended in
   * whatever way.
   */
  readonly #running = new Map<Page, RunningExport>();
  /** Those that other programs asked for. */
  readonly #asked = new Set<Pick<RunningExport, 'cancel' | 'end'>>();
  /** What each window exported last. */
  readonly #written = new WeakMap<Page, string>();

  constructor(services: WindowExportServices) {
    this.#services = services;
  }

  /** @param movie the options of a movie */
  async run(
    page: Page,
    runtime: PresentationRuntime,
    format: ExportFormat,
    movie?: MovieExportOptions,
  ): Promise<ExportAnswer> {
    // Refused before anything is started. A running movie gets a sentence for the author, while
    // the other formats throw a plain error.
    const running = this.#running.get(page);
    if (running?.format === 'movie') throw new AuthorError(text.movie.busy);
    if (running) throw new Error('This window is exporting already');
    const cancel = new AbortController();
    const signal = AbortSignal.any([cancel.signal, pageSignal(page)]);
    // Not awaited yet: the entry has to be in the map before the first question is answered, since
    // a refusal there cancels the export through that entry. Nothing is awaited between the check
    // above and the entry, so a second call can't slip in.
    const end = this.#export(page, runtime, { format, movie, signal });
    this.#running.set(page, { format, cancel, end });
    try {
      const exported = await end;
      // Null means that the author turned back before the writing began. The place of the last
      // export then stays as it was.
      if (exported === null) return { status: 'canceled' };
      const { place, report } = exported;
      this.#written.set(page, place);
      return { status: 'exported', name: basename(place), ...(report && { report }) };
    } catch (error) {
      // Once the signal is aborted, whatever error comes out counts as a cancellation, also one
      // that was thrown because work broke off midway.
      if (signal.aborted) return { status: 'canceled' };
      throw error;
    } finally {
      this.#running.delete(page);
    }
  }

  /** For another program, which chose a new place and has answered all questions. */
  async runAsked(page: Page, runtime: PresentationRuntime, order: AskedExport): Promise<FinishedExport> {
    const cancel = new AbortController();
    const given = order.signal ? [order.signal] : [];
    // Ends with whichever comes first: cancelAll, the signal of the page, or that of the program
    // that asked.
    const signal = AbortSignal.any([cancel.signal, pageSignal(page), ...given]);
    const asked = {
      cancel,
      end: writeExport(this.#services, page, runtime, { ...order, signal, newFile: true, isCurrent: true }),
    };
    this.#asked.add(asked);
    // Unlike in run, an abort reaches the caller as an error. The place isn't remembered either,
    // so reveal and the next proposed folder keep to the author's own exports.
    try {
      return await asked.end;
    } finally {
      this.#asked.delete(asked);
    }
  }

  /** How each slide would play in a movie. */
  async movieSchedule(page: Page, runtime: PresentationRuntime): Promise<readonly ScheduledSlide[]> {
    return movieScheduleOf(page, runtime, this.#services, pageSignal(page));
  }

  cancel(page: Page): void {
    // Does nothing when the window has no export of its own. Those asked for by other programs go
    // on.
    this.#running.get(page)?.cancel.abort(new Error('The export was cancelled'));
  }

  /** Settles when nothing half written is left. */
  async cancelAll(): Promise<void> {
    // Copied into a list first, because exports take themselves out of the map and the set as they
    // end.
    const running = [...this.#running.values(), ...this.#asked];
    for (const { cancel } of running) cancel.abort(new Error('The export was cancelled'));
    // Aborted exports usually reject, and allSettled waits for the others all the same.
    await Promise.allSettled(running.map(({ end }) => end));
  }

  async reveal(page: Page): Promise<void> {
    const path = this.#written.get(page);
    if (path !== undefined) await this.#services.reveal(path);
  }

  /** @returns what was written and where, or null when the author doesn't want it after all */
  async #export(
    page: Page,
    runtime: PresentationRuntime,
    { format, movie, signal }: RequestedExport,
  ): Promise<(WrittenExport & { readonly place: string }) | null> {
    const { questions } = this.#services;
    const { sessionId, root, snapshot } = runtime;
    // Comes before the dialog and before any file is touched.
    refuseUndrawable(runtime);
    // Proposes the folder of the window's last export. Before the first one it is the folder
    // around the presentation: for a root of /talks/spring that is /talks.
    const folder = dirname(this.#written.get(page) ?? root);
    const question = await exportPlaceQuestion(format, folder, snapshot.document.name, movie);
    const chosen = await questions.saveDialog(page, question);
    if (chosen === null) return null;
    // From here on the checked place counts, not the chosen one: it is written to, reported and
    // remembered.
    const place = await checkExportDestination(format, chosen, movie);
    // Takes the snapshot from the runtime once more, not the one from before the dialog, which may
    // have been open for long.
    if (!(await confirmAccessibleExport(questions, page, runtime.snapshot, movie?.slides))) return null;

    const onProgress = (progress: Omit<ExportProgress, 'sessionId'> = {}) =>
      tellPage(page, exportsContract.onExportProgress, { sessionId, ...progress });
    // Tells the page that the work has begun, now that the place is settled, before there is any
    // progress to report.
    onProgress();
    // A no cancels the export through its entry, then the aborted signal throws, and run answers
    // that it was canceled. A yes throws as well if the export was cancelled while the question
    // stood open.
    const goOnIf = async (isWanted: Promise<boolean>) => {
      if (!(await isWanted)) this.cancel(page);
      signal.throwIfAborted();
    };
    // Asks by slides only. A missing list is handed on as it is, so that the question can tell it
    // from an empty one.
    const confirmHiddenWords: HiddenWordsCheck['confirmHiddenWords'] = (hidden) =>
      goOnIf(confirmClippedExport(questions, page, hidden && hidden.map(({ slide }) => slide)));
    const confirmLeftOut: WindowExportOrder['confirmLeftOut'] = (leftOut) =>
      goOnIf(confirmIncompleteExport(questions, page, leftOut));
    const order = { format, place, movie, signal, confirmLeftOut, confirmHiddenWords, onProgress };
    return { ...(await writeExport(this.#services, page, runtime, order)), place };
  }
}

/** Nobody chooses a place for slides that can't be drawn. */
function refuseUndrawable({ snapshot: { render } }: PresentationRuntime): void {
  // Two ways to be refused: nothing was rendered, or the slides are ready but may not be exported
  // as still ones. Any other status passes here.
  if (render.status === 'refused') throw new StaticExportRefusedError(render.issues);
  if (render.status === 'ready' && !render.projection.staticExportAllowed) {
    throw new StaticExportRefusedError(render.projection.issues);
  }
}
