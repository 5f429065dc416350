/**
 * Texts whose letters the 3D layer draws. Their words lie over the letters, unseen: they are selected, followed and
 * read there. The layer's page says where each of them stands.
 */
import {
  DECORATION_PROPERTY,
  LAID_ATTRIBUTE,
  LAID_PATH_ATTRIBUTE,
  LAID_PROPERTIES,
  LAYER_ATTRIBUTE,
  LETTERS_AWAY_CLASS,
  MODEL_FILTER_PROPERTY,
  MODEL_FRAME_ATTRIBUTE,
  PLACED_ATTRIBUTE,
  PLACED_PROPERTY,
  TEXT_MODEL_CLASS,
  WORDS_LAYER,
} from '../vocabulary.ts';
import { rules } from './selectors.ts';

/**
 * Fills one stylesheet with selectors built from the shared class and attribute names. Glyphs turn
 * transparent while their boxes stay laid out, fills and the words layer drop out altogether, and
 * places, sizes and transforms come from custom properties read off the elements. The `!important`
 * flags let these rules win over ordinary inline styles.
 */
const MODEL = `.${TEXT_MODEL_CLASS}`;
const WORDS = `${MODEL} .vq-scene-text-content`;
const FRAME = `[${MODEL_FRAME_ATTRIBUTE}]`;
const PLACED = `[${PLACED_ATTRIBUTE}]`;
/**
 * Matches strokes only beneath an element that carries the laid attribute, so others keep their
 * usual box.
 */
const STROKE = `[${LAID_ATTRIBUTE}] .vq-object-stroke`;
const { transform, width, height } = LAID_PROPERTIES;

/** Letters that keep their place without being painted. */
export const UNSEEN_LETTERS = ['color', '-webkit-text-fill-color', '-webkit-text-stroke-color', DECORATION_PROPERTY]
  .map((property) => `${property}:transparent!important`)
  .join(';');

/**
 * Transparent paint is used for letters because `visibility:hidden` or `display:none` would also
 * end selecting and clicking them. SVG text needs a rule of its own, as fill and stroke paint it.
 */
export const TEXT_MODEL_STYLES = rules(`
${WORDS},${WORDS} *,${WORDS} *::before{${UNSEEN_LETTERS}}
${MODEL} svg :is(text,textPath,tspan){fill:transparent!important;stroke:transparent!important}
${MODEL} :is([${LAYER_ATTRIBUTE}="${WORDS_LAYER}"],.vq-object-fill){display:none}
${MODEL}{mix-blend-mode:normal!important;filter:var(${MODEL_FILTER_PROPERTY},none)!important}
.vq-scene-wipe:is(:has(${MODEL}),:has(>${FRAME})){mix-blend-mode:normal!important}
${MODEL} .${LETTERS_AWAY_CLASS},${MODEL} .${LETTERS_AWAY_CLASS} *{pointer-events:none!important}
${FRAME}{position:absolute;left:0;top:0;transform-origin:center center;pointer-events:none}
${MODEL}-baseline{display:inline-block;width:0;height:0}
${PLACED}{transform:var(${PLACED_PROPERTY})!important}
:is(.vq-scene-object,${FRAME})${PLACED}{transform-origin:0 0!important}
${STROKE}{inset:0 auto auto 0!important;width:var(${width})!important;height:var(${height})!important;transform:var(${transform})!important;transform-origin:0 0!important}
${STROKE} path:not([${LAID_PATH_ATTRIBUTE}]){visibility:hidden!important}
`);
