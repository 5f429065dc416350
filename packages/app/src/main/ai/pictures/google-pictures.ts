/** Pictures by Google's models. */
import { aspectOf, nearestAspectRatio } from '@velmora/core/ai/picture-requests/aspect-ratios';
import { isRecord } from '@velmora/core/base/data/plain-data';
import { text } from '@velmora/core/interface/text/current-text';
import { AuthorError } from '@velmora/core/messages/author-message';
import { googleContent } from '../providers/google-content.ts';
import type { PictureAccess, PictureRequest } from './picture-request.ts';

/** What can be shown, or made a PNG of. */
const KNOWN = /^image\/(?:png|jpeg|webp|gif|avif)$/i;

/** Asked once, whatever comes. Fails with a `Refusal`. */
export async function googlePicture(
  { model, prompt, aspectRatio, size, sourceImage }: PictureRequest,
  access: PictureAccess,
): Promise<Uint8Array> {
  // The source picture, if there is one, comes before the words that say what to do with it. The
  // proportions are moved to the nearest ratio on offer, so the result may differ from what was
  // asked.
  const parts = await googleContent(access, model.model, {
    contents: [{ role: 'user', parts: [...(sourceImage ? [{ inlineData: sourceImage }] : []), { text: prompt }] }],
    generationConfig: {
      responseModalities: ['TEXT', 'IMAGE'],
      imageConfig: { aspectRatio: nearestAspectRatio(aspectOf(aspectRatio)), imageSize: size },
    },
  });
  // The first finished picture with any bytes wins. Text parts and empty data are passed over, but
  // a picture of an unknown type ends the search at once, even if another part follows.
  for (const { inlineData, thought } of parts) {
    if (!isRecord(inlineData) || thought === true) continue; // sketches on the way to the picture
    const { mimeType, data } = inlineData;
    if (typeof mimeType !== 'string' || !mimeType.startsWith('image/') || typeof data !== 'string') continue;
    if (!KNOWN.test(mimeType)) throw new AuthorError(text.ai.google.unsupportedImage(mimeType));
    const bytes = Buffer.from(data, 'base64');
    if (bytes.length > 0) return bytes;
  }
  // Reached when the answer held only text, sketches or empty pictures.
  throw new AuthorError(text.ai.google.noImage);
}
