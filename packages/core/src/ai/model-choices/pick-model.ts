/** The model that a choice stands for now. One that names a tier moves on to each new model. */
import type { CloudModel, ImageModel, ModelCatalogue, TextModel } from './models.ts';
import type { AiRole, CloudChoice } from './role-choices.ts';
import { newerVersionFirst } from './versions.ts';

/** The models that can do a kind of work. */
export const roleModels = (role: AiRole, { image, text }: ModelCatalogue): readonly (TextModel | ImageModel)[] =>
  role === 'image' ? image : role === 'agent' ? text.filter(({ agent }) => agent) : text;

/** Those that stay stand before those that are withdrawn, finished ones before previews. */
export function newestFirst(a: CloudModel, b: CloudModel): number {
  if (Boolean(a.retiring) !== Boolean(b.retiring)) return a.retiring ? 1 : -1;
  if (a.preview !== b.preview) return a.preview ? 1 : -1;
  return newerVersionFirst(a.version, b.version) || (b.released ?? 0) - (a.released ?? 0);
}

export function chosenModel(
  role: AiRole,
  choice: Pick<CloudChoice, 'provider' | 'tier' | 'model'>,
  catalogue: ModelCatalogue,
): TextModel | ImageModel | undefined {
  const found = roleModels(role, catalogue).filter(({ provider, tier, model }) =>
    choice.model === undefined ? provider === choice.provider && tier === choice.tier : model === choice.model,
  );
  return found.toSorted(newestFirst)[0];
}
