/*
 * Checks probing, loading and chatting with local programs against one test server, which plays
 * both Ollama and LM Studio and records in asked what reaches it. The server starts once and
 * serves all tests here, so its queued answers and its record carry over from one test to the
 * next. Tests that count requests therefore compare with an earlier count.
 */
import type { LocalSelection } from '@velmora/core/ai/chat-records';
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import { afterAll, expect, test } from 'vitest';
import { startAiStandIn } from '../../../../../../tests/ai-stand-in/server.ts';
import { LmStudioLoader } from './lm-studio-instances.ts';
import { ollamaChatRequest } from './ollama-requests.ts';
import { probeLocalServer } from './probe.ts';

const standIn = await startAiStandIn();
afterAll(() => standIn.stop());

/**
 * A port of this computer where nothing is expected to listen, so that connecting fails.
 */
const NOWHERE = 'http://127.0.0.1:9';

test('programs say which models they have, and what these can do', async () => {
  const ollama = standIn.addressOf('ollama');
  const silent = { to: '/api/show', status: 500, body: {} };
  // One failure for each of the three models, since the probe asks /api/show once per name.
  // Without capabilities a model stays in the list, but not as an agent.
  standIn.answer('ollama', silent, silent, silent);
  const named = (name: string) => ({ model: name, label: name, agent: false }); // offered all the same
  expect(await probeLocalServer('ollama', ollama)).toEqual({
    provider: 'ollama',
    address: ollama,
    state: 'running',
    models: ['gemma4:12b', 'phi5:4b', 'embeddinggemma:latest'].map(named),
  });
  // The failures are used up, so the capabilities count now. The third model drops out because its
  // list lacks completion.
  expect((await probeLocalServer('ollama', ollama)).models).toEqual([
    { model: 'gemma4:12b', label: 'gemma4:12b', agent: true },
    { model: 'phi5:4b', label: 'phi5:4b', agent: false },
  ]);
  expect((await probeLocalServer('lmstudio', standIn.addressOf('lmstudio'))).models.map(({ label, agent }) => [label, agent]))
    .toEqual([['Qwen4 VL', true], ['Short', false], ['Loaded', true], ['Narrow', true]]); // prettier-ignore
});

test('where no such program answers, the probe says so', async () => {
  const stateAt = async (address: string) => (await probeLocalServer('ollama', address)).state;
  expect(await stateAt(NOWHERE)).toBe('missing');
  // Something answers here, but gives no list of models at /api/tags, which makes it failed and
  // not missing.
  expect(await stateAt(standIn.addressOf('lmstudio'))).toBe('failed');
  const reason = new Error('Left');
  // toBe asks for the very same error: the caller's reason has to come through unwrapped.
  await expect(probeLocalServer('ollama', NOWHERE, { signal: AbortSignal.abort(reason) })).rejects.toBe(reason);
});

const lmStudio = (model: string): LocalSelection => ({
  provider: 'lmstudio',
  model,
  address: standIn.addressOf('lmstudio'),
  localOnly: false,
});

// 32768 is LOCAL_CONTEXT_LENGTH. 8192 is what a model gets whose own longest context is below
// that.
test.each([
  ['ready/loaded', 'ready/loaded:2'],
  ['ready/narrow', 'ready/narrow:32768'],
  ['tiny/short', 'tiny/short:8192'],
])('%s answers as %s, which reads enough', async (model, instance) => {
  expect(await new LmStudioLoader().instance(lmStudio(model))).toBe(instance);
});

test('chats that begin together share one load, also when the first one leaves', async () => {
  const loader = new LmStudioLoader();
  const loads = () => standIn.asked.filter(({ path }) => path.endsWith('/load')).length;
  const before = loads();
  const leaving = new AbortController();
  const first = loader.instance(lmStudio('qwen/qwen4-vl'), leaving.signal);
  const second = loader.instance(lmStudio('qwen/qwen4-vl'));
  // Both calls were made before this abort, with no await between them, so the one who leaves is
  // the one who began the load that the second still needs.
  leaving.abort(new Error('Left'));
  await expect(first).rejects.toThrow('Left');
  expect(await second).toBe('qwen/qwen4-vl:32768');
  expect(loads()).toBe(before + 1);
});

test('a local program that can’t answer is named, with what helps', async () => {
  const loader = new LmStudioLoader();
  const chat = { provider: 'ollama', model: 'gone', localOnly: false } as const;
  const ask = (address: string) => ollamaChatRequest({ ...chat, address }, { messages: [] }, 10);
  await expect(ask(NOWHERE)).rejects.toThrow('Couldn’t reach Ollama. Open Ollama, then try again.');
  await expect(ask(standIn.addressOf('ollama'))).rejects.toThrow('Ollama doesn’t have “gone”.');
  // No load is tried here: the key isn't in the list of models, and loadLmStudioModel itself turns
  // that into a 404.
  await expect(loader.instance(lmStudio('gone'))).rejects.toThrow('LM Studio doesn’t have “gone”.');
  await expect(loader.instance({ ...lmStudio('gone'), address: NOWHERE })).rejects.toThrow('Couldn’t reach LM Studio.');
});

test('where models must stay on this computer, nothing is sent elsewhere', async () => {
  // It runs on this computer, so its address passes the check, and only the ban on redirects can
  // stop the request. A 307 keeps method and body: if it were followed, the whole chat would go
  // along.
  const elsewhere = createServer(
    (_, response) => void response.writeHead(307, { location: standIn.addressOf('ollama') }).end(),
  );
  // Port 0 lets the system pick a free one, which is known only once the server listens.
  await new Promise<void>((ready) => elsewhere.listen(0, '127.0.0.1', ready));
  const address = `http://127.0.0.1:${(elsewhere.address() as AddressInfo).port}`;
  const count = standIn.asked.length;
  const chat = { provider: 'ollama', model: 'phi5:4b', localOnly: true } as const;
  await expect(ollamaChatRequest({ ...chat, address }, {}, 10)).rejects.toThrow('Couldn’t reach Ollama');
  await expect(ollamaChatRequest({ ...chat, address: 'http://models.example' }, {}, 10)).rejects.toThrow(
    'turned off AI',
  );
  // The refusal is no BadAnswer, so the probe reports it like a program that isn't there.
  expect((await probeLocalServer('ollama', 'http://192.0.2.1', { localOnly: true })).state).toBe('missing');
  // An unchanged count proves that the redirect to the test server wasn't followed.
  expect(standIn.asked.length).toBe(count);
  elsewhere.close();
});
