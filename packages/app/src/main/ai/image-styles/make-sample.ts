/** Has a model draw the sample of a style: first plainly, then anew in the style. It costs two pictures. */
import { instructedImagePrompt } from '@velmora/core/ai/picture-requests/instructed-prompt';
import { refuseOpaqueModel } from '@velmora/core/ai/picture-requests/prepare';
import { text } from '@velmora/core/interface/text/current-text';
import { pngStoredSize } from '@velmora/core/media/pictures/headers/png';
import { AuthorError } from '@velmora/core/messages/author-message';
import type { HiddenPages } from '@velmora/shell/desktop-shell';
import type { StyleDefinition } from '../../../shared/contracts/image-generation.ts';
import { pictureDrawnAlone } from '../../media/redraw-picture.ts';
import { transparentImageProviders } from '../image-generation/generation-options.ts';
import type { ListedImageModel } from '../model-choice-service.ts';
import { finishedPicture, type PictureWorkshop } from '../pictures/finish-picture.ts';
import { renderImage } from '../pictures/render-image.ts';
import type { ProviderHosts } from '../providers/provider-hosts.ts';
import type { StyleSample } from './style-library.ts';

/** As the library shows them. */
const ASPECT_RATIO = '4:3';
/** The smallest that providers draw, by the names that they have for it. */
const SIZES = ['1024', '1K'];
/**
 * In pixels. Wider pictures are scaled down to this before they are stored.
 */
const SHOWN_WIDTH = 640;

export interface SampleServices {
  readonly hosts: ProviderHosts;
  readonly workshop: PictureWorkshop & { readonly hiddenPages: HiddenPages };
}

/**
 * Both drawings go through draw: the first has no source picture, and the second gets the bytes of
 * the first as its source. A failure in either rejects the whole call, so a caller gets both
 * pictures or none.
 */
export async function makeSample(
  { prompt, previewPrompt, transparentBackground }: StyleDefinition,
  chosen: ListedImageModel,
  { hosts, workshop }: SampleServices,
): Promise<StyleSample> {
  // Comes before the first drawing, so that a refusal doesn't cost a picture.
  if (transparentBackground) refuseOpaqueModel(chosen.model, transparentImageProviders());
  const { model, quality, key } = chosen;
  // The model's own order decides when it lists both names: with sizes "2K", "1K" and "1024" this
  // takes "1K". A model that lists neither draws in the size that was chosen for it.
  const size = model.sizes.find((each) => SIZES.includes(each)) ?? chosen.size;
  const draw = async (words: string, transparent: boolean, source?: Uint8Array) => {
    const instructions = { prompt: words, style: 'none', aspectRatio: ASPECT_RATIO, transparent };
    const request = {
      model,
      prompt: instructedImagePrompt(instructions),
      aspectRatio: ASPECT_RATIO,
      transparent,
      size,
      quality,
      ...(source && { sourceImage: { mimeType: 'image/png', data: Buffer.from(source).toString('base64') } }),
    };
    const { bytes, isWhole } = await finishedPicture(
      await renderImage(request, { key, hosts }),
      ASPECT_RATIO,
      workshop,
    );
    // When the plain picture fails here, the second one isn't requested.
    if (!isWhole) throw new AuthorError(text.images.styles.unreadablePreview);
    return bytes;
  };
  // Opaque even for a transparent style, since transparency belongs to the restyled picture alone.
  const source = await draw(previewPrompt, false);
  const restyled = await draw(prompt, transparentBackground, source);
  // Shrinking waits until both are drawn, so the model restyles the picture in its full size and
  // not the small copy.
  const shown = (bytes: Uint8Array) => shrunk(bytes, workshop.hiddenPages);
  return { source: await shown(source), restyled: await shown(restyled) };
}

/**
 * Turns a PNG into a WebP of at most the shown width, keeping its proportions. The drawing is done
 * in a hidden page.
 */
function shrunk(bytes: Uint8Array, hiddenPages: HiddenPages): Promise<Uint8Array> {
  const { width, height } = pngStoredSize(bytes)!;
  // The limit of 1 keeps small pictures from being enlarged. A picture of 1280 by 960 gets a scale
  // of 0.5 and becomes 640 by 480, while one of 512 by 384 stays as it is.
  const scale = Math.min(1, SHOWN_WIDTH / width);
  const size = { width: Math.round(width * scale), height: Math.round(height * scale) };
  return pictureDrawnAlone(hiddenPages, { bytes, mime: 'image/png', drawnMime: 'image/webp' }, size);
}
