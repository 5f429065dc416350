/** A conversation over Anthropic's messages, held by its maker's own library. */
import type { Anthropic } from '@anthropic-ai/sdk';
import type {
  ChatAnswer,
  ChatRequest,
  CloudSelection,
  ContentPart,
  Conversation,
  ToolResult,
} from '@velmora/core/ai/chat-records';
import type { PlainRecord } from '@velmora/core/base/data/plain-data';
import { anthropicRequest, contentBlock, effort } from '../providers/anthropic-client.ts';
import { providerFailure, Refusal } from '../providers/failures.ts';
import type { ProviderHosts } from '../providers/provider-hosts.ts';
import { askedAgain } from '../providers/requests.ts';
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
  /**
   * Goes out whole with each request. The `add` methods append to it, and `respond` appends an
   * answer only once it has proved usable.
   */
  readonly #history: Anthropic.MessageParam[] = [];

  constructor(options: AnthropicChatOptions) {
    this.model = options.selection.model;
    this.#options = options;
  }

  addUser(content: readonly ContentPart[]): void {
    this.#history.push({ role: 'user', content: content.map(contentBlock) });
  }

  addAssistantText(text: string): void {
    this.#history.push({ role: 'assistant', content: [{ type: 'text', text }] });
  }

  /**
   * All results share one user message, because Anthropic's messages expect the results of a turn
   * together, right after the calls. Each is tied to its call by the id.
   */
  addToolResults(results: readonly ToolResult[]): void {
    this.#history.push({
      role: 'user',
      content: results.map(({ call, isError, content }) => ({
        type: 'tool_result',
        tool_use_id: call.id,
        is_error: isError,
        content: content.map(contentBlock),
      })),
    });
  }

  /**
   * Asks, checks how the message ended, and only then records it. Nothing is added when it throws,
   * so the caller can ask again from the same history.
   */
  async respond(request: ChatRequest): Promise<ChatAnswer> {
    const { signal } = request;
    // Tells `askedAgain` whether words have already reached the caller. A second attempt after
    // that would stream the beginning once more.
    let hasText = false;
    const onText = (text: string) => {
      hasText = true;
      request.onText(text);
    };
    let message: Anthropic.Message;
    try {
      message = await askedAgain(() => this.#ask({ ...request, onText }), { signal, hasBegun: () => hasText });
    } catch (error) {
      // Comes first so that an abort surfaces as the signal's own reason, whatever error the
      // library raised for it.
      signal.throwIfAborted();
      throw error instanceof Refusal ? providerFailure('anthropic', error, this.#options.key) : error;
    }
    // Both checks must stay ahead of the push below. A declined or cut answer would otherwise
    // remain in the history and go out with the next request.
    if (message.stop_reason === 'refusal') throw declined();
    if (CUT_SHORT.includes(message.stop_reason)) throw tooLong();
    // A message without content may come after tools, and would be refused when it goes back.
    if (message.content.length > 0) this.#history.push({ role: 'assistant', content: message.content });
    return answerOf(message);
  }

  /**
   * Text pieces go to `onText` while they stream in, and the promise resolves with the assembled
   * message.
   */
  async #ask({ system, tools, reasoning, signal, onText }: ChatRequest): Promise<Anthropic.Message> {
    const { maxOutputTokens } = this.#options;
    return anthropicRequest(this.#options, signal, (client) =>
      client.messages
        .stream(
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
            ...effort(reasoning),
          },
          { signal },
        )
        .on('text', onText)
        .finalMessage(),
    );
  }
}

/** The provider keeps what it has read, and reads it for less the next time. */
const REMEMBERED = { type: 'ephemeral' } as const;

/**
 * The element type is wider than the two strings so that `includes` accepts a stop reason of null.
 */
const CUT_SHORT: readonly (string | null)[] = ['max_tokens', 'model_context_window_exceeded'];

/**
 * Blocks of other types, such as thinking, don't show in the answer. They still go back to the
 * provider, since `respond` records the message's content whole.
 */
function answerOf({ content, usage }: Anthropic.Message): ChatAnswer {
  const calls = content.flatMap((each) =>
    each.type === 'tool_use' ? [{ id: each.id, name: each.name, input: each.input as PlainRecord }] : [],
  );
  const text = content.map((each) => (each.type === 'text' ? each.text : '')).join('');
  // Anthropic counts what it read anew, what it wrote to the cache and what it took from there
  // separately. With 10, 2 and 30, the input becomes 10 + 2 = 12 and cached is 30.
  const { input_tokens: read = 0, cache_creation_input_tokens: kept, cache_read_input_tokens: cached } = usage ?? {};
  return {
    text,
    calls,
    stop: calls.length > 0 ? 'tools' : 'end',
    ...(usage && { usage: { input: read + (kept ?? 0), cached: cached ?? 0, output: usage.output_tokens ?? 0 } }),
  };
}
