/**
 * Pictures, videos and videos of the web. All show a prepared picture: the file itself, a poster, or a still of the
 * movie. Browsers turn photos upright by themselves.
 */
import { ownEntry } from '../base/data/plain-data.ts';
import {
  preparedFrameKey,
  preparedResourceKey,
  preparedWebVideoPosterKey,
  type ResourceReference,
} from '../base/names/resource-keys.ts';
import type { PreparedPicture, PreparedResource } from '../render/prepared-resources.ts';
import { movieFrameOf } from '../scene/movie-frame.ts';
import type { FlatNode, ImageNode, VideoNode, WebVideoNode } from '../scene/node-types.ts';
import { croppedImageBox } from '../scene/picture-box.ts';
import { frameDeclarations, objectAttributes } from './attributes.ts';
import { ghost } from './ghosts.ts';
import { flipTransform } from './icons.ts';
import { imagePaint, objectFilterName } from './image-paint.ts';
import { mediaPlaceholder, placeholderDrawing } from './media-placeholder.ts';
import { blurFilter, filters, objectRoot } from './object-root.ts';
import { boxDeclarations } from './shapes.ts';
import { maskClipPath } from './strokes.ts';
import type { ElementResult, MarkupIssue, ObjectDrawing, SceneMarkupOptions } from './types.ts';
import { DIAGRAM_LAYERS, IMAGE_LAYERS_CLASS, UNPLAYABLE_ATTRIBUTE } from './vocabulary.ts';
import { classes, element, px, svgNumber, type Declarations, type Markup, type MarkupElement } from './write.ts';

type MediaNode = ImageNode | VideoNode;

/** Read aloud where the author says nothing: what plays there is known only to its web page. */
const WEB_VIDEO_DESCRIPTION = 'Web video';

/**
 * The order of the checks matters: an empty frame has nothing to look up, a file on its way gets a
 * bare element, and only then may a lookup report the file as missing.
 */
export function imageElement(node: ImageNode, drawing: ObjectDrawing): ElementResult {
  const { options, issues } = drawing.context;
  if (node.empty) return emptyMediaElement(node, drawing);
  if (isArriving(recordOf(node.target, 'image', options))) return arrivingMediaElement(node);

  // An image without a target gets the placeholder silently. One whose target isn't available gets
  // it too, but `preparedPicture` has then added an issue.
  const picture = node.target && preparedPicture(node.target, options, issues, node.id);
  if (!picture) return mediaElement(node, drawing, [mediaPlaceholder('image')]);
  const { adjustments, grayscale, color, inks } = node;
  // A layered picture is coloured by its inks and any other by `color`; the two are never handed
  // over together.
  const paint = imagePaint(
    { adjustments, grayscale, ...(picture.layered ? { inks } : { color }) },
    objectFilterName(drawing.paint.scope, node.id),
  );
  const image = (filter: string, layer?: string) => mediaPicture(node, picture, { filter, layer });
  const [themed, author] = DIAGRAM_LAYERS;
  // The same file is laid down twice, each time showing another part of it. The author's part gets
  // the adjustments alone, the themed part the full filter. The first copy loses its words, or the
  // description would be read aloud twice. This stack is used just for layered pictures.
  const layers = element(
    'div',
    { class: IMAGE_LAYERS_CLASS, style: { opacity: inks?.opacity } },
    withoutWords(image(paint.adjustments, author)),
    image(paint.filter, themed),
  );
  const shown = picture.layered ? layers : image(paint.filter);
  return mediaElement(node, drawing, [shown, paint.definitions]);
}

/**
 * What is shown comes from the poster if the node has one, else from the prepared still. The movie
 * file itself is looked up to learn whether it is arriving or missing.
 */
export function videoElement(node: VideoNode, drawing: ObjectDrawing): ElementResult {
  const { options, issues } = drawing.context;
  if (node.empty) return emptyMediaElement(node, drawing);
  const { target, poster, posterTime } = node;
  const movie = recordOf(target, 'video', options);
  const frame = movieFrameOf(node);
  const still = frame && ownEntry(options.resources.records, preparedFrameKey(frame.target, frame.time));
  // Waits for what will be shown: a poster that is arriving holds the video back even if the movie
  // is there. Without a poster, a still that has a record ends the wait, and otherwise the movie
  // decides.
  const awaited = poster ? recordOf(poster, 'poster', options) : still ? undefined : movie;
  if (isArriving(awaited)) return arrivingMediaElement(node);

  // The movie is reported apart from its poster, so a video that lacks both files adds two issues.
  if (target) reportMissing(movie, target, 'missing-media', issues, node.id);
  const isUnplayable = still?.status === 'invalid' || still?.unplayable === true;
  const picture = poster ? preparedPicture(poster, options, issues, node.id, 'missing-poster') : still?.image;
  // The mark for a still is set only where neither a poster nor a poster time was chosen, so a
  // picture that the author picked doesn't carry it.
  const shown = picture
    ? mediaPicture(node, picture, { isStill: !poster && posterTime === undefined })
    : mediaPlaceholder(isUnplayable ? 'video-unavailable' : 'video');
  // Its still looks as if it would play, which only authors need to know.
  const isSigned = isUnplayable && picture !== undefined && options.surface === 'editor';
  return mediaElement(node, drawing, isSigned ? [shown, unplayableSign()] : [shown], isUnplayable);
}

const unplayableSign = (): MarkupElement =>
  element(
    'div',
    { class: 'vq-scene-unplayable', 'aria-hidden': 'true' },
    element('svg', { viewBox: '0 0 24 24' }, ...placeholderDrawing('video-unavailable')),
  );

export function webVideoElement(node: WebVideoNode, drawing: ObjectDrawing): ElementResult {
  const { options, issues } = drawing.context;
  const { poster, url, frame, alt = WEB_VIDEO_DESCRIPTION, decorative } = node;
  if (isArriving(recordOf(poster, 'poster', options))) return arrivingMediaElement(node);
  // A poster of the node's own that isn't available is reported and leads to the placeholder, not
  // to the poster prepared for the address. If that one is absent, no issue is added.
  const picture = poster
    ? preparedPicture(poster, options, issues, node.id, 'missing-poster')
    : ownEntry(options.resources.records, preparedWebVideoPosterKey(url))?.image;
  // The picture fills the whole frame and `object-fit` cuts what is too much; no crop of the node
  // is applied here.
  const { width, height } = frame;
  const shown = picture
    ? element('img', {
        src: picture.url,
        alt: decorative ? '' : alt,
        'aria-hidden': decorative ? 'true' : undefined,
        style: { ...pictureDeclarations({ x: 0, y: 0, width, height }), 'object-fit': 'cover' },
      })
    : mediaPlaceholder('video');
  const root = objectRoot(mediaAttributes(node), node);
  return {
    element: root([shown], { filter: blurFilter(node.blur) }),
  };
}

// The element

function mediaAttributes(node: FlatNode, isUnplayable = false) {
  return {
    ...objectAttributes(node),
    [UNPLAYABLE_ATTRIBUTE]: isUnplayable || undefined,
    class: classes(
      'vq-scene-object',
      'vq-scene-media',
      node.type === 'web-video' && 'vq-scene-web-video',
      node.type === 'image' && node.mask !== undefined && 'is-masked',
    ),
  };
}

function mediaElement(
  node: MediaNode,
  { layer, trailing }: ObjectDrawing,
  content: readonly Markup[],
  isUnplayable = false,
): ElementResult {
  // An image gets the mask's element even without a mask, so its content sits at the same depth
  // either way. What trails, such as a stroke, stays outside of it and isn't cut.
  const shown = node.type === 'image' ? [maskedContent(node, content)] : content;
  const whole = [...shown, ...trailing];
  const root = objectRoot(mediaAttributes(node, isUnplayable), node);
  const corner: Declarations = { 'border-radius': px(node.cornerRadius) };
  // The filters of a picture are its own; a movie plays in an element that comes and goes.
  const gray = node.type === 'video' && node.grayscale > 0 ? `grayscale(${svgNumber(node.grayscale)})` : undefined;
  // With a shadow, the root must let it spill over, so the rounded corners and the clipping move
  // to the body inside. Grayscale goes with that body. The blur isn't added here, since the paint
  // context carries it.
  if (layer) {
    return layer((inner, declarations) => root(inner, { overflow: 'visible', ...declarations }), {
      declarations: { ...corner, overflow: 'hidden' },
      content: whole,
      ...(gray && { filter: gray }),
    });
  }
  // Grayscale comes before blur in the value, and `none` is written out when there is neither.
  const filter = filters(gray, blurFilter(node.blur)) ?? 'none';
  return { element: root(whole, { ...corner, 'box-shadow': 'none', filter }) };
}

/** The mask cuts the picture and not its element, which takes no pointer outside of it. */
function maskedContent({ mask, frame }: ImageNode, content: readonly Markup[]): MarkupElement {
  // `display: contents` takes away the wrapper's own box, so without a mask the picture is laid
  // out as if it stood directly in the root.
  const style: Declarations = mask
    ? { 'clip-path': maskClipPath(mask, frame) }
    : { 'clip-path': 'none', display: 'contents' };
  return element('div', { class: 'vq-media-mask', style }, ...content);
}

/** Nothing is missing yet, so nothing stands in for it. */
function arrivingMediaElement(node: MediaNode | WebVideoNode): ElementResult {
  // The mask is left out so that the element doesn't get the class `is-masked` with nothing in it
  // to cut. `isAwaited` makes `objectElement` return the element as it is, without link, stroke or
  // blending.
  const { mask: _, ...whole } = node as ImageNode;
  return { element: element('div', { ...mediaAttributes(whole), style: frameDeclarations(node) }), isAwaited: true };
}

/**
 * Corners and blur are kept, but `layer` isn't used, so an empty frame casts no shadow. `overlays`
 * counts on this and puts the stroke of an empty picture outside.
 */
function emptyMediaElement(node: MediaNode, { context: { options } }: ObjectDrawing): ElementResult {
  const { surface, placeholders } = options;
  const isShown = surface === 'editor' && placeholders && node.original === undefined;
  const { mask: _, ...whole } = node as ImageNode;
  const root = objectRoot(mediaAttributes(whole), node);
  const content = isShown ? [ghost(node.id, node.type, placeholders)] : [];
  return {
    element: root(content, { 'border-radius': px(node.cornerRadius), filter: blurFilter(node.blur) }),
  };
}

// Pictures

interface PictureLook {
  readonly filter?: string;
  /** The part of a diagram that is shown. */
  readonly layer?: string | undefined;
  readonly isStill?: boolean;
}

/**
 * A layer is chosen by the fragment of the address: `a.svg` with the layer `x` is requested as
 * `a.svg#x`. An empty filter is dropped instead of being written as an empty value.
 */
function mediaPicture(
  node: MediaNode,
  { url, size }: PreparedPicture,
  { filter, layer, isStill }: PictureLook,
): MarkupElement {
  return element('img', {
    src: layer ? `${url}#${layer}` : url,
    alt: node.alt,
    'data-vq-movie-still': isStill || undefined,
    'aria-hidden': node.decorative ? 'true' : undefined,
    style: {
      ...pictureDeclarations(croppedImageBox(node.frame, size, node)),
      transform: flipTransform(node.flip),
      filter: filter || undefined,
    },
  });
}

/**
 * Returns a copy, so the element that was passed in keeps its `alt`.
 */
function withoutWords(image: MarkupElement): MarkupElement {
  return { ...image, attributes: { ...image.attributes, alt: '', 'aria-hidden': 'true' } };
}

/** Places a picture on a box of its element. */
export function pictureDeclarations(box: Parameters<typeof boxDeclarations>[0]): Declarations {
  const { position: _, ...place } = boxDeclarations(box);
  return place;
}

/** The picture of a file that is there. One that isn't is told; one that is still on its way isn't missing. */
export function preparedPicture(
  reference: ResourceReference,
  options: SceneMarkupOptions,
  issues: MarkupIssue[],
  objectId?: string,
  code: 'missing-media' | 'missing-poster' = 'missing-media',
): PreparedPicture | undefined {
  // The code also picks the record: `missing-poster` looks up the poster, and the default looks up
  // the image. Movies don't come through here; `videoElement` reports them itself.
  const record = recordOf(reference, code === 'missing-poster' ? 'poster' : 'image', options);
  reportMissing(record, reference, code, issues, objectId);
  return record?.status === 'available' ? record.image : undefined;
}

function reportMissing(
  record: PreparedResource | undefined,
  { path }: ResourceReference,
  code: MarkupIssue['code'],
  issues: MarkupIssue[],
  objectId: string | undefined,
): void {
  // A file with no record at all counts as missing, just like one whose record has another status
  // than these two.
  if (record?.status === 'available' || isArriving(record)) return;
  issues.push({ code, file: path, ...(objectId !== undefined && { objectId }) });
}

function recordOf(
  reference: ResourceReference | undefined,
  kind: 'image' | 'poster' | 'video',
  { resources }: SceneMarkupOptions,
): PreparedResource | undefined {
  // The kind goes into the key, so a file prepared as an image isn't found when asked for as a
  // poster.
  return reference && ownEntry(resources.records, preparedResourceKey(reference, kind));
}

function isArriving(record: PreparedResource | undefined): boolean {
  return record?.status === 'arriving';
}
