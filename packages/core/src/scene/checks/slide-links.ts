/** Links to slides that the presentation doesn't have. Only the whole presentation tells. */
import { IN_PRESENTATION_FILE, placedSource } from '../../issues/issue-places.ts';
import { pushIssue } from '../../issues/issue-list.ts';
import type { Issue } from '../../issues/issue.ts';
import type { ResolvedSlide } from '../resolution-types.ts';

/**
 * Each link brings its own place, so the ids of the slides are all that is needed besides. An
 * unknown slide that is linked twice gives two issues, in the order of the links.
 */
export function unknownSlideLinkIssues(
  { id, slideLinks }: Pick<ResolvedSlide, 'id' | 'slideLinks'>,
  slideIds: ReadonlySet<string>,
): Issue[] {
  const issues: Issue[] = [];
  for (const { slideId, place, objectId, property } of slideLinks) {
    if (slideIds.has(slideId)) continue;
    const message = { code: 'scene.link-slide-unknown', values: { slide: slideId } } as const;
    const { at, location } = place;
    // The location is left out when it is the presentation file itself, where `at` alone tells the
    // place.
    pushIssue(issues, 'warning', placedSource(location, 'md'), 'unknown-slide-link', message, at, {
      target: { slideId: id, objectId, ...(property !== undefined && { property }) },
      ...(location !== IN_PRESENTATION_FILE && { location }),
    });
  }
  return issues;
}
