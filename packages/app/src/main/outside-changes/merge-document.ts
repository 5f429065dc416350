/**
 * Files that another program changed, merged into the open presentation.
 *
 * Three records meet: the presentation as the files and the document last both had it, as the files have it now, and as
 * the document has it now. Everything is decided before anything is written. Where both sides changed the same thing,
 * the first answer keeps what stands here; the caller may then write what the files say, as a change of its own that
 * the author can undo.
 */
import type { PlainRecord } from '@velmora/core/base/data/plain-data';
import { namedRecord, sameData } from '@velmora/core/base/data/plain-data';
import { PresentationOperationRefusedError } from '@velmora/core/messages/refused-operation';
import { commentSource } from '@velmora/core/presentation/file/comments';
import type { CommentRecord, PresentationRecord, SlideRecord } from '@velmora/core/presentation/file/records';
import type { ResolvedTheme } from '@velmora/core/themes/records';
import { newCommentMap, settingsValues } from '../../shared/document/build.ts';
import { SharedMap } from '../../shared/document/crdt.ts';
import { isLive } from '../../shared/document/element-registry.ts';
import {
  initSequenceValues,
  readSequenceValue,
  readSequenceValues,
  writeSequenceValues,
} from '../../shared/document/entity-values.ts';
import {
  DELETED,
  type EntityMap,
  isSlideMap,
  repliesOf,
  type SharedDocumentHandles,
} from '../../shared/document/layout.ts';
import { planNavigation } from '../../shared/document/navigation.ts';
import { ORIGINS } from '../../shared/document/origins.ts';
import { readSharedPresentation } from '../../shared/document/read-presentation.ts';
import { newSlideMap } from '../../shared/document/write-slide.ts';
import { type MergedNavigation, mergeNavigation } from './merge-navigation.ts';
import { mergeSlide, SlideMerge } from './merge-slide.ts';
import type { Side, Typing, Versions } from './merge-words.ts';
import {
  type ById,
  changedKeys,
  isReworded,
  sameSlideState,
  slideAmidChange,
  type SlideState,
  slideState,
  writeSlideState,
} from './slide-state.ts';

export interface MergeOptions {
  readonly theme?: ResolvedTheme | undefined;
  /** Merges these slides and nothing else. None is added or removed. */
  readonly slides?: ReadonlySet<string>;
  /** These slides, which both sides changed, are taken from one side as a whole. */
  readonly whole?: ReadonlySet<string> | undefined;
  /**
   * What becomes of things that both sides changed. `refuse`: nothing is merged. `apart`: they stay as they are, and the
   * report can write them. `file-wins`: they are taken from the files at once.
   */
  readonly overlaps?: 'refuse' | 'apart' | 'file-wins';
  readonly origin?: unknown;
  /** A colleague wrote the files, who types at the same time: what both add to a sentence stays. */
  readonly typing?: Typing | undefined;
  /** Slides whose place whoever wrote the files had never read. */
  readonly unplaced?: ReadonlySet<string> | undefined;
  /** Gives a slide what follows from its changes. Asked with the slide as it was here, and as the merge leaves it. */
  readonly settled?: (before: SlideRecord, after: SlideRecord) => SlideRecord;
}

export interface MergeReport {
  readonly changed: boolean;
  readonly slides: {
    readonly added: readonly string[];
    readonly removed: readonly string[];
    readonly changed: readonly string[];
  };
  /** Writes what the files say where both sides changed the same. It runs inside a transaction of the caller. */
  readonly overwrites?: () => void;
}

export type OverlappingPart = 'settings' | 'frontmatter' | 'comments' | 'sections';

export interface WholeState {
  readonly settings: PlainRecord;
  /** The footer, the names of sections, and what comments say. */
  readonly headings: readonly string[];
  /** The slides in their order. */
  readonly slideIds: readonly string[];
}

export interface ExternalMerge {
  /** The slides that are other ones once everything is written, overwrites too; null for those that go. */
  readonly rewritten: ReadonlyMap<string, SlideState | null>;
  /** What belongs to no slide alone, as it is then; nothing where only slides are merged. */
  readonly whole: WholeState | undefined;
  readonly commit: () => MergeReport;
}

/**
 * Plans the merge, and tells what it does to the slides. Its commit is called before the document changes again. Both
 * records are given as the shared document would give them.
 */
export function planExternalMerge(
  handles: SharedDocumentHandles,
  base: PresentationRecord,
  file: PresentationRecord,
  options: MergeOptions = {},
): ExternalMerge {
  if (file.id !== base.id) {
    throw new PresentationOperationRefusedError({
      code: 'edit.other-presentation',
      values: { file: file.id, shared: base.id },
    });
  }
  const { overlaps = 'file-wins', origin = ORIGINS.outside } = options;
  const sides = { base, live: readSharedPresentation(handles), file };
  const kept = mergedPresentation(handles, sides, overlaps === 'file-wins' ? 'file' : 'live', options);
  const isOverlapping = kept.slideOverlaps.size > 0 || kept.partOverlaps.size > 0;
  if (overlaps === 'refuse' && isOverlapping) throw overlapRefusal(kept);
  const taken = overlaps === 'apart' && isOverlapping ? mergedPresentation(handles, sides, 'file', options) : undefined;

  const last = taken ?? kept;
  const known = new Map(sides.live.slides.map((slide) => [slide.id, slide]));
  const write = (merged: MergedPresentation, now: ById<SlideRecord>) =>
    writeMerged(handles, merged, { known, now }, options);
  const commit = (): MergeReport => {
    if (kept.changes) handles.doc.transact(() => write(kept, known), origin);
    const { added, removed, changed } = kept;
    return {
      changed: kept.changes,
      slides: { added, removed, changed },
      ...(taken && { overwrites: () => write(withoutWritten(taken, kept), new Map()) }),
    };
  };
  return {
    rewritten: new Map([...last.slides, ...last.removed.map((id) => [id, null] as const)]),
    whole: last.whole && wholeOf(last.whole),
    commit,
  };
}

export function wholeState(record: PresentationRecord): WholeState {
  const navigation = { sections: [], ...record };
  return wholeOf({ settings: settingsValues(record), navigation, comments: commentStates(record) });
}

function wholeOf({ settings, navigation: { sections, slides }, comments }: Omit<MergedWhole, 'meta'>): WholeState {
  const messages = Array.from(comments.values(), ({ values, replies }) => [values, ...Object.values(replies)]).flat();
  const headings = [settings['footer'] ?? '', ...sections.map(({ name }) => name), ...messages.map(({ text }) => text)];
  return { settings, headings: headings.map(String), slideIds: slides.map(({ id }) => id) };
}

/** Only what the first answer left as it was. */
function withoutWritten(taken: MergedPresentation, kept: MergedPresentation): MergedPresentation {
  const differing = Array.from(taken.slides).filter(([id, state]) => {
    const written = kept.slides.get(id);
    return !written || !sameSlideState(written, state);
  });
  return { ...taken, slides: new Map(differing) };
}

function overlapRefusal({ slideOverlaps, partOverlaps }: MergedPresentation): PresentationOperationRefusedError {
  const parts = Object.fromEntries(Array.from(partOverlaps, (part) => [part, true as const]));
  return new PresentationOperationRefusedError({
    code: 'edit.import-overlap',
    values: { slides: [...slideOverlaps], ...parts },
  });
}

// Deciding

interface CommentState {
  readonly record: CommentRecord;
  readonly values: PlainRecord;
  /** By their ids. No map: whether a side has changed the comment is told by comparing its data. */
  readonly replies: Readonly<Record<string, PlainRecord>>;
}

interface MergedWhole {
  readonly meta: PlainRecord;
  readonly settings: PlainRecord;
  readonly comments: ById<CommentState>;
  readonly navigation: MergedNavigation;
}

interface MergedPresentation {
  /** Absent where only some slides are merged. */
  readonly whole?: MergedWhole;
  /** The slides that the merge changes. */
  readonly slides: ById<SlideState>;
  readonly changes: boolean;
  readonly added: readonly string[];
  readonly removed: readonly string[];
  readonly changed: readonly string[];
  readonly slideOverlaps: ReadonlySet<string>;
  readonly partOverlaps: ReadonlySet<OverlappingPart>;
}

const NOTHING: SlideState = {
  values: {},
  objects: new Map(),
  painted: [],
  text: new Map(),
  notes: '',
  steps: new Map(),
};

function mergedPresentation(
  handles: SharedDocumentHandles,
  sides: Versions<PresentationRecord>,
  favoured: Side,
  { slides: only, whole: apart, typing, unplaced }: MergeOptions,
): MergedPresentation {
  const slidesIn = ({ slides }: PresentationRecord) => new Map(slides.map((slide) => [slide.id, slide]));
  const [base, live, file] = [slidesIn(sides.base), slidesIn(sides.live), slidesIn(sides.file)];
  const slides = new Map<string, SlideState>();
  const slideOverlaps = new Set<string>();
  const [added, removed]: [string[], string[]] = [[], []];
  const stays = new Set<string>();
  for (const id of new Set([...live.keys(), ...file.keys()])) {
    if (only && !only.has(id)) continue;
    const [before, ours, theirs] = [base.get(id), live.get(id), file.get(id)];
    if (ours && theirs) {
      stays.add(id);
      if (theirs === before || theirs === ours) continue;
      const states = { base: before ? slideState(before) : NOTHING, live: slideState(ours), file: slideState(theirs) };
      const merged = apart?.has(id)
        ? { state: states[favoured], overlaps: true }
        : mergeSlide(states, favoured, typing, handles.slides.get(id));
      if (merged.overlaps) slideOverlaps.add(id);
      if (!sameSlideState(merged.state, states.live)) slides.set(id, merged.state);
    } else if (only) continue;
    else if (ours) {
      const isChanged = before !== undefined && !sameSlide(before, ours);
      if (isChanged) slideOverlaps.add(id);
      if (!before || (isChanged && favoured === 'live')) stays.add(id);
      else removed.push(id);
    } else if (theirs) {
      const isChanged = before !== undefined && !sameSlide(before, theirs);
      if (isChanged) slideOverlaps.add(id);
      if (before && !(isChanged && favoured === 'file')) continue;
      stays.add(id);
      added.push(id);
      slides.set(id, slideState(theirs));
    }
  }
  const changed = [...slides.keys()].filter((id) => live.has(id));
  const partOverlaps = new Set<OverlappingPart>();
  const slidesChange = slides.size > 0 || removed.length > 0;
  if (only) {
    return { slides, changes: slidesChange, added, removed, changed, slideOverlaps, partOverlaps };
  }

  const merging = <Result>(part: OverlappingPart, work: (merge: SlideMerge) => Result): Result => {
    const merge = new SlideMerge(favoured);
    const result = work(merge);
    if (merge.overlaps) partOverlaps.add(part);
    return result;
  };
  const placing = new Map<string, SlideMerge>();
  const slideMerge = (id: string): SlideMerge => {
    if (!placing.has(id)) placing.set(id, new SlideMerge(favoured));
    return placing.get(id)!;
  };
  const navigation = merging('sections', (merge) => mergeNavigation(sides, stays, merge, slideMerge, unplaced));
  for (const [id, { overlaps }] of placing) if (overlaps) slideOverlaps.add(id);
  const commentsOf = {
    base: commentStates(sides.base),
    live: commentStates(sides.live),
    file: commentStates(sides.file),
  };
  const meta = { base: identityOf(sides.base), live: identityOf(sides.live), file: identityOf(sides.file) };
  const values = {
    base: settingsValues(sides.base),
    live: settingsValues(sides.live),
    file: settingsValues(sides.file),
  };
  const frontmatter = merging('frontmatter', (merge) => merge.values(pick(values, (key) => key === 'frontmatter')));
  const whole = {
    meta: sameData(meta.base, meta.file) ? meta.live : meta.file,
    settings: {
      ...merging('settings', (merge) => merge.values(pick(values, (key) => key !== 'frontmatter'))),
      ...frontmatter,
    },
    comments: merging('comments', (merge) => mergeComments(commentsOf, merge)),
    navigation,
  };
  const wholeChanges =
    !sameData(whole.meta, meta.live) ||
    !sameData(whole.settings, values.live) ||
    !sameComments(whole.comments, commentsOf.live) ||
    !sameNavigation(navigation, sides.live);
  return {
    whole,
    slides,
    changes: slidesChange || wholeChanges,
    added,
    removed,
    changed,
    slideOverlaps,
    partOverlaps,
  };
}

function sameNavigation(a: MergedNavigation, { sections = [], slides }: PresentationRecord): boolean {
  return (
    sameData(a.sections, sections) &&
    a.slides.length === slides.length &&
    a.slides.every(({ id, section }, at) => id === slides[at]!.id && section === slides[at]!.section)
  );
}

function sameSlide(a: SlideRecord, b: SlideRecord): boolean {
  return a === b || sameSlideState(slideState(a), slideState(b));
}

function identityOf({ id, type, saveId, mdSaveId }: PresentationRecord): PlainRecord {
  return { id, type, 'save-id': saveId, 'md-save-id': mdSaveId };
}

function pick({ base, live, file }: Versions<PlainRecord>, wanted: (key: string) => boolean): Versions<PlainRecord> {
  const picked = (values: PlainRecord) => namedRecord(Object.entries(values).filter(([key]) => wanted(key)));
  return { base: picked(base), live: picked(live), file: picked(file) };
}

// Comments

function commentStates({ comments = [] }: PresentationRecord): Map<string, CommentState> {
  return new Map(
    comments.map((record) => {
      const { replies = {}, ...values } = commentSource(record);
      return [record.id, { record, values, replies: replies as CommentState['replies'] }];
    }),
  );
}

function mergeComments(sides: Versions<ById<CommentState>>, merge: SlideMerge): Map<string, CommentState> {
  return merge.entities(sides, ({ base, live, file }) => ({
    record: live.record,
    values: merge.values({ base: base.values, live: live.values, file: file.values }),
    replies: namedRecord(
      merge.entities({ base: repliesIn(base), live: repliesIn(live), file: repliesIn(file) }, (reply) =>
        merge.values(reply),
      ),
    ),
  }));
}

const repliesIn = ({ replies }: CommentState) => new Map(Object.entries(replies));

function sameComments(a: ById<CommentState>, b: ById<CommentState>): boolean {
  const told = (comments: ById<CommentState>) =>
    namedRecord(Array.from(comments, ([id, { values, replies }]) => [id, [values, replies]] as const));
  return sameData(told(a), told(b));
}

// Writing

/**
 * Brings the document to the merged presentation, inside a transaction. Only what differs is written.
 *
 * @param records the slides as they were before the merge, and those that still are so
 */
function writeMerged(
  handles: SharedDocumentHandles,
  { whole, slides }: MergedPresentation,
  { known, now }: { readonly known: ById<SlideRecord>; readonly now: ById<SlideRecord> },
  { theme, settled }: MergeOptions,
): void {
  if (whole) {
    const live = readSharedPresentation(handles);
    for (const [key, value] of changedKeys(identityOf(live), whole.meta)) {
      if (value === undefined) handles.meta.delete(key);
      else handles.meta.set(key, value);
    }
    writeSequenceValues(handles.settings, changedKeys(settingsValues(live), whole.settings));
    writeComments(handles.comments, whole.comments);
    if (!sameNavigation(whole.navigation, live)) writeNavigation(handles, whole.navigation);
  }
  for (const [id, state] of slides) {
    const standing = now.get(id);
    writeSlideState(handles, id, state, theme, standing && slideState(standing));
    const before = known.get(id);
    if (!before || !settled || isReworded(slideState(before), state)) continue;
    const after = slideAmidChange(handles, id);
    const next = settled(before, after);
    if (next !== after) writeSlideState(handles, id, slideState(next), theme, slideState(after));
  }
}

function writeNavigation(handles: SharedDocumentHandles, { sections, slides }: MergedNavigation): void {
  const inserted = new Map<string, EntityMap>();
  for (const { id } of slides) {
    const known = handles.slides.get(id);
    if (!isSlideMap(known)) inserted.set(id, newSlideMap(id, handles));
    else if (readSequenceValue(known, DELETED) === true) writeSequenceValues(known, [[DELETED, undefined]]);
  }
  planNavigation(handles, { sections, slides }, inserted).apply();
}

function writeComments(comments: SharedMap<EntityMap>, next: ById<CommentState>): void {
  for (const [id, comment] of comments.entries()) {
    if (!next.has(id) && isLive(comment)) writeSequenceValues(comment, [[DELETED, true]]);
  }
  for (const [id, { record, values, replies }] of next) {
    const comment = comments.get(id);
    const held = comment && isLive(comment) && repliesOf(comment);
    if (!held) {
      comments.set(id, newCommentMap(record));
      continue;
    }
    writeSequenceValues(comment, changedKeys(readSequenceValues(comment), values));
    for (const [replyId, reply] of held.entries()) {
      if (!Object.hasOwn(replies, replyId) && isLive(reply)) writeSequenceValues(reply, [[DELETED, true]]);
    }
    for (const [replyId, reply] of Object.entries(replies)) {
      const known = held.get(replyId);
      if (known && isLive(known)) writeSequenceValues(known, changedKeys(readSequenceValues(known), reply));
      else {
        const map: EntityMap = new SharedMap();
        initSequenceValues(map, reply);
        held.set(replyId, map);
      }
    }
  }
}
