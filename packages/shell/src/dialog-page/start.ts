/**
 * Draws what the host asks the author. The script runs in every window page, in a world of its own, before the page's
 * scripts; until there is a question it only listens for the keys of menus.
 */
import type {
  DrawnFileDialog,
  DrawnMessage,
  FileReply,
  FileWish,
  FromPage,
  MenuKey,
  ToPage,
} from '../questions/drawn-questions.ts';
import { FileDialog } from './file-dialog.ts';
import { openMenuBar, openPopupMenu } from './menus.ts';
import { fullHeight, showMessage } from './message-box.ts';
import {
  listenForFieldMenus,
  listenForMenuBar,
  listenForMenuKeys,
  watchEnter,
  type AcceleratorMatch,
} from './page-keys.ts';
import { hideQuietMoves, openStage, prepareStage } from './stage.ts';

export interface DialogPageOptions {
  /** Without it the keys of the application's menus are left to the page. */
  readonly matchesAccelerator?: AcceleratorMatch;
  /** An entry of a menu was chosen. The page has the keyboard again before it hears which one. */
  readonly menuChosen?: () => void;
}

/** A question on the screen. */
interface OpenQuestion {
  readonly close: () => void;
  readonly take?: (reply: FileReply) => void;
}

/** The binding that takes texts to the host, and the function that the host calls. */
declare global {
  var velmoraQuestions: (text: string) => void;
  /** Settles when the question is drawn. */
  var velmoraQuestionsReceive: (message: ToPage) => Promise<void> | undefined;
}

export function startDialogPage({ matchesAccelerator, menuChosen }: DialogPageOptions = {}): void {
  if (window !== top) return; // questions are drawn over the whole window
  const tell = globalThis.velmoraQuestions;
  const say = (saying: FromPage) => tell(JSON.stringify(saying));
  const open = new Map<number, OpenQuestion>();
  let menuKeys: readonly MenuKey[] = [];
  let closeMenu = () => {};

  hideQuietMoves();
  addEventListener('load', () => requestIdleCallback(prepareStage));
  listenForMenuBar(say);
  listenForFieldMenus(window, say);
  const enterReleased = watchEnter();
  if (matchesAccelerator) listenForMenuKeys(matchesAccelerator, () => menuKeys, say);

  globalThis.velmoraQuestionsReceive = (message) => {
    if (message.say === 'menu-keys') menuKeys = message.keys;
    else if (message.say === 'reply') open.get(message.id)?.take?.(message.reply);
    else if (message.say === 'drop') end(message.id);
    else return draw(message);
    return undefined;
  };

  const end = (id: number) => {
    const question = open.get(id);
    open.delete(id);
    question?.close();
  };

  const draw = async ({ id, question, language, alone }: Extract<ToPage, { say: 'draw' }>) => {
    const answer = (given?: unknown) => {
      if (!open.has(id)) return;
      if (question.kind.startsWith('menu') && given !== undefined) menuChosen?.();
      end(id);
      say({ say: 'answer', id, answer: given });
    };
    if (!document.body) await new Promise((ready) => addEventListener('DOMContentLoaded', ready, { once: true }));
    if (question.kind === 'message' || question.kind === 'files') {
      open.set(id, drawDialog(id, question, language, alone, answer));
      return;
    }
    open.set(id, { close: () => undefined });
    if (question.kind === 'menu' && question.place.fromKeys && !(await enterReleased())) answer();
    if (!open.has(id)) return;
    closeMenu(); // there is one at a time
    closeMenu = answer;
    const menu =
      question.kind === 'menu' ? openPopupMenu(question, language, answer) : openMenuBar(question, language, answer);
    open.set(id, menu);
  };

  const drawDialog = (
    id: number,
    question: DrawnMessage | DrawnFileDialog,
    language: string,
    alone: boolean,
    answer: (given?: unknown) => void,
  ): OpenQuestion => {
    const { element: stage, close } = openStage({ language });
    listenForFieldMenus(stage, say);
    if (alone) stage.classList.add('alone');
    if (question.kind === 'files') {
      const wish = (wanted: FileWish) => say({ say: 'wish', id, wish: wanted });
      const dialog = new FileDialog(stage, question, wish, answer);
      return { close, take: (reply) => dialog.take(reply) };
    }
    const dialog = showMessage(stage, question, answer);
    if (alone) say({ say: 'size', id, width: innerWidth, height: fullHeight(dialog) });
    return { close };
  };
}
