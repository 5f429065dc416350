import type { ModelSelection } from '@velmora/core/ai/chat-records';
import type { RoleChoice } from '@velmora/core/ai/model-choices/role-choices';
import { frame, resolved } from '@velmora/core/scene/made-slides';
import { join } from 'node:path';
import { afterAll, expect, onTestFinished, vi } from 'vitest';
import type { JsonRecord } from '../../../../../tests/ai-stand-in/maker.ts';
import { type Service, startAiStandIn } from '../../../../../tests/ai-stand-in/server.ts';
import { test } from '../../../../../tests/scratch-folder.ts';
import { AppSettingsStore } from '../stores/app-settings.ts';
import { LmStudioLoader } from './local-servers/lm-studio-instances.ts';
import { ModelChoiceService } from './model-choice-service.ts';
import { PromptDraft } from './text-tasks/prompt-draft.ts';
import { pictureNaming } from './text-tasks/picture-naming.ts';
import { runTask, runTextTask } from './text-tasks/run-task.ts';
import { WritingTools } from './writing-tools.ts';

const standIn = await startAiStandIn();
afterAll(() => standIn.stop());

const access = { hosts: standIn.hosts, loader: new LmStudioLoader() };
const here = (service: Service) => ({ address: standIn.addressOf(service), localOnly: true });

/** A question to each service, what it answers with, and where its request has the question and the picture. */
interface Asking {
  readonly selection: ModelSelection;
  readonly answer: (text: string) => JsonRecord;
  readonly path: string;
}

/**
 * The reasoning item in a response has no content, which shows that the reader goes by the type of
 * an item.
 */
const message = (text: string) => ({ type: 'message', role: 'assistant', content: [{ type: 'output_text', text }] });
const response = (text: string) => ({ id: 'r', status: 'completed', output: [{ type: 'reasoning' }, message(text)] });
const SERVICES: Readonly<Partial<Record<Service, Asking>>> = {
  anthropic: {
    selection: { provider: 'anthropic', model: 'claude-sonnet-5' },
    // The thinking part comes before the text and must not get into the answer, which would then
    // be no bare JSON.
    answer: (text) => ({
      type: 'message',
      role: 'assistant',
      stop_reason: 'end_turn',
      content: [
        { type: 'thinking', thinking: 'Hm' },
        { type: 'text', text },
      ],
    }),
    path: '/v1/messages',
  },
  openai: { selection: { provider: 'openai', model: 'gpt-6-terra' }, answer: response, path: '/v1/responses' },
  google: {
    selection: { provider: 'google', model: 'gemini-3.5-flash' },
    answer: (text) => ({
      candidates: [{ content: { role: 'model', parts: [{ text: 'Hm', thought: true }, { text }] } }],
    }),
    path: '/v1beta/models/gemini-3.5-flash:generateContent',
  },
  lmstudio: {
    selection: { ...here('lmstudio'), provider: 'lmstudio', model: 'ready/loaded' },
    answer: response,
    path: '/v1/responses',
  },
  ollama: {
    selection: { ...here('ollama'), provider: 'ollama', model: 'gemma4:12b' },
    answer: (content) => ({ message: { role: 'assistant', content }, done: true }),
    path: '/api/chat',
  },
};
/**
 * Object.entries widens the keys to strings, hence the cast.
 */
const services = Object.entries(SERVICES) as [Service, Asking][];

const last = () => standIn.asked.at(-1)!;

test.each(services)('%s answers a question about a picture, and says why it doesn’t', async (service, asking) => {
  const { selection, answer, path } = asking;
  const images = [{ mimeType: 'image/png', data: 'UElD' }];
  // Passing undefined as the key falls back to the service's own one, as the call with the stop
  // signal does.
  const ask = (key = standIn.keys[service], signal?: AbortSignal) =>
    runTask(access, { selection, reasoning: 'low', key }, pictureNaming, 'A red kite', { images, signal });
  // Replies are used up in order: the first is a valid name inside a code fence, the second fails
  // because 'red' begins with a lower-case letter.
  standIn.answer(service, { body: answer('```json\n{"name": "Red Kite"}\n```') }, { body: answer('{"name": "red"}') });
  expect(await ask()).toBe('Red Kite');
  expect(last().path).toBe(path);
  // Either order will do: Ollama's message has the prompt before its images, the others put
  // pictures first.
  expect(JSON.stringify(last().body)).toMatch(/UElD.*A red kite|A red kite.*UElD/);
  await expect(ask()).rejects.toThrow('invalid layer name');
  // A service without a key skips this. The second key has an ellipsis, a character beyond Latin-1
  // that a request header can't carry, and must still end in the same sentence.
  for (const wrong of standIn.keys[service] ? ['sk-wrong-key-1234567890', 'sk-wro…890'] : []) {
    await expect(ask(wrong)).rejects.toThrow('rejected the API key');
  }

  // The body never arrives, so only the abort can end this question.
  standIn.answer(service, { body: [new Promise(() => undefined)] });
  const [stop, reason] = [new AbortController(), new Error('Stopped')];
  const count = standIn.asked.filter((each) => each.path === path).length;
  // The expectation is attached before the abort, so that the rejection has a handler when it
  // comes.
  const stopped = expect(ask(undefined, stop.signal)).rejects.toBe(reason);
  await expect.poll(() => standIn.asked.filter((each) => each.path === path).length).toBe(count + 1);
  stop.abort(reason);
  await stopped;
  await last().left;
});

test('a task that asks nothing is never sent', async () => {
  const task = { describe: () => '  ', run: () => '' };
  await expect(runTextTask(task, null, async () => '')).rejects.toThrow('Task description must be non-empty text');
});

// On slides

const note = (id: string, y: number) => ({ id, type: 'text', frame: { ...frame, y } });
/**
 * The first text has three paragraphs: code at index 0, the one with the date field at 1 and 'Teh
 * end' at 2. The code has a typo of its own, which would tempt a model that got to see it.
 */
const { slide, record } = resolved(
  { objects: [note('first', 600), note('second', 900)] },
  { first: '```\nlet teh\n```\n\nOn {{date}} we mets.\n\nTeh end', second: 'All good' },
);
const pair = { record, presentation: { ...record, slides: [slide], standIns: new Set<string>() } };
const { selection, answer } = SERVICES.openai!;
/**
 * These stand in for the choice service with just the two methods that WritingModels asks for.
 */
const models = {
  writingModelFor: async () => ({ selection }),
  requireAiCredential: async () => standIn.keys.openai,
};
const tools = new WritingTools(models, access);
const { signal } = new AbortController();
const answering = (...paragraphs: string[]) =>
  standIn.answer('openai', { body: answer(JSON.stringify({ paragraphs })) });
/** What the model was given to revise. */
const sent = (): string[] => {
  // The paragraphs are the last line of the prompt, as JSON. Without pictures the prompt is the
  // first part of the content.
  const [{ content }] = last().body.input as [{ content: [{ text: string }] }];
  return JSON.parse(content[0].text.split('\n').at(-1)!) as string[];
};

test('code is never sent, and each paragraph gets its own answer', async () => {
  answering('On ⟦field⟧ we met.', 'The end');
  const revision = await tools.revise(pair, { slideId: slide.id, objectId: 'first', kind: 'proofread' }, signal);
  expect(sent()).toEqual(['On ⟦field⟧ we mets.', 'Teh end']);
  // The code keeps its place with an empty list of edits, so answers line up with paragraphs
  // although only two were sent.
  expect(revision.paragraphs.map(({ edits }) => edits.map(({ value }) => value))).toEqual([[], ['met'], ['The']]);
});

test('a presentation is proofread in one go, and what would move a field is left', async () => {
  answering('We met on ⟦field⟧.', 'The end', 'All good');
  const { targets, left } = await tools.proofread(pair, signal);
  // The answer moves the field from the second word to the end, so that paragraph is left as it
  // was and counted. 'All good' came back unchanged and gives no target.
  expect(left).toBe(1);
  expect(targets).toMatchObject([{ objectId: 'first', replacements: [{ block: 2, value: 'The' }] }]);
  // One paragraph comes back where three were sent, so answers can't be matched to their texts.
  answering('Too few');
  await expect(tools.proofread(pair, signal)).rejects.toThrow('The writing model returned an unexpected answer.');
});

test('many paragraphs go in several requests, which end together when one is refused', async () => {
  const words = Array.from({ length: 200 }, (_, index) => `Paragraph ${index}`).join('\n\n');
  const long = resolved({ objects: [note('first', 600)] }, { first: words }).slide;
  const deck = { presentation: { ...pair.presentation, slides: [long] } };
  const count = standIn.asked.length;
  const refusal = { status: 401, body: { error: { message: 'No' } } };
  // The first request is refused while up to three others hang for good. The test can end only if
  // the refusal also ends those.
  standIn.answer('openai', refusal, ...Array.from({ length: 3 }, () => ({ body: [new Promise(() => undefined)] })));
  await expect(tools.proofread(deck, signal)).rejects.toThrow('OpenAI rejected the API key.');
  await Promise.all(standIn.asked.slice(count + 1).map(({ left }) => left));
  // At most four requests start: the refused one and three beside it. The rest of the 200
  // paragraphs are never sent.
  expect(standIn.asked.length - count).toBeLessThanOrEqual(4);
});

test('notes and picture prompts are written from the words of a slide', async () => {
  // The two replies serve the two calls below in this order, so notes have to be drafted before
  // the prompt.
  standIn.answer('openai', { body: answer('{"notes": " Say hello. "}') }, { body: answer('{"prompt": "A kite"}') });
  expect(await tools.draftNotes(pair, slide.id, signal)).toBe('Say hello.');
  const draft = new PromptDraft(models, access);
  expect(await draft.draft(pair, slide.id)).toBe('A kite');
  await expect(draft.draft(pair, 'gone')).rejects.toThrow('The slide is no longer available.');
  const empty = { presentation: { ...pair.presentation, slides: [resolved({}).slide] } };
  await expect(tools.draftNotes(empty, slide.id, signal)).rejects.toThrow('This slide has no words');
});

test('where an organization turned clouds off, only a model on this computer revises texts', async ({ folder }) => {
  vi.stubEnv('OPENAI_API_KEY', standIn.keys.openai);
  // Registered right after the change, so the environment is restored even if an expectation
  // fails.
  onTestFinished(() => void vi.unstubAllEnvs());
  const settings = new AppSettingsStore(join(folder, 'settings.json'));
  const choice = new ModelChoiceService({
    settings,
    credentials: { load: async () => ({ openai: standIn.keys.openai, anthropic: standIn.keys.anthropic }) },
    policy: { cloudAi: false },
    hosts: standIn.hosts,
    changed: () => undefined,
  });
  const [local, draft] = [new WritingTools(choice, access), new PromptDraft(choice, access)];
  // Each choice is written to the settings that the service was given, so the same tools meet the
  // new model on their next call.
  const choose = (writing: RoleChoice) =>
    settings.update((before) => ({ ...before, ollama: standIn.addressOf('ollama'), ai: { writing } }));
  const count = standIn.asked.length;
  const turnedOff = 'Your organization turned off AI';
  // Google has no key among the credentials, yet is expected to fail with the same sentence: the
  // policy is told, not the missing key.
  for (const provider of ['openai', 'anthropic', 'google'] as const) {
    await choose({ provider, model: 'any', tier: 'balanced' });
    await expect(local.proofread(pair, signal)).rejects.toThrow(turnedOff);
    await expect(local.draftNotes(pair, slide.id, signal)).rejects.toThrow(turnedOff);
    await expect(draft.draft(pair, slide.id)).rejects.toThrow(turnedOff);
  }
  // No request may have gone out, not even one whose answer was thrown away.
  expect(standIn.asked).toHaveLength(count);
  await choose({ provider: 'ollama', model: 'gemma4:12b', label: 'Gemma' });
  const paragraphs = ['On ⟦field⟧ we met.', 'The end', 'All good'];
  standIn.answer('ollama', { body: SERVICES.ollama!.answer(JSON.stringify({ paragraphs })) });
  // Both corrections, 'met' and 'The', belong to the first text and so make one target.
  expect((await local.proofread(pair, signal)).targets).toHaveLength(1);
  expect(standIn.asked.slice(count).map(({ service }) => service)).toEqual(['ollama']);
});
