/** One step of the history: what the author reads of it, and what Undo and Redo need beside the document's changes. */
import type { CompositeSelection } from '@velmora/core/edits/selection';
import type { PresentationRecord } from '@velmora/core/presentation/file/records';
import type { OutlineSelections } from '../../shared/contracts/runtime-edits.ts';
import { selectionsAround } from './changed-slide.ts';
import { type IdChanges, idChangesBetween, NO_ID_CHANGES } from './live-ids.ts';
import { NO_PLACES, type Places, placesBetween } from './touched-places.ts';
import type { Direction, UndoEntry } from './undo-entries.ts';

/** What a step did to files, beside what it changed in the document. */
export interface FileChange {
  /** Turns the files by themselves. When that fails, all of them are as they were before. */
  turn(direction: Direction): Promise<void>;
  /** Turns those that have to wait for the document. When that fails, it goes back, and the others after it. */
  finish?(direction: Direction): Promise<void>;
}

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
  /** It was asked for earlier, and its author has gone on since. */
  readonly isLate?: boolean | undefined;
}

export interface Step {
  readonly id: string;
  readonly name: string;
  readonly edit: string | undefined;
  readonly files: FileChange | undefined;
  readonly isOutside: boolean;
  readonly isLate: boolean;
  readonly isTyping: boolean;
  /** When another program made it; 0 once its author has turned it, who must have seen it. */
  readonly arrived: number;
  /** All slides stand on what it changes. */
  readonly changesTheme: boolean;
  /** The keys of the themes that the slides have once it is undone, and redone. */
  readonly themes: Readonly<Record<Direction, string>> | undefined;
  readonly stamp: number;
  /** Undoes it instead of the document's own history, which knows nothing of what others in the room did. */
  readonly bringsBack: (() => void) | undefined;
  before: CompositeSelection;
  after: CompositeSelection;
  ids: IdChanges;
  places: Places;
  outline: OutlineSelections | undefined;
}

/** Steps of all histories of one host, in the order in which they were made. */
let lastStamp = 0;

export function newStep(request: StepRequest, selection: CompositeSelection): Step {
  const { name, edit, files, outline, isThemeEdit = false } = request;
  const { isOutside = false, isLate = false, isTyping = false } = request;
  const stamp = ++lastStamp;
  return {
    id: `step-${stamp}`,
    name,
    edit,
    files,
    isOutside,
    isLate,
    isTyping,
    arrived: isOutside ? stamp : 0,
    changesTheme: isThemeEdit,
    themes: undefined,
    stamp,
    bringsBack: undefined,
    before: selection,
    after: selection,
    ids: NO_ID_CHANGES,
    places: NO_PLACES,
    outline,
  };
}

/** The step, whose work has led from one presentation to the other. */
export function withChanges(step: Step, before: PresentationRecord, after: PresentationRecord): Step {
  const [ids, places] = [idChangesBetween(before, after), placesBetween(before, after)];
  const themes = { undo: before.theme, redo: after.theme };
  const changesTheme = step.changesTheme || themes.undo !== themes.redo;
  const selections = step.isOutside && selectionsAround(step.before, before, after);
  return { ...step, ids, places, themes, changesTheme, ...selections };
}

/** The same step, once it was turned: its author knows it by then. */
export function turnedStep(step: Step): Step {
  return { ...step, stamp: ++lastStamp, arrived: 0, bringsBack: undefined };
}

/** Under which an entry holds its step. */
const STEP = 'step';

export function holdStep(entry: UndoEntry, step: Step): void {
  entry.meta.set(STEP, step);
}

export function stepOf(entry: UndoEntry | undefined): Step | undefined {
  return entry?.meta.get(STEP) as Step | undefined;
}
