/** The names that an icon in a presentation may have, sorted: those of the icon set that draws them. */
import { WRITTEN_ICON_NAMES } from './generated/icon-names.ts';

export const ICON_NAMES: readonly string[] = WRITTEN_ICON_NAMES.trim().split(/\s+/);

const KNOWN_NAMES: ReadonlySet<string> = new Set(ICON_NAMES);

export function isIconName(name: string): boolean {
  return KNOWN_NAMES.has(name);
}
