/** Layouts and slides while objects that they inherit are replaced by others. */
import { ownEntry } from '@velmora/core/base/data/plain-data';
import { PresentationNoChangeError } from '@velmora/core/edits/operation-results';
import {
  type InheritingPage,
  type Replacement,
  replacementFollowUps,
  speaksOf,
} from '@velmora/core/edits/themes/replacements';
import { holdsWords } from '@velmora/core/objects/object-words';
import type { SlideRecord } from '@velmora/core/presentation/file/records';
import type { ResolvedTheme } from '@velmora/core/themes/records';
import type { SharedDocumentHandles } from '../../../shared/document/layout.ts';
import { readSharedPresentation } from '../../../shared/document/read-presentation.ts';
import type { OperationContext } from '../operation-run.ts';
import { runOperation } from '../run-operation.ts';
import { slideAsPlanned } from '../slide-edit-context.ts';
import { OperationStaging } from '../staging.ts';
import { moveObjectOverrides, type ObjectReplacement } from './theme-edits.ts';

/** What became of objects that slides take from their theme. */
export interface ReplacedObjects {
  /** The layout that was edited; none for the master. */
  readonly layout?: string;
  readonly replacements?: readonly Replacement[];
  /** A placeholder that is an object of the layout now, and has another id since. */
  readonly renamed?: Pick<ObjectReplacement, 'from' | 'to'>;
}

/** The page as it stands under the theme of the context. */
export function inheritingPage(
  handles: SharedDocumentHandles,
  slideId: string,
  context: OperationContext,
): InheritingPage {
  const { record, inherited, scene } = slideAsPlanned(
    { handles, context, staged: new OperationStaging(handles) },
    slideId,
  );
  return { record, inherited, shown: scene };
}

/**
 * Lets pages do to new objects what they did to the replaced ones.
 *
 * @param before the context under which the pages still have the old objects. They are looked at at once
 * @returns does it, once the pages have the new ones
 */
export function carriedReplacements(
  handles: SharedDocumentHandles,
  pages: readonly SlideRecord[],
  replacements: readonly Replacement[],
  before: (page: SlideRecord) => OperationContext,
): (after: (page: SlideRecord) => OperationContext) => void {
  const touched = pages.flatMap((page) => {
    const own = replacements.filter((replacement) => speaksOf(page, replacement));
    return own.length > 0 ? [{ page, own, was: inheritingPage(handles, page.id, before(page)) }] : [];
  });
  return (after) => {
    for (const { page, own, was } of touched) {
      const context = after(page);
      const is = inheritingPage(handles, page.id, context);
      const operations = own.flatMap((replacement) => replacementFollowUps(replacement, was, is));
      if (operations.length > 0) runUnlessDone(handles, { type: 'batch', operations }, context);
    }
  };
}

function runUnlessDone(...call: Parameters<typeof runOperation>): void {
  try {
    runOperation(...call);
  } catch (error) {
    if (!(error instanceof PresentationNoChangeError)) throw error;
  }
}

/**
 * The same for the slides of a presentation, and for what they did to a placeholder.
 *
 * @returns does it, once the slides have the new objects
 */
export function replacedOnSlides(
  handles: SharedDocumentHandles,
  { layout, replacements = [], renamed }: ReplacedObjects,
  context: (theme: ResolvedTheme) => OperationContext,
  before: ResolvedTheme,
): (after: ResolvedTheme) => void {
  const { slides } = readSharedPresentation(handles);
  const pages = slides.filter((slide) => layout === undefined || slide.layout === layout);
  const carry = carriedReplacements(handles, pages, replacements, () => context(before));
  if (renamed) {
    for (const slide of pages) {
      const hide = fillsPlaceholder(slide, renamed.from); // it goes on showing that
      moveObjectOverrides(handles, slide.id, { ...renamed, hide }, context(before));
    }
  }
  return (after) => carry(() => context(after));
}

/** Whether the slide shows something of its own in the placeholder. */
function fillsPlaceholder({ objects, text }: SlideRecord, id: string): boolean {
  const entry = ownEntry(objects, id);
  return holdsWords(ownEntry(text, id)) || (entry?.type === 'override' && entry.properties.file !== undefined);
}
