/**
 * Where issues stand: places in the files, and what a key path says about the slide and the object concerned.
 */
import { partitionPoint } from '../base/data/lists.ts';
import { PRESENTATION_FILE, PRESENTATION_MARKDOWN_FILE } from '../base/names/member-paths.ts';
import type { KeyPath } from '../messages/any-message.ts';
import type { Issue, IssueLocation, IssueSource, IssueTarget } from './issue.ts';

export const IN_PRESENTATION_FILE: IssueLocation = { file: PRESENTATION_FILE };
export const IN_MARKDOWN_FILE: IssueLocation = { file: PRESENTATION_MARKDOWN_FILE };

export function inMarkdownFile(line: number): IssueLocation {
  return { ...IN_MARKDOWN_FILE, line };
}

/** Finds the lines of offsets in the text of the Markdown member. A reader makes one and asks it for every issue. */
export function markdownLocator(text: string): (offset: number) => IssueLocation {
  let breaks: number[] | undefined;
  return (offset) => {
    breaks ??= Array.from(text.matchAll(/\n/g), ({ index }) => index);
    const lineBreaks = breaks;
    return inMarkdownFile(partitionPoint(0, lineBreaks.length, (index) => lineBreaks[index]! < offset) + 1);
  };
}

/** `file` is the name in the theme's folder. */
export function inThemeFile(file: string, position: Pick<IssueLocation, 'line' | 'column'> = {}): IssueLocation {
  return { file, fileScope: 'theme', ...position };
}

export function issueThemeFile({ location }: Pick<Issue, 'location'>): string | undefined {
  return location?.fileScope === 'theme' ? location.file : undefined;
}

/** The source that an issue at this place has. */
export function placedSource(location: IssueLocation | undefined, otherwise: IssueSource): IssueSource {
  if (!location) return otherwise;
  if (location.fileScope === 'theme') return 'theme';
  return location.file === PRESENTATION_MARKDOWN_FILE ? 'md' : 'velc';
}

export function slideRecordLocation(slideId: string): KeyPath {
  return ['slides', slideId];
}

export function markdownBlockLocation(slide: KeyPath, name: string): KeyPath {
  return [...slide, 'text', name];
}

export function locationWithin(at: KeyPath, prefix: KeyPath): boolean {
  return at.length >= prefix.length && prefix.every((step, index) => at[index] === step);
}

/** Members of a slide, or of a theme file, that hold something for each object under its id. */
const OBJECT_MEMBERS: readonly unknown[] = ['objects', 'overrides', 'text'];

/** The slide and the object that a key path leads to. An id that is itself the problem names nothing. */
export function pathTarget(at: KeyPath, code: string, location: IssueLocation | undefined): IssueTarget {
  const isTheme = location?.fileScope === 'theme';
  const [root, slideId, member, objectId] = isTheme ? [undefined, undefined, ...at] : at;
  const isSlide = root === 'slides' && typeof slideId === 'string' && code !== 'invalid-slide-id';
  const isObject = OBJECT_MEMBERS.includes(member) && typeof objectId === 'string' && code !== 'invalid-object-id';
  return { ...(isSlide && { slideId }), ...(isObject && (isSlide || isTheme) && { objectId }) };
}
