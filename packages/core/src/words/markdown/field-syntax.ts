/**
 * Fields as they stand in the author's text: `{{slide-number}}`. Any well-formed name is a field; one that the system
 * has no value for shows as it is written.
 */
import { ownEntry } from '../../base/data/plain-data.ts';
import { authored } from '../../messages/author-message.ts';

const FIELD_NAME = '[a-z][a-z0-9-]*';
const NAME = new RegExp(`^${FIELD_NAME}$`);
const FIELD_AT_START = new RegExp(`^\\{\\{(${FIELD_NAME})\\}\\}`);
const FIELDS = new RegExp(`\\{\\{(${FIELD_NAME})\\}\\}`, 'g');

export interface WrittenField {
  readonly raw: string;
  readonly name: string;
}

/** The field that the text begins with. */
export function matchPresentationField(text: string): WrittenField | null {
  const [raw, name] = FIELD_AT_START.exec(text) ?? [];
  return raw === undefined || name === undefined ? null : { raw, name };
}

export function presentationFieldSource(name: string): string {
  if (!NAME.test(name)) throw authored(new TypeError(), { code: 'field.invalid-name' });
  return `{{${name}}}`;
}

/** What the field shows: its value, or its written form where there is none. */
export function presentationFieldText(
  name: string,
  values: Readonly<Record<string, string | null | undefined>> = {},
): string {
  return ownEntry(values, name) ?? presentationFieldSource(name);
}

/** Whether it is worth looking for fields in the text. */
export function mayWriteField(text: string): boolean {
  return text.includes('{{');
}

/** The distinct names of the fields in the text, in order of appearance. */
export function fieldNamesIn(text: string): string[] {
  return mayWriteField(text) ? [...new Set(Array.from(text.matchAll(FIELDS), (field) => field[1] ?? ''))] : [];
}
