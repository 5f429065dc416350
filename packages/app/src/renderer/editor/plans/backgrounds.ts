/** The background of slides: a fill, and a picture on it. */
import { sameData } from '@velmora/core/base/data/plain-data';
import { kebabCaseKey } from '@velmora/core/base/text/keys';
import { joinOperations, type OperationRecord } from '@velmora/core/edits/operations';
import { IMAGE_MAKING_KEYS } from '@velmora/core/objects/catalogue/key-families';
import type { Background, BackgroundImage } from '@velmora/core/objects/records/backgrounds';
import type { Fill } from '@velmora/core/objects/records/property-values';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';
import { shownBackground } from '@velmora/core/scene/slide-facts';

export interface BackgroundChange {
  readonly fill?: Fill | undefined;
  /** What changes of the picture. Another file is another picture; null takes it away. */
  readonly image?: BackgroundImage | null;
}

type Backgrounds = Pick<ResolvedSlide, 'background' | 'inheritedBackground'>;

/**
 * The slide's own background with the change.
 *
 * @param newOpacity of a picture where none was before
 */
export function changedBackground(slide: Backgrounds, change: BackgroundChange, newOpacity = 1): Background {
  const { fill, image } = slide.background ?? inheritable(slide.inheritedBackground);
  const nextFill = change.fill ?? fill;
  const nextImage = change.image === undefined ? image : changedImage(image, change.image, newOpacity);
  return { ...(nextFill && { fill: nextFill }), ...(nextImage && { image: nextImage }) };
}

/** A picture of the theme, of which the presentation gets a copy when a slide takes it. */
interface ThemePicture extends BackgroundImage {
  readonly scope: 'theme';
}

function inheritable({ fill, image }: Background = {}): Background {
  const picture: ThemePicture | undefined = image?.file === undefined ? undefined : { ...image, scope: 'theme' };
  return { ...(fill && { fill }), ...(picture && { image: picture }) };
}

function changedImage(
  image: BackgroundImage | undefined,
  change: BackgroundImage | null,
  newOpacity: number,
): BackgroundImage | undefined {
  if (!change) return wishFor(image);
  if (change.file === undefined || change.file === image?.file) return image && { ...image, ...change };
  if (!image) return { ...(newOpacity !== 1 && { opacity: newOpacity }), ...change };
  return { ...lookOf(image), ...change };
}

/** A picture that is taken away can still be made again. */
function wishFor({ prompt, imageStyle, transparentBackground }: BackgroundImage = {}): BackgroundImage | undefined {
  if (prompt === undefined) return undefined;
  return { prompt, ...(imageStyle && { imageStyle }), ...(transparentBackground && { transparentBackground }) };
}

/** How the picture was cut and made says nothing of the one that takes its place. */
function lookOf(image: BackgroundImage): BackgroundImage {
  const own: ReadonlySet<string> = new Set(['crop', 'scope', ...IMAGE_MAKING_KEYS]);
  return Object.fromEntries(Object.entries(image).filter(([key]) => !own.has(kebabCaseKey(key))));
}

/** @param change may look at what each slide shows */
export function backgroundOperation(
  slides: readonly ResolvedSlide[],
  change: BackgroundChange | ((shown: Background) => BackgroundChange),
  newOpacity?: number,
): OperationRecord | null {
  return joinOperations(
    slides.flatMap((slide): OperationRecord[] => {
      const own = typeof change === 'function' ? change(shownBackground(slide) ?? {}) : change;
      const value = changedBackground(slide, own, newOpacity);
      // A slide that would look the same goes on following its layout.
      if (sameData(value, changedBackground(slide, {}))) return [];
      return [{ type: 'updateSlideProperties', slideId: slide.id, changes: [{ property: 'background', value }] }];
    }),
  );
}

/** Back to the background of the layout. */
export function resetBackgroundOperation(slides: readonly ResolvedSlide[]): OperationRecord | null {
  return joinOperations(
    slides.flatMap(({ id, background }): OperationRecord[] =>
      background
        ? [{ type: 'updateSlideProperties', slideId: id, changes: [{ property: 'background', value: null }] }]
        : [],
    ),
  );
}
