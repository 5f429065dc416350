/** Copies of slides and objects, as windows ask for them. */
import { refuseNewerObjects } from '@velmora/core/edits/newer-content';
import { text } from '@velmora/core/interface/text/current-text';
import type { Page } from '@velmora/shell/desktop-shell';
import type { HandlersOf } from '../../shared/contracts/contract.ts';
import type {
  copiesContract,
  CopySlidesRequest,
  ObjectCopiesRequest,
  PasteSlidesRequest,
} from '../../shared/contracts/copies.ts';
import type { ReadablePresentations } from '../media/pasted-files.ts';
import type { PresentationRuntime } from '../runtime/presentation-runtime.ts';
import type { WindowRuntimes } from '../runtime/window-runtimes.ts';
import type { AuthorQuestions } from '../windows/author-questions.ts';
import { pasteSlides } from '../slide-copies/paste-slides.ts';
import { type CopiedPresentation, slidesForCopy } from '../slide-copies/slide-clipboard.ts';
import { requestRecord, requireIdText, requireList, requireSlideObjectId, stableIdAt } from './argument-checkers.ts';

export interface CopyServices {
  readonly runtimes: Pick<WindowRuntimes, 'sessionOf'>;
  readonly readable: ReadablePresentations;
  readonly questions: Pick<AuthorQuestions, 'ask'>;
}

/**
 * Copying reads the presentation that `shownIn` picks, which may be an older version on display,
 * while pasting works on the runtime itself. Each handler resolves its session from the page and
 * the request before it does anything else.
 */
export function copyHandlers({ runtimes, readable, questions }: CopyServices): HandlersOf<typeof copiesContract, Page> {
  return {
    copySlides: {
      validate: [copySlidesRequest],
      handle: (page, request) =>
        slidesForCopy(shownIn(runtimes.sessionOf(page, request)), request.slideIds, request.withSections),
    },
    objectCopies: {
      validate: [objectCopiesRequest],
      // Answers with no value: the call succeeds if `refuseNewerObjects` lets the objects pass and
      // fails if it throws. Taking `slideId` and `objectIds` out leaves the session id for the
      // lookup.
      handle: (page, { slideId, objectIds, ...request }) => {
        const { core, theme } = shownIn(runtimes.sessionOf(page, request));
        const { format, unread, slides } = core.document;
        const slide = slides.find(({ id }) => id === slideId);
        // An id that matches no slide leaves `slide` undefined. The layout lookup then finds its
        // way without throwing, and the refusal check still runs, with undefined in place of the
        // slide and possibly of the layout's unread content.
        const layout = theme.resolved.layouts.get(slide?.layout ?? '');
        refuseNewerObjects('copy', slideId, objectIds, { format, unread, slide, theme: [layout?.unread] });
      },
    },
    pasteSlides: {
      validate: [pasteSlidesRequest],
      handle: async (page, { clipboard, afterSlideId, ...request }) => {
        const runtime = runtimes.sessionOf(page, request);
        // Handed over as a function, so the author is asked only if `pasteSlides` calls it with
        // the names of layouts.
        const bringsLayouts = (names: readonly string[]) => askForLayouts(questions, page, names);
        const outcome = await pasteSlides(runtime, { clipboard, afterSlideId, readable, bringsLayouts });
        // Read after the paste has been awaited, so the sequence is that of the snapshot after it.
        return { ...outcome, sequence: runtime.snapshot.sequence };
      },
    },
  };
}

/** Copies are taken of what the author sees. */
const shownIn = ({ versions, session }: PresentationRuntime): CopiedPresentation =>
  versions.shown?.presentation ?? session.host;

/** Whether the layouts come along; nothing when the slides shall stay where they are. */
async function askForLayouts(
  questions: CopyServices['questions'],
  page: Page,
  names: readonly string[],
): Promise<boolean | undefined> {
  // The order of the buttons below carries meaning, because the answer comes back as an index: 0
  // keeps the presentation's own layouts, 1 brings the others along, 2 cancels. Moving a button
  // means changing `defaultId`, `cancelId` and the return line as well.
  const { question, detail, useOwn, bring } = text.presentationRuntime.slidePaste;
  const { response } = await questions.ask(page, {
    type: 'question',
    message: question(names),
    detail,
    buttons: [useOwn, bring(names.length), text.dialog.cancel],
    defaultId: 0,
    cancelId: 2,
  });
  // Three outcomes from one index: 0 gives false, 1 gives true and 2 gives undefined. A caller
  // must therefore tell undefined from false, since only undefined stops the paste.
  return response === 2 ? undefined : response === 1;
}

function copySlidesRequest(value: unknown): CopySlidesRequest {
  const record = requestRecord(value, 'Copy slides request', ['sessionId', 'slideIds'], ['withSections']);
  const slideIds = requireList(record.slideIds, 'Copied slide ids', (id) => stableIdAt(id, 'slideIds'));
  // A list without entries passes `requireList`, so it is refused here, before a copy of nothing
  // could be made.
  if (slideIds.length === 0) throw new TypeError('Copy slides request names no slide');
  // Only a literal true asks for sections. A missing value, or another one such as 1 or 'yes',
  // counts as false and is not refused.
  return {
    sessionId: requireIdText(record.sessionId, 'Session id'),
    slideIds,
    withSections: record.withSections === true,
  };
}

function objectCopiesRequest(value: unknown): ObjectCopiesRequest {
  const record = requestRecord(value, 'Object copies request', ['sessionId', 'slideId', 'objectIds']);
  const objectIds = requireList(record.objectIds, 'Copied object ids', (id) => stableIdAt(id, 'objectIds'));
  // As with slides, an empty list is an error of the caller and not a request that trivially
  // succeeds.
  if (objectIds.length === 0) throw new TypeError('Object copies request names no object');
  const slideId = requireSlideObjectId(record.slideId, 'Object copies slide id');
  return { sessionId: requireIdText(record.sessionId, 'Session id'), slideId, objectIds };
}

function pasteSlidesRequest(value: unknown): PasteSlidesRequest {
  const record = requestRecord(value, 'Paste slides request', ['sessionId', 'clipboard'], ['afterSlideId']);
  const { afterSlideId, clipboard } = record;
  // `afterSlideId` is checked only when it was sent and is otherwise absent from the result, so
  // the paste can tell that no place was named.
  return {
    sessionId: requireIdText(record.sessionId, 'Session id'),
    clipboard,
    ...(afterSlideId !== undefined && { afterSlideId: stableIdAt(afterSlideId, 'afterSlideId') }),
  };
}
