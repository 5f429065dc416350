/** The place on a slide for which a picture is made, and what stands there. */
import { isPlainRecord } from '../../base/data/plain-data.ts';
import type { PictureTarget } from '../../edits/operations.ts';
import type { KeyPath } from '../../messages/any-message.ts';
import { authored } from '../../messages/author-message.ts';
import { ObjectHierarchy } from '../../objects/hierarchy.ts';
import type { Background, BackgroundImage } from '../../objects/records/backgrounds.ts';
import type { Frame } from '../../objects/records/property-values.ts';
import type { ResolvedPresentation } from '../../render/resolved-pair.ts';
import type { ResolvedSlide } from '../../scene/resolution-types.ts';
import { requireStableId } from '../../values/ids.ts';
import { assertExactKeys } from '../../values/record-keys.ts';

/** @param at where the target stands in what was asked */
export function checkGeneratedPictureTarget(target: unknown, at: KeyPath = ['target']): PictureTarget {
  if (!isPlainRecord(target)) throw new TypeError("A generated picture's target must be an object");
  const isBackground = target.type === 'slide-background';
  if (!isBackground && target.type !== 'image-object') {
    throw new TypeError("A generated picture's target has an unknown type");
  }
  assertExactKeys(target, isBackground ? ['type', 'slide'] : ['type', 'slide', 'object'], at);
  requireStableId(target.slide, [...at, 'slide']);
  if (!isBackground) requireStableId(target.object, [...at, 'object']);
  return target as unknown as PictureTarget;
}

/** A picture as its author described it. */
export interface AuthoredPicture extends Pick<
  BackgroundImage,
  'prompt' | 'imageStyle' | 'transparentBackground' | 'restyle' | 'restyledFrom'
> {
  /** Of the presentation: pictures of the theme are finished. */
  readonly file: string | null;
}

export interface ResolvedTarget {
  readonly slide: ResolvedSlide;
  readonly picture: AuthoredPicture;
  /** The picture of the theme that shows where the slide has none. */
  readonly themeFile?: string;
  /** Absent for what lies behind a slide. */
  readonly object?: { readonly id: string; readonly name: string | null; readonly frame: Frame };
}

/** @throws a refusal for the author when the picture can't be changed */
export function resolveGenerationTarget(
  { slides }: Pick<ResolvedPresentation, 'slides'>,
  target: PictureTarget,
): ResolvedTarget {
  const slide = slides.find(({ id }) => id === target.slide);
  if (!slide) throw new RangeError(`Unknown slide "${target.slide}"`);
  if (target.type === 'image-object') return { slide, ...objectPicture(slide, target.object) };
  const { background, inheritedBackground } = slide;
  if (background) return { slide, picture: { ...background.image, file: fileOf(background) } };
  const themeFile = fileOf(inheritedBackground);
  return { slide, picture: { file: null }, ...(themeFile !== null && { themeFile }) };
}

/** Pages of a theme have a file for each scheme; slides have one. */
const fileOf = (background: Background | undefined): string | null =>
  typeof background?.image?.file === 'string' ? background.image.file : null;

function objectPicture({ id: slide, objects }: ResolvedSlide, id: string): Pick<ResolvedTarget, 'picture' | 'object'> {
  const hierarchy = new ObjectHierarchy(objects);
  const object = hierarchy.get(id);
  if (object?.type !== 'image') throw new RangeError(`Unknown image object "${id}" on slide "${slide}"`);
  const group = hierarchy.ancestorChain(id).find((each) => 'locked' in each && each.locked);
  if (group) throw authored(new TypeError(), { code: 'edit.group-locked', values: { id: group.id } });
  if (object.locked) throw authored(new TypeError(), { code: 'edit.object-locked', values: { id } });
  if (object.source) throw authored(new TypeError(), { code: 'image-generation.picture-code', values: { id } });
  const { name = null, frame, file, scope } = object;
  return { picture: { ...object, file: scope === 'theme' ? null : (file ?? null) }, object: { id, name, frame } };
}
