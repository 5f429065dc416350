/**
 * The commands that editor windows carry out by now; menus offer no others of theirs. Each has its function in
 * `renderer/editor/commands/handlers.ts`, which doesn't compile without it.
 */
import type { AppCommandId } from '@velmora/core/interface/commands/command-keys';

export const EDITOR_COMMANDS = [
  'new-presentation',
  'open-presentation',
  'save',
  'undo',
  'redo',
  'duplicate-slide',
  'delete',
  'select-all',
  'select-all-slides',
  'new-slide',
  'delete-slide',
  'toggle-skipped',
  'move-slide-up',
  'move-slide-down',
  'next-slide',
  'previous-slide',
  'first-slide',
  'last-slide',
  'toggle-object-lock',
  'toggle-object-hidden',
  'group-objects',
  'ungroup-objects',
  'toggle-sidebar',
  'navigator-view',
  'toggle-notes-pane',
  'toggle-properties-pane',
  'toggle-layers',
  'place-layers-beside',
  'place-layers-below',
  'zoom-in',
  'zoom-out',
  'zoom-reset',
  'zoom-fit',
  'zoom-fit-content',
  'zoom-to-selection',
  'toggle-info-view',
] as const satisfies readonly AppCommandId[];

export type EditorCommand = (typeof EDITOR_COMMANDS)[number];
