/** The one way in which Ollama is asked for words. */
import type { LocalSelection } from '@velmora/core/ai/chat-records';
import type { PlainRecord } from '@velmora/core/base/data/plain-data';
import { Refusal } from '../providers/failures.ts';
import { askedAgain, goodResponse, jsonRequest } from '../providers/requests.ts';
import { LOCAL_CONTEXT_LENGTH, localFailure, localRequest } from './requests.ts';

/** How long the model stays in memory for the next request. */
const KEEP_ALIVE = '10m';

/**
 * @param payload messages, tools, and how the answer comes
 * @returns the answer, whose body nobody has read yet
 */
export async function ollamaChatRequest(
  selection: LocalSelection,
  payload: PlainRecord,
  maxOutputTokens: number,
  signal?: AbortSignal,
): Promise<Response> {
  const body = {
    model: selection.model,
    ...payload,
    options: { num_ctx: LOCAL_CONTEXT_LENGTH, num_predict: maxOutputTokens },
    keep_alive: KEEP_ALIVE,
    truncate: false,
    shift: false,
  };
  const options = { ...jsonRequest(body), ...(signal && { signal }) };
  try {
    signal?.throwIfAborted();
    return await askedAgain(() => goodResponse(localRequest(selection, '/api/chat', options), signal), { signal });
  } catch (error) {
    signal?.throwIfAborted();
    throw error instanceof Refusal ? localFailure(selection, error) : error;
  }
}
