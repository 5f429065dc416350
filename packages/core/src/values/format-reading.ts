/** What a reading of values notes on its way, and whether the file is of a newer minor format. */
export interface FormatReading {
  /** The file may hold values that this version doesn't know; they are left out instead of refused. */
  readonly newerMinor?: boolean;
  /** A number was rounded to what the format keeps. */
  rounded?: boolean;
  /** Something unknown was left out, and stays in the file. */
  kept?: boolean;
}
