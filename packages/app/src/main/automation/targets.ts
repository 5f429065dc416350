/** Which open presentation a request means. */
import { realpath } from 'node:fs/promises';
import { listWords } from '@velmora/core/base/locales/list-words';
import { AgentError } from '@velmora/core/messages/request-errors';
import { classifyOpenPath } from '@velmora/storage/files/open-paths';
import type { EditorWindows } from '../windows/editor-windows.ts';
import type { OpenPresentations } from '../windows/open-presentations.ts';

/** An editor window. Its root is null while it shows no presentation. */
export interface PresentationTarget {
  readonly root: string | null;
  readonly focused: boolean;
  readonly window: number;
}

/**
 * A window that is opening a presentation counts as showing it: whoever asks is told to wait.
 *
 * @param areSeen whether an author may have chosen the window in front. Without one that says nothing
 */
export function presentationTargets(
  editors: Pick<EditorWindows, 'records'>,
  presentations: Pick<OpenPresentations, 'rootIn'>,
  areSeen: boolean,
): readonly PresentationTarget[] {
  return editors.records.values().map(({ id, claim, window }) => ({
    root: presentations.rootIn(id) ?? claim?.root ?? null,
    focused: areSeen && window.isFocused,
    window: id,
  }));
}

/** The window with this presentation; without a root the one in front, or the only one that shows any. */
export function resolveAgentTarget(
  targets: readonly PresentationTarget[],
  requestedRoot: string | undefined,
): PresentationTarget {
  const open = targets.filter(({ root }) => root !== null);
  const found =
    requestedRoot === undefined
      ? (open.find(({ focused }) => focused) ?? (open.length === 1 ? open[0] : undefined))
      : open.find(({ root }) => root === requestedRoot);
  if (found) return found;
  throw unresolved(requestedRoot, [...new Set(open.flatMap(({ root }) => root ?? []))]);
}

function unresolved(requestedRoot: string | undefined, open: readonly string[]): AgentError {
  const list = listWords(
    open.map((root) => `"${root}"`),
    'en',
  );
  const opening = requestedRoot === undefined ? 'No presentation is open.' : `No window shows "${requestedRoot}".`;
  const message =
    requestedRoot === undefined && open.length > 1
      ? `Several presentations are open: ${list}. Name one of them as "presentation".`
      : `${opening} Open it with presentations_open${open.length > 0 ? `, or name an open one: ${list}` : ''}.`;
  return new AgentError('unknown-target', message);
}

/** The folder that a path means, in the spelling by which windows know it. Any file of a presentation stands for it. */
export async function rootNamed(path: string, targets: readonly PresentationTarget[]): Promise<string> {
  if (targets.some(({ root }) => root === path)) return path;
  const found = await classifyOpenPath(path).catch(() => undefined);
  const folder = found && 'presentation' in found ? found.presentation : path;
  return realpath(folder).catch(() => folder);
}
