/**
 * The application around its windows. Here its parts are made and joined, in the order in which they need each other;
 * what each of them does stands in its own folder.
 */
import { watch } from 'node:fs';
import { join } from 'node:path';
import type { AppCommandId } from '@velmora/core/interface/commands/command-keys';
import { reportUnexpectedError } from '@velmora/core/messages/caught-errors';
import { PRESENTATION_FILE } from '@velmora/core/base/names/member-paths';
import { createPresentation } from '@velmora/cli/new-presentation';
import type { Application, LaunchRecord, Page, Serving, Window } from '@velmora/shell/desktop-shell';
import { outside } from '@velmora/shell/linux/outside';
import { pathExists } from '@velmora/storage/files/file-identity';
import { APP_SETTINGS_FILE, resolveStateDirectory, stateFolder } from '@velmora/storage/files/state-folder';
import { isMisplaced, type SystemFolderLookup } from '@velmora/storage/new-presentations/location';
import { agentChatContract } from '../../shared/contracts/agent-chat.ts';
import { pageHostContract } from '../../shared/contracts/page-host.ts';
import { isEditorCommand } from '../../shared/editor-commands.ts';
import { ModelPictures } from '../ai/model-build/model-pictures.ts';
import { ModelSandbox } from '../ai/model-build/sandbox.ts';
import { AgentChatStore } from '../agent-chat/chat-store.ts';
import { AgentChats } from '../agent-chat/chats.ts';
import { Automation } from '../automation/automation.ts';
import { endWhenIdle } from '../automation/idle-end.ts';
import { appCommandDispatcher, type Dispatch } from '../commands/dispatch.ts';
import { hostCommands, type HostCommands } from '../commands/host-commands.ts';
import { commentIdentityIn } from '../comment-identity.ts';
import { SystemFonts } from '../fonts/computer-fonts.ts';
import { launcherOf } from '../launcher-install/choose-launcher.ts';
import { ModelImports } from '../media/model-imports.ts';
import { PictureDrawers } from '../media/picture-drawers.ts';
import { ApplicationMenus } from '../menus/application-menus.ts';
import { QuitState } from '../quit/quit-state.ts';
import { choiceSender } from '../quit/unsaved-choices.ts';
import { answersFor, bindContract } from '../requests/bind-contract.ts';
import { tellPage } from '../requests/page-events.ts';
import { choosePresentation } from '../requests/presentations.ts';
import { ScratchFolders } from '../run-folders.ts';
import { serveReleaseMedia } from '../serving/release-media.ts';
import { serveBundledAsset } from '../serving/shipped-assets.ts';
import { AppSettingsStore } from '../stores/app-settings.ts';
import { RecentPresentations } from '../stores/recent-presentations.ts';
import { SettingsWindowBounds } from '../stores/settings-window-bounds.ts';
import { StoredSettings } from '../stores/stored-settings.ts';
import { newPresentationLocale } from '../themes/catalogue.ts';
import { themeDeepLink } from '../themes/hub/release-links.ts';
import { ThemePackageOpener } from '../themes/package-opener.ts';
import { PREVIEWS, serveThemePreview } from '../themes/previews.ts';
import { AuthorQuestions } from '../windows/author-questions.ts';
import { EditorWindows } from '../windows/editor-windows.ts';
import { folderPlaces } from '../windows/folder-places.ts';
import { presentationCopies } from '../windows/presentation-copies.ts';
import { SecondaryWindows } from '../windows/secondary-windows.ts';
import { workerScript } from '../workers/timed-worker.ts';
import { authorAccounts, type AccountStandIns } from './accounts.ts';
import { authorAtWork } from './author-at-work.ts';
import { hasDisplay } from './display.ts';
import { drawingServices } from './drawing.ts';
import { Endings } from './endings.ts';
import { filmsAndShows } from './films-and-shows.ts';
import { handOuts } from './hand-outs.ts';
import { Launches, type Intent, type LaunchedHost } from './launches.ts';
import { pageHostHandlers } from './page-host-handlers.ts';
import { bindPageRequests } from './page-requests.ts';
import { paidWork } from './paid-work.ts';
import type { ApplicationParts, ShellServices } from './parts.ts';
import { shownPresentations } from './presentations.ts';

const EDITOR_PAGE = 'editor.html';

/** How long the author rests before the computer's fonts are looked through again, in milliseconds. */
const FONTS_REST = 1000;

export interface Services extends AccountStandIns {
  readonly application: Application;
  readonly shell: ShellServices;
}

/** Settles when the first window shows its page: the presentation that the launch names, or the start page. */
export async function startApplication(services: Services, launch: LaunchRecord): Promise<ApplicationHost> {
  const launches = new Launches(services.application, launch.arguments);
  let host: ApplicationHost;
  await launches.start(launch, async () => (host = createHost(services, launches)));
  return host!;
}

/** The running application, as its start and the tools for work on its pages use it. */
export interface ApplicationHost extends LaunchedHost {
  readonly quit: () => Promise<void>;
  /** Ends at once, keeping what can be kept without asking anybody. */
  readonly endUnasked: () => Promise<void>;
  readonly reloadPages: () => void;
  readonly firstPage: () => Page | undefined;
}

export function createHost(services: Services, launches: Launches): ApplicationHost {
  const { queue } = launches;
  const { application, shell } = services;
  const { windows, channels, serving, hiddenPages } = shell;
  const { resourcesFolder } = application;
  const folder = resolveStateDirectory();
  const shippedRoot = join(resourcesFolder, 'bundled');
  const surroundings = { application, shell, stateFolder: folder, shippedRoot };
  const pageOf = (id: number) => windows.all().find(({ page }) => page.id === id)?.page;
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
  const { policy, models, providers, drives, account } = accounts;
  const known = { appSettings, storedSettings, recents, ...accounts };

  // ——— What stands between him and his presentations
  const questions = new AuthorQuestions(shell.questions, windows);
  const quitState = new QuitState();
  const atWork = authorAtWork({ windows, questions, pageOf, layoutChanged: () => menus.changed() });
  const { restGate, seals, ahead, keyboard } = atWork;

  // ——— Presentations
  serveShippedFiles(serving, shippedRoot, appSettings);
  const scratch = new ScratchFolders(stateFolder(folder, 'scratch'));
  void scratch.removeEarlier(reportUnexpectedError);
  const modelWorker = workerScript(resourcesFolder, 'model-worker');
  const { drawing, letterModels, slidePictures, spaceStills } = drawingServices({
    ...surroundings,
    restGate,
    quitState,
    scratch,
    modelWorker,
    shownWith: (key) => presentations.sessions().find(({ fileKey }) => fileKey === key),
  });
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
    remember: (root) => remember(root),
  });
  const modelImports = new ModelImports(modelWorker, new ModelPictures(hiddenPages, resourcesFolder, scratch).mend);
  const codePictures = new PictureDrawers(modelWorker, join(shippedRoot, 'fonts'));
  const computerFonts = new SystemFonts({ rested: () => restGate.until(() => restGate.wait(FONTS_REST)) });

  // ——— What is made of them
  const paid = paidWork({ ...surroundings, ...known, presentations, questions, modelImports }, drawing.heldFolders);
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
  const answers = (page: Page) => answersFor(pageHostContract, pageHandlers, page);
  const created = (window: Window) => {
    menus.follow(window);
    keyboard.watch(window);
    window.on('closed', () => {
      restGate.forget(window.page.id);
      ahead.end(window.page.id);
    });
    const claim = editors.records.get(window.page.id)?.claim;
    if (claim) presentations.openAhead(window.page, claim.root);
  };

  const sendChoice = choiceSender({
    presentations,
    willHear: (page) => editors.commands.willHear(page),
    closeWindow: (page) => editors.askToClose(page),
    quit,
  });
  const copies = presentationCopies({
    questions,
    presentations,
    pageOf,
    isOpenElsewhere: (root, page) => editors.holdsPlace(root, page),
    temporary: () => scratch.temporary('copy-'),
    open: async (root, instead) => {
      if (instead === undefined) return openPresentation(root);
      await editors.open({ requestedId: instead, root });
      await remember(root);
    },
  });
  const editors = new EditorWindows({
    windows,
    shellQuestions: shell.questions,
    questions,
    presentations,
    folders: folderPlaces,
    quitState,
    copies,
    page: { file: EDITOR_PAGE, answers },
    sendChoice,
    created,
    settled: (window) => automation.windowChanged(window),
    pageGone: (window) => {
      seals.release(window);
      restGate.forget(window);
      ahead.end(window);
    },
    closed: (window) => automation.windowChanged(window),
    emptied: () => {
      if (process.platform !== 'darwin' && queue.authorsRun && !quitState.closing) quit();
    },
  });
  const pagesFolder = join(resourcesFolder, 'pages');
  const secondary = new SecondaryWindows({
    windows,
    pagesFolder,
    answers,
    created,
    settingsBounds: new SettingsWindowBounds(folder),
  });

  const openPresentation = async (root: string, asking?: Page): Promise<void> => {
    const opened = await editors.openPresentation(root, asking?.id);
    // The window tells what is wrong with the folder.
    if (!(await pathExists(join(opened.root, PRESENTATION_FILE))) || (await isMisplaced(opened.root))) return;
    await remember(opened.root);
  };
  const remember = async (root: string): Promise<void> => {
    // What is open stays open, also when the list can't be written.
    await recents.remember(root, await folderPlaces.identityOf(root)).catch(reportUnexpectedError);
    menus.refreshRecents();
  };

  // ——— Commands and menus
  const commands: HostCommands = {
    ...hostCommands({
      version: application.version,
      editors,
      secondary,
      questions,
      copies,
      recents,
      refreshRecents: () => menus.refreshRecents(),
      focusedWindow: () => windows.focused(),
      pageOf,
      openPresentation,
      openOutside: outside.openOutside,
    }),
    // The windows don't take this one yet, so the host runs it in their place.
    'open-presentation': (_, window) =>
      choosePresentation({ questions, recents, open: openPresentation }, window === null ? undefined : pageOf(window)),
  };
  const dispatch: Dispatch = appCommandDispatcher({
    editors,
    queue,
    commands,
    clipboardText: async (window) => {
      const page = (window === null ? undefined : pageOf(window)) ?? windows.focused()?.page;
      return String((await page?.runScript('navigator.clipboard.readText()', { userGesture: true })) ?? '');
    },
    log: (tag, error) => process.stderr.write(`[${tag}] ${String(error)}\n`),
  });
  const offers = (id: AppCommandId) => commands[id] !== undefined || isEditorCommand(id);
  const menus = new ApplicationMenus({
    questions: shell.questions,
    windows,
    recents,
    restGate,
    installed: application.installed,
    layout: () => keyboard.now(),
    isEditor: (window) => editors.has(window),
    offers,
    dispatch,
    closeWindow: (window) => (editors.has(window.page.id) ? editors.askToClose(window.page.id) : window.close()),
    quit,
  });

  // ——— Other programs
  const automation = new Automation({
    version: application.version,
    stateFolder: folder,
    shippedRoot,
    policy,
    editors,
    runtimes: presentations,
    hasAuthor: () => queue.authorsRun || hasDisplay(process.env),
    drawing,
    exports: handedOut.exports,
    codePictures,
    computerFonts,
    images: paid.images,
    modelBuilding: {
      sandbox: new ModelSandbox(hiddenPages, resourcesFolder),
      imports: modelImports,
      letters: letterModels,
    },
    modelRuns: paid.modelRuns,
    commentIdentity: (root) => commentIdentityIn(root, { storedSettings, drives, account }),
    isQuitting: () => quitState.ending,
    run: (work) => queue.run(work),
    remember,
    create: async (request) => {
      const locale = newPresentationLocale(await appSettings.load(), application.preferredLanguages());
      const systemFolderOf: SystemFolderLookup = (kind) => application.folder(kind);
      return createPresentation(request, { bundledRoot: shippedRoot, systemFolderOf, locale });
    },
  });

  const agentChats = new AgentChats({
    runtimes: presentations,
    answer: automation.answer,
    models,
    providers,
    policy,
    store: new AgentChatStore(folder),
    hiddenPages,
    isQuitting: () => quitState.ending,
    publish: (page, news) => tellPage(page, agentChatContract.onAgentChat, news),
  });

  // ——— What pages may ask
  const parts: ApplicationParts = {
    ...surroundings,
    ...known,
    ...atWork,
    ...paid,
    ...shows,
    ...handedOut,
    editors,
    secondary,
    copies,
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
  const pageHandlers = pageHostHandlers(parts);
  bindContract(channels, pageHostContract, pageHandlers);
  bindPageRequests(parts);

  const packages = new ThemePackageOpener({
    ready: () => queue.drain(),
    editors,
    runtimes: presentations,
    questions,
    scratch,
  });
  const openIntent = async (intent: Intent): Promise<void> => {
    if (intent.kind === 'presentation') return openPresentation(intent.path);
    // Its author is asked, and nothing else waits for the answer.
    if (intent.kind === 'theme') return void packages.open(intent.path).catch(reportUnexpectedError);
    const release = themeDeepLink(intent.url);
    if (release) return secondary.show('themes', release);
    process.stderr.write(`[launch] VelMora doesn't open ${intent.url}.\n`);
    await editors.reveal();
  };

  const endings = new Endings({ ...parts, launches, automation, sendChoice, pageOf });
  endWhenIdle({
    // Without a display nobody sees the windows, and programs leave them open.
    isNeeded: () => queue.authorsRun || (hasDisplay(process.env) && editors.count > 0),
    lastUse: automation.endpoint.lastUse,
    end: () => void endings.endUnasked(),
  });

  return {
    open: openIntent,
    openWindow: async (options) => void (await editors.open(options)),
    reveal: () => editors.reveal(),
    windowCount: () => editors.count,
    firstPage: () => editors.records.values()[0]?.window.page,
    isEnding: () => quitState.ending,
    comesTo: (launch) => endings.comesTo(launch),
    quit: () => endings.quit(),
    endUnasked: () => endings.endUnasked(),
    reloadPages: () => {
      editors.reloadAll().catch(() => undefined); // the next change loads them again
      secondary.reloadPages();
    },
  };
}

/** Previews of themes, shipped media, and those of releases. */
function serveShippedFiles(serving: Serving, shippedRoot: string, appSettings: AppSettingsStore): void {
  const everyPage = { everyPage: true };
  serving.serve(
    'vq-bundled',
    (request) =>
      request.key === PREVIEWS ? serveThemePreview(request, shippedRoot) : serveBundledAsset(request, shippedRoot),
    everyPage,
  );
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
    clearTimeout(settled);
    settled = setTimeout(reloadPages, 150);
  });
}
