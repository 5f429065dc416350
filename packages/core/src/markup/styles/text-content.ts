/**
 * Words: blocks, headings, lists, quotes, and what marks look like. The text's own element sets the variables that
 * these rules read, so one rule serves every text style.
 */
import {
  BOLD_BLOCK_WEIGHTS,
  SCENE_BASELINE_SIZE_SCALE,
  SCENE_CODE_SIZE_SCALE,
  SCENE_HEADING_SIZE_SCALES,
} from '../../objects/paint/type-sizes.ts';
import { MARK_NAMES, type MarkName } from '../../themes/records.ts';
import { sceneFontFamily } from '../fonts.ts';
import {
  ALIGNED_LIST_CLASS,
  DECORATION_PROPERTY,
  LEFT_TO_RIGHT_CLASS,
  LIST_DIGITS_ATTRIBUTE,
  MOST_LIST_DIGITS,
  READABLE_LETTERS_CLASS,
  TEXT_CHART_NAME_ATTRIBUTE,
  TEXT_EDITING_SURFACE_CLASS,
  WORD_SLANT_CLASS,
} from '../vocabulary.ts';
import { cssString, svgNumber } from '../write.ts';
import { rules } from './selectors.ts';

const WORDS = '.vq-scene-text-content';
const DECORATION = `var(${DECORATION_PROPERTY},currentColor)`;

/** The weight of headings and header cells, from the weight of the words around them. */
export const BOLD_BLOCK_WEIGHT_CSS = `clamp(${BOLD_BLOCK_WEIGHTS.least},calc(var(--vq-text-weight,400) + ${BOLD_BLOCK_WEIGHTS.beyond}),${BOLD_BLOCK_WEIGHTS.most})`;

/** Code keeps the look of its mark, wherever it stands. */
export const CODE_FONT_CSS = `font-family:var(--vq-code-font,var(--font-mono));font-size:${SCENE_CODE_SIZE_SCALE}em`;

// Pieces of a moving text may wrap what an item holds.
const ITEM = ':is(li,li>.vq-piece-paint)';
const ALIGNED = `:is(.${ALIGNED_LIST_CLASS},.${ALIGNED_LIST_CLASS}>.${TEXT_EDITING_SURFACE_CLASS})`;
/** Where lines don't begin at one side, a bullet stands in the line of its words. */
const IN_LINE = `.${ALIGNED_LIST_CLASS} ${ITEM}>p:first-child`;
const HANGING = `${WORDS} li:not(.${ALIGNED_LIST_CLASS} li:has(>p:first-child,>.vq-piece-paint>p:first-child))`;

const MARK_ELEMENTS: Readonly<Record<MarkName, string>> = {
  bold: 'strong',
  italic: 'em',
  highlight: 'mark',
  strikethrough: 's',
  code: 'code',
  link: '.vq-inline-link',
};

const MARK_COLORS: Partial<Record<MarkName, string>> = {
  highlight: 'var(--color-accent)',
  link: 'var(--color-link,var(--color-text))',
};

/** What a text style sets for a mark; without it the mark changes nothing that isn't said elsewhere. */
function markRule(mark: MarkName): string {
  const set = (property: string, part: string, otherwise = 'inherit') =>
    `${property}:var(--vq-${mark}-${part},${otherwise})`;
  const declarations = [
    ...(mark === 'code' ? [] : [set('font-family', 'font')]),
    set('font-weight', 'weight', mark === 'bold' ? BOLD_BLOCK_WEIGHT_CSS : 'inherit'),
    set('color', 'color', MARK_COLORS[mark] ?? 'inherit'),
    set('letter-spacing', 'tracking'),
    set('text-transform', 'case'),
  ];
  return `.vq-scene-slide ${MARK_ELEMENTS[mark]},.vq-scene-slide .vq-path-${mark}{${declarations.join(';')}}`;
}

const headings = SCENE_HEADING_SIZE_SCALES.map((scale, index) => `${WORDS} h${index + 1}{font-size:${scale}em}`);

/**
 * The height that a marker needs to stand on the line of a heading: that of the line, in lines of what the marker hangs
 * on, and half of what the heading's capitals rise above its own, on either side.
 */
export function markerLineHeight(scale: number, lines = scale): string {
  return `calc(${svgNumber(lines)}lh + ${svgNumber(scale - 1)}cap)`;
}

const besideHeadings = SCENE_HEADING_SIZE_SCALES.map(
  (scale, index) => `${WORDS} li:has(>h${index + 1}:first-child)::before{line-height:${markerLineHeight(scale)}}`,
);

/** Numbers push all items of their text's lists in as far as the longest needs, so that the items stay in line. */
const roomForNumbers = Array.from({ length: MOST_LIST_DIGITS - 1 }, (_, index) => index + 2)
  .map((digits) => {
    const room = `max(var(--vq-list-indent),${digits + 1}ch)`;
    return `${WORDS} ol[${LIST_DIGITS_ATTRIBUTE}="${digits}"]{--vq-list-room:${room}}`;
  })
  .join('\n');

export const TEXT_CONTENT_STYLES = rules(`
${WORDS}{width:100%;height:100%;display:flex;flex-direction:column;white-space:pre-wrap;padding:calc(var(--vq-padding-top) + var(--vq-text-inset,0px)) var(--vq-text-inset,0px) calc(var(--vq-padding-bottom) + var(--vq-text-inset,0px))}
.vq-scene-columns{display:block;height:max(100%,var(--vq-column-height,0px));column-count:var(--vq-column-count);column-gap:var(--vq-column-gutter);column-fill:auto}
${WORDS}.vq-scene-one-line{white-space:pre}
${WORDS}>*{flex-shrink:0;margin-top:0;margin-bottom:var(--vq-paragraph-spacing)}
${WORDS}>:last-child{margin-bottom:0}
${headings.join('\n')}
${WORDS} :is(h1,h2,h3,h4,h5,h6){font-weight:${BOLD_BLOCK_WEIGHT_CSS}}
${WORDS} :is(ul,ol){--vq-list-room:var(--vq-list-indent);padding-inline-start:var(--vq-list-room)}
${WORDS} ol{--vq-list-room:max(var(--vq-list-indent),2ch)}
${roomForNumbers}
${WORDS}{--vq-bullet-font:${cssString(sceneFontFamily('Inter'))}}
${ITEM}>:is(ul,ol){margin-top:0;margin-bottom:0}
${WORDS} ${ITEM}>:not(ul,ol,.vq-piece-paint){margin-top:var(--vq-paragraph-spacing);margin-bottom:0}
${WORDS} li ${ITEM}>:not(ul,ol,.vq-piece-paint){margin-top:calc(var(--vq-paragraph-spacing) / 2)}
${WORDS} :is(ul,ol):not(li *)>li:first-child>:is(:first-child:not(.vq-piece-paint),.vq-piece-paint>:first-child){margin-top:0}
${WORDS} li{position:relative;list-style:none}
${HANGING}::before{position:absolute;inset-inline-end:100%;width:var(--vq-list-room);white-space:pre;text-align:start;text-indent:0;margin-top:inherit}
${WORDS} ul>li{--vq-list-mark:var(--vq-list-bullet)}
${WORDS} ol>li{--vq-list-mark:var(--vq-list-number)}
${HANGING}::before,${IN_LINE}::before{content:var(--vq-list-mark);opacity:var(--vq-marker-opacity,1)}
${WORDS} ul>li::before,${WORDS} ul>${ITEM}>p:first-child::before{font-family:var(--vq-bullet-font)}
${besideHeadings.join('\n')}
${IN_LINE}::before{margin-inline-end:.5em}
${ALIGNED} li:not(:has(>p:first-child,>.vq-piece-paint>p:first-child)){margin-inline-start:var(--vq-list-indent)}
${ALIGNED}>:is(ul,ol){padding-inline-start:0}
${WORDS} blockquote{margin-inline-start:0;padding-inline-start:var(--vq-quote-gap);border-inline-start:var(--vq-quote-rule) solid color-mix(in srgb,${DECORATION} 50%,transparent)}
${WORDS} blockquote>*{margin-top:0;margin-bottom:var(--vq-paragraph-spacing)}
${WORDS} blockquote>:last-child{margin-bottom:0}
${WORDS} hr{width:100%;border:0;border-top:var(--vq-rule) solid ${DECORATION};color:inherit}
${WORDS} *{text-decoration-color:${DECORATION}}
.vq-scene-slide mark{background:none}
.vq-scene-slide em{font-style:italic}
.vq-scene-slide code{${CODE_FONT_CSS}}
.vq-scene-slide code{direction:ltr;unicode-bidi:isolate}
.${LEFT_TO_RIGHT_CLASS}{unicode-bidi:plaintext}
.${LEFT_TO_RIGHT_CLASS}>*,.${ALIGNED_LIST_CLASS} .${LEFT_TO_RIGHT_CLASS}::before{direction:ltr}
.vq-scene-slide :is(sup,sub){font-size:${SCENE_BASELINE_SIZE_SCALE}em;line-height:0}
${MARK_NAMES.map(markRule).join('\n')}
.${READABLE_LETTERS_CLASS}{display:none}
@media print{.${READABLE_LETTERS_CLASS}{${DECORATION_PROPERTY}:transparent;display:block;position:absolute;inset:0;-webkit-text-fill-color:rgb(0 0 0/.004);-webkit-text-stroke-width:0}}
.vq-text-weight{font-weight:var(--vq-word-weight)}
.${WORD_SLANT_CLASS}{font-style:normal}
[${TEXT_CHART_NAME_ATTRIBUTE}^="legend"] ${WORDS}>*{overflow-x:clip;text-overflow:ellipsis;white-space:pre}
${WORDS} pre{font-family:inherit;white-space:inherit;direction:ltr}
${WORDS}:not(.${ALIGNED_LIST_CLASS}) pre{text-align:left}
`);
