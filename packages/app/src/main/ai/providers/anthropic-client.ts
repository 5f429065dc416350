/** Requests to Anthropic, through its own library. It is loaded with the first one: the application starts without it. */
import type { Anthropic, APIError } from '@anthropic-ai/sdk';
import type { ContentPart } from '@velmora/core/ai/chat-records';
import { isRecord } from '@velmora/core/base/data/plain-data';
import { isAuthorError } from '@velmora/core/messages/author-message';
import { anthropicLimit } from './error-answers.ts';
import { Refusal } from './failures.ts';
import type { ProviderHosts } from './provider-hosts.ts';
import { patientDispatcher, requireSendable, retryAfter } from './requests.ts';

export interface AnthropicAccess {
  readonly key: string;
  readonly hosts: ProviderHosts;
}

/** Fails with a `Refusal`. */
export async function anthropicRequest<Answer>(
  { key, hosts }: AnthropicAccess,
  signal: AbortSignal | undefined,
  ask: (client: Anthropic) => Promise<Answer>,
): Promise<Answer> {
  signal?.throwIfAborted();
  // Checked before anything is loaded: a key with an ellipsis in it fails at once with status 401,
  // as if the service had rejected it.
  requireSendable(key);
  const [sdk, dispatcher] = await Promise.all([loadSdk(), patientDispatcher()]);
  // Loading may have taken a while, and the author may have stopped the request meanwhile.
  signal?.throwIfAborted();
  // With `maxRetries: 0` each call of `ask` sends a request once, and repeating is left to
  // callers, as with `askedAgain`. A redirect fails, so the key doesn't follow it to another host.
  // The dispatcher lifts the time limits of Node.js for slow answers.
  const client = new sdk.Anthropic({
    apiKey: key,
    baseURL: hosts.anthropic,
    maxRetries: 0,
    logLevel: 'off',
    streamIdleTimeout: null,
    fetchOptions: { redirect: 'error', dispatcher },
  });
  try {
    return await ask(client);
  } catch (error) {
    // This has to come before the next line, which would turn a library error around it into a
    // `Refusal` and lose the author's sentence.
    if (error instanceof Error && isAuthorError(error.cause)) throw error.cause; // whoever listened wants no more
    throw error instanceof sdk.AnthropicError ? refusalOf(error, error instanceof sdk.APIError) : error;
  }
}

async function loadSdk() {
  delete process.env.ANTHROPIC_CUSTOM_HEADERS; // the library would add them to each request
  return import('@anthropic-ai/sdk');
}

type Effort = NonNullable<NonNullable<Anthropic.MessageCreateParams['output_config']>['effort']>;

/**
 * Made to be spread into a request: without a choice it adds no field at all. The string isn't
 * checked against `Effort`.
 */
export const effort = (reasoning: string | undefined) =>
  reasoning === undefined ? {} : { output_config: { effort: reasoning as Effort } };

export function contentBlock(part: ContentPart): Anthropic.TextBlockParam | Anthropic.ImageBlockParam {
  if (part.type === 'text') return { type: 'text', text: part.text };
  const type = part.mimeType as Anthropic.Base64ImageSource['media_type'];
  return { type: 'image', source: { type: 'base64', media_type: type, data: part.data } };
}

/** An error in the middle of an answer has no status, but a type. */
const STATUS_OF: Readonly<Record<string, number>> = {
  invalid_request_error: 400,
  authentication_error: 401,
  billing_error: 402,
  permission_error: 403,
  not_found_error: 404,
  request_too_large: 413,
  rate_limit_error: 429,
  api_error: 500,
  timeout_error: 504,
  overloaded_error: 529,
};

/**
 * The status of the answer goes first, then the type of the error. An `overloaded_error` in the
 * middle of a stream has no status and becomes 529, which `askedAgain` repeats. With neither, as
 * when the connection fails, the status stays undefined, and `providerFailure` calls the service
 * unreachable.
 */
function refusalOf(error: Error, isAnswered: boolean): Refusal {
  if (!isAnswered) return new Refusal({ cause: error });
  const { status, error: body, headers } = error as APIError;
  const facts = isRecord(body) && isRecord(body.error) ? body.error : {};
  const detail = typeof facts.message === 'string' ? facts.message : '';
  return new Refusal({
    status: status ?? STATUS_OF[String(facts.type)],
    detail,
    limitReached: anthropicLimit(status, facts),
    retryAfter: retryAfter(headers),
    cause: error,
  });
}
