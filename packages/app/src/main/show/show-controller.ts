/**
 * The shows of all editor windows: each has one at most. A start renders the presentation, chooses displays, opens the pages
 * and begins; until then it can be called off, and leaves nothing behind.
 */
import { text } from '@velmora/core/interface/text/current-text';
import { AuthorError, isAuthorError } from '@velmora/core/messages/author-message';
import { reportUnexpectedError } from '@velmora/core/messages/caught-errors';
import { linkDestination } from '@velmora/core/scene/link-reader';
import type { Bounds, Channels, Display, Page, Serving, Window, Windows } from '@velmora/shell/desktop-shell';
import { WindowClosedError } from '@velmora/shell/window-closed';
import { presentingContract, type PresentMode } from '../../shared/contracts/presenting.ts';
import type { ShowPageSettings } from '../../shared/contracts/show-page.ts';
import type { HostedShow } from '../../shared/show/running-host.ts';
import type { ShowBeginning } from '../../shared/show/running-show.ts';
import { documentFileRoots, type ExportDocument } from '../output/export-document.ts';
import type { DocumentServices } from '../output/staged-document.ts';
import { pageSignal, tellPage } from '../requests/page-events.ts';
import type { RestGate } from '../rest-gate.ts';
import type { PresentationRuntime } from '../runtime/presentation-runtime.ts';
import type { ScenePieceCache, StartedPieces } from '../scene3d-pieces/piece-cache.ts';
import type { AppSettingsStore } from '../stores/app-settings.ts';
import type { AuthorQuestions } from '../windows/author-questions.ts';
import { failureSentence } from '../windows/failure-words.ts';
import { AwaitedFilms } from './awaited-films.ts';
import { presenterBeside, showPlaces } from './displays.ts';
import { ShowRenderingSheet } from './rendering-sheet.ts';
import { type SharedDeck, showDeckOf, showDocumentOf } from './show-document.ts';
import { type SessionOptions, ShowSession } from './show-session.ts';
import { giveSlides, laidSurface, type ShowSurface, windowSurface } from './show-surfaces.ts';
import { webVideoLimitations } from './web-videos.ts';

/**
 * Runs a show from the request of an editor window to its end. A start waits for earlier starts of
 * the same page, prepares the document and its films, plans the surfaces and asks about web
 * videos; only then does it touch a running show. The new session enters the map of shows before
 * its pages open, so that other starts and the closing of all shows can find it. Its callbacks
 * take it out again, clean up its document and tell the editor which slide was last. One abort
 * signal accompanies the start until the show has begun.
 */
export interface ShowServices extends DocumentServices {
  readonly windows: Windows;
  readonly channels: Pick<Channels, 'openPort'>;
  readonly serving: Pick<Serving, 'grant'>;
  readonly questions: Pick<AuthorQuestions, 'ask'>;
  readonly appSettings: Pick<AppSettingsStore, 'load'>;
  readonly restGate: Pick<RestGate, 'showing'>;
  readonly pieces: Pick<ScenePieceCache, 'showStart'>;
  readonly openOutside: (address: string) => Promise<void>;
}

export interface ShowStart {
  /** The number of a slide, counted from 1. */
  readonly slideIndex: number;
  /**
   * Left out, the place comes from the app settings; 'rehearse' starts a rehearsal, and another
   * mode is itself the place.
   */
  readonly mode?: PresentMode | undefined;
  /** A show of the same kind that runs already stays where it is. */
  readonly stays?: boolean | undefined;
}

/**
 * The settled promise never rejects, so a later start or the end of the application can simply
 * wait for it.
 */
interface PendingStart {
  readonly stop: AbortController;
  readonly settled: Promise<unknown>;
}

/** Where and how the slides are shown. */
interface ShowPlan extends Pick<HowToShow, 'rehearsal'> {
  readonly places: readonly Display[];
  /** In the order of the places; more than those when a page lies over the owner's. */
  readonly open: readonly (() => Promise<ShowSurface>)[];
}

/**
 * The order must match the array that the script in #acceptsWebVideos returns.
 */
type PageView = readonly [width: number, height: number, pixelRatio: number, isOnline: boolean];

interface HowToShow {
  readonly rehearsal: boolean;
  readonly inWindow: boolean;
  readonly presenter: boolean;
}

export class ShowController {
  readonly #services: ShowServices;
  readonly #shows = new Map<Window, ShowSession>();
  /**
   * Holds the latest start of each page, which itself waits for the ones before it.
   */
  readonly #starts = new Map<Page, PendingStart>();
  /** They live as long as the application. */
  #lastDisplay: Bounds | undefined;
  /**
   * Taken from the last state of a show that ended, and given to the next one as its beginning.
   */
  #notesSize: number | undefined;

  constructor(services: ShowServices) {
    this.#services = services;
  }

  /**
   * Settles when the show runs, or when it was called off. Starts of one window follow each other.
   *
   * @returns whether the window has a show now
   */
  async present(page: Page, runtime: PresentationRuntime, start: ShowStart): Promise<boolean> {
    const before = this.#starts.get(page)?.settled;
    const wasStarting = before !== undefined;
    const stop = new AbortController();
    // Either the author calls the start off, or the signal of the page ends it.
    const signal = AbortSignal.any([stop.signal, pageSignal(page)]);
    const started = Promise.resolve(before).then(() => this.#start(page, runtime, start, signal, wasStarting));
    const pending = { stop, settled: started.catch(() => undefined) };
    this.#starts.set(page, pending);
    try {
      await started;
    } catch (error) {
      // An error after the abort is only the start being called off, so the caller hears of none.
      if (!signal.aborted) throw error;
    } finally {
      // A later start may have put its own entry here. Removing that one would leave cancelStart
      // nothing to abort.
      if (this.#starts.get(page) === pending) this.#starts.delete(page);
    }
    // Asks the map rather than this start: one that was called off or declined may have left an
    // earlier show running.
    return [...this.#shows.keys()].some((owner) => owner.page === page);
  }

  get isShowing(): boolean {
    return this.#shows.size > 0;
  }

  cancelStart(page: Page): void {
    this.#starts.get(page)?.stop.abort(new Error('The show was called off as it started'));
  }

  /** For the end of the application, whose questions would stand behind a show that comes. */
  async cancelStarts(): Promise<void> {
    for (const page of this.#starts.keys()) this.cancelStart(page);
    // Aborting takes no entry out at once, present does that later, so the map still holds what
    // must be waited for.
    await Promise.allSettled(Array.from(this.#starts.values(), ({ settled }) => settled));
  }

  async closeAll(): Promise<void> {
    // Starts go first, since one that is still under way could add a show after the list below was
    // made.
    await this.cancelStarts();
    await Promise.allSettled(Array.from(this.#shows.values(), (show) => show.close()));
  }

  /** @param wasStarting somebody pressed twice, and may have what he wants by now */
  async #start(
    page: Page,
    runtime: PresentationRuntime,
    start: ShowStart,
    signal: AbortSignal,
    wasStarting: boolean,
  ): Promise<void> {
    // A start called off while it waited for the one before it renders nothing.
    signal.throwIfAborted();
    const owner = this.#services.windows.all().find((window) => window.page === page);
    if (!owner || (wasStarting && this.#shows.has(owner))) return;
    const sheet = new ShowRenderingSheet(page, runtime.sessionId);
    let document: ExportDocument | undefined;
    try {
      document = await showDocumentOf(page, runtime, this.#services, sheet, signal);
      // This place only tells which slide's films are needed first. #play looks again, because a
      // running show may have moved on by then.
      const { slide } = this.#placeIn(document, start, owner);
      const pieces = await this.#filmPieces(document, slide, sheet, signal);
      // Only null ends the start here; undefined means that the show goes on without films.
      if (pieces === null) {
        await document.cleanup();
        return;
      }
      const { cleanup } = document;
      document = {
        ...document,
        // From here on whoever cleans up the document also releases its pieces. The inner call is
        // the cleanup taken out above, not this function again.
        cleanup: async () => {
          pieces?.release();
          await cleanup();
        },
      };
      // The sheet goes before any question or show window comes. The second end below then tells
      // nothing, and serves the starts that failed earlier.
      sheet.end();
      await this.#play(owner, runtime, { document, pieces }, start, signal);
    } catch (error) {
      await document?.cleanup();
      throw error;
    } finally {
      sheet.end();
    }
  }

  /** Whoever corrects a slide doesn't take his audience along to it. */
  #placeIn(
    document: Pick<ExportDocument, 'slides'>,
    { slideIndex, mode, stays }: ShowStart,
    owner: Window,
  ): Pick<ShowBeginning, 'slide' | 'step' | 'stepStartedAt' | 'blankScreen'> {
    // Without a running show of the same kind there is no slide id to look for, and the requested
    // slide counts. The same holds when the slide on show is no longer in the new document: its
    // step and blank screen are then dropped too.
    const running = stays ? this.#shows.get(owner) : undefined;
    const { slideId, ...standing } = (running?.isRehearsal === (mode === 'rehearse') && running?.standing) || {};
    const slide = document.slides.findIndex((each) => each.slideId === slideId);
    return slide < 0 ? { slide: placeOf(slideIndex, document) } : { slide, ...standing };
  }

  /** Null when the author has read why there can be no show. */
  async #filmPieces(
    document: ExportDocument,
    slide: number,
    sheet: ShowRenderingSheet,
    signal: AbortSignal,
  ): Promise<StartedPieces | undefined | null> {
    const progress = (done: number, total: number) => sheet.progress(done, total);
    try {
      return await this.#services.pieces.showStart(document, slide, { signal, progress });
    } catch (error) {
      // An abort must pass through, or it would be reported as a failure and the start would go
      // on.
      signal.throwIfAborted();
      if (isAuthorError(error)) {
        // Failing also marks the sheet as not told, so the end in #start doesn't take the sentence
        // away again.
        sheet.fail(failureSentence(error));
        return null;
      }
      reportUnexpectedError(error); // its pages draw stills
      return undefined;
    }
  }

  /**
   * Settings, plan, question and deck come first, so a start that is refused or fails there leaves
   * the running show as it was. After that the old session leaves the map, the new one enters it,
   * opens its pages and begins.
   */
  async #play(
    owner: Window,
    { sessionId, fileKey }: PresentationRuntime,
    { document, pieces }: { readonly document: ExportDocument; readonly pieces: StartedPieces | undefined },
    start: ShowStart,
    signal: AbortSignal,
  ): Promise<void> {
    const { selfPlaying, presentationName } = document;
    if (document.slides.length === 0) throw new AuthorError(text.presentationRuntime.present.noVisibleSlides);
    const how = await this.#howToShow(start.mode);
    const plan = await this.#planOf(owner, presentationName, document, how);
    // A rehearsal is never asked about web videos. Declining is no error: the document is cleaned
    // up and a show that runs stays.
    if (!how.rehearsal && !(await this.#acceptsWebVideos(owner.page, document, plan, signal))) {
      await document.cleanup();
      return;
    }
    const [deck, reducedMotion] = await Promise.all([
      showDeckOf(document, fileKey, signal, pieces),
      owner.page.runScript(`matchMedia('(prefers-reduced-motion: reduce)').matches`),
    ]);
    // The last point at which a called-off start leaves the old show untouched.
    signal.throwIfAborted();
    // A display shows one show, and a window has one: the one that began last.
    const replaced = this.#shows.get(owner);
    // Read anew, as the audience may have gone on during the preparation. The start of the step is
    // taken out because it may only be passed on without films.
    const { stepStartedAt, ...place } = this.#placeIn(document, start, owner);
    const timerStartedAt = how.rehearsal ? undefined : replaced?.talkStartedAt; // who corrects a slide goes on talking
    // Out of the map, the old session counts as replaced: #clear passes it over, and its end
    // neither tells the editor a slide nor takes the focus.
    this.#shows.delete(owner);
    const isBehind = plan.places.length > 0; // its audience sees it until the new one lies over it
    // A show in the owner's window has no places, so the old one must close first. Otherwise only
    // shows of other windows on the chosen displays close now.
    await Promise.all([!isBehind && replaced?.close(), this.#clear(plan.places)]);

    const films = pieces && new AwaitedFilms(pieces, { schedule: deck.schedule, isRehearsal: how.rehearsal });
    const session = this.#newSession(
      owner,
      sessionId,
      document,
      { isRehearsal: how.rehearsal, films },
      {
        slides: deck.schedule,
        reducedMotion: reducedMotion === true,
        selfPlaying,
        beginning: {
          ...place,
          ...(!pieces && stepStartedAt !== undefined && { stepStartedAt }), // films begin with a step, or after it
          notesVisible: plan.open.length > 1 || how.rehearsal,
          ...(timerStartedAt !== undefined && { timerStartedAt }),
          ...(this.#notesSize !== undefined && { notesSize: this.#notesSize }),
        },
      },
    );
    this.#shows.set(owner, session);
    // Closing makes the session refuse further surfaces, which ends the opening below with an
    // error that the catch recognises.
    const callOff = () => void session.close();
    signal.addEventListener('abort', callOff, { once: true });
    try {
      // The pages need the folder of the films as well as those of the document, and are granted
      // them by key.
      const roots = [...documentFileRoots(document), ...(pieces ? [pieces.fileRoot] : [])];
      const keys = roots.map(({ key }) => key);
      await this.#openPages(session, plan, how, deck, keys);
      if (plan.places.length > 0) {
        await session.stayOn(plan.places);
        await this.#clear(plan.places, session); // another one may have begun meanwhile
      }
      this.#services.restGate.showing(true);
      await session.begin();
      // Nobody waits for the remaining films: the show runs while they arrive, and the current
      // slide is asked for afresh through the second callback. A failure is therefore reported
      // here.
      void pieces
        ?.goOn(
          (news) => session.takePieces([news]),
          () => session.slide,
        )
        .catch(reportUnexpectedError);
    } catch (error) {
      // Must be read before the close below, after which isClosing is true for every error and a
      // real failure would be swallowed.
      const wasClosing = session.isClosing || error instanceof WindowClosedError;
      await session.close();
      if (!wasClosing) throw error; // else somebody ended it as it began
    } finally {
      // Once the show has begun, the signal of its start no longer closes it.
      signal.removeEventListener('abort', callOff);
      // Runs after a failure too. The old session is no longer in the map, so closeAll couldn't
      // find it.
      await replaced?.close();
    }
  }

  #newSession(
    owner: Window,
    sessionId: string,
    document: ExportDocument,
    way: Pick<SessionOptions, 'isRehearsal' | 'films'>,
    show: HostedShow,
  ): ShowSession {
    const { channels, restGate } = this.#services;
    // Tells an end that somebody asked for from one that a newer show caused.
    let isLeft = false;
    const session: ShowSession = new ShowSession({
      owner,
      channels,
      ...way,
      show,
      openLink: (target) => void this.#openLink(target, owner, session),
      left: () => {
        isLeft = true;
        this.cancelStart(owner.page); // another one may be on its way
      },
      ended: async (last, hadFocus) => {
        // The entry may already belong to a newer session, which must not be removed.
        const isReplaced = this.#shows.get(owner) !== session;
        if (!isReplaced) this.#shows.delete(owner);
        // Counts after the removal above. If another window still shows, the size is 1 and the
        // gate stays told of a show.
        restGate.showing(this.#shows.size > 0);
        await document.cleanup();
        this.#notesSize = last?.notesSize ?? this.#notesSize;
        // A replaced show leaves the editor alone, since its successor has taken over. If somebody
        // left it, the successor was called off, and the editor is told after all.
        if (owner.isDestroyed || (isReplaced && !isLeft)) return;
        // Without a last state the show never ran, and there is no slide to go back to.
        if (last) {
          const { slideId } = document.slides[last.slide]!;
          tellPage(owner.page, presentingContract.onShowEnded, { sessionId, slideId });
        }
        if (hadFocus) await owner.focus().catch(() => undefined); // it is closing
      },
    });
    return session;
  }

  /** @param keys of the folders whose files they may read */
  async #openPages(
    session: ShowSession,
    { open }: ShowPlan,
    how: HowToShow,
    deck: SharedDeck,
    keys: readonly string[],
  ): Promise<void> {
    await Promise.all(
      open.map(async (openSurface, index) => {
        // The pages open side by side and may arrive in either order. The index, not the arrival,
        // puts the audience's surface first.
        const surface = session.take(await openSurface(), index === 0);
        const settings = { ...deck.settings, ...pageRole(how, index, open.length === 1) };
        const given = giveSlides(surface, { ...deck, settings }, this.#services.serving, keys);
        // A page can only make its first slide once it has been given the deck, whereas filling
        // the screen needn't wait for that.
        await Promise.all([surface.fill(), given.then(() => session.readied(surface))]);
      }),
    );
  }

  /**
   * The exception is needed once the session itself stands on these places, or it would close
   * itself.
   */
  async #clear(places: readonly Display[], except?: ShowSession): Promise<void> {
    const others = [...this.#shows.values()].filter(
      (show) => show !== except && places.some((display) => show.covers(display)),
    );
    await Promise.all(others.map((show) => show.close()));
  }

  async #howToShow(mode: PresentMode | undefined): Promise<HowToShow> {
    const { presentIn, presenterDisplay } = await this.#services.appSettings.load();
    const rehearsal = mode === 'rehearse';
    // A rehearsal takes the place from the settings just to look up whether a presenter display is
    // wanted; it never runs in the window.
    const place = mode === undefined || rehearsal ? presentIn : mode;
    return { rehearsal, inWindow: !rehearsal && place === 'window', presenter: presenterDisplay[place] };
  }

  async #planOf(owner: Window, name: string, slide: ExportDocument, how: HowToShow): Promise<ShowPlan> {
    const { windows } = this.#services;
    const view = await owner.displays();
    const { rehearsal } = how;
    if (how.inWindow) {
      const { workArea } = view.displays.find(({ id }) => id === view.current)!;
      const bounds = presenterBeside(workArea, slide);
      const title = text.presentationRuntime.present.presenterWindow(name);
      const presenter = () => windowSurface(windows, owner, { title, bounds, isFramed: true });
      // These are functions, so nothing opens until #openPages calls them, after the question and
      // the clearing. Empty places tell #play that no display is taken.
      return { rehearsal, places: [], open: [() => laidSurface(owner), ...(how.presenter ? [presenter] : [])] };
    }
    const { audience, presenter, remember } = showPlaces(view, this.#lastDisplay, how);
    // Kept for the next plan, which hands it to showPlaces again.
    if (remember) this.#lastDisplay = audience.bounds;
    const places = [audience, ...(presenter ? [presenter] : [])];
    const open = places.map(
      ({ bounds }) =>
        () =>
          windowSurface(windows, owner, { title: name, bounds }),
    );
    return { rehearsal, places, open };
  }

  /** Asks only about what would surprise the author. */
  async #acceptsWebVideos(
    owner: Page,
    document: ExportDocument,
    { places: [audience] }: Pick<ShowPlan, 'places'>,
    signal: AbortSignal,
  ): Promise<boolean> {
    if (!document.slides.some(({ webVideos }) => webVideos)) return true;
    const page = (await owner.runScript('[innerWidth, innerHeight, devicePixelRatio, navigator.onLine]')) as PageView;
    const [pageWidth, pageHeight, pageRatio, isOnline] = page;
    // A show in the window has no audience display, so the size and pixel ratio of the owner's
    // page stand in.
    const { width, height } = audience?.bounds ?? { width: pageWidth, height: pageHeight };
    const ratio = audience?.pixelRatio ?? pageRatio;
    // In device pixels: 1920 by 1080 at a ratio of 2 gives 3840 by 2160.
    const display = { width: width * ratio, height: height * ratio };
    const { videoImport, presentationRuntime, dialog } = text;
    // Offline, the notice is that playback is unavailable, and the limitations aren't looked up.
    const notice = isOnline ? await webVideoLimitations(document, display, signal) : videoImport.playbackUnavailable;
    if (!notice) return true;
    const { webVideosDiffer, present } = presentationRuntime.present;
    const { response } = await this.#services.questions.ask(owner, {
      type: 'warning',
      message: webVideosDiffer,
      detail: notice,
      buttons: [present, dialog.cancel],
      defaultId: 0,
      cancelId: 1,
      signal,
    });
    // The response is a place in the buttons: 0 presents, 1 cancels.
    return response === 0;
  }

  async #openLink(target: string, owner: Window, session: ShowSession): Promise<void> {
    try {
      const destination = linkDestination(target);
      // Thrown only to reach the catch below, which shows it to the presenter like a link that
      // failed to open.
      if (destination.kind !== 'external') throw new AuthorError(text.files.notExternal);
      await this.#services.openOutside(destination.href);
    } catch (error) {
      // The session lists the presenter's window before the audience's. The owner serves when the
      // show has no window of its own.
      const [window = owner] = session.windows;
      await this.#services.questions.ask(window.page, {
        type: 'error',
        message: text.presentationRuntime.present.cannotOpenLink,
        detail: failureSentence(error),
        buttons: [text.appWindow.ok],
      });
    }
  }
}

type PageRole = Pick<ShowPageSettings, 'role' | 'silent' | 'rehearsal' | 'overlayNotes' | 'view'>;

/** What a page of the show is for. Only the first one plays sounds. */
function pageRole({ rehearsal, inWindow }: HowToShow, index: number, isAlone: boolean): PageRole {
  // With two pages, the first is the audience's and the second a silent presenter's. A page alone
  // gets notes laid over it, except in a rehearsal, where it is a presenter page that keeps its
  // sound.
  return {
    role: rehearsal || index > 0 ? 'presenter' : 'audience',
    ...(index > 0 && { silent: true }),
    ...(rehearsal && { rehearsal }),
    ...(isAlone && !rehearsal && { overlayNotes: true }),
    ...(inWindow && index === 0 && { view: true }),
  };
}

/** Where a show begins: on that slide, or else on the next one that isn't skipped. */
function placeOf(slideIndex: number, { slides }: Pick<ExportDocument, 'slides'>): number {
  // Relies on slides in ascending order of index. With slides 1, 2 and 5, a start at 3 finds slide
  // 5, at place 2.
  const place = slides.findIndex(({ index }) => index >= slideIndex);
  // Past the end the last slide is taken: a start at 6 gives place 2 as well. An empty document
  // gives 0 rather than -1, and #play then turns it down.
  return place < 0 ? Math.max(0, slides.length - 1) : place;
}
