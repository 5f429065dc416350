/**
 * What the placeholders of a layout are called. A slide that gets another layout keeps its title in the place of that name,
 * so those that an author makes have the names that all layouts use: `title`, `body`, `body-2`.
 */
import { idStem } from '../../base/text/stable-ids.ts';
import type { ObjectRecord } from '../../objects/records/object-record.ts';

export function placeholderId(kind: string, taken: { has(id: string): boolean }): string {
  let id = kind;
  for (let count = 2; taken.has(id); count += 1) id = `${kind}-${count}`;
  return id;
}

/** The same for an object that becomes one. An id that somebody has chosen stays. */
export function idAsPlaceholder(object: ObjectRecord, taken: { has(id: string): boolean }): string {
  if (idStem(object.id) === object.id) return object.id;
  const isText = object.type === 'text';
  return placeholderId(isText ? (object.textStyle === 'title' ? 'title' : 'body') : object.type, taken);
}
