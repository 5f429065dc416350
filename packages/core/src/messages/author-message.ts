/**
 * A problem as the core tells it: a code and its values. The sentence is made later, in the reader's language.
 */

/** The way from a file's root to a place in it: member names and list indexes. */
export type KeyPath = readonly (string | number)[];

export interface AuthorMessage {
  readonly code: string;
  readonly values?: Readonly<Record<string, unknown>>;
}
