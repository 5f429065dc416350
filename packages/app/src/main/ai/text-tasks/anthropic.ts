/** Single questions to Anthropic's models. */
import type { CloudSelection } from '@velmora/core/ai/chat-records';
import type { Ask } from '@velmora/core/ai/text-task';
import { text } from '@velmora/core/interface/text/current-text';
import { AuthorError } from '@velmora/core/messages/author-message';
import { type AnthropicAccess, anthropicRequest, contentBlock, effort } from '../providers/anthropic-client.ts';
import { providerFailure, Refusal } from '../providers/failures.ts';
import { askedAgain } from '../providers/requests.ts';

/**
 * A prompt, with its pictures if there are any, becomes one message request, whose text parts are
 * joined into the answer. The request is built once, so that a further attempt by askedAgain sends
 * the same. A reply that was declined, cut off at the token limit or left without words ends in an
 * AuthorError, and a Refusal becomes the failure that providerFailure makes of it.
 */
export interface CloudQuestion extends AnthropicAccess {
  readonly selection: CloudSelection;
  readonly reasoning?: string | undefined;
}

export const askAnthropic =
  ({ selection, reasoning, key, hosts }: CloudQuestion): Ask =>
  async (prompt, { maxOutputTokens, images = [], signal }) => {
    const content = [
      ...images.map((image) => ({ type: 'image' as const, ...image })),
      { type: 'text', text: prompt } as const,
    ];
    const request = {
      model: selection.model,
      max_tokens: maxOutputTokens,
      messages: [{ role: 'user' as const, content: images.length > 0 ? content.map(contentBlock) : prompt }],
      ...effort(reasoning),
    };
    const ask = () =>
      anthropicRequest({ key, hosts }, signal, (client) => client.messages.create(request, signal && { signal }));
    try {
      const message = await askedAgain(ask, { signal });
      const words = text.ai.anthropic;
      // The stop reason is read before the text, so that half an answer isn't returned as a whole
      // one.
      if (message.stop_reason === 'refusal') throw new AuthorError(words.declined);
      if (message.stop_reason === 'max_tokens') throw new AuthorError(words.outputLimit(maxOutputTokens));
      const answer = message.content.flatMap((part) => (part.type === 'text' ? [part.text] : []));
      if (answer.join('').trim() === '') throw new AuthorError(words.noPrompt);
      return answer.join('\n').trim();
    } catch (error) {
      // Once aborted, the signal's own reason is thrown, whatever error the request ended with.
      signal?.throwIfAborted();
      throw error instanceof Refusal ? providerFailure('anthropic', error, key) : error;
    }
  };
