/** Windows that present. */
import type { Page } from '@velmora/shell/desktop-shell';
import type { HandlersOf } from '../../shared/contracts/contract.ts';
import { PRESENT_MODES, type PresentRequest, type presentingContract } from '../../shared/contracts/presenting.ts';
import type { WindowRuntimes } from '../runtime/window-runtimes.ts';
import type { FilmsAhead } from '../show/films-ahead.ts';
import type { ShowController } from '../show/show-controller.ts';
import { requestRecord, requireIdText, sessionRequest } from './argument-checkers.ts';

export interface PresentingServices {
  readonly runtimes: Pick<WindowRuntimes, 'sessionOf'>;
  readonly shows: ShowController;
  readonly films: FilmsAhead;
}

/**
 * Presenting and both film requests look the session up for the asking page first. Cancelling a
 * start goes by the page alone and doesn't depend on finding the session.
 */
export function presentingHandlers({
  runtimes,
  shows,
  films,
}: PresentingServices): HandlersOf<typeof presentingContract, Page> {
  return {
    runtimePresent: {
      validate: [presentRequest],
      // The whole request is passed on as well, because the slide index, mode and `stays` are read
      // from it, not from the session.
      handle: (page, request) => shows.present(page, runtimes.sessionOf(page, request), request),
    },
    runtimeSpaceChanged: {
      validate: [sessionRequest],
      handle: (page, request) => films.changed(page, runtimes.sessionOf(page, request)),
    },
    runtimeRenderAll: {
      validate: [sessionRequest],
      handle: (page, request) => films.renderAll(page, runtimes.sessionOf(page, request)),
    },
    runtimeCancelPresent: { validate: [sessionRequest], handle: (page) => shows.cancelStart(page) },
  };
}

function presentRequest(value: unknown): PresentRequest {
  const { sessionId, slideIndex, mode, stays } = requestRecord(
    value,
    'Presentation present request',
    ['sessionId', 'slideIndex'],
    ['mode', 'stays'],
  );
  // Slides count from 1 here. 0, 1.5, NaN and the string '2' are all refused, since
  // `isSafeInteger` converts nothing.
  if (!Number.isSafeInteger(slideIndex) || (slideIndex as number) < 1) {
    throw new TypeError('Slide index must be a positive integer');
  }
  // `find` gives undefined for a missing mode and for an unknown one; the next line tells them
  // apart and refuses only the unknown.
  const known = PRESENT_MODES.find((each) => each === mode);
  if (mode !== undefined && !known) throw new TypeError('Present mode must be rehearse, fullScreen or window');
  // A missing mode stays absent. `stays` is kept only when it is exactly true; any other value is
  // dropped without an error.
  return {
    sessionId: requireIdText(sessionId, 'Session id'),
    slideIndex: slideIndex as number,
    ...(known && { mode: known }),
    ...(stays === true && { stays }),
  };
}
