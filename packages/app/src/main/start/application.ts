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
import type { Application, LaunchRecord, Page, Window } from '@velmora/shell/desktop-shell';
import { outside } from '@velmora/shell/linux/outside';
import { pathExists } from '@velmora/storage/files/file-identity';
import { APP_SETTINGS_FILE, resolveStateDirectory, stateFolder } from '@velmora/storage/files/state-folder';
import { isMisplaced, type SystemFolderLookup } from '@velmora/storage/new-presentations/location';
import { storeFileSystem } from '@velmora/storage/store/file-system';
import { pruneWorkspaces } from '@velmora/storage/store/prune-workspaces';
import { createPresentationStore } from '@velmora/storage/store/store';
import { agentChatContract } from '../../shared/contracts/agent-chat.ts';
import { aiModelsContract } from '../../shared/contracts/ai-models.ts';
import { flushContract } from '../../shared/contracts/flush.ts';
import { pageHostContract } from '../../shared/contracts/page-host.ts';
import { syncAccountsContract } from '../../shared/contracts/sync-accounts.ts';
import { windowContract } from '../../shared/contracts/window.ts';
import { isEditorCommand } from '../../shared/editor-commands.ts';
import { AccountSession } from '../account/account-session.ts';
import type { ProviderAccess } from '../ai/chats/start-conversation.ts';
import { LmStudioLoader } from '../ai/local-servers/lm-studio-instances.ts';
import { LetterModels } from '../ai/text-models/letter-models.ts';
import { ModelPictures } from '../ai/model-build/model-pictures.ts';
import { ModelSandbox } from '../ai/model-build/sandbox.ts';
import { ModelChoiceService } from '../ai/model-choice-service.ts';
import { PROVIDER_HOSTS, type ProviderHosts } from '../ai/providers/provider-hosts.ts';
import { AgentChatStore } from '../agent-chat/chat-store.ts';
import { AgentChats } from '../agent-chat/chats.ts';
import { Automation } from '../automation/automation.ts';
import { endWhenIdle } from '../automation/idle-end.ts';
import { appCommandDispatcher, type Dispatch } from '../commands/dispatch.ts';
import { hostCommands, type HostCommands } from '../commands/host-commands.ts';
import { commentIdentityIn } from '../comment-identity.ts';
import { cloudDrives } from '../collaboration/cloud-drives/cloud-drives.ts';
import { copyingServiceOf } from '../collaboration/cloud-drives/conflict-names.ts';
import { cloudDriveRoots, cloudSyncRootOf } from '../collaboration/cloud-drives/drive-roots.ts';
import { cloudRoomJoiner } from '../collaboration/cloud-drives/room-joiner.ts';
import { NO_ROOM } from '../collaboration/no-room.ts';
import { relayAt } from '../collaboration/relay-room.ts';
import { CollaborationRoom } from '../collaboration/room/collaboration-room.ts';
import { PresentationFolderClaims } from '../documents/folder-claims.ts';
import { FolderWatcher } from '../documents/folder-watcher.ts';
import { giveOwnPresentationId } from '../documents/own-presentation-id.ts';
import { FolderWatchProbe } from '../documents/watch-probe.ts';
import { SlidePictures } from '../capture/thumbnails/slide-pictures.ts';
import { ThumbnailPainter } from '../capture/thumbnails/thumbnail-painter.ts';
import { SystemFonts } from '../fonts/computer-fonts.ts';
import { KeyboardLayoutFollower } from '../keyboard-layout.ts';
import { launcherOf } from '../launcher-install/choose-launcher.ts';
import { findMediaTools } from '../media-tools/run-tool.ts';
import { VideoStills } from '../media/movie-stills/video-stills.ts';
import { StillWorkQueue } from '../media/movie-stills/work-queue.ts';
import { ShownPictures } from '../media/shown-pictures.ts';
import { ModelImports } from '../media/model-imports.ts';
import { PictureDrawers } from '../media/picture-drawers.ts';
import { WebVideoPosters } from '../media/web-video-posters.ts';
import { moveToTrash } from '../media/trash.ts';
import { ApplicationMenus } from '../menus/application-menus.ts';
import { QuitState } from '../quit/quit-state.ts';
import { choiceSender } from '../quit/unsaved-choices.ts';
import { answersFor, bindContract } from '../requests/bind-contract.ts';
import { tellPage } from '../requests/page-events.ts';
import { choosePresentation } from '../requests/presentations.ts';
import { SPACE_STILL_TYPE } from '../requests/slide-pictures.ts';
import { RestGate } from '../rest-gate.ts';
import { ScratchFolders } from '../run-folders.ts';
import { keepLostWork } from '../runtime/keep-lost-work.ts';
import { MeasuringPage } from '../runtime/text-sizes/measuring-page.ts';
import { AheadPreparations } from '../runtime/ahead-preparations.ts';
import { WindowRuntimes } from '../runtime/window-runtimes.ts';
import { HeldFolders } from '../serving/held-folders.ts';
import { serveReleaseMedia } from '../serving/release-media.ts';
import { serveBundledAsset } from '../serving/shipped-assets.ts';
import { ScenePieceCache } from '../scene3d-pieces/piece-cache.ts';
import { pieceBuild, ScenePieceMovies } from '../scene3d-pieces/piece-movies.ts';
import { FilmsAhead } from '../show/films-ahead.ts';
import { ShowController } from '../show/show-controller.ts';
import { AppSettingsStore } from '../stores/app-settings.ts';
import { CredentialStore } from '../stores/credentials.ts';
import { readOrganizationPolicy } from '../stores/organization-policy.ts';
import { protectedStorage, type ProtectedStorage } from '../stores/protected-storage.ts';
import { RecentPresentations } from '../stores/recent-presentations.ts';
import { SettingsWindowBounds } from '../stores/settings-window-bounds.ts';
import { StoredSettings } from '../stores/stored-settings.ts';
import { newPresentationLocale } from '../themes/catalogue.ts';
import { hubPlace } from '../themes/hub/answers.ts';
import { HubImageViews } from '../themes/hub/images.ts';
import { themeDeepLink } from '../themes/hub/release-links.ts';
import { ThemePackageOpener } from '../themes/package-opener.ts';
import { PREVIEWS, serveThemePreview } from '../themes/previews.ts';
import { becomeOwnPresentation } from '../view-links/own-presentation.ts';
import { AuthorQuestions } from '../windows/author-questions.ts';
import { EditorWindows } from '../windows/editor-windows.ts';
import { folderPlaces } from '../windows/folder-places.ts';
import { presentationCopies } from '../windows/presentation-copies.ts';
import { SecondaryWindows } from '../windows/secondary-windows.ts';
import { WindowSeals } from '../windows/window-seals.ts';
import { workerScript } from '../workers/timed-worker.ts';
import { hasDisplay } from './display.ts';
import { Endings } from './endings.ts';
import { handOuts } from './hand-outs.ts';
import { keptPictures } from './kept-pictures.ts';
import { Launches, type Intent, type LaunchedHost } from './launches.ts';
import { pageHostHandlers } from './page-host-handlers.ts';
import { bindPageRequests } from './page-requests.ts';
import { paidWork } from './paid-work.ts';
import type { ApplicationParts, ShellServices } from './parts.ts';

const EDITOR_PAGE = 'editor.html';

/** How many pictures of movies are made side by side. */
const STILLS_AT_ONCE = 2;

/** How long the author rests before the computer's fonts are looked through again, in milliseconds. */
const FONTS_REST = 1000;

/** Under which cloud drives know this application. Where it isn't registered, no account can be connected. */
const DRIVE_CLIENT_IDS = { dropbox: '', onedrive: '' };

export interface Services {
  readonly application: Application;
  readonly shell: ShellServices;
  /** Services with models, in place of those on the internet. */
  readonly providerHosts?: ProviderHosts;
  /** Where keys are safe, in place of the system's keyring. */
  readonly protectedStorage?: ProtectedStorage;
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
  const { application, shell, providerHosts = PROVIDER_HOSTS } = services;
  const { windows, channels, questions: shellQuestions, serving, hiddenPages } = shell;
  const folder = resolveStateDirectory();
  const shippedRoot = join(application.resourcesFolder, 'bundled');
  const fonts = join(shippedRoot, 'fonts');

  // ——— Stores
  const appSettings = new AppSettingsStore(stateFolder(folder, APP_SETTINGS_FILE));
  const storedSettings = new StoredSettings(folder, reportUnexpectedError);
  const credentials = new CredentialStore(
    join(folder, 'credentials.json'),
    services.protectedStorage ?? protectedStorage(),
  );
  const recents = new RecentPresentations(folder, folderPlaces);
  const policy = readOrganizationPolicy(application.resourcesFolder);
  const providers: ProviderAccess = { hosts: providerHosts, loader: new LmStudioLoader() };
  const models = new ModelChoiceService({
    settings: appSettings,
    credentials,
    policy,
    hosts: providerHosts,
    changed: () => {
      for (const { page } of windows.all()) tellPage(page, aiModelsContract.onAiModelsChanged, undefined);
      agentChats.modelsChanged();
    },
  });
  const launcher = launcherOf(application, folder);
  const drives = cloudDrives({
    stateFolder: folder,
    credentials,
    policy,
    clientIds: DRIVE_CLIENT_IDS,
    openOutside: outside.openOutside,
    changed: (status) => {
      for (const { page } of windows.all()) tellPage(page, syncAccountsContract.onSyncAccount, status);
    },
  });

  const siteImages = new HubImageViews();
  const account = new AccountSession({
    origin: async () => hubPlace((await appSettings.load()).makerAccount).origin,
    credentials,
    picture: (url) => siteImages.view({ url, width: 0, height: 0 }).url,
    report: reportUnexpectedError,
  });

  // ——— What stands between author and presentations
  const questions = new AuthorQuestions(shellQuestions, windows);
  const restGate = new RestGate();
  const quitState = new QuitState();
  const quit = () => void endings.quit();
  const pageOf = (id: number) => windows.all().find(({ page }) => page.id === id)?.page;
  const seals = new WindowSeals({
    questions,
    send: (window, message) => {
      const page = pageOf(window);
      if (page) tellPage(page, flushContract.onFlush, message);
      return page !== undefined && !page.isHanging; // whoever quits doesn't wait for that one
    },
  });
  const ahead = new AheadPreparations({
    gate: restGate,
    turns: new StillWorkQueue(1, restGate),
    tell(window, hasTurn) {
      const page = pageOf(window);
      if (page) tellPage(page, windowContract.onAheadTurn, hasTurn);
    },
  });
  const keyboard = new KeyboardLayoutFollower((layout) => {
    for (const { page } of windows.all()) tellPage(page, windowContract.onKeyboardLayout, layout);
    menus.changed();
  });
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

  // ——— Windows
  serving.serve(
    'vq-bundled',
    (request) =>
      request.key === PREVIEWS ? serveThemePreview(request, shippedRoot) : serveBundledAsset(request, shippedRoot),
    { everyPage: true },
  );
  serving.serve('vq-release', async (request) => serveReleaseMedia(request, (await appSettings.load()).releaseMedia), {
    everyPage: true,
  });
  const store = createPresentationStore(storeFileSystem, { stateDirectory: folder });
  const claims = new PresentationFolderClaims({
    stateDirectory: folder,
    own: (copied) => giveOwnPresentationId(copied, store),
    driveOf: async (held) => cloudSyncRootOf(held, await cloudDriveRoots()),
  });
  const kept = keptPictures(folder);
  const posters = new WebVideoPosters(kept.stills);
  const stills = new VideoStills({
    tools: findMediaTools(),
    cache: kept.stills,
    queue: new StillWorkQueue(STILLS_AT_ONCE, restGate),
    report: reportUnexpectedError,
  });
  const shownPictures = new ShownPictures({
    hiddenPages,
    cache: kept.shown,
    queue: new StillWorkQueue(1, restGate),
    report: (error) => quitState.ending || reportUnexpectedError(error), // pages that draw go with the application
  });
  const lettersFolder = stateFolder(folder, 'letter-models');
  const heldFolders = new HeldFolders(serving, {
    readStill: async (name) =>
      (await stills.read(name)) ?? (await posters.read(name)) ?? (await shownPictures.read(name)),
    isAwaited: (picture) => shownPictures.isAwaited(picture),
    letters: lettersFolder,
    readSlide: async (key, slideId) => {
      const runtime = presentations.sessions().find(({ fileKey }) => fileKey === key);
      return runtime ? slidePictures.kept(runtime, slideId) : null;
    },
    readSpace: async (name) => (await kept.spaces.read(name, SPACE_STILL_TYPE))?.bytes ?? null,
  });
  const measuringPage = new MeasuringPage(hiddenPages);
  const computerFonts = new SystemFonts({ rested: () => restGate.until(() => restGate.wait(FONTS_REST)) });
  const scratch = new ScratchFolders(stateFolder(folder, 'scratch'));
  void scratch.removeEarlier(reportUnexpectedError);
  void pruneWorkspaces(folder, (identities) => claims.standings(identities)).catch(reportUnexpectedError);
  const watchProbe = new FolderWatchProbe({
    folder: stateFolder(folder, 'watch-probe'),
    onError: reportUnexpectedError,
  });
  void watchProbe.start().catch(reportUnexpectedError);
  const modelWorker = workerScript(application.resourcesFolder, 'model-worker');
  const letterModels = new LetterModels(lettersFolder, modelWorker, measuringPage);
  const presentations = new WindowRuntimes({
    seals,
    serving,
    files: heldFolders,
    measuring: measuringPage,
    letterModels,
    stills,
    posters,
    shownPictures,
    bundledFontsRoot: fonts,
    document: {
      stateDirectory: folder,
      claims,
      trash: moveToTrash,
      watcherFactory: (options) => new FolderWatcher({ ...options, handshake: watchProbe }),
      copyingService: async (held) => copyingServiceOf(held, await cloudDriveRoots()),
      room: async (held) => {
        const relay = relayAt((await appSettings.load()).roomRelay);
        if (relay === undefined) return NO_ROOM;
        return new CollaborationRoom({ joiner: cloudRoomJoiner(drives.providers, relay), folder: held });
      },
      updateTrial: workerScript(application.resourcesFolder, 'update-trial'),
    },
    pageOf,
    mayOpen: (page, root) => editors.mayOpen(page.id, root),
    opened: (page, root) => editors.opened(page.id, root),
    represent: (page, { name, root, persistence }) => {
      const window = windows.all().find((each) => each.page.id === page);
      window?.setTitle(name);
      window?.represent(root, persistence.localChanges);
    },
    closed: (runtime) => agentChats.release(runtime),
    relocated: (root) => void Promise.all([remember(root), claims.claim(root)]).catch(reportUnexpectedError),
    keepLostWork: async ({ session }) => {
      const documents = application.folder('documents');
      if (documents === undefined) throw new Error('There is no folder for documents');
      const kept = await keepLostWork(session.host, documents);
      await recents.remember(kept, await folderPlaces.identityOf(kept));
    },
  });
  const modelPictures = new ModelPictures(hiddenPages, application.resourcesFolder, scratch);
  const modelImports = new ModelImports(modelWorker, modelPictures.mend);
  const codePictures = new PictureDrawers(modelWorker, fonts);
  const drawing = { hiddenPages, serving, heldFolders, measuringPage, stills, posters, shownPictures, scratch };
  const slidePictures = new SlidePictures({
    paint: new ThumbnailPainter(drawing).paint,
    kept: kept.slides,
    gate: restGate,
    report: reportUnexpectedError,
  });
  const { images, modelRuns, imageStyles } = paidWork(
    {
      application,
      shell,
      stateFolder: folder,
      appSettings,
      models,
      providers,
      presentations,
      questions,
      modelImports,
    },
    heldFolders,
  );
  const movies = new ScenePieceMovies(
    stateFolder(folder, '3d-movies'),
    pieceBuild(join(application.resourcesFolder, 'pages')),
    4 * 2 ** 30, // bytes that filmed 3D layers may take of the disk between two runs
  );
  const pieces = new ScenePieceCache({
    ...drawing,
    movies,
    restGate,
    resolution: async () => (await appSettings.load()).rendering3d.resolution,
  });
  const { exports, themePublisher, viewLinks } = handOuts({
    drawing: { ...drawing, pieces },
    application,
    shippedRoot,
    appSettings,
    credentials,
    account,
    policy,
    presentations,
    questions,
    scratch,
    own: async (host) => {
      const id = await becomeOwnPresentation(host, store);
      await claims.claim(host.folder.root).catch(reportUnexpectedError);
      return id;
    },
  });
  const filmsAhead = new FilmsAhead({ ...drawing, pieces, restGate, appSettings });
  const shows = new ShowController({
    ...drawing,
    pieces,
    windows,
    channels,
    questions,
    appSettings,
    restGate,
    openOutside: outside.openOutside,
  });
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
    shellQuestions,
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
  const pagesFolder = join(application.resourcesFolder, 'pages');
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
    questions: shellQuestions,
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
    exports,
    codePictures,
    computerFonts,
    images,
    modelBuilding: {
      sandbox: new ModelSandbox(hiddenPages, application.resourcesFolder),
      imports: modelImports,
      letters: letterModels,
    },
    modelRuns,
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
    application,
    shell,
    stateFolder: folder,
    shippedRoot,
    appSettings,
    storedSettings,
    credentials,
    policy,
    models,
    providers,
    recents,
    drives,
    account,
    siteImages,
    launcher,
    questions,
    restGate,
    ahead,
    quitState,
    seals,
    keyboard,
    editors,
    secondary,
    presentations,
    exports,
    viewLinks,
    themePublisher,
    shows,
    filmsAhead,
    copies,
    modelImports,
    codePictures,
    slidePictures,
    spaceStills: kept.spaces,
    images,
    modelRuns,
    imageStyles,
    agentChats,
    posters,
    stills,
    shownPictures,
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

/** For work on the pages: they load anew when they were built anew. */
export function reloadOnChange(pagesFolder: string, { reloadPages }: Pick<ApplicationHost, 'reloadPages'>): void {
  let settled: NodeJS.Timeout | undefined;
  watch(pagesFolder, { recursive: true }, () => {
    clearTimeout(settled);
    settled = setTimeout(reloadPages, 150);
  });
}
