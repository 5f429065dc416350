/**
 * The shapes that the entries of a catalogue share: texts, functions that return a text, rows of the info view,
 * and records of these. A control's record names its parts by habit: `label` (the visible name), `title` (where a
 * heading differs), `ariaLabel` (the spoken name, often with the unit), `info` (one sentence in the info view),
 * `rows`, `placeholder`, and texts that end in `Reason` (why it can't be used now).
 */
import type { AppCommandId } from '../commands/command-keys.ts';

/** A line of the info view: what the author does, and what comes of it. */
export type InfoRow = InputRow | CommandRow;

export interface InputRow {
  /** Gestures as they are shown, or key words such as `shift`, `command` and `drag`. */
  readonly input: readonly string[];
  readonly effect: string;
}

/** Holds the command, not its keys: those depend on the keyboard's layout and are looked up when the row shows. */
export interface CommandRow {
  readonly command: AppCommandId;
  readonly effect: string;
}

export function inputRow(input: string | readonly string[], effect: string): InfoRow {
  return { input: typeof input === 'string' ? [input] : input, effect };
}

export function commandRow(command: AppCommandId, effect: string): InfoRow {
  return { command, effect };
}

/**
 * The type of a catalogue, taken from the English one: every text may be any text. What English says in one of
 * two fixed ways, another language may say in a third.
 */
export type Wording<Entry> = Entry extends string
  ? string
  : Entry extends readonly InfoRow[]
    ? readonly InfoRow[]
    : Entry extends (...values: infer Values) => infer Text
      ? (...values: Values) => Wording<Text>
      : Entry extends object
        ? { readonly [Key in keyof Entry]: Wording<Entry[Key]> }
        : Entry;
