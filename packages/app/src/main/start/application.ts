/**
 * The application around its windows. Here its parts are made and joined, in the order in which they need each other;
 * what each of them does stands in its own folder.
 */
import { watch } from 'node:fs';
import { join } from 'node:path';
import { reportUnexpectedError } from '@velmora/core/messages/caught-errors';
import type { Application, LaunchRecord, Page, Serving } from '@velmora/shell/desktop-shell';
import { APP_SETTINGS_FILE, resolveStateDirectory, stateFolder } from '@velmora/storage/files/state-folder';
import { pageHostContract } from '../../shared/contracts/page-host.ts';
import { ModelPictures } from '../ai/model-build/model-pictures.ts';
import { endWhenIdle } from '../automation/idle-end.ts';
import { SystemFonts } from '../fonts/computer-fonts.ts';
import { launcherOf } from '../launcher-install/choose-launcher.ts';
import { ModelImports } from '../media/model-imports.ts';
import { PictureDrawers } from '../media/picture-drawers.ts';
import { QuitState } from '../quit/quit-state.ts';
import { answersFor, bindContract } from '../requests/bind-contract.ts';
import { ScratchFolders } from '../run-folders.ts';
import { serveReleaseMedia } from '../serving/release-media.ts';
import { serveBundledAsset } from '../serving/shipped-assets.ts';
import { AppSettingsStore } from '../stores/app-settings.ts';
import { RecentPresentations } from '../stores/recent-presentations.ts';
import { StoredSettings } from '../stores/stored-settings.ts';
import { PREVIEWS, serveThemePreview } from '../themes/previews.ts';
import { AuthorQuestions } from '../windows/author-questions.ts';
import { folderPlaces } from '../windows/folder-places.ts';
import { workerScript } from '../workers/timed-worker.ts';
import { type AccountStandIns, authorAccounts } from './accounts.ts';
import { agents } from './agents.ts';
import { authorAtWork } from './author-at-work.ts';
import { authorWindows } from './author-windows.ts';
import { commandsAndMenus } from './commands-and-menus.ts';
import { hasDisplay } from './display.ts';
import { drawingServices } from './drawing.ts';
import { Endings } from './endings.ts';
import { filmsAndShows } from './films-and-shows.ts';
import { handOuts } from './hand-outs.ts';
import { Launches, type LaunchedHost } from './launches.ts';
import { intentOpener } from './open-intents.ts';
import { pageHostHandlers } from './page-host-handlers.ts';
import { bindPageRequests } from './page-requests.ts';
import { paidWork } from './paid-work.ts';
import type { ApplicationParts, ShellServices } from './parts.ts';
import { shownPresentations } from './presentations.ts';

/** How long the author rests before the computer's fonts are looked through again, in milliseconds. */
const FONTS_REST = 1000;

/**
 * The whole object is spread into authorAccounts, and that is the only place here where the
 * inherited fields are used. Everything else reads just the two fields below.
 */
export interface Services extends AccountStandIns {
  readonly application: Application;
  readonly shell: ShellServices;
}

/** Settles when the first window shows its page: the presentation that the launch names, or the start page. */
export async function startApplication(services: Services, launch: LaunchRecord): Promise<ApplicationHost> {
  // Made before the host, because createHost takes the queue of launches from it. The host itself
  // is made only inside the callback, so the non-null assertion on the last line holds only if
  // start has run that callback by the time it settles.
  const launches = new Launches(services.application, launch.arguments);
  let host: ApplicationHost;
  await launches.start(launch, async () => (host = createHost(services, launches)));
  return host!;
}

/** The running application, as its start and the tools for work on its pages use it. */
export interface ApplicationHost extends LaunchedHost {
  /**
   * Failures on the way are reported and don't reject this promise. That it has settled doesn't
   * prove that the application ends, since the author may choose to go on.
   */
  readonly quit: () => Promise<void>;
  /** Ends at once, keeping what can be kept without asking anybody. */
  readonly endUnasked: () => Promise<void>;
  /**
   * Returns before the pages have loaded again, so a caller can't take its return as a sign that
   * they are ready.
   */
  readonly reloadPages: () => void;
  /**
   * Undefined as long as no editor window is on record. Secondary windows don't count.
   */
  readonly firstPage: () => Page | undefined;
}

/**
 * Joins all parts in one synchronous pass. Several of them need each other in a circle, so
 * callbacks here name constants that are declared further down, such as menus, editors, agentChats
 * and endings. That works because a callback reads the constant only when it is called. A part
 * that called one while it is being constructed would meet a constant without a value and throw a
 * ReferenceError, so keep these as arrow functions and don't run them early.
 */
export function createHost(services: Services, launches: Launches): ApplicationHost {
  const { queue } = launches;
  const { application, shell } = services;
  const { windows, channels, serving, hiddenPages } = shell;
  const { resourcesFolder } = application;
  const folder = resolveStateDirectory();
  const shippedRoot = join(resourcesFolder, 'bundled');
  const surroundings = { application, shell, stateFolder: folder, shippedRoot };
  // Searches the windows anew at each call, so nobody has to hold on to a page. An id that no
  // window has gives undefined, and callers must expect that, since a window can close while work
  // for it is under way.
  const pageOf = (id: number) => windows.all().find(({ page }) => page.id === id)?.page;
  // For callers that don't wait for the end. Dropping the promise is harmless because Endings.quit
  // catches and reports its own errors.
  const quit = () => void endings.quit();

  // ——— What is kept for the author, and where he is known
  const appSettings = new AppSettingsStore(stateFolder(folder, APP_SETTINGS_FILE));
  const storedSettings = new StoredSettings(folder, reportUnexpectedError);
  const recents = new RecentPresentations(folder, folderPlaces);
  const launcher = launcherOf(application, folder);
  const accounts = authorAccounts({
    ...services,
    stateFolder: folder,
    appSettings,
    modelsChanged: () => agentChats.modelsChanged(),
  });
  const known = { appSettings, storedSettings, recents, ...accounts };

  // ——— What stands between him and his presentations
  const questions = new AuthorQuestions(shell.questions, windows);
  // One object for the whole application: drawing, windows, agents, page handlers and endings all
  // look at it to learn whether a quit is under way. A second instance would leave some of them
  // working on while the others close.
  const quitState = new QuitState();
  const atWork = authorAtWork({ windows, questions, pageOf, layoutChanged: () => menus.changed() });
  const { restGate } = atWork;

  // ——— Presentations
  serveShippedFiles(serving, shippedRoot, appSettings);
  const scratch = new ScratchFolders(stateFolder(folder, 'scratch'));
  // Not awaited, so leftovers of earlier runs don't hold up the start. A failure is reported and
  // changes nothing else.
  void scratch.removeEarlier(reportUnexpectedError);
  const modelWorker = workerScript(resourcesFolder, 'model-worker');
  const { drawing, letterModels, slidePictures, spaceStills } = drawingServices({
    ...surroundings,
    restGate,
    quitState,
    scratch,
    modelWorker,
    // Finds the session whose files have this key. Without one the result is undefined, and the
    // folder server then answers a request for a slide's picture with null.
    shownWith: (key) => presentations.sessions().find(({ fileKey }) => fileKey === key),
  });
  // Presentations and editor windows need each other: a presentation asks the editors whether a
  // page may open a root, and the editors are built from the presentations. The callbacks below
  // close that circle.
  const { presentations, becomeOwn } = shownPresentations({
    ...surroundings,
    ...known,
    ...atWork,
    drawing,
    letterModels,
    pageOf,
    mayOpen: (page, root) => editors.mayOpen(page.id, root),
    opened: (page, root) => editors.opened(page.id, root),
    closed: (runtime) => agentChats.release(runtime),
    // Wrapped although the signatures match. Passing the bare name would read it here, before
    // authorWindows has returned it further down, and that throws.
    remember: (root) => remember(root),
  });
  // Only the function goes along, not its ModelPictures object, so mend has to work when it is
  // called detached.
  const modelImports = new ModelImports(modelWorker, new ModelPictures(hiddenPages, resourcesFolder, scratch).mend);
  const codePictures = new PictureDrawers(modelWorker, join(shippedRoot, 'fonts'));
  const computerFonts = new SystemFonts({ rested: () => restGate.until(() => restGate.wait(FONTS_REST)) });

  // ——— What is made of them
  const paid = paidWork({ ...surroundings, ...known, presentations, questions, modelImports }, drawing.heldFolders);
  // The pieces are split off because handOuts takes them as part of its drawing. The rest goes on
  // to the agents and the page handlers without them.
  const { pieces, ...shows } = filmsAndShows({ ...surroundings, appSettings, questions, restGate, drawing });
  const handedOut = handOuts({
    ...surroundings,
    ...known,
    drawing: { ...drawing, pieces },
    presentations,
    questions,
    scratch,
    own: becomeOwn,
  });

  // ——— Windows
  const { openPresentation, remember, sendChoice, ...opened } = authorWindows({
    ...surroundings,
    ...atWork,
    recents,
    questions,
    quitState,
    presentations,
    scratch,
    pageOf,
    // The same handlers answer here and in bindContract below, so what a page knows from the start
    // and what it is told when it asks come from one source. They exist only near the end of this
    // function, so no window may ask for answers before that.
    answers: (page) => answersFor(pageHostContract, pageHandlers, page),
    created: (window) => menus.follow(window),
    changed: (window) => automation.windowChanged(window),
    // On macOS an application stays without windows. Elsewhere it quits with the last editor
    // window, but only in a run that is the author's. A quit closes the windows too and would
    // arrive here again, which the check of closing stops. A run for other programs stays, and
    // endWhenIdle below ends it.
    emptied: () => {
      if (process.platform !== 'darwin' && queue.authorsRun && !quitState.closing) quit();
    },
    recentsChanged: () => menus.refreshRecents(),
    quit,
  });
  const { editors, secondary } = opened;
  const { dispatch, menus } = commandsAndMenus({
    ...surroundings,
    ...atWork,
    ...opened,
    queue,
    recents,
    questions,
    pageOf,
    openPresentation,
    quit,
  });

  // ——— Who else works on presentations
  const { automation, agentChats } = agents({
    ...surroundings,
    ...known,
    ...paid,
    ...shows,
    queue,
    quitState,
    editors,
    presentations,
    exports: handedOut.exports,
    drawing,
    letterModels,
    modelImports,
    codePictures,
    computerFonts,
    remember,
  });

  // ——— What pages may ask
  const parts: ApplicationParts = {
    ...surroundings,
    ...known,
    ...atWork,
    ...paid,
    ...shows,
    ...handedOut,
    ...opened,
    launcher,
    questions,
    quitState,
    presentations,
    modelImports,
    codePictures,
    slidePictures,
    spaceStills,
    agentChats,
    posters: drawing.posters,
    stills: drawing.stills,
    shownPictures: drawing.shownPictures,
    scratch,
    computerFonts,
    menus,
    dispatch,
    openPresentation,
    quit,
  };
  // Has to come after every part is made: the spreads copy the values as they are now, so
  // something added to a part object later wouldn't reach the handlers.
  const pageHandlers = pageHostHandlers(parts);
  bindContract(channels, pageHostContract, pageHandlers);
  bindPageRequests(parts);

  // ——— How it ends
  const endings = new Endings({ ...parts, launches, automation, sendChoice, pageOf });
  // Ends a run that was started for other programs once it is idle. On Linux, three open editor
  // windows keep it alive if DISPLAY is set, while without any display the same three don't count.
  // An author's run is needed in both cases.
  endWhenIdle({
    // Without a display nobody sees the windows, and programs leave them open.
    isNeeded: () => queue.authorsRun || (hasDisplay(process.env) && editors.count > 0),
    lastUse: automation.endpoint.lastUse,
    // Ends without questions, as there may be nobody to answer them; quit could wait for an
    // author.
    end: () => void endings.endUnasked(),
  });

  return {
    open: intentOpener({ ...parts, queue }),
    openWindow: async (options) => void (await editors.open(options)),
    reveal: () => editors.reveal(),
    windowCount: () => editors.count,
    firstPage: () => editors.records.values()[0]?.window.page,
    isEnding: () => quitState.ending,
    comesTo: (launch) => endings.comesTo(launch),
    quit: () => endings.quit(),
    endUnasked: () => endings.endUnasked(),
    // The editors' reload isn't awaited, so the secondary pages load again at once, and a failure
    // among the editors doesn't keep them from it.
    reloadPages: () => {
      editors.reloadAll().catch(() => undefined); // the next change loads them again
      secondary.reloadPages();
    },
  };
}

/** Previews of themes, shipped media, and those of releases. */
function serveShippedFiles(serving: Serving, shippedRoot: string, appSettings: AppSettingsStore): void {
  const everyPage = { everyPage: true };
  // One scheme has two sources: the key PREVIEWS leads to the theme previews, and any other key to
  // the shipped assets.
  serving.serve(
    'vq-bundled',
    (request) =>
      request.key === PREVIEWS ? serveThemePreview(request, shippedRoot) : serveBundledAsset(request, shippedRoot),
    everyPage,
  );
  // The setting is asked for with each request and not once here, so serving can be set up
  // synchronously, before the settings have been read.
  serving.serve(
    'vq-release',
    async (request) => serveReleaseMedia(request, (await appSettings.load()).releaseMedia),
    everyPage,
  );
}

/** For work on the pages: they load anew when they were built anew. */
export function reloadOnChange(pagesFolder: string, { reloadPages }: Pick<ApplicationHost, 'reloadPages'>): void {
  let settled: NodeJS.Timeout | undefined;
  watch(pagesFolder, { recursive: true }, () => {
    // A build writes many files and each raises an event, so every event starts the wait again.
    // Events at 0, 60 and 120 ms give one reload, at 270 ms, instead of three with half the files
    // written.
    clearTimeout(settled);
    settled = setTimeout(reloadPages, 150);
  });
}
