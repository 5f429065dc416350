/*
 * Checks what followUnsavedChoice asks of the host after each choice, with a fake runtime that
 * either lets the presentation go or refuses. The fake bridge keeps the listener, so the test can
 * play the host's part, and notes each request in a list.
 */
import { expect, onTestFinished, test } from 'vitest';
import type { UnsavedChoiceEvent } from '../../../shared/contracts/endings.ts';
import { type EditorPage, installEditorPageServices } from '../state/editor-page.ts';
import { followUnsavedChoice } from './unsaved-changes.ts';

test.each([
  [{ choice: 'save', ending: 'quit' }, true, 'quit'],
  [{ choice: 'save', ending: 'quit' }, false, 'give up quit'], // else the next quit would restart
  [{ choice: 'discard', ending: 'quit' }, false, 'give up quit'],
  [{ choice: 'discard', ending: 'close' }, true, 'close window'],
] as const)('%o, and the presentation lets go: %s', async (choice, letsGo, expected) => {
  const asked: string[] = [];
  let choose: (choice: UnsavedChoiceEvent) => void = () => undefined;
  const runtime = {
    // The error status makes saveAgain throw, which has to end as a refusal.
    save: async () => (letsGo ? { status: 'saved' } : { status: 'error', message: 'The drive is full.' }),
    close: async () => ({ status: letsGo ? 'closed' : 'blocked' }),
  };
  const bridge = {
    onUnsavedChoice: (listener: typeof choose) => ((choose = listener), () => undefined),
    quit: () => asked.push('quit'),
    giveUpQuit: () => asked.push('give up quit'),
    closeWindow: () => asked.push('close window'),
  };
  onTestFinished(installEditorPageServices({ session: { runtime }, bridge } as unknown as EditorPage));
  followUnsavedChoice();
  choose(choice);
  // The listener returns nothing to wait for, so the list is polled until the one expected request
  // is there.
  await expect.poll(() => asked).toEqual([expected]);
});
