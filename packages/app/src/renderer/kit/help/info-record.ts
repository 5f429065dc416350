/** Which help belongs to an element: its title, why it can't be used, what it does, and its keys. */
import type { InfoRow } from '@velmora/core/interface/text/entry-shapes';
import { FOCUSABLE } from '../focus/elements.ts';
import { infoRows } from './info-rows.ts';

export interface InfoRecord {
  readonly title: string;
  /** The title is the author's own words. */
  readonly authored: boolean;
  readonly text: string;
  readonly reason: string | null;
  readonly rows: readonly InfoRow[];
}

/** @param focused the element is described because it has the keyboard */
export function infoFor(element: Element | null, focused = false): InfoRecord | null {
  if (!element) return null;
  const focusText = focused ? said(element, 'data-info-focus') : '';
  const isOwnHolder = said(element, 'data-info') !== '' || focusText !== '';
  const holder = isOwnHolder ? element : element.closest('[data-info]');
  const text = holder ? said(holder, 'data-info') || focusText : '';
  if (!holder || !text) return null;
  const titled = titleElement(element, holder);
  return {
    title: titled ? said(titled, 'data-info-title') : '',
    authored: titled?.hasAttribute('data-info-authored') ?? false,
    text,
    reason: controlReason(element),
    rows: infoRows(holder, element),
  };
}

/** The element that describes what is at a place; `null` when nothing does. */
export function infoElementAt(target: Element | null, focused = false): Element | null {
  if (!target || target.closest('[inert]')) return null;
  if (focused) {
    const active = document.getElementById(target.getAttribute('aria-activedescendant') ?? '');
    if (active?.matches('[data-info], [data-info-title]') && infoFor(active)) return active;
  }
  const describesFocus = focused && target.hasAttribute('data-info-focus');
  const candidate = describesFocus ? target : target.closest('[data-info], [data-info-title]');
  const root = target.getRootNode();
  // The objects of a slide stand in a shadow root: the canvas around it describes them.
  if (!candidate && !focused && root instanceof ShadowRoot) return infoElementAt(root.host);
  return infoFor(candidate, describesFocus) ? candidate : null;
}

export function sameInfo(a: InfoRecord | null, b: InfoRecord | null): boolean {
  if (a === b || !a || !b) return a === b;
  const isSameText = a.title === b.title && a.authored === b.authored && a.text === b.text && a.reason === b.reason;
  return isSameText && a.rows.length === b.rows.length && a.rows.every((row, index) => row === b.rows[index]);
}

/** Why a control can't be used now, as it or what lies around it says; `null` for one that can. */
export function controlReason(element: Element): string | null {
  const control = element.matches(`${FOCUSABLE}, [role="button"]`) ? element : element.querySelector(FOCUSABLE);
  if (!control || !isUnusable(control)) return null;
  const isInvalid = control.getAttribute('aria-invalid') === 'true';
  return (isInvalid ? '' : saidAround(element, 'data-info-refusal')) || saidAround(element, 'data-info-reason') || null;
}

function isUnusable(control: Element): boolean {
  const isRefused = control.matches(':disabled, [aria-disabled="true"], [aria-invalid="true"]');
  return isRefused || (control instanceof HTMLSelectElement && control.querySelector('option:disabled') !== null);
}

/** A button that shows its own title leaves the heading to the row around it. */
function titleElement(element: Element, holder: Element): Element | undefined {
  const showsItsTitle =
    element !== holder &&
    element.hasAttribute('data-info-title') &&
    element.textContent.trim() === said(element, 'data-info-title');
  return (showsItsTitle ? [holder, element] : [element, holder]).find((each) => each.hasAttribute('data-info-title'));
}

const said = (element: Element, attribute: string): string => element.getAttribute(attribute)?.trim() ?? '';

const saidAround = (element: Element, attribute: string): string => {
  const nearest = element.closest(`[${attribute}]`);
  return nearest ? said(nearest, attribute) : '';
};
