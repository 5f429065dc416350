/**
 * Pictures, videos and sounds. Their nodes name files, never places on a disk, and say how a picture lies in its frame
 * and how a recording starts.
 */
import { renderFileReference, type ResourceReference } from '../../base/names/resource-keys.ts';
import { descriptorDefault } from '../../objects/catalogue/defaults.ts';
import type { ObjectProperty } from '../../objects/catalogue/object-properties.ts';
import { IMAGE_ADJUSTMENTS } from '../../objects/catalogue/key-families.ts';
import { FORMULA_INK, pictureCodeDescription, unsetPictureColor } from '../../objects/paint/code-pictures.ts';
import { diagramInks } from '../../objects/paint/diagram-inks.ts';
import type { Crop } from '../../objects/records/property-values.ts';
import type { AudioNode, ImageAdjustments, ImageNode, VideoNode, WebVideoNode } from '../node-types.ts';
import { paintedColor, shadeFields, shownColor } from './colors-and-fills.ts';
import type { framedBase, NodeBase } from './node-base.ts';
import { leaveOut, pushWarning, type NodeFrame, type ShownObjectOf } from './node-input.ts';

/**
 * Turns shown image, video, audio and web-video objects into scene nodes. The framed kinds start
 * from a base that already holds place, stroke and common look, and lay their own fields over it;
 * a sound has no frame and starts from the plain base. Pictures and videos also share one set of
 * media fields, and videos and sounds one set of playing fields. An image or video without its
 * file still becomes a node, marked empty, while a sound or web video without its source goes
 * through `leaveOut`. Warnings and colour roles travel through the `frame` argument.
 */
export type FramedBase = ReturnType<typeof framedBase>;

export function imageNodeOf(object: ShownObjectOf<'image'>, framed: FramedBase, frame: NodeFrame): ImageNode {
  const media = mediaNodeBase(object, framed, frame);
  return {
    ...media,
    type: 'image',
    ...drawingColors(object, media.target, frame),
    transparent: object.transparentBackground ?? imageDefault('transparentBackground'),
    ...(object.mask && { mask: object.mask }),
    ...imageAdjustments(object),
  };
}

export function videoNodeOf(object: ShownObjectOf<'video'>, framed: FramedBase, frame: NodeFrame): VideoNode {
  const { poster, posterScope, posterTime, audioFadeIn, audioFadeOut } = object;
  // A poster file wins over `posterTime`, so a node never has both, and `movieFrameOf` returns
  // nothing once a poster is there. The test against undefined keeps a `posterTime` of 0, which
  // would otherwise give way to the start of the trim.
  return {
    ...mediaNodeBase(object, framed, frame),
    type: 'video',
    ...playback(object, audioFadeIn, audioFadeOut),
    ...(poster
      ? { poster: renderFileReference(posterScope ?? 'presentation', poster) }
      : posterTime !== undefined && { posterTime }),
  };
}

export function audioNodeOf(object: ShownObjectOf<'audio'>, base: NodeBase, frame: NodeFrame): AudioNode | undefined {
  const { id, file, scope = 'presentation', iconPosition, fadeIn, fadeOut } = object;
  if (!file) {
    return leaveOut(frame, 'missing-key', { code: 'scene.audio-file', values: { id } }, { object, property: 'file' });
  }
  return {
    ...base,
    type: 'audio',
    iconPosition: { x: iconPosition.x, y: iconPosition.y },
    target: renderFileReference(scope, file),
    ...playback(object, fadeIn, fadeOut),
  };
}

export function webVideoNodeOf(
  object: ShownObjectOf<'web-video'>,
  framed: FramedBase,
  frame: NodeFrame,
): WebVideoNode | undefined {
  const { id, webVideo, alt, decorative = false, startOn, scope = 'presentation' } = object;
  if (!webVideo) {
    return leaveOut(frame, 'missing-key', { code: 'scene.web-video-url', values: { id } }, { object, property: 'url' });
  }
  // An empty or decorative `alt` is left out here, whereas `mediaNodeBase` writes an empty string,
  // since its nodes require the field.
  return {
    ...framed,
    type: 'web-video',
    url: webVideo.url,
    ...(alt && !decorative && { alt }),
    decorative,
    autoplay: startOn === 'slide',
    ...(webVideo.poster && { poster: renderFileReference(scope, webVideo.poster) }),
  };
}

// Pictures and videos

function mediaNodeBase(object: ShownObjectOf<'image' | 'video'>, framed: FramedBase, frame: NodeFrame) {
  const { type, file, scope = 'presentation', flip, decorative = false } = object;
  const isMasked = type === 'image' && Boolean(object.mask); // the mask has its own corners
  // An `alt` of '' written by the author stays empty: only an absent one falls back to the
  // description of the picture's code. `spokenFields` skips these types, so the description has to
  // be set here.
  const described = object.alt ?? (type === 'image' ? pictureCodeDescription(object) : undefined) ?? '';
  return {
    ...framed,
    ...(file && { target: renderFileReference(scope, file) }),
    empty: !file,
    scaleMode: object.scaleMode ?? imageDefault('scaleMode'),
    crop: wholeCrop(object.crop),
    ...(flip && { flip }),
    grayscale: object.grayscale ?? imageDefault('grayscale'),
    cornerRadius: isMasked ? 0 : (object.cornerRadius ?? imageDefault('cornerRadius')),
    alt: decorative ? '' : described,
    decorative,
    ...shadeFields(object, frame, { object, property: 'drop-shadow' }),
  };
}

export function wholeCrop(crop: Crop = imageDefault('crop')): Crop {
  const { scale, focalPoint } = crop;
  return { scale, focalPoint: { x: focalPoint.x, y: focalPoint.y } };
}

/** The settings of a picture's light and colours, when one of them changes something. */
export function imageAdjustments(picture: Partial<ImageAdjustments>): { readonly adjustments?: ImageAdjustments } {
  const { exposure = 0, contrast = 0, saturation = 0, temperature = 0 } = picture;
  // Zero counts as unset. A contrast of 0.2 alone gives a full record with the other three at 0;
  // all at 0 give no record.
  if (IMAGE_ADJUSTMENTS.every((name) => !picture[name as keyof ImageAdjustments])) return {};
  return { adjustments: { exposure, contrast, saturation, temperature } };
}

function drawingColors(
  object: ShownObjectOf<'image'>,
  target: ResourceReference | undefined,
  frame: NodeFrame,
): Pick<ImageNode, 'color' | 'inks'> {
  if (!target) return {};
  const { colorRoles } = frame.context;
  // Looked up only when the author set no colour, so a defined `unset` also tells below that the
  // colour wasn't chosen.
  const unset = object.color === undefined ? unsetPictureColor(object) : undefined;
  // The ending is compared in lower case, so `Logo.SVG` counts as a drawing. For other files only
  // a colour set by the author is warned about.
  if (!target.path.toLowerCase().endsWith('.svg')) {
    if (object.color !== undefined) {
      const message = { code: 'scene.color-needs-svg', values: { id: object.id } } as const;
      pushWarning(frame, 'color-needs-svg', message, { object, property: 'color' });
    }
    return {};
  }
  const chosen = object.color ?? unset;
  // `shownColor` must come first: it turns an undeclared role into `text`, with a warning.
  // `paintedColor` alone would take the role's name for a hex colour.
  const painted = chosen && paintedColor(shownColor(chosen, frame, { object, property: 'color' }), colorRoles);
  const color = unset !== undefined && painted === FORMULA_INK ? undefined : painted; // its own ink will do
  return { ...(color && { color }), inks: diagramInks(colorRoles, color) };
}

// Playing

function playback(object: ShownObjectOf<'video' | 'audio'>, fadeIn: number | undefined, fadeOut: number | undefined) {
  // The fades are passed in because videos and sounds name them differently. A volume of 0 is
  // kept, but a fade of 0 is dropped.
  const { type, mediaTrim, startOn, loop, volume } = object;
  return {
    ...(mediaTrim && { mediaTrim: { ...mediaTrim } }),
    autoplay: startOn === 'slide',
    loop: loop === 'repeat',
    volume: volume ?? (descriptorDefault(type, 'volume') as number),
    ...(fadeIn && { fadeIn }),
    ...(fadeOut && { fadeOut }),
  };
}

/**
 * Videos take these image defaults too, through `mediaNodeBase`. The cast hides a missing default,
 * so ask only for properties that have one.
 */
function imageDefault<Property extends keyof ShownObjectOf<'image'> & ObjectProperty>(
  property: Property,
): NonNullable<ShownObjectOf<'image'>[Property]> {
  return descriptorDefault('image', property) as NonNullable<ShownObjectOf<'image'>[Property]>;
}
