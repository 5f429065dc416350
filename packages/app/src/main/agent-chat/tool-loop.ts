/** The model answers and calls tools, their results go back to it, and so on until it has nothing more to do. */
import type { ChatRequest, Conversation, ToolCall, ToolResult } from '@velmora/core/ai/chat-records';
import { text } from '@velmora/core/interface/text/current-text';
import { AuthorError } from '@velmora/core/messages/author-message';
import { tooLong } from '../ai/chats/refused-answers.ts';

/** Answers of a model in one turn. */
const MOST_ANSWERS = 60;
/** Letters in one answer: more than any model writes that doesn't repeat itself for ever. */
const LONGEST_ANSWER = 1_000_000;

export interface ToolLoop extends ChatRequest {
  readonly conversation: Conversation;
  /** Never fails for what the model can mend: that is a result, too. */
  readonly run: (call: ToolCall) => Promise<Omit<ToolResult, 'call'>>;
}

export async function runToolLoop({ conversation, run, ...request }: ToolLoop): Promise<void> {
  const { signal } = request;
  for (let answers = 0; answers < MOST_ANSWERS; answers++) {
    let length = 0;
    const onText = (words: string) => {
      length += words.length;
      if (length > LONGEST_ANSWER) throw tooLong();
      request.onText(words);
    };
    const { calls, stop } = await conversation.respond({ ...request, onText });
    if (stop === 'end') return;
    const results: ToolResult[] = [];
    // One after the other, since each sees what the one before has changed. Nothing is stopped while it writes.
    for (const call of calls) {
      signal.throwIfAborted();
      results.push({ call, ...(await run(call)) });
    }
    signal.throwIfAborted();
    conversation.addToolResults(results);
  }
  throw new AuthorError(text.agent.tooManySteps);
}
