/**
 * What another program wrote into the parts of an open presentation, checked and made ready to be merged.
 *
 * Only slides that were edited are read. For each of the others a stand-in is in the files, and their records stay the
 * very same: an edit costs as much in a presentation of 500 slides as in one of five.
 */
import type { PartEdit } from '@velmora/core/edits/quoted/part-checks';
import { applyPartEdits, type EditedParts } from '@velmora/core/edits/quoted/part-checks';
import { animationEditProblem } from '@velmora/core/edits/written-pair/broken-animation';
import { commentFileEdits, type PairSigner } from '@velmora/core/edits/written-pair/comment-changes';
import { lockedObjectEdited, type ShownSlide } from '@velmora/core/edits/written-pair/locked-objects';
import { type PairOverlaps, writtenPairRefusal } from '@velmora/core/edits/written-pair/refusals';
import { dataKey } from '@velmora/core/base/data/plain-data';
import { PRESENTATION_FILE, PRESENTATION_MARKDOWN_FILE } from '@velmora/core/base/names/member-paths';
import { issuesNotIn } from '@velmora/core/issues/issue-list';
import type { Issue } from '@velmora/core/issues/issue';
import { PresentationOperationRefusedError } from '@velmora/core/messages/refused-operation';
import { joinPairPages, type PairPages, splitPairPages } from '@velmora/core/presentation/file/pair-pages';
import type { CompositeReading } from '@velmora/core/presentation/file/read-pair';
import type { PresentationRecord, SlideRecord } from '@velmora/core/presentation/file/records';
import { unknownSlideLinkIssues } from '@velmora/core/scene/checks/slide-links';
import { resolveSlide } from '@velmora/core/scene/resolve-slide';
import { readPresentationPair } from '../../documents/build-from-pair.ts';
import type { DocumentHost } from '../../documents/document-host.ts';
import type { PairOnDisk } from '../../documents/pair-state.ts';
import { planExternalMerge } from '../../outside-changes/merge-document.ts';
import { editedInSharedForm } from '../../outside-changes/shared-form.ts';
import { settledHere } from '../../outside-slides/settled-slides.ts';

const known = new WeakMap<PresentationRecord, { readonly disk: PairOnDisk; readonly parts: PairPages }>();

/** The presentation in parts, as a save would write it now. */
export function presentationParts({ core, pair }: DocumentHost, document = core.document): PairPages {
  const { disk } = pair;
  const before = known.get(document);
  if (before?.disk === disk) return before.parts;
  const parts = splitPairPages(pair.copied(document, document.id));
  known.set(document, { disk, parts });
  return parts;
}

export interface WrittenPair {
  readonly written: EditedParts;
  /** The slides that were edited, as they are shown before and after. */
  readonly slides: readonly { readonly before?: ShownSlide; readonly after: ShownSlide }[];
  /** What is wrong now and wasn't before, and the other way round. */
  readonly issues: readonly Issue[];
  readonly cleared: readonly Issue[];
  readonly write: () => void;
}

/** Throws what a program is told whose edits can't be taken in. Nothing has changed then. */
export async function takeWrittenPair(
  host: DocumentHost,
  edits: readonly PartEdit[],
  { signer, origin }: { readonly signer: PairSigner; readonly origin: string },
): Promise<WrittenPair> {
  const { core, folder, handles } = host;
  const theme = host.theme.resolved;
  const live = core.document;
  const parts = presentationParts(host);
  const written = applyPartEdits(parts, edits, live);

  const layouts = new Map(live.slides.map(({ id, layout }) => [id, layout]));
  const edited = new Set(written.touched.pages);
  const [before, after] = (await Promise.all(
    [parts, written].map((pages) => readEdited(folder.root, pages, edited, layouts)),
  )) as [CompositeReading, CompositeReading];
  const unread = issuesNotIn(after.issues, before.issues, placelessKey).filter(isError);
  if (!before.record || !after.record || unread.length > 0) {
    throw writtenPairRefusal({ status: 'refused', issues: unread.map(withoutLines) });
  }
  const field = changedFixedField(before.record, after.record);
  if (field !== undefined) throw writtenPairRefusal({ status: 'fixed-field', field });
  const signed = commentFileEdits(before.record, after.record, signer, new Date().toISOString());
  if ('refused' in signed) throw writtenPairRefusal({ status: 'comment', refusals: signed.refused });

  const read = editedInSharedForm(signed.document, live.slides, edited, theme);
  const { saveId, mdSaveId, unreadable } = live;
  const own = { saveId, mdSaveId, unreadable };
  const taken = written.touched.deck ? withGiven(read, own) : { ...live, slides: read.slides };
  const shownIn = (presentation: PresentationRecord, slide: SlideRecord) => {
    const { slide: shown, issues } = resolveSlide(presentation, slide, theme);
    const slideIds = new Set(presentation.slides.map(({ id }) => id));
    return { record: slide, shown, issues: [...issues, ...unknownSlideLinkIssues(shown, slideIds)] };
  };
  const knownSlides = new Map(live.slides.map((slide) => [slide.id, slide]));
  const settled = settledHere(host, live);
  const slides = taken.slides.flatMap((slide) => {
    const earlier = knownSlides.get(slide.id);
    if (!edited.has(slide.id) || slide === earlier) return [];
    const was = earlier && shownIn(live, earlier);
    const locked = was && !theme.refusal && lockedObjectEdited(was, shownIn(taken, slide));
    if (locked) throw writtenPairRefusal({ status: 'locked', slideId: slide.id, objectId: locked });
    const is = shownIn(taken, earlier ? settled(earlier, slide) : slide);
    const message = theme.refusal ? undefined : animationEditProblem(was, is, theme.master);
    if (message) throw writtenPairRefusal({ status: 'animation', slideId: slide.id, message });
    return [{ ...(was && { before: was }), after: is }];
  });
  const issuesOf = (reading: CompositeReading, shown: readonly (ReturnType<typeof shownIn> | undefined)[]) => [
    ...reading.issues.map(withoutLines),
    ...shown.flatMap((each) => each?.issues ?? []),
  ];
  const found = issuesOf(
    after,
    slides.map((slide) => slide.after),
  );
  const had = issuesOf(
    before,
    slides.map((slide) => slide.before),
  );
  const issues = issuesNotIn(found, had);
  if (issues.some(isError)) throw writtenPairRefusal({ status: 'refused', issues: issues.filter(isError) });

  const next = new Map(slides.map((slide) => [slide.after.record.id, slide.after.record]));
  const file = { ...taken, slides: taken.slides.map((slide) => next.get(slide.id) ?? slide) };
  const write = () => {
    try {
      planExternalMerge(handles, live, file, { theme, origin, overlaps: 'refuse' }).commit();
    } catch (error) {
      const message = error instanceof PresentationOperationRefusedError ? error.authorMessage : undefined;
      if (message?.code !== 'edit.import-overlap') throw error;
      throw writtenPairRefusal({ status: 'overlaps', ...(message.values as PairOverlaps) });
    }
  };
  return { written, slides, issues, cleared: issuesNotIn(had, found), write };
}

/** The files with a stand-in for each slide that wasn't edited. */
function readEdited(
  root: string,
  { deck, pages }: PairPages,
  edited: ReadonlySet<string>,
  layouts: ReadonlyMap<string, string>,
): Promise<CompositeReading> {
  const standIns = Array.from(pages, ([id, page]) => {
    const layout = edited.has(id) ? undefined : layouts.get(id);
    return [id, layout === undefined ? page : { md: '', velc: JSON.stringify({ layout }) }] as const;
  });
  const texts = joinPairPages({ deck, pages: new Map(standIns) });
  return readPresentationPair(root, {
    ...texts,
    jsonPath: PRESENTATION_FILE,
    markdownPath: PRESENTATION_MARKDOWN_FILE,
  });
}

/** What makes the presentation the one that it is. */
const FIXED_FIELDS = {
  velmora: 'format',
  type: 'type',
  id: 'id',
  'save-id': 'saveId',
  'md-save-id': 'mdSaveId',
  theme: 'theme',
} as const satisfies Readonly<Record<string, keyof PresentationRecord>>;

function changedFixedField(before: PresentationRecord, after: PresentationRecord): string | undefined {
  return Object.entries(FIXED_FIELDS).find(([, name]) => before[name] !== after[name])?.[0];
}

function withGiven(record: PresentationRecord, values: { readonly [Name in keyof PresentationRecord]?: unknown }) {
  const given = Object.entries(values).filter(([, value]) => value !== undefined);
  return { ...record, ...Object.fromEntries(given) };
}

const isError = ({ severity }: Issue) => severity === 'error';

/** Lines were counted in files that nobody has. */
function withoutLines(issue: Issue): Issue {
  return issue.location ? { ...issue, location: { file: issue.location.file } } : issue;
}

function placelessKey({ code, authorMessage, message, at, slideId, objectId }: Issue): string {
  return dataKey([code, authorMessage ?? message, at, slideId, objectId]);
}
