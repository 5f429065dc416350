/** Windows that have words revised or written. */
import type { SelectedWords } from '@velmora/core/ai/text-revision/revisable-texts';
import { REVISION_KINDS, TRANSLATION_LANGUAGES } from '@velmora/core/ai/text-revision/revision-prompt';
import type { Page } from '@velmora/shell/desktop-shell';
import type { HandlersOf } from '../../shared/contracts/contract.ts';
import type { TextRevisionRequest, writingToolsContract } from '../../shared/contracts/writing-tools.ts';
import type { WritingTools } from '../ai/writing-tools.ts';
import type { WindowRuntimes } from '../runtime/window-runtimes.ts';
import {
  requestRecord,
  requireIdText,
  requireList,
  requireSlideObjectId,
  requireString,
  requireWholeNumber,
  requireWord,
  sessionRequest,
} from './argument-checkers.ts';
import { pageSignal } from './page-events.ts';

export interface WritingServices {
  readonly runtimes: Pick<WindowRuntimes, 'sessionOf'>;
  readonly tools: WritingTools;
}

export function writingToolHandlers({
  runtimes,
  tools,
}: WritingServices): HandlersOf<typeof writingToolsContract, Page> {
  // Holds the latest revision of each page, weakly, so that a page that is gone does not stay in
  // memory. Entries are not removed when a revision ends; aborting a finished one changes nothing
  // for it.
  const running = new WeakMap<Page, AbortController>();
  // Does nothing for a page that has not started a revision.
  const stop = (page: Page): void => running.get(page)?.abort(new Error('Nobody waits for the revision any more'));
  return {
    reviseText: {
      validate: [readTextRevisionRequest],
      handle(page, request) {
        // The session is looked up before the old revision is stopped, so a request that fails
        // here leaves the running one alone.
        const { session } = runtimes.sessionOf(page, request);
        stop(page); // a window shows one at a time
        const own = new AbortController();
        // Registered before the work begins, so that `stopRevision` or the next request can reach
        // this revision.
        running.set(page, own);
        // Either signal ends the revision: its own, through `stop`, or that of the page.
        return tools.revise(session.pair, request, AbortSignal.any([own.signal, pageSignal(page)]));
      },
    },
    stopRevision: { handle: stop },
    draftNotes: {
      validate: [slideRequest],
      handle: async (page, request) => {
        const { session } = runtimes.sessionOf(page, request);
        // Listens to the signal of the page only. `stopRevision` does not touch it, nor does a new
        // revision.
        return { notes: await tools.draftNotes(session.pair, request.slideId, pageSignal(page)) };
      },
    },
    proofreadPresentation: {
      validate: [sessionRequest],
      handle: (page, request) => tools.proofread(runtimes.sessionOf(page, request).session.pair, pageSignal(page)),
    },
  };
}

/**
 * The session id is what finds the runtime, while the slide id goes on to the tool.
 */
function slideRequest(value: unknown) {
  const { sessionId, slideId } = requestRecord(value, 'Notes request', ['sessionId', 'slideId']);
  return { sessionId: requireIdText(sessionId, 'Session id'), slideId: requireSlideObjectId(slideId, 'Slide id') };
}

/**
 * The five fields come in two groups: four that must be sent and two, `language` and `words`, that
 * may be missing. `objectId` belongs to the first group but may be null, so a page says openly
 * that it means no single object. Missing optional fields are left out of the result instead of
 * being set to undefined.
 */
function readTextRevisionRequest(value: unknown): TextRevisionRequest {
  const keys = ['sessionId', 'slideId', 'objectId', 'kind'];
  const record = requestRecord(value, 'Text revision request', keys, ['language', 'words']);
  const kind = requireWord(record.kind, REVISION_KINDS, 'Text revision kind');
  const { objectId, language, words } = record;
  // Only a translation must name its language. With another kind, a language that is sent anyway
  // is still checked and passed on.
  if (kind === 'translate' && language === undefined) throw new TypeError('Translation needs a language');
  return {
    sessionId: requireIdText(record.sessionId, 'Session id'),
    slideId: requireSlideObjectId(record.slideId, 'Slide id'),
    objectId: objectId === null ? null : requireSlideObjectId(objectId, 'Object id'),
    kind,
    ...(language !== undefined && { language: requireWord(language, TRANSLATION_LANGUAGES, 'Translation language') }),
    ...(words !== undefined && { words: selectedWords(words) }),
  };
}

function selectedWords(value: unknown): SelectedWords {
  const { markdown, ranges } = requestRecord(value, 'Selected words', ['markdown', 'ranges']);
  const read = requireList(ranges, 'Selected words', (each) => {
    const { block, start, end } = requestRecord(each, 'Selected words', ['block', 'start', 'end']);
    return {
      block: requireWholeNumber(block, 'Block'),
      start: requireWholeNumber(start, 'Start'),
      end: requireWholeNumber(end, 'End'),
    };
  });
  // Each range must hold at least one place, and the block numbers must rise strictly, so a block
  // has at most one range. Block 0 from 2 to 5 followed by block 1 from 0 to 3 passes. Block 0
  // from 0 to 2 followed by block 0 from 4 to 6 fails, because 0 is not greater than 0. A range
  // from 3 to 3 fails as well.
  const areRanges = read.every(
    ({ block, start, end }, index) => end > start && (index === 0 || block > read[index - 1]!.block),
  );
  if (!areRanges) throw new TypeError('Selected words must be ranges');
  return { markdown: requireString(markdown, 'Selected words'), ranges: read };
}
