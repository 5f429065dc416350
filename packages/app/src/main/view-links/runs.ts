/**
 * Publishing out of the windows: one thing at a time in each. While it works the author may open another presentation there,
 * so each step asks first whether it is still about the one that was meant.
 */
import { join } from 'node:path';
import { rm } from 'node:fs/promises';
import { text } from '@velmora/core/interface/text/current-text';
import { AuthorError } from '@velmora/core/messages/author-message';
import { formatAuthorMessage } from '@velmora/core/messages/format-message';
import type { Page } from '@velmora/shell/desktop-shell';
import type { ViewLinkList, ViewLinksRequest } from '../../shared/contracts/maker-account.ts';
import type { OrganizationPolicy } from '../../shared/contracts/settings.ts';
import type { PublicationProgress, PublicationStatus, ViewLinkRequest } from '../../shared/contracts/view-links.ts';
import type { HiddenWork } from '../capture/hidden-page.ts';
import type { DocumentHost } from '../documents/document-host.ts';
import { confirmIncompleteExport } from '../exports/export-questions.ts';
import { outputLacks } from '../exports/left-out.ts';
import { findMediaTools } from '../media-tools/run-tool.ts';
import { SCREEN } from '../media/shown-pictures.ts';
import { openPresentation } from '../output/open-presentations.ts';
import { type DocumentServices, exportDocumentOf } from '../output/staged-document.ts';
import { pageSignal } from '../requests/page-events.ts';
import type { PresentationRuntime } from '../runtime/presentation-runtime.ts';
import type { WindowRuntimes } from '../runtime/window-runtimes.ts';
import type { ScenePieceCache } from '../scene3d-pieces/piece-cache.ts';
import { checkWebPublication, writeWebPublication } from '../web-publication/write-folder.ts';
import type { AuthorQuestions } from '../windows/author-questions.ts';
import { askWhichLink, confirmDeletion } from './questions.ts';
import { type PublishingAccess, ViewLinkClient } from './service-client.ts';

export interface ViewLinkServices extends HiddenWork, DocumentServices {
  readonly access: PublishingAccess;
  readonly runtimes: Pick<WindowRuntimes, 'sessionOf'>;
  readonly questions: Pick<AuthorQuestions, 'ask'>;
  /**
   * Only publishing asks this. Checking the status and deleting a link still work while the
   * organization has publishing turned off.
   */
  readonly policy: Pick<OrganizationPolicy, 'publishing'>;
  /** Where the player lies. */
  readonly resourcesFolder: string;
  readonly pieces: Pick<ScenePieceCache, 'publish'>;
  /** Gives the open presentation another id than that under which it was published. */
  readonly own: (host: DocumentHost) => Promise<string>;
}

/** 3D layers have so many lines on the web: telephones have to fetch them while they play. */
const WEB_LINES = 720;

/**
 * What a page's entry remembers of its work. `sessionId` keeps a cancel meant for another session
 * from touching it, `action` tells whether newer work may push it aside, and `end` is what that
 * newer work waits for.
 */
interface Run {
  readonly sessionId: string;
  readonly action: ViewLinkRequest['action'];
  readonly cancel: AbortController;
  readonly end: Promise<PublicationStatus | null>;
}

type Progress = (progress: PublicationProgress) => void;

/**
 * Maps each action to the key under `text.viewLink` of the sentence that tells the author the
 * window has moved on to something else meanwhile.
 */
const STALE = { status: 'checkStale', publish: 'publishStale', unpublish: 'deleteStale' } as const;

export class ViewLinkRuns {
  readonly #services: ViewLinkServices;
  readonly #client: ViewLinkClient;
  /**
   * Holds the latest run of each page. A run that was pushed aside is no longer in here, but its
   * successor waits for its end.
   */
  readonly #runs = new Map<Page, Run>();
  /**
   * Calls for the account's list. They are kept only so that `cancelAll` can reach them: they
   * neither block each other nor the runs of a page.
   */
  readonly #lists = new Set<{ readonly cancel: AbortController; readonly end: Promise<unknown> }>();

  constructor(services: ViewLinkServices) {
    this.#services = services;
    this.#client = new ViewLinkClient(services.access);
  }

  /** Null when it was called off. */
  async run(page: Page, request: ViewLinkRequest, progress: Progress): Promise<PublicationStatus | null> {
    const before = this.#runs.get(page);
    // A status check gives way to whatever comes next, while publishing and deleting hold their
    // place until they end or are called off. So a publish that arrives during a check ends the
    // check with null and goes ahead, but a check that arrives during a publish is refused as
    // already running.
    if (before?.action === 'status') before.cancel.abort(canceled());
    if (before && !before.cancel.signal.aborted) throw new AuthorError(text.viewLink.alreadyRunning);
    const cancel = new AbortController();
    const signal = AbortSignal.any([cancel.signal, pageSignal(page)]);
    // The new work starts only after the one before has settled, even if that was called off,
    // because it may still be removing its folder or closing a request. Without an earlier run
    // this resolves at once.
    const end = Promise.resolve(before?.end)
      .catch(() => undefined) // it has told its own failure
      .then(() => this.#act(page, request, signal, progress))
      .catch((error: unknown) => {
        // After an abort every error counts as the calling off itself, whichever step it came
        // from, so the caller gets null and no failure is shown.
        if (signal.aborted) return null;
        throw error;
      });
    const run = { sessionId: request.sessionId, action: request.action, cancel, end };
    // Nothing is awaited between reading the entry above and setting it here, so two calls made in
    // quick succession can't both find the page free.
    this.#runs.set(page, run);
    try {
      return await end;
    } finally {
      // A newer run may have taken the place already. Deleting without this comparison would drop
      // the newer entry, and then a cancel couldn't reach it and a third run could start beside
      // it.
      if (this.#runs.get(page) === run) this.#runs.delete(page);
    }
  }

  cancel(page: Page, sessionId: string): void {
    const run = this.#runs.get(page);
    // A cancel that comes late, when the page is already working for another session, does
    // nothing.
    if (run?.sessionId === sessionId) run.cancel.abort(canceled());
  }

  /** Settles when nothing is left on its way. */
  async cancelAll(): Promise<void> {
    // Runs that were pushed aside needn't be listed: the `end` of their successor settles only
    // after theirs.
    const running = [...this.#runs.values(), ...this.#lists];
    for (const { cancel } of running) cancel.abort(canceled());
    // Waits for all of them even when some fail. Their failures go to whoever started them.
    await Promise.allSettled(running.map(({ end }) => end));
  }

  /** The links of the account, after one was deleted, maybe. Null when it was kept. */
  async list(page: Page, request: ViewLinksRequest): Promise<ViewLinkList | null> {
    const cancel = new AbortController();
    const signal = AbortSignal.any([cancel.signal, pageSignal(page)]);
    const act = async () => {
      if (request.action === 'delete') {
        // A deletion that isn't confirmed ends here, before the service hears anything, and no
        // list is fetched.
        if (!(await confirmDeletion(this.#services.questions, page, signal))) return null;
        await this.#client.unpublish(request, signal);
      }
      // Asked anew after a deletion, so that the list and its version are those the service holds
      // now.
      return this.#client.list(signal);
    };
    // `act` already runs up to its first wait here, and the entry is added in the same turn, so
    // `cancelAll` can't miss it.
    const call = { cancel, end: act() };
    this.#lists.add(call);
    try {
      return await call.end;
    } catch (error) {
      if (signal.aborted) return null;
      throw error;
    } finally {
      this.#lists.delete(call);
    }
  }

  /**
   * Does the work of one run. The runtime is fixed at the start, and after each wait that comes
   * before a decisive step `current` compares it and the presentation's id with what the page
   * shows now. Once an order to delete or publish is with the service, its answer is returned
   * without that comparison, since the change may already have been made there.
   */
  async #act(
    page: Page,
    request: ViewLinkRequest,
    signal: AbortSignal,
    progress: Progress,
  ): Promise<PublicationStatus | null> {
    const { runtimes, questions, policy, own } = this.#services;
    // The run may have been called off while it was waiting for the one before it.
    signal.throwIfAborted();
    const runtime = runtimes.sessionOf(page, request);
    // A status check asks about whatever is open now. The other actions bring the id that the
    // window knew, so they fail as stale when another presentation has been opened since. The
    // variable changes once more below, when the author chooses a new link.
    let presentation = request.action === 'status' ? presentationId(runtime) : request.presentation;
    // Reads `presentation` at the time of each call, so after a change of id it compares with the
    // new one.
    const current = (): void => {
      signal.throwIfAborted();
      const isShown = runtimes.sessionOf(page, request) === runtime && presentationId(runtime) === presentation;
      if (!isShown) throw new AuthorError(text.viewLink[STALE[request.action]]);
    };
    // Waits for a step and then makes sure that its result still concerns the same presentation. A
    // result that comes too late is thrown away.
    const checked = async <Result>(work: Promise<Result>): Promise<Result> => {
      const result = await work;
      current();
      return result;
    };
    current();
    if (request.action === 'status') return checked(this.#client.status(presentation, signal));
    if (request.action === 'unpublish') {
      const isSure = await checked(confirmDeletion(questions, page, signal));
      return isSure ? this.#client.unpublish(request, signal) : null;
    }

    if (!policy.publishing) throw new AuthorError(text.webPublication.turnedOff);
    // The name is taken once, here. Renaming the presentation during the upload doesn't change
    // what is published.
    const { name } = runtime.snapshot.document;
    const { branding } = request;
    // The status is fetched afresh, because the question below depends on which publication exists
    // now and how much room is left. `status` reports a refusal inside its result, so it has to be
    // turned into an error here.
    const status = await checked(this.#client.status(presentation, signal));
    if (status.error !== undefined) throw new AuthorError(status.error);
    if (!status.account) throw new AuthorError(text.viewLink.signInAgain);
    const { publication } = status;
    // Asks only when the link carries another name than the open presentation, as after a copy or
    // a renaming. If another account is signed in than the window meant, nothing is asked:
    // `publish` refuses that case itself.
    if (publication !== null && status.account?.id === request.accountId && publication.name !== name) {
      const { limit, used } = status;
      const capacity = { code: 'publication.capacity', values: { limit } };
      // With a limit of 3 and 3 used, the question gets the sentence about the full account as the
      // reason why a new link isn't possible; with 2 used it gets undefined.
      const fullReason = used >= limit ? formatAuthorMessage(text.authorMessages, capacity) : undefined;
      const link = await checked(askWhichLink(questions, page, publication, fullReason, signal));
      if (!link) return null;
      // The presentation gets its new id before `current` runs again, and the variable must follow
      // it, or the comparison would call the run stale.
      if (link === 'new') presentation = await own(runtime.session.host);
      current();
    }
    // Nothing can be counted yet, so both numbers are zero.
    progress({ phase: 'preparing', done: 0, total: 0 });
    const folder = await this.#services.scratch.temporary('publish-');
    try {
      const manifest = await checked(
        this.#write(page, runtime, { folder: join(folder, 'edition'), branding }, signal, progress),
      );
      if (!manifest) return null;
      // `presentation` stands after the spread request, so that a new id replaces the one the
      // window sent.
      const order = { ...request, presentation, name, folder: join(folder, 'edition'), manifest };
      // The `await` matters: without it the folder would be removed while its files are still
      // being uploaded.
      return await this.#client.publish(order, signal, progress);
    } finally {
      await rm(folder, { recursive: true, force: true });
    }
  }

  /** Nothing when the author won't publish it without the objects that can't be drawn. */
  async #write(
    page: Page,
    runtime: PresentationRuntime,
    { folder, branding }: { readonly folder: string; readonly branding: boolean },
    signal: AbortSignal,
    progress: Progress,
  ) {
    const services = this.#services;
    const presentation = await openPresentation(page, runtime, services, signal);
    const leftOut = await outputLacks(presentation.joined);
    // Asked before the export document is made, so a refusal leaves nothing to clean up. The
    // question doesn't take the signal; the caller looks at it once this method returns.
    if (leftOut.length > 0 && !(await confirmIncompleteExport(services.questions, page, leftOut, 'publish'))) {
      return undefined;
    }
    const document = await exportDocumentOf(
      presentation,
      services,
      { state: 'authored' },
      { across: SCREEN, isSent: true, signal },
    );
    try {
      // Comes before the films, so a document that can't be published fails before the slow work.
      checkWebPublication(document, findMediaTools() !== undefined);
      let isFilming = false;
      const filming = {
        signal,
        progress(done: number, total: number) {
          // Stays true once any report shows unfinished work. A lone report of 3 of 3 is passed
          // over in silence, but after 2 of 3 the closing 3 of 3 is told as well.
          isFilming ||= done < total; // most films are there from the last time
          if (isFilming) progress({ phase: 'rendering', done, total });
        },
      };
      const pieces = await services.pieces.publish(document, filming, WEB_LINES);
      // These `pieces` are the ones just made for this document and replace the cache of the same
      // name from `services`. The `await` keeps the document's files in place until everything is
      // written.
      return await writeWebPublication(document, folder, { ...services, pieces, branding, signal });
    } finally {
      await document.cleanup();
    }
  }
}

/**
 * Read from the host each time and not kept, so that a change of id is seen at once.
 */
const presentationId = ({ session }: PresentationRuntime): string => session.host.core.document.id;
/**
 * Callers don't see this error: `run` and `list` turn it into null.
 */
const canceled = () => new Error('The work on the view link was called off');
