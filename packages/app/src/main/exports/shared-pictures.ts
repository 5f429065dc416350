/**
 * A picture that stands on several slides is written once. The browser writes it anew for every page, so the background of
 * a theme would make a presentation of a hundred slides a hundred times as large.
 */
import { sha256 } from '@velmora/storage/files/digests';
import { type PdfContent, readPdf, writtenPdf } from './pdf-objects.ts';

export function withSharedPictures(pdf: Uint8Array): Uint8Array {
  const content = readPdf(pdf);
  const sameAs = repeatedPictures(content.objects);
  if (sameAs.size === 0) return pdf;
  const kept = [...content.objects].filter(([number]) => !sameAs.has(number));
  const objects = kept.map(([number, part]) => [number, { ...part, head: withReferences(part.head, sameAs) }] as const);
  return writtenPdf({ ...content, objects: new Map(objects) });
}

/** By the numbers of pictures that stand in the file already, the numbers under which they do. */
function repeatedPictures(objects: PdfContent['objects']): ReadonlyMap<number, number> {
  const first = new Map<string, number>();
  const sameAs = new Map<number, number>();
  const pictures = [...objects].filter(([, { head }]) => head.includes('/Subtype /Image'));
  const isMasked = ([, { head }]: (typeof pictures)[number]) => head.includes('/SMask ');
  // Two pictures are the same only if their masks are.
  for (const [number, { head, rest }] of [
    ...pictures.filter((each) => !isMasked(each)),
    ...pictures.filter(isMasked),
  ]) {
    const facts = withReferences(head.slice(head.indexOf('<<')), sameAs);
    const key = `${facts} ${sha256(rest)}`;
    const known = first.get(key);
    if (known === undefined) first.set(key, number);
    else sameAs.set(number, known);
  }
  return sameAs;
}

/** What an object draws with is listed by name, and so is the mask of a picture. */
function withReferences(head: string, sameAs: ReadonlyMap<number, number>): string {
  return head.replaceAll(/\/XObject <<[^>]*>>|\/SMask \d+ 0 R/g, (list) =>
    list.replaceAll(/\d+(?= 0 R)/g, (number) => String(sameAs.get(Number(number)) ?? number)),
  );
}
