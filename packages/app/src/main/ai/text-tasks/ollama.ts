/** Single questions to a model that Ollama runs. */
import type { LocalSelection } from '@velmora/core/ai/chat-records';
import type { Ask } from '@velmora/core/ai/text-task';
import { isRecord } from '@velmora/core/base/data/plain-data';
import { ollamaChatRequest } from '../local-servers/ollama-requests.ts';
import { localFailure } from '../local-servers/requests.ts';
import { readJson } from '../providers/requests.ts';

/** An answer without words is one: the task says what it thinks of it. */
export const askOllama =
  (selection: LocalSelection): Ask =>
  async (prompt, { maxOutputTokens, images = [], signal }) => {
    const pictures = images.length > 0 && { images: images.map(({ data }) => data) };
    const payload = { messages: [{ role: 'user', content: prompt, ...pictures }], stream: false, format: 'json' };
    const body = await readJson(await ollamaChatRequest(selection, payload, maxOutputTokens, signal));
    signal?.throwIfAborted();
    if (!body) throw localFailure(selection); // it broke off
    const { content } = isRecord(body.message) ? body.message : {};
    return typeof content === 'string' ? content.trim() : '';
  };
