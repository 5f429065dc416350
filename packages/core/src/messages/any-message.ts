/** Messages for code that treats all of them alike, whatever their codes: what places and ids look like in them. */

/** The way from a file's root to a place in it: member names and list indexes. */
export type KeyPath = readonly (string | number)[];

/** Any message, whatever its code. */
export interface AnyMessage {
  readonly code: string;
  readonly values?: Readonly<Record<string, unknown>>;
}

/** Words a message that stands among the values of another. */
export type WordMessage = (message: AnyMessage) => string;

export function quotedId(id: string): string {
  return `"${id}"`;
}
