import type { ChatAnswer, ChatRequest, Conversation } from '@velmora/core/ai/chat-records';
import { AuthorError } from '@velmora/core/messages/author-message';
import { ProviderError } from '@velmora/core/messages/request-errors';
import { inspect } from 'node:util';
import { afterAll, expect, test } from 'vitest';
import { streamedMessage } from '../../../../../../tests/ai-stand-in/anthropic.ts';
import { type JsonRecord, RESET, type Step } from '../../../../../../tests/ai-stand-in/maker.ts';
import { type Service, startAiStandIn } from '../../../../../../tests/ai-stand-in/server.ts';
import { AnthropicChat } from './anthropic.ts';

const standIn = await startAiStandIn();
afterAll(() => standIn.stop());

const TEXT = 'Ich zähle: 一、二、三。\nFertig 👍';
const CALL = { name: 'slides_read', input: { slide: '第一', deep: { all: true } } };
const ANSWER: ChatAnswer = {
  text: TEXT,
  calls: [{ id: 'call-1', ...CALL }],
  stop: 'tools',
  usage: { input: 12, cached: 30, output: 20 },
};

/** One conversation over each protocol, and the answer above as its service streams it. */
interface Protocol {
  readonly service: Service;
  readonly chat: () => Conversation;
  readonly stream: string;
  /** What of the answer goes back with the next request, and where the request has it. */
  readonly replayed: readonly JsonRecord[];
  readonly sent: (body: JsonRecord) => unknown;
  readonly answer?: Partial<ChatAnswer>;
}

const blocks = [
  { type: 'thinking', thinking: 'Ein Wort, 二つ', signature: 'c2lnbmVk' },
  { type: 'text', text: TEXT },
  { type: 'tool_use', id: 'call-1', ...CALL },
];

const PROTOCOLS: Readonly<Record<string, Protocol>> = {
  Anthropic: {
    service: 'anthropic',
    chat: () =>
      new AnthropicChat({
        selection: { provider: 'anthropic', model: 'claude-sonnet-5' },
        key: standIn.keys.anthropic,
        maxOutputTokens: 1000,
        hosts: standIn.hosts,
      }),
    stream: streamedMessage({
      content: blocks,
      usage: { input_tokens: 10, cache_creation_input_tokens: 2, cache_read_input_tokens: 30, output_tokens: 20 },
    }),
    replayed: blocks,
    sent: ({ messages }) => (messages as readonly JsonRecord[])[1]!.content,
  },
};

function asked(chat: Conversation, changes: Partial<ChatRequest> = {}) {
  const heard: string[] = [];
  const tools = [{ name: CALL.name, description: 'Reads slides', inputSchema: { type: 'object', properties: {} } }];
  const signal = new AbortController().signal;
  const answer = chat.respond({ system: 'Help.', tools, signal, onText: (text) => heard.push(text), ...changes });
  return { answer, heard };
}

function begun(chat: Conversation): Conversation {
  chat.addUser([{ type: 'text', text: 'Count' }]);
  return chat;
}

const failureOf = (answer: Promise<unknown>): Promise<Error> =>
  answer.then(
    () => Promise.reject(new Error('There was an answer')),
    (error: Error) => error,
  );

const pause = () => new Promise((wake) => setTimeout(wake, 2));

test.each(Object.entries(PROTOCOLS))(
  '%s: an answer is the same wherever its stream is cut, and goes back whole',
  async (_, protocol) => {
    const { service, chat, stream, replayed, sent } = protocol;
    const bytes = new TextEncoder().encode(stream);
    const expected = { ...ANSWER, ...protocol.answer };
    const answered = async () => {
      const talk = begun(chat());
      const { answer, heard } = asked(talk);
      expect(await answer).toEqual(expected);
      expect(heard.join('')).toBe(TEXT);
      return talk;
    };
    for (let start = 1; start < bytes.length; start += 32) {
      const places = Array.from({ length: Math.min(32, bytes.length - start) }, (_, index) => start + index);
      standIn.answer(service, ...places.map((at) => ({ body: [bytes.slice(0, at), pause(), bytes.slice(at)] })));
      await Promise.all(places.map(answered));
    }
    standIn.answer(service, { body: [stream] }, { body: [stream] });
    const talk = await answered();
    talk.addToolResults([{ call: expected.calls[0]!, isError: false, content: [{ type: 'text', text: 'Three' }] }]);
    expect(await asked(talk).answer).toMatchObject({ text: TEXT });
    expect(sent(standIn.asked.at(-1)!.body)).toEqual(replayed);
  },
);

test.each(Object.entries(PROTOCOLS))(
  '%s: an answer that breaks is none, and the next one comes',
  async (_, protocol) => {
    const { service, chat, stream } = protocol;
    const talk = begun(chat());
    const half = stream.slice(0, stream.length / 2);
    const withoutEnd = stream.trimEnd().slice(0, stream.trimEnd().lastIndexOf('\n'));
    const broken: readonly (readonly Step[] | string)[] = [
      [half],
      [half, RESET],
      [RESET],
      '<html>Please sign in</html>',
      [withoutEnd],
    ];
    for (const body of broken) {
      standIn.answer(service, { body });
      expect(await failureOf(asked(talk).answer)).toBeInstanceOf(ProviderError);
    }
    standIn.answer(service, { body: [stream] });
    expect(await asked(talk).answer).toMatchObject({ text: TEXT });
  },
);

test.each(Object.entries(PROTOCOLS))('%s: an abort ends the request with its own reason', async (_, protocol) => {
  const { service, chat, stream } = protocol;
  const talk = begun(chat());
  const [opening] = /^[^]*?Ich[^\n]*\n\s*/.exec(stream)!; // with the first words
  const never = new Promise(() => undefined);
  const reason = new Error('Stopped');
  const stopped = AbortSignal.abort(reason);
  expect(await failureOf(asked(talk, { signal: stopped }).answer)).toBe(reason);
  for (const body of [[never], [opening, never]]) {
    const count = standIn.asked.length;
    const stop = new AbortController();
    standIn.answer(service, { body });
    const { answer, heard } = asked(talk, { signal: stop.signal });
    const failure = failureOf(answer);
    await expect.poll(() => standIn.asked.length).toBe(count + 1);
    if (body.length > 1) await expect.poll(() => heard.length).toBeGreaterThan(0);
    stop.abort(reason);
    expect(await failure).toBe(reason);
    await standIn.asked[count]!.left;
  }
  const stop = new AbortController();
  standIn.answer(service, { status: 503, headers: { 'retry-after': '50' }, body: {} });
  const failure = failureOf(asked(talk, { signal: stop.signal }).answer);
  await pause().then(pause);
  setTimeout(() => stop.abort(reason), 50);
  expect(await failure).toBe(reason);
  standIn.answer(service, { body: [stream] });
  expect(await asked(talk).answer).toMatchObject({ text: TEXT });
});

test.each(Object.entries(PROTOCOLS))('%s: a passing refusal is asked again, twice at most', async (_, protocol) => {
  const { service, chat, stream } = protocol;
  const busy = { status: 429, headers: { 'retry-after': '0' }, body: {} };
  const count = standIn.asked.length;
  standIn.answer(service, busy, { body: [stream] });
  expect(await asked(begun(chat())).answer).toMatchObject({ text: TEXT });
  expect(standIn.asked.length).toBe(count + 2);
  standIn.answer(service, busy, busy, busy);
  expect(await failureOf(asked(begun(chat())).answer)).toBeInstanceOf(AuthorError);
  expect(standIn.asked.length).toBe(count + 5);
});

const says = (type: string, message: string, details?: JsonRecord) => ({
  type: 'error',
  error: { type, message, ...(details && { details }) },
});

test.each<[string, number, JsonRecord, string]>([
  ['Anthropic', 402, says('billing_error', 'Pay'), 'billing problem'],
  ['Anthropic', 429, says('rate_limit_error', 'No', { error_code: 'enforced_spend_limit_reached' }), 'billing problem'],
  ['Anthropic', 400, says('invalid_request_error', 'Your credit balance is too low'), 'billing problem'],
  ['Anthropic', 400, says('invalid_request_error', 'Too long'), 'refused the request (400): Too long.'],
  ['Anthropic', 500, says('api_error', 'Oh'), 'couldn’t answer (500): Oh. Try again.'],
])('%s says %i, once, and the author reads why', async (name, status, body, sentence) => {
  const { service, chat } = PROTOCOLS[name]!;
  const count = standIn.asked.length;
  standIn.answer(service, { status, body });
  expect((await failureOf(asked(begun(chat())).answer)).message).toContain(sentence);
  expect(standIn.asked.length).toBe(count + 1);
});

test('an error in the middle of an answer is told like one before it', async () => {
  const overloaded = `event: error\ndata: ${JSON.stringify(says('overloaded_error', 'Busy'))}\n\n`;
  const { stream, chat } = PROTOCOLS.Anthropic!;
  standIn.answer('anthropic', { body: [stream.slice(0, stream.indexOf('event: message_delta')), overloaded] });
  expect((await failureOf(asked(begun(chat())).answer)).message).toBe(
    'Anthropic is overloaded. Try again in a moment.',
  );
});

test('no part of a wrong key is told', async () => {
  const key = 'sk-ant-api03-wrong-0123456789';
  const options = { selection: { provider: 'anthropic', model: 'm' }, maxOutputTokens: 10 } as const;
  const failure = await failureOf(asked(begun(new AnthropicChat({ ...options, key, hosts: standIn.hosts }))).answer);
  expect(failure.message).toBe('Anthropic rejected the API key. Check it in “Settings › AI”.');
  expect(inspect(failure, { depth: 9 })).not.toMatch(/wrong|6789/);
});
