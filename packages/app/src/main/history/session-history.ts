/**
 * The steps that Undo and Redo turn.
 *
 * The library's undo manager knows what each step changed in the document, but not what a step is: it would join
 * whatever follows closely, turn several steps at once where one has nothing left to turn, and forget what was undone
 * at the first change that changes nothing. So it is given one step at a time, and everything else is decided here.
 */
import { sameData } from '@velmora/core/base/data/plain-data';
import type { CompositeSelection } from '@velmora/core/edits/selection';
import { text } from '@velmora/core/interface/text/current-text';
import { AuthorError } from '@velmora/core/messages/author-message';
import type { PresentationRecord, SlideRecord } from '@velmora/core/presentation/file/records';
import type { HistoryState } from '../../shared/contracts/runtime-snapshot.ts';
import type { OutlineSelections } from '../../shared/contracts/runtime-edits.ts';
import {
  type DeleteSet,
  emptyUndoEntry,
  type SharedDocument,
  type Transaction,
  UndoManager,
} from '../../shared/document/crdt.ts';
import { ORIGINS, TAKEN_BACK } from '../../shared/document/origins.ts';
import {
  grownBetween,
  holdsAny,
  type IdChanges,
  idChangesBetween,
  joinedIdChanges,
  NO_ID_CHANGES,
} from './live-ids.ts';

export type HistoryOutcome =
  | { readonly status: 'applied'; readonly outline: TurnedStep['outline'] }
  | { readonly status: 'skipped' | 'empty' | 'stale' };

export type Direction = 'undo' | 'redo';

/** What a step did to files, beside what it changed in the document. */
export interface FileChange {
  /** Turns the files by themselves. When that fails, all of them are as they were before. */
  turn(direction: Direction): Promise<void>;
  /** Turns those that have to wait for the document. When that fails, it goes back, and the others after it. */
  finish?(direction: Direction): Promise<void>;
}

/** The step can't be turned any more, now or later. */
export class StepRetiredError extends AuthorError {}

export interface StepRequest {
  readonly name: string;
  /** The step stands for this also when the document stays as it is. */
  readonly files?: FileChange | undefined;
  /** Its files are those of themes. */
  readonly isThemeEdit?: boolean | undefined;
  /** Changes with the same key that follow each other are one step. */
  readonly key?: string | undefined;
  /** Words that the author types. */
  readonly isTyping?: boolean;
  /** The edit that can be cancelled as a whole. */
  readonly edit?: string | undefined;
  readonly outline?: OutlineSelections | undefined;
  /** Another program made it, beside what the author does. */
  readonly isOutside?: boolean | undefined;
}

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
  /** What was selected on the other side of the step. */
  readonly selection: CompositeSelection;
  readonly outline: OutlineSelections | undefined;
}

export type TurnableStep = Readonly<Pick<Step, 'id' | 'name' | 'stamp'>>;

interface Step {
  readonly id: string;
  readonly name: string;
  readonly edit: string | undefined;
  readonly files: FileChange | undefined;
  readonly isOutside: boolean;
  readonly isTyping: boolean;
  /** When another program made it; 0 once its author has turned it, who must have seen it. */
  readonly arrived: number;
  /** All slides stand on what it changes. */
  readonly changesTheme: boolean;
  readonly stamp: number;
  before: CompositeSelection;
  after: CompositeSelection;
  ids: IdChanges;
  outline: OutlineSelections | undefined;
}

export interface SessionHistoryHost {
  readonly doc: SharedDocument;
  /** The origin of the session's own operations. */
  readonly session: string;
  readonly document: () => PresentationRecord;
  readonly selection: () => CompositeSelection;
  /** Told of each new step, before it is there. */
  readonly stepped?: (() => void) | undefined;
}

type Entry = UndoManager['undoStack'][number];

/** Under which an entry of the library's stacks holds its step. */
const STEP = 'step';
/** Under which an entry that is no step of its own holds the step of another history that it belongs to. */
const FOLLOWED = 'followed';

/** Steps of all histories of one host, in the order in which they were made. */
let lastStamp = 0;

export class SessionHistory {
  readonly #host: SessionHistoryHost;
  readonly #manager: UndoManager;
  /** The newest step takes in more under this key. With the presentation as it was before the step. */
  #open: { readonly key: string; readonly start: PresentationRecord } | undefined;
  /** What can be redone once the edit that is under way is cancelled. */
  #aside: { readonly edit: string; readonly redo: Entry[] } | undefined;
  #isRecording = false;
  /** The slides and objects to which others in the room have added something. Undo would take that along. */
  readonly #shared = new Set<string>();

  constructor(host: SessionHistoryHost) {
    this.#host = host;
    this.#manager = new UndoManager(host.doc, {
      trackedOrigins: new Set([host.session, ORIGINS.historyMirror, ORIGINS.outside, ORIGINS.themeFollowing]),
      captureTimeout: Infinity,
      // `changedParentTypes` leaves out what nobody here has asked for yet, such as the text of an empty placeholder.
      captureTransaction: ({ changed, meta }: Transaction) => changed.size > 0 && !meta.has(TAKEN_BACK),
    });
    let known = host.document();
    host.doc.on('beforeTransaction', ({ origin }: Transaction) => {
      if (origin === ORIGINS.outside || origin === ORIGINS.room) known = host.document();
    });
    host.doc.on('update', (_update: Uint8Array, origin: unknown) => {
      if (origin !== ORIGINS.room) return;
      for (const id of grownBetween(known, host.document())) this.#shared.add(id);
    });
    this.#manager.on('stack-item-added', ({ stackItem, type }) => {
      if (type === 'undo' && !this.#isRecording) this.#outsideChange(stackItem, known);
    });
  }

  /** Who changes the document when a step is turned. */
  get origin(): unknown {
    return this.#manager;
  }

  get state(): HistoryState {
    return this.stateAt();
  }

  /** @param shown the newest stamp that the window shows: what other programs did since can't be meant */
  stateAt(shown?: number): HistoryState {
    const [undo, redo] = [this.next('undo', shown), this.next('redo', shown)];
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
    return this.#manager.undoStack.length;
  }

  /** Runs the work, whose changes are one step, or a part of the newest one. */
  record<Result>(
    { name, key, edit, outline, files, isThemeEdit = false, isOutside = false, isTyping = false }: StepRequest,
    work: () => Result,
  ): Recorded<Result> {
    const manager = this.#manager;
    const top = manager.undoStack.at(-1);
    const joins = top !== undefined && key !== undefined && key === this.#open?.key;
    const [length, redo] = [manager.undoStack.length, manager.redoStack];
    // Reading a long text again takes longer than all else that a key brings about, and its words make no objects.
    const isKey = isTyping && joins && stepOf(top)?.ids.made.size === 0;
    const known = isKey ? undefined : this.#host.document();
    const before = this.#host.selection();
    const extent = top && [top.insertions, top.deletions];
    manager.lastChange = joins ? 1 : 0; // with a change behind it, the library joins the next one
    manager.redoStack = []; // or it would be forgotten before anything has changed
    this.#isRecording = true;
    let result: Result;
    try {
      result = work();
    } catch (error) {
      manager.redoStack = redo; // nothing has changed
      throw error;
    } finally {
      this.#isRecording = false;
      manager.stopCapturing();
    }
    if (files && manager.undoStack.length === length) manager.undoStack.push(emptyUndoEntry());
    const entry = manager.undoStack.at(-1);
    const isNew = manager.undoStack.length > length;
    if (!entry || (!isNew && entry.insertions === extent?.[0] && entry.deletions === extent[1])) {
      manager.redoStack = redo;
      return { result };
    }
    this.#setRedoAside(edit, redo);
    this.#host.stepped?.();
    const step = isNew ? undefined : stepOf(entry);
    if (step && !known) {
      step.outline = undefined;
      return { result, change: 'joined', step: step.id };
    }
    const now = this.#host.document();
    const start = known ?? now;
    const ids = idChangesBetween(start, now);
    if (step) {
      const hadMade = step.ids.made.size > 0;
      step.ids = joinedIdChanges(step.ids, ids);
      if (hadMade && step.ids.made.size === 0 && isSameContent(this.#open!.start, now)) {
        manager.undoStack.pop();
        this.endRun();
        return { result, change: 'removed', step: step.id };
      }
      step.outline = outline && { ...outline, ...(step.outline && beginningOf(step.outline)) };
      return { result, change: 'joined', step: step.id };
    }
    const changesTheme = isThemeEdit || start.theme !== now.theme;
    const made = newStep({ name, edit, before, ids, outline, files, changesTheme, isOutside, isTyping });
    if (isOutside) Object.assign(made, selectionsAround(before, start, now));
    entry.meta.set(STEP, made);
    this.#open = key === undefined ? undefined : { key, start };
    return { result, change: 'pushed', step: made.id };
  }

  /** What is selected now is selected again when the newest step is redone. */
  select(selection: CompositeSelection): void {
    const step = stepOf(this.#manager.undoStack.at(-1));
    if (step) step.after = selection;
  }

  /** The next change is a step of its own. */
  endRun(): void {
    this.#open = undefined;
  }

  /** What was undone can't come back: it would no longer fit. */
  discardRedo(): void {
    this.#manager.redoStack = [];
    this.#aside = undefined;
  }

  /** Nothing that was done until now can be turned any more. */
  clear(): void {
    this.#manager.clear();
    this.#aside = undefined;
    this.endRun();
  }

  /** What is turned next. Its files are turned first, and the document then names them as they are. */
  next(
    direction: Direction,
    shown?: number,
  ): Readonly<Pick<Step, 'id' | 'name' | 'stamp' | 'files' | 'changesTheme'>> | undefined {
    return stepOf(this.#stackOf(direction)[this.#nextIndex(direction, shown)]);
  }

  /** All that can be turned, the newest first. */
  steps(direction: Direction): readonly TurnableStep[] {
    return this.#stackOf(direction)
      .flatMap((entry) => stepOf(entry) ?? [])
      .reverse();
  }

  /** The next step can't be turned any more. */
  drop(direction: Direction, shown?: number): void {
    this.#stackOf(direction).splice(this.#nextIndex(direction, shown), 1);
    this.endRun();
  }

  /** Nothing when there is no step. Throws a sentence when the step can't be turned; it is gone then. */
  turn(direction: Direction, shown?: number): TurnedStep | undefined {
    return this.#turn(direction, this.#nextIndex(direction, shown));
  }

  /**
   * Takes back all of an edit, as long as nobody here did anything else since. It is several steps when another program
   * changed something meanwhile.
   */
  cancel(edit: string): TurnedStep | undefined {
    let turned: TurnedStep | undefined;
    for (;;) {
      const { undoStack } = this.#manager;
      const index = undoStack.findLastIndex((entry) => stepOf(entry)?.isOutside === false);
      if (index < 0 || stepOf(undoStack[index])!.edit !== edit) break;
      const { isTurned = false } = turned ?? {};
      const next = this.#turn('undo', index)!;
      turned = { ...next, isTurned: next.isTurned || isTurned };
    }
    if (!turned) return undefined;
    this.#manager.redoStack = this.#aside?.edit === edit ? this.#aside.redo : [];
    this.#aside = undefined;
    return turned;
  }

  // Steps of another history

  /**
   * Runs work that turning a step of another history brings about. It isn't a step here, and nothing that was undone is
   * lost.
   */
  follow(step: string, direction: Direction, work: () => void): void {
    const manager = this.#manager;
    const [length, redo] = [manager.undoStack.length, manager.redoStack];
    this.endRun();
    manager.lastChange = 0;
    manager.redoStack = [];
    this.#isRecording = true;
    try {
      work();
    } finally {
      this.#isRecording = false;
      manager.stopCapturing();
      manager.redoStack = redo;
    }
    if (manager.undoStack.length === length) return;
    const entry = manager.undoStack.at(-1)!;
    entry.meta.set(FOLLOWED, step);
    if (direction === 'undo') redo.push(manager.undoStack.pop()!);
  }

  /**
   * That step was turned, and takes along what it brought about here.
   *
   * @returns whether there was anything
   */
  turnFollowed(step: string, direction: Direction): boolean {
    const stack = this.#stackOf(direction);
    const follows = (entry: Entry) => entry.meta.get(FOLLOWED) === step;
    const count = stack.filter(follows).length;
    for (let left = count; left > 0; left--) {
      this.endRun();
      const index = this.#stackOf(direction).findLastIndex(follows);
      this.#turnEntry(direction, index)?.meta.set(FOLLOWED, step);
    }
    return count > 0;
  }

  destroy(): void {
    this.#manager.destroy();
  }

  #nextIndex(direction: Direction, shown = Infinity): number {
    return this.#stackOf(direction).findLastIndex((entry) => {
      const step = stepOf(entry);
      return step !== undefined && step.arrived <= shown;
    });
  }

  #stackOf(direction: Direction): Entry[] {
    return direction === 'undo' ? this.#manager.undoStack : this.#manager.redoStack;
  }

  #turn(direction: Direction, index: number): TurnedStep | undefined {
    const isUndo = direction === 'undo';
    const stack = this.#stackOf(direction);
    const step = stepOf(stack[index]);
    if (!step) return undefined;
    this.endRun();
    const isShared = isUndo && [...step.ids.made].some((id) => this.#shared.has(id));
    if (isShared || holdsAny(this.#host.document(), isUndo ? step.ids.removed : step.ids.made)) {
      stack.splice(index, 1);
      const { changed, history } = text.presentationRuntime;
      throw new AuthorError(isShared ? history.othersAdded : changed);
    }
    let made = this.#turnEntry(direction, index);
    if (!made && step.files) {
      made = emptyUndoEntry();
      this.#stackOf(isUndo ? 'redo' : 'undo').push(made);
    }
    made?.meta.set(STEP, { ...step, stamp: ++lastStamp, arrived: 0 });
    const selection = isUndo ? step.before : step.after;
    return { step: step.id, isTurned: made !== undefined, selection, outline: step.outline };
  }

  /** Gives the entry that turns it back, unless nothing was left to turn. */
  #turnEntry(direction: Direction, index: number): Entry | undefined {
    const manager = this.#manager;
    const isUndo = direction === 'undo';
    const stack = this.#stackOf(direction);
    const others = stack.toSpliced(index, 1);
    const leave = (left: Entry[]) => {
      if (isUndo) manager.undoStack = left;
      else manager.redoStack = left;
    };
    const opposite = () => this.#stackOf(isUndo ? 'redo' : 'undo');
    const { length } = opposite();
    leave([stack[index]!]);
    this.#isRecording = true;
    let isTurned: boolean;
    try {
      isTurned = (isUndo ? manager.undo() : manager.redo()) !== null;
    } finally {
      this.#isRecording = false;
      manager.stopCapturing();
      leave(others);
    }
    if (!isTurned) opposite().length = length;
    return isTurned ? opposite().at(-1) : undefined;
  }

  /** An edit that may be cancelled gives back what could be redone before it. */
  #setRedoAside(edit: string | undefined, redo: Entry[]): void {
    if (edit === undefined) this.#aside = undefined;
    else if (this.#aside?.edit !== edit) this.#aside = { edit, redo };
  }

  /**
   * Who types means his own words by Undo, whatever arrived meanwhile. So these stay the newest steps, unless the change
   * took some of them away: then it is what he wants back first.
   *
   * @returns whether it passed any
   */
  #passTyping(entry: Entry): boolean {
    const { undoStack } = this.#manager;
    const isPassed = (typed: Entry) => stepOf(typed)?.isTyping === true && !meets(typed.insertions, entry.deletions);
    const top = undoStack.length - 1;
    let place = top;
    while (place > 0 && isPassed(undoStack[place - 1]!)) place--;
    undoStack.splice(place, 0, ...undoStack.splice(top, 1));
    return place < top;
  }

  /** Another program changed the files: a step like any other, which never takes in anything else. */
  #outsideChange(entry: Entry, known: PresentationRecord): void {
    this.#manager.stopCapturing();
    if (!this.#passTyping(entry)) this.endRun();
    this.#aside = undefined;
    const name = text.historySteps.outsideChanges;
    const step = newStep({ name, before: this.#host.selection(), isOutside: true });
    entry.meta.set(STEP, step);
    // The transaction is still ending: the presentation can be read once its update is told.
    this.#host.doc.once('update', () => {
      const now = this.#host.document();
      step.ids = idChangesBetween(known, now);
      Object.assign(step, selectionsAround(step.before, known, now));
    });
  }
}

/** Whether two sets have an item in common. */
function meets(one: DeleteSet, other: DeleteSet): boolean {
  return Array.from(one.clients).some(([client, runs]) => {
    const others = other.clients.get(client) ?? [];
    return runs.some((a) => others.some((b) => a.clock < b.clock + b.len && b.clock < a.clock + a.len));
  });
}

/**
 * Where Undo and Redo lead for a change that another program made: to a slide that it changed, since its author may never
 * have seen it. Whoever is on such a slide stays there.
 */
function selectionsAround(
  selection: CompositeSelection,
  known: PresentationRecord,
  now: PresentationRecord,
): Pick<Step, 'before' | 'after'> {
  return { before: changedSlide(selection, known, now), after: changedSlide(selection, now, known) };
}

function changedSlide(
  selection: CompositeSelection,
  { slides }: PresentationRecord,
  other: PresentationRecord,
): CompositeSelection {
  const same = new Set(other.slides);
  const changed = slides.filter((slide) => !same.has(slide)).map(({ id }) => id);
  const [first] = changed;
  if (first === undefined || changed.includes(selection.activeSlideId ?? '')) return selection;
  return { activeSlideId: first, selectedSlideIds: [first], objectIds: [], primaryObjectId: null };
}

/** Whether the presentation says the same, whatever lies between. */
function isSameContent(before: PresentationRecord, after: PresentationRecord): boolean {
  const isSameSlide = (slide: SlideRecord, index: number) =>
    before.slides[index] === slide || sameData(before.slides[index], slide);
  const [{ slides: _before, ...one }, { slides: _after, ...other }] = [before, after];
  return before.slides.length === after.slides.length && after.slides.every(isSameSlide) && sameData(one, other);
}

function newStep({
  name,
  before,
  ids = NO_ID_CHANGES,
  edit,
  outline,
  files,
  isOutside = false,
  isTyping = false,
  changesTheme = false,
}: Pick<Step, 'name' | 'before'> & Partial<Step>): Step {
  const stamp = ++lastStamp;
  return {
    id: `step-${stamp}`,
    name,
    edit,
    files,
    isOutside,
    isTyping,
    arrived: isOutside ? stamp : 0,
    changesTheme,
    stamp,
    before,
    after: before,
    ids,
    outline,
  };
}

function stepOf(entry: Entry | undefined): Step | undefined {
  return entry?.meta.get(STEP) as Step | undefined;
}

/** Where the caret stood before the first edit of a step. */
function beginningOf({ objectId, before, beforeText, beforeObjectId = objectId }: OutlineSelections) {
  return { before, beforeText, beforeObjectId };
}
