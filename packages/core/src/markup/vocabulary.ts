/**
 * Everything that slide markup may consist of: elements, their attributes, style properties, kinds of ids, the names
 * that pages look for, and how large numbers get.
 *
 * The writers can't use a word that isn't here: the compiler refuses it. The page that takes the markup in removes
 * whatever isn't here, from the same tables. So a new word is added in this file and nowhere else.
 */
import { MAX_LAYOUT_LENGTH, MAX_PRESENTATION_ANIMATION_ROTATION } from '../base/limits.ts';

// Elements

/** What any element may carry, besides its `data-vq-…` attributes. */
export const COMMON_ATTRIBUTES = ['id', 'class', 'style', 'aria-hidden'] as const;

export const HTML_ELEMENTS = {
  section: ['lang', 'aria-owns'],
  div: ['inert', 'role', 'aria-label'],
  span: ['inert', 'role', 'aria-label'],
  a: ['href', 'title', 'target', 'rel', 'aria-label'],
  img: ['src', 'alt', 'crossorigin'],
  canvas: ['aria-label'],
  p: [],
  h1: [],
  h2: [],
  h3: [],
  h4: [],
  h5: [],
  h6: [],
  blockquote: [],
  ul: ['role'],
  ol: ['role', 'start'],
  li: [],
  pre: [],
  code: [],
  hr: [],
  br: [],
  strong: [],
  em: [],
  mark: [],
  s: [],
  sup: [],
  sub: [],
  table: ['aria-label'],
  colgroup: [],
  col: [],
  tbody: [],
  tr: [],
  th: ['scope'],
  td: [],
} as const;

const PAINT = [
  'fill',
  'fill-opacity',
  'fill-rule',
  'stroke',
  'stroke-width',
  'stroke-linecap',
  'stroke-linejoin',
  'stroke-miterlimit',
  'stroke-dasharray',
  'stroke-dashoffset',
  'stroke-opacity',
  'opacity',
  'transform',
  'clip-path',
  'clip-rule',
  'filter',
] as const;
const GRADIENT = ['gradientUnits', 'gradientTransform', 'spreadMethod'] as const;
const PRIMITIVE = ['x', 'y', 'width', 'height', 'in', 'result'] as const;

export const SVG_ELEMENTS = {
  svg: ['xmlns', 'x', 'y', 'viewBox', 'width', 'height', 'preserveAspectRatio', 'color', ...PAINT],
  defs: [],
  g: PAINT,
  path: ['d', 'pathLength', ...PAINT],
  rect: ['x', 'y', 'width', 'height', 'rx', 'ry', ...PAINT],
  circle: ['cx', 'cy', 'r', ...PAINT],
  ellipse: ['cx', 'cy', 'rx', 'ry', ...PAINT],
  line: ['x1', 'y1', 'x2', 'y2', ...PAINT],
  polyline: ['points', ...PAINT],
  polygon: ['points', ...PAINT],
  text: ['x', 'y', 'text-anchor', ...PAINT],
  textPath: ['href', 'startOffset'],
  tspan: ['dx', 'dy', 'rotate'],
  clipPath: ['clipPathUnits'],
  linearGradient: ['x1', 'y1', 'x2', 'y2', ...GRADIENT],
  radialGradient: ['cx', 'cy', 'r', 'fx', 'fy', ...GRADIENT],
  stop: ['offset', 'stop-color', 'stop-opacity'],
  filter: ['x', 'y', 'width', 'height', 'filterUnits', 'primitiveUnits', 'color-interpolation-filters'],
  feBlend: ['in2', 'mode', ...PRIMITIVE],
  feColorMatrix: ['type', 'values', ...PRIMITIVE],
  feComponentTransfer: PRIMITIVE,
  feFuncR: ['type', 'slope', 'intercept', 'tableValues'],
  feFuncG: ['type', 'slope', 'intercept', 'tableValues'],
  feFuncB: ['type', 'slope', 'intercept', 'tableValues'],
  feFuncA: ['type', 'slope', 'intercept', 'tableValues'],
  feComposite: ['in2', 'operator', 'k1', 'k2', 'k3', 'k4', ...PRIMITIVE],
  feFlood: ['flood-color', 'flood-opacity', ...PRIMITIVE],
  feGaussianBlur: ['stdDeviation', ...PRIMITIVE],
  feImage: ['href', 'preserveAspectRatio', ...PRIMITIVE],
  feMerge: PRIMITIVE,
  feMergeNode: ['in'],
  feMorphology: ['operator', 'radius', ...PRIMITIVE],
  feOffset: ['dx', 'dy', ...PRIMITIVE],
} as const;

const SCENE_ELEMENTS = { ...HTML_ELEMENTS, ...SVG_ELEMENTS } as const;
export type SceneTag = keyof typeof SCENE_ELEMENTS;
export type SceneAttribute<Tag extends SceneTag> =
  | (typeof COMMON_ATTRIBUTES)[number]
  | (typeof SCENE_ELEMENTS)[Tag][number]
  | `data-vq-${string}`;

// Style

export const STYLE_PROPERTIES = [
  'align-items',
  'anchor-name',
  'background',
  'background-color',
  'background-image',
  'border-bottom-color',
  'border-color',
  'border-left-color',
  'border-radius',
  'border-right-color',
  'border-style',
  'border-top-color',
  'border-width',
  'box-shadow',
  'clip-path',
  'color',
  'direction',
  'display',
  'fill',
  'fill-opacity',
  'filter',
  'flood-color',
  'font-family',
  'font-kerning',
  'font-size',
  'font-style',
  'font-variant-ligatures',
  'font-variant-numeric',
  'font-weight',
  'height',
  'inset',
  'isolation',
  'justify-content',
  'left',
  'letter-spacing',
  'line-height',
  'mask-image',
  'mask-position',
  'mask-repeat',
  'mask-size',
  'max-width',
  'min-height',
  'mix-blend-mode',
  'object-fit',
  'opacity',
  'overflow',
  'paint-order',
  'pointer-events',
  'position',
  'position-anchor',
  'stroke',
  'stroke-width',
  'text-align',
  'text-shadow',
  'text-transform',
  'top',
  'transform',
  'transform-origin',
  'translate',
  'visibility',
  'white-space',
  'will-change',
  'width',
  'word-spacing',
  '-webkit-text-fill-color',
  '-webkit-text-stroke-color',
  '-webkit-text-stroke-width',
] as const;
export type StyleProperty =
  | (typeof STYLE_PROPERTIES)[number]
  | `--vq-${string}`
  | `--color-${string}`
  | `--font-${string}`;

// Names that other code looks for

/** Where an object stands, once more as numbers. */
export const FRAME_ATTRIBUTE = 'data-vq-frame';
export const ROTATION_ATTRIBUTE = 'data-vq-rotation';
export const SCALE_ATTRIBUTE = 'data-vq-scale';

export const SCENE_3D_CLASS = 'vq-scene-3d';
/** The 3D canvas carries its frame here, as JSON. */
export const SCENE_3D_FRAME_ATTRIBUTE = 'data-vq-scene-3d';

export const LAYER_ATTRIBUTE = 'data-vq-layer';
export const WORDS_LAYER = 'words';
export const SHADOW_COPY = 'cast';

/** Words that only readers of a PDF find. */
export const READABLE_LETTERS_CLASS = 'vq-readable-letters';

/** What a page paints once and keeps. */
export const RASTER_LAYER_CLASS = 'vq-raster-layer';

/** Texts whose size the editor measures. */
export const TEXT_FITS_WIDTH_ATTRIBUTE = 'data-vq-fits-width';
export const TEXT_FITS_HEIGHT_ATTRIBUTE = 'data-vq-fits-height';
export const TEXT_CHART_NAME_ATTRIBUTE = 'data-vq-chart-name';

export const SOURCE_ATTRIBUTE = 'data-vq-source';
export const LIST_DIGITS_ATTRIBUTE = 'data-vq-list-digits';
/** Markdown reads first numbers of up to nine digits, and a list can count on from there. */
export const MOST_LIST_DIGITS = 10;

/** A block with pieces that are drawn apart. */
export const TEXT_PIECE_BLOCK_CLASS = 'vq-piece-block';
/** A moving piece in its line. */
export const TEXT_PIECE_CLASS = 'vq-piece';
/** What keeps a piece's place in the line while the piece is drawn apart. */
export const TEXT_PIECE_LINE_CLASS = 'vq-piece-line';
export const TEXT_PIECE_COPY_CLASS = 'vq-piece-copy';
export const TEXT_PIECE_UNSEEN_CLASS = 'vq-piece-unseen';

/** The wrappers of a wipe that slides, from the outside in. */
export const WIPE_REGION_CLASS = 'vq-wipe-region';
export const WIPE_HOLD_CLASS = 'vq-wipe-hold';
export const WIPE_PAINT_CLASS = 'vq-wipe-paint';
export const POINTER_TARGET_CLASS = 'vq-pointer-target';
export const UNSEEN_LAYER_CLASS = 'vq-unseen-layer';

/** A group that is seen in perspective. */
export const TILTED_CLASS = 'vq-tilted';

export const TABLE_LINES_CLASS = 'vq-table-lines';
export const IMAGE_LAYERS_CLASS = 'vq-image-layers';
export const ALIGNED_LIST_CLASS = 'vq-aligned-list';
/** A paragraph that is read from left to right, in a text whose lines begin on the right. */
export const LEFT_TO_RIGHT_CLASS = 'vq-left-to-right';
export const CHART_PRESS_CLASS = 'vq-chart-press';
export const TEXT_EDITING_SURFACE_CLASS = 'vq-text-editing-surface';
export const WORD_SLANT_CLASS = 'vq-text-upright';
/** The same for words on a path. */
export const PATH_SLANT_CLASS = 'vq-path-upright';
/** A text whose words run along a path. */
export const PATH_TEXT_CLASS = 'vq-path-text';
/** On a line whose pieces move: the key under which pages tell where its letters lie. */
export const LAID_LINE_ATTRIBUTE = 'data-vq-laid-line';
/** Its words in a straight line, for readers of a PDF. */
export const PATH_COPY_CLASS = 'vq-path-copy';

/** Ends the class list of a text that the 3D layer draws: readers cut it off there. */
export const TEXT_MODEL_CLASS = 'vq-text-model';
/** The words of a linked text whose letters have left their place: nobody presses them there. */
export const LETTERS_AWAY_CLASS = 'letters-away';
/** What the 3D layer lays over texts. */
export const MODEL_FRAME_ATTRIBUTE = 'data-vq-model-frame';
export const PLACED_ATTRIBUTE = 'data-vq-placed';
export const PLACED_PROPERTY = '--vq-placed';
export const LAID_ATTRIBUTE = 'data-vq-laid';
export const LAID_PATH_ATTRIBUTE = 'data-vq-laid-path';
export const LAID_PROPERTIES = {
  transform: '--vq-laid-transform',
  width: '--vq-laid-width',
  height: '--vq-laid-height',
} as const;
export const MODEL_FILTER_PROPERTY = '--vq-model-filter';

export const UNPLAYABLE_ATTRIBUTE = 'data-vq-unplayable';

/** The colour of underlines, quote rules and the like, where letters have none of their own. */
export const DECORATION_PROPERTY = '--vq-decoration';
/** The colour that letters show under a filter that paints them. */
export const LETTERS_COLOR_PROPERTY = '--vq-letters-color';

/** What an outline drawn as a path tells the editor: it was a CSS border otherwise. */
export const STROKE_PROPERTIES = {
  weight: '--vq-stroke-weight',
  style: '--vq-stroke-style',
  radius: '--vq-stroke-radius',
} as const;

/** The parts of an SVG diagram: what takes the slide's colours, and what keeps its author's. */
export const DIAGRAM_LAYERS = ['themed', 'author'] as const;
/** Lets an address that ends with the name of a layer show that one alone. */
export const DIAGRAM_LAYER_STYLE = 'svg:has(>g:target)>g:not(:target){display:none}';

// Parts

const OPENING = /^(?:group|wipe|carried):/;

/** Whether the parts that follow stand in the one with this key, until a part closes it. */
export function opensParts(key: string): boolean {
  return OPENING.test(key);
}

// Ids

const RENDERED_ID_KINDS = ['filter', 'gradient', 'clip', 'text-path', 'reading'] as const;
export type RenderedIdKind = (typeof RENDERED_ID_KINDS)[number];

export const SLIDE_LINK_ID_PREFIX = 'slide-';

/** The id of a slide's section, where links to the slide lead. */
export function slideLinkId(slideId: string): string {
  return `${SLIDE_LINK_ID_PREFIX}${slideId}`;
}

/**
 * An id that no other element of the document has, for what the seed names. Seeds hold the slide, so that sections
 * can stand in one document.
 */
export function renderedName(kind: RenderedIdKind, seed: string): string {
  return `vq-${kind}-${textHash(seed)}`;
}

const RENDERED_ID = new RegExp(`^vq-(${RENDERED_ID_KINDS.join('|')})-[0-9a-z]+(?:-[0-9a-z]+)*$`);

/** The kind of an id that `renderedName` made, with whatever was added after a hyphen. */
export function renderedIdKind(id: string): RenderedIdKind | undefined {
  return RENDERED_ID.exec(id)?.[1] as RenderedIdKind | undefined;
}

/** The id that a reference such as `#vq-text-path-1x` leads to, when it is of that kind. */
export function renderedReference(href: string, kind: RenderedIdKind): string | undefined {
  const id = href.slice(1);
  return href.startsWith('#') && renderedIdKind(id) === kind ? id : undefined;
}

/** 53 bits of the text, in base 36: short, and the same on every machine. */
function textHash(text: string): string {
  let [a, b] = [0xdeadbeef, 0x41c6ce57];
  for (let index = 0; index < text.length; index += 1) {
    const unit = text.charCodeAt(index);
    a = Math.imul(a ^ unit, 2654435761);
    b = Math.imul(b ^ unit, 1597334677);
  }
  a = Math.imul(a ^ (a >>> 16), 2246822507) ^ Math.imul(b ^ (b >>> 13), 3266489909);
  b = Math.imul(b ^ (b >>> 16), 2246822507) ^ Math.imul(a ^ (a >>> 13), 3266489909);
  return (4294967296 * (2097151 & b) + (a >>> 0)).toString(36);
}

// Addresses

/** That of a picture that is part of the markup. As a picture, SVG runs nothing and loads nothing. */
export const EMBEDDED_PICTURE = /^data:image\/(?:(?:gif|png);base64,[a-z\d+/]+={0,2}|svg\+xml,[\w%.!~*'()-]+)$/i;

// Numbers

/** The largest amounts that the markup holds, either way. */
export const MARKUP_BOUNDS = {
  /** Pixels. */
  coordinate: MAX_LAYOUT_LENGTH,
  /** Degrees. */
  rotation: MAX_PRESENTATION_ANIMATION_ROTATION,
  scale: MAX_LAYOUT_LENGTH,
  perspective: MAX_LAYOUT_LENGTH,
  blur: MAX_LAYOUT_LENGTH,
  em: MAX_LAYOUT_LENGTH,
} as const;
