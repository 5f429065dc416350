import { cp, mkdir, mkdtemp, readdir, realpath, rename, rm, symlink } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join, resolve } from 'node:path';
import { setUnexpectedErrorSink } from '@velmora/core/messages/caught-errors';
import type { HiddenPages, Page } from '@velmora/shell/desktop-shell';
import { presentationWorkspacesFolder } from '@velmora/storage/files/state-folder';
import { afterAll, afterEach, beforeEach, expect, onTestFinished, test, vi } from 'vitest';
import { streamedMessage } from '../../../../../tests/ai-stand-in/anthropic.ts';
import type { JsonRecord } from '../../../../../tests/ai-stand-in/maker.ts';
import { startAiStandIn } from '../../../../../tests/ai-stand-in/server.ts';
import type { AgentChatRequest, AgentChatState } from '../../shared/contracts/agent-chat.ts';
import { withAgentChatNews } from '../../shared/agent-chat-news.ts';
import { LmStudioLoader } from '../ai/local-servers/lm-studio-instances.ts';
import { agentMethodDispatcher, type MethodHandlers } from '../automation/dispatcher.ts';
import { agentCommandMethods } from '../automation/handlers/commands.ts';
import { agentFileMethods } from '../automation/handlers/files.ts';
import { openQuietly } from '../runtime/open-quietly.ts';
import type { PresentationRuntime } from '../runtime/presentation-runtime.ts';
import { AgentChatStore } from './chat-store.ts';
import { AgentChats } from './chats.ts';

const GALLERY = resolve(import.meta.dirname, '../../../../../fixtures/gallery');
/**
 * AgentChats reads nothing of a page but its id and otherwise only hands the page on, so the cast
 * can leave out the rest.
 */
const PAGE = { id: 1 } as Page;

const standIn = await startAiStandIn();
afterAll(() => standIn.stop());

let home: string;
let runtime: PresentationRuntime;
let chats: AgentChats;
/** As the window has it, out of what it was told. */
let shown: AgentChatState | undefined;

beforeEach(async () => {
  // A temporary folder may itself be a link, as on macOS. With realpath, paths built from home are
  // in resolved form from the start.
  home = await realpath(await mkdtemp(join(tmpdir(), 'agent-chat-')));
  // The turns really edit the presentation, so they work on a copy and the shared fixture stays as
  // it is.
  await cp(GALLERY, join(home, 'talk'), { recursive: true });
  runtime = await openQuietly(join(home, 'talk'));
  shown = undefined;
  chats = newChats();
});
// The order matters: release ends a turn that still runs, saved waits for its chat to be written
// below home, and only then may the runtime close and the folder go. Removing the folder first
// could pull it away from under a save.
afterEach(async () => {
  chats.release(runtime);
  await chats.saved();
  await runtime.close({ discard: true });
  await rm(home, { recursive: true, force: true });
});

function newChats(): AgentChats {
  const nobody = { author: { id: 'local:3f2b1c9e-5a53-4a7e-9a37-0f9a3b1c2d4e', name: 'Me' }, ownAuthorIds: [] };
  const handlers = {
    ...agentFileMethods({
      measuringPage: {
        // One empty result for each slide, in the order asked, so the list stays as long as the
        // list of slides.
        measure: async (_, slides) => slides.map(() => ({})),
        checkWords: async (_, slides) => slides.map(() => []),
      },
      catalogue: { offered: async () => [] },
      commentIdentity: async () => nobody,
    }),
    ...agentCommandMethods({
      codePictures: { draw: () => Promise.reject(new Error('Nothing is drawn')) },
      catalogue: { offered: async () => [] },
      computerFonts: { faces: async () => [] },
      scratch: { temporary: () => Promise.reject(new Error('Nothing is kept')) },
    }),
    'slides.render': () => ({ slideId: 'shapes', width: 1, height: 1 }),
  } as unknown as MethodHandlers;
  const selection = { provider: 'anthropic', model: 'claude-opus-5' } as const;
  const choice = { provider: 'anthropic', tier: 'strong', label: 'Opus', reasoning: 'high' } as const;
  return new AgentChats({
    runtimes: { sessionOf: () => runtime, pageShowing: () => PAGE },
    answer: agentMethodDispatcher({ handlers, runtimes: { runtimeIn: () => runtime }, policy: { cloudAi: true } }),
    models: {
      agentModelFor: async () => ({ selection, choice, reasoning: 'high', key: standIn.keys.anthropic }),
      meshyKey: async () => undefined,
      imageKey: async () => 'key',
    },
    providers: { hosts: standIn.hosts, loader: new LmStudioLoader() },
    policy: { cloudAi: true },
    store: new AgentChatStore(join(home, 'state')),
    hiddenPages: {} as HiddenPages,
    isQuitting: () => false,
    publish: (_, news) => {
      // News names the revision that it builds on. Within one session that has to be the revision
      // already shown, or a piece of news was lost or came out of order. The first news of a
      // session has nothing to be compared with.
      if (shown?.sessionId === news.sessionId) expect(news.after).toBe(shown.revision);
      shown = withAgentChatNews(shown ?? ({ turns: [] } as unknown as AgentChatState), news);
    },
  });
}

const here = () => ({ sessionId: runtime.sessionId });
/**
 * The context names the same slide and object whose words edits replaces and words reads back.
 */
const ask = (text: string): AgentChatRequest => ({
  ...here(),
  text,
  context: { slideId: 'shapes', objectIds: ['rectangle'] },
  contextLabels: { slide: 'Slide 1', selection: 'Words in a shape', selectionNamed: true, playhead: null },
  attachments: [],
});

/** The model's next answers, one for each time that it is asked. */
const answers = (...contents: readonly (readonly JsonRecord[])[]) =>
  standIn.answer('anthropic', ...contents.map((content) => ({ body: [streamedMessage({ content })] })));
const says = (text: string): JsonRecord => ({ type: 'text', text });
/**
 * The id comes from the tool's name alone, so two calls of one tool within the same answer would
 * share an id. Give such calls different tools or extend the id.
 */
const calls = (name: string, input: JsonRecord): JsonRecord => ({ type: 'tool_use', id: `call-${name}`, name, input });
/**
 * The old words must be those in the slide at that moment: after an edit from "Words in a shape"
 * to "One", the next edit has to quote "One".
 */
const edits = (old: string, written: string, intent = 'Changed the words') =>
  calls('files_edit', { edits: [{ slideId: 'shapes', file: 'md', old, new: written }], intent });

/**
 * A send settles while its turn still runs, so the result of a turn is only known after polling
 * until running is false. A turn that waits for something, such as an answer about cost, runs into
 * the timeout here.
 */
const ended = async (): Promise<AgentChatState> => {
  await vi.waitUntil(async () => !(await chats.snapshot(PAGE, here())).running, { timeout: 20_000 });
  return chats.snapshot(PAGE, here());
};
/** Begins a turn that the model never answers. */
async function sendForNothing(text: string): Promise<AgentChatState> {
  const { length } = standIn.asked;
  standIn.answer('anthropic', { body: [new Promise(() => undefined)] });
  const state = await chats.send(PAGE, ask(text));
  // Without this wait a test could stop or close the turn before the model was asked at all. The
  // state returned is the earlier one from send, with the turn still running.
  await vi.waitUntil(() => standIn.asked.length > length, { timeout: 20_000 });
  return state;
}
/**
 * Read from the document itself and not from the chat, so it shows whether an edit or an undo
 * really arrived there.
 */
const words = () => runtime.session.host.core.document.slides.find(({ id }) => id === 'shapes')!.text.rectangle;
/**
 * As one string, so that a test can look for words at whatever depth of the messages they are.
 * Quotes inside the words are escaped in it.
 */
const lastAsked = () => JSON.stringify(standIn.asked.at(-1)!.body.messages);

test('a turn reads, edits and tells it, and one Undo takes all of it back', async () => {
  // Four answers for one turn: the model is asked again after each answer with tool calls, and the
  // last one, with words only, ends the turn. The unknown tool fails as a step but not as a turn,
  // and the "Reply:" line leaves the text and becomes the suggestion.
  answers(
    [says('I’ll look.'), calls('files_read', { slideIds: ['shapes'] })],
    [edits('Words in a shape', 'One')],
    [edits('One', 'Two', 'Changed them again'), calls('no_such', {})],
    [says('Done.\nReply: Thank you')],
  );
  await chats.send(PAGE, ask(' Change it '));
  // The first turn is still running here, since nothing has waited for it yet.
  await expect(chats.send(PAGE, ask('More'))).rejects.toThrow('still working');
  const { turns, chats: saved, model } = await ended();
  expect(model).toEqual({ provider: 'anthropic', label: 'Opus high' });
  expect(turns).toMatchObject([
    {
      status: 'done',
      steps: [
        { label: 'Read the presentation', state: 'done' },
        { label: 'Changed the words', state: 'done' },
        { label: 'Changed them again', state: 'done' },
        { label: 'Tried an action that Agent doesn’t have', state: 'failed' },
      ],
      blocks: [
        { text: 'I’ll look.' },
        { change: { slides: [{ slideId: 'shapes', label: 'Slide 1' }], lines: [{ said: 'Changed the words' }] } },
        { change: { lines: [{ said: 'Changed them again' }] } },
        { text: 'Done.' },
      ],
      suggestion: 'Thank you',
      undo: 'available',
    },
  ]);
  expect(saved).toMatchObject([{ title: 'Change it', preview: 'Done.' }]);
  expect(lastAsked()).toContain('It is about slide 1');
  const { turns: undone } = await chats.undoTurn(PAGE, { ...here(), turnId: turns[0]!.id });
  expect([undone[0]!.undo, words()]).toEqual(['undone', 'Words in a shape']);
  // Each edit is a step of its own in the history: the undo went from "Two" over "One" to the
  // first words, so it takes two redos to return to "Two". With both steps standing again the turn
  // can be undone once more.
  await runtime.turnHistory('redo');
  await runtime.turnHistory('redo');
  expect([shown!.turns[0]!.undo, words()]).toEqual(['available', 'Two']);

  // Starting another turn takes the undo and the suggestion from the earlier one. The new turn
  // changes nothing, so it has no undo either.
  answers([says('Yes.')]);
  await chats.send(PAGE, ask('And now?'));
  expect((await ended()).turns.map(({ undo, suggestion }) => [undo, suggestion])).toEqual([
    ['unavailable', undefined],
    ['unavailable', undefined],
  ]);
  // A later request also tells the model what the earlier turn changed.
  expect(lastAsked()).toContain('Applied: Changed the words.');
});

test('after an edit of the author a turn can’t be undone at once', async () => {
  answers([edits('Words in a shape', 'One')], [says('Done.')]);
  await chats.send(PAGE, ask('Change it'));
  const [turn] = (await ended()).turns;
  // This step of the author now lies above the turn's edit in the history, so undoing the turn
  // would have to pass through it.
  await runtime.mutate({ operation: { type: 'deleteObjects', slideId: 'shapes', objectIds: ['ellipse'] } });
  // The chats publish this on their own when the history moves; no snapshot is taken in between.
  expect(shown!.turns[0]!.undo).toBe('unavailable');
  await expect(chats.undoTurn(PAGE, { ...here(), turnId: turn!.id })).rejects.toThrow('other edits came after them');
  expect(words()).toBe('One');
});

test('a command tells what it did, and comes back with the same Undo', async () => {
  const slides = () => runtime.session.presentation.slides.map(({ id }) => id);
  const before = slides();
  // A command and a file edit in one answer belong to the same turn, so a single undo has to bring
  // back the slide, at its old place, and the words.
  answers(
    [calls('command', { id: 'delete-slide', slideId: 'texts' }), edits('Words in a shape', 'One')],
    [says('Done.')],
  );
  await chats.send(PAGE, ask('Delete it'));
  const [turn] = (await ended()).turns;
  expect(turn!.blocks[0]).toMatchObject({ change: { slides: [], lines: [{ said: 'Delete slide', objects: [] }] } });
  await chats.undoTurn(PAGE, { ...here(), turnId: turn!.id });
  expect([slides(), words()]).toEqual([before, 'Words in a shape']);
});

test('a stopped turn is asked again, as long as it has changed nothing', async () => {
  const { turns } = await sendForNothing('Change it');
  await chats.stop(PAGE, here());
  expect((await ended()).turns[0]).toMatchObject({ status: 'stopped', undo: 'unavailable' });
  answers([edits('Words in a shape', 'One')]);
  // The refusal comes after the edit was applied, so the turn fails and yet has something to undo.
  standIn.answer('anthropic', { status: 400, body: { error: { type: 'invalid_request_error', message: 'Too long' } } });
  // A retry adds a new turn with the same request and leaves the stopped one in place, hence
  // both[1].
  await chats.retry(PAGE, { ...here(), turnId: turns[0]!.id });
  const { turns: both } = await ended();
  expect(both[1]).toMatchObject({ status: 'failed', undo: 'available', request: { text: 'Change it' } });
  expect(both[1]!.error).toContain('Too long');
  await expect(chats.retry(PAGE, { ...here(), turnId: both[1]!.id })).rejects.toThrow('nothing applied');
});

const PIXEL = 'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg==';

test('a model that neither says nor does anything has failed', async () => {
  // One answer with empty content, which differs from answers() without arguments: that would
  // queue nothing.
  answers([]);
  await chats.send(PAGE, ask('Change it'));
  expect((await ended()).turns).toMatchObject([{ status: 'failed', error: expect.stringContaining('Try again') }]);
});

test('a model that repeats itself for ever is stopped', async () => {
  // Ten characters 200,000 times make two million in a single answer, which is beyond the limit.
  answers([says('Again and '.repeat(200_000))]);
  await chats.send(PAGE, ask('Change it'));
  expect((await ended()).turns).toMatchObject([{ status: 'failed', error: expect.stringContaining('output limit') }]);
});

test('a picture goes with its request, and is kept for another try', async () => {
  const attached = (data: string) =>
    ({ ...ask('Like this'), attachments: [{ name: 'sea.png', mimeType: 'image/png', data }] }) as const;
  await expect(chats.send(PAGE, attached('eA=='))).rejects.toThrow('“sea.png” isn’t a PNG');
  // The picture is checked before anything begins, so a refused request leaves neither a chat nor
  // a turn behind.
  expect(await chats.snapshot(PAGE, here())).toMatchObject({ chatId: null, turns: [], running: false });
  const refused = { status: 400, body: { error: { type: 'invalid_request_error', message: 'No' } } };
  standIn.answer('anthropic', refused, { body: [streamedMessage({ content: [says('Nice.')] })] });
  await chats.send(PAGE, attached(PIXEL));
  const { chatId, turns } = await ended();
  const again = { ...here(), turnId: turns[0]!.id };
  // The picture is found by searching, so the test depends only on the end of its path, the chat's
  // id and the file name, and not on the folders above.
  const kept = await readdir(join(home, 'state'), { recursive: true });
  const path = kept.find((each) => each.endsWith(join(chatId!, 'sea.png')))!;
  const picture = join(home, 'state', path);
  // With the file moved aside the retry is refused without adding a turn, which is why the later
  // retry is turns[1].
  await rename(picture, `${picture}.away`);
  await expect(chats.retry(PAGE, again)).rejects.toThrow('“sea.png” is no longer on this');
  await rename(`${picture}.away`, picture);
  await chats.retry(PAGE, again);
  expect((await ended()).turns[1]).toMatchObject({ status: 'done', request: { attachments: [{ name: 'sea.png' }] } });
  // The picture read back from disk reaches the model with the same bytes that were attached.
  expect(lastAsked()).toContain(PIXEL);
});

test('the author is asked before anything is paid', async () => {
  // The first call is refused because no payment was allowed, and the turn goes on. The second
  // puts the question to the author, and the third answer is used only once that is settled.
  answers(
    [calls('images_generate', { token: '3f2b1c9e-5a53-4a7e-9a37-0f9a3b1c2d4e' })],
    [calls('ask_author_to_pay', { purpose: 'A photo', images: 1 })],
    [says('Then not.')],
  );
  await chats.send(PAGE, ask('Add a photo'));
  // Looks in the published state, because the turn stays running while it waits and ended would
  // not return.
  const question = () => {
    const block = shown?.turns[0]?.blocks.find(({ kind }) => kind === 'cost');
    return block?.kind === 'cost' ? block.cost : undefined;
  };
  await vi.waitUntil(question, { timeout: 20_000 });
  expect(JSON.stringify(standIn.asked.at(-1)!.body)).toContain('hasn’t allowed any more paid images');
  await chats.answerCost(PAGE, { ...here(), costId: question()!.id, allowed: false });
  await ended();
  expect(question()!.answer).toBe('declined');
});

test('a chat that is left or deleted ends its turn, and stays away', async () => {
  const { chatId } = await sendForNothing('First');
  // Beginning a new chat stops the turn that was left waiting, as the status shows when the first
  // chat is opened again.
  expect((await chats.newChat(PAGE, here())).turns).toEqual([]);
  answers([says('Hello')]);
  const { chatId: second } = await chats.send(PAGE, ask('Second'));
  await ended();
  expect((await chats.open(PAGE, { ...here(), chatId: chatId! })).turns).toMatchObject([{ status: 'stopped' }]);
  await sendForNothing('Once more');
  await chats.delete(PAGE, { ...here(), chatId: chatId! });
  // A new AgentChats over the same state folder knows only what was saved, so a late save of the
  // deleted chat's turn would show up in its list.
  chats.release(runtime);
  await chats.saved();
  chats = newChats();
  expect((await chats.snapshot(PAGE, here())).chats.map(({ id }) => id)).toEqual([second]);
  await expect(chats.open(PAGE, { ...here(), chatId: chatId! })).rejects.toThrow('no longer on this');
});

test('of several chats that are chosen at once the last one opens', async () => {
  answers([says('Hello')]);
  const { chatId } = await chats.send(PAGE, ask('First'));
  await ended();
  await chats.newChat(PAGE, here());
  // Both calls start without waiting for each other, and the new chat is asked for last. Its id is
  // null because nothing was said in it.
  await Promise.all([chats.open(PAGE, { ...here(), chatId: chatId! }), chats.newChat(PAGE, here())]);
  expect((await chats.snapshot(PAGE, here())).chatId).toBeNull();
});

test('the agent is there also when no saved chat can be read', async () => {
  const told: unknown[] = [];
  setUnexpectedErrorSink((error) => told.push(error));
  // The sink is shared by the whole process, so it is set back even when the test fails.
  onTestFinished(() => setUnexpectedErrorSink((error) => console.error(error)));
  const workspace = join(presentationWorkspacesFolder(join(home, 'state')), runtime.session.host.folder.key);
  await mkdir(workspace, { recursive: true });
  // Reading a link that leads to itself fails with ELOOP. It has to exist before the first call on
  // chats, which waits for the list of saved chats.
  await symlink('agent-chats', join(workspace, 'agent-chats')); // leads to itself
  expect(await chats.snapshot(PAGE, here())).toMatchObject({ turns: [], chats: [] });
  expect(String(told)).toContain('ELOOP');
});

test('a turn whose presentation closes says so when its chat is opened again', async () => {
  const { chatId } = await sendForNothing('Change it');
  // The turn is still waiting for the model when its presentation goes. The chat is then read back
  // from disk by a new AgentChats.
  chats.release(runtime);
  await chats.saved();
  chats = newChats();
  const { turns } = await chats.open(PAGE, { ...here(), chatId: chatId! });
  expect(turns).toMatchObject([{ status: 'failed', error: 'The presentation closed while Agent was working.' }]);
});
