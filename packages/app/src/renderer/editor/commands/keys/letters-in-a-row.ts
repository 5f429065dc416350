/**
 * Letters that follow each other as in a word are no commands. Nobody waits for a single one, though: its command runs at
 * once, and is taken back when another letter follows.
 */
import type { AppCommandId } from '@velmora/core/interface/commands/command-keys';
import { deepActiveElement } from '../../../kit/focus/elements.ts';
import type { FocusKind } from '../../../kit/focus/focus-kind.ts';
import { noticeState, showNotice } from '../../../session/notices.ts';
import { withEditOwner } from '../../../session/submit-edit.ts';
import { windowSession } from '../../state/editor-page.ts';
import { editorUi, type EditorUiState, setEditorUi } from '../../state/editor-ui-store.ts';
import { applySelection, selectionNow } from '../../state/selection.ts';
import { typedCharacter } from '../../state/typed-keys.ts';
import { commandOfKey } from './command-of-key.ts';
import { MODIFIERS, WITHIN_WORD_MS } from './first-letter.ts';

interface Letter {
  readonly typed: string;
  readonly time: number;
  readonly isSpaceTool: boolean;
}

let last: Letter | undefined;

interface RunLetter {
  readonly begins: string | undefined;
  readonly takeBack: () => Promise<void>;
}

/** Those of the row that were commands. */
let run: readonly RunLetter[] = [];

export interface BegunWord {
  /** Its first letter, where words can begin. */
  readonly begins: string | undefined;
  /** Settles once nothing is left of its commands. */
  readonly isTakenBack: Promise<unknown>;
}

/** Asked for each key that isn't for a text. Nothing when the key goes on with no word. */
export function wordBefore(event: KeyboardEvent, focus: FocusKind): BegunWord | undefined {
  if (MODIFIERS.has(event.key)) return undefined;
  const typed = typedCharacter(event);
  const { timeStamp: time } = event;
  const before = last && time - last.time < WITHIN_WORD_MS ? last : undefined;
  if (typed === ' ' && before) {
    last = { ...before, time }; // it pans, and may stand between two words
    return undefined;
  }
  const isSpaceTool = SPACE_TOOLS.has(commandOfKey(event, focus));
  const letter = typed === undefined || typed === ' ' ? undefined : { typed, time, isSpaceTool };
  if (!before || !letter || standsApart(before, letter)) {
    endRow();
    last = letter;
    return undefined;
  }
  last = letter;
  if (letter.typed === before.typed) return undefined; // on and off again
  const begins = run[0]?.begins;
  const isTakenBack = Promise.all(run.toReversed().map(({ takeBack }) => takeBack()));
  endRow();
  return { begins, isTakenBack };
}

/** Whoever presses somewhere meant what he typed before. */
export function endRow(): void {
  last = undefined;
  run = [];
}

const SPACE_TOOLS: ReadonlySet<AppCommandId | undefined> = new Set(['move-tool', 'rotate-tool', 'scale-tool']);

/** In space one tool follows the other. A capital behind a small letter begins what is typed after a command. */
const standsApart = (before: Letter, { typed, isSpaceTool }: Letter): boolean =>
  (before.isSpaceTool && isSpaceTool) || (/\p{Ll}/u.test(before.typed) && /\p{Lu}/u.test(typed));

/** @param begins what a word begins with that this letter turns out to belong to, where words can begin */
export function runLetter(command: () => Promise<unknown>, begins?: string): void {
  const edit = crypto.randomUUID();
  const [modes, selection, keyboard] = [modesNow(), selectionNow(), deepActiveElement()];
  const { notice } = noticeState.getState();
  const isDone = withEditOwner(edit, command);
  const takeBack = async (): Promise<void> => {
    await isDone;
    setEditorUi(modes);
    if (noticeState.getState().notice !== notice) showNotice(null);
    await windowSession().runtime.cancelEdit(edit);
    if (selection) await applySelection(selection, editorUi().selectedSectionId);
    if (keyboard instanceof HTMLElement) keyboard.focus({ preventScroll: true });
  };
  run = [...run, { begins, takeBack }];
}

/** What commands with letters change beside the presentation. */
function modesNow(): Partial<EditorUiState> {
  const { commentMode, inspectorVisible, inspectorMode, versionHistoryOpen, lightTable, objectEditor } = editorUi();
  const { placementTool, pathDrawing, primitiveLibrary, manipulatorTool } = editorUi();
  const around = { commentMode, inspectorVisible, inspectorMode, versionHistoryOpen, lightTable, objectEditor };
  return { ...around, placementTool, pathDrawing, primitiveLibrary, manipulatorTool };
}
