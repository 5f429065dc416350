/** The lines that issues are about. Readers of JSON know only keys; editors and people jump to lines. */
import { readFile } from 'node:fs/promises';
import { join } from 'node:path';
import { placeInJson } from '@velmora/core/base/json/json-place';
import { PRESENTATION_FILE, THEMES_FOLDER } from '@velmora/core/base/names/member-paths';
import type { Issue, IssueLocation } from '@velmora/core/issues/issue';

export interface CheckedFolder {
  readonly root: string;
  readonly jsonText: string;
  readonly theme: string | undefined;
}

export async function withLines(issues: readonly Issue[], folder: CheckedFolder): Promise<Issue[]> {
  const texts = new Map<string, Promise<string>>();
  const themeText = (file: string) => {
    const reading =
      texts.get(file) ?? readFile(join(folder.root, themePath(folder.theme, file)), 'utf8').catch(() => '');
    texts.set(file, reading);
    return reading;
  };
  return Promise.all(
    issues.map(async (issue) => {
      const { at, location = inSlides(issue) } = issue;
      if (!at || !location || location.line !== undefined) return issue;
      const isTheme = location.fileScope === 'theme';
      if (!isTheme && location.file !== PRESENTATION_FILE) return issue;
      const place = placeInJson(isTheme ? await themeText(location.file) : folder.jsonText, at);
      return { ...issue, location: { ...location, ...place } };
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
