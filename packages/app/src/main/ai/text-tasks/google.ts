/** Single questions to Google's models. */
import type { Ask } from '@velmora/core/ai/text-task';
import { text } from '@velmora/core/interface/text/current-text';
import { AuthorError } from '@velmora/core/messages/author-message';
import { googleContent } from '../providers/google-content.ts';
import { providerFailure, Refusal } from '../providers/failures.ts';
import { askedAgain } from '../providers/requests.ts';
import type { CloudQuestion } from './anthropic.ts';

/**
 * Pictures and prompt go out as the parts of a single user turn that asks for JSON, and the text
 * of the parts that come back is joined and trimmed. A Refusal is turned into the failure of this
 * provider, while an answer without words ends in an AuthorError.
 */
export const askGoogle =
  ({ selection, reasoning, key, hosts }: CloudQuestion): Ask =>
  async (prompt, { maxOutputTokens, images = [], signal }) => {
    const pictures = images.map((inlineData) => ({ inlineData }));
    const request = {
      contents: [{ role: 'user', parts: [...pictures, { text: prompt }] }],
      generationConfig: {
        temperature: 0.4,
        responseMimeType: 'application/json',
        maxOutputTokens,
        ...(reasoning !== undefined && { thinkingConfig: { thinkingLevel: reasoning.toUpperCase() } }),
      },
    };
    try {
      const parts = await askedAgain(() => googleContent({ key, hosts }, selection.model, request, signal), { signal });
      // A thought counts as an empty string: a thought 'Hm' followed by the text '{}' gives '{}'.
      const answer = parts.map((part) => (typeof part.text === 'string' && part.thought !== true ? part.text : ''));
      if (answer.join('').trim() === '') throw new AuthorError(text.ai.google.noPrompt);
      return answer.join('').trim();
    } catch (error) {
      // An abort comes first: its reason is thrown in place of what the broken request reports.
      signal?.throwIfAborted();
      throw error instanceof Refusal ? providerFailure('google', error, key) : error;
    }
  };
