/**
 * The words of objects. They stand in a text of their own beside the object's record, and not every kind takes any
 * text: a table or a chart needs a table there, and a shape is one with words only when it has some.
 */
import type { ObjectType } from './object-types.ts';
import { presentationObjectHolds, presentationTextSchema } from './object-types.ts';
import { emptyTableMarkdown } from './tables/table-words.ts';

export interface WordedObject {
  readonly type: ObjectType;
  readonly text?: string;
}

/** Whether the object is there for its words. */
export function hasPresentationWords({ type, text }: WordedObject): boolean {
  if (presentationObjectHolds(type) !== 'words') return false;
  return type !== 'shape' || holdsWords(text);
}

export function holdsWords(text: string | undefined): text is string {
  return text !== undefined && text.trim() !== '';
}

/** The words that a text block gives to an object of the kind; nothing when it has none for it. */
export function fileWords(type: ObjectType, text: string | undefined): string | undefined {
  return presentationTextSchema(type) === 'table' && !holdsWords(text) ? undefined : text;
}

/** What an object shows that nobody gave words. A chart without any is drawn as a chart that waits for them. */
export function wordsWithout(object: WordedObject & TableTracks): string {
  if (object.type !== 'table') return '';
  const { columnWidths = [], minRowHeights = [] } = object;
  return emptyTableMarkdown(columnWidths.length || undefined, minRowHeights.length || undefined);
}

interface TableTracks {
  readonly columnWidths?: readonly number[];
  readonly minRowHeights?: readonly number[];
}
