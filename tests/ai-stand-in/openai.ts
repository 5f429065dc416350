/** OpenAI's responses, pictures and its list of models. */
import { type Answer, type JsonRecord, type Maker, unknownKey } from './maker.ts';
import { responsesProblem } from './responses.ts';

const KEY = 'sk-proj-stand-in-90b2d7e1c3';

const PICTURE_FIELDS = ['background', 'model', 'n', 'output_format', 'prompt', 'quality', 'size', 'moderation'];

const error = (status: number, type: string, message: string, code: string | null = null): Answer => ({
  status,
  body: { error: { message, type, param: null, code } },
});

export const openai: Maker = {
  key: KEY,
  refusal({ method, path, headers, body }) {
    const key = headers.authorization?.replace(/^Bearer /, '') ?? '';
    if (key !== KEY) {
      const masked = `${key.slice(0, 8)}${'*'.repeat(12)}${key.slice(-4)}`;
      return error(401, 'invalid_request_error', `Incorrect API key provided: ${masked}.`, 'invalid_api_key');
    }
    if (method === 'GET' && path === '/v1/models') return null;
    // A form with files isn't read here: tests look at it themselves.
    if (method === 'POST' && path === '/v1/images/edits') return null;
    if (method === 'POST' && path === '/v1/images/generations') {
      const unknown = unknownKey(body, PICTURE_FIELDS);
      return unknown === undefined ? null : error(400, 'invalid_request_error', `Unknown parameter: '${unknown}'.`);
    }
    if (method !== 'POST' || path !== '/v1/responses') return error(404, 'invalid_request_error', 'Invalid URL');
    const problem = responsesProblem(body);
    return problem === null ? null : error(400, 'invalid_request_error', problem);
  },
  usual: ({ method }) => (method === 'GET' ? { body: { object: 'list', data: MODELS } } : null),
};

const model = (id: string, more: JsonRecord = {}): JsonRecord => ({
  id,
  object: 'model',
  created: 1_788_000_000,
  owned_by: 'openai',
  ...more,
});

const MODELS: readonly JsonRecord[] = [
  model('gpt-6-astra'),
  model('gpt-6-sol'),
  model('gpt-6-terra'),
  model('gpt-5.5-terra', { shutdown_date: '2099-01-01' }),
  model('gpt-6-luna'),
  model('gpt-4-luna', { shutdown_date: '2020-01-01' }),
  model('gpt-image-2.5-sunburst'),
  model('gpt-image-2.5-flare'),
  model('text-embedding-3-large'),
];
