/**
 * Drawings with other colours written into them. Slides lay a filter over a drawing, which leaves its file as it is; where
 * that would make pixels of it, such as in a PDF, the drawing itself is coloured.
 */
import { colorHex, parseHexColor } from '../../base/colors/colors.ts';

/** What a drawing may hold whose colours all stand in its attributes. */
const STYLED = /<style|\sstyle=|\sclass=|url\(|<image|<text|<foreignObject|currentColor|gradient/i;

/**
 * @param matrix as a filter has it: four rows of five numbers
 * @returns nothing for a drawing whose colours can't be told by its text alone
 */
export function inkedDrawing(svg: string, matrix: readonly number[]): string | undefined {
  // What a diagram's author coloured stands before its themed layer, and stays as it is.
  const themed = svg.indexOf('<g id="themed"');
  if (themed >= 0) return svg.slice(0, themed) + inked(svg.slice(themed), matrix);
  if (STYLED.test(svg)) return undefined;
  const isPlain = Array.from(svg.matchAll(/\s(?:fill|stroke)="([^"]*)"/g), ([, color]) => color!).every(
    (color) => color === 'none' || HEX.test(color),
  );
  // Whatever names no colour is black.
  return isPlain ? inked(svg.replace(/<svg(?![^>]*\sfill=)/, '<svg fill="#000000"'), matrix) : undefined;
}

const HEX = /^#(?:[0-9a-f]{3}|[0-9a-f]{6})$/i;

function inked(svg: string, matrix: readonly number[]): string {
  return svg.replace(/(?<=\s(?:fill|stroke)=")#[0-9a-f]{3,6}(?=")/gi, (ink) => {
    const { r, g, b } = parseHexColor(ink)!;
    const channel = (row: number) => {
      const [fromRed = 0, fromGreen = 0, fromBlue = 0, , more = 0] = matrix.slice(row * 5, row * 5 + 5);
      return Math.min(1, r * fromRed + g * fromGreen + b * fromBlue + more);
    };
    return colorHex({ r: channel(0), g: channel(1), b: channel(2), a: 1 });
  });
}
