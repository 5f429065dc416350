/** What slides, layouts, masters and pages of notes have in common: the frame around their shapes, and their colours. */
import { readingDirection } from '@velmora/core/base/text/writing-direction';
import { presetGeometry } from '../media/custom-geometry.ts';
import { type AttributeValue, element, type XmlElement } from './elements.ts';

/** @param shapes from back to front */
export function shapeTree(shapes: readonly XmlElement[]): XmlElement {
  return element(
    'p:spTree',
    {},
    element(
      'p:nvGrpSpPr',
      {},
      element('p:cNvPr', { id: Symbol('tree'), name: '' }),
      element('p:cNvGrpSpPr'),
      element('p:nvPr'),
    ),
    element('p:grpSpPr', {}, groupPlace({ x: 0, y: 0, width: 0, height: 0 })),
    shapes,
  );
}

/** In the file's own units. */
export interface PlacedBox {
  readonly x: number;
  readonly y: number;
  readonly width: number;
  readonly height: number;
}

export function place({ x, y, width, height }: PlacedBox, attributes: Record<string, AttributeValue> = {}): XmlElement {
  return element('a:xfrm', attributes, element('a:off', { x, y }), element('a:ext', { cx: width, cy: height }));
}

/** What lies in the group keeps the places that it has on the slide. */
export function groupPlace(box: PlacedBox): XmlElement {
  const { x, y, width, height } = box;
  const inner = [element('a:chOff', { x, y }), element('a:chExt', { cx: width, cy: height })];
  return { ...place(box), children: [...place(box).children, ...inner] };
}

/** A shape that stands for something of the page around it, such as its title. */
export function placeholderShape(
  name: string,
  attributes: Record<string, AttributeValue>,
  box: PlacedBox | undefined,
  body?: XmlElement,
): XmlElement {
  return element(
    'p:sp',
    {},
    element(
      'p:nvSpPr',
      {},
      element('p:cNvPr', { id: Symbol(name), name }),
      element('p:cNvSpPr', {}, element('a:spLocks', { noGrp: true })),
      element('p:nvPr', {}, element('p:ph', attributes)),
    ),
    element('p:spPr', {}, box && place(box)),
    body,
  );
}

/** A rectangle without a line around it. */
export function filledBox(id: symbol, placed: XmlElement, fill: XmlElement): XmlElement {
  return element(
    'p:sp',
    {},
    element('p:nvSpPr', {}, element('p:cNvPr', { id, name: '' }), element('p:cNvSpPr'), element('p:nvPr')),
    element('p:spPr', {}, placed, presetGeometry('rect'), fill, element('a:ln', {}, element('a:noFill'))),
  );
}

/**
 * Words without any look of their own, one paragraph for each line.
 *
 * @param isRightToLeft the language of the presentation is read from there
 */
export function plainTextBody(text: string, isRightToLeft = false): XmlElement {
  const paragraphs = text.split('\n').map((line) => {
    const isTurned = readingDirection(line, isRightToLeft) === 'rtl';
    const look = isTurned ? element('a:pPr', { algn: 'r', rtl: true }) : undefined;
    return element('a:p', {}, look, line === '' ? undefined : element('a:r', {}, element('a:t', {}, line)));
  });
  return element('p:txBody', {}, element('a:bodyPr'), element('a:lstStyle'), paragraphs);
}

// Colours

/** Which colours of the theme a master means by its own names. */
export function colorMap(): XmlElement {
  const same = ['accent1', 'accent2', 'accent3', 'accent4', 'accent5', 'accent6', 'hlink', 'folHlink'];
  return element('p:clrMap', {
    bg1: 'lt1',
    tx1: 'dk1',
    bg2: 'lt2',
    tx2: 'dk2',
    ...Object.fromEntries(same.map((name) => [name, name])),
  });
}

export function inheritedColors(): XmlElement {
  return element('p:clrMapOvr', {}, element('a:masterClrMapping'));
}
