/**
 * What was done here, moved onto somebody else's document. Both may have been edited apart for a while; from then on
 * every change fits into both.
 */
import { isThemeKey } from '@velmora/core/base/names/member-paths';
import { isLowercaseCanonicalUuid } from '@velmora/core/base/text/stable-ids';
import type { PresentationRecord } from '@velmora/core/presentation/file/records';
import type { ResolvedTheme } from '@velmora/core/themes/records';
import { applyCheckedUpdate, newSharedDocument } from '../../shared/document/crdt.ts';
import { readSequenceValue, writeSequenceValue } from '../../shared/document/entity-values.ts';
import { type SharedDocumentHandles, sharedDocumentHandles } from '../../shared/document/layout.ts';
import { ORIGINS } from '../../shared/document/origins.ts';
import { readSharedPresentation } from '../../shared/document/read-presentation.ts';
import { hasHadSlide } from '../../shared/document/write-slide.ts';
import { rebuildFromUpdate } from '../collaboration/document-copies.ts';
import { claimFiles } from '../collaboration/document-marks.ts';
import type { RebasePlan } from '../collaboration/room-link.ts';
import { commonSaveGround, type SaveEntry, savesIn } from '../collaboration/save-chain.ts';
import { countedWords } from '../outside-changes/counted-words.ts';
import { type ExternalMerge, planExternalMerge } from '../outside-changes/merge-document.ts';
import { sameSlideState, slideState } from '../outside-changes/slide-state.ts';
import { additionsOf } from './copy-additions.ts';
import { type KnownSaves, unstamped } from './earlier-files/known-saves.ts';
import { TypedWords, wordsOf } from './typed-words.ts';

export interface DocumentHere {
  readonly handles: SharedDocumentHandles;
  readonly document: PresentationRecord;
  readonly theme: ResolvedTheme;
  readonly saves: KnownSaves;
}

export interface MovedDocument {
  readonly handles: SharedDocumentHandles;
  /** It holds changes that the other one lacks. */
  readonly isChanged: boolean;
  /** Something that was done here isn't in it. */
  readonly losesWords: boolean;
}

/** Null when theirs is another presentation. */
export function movedDocument(here: DocumentHere, plan: RebasePlan): MovedDocument | null {
  const { handles, base } = plan.onto ? theirDocument(here, plan) : commonGround(here, plan);
  mendNames(handles, here.document);
  const theirs = readSharedPresentation(handles);
  if (theirs.id !== here.document.id) {
    handles.doc.destroy();
    return null;
  }
  carryMarks(here.handles, handles);
  if (plan.isViewed) return { handles, isChanged: false, losesWords: hasOwnWords(here.document, theirs) };

  const sides = base
    ? { base: unstamped(base), file: unstamped(here.document) }
    : additionsOf(here.document, theirs, () => undefined);
  const options = { theme: here.theme, overlaps: 'apart', typing: 'mixed', origin: ORIGINS.room } as const;
  const merge = planExternalMerge(handles, sides.base, sides.file, options);
  const { changed, overwrites } = merge.commit();
  const losesWords = overwrites !== undefined && lacksChanges(readSharedPresentation(handles), sides, merge);
  return { handles, isChanged: changed, losesWords };
}

/** Both may have changed the same text, and all words of both stand there. */
function lacksChanges(
  merged: PresentationRecord,
  { base, file }: { readonly base: PresentationRecord; readonly file: PresentationRecord },
  { rewritten }: Pick<ExternalMerge, 'rewritten'>,
): boolean {
  const own = new TypedWords();
  own.note(base, file);
  if (own.areLost(file, merged)) return true;
  const states = new Map(merged.slides.map((slide) => [slide.id, slideState(slide)]));
  return Array.from(rewritten).some(([id, wanted]) => {
    const is = states.get(id);
    return wanted && is && !sameSlideState({ ...wanted, text: is.text, notes: is.notes }, is);
  });
}

/**
 * A program may have written an id or a theme into the room that no file can have. Whoever was there then goes on with
 * the sound ones that he knew, and so does whoever comes.
 */
function mendNames({ doc, meta, settings }: SharedDocumentHandles, { id, theme }: PresentationRecord): void {
  const [theirId, theirTheme] = [meta.get('id'), readSequenceValue(settings, 'theme')];
  doc.transact(() => {
    if (typeof theirId !== 'string' || !isLowercaseCanonicalUuid(theirId)) meta.set('id', id);
    if (typeof theirTheme !== 'string' || !isThemeKey(theirTheme)) writeSequenceValue(settings, 'theme', theme);
  }, ORIGINS.room);
}

function hasOwnWords(here: PresentationRecord, theirs: PresentationRecord): boolean {
  const known = countedWords(theirs.slides.flatMap(({ text, notes = '' }) => [...Object.values(text), notes]));
  return here.slides.some((slide) => [...wordsOf(slide)].some((word) => !known.has(word)));
}

interface Target {
  readonly handles: SharedDocumentHandles;
  /** The presentation as both last had it, as far as that is known. */
  readonly base: PresentationRecord | undefined;
}

/** Since they parted, each may have taken in what the other one saved. */
function commonGround({ handles, saves }: DocumentHere, plan: RebasePlan): Target {
  const { common, rebuilt } = rebuildFromUpdate(handles, plan);
  const isShared = sharedSaves(handles, rebuilt);
  const base = saves.latest((id) => isShared(id) && !common.saves.has(id)) ?? readSharedPresentation(common);
  common.doc.destroy();
  return { handles: rebuilt, base: withoutUnmet(base, rebuilt) };
}

/**
 * Only half of a new slide may have reached whoever made the save. What it lacked was joined from here, and he has never
 * had the slide: he can't have deleted it.
 */
function withoutUnmet(
  base: PresentationRecord,
  theirs: SharedDocumentHandles,
  isHalf = (_slideId: string) => true,
): PresentationRecord {
  return { ...base, slides: base.slides.filter(({ id }) => hasHadSlide(theirs, id) || !isHalf(id)) };
}

function theirDocument({ handles: here, saves }: DocumentHere, { update }: RebasePlan): Target {
  const doc = newSharedDocument(false);
  applyCheckedUpdate(doc, update, ORIGINS.room);
  const handles = sharedDocumentHandles(doc);
  const isShared = sharedSaves(here, handles);
  const saved = saves.latest(isShared);
  if (!saved) return { handles, base: savedHere(here, isShared) };
  return { handles, base: withoutUnmet(saved, handles, (id) => saves.isHalf(saved, id)) };
}

/** Whether both documents list a save. */
function sharedSaves(here: SharedDocumentHandles, theirs: SharedDocumentHandles): (id: string) => boolean {
  const ours = new Map(savesIn(here));
  const shared = new Set(savesIn(theirs).flatMap(([id, save]) => (isSameSave(save, ours.get(id)) ? [id] : [])));
  return (id) => shared.has(id);
}

/** Saves whose files haven't come to this computer yet: the document itself tells what they said. */
function savedHere(here: SharedDocumentHandles, isShared: (id: string) => boolean): PresentationRecord | undefined {
  const ground = commonSaveGround(here, isShared);
  const said = ground && readSharedPresentation(ground);
  ground?.doc.destroy();
  return said;
}

/** A document may have been built when only one of the two files had arrived. */
function isSameSave(save: SaveEntry, other: SaveEntry | undefined): boolean {
  return save.json === other?.json && save.markdown === other.markdown;
}

/** The files that were claimed here, and the saves: when these arrive they are no news. */
function carryMarks(from: SharedDocumentHandles, to: SharedDocumentHandles): void {
  claimFiles(to, Array.from(from.claims.keys()));
  to.doc.transact(() => {
    for (const [id, { json, markdown }] of savesIn(from)) {
      if (!to.saves.has(id)) to.saves.set(id, { n: 0, json, markdown });
    }
  }, ORIGINS.pairWriter);
}
