/**
 * What an element that has the keyboard does with it. Whoever routes keys asks before giving them to a command.
 *
 * Panes name their scope with `data-focus-scope`, such as `objects` on the canvas or `slides` on their list. An element
 * with `data-keeps-keys` handles arrows, Tab and Delete itself. A list of choices has all keys, letters too, wherever it
 * stands.
 */
import { isTextEntry } from './elements.ts';

export interface FocusKind {
  /** Words can be typed: in a field of one line, or in an area of many. */
  readonly text: 'field' | 'area' | null;
  /** Undo belongs to the open editor session, not to the browser's field. */
  readonly sessionHistory: boolean;
  /** An empty field that leaves Undo to the presentation. */
  readonly leavesHistory: boolean;
  readonly keepsArrows: boolean;
  readonly keepsKeys: boolean;
  readonly scope: string | null;
}

/** Marks fields whose undo goes through the open editor session. */
export const SESSION_HISTORY = 'data-session-history';

const KEEPS_ARROWS =
  'select, input:is([type="radio"], [type="range"]), [role="slider"], [role="radio"], [role="tab"], [role="listbox"], [role="menu"], [role="tree"], [role="grid"]';

export function focusKind(element: Element | null): FocusKind {
  const isChoice = Boolean(element?.closest('select'));
  const keepsKeys = isChoice || Boolean(element?.closest('[data-keeps-keys]'));
  const isField = element instanceof HTMLInputElement;
  return {
    text: !isTextEntry(element) ? null : isField ? 'field' : 'area',
    sessionHistory: Boolean(element?.closest(`[${SESSION_HISTORY}]`)),
    leavesHistory: element?.hasAttribute('data-leaves-history') ?? false,
    keepsArrows: keepsKeys || Boolean(element?.closest(KEEPS_ARROWS)),
    keepsKeys,
    scope: (!isChoice && element?.closest('[data-focus-scope]')?.getAttribute('data-focus-scope')) || null,
  };
}
