/**
 * Growing what a filter holds by the same length on all sides. The filter that grows things does it by a box, so that a
 * circle would become a square with round corners. Four boxes within the circle come close to it; a blur with a hard
 * edge takes their corners away, and what comes out cuts its shape out of the whole box. So the opacity of what has
 * grown stays that of the thing itself.
 */
import { element, type MarkupElement, svgNumber } from './write.ts';

/** Where the corners of the boxes stand on the circle. */
const CORNERS = [11, 34, 56, 79].map((degrees) => (degrees * Math.PI) / 180);

/** The boxes lie within the circle; this much larger they cover as much as it does. */
const MATCHING = 1.06;

export function roundGrowth(input: string, radius: number, result: string): MarkupElement[] {
  const reach = MATCHING * radius;
  const boxes = CORNERS.map((corner) => [reach * Math.cos(corner), reach * Math.sin(corner)] as const);
  const part = (name: string) => `${result}-${name}`;
  const dilated = (given: string, size: string | number, name: string) =>
    element('feMorphology', { in: given, operator: 'dilate', radius: size, result: part(name) });
  return [
    alphaLine(input, 20, 0, part('solid')),
    ...boxes.map(([x, y], index) => dilated(part('solid'), `${svgNumber(x)} ${svgNumber(y)}`, `box-${index}`)),
    element(
      'feMerge',
      { result: part('boxes') },
      ...boxes.map((_, index) => element('feMergeNode', { in: part(`box-${index}`) })),
    ),
    element('feGaussianBlur', { in: part('boxes'), stdDeviation: 0.25 * radius, result: part('soft') }),
    alphaLine(part('soft'), 12, -5.5, part('round')),
    dilated(input, reach, 'whole'),
    element('feComposite', { in: part('whole'), in2: part('round'), operator: 'in', result }),
  ];
}

function alphaLine(input: string, slope: number, intercept: number, result: string): MarkupElement {
  return element(
    'feComponentTransfer',
    { in: input, result },
    element('feFuncA', { type: 'linear', slope, intercept }),
  );
}
