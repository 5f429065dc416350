import { ownEntry } from '../../base/data/plain-data.ts';
import { text } from '../text/current-text.ts';

/** What the author calls an icon. A name that this version doesn't know is shown as it stands in the file. */
export function iconLabel(name: string): string {
  return ownEntry(text.iconLibrary.names, name) ?? name;
}
