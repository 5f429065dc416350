/**
 * The drawings of all icons. They are many, so only those who prepare the files of a drawing load this module: markup
 * finds the few that it needs in what was prepared.
 */
import { icons } from 'lucide';
import { ownEntry } from '../base/data/plain-data.ts';
import type { IconDrawing } from '../render/prepared-resources.ts';

/** Nothing for a name that no icon has. */
export function iconDrawing(name: string): IconDrawing | undefined {
  const written = name.replace(/(?:^|-)([a-z0-9])/g, (_, first: string) => first.toUpperCase());
  return ownEntry(icons as unknown as Readonly<Record<string, IconDrawing>>, written);
}
