/** What lies behind the objects of a slide: its fill, and the picture on it. */
import type { Rect } from '../base/paths/contours.ts';
import { croppedImageBox } from '../scene/picture-box.ts';
import type { SceneBackgroundImage, SlideScene } from '../scene/types.ts';
import { imagePaint, objectFilterName } from './image-paint.ts';
import { pictureDeclarations, preparedPicture } from './media.ts';
import { paintScopeOf } from './object-root.ts';
import { shadowCastingObject } from './shadows.ts';
import { fillDeclarations } from './strokes.ts';
import type { NodeContext, PaintContext } from './types.ts';
import { element, px, type Declarations, type Markup, type MarkupElement } from './write.ts';

/** Stands among the ids of objects, and no object can have it. */
const BACKGROUND_ID = '~background';

/**
 * The fill comes first in the list, so the picture is painted over it. Either can be missing, and
 * a slide with neither gets an empty list.
 */
export function backgroundLayers({ background }: SlideScene, context: NodeContext): Markup[] {
  const { fill, image } = background;
  const hasFill = fill.color !== undefined || fill.image !== undefined;
  return [
    ...(hasFill ? [element('div', { class: 'vq-scene-fill', style: fillDeclarations(fill) })] : []),
    ...(image ? pictureLayer(image, context) : []),
  ];
}

function pictureLayer(image: SceneBackgroundImage, context: NodeContext): MarkupElement[] {
  const { options, issues, slide } = context;
  const picture = preparedPicture(image.target, options, issues);
  // A picture that can't be prepared adds no layer, and the fill alone remains.
  if (!picture) return [];
  const { adjustments, grayscale = 0, crop, opacity, dropShadow } = image;
  const paint = imagePaint({ adjustments, grayscale }, objectFilterName(paintScopeOf(options), BACKGROUND_ID));
  const box = croppedImageBox(slide, picture.size, { scaleMode: 'fill', crop });
  const shown = element('img', {
    src: picture.url,
    alt: '',
    style: { ...pictureDeclarations(box), filter: paint.filter || undefined },
  });
  // The root is as large as the slide and hides what the cropped picture box has beyond it.
  // Opacity sits here, so it fades all that the root holds.
  const place: Declarations = { left: 0, top: 0, width: px(slide.width), height: px(slide.height), opacity };
  // A function, because the shadow code has to build the root around content of its own choosing.
  const root = (content: readonly Markup[]) =>
    element('div', { class: 'vq-scene-background', style: { ...place, overflow: 'hidden' } }, ...content);
  const content = [shown, paint.definitions];
  if (!dropShadow) return [root(content)];
  // The extent is the box of the picture, which can differ from the slide's own.
  const body = { declarations: {}, content, extent: box };
  // Without an element from the shadow code the picture is still shown, only without its shadow.
  return [shadowCastingObject(root, backgroundPaint(context), body, dropShadow).element ?? root(content)];
}

/**
 * Describes the background as if it were an object, neither turned nor scaled, whose frame covers
 * the slide: 1280 by 720 gives a frame at 0, 0 of that size. The scope must be the one that names
 * the filter in `pictureLayer`.
 */
function backgroundPaint({ options, slide }: NodeContext): PaintContext {
  const frame: Rect = { x: 0, y: 0, ...slide };
  return {
    id: BACKGROUND_ID,
    frame,
    rotation: 0,
    scale: { x: 1, y: 1 },
    scope: paintScopeOf(options),
    slide,
    editor: options.surface === 'editor',
    print: Boolean(options.print),
  };
}
