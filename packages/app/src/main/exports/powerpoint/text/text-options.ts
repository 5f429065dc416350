/** The look of words and the room that they stand in, as PowerPoint's properties. */
import type { ColorText, Frame } from '@velmora/core/objects/records/property-values';
import { SCENE_BOLD_WEIGHT } from '@velmora/core/objects/paint/type-sizes';
import type { ColorRoles, PaintedTextStyle } from '@velmora/core/scene/node-types';
import type { ThemeFonts } from '@velmora/core/themes/records';
import { namedFill } from '../colors.ts';
import { element, type XmlElement } from '../package/elements.ts';
import { HIGHEST_LINE, LARGEST_TYPE, type SlideUnits } from '../units.ts';

/** What the words of one object share. */
export interface TextContext {
  readonly style: PaintedTextStyle;
  readonly roles: ColorRoles;
  readonly fonts: ThemeFonts;
  readonly locale: string;
  readonly opacity: number;
  readonly units: SlideUnits;
}

export interface RunLook {
  readonly size: number;
  readonly weight: number;
  readonly color: ColorText;
}

/** Of a run, or of the end of a paragraph, which is as high as its words would be. */
export function runProperties(
  name: 'a:rPr' | 'a:endParaRPr',
  { size, weight, color }: RunLook,
  { style, roles, fonts, locale, opacity, units }: TextContext,
): XmlElement {
  const role = (Object.hasOwn(fonts, style.fontFamily) ? style.fontFamily : 'body') as keyof ThemeFonts;
  const typeface = fonts[role].family;
  const attributes = {
    lang: locale,
    sz: Math.min(Math.max(units.type(size), 100), LARGEST_TYPE),
    b: weight >= SCENE_BOLD_WEIGHT,
    i: style.fontStyle === 'italic',
    spc: units.type(style.tracking * size),
  };
  const typefaces = ['a:latin', 'a:cs'].map((script) => element(script, { typeface }));
  return element(name, attributes, namedFill(color, roles, opacity), typefaces);
}

export function paragraphProperties({ style, units }: TextContext): XmlElement {
  const { align, direction, fontSize, lineHeight, paragraphSpacing } = style;
  const exactly = (length: number) => element('a:spcPts', { val: Math.min(units.type(length), HIGHEST_LINE) });
  return element(
    'a:pPr',
    { algn: ALIGNMENTS[align], rtl: direction === undefined ? undefined : direction === 'rtl' },
    element('a:lnSpc', {}, exactly(fontSize * lineHeight)),
    element('a:spcBef', {}, exactly(0)),
    element('a:spcAft', {}, exactly(paragraphSpacing)),
    element('a:buNone'),
  );
}

const ALIGNMENTS = { left: 'l', center: 'ctr', right: 'r', justify: 'just' } as const;
const ANCHORS = { top: 't', center: 'ctr', bottom: 'b' } as const;

/**
 * @param frame of the object
 * @param room for its words, from the corner of the frame
 */
export function bodyProperties(frame: Frame, room: Frame, { style, units }: TextContext): XmlElement {
  const right = frame.width - room.x - room.width;
  const bottom = frame.height - room.y - room.height;
  return element(
    'a:bodyPr',
    {
      wrap: 'square',
      lIns: units.emu(room.x),
      tIns: units.emu(room.y + style.paddingTop),
      rIns: units.emu(right),
      bIns: units.emu(bottom + style.paddingBottom),
      anchor: ANCHORS[style.verticalAlign],
      vertOverflow: 'overflow',
      horzOverflow: 'overflow',
    },
    element('a:noAutofit'),
  );
}
