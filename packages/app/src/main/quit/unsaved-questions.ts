/**
 * What the author is asked when a presentation can't be saved, and what becomes of it. Quitting, closing and reopening
 * word it alike.
 */
import { text } from '@velmora/core/interface/text/current-text';
import type { Page, Question } from '@velmora/shell/desktop-shell';
import type { AuthorQuestions } from '../windows/author-questions.ts';
import type { Blocking } from '../windows/open-presentations.ts';

export type Ending =
  | { readonly kind: 'quit'; readonly presentation: string }
  | { readonly kind: 'close' }
  | { readonly kind: 'reopen' };

/** "salvage" saves the presentation in a new folder, "retry" tries once more, "discard" drops what isn't saved. */
export type UnsavedChoice = 'salvage' | 'retry' | 'discard';

export interface UnsavedInput {
  readonly page: Page;
  readonly blocking: Blocking;
  readonly ending: Ending;
}

export interface UnsavedDialog {
  readonly question: Question;
  /** What each button stands for; the last one cancels. */
  readonly choices: readonly UnsavedChoice[];
}

export function unsavedDialogOptions(blocking: Blocking, ending: Ending): UnsavedDialog {
  const { appWindow, app } = text;
  const { choices, message, detail } = blocking.folderMissing
    ? missingFolderWords(blocking)
    : {
        choices: [blocking.code === 'dirty' ? 'retry' : 'salvage', 'discard'] as const,
        message: ending.kind === 'quit' ? appWindow.quit.notSaved(ending.presentation) : appWindow.closeRefused,
        detail: blocking.message,
      };
  const words = { retry: app.retrySave, salvage: appWindow.folderMissing.save, discard: discardWords(ending) };
  const buttons = [...choices.map((choice) => words[choice]), text.dialog.cancel];
  return {
    choices,
    question: { type: 'warning', message, detail, buttons, defaultId: 0, cancelId: choices.length },
  };
}

function missingFolderWords({ message, folderMissing }: Blocking) {
  const words = text.appWindow.folderMissing;
  const { inTrash = false, media = false } = folderMissing ?? {};
  const mediaWords = inTrash ? words.trashMedia : words.media;
  const detail = inTrash ? words.trashCloseDetail : words.closeDetail;
  return {
    choices: ['salvage', 'discard'] as const,
    message,
    detail: media ? `${detail}\n\n${mediaWords}` : detail,
  };
}

function discardWords({ kind }: Ending): string {
  const { discardAndQuit, discardAndClose, discardAndReopen } = text.app;
  return { quit: discardAndQuit, close: discardAndClose, reopen: discardAndReopen }[kind];
}

/** Nothing when the author cancels. */
export async function askUnsaved(
  questions: AuthorQuestions,
  { page, blocking, ending }: UnsavedInput,
): Promise<UnsavedChoice | undefined> {
  const { question, choices } = unsavedDialogOptions(blocking, ending);
  return choices[(await questions.ask(page, question)).response];
}
