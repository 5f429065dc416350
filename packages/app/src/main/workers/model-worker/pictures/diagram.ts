import type { DiagramFonts, DrawnPicture } from './picture-requests.ts';
export async function mermaidPicture(
  _code: string,
  _fonts: DiagramFonts,
  _options: { live?: boolean } = {},
): Promise<DrawnPicture> {
  throw new Error('later');
}
