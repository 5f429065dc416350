/**
 * What becomes of the keyboard when a pane is used with the pointer: a button, check box or select does its work and
 * gives the keyboard back to where the page keeps it. Used from the keyboard, it keeps it.
 */
import {
  useState,
  type ChangeEvent,
  type FocusEvent,
  type KeyboardEvent,
  type MouseEvent,
  type PointerEvent,
} from 'react';
import { useLatest } from '../latest.ts';
import { useGiveFocusBack, type GiveFocusBack } from './return-focus.ts';

const CONTROLS =
  'button, input, select, textarea, summary, label, a[href], [role="button"], [role="slider"], [tabindex], [contenteditable="true"]';

/** Their work is done once they are pressed. */
const PRESSED =
  'button, summary, a[href], [role="button"], [role="radio"], input:is([type="checkbox"], [type="radio"])';

/** Dialogs and popovers keep the keyboard, and so do lists that are worked by keys. */
const KEPT = '[role="dialog"], [role="menu"], [data-floating], [data-keeps-keys]';

export interface PressHandlers {
  readonly onPointerDown: (event: PointerEvent) => void;
  readonly onMouseDown: (event: MouseEvent) => void;
  readonly onKeyDown: (event: KeyboardEvent) => void;
  readonly onBlur: (event: FocusEvent) => void;
  readonly onClickCapture: (event: MouseEvent) => void;
  readonly onChange: (event: ChangeEvent) => void;
  readonly onKeyUp: (event: KeyboardEvent) => void;
}

/** The handlers for a pane's root element. */
export function usePressHandling(): PressHandlers {
  const giveBack = useGiveFocusBack();
  const latest = useLatest(giveBack);
  return useState(() => pressHandlers(() => latest.current()))[0];
}

function pressHandlers(giveBack: GiveFocusBack): PressHandlers {
  let pressed: EventTarget | null = null;
  const giveBackSoon = () => void setTimeout(giveBack, 0);
  return {
    onPointerDown(event) {
      pressed = event.target;
      const control = controlAt(event.target);
      const staysWhereItIs = control ? control.matches(':disabled, :disabled *') : isSecondaryClick(event);
      if (staysWhereItIs) event.preventDefault();
    },
    onMouseDown(event) {
      if (event.button !== 0 || isSecondaryClick(event)) return;
      const control = controlAt(event.target);
      if (control?.matches(':disabled, :disabled *')) event.preventDefault();
      else if (!control && giveBack()) event.preventDefault();
    },
    onKeyDown() {
      pressed = null;
    },
    onBlur(event) {
      if (event.target === pressed) pressed = null;
    },
    onClickCapture(event) {
      if (madeByKeys(event) || !(event.target instanceof Element) || event.target.closest(KEPT)) return;
      const label = event.target.closest('label');
      if (event.target.closest(PRESSED) || label?.control?.matches(PRESSED)) giveBackSoon();
    },
    onChange(event) {
      if (!(event.target instanceof HTMLSelectElement) || event.target !== pressed) return;
      pressed = null;
      giveBack();
    },
    onKeyUp(event) {
      if (event.key === 'Enter' && event.target instanceof HTMLSelectElement) giveBack();
    },
  };
}

/** A click that the browser makes of Return or Space counts no presses. */
export function madeByKeys(event: { readonly type: string; readonly detail?: number }): boolean {
  return event.type.startsWith('key') || (event.type === 'click' && event.detail === 0);
}

/** On a Mac, a press with Control is a secondary click. */
export function isSecondaryClick(event: { readonly button: number; readonly ctrlKey: boolean }): boolean {
  return event.button === 2 || (event.button === 0 && event.ctrlKey && navigator.platform.startsWith('Mac'));
}

function controlAt(target: EventTarget): Element | null {
  return target instanceof Element ? target.closest(CONTROLS) : null;
}
