/**
 * Gradients as PowerPoint's own, whose stops can be transparent, too: a veil over a photo stays one. PowerPoint doesn't ask
 * how much is seen of the colours that it mixes, so a transparent stop takes the colour of its neighbour.
 */
import { COLOR_EPSILON, type RgbaColor } from '@velmora/core/base/colors/color-math';
import { lerp } from '@velmora/core/base/numbers/rounding';
import { gradientStopPositions, mixedColor, placedStopPositions } from '@velmora/core/objects/paint/fills';
import type { Frame, Gradient } from '@velmora/core/objects/records/property-values';
import type { ColorRoles, PaintedGradient } from '@velmora/core/scene/node-types';
import { colorElement, type FilledArea, seenColor, shownFillColor, solidFill } from './colors.ts';
import { element, type XmlElement } from './package/elements.ts';
import { angleUnits, fractionUnits } from './units.ts';

/** What is painted, and what the gradient spans, seen from its corner: of a table's cell the whole table. */
export interface GradientPlace {
  readonly box?: Pick<Frame, 'width' | 'height'>;
  readonly frame?: Frame;
}

/** The fill of nodes and backgrounds. */
export function areaFill(area: FilledArea, roles: ColorRoles, opacity = 1, place: GradientPlace = {}): XmlElement {
  return area.gradient
    ? gradientFill(area.gradient, (color) => seenColor(color, roles, opacity), place)
    : solidFill(shownFillColor(area, roles), opacity);
}

/** @param colorOf what a stop shows of its colour */
export function gradientFill(
  gradient: Gradient | PaintedGradient,
  colorOf: (color: string) => RgbaColor,
  { box, frame }: GradientPlace = {},
): XmlElement {
  const placement = { ...(box && { box }), ...(frame && { frame, region: frame }) };
  const placed = gradient.type === 'linear' ? placedStopPositions(gradient, placement) : undefined;
  const positions = placed ?? gradientStopPositions(gradient.stops);
  const stops = writtenStops(
    gradient.stops.map(({ color }, index) => ({ position: positions[index]!, color: colorOf(color) })),
  );
  if (stops.every(({ color }) => isSame(color, stops[0]!.color))) return solidFill(stops[0]!.color);
  return element(
    'a:gradFill',
    { rotWithShape: true },
    element(
      'a:gsLst',
      {},
      stops.map(({ position: pos, color }) => element('a:gs', { pos }, colorElement(color))),
    ),
    gradient.type === 'linear'
      ? element('a:lin', { ang: angleUnits(gradient.angle - 90), scaled: false })
      : element('a:path', { path: 'circle' }, element('a:fillToRect', pointSides(gradient.center))),
  );
}

/** Of letters and lines. Other programs show them in the first colour, so that is the end that is seen better. */
export function inkFill(gradient: PaintedGradient, colorOf: (color: string) => RgbaColor): XmlElement {
  const { stops } = gradient;
  const isFaint = colorOf(stops[0]!.color).a < colorOf(stops.at(-1)!.color).a;
  if (gradient.type === 'radial' || !isFaint) return gradientFill(gradient, colorOf);
  const turned = stops.toReversed().map(({ color, position }) => ({ color, position: 1 - position }));
  return gradientFill({ ...gradient, angle: gradient.angle + 180, stops: turned }, colorOf);
}

/** A point as what is left of the box on each of its sides. */
function pointSides({ x, y }: { readonly x: number; readonly y: number }) {
  return { l: fractionUnits(x), t: fractionUnits(y), r: fractionUnits(1 - x), b: fractionUnits(1 - y) };
}

// Stops

interface Stop {
  readonly position: number;
  readonly color: RgbaColor;
}

/** Those that PowerPoint needs for the same colours, with their places in its own units: it has none outside of the box. */
function writtenStops(stops: readonly Stop[]): readonly Stop[] {
  const [first, last] = [stops[0]!, stops.at(-1)!];
  const whole = [
    ...(first.position > 0 ? [{ ...first, position: 0 }] : []),
    ...stops,
    ...(last.position < 1 ? [{ ...last, position: 1 }] : []),
  ];
  const written = whole.slice(1).flatMap((to, index) => stopsBetween(whole[index]!, to));
  return written.filter(({ position, color }, index) => {
    const before = written[index - 1];
    return before?.position !== position || !isSame(before.color, color);
  });
}

/** With so many parts between colours that are mixed by how much is seen of them, nobody sees a difference. */
const MIXED_PARTS = 4;

function stopsBetween({ position: start, color: given }: Stop, { position: end, color: next }: Stop): readonly Stop[] {
  if (end < 0 || start > 1) return [];
  const from = given.a === 0 ? { ...next, a: 0 } : given;
  const to = next.a === 0 ? { ...given, a: 0 } : next;
  const fractionAt = (position: number) => (end > start ? (position - start) / (end - start) : 0);
  const [first, last] = [start < 0 ? fractionAt(0) : 0, end > 1 ? fractionAt(1) : 1];
  const parts = from.a === to.a || isSame({ ...from, a: to.a }, to) ? 1 : MIXED_PARTS;
  return Array.from({ length: parts + 1 }, (_, part) => {
    const fraction = lerp(first, last, part / parts);
    const a = lerp(from.a, to.a, fraction);
    const position = fractionUnits(lerp(start, end, fraction));
    return { position, color: a > 0 ? mixedColor(from, to, fraction) : { ...from, a } };
  });
}

function isSame(one: RgbaColor, other: RgbaColor): boolean {
  return (['r', 'g', 'b', 'a'] as const).every((channel) => Math.abs(one[channel] - other[channel]) < COLOR_EPSILON);
}
