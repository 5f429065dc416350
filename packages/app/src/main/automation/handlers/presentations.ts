/** Opens, makes and closes presentations for programs, which name a presentation by its folder. */
import { realpath } from 'node:fs/promises';
import { basename, resolve } from 'node:path';
import type {
  CreatedPresentation,
  CreateRequest,
  NamedPresentation,
  OpenedPresentationAnswer,
} from '@velmora/core/automation/methods/presentations';
import { PRESENTATION_FILE, PRESENTATION_MARKDOWN_FILE } from '@velmora/core/base/names/member-paths';
import { text } from '@velmora/core/interface/text/current-text';
import { AgentError } from '@velmora/core/messages/request-errors';
import { classifyOpenPath } from '@velmora/storage/files/open-paths';
import { PairDiscoveryError, presentationFolderState } from '@velmora/storage/store/presentation-folders';
import { openRefusal, unreadFolder } from '../../documents/open-refusals.ts';
import type { EditorWindows } from '../../windows/editor-windows.ts';
import { failureSentence } from '../../windows/failure-words.ts';
import type { MethodHandlers } from '../dispatcher.ts';
import { type OpeningWaits, quittingError } from '../opening-waits.ts';
import { type PresentationTarget, rootNamed } from '../targets.ts';

export interface PresentationMethodServices {
  readonly editors: Pick<EditorWindows, 'openForAgent' | 'holdsPlace' | 'close'>;
  readonly openings: Pick<OpeningWaits, 'waitUntilReady'>;
  /**
   * A function, because windows come and go between two calls.
   */
  readonly targets: () => readonly PresentationTarget[];
  readonly isQuitting: () => boolean;
  /** Whether a slideshow plays, in front of which nothing may come. */
  readonly isShowing: () => boolean;
  /** Work that the end of the application waits for. */
  readonly run: <Result>(work: () => Promise<Result>) => Promise<Result>;
  readonly remember: (root: string) => Promise<void>;
  readonly create: (request: CreateRequest) => Promise<CreatedPresentation>;
}

type Served = 'presentations.open' | 'presentations.create' | 'presentations.close';

export function agentPresentationMethods(services: PresentationMethodServices): Pick<MethodHandlers, Served> {
  const { editors, openings, targets, isQuitting, isShowing, run, remember, create } = services;

  // Throws rather than answers, so it has to stand before the work that it guards.
  const refuseWhileQuitting = () => {
    if (isQuitting()) throw quittingError();
  };
  const show = async (root: string): Promise<OpenedPresentationAnswer> => {
    // Asked again here, because checking the folder or creating the presentation took time in
    // which quitting may have begun.
    refuseWhileQuitting();
    const { window, focused } = await editors.openForAgent({ root });
    if (!isShowing()) await window.focus().catch(() => undefined); // whoever waits below learns that it closed
    // The answer and the list of remembered presentations use the folder that the wait gives back,
    // not the `root` that was asked for.
    const presentation = await openings.waitUntilReady(window.page.id);
    await remember(presentation);
    return { presentation, window: focused ? 'focused' : 'opened' };
  };

  return {
    'presentations.open': async ({ presentation }) => show(await presentationFolder(presentation)),
    'presentations.create': async (request): Promise<CreatedPresentation> => {
      refuseWhileQuitting();
      // Only makes the path absolute. `realpath` would fail here for a folder that doesn't exist
      // yet.
      const place = resolve(request.presentation);
      // Asked before anything is created, so a folder that a window shows isn't written over
      // beneath it.
      if (await editors.holdsPlace(place, null)) {
        throw new AgentError('refused', `A window already shows "${place}": close it or choose another folder.`);
      }
      const created = await create(request);
      // The window's own word for the folder replaces the one from `create`. Whether the window
      // was opened or focused isn't told.
      return { ...created, presentation: (await show(created.presentation)).presentation };
    },
    // Closing the last window may end the application, which then waits until this has its answer.
    'presentations.close': ({ presentation }) => {
      // Stands outside `run`, so no work is added for the application's end to wait for once it is
      // quitting.
      refuseWhileQuitting();
      return run(async (): Promise<NamedPresentation> => {
        const root = await rootNamed(presentation, targets());
        // The targets are read afresh, since a window may have closed while the name was being
        // resolved.
        const target = targets().find((each) => each.root === root);
        if (!target) throw new AgentError('unknown-target', `No window shows "${root}".`);
        // Gives back what stands in the way, if anything does; that message is passed on to the
        // program.
        const blocking = await editors.close(target.window);
        if (blocking) throw new AgentError('refused', `"${root}" couldn’t be closed: ${blocking.message}`);
        return { presentation: root };
      });
    },
  };
}

/** A folder in which nothing can be opened is refused before there is a window for it. */
async function presentationFolder(path: string): Promise<string> {
  const found = await classifyOpenPath(path).catch((error: unknown) => {
    throw new AgentError('refused', failureSentence(error));
  });
  // `basename` is empty for the root folder "/", so the whole path is shown in that case.
  if (!found) throw new AgentError('unknown-target', text.presentationFolder.folderMissing(basename(path) || path));
  if ('package' in found) throw new AgentError('refused', `"${path}" is a theme. Name a presentation’s folder.`);
  // Links are resolved, so a presentation reached by two paths is opened under one.
  const root = await realpath(found.presentation);
  const state = await presentationFolderState(root).catch((error: unknown) => {
    throw unreadFolder(root, error);
  });
  const { fileMissing } = text.presentationFolder.problem;
  // The checks go from nothing there, to files that don't make a pair, to a pair without its
  // Markdown. Only the first is 'unknown-target'; the others are 'refused', as something was found
  // but can't be opened.
  if (state.kind === 'missing') {
    throw new AgentError('unknown-target', openRefusal(root, fileMissing(PRESENTATION_FILE)).message);
  }
  if (state.kind !== 'pair') {
    throw new AgentError('refused', openRefusal(root, failureSentence(new PairDiscoveryError(root, state))).message);
  }
  // A state of kind 'pair' doesn't yet mean that both files exist: the Markdown may still be null.
  if (state.markdown === null) {
    throw new AgentError('refused', openRefusal(root, fileMissing(PRESENTATION_MARKDOWN_FILE)).message);
  }
  return root;
}
