/** The editor itself. The page loads it for the first presentation that it shows, and starts it once. */
import { warmUpTextEditor } from '../rich-text-editor/warm-up.ts';
import { EditorRoot } from './chrome/editor-root.tsx';
import { followAgentChat } from './commands/agent.ts';
import { followComments } from './commands/comments.ts';
import { followClickedLinks } from './commands/links.ts';
import { followShows } from './commands/present.ts';
import { followObsidianVault } from './commands/presentation-folder.ts';
import { followThemes } from './commands/themes.ts';
import { followVersions } from './commands/versions.ts';
import { warmUpInspector } from './inspector/frame/warm-up.tsx';
import { followCopiedAnimation } from './state/animation/copied-animation.ts';
import { followDocumentWarnings } from './state/document-warnings.ts';
import { watchLinkRequests } from './state/link-requests.ts';
import { followEditorSettings } from './state/editor-settings.ts';
import { followImageGenerations } from './state/image-generations.ts';
import { followMediaLibrary } from './state/media-library.ts';
import { imagesBridge } from './state/editor-page.ts';
import { followOpenLayers } from './state/open-layers.ts';
import { followUnrenderedSpace } from './state/unrendered-space.ts';
import { installEditorUiFollowers } from './state/ui-followers.ts';
import { installViewStore } from './state/view-store.ts';
import { followWindowRoom } from './state/window-room.ts';
import { followTransport } from './transport-check.ts';

/** @returns what the page shows from now on. What it follows ends with the page. */
export function startEditor(): typeof EditorRoot {
  installViewStore();
  installEditorUiFollowers();
  followWindowRoom();
  followEditorSettings();
  followDocumentWarnings();
  followMediaLibrary();
  followOpenLayers();
  followComments();
  followAgentChat();
  followVersions();
  followObsidianVault();
  followThemes();
  followShows();
  followUnrenderedSpace();
  followClickedLinks();
  watchLinkRequests();
  followTransport();
  followCopiedAnimation();
  followImageGenerations(imagesBridge());
  inIdleTime(warmUp());
  return EditorRoot;
}

/** What the author does first is as quick as what he does again. */
function* warmUp(): Generator<void, void> {
  yield* warmUpTextEditor();
  yield* warmUpInspector();
}

/** A step at a time, whenever the page has nothing else to do. */
function inIdleTime(work: Iterator<void>): void {
  requestIdleCallback(() => {
    if (!work.next().done) inIdleTime(work);
  });
}
