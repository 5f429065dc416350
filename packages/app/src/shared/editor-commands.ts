/**
 * The commands that editor windows carry out: all of the catalogue but those of the host, and those that are still to
 * come. Each has its function in `renderer/editor/commands/handlers.ts`, which doesn't compile without it.
 */
import { APP_COMMANDS, type HostCommandId } from '@velmora/core/interface/commands/command-catalogue';
import type { AppCommandId } from '@velmora/core/interface/commands/command-keys';

/** Nothing carries these out yet, so no menu offers them. */
const LATER_COMMANDS = ['use-computer-font'] as const satisfies readonly AppCommandId[];

export type LaterCommand = (typeof LATER_COMMANDS)[number];
export type EditorCommand = Exclude<AppCommandId, HostCommandId | LaterCommand>;

const LATER: ReadonlySet<AppCommandId> = new Set(LATER_COMMANDS);

export function isEditorCommand(id: AppCommandId): id is EditorCommand {
  return !APP_COMMANDS[id].main && !LATER.has(id);
}
