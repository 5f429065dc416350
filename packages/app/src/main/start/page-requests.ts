/** Joins each contract that pages know with those who answer it. */
import { randomUUID } from 'node:crypto';
import { homedir } from 'node:os';
import { join } from 'node:path';
import { outside } from '@velmora/shell/linux/outside';
import { stateFolder } from '@velmora/storage/files/state-folder';
import { agentChatContract } from '../../shared/contracts/agent-chat.ts';
import { agentSkillContract } from '../../shared/contracts/agent-skill.ts';
import { aiModelsContract } from '../../shared/contracts/ai-models.ts';
import { applicationContract } from '../../shared/contracts/application.ts';
import { codePicturesContract } from '../../shared/contracts/code-pictures.ts';
import { slidePicturesContract } from '../../shared/contracts/slide-pictures.ts';
import { commentIdentityContract } from '../../shared/contracts/comment-identity.ts';
import { computerFontsContract } from '../../shared/contracts/computer-fonts.ts';
import { copiesContract } from '../../shared/contracts/copies.ts';
import { exportsContract } from '../../shared/contracts/exports.ts';
import { flushContract } from '../../shared/contracts/flush.ts';
import { launcherContract } from '../../shared/contracts/launcher.ts';
import { layoutsContract } from '../../shared/contracts/layouts.ts';
import { versionsContract } from '../../shared/contracts/versions.ts';
import { viewLinkContract } from '../../shared/contracts/view-links.ts';
import { imageEditorContract } from '../../shared/contracts/image-editor.ts';
import { imageGenerationContract } from '../../shared/contracts/image-generation.ts';
import { makerAccountContract } from '../../shared/contracts/maker-account.ts';
import { mediaContract } from '../../shared/contracts/media.ts';
import { mediaLibraryContract } from '../../shared/contracts/media-library.ts';
import { modelSheetContract } from '../../shared/contracts/model-sheet.ts';
import { newPresentationsContract } from '../../shared/contracts/new-presentations.ts';
import { presentingContract } from '../../shared/contracts/presenting.ts';
import { presentationFolderContract } from '../../shared/contracts/presentation-folder.ts';
import { presentationsContract } from '../../shared/contracts/presentations.ts';
import { runtimeEditsContract } from '../../shared/contracts/runtime-edits.ts';
import { runtimeContract } from '../../shared/contracts/runtime.ts';
import { themeEditingContract } from '../../shared/contracts/theme-editing.ts';
import { themePublishingContract } from '../../shared/contracts/theme-publishing.ts';
import { themeHubContract } from '../../shared/contracts/theme-hub.ts';
import { themesContract } from '../../shared/contracts/themes.ts';
import { writingToolsContract } from '../../shared/contracts/writing-tools.ts';
import { PromptDraft } from '../ai/text-tasks/prompt-draft.ts';
import { WritingTools } from '../ai/writing-tools.ts';
import { moveToTrash } from '../media/trash.ts';
import { commentIdentityIn } from '../comment-identity.ts';
import { accountHandlers } from '../requests/account.ts';
import { agentChatHandlers } from '../requests/agent-chat.ts';
import { agentSkillHandlers } from '../requests/agent-skill.ts';
import { aiModelHandlers } from '../requests/ai-models.ts';
import { sessionRequest } from '../requests/argument-checkers.ts';
import { bindContract } from '../requests/bind-contract.ts';
import { codePictureHandlers } from '../requests/code-pictures.ts';
import { copyHandlers } from '../requests/copies.ts';
import { exportHandlers } from '../requests/exports.ts';
import { flushHandlers } from '../requests/flush.ts';
import { imageEditorHandlers } from '../requests/image-editor.ts';
import { imageHandlers } from '../requests/images.ts';
import { mediaHandlers } from '../requests/media.ts';
import { mediaLibraryHandlers } from '../requests/media-library.ts';
import { modelSheetHandlers } from '../requests/model-sheet.ts';
import { newPresentationHandlers } from '../requests/new-presentations.ts';
import { presentationFolderHandlers } from '../requests/presentation-folder.ts';
import { presentationHandlers } from '../requests/presentations.ts';
import { presentingHandlers } from '../requests/presenting.ts';
import { runtimeEditHandlers } from '../requests/runtime-edits.ts';
import { runtimeHandlers } from '../requests/runtime.ts';
import { slidePictureHandlers } from '../requests/slide-pictures.ts';
import { themePublishingHandlers } from '../requests/theme-publishing.ts';
import { versionHandlers } from '../requests/versions.ts';
import { viewLinkHandlers } from '../requests/view-links.ts';
import { writingToolHandlers } from '../requests/writing-tools.ts';
import { newPresentationLocale, ThemeCatalogue } from '../themes/catalogue.ts';
import { openPublishingWindow } from '../themes/hub/open-publishing.ts';
import { themeHub } from '../themes/hub/theme-hub.ts';
import { themeHandlers } from '../themes/request-handlers.ts';
import { themeEditingHandlers } from '../themes/editing/edit-requests.ts';
import { layoutHandlers } from '../themes/layout-requests.ts';
import { failureSentence } from '../windows/failure-words.ts';
import type { ApplicationParts } from './parts.ts';

/**
 * Used both as the title of a window whose presentation was closed and as the name in the
 * application's facts.
 */
const APPLICATION_NAME = 'VelMora';

/**
 * Expects finished parts and binds the contracts one after the other to the same `channels`. Many
 * handlers take `presentations` as their `runtimes`. What is made here, such as the hub, the
 * catalogue and the writing tools, is one instance for all pages. Order matters where a value is
 * built on another: `readable` and `tools` come before the media handlers, and the hub before the
 * catalogue.
 */
export function bindPageRequests(parts: ApplicationParts): void {
  // The state folder is renamed to `folder`, because the imported function `stateFolder` is called
  // further down and would be shadowed otherwise.
  const {
    application,
    stateFolder: folder,
    shippedRoot,
    appSettings,
    storedSettings,
    credentials,
    policy,
    recents,
    drives,
    account,
    siteImages,
    launcher,
    questions,
    seals,
    editors,
    presentations,
    exports,
    viewLinks,
    themePublisher,
    shows,
    copies,
    codePictures,
    slidePictures,
    posters,
    stills,
    shownPictures,
    scratch,
    computerFonts,
    menus,
    modelImports,
    openPresentation,
  } = parts;
  const { windows, channels, serving, hiddenPages } = parts.shell;

  bindContract(channels, flushContract, flushHandlers(seals));
  bindContract(channels, runtimeEditsContract, runtimeEditHandlers(presentations));
  // Both lists are functions, so a request sees the presentations that are open or recent at that
  // moment. `open` answers at once and `recent` with a promise, so whoever uses them has to await
  // the second. Media, the media library and copies share this object.
  const readable = {
    open: () => presentations.sessions().map(({ session }) => session.host.folder),
    recent: async () => (await recents.all()).map(({ root }) => root),
  };
  // One pair for the media handlers and the media library, so both use the same hidden pages and
  // model imports.
  const tools = { hiddenPages, models: modelImports };
  bindContract(
    channels,
    mediaContract,
    mediaHandlers({ runtimes: presentations, questions, readable, posters, stills, tools }),
  );
  bindContract(channels, codePicturesContract, codePictureHandlers({ runtimes: presentations, drawers: codePictures }));
  bindContract(
    channels,
    slidePicturesContract,
    slidePictureHandlers({ runtimes: presentations, pictures: slidePictures, spaceStills: parts.spaceStills }),
  );
  bindContract(channels, exportsContract, exportHandlers({ runtimes: presentations, exports }));
  bindContract(
    channels,
    themePublishingContract,
    themePublishingHandlers({ runtimes: presentations, publisher: themePublisher }),
  );
  bindContract(channels, viewLinkContract, viewLinkHandlers(viewLinks));
  // `filmsAndShows` makes the shows and the filming ahead over one piece cache. Both have to come
  // from the same call, or what is filmed ahead wouldn't be in the cache that the show uses.
  bindContract(
    channels,
    presentingContract,
    presentingHandlers({ runtimes: presentations, shows, films: parts.filmsAhead }),
  );
  // Shares `readable`, `stills` and `tools` with the media handlers above, but takes
  // `shownPictures` and `reveal` where those take `posters`.
  bindContract(
    channels,
    mediaLibraryContract,
    mediaLibraryHandlers({
      runtimes: presentations,
      questions,
      reveal: outside.reveal,
      readable,
      stills,
      shownPictures,
      tools,
    }),
  );
  bindContract(channels, layoutsContract, layoutHandlers(presentations));
  bindContract(channels, versionsContract, versionHandlers({ runtimes: presentations, questions, trash: moveToTrash }));
  // Two plain questions without arguments, answered in place. Theme editing below gets the same
  // `computerFonts`, so both draw on one source.
  bindContract(channels, computerFontsContract, {
    computerFontFamilies: { handle: () => computerFonts.families() },
    newestComputerFontFamilies: { handle: () => computerFonts.newestFamilies() },
  });
  bindContract(channels, themeEditingContract, themeEditingHandlers(presentations, computerFonts));
  // Gets the settings object, not loaded values, so the handlers can load what holds when a
  // request comes.
  bindContract(
    channels,
    imageEditorContract,
    imageEditorHandlers({ runtimes: presentations, questions, settings: appSettings }),
  );
  bindContract(channels, copiesContract, copyHandlers({ runtimes: presentations, questions, readable }));
  bindContract(
    channels,
    runtimeContract,
    runtimeHandlers({
      runtimes: presentations,
      // The error becomes a sentence here, so the editor gets words it can show along with the
      // folder that wasn't opened.
      openRefused: (page, root, error) => editors.refused(page.id, root, failureSentence(error)),
      // The window outlives its presentation, so it takes back the application's name and stops
      // representing a file. It may also be gone by now: then `find` gives undefined and both
      // calls are skipped.
      closed: (page) => {
        const window = windows.all().find((each) => each.page === page);
        window?.setTitle(APPLICATION_NAME);
        window?.represent(null, false);
      },
    }),
  );
  bindContract(
    channels,
    presentationsContract,
    presentationHandlers({
      questions,
      recents,
      open: openPresentation,
      // The menus keep their own view of the recent presentations, so a change that a page makes
      // has to be passed on to them.
      recentsChanged: () => menus.refreshRecents(),
      // A page whose opening was refused has no presentation, so the folder is then taken from the
      // refused opening. Undefined means that the page has neither.
      rootOf: ({ id }) => presentations.rootIn(id) ?? editors.refusedOpenOf(id)?.root,
      reveal: outside.reveal,
      copies,
    }),
  );
  bindContract(
    channels,
    presentationFolderContract,
    presentationFolderHandlers({
      runtimes: presentations,
      // The page's own id goes along, so that its own hold on the folder doesn't count as
      // elsewhere. `isOpen` for new presentations passes null instead, since there any editor
      // counts.
      isOpenElsewhere: (root, page) => editors.holdsPlace(root, page.id),
      applicationFor: outside.applicationFor,
      openOutside: outside.openOutside,
    }),
  );
  // Has to be made before the next bindings: the served addresses, the hub's contract and the
  // catalogue all use this one hub. Its library lies in the state folder under `hub-themes`, and
  // downloads go to `themes` in the scratch folder, apart from what is kept.
  const hub = themeHub({
    folders: { library: stateFolder(folder, 'hub-themes'), downloads: join(scratch.folder, 'themes') },
    // Loaded per call, so the hub follows a changed setting without being made anew.
    address: async () => (await appSettings.load()).themeHub,
    credentials,
    images: siteImages,
    // Opens an editor that is told by a command what to do. The fresh `activationId` tells two
    // requests for the same theme apart.
    newPresentation: (themeKey) =>
      editors.open({ command: { command: 'new-presentation', activationId: randomUUID(), themeKey }, reveal: true }),
    openPublishing: (page) => openPublishingWindow({ editors, presentations, questions, policy }, page),
  });
  // The hub answers on two ways: addresses under `vq-theme` through `serve`, and requests through
  // the contract bound next. Without this line pages could ask about themes but not load what lies
  // under those addresses.
  serving.serve('vq-theme', hub.serve, { everyPage: true });
  bindContract(channels, themeHubContract, hub.handlers);
  // Joins the shipped themes with the hub's library. The theme handlers and the new presentations
  // get the same instance, so both choose from the same themes.
  const catalogue = new ThemeCatalogue(shippedRoot, hub.library);
  bindContract(channels, themesContract, themeHandlers({ runtimes: presentations, questions, catalogue, scratch }));
  bindContract(
    channels,
    newPresentationsContract,
    newPresentationHandlers({
      catalogue,
      shippedRoot,
      questions,
      systemFolderOf: (kind) => application.folder(kind),
      recents,
      // Both the settings and the system's languages are looked up at the call, so a new
      // presentation follows the latest choice.
      locale: async () => newPresentationLocale(await appSettings.load(), application.preferredLanguages()),
      isOpen: (root) => editors.holdsPlace(root, null),
      open: openPresentation,
    }),
  );
  // These are the same view links that `viewLinkContract` is bound to, so both contracts act on
  // one set of runs.
  bindContract(
    channels,
    makerAccountContract,
    accountHandlers({ account, openOutside: outside.openOutside, viewLinks }),
  );
  bindContract(channels, aiModelsContract, aiModelHandlers(parts.models));
  // Models and providers are the same two parts that the prompt draft for images gets below.
  bindContract(
    channels,
    writingToolsContract,
    writingToolHandlers({ runtimes: presentations, tools: new WritingTools(parts.models, parts.providers) }),
  );
  bindContract(
    channels,
    imageGenerationContract,
    imageHandlers({
      runtimes: presentations,
      images: parts.images,
      styles: parts.imageStyles,
      prompts: new PromptDraft(parts.models, parts.providers),
    }),
  );
  bindContract(
    channels,
    modelSheetContract,
    modelSheetHandlers({ runtimes: presentations, runs: parts.modelRuns, questions }),
  );
  // The checker looks at the argument that the page sends.
  bindContract(channels, commentIdentityContract, {
    getCommentIdentity: {
      validate: [sessionRequest],
      // The argument isn't used for the answer: the folder is found by the id of the asking page,
      // so a page can't get the identity for another's presentation by naming it. A page without a
      // presentation passes on an empty result of `rootIn`, which `commentIdentityIn` has to
      // accept.
      handle: (page) => commentIdentityIn(presentations.rootIn(page.id), { storedSettings, drives, account }),
    },
  });
  bindContract(channels, launcherContract, {
    launcherStatus: { handle: () => launcher.status() },
    installLauncher: { handle: () => launcher.install() },
    removeLauncher: { handle: () => launcher.remove() },
  });
  bindContract(channels, agentChatContract, agentChatHandlers({ chats: parts.agentChats, questions }));
  // The home folder is looked up once, when the contract is bound, and handed in like the shipped
  // root.
  bindContract(channels, agentSkillContract, agentSkillHandlers({ questions, shippedRoot, home: homedir() }));
  bindContract(channels, applicationContract, {
    applicationFacts: {
      // Node.js gives its version here as bare numbers, without the leading `v` of
      // `process.version`, so the name is put before it.
      handle: () => ({
        name: APPLICATION_NAME,
        version: application.version,
        host: `Node.js ${process.versions.node}`,
      }),
    },
  });
}
