/**
 * A chosen command takes a moment to come here, and open words have the keyboard back by then. What is pressed meanwhile
 * waits, so that it stands behind the field or the list that was chosen before it.
 */
import { editorSessions } from '../../../kit/editor-sessions.ts';
import { followChosenMenus } from '../../../kit/focus/chosen-menus.ts';
import { deepActiveElement, isTextEntry } from '../../../kit/focus/elements.ts';
import { letInputGo } from './new-on-its-way.ts';

/** Milliseconds. Some commands are the host's own, and never come here. */
const PATIENCE = 2000;

interface ChosenCommand {
  readonly timer: number;
  /** What had the keyboard when it was chosen, such as the palette's field. */
  readonly chosenIn: Element | null;
}

let chosen: ChosenCommand | null = null;

export function awaitChosenCommand(): void {
  if (!editorSessions.session?.insertText) return;
  clearTimeout(chosen?.timer);
  chosen = { timer: window.setTimeout(releaseTypedKeys, PATIENCE), chosenIn: deepActiveElement() };
}

/** The command has run. */
export function releaseTypedKeys(): void {
  if (!chosen) return;
  clearTimeout(chosen.timer);
  chosen = null;
  letInputGo();
}

export const isCommandAwaited = (): boolean => chosen !== null;

/** Some menus belong to a field beside the open words, as that of the search does: it has the keyboard back then. */
export const isBesideCommand = (element: Element | null): boolean =>
  isTextEntry(element) && !element.isContentEditable && element !== chosen?.chosenIn;

export const holdKeysBehindMenus = (): (() => void) => followChosenMenus(awaitChosenCommand, releaseTypedKeys);
