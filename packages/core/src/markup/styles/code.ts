/** Code in slides: line numbers, and the colours of tokens, which come from the slide's scheme. */
import { SCENE_CODE_SIZE_SCALE } from '../../objects/paint/type-sizes.ts';
import { rules } from './selectors.ts';

/** In characters: the least width of a line's number, and what lies between it and the code. */
export const CODE_LINE_GUTTER = { width: 2, gap: 2 } as const;

/** A tab stands for as many characters. Browsers would measure it by the font around the code. */
export const CODE_TAB_SIZE = 4;
/** Of a character, in ems of the code: that of nearly all fonts for code. */
const CHARACTER_WIDTH = 0.6;

/** How much accent there is in a colour between accent and text. */
export const CODE_ACCENT_MIX = 0.6;

export interface CodeTokenStyle {
  readonly color?: 'muted' | 'accent' | 'mixed';
  readonly weight?: number;
  readonly italic?: true;
  readonly strike?: true;
}

const TOKENS: readonly { readonly classes: readonly string[]; readonly style: CodeTokenStyle }[] = [
  { classes: ['comment', 'quote'], style: { color: 'muted', italic: true } },
  { classes: ['meta', 'doctag', 'punctuation'], style: { color: 'muted' } },
  { classes: ['deletion'], style: { color: 'muted', strike: true } },
  { classes: ['keyword', 'selector-tag', 'section', 'name'], style: { color: 'accent', weight: 600 } },
  { classes: ['built_in', 'type', 'literal', 'number', 'symbol', 'bullet', 'link'], style: { color: 'accent' } },
  {
    classes: ['string', 'regexp', 'char', 'addition', 'attr', 'attribute', 'selector-attr', 'selector-class'],
    style: { color: 'mixed' },
  },
  { classes: ['title', 'strong'], style: { weight: 600 } },
  { classes: ['emphasis'], style: { italic: true } },
];

const COLORS = {
  muted: 'var(--color-muted)',
  accent: 'var(--color-accent)',
  mixed: `color-mix(in srgb,var(--color-accent) ${Math.round(CODE_ACCENT_MIX * 100)}%,var(--color-text))`,
} as const;

/** What a token of these highlight classes looks like, for those who write code outside of markup. */
export function codeTokenStyle(classNames: readonly string[]): CodeTokenStyle {
  const names = new Set(classNames.map((name) => name.replace(/^hljs-/, '')));
  const styles = TOKENS.filter(({ classes }) => classes.some((name) => names.has(name))).map(({ style }) => style);
  return Object.assign({}, ...styles) as CodeTokenStyle;
}

/** The same looks as rules. */
function codeHighlightRules(): string {
  return TOKENS.map(({ classes, style }) => {
    const declarations = [
      style.color && `color:${COLORS[style.color]}`,
      style.weight && `font-weight:${style.weight}`,
      style.italic && 'font-style:italic',
      style.strike && 'text-decoration-line:line-through',
    ];
    return `${classes.map((name) => `.hljs-${name}`).join(',')}{${declarations.filter(Boolean).join(';')}}`;
  }).join('\n');
}

export const CODE_STYLES = rules(`
.vq-scene-text-content pre[data-vq-line-numbers]>code{counter-reset:vq-code-line}
.vq-scene-text-content pre{tab-size:${CODE_TAB_SIZE * CHARACTER_WIDTH * SCENE_CODE_SIZE_SCALE}em}
.vq-code-line::before{counter-increment:vq-code-line;content:counter(vq-code-line)}
.vq-code-line::before,.vq-code-line-number{display:inline-block;min-width:${CODE_LINE_GUTTER.width}ch;margin-right:${CODE_LINE_GUTTER.gap}ch;text-align:right;color:var(--color-muted);user-select:none}
.vq-scene-slide pre [class^="hljs-"]{unicode-bidi:isolate}
${codeHighlightRules()}
`);
