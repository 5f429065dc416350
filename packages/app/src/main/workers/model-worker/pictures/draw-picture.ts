/** Draws a picture from its code. */
import type { CodeDrawing, CodeDrawingRequest } from './picture-requests.ts';

export const drawing = { latex: () => import('./formula.ts'), mermaid: () => import('./diagram.ts') };

export async function drawPicture({ source, live, fonts }: CodeDrawingRequest): Promise<CodeDrawing> {
  if (source.type === 'latex') return (await drawing.latex()).latexPicture(source.code, { live });
  if (!fonts) throw new TypeError('A diagram needs fonts');
  return (await drawing.mermaid()).mermaidPicture(source.code, fonts, { live });
}
