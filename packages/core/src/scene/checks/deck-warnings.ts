/**
 * Warnings about a theme's files, told once. Every slide that shows a file finds the same problem in it; when all of them
 * do, the warning is one of the presentation and no slide's.
 */
import { lazily } from '../../base/caches/carried.ts';
import { appendTo } from '../../base/data/lists.ts';
import { dataKey } from '../../base/data/plain-data.ts';
import { MASTER_FILE } from '../../base/names/member-paths.ts';
import { issueKey } from '../../issues/issue-list.ts';
import { issueThemeFile } from '../../issues/issue-places.ts';
import type { Issue } from '../../issues/issue.ts';
import type { SlideRecord } from '../../presentation/file/records.ts';
import { layoutFileName } from '../../themes/names.ts';

export function foldRepeatedThemeWarnings(
  issues: readonly Issue[],
  slides: readonly Pick<SlideRecord, 'id' | 'layout'>[],
): Issue[] {
  const showing = lazily(() => slidesOfThemeFiles(slidesWithTheme(slides, issues)));
  const foldKeys = new Map<Issue, string>();
  const groups = new Map<string, FoldGroup>();
  for (const issue of issues) {
    const file = issue.severity === 'warning' && issue.slideId !== undefined ? issueThemeFile(issue) : undefined;
    const shown = file === undefined ? undefined : showing().get(file);
    if (!shown) continue;
    const key = deckKey(issue);
    foldKeys.set(issue, key);
    const group = groups.get(key) ?? { on: new Set(), showing: shown };
    group.on.add(issue.slideId!);
    groups.set(key, group);
  }
  const told = new Set(
    issues.flatMap((issue) => (issue.severity === 'warning' && issue.slideId === undefined ? [deckKey(issue)] : [])),
  );
  return issues.flatMap((issue) => {
    const key = foldKeys.get(issue);
    const group = key === undefined ? undefined : groups.get(key)!;
    if (!group || !isOnAll(group)) return [issue];
    if (told.has(key!)) return [];
    told.add(key!);
    return [withoutSlide(issue)];
  });
}

interface FoldGroup {
  /** The slides that have the warning, and those that show the file. */
  readonly on: Set<string>;
  readonly showing: readonly string[];
}

function isOnAll({ on, showing }: FoldGroup): boolean {
  return on.size === showing.length && showing.every((id) => on.has(id));
}

/** A file that a theme names and hasn't got is told when the theme is read, and again by each slide that shows it. */
const ABOUT_FILES: ReadonlySet<string> = new Set(['missing-media', 'invalid-media', 'file-spelling-mismatch']);

/** Equal for warnings that say the same on different slides, or of no slide at all. */
function deckKey(issue: Issue): string {
  if (ABOUT_FILES.has(issue.code)) return dataKey([issue.code, issueThemeFile(issue) ?? null, issue.at ?? null]);
  return dataKey([issueKey(withoutSlide(issue)), issue.objectId ?? null, issue.objectIds ?? null]);
}

function withoutSlide({ slideId: _slideId, ...issue }: Issue): Issue {
  return issue;
}

/** Without those whose layout can't be had: they show nothing of the theme. */
function slidesWithTheme<Slide extends Pick<SlideRecord, 'id'>>(
  slides: readonly Slide[],
  issues: readonly Issue[],
): readonly Slide[] {
  const refused = issues.filter(({ source, disposition }) => source === 'theme' && disposition === 'refuse-slide');
  const bare = new Set(refused.map(({ slideId }) => slideId));
  return slides.filter(({ id }) => !bare.has(id));
}

/** The slides that show each file of the theme. */
function slidesOfThemeFiles(
  slides: readonly Pick<SlideRecord, 'id' | 'layout'>[],
): ReadonlyMap<string, readonly string[]> {
  const showing = new Map<string, string[]>();
  for (const { id, layout } of slides) {
    appendTo(showing, MASTER_FILE, id);
    appendTo(showing, layoutFileName(layout), id);
  }
  return showing;
}
