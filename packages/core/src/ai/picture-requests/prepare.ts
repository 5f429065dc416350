/** Works out all that a provider will be asked for one picture. */
import type { PlainRecord } from '../../base/data/plain-data.ts';
import { isSha256Hex, sha256HexOfText } from '../../base/digests.ts';
import { canonicalJson } from '../../base/json/write-json.ts';
import type { PictureTarget } from '../../edits/operations.ts';
import { imageAspectRatio } from '../../media/pictures/encoded-pictures.ts';
import { authored } from '../../messages/author-message.ts';
import type { Restyle } from '../../objects/records/property-values.ts';
import type { ResolvedPresentation } from '../../render/resolved-pair.ts';
import type { ThemeMaster } from '../../themes/records.ts';
import type { ImageModel } from '../model-choices/models.ts';
import type { CloudProvider } from '../model-choices/role-choices.ts';
import { fitsFrame, nearestAspectRatio } from './aspect-ratios.ts';
import { imageGenerationInputs, normalizedWords, restyleSourceFile } from './inputs.ts';
import { instructedImagePrompt } from './instructed-prompt.ts';
import { pictureNameFromPrompt } from './picture-name.ts';
import type { ImageGenerationPreparation, ImageGenerationRequest, RestyleSource } from './preparation.ts';
import { type ResolvedTarget, resolveGenerationTarget } from './target.ts';

export type GenerationMaster = Pick<ThemeMaster, 'themeKey' | 'size' | 'light' | 'dark' | 'schemes'>;

export interface GenerationOptions {
  readonly target: PictureTarget;
  /** How the picture is drawn anew; null takes what it says itself. Absent for a new picture from its prompt. */
  readonly restyle?: Restyle | null | undefined;
  readonly imageModel: Pick<ImageModel, 'provider' | 'model' | 'label'>;
  readonly size: string;
  readonly quality?: string | undefined;
  /** Those whose pictures can have no background, with the names that authors know them by. */
  readonly transparentImageProviders: ReadonlyMap<CloudProvider, string>;
  /** Proportions that the author has seen. They hold while the picture's frame still has them. */
  readonly aspectRatioReference?: string | undefined;
}

export type SourceImage = RestyleSource & { readonly sha256: string };

/** @param sourceImage the original of a restyle, which is `restyleSourceFile` */
export function prepareImageGeneration(
  presentation: ResolvedPresentation,
  master: GenerationMaster,
  options: GenerationOptions,
  sourceImage?: SourceImage,
): ImageGenerationPreparation {
  // The master gives the colors and the slide size that go into the request and the guards, so one
  // of another theme would prepare the picture for other surroundings.
  if (master.themeKey !== presentation.theme) {
    throw new TypeError("Generation master must be the presentation's theme");
  }
  const { target, imageModel, size, quality } = options;
  const resolved = resolveGenerationTarget(presentation, target);
  const inputs = imageGenerationInputs(presentation, resolved, master, options.restyle);
  // `restyle` is read from the inputs and not from the options: a null there has by now become the
  // picture's own restyle, and a picture from its prompt has none.
  const { prompt, style, transparent, restyle } = inputs;
  if (transparent) refuseOpaqueModel(imageModel, options.transparentImageProviders);
  const aspectRatio = pictureAspectRatio(resolved, master, options.aspectRatioReference);
  const original = restyle && readOriginal(resolved, sourceImage);
  // The digest is taken of this whole record, so a field added here also decides whether two
  // requests count as the same. `original` and `quality` are left out where there are none.
  const asked: Omit<ImageGenerationRequest, 'requestSha256'> = {
    purpose: restyle ? 'restyle' : resolved.object ? 'content' : 'background',
    prompt,
    imageStyle: style,
    instructedPrompt: instructedImagePrompt({ prompt, style, aspectRatio, transparent }),
    provider: imageModel.provider,
    model: imageModel.model,
    ...(original && { original }),
    parameters: {
      aspectRatio,
      transparentBackground: transparent,
      size,
      ...(quality !== undefined && { quality }),
    },
  };
  // The prompt of a restyle tells of the look, so a name is made from the picture's own words
  // instead. They can be blank, and then there is no naming prompt.
  const namingPrompt = restyle ? normalizedWords(resolved.picture.prompt) : prompt;
  return {
    target,
    ...guards(presentation.id, master, resolved, { target, aspectRatio, canonical: inputs.canonical, original }),
    currentName: resolved.object?.name ?? null,
    ...(namingPrompt !== '' && { namingPrompt }),
    takeName: original
      ? [stemOf(original.file), restyle!.name].filter(Boolean).join(' ')
      : (resolved.object?.name ?? pictureNameFromPrompt(prompt)),
    request: { ...asked, requestSha256: sha256HexOfText(canonicalJson(asked)) },
    ...(restyle && { restyle }),
  };
}

/** For pictures without a background. */
export function refuseOpaqueModel(
  { provider, label }: GenerationOptions['imageModel'],
  transparentImageProviders: GenerationOptions['transparentImageProviders'],
): void {
  if (transparentImageProviders.has(provider)) return;
  const values = { model: label, providers: [...transparentImageProviders.values()] };
  throw authored(new TypeError(), { code: 'image-generation.no-transparency', values });
}

/** Whether a provider would be asked for the same picture, for the same place as it was. */
export function samePreparation(one: ImageGenerationPreparation, other: ImageGenerationPreparation): boolean {
  // Both are needed. Another file in the picture leaves a request from its prompt as it was and
  // changes only the guard; another model or size changes only the request.
  return one.request.requestSha256 === other.request.requestSha256 && one.targetGuard === other.targetGuard;
}

function pictureAspectRatio({ object }: ResolvedTarget, { size }: GenerationMaster, reference?: string): string {
  // A background takes the nearest ratio of the fixed list: a slide of 1920 by 1080 gives `16:9`.
  if (!object) return nearestAspectRatio(size.width / size.height);
  const { width, height } = object.frame;
  // The reference keeps a rounded side from changing the ratio, and with it the digests: 400 by
  // 133 still fits `3:1`, as 133 times 3 is 399.
  return reference !== undefined && fitsFrame(reference, object.frame) ? reference : imageAspectRatio(width, height);
}

function readOriginal(resolved: ResolvedTarget, read: SourceImage | undefined): SourceImage {
  const { file, scope } = restyleSourceFile(resolved);
  // Reading is up to the caller, so its file and scope are compared with what the picture names
  // now, and its digest must have the right form. A theme's file isn't taken for one of the
  // presentation at the same path.
  if (read?.file !== file || read.scope !== scope || !isSha256Hex(read.sha256)) {
    throw new Error('The original image must be read before applying a restyle');
  }
  return { file, ...(scope && { scope }), sha256: read.sha256 };
}

/**
 * `media/sea.jpg` becomes `sea`. Only the last ending goes, so `a.b.png` keeps `a.b`; `.png`
 * leaves nothing, which the caller filters out.
 */
const stemOf = (file: string): string => file.replace(/^.*\//, '').replace(/\.[^.]*$/, '');

interface Guarded {
  readonly target: PictureTarget;
  readonly aspectRatio: string;
  readonly canonical: PlainRecord;
  readonly original: SourceImage | undefined;
}

/** A restyle may land on another take of the same original, so its own traces don't count when it is placed. */
function guards(
  presentationId: string,
  { themeKey, size }: GenerationMaster,
  { object, picture }: ResolvedTarget,
  { target, aspectRatio, canonical, original }: Guarded,
): Pick<ImageGenerationPreparation, 'targetGuard' | 'placementGuard'> {
  // The theme's key and the slide size count only for a background, the ratio only for an object.
  // Whatever is added here makes guards differ from those that were worked out before.
  const guard = (currentFile: string | null, inputs: PlainRecord) =>
    sha256HexOfText(
      canonicalJson({
        domain: 'velmora/picture-target',
        presentation: presentationId,
        target,
        binding: object?.id ?? null,
        currentFile,
        canonicalInputs: { ...inputs, ...(object && { aspectRatio }) },
        master: object ? null : { themeKey, width: size.width, height: size.height },
      }),
    );
  const targetGuard = guard(picture.file, canonical);
  if (!original) return { targetGuard, placementGuard: targetGuard };
  // Both paths are dropped from the inputs, and a file that is the original counts as none. A
  // picture at `media/sea.jpg` thus gives the same digest whether or not `restyledFrom` names that
  // file too; another file goes in under its own path.
  const { file: _file, restyledFrom: _from, ...inputs } = canonical;
  return { targetGuard, placementGuard: guard(picture.file === original.file ? null : picture.file, inputs) };
}
