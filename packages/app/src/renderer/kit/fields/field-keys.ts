/** The keys that all fields share: Return, Escape, Tab, and undo inside of the field. */
import type { KeyboardEvent } from 'react';
import type { HistoryDirection } from '../../../shared/history-step-names.ts';
import { editorSessions } from '../editor-sessions.ts';
import { takeKey } from '../focus/taken-keys.ts';
import { pageHost } from '../page/page-host.ts';
import { moveFieldFocus } from './field-order.ts';
import type { FieldSession } from './field-session.ts';

export interface FieldSteps {
  /** The arrow keys, with Shift in bigger steps. */
  readonly up?: (big: boolean) => void;
  readonly down?: (big: boolean) => void;
  /** Return begins a new line, and commits together with Command or Control. */
  readonly lines?: boolean;
}

export function fieldKey(event: KeyboardEvent<HTMLElement>, session: FieldSession, steps: FieldSteps = {}): void {
  if (event.nativeEvent.isComposing) return;
  if (handles(event, session, steps)) {
    event.preventDefault();
    takeKey(event);
  }
}

function handles(event: KeyboardEvent<HTMLElement>, session: FieldSession, { up, down, lines }: FieldSteps): boolean {
  const withCommand = event.ctrlKey || event.metaKey;
  const history = historyKey(event);
  if (history) return editorSessions.session?.history(history) ?? false;
  switch (event.key) {
    case 'Enter':
      if (lines && !withCommand) return false;
      session.commit(true);
      return true;
    case 'Escape':
      // The first one takes back what is typed; a dialog around the field closes with the next.
      if (session.dirty) event.stopPropagation();
      session.cancel(true);
      return true;
    case 'Tab':
      return !withCommand && !pageHost().fullKeyboardAccess() && moveFieldFocus(event.currentTarget, event.shiftKey);
    case 'ArrowUp':
    case 'ArrowDown': {
      const step = event.key === 'ArrowUp' ? up : down;
      if (!step || withCommand || event.altKey) return false;
      step(event.shiftKey);
      return true;
    }
    default:
      return false;
  }
}

function historyKey(event: KeyboardEvent): HistoryDirection | undefined {
  if (event.altKey || !(event.ctrlKey || event.metaKey)) return undefined;
  const key = event.key.toLowerCase();
  if (key === 'z') return event.shiftKey ? 'redo' : 'undo';
  return key === 'y' && event.ctrlKey && !event.shiftKey ? 'redo' : undefined;
}
