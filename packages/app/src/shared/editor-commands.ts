/**
 * The commands that editor windows carry out: all of the catalogue but those of the host, and those that only agents run.
 * Each has its function in `renderer/editor/commands/handlers.ts`, which doesn't compile without it.
 */
import { APP_COMMANDS, type HostCommandId } from '@velmora/core/interface/commands/command-catalogue';
import type { AppCommandId } from '@velmora/core/interface/commands/command-keys';

/** No menu offers these. */
const AGENT_COMMANDS = ['use-computer-font'] as const satisfies readonly AppCommandId[];

export type AgentCommand = (typeof AGENT_COMMANDS)[number];
export type EditorCommand = Exclude<AppCommandId, HostCommandId | AgentCommand>;

const FOR_AGENTS: ReadonlySet<AppCommandId> = new Set(AGENT_COMMANDS);

export function isEditorCommand(id: AppCommandId): id is EditorCommand {
  return !APP_COMMANDS[id].main && !FOR_AGENTS.has(id);
}
