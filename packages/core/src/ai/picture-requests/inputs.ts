/** What a picture is made from: its prompt, its style, and what its author wrote about it. */
import type { PlainRecord } from '../../base/data/plain-data.ts';
import { isPresentationFilePath } from '../../base/names/member-paths.ts';
import { authored } from '../../messages/author-message.ts';
import type { Restyle } from '../../objects/records/property-values.ts';
import type { ResolvedPresentation } from '../../render/resolved-pair.ts';
import type { MasterSchemes } from '../../themes/schemes.ts';
import type { RestyleSource } from './preparation.ts';
import { backgroundColorTreatment } from './slide-color.ts';
import type { ResolvedTarget } from './target.ts';

export interface PictureInputs {
  readonly prompt: string;
  /** Or `none`. */
  readonly style: string;
  readonly transparent: boolean;
  /** Everything that the picture is made from, in the same form each time: digests are taken of it. */
  readonly canonical: PlainRecord;
  readonly restyle?: Restyle;
}

/** Spaces and line ends don't make another prompt. */
export const normalizedWords = (words = ''): string => words.normalize('NFC').replaceAll(/\r\n?/g, '\n').trim();

/** @param restyle how the picture is drawn anew; null takes what it says itself. Absent for a picture from its prompt */
export function imageGenerationInputs(
  presentation: Pick<ResolvedPresentation, 'imageStyle' | 'backgroundImageStyle'>,
  resolved: ResolvedTarget,
  schemes: MasterSchemes,
  restyle?: Restyle | null,
): PictureInputs {
  const { picture, object } = resolved;
  const made =
    restyle === undefined
      ? drawnFromPrompt(presentation, resolved, schemes)
      : drawnAnew(restyle ?? picture.restyle ?? undefined);
  const canonical = {
    restyle: picture.restyle ?? null,
    restyledFrom: picture.restyledFrom ?? null,
    prompt: made.prompt,
    style: made.style,
    transparent: made.transparent,
    ...(object && { locked: false }),
    file: picture.file,
  };
  return { ...made, canonical };
}

type Made = Omit<PictureInputs, 'canonical'>;

function drawnAnew(restyle: Restyle | undefined): Made {
  const prompt = normalizedWords(restyle?.prompt);
  if (!restyle || prompt === '') throw authored(new TypeError(), { code: 'image-generation.no-style' });
  return { prompt, style: 'none', transparent: restyle.transparentBackground, restyle };
}

function drawnFromPrompt(
  { imageStyle, backgroundImageStyle }: Pick<ResolvedPresentation, 'imageStyle' | 'backgroundImageStyle'>,
  { slide, picture, object }: ResolvedTarget,
  schemes: MasterSchemes,
): Made {
  const prompt = normalizedWords(picture.prompt);
  if (prompt === '') throw authored(new TypeError(), { code: 'image-generation.no-prompt' });
  const transparent = picture.transparentBackground === true;
  const shared = object ? imageStyle : backgroundImageStyle;
  const isShared = picture.imageStyle === undefined && shared !== undefined;
  const treatment = isShared && !object ? backgroundColorTreatment(slide, schemes, transparent) : undefined;
  const style = [picture.imageStyle ?? shared, treatment].filter(Boolean).join('\n\n');
  return { prompt, style: normalizedWords(style) || 'none', transparent };
}

/** The picture that a restyle starts from: always the first one, however often it was drawn anew. */
export function restyleSourceFile({ picture, themeFile }: ResolvedTarget): RestyleSource {
  const file = picture.restyledFrom ?? picture.file;
  if (file !== null && isPresentationFilePath(file)) return { file };
  if (file === null && themeFile !== undefined) return { file: themeFile, scope: 'theme' };
  throw authored(new TypeError(), { code: 'image-generation.no-source' });
}
