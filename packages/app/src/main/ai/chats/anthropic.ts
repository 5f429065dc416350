/** A conversation over Anthropic's messages, held by its maker's own library. */
import type { Anthropic, APIError } from '@anthropic-ai/sdk';
import type {
  ChatAnswer,
  ChatRequest,
  CloudSelection,
  ContentPart,
  Conversation,
  ToolResult,
} from '@velmora/core/ai/chat-records';
import { isRecord, type PlainRecord } from '@velmora/core/base/data/plain-data';
import { anthropicLimit } from '../providers/error-answers.ts';
import { providerFailure, Refusal } from '../providers/failures.ts';
import type { ProviderHosts } from '../providers/provider-hosts.ts';
import { askedAgain, patientDispatcher, retryAfter } from '../providers/requests.ts';
import { declined, tooLong } from './refused-answers.ts';

export interface AnthropicChatOptions {
  readonly selection: CloudSelection;
  readonly key: string;
  /** In tokens, for each answer. */
  readonly maxOutputTokens: number;
  readonly hosts: ProviderHosts;
}

export class AnthropicChat implements Conversation {
  readonly provider = 'anthropic';
  readonly model: string;
  readonly #options: AnthropicChatOptions;
  readonly #history: Anthropic.MessageParam[] = [];

  constructor(options: AnthropicChatOptions) {
    this.model = options.selection.model;
    this.#options = options;
  }

  addUser(content: readonly ContentPart[]): void {
    this.#history.push({ role: 'user', content: content.map(block) });
  }

  addAssistantText(text: string): void {
    this.#history.push({ role: 'assistant', content: [{ type: 'text', text }] });
  }

  addToolResults(results: readonly ToolResult[]): void {
    this.#history.push({
      role: 'user',
      content: results.map(({ call, isError, content }) => ({
        type: 'tool_result',
        tool_use_id: call.id,
        is_error: isError,
        content: content.map(block),
      })),
    });
  }

  async respond(request: ChatRequest): Promise<ChatAnswer> {
    const { signal } = request;
    let hasText = false;
    const onText = (text: string) => {
      hasText = true;
      request.onText(text);
    };
    let message: Anthropic.Message;
    try {
      message = await askedAgain(() => this.#ask({ ...request, onText }), { signal, hasBegun: () => hasText });
    } catch (error) {
      signal.throwIfAborted();
      throw error instanceof Refusal ? providerFailure('anthropic', error, this.#options.key) : error;
    }
    if (message.stop_reason === 'refusal') throw declined();
    if (CUT_SHORT.includes(message.stop_reason)) throw tooLong();
    // A message without content may come after tools, and would be refused when it goes back.
    if (message.content.length > 0) this.#history.push({ role: 'assistant', content: message.content });
    return answerOf(message);
  }

  async #ask({ system, tools, reasoning, signal, onText }: ChatRequest): Promise<Anthropic.Message> {
    const { key, maxOutputTokens, hosts } = this.#options;
    signal.throwIfAborted();
    const [sdk, dispatcher] = await Promise.all([loadSdk(), patientDispatcher()]);
    signal.throwIfAborted();
    const client = new sdk.Anthropic({
      apiKey: key,
      baseURL: hosts.anthropic,
      maxRetries: 0,
      logLevel: 'off',
      streamIdleTimeout: null,
      fetchOptions: { redirect: 'error', dispatcher },
    });
    try {
      const stream = client.messages.stream(
        {
          model: this.model,
          max_tokens: maxOutputTokens,
          system: [{ type: 'text', text: system, cache_control: REMEMBERED }],
          tools: tools.map(({ name, description, inputSchema }) => ({
            name,
            description,
            input_schema: inputSchema as Anthropic.Tool.InputSchema,
          })),
          messages: this.#history,
          cache_control: REMEMBERED,
          thinking: { type: 'adaptive' },
          ...(reasoning !== undefined && { output_config: { effort: reasoning as Effort } }),
        },
        { signal },
      );
      return await stream.on('text', onText).finalMessage();
    } catch (error) {
      throw error instanceof sdk.AnthropicError ? refusalOf(error, error instanceof sdk.APIError) : error;
    }
  }
}

type Effort = NonNullable<NonNullable<Anthropic.MessageCreateParams['output_config']>['effort']>;

/** The provider keeps what it has read, and reads it for less the next time. */
const REMEMBERED = { type: 'ephemeral' } as const;

const CUT_SHORT: readonly (string | null)[] = ['max_tokens', 'model_context_window_exceeded'];

async function loadSdk() {
  delete process.env.ANTHROPIC_CUSTOM_HEADERS; // the library would add them to each request
  return import('@anthropic-ai/sdk');
}

function block(part: ContentPart): Anthropic.TextBlockParam | Anthropic.ImageBlockParam {
  if (part.type === 'text') return { type: 'text', text: part.text };
  const type = part.mimeType as Anthropic.Base64ImageSource['media_type'];
  return { type: 'image', source: { type: 'base64', media_type: type, data: part.data } };
}

function answerOf({ content, usage }: Anthropic.Message): ChatAnswer {
  const calls = content.flatMap((each) =>
    each.type === 'tool_use' ? [{ id: each.id, name: each.name, input: each.input as PlainRecord }] : [],
  );
  const text = content.map((each) => (each.type === 'text' ? each.text : '')).join('');
  const { input_tokens: read = 0, cache_creation_input_tokens: kept, cache_read_input_tokens: cached } = usage ?? {};
  return {
    text,
    calls,
    stop: calls.length > 0 ? 'tools' : 'end',
    ...(usage && { usage: { input: read + (kept ?? 0), cached: cached ?? 0, output: usage.output_tokens ?? 0 } }),
  };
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
