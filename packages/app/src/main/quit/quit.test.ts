import { text } from '@velmora/core/interface/text/current-text';
import { setUnexpectedErrorSink } from '@velmora/core/messages/caught-errors';
import type { Page, Question } from '@velmora/shell/desktop-shell';
import { expect, onTestFinished, test } from 'vitest';
import type { AuthorQuestions } from '../windows/author-questions.ts';
import { EditRefusedError, type OpenPresentations, type SaveOutcome } from '../windows/open-presentations.ts';
import { QuitState } from './quit-state.ts';
import { quitApp, type QuitHost } from './quit.ts';
import { unsavedDialogOptions } from './unsaved-questions.ts';

/** An application with a presentation for each answer, whose author presses this button. */
function application(answers: readonly SaveOutcome[], button = 0, quiesce?: Error) {
  // Shared by the presentations and the host, so their steps stand in one sequence.
  const events: string[] = [];
  const asked: Question[] = [];
  const presentations = {
    nameIn: () => 'Talk',
    closings: async () => () => void events.push('lift seals'),
    quiesceAll: async () => {
      // Fails before there is any lease, so nothing is saved or resumed.
      if (quiesce) throw quiesce;
      return answers.map((answer, index) => ({
        page: index + 1,
        name: `Talk ${index + 1}`,
        saveForQuitting: async () => (events.push(`save ${index + 1}`), answer),
        close: async () => void events.push(`close ${index + 1}`),
        resume: () => void events.push(`resume ${index + 1}`),
      }));
    },
  } as Partial<OpenPresentations> as OpenPresentations;
  const state = new QuitState();
  const host: QuitHost = {
    state,
    presentations,
    queue: { seal: () => events.push('seal'), unseal: () => events.push('unseal'), drain: async () => undefined },
    seals: { awaitingAuthors: (_, work) => work() },
    questions: {
      // Each question in a test gets the same button, by its index; `asked` keeps the questions
      // for later checks.
      ask: async (_: Page, question: Question) => (asked.push(question), { response: button, checkboxChecked: false }),
    } as unknown as AuthorQuestions,
    copies: { salvage: async () => false },
    pageOf: (id) => ({ id }) as Page,
    focusedPage: () => undefined,
    bringForward: (page) => void events.push(`bring ${page} forward`),
    sendChoice: ({ id }, choice, ending) => void events.push(`${choice} ${id} to ${ending}`),
    shownRoots: () => ['/talk'],
    closeShows: async () => void events.push('close shows'),
    closeWindows: async () => void events.push('close windows'),
    removeLocalData: async () => [],
    relaunch: (roots) => void events.push(`start again with ${roots.join()}`),
    exit: () => void events.push('exit'),
  };
  return { host, state, events, asked };
}

const SAVED: SaveOutcome = { status: 'saved' };

test('the application ends when everything is saved, and a restart opens what was open', async () => {
  const { host, state, events } = application([SAVED, { status: 'unchanged' }]);
  state.askRestart();
  // The second call finds the quit begun and returns at once, so each step is expected only once.
  await Promise.all([quitApp(host), quitApp(host)]);
  // `quitApp` leaves the exit to `setImmediate` and resolves before it, so the test has to wait
  // for the event.
  await expect.poll(() => events.at(-1)).toBe('exit');
  // Shows close only after the last save, and the seals on closing windows are lifted as soon as
  // all presentations are quiet.
  const saves = ['seal', 'lift seals', 'save 1', 'save 2', 'close shows', 'close 1', 'close 2'];
  expect(events).toEqual([...saves, 'start again with /talk', 'close windows', 'exit']);
  // Closing is taken back only when it fails, so it still holds here.
  expect(state.closing).toBe(true);
});

test('one presentation that can’t be saved keeps all open, and Cancel drops the restart', async () => {
  const deferred: SaveOutcome = { status: 'deferred', message: 'The folder keeps changing.' };
  // Index 2 is Cancel, the last of the three buttons checked below.
  const { host, state, events, asked } = application([SAVED, deferred], 2);
  state.askRestart();
  await quitApp(host);
  // Both resume, also the first, which was saved. Only the window of the one that blocked comes
  // forward.
  const resumed = ['resume 1', 'resume 2', 'unseal', 'bring 2 forward'];
  expect(events).toEqual(['seal', 'lift seals', 'save 1', 'save 2', ...resumed]);
  expect(asked[0]).toMatchObject({
    message: 'VelMora couldn’t exit because “Talk 2” couldn’t be saved.',
    detail: 'The folder keeps changing.',
    buttons: ['Save…', 'Discard and exit', 'Cancel'],
  });
  // Giving up clears the request and the quit alike, so a new request would be accepted.
  expect([state.idle, state.restart, state.closing]).toEqual([true, false, false]);

  // A save that ends in `error` may succeed when repeated, so the first button offers a retry,
  // where a deferred one offers to save elsewhere.
  const full = application([{ status: 'error', message: 'The drive is full.' }], 2);
  await quitApp(full.host);
  expect(full.asked[0]).toMatchObject({
    detail: 'The drive is full.',
    buttons: ['Retry save', 'Discard and exit', 'Cancel'],
  });
});

test('an edit that can’t be finished is a question about its window, any other failure is told', async () => {
  const refused = application([], 0, new EditRefusedError('Your current edit couldn’t be finished.', 4));
  await quitApp(refused.host);
  // The 4 comes from the error, since there is no lease to name a page. Button 0 is the retry, and
  // `quit` tells what is to follow it.
  expect(refused.events.at(-1)).toBe('retry 4 to quit');
  const logged: unknown[] = [];
  setUnexpectedErrorSink((error) => logged.push(error));
  // The sink is shared by the whole module, so it is replaced again even if an expectation fails.
  onTestFinished(() => setUnexpectedErrorSink((error) => console.error(error)));
  const failed = application([], 0, new TypeError('x is undefined'));
  await quitApp(failed.host);
  expect(logged).toHaveLength(1);
  expect(failed.asked[0]!.message).toBe('VelMora couldn’t exit.');
  // The raw text of the error goes to the sink, and the author reads a general sentence.
  expect(failed.asked[0]!.detail).not.toContain('undefined');
  expect(failed.state.idle).toBe(true);
});

test('whoever exits without his model is asked once, until the quit is given up', async () => {
  const refusal = new EditRefusedError('Your current edit couldn’t be finished.', 4);
  const { host, asked, state } = application([], 0, refusal);
  const making = { ...host, makesModel: () => true };
  // The question about the refused edit lands in `asked` too, so only those with the message about
  // the model are counted.
  const questions = () => asked.filter(({ message }) => message === text.appWindow.quit.meshy.message).length;
  // Button 0 agrees to the loss here and then chooses the retry. That path ends the quit without
  // `forget()`, so the consent lasts into the next call.
  await quitApp(making); // the window finishes its edit, and the application quits again
  await quitApp(making);
  expect(questions()).toBe(1);
  // Drops the consent, so the third quit asks again and the count rises from 1 to 2.
  state.forget();
  await quitApp(making);
  expect(questions()).toBe(2);
});

test('a presentation whose folder lies in the trash can be saved elsewhere', () => {
  const folderMissing = { inTrash: true, media: true };
  const blocking = { code: 'stalled', message: 'The folder is gone.', folderMissing } as const;
  const { question, choices } = unsavedDialogOptions(blocking, { kind: 'reopen' });
  // Cancel has no entry among the choices: three buttons stand against two choices.
  expect(choices).toEqual(['salvage', 'discard']);
  expect(question.buttons).toEqual(['Save…', 'Discard and reopen', 'Cancel']);
  expect(question.detail).toMatch(/is lost\.\n\nThe presentation’s media files stay/);
});

test('a request that ends in a quit waits for no other', () => {
  const state = new QuitState();
  // The restart is refused although no other request waits, because a quit that has begun is
  // enough to make the state not idle.
  expect([state.begin(), state.begin(), state.askRestart()]).toEqual([true, false, false]);
});
