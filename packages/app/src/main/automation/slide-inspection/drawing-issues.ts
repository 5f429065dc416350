/** What is wrong with slides and only shows as they are drawn: files that are missing or can't be read, unknown styles. */
import { sameData } from '@velmora/core/base/data/plain-data';
import { issuesNotIn } from '@velmora/core/issues/issue-list';
import type { Issue } from '@velmora/core/issues/issue';
import type { RenderableJoin } from '@velmora/core/render/join';
import type { ComparedSlide, TakenPair } from '../../runtime/editing-session/written-pair.ts';

/**
 * The set goes by identity: it takes out the very issue objects that the pair holds, while an
 * equal copy would stay.
 */
export function drawingIssues({ pair, readiness }: RenderableJoin): readonly Issue[] {
  const read = new Set(pair.issues);
  return readiness.issues.filter((issue) => !read.has(issue));
}

/** Those of what the edits changed. */
export function editedDrawingIssues(
  { slides, issues }: Pick<TakenPair, 'slides' | 'issues'>,
  join: RenderableJoin,
): readonly Issue[] {
  const drawn = drawingIssues(join);
  return slides.flatMap((slide) => {
    const { before, after } = slide;
    const edited = drawn.filter(({ slideId, objectId }) => slideId === after.record.id && isEdited(slide, objectId));
    // What the files already told, or the slide had before the edits, isn't told again.
    return issuesNotIn(edited, [...issues, ...(before?.issues ?? [])], wordsOf);
  });
}

/**
 * Everything on a new slide counts as edited. An issue without an object is held against the
 * background alone, so changing some other object doesn't bring it up.
 */
function isEdited({ before, after }: ComparedSlide, objectId: string | undefined): boolean {
  if (!before) return true;
  if (objectId === undefined) return !sameData(before.shown.background, after.shown.background);
  const [was, is] = [before, after].map(({ shown }) => shown.objects.find(({ id }) => id === objectId));
  return !sameData(was, is);
}

/**
 * Issues are matched by these words, not by identity. One without an object reads "undefined" on
 * both sides and still matches.
 */
const wordsOf = ({ code, message, objectId }: Issue): string => `${code} ${objectId} ${message}`;
