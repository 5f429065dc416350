/** How windows open, follow, save and close their presentation. */
import { asRecord } from '@velmora/core/base/data/plain-data';
import type { ObjectInput } from '@velmora/core/edits/operations';
import { readSelection } from '@velmora/core/edits/selection';
import type { Page } from '@velmora/shell/desktop-shell';
import type { TextNeed } from '@velmora/core/scene/resolution-types';
import type { HandlersOf } from '../../shared/contracts/contract.ts';
import { isFraction, type SlidePointer } from '../../shared/contracts/presence.ts';
import type {
  CloseRequest,
  PointerSample,
  SaveAnswer,
  SelectRequest,
  runtimeContract,
  HeldWords,
  HeldWordsRequest,
  TableRowsRequest,
  TextSizesReport,
} from '../../shared/contracts/runtime.ts';
import type { WindowRuntimes } from '../runtime/window-runtimes.ts';
import { failureSentence } from '../windows/failure-words.ts';
import {
  requestRecord,
  requireFlag,
  requireIdText,
  requireList,
  requireSlideObjectId,
  sessionRequest,
} from './argument-checkers.ts';
import { finiteSize } from './runtime-edits.ts';

export interface RuntimeRequestServices {
  readonly runtimes: WindowRuntimes;
  /** Why the window shows no presentation, for whoever asks it again. */
  readonly openRefused: (page: Page, root: string, error: unknown) => void;
  /** The window shows no presentation any more. */
  readonly closed: (page: Page) => void;
}

/**
 * Every handler but opening and the pointer finds its runtime by page and session id, or hands
 * both on. Those that answer with a sequence read it after the work, so that it tells where the
 * runtime stands by then.
 */
export function runtimeHandlers({
  runtimes,
  openRefused,
  closed,
}: RuntimeRequestServices): HandlersOf<typeof runtimeContract, Page> {
  return {
    runtimeOpen: {
      validate: [openRequest],
      handle: async (page, { root }) => {
        try {
          return await runtimes.open(page, root);
        } catch (error) {
          // The failure is noted for later questions and then thrown again, so the request that
          // asked still fails.
          openRefused(page, root, error);
          throw error;
        }
      },
    },
    runtimeClose: {
      validate: [closeRequest],
      handle: async (page, request) => {
        // Fetched before closing, both to check the session id and because a blocked answer reads
        // the sequence from it afterwards.
        const runtime = runtimes.sessionOf(page, request);
        const answer = await runtimes.close(page.id, request);
        if (answer.status === 'blocked') {
          const { code, message } = answer.blocking;
          return { status: 'blocked', code, message, sequence: runtime.snapshot.sequence };
        }
        // The window can go away while closing is awaited, and is then not reported. A blocked
        // close has already returned above, so `closed` isn't called for a presentation that
        // remains open.
        if (!page.isDestroyed) closed(page);
        return answer;
      },
    },
    runtimeSave: {
      validate: [sessionRequest],
      handle: async (page, request): Promise<SaveAnswer> => {
        const runtime = runtimes.sessionOf(page, request);
        const saved = await runtime.save();
        // Taken after the save, so it includes edits that came in while it was being written.
        const { sequence } = runtime.snapshot;
        if (saved.status === 'error') return { status: 'error', message: saved.message, sequence };
        // Errors and deferrals are answered in forms of their own; any other result goes out
        // whole, with the sequence added.
        if (saved.status !== 'deferred') return { ...saved, sequence };
        // Asked of the snapshot after the save, since the deferred result alone isn't used to tell
        // a stalled save from one that only waits. `stalled` is absent unless it is true.
        const isStalled = runtime.snapshot.document.persistence.status === 'stalled';
        return { status: 'deferred', message: saved.message, sequence, ...(isStalled && { stalled: true }) };
      },
    },
    runtimeSelect: {
      validate: [selectRequest],
      handle: (page, { selection, ...request }) => {
        const runtime = runtimes.sessionOf(page, request);
        // Only the selecting is guarded: a selection that can't be made is an answer, while an
        // error from `sessionOf` fails the request.
        try {
          runtime.edited.select(selection);
          return { status: 'selected', sequence: runtime.snapshot.sequence };
        } catch (error) {
          return { status: 'refused', message: failureSentence(error), sequence: runtime.snapshot.sequence };
        }
      },
    },
    runtimeDocumentState: {
      validate: [sessionRequest],
      handle: (page, request) => runtimes.sessionOf(page, request).edited.documentState,
    },
    runtimeRepublish: {
      validate: [sessionRequest],
      handle: (page, request) => runtimes.republish(page, request),
    },
    runtimePublishTyping: {
      validate: [sessionRequest],
      handle: (page, request) => {
        const runtime = runtimes.sessionOf(page, request);
        // Comes before the sequence is read, so the answer counts the typing it has just shown.
        runtime.edited.showTyping();
        return { sequence: runtime.snapshot.sequence };
      },
    },
    runtimeTextSizes: {
      validate: [textSizesReport],
      handle: (page, { measures, ...request }) => runtimes.sessionOf(page, request).takeTextSizes(measures),
    },
    runtimeTableRows: {
      validate: [tableRowsRequest],
      handle: (page, { slideId, table, ...request }) => runtimes.sessionOf(page, request).tableRows(slideId, table),
    },
    runtimeHoldWords: {
      validate: [heldWordsRequest],
      handle: (page, { words, ...request }) => runtimes.sessionOf(page, request).holdWords(words),
    },
    runtimePointer: {
      validate: [pointerSample],
      handle: (page, { pointer, sessionId }) => {
        const runtime = runtimes.runtimeIn(page.id); // a sample may come after its presentation has closed
        // Other handlers use `sessionOf`; here a late sample is dropped without an error.
        // Comparing the ids also keeps a sample of the previous presentation from moving the
        // pointer in the next one.
        if (runtime?.sessionId === sessionId) runtime.session.host.window.presence.point(pointer);
      },
    },
  };
}

/**
 * The only request here without a session id, as opening is what gives the window its session.
 */
function openRequest(value: unknown): { readonly root: string } {
  const { root } = requestRecord(value, 'Open request', ['root']);
  return { root: requireIdText(root, 'Presentation folder') };
}

function closeRequest(value: unknown): CloseRequest {
  const { sessionId, discard } = requestRecord(value, 'Close request', ['sessionId'], ['discard']);
  // `discard: false` is kept as given, and the field is absent only when the window didn't send
  // it.
  return {
    sessionId: requireIdText(sessionId, 'Session id'),
    ...(discard !== undefined && { discard: requireFlag(discard, 'Discard') }),
  };
}

function selectRequest(value: unknown): SelectRequest {
  const label = 'Presentation selection request';
  const { sessionId, selection } = requestRecord(value, label, ['sessionId', 'selection']);
  // A selection that `readSelection` rejects fails the request during validation; one that is well
  // formed but can't be applied is answered as refused by the handler.
  return { sessionId: requireIdText(sessionId, 'Session id'), selection: readSelection(selection) };
}

function textSizesReport(value: unknown): TextSizesReport {
  const { sessionId, measures } = requestRecord(value, 'Text sizes report', ['sessionId', 'measures']);
  return {
    sessionId: requireIdText(sessionId, 'Session id'),
    measures: requireList(measures, 'Text measures', (each) => {
      const { signature, measure } = requestRecord(each, 'Text measure', ['signature', 'measure']);
      return { signature: requireIdText(signature, 'Measure signature'), measure: textNeed(measure) };
    }),
  };
}

function tableRowsRequest(value: unknown): TableRowsRequest {
  const { sessionId, slideId, table } = requestRecord(value, 'Table rows request', ['sessionId', 'slideId', 'table']);
  const { type, text } = asRecord(table, 'Table');
  // Empty words still pass, since only the type of `text` is asked for.
  if (type !== 'table' || typeof text !== 'string') throw new TypeError('Table must be one with words');
  return {
    sessionId: requireIdText(sessionId, 'Session id'),
    slideId: requireSlideObjectId(slideId, 'Slide id'),
    table: table as ObjectInput,
  };
}

function heldWordsRequest(value: unknown): HeldWordsRequest {
  const { sessionId, words } = requestRecord(value, 'Held words request', ['sessionId', 'words']);
  // null is a value of its own here: it skips `heldWords` and reaches `holdWords` as null.
  return { sessionId: requireIdText(sessionId, 'Session id'), words: words === null ? null : heldWords(words) };
}

function heldWords(value: unknown): HeldWords {
  const { slideId, objectId, size } = requestRecord(value, 'Held words', ['slideId', 'objectId', 'size']);
  return {
    slideId: requireSlideObjectId(slideId, 'Slide id'),
    objectId: requireSlideObjectId(objectId, 'Object id'),
    size: textNeed(size),
  };
}

/**
 * An array is a table's measure, one size for each row, such as `[24, 40]`, and mustn't be empty.
 * Anything else needs both width and height, while the sizes sent along with an operation may give
 * just one.
 */
function textNeed(value: unknown): TextNeed {
  if (Array.isArray(value)) {
    if (value.length === 0) throw new TypeError('A table’s measure names its rows');
    return value.map(finiteSize);
  }
  const { width, height } = requestRecord(value, 'Text size', ['width', 'height']);
  return { width: finiteSize(width), height: finiteSize(height) };
}

/**
 * A null pointer is passed on as null, so that a window can report having none.
 */
export function pointerSample(value: unknown): PointerSample {
  const { sessionId, pointer } = requestRecord(value, 'Pointer sample', ['sessionId', 'pointer']);
  return {
    sessionId: requireIdText(sessionId, 'Session id'),
    pointer: pointer === null ? null : slidePointer(pointer),
  };
}

function slidePointer(value: unknown): SlidePointer {
  const { slide, x, y } = requestRecord(value, 'Pointer', ['slide', 'x', 'y']);
  // Positions are relative to the slide, not in pixels: x 0.5 and y 0.5 is its middle at whatever
  // size it is shown.
  if (!isFraction(x) || !isFraction(y)) throw new TypeError('Pointer must be at fractions of the slide from 0 to 1');
  return { slide: requireSlideObjectId(slide, 'Pointer slide id'), x, y };
}
