/** What shapes are called, what is read aloud of them, where they lead and what falls from them. */
import { resolvedColor } from '@velmora/core/base/colors/colors';
import { shadowBlur } from '@velmora/core/markup/shadows';
import type { ObjectRecord } from '@velmora/core/objects/records/object-record';
import type { DropShadow } from '@velmora/core/objects/records/property-values';
import { standsInScene3dLayer } from '@velmora/core/scene/built-scene';
import type { SceneNode } from '@velmora/core/scene/node-types';
import type { SlideScene } from '@velmora/core/scene/types';
import { colorElement } from '../colors.ts';
import {
  BACKGROUND_PICTURE_NAME,
  objectShapeName,
  SCENE3D_MOVIE_PATTERN,
  SCENE3D_POSTER_NAME,
  SOUNDTRACK_NAME,
} from '../element-names.ts';
import type { ExportContext } from '../export-context.ts';
import { linkElement } from '../links.ts';
import type { BuiltShape, BuiltSlide, MediaPlayback } from '../slide-records.ts';
import { angleUnits } from '../units.ts';
import {
  changeChild,
  changeEvery,
  childOf,
  element,
  withAttributes,
  withChild,
  withoutChild,
  type XmlElement,
} from './elements.ts';
import { patchPicture, pictureOutline } from './patch-pictures.ts';
import { patchTable } from './patch-tables.ts';

export type PatchContext = Pick<ExportContext, 'join' | 'units' | 'slidePaths'>;

/** The shapes of the slide, each as it stands in the file. */
export function patchedShapes(slide: BuiltSlide, deck: PatchContext): readonly BuiltShape[] {
  // Pictures, nodes and playback are all looked up by the name the shape was built with. That name
  // stays on the record, while the element gets the one people see, so later steps can still find
  // the shape by it.
  const { joined, scene, shapes, pictures, played } = slide;
  const nodes = new Map(scene.nodes.map((node) => [objectShapeName(node.id), node]));
  const objects = new Map<string, ObjectRecord>(joined.slide.objects.map((object) => [object.id, object]));
  return shapes.map((shape) => {
    const picture = pictures.get(shape.name);
    // The picture is patched first, since the steps after it work on the element that this
    // returns.
    const placed = picture ? patchPicture(shape.element, picture) : shape.element;
    const node = nodes.get(shape.name);
    const patched = node
      ? patchObject(placed, node, objects.get(node.id), slide, deck)
      : patchReserved(placed, shape.name, scene, deck);
    return { ...shape, element: withPlayback(patched, played.get(shape.name)) };
  });
}

/**
 * Name, description and link come first, as every object gets them. Outline, shadow and table
 * follow on the result.
 */
function patchObject(
  shape: XmlElement,
  node: SceneNode,
  object: ObjectRecord | undefined,
  { scene, pictures }: BuiltSlide,
  deck: PatchContext,
): XmlElement {
  // A web video leads to its own address, and a link on it would not be looked at.
  const link = node.type === 'web-video' ? node.url : 'link' in node ? node.link : undefined;
  const leading = link === undefined ? undefined : linkElement(link, deck.slidePaths);
  const named = changeProperties(shape, (given) => {
    // An object without a name of its own, or a node without an object, is called by the node's
    // id.
    const properties = withAttributes(described(given, node), { name: object?.name ?? node.id });
    return leading ? withChild(properties, leading) : properties;
  });
  // A painted picture keeps its name, description and link, but gets no outline or shadow here.
  if (pictures.get(objectShapeName(node.id))?.painted) return named;
  const outlined = pictureOutline(named, node, scene.colorRoles, deck.units);
  const shaded = withShadows(outlined, node, scene, deck);
  return node.type === 'table' ? patchTable(shaded, node, scene.colorRoles, deck.units) : shaded;
}

/** The element that every shape is known by, whatever its kind. */
export function changeProperties(shape: XmlElement, change: (properties: XmlElement) => XmlElement): XmlElement {
  // The holder is called differently for each kind, such as `p:nvSpPr` or `p:nvPicPr`, so it is
  // found by the `p:cNvPr` in it. A shape without one makes this throw.
  const holder = shape.children.find((child) => typeof child !== 'string' && childOf(child, 'p:cNvPr')) as XmlElement;
  return changeChild(shape, holder.name, (given) => changeChild(given, 'p:cNvPr', change));
}

// What is read aloud

function described(properties: XmlElement, node: SceneNode): XmlElement {
  // The mark wins over words: a decorative node with a description is still passed over. Otherwise
  // the description comes before the alternative text, and an empty one counts as none.
  const isDecorative = ('unread' in node && node.unread) || ('decorative' in node && node.decorative);
  if (isDecorative) return decorative(properties);
  const words = ('description' in node && node.description) || ('alt' in node && node.alt) || undefined;
  return withAttributes(properties, { descr: words });
}

/**
 * The format has no attribute for this, so the mark goes into the list of extensions, where
 * programs know it by its uri.
 */
function decorative(properties: XmlElement): XmlElement {
  const mark = element(
    'a:ext',
    { uri: '{C183D7F6-B498-43B3-948B-1728B52AA6E4}' },
    element('adec:decorative', { val: 1 }),
  );
  return withChild(properties, element('a:extLst', {}, mark));
}

/** What is on the slide without being an object of it. */
function patchReserved(shape: XmlElement, name: string, scene: SlideScene, { join, units }: PatchContext): XmlElement {
  if (name === SOUNDTRACK_NAME) {
    // Of each file only the last piece of its path is shown: `a/one.mp3` and `b/two.mp3` become
    // `one.mp3, two.mp3`. Without a soundtrack the name is empty.
    const files = join.pair.presentation?.soundtrack?.files ?? [];
    const shown = files.map((file) => file.split('/').at(-1)).join(', ');
    return changeProperties(shape, (properties) => withAttributes(decorative(properties), { name: shown }));
  }
  if (name === SCENE3D_POSTER_NAME || SCENE3D_MOVIE_PATTERN.test(name)) {
    // One picture or film stands for all models in the layer, so it gets their alternative texts
    // in a row. Hidden models and those without a text add nothing; if no text is left, it is
    // marked decorative.
    const models = scene.nodes.filter(standsInScene3dLayer).filter((node) => node.type === 'model');
    const descr = models.flatMap(({ alt, visible }) => (alt && visible ? [alt] : [])).join(' ');
    return changeProperties(shape, (given) => {
      const properties = withoutChild(given, 'a:hlinkClick'); // its films play with the clicks of the slide
      return descr ? withAttributes(properties, { descr }) : decorative(properties);
    });
  }
  // Of the other shapes without a node, only the background picture is changed, and only if it has
  // a shadow.
  const { image } = scene.background;
  if (name !== BACKGROUND_PICTURE_NAME || !image?.dropShadow) return shape;
  return withShadow(shape, image.dropShadow, image.opacity, scene, units);
}

// Shadows

const RUNS: ReadonlySet<string> = new Set(['a:rPr']);

/** A text without a fill casts the shadow of its letters. */
function withShadows(shape: XmlElement, node: SceneNode, scene: SlideScene, { units }: PatchContext): XmlElement {
  const { opacity } = node;
  if (node.type === 'text') {
    // The shadow of the text style comes before that of the node, and just one of them is cast.
    const shadow = node.style.dropShadow ?? node.dropShadow;
    if (!shadow) return shape;
    // Whether there is a fill is read from the shape as built, not from the node: `a:noFill` in
    // its `p:spPr` sends the shadow to the letters.
    if (!childOf(childOf(shape, 'p:spPr')!, 'a:noFill')) return withShadow(shape, shadow, opacity, scene, units);
    return withLetterShadow(shape, shadow, opacity, scene, units);
  }
  const letters = node.type === 'shape' ? node.text?.style.dropShadow : undefined;
  // A shape with words can cast two shadows, one from its letters and one from itself.
  const worded = letters ? withLetterShadow(shape, letters, opacity, scene, units) : shape;
  // Other kinds, such as tables, come back without a shadow even if the node has one.
  const casts = ['shape', 'path', 'line', 'image', 'icon'].includes(node.type);
  const own = casts && 'dropShadow' in node ? node.dropShadow : undefined;
  return own ? withShadow(worded, own, opacity, scene, units) : worded;
}

type ShadowArguments = [shadow: DropShadow, opacity: number, scene: SlideScene, units: PatchContext['units']];

function withShadow(shape: XmlElement, ...cast: ShadowArguments): XmlElement {
  return changeChild(shape, 'p:spPr', (look) => withChild(look, shadowEffect(...cast)));
}

/**
 * The effect goes into each `a:rPr`, at any depth; a run without that element gets no shadow.
 */
function withLetterShadow(shape: XmlElement, ...cast: ShadowArguments): XmlElement {
  const effect = shadowEffect(...cast);
  return changeEvery(shape, RUNS, (run) => withChild(run, effect));
}

/**
 * The offset becomes a length and an angle: x 3 and y 4 give a distance of 5 at about 53 degrees.
 * As y grows downwards, angles run clockwise, and a shadow straight below lies at 90. The two
 * opacities are multiplied, so 0.5 and 0.4 give 0.2. If the colour can't be resolved, the list of
 * effects stays empty.
 */
function shadowEffect(...[shadow, opacity, { colorRoles }, { emu }]: ShadowArguments): XmlElement {
  const { x, y } = shadow.offset;
  const color = resolvedColor(shadow.color, colorRoles);
  return element(
    'a:effectLst',
    {},
    color &&
      element(
        'a:outerShdw',
        {
          blurRad: emu(2 * shadowBlur(shadow).deviation),
          dist: emu(Math.hypot(x, y)),
          dir: angleUnits((Math.atan2(y, x) * 180) / Math.PI),
          algn: 'ctr',
          rotWithShape: true,
        },
        colorElement(color, opacity * shadow.opacity),
      ),
  );
}

// Playing

const MEDIA: ReadonlySet<string> = new Set(['p14:media']);

/**
 * Whatever stood in `p14:media` is replaced, not added to. The order matters, as the format wants
 * the trim before the fade. Without either, the shape comes back as it was.
 */
function withPlayback(shape: XmlElement, playback: MediaPlayback | undefined): XmlElement {
  const { trim, fade } = playback ?? {};
  if (!trim && !fade) return shape;
  return changeEvery(shape, MEDIA, (media) => ({
    ...media,
    children: [
      ...(trim ? [element('p14:trim', { st: trim.start, end: trim.end })] : []),
      ...(fade ? [element('p14:fade', { in: fade.in, out: fade.out })] : []),
    ],
  }));
}
