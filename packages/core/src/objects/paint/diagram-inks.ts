/**
 * Diagrams that take the colours of their slide. They are drawn with three inks, each in a channel of its own: words
 * in red, accents in green, the ground in blue. So one filter gives a finished picture the colours of any scheme.
 */
import { colorHex, parseHexColor, resolvedColor } from '../../base/colors/colors.ts';
import type { ColorRoles, DiagramInks } from '../../scene/node-types.ts';

/** The inks of a scheme, or of one colour: the diagram then is written in it alone. */
export function diagramInks(roles: ColorRoles, color?: string): DiagramInks {
  const ink = color === undefined ? undefined : resolvedColor(color, roles);
  const role = (name: string) => roles[name] ?? '#000000';
  if (!ink) return { text: role('text'), accent: role('accent'), background: role('background') };
  const opaque = colorHex({ ...ink, a: 1 });
  return {
    text: opaque,
    accent: opaque,
    background: role('background'),
    ...(ink.a < 1 && { opacity: ink.a }),
  };
}

/** Twenty numbers for an SVG colour matrix. */
export function inkMatrix({ text, accent, background }: DiagramInks): number[] {
  const inks = [text, accent, background].map((hex) => parseHexColor(hex) ?? BLACK);
  const row = (channel: 'r' | 'g' | 'b') => [...inks.map((ink) => ink[channel]), 0, 0];
  return [...row('r'), ...row('g'), ...row('b'), 0, 0, 0, 1, 0];
}

/** The same for one colour in place of all others. */
export function colorMatrix(color: string): number[] | undefined {
  const channels = parseHexColor(color);
  if (!channels) return undefined;
  const { r, g, b, a } = channels;
  return [0, 0, 0, 0, r, 0, 0, 0, 0, g, 0, 0, 0, 0, b, 0, 0, 0, a, 0];
}

const BLACK = { r: 0, g: 0, b: 0, a: 1 };
