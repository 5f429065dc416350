/** Draws a picture from its code. */
import type { DrawnPicture, PictureRequest } from './picture-requests.ts';

export async function drawPicture({ source, live, fonts }: PictureRequest): Promise<DrawnPicture> {
  if (source.type === 'latex') return (await import('./formula.ts')).latexPicture(source.code, { live });
  if (!fonts) throw new TypeError('A diagram needs fonts');
  return (await import('./diagram.ts')).mermaidPicture(source.code, fonts, { live });
}
