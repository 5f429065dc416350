/** The lines that issues are about. Readers of JSON know only keys; editors and people jump to lines. */
import { readFile } from 'node:fs/promises';
import { join } from 'node:path';
import { placesInJson } from '@velmora/core/base/json/json-place';
import { PRESENTATION_FILE, THEMES_FOLDER } from '@velmora/core/base/names/member-paths';
import type { Issue, IssueLocation } from '@velmora/core/issues/issue';

export interface CheckedFolder {
  readonly root: string;
  readonly jsonText: string;
  readonly theme: string | undefined;
}

export async function withLines(issues: readonly Issue[], folder: CheckedFolder): Promise<Issue[]> {
  const inPresentation = placesInJson(folder.jsonText);
  const themeFiles = new Map<string, Promise<typeof inPresentation>>();
  const inTheme = (file: string) => {
    const reading =
      themeFiles.get(file) ??
      readFile(join(folder.root, themePath(folder.theme, file)), 'utf8').then(placesInJson, () => placesInJson(''));
    themeFiles.set(file, reading);
    return reading;
  };
  return Promise.all(
    issues.map(async (issue) => {
      const { at, location = inSlides(issue) } = issue;
      if (!at || !location || location.line !== undefined) return issue;
      const isTheme = location.fileScope === 'theme';
      if (!isTheme && location.file !== PRESENTATION_FILE) return issue;
      const placeOf = isTheme ? await inTheme(location.file) : inPresentation;
      return { ...issue, location: { ...location, ...placeOf(at) } };
    }),
  );
}

/** The way to the file from the presentation's folder. */
export function filePath(theme: string | undefined, { file, fileScope }: IssueLocation): string {
  return fileScope === 'theme' ? themePath(theme, file) : file;
}

function themePath(theme = '', file: string): string {
  return join(THEMES_FOLDER, theme, file);
}

/** What names a key of a slide and no file stands in the presentation's own. */
function inSlides({ at, source }: Issue): IssueLocation | undefined {
  return at?.[0] === 'slides' && source !== 'md' && source !== 'theme' ? { file: PRESENTATION_FILE } : undefined;
}
