/** File types by the endings of names. The host and the page that draws the dialog both ask here. */
import type { FileFilter } from '../desktop-shell.ts';

export function isOfType(name: string, { extensions }: FileFilter): boolean {
  const lower = name.toLowerCase();
  return extensions.some((extension) => extension === '*' || lower.endsWith(`.${extension.toLowerCase()}`));
}

/** The name with the ending that its file type asks for, once: it is often typed before the one that stands there. */
export function withTypeEnding(name: string, filter: FileFilter | undefined): string {
  const ending = filter?.extensions[0];
  if (!filter || ending === undefined) return name;
  if (!isOfType(name, filter)) return `${name}.${ending}`;
  const before = nameWithoutEnding(name, [filter]);
  return isOfType(before, filter) ? before : name;
}

/** The part of a name before the ending of its file type. */
export function nameWithoutEnding(name: string, filters: readonly FileFilter[]): string {
  const endings = filters.flatMap(({ extensions }) => extensions.map((extension) => `.${extension.toLowerCase()}`));
  const ending = endings.find((each) => name.toLowerCase().endsWith(each));
  return ending === undefined ? name : name.slice(0, -ending.length);
}
