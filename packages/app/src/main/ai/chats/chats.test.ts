/*
 * Runs conversations with Anthropic, OpenAI, LM Studio and Ollama against one test server and
 * expects them to behave alike. A table holds, for each protocol, how to open a conversation, a
 * complete streamed answer, and the part of it that has to return with the next request. A test
 * queues answers for a service, asks through a conversation, and compares the outcome with the
 * requests the server recorded. The server and its record are shared by the whole file, so tests
 * count requests from where they began or look at the latest ones.
 */
import type { ChatAnswer, ChatRequest, Conversation, ModelSelection } from '@velmora/core/ai/chat-records';
import { AuthorError } from '@velmora/core/messages/author-message';
import { ProviderError } from '@velmora/core/messages/request-errors';
import { inspect } from 'node:util';
import { afterAll, expect, onTestFinished, test, vi } from 'vitest';
import { streamedMessage } from '../../../../../../tests/ai-stand-in/anthropic.ts';
import { streamedChat } from '../../../../../../tests/ai-stand-in/ollama.ts';
import { streamedResponse } from '../../../../../../tests/ai-stand-in/responses.ts';
import { type JsonRecord, RESET, type Step } from '../../../../../../tests/ai-stand-in/maker.ts';
import { type Service, startAiStandIn } from '../../../../../../tests/ai-stand-in/server.ts';
import { LmStudioLoader } from '../local-servers/lm-studio-instances.ts';
import { startConversation } from './start-conversation.ts';

/**
 * Awaited while the module loads, because the table of protocols below already needs the server's
 * addresses and keys.
 */
const standIn = await startAiStandIn();
afterAll(() => standIn.stop());

/**
 * Has characters of one, two, three and four bytes in UTF-8 and a line break, so that a cut can
 * fall inside a character or next to an escape.
 */
const TEXT = 'Ich zähle: 一、二、三。\nFertig 👍';
const CALL = { name: 'slides_read', input: { slide: '第一', deep: { all: true } } };
/**
 * What a conversation has to make of its stream, whichever protocol carried it. Fields that a
 * protocol reports differently are replaced through `answer` in its row.
 */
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
  /**
   * Takes out of a request body just the part to compare with `replayed`, leaving aside the
   * messages before and after it.
   */
  readonly sent: (body: JsonRecord) => unknown;
  readonly answer?: Partial<ChatAnswer>;
}

const access = { hosts: standIn.hosts, loader: new LmStudioLoader() };
const here = (service: Service) => ({ address: standIn.addressOf(service), localOnly: true });
/**
 * Returns a function, so that each call opens a new conversation with an empty history. The key is
 * the one the server knows for the service unless a test passes another.
 */
const talking =
  (service: Service, selection: ModelSelection, key = standIn.keys[service]) =>
  () =>
    startConversation(access, selection, key);

/**
 * The thinking block and its signature are no part of the expected answer, yet they have to go
 * back unchanged with the next request.
 */
const blocks = [
  { type: 'thinking', thinking: 'Ein Wort, 二つ', signature: 'c2lnbmVk' },
  { type: 'text', text: TEXT },
  { type: 'tool_use', id: 'call-1', ...CALL },
];

/**
 * The same answer as items of a response. The function call has an id of its own besides
 * `call_id`, and it is `call_id` that the answer's call carries.
 */
const items = [
  { type: 'reasoning', id: 'rs_1', summary: [], encrypted_content: 'c2VhbGVk' },
  {
    type: 'message',
    id: 'msg_1',
    role: 'assistant',
    status: 'completed',
    content: [{ type: 'output_text', text: TEXT, annotations: [] }],
  },
  { type: 'function_call', id: 'fc_1', call_id: 'call-1', name: CALL.name, arguments: JSON.stringify(CALL.input) },
];
/**
 * Here the input count includes the cached tokens, so 42 with 30 cached has to come out as 12 and
 * 30. The Anthropic row reaches the same 12 as 10 + 2.
 */
const usage = { input_tokens: 42, input_tokens_details: { cached_tokens: 30 }, output_tokens: 20 };

const PROTOCOLS: Readonly<Record<string, Protocol>> = {
  Anthropic: {
    service: 'anthropic',
    chat: talking('anthropic', { provider: 'anthropic', model: 'claude-sonnet-5' }),
    stream: streamedMessage({
      content: blocks,
      usage: { input_tokens: 10, cache_creation_input_tokens: 2, cache_read_input_tokens: 30, output_tokens: 20 },
    }),
    replayed: blocks,
    // The user's question is at index 0 and the answer at 1. The system prompt isn't among
    // Anthropic's messages.
    sent: ({ messages }) => (messages as readonly JsonRecord[])[1]!.content,
  },
  OpenAI: {
    service: 'openai',
    chat: talking('openai', { provider: 'openai', model: 'gpt-6-terra' }),
    stream: streamedResponse({ output: items, usage }),
    replayed: items,
    // Skips the user's question and takes the three items of the answer. The result of the tool
    // comes after them.
    sent: ({ input }) => (input as readonly JsonRecord[]).slice(1, 4),
  },
  'LM Studio': {
    service: 'lmstudio',
    chat: talking('lmstudio', { ...here('lmstudio'), provider: 'lmstudio', model: 'ready/loaded' }),
    stream: streamedResponse({ output: items, usage }),
    replayed: items,
    sent: ({ input }) => (input as readonly JsonRecord[]).slice(1, 4),
  },
  Ollama: {
    service: 'ollama',
    chat: talking('ollama', { ...here('ollama'), provider: 'ollama', model: 'gemma4:12b' }),
    stream: streamedChat({
      thinking: 'Ein Wort, 二つ',
      text: TEXT,
      calls: [{ id: 'call-1', function: { name: CALL.name, arguments: CALL.input } }],
      end: { prompt_eval_count: 42, eval_count: 20 },
    }),
    replayed: [
      {
        role: 'assistant',
        content: TEXT,
        thinking: 'Ein Wort, 二つ',
        tool_calls: [{ id: 'call-1', function: { name: CALL.name, arguments: CALL.input } }],
      },
    ],
    // Ollama gets the system prompt as the first message and the question as the second, so the
    // answer is at index 2.
    sent: ({ messages }) => (messages as readonly JsonRecord[]).slice(2, 3),
    answer: { usage: { input: 42, cached: 0, output: 20 } },
  },
};

/**
 * Isn't async, so a test gets `heard` at once and can watch it fill while the answer is still
 * pending. `changes` come last and replace the defaults, such as the signal.
 */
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

/** The requests for an answer, without those that look after models. */
const requests = () => standIn.asked.filter(({ method, path }) => method === 'POST' && !path.includes('/models'));

/**
 * Turns the expected rejection into a value to inspect, and fails the test if an answer comes
 * after all. It also handles the rejection from the moment it is called, so a failure that arrives
 * before the test awaits it isn't reported as unhandled.
 */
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
    // Cut as bytes, because cutting the string could never split a character.
    const bytes = new TextEncoder().encode(stream);
    const expected = { ...ANSWER, ...protocol.answer };
    const answered = async () => {
      const talk = begun(chat());
      const { answer, heard } = asked(talk);
      expect(await answer).toEqual(expected);
      expect(heard.join('')).toBe(TEXT);
      return talk;
    };
    // Tries each cut from 1 to the length less 1, in groups of up to 32 that run at once. A stream
    // of 70 bytes would take 1 to 32, 33 to 64 and 65 to 69.
    for (let start = 1; start < bytes.length; start += 32) {
      const places = Array.from({ length: Math.min(32, bytes.length - start) }, (_, index) => start + index);
      // It doesn't matter which conversation of the group gets which cut, since they all have to
      // arrive at the same answer.
      standIn.answer(service, ...places.map((at) => ({ body: [bytes.slice(0, at), pause(), bytes.slice(at)] })));
      await Promise.all(places.map(answered));
    }
    // One answer is for the first question, the other for the request that follows the tool
    // result.
    standIn.answer(service, { body: [stream] }, { body: [stream] });
    const talk = await answered();
    talk.addToolResults([{ call: expected.calls[0]!, isError: false, content: [{ type: 'text', text: 'Three' }] }]);
    expect(await asked(talk).answer).toMatchObject({ text: TEXT });
    // The last request has to contain the first answer in full, including the thinking or
    // reasoning that the caller never saw.
    expect(sent(requests().at(-1)!.body)).toEqual(replayed);
  },
);

test.each(Object.entries(PROTOCOLS))(
  '%s: an answer that breaks is none, and the next one comes',
  async (_, protocol) => {
    const { service, chat, stream } = protocol;
    const talk = begun(chat());
    const half = stream.slice(0, stream.length / 2);
    // Lacks only the last line that isn't blank. The words may all have come by then, so a missing
    // end has to be noticed in its own right.
    const withoutEnd = stream.trimEnd().slice(0, stream.trimEnd().lastIndexOf('\n'));
    // In order: the stream just stops halfway, it is reset halfway, it is reset before anything
    // came, a web page comes in its place, and its last line is missing.
    const broken: readonly (readonly Step[] | string)[] = [
      [half],
      [half, RESET],
      [RESET],
      '<html>Please sign in</html>',
      [withoutEnd],
    ];
    // The same conversation goes through all the failures, so the good answer at the end also
    // shows that none of them left it unusable.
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
  // Runs on through the line break and any blank lines after it, since a server-sent event only
  // counts once a blank line closes it.
  const [opening] = /^[^]*?Ich[^\n]*\n\s*/.exec(stream)!; // with the first words
  const never = new Promise(() => undefined);
  const reason = new Error('Stopped');
  const stopped = AbortSignal.abort(reason);
  // An aborted signal has to stop the request from the start. `toBe` asks for the very same error
  // object, not one that wraps it.
  expect(await failureOf(asked(talk, { signal: stopped }).answer)).toBe(reason);
  // The first body never sends anything; the second sends the first words and then falls silent.
  for (const body of [[never], [opening, never]]) {
    // Taken before asking, so it is also the index of the request that is about to arrive.
    const count = requests().length;
    const stop = new AbortController();
    standIn.answer(service, { body });
    const { answer, heard } = asked(talk, { signal: stop.signal });
    const failure = failureOf(answer);
    // The abort must not come before the request has reached the server, or this would only repeat
    // the case above.
    await expect.poll(() => requests().length).toBe(count + 1);
    if (body.length > 1) await expect.poll(() => heard.length).toBeGreaterThan(0);
    stop.abort(reason);
    expect(await failure).toBe(reason);
    // The request itself has to end as well, not only the promise of its answer.
    await requests()[count]!.left;
  }
  const stop = new AbortController();
  // The service asks for a wait of 50 seconds, while the abort comes after some 50 milliseconds.
  // The test can only finish in time if the wait before the next attempt listens to the signal.
  standIn.answer(service, { status: 503, headers: { 'retry-after': '50' }, body: {} });
  const failure = failureOf(asked(talk, { signal: stop.signal }).answer);
  await pause().then(pause);
  setTimeout(() => stop.abort(reason), 50);
  expect(await failure).toBe(reason);
  // After four aborts the same conversation still gets its answer.
  standIn.answer(service, { body: [stream] });
  expect(await asked(talk).answer).toMatchObject({ text: TEXT });
});

test.each(Object.entries(PROTOCOLS))('%s: a passing refusal is asked again, twice at most', async (_, protocol) => {
  const { service, chat, stream } = protocol;
  // A wait of 0 seconds lets the attempts follow each other without slowing the test.
  const busy = { status: 429, headers: { 'retry-after': '0' }, body: {} };
  const count = requests().length;
  standIn.answer(service, busy, { body: [stream] });
  expect(await asked(begun(chat())).answer).toMatchObject({ text: TEXT });
  // One request was refused and one answered.
  expect(requests().length).toBe(count + 2);
  // Three refusals use up the first attempt and both repeats. With the two requests from before,
  // that makes 2 + 3 = 5.
  standIn.answer(service, busy, busy, busy);
  expect(await failureOf(asked(begun(chat())).answer)).toBeInstanceOf(AuthorError);
  expect(requests().length).toBe(count + 5);
});

/**
 * `details` is left out altogether when there is none, rather than sent as undefined.
 */
const says = (type: string, message: string, details?: JsonRecord) => ({
  type: 'error',
  error: { type, message, ...(details && { details }) },
});

// The status alone doesn't settle the sentence: 402, 429 and 400 can all mean a billing problem,
// depending on the type, the code in the details or the message. A 400 without such a sign is told
// as a refusal with the service's own words.
test.each<[string, number, JsonRecord, string]>([
  ['Anthropic', 402, says('billing_error', 'Pay'), 'billing problem'],
  ['Anthropic', 429, says('rate_limit_error', 'No', { error_code: 'enforced_spend_limit_reached' }), 'billing problem'],
  ['Anthropic', 400, says('invalid_request_error', 'Your credit balance is too low'), 'billing problem'],
  ['Anthropic', 400, says('invalid_request_error', 'Too long'), 'refused the request (400): Too long.'],
  ['Anthropic', 500, says('api_error', 'Oh'), 'couldn’t answer (500): Oh. Try again.'],
  ['OpenAI', 429, says('insufficient_quota', 'Pay'), 'billing problem'],
  ['OpenAI', 403, says('invalid_request_error', 'Not here.'), 'OpenAI refused the request (403): Not here.'],
  [
    'LM Studio',
    500,
    says('internal', 'Oh'),
    'LM Studio couldn’t answer (500): Oh. Try again, or choose another model.',
  ],
  ['Ollama', 400, { error: 'Too long' }, 'Ollama couldn’t answer (400): Too long. Try again, or choose another model.'],
])('%s says %i, once, and the author reads why', async (name, status, body, sentence) => {
  const { service, chat } = PROTOCOLS[name]!;
  const count = requests().length;
  standIn.answer(service, { status, body });
  expect((await failureOf(asked(begun(chat())).answer)).message).toContain(sentence);
  // Exactly one request, even for 429 and 500: none of these refusals may be asked again.
  expect(requests().length).toBe(count + 1);
});

/**
 * A response that ends as incomplete gives its reason apart from its content. The reason decides
 * between the two sentences below.
 */
const cut = { status: 'incomplete', incomplete_details: { reason: 'max_output_tokens' } };
const filtered = { status: 'incomplete', incomplete_details: { reason: 'content_filter' } };
const message = (...content: readonly JsonRecord[]) => ({ type: 'message', role: 'assistant', content });
const [isDeclined, isTooLong] = ['The model declined this request', 'ran past the model’s output limit'];

// OpenAI can decline in two ways, by ending the response with a content filter or by sending a
// refusal as a part of the message. Both have to give the same sentence.
test.each<[string, string, string]>([
  ['Anthropic', streamedMessage({ content: blocks, stop: 'refusal' }), isDeclined],
  ['Anthropic', streamedMessage({ content: blocks, stop: 'max_tokens' }), isTooLong],
  ['OpenAI', streamedResponse({ output: items, end: filtered }), isDeclined],
  ['OpenAI', streamedResponse({ output: items, end: cut }), isTooLong],
  ['OpenAI', streamedResponse({ output: [message({ type: 'refusal', refusal: 'No' })] }), isDeclined],
  ['Ollama', streamedChat({ text: 'One', end: { done_reason: 'length' } }), isTooLong],
])('%s: a conversation stands as before after an answer that can’t be used', async (name, unusable, sentence) => {
  const { service, chat, stream } = PROTOCOLS[name]!;
  const talk = begun(chat());
  standIn.answer(service, { body: [unusable] }, { body: [stream] });
  expect((await failureOf(asked(talk).answer)).message).toContain(sentence);
  await asked(talk).answer;
  // The first of these got the unusable answer, the second the good one. Equal bodies show that
  // nothing of the unusable answer entered the history, and that the question is still there.
  const [first, second] = requests().slice(-2);
  expect(second!.body).toEqual(first!.body);
});

test.each(['OpenAI', 'Ollama'])('%s: an answer that never ends is left, and its author reads why', async (name) => {
  const { service, chat } = PROTOCOLS[name]!;
  // 200 pieces of 2 ** 20 spaces make 200 MiB without a single line break, so no line is ever
  // complete. The reader has to give up by size instead of collecting it all.
  standIn.answer(service, { body: Array.from({ length: 200 }, () => ' '.repeat(2 ** 20)) });
  const failure = failureOf(asked(begun(chat())).answer);
  expect((await failure).message).toContain(isTooLong);
  await requests().at(-1)!.left;
});

// The entry without a function is dropped and uses up no number, so the first answer gives 1 and
// 2. The count goes on with 3 in the next answer, which keeps ids distinct within the
// conversation. Missing arguments become an empty record.
test('calls without ids are numbered through the conversation', async () => {
  const talk = begun(PROTOCOLS.Ollama!.chat());
  const call = { function: { name: 'look' } };
  const ids = async (...calls: readonly JsonRecord[]) => {
    standIn.answer('ollama', { body: [streamedChat({ text: '', calls })] });
    const { answer } = asked(talk);
    return (await answer).calls.map(({ id, input }) => [id, input]);
  };
  expect(await ids(call, { no: 'function' }, call)).toEqual([
    ['ollama-call-1', {}],
    ['ollama-call-2', {}],
  ]);
  expect(await ids(call)).toEqual([['ollama-call-3', {}]]);
});

test('a result goes to OpenAI as a text, and as parts when it has a picture', async () => {
  const talk = begun(PROTOCOLS.OpenAI!.chat());
  const text = { type: 'text', text: 'Seen' } as const;
  // The arguments are unfinished JSON, and the call still has to come out of the answer so that a
  // result can be given for it.
  const call = (id: string) => ({ type: 'function_call', call_id: id, name: 'look', arguments: '{' });
  const answer = streamedResponse({ output: [call('a'), call('b')], usage: { input_tokens: 5, output_tokens: 1 } });
  standIn.answer('openai', { body: [answer] }, { body: [answer] });
  const { calls, usage: used } = await asked(talk).answer;
  // Without a cached count, cached is 0 and all 5 tokens stay in the input.
  expect(used).toEqual({ input: 5, cached: 0, output: 1 });
  talk.addToolResults([
    { call: calls[0]!, isError: false, content: [text] },
    { call: calls[1]!, isError: false, content: [text, { type: 'image', mimeType: 'image/png', data: 'iVBO' }] },
  ]);
  await asked(talk).answer;
  // The results are the last two entries of the input, in the order in which they were added.
  expect((requests().at(-1)!.body.input as readonly JsonRecord[]).slice(-2).map(({ output }) => output)).toEqual([
    'Seen',
    [
      { type: 'input_text', text: 'Seen' },
      { type: 'input_image', image_url: 'data:image/png;base64,iVBO', detail: 'auto' },
    ],
  ]);
});

test('an error in the middle of an answer is told like one before it', async () => {
  const overloaded = `event: error\ndata: ${JSON.stringify(says('overloaded_error', 'Busy'))}\n\n`;
  const { stream, chat } = PROTOCOLS.Anthropic!;
  // The answer began with a good status and its words are already through, so only the event can
  // tell of the failure.
  standIn.answer('anthropic', { body: [stream.slice(0, stream.indexOf('event: message_delta')), overloaded] });
  expect((await failureOf(asked(begun(chat())).answer)).message).toBe(
    'Anthropic is overloaded. Try again in a moment.',
  );
});

test.each([
  ['Anthropic', 'anthropic'],
  ['OpenAI', 'openai'],
] as const)('%s: no part of a wrong key is told', async (name, provider) => {
  const chat = talking(provider, { provider, model: 'm' }, 'sk-wrong-0123456789');
  const failure = await failureOf(asked(begun(chat())).answer);
  expect(failure.message).toBe(`${name} rejected the API key. Check it in “Settings › AI”.`);
  // Looks for pieces from both ends of the key, and through nested properties as well as the
  // message, because a logged error shows those too.
  expect(inspect(failure, { depth: 9 })).not.toMatch(/sk-wr|6789/);
});

test.each(['Anthropic', 'OpenAI'])('%s: a key goes to its own host only, and nothing else goes along', async (name) => {
  // The header this variable describes must not turn up in the request, although it is set in the
  // environment.
  vi.stubEnv('ANTHROPIC_CUSTOM_HEADERS', 'x-stray: 1');
  onTestFinished(() => void vi.unstubAllEnvs());
  const { service, chat } = PROTOCOLS[name]!;
  const count = standIn.asked.length;
  // A 307 has the client repeat the same method and body at the new address, which here belongs to
  // another service.
  standIn.answer(service, { status: 307, headers: { location: standIn.addressOf('google') }, body: {} });
  expect(await failureOf(asked(begun(chat())).answer)).toBeInstanceOf(ProviderError);
  // Takes the record of all services and methods, not just `requests()`, so a request that
  // followed the redirect would show as a second entry.
  expect(standIn.asked.slice(count).map(({ service: each, headers }) => [each, headers['x-stray']])).toEqual([
    [service, undefined],
  ]);
});
