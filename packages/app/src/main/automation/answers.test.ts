/*
 * Checks how a request is answered from its envelope to its result or error code. Most cases go
 * through ask, which joins the real line handling and dispatcher with stub handlers and made-up
 * windows. The later tests call LostAnswers and wireError directly, since lost connections and
 * thrown failures are easier to stage there. Nothing opens a socket or a window.
 */
import { AuthorError } from '@velmora/core/messages/author-message';
import {
  AgentError,
  PresentationRuntimeError,
  RequestRefusedError,
  WindowRuntimeError,
} from '@velmora/core/messages/request-errors';
import { PassingError } from '@velmora/storage/files/read-errors';
import { expect, test, vi } from 'vitest';
import { StaticExportRefusedError } from '../output/export-document.ts';
import type { PresentationRuntime } from '../runtime/presentation-runtime.ts';
import { answerEnvelopeLine } from './answer-line.ts';
import { agentMethodDispatcher, type MethodHandlers } from './dispatcher.ts';
import { LostAnswers } from './lost-answers.ts';
import type { PresentationTarget } from './targets.ts';
import { wireError } from './wire-errors.ts';

/**
 * A null root stands for a window that shows no presentation.
 */
const target = (window: number, root: string | null, focused = false): PresentationTarget => ({
  window,
  root,
  focused,
});

/** Answers with the window in which the request landed. */
async function ask(envelope: object, targets: readonly PresentationTarget[], opening: readonly number[] = []) {
  // The cast hides that only four methods have a handler; a test that asks for another known one
  // has to add it here. Rendering returns the window number, which shows where the request went.
  const handlers = {
    capabilities: () => 'served',
    'slides.render': (_: unknown, { window }: { window: number }) => window,
    'files.read': () => ({ issues: [] }),
    'files.edit': () => ({ status: 'unchanged' }),
  } as unknown as MethodHandlers;
  // Windows listed in opening have no runtime yet, which is what makes a request to them busy.
  const runtimeIn = (window: number) =>
    opening.includes(window) ? undefined : ({ assertOpen: () => undefined } as PresentationRuntime);
  const answer = agentMethodDispatcher({ handlers, runtimes: { runtimeIn }, policy: { cloudAi: true } });
  const line = JSON.stringify({ id: 1, ...envelope });
  // The id is dropped, so that expectations name only the result or the error.
  const { id: _id, ...outcome } = await answerEnvelopeLine(
    { targets: () => targets, answer, lost: new LostAnswers() },
    line,
    new AbortController().signal,
  );
  return 'error' in outcome ? outcome.error : outcome.result;
}

const render = { method: 'slides.render', params: { slideId: 'a' } };

// Each row gives the open windows, what the envelope adds, and either the number of the window
// reached or the message of the refusal. In the second row window 2 is in front but shows nothing,
// so the request goes to window 1.
test.each<[string, readonly PresentationTarget[], object, unknown]>([
  ['the one in front', [target(1, '/a'), target(2, '/b', true)], {}, 2],
  ['the only one', [target(1, '/a'), target(2, null, true)], {}, 1],
  ['the one named', [target(1, '/a', true), target(2, '/b')], { presentation: '/b' }, 2],
  [
    'none of several',
    [target(1, '/a'), target(2, '/b')],
    {},
    'Several presentations are open: "/a" and "/b". Name one of them as "presentation".',
  ],
  ['none at all', [target(2, null, true)], {}, 'No presentation is open. Open it with presentations_open.'],
  [
    'none of that name',
    [target(1, '/a')],
    { presentation: '/c' },
    'No window shows "/c". Open it with presentations_open, or name an open one: "/a".',
  ],
])('a request goes to a window: %s', async (_, targets, named, expected) => {
  // A string is short for the whole unknown-target error; a number is the result itself.
  const refused = typeof expected === 'string' ? { code: 'unknown-target', message: expected } : expected;
  expect(await ask({ ...render, ...named }, targets)).toEqual(refused);
});

// The name is added for an edit even when its status is "unchanged", because the method decides.
// It is left out when the request named the presentation, and for reading, which changes nothing.
test('who names no presentation learns which one was changed', async () => {
  const edit = { method: 'files.edit', params: { edits: [] } };
  expect(await ask(edit, [target(1, '/a')])).toEqual({ status: 'unchanged', presentation: '/a' });
  expect(await ask({ ...edit, presentation: '/a' }, [target(1, '/a')])).toEqual({ status: 'unchanged' });
  expect(await ask({ method: 'files.read' }, [target(1, '/a')])).toEqual({ issues: [] });
});

// The first request has an unknown method, odd params and no window, and hears only of the method.
// The malformed one hears that its window is busy before its params are checked. A method that
// needs no window is served with none open.
test('what is wrong is told in the order in which it can be mended', async () => {
  expect(await ask({ method: 'no.such', params: 1 }, [])).toMatchObject({ code: 'unknown-method' });
  const malformed = { method: 'slides.render', params: { slide: 1 } };
  expect(await ask(malformed, [target(1, '/a')], [1])).toMatchObject({ code: 'busy' });
  expect(await ask(malformed, [target(1, '/a')])).toMatchObject({ code: 'refused' });
  expect(await ask({ method: 'capabilities' }, [])).toBe('served');
});

test('a change whose answer was lost is not made again for whoever asks once more', async () => {
  const lost = new LostAnswers();
  let made = 0;
  // Hides the ask above: this one goes straight to LostAnswers, always with the same method and
  // params, so that every call counts as the same request.
  const ask = async (connection: AbortController, { fails = false, leaves = false } = {}) =>
    lost.answer({ method: 'presentations.create', params: {}, root: undefined }, connection.signal, async () => {
      // Counts how often the work really ran; a kept answer shows as a number that was given
      // before.
      const number = (made += 1);
      await Promise.resolve();
      if (leaves) connection.abort();
      if (fails) throw new Error('No');
      return number;
    });
  expect(await ask(new AbortController())).toBe(1);
  const heard = new AbortController();
  // This connection closes only after its answer was given, so nothing is lost and the next
  // request runs anew.
  expect(await ask(heard)).toBe(2);
  heard.abort();
  // Not awaited, so that the next request comes while this one, number 3, is still at work.
  void ask(new AbortController(), { leaves: true });
  expect(await ask(new AbortController())).toBe(4); // the first one still works, and nobody has left yet
  // Number 3 was finished for a connection that had gone, so it is handed over now without running
  // again.
  expect(await ask(new AbortController())).toBe(3);
  // Runs as number 5, which also shows that the kept 3 was given out only once. A failure isn't
  // kept, so the same request afterwards runs as number 6.
  await expect(ask(new AbortController(), { leaves: true, fails: true })).rejects.toThrow('No');
  expect(await ask(new AbortController())).toBe(6);
});

// Rows hold what is thrown, the code expected for it and any details, which end up beside code and
// message. The last row shows that the invisible direction marks around an author's words are
// taken off for programs.
test.each<[unknown, string, object?]>([
  [new AgentError('conflict', 'Said', { slideIds: ['a'] }), 'conflict', { slideIds: ['a'] }],
  [new RequestRefusedError('Said'), 'refused'],
  [new PresentationRuntimeError('stalled', 'Said'), 'unavailable'],
  [new PresentationRuntimeError('validation-failed', 'Said'), 'refused'],
  [new PresentationRuntimeError('conflict', 'Said'), 'conflict'],
  [new WindowRuntimeError('unknown-session', 'Said'), 'unknown-target'],
  [new WindowRuntimeError('window-busy', 'Said'), 'internal'],
  [new PassingError('Said'), 'unavailable'],
  [new AuthorError('\u2068Said\u2069'), 'refused'],
])('programs know failures by their codes: %s', (thrown, code, details) => {
  expect(wireError(thrown)).toEqual({ code, message: 'Said', ...details });
});

test('a full drive is told as such, whoever wrote to it', () => {
  // A plain Error with the code Node gives it, not one of the application's own classes.
  const full = Object.assign(new Error('ENOSPC: no space left on device, write'), { code: 'ENOSPC' });
  expect(wireError(full)).toMatchObject({
    code: 'unavailable',
    message: expect.stringContaining('The drive is full.'),
  });
});

test('slides that can’t be drawn are told with what is wrong, and a fault of the program is logged', () => {
  const issue = {
    severity: 'error',
    message: 'Said',
    source: 'slide',
    code: 'x',
    disposition: 'refuse-slide',
  } as const;
  const refused = wireError(new StaticExportRefusedError([issue]));
  expect(refused).toMatchObject({ code: 'validation-failed', message: 'Said', issues: [{ code: 'x' }] });
  // Keeps the expected report out of the test output and lets it be counted. It is set up after
  // the refused export, so only the unknown error is counted.
  const log = vi.spyOn(console, 'error').mockImplementation(() => undefined);
  expect(wireError(new Error('Said'))).toEqual({ code: 'internal', message: 'Said' });
  expect(log).toHaveBeenCalledOnce();
  log.mockRestore();
});
