/**
 * Colours drawings by themselves before they are printed. Slides colour them with a filter, and whatever has one becomes
 * pixels on its way into a PDF: large files, blurred letters, and minutes for many slides.
 */
import { inkedDrawing } from '@velmora/core/objects/paint/inked-drawings';

/** The first filter of a picture, when it is the one that colours it. */
export const COLORING = /^url\(["']?#([\w-]+-0)["']?\)\s*/;

export async function inkPictures(root: ParentNode): Promise<void> {
  const files = new Map<string, Promise<string | null>>();
  const pictures = Array.from(root.querySelectorAll<HTMLImageElement>('img[src]'), async (picture) => {
    const [coloring, id] = COLORING.exec(picture.style.filter) ?? [];
    const values = id && document.getElementById(id)?.querySelector('feColorMatrix')?.getAttribute('values');
    if (coloring === undefined || !values) return;
    const [address = '', layer] = picture.src.split('#');
    const file = files.get(address) ?? readDrawing(address);
    files.set(address, file);
    const svg = await file;
    const matrix = values.split(/[\s,]+/).map(Number);
    const inked = svg === null ? undefined : inkedDrawing(svg, matrix);
    if (inked === undefined) return;
    picture.src = `data:image/svg+xml,${encodeURIComponent(inked)}${layer === undefined ? '' : `#${layer}`}`;
    picture.style.filter = picture.style.filter.replace(COLORING, '');
    const alpha = matrix[18] ?? 1;
    if (alpha < 1) picture.style.opacity = String(alpha);
  });
  await Promise.all(pictures);
}

/** Null for a photo, and for what can't be read: it keeps its filter. */
async function readDrawing(address: string): Promise<string | null> {
  const answer = await fetch(address).catch(() => null);
  return answer?.ok && answer.headers.get('content-type')?.startsWith('image/svg+xml') ? answer.text() : null;
}
