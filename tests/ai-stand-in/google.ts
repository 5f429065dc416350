/** Google's content generation and its list of models. */
import { type Answer, type JsonRecord, type Maker, recordsOf, unknownKey } from './maker.ts';

const KEY = 'AIzaStandIn-5c81f0a9b2e4d7';

const FIELDS = ['contents', 'generationConfig', 'safetySettings', 'systemInstruction', 'toolConfig', 'tools'];
const CONFIG = [
  'candidateCount',
  'imageConfig',
  'maxOutputTokens',
  'responseMimeType',
  'responseModalities',
  'responseSchema',
  'temperature',
  'thinkingConfig',
];

const error = (code: number, status: string, message: string, details: readonly JsonRecord[] = []): Answer => ({
  status: code,
  body: { error: { code, message, status, details } },
});

export const google: Maker = {
  key: KEY,
  refusal({ method, path, headers, body }) {
    if (headers['x-goog-api-key'] !== KEY) {
      const reason = { '@type': 'type.googleapis.com/google.rpc.ErrorInfo', reason: 'API_KEY_INVALID' };
      return error(400, 'INVALID_ARGUMENT', 'API key not valid. Please pass a valid API key.', [reason]);
    }
    if (method === 'GET' && path.startsWith('/v1beta/models')) return null;
    if (!/^\/v1beta\/models\/[\w.-]+:generateContent$/.test(path)) return error(404, 'NOT_FOUND', 'Not found');
    const config = (body.generationConfig ?? {}) as JsonRecord;
    const unknown = unknownKey(body, FIELDS) ?? unknownKey(config, CONFIG);
    if (unknown !== undefined) {
      return error(
        400,
        'INVALID_ARGUMENT',
        `Invalid JSON payload received. Unknown name "${unknown}": Cannot find field.`,
      );
    }
    const isWhole =
      recordsOf(body.contents).length > 0 && recordsOf(body.contents).every(({ parts }) => recordsOf(parts).length > 0);
    return isWhole ? null : error(400, 'INVALID_ARGUMENT', 'contents is not specified');
  },
  usual: ({ method, path }) => {
    if (method !== 'GET') return null;
    // Two pages, so that whoever reads one only lacks models.
    const isSecond = path.includes('pageToken=next%2F2');
    return { body: isSecond ? { models: MODELS.slice(3) } : { models: MODELS.slice(0, 3), nextPageToken: 'next/2' } };
  },
};

const model = (id: string, name: string, more: JsonRecord = {}): JsonRecord => ({
  name: `models/${id}`,
  displayName: name,
  supportedGenerationMethods: ['generateContent', 'countTokens'],
  thinking: true,
  ...more,
});

const MODELS: readonly JsonRecord[] = [
  model('gemini-3.5-pro', 'Gemini 3.5 Pro'),
  model('gemini-3.5-flash', 'Gemini 3.5 Flash'),
  model('gemini-3.1-flash-lite-preview', 'Gemini 3.1 Flash-Lite Preview', { thinking: false }),
  model('gemini-3-pro-image', 'Nano Banana Pro'),
  model('gemini-3.1-flash-image', 'Nano Banana 2'),
  model('gemini-embedding-001', 'Gemini Embedding', { supportedGenerationMethods: ['embedContent'] }),
];
