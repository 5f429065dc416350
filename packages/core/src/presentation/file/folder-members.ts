/**
 * What lies in a presentation's folder, decided by names alone: which two files are the presentation, and which
 * others are the author's own work beside them.
 *
 * Authors, other programs and cloud drives rename and copy files. So a name that was plainly made from a member's is
 * a candidate too, and the folder is refused with words that help, instead of opening one of two versions by chance.
 */
import { isFolderBookkeepingEntry, materializedNameForICloudPlaceholder } from '../../base/names/file-names.ts';
import {
  AUTHORED_FILE_PATH,
  PRESENTATION_FILE,
  PRESENTATION_FILE_DIRECTORIES,
  PRESENTATION_MARKDOWN_FILE,
  THEMES_FOLDER,
} from '../../base/names/member-paths.ts';

export type FolderMembers =
  | { readonly kind: 'pair'; readonly json: string; readonly markdown: string | null }
  | { readonly kind: 'missing' }
  | { readonly kind: 'many'; readonly names: readonly string[]; readonly expected: string }
  | { readonly kind: 'renamed'; readonly name: string; readonly expected: string };

/** Finds the two members among the entries of a folder. Callers exclude the subfolders. */
export function discoverPresentationFolder(
  entries: Iterable<string>,
  excluded: (entry: string) => boolean = () => false,
): FolderMembers {
  const jsonNames = new Set<string>();
  const markdownNames = new Set<string>();
  for (const entry of entries) {
    if (excluded(entry)) continue;
    const name = materializedNameForICloudPlaceholder(entry) ?? entry;
    if (isPresentationFileName(name)) jsonNames.add(name);
    else if (isPresentationMarkdownFileName(name)) markdownNames.add(name);
  }

  if (jsonNames.size > 1) return { kind: 'many', names: [...jsonNames].sort(), expected: PRESENTATION_FILE };
  if (markdownNames.size > 1) {
    return { kind: 'many', names: [...markdownNames].sort(), expected: PRESENTATION_MARKDOWN_FILE };
  }
  const [json] = jsonNames;
  const [markdown] = markdownNames;
  if (json === undefined) return { kind: 'missing' };
  if (json.toLowerCase() !== PRESENTATION_FILE) return { kind: 'renamed', name: json, expected: PRESENTATION_FILE };
  if (markdown !== undefined && markdown.toLowerCase() !== PRESENTATION_MARKDOWN_FILE) {
    return { kind: 'renamed', name: markdown, expected: PRESENTATION_MARKDOWN_FILE };
  }
  return { kind: 'pair', json, markdown: markdown ?? null };
}

/** No other file has this extension, so whatever the author called it, it is meant as the presentation. */
export function isPresentationFileName(name: string): boolean {
  return /^[^.].*\.velc$/is.test(name);
}

/** "slides.md" and the names that systems give its copies: other Markdown files are the author's notes. */
export function isPresentationMarkdownFileName(name: string): boolean {
  return /^slides(?: \d+| ?\(.+\)| (?:- )?copy.*)?\.md$/i.test(name);
}

/** Whether the entry is the author's work, which a copy of the presentation takes along. */
export function isAuthoredPath(path: string, kind: 'file' | 'folder' = 'file'): boolean {
  const segments = path.split('/');
  const top = segments[0]!;
  if (kind === 'file' && segments.length === 1) {
    return [PRESENTATION_FILE, PRESENTATION_MARKDOWN_FILE].includes(top.toLowerCase());
  }
  if (top !== THEMES_FOLDER && !PRESENTATION_FILE_DIRECTORIES.includes(top)) return false;
  if (kind === 'file' && isFolderBookkeepingEntry(segments.at(-1)!)) return false;
  return AUTHORED_FILE_PATH.test(path);
}
