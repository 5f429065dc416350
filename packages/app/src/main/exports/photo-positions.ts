/** The browser takes photos into a PDF as they are in their files, with the place where they were taken. */
import { withoutPosition } from '@velmora/core/media/pictures/hidden-position';
import { dataOf, readPdf, withData, writtenPdf } from './pdf-objects.ts';

export function withoutPhotoPositions(pdf: Uint8Array): Uint8Array {
  const content = readPdf(pdf);
  const objects = [...content.objects].map(([number, part]) => {
    if (!part.head.includes('/Filter /DCTDecode')) return [number, part] as const;
    return [number, withData(part, withoutPosition({ bytes: dataOf(part), mime: 'image/jpeg' }))] as const;
  });
  return writtenPdf({ ...content, objects: new Map(objects) });
}
