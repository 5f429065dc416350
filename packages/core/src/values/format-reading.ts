/**
 * How a file is being read, and what the reading notes on its way.
 *
 * A file of a newer minor format may hold keys and values that this version doesn't know. They are left out
 * instead of refused, and `kept` tells that the file holds more than was read. Every nested read gets the same
 * reading. The notes belong to one reading at a time, and what a refused value noted doesn't count.
 */
import { isRecord } from '../base/data/plain-data.ts';

export interface FormatReading {
  /** Present while a file of a newer minor format is read. */
  readonly newerMinor?: { kept: boolean };
  /** Present when the reader wants to know whether a number was rounded. */
  readonly rounding?: { rounded: boolean };
}

/** Reads as from a file of a newer minor format, and tells whether something was left out. */
export function readingNewerMinor<Value, Reading extends FormatReading = FormatReading>(
  read: (reading: Reading) => Value,
  reading?: Reading,
): { value: Value; kept: boolean } {
  const newerMinor = { kept: false };
  const value = read({ ...reading, newerMinor } as Reading);
  return { value, kept: newerMinor.kept };
}

/** The same for readers that yield between pieces of work. */
export function* readingNewerMinorSteps<Value, Pause, Answer, Reading extends FormatReading = FormatReading>(
  read: (reading: Reading) => Generator<Pause, Value, Answer>,
  reading?: Reading,
): Generator<Pause, { value: Value; kept: boolean }, Answer> {
  const newerMinor = { kept: false };
  const value = yield* read({ ...reading, newerMinor } as Reading);
  return { value, kept: newerMinor.kept };
}

/** Reads as from a file of this version, whatever the file around it is: nothing unknown is let through. */
export function readingOwnMinor<Value>(read: (reading: FormatReading) => Value, reading?: FormatReading): Value {
  return read(reading?.rounding ? { rounding: reading.rounding } : {});
}

export function readsNewerMinor(reading: FormatReading | undefined): boolean {
  return reading?.newerMinor !== undefined;
}

/** Whether something unknown may be left out here. Asking notes that it was. */
export function keepsUnknown(reading: FormatReading | undefined): boolean {
  if (!reading?.newerMinor) return false;
  reading.newerMinor.kept = true;
  return true;
}

/** Whether an unknown key may be left out. A capital letter is a misspelling in every version. */
export function keepsUnknownKey(key: string, reading: FormatReading | undefined): boolean {
  return !/[A-Z]/.test(key) && keepsUnknown(reading);
}

/** The value read, or the fallback when only a newer minor format could hold it. */
export function readingKnown<Value, Fallback>(
  read: () => Value,
  fallback: Fallback,
  reading: FormatReading | undefined,
): Value | Fallback {
  try {
    return read();
  } catch (error) {
    if (isRecord(error) && error.unknownValue === true && keepsUnknown(reading)) return fallback;
    throw error;
  }
}

export function noteRounding(reading: FormatReading | undefined): void {
  if (reading?.rounding) reading.rounding.rounded = true;
}

/** The notes as they stand, for `forgetNotesSince`. */
export interface NotesSoFar {
  readonly kept: boolean;
  readonly rounded: boolean;
}

const NOTHING_NOTED: NotesSoFar = { kept: false, rounded: false };

export function notesSoFar(reading: FormatReading | undefined): NotesSoFar {
  const kept = reading?.newerMinor?.kept ?? false;
  const rounded = reading?.rounding?.rounded ?? false;
  return kept || rounded ? { kept, rounded } : NOTHING_NOTED;
}

/** Forgets what was noted while reading a value that was refused in the end. */
export function forgetNotesSince(notes: NotesSoFar, reading: FormatReading | undefined): void {
  if (reading?.newerMinor) reading.newerMinor.kept = notes.kept;
  if (reading?.rounding) reading.rounding.rounded = notes.rounded;
}
