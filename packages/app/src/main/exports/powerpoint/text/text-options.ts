/** The look of words and the room that they stand in, as PowerPoint's properties. */
import { resolvedColor } from '@velmora/core/base/colors/colors';
import { COLOR_EPSILON } from '@velmora/core/base/colors/color-math';
import type { ColorText, Frame } from '@velmora/core/objects/records/property-values';
import type { ColorRoles, MarkStyles, PaintedTextStyle } from '@velmora/core/scene/node-types';
import type { ShownFieldValues } from '@velmora/core/words/fields/field-table';
import { colorElement, seenColor, solidFill } from '../colors.ts';
import { inkFill } from '../gradients.ts';
import { element, type XmlElement } from '../package/elements.ts';
import { HIGHEST_LINE, LARGEST_TYPE, type SlideUnits } from '../units.ts';
import type { Typefaces } from './typefaces.ts';

/** What the words of one object share. */
export interface TextContext {
  readonly style: PaintedTextStyle;
  readonly marks: MarkStyles;
  readonly fields: ShownFieldValues | undefined;
  readonly roles: ColorRoles;
  readonly locale: string;
  readonly opacity: number;
  readonly units: SlideUnits;
  readonly typefaces: Typefaces;
  /** The words stand on the master and tell the slide's own number, which PowerPoint keeps up to date. */
  readonly tellsSlideNumber: boolean;
  /** What a run holds that leads there; nothing for links that lead nowhere in the file. */
  readonly linkElement: (href: string) => XmlElement | undefined;
  readonly warn: (sentence: string) => void;
}

export interface RunLook {
  /** A role of the theme, or a family. */
  readonly font: string;
  readonly size: number;
  readonly weight: number;
  readonly italic: boolean;
  readonly color: ColorText;
  /** In ems. */
  readonly tracking: number;
  readonly strike?: boolean;
  readonly baseline?: 'superscript' | 'subscript' | undefined;
  readonly link?: string | undefined;
}

/** How words look that no mark changes. */
export function plainLook(style: PaintedTextStyle): RunLook {
  const { fontFamily, fontSize, fontWeight, fontStyle, tracking, color } = style;
  const italic = fontStyle === 'italic';
  return { font: fontFamily, size: fontSize, weight: fontWeight, italic, color, tracking };
}

/** In thousandths of a percent of the line. PowerPoint makes such letters smaller by itself. */
const BASELINES = { superscript: 30_000, subscript: -25_000 } as const;

const EAST_ASIAN = /[\p{Script=Han}\p{Script=Hiragana}\p{Script=Katakana}\p{Script=Hangul}\p{Script=Bopomofo}]/u;

/** The format's number for fonts like those of typewriters. */
const FIXED_PITCH = 49;

/**
 * Of a run, or of the end of a paragraph, which is as high as its words would be.
 *
 * @param words decide about typefaces for other scripts
 */
export function runProperties(
  name: 'a:rPr' | 'a:endParaRPr',
  look: RunLook,
  { style, roles, locale, opacity, units, typefaces, linkElement }: TextContext,
  words = '',
): XmlElement {
  const { font, size, weight, italic, color, tracking, strike, baseline, link } = look;
  const typeface = typefaces.use({ font, size, weight, italic }, words);
  const attributes = {
    lang: locale,
    sz: Math.min(Math.max(units.type(size), 100), LARGEST_TYPE),
    b: typeface.bold,
    i: italic,
    u: link === undefined ? undefined : 'sng',
    strike: strike ? 'sngStrike' : undefined,
    kern: style.kerning === 'none' ? 0 : 100,
    spc: units.type((tracking + typeface.spacing) * size),
    baseline: baseline && BASELINES[baseline],
  };
  const shown = resolvedColor(color, roles) ?? resolvedColor(style.color, roles);
  const isPainted = style.fill !== undefined && color === style.color; // marks have colours of their own
  const face = { typeface: typeface.name, pitchFamily: typeface.isMono ? FIXED_PITCH : undefined };
  return element(
    name,
    attributes,
    letterOutline(style, roles, opacity, units),
    isPainted ? inkFill(style.fill!, (each) => seenColor(each, roles, opacity)) : solidFill(shown, opacity),
    element('a:latin', face),
    EAST_ASIAN.test(words) ? element('a:ea', { typeface: '+mn-ea' }) : undefined,
    element('a:cs', face),
    link === undefined ? undefined : linkElement(link),
  );
}

function letterOutline(
  { textStroke }: PaintedTextStyle,
  roles: ColorRoles,
  opacity: number,
  units: SlideUnits,
): XmlElement | undefined {
  const color = textStroke && resolvedColor(textStroke.color, roles);
  if (!color || !(textStroke.weight > 0) || color.a * opacity <= COLOR_EPSILON) return undefined;
  return element('a:ln', { w: units.emu(textStroke.weight) }, element('a:solidFill', {}, colorElement(color, opacity)));
}

// Paragraphs

export interface ParagraphLook {
  /** Of its largest words, which its lines are high enough for. */
  readonly size: number;
  readonly align: PaintedTextStyle['align'];
  /** Code always reads from left to right. */
  readonly direction?: PaintedTextStyle['direction'];
  /** Lengths of the scene. */
  readonly spacing: number;
  readonly start: number;
  readonly hang: number;
  /** Of its list, from 1; 0 outside lists. */
  readonly level: number;
  readonly bullet?: readonly XmlElement[] | undefined;
  /** Between the stops of tabs. */
  readonly tab?: number | undefined;
  /** The only stop, from the edge of the text. */
  readonly stop?: number | undefined;
}

/** Where a paragraph has tabs: further ones go by the distance between stops, which counts from the edge of the text. */
const WRITTEN_STOPS = 12;
const DEEPEST_LEVEL = 8;

export function paragraphProperties(look: ParagraphLook, { style, units }: TextContext): XmlElement {
  const { size, align, direction, spacing, start, hang, level, bullet, tab, stop } = look;
  const exactly = (length: number) => element('a:spcPts', { val: Math.min(units.type(length), HIGHEST_LINE) });
  const stops =
    stop !== undefined
      ? [stop]
      : tab !== undefined
        ? Array.from({ length: WRITTEN_STOPS }, (_, index) => start + (index + 1) * tab)
        : [];
  return element(
    'a:pPr',
    {
      marL: units.emu(start),
      lvl: level > 1 ? Math.min(level - 1, DEEPEST_LEVEL) : undefined,
      indent: units.emu(-hang),
      algn: ALIGNMENTS[align],
      defTabSz: tab === undefined ? undefined : units.emu(tab),
      rtl: direction === undefined ? undefined : direction === 'rtl',
    },
    element('a:lnSpc', {}, exactly(size * style.lineHeight)),
    element('a:spcBef', {}, exactly(0)),
    element('a:spcAft', {}, exactly(spacing)),
    bullet ?? element('a:buNone'),
    stops.length > 0
      ? element(
          'a:tabLst',
          {},
          stops.map((at) => element('a:tab', { pos: units.emu(at), algn: 'l' })),
        )
      : undefined,
  );
}

const ALIGNMENTS = { left: 'l', center: 'ctr', right: 'r', justify: 'just' } as const;

// The box

export const ANCHORS = { top: 't', center: 'ctr', bottom: 'b' } as const;

/** More are refused by the format. */
const MOST_COLUMNS = 16;

/**
 * @param frame of the object
 * @param room for its words, from the corner of the frame
 * @param oneLine the words never break into lines by themselves
 */
export function bodyProperties(
  frame: Frame,
  room: Frame,
  { style, units }: Pick<TextContext, 'style' | 'units'>,
  oneLine = false,
): XmlElement {
  const right = frame.width - room.x - room.width;
  const hasColumns = style.columnCount > 1;
  const verticalAlign = hasColumns ? 'top' : style.verticalAlign; // columns are as high as their text's box
  const { top, bottom } = paddings(room.y, frame.height - room.y - room.height, { ...style, verticalAlign });
  return element(
    'a:bodyPr',
    {
      wrap: oneLine ? 'none' : 'square',
      lIns: units.emu(room.x),
      tIns: units.emu(top),
      rIns: units.emu(right),
      bIns: units.emu(bottom),
      numCol: hasColumns ? Math.min(style.columnCount, MOST_COLUMNS) : undefined,
      spcCol: hasColumns ? units.emu(style.columnGutter) : undefined,
      rtlCol: style.direction === 'rtl' ? true : undefined,
      anchor: ANCHORS[verticalAlign],
      vertOverflow: 'overflow',
      horzOverflow: 'overflow',
    },
    element('a:noAutofit'),
  );
}

/** In lines of this height words stand where the slide has them, whatever their font. Measured with all that ship. */
const SAME_LINE_HEIGHT = 1.09;

/**
 * The slide centres words in their lines, while PowerPoint adds and takes room above them. So the padding that holds the
 * words becomes larger or smaller by as much. It may come below nothing, which the format allows.
 */
function paddings(above: number, below: number, style: PaintedTextStyle) {
  const { fontSize, lineHeight, paddingTop, paddingBottom, verticalAlign } = style;
  const [top, bottom] = [above + paddingTop, below + paddingBottom];
  const drop = ((SAME_LINE_HEIGHT - lineHeight) / 2) * fontSize;
  switch (verticalAlign) {
    case 'top':
      return { top: top + drop, bottom };
    case 'bottom':
      return { top, bottom: bottom - drop };
    case 'center':
      return { top: top + Math.max(0, 2 * drop), bottom: bottom + Math.max(0, -2 * drop) };
  }
}
