/** LM Studio, as it runs on an author's computer: its models must be loaded before they answer. */
import type { Answer, JsonRecord, Maker } from './maker.ts';
import { responsesProblem } from './responses.ts';

const error = (status: number, message: string): Answer => ({
  status,
  body: { error: { type: 'invalid_request', message } },
});

const model = (key: string, name: string, can: boolean, more: JsonRecord = {}): JsonRecord => ({
  type: 'llm',
  key,
  display_name: name,
  max_context_length: 131_072,
  loaded_instances: [],
  capabilities: { vision: can, trained_for_tool_use: can },
  ...more,
});

const instance = (id: string, length: number) => [{ id, config: { context_length: length } }];

const MODELS: readonly JsonRecord[] = [
  model('qwen/qwen4-vl', 'Qwen4 VL', true),
  model('tiny/short', 'Short', false, { max_context_length: 8192 }),
  model('ready/loaded', 'Loaded', true, { loaded_instances: instance('ready/loaded:2', 65_536) }),
  model('ready/narrow', 'Narrow', true, { loaded_instances: instance('ready/narrow', 4096) }),
  { type: 'embedding', key: 'nomic', display_name: 'Nomic' },
];

export const lmstudio: Maker = {
  refusal({ method, path, body }) {
    if (method === 'GET' && path === '/api/v1/models') return null;
    if (method === 'POST' && path === '/api/v1/models/load') {
      const isKnown = MODELS.some(({ key }) => key === body.model);
      return isKnown ? null : error(404, `Model ${String(body.model)} not found`);
    }
    if (method !== 'POST' || path !== '/v1/responses') return error(404, 'Unexpected endpoint');
    if (body.include !== undefined) return error(400, 'include is not supported');
    const problem = responsesProblem(body);
    return problem === null ? null : error(400, problem);
  },
  usual({ path, body }) {
    if (path === '/api/v1/models') return { body: { models: MODELS } };
    if (path !== '/api/v1/models/load') return null;
    return {
      body: { type: 'llm', instance_id: `${String(body.model)}:${String(body.context_length)}`, status: 'loaded' },
    };
  },
};
