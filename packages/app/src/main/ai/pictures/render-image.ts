/** Has a picture made by whichever provider was chosen. It costs money, so it is asked for once. */
import { providerName } from '@velmora/core/interface/naming/provider-names';
import { text } from '@velmora/core/interface/text/current-text';
import { errnoCode } from '@velmora/core/messages/caught-errors';
import { ProviderError } from '@velmora/core/messages/request-errors';
import { providerFailure, Refusal, safeCause } from '../providers/failures.ts';
import { googlePicture } from './google-pictures.ts';
import { openAiPicture } from './openai-pictures.ts';
import type { PictureAccess, PictureRequest } from './picture-request.ts';

/** @returns the picture as it came. Providers send other formats than they were asked for */
export async function renderImage(request: PictureRequest, access: PictureAccess): Promise<Uint8Array> {
  const { provider } = request.model;
  try {
    return await (provider === 'google' ? googlePicture : openAiPicture)(request, access);
  } catch (error) {
    if (!(error instanceof Refusal)) throw error;
    if (error.status !== undefined || neverLeft(error.cause)) throw providerFailure(provider, error, access.key);
    const cause = safeCause(error.cause, access.key);
    throw new ProviderError(text.ai.provider.brokenOff(providerName(provider)), { cause });
  }
}

const UNREACHED = ['ENOTFOUND', 'EAI_AGAIN', 'ECONNREFUSED', 'ENETUNREACH', 'EHOSTUNREACH', 'UND_ERR_CONNECT_TIMEOUT'];

/** Whether the provider can't have got the request. What it got may cost, although its answer was lost. */
const neverLeft = (failure: unknown): boolean =>
  failure instanceof Error && UNREACHED.includes(errnoCode(failure.cause) ?? '');
