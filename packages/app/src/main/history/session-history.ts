/**
 * The steps that Undo and Redo turn: what one step is, what a change joins, and which of them is meant next.
 *
 * `UndoEntries` remembers what each of them changed in the document. Everything that belongs to a step beside that is
 * kept here: its name, its files, and what was selected around it.
 */
import { sameData } from '@velmora/core/base/data/plain-data';
import type { CompositeSelection } from '@velmora/core/edits/selection';
import { text } from '@velmora/core/interface/text/current-text';
import { AuthorError } from '@velmora/core/messages/author-message';
import type { PresentationRecord } from '@velmora/core/presentation/file/records';
import { sameSlides } from '@velmora/core/presentation/file/same-scene';
import type { HistoryState } from '../../shared/contracts/runtime-snapshot.ts';
import type { OutlineSelections, TextPlace } from '../../shared/contracts/runtime-edits.ts';
import { emptyUndoEntry, type SharedDocument, type Transaction } from '../../shared/document/crdt.ts';
import { isOfPeople, ORIGINS } from '../../shared/document/origins.ts';
import { holds, type Loss, Losses } from './losses.ts';
import {
  type FileChange,
  holdStep,
  newStep,
  type Step,
  type StepRequest,
  stepOf,
  turnedStep,
  withChanges,
} from './history-step.ts';
import { grownBetween, holdsAny, idChangesBetween, joinedIdChanges, meetsIds, NO_ID_CHANGES } from './live-ids.ts';
import { keepBegunTexts } from './begun-texts.ts';
import { placesBetween } from './touched-places.ts';
import { meantStep, type Standpoint } from './meant-step.ts';
import { changesOf, type SlideChanges } from './slide-changes.ts';
import { type Direction, isHeldBy, opposite, takesFrom, UndoEntries, type UndoEntry } from './undo-entries.ts';

export type { Direction, FileChange, Loss, SlideChanges, Standpoint, StepRequest };

export type HistoryOutcome =
  | { readonly status: 'applied'; readonly outline: TurnedStep['outline'] }
  | { readonly status: 'skipped' | 'empty' | 'stale' };

/** The step can't be turned any more, now or later. */
export class StepRetiredError extends AuthorError {}

export type HistoryChange = 'pushed' | 'joined' | 'removed';

export interface Recorded<Result> {
  readonly result: Result;
  /** Absent when nothing was changed. */
  readonly change?: HistoryChange;
  /** Names the step. */
  readonly step?: string;
}

export interface TurnedStep {
  /** Names the step. */
  readonly step: string;
  /** False when nothing was left to turn: the step is gone all the same. */
  readonly isTurned: boolean;
  /** Another program made it. */
  readonly isOutside: boolean;
  /** What was selected on the other side of the step. */
  readonly selection: CompositeSelection;
  readonly outline: OutlineSelections | undefined;
}

/** Changes what a turned step has left. Given the presentation as it was before that. */
export type Settle = (known: PresentationRecord) => void;

export type TurnableStep = Readonly<Pick<Step, 'id' | 'name' | 'stamp'>>;

export interface SessionHistoryHost {
  readonly doc: SharedDocument;
  /** The origin of the session's own operations. */
  readonly session: string;
  readonly document: () => PresentationRecord;
  readonly selection: () => CompositeSelection;
  /** Told of each new step, before it is there. */
  readonly stepped?: (() => void) | undefined;
}

/** Under which an entry that is no step of its own holds the step of another history that it belongs to. */
const FOLLOWED = 'followed';

/** Whoever rests longer than this between two letters may be at work elsewhere, in milliseconds. */
const TYPING_REST = 1000;

export class SessionHistory {
  readonly #host: SessionHistoryHost;
  readonly #entries: UndoEntries;
  /** The newest step takes in more under this key. With the presentation as it was before the step. */
  #open: { readonly key: string; readonly start: PresentationRecord } | undefined;
  #typedAt = -Infinity;
  /** What can be redone once the edit that is under way is cancelled. */
  #aside: { readonly edit: string; readonly redo: UndoEntry[] } | undefined;
  /** The slides and objects to which others in the room have added something. Undo would take that along. */
  readonly #shared = new Set<string>();
  readonly #losses = new Losses();

  constructor(host: SessionHistoryHost) {
    this.#host = host;
    const { historyMirror, outside, themeFollowing } = ORIGINS;
    this.#entries = new UndoEntries(host.doc, [host.session, historyMirror, outside, themeFollowing]);
    let known = host.document();
    host.doc.on('beforeTransaction', ({ origin }: Transaction) => {
      if (origin === ORIGINS.outside || isOfPeople(origin)) known = host.document();
    });
    host.doc.on('update', (_update: Uint8Array, origin: unknown) => {
      if (!isOfPeople(origin)) return;
      const now = host.document();
      for (const id of grownBetween(known, now)) this.#shared.add(id);
      this.#losses.note({ ids: idChangesBetween(known, now).removed, before: known, after: now });
    });
    this.#entries.onArrival((entry) => this.#outsideChange(entry, known));
  }

  /** Who changes the document when a step is turned. */
  get origin(): unknown {
    return this.#entries.origin;
  }

  get state(): HistoryState {
    const state = this.stateAt();
    const { activeSlideId, objectIds } = this.#host.selection();
    const [objectId, ...more] = objectIds;
    if (activeSlideId === null || objectId === undefined || more.length > 0) return state;
    const inWords = this.stateAt({ words: { slideId: activeSlideId, objectId } });
    return sameData(state, inWords) ? state : { ...state, inWords };
  }

  stateAt(from?: Standpoint): HistoryState {
    const [undo, redo] = [this.next('undo', from), this.next('redo', from)];
    return {
      canUndo: undo !== undefined,
      canRedo: redo !== undefined,
      ...(undo && { undoName: undo.name, undoStamp: undo.stamp }),
      ...(redo && { redoName: redo.name, redoStamp: redo.stamp }),
      ...(undo?.changesTheme && { undoesTheme: true }),
      ...(redo?.changesTheme && { redoesTheme: true }),
    };
  }

  get length(): number {
    return this.#entries.of('undo').length;
  }

  /** Runs the work, whose changes are one step, or a part of the newest one. */
  record<Result>(request: StepRequest, work: () => Result): Recorded<Result> {
    const { key, edit, files, outline, isTyping } = request;
    if (isTyping) this.#typedAt = performance.now();
    const newest = this.#entries.of('undo').at(-1);
    const joins = newest !== undefined && key !== undefined && key === this.#open?.key;
    // Reading a long text again takes longer than all else that a key brings about, and its words make no objects.
    const isKey = isTyping && joins && stepOf(newest)?.ids.made.size === 0;
    const known = isKey ? undefined : this.#host.document();
    const selection = this.#host.selection();
    const { result, entry: changed, undone } = this.#entries.capture(joins, work);
    const entry = files && (!changed || changed === newest) ? this.#entries.addEmpty('undo') : changed;
    if (!entry) return { result };

    if (request.isOutside) this.#entries.replace('redo', undone);
    else this.#setRedoAside(edit, undone);
    this.#host.stepped?.();
    const joined = entry === newest ? stepOf(entry) : undefined;
    if (joined && !known) {
      joined.outline = undefined;
      return { result, change: 'joined', step: joined.id };
    }
    const now = this.#host.document();
    const start = known ?? now;
    if (joined) return { result, change: this.#join(joined, start, now, outline), step: joined.id };
    const step = newStep(request, selection);
    if (request.isOutside) this.#holdOutside(entry, step, [start, now]);
    else holdStep(entry, withChanges(step, start, now));
    this.#open = key === undefined ? undefined : { key, start };
    return { result, change: 'pushed', step: step.id };
  }

  /** The newest step takes in a change. It goes when it made something, and nothing of that is left. */
  #join(
    step: Step,
    start: PresentationRecord,
    now: PresentationRecord,
    outline: OutlineSelections | undefined,
  ): 'joined' | 'removed' {
    const hadMade = step.ids.made.size > 0;
    step.ids = joinedIdChanges(step.ids, idChangesBetween(start, now));
    step.places = new Map([...step.places, ...placesBetween(start, now)]);
    if (hadMade && step.ids.made.size === 0 && isSameContent(this.#open!.start, now)) {
      this.#entries.of('undo').pop();
      this.endRun();
      return 'removed';
    }
    step.outline = outline && { ...outline, ...(step.outline && beginningOf(step.outline)) };
    return 'joined';
  }

  /** What is selected now is selected again when the newest step is redone. */
  select(selection: CompositeSelection): void {
    const step = stepOf(this.#entries.of('undo').at(-1));
    if (step) step.after = selection;
  }

  /** The next change is a step of its own. */
  endRun(): void {
    this.#open = undefined;
  }

  /** What was undone can't come back: it would no longer fit. */
  discardRedo(): void {
    this.#entries.replace('redo', []);
    this.#aside = undefined;
  }

  /** Nothing that was done until now can be turned any more. */
  clear(): void {
    this.#entries.clear();
    this.#aside = undefined;
    this.endRun();
  }

  /** What is turned next. Its files are turned first, and the document then names them as they are. */
  next(
    direction: Direction,
    from?: Standpoint,
  ): Readonly<Pick<Step, 'id' | 'name' | 'stamp' | 'files' | 'changesTheme'>> | undefined {
    return stepOf(this.#entries.of(direction)[this.#nextIndex(direction, from)]);
  }

  /** The theme to which turning the next step leads; nothing when the slides keep theirs. */
  nextTheme(direction: Direction, from?: Standpoint): string | undefined {
    const { themes } = stepOf(this.#entries.of(direction)[this.#nextIndex(direction, from)]) ?? {};
    const { theme: now } = this.#host.document();
    const isSetByStep = themes?.[opposite(direction)] === now;
    return isSetByStep && themes[direction] !== now ? themes[direction] : undefined;
  }

  /** All that can be turned, the newest first. */
  steps(direction: Direction): readonly TurnableStep[] {
    return this.#entries
      .of(direction)
      .flatMap((entry) => stepOf(entry) ?? [])
      .reverse();
  }

  /** The next step can't be turned any more. */
  drop(direction: Direction, from?: Standpoint): void {
    this.#entries.of(direction).splice(this.#nextIndex(direction, from), 1);
    this.endRun();
  }

  /**
   * Nothing when there is no step. Throws a sentence when the step can't be turned; it is gone then.
   *
   * @param settle belongs to the step from then on
   */
  turn(direction: Direction, from?: Standpoint, settle?: Settle): TurnedStep | undefined {
    const turned = this.#turn(direction, this.#nextIndex(direction, from), settle);
    // Whoever has the caret in words stays there.
    return turned?.isOutside && from?.words ? { ...turned, selection: this.#host.selection() } : turned;
  }

  /**
   * Takes back all of an edit, as long as nobody here did anything else since. It is several steps when another program
   * changed something meanwhile.
   */
  cancel(edit: string): TurnedStep | undefined {
    let turned: TurnedStep | undefined;
    for (;;) {
      const entries = this.#entries.of('undo');
      const index = entries.findLastIndex((entry) => stepOf(entry)?.isOutside === false);
      if (index < 0 || stepOf(entries[index])!.edit !== edit) break;
      const { isTurned = false } = turned ?? {};
      const next = this.#turn('undo', index)!;
      turned = { ...next, isTurned: next.isTurned || isTurned };
    }
    if (!turned) return undefined;
    this.#entries.replace('redo', this.#aside?.edit === edit ? this.#aside.redo : []);
    this.#aside = undefined;
    return turned;
  }

  // What others deleted

  /**
   * What somebody else deleted together with these words, and the step that it is. What people in the room do is none: it
   * becomes one here.
   *
   * @param bringsBack undoes that
   */
  lossOf(words: TextPlace, bringsBack: (loss: Loss) => () => void): (Loss & { readonly step: string }) | undefined {
    const loss = this.#losses.of(words);
    if (!loss) return undefined;
    const entries = this.#entries.of('undo');
    const theirs = entries.map(stepOf).findLast((step) => step?.isOutside === true && holds(step.ids.removed, words));
    if (theirs) return { ...loss, step: theirs.id };
    this.endRun();
    const { slideId, objectId } = words;
    const objectIds = objectId === undefined ? [] : [objectId];
    const selection = { activeSlideId: slideId, selectedSlideIds: [slideId], objectIds };
    const step: Step = {
      ...newStep({ name: text.historySteps.outsideChanges, isOutside: true }, this.#host.selection()),
      before: { ...selection, primaryObjectId: objectId ?? null },
      ids: { made: new Set(), removed: loss.ids },
      bringsBack: bringsBack(loss),
    };
    holdStep(this.#entries.addEmpty('undo'), step);
    return { ...loss, step: step.id };
  }

  /** What somebody else deleted together with these words. */
  lossWith(words: TextPlace): Loss | undefined {
    return this.#losses.of(words);
  }

  /** Whether somebody wrote on the slide in this window. */
  hasTypedOn(slideId: string): boolean {
    return this.#entries.of('undo').some((entry) => {
      const step = stepOf(entry);
      const isWriting = step !== undefined && (step.isTyping || step.outline !== undefined);
      return isWriting && Array.from(step.places.values()).some((place) => place.slideId === slideId);
    });
  }

  /** Runs work that is no step: letters for words that are gone. They come back with these. */
  unseen(work: () => void): void {
    this.endRun();
    const { entry, undone } = this.#entries.capture(false, work);
    this.#entries.replace('redo', undone);
    if (entry) this.#entries.of('undo').pop();
  }

  // Steps of another history

  /**
   * Runs work that turning a step of another history brings about. It isn't a step here, and nothing that was undone is
   * lost.
   */
  follow(step: string, direction: Direction, work: () => void): void {
    this.endRun();
    const { entry, undone } = this.#entries.capture(false, work);
    this.#entries.replace('redo', undone);
    if (!entry) return;
    entry.meta.set(FOLLOWED, step);
    if (direction === 'undo') undone.push(this.#entries.of('undo').pop()!);
  }

  /**
   * That step was turned, and takes along what it brought about here.
   *
   * @returns whether there was anything
   */
  turnFollowed(step: string, direction: Direction): boolean {
    const follows = (entry: UndoEntry) => entry.meta.get(FOLLOWED) === step;
    const count = this.#entries.of(direction).filter(follows).length;
    for (let left = count; left > 0; left--) {
      this.endRun();
      const index = this.#entries.of(direction).findLastIndex(follows);
      this.#entries.turn(direction, index)?.meta.set(FOLLOWED, step);
    }
    return count > 0;
  }

  // Another document

  /**
   * Takes over the steps of the document before, from which this one was made. What only that one had came here in other
   * ways: those steps are undone by what they changed.
   */
  goOnFrom(earlier: SessionHistory, takeBack: (change: SlideChanges) => void): void {
    const isHeld = (entry: UndoEntry): boolean => isHeldBy(this.#host.doc, entry);
    const undo = earlier.#entries.of('undo');
    const apart = changesOf(earlier.#host.doc, undo, (entry) => !isHeld(entry) && stepOf(entry)?.isOutside === false);
    const left = undo.flatMap((entry): UndoEntry[] => {
      const change = apart.get(entry);
      if (!change) return isHeld(entry) ? [entry] : [];
      const own = emptyUndoEntry();
      holdStep(own, { ...stepOf(entry)!, bringsBack: () => takeBack(change) });
      return [own];
    });
    this.#entries.replace('undo', left);
    const redo = earlier.#entries.of('redo');
    this.#entries.replace('redo', redo.every(isHeld) ? redo : []);
    for (const id of earlier.#shared) this.#shared.add(id);
  }

  destroy(): void {
    this.#entries.destroy();
  }

  #nextIndex(direction: Direction, from?: Standpoint): number {
    return meantStep(direction, this.#entries.of(direction), this.#host.document(), from);
  }

  #turn(direction: Direction, index: number, settle?: Settle): TurnedStep | undefined {
    const isUndo = direction === 'undo';
    const entries = this.#entries.of(direction);
    const step = stepOf(entries[index]);
    if (!step) return undefined;
    this.endRun();
    const isShared = isUndo && [...step.ids.made].some((id) => this.#shared.has(id));
    if (isShared || holdsAny(this.#host.document(), isUndo ? step.ids.removed : step.ids.made)) {
      entries.splice(index, 1);
      const { changed, history } = text.presentationRuntime;
      throw new AuthorError(isShared ? history.othersAdded : changed);
    }
    const known = this.#host.document();
    if (isUndo && !step.bringsBack) {
      keepBegunTexts(this.#host.doc, entries[index]!, step.places, this.#host.session);
    }
    const made = step.bringsBack
      ? this.#bringBack(index, step.bringsBack)
      : (this.#entries.turn(direction, index) ?? (step.files && this.#entries.addEmpty(opposite(direction))));
    if (made) holdStep(made, turnedStep(step));
    const isTurned = made !== undefined && (!settle || this.#settled(direction, made, settle, known));
    const selection = isUndo ? step.before : step.after;
    const { id, isOutside, outline } = step;
    return { step: id, isTurned, isOutside, selection, outline };
  }

  /** @returns whether anything is left of the step: one that changes nothing after all is gone */
  #settled(direction: Direction, made: UndoEntry, settle: Settle, known: PresentationRecord): boolean {
    this.#entries.extend(made, () => settle(known));
    const now = this.#host.document();
    const [before, after] = direction === 'undo' ? [now, known] : [known, now];
    holdStep(made, withChanges(stepOf(made)!, before, after));
    if (!isSameContent(known, now)) return true;
    this.#entries.of(opposite(direction)).pop();
    return false;
  }

  /** What it writes is what a redo takes away again. */
  #bringBack(index: number, work: () => void): UndoEntry | undefined {
    this.#entries.of('undo').splice(index, 1);
    const { entry, undone } = this.#entries.capture(false, work);
    this.#entries.replace('redo', undone);
    if (entry) undone.push(this.#entries.of('undo').pop()!);
    return entry;
  }

  /** An edit that may be cancelled gives back what could be redone before it. */
  #setRedoAside(edit: string | undefined, redo: UndoEntry[]): void {
    this.#entries.replace('redo', []);
    if (edit === undefined) this.#aside = undefined;
    else if (this.#aside?.edit !== edit) this.#aside = { edit, redo };
  }

  /**
   * Who types means his own words by Undo, whatever arrives meanwhile. So these stay the newest steps, unless the change
   * takes some of them away: then it is what he wants back first. Whoever had typed before, and then went to the other
   * program, means what he did there.
   *
   * @returns whether it passed any
   */
  #passTyping(entry: UndoEntry): boolean {
    if (performance.now() - this.#typedAt > TYPING_REST) return false;
    const entries = this.#entries.of('undo');
    const isPassed = (typed: UndoEntry) => stepOf(typed)?.isTyping === true && !takesFrom(entry, typed);
    const top = entries.length - 1;
    let place = top;
    while (place > 0 && isPassed(entries[place - 1]!)) place--;
    entries.splice(place, 0, ...entries.splice(top, 1));
    return place < top;
  }

  /** Another program changed the files: a step like any other, which never takes in anything else. */
  #outsideChange(entry: UndoEntry, known: PresentationRecord): void {
    this.#entries.close();
    if (!this.#passTyping(entry)) this.endRun();
    const step = newStep({ name: text.historySteps.outsideChanges, isOutside: true }, this.#host.selection());
    holdStep(entry, step);
    // The transaction is still ending: the presentation can be read once its update is told.
    this.#host.doc.once('update', () => this.#holdOutside(entry, step, [known, this.#host.document()]));
  }

  /** What the author undid can still be redone, unless they made or removed the same slides and objects. */
  #holdOutside(entry: UndoEntry, made: Step, [before, after]: readonly [PresentationRecord, PresentationRecord]): void {
    const step = withChanges(made, before, after);
    holdStep(entry, step);
    this.#losses.note({ ids: step.ids.removed, before, after });
    const isTheirs = (undone: UndoEntry) => meetsIds(stepOf(undone)?.ids ?? NO_ID_CHANGES, step.ids);
    if (this.#entries.of('redo').some(isTheirs)) this.#entries.replace('redo', []);
  }
}

/** Whether the presentation says the same, whatever lies between. */
function isSameContent(before: PresentationRecord, after: PresentationRecord): boolean {
  const [{ slides: was, ...one }, { slides: is, ...other }] = [before, after];
  return sameSlides(was, is) && sameData(one, other);
}

/** Where the caret stood before the first edit of a step. */
function beginningOf({ objectId, before, beforeText, beforeObjectId = objectId }: OutlineSelections) {
  return { before, beforeText, beforeObjectId };
}
