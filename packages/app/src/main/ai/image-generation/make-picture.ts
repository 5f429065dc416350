/** From what somebody has agreed to, to the picture that comes of it. */
import { pictureNameFromPrompt } from '@velmora/core/ai/picture-requests/picture-name';
import type { ImageGenerationPreparation } from '@velmora/core/ai/picture-requests/preparation';
import { type GenerationOptions, samePreparation } from '@velmora/core/ai/picture-requests/prepare';
import { text } from '@velmora/core/interface/text/current-text';
import { AuthorError } from '@velmora/core/messages/author-message';
import type { PictureRestyle } from '../../runtime/editing-session/picture-restyle.ts';
import type { ProviderAccess } from '../chats/start-conversation.ts';
import type { ModelChoiceService } from '../model-choice-service.ts';
import { type FinishedPicture, finishedPicture, type PictureWorkshop } from '../pictures/finish-picture.ts';
import { originalForProvider } from '../pictures/originals.ts';
import { renderImage } from '../pictures/render-image.ts';
import { pictureNaming } from '../text-tasks/picture-naming.ts';
import { runTask } from '../text-tasks/run-task.ts';
import { generationOptions } from './generation-options.ts';
import type { HeldPreparation } from './held-preparations.ts';

export interface PictureMaking {
  readonly models: ModelChoiceService;
  readonly providers: ProviderAccess;
  readonly workshop: () => PictureWorkshop;
  /** Told right before the provider is asked, who is paid whatever comes of it. */
  readonly paying: () => void;
}

export interface NamedPicture extends FinishedPicture {
  /** As the presentation was when the provider was asked. */
  readonly options: GenerationOptions;
  /** For an object that has none. */
  readonly name: string | undefined;
  readonly fileName: string;
}

export async function makePicture(
  { models, providers, workshop, paying }: PictureMaking,
  pictures: PictureRestyle,
  { prepared, options: seen, naming }: HeldPreparation,
): Promise<NamedPicture> {
  const { target, request, restyle, takeName, namingPrompt = '' } = prepared;
  const { instructedPrompt: prompt, parameters, original } = request;
  const { aspectRatio, transparentBackground: transparent, size, quality } = parameters;
  const { key, ...model } = await models.listedImageModel('failed');
  const { hiddenPages } = workshop();
  const sourceImage =
    original && hiddenPages
      ? await originalForProvider((await pictures.readOriginal(original)).bytes, original.file, hiddenPages)
      : undefined;
  const picture = { target, restyle: seen.restyle, aspectRatioReference: aspectRatio };
  const options = generationOptions({ ...model, key }, picture);
  // Last of all, since the author went on meanwhile. From here on it costs money.
  if (!samePreparation(await pictures.prepare(options), prepared)) {
    throw new AuthorError(text.imageService.settingsChanged);
  }
  if (!workshop().hiddenPages) throw new Error('The application has ended before it asked for the picture');
  const stopNaming = isNameless(prepared) ? beginNaming(providers, naming, namingPrompt) : undefined;
  const asked = { model: model.model, prompt, aspectRatio, transparent, size, quality, sourceImage };
  paying();
  const bytes = await renderImage(asked, { key, hosts: providers.hosts }).finally(() => stopNaming?.());
  const name = stopNaming && (stopNaming() ?? pictureNameFromPrompt(namingPrompt));
  const finished = await finishedPicture(bytes, aspectRatio, workshop());
  return { ...finished, options, name, fileName: restyle ? takeName : (name ?? takeName) };
}

/** Whether the picture gives its object a name. */
export const isNameless = ({ target, currentName, namingPrompt }: ImageGenerationPreparation): boolean =>
  target.type === 'image-object' && currentName === null && namingPrompt !== undefined;

/** Runs while the picture is made. @returns what ends it and gives the name, if there is one by then */
function beginNaming(
  providers: ProviderAccess,
  naming: HeldPreparation['naming'],
  prompt: string,
): () => string | undefined {
  const stop = new AbortController();
  let name: string | undefined;
  if (naming) {
    runTask(providers, naming, pictureNaming, prompt, { signal: stop.signal }).then(
      (found) => (name = found),
      () => undefined, // its prompt names it as well
    );
  }
  return () => {
    stop.abort();
    return name;
  };
}
