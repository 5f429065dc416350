/** A conversation with a model that Ollama runs. */
import type {
  ChatAnswer,
  ChatRequest,
  ContentPart,
  Conversation,
  LocalSelection,
  ToolCall,
  ToolResult,
} from '@velmora/core/ai/chat-records';
import { isRecord, type PlainRecord } from '@velmora/core/base/data/plain-data';
import { ollamaChatRequest } from '../local-servers/ollama-requests.ts';
import { localFailure } from '../local-servers/requests.ts';
import { Refusal } from '../providers/failures.ts';
import { jsonLines } from '../providers/json-lines.ts';
import { tooLong } from './refused-answers.ts';

export interface OllamaChatOptions {
  readonly selection: LocalSelection;
  /** In tokens, for each answer. */
  readonly maxOutputTokens: number;
}

interface Streamed {
  readonly text: string;
  readonly thinking: string;
  readonly calls: readonly CalledFunction[];
  /** The record that ends the answer. */
  readonly end: PlainRecord;
}

/**
 * Only the name is certain. Id and arguments come from the model's server unchecked, and `#called`
 * sees to them.
 */
type CalledFunction = PlainRecord & { readonly function: PlainRecord & { readonly name: string } };

export class OllamaChat implements Conversation {
  readonly provider = 'ollama';
  readonly model: string;
  readonly #options: OllamaChatOptions;
  /**
   * Kept in the shape Ollama takes. The system prompt isn't part of it; `respond` puts the current
   * one in front for each request.
   */
  readonly #history: PlainRecord[] = [];
  /** Calls that came without an id, through the whole conversation. */
  #unnamed = 0;

  constructor(options: OllamaChatOptions) {
    this.model = options.selection.model;
    this.#options = options;
  }

  addUser(content: readonly ContentPart[]): void {
    this.#history.push({ role: 'user', ...message(content) });
  }

  addAssistantText(text: string): void {
    this.#history.push({ role: 'assistant', content: text });
  }

  /**
   * Unlike a user's message, each result becomes a message of its own that names the tool it came
   * from.
   */
  addToolResults(results: readonly ToolResult[]): void {
    for (const { call, content } of results) {
      this.#history.push({ role: 'tool', ...message(content), tool_name: call.name });
    }
  }

  /**
   * Sends the history, lets `#read` collect the stream, and records the answer only when it is
   * complete. A failure before that leaves the history as it was.
   */
  async respond({ system, tools, signal, onText }: ChatRequest): Promise<ChatAnswer> {
    const { selection, maxOutputTokens } = this.#options;
    const payload = {
      messages: [{ role: 'system', content: system }, ...this.#history],
      tools: tools.map(({ name, description, inputSchema }) => ({
        type: 'function',
        function: { name, description, parameters: inputSchema },
      })),
      stream: true,
    };
    const response = await ollamaChatRequest(selection, payload, maxOutputTokens, signal);
    const { text, thinking, calls, end } = await this.#read(response, signal, onText);
    // Has to come before the push, or the cut answer would go out with the next request.
    if (end.done_reason === 'length') throw tooLong();
    // Calls go back as they came, so an id made up by `#called` never reaches Ollama. Empty
    // thinking and an empty list of calls are left out.
    this.#history.push({
      role: 'assistant',
      content: text,
      ...(thinking !== '' && { thinking }),
      ...(calls.length > 0 && { tool_calls: calls }),
    });
    // Usage is given only when both counts are numbers. No cached share is read from the record,
    // so 42 and 20 become input 42, cached 0 and output 20.
    const { prompt_eval_count: input, eval_count: output } = end;
    return {
      text,
      calls: calls.map((call) => this.#called(call)),
      stop: calls.length > 0 ? 'tools' : 'end',
      ...(typeof input === 'number' && typeof output === 'number' && { usage: { input, cached: 0, output } }),
    };
  }

  /**
   * Gathers the pieces until the record marked as done, passing text on as it comes. A stream that
   * runs out before that record counts as a failure, even if it brought text.
   */
  async #read({ body }: Response, signal: AbortSignal, onText: ChatRequest['onText']): Promise<Streamed> {
    const { selection } = this.#options;
    const [texts, thoughts, calls]: [string[], string[], CalledFunction[]] = [[], [], []];
    const answer = (end: PlainRecord) => ({ text: texts.join(''), thinking: thoughts.join(''), calls, end });
    try {
      // A response without a body gives no records and ends in the failure below the loop.
      for await (const record of body ? jsonLines(body, signal) : []) {
        // The status was already good when the stream began, so an error in the middle arrives as
        // a record and is treated like a 500.
        if (typeof record.error === 'string') throw localFailure(selection, { status: 500, detail: record.error });
        const { content, thinking, tool_calls: called } = isRecord(record.message) ? record.message : {};
        if (typeof content === 'string' && content !== '') {
          texts.push(content);
          onText(content);
        }
        if (typeof thinking === 'string') thoughts.push(thinking);
        if (Array.isArray(called)) calls.push(...called.filter(isCalledFunction));
        // Checked last, so that text or calls in the final record itself are still taken in.
        if (record.done === true) return answer(record);
      }
    } catch (error) {
      // Only a `Refusal` still needs translating. Other errors, among them the one thrown above
      // for an error record, pass unchanged.
      throw error instanceof Refusal ? localFailure(selection, error) : error;
    }
    throw localFailure(selection); // it broke off
  }

  /**
   * The counter moves only for a call without a usable id, and never starts over, so made-up ids
   * don't repeat within a conversation.
   */
  #called({ id, function: { name, arguments: input } }: CalledFunction): ToolCall {
    const known = typeof id === 'string' && id !== '' ? id : `ollama-call-${(this.#unnamed += 1)}`;
    return { id: known, name, input: isRecord(input) ? input : {} };
  }
}

const isCalledFunction = (value: unknown): value is CalledFunction =>
  isRecord(value) && isRecord(value.function) && typeof value.function.name === 'string';

/**
 * Texts are joined with a blank line between them and images go in a list beside them, so the
 * order between text and images is lost.
 */
function message(content: readonly ContentPart[]): PlainRecord {
  const images = content.flatMap((part) => (part.type === 'image' ? [part.data] : []));
  const texts = content.flatMap((part) => (part.type === 'text' ? [part.text] : []));
  return { content: texts.join('\n\n'), ...(images.length > 0 && { images }) };
}
