/** A conversation over responses, as OpenAI and LM Studio answer with them. Nothing of it is kept there. */
import type {
  ChatAnswer,
  ChatRequest,
  ContentPart,
  Conversation,
  TokenUsage,
  ToolResult,
} from '@velmora/core/ai/chat-records';
import { isRecord, type PlainRecord, recordsIn } from '@velmora/core/base/data/plain-data';
import { streamedEvents } from '../providers/event-stream.ts';
import { Refusal } from '../providers/failures.ts';
import { parsed } from '../providers/json-lines.ts';
import { askedAgain } from '../providers/requests.ts';
import { declined, tooLong } from './refused-answers.ts';
import { type ResponsesAccess, type ResponsesService, responsesService, streamedRefusal } from './responses-service.ts';

export type ResponsesChatOptions = ResponsesAccess & {
  /** In tokens, for each answer. */
  readonly maxOutputTokens: number;
};

/**
 * Each call of respond sends the history gathered so far and, on success, adds the model's own
 * output to it. The caller then hands in the results of the tools and asks again. When respond
 * throws, the history is as it was before the call, so the same question can be put once more.
 */
export class ResponsesChat implements Conversation {
  readonly provider: 'openai' | 'lmstudio';
  readonly model: string;
  readonly #service: ResponsesService;
  readonly #maxOutputTokens: number;
  readonly #history: PlainRecord[] = [];

  constructor(options: ResponsesChatOptions) {
    this.provider = options.selection.provider === 'lmstudio' ? 'lmstudio' : 'openai';
    this.model = options.selection.model;
    this.#service = responsesService(options);
    this.#maxOutputTokens = options.maxOutputTokens;
  }

  addUser(content: readonly ContentPart[]): void {
    this.#history.push({ role: 'user', content: content.map(inputPart) });
  }

  addAssistantText(text: string): void {
    this.#history.push({ role: 'assistant', content: [{ type: 'output_text', text }] });
  }

  /**
   * One text alone goes out as a plain string. Several parts, an image or no content at all go out
   * as a list, which is empty in the last case.
   */
  addToolResults(results: readonly ToolResult[]): void {
    for (const { call, content } of results) {
      const [first, ...others] = content;
      const output = first?.type === 'text' && others.length === 0 ? first.text : content.map(inputPart);
      this.#history.push({ type: 'function_call_output', call_id: call.id, output });
    }
  }

  async respond(request: ChatRequest): Promise<ChatAnswer> {
    const { signal } = request;
    let hasText = false;
    // Remembers that the caller has already been given text, which a second attempt would give it
    // again. askedAgain learns of it through hasBegun.
    const onText = (text: string) => {
      hasText = true;
      request.onText(text);
    };
    let response: PlainRecord;
    try {
      signal.throwIfAborted();
      response = await askedAgain(() => this.#ask({ ...request, onText }), { signal, hasBegun: () => hasText });
    } catch (error) {
      // An abort wins over the error that it may have caused, so the caller gets the reason of its
      // signal and not a failure of the service.
      signal.throwIfAborted();
      throw error instanceof Refusal ? this.#service.failure(error) : error;
    }
    const output = recordsIn(response.output);
    // Comes before the history grows, so half an answer isn't sent back as a whole one. A reason
    // other than the filter, even a missing one, counts as too long.
    if (response.status === 'incomplete') {
      const { reason } = isRecord(response.incomplete_details) ? response.incomplete_details : {};
      throw reason === 'content_filter' ? declined() : tooLong();
    }
    const parts = output.flatMap(({ type, content }) => (type === 'message' ? recordsIn(content) : []));
    if (parts.some(({ type }) => type === 'refusal')) throw declined();
    // Calls and reasoning go back along with the messages. The call_id of a later
    // function_call_output refers to a call among these items.
    this.#history.push(...output);
    return answerOf(output, parts, response.usage);
  }

  /** The final response. */
  async #ask({ system, tools, reasoning, signal, onText }: ChatRequest): Promise<PlainRecord> {
    // Since nothing is stored, OpenAI is asked for its reasoning in encrypted form, which then
    // returns to it with the history.
    const isOpenAi = this.provider === 'openai';
    const request = {
      model: await this.#service.modelName(signal),
      instructions: system,
      input: this.#history,
      tools: tools.map(({ name, description, inputSchema }) => ({
        type: 'function',
        name,
        description,
        parameters: inputSchema,
        strict: false,
      })),
      ...(reasoning !== undefined && { reasoning: { effort: reasoning } }),
      store: false,
      ...(isOpenAi && { include: ['reasoning.encrypted_content'] }),
      max_output_tokens: this.#maxOutputTokens,
      stream: true,
    };
    const { body } = await this.#service.post(request, 'text/event-stream', signal);
    let last: unknown;
    // Without a body there are no events, and the check after the loop throws.
    for await (const event of body ? streamedEvents(body, signal) : []) {
      const { type, delta, response } = event;
      if (type === 'response.output_text.delta' && typeof delta === 'string') onText(delta);
      // Both carry the final response, and respond tells them apart by its status. The deltas only
      // feed onText and aren't gathered here.
      if (type === 'response.completed' || type === 'response.incomplete') last = response;
      if (type === 'response.failed' || type === 'error') throw streamedRefusal(event);
    }
    if (!isRecord(last)) throw new Refusal(); // it broke off
    return last;
  }
}

const inputPart = (part: ContentPart): PlainRecord =>
  part.type === 'text'
    ? { type: 'input_text', text: part.text }
    : { type: 'input_image', image_url: `data:${part.mimeType};base64,${part.data}`, detail: 'auto' };

/**
 * Text stands in the parts of messages, calls are items beside them. One call is enough for the
 * stop to be 'tools', even when there is text as well.
 */
function answerOf(output: readonly PlainRecord[], parts: readonly PlainRecord[], usage: unknown): ChatAnswer {
  const calls = output.flatMap(({ type, call_id: id, name, arguments: input }) =>
    type === 'function_call' ? [{ id: String(id), name: String(name), input: argumentsOf(input) }] : [],
  );
  const text = parts.map((part) => (part.type === 'output_text' && typeof part.text === 'string' ? part.text : ''));
  return {
    text: text.join(''),
    calls,
    stop: calls.length > 0 ? 'tools' : 'end',
    ...(isRecord(usage) && { usage: usageOf(usage) }),
  };
}

/** What a model wrote wrongly is left out: the tool then says what it lacks. */
function argumentsOf(json: unknown): PlainRecord {
  const input = parsed(String(json));
  return isRecord(input) ? input : {};
}

/**
 * The input tokens include the cached ones, which are taken out so that they don't count twice:
 * 1000 read, 800 of them cached, gives input 200 and cached 800. A count that is missing or isn't
 * a number is 0.
 */
function usageOf({
  input_tokens: read,
  output_tokens: output,
  input_tokens_details: details,
}: PlainRecord): TokenUsage {
  const count = (value: unknown) => (typeof value === 'number' ? value : 0);
  const cached = count(isRecord(details) ? details.cached_tokens : 0);
  return { input: count(read) - cached, cached, output: count(output) };
}
