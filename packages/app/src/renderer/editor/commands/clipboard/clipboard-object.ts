/** One copied object on the clipboard, with the folders that its files lie in. */
import type { PastedObjectInput } from '@velmora/core/edits/operations';

export interface ClipboardObject extends PastedObjectInput {
  /** Of files that lie in another folder than the others: those of the theme. */
  readonly fileRoot?: string;
  readonly posterRoot?: string;
  /** Pictures of a theme can have one file for each scheme. Slides take the one that was shown. */
  readonly schemeFiles?: Readonly<Record<string, string>>;
}
