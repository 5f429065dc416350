/** Ollama, as it runs on an author's computer. */
import { type Answer, halves, type JsonRecord, type Maker, recordsOf, unknownKey } from './maker.ts';

const FIELDS = [
  'format',
  'keep_alive',
  'messages',
  'model',
  'options',
  'shift',
  'stream',
  'think',
  'tools',
  'truncate',
];

/** What each model can do. */
const MODELS: Readonly<Record<string, readonly string[]>> = {
  'gemma4:12b': ['completion', 'tools', 'vision'],
  'phi5:4b': ['completion'],
  'embeddinggemma:latest': ['embedding'],
};

const error = (status: number, message: string): Answer => ({ status, body: { error: message } });

export const ollama: Maker = {
  refusal({ path, body }) {
    if (path === '/api/tags') return null;
    const model = String(body.model);
    if (path !== '/api/chat' && path !== '/api/show') return { status: 404, body: '404 page not found' };
    if (!Object.hasOwn(MODELS, model)) return error(404, `model '${model}' not found`);
    if (path === '/api/show') return null;
    const unknown = unknownKey(body, FIELDS);
    if (unknown !== undefined) return error(400, `unknown field: ${unknown}`);
    const roles = ['system', 'user', 'assistant', 'tool'];
    const wrong = recordsOf(body.messages).find(
      ({ role, content }) => !roles.includes(String(role)) || typeof content !== 'string',
    );
    if (wrong) return error(400, 'invalid message');
    const canCall = MODELS[model]!.includes('tools');
    return !canCall && recordsOf(body.tools).length > 0 ? error(400, `${model} does not support tools`) : null;
  },
  usual({ path, body }) {
    if (path === '/api/show') return { body: { capabilities: MODELS[String(body.model)] } };
    if (path !== '/api/tags') return null;
    const remote = { name: 'large:cloud', remote_host: 'https://ollama.example' };
    return { body: { models: [...Object.keys(MODELS).map((name) => ({ name, model: name })), remote] } };
  },
};

export interface StreamedChat {
  readonly thinking?: string;
  readonly text: string;
  readonly calls?: readonly JsonRecord[];
  /** What the last record says beside that it is the last. */
  readonly end?: JsonRecord;
}

/** Lines of JSON. */
export function streamedChat({ thinking = '', text, calls = [], end = {} }: StreamedChat): string {
  const piece = (message: JsonRecord, more: JsonRecord = { done: false }) =>
    `${JSON.stringify({ model: 'm', message: { role: 'assistant', content: '', ...message }, ...more })}\n`;
  return [
    ...halves(thinking).map((each) => piece({ thinking: each })),
    ...halves(text).map((content) => piece({ content })),
    ...(calls.length > 0 ? [piece({ tool_calls: calls })] : []),
    piece({}, { done: true, done_reason: 'stop', ...end }),
  ].join('');
}
