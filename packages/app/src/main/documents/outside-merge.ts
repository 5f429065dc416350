/**
 * Brings what another program wrote into the open presentation. The document is never read anew over somebody's typing:
 * what was changed in the files is done to each slide here, too.
 */
import { refusedPlaces } from '@velmora/core/presentation/file/keep-json-spelling';
import type { CompositeReading } from '@velmora/core/presentation/file/read-pair';
import type { PresentationRecord } from '@velmora/core/presentation/file/records';
import type { PresentationPair } from '@velmora/core/presentation/file/write-pair';
import { ORIGINS } from '../../shared/document/origins.ts';
import { planExternalMerge } from '../outside-changes/merge-document.ts';
import type { Typing } from '../outside-changes/merge-words.ts';
import { settledHere } from '../outside-slides/settled-slides.ts';
import { unfitSlides } from '../outside-slides/unfit-slides.ts';
import { additionsOf } from './copy-additions.ts';
import { isInCloudDrive } from './copying-service.ts';
import type { ReadFiles } from './earlier-files/earlier-pair.ts';
import type { HostContext } from './host-context.ts';
import { type JoinedFiles, slidesNamedIn, withPartsFromHere } from './earlier-files/joined-slides.ts';
import { baseOf } from './earlier-files/one-merge.ts';
import type { KeptReason } from './kept-words.ts';
import { withLaterWords } from './earlier-files/later-words.ts';
import type { OthersFiles } from './others-files.ts';
import type { ToldReading } from './told-readings.ts';
import { withTypedWords } from './typed-now.ts';

export interface ChangedFiles {
  /** In the document's form. */
  readonly files: ReadFiles;
  readonly reading: CompositeReading;
  /** What their writers had read, where that is known. */
  readonly told?: ToldReading | undefined;
  /** They would have told it later: what they had of copies that were merged here is unknown. */
  readonly isUntold: boolean;
  /** Slides of which one file still has a half: they stand here again, also when they were deleted. */
  readonly late?: ReadonlySet<string> | undefined;
  /** Other windows saved what is new in them, and no program on this computer wrote it. */
  readonly areSaved: boolean;
  /** They did so over the files that are known here. */
  readonly isSavedOver: boolean;
  /**
   * Called once the document has all that they say.
   *
   * @param isUntouched nothing was changed here since somebody else had read the files
   */
  readonly accept: (isUntouched: boolean) => void;
}

/** Merges what the files say, and answers whether that changed the document. */
export function mergeFiles(
  host: HostContext,
  others: Pick<OthersFiles, 'areOfColleague' | 'changesIn'>,
  { files, reading, told, isUntold, late, areSaved, isSavedOver, accept }: ChangedFiles,
): Promise<boolean> {
  return whileStill(host, async () => {
    const isDelivered = await isInCloudDrive(host);
    const { core, handles, pair, persistence, readings, room, theme, typed, unseen } = host;
    let here = core.document;
    const isOurs = room.writes(); // otherwise this window only shows what the files say
    if (isOurs) typed.note(pair.base, here);
    const { base: had, file } = others.changesIn(files, here, reading.markdown.saveId, isSavedOver);
    const areWordsNew = files.markdownText !== pair.disk.markdownText;
    const named = slidesNamedIn(reading);
    const read = withPartsFromHere(had, { known: pair.base, file, named, areWordsNew });
    const guessed = late?.size ? withoutLate(read, here, late) : read;
    const { base: before, unplaced } = told ? baseOf(told, file, here, named) : { base: guessed };
    const isNewest = told ? told.isNewest : before === pair.base;
    const isUntouched = !room.roomed() && !persistence.localChanges && isNewest;
    const base = { ...before, id: file.id }; // it may have had another one then
    const areOfColleague = others.areOfColleague(files.record, areSaved);
    // Among people in a room either may have had new words of the other one.
    const areMixed = room.roomed() || (told ? told.isCrossed : isUntold || pair.areOfUnknown(files));
    const typing: Typing = areMixed ? 'mixed' : 'apart';
    const planned = (live: PresentationRecord) => {
      const options = {
        theme: theme.resolved,
        typing: isDelivered || areOfColleague ? typing : undefined,
        origin: !isOurs ? ORIGINS.room : areOfColleague ? ORIGINS.colleague : ORIGINS.outside,
        settled: settledHere(host, live, refusedPlaces(reading.issues)),
        unplaced,
      };
      const sides = { base, live, file };
      const said = areOfColleague ? sides : withTypedWords(sides, pair.base, options.typing);
      const merge = planExternalMerge(handles, said.base, said.file, options);
      const whole = unfitSlides(sides, merge, options);
      return whole.size > 0 ? planExternalMerge(handles, said.base, said.file, { ...options, whole }) : merge;
    };
    let merge = planned(here);
    const isRead = isNewest && !areCheckedOut(host, files);
    const areDrawingsNew = files.jsonText !== pair.disk.jsonText;
    const areKnown = (!areWordsNew || readings.knew('markdown')) && (!areDrawingsNew || readings.knew('json'));
    const areMeant = isRead && areKnown && !pair.isOldCopy(files);
    // Whoever deletes a slide takes its words away, too.
    const isMeant = (slideId: string) => areMeant && (named.json.has(slideId) || !named.markdown.has(slideId));
    const wouldGo = () => typed.wouldGo(here, merge, isRead ? before : undefined, isMeant);
    let reason: KeptReason | undefined = 'changed';
    const keep = () => keepWords(host, here, reason);
    if (wouldGo()) {
      if (areOfColleague) reason = unseen.wouldGo(here, merge, before) ? 'others' : undefined;
      await keep();
      const kept = here;
      here = core.document;
      merge = planned(here); // a plan stands for the very document that it was made for
      typed.note(kept, here);
    }
    // A window that can't be paused goes on meanwhile, and would do so as long as anything is kept before the merge.
    const isLate = wouldGo();
    const { ordinal } = core;
    const known = pair.taken;
    merge.commit(); // also over what was changed here: it is one step, and undo gives that back
    if (areOfColleague) unseen.merged(here, core.document);
    accept(isUntouched);
    if (!areSaved && before !== known) pair.takenAs(withLaterWords({ base: before, live: known, file }));
    const isChanged = core.ordinal !== ordinal;
    if (isLate) await keep();
    return isChanged;
  });
}

/** Git has put them there, over whatever was changed here. */
function areCheckedOut({ pair, readings }: HostContext, { jsonText, markdownText }: PresentationPair): boolean {
  const isJson = jsonText !== pair.disk.jsonText && readings.isCheckedOut('json');
  return isJson || (markdownText !== pair.disk.markdownText && readings.isCheckedOut('markdown'));
}

/** What was deleted here is new then. */
function withoutLate(
  read: PresentationRecord,
  here: PresentationRecord,
  late: ReadonlySet<string>,
): PresentationRecord {
  const shown = new Set(here.slides.map(({ id }) => id));
  return { ...read, slides: read.slides.filter(({ id }) => shown.has(id) || !late.has(id)) };
}

/** Adds what only a copy of the presentation has. */
export function addCopy(host: HostContext, copy: PresentationRecord, added: () => void): Promise<boolean> {
  return whileStill(host, () => {
    const { core, handles, pair, theme } = host;
    const here = core.document;
    const { base, file } = additionsOf(copy, here, (slideId) => pair.lastKnown(slideId));
    const options = { theme: theme.resolved, origin: ORIGINS.colleague, settled: settledHere(host, here) };
    planExternalMerge(handles, base, file, options).commit();
    added();
    return true;
  });
}

/**
 * Merges a copy whose writer had read this. Where both sides have changed the same, what stands here stays.
 *
 * @param named the slides that each of its files names
 */
export function addReadCopy(
  host: HostContext,
  told: ToldReading,
  copy: PresentationRecord,
  named: JoinedFiles['named'],
): Promise<boolean> {
  return whileStill(host, () => {
    const { core, handles, theme } = host;
    const here = core.document;
    const { base, unplaced } = baseOf(told, copy, here, named);
    const merge = planExternalMerge(handles, { ...base, id: copy.id }, copy, {
      theme: theme.resolved,
      origin: ORIGINS.colleague,
      settled: settledHere(host, here),
      overlaps: 'apart',
      typing: 'mixed', // somebody else may have brought it into the files already
      unplaced,
    });
    return merge.commit().changed;
  });
}

/**
 * A word on its way would be lost when its slide goes. A window that can't be paused doesn't hold up the merge.
 *
 * @param merge answers whether it changed the document
 */
async function whileStill(host: HostContext, merge: () => Promise<boolean> | boolean): Promise<boolean> {
  const { core, lane, room } = host;
  const resume = await host.pause();
  try {
    // Somebody may have come in meanwhile.
    const isChanged = await lane.enqueueAccepted('system', () => room.importsOutsideChanges() && merge());
    if (isChanged) host.importedOutsideChange();
    core.documentChanged();
    return isChanged;
  } finally {
    await resume();
  }
}

/**
 * The merge takes away words that were written here.
 *
 * @param reason why their author is told of it, if he is
 */
async function keepWords(
  { folder, kept, pair, typed, wordsKept }: HostContext,
  here: PresentationRecord,
  reason: KeptReason | undefined,
): Promise<void> {
  const version = await kept.keepForGood(folder.root, pair.sources(here));
  if (!reason) return; // of what may go later he has to hear
  wordsKept(version, reason, here);
  typed.kept();
}
