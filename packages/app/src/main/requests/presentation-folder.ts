/** Windows that rename the folder of their presentation, or hand its words to Obsidian. */
import { stat } from 'node:fs/promises';
import { dirname, join } from 'node:path';
import { PRESENTATION_MARKDOWN_FILE } from '@velmora/core/base/names/member-paths';
import type { Outside, Page } from '@velmora/shell/desktop-shell';
import type { HandlersOf } from '../../shared/contracts/contract.ts';
import type { RenameRequest, presentationFolderContract } from '../../shared/contracts/presentation-folder.ts';
import { renamePresentationFolder } from '../documents/rename-folder.ts';
import type { WindowRuntimes } from '../runtime/window-runtimes.ts';
import { requestRecord, requireIdText, requireString, sessionRequest } from './argument-checkers.ts';

export interface PresentationFolderServices extends Pick<Outside, 'applicationFor' | 'openOutside'> {
  readonly runtimes: Pick<WindowRuntimes, 'sessionOf'>;
  readonly isOpenElsewhere: (root: string, page: Page) => Promise<boolean>;
}

export function presentationFolderHandlers({
  runtimes,
  isOpenElsewhere,
  applicationFor,
  openOutside,
}: PresentationFolderServices): HandlersOf<typeof presentationFolderContract, Page> {
  return {
    runtimeRenamePresentation: {
      validate: [renameRequest],
      // Taking `name` out leaves `request` with the session id alone, which is what `sessionOf`
      // looks the session up by.
      handle: async (page, { name, ...request }) => {
        const { session } = runtimes.sessionOf(page, request);
        const { refusal } = session;
        // A session that carries a refusal answers with its message here, before any rename is
        // tried.
        if (refusal !== undefined) return { status: 'refused', message: refusal };
        // The rename supplies only the root to ask about, so the asking page is bound in here.
        return renamePresentationFolder(session.host, name, (root) => isOpenElsewhere(root, page));
      },
    },
    canOpenInObsidian: {
      validate: [sessionRequest],
      handle: async (page, request) => {
        const { root } = runtimes.sessionOf(page, request);
        // The vault is looked for first, so without one no application is asked for. A lookup that
        // fails counts as no application, and the answer is then false instead of a failed
        // request.
        return (await isInVault(root)) && Boolean(await applicationFor('obsidian').catch(() => undefined));
      },
    },
    openInObsidian: {
      validate: [sessionRequest],
      handle: (page, request) => {
        const file = join(runtimes.sessionOf(page, request).root, PRESENTATION_MARKDOWN_FILE);
        // Encoding keeps the whole path one query value, whatever it holds: `/a b/c.md` becomes
        // `%2Fa%20b%2Fc.md`.
        return openOutside(`obsidian://open?path=${encodeURIComponent(file)}`);
      },
    },
  };
}

function renameRequest(value: unknown): RenameRequest {
  const { sessionId, name } = requestRecord(value, 'Rename request', ['sessionId', 'name']);
  return { sessionId: requireIdText(sessionId, 'Session id'), name: requireString(name, 'Name') };
}

/** Obsidian opens only what lies in a vault: a folder that keeps its settings. */
async function isInVault(folder: string): Promise<boolean> {
  // Any failure of `stat`, a missing entry as well as a denied one, counts as no settings here,
  // and the search goes on above.
  const settings = await stat(join(folder, '.obsidian')).catch(() => undefined);
  if (settings?.isDirectory()) return true;
  const above = dirname(folder);
  // The topmost folder is its own `dirname`, which ends the climb: `/a/b` looks in `/a/b`, `/a`
  // and `/`, then answers false.
  return above !== folder && isInVault(above);
}
