/** The outlines of shapes and lines. Strokes of boxes lie inside of them, those of lines and paths on them. */
import { descriptorDefault } from '@velmora/core/objects/catalogue/defaults';
import type { ColorRoles, FlatNode } from '@velmora/core/scene/node-types';
import { namedFill, seenColor } from './colors.ts';
import { inkFill } from './gradients.ts';
import { element, type XmlElement } from './package/elements.ts';
import { powerPointDash } from './stroke-styles.ts';
import type { SlideUnits } from './units.ts';

/** Also an outline without a stroke: otherwise PowerPoint takes that of its theme. */
export function outlineOf(node: FlatNode, roles: ColorRoles, units: SlideUnits): XmlElement {
  // Node types without a stroke weight count as 0, and so does a missing one.
  const weight = 'strokeWeight' in node ? (node.strokeWeight ?? 0) : 0;
  const followsLine = node.type === 'line' || node.type === 'path';
  const frame = { w: units.emu(weight), algn: followsLine ? 'ctr' : 'in' };
  // Zero, negative and NaN weights all fail this test and end as an explicit a:noFill. The second
  // check only lets the compiler narrow the node to types that have strokes.
  if (!(weight > 0) || !('strokeWeight' in node)) return element('a:ln', frame, element('a:noFill'));

  const { dash, cap } = powerPointDash(node.strokeStyle);
  // Only paths can carry a stroke fill, and it wins over the plain stroke colour. Without either,
  // the default of the node's type is used.
  const gradient = node.type === 'path' ? node.strokeFill : undefined;
  const color = node.stroke ?? (descriptorDefault(node.type, 'stroke') as string);
  const arrow = { type: 'triangle', w: 'lg', len: 'lg' };
  // The order of children here is free, since printing sorts those of a:ln. Arrowheads come only
  // at line ends that ask for them.
  return element(
    'a:ln',
    { ...frame, cap: node.type === 'path' ? 'rnd' : cap },
    gradient
      ? inkFill(gradient, (each) => seenColor(each, roles, node.opacity))
      : namedFill(color, roles, node.opacity),
    element('a:prstDash', { val: dash }),
    followsLine ? element('a:round') : element('a:miter', { lim: 800_000 }),
    node.type === 'line' && node.capStart === 'arrow' ? element('a:headEnd', arrow) : undefined,
    node.type === 'line' && node.capEnd === 'arrow' ? element('a:tailEnd', arrow) : undefined,
  );
}
