/** The commands that editor windows carry out by now. Menus offer no others of theirs. */
import type { AppCommandId } from '@velmora/core/interface/commands/command-keys';

export const EDITOR_COMMANDS = ['undo', 'redo', 'save'] as const satisfies readonly AppCommandId[];
export type EditorCommand = (typeof EDITOR_COMMANDS)[number];
