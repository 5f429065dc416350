/** Single questions to OpenAI's models, and to those that LM Studio runs. */
import type { Ask } from '@velmora/core/ai/text-task';
import { isRecord, type PlainRecord, recordsIn } from '@velmora/core/base/data/plain-data';
import { text } from '@velmora/core/interface/text/current-text';
import { AuthorError } from '@velmora/core/messages/author-message';
import { declined, tooLong } from '../chats/refused-answers.ts';
import { type ResponsesAccess, responsesService } from '../chats/responses-service.ts';
import { Refusal } from '../providers/failures.ts';
import { askedAgain, readJson } from '../providers/requests.ts';

/**
 * A prompt and its pictures are sent as one user message through the service that belongs to the
 * access, and answerText reads the reply. A reply without a body is thrown as a Refusal inside the
 * attempt, where askedAgain can see it; a Refusal that remains becomes the service's own failure.
 * What answerText throws comes after the attempts, so it isn't asked again.
 */
export const askResponses =
  (access: ResponsesAccess, reasoning?: string): Ask =>
  async (prompt, { maxOutputTokens, images = [], signal }) => {
    const service = responsesService(access);
    const pictures = images.map(({ mimeType, data }) => {
      return { type: 'input_image', image_url: `data:${mimeType};base64,${data}`, detail: 'auto' };
    });
    const ask = async () => {
      // The model name is asked for in each attempt, so a repeated one doesn't rely on the name
      // from before.
      const request = {
        model: await service.modelName(signal),
        input: [{ role: 'user', content: [...pictures, { type: 'input_text', text: prompt }] }],
        ...(reasoning !== undefined && { reasoning: { effort: reasoning } }),
        store: false,
        max_output_tokens: maxOutputTokens,
      };
      const body = await readJson(await service.post(request, 'application/json', signal));
      if (!body) throw new Refusal(); // it broke off
      return body;
    };
    try {
      signal?.throwIfAborted();
      const answer = answerText(await askedAgain(ask, { signal }));
      // With a loader in the access, as runTask passes it for LM Studio, an empty answer is
      // returned and the task judges it.
      if (answer === '' && !('loader' in access)) throw new AuthorError(text.ai.openAi.noPrompt);
      return answer;
    } catch (error) {
      signal?.throwIfAborted();
      throw error instanceof Refusal ? service.failure(error) : error;
    }
  };

/**
 * Only items of type message are read, so reasoning is passed over. An incomplete reply throws
 * even if it has some text: the reason 'content_filter' counts as declined, any other as too long.
 */
function answerText({ status, incomplete_details: details, output }: PlainRecord): string {
  if (status === 'incomplete') throw isRecord(details) && details.reason === 'content_filter' ? declined() : tooLong();
  const parts = recordsIn(output).flatMap(({ type, content }) => (type === 'message' ? recordsIn(content) : []));
  if (parts.some(({ type }) => type === 'refusal')) throw declined();
  return parts
    .map((part) => (typeof part.text === 'string' ? part.text : ''))
    .join('')
    .trim();
}
