/**
 * The page of the windows in which presentations are made. It greets its author until there is one to show; only then the
 * editor is loaded. Commands and keys work from the beginning.
 */
import { useSyncExternalStore } from 'react';
import { createRoot } from 'react-dom/client';
import { PageConnection } from '../bridge/page-bridge.ts';
import { agentChatContract } from '../shared/contracts/agent-chat.ts';
import { codePicturesContract } from '../shared/contracts/code-pictures.ts';
import { slidePicturesContract } from '../shared/contracts/slide-pictures.ts';
import { commentIdentityContract } from '../shared/contracts/comment-identity.ts';
import { computerFontsContract } from '../shared/contracts/computer-fonts.ts';
import { copiesContract } from '../shared/contracts/copies.ts';
import { exportsContract } from '../shared/contracts/exports.ts';
import { flushContract } from '../shared/contracts/flush.ts';
import { layoutsContract } from '../shared/contracts/layouts.ts';
import { imageEditorContract } from '../shared/contracts/image-editor.ts';
import { imageGenerationContract } from '../shared/contracts/image-generation.ts';
import { makerAccountContract } from '../shared/contracts/maker-account.ts';
import { mediaContract } from '../shared/contracts/media.ts';
import { mediaLibraryContract } from '../shared/contracts/media-library.ts';
import { modelSheetContract } from '../shared/contracts/model-sheet.ts';
import { newPresentationsContract } from '../shared/contracts/new-presentations.ts';
import { pageHostContract } from '../shared/contracts/page-host.ts';
import { presentationFolderContract } from '../shared/contracts/presentation-folder.ts';
import { presentingContract } from '../shared/contracts/presenting.ts';
import { presentationsContract } from '../shared/contracts/presentations.ts';
import { runtimeEditsContract } from '../shared/contracts/runtime-edits.ts';
import { runtimeContract } from '../shared/contracts/runtime.ts';
import { themeEditingContract } from '../shared/contracts/theme-editing.ts';
import { themeHubContract } from '../shared/contracts/theme-hub.ts';
import { themesContract } from '../shared/contracts/themes.ts';
import { versionsContract } from '../shared/contracts/versions.ts';
import { themePublishingContract } from '../shared/contracts/theme-publishing.ts';
import { viewLinkContract } from '../shared/contracts/view-links.ts';
import { writingToolsContract } from '../shared/contracts/writing-tools.ts';
import { CommandPalette } from './editor/chrome/command-palette.tsx';
import type { EditorRoot } from './editor/chrome/editor-root.tsx';
import { dispatchCommand } from './editor/commands/dispatch.ts';
import { withThemeFiles } from './editor/commands/theme-files.ts';
import { installEditorPage } from './editor/page-listeners.ts';
import { addPlannedSides } from './editor/plans/animation/recording/planned-sides.ts';
import { resolveAimedOperation } from './editor/plans/animation/recording/resolve.ts';
import { seenSlide } from './editor/plans/animation/seen-slide.ts';
import { installEditorPageServices, useRuntime } from './editor/state/editor-page.ts';
import { editorSessions } from './kit/editor-sessions.ts';
import { setUpPage } from './kit/page/page-setup.ts';
import { WindowBoundary } from './kit/page/window-boundary.tsx';
import { failureSentence } from './session/failure-sentences.ts';
import { holdingRequests } from './session/opening-requests.ts';
import { createWindowSession } from './session/window-session.ts';
import { WelcomeScreen } from './windows/welcome/welcome-screen.tsx';

const connection = new PageConnection().bridge({
  ...pageHostContract,
  ...presentationsContract,
  ...presentationFolderContract,
  ...newPresentationsContract,
  ...runtimeContract,
  ...runtimeEditsContract,
  ...flushContract,
  ...mediaContract,
  ...mediaLibraryContract,
  ...imageEditorContract,
  ...copiesContract,
  ...codePicturesContract,
  ...slidePicturesContract,
  ...commentIdentityContract,
  ...themesContract,
  ...themeHubContract,
  ...themeEditingContract,
  ...computerFontsContract,
  ...layoutsContract,
  ...versionsContract,
  ...exportsContract,
  ...makerAccountContract,
  ...viewLinkContract,
  ...themePublishingContract,
  ...presentingContract,
  ...writingToolsContract,
  ...agentChatContract,
  ...imageGenerationContract,
  ...modelSheetContract,
});
/**
 * The code below talks through this wrapper and not through `connection`, which would go round the
 * holding of requests.
 */
const bridge = holdingRequests(connection);
const session = createWindowSession(bridge, {
  prepare: withThemeFiles,
  resolve: resolveAimedOperation,
  seen: seenSlide,
  planned: addPlannedSides,
});
installEditorPageServices({ session, bridge });
// Whoever closes the window or quits before the editor is there, or after it failed, doesn't wait for it.
session.runtime.bindFlush(editorSessions.flushForPersistence);

/**
 * What `Page` shows beside the session's own state. It lives outside React, because commands can
 * change it before anything is rendered.
 */
interface Opening {
  /**
   * Null until the editor's code has arrived; nothing sets it back afterwards.
   */
  readonly Editor: typeof EditorRoot | null;
  /** What the folder on its way is called. */
  readonly name: string | null;
  /** Why the last one couldn't be opened. */
  readonly error: string | null;
}

const expected = bridge.expectedPresentation();
/**
 * For a window with an expected presentation the name is there from the start, before a command
 * asks to open it. `Page` can thus tell from its first render that something is on its way.
 */
let opening: Opening = { Editor: null, name: expected && folderName(expected), error: null };
const listeners = new Set<() => void>();

function setOpening(change: Partial<Opening>): void {
  // A new object each time: `useSyncExternalStore` compares by identity and would miss a change
  // within the old one.
  opening = { ...opening, ...change };
  for (const listener of listeners) listener();
}

/**
 * Stands outside the component to keep its identity; a new function in each render would make
 * React subscribe anew.
 */
const followOpening = (listener: () => void): (() => void) => {
  listeners.add(listener);
  return () => listeners.delete(listener);
};

/**
 * Never rejects because of a failed opening: the failure becomes a sentence in `opening`, so
 * callers needn't catch it.
 */
async function open(root: string): Promise<void> {
  // Clears the error of the last attempt as soon as a new one begins.
  setOpening({ name: folderName(root), error: null });
  try {
    // Both run at the same time. If one fails, the error shows at once, but the other isn't
    // stopped: the editor can still arrive and be kept for the next attempt.
    await Promise.all([session.runtime.open(root), loadEditor()]);
  } catch (error) {
    setOpening({ error: failureSentence(error) });
  } finally {
    // On success the session's snapshot takes over from the name; on failure the error stays, and
    // without a shown session the welcome screen returns with it.
    setOpening({ name: null });
  }
}

function folderName(path: string): string {
  // Takes both kinds of slashes and skips empty parts, so "/decks/Talk/" gives "Talk". A path of
  // nothing but slashes has no such part and is returned whole.
  return path.split(/[/\\]/).findLast(Boolean) ?? path;
}

/**
 * Kept so that the early load at the start and each `open` share one import, and `startEditor`
 * runs once.
 */
let editor: Promise<void> | undefined;

function loadEditor(): Promise<void> {
  // The promise is fulfilled after `Editor` is set. When `open` goes on to clear the name, the
  // component is therefore already there.
  editor ??= import('./editor/start.ts').then(({ startEditor }) => setOpening({ Editor: startEditor() }));
  return editor;
}

function Page() {
  const { Editor, name, error } = useSyncExternalStore(followOpening, () => opening);
  // Null while the session has no presentation to show.
  const shown = useRuntime((state) => state.snapshot?.sessionId ?? null);
  // Having the editor isn't enough: with neither a session nor a folder on its way, the welcome
  // screen is shown, also after a failed first opening.
  if (Editor && (shown !== null || name !== null)) {
    // The frame with the name is for an editor that has nothing to show yet. If a presentation is
    // there while another opens, it stays in view.
    return <Editor session={shown} openingFrame={shown === null && name !== null ? { name } : null} />;
  }
  // A window that was made for a presentation greets nobody: its editor is on the way.
  if (expected !== null && name !== null && !Editor) return null;
  // Also shown while a first presentation opens in a window that didn't expect one, until the
  // editor's code is there.
  return <WelcomeScreen host={bridge} opening={name !== null} openError={error} />;
}

// Listens before the page is set up. What a command changes until then isn't lost, as `Page` reads
// the current `opening` when it first renders. A request with both `open` and `command` only
// opens.
bridge.onCommand((request) => {
  if (request.open !== undefined) void open(request.open);
  else if (request.command !== undefined) {
    const { command, plainText, themeKey } = request;
    // Spreading `false` adds nothing, so without a theme key the options have no `words` at all.
    void dispatchCommand(command, { plainText, ...(themeKey !== undefined && { words: { themeKey } }) });
  }
});

void setUpPage(
  bridge,
  () => {
    installEditorPage();
    // Gets a head start on the command that opens the presentation; `open` then waits for the same
    // promise. Without the catch, a failure here would be an unhandled rejection.
    if (expected !== null) loadEditor().catch(() => undefined); // opening the presentation tells what is wrong
    // The palette stands beside `Page` and not in the editor, so it is there on the welcome screen
    // too. Both are within the boundary, which is given a way to save before it reloads.
    createRoot(document.getElementById('root')!).render(
      <WindowBoundary beforeReload={() => session.runtime.save()}>
        <Page />
        <CommandPalette />
      </WindowBoundary>,
    );
  },
  { runsCommands: true },
);
