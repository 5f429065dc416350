/** What is wrong with the words in a field: a sentence with a sign, and the field that has the focus is marked. */
import { element } from './elements.ts';
import { icon } from './icons.ts';

/** @param reason empty when nothing is wrong any more */
export function showRefusal(place: HTMLElement, reason: string, fields: Iterable<HTMLElement>): void {
  for (const field of fields) field.toggleAttribute('aria-invalid', false);
  place.replaceChildren();
  if (reason === '') return;
  place.append(icon('refused'), element('span', {}, reason));
  for (const field of fields) if (field.matches(':focus')) field.setAttribute('aria-invalid', 'true');
}
