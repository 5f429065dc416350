/**
 * Exports that authors ask for in their windows. Each is made from the presentation as it stood when the work began, with
 * copies of its files: whatever is edited meanwhile isn't in it, and waits for nothing.
 */
import { basename, dirname } from 'node:path';
import type { Page } from '@velmora/shell/desktop-shell';
import {
  type ExportAnswer,
  type ExportFormat,
  type ExportProgress,
  exportsContract,
} from '../../shared/contracts/exports.ts';
import type { HiddenWork } from '../capture/hidden-page.ts';
import { StaticExportRefusedError } from '../output/export-document.ts';
import { SharedOutputs } from '../output/shared-outputs.ts';
import { type DocumentServices, exportDocumentOf } from '../output/staged-document.ts';
import { pageSignal, tellPage } from '../requests/page-events.ts';
import type { PresentationRuntime } from '../runtime/presentation-runtime.ts';
import type { AuthorQuestions } from '../windows/author-questions.ts';
import { checkExportDestination, exportPlaceQuestion } from './export-destination.ts';
import { confirmAccessibleExport, confirmClippedExport } from './export-questions.ts';
import { writePdfExport } from './pdf.ts';
import { writePngExport } from './png-folder.ts';

export interface WindowExportServices extends HiddenWork, DocumentServices {
  readonly questions: Pick<AuthorQuestions, 'ask' | 'saveDialog'>;
  readonly reveal: (path: string) => Promise<void>;
}

interface RunningExport {
  readonly cancel: AbortController;
  readonly end: Promise<unknown>;
}

export class WindowExports {
  readonly #services: WindowExportServices;
  readonly #running = new Map<Page, RunningExport>();
  readonly #shared = new WeakMap<PresentationRuntime, SharedOutputs>();
  /** What each window exported last. */
  readonly #written = new WeakMap<Page, string>();

  constructor(services: WindowExportServices) {
    this.#services = services;
  }

  async run(page: Page, runtime: PresentationRuntime, format: ExportFormat): Promise<ExportAnswer> {
    if (this.#running.has(page)) throw new Error('This window is exporting already');
    const cancel = new AbortController();
    const signal = AbortSignal.any([cancel.signal, pageSignal(page)]);
    const end = this.#export(page, runtime, format, signal);
    this.#running.set(page, { cancel, end });
    try {
      const path = await end;
      if (path === null) return { status: 'canceled' };
      this.#written.set(page, path);
      return { status: 'exported', name: basename(path) };
    } catch (error) {
      if (signal.aborted) return { status: 'canceled' };
      throw error;
    } finally {
      this.#running.delete(page);
    }
  }

  cancel(page: Page): void {
    this.#running.get(page)?.cancel.abort(new Error('The export was cancelled'));
  }

  /** Settles when nothing half written is left. */
  async cancelAll(): Promise<void> {
    const running = [...this.#running];
    for (const [page] of running) this.cancel(page);
    await Promise.allSettled(running.map(([, { end }]) => end));
  }

  async reveal(page: Page): Promise<void> {
    const path = this.#written.get(page);
    if (path !== undefined) await this.#services.reveal(path);
  }

  /** @returns what was written, or null when the author doesn't want it after all */
  async #export(
    page: Page,
    runtime: PresentationRuntime,
    format: ExportFormat,
    signal: AbortSignal,
  ): Promise<string | null> {
    const { questions } = this.#services;
    const { sessionId, root, snapshot } = runtime;
    refuseUndrawable(runtime);
    const folder = dirname(this.#written.get(page) ?? root);
    const chosen = await questions.saveDialog(page, await exportPlaceQuestion(format, folder, snapshot.document.name));
    if (chosen === null) return null;
    const place = await checkExportDestination(format, chosen);
    if (!(await confirmAccessibleExport(questions, page, runtime.snapshot))) return null;

    const tell = (progress: Omit<ExportProgress, 'sessionId'> = {}) =>
      tellPage(page, exportsContract.onExportProgress, { sessionId, ...progress });
    tell();
    const confirmHiddenWords = async (slides: readonly number[]) => {
      if (!(await confirmClippedExport(questions, page, slides))) this.cancel(page);
      signal.throwIfAborted();
    };
    const joined = await runtime.joinForOutput(signal);
    const { textSizes } = runtime;
    const shared = this.#sharedBy(page, runtime);
    const presentation = { joined, root, presentationName: snapshot.document.name, textSizes, shared };
    const document = await exportDocumentOf(presentation, this.#services, {}, signal);
    if (format === 'pdf') {
      await writePdfExport(this.#services, document, place, { signal, confirmHiddenWords });
    } else {
      const onSlide = (done: number, total: number) => tell({ slides: { done, total } });
      await writePngExport(this.#services, document, { outputDirectory: place, signal, confirmHiddenWords, onSlide });
    }
    return place;
  }

  /** A presentation that is exported again keeps what took long the first time. */
  #sharedBy(page: Page, runtime: PresentationRuntime): SharedOutputs {
    let shared = this.#shared.get(runtime);
    if (!shared) {
      const made = (shared = new SharedOutputs(this.#services));
      this.#shared.set(runtime, made);
      pageSignal(page).addEventListener('abort', () => void made.close(), { once: true });
    }
    return shared;
  }
}

/** Nobody chooses a place for slides that can't be drawn. */
function refuseUndrawable({ snapshot: { render } }: PresentationRuntime): void {
  if (render.status === 'refused') throw new StaticExportRefusedError(render.issues);
  if (render.status === 'ready' && !render.projection.staticExportAllowed) {
    throw new StaticExportRefusedError(render.projection.issues);
  }
}
