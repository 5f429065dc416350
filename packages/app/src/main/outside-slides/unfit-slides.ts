/**
 * Slides whose changes of both sides don't go together. Each may be sound by itself, while the merged slide has a problem
 * that neither has: a mask has lost its group, or a line its end. So the merge is tried on a copy first.
 */
import { ownEntry } from '@velmora/core/base/data/plain-data';
import { drained } from '@velmora/core/base/resumable';
import { worsenedIssue } from '@velmora/core/edits/worsened-issues';
import type { PresentationRecord, SlideRecord } from '@velmora/core/presentation/file/records';
import { resolveSlide } from '@velmora/core/scene/resolve-slide';
import type { ResolvedTheme } from '@velmora/core/themes/records';
import { buildSharedDocument } from '../../shared/document/build.ts';
import { newSharedDocument } from '../../shared/document/crdt.ts';
import { sharedDocumentHandles } from '../../shared/document/layout.ts';
import { readSharedPresentation } from '../../shared/document/read-presentation.ts';
import { type ExternalMerge, type MergeOptions, planExternalMerge } from '../outside-changes/merge-document.ts';
import type { Versions } from '../outside-changes/merge-words.ts';
import { sameSlideState, slideState } from '../outside-changes/slide-state.ts';

/** Without those on which somebody wrote or added something here: it would go with the slide, so they are merged. */
export function unfitSlides(
  { base, live, file }: Versions<PresentationRecord>,
  { rewritten }: Pick<ExternalMerge, 'rewritten'>,
  options: MergeOptions & { readonly theme: ResolvedTheme },
): ReadonlySet<string> {
  const [before, theirs] = [base, file].map(({ slides }) => new Map(slides.map((slide) => [slide.id, slide])));
  const changed = live.slides.filter((slide) => {
    const old = before!.get(slide.id);
    return rewritten.get(slide.id) && old && !sameSlideState(slideState(old), slideState(slide));
  });
  const tried = changed.filter((slide) => !hasOwnWork(slide, [before!.get(slide.id)!, theirs!.get(slide.id)!]));
  if (tried.length === 0) return new Set();

  const issuesOf = (slide: SlideRecord) => resolveSlide(live, slide, options.theme).issues;
  const ours = new Map(tried.map((slide) => [slide.id, slide]));
  const merged = mergedAlone({ base, live: { ...live, slides: tried }, file }, options);
  const unfit = merged.filter((slide) => {
    const known = [ours.get(slide.id)!, theirs!.get(slide.id)!].flatMap(issuesOf);
    return worsenedIssue(issuesOf(slide), known) !== undefined;
  });
  return new Set(unfit.map(({ id }) => id));
}

/** Whether the slide has words, objects or steps that neither of the others has. */
function hasOwnWork({ objects, steps = [], text, notes }: SlideRecord, others: readonly SlideRecord[]): boolean {
  const isOwn = (knows: (other: SlideRecord) => boolean) => !others.some(knows);
  return (
    Object.keys(objects).some((id) => isOwn((other) => Object.hasOwn(other.objects, id))) ||
    steps.some(({ id }) => isOwn((other) => other.steps?.some((step) => step.id === id) ?? false)) ||
    Object.entries(text).some(([id, words]) => isOwn((other) => ownEntry(other.text, id) === words)) ||
    (notes !== undefined && isOwn((other) => other.notes === notes))
  );
}

function mergedAlone(
  { base, live, file }: Versions<PresentationRecord>,
  options: MergeOptions,
): readonly SlideRecord[] {
  const handles = sharedDocumentHandles(newSharedDocument());
  try {
    drained(buildSharedDocument(handles, { record: live }, { theme: options.theme }));
    planExternalMerge(handles, base, file, { ...options, slides: new Set(live.slides.map(({ id }) => id)) }).commit();
    return readSharedPresentation(handles).slides;
  } catch {
    return []; // a trial that fails keeps nobody from merging
  } finally {
    handles.doc.destroy();
  }
}
