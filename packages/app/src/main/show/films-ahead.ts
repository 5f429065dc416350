/**
 * Has the 3D layers of open presentations filmed while their authors rest, so that shows begin at once. Windows hear which
 * slides still miss a film.
 */
import { isAuthorError } from '@velmora/core/messages/author-message';
import { reportUnexpectedError } from '@velmora/core/messages/caught-errors';
import type { Page } from '@velmora/shell/desktop-shell';
import { presentingContract } from '../../shared/contracts/presenting.ts';
import type { DocumentServices } from '../output/staged-document.ts';
import { pageSignal, tellPage } from '../requests/page-events.ts';
import type { RestGate } from '../rest-gate.ts';
import type { PresentationRuntime } from '../runtime/presentation-runtime.ts';
import type { FilmingAhead, ScenePieceCache } from '../scene3d-pieces/piece-cache.ts';
import type { AppSettingsStore } from '../stores/app-settings.ts';
import { showDocumentOf } from './show-document.ts';

export interface FilmsAheadServices extends DocumentServices {
  readonly pieces: Pick<ScenePieceCache, 'filmAhead'>;
  readonly restGate: Pick<RestGate, 'until' | 'waitToStart'>;
  readonly appSettings: Pick<AppSettingsStore, 'load'>;
}

interface Filming {
  isCurrent: boolean;
  /** To open a presentation or to change it is to be busy with it, too. */
  changedAt: number;
  /** Aborted when the author wants the films now. */
  readonly hurry: AbortController;
  readonly done: Promise<void>;
}

export class FilmsAhead {
  readonly #services: FilmsAheadServices;
  readonly #filming = new Map<PresentationRuntime, Filming>();

  constructor(services: FilmsAheadServices) {
    this.#services = services;
  }

  /** The presentation stands in space, and is another one than before. */
  changed(page: Page, runtime: PresentationRuntime): void {
    this.#film(page, runtime).done.catch((error: unknown) => {
      // What is wrong with a slide its author reads there, and at the latest when it is presented.
      if (!isAuthorError(error) && !pageSignal(page).aborted) reportUnexpectedError(error);
    });
  }

  /** Settles when all films are there. Its author goes on working. */
  async renderAll(page: Page, runtime: PresentationRuntime): Promise<void> {
    const filming = this.#film(page, runtime);
    filming.hurry.abort();
    await filming.done;
  }

  #film(page: Page, runtime: PresentationRuntime): Filming {
    const known = this.#filming.get(runtime);
    if (known) {
      known.isCurrent = false;
      known.changedAt = performance.now();
      return known;
    }
    const hurry = new AbortController();
    const begun = Promise.resolve().then(async () => {
      try {
        do {
          filming.isCurrent = true;
          await this.#pass(page, runtime, filming);
        } while (!filming.isCurrent);
      } finally {
        this.#filming.delete(runtime);
      }
    });
    const filming: Filming = { isCurrent: false, changedAt: performance.now(), hurry, done: begun };
    this.#filming.set(runtime, filming);
    return filming;
  }

  async #pass(page: Page, runtime: PresentationRuntime, filming: Filming): Promise<void> {
    const signal = pageSignal(page);
    const rested = this.#rested(filming);
    await rested(signal);
    filming.isCurrent = true;
    const document = await showDocumentOf(page, runtime, this.#services, { progress: () => undefined }, signal);
    const { sessionId } = runtime;
    try {
      await this.#services.pieces.filmAhead(document, {
        signal,
        rested,
        isCurrent: () => filming.isCurrent,
        tell: (slideIds) => tellPage(page, presentingContract.onUnrendered3d, { sessionId, slideIds }),
      });
    } finally {
      await document.cleanup();
    }
  }

  #rested(filming: Filming): FilmingAhead['rested'] {
    const { restGate, appSettings } = this.#services;
    const hurry = filming.hurry.signal;
    return async (signal) => {
      const rest = (await appSettings.load()).rendering3d.startAfter * 1000;
      if (hurry.aborted) return;
      const left = () => {
        const wait = restGate.waitToStart(rest);
        return wait === null ? null : Math.max(wait, filming.changedAt + rest - performance.now());
      };
      await restGate.until(left, AbortSignal.any([signal, hurry])).catch(() => signal.throwIfAborted());
    };
  }
}
