/** The lines that issues are about. Readers of JSON know only keys; editors and people jump to lines. */
import { readFile } from 'node:fs/promises';
import { join } from 'node:path';
import { placesInJson } from '@velmora/core/base/json/json-place';
import { PRESENTATION_FILE, PRESENTATION_MARKDOWN_FILE, THEMES_FOLDER } from '@velmora/core/base/names/member-paths';
import { normalizePresentationSource } from '@velmora/core/base/text/lines';
import type { Issue, IssueLocation } from '@velmora/core/issues/issue';
import {
  locationWithin,
  markdownBlockLocation,
  markdownLocator,
  slideRecordLocation,
} from '@velmora/core/issues/issue-places';
import type { KeyPath } from '@velmora/core/messages/any-message';
import { readMarkdownBody } from '@velmora/core/presentation/file/markdown-body';

export interface CheckedFolder {
  readonly root: string;
  readonly jsonText: string;
  readonly markdownText: string;
  readonly theme: string | undefined;
}

export async function withLines(issues: readonly Issue[], folder: CheckedFolder): Promise<Issue[]> {
  const inPresentation = placesInJson(folder.jsonText);
  const wordsAt = placesOfWords(folder.markdownText);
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
      if (location.file === PRESENTATION_MARKDOWN_FILE) return { ...issue, location: wordsAt(at) ?? location };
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

/** Finds the marker above the words that a key path leads to. */
function placesOfWords(text: string): (at: KeyPath) => IssueLocation | undefined {
  const markdownText = normalizePresentationSource(text); // as it was read: offsets are those of its line feeds
  const locate = markdownLocator(markdownText);
  let slides: ReturnType<typeof readMarkdownBody>['blocks'] | undefined;
  return (at) => {
    slides ??= readMarkdownBody(markdownText, []).blocks;
    const { textBlocks = [] } = slides.find(({ slideId }) => slideId === at[1]) ?? {};
    const slide = slideRecordLocation(String(at[1]));
    const block = textBlocks.find(({ objectId }) => locationWithin(at, markdownBlockLocation(slide, objectId)));
    return block && locate(block.start);
  };
}
