/**
 * Formulas and diagrams with the colours of their slide written into them. Slides lay a filter over their files, which
 * needs no other file; where that would make pixels of them, such as in a PDF, the drawing itself is coloured.
 */
import { colorHex, parseHexColor } from '../../base/colors/colors.ts';
import type { DiagramInks } from '../../scene/node-types.ts';
import { FORMULA_INK } from './code-pictures.ts';
import { inkMatrix } from './diagram-inks.ts';

export function inkedFormula(svg: string, color: string): string {
  return svg.replaceAll(`"${FORMULA_INK}"`, `"${color}"`);
}

/** What a diagram's author coloured stands before the rest and stays as it is. */
export function inkedDiagram(svg: string, inks: DiagramInks): string {
  const themed = svg.indexOf('<g id="themed"');
  if (themed < 0) return svg;
  const matrix = inkMatrix(inks);
  const colored = svg.slice(themed).replace(/(?<=(?:fill|stroke)=")#[0-9a-f]{6}(?=")/gi, (ink) => inked(ink, matrix));
  return svg.slice(0, themed) + colored;
}

function inked(ink: string, matrix: readonly number[]): string {
  const { r, g, b } = parseHexColor(ink)!;
  const channel = (row: number) => {
    const [fromRed = 0, fromGreen = 0, fromBlue = 0] = matrix.slice(row * 5);
    return Math.min(1, r * fromRed + g * fromGreen + b * fromBlue);
  };
  return colorHex({ r: channel(0), g: channel(1), b: channel(2), a: 1 });
}
