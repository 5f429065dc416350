/** Draws a picture from its code. What draws formulas, and what draws diagrams, is large: each is loaded on first use. */
import type { PictureSource } from '@velmora/core/objects/records/property-values';
import type { CodeDrawing, CodeDrawingRequest } from './picture-requests.ts';

export async function drawPicture({ source, live, fonts }: CodeDrawingRequest): Promise<CodeDrawing> {
  if (source.type === 'latex') return (await DRAWN_BY.latex()).latexPicture(source.code, { live });
  if (!fonts) throw new TypeError('A diagram needs fonts');
  return (await DRAWN_BY.mermaid()).mermaidPicture(source.code, fonts, { live });
}

export async function loadDrawing(type: PictureSource['type']): Promise<void> {
  await DRAWN_BY[type]();
}

const DRAWN_BY = { latex: () => import('./formula.ts'), mermaid: () => import('./diagram.ts') };
