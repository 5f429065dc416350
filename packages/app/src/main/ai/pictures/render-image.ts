/** Has a picture made by whichever provider was chosen. It costs money, so it is asked for once. */
import { providerFailure, Refusal } from '../providers/failures.ts';
import { googlePicture } from './google-pictures.ts';
import { openAiPicture } from './openai-pictures.ts';
import type { PictureAccess, PictureRequest } from './picture-request.ts';

/** @returns the picture as it came. Providers send other formats than they were asked for */
export async function renderImage(request: PictureRequest, access: PictureAccess): Promise<Uint8Array> {
  const { provider } = request.model;
  try {
    return await (provider === 'google' ? googlePicture : openAiPicture)(request, access);
  } catch (error) {
    throw error instanceof Refusal ? providerFailure(provider, error, access.key) : error;
  }
}
