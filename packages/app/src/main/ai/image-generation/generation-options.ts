/** What a picture is made with: the model that its author chose. */
import type { CloudProvider } from '@velmora/core/ai/model-choices/role-choices';
import type { GenerationOptions } from '@velmora/core/ai/picture-requests/prepare';
import { providerName } from '@velmora/core/interface/naming/provider-names';
import type { ListedImageModel } from '../model-choice-service.ts';

const TRANSPARENT: readonly CloudProvider[] = ['openai'];

/** In the words of the interface as it is now. */
export const transparentImageProviders = (): GenerationOptions['transparentImageProviders'] =>
  new Map(TRANSPARENT.map((provider) => [provider, providerName(provider)]));

export function generationOptions(
  { model, size, quality }: ListedImageModel,
  picture: Pick<GenerationOptions, 'target' | 'restyle' | 'aspectRatioReference'>,
): GenerationOptions {
  return { ...picture, imageModel: model, size, quality, transparentImageProviders: transparentImageProviders() };
}
