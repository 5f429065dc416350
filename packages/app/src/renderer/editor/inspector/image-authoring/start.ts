/** Has a picture made: asks the host how it would be done, and confirms that. */
import { AuthorError } from '@velmora/core/messages/author-message';
import type { GenerationRequest, ReadyGeneration } from '../../../../shared/contracts/image-generation.ts';
import { noteStarted } from '../../state/image-generations.ts';
import type { GenerationContext } from './generation-context.ts';

/**
 * @returns how it is done, or null when a later wish of the author overtook this one
 * @throws an `AuthorError` that says why it can't be done
 */
export async function startImageGeneration(
  { bridge, sessionId, settled }: Pick<GenerationContext, 'bridge' | 'sessionId' | 'settled'>,
  request: Omit<GenerationRequest, 'sessionId' | 'again'>,
): Promise<ReadyGeneration | null> {
  await settled(); // the prompt may have been typed just now
  const prepared = await bridge.imageGenerationPrepare({ ...request, sessionId, again: true });
  if (prepared.status === 'overtaken') return null;
  if (prepared.status === 'unavailable') throw new AuthorError(prepared.reason);
  const { token } = prepared;
  const confirmed = await bridge.imageGenerationConfirm({ sessionId, token });
  if (confirmed.status === 'refused') throw new AuthorError(confirmed.message);
  if (confirmed.status === 'overtaken') return null;
  noteStarted(sessionId, request.target, prepared);
  return prepared;
}
