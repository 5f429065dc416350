/** Anthropic's messages and its list of models. */
import { type Answer, events, halves, type JsonRecord, type Maker, recordsOf, unknownKey } from './maker.ts';

const KEY = 'sk-ant-api03-stand-in-7f3a91c4';

const FIELDS = [
  'cache_control',
  'max_tokens',
  'messages',
  'metadata',
  'model',
  'output_config',
  'stop_sequences',
  'stream',
  'system',
  'temperature',
  'thinking',
  'tool_choice',
  'tools',
];

const error = (status: number, type: string, message: string, more: JsonRecord = {}): Answer => ({
  status,
  body: { type: 'error', error: { type, message, ...more }, request_id: 'req_1' },
});

export const anthropic: Maker = {
  key: KEY,
  refusal({ method, path, headers, body }) {
    const key = headers['x-api-key'] ?? headers.authorization?.replace(/^Bearer /, '');
    if (key !== KEY) return error(401, 'authentication_error', `invalid x-api-key: ${key}`);
    if (!headers['anthropic-version'])
      return error(400, 'invalid_request_error', 'anthropic-version: header is required');
    if (method === 'GET' && path.startsWith('/v1/models')) return null;
    if (method !== 'POST' || path !== '/v1/messages') return error(404, 'not_found_error', 'Not found');
    const problem = messagesProblem(body);
    return problem === null ? null : error(400, 'invalid_request_error', problem);
  },
  usual: ({ method }) =>
    method === 'GET' ? { body: { data: MODELS, has_more: false, first_id: MODELS[0]!.id, last_id: null } } : null,
};

/** What is wrong with a request, or null. */
function messagesProblem(body: JsonRecord): string | null {
  const unknown = unknownKey(body, FIELDS);
  if (unknown !== undefined) return `${unknown}: Extra inputs are not permitted`;
  for (const field of ['model', 'max_tokens', 'messages']) {
    if (body[field] === undefined) return `${field}: Field required`;
  }
  for (const tool of recordsOf(body.tools)) {
    const other = unknownKey(tool, ['name', 'description', 'input_schema', 'cache_control']);
    if (other !== undefined) return `tools.0.custom.${other}: Extra inputs are not permitted`;
  }
  const messages = recordsOf(body.messages);
  if (messages[0]?.role !== 'user') return 'messages: first message must use the "user" role';
  for (const [index, { role, content }] of messages.entries()) {
    const blocks = recordsOf(content);
    if (blocks.length === 0 && content === '') return `messages.${index}: text content blocks must be non-empty`;
    if (blocks.some(({ type, text }) => type === 'text' && text === '')) {
      return `messages.${index}: text content blocks must be non-empty`;
    }
    const called = role === 'user' ? idsOf(messages[index - 1]?.content, 'tool_use', 'id') : [];
    const told = idsOf(content, 'tool_result', 'tool_use_id');
    const missing = called.find((id) => !told.includes(id));
    if (missing !== undefined) return `messages.${index}: \`tool_use\` ids without \`tool_result\` blocks: ${missing}`;
    const alone = told.find((id) => !called.includes(id));
    if (alone !== undefined) return `messages.${index}: unexpected \`tool_use_id\` in \`tool_result\` blocks: ${alone}`;
  }
  return idsOf(messages.at(-1)?.content, 'tool_use', 'id').length > 0 ? 'messages: tool results are missing' : null;
}

const idsOf = (content: unknown, type: string, key: string): readonly unknown[] =>
  recordsOf(content).flatMap((block) => (block.type === type ? [block[key]] : []));

export interface StreamedMessage {
  /** The blocks of the answer: thinking, text and calls. */
  readonly content: readonly JsonRecord[];
  readonly stop?: string;
  readonly usage?: JsonRecord;
}

/** A message as it is streamed: each block in pieces. */
export function streamedMessage({ content, stop, usage = {} }: StreamedMessage): string {
  const calls = content.some(({ type }) => type === 'tool_use');
  const message = { id: 'msg_1', type: 'message', role: 'assistant', model: 'claude', content: [], stop_reason: null };
  return events(
    [
      { type: 'message_start', message: { ...message, stop_sequence: null, usage: { output_tokens: 1, ...usage } } },
      { type: 'ping' },
      ...content.flatMap((block, index) => [
        { type: 'content_block_start', index, content_block: emptied(block) },
        ...deltasOf(block).map((delta) => ({ type: 'content_block_delta', index, delta })),
        { type: 'content_block_stop', index },
      ]),
      {
        type: 'message_delta',
        delta: { stop_reason: stop ?? (calls ? 'tool_use' : 'end_turn'), stop_sequence: null },
        usage: { output_tokens: 20, ...usage },
      },
      { type: 'message_stop' },
    ],
    '\r\n',
  );
}

function emptied(block: JsonRecord): JsonRecord {
  if (block.type === 'text') return { ...block, text: '' };
  return block.type === 'tool_use' ? { ...block, input: {} } : { ...block, thinking: '', signature: '' };
}

function deltasOf(block: JsonRecord): readonly JsonRecord[] {
  if (block.type === 'text') return halves(String(block.text)).map((text) => ({ type: 'text_delta', text }));
  if (block.type === 'tool_use') {
    return halves(JSON.stringify(block.input)).map((json) => ({ type: 'input_json_delta', partial_json: json }));
  }
  return [
    ...halves(String(block.thinking)).map((thinking) => ({ type: 'thinking_delta', thinking })),
    { type: 'signature_delta', signature: block.signature },
  ];
}

const supported = (is: boolean) => ({ supported: is });

const model = (line: string, name: string, levels: readonly string[], more: JsonRecord = {}): JsonRecord => ({
  type: 'model',
  id: name.toLowerCase().replaceAll(/[ .]/g, '-'),
  display_name: name,
  created_at: '2026-09-01T00:00:00Z',
  lifecycle: 'active',
  line,
  capabilities: {
    image_input: supported(true),
    thinking: { ...supported(true), types: { adaptive: supported(true), enabled: supported(false) } },
    effort: {
      ...supported(levels.length > 0),
      ...Object.fromEntries(
        ['low', 'medium', 'high', 'xhigh', 'max'].map((each) => [each, supported(levels.includes(each))]),
      ),
    },
  },
  ...more,
});

const MODELS: readonly JsonRecord[] = [
  model('fable', 'Claude Fable 5', ['low', 'medium', 'high', 'xhigh', 'max']),
  model('opus', 'Claude Opus 5', ['low', 'medium', 'high', 'max']),
  model('sonnet', 'Claude Sonnet 4.6', ['low', 'medium', 'high']),
  model('sonnet', 'Claude Sonnet 5', ['low', 'medium', 'high']),
  model('haiku', 'Claude Haiku 5', []),
  model('haiku', 'Claude Haiku 3', [], { lifecycle: 'retired' }),
];
