/**
 * Find and replace. A match is shown by opening its text with the match selected; the find bar keeps the keyboard
 * meanwhile, so that the next press of Return goes on.
 */
import { drained, inSlices } from '@velmora/core/base/resumable';
import { text } from '@velmora/core/interface/text/current-text';
import type { AppliedCommand, NoChange } from '../../../shared/contracts/runtime-edits.ts';
import { editorSessions } from '../../kit/editor-sessions.ts';
import { failureSentence, messageSentence } from '../../session/failure-sentences.ts';
import { showNotice } from '../../session/notices.ts';
import { isRuntimeReadOnly } from '../../session/runtime-state.ts';
import {
  findWords,
  nextMatch,
  replaceOperation,
  type WordMatch,
  type WordPlace,
  type WordSearch,
} from '../plans/find-words.ts';
import { editKindForSelection } from '../state/edit-kind.ts';
import { windowSession, runtimeNow } from '../state/editor-page.ts';
import { editorUi, setEditorUi } from '../state/editor-ui-store.ts';
import { applySelection } from '../state/selection.ts';
import { requestTextEdit, textEditRequests } from '../state/text-edit-requests.ts';
import { viewStore } from '../state/view-store.ts';
import { focusOnMatch, type MatchVisit, wordFinder } from '../state/word-finder.ts';
import { giveKeysToWork } from './command-panels.ts';
import { followNew } from './keys/new-on-its-way.ts';
import type { Sectioned } from './sections.ts';

const slidesNow = () => runtimeNow().snapshot?.document.presentation.slides ?? [];
const sectionsNow = () => runtimeNow().snapshot?.document.presentation.sections;

// The bar

/** @param replaces as it was last time, when nothing is said */
export const openFinder = (replaces?: boolean) => (): void => {
  setEditorUi({ lightTable: false }); // the bar and what it finds stand on the canvas
  const finder = wordFinder.getState();
  const change = { replaces: replaces ?? finder.replaces };
  wordFinder.setState({ open: true, asked: finder.asked + 1, ...change });
  if (finder.open && change.replaces !== finder.replaces) void searchAgain();
};

/** The keyboard goes to the match, which is selected, or back to the canvas. */
export function closeFinder(): void {
  const { visit } = wordFinder.getState();
  // Found words on the slide are being edited already. Notes aren't until they have the keyboard.
  if (visit?.match.objectId === null && hasKeys()) {
    visits += 1;
    wordFinder.setState({ visit: { ...visit, token: visits, keepsKeys: false } });
  }
  wordFinder.setState({ open: false, visit: null, failure: null });
  giveKeysToWork();
}

/** Keeps the matches up to date with the presentation for as long as the bar is open. */
export function followFoundWords(): () => void {
  void searchAgain();
  const stop = windowSession().runtime.subscribe(({ snapshot }, before) => {
    if (snapshot?.sessionId !== before.snapshot?.sessionId) wordFinder.setState({ open: false });
    else if (isOther(snapshot?.document.presentation, before.snapshot?.document.presentation)) void searchAgain();
  });
  return () => {
    stop();
    running?.abort();
    awaited = undefined;
    wordFinder.setState({ matches: [], visit: null, failure: null });
  };
}

const isOther = (now?: Sectioned, before?: Sectioned): boolean =>
  now?.slides !== before?.slides || now?.sections !== before?.sections;

export function changeSearch(change: Partial<WordSearch>): void {
  wordFinder.setState({ ...change, failure: null });
  void searchAgain();
}

let running: AbortController | undefined;
/** The author wants to go on as soon as the search is done. */
let awaited: 1 | -1 | undefined;

/** The last search counts. What an earlier one has read is kept for it. */
async function searchAgain(): Promise<void> {
  running?.abort();
  const own = (running = new AbortController());
  try {
    const matches = await inSlices(findWords(slidesNow(), wordFinder.getState(), sectionsNow()), own.signal);
    if (own.signal.aborted) return;
    const { visit } = wordFinder.getState();
    const match = visit && matches.find((each) => isSameMatch(each, visit.match));
    wordFinder.setState({ matches, visit: match ? { ...visit, match } : null });
  } catch (error) {
    if (!own.signal.aborted) throw error;
  } finally {
    if (running === own) running = undefined;
  }
  const direction = awaited;
  awaited = undefined;
  if (direction && !running) goToMatch(direction)();
}

function isSameMatch(a: WordMatch, b: WordMatch): boolean {
  const keys = ['slideId', 'objectId', 'sectionId', 'block', 'start', 'text'] as const;
  return a === b || keys.every((key) => a[key] === b[key]);
}

// Going to matches

export const goToMatch = (direction: 1 | -1) => (): void => {
  const { open, query, matches, visit } = wordFinder.getState();
  const isOpen = open && !editorUi().lightTable;
  if (!isOpen) openFinder()();
  if (query === '' || followNew(goToMatch(direction))) return; // a new slide would take the place of the match
  if (!isOpen || running) {
    awaited = direction;
    return;
  }
  const place = visit && isShown(visit.match) ? endOf(visit.match, direction) : selectedPlace();
  const match = place && nextMatch(slidesNow(), matches, place, direction);
  if (match) visitMatch(match);
};

const endOf = (match: WordMatch, direction: 1 | -1): WordPlace => {
  return { ...match, offset: direction > 0 ? match.end : match.start };
};

/** The author may have gone elsewhere since: then the search goes on from there. */
function isShown({ slideId, objectId }: WordMatch): boolean {
  const selection = runtimeNow().snapshot?.document.selection;
  return selection?.activeSlideId === slideId && (!objectId || selection.primaryObjectId === objectId);
}

function selectedPlace(): WordPlace | undefined {
  const selection = runtimeNow().snapshot?.document.selection;
  if (!selection || selection.activeSlideId === null) return undefined;
  return { slideId: selection.activeSlideId, objectId: selection.primaryObjectId ?? '', block: 0, offset: 0 };
}

let visits = 0;

/** The author is in the bar. */
const hasKeys = (): boolean => document.activeElement?.closest('.scene-find') !== null;

function visitMatch(match: WordMatch): void {
  if (!editorSessions.prepareForChange()) return;
  const { current: waiting } = textEditRequests.gate;
  if (waiting) textEditRequests.settle(waiting); // the match before this one is still being drawn
  const { slideId, objectId, sectionId } = match;
  const objectIds = objectId ? [objectId] : [];
  const primaryObjectId = objectId || null;
  void applySelection({ activeSlideId: slideId, selectedSlideIds: [slideId], objectIds, primaryObjectId });
  const { snapshot } = runtimeNow();
  if (snapshot?.document.selection.activeSlideId !== slideId) return; // something that plays holds its slide
  visits += 1;
  const visit: MatchVisit = { match, token: visits, keepsKeys: hasKeys() };
  wordFinder.setState({ visit, failure: null });
  if (sectionId !== undefined) return; // its name stands above the slide
  if (objectId === null) {
    viewStore.setState({ notesVisible: true }); // the pane shows the match by itself
    return;
  }
  const target = { slideId, objectId };
  if (!editKindForSelection(snapshot.document, 'text', target)) return; // locked, hidden or a chart: it is selected
  requestTextEdit(target, { focus: focusOnMatch(visit) });
}

// Replacing

/** Without a match that was gone to, the first press goes to one. */
export async function replaceMatch(goesOn: boolean): Promise<void> {
  const { visit, replacement } = wordFinder.getState();
  if (!visit) return goToMatch(1)();
  const { match } = visit;
  const result = await submitReplacement(() => [match]);
  if (!result) return;
  await searchAgain();
  if (!goesOn) return;
  const place = { ...match, offset: result.status === 'applied' ? match.start + replacement.length : match.end };
  const next = nextMatch(slidesNow(), wordFinder.getState().matches, place, 1);
  if (next) visitMatch(next);
}

export async function replaceAllMatches(): Promise<void> {
  const { query, wholeWords, matchCase, replacement } = wordFinder.getState();
  let found: readonly WordMatch[] = [];
  const result = await submitReplacement(({ slides, sections }) => {
    const all = drained(findWords(slides, { query, wholeWords, matchCase, replaces: true }, sections));
    // A section can't be without a name.
    found = all.filter(
      ({ sectionId, before, text: words }) => sectionId === undefined || replacement.trim() !== '' || words !== before,
    );
    return found;
  });
  if (!result) return;
  const locked = new Set(result.skipped.map(({ slideId, objectId }) => `${slideId} ${objectId}`));
  const skipped = found.filter(({ slideId, objectId }) => locked.has(`${slideId} ${objectId}`)).length;
  showNotice(text.find.replaced(result.status === 'applied' ? found.length - skipped : 0, skipped));
}

/** One step of the history. What is replaced is looked up when its turn comes. */
async function submitReplacement(
  matchesIn: (presentation: Sectioned) => readonly WordMatch[],
): Promise<AppliedCommand | NoChange | null> {
  const { runtime } = windowSession();
  const { query, replacement } = wordFinder.getState();
  const mayEdit = !isRuntimeReadOnly(runtimeNow()) && runtime.admitsEdits();
  if (!mayEdit || !editorSessions.prepareForChange()) return null;
  const failed = (reason: string): null => {
    const failure = text.failure.withReason(text.find.replaceFailed, reason);
    if (wordFinder.getState().query === query) wordFinder.setState({ failure });
    return null;
  };
  wordFinder.setState({ failure: null });
  try {
    const result = await runtime.mutate(
      ({ document }) => replaceOperation(matchesIn(document.presentation), replacement),
      { step: 'replace' },
    );
    if (result?.status === 'stale') return failed(text.notices.commandStale);
    if (result?.status !== 'refused') return result;
    const { authorMessage, message } = result;
    return failed(authorMessage ? messageSentence(authorMessage, runtimeNow().snapshot) : message);
  } catch (error) {
    return failed(failureSentence(error, runtimeNow().snapshot));
  }
}
