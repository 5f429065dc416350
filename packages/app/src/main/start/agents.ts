/** Who works on presentations beside their author: other programs, and the agent in the editor. Both use the same methods. */
import { createPresentation } from '@velmora/cli/new-presentation';
import type { SystemFolderLookup } from '@velmora/storage/new-presentations/location';
import { agentChatContract } from '../../shared/contracts/agent-chat.ts';
import { AgentChatStore } from '../agent-chat/chat-store.ts';
import { AgentChats } from '../agent-chat/chats.ts';
import { ModelSandbox } from '../ai/model-build/sandbox.ts';
import type { LetterModels } from '../ai/text-models/letter-models.ts';
import { Automation } from '../automation/automation.ts';
import { commentIdentityIn } from '../comment-identity.ts';
import { tellPage } from '../requests/page-events.ts';
import { newPresentationLocale } from '../themes/catalogue.ts';
import { hasDisplay } from './display.ts';
import type { Drawing } from './drawing.ts';
import type { Launches } from './launches.ts';
import type { ApplicationParts } from './parts.ts';

/**
 * Most of these go straight into the constructors below; quitState is wrapped in a function and
 * read only when asked.
 */
interface Needed extends Pick<
  ApplicationParts,
  | 'application'
  | 'shell'
  | 'stateFolder'
  | 'shippedRoot'
  | 'appSettings'
  | 'storedSettings'
  | 'policy'
  | 'models'
  | 'providers'
  | 'drives'
  | 'account'
  | 'quitState'
  | 'editors'
  | 'presentations'
  | 'exports'
  | 'modelImports'
  | 'codePictures'
  | 'computerFonts'
  | 'images'
  | 'modelRuns'
  | 'shows'
> {
  /**
   * Only the queue of the launches is needed: it runs work and knows whether the author started
   * this run.
   */
  readonly queue: Launches['queue'];
  readonly drawing: Drawing;
  readonly letterModels: LetterModels;
  /** The presentation at the root is one that the author works on. */
  readonly remember: (root: string) => Promise<void>;
}

interface Agents extends Pick<ApplicationParts, 'agentChats'> {
  readonly automation: Automation;
}

/**
 * The automation has to be built first, because the chats answer through its answer method. That
 * is how the agent in the editor and other programs reach the same methods.
 */
export function agents({
  application,
  queue,
  stateFolder,
  presentations,
  quitState,
  policy,
  ...parts
}: Needed): Agents {
  const { hiddenPages } = parts.shell;
  // Both services ask this at the moment they need it; passing the value of quitState.ending would
  // fix it at what it was at the start.
  const isQuitting = () => quitState.ending;
  const automation = new Automation({
    version: application.version,
    stateFolder,
    shippedRoot: parts.shippedRoot,
    policy,
    editors: parts.editors,
    runtimes: presentations,
    // Either is enough: a run that the author started, or a display in the environment. Both are
    // looked at on each call.
    hasAuthor: () => queue.authorsRun || hasDisplay(process.env),
    drawing: parts.drawing,
    exports: parts.exports,
    codePictures: parts.codePictures,
    computerFonts: parts.computerFonts,
    images: parts.images,
    modelBuilding: {
      sandbox: new ModelSandbox(hiddenPages, application.resourcesFolder),
      imports: parts.modelImports,
      letters: parts.letterModels,
    },
    modelRuns: parts.modelRuns,
    // The root is known only per request, so the identity is worked out for that presentation when
    // it is asked for.
    commentIdentity: (root) => commentIdentityIn(root, parts),
    isQuitting,
    isShowing: () => parts.shows.isShowing,
    // Work from other programs goes through the queue of launches and doesn't run beside it.
    run: (work) => queue.run(work),
    remember: parts.remember,
    create: async (request) => {
      // Settings are loaded for each request, so a language chosen since the start applies to the
      // next presentation.
      const locale = newPresentationLocale(await parts.appSettings.load(), application.preferredLanguages());
      // Wrapped so that folder is called on the application and keeps its this.
      const systemFolderOf: SystemFolderLookup = (kind) => application.folder(kind);
      return createPresentation(request, { bundledRoot: parts.shippedRoot, systemFolderOf, locale });
    },
  });
  const agentChats = new AgentChats({
    runtimes: presentations,
    answer: automation.answer,
    models: parts.models,
    providers: parts.providers,
    policy,
    store: new AgentChatStore(stateFolder),
    hiddenPages,
    isQuitting,
    // News goes to the one page that is named with it, not to all windows.
    publish: (page, news) => tellPage(page, agentChatContract.onAgentChat, news),
  });
  return { automation, agentChats };
}
