/** Tab from field to field, round and round inside of one part of the window, such as the inspector. */
import { deepActiveElement } from '../focus/elements.ts';

/** An element with this attribute holds the fields among which Tab moves. */
export const FIELD_SCOPE = 'data-inspector-field-scope';

const FIELD_SELECTOR =
  'input:not([type="checkbox"], [type="radio"], [type="range"], [type="button"], [type="hidden"]), textarea';

const CLOSED = 'details:not([open]) > :not(summary)';
const AWAY = `[inert] *, [hidden] *, [aria-hidden="true"] *, ${CLOSED}, ${CLOSED} *`;

/** True: another field has the keyboard now. */
export function moveFieldFocus(from: Element, backwards: boolean): boolean {
  const scope = from.closest(`[${FIELD_SCOPE}]`);
  if (!scope) return false;
  const fields = [...scope.querySelectorAll<HTMLElement>(FIELD_SELECTOR)].filter(
    (field) => field.closest(`[${FIELD_SCOPE}]`) === scope && !field.matches(`:disabled, ${AWAY}`),
  );
  if (fields.length === 0) return false;
  const index = fields.findIndex((field) => field === from);
  const next = index < 0 ? (backwards ? -1 : 0) : index + (backwards ? -1 : 1);
  const target = fields[(next + fields.length) % fields.length]!;
  target.focus({ preventScroll: true });
  if (deepActiveElement() !== target) return false;
  if (target instanceof HTMLInputElement || target instanceof HTMLTextAreaElement) target.select();
  return true;
}
