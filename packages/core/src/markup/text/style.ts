/** A text style as declarations: what the letters look like, and the variables that the rules for blocks read. */
import { colorCss } from '../../base/colors/color-css.ts';
import { wholeCount } from '../../base/numbers/rounding.ts';
import { hasSchemeLinks } from '../../objects/paint/run-style.ts';
import type { PaintedTextStyle } from '../../scene/node-types.ts';
import { fontCss } from '../fonts.ts';
import { LETTERS_COLOR_PROPERTY } from '../vocabulary.ts';
import { joinedDeclarations, px, svgNumber, textTransform, type Declarations } from '../write.ts';

/** What stands before the items of a list. */
const BULLET_MARKS = { disc: "'•'", circle: "'◦'", square: "'▪'" } as const;

/** Also for shapes and tables: their words look the same. */
export function letterDeclarations(style: PaintedTextStyle): Declarations {
  const { fill } = style;
  const outline = letterOutline(style);
  const font = fontCss(style.fontFamily);
  return {
    'font-family': font,
    'font-style': style.fontStyle,
    'font-size': px(style.fontSize),
    'font-weight': style.fontWeight,
    '--vq-text-font': font,
    '--vq-text-weight': style.fontWeight,
    color: colorCss(style.color),
    '--vq-link-color': fill || hasSchemeLinks(style.color) ? undefined : colorCss(style.color),
    'text-align': style.align,
    'line-height': style.lineHeight,
    'letter-spacing': `${svgNumber(style.tracking)}em`,
    'font-variant-numeric': style.numberSpacing && 'tabular-nums',
    'font-kerning': style.kerning,
    'text-transform': textTransform(style.case),
    '-webkit-text-stroke-width': outline?.width,
    '-webkit-text-stroke-color': outline && (fill ? OUTLINE_MARK : outline.color),
    'paint-order': outline?.order,
    ...(fill && { '-webkit-text-fill-color': '#000', [LETTERS_COLOR_PROPERTY]: '#000' }),
  };
}

/**
 * The parts of a letter overlap in most fonts, and a line around each of them would run through it. So the line lies
 * below the letters, and what shows is its outer half.
 */
export function letterOutline({ textStroke }: PaintedTextStyle) {
  return textStroke && { color: colorCss(textStroke.color), width: px(2 * textStroke.weight), order: 'stroke' };
}

export function textStyleDeclarations(style: PaintedTextStyle): Declarations {
  const bullets = style.bulletStyles.map((bullet) => BULLET_MARKS[bullet as keyof typeof BULLET_MARKS]);
  return joinedDeclarations(
    letterDeclarations(style),
    {
      '--vq-padding-top': px(style.paddingTop),
      '--vq-padding-bottom': px(style.paddingBottom),
      '--vq-paragraph-spacing': px(style.paragraphSpacing),
      '--vq-list-indent': px(style.listIndent),
      '--vq-quote-rule': px(wholeCount(style.quoteRule)),
      '--vq-quote-gap': px(style.quoteGap),
      '--vq-rule': px(wholeCount(style.ruleWeight)),
    },
    Object.fromEntries(bullets.map((mark, level) => [`--vq-bullet-${level}`, mark])),
    { '--vq-bullet-last': bullets.at(-1) },
    style.columnCount > 1 && {
      '--vq-column-count': String(style.columnCount),
      '--vq-column-gutter': px(style.columnGutter),
    },
  );
}

/** Whether every line begins at the side where reading begins. */
export function linesAlignToStart({ align, direction = 'ltr' }: PaintedTextStyle): boolean {
  return align === 'justify' || align === (direction === 'rtl' ? 'right' : 'left');
}

/** What outlines of such letters are drawn in. */
const OUTLINE_MARK = '#f00';
