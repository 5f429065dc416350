/** What windows ask about pictures that are made from code. */
import { isAuthorError } from '@velmora/core/messages/author-message';
import type { PictureSource } from '@velmora/core/objects/records/property-values';
import type { Page } from '@velmora/shell/desktop-shell';
import type {
  codePicturesContract,
  DrawPictureRequest,
  InsertPictureRequest,
  RenderPicturesRequest,
} from '../../shared/contracts/code-pictures.ts';
import type { HandlersOf } from '../../shared/contracts/contract.ts';
import type { CommandResult } from '../../shared/contracts/runtime-edits.ts';
import { type DrawPicture, placeCodePicture, renderCodePictures } from '../media/code-pictures.ts';
import type { PictureDrawers } from '../media/picture-drawers.ts';
import type { EditingSession, EditOutcome } from '../runtime/editing-session/session.ts';
import type { WindowRuntimes } from '../runtime/window-runtimes.ts';
import { failureSentence } from '../windows/failure-words.ts';
import {
  requestRecord,
  requireFinite,
  requireIdText,
  requireList,
  requireSlideObjectId,
  requireString,
  requireWord,
} from './argument-checkers.ts';
import { pageSignal } from './page-events.ts';
import { answered } from './runtime-edits.ts';

export interface CodePictureServices {
  readonly runtimes: Pick<WindowRuntimes, 'sessionOf'>;
  readonly drawers: PictureDrawers;
}

/**
 * Drafts go straight to `drawers.draft` and answer with a picture or a refusal. Inserting and
 * rendering change the presentation, so both run through `edited`, which gives them a `draw`
 * function bound to the asking page.
 */
export function codePictureHandlers({
  runtimes,
  drawers,
}: CodePictureServices): HandlersOf<typeof codePicturesContract, Page> {
  type Edit = (session: EditingSession, draw: DrawPicture) => Promise<EditOutcome>;
  // The session is looked up before `answered` is entered, so a failing lookup throws directly
  // from here. The work itself runs inside the callback, with the runtime that `answered` hands
  // back.
  const edited = (page: Page, request: { readonly sessionId: string }, edit: Edit) =>
    answered(runtimes.sessionOf(page, request), async (runtime): Promise<CommandResult> => {
      // Checked before anything is drawn, so that no drawing starts for a runtime that has closed
      // in the meantime.
      runtime.assertOpen();
      const { session } = runtime;
      // The window id and the page's signal travel with each drawing of this edit, which ties the
      // drawing to the page that asked for it.
      const options = { window: page.id, signal: pageSignal(page) };
      const outcome = await edit(session, (source) => drawers.draw(session.host, source, options));
      // Read after the edit has been awaited, so the number belongs to the snapshot that stands
      // once the edit is done. Taken earlier, it would describe the state before the edit.
      return { ...outcome, sequence: runtime.snapshot.sequence };
    });
  // Remembers the signals that already have a listener. Without it each draft would add one more
  // listener to the same page. The set is weak, so it keeps no signal alive, and it holds signals
  // instead of pages, so a page with a new signal is followed anew.
  const followed = new WeakSet<AbortSignal>();
  const endWithPage = (page: Page) => {
    const signal = pageSignal(page);
    if (followed.has(signal)) return;
    followed.add(signal);
    signal.addEventListener('abort', () => drawers.end(page.id));
  };
  return {
    drawPicture: {
      validate: [drawRequest],
      handle: async (page, request) => {
        // This lookup stands outside the `try`, so an unknown session fails the call and is not
        // reported as a refused picture.
        const { host } = runtimes.sessionOf(page, request).session;
        endWithPage(page);
        try {
          const drawn = await drawers.draft(page.id, host, request.source);
          return drawn ? { status: 'drawn', ...drawn } : { status: 'refused', message: '' }; // nobody reads it
        } catch (error) {
          // An error meant for the author, such as one about the code being drawn, becomes an
          // ordinary answer with a sentence to show. Other errors are thrown on and fail the call.
          if (isAuthorError(error)) return { status: 'refused', message: failureSentence(error) };
          throw error;
        }
      },
    },
    endPictureDrafts: { handle: (page) => drawers.end(page.id) },
    insertCodePicture: {
      validate: [insertRequest],
      handle: (page, request) => edited(page, request, (session, draw) => placeCodePicture(session, request, draw)),
    },
    renderPictures: {
      validate: [renderRequest],
      handle: (page, request) => edited(page, request, (session, draw) => renderCodePictures(session, request, draw)),
    },
  };
}

// Requests

function pictureSource(value: unknown): PictureSource {
  // Shared by the draw and render requests, and by the insert request through `drawRequest`, so a
  // source obeys the same rule wherever it comes in: one of two types, and code that is a string.
  const { type, code } = requestRecord(value, 'Picture source', ['type', 'code']);
  return {
    type: requireWord(type, ['latex', 'mermaid'], 'Picture source type'),
    code: requireString(code, 'Picture code'),
  };
}

function drawRequest(value: unknown): DrawPictureRequest {
  const record = requestRecord(value, 'Draw picture request', ['sessionId', 'source']);
  return { sessionId: requireIdText(record.sessionId, 'Session id'), source: pictureSource(record.source) };
}

function insertRequest(value: unknown): InsertPictureRequest {
  const label = 'Insert picture request';
  // `center` and `slideId` are taken out first, so `draw` keeps just `sessionId` and `source`, the
  // two keys that `drawRequest` reads. Passing the whole record on would hand it keys it does not
  // name.
  const { center, slideId, ...draw } = requestRecord(value, label, ['sessionId', 'slideId', 'source', 'center']);
  const { x, y } = requestRecord(center, 'Picture center', ['x', 'y']);
  return {
    ...drawRequest(draw),
    slideId: requireSlideObjectId(slideId, 'Slide id'),
    center: { x: requireFinite(x, 'Picture center x'), y: requireFinite(y, 'Picture center y') },
  };
}

function renderRequest(value: unknown): RenderPicturesRequest {
  const needed = ['sessionId', 'slideId', 'objectIds'];
  const record = requestRecord(value, 'Render pictures request', needed, ['source', 'replaces']);
  // `source` and `replaces` appear in the result only if they were sent; a missing one is left out
  // instead of being set to undefined. `objectIds` may be empty here, since its length is not
  // checked.
  return {
    sessionId: requireIdText(record.sessionId, 'Session id'),
    slideId: requireSlideObjectId(record.slideId, 'Slide id'),
    objectIds: requireList(record.objectIds, 'Object ids', (id) => requireSlideObjectId(id, 'Object id')),
    ...(record.source !== undefined && { source: pictureSource(record.source) }),
    ...(record.replaces !== undefined && { replaces: pictureSource(record.replaces) }),
  };
}
