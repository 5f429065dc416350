/**
 * What another program wrote into the parts of an open presentation, checked and made ready to be merged.
 *
 * Only slides that were edited are read. For each of the others a stand-in is in the files, and their records stay the
 * very same: an edit costs as much in a presentation of 500 slides as in one of five.
 */
import { applyPartEdits, type EditedParts, type PartEdit } from '@velmora/core/edits/quoted/part-checks';
import { animationEditProblem } from '@velmora/core/edits/written-pair/broken-animation';
import { commentFileEdits, type PairSigner, withCommentStamps } from '@velmora/core/edits/written-pair/comment-changes';
import { lockedObjectEdited, type ResolvedRecord } from '@velmora/core/edits/written-pair/locked-objects';
import { type PairOverlaps, writtenPairRefusal } from '@velmora/core/edits/written-pair/refusals';
import { dataKey } from '@velmora/core/base/data/plain-data';
import { PRESENTATION_FILE, PRESENTATION_MARKDOWN_FILE } from '@velmora/core/base/names/member-paths';
import { issuesNotIn } from '@velmora/core/issues/issue-list';
import type { Issue } from '@velmora/core/issues/issue';
import { PresentationOperationRefusedError } from '@velmora/core/messages/refused-operation';
import { joinPairPages, type PairPages } from '@velmora/core/presentation/file/pair-pages';
import type { CompositeReading } from '@velmora/core/presentation/file/read-pair';
import type { PresentationRecord, SlideRecord } from '@velmora/core/presentation/file/records';
import { unknownSlideLinkIssues } from '@velmora/core/scene/checks/slide-links';
import { resolveSlide } from '@velmora/core/scene/resolve-slide';
import { textInDefaultBoxIssues } from '@velmora/core/scene/word-objects';
import type { ResolvedTheme } from '@velmora/core/themes/records';
import { readPresentationPair } from '../../documents/pair-reader.ts';
import type { DocumentHost } from '../../documents/document-host.ts';
import { planExternalMerge } from '../../outside-changes/merge-document.ts';
import { editedInSharedForm } from '../../outside-changes/shared-form.ts';
import { settledHere } from '../../outside-slides/settled-slides.ts';

/** The presentation in parts, as a save would write it now. */
export function presentationParts({ core, pair }: DocumentHost): PairPages {
  return pair.parts(core.document);
}

export interface TakenPair {
  readonly written: EditedParts;
  readonly slides: readonly ComparedSlide[];
  /** What is wrong now and wasn't before, and the other way round. */
  readonly issues: readonly Issue[];
  readonly cleared: readonly Issue[];
  readonly write: () => void;
}

/** A slide as it is shown before and after the edits. */
export interface ComparedSlide {
  /** Absent for a new one. */
  readonly before?: CheckedSlide;
  readonly after: CheckedSlide;
}

interface CheckedSlide extends ResolvedRecord {
  readonly issues: readonly Issue[];
}

/** Throws what a program is told whose edits can't be taken in. Nothing has changed then. */
export async function takeWrittenPair(
  host: DocumentHost,
  edits: readonly PartEdit[],
  { signer, origin }: { readonly signer: PairSigner; readonly origin: string },
): Promise<TakenPair> {
  const live = host.core.document;
  const parts = presentationParts(host);
  const written = applyPartEdits(parts, edits, live);
  const now = new Date().toISOString();
  const readings = await readBoth(host, parts, withStamps(written, signer, now));
  const signed = signedDocument(readings, signer, now);
  const taken = inLiveForm(host, signed, written.touched);
  const slides = editedSlides(host, taken, new Set(written.touched.pages));

  const issuesOf = (side: 'before' | 'after') => [
    ...readings[side].issues.map(withoutLines),
    ...slides.flatMap((slide) => slide[side]?.issues ?? []),
  ];
  const [had, found] = [issuesOf('before'), issuesOf('after')];
  const issues = issuesNotIn(found, had);
  if (issues.some(isError)) throw writtenPairRefusal({ status: 'refused', issues: issues.filter(isError) });

  const next = new Map(slides.map(({ after: { record } }) => [record.id, record]));
  const file = { ...taken, slides: taken.slides.map((slide) => next.get(slide.id) ?? slide) };
  const placeless = textInDefaultBoxIssues(
    { record: file, slides: slides.map(({ after }) => after.shown) },
    { record: live, slides: slides.flatMap(({ before }) => before?.shown ?? []) },
    [...next.keys()],
  );
  const write = () => mergeInto(host, live, file, origin);
  return { written, slides, issues: [...issues, ...placeless], cleared: issuesNotIn(had, found), write };
}

// Reading

/** The files without and with the edits, read in the same way. */
interface BothReadings {
  readonly before: CompositeReading;
  readonly after: CompositeReading;
}

async function readBoth(
  { core, folder }: DocumentHost,
  parts: PairPages,
  { touched, ...written }: EditedParts,
): Promise<BothReadings> {
  const layouts = new Map(core.document.slides.map(({ id, layout }) => [id, layout]));
  const read = (pages: PairPages) => readEdited(folder.root, pages, new Set(touched.pages), layouts);
  return { before: await read(parts), after: await read(written) };
}

function withStamps({ deck, ...written }: EditedParts, signer: PairSigner, now: string): EditedParts {
  return {
    ...written,
    deck: written.touched.deck ? { ...deck, velc: withCommentStamps(deck.velc, signer, now) } : deck,
  };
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

/** What was read, with new comments under the name of whoever edits. */
function signedDocument({ before, after }: BothReadings, signer: PairSigner, now: string): PresentationRecord {
  const unread = issuesNotIn(after.issues, before.issues, placelessKey).filter(isError);
  if (!before.record || !after.record || unread.length > 0) {
    throw writtenPairRefusal({ status: 'refused', issues: unread.map(withoutLines) });
  }
  const field = changedFixedField(before.record, after.record);
  if (field !== undefined) throw writtenPairRefusal({ status: 'fixed-field', field });
  const signed = commentFileEdits(before.record, after.record, signer, now);
  if ('refused' in signed) throw writtenPairRefusal({ status: 'comment', refusals: signed.refused });
  return signed.document;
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

/** As the shared document would give it. What wasn't edited is what it holds, also where files can't say it. */
function inLiveForm(
  { core, theme }: DocumentHost,
  document: PresentationRecord,
  { deck, pages }: EditedParts['touched'],
): PresentationRecord {
  const live = core.document;
  const read = editedInSharedForm(document, live.slides, new Set(pages), theme.resolved);
  if (!deck) return { ...live, slides: read.slides };
  const { saveId, mdSaveId, unreadable } = live;
  return {
    ...read,
    ...(saveId !== undefined && { saveId }),
    ...(mdSaveId !== undefined && { mdSaveId }),
    ...(unreadable && { unreadable }),
  };
}

// Slides

/** The slides that differ, with what follows from their edits. */
function editedSlides(
  host: DocumentHost,
  taken: PresentationRecord,
  edited: ReadonlySet<string>,
): readonly ComparedSlide[] {
  const live = host.core.document;
  const theme = host.theme.resolved;
  const known = new Map(live.slides.map((slide) => [slide.id, slide]));
  const settled = settledHere(host, live);
  return taken.slides.flatMap((slide) => {
    const earlier = known.get(slide.id);
    if (!edited.has(slide.id) || slide === earlier) return [];
    const before = earlier && checkedSlide(live, earlier, theme);
    if (before && !theme.refusal) refuseLocked(before, checkedSlide(taken, slide, theme));
    const after = checkedSlide(taken, earlier ? settled(earlier, slide) : slide, theme);
    const message = theme.refusal ? undefined : animationEditProblem(before, after, theme.master);
    if (message) throw writtenPairRefusal({ status: 'animation', slideId: slide.id, message });
    return [{ ...(before && { before }), after }];
  });
}

function checkedSlide(presentation: PresentationRecord, record: SlideRecord, theme: ResolvedTheme): CheckedSlide {
  const { slide: shown, issues } = resolveSlide(presentation, record, theme);
  const slideIds = new Set(presentation.slides.map(({ id }) => id));
  return { record, shown, issues: [...issues, ...unknownSlideLinkIssues(shown, slideIds)] };
}

function refuseLocked(before: ResolvedRecord, after: ResolvedRecord): void {
  const objectId = lockedObjectEdited(before, after);
  if (objectId !== undefined) throw writtenPairRefusal({ status: 'locked', slideId: after.record.id, objectId });
}

// Writing

/** Somebody else in the room may have changed the same things since the files were read. */
function mergeInto(
  { handles, theme }: DocumentHost,
  live: PresentationRecord,
  file: PresentationRecord,
  origin: string,
): void {
  try {
    planExternalMerge(handles, live, file, { theme: theme.resolved, origin, overlaps: 'refuse' }).commit();
  } catch (error) {
    const message = error instanceof PresentationOperationRefusedError ? error.authorMessage : undefined;
    if (message?.code !== 'edit.import-overlap') throw error;
    throw writtenPairRefusal({ status: 'overlaps', ...(message.values as PairOverlaps) });
  }
}

// Issues

const isError = ({ severity }: Issue) => severity === 'error';

/** Lines were counted in files that nobody has. */
function withoutLines(issue: Issue): Issue {
  return issue.location ? { ...issue, location: { file: issue.location.file } } : issue;
}

function placelessKey({ code, authorMessage, message, at, slideId, objectId }: Issue): string {
  return dataKey([code, authorMessage ?? message, at, slideId, objectId]);
}
