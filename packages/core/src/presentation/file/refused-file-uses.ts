/**
 * Files that a presentation names where a mistake keeps it from being read. The mistake may be mended at any time, and then
 * its picture has to be there.
 */
import type { PlainRecord } from '../../base/data/plain-data.ts';
import { withoutByteOrderMark } from '../../base/text/utf8.ts';
import type { KeyPath } from '../../messages/any-message.ts';
import { filesIn, type UnreadFileUse } from '../unread-content/uses.ts';

type FileUse = readonly [file: string, use: UnreadFileUse];

/**
 * All that a slide with a mistake names counts: the place of a mistake doesn't tell what was left out with it.
 *
 * @param refused the places that `refusedPlaces` finds in the issues of `presentation.velc`
 */
export function refusedFileUses(jsonText: string, refused: readonly KeyPath[]): readonly FileUse[] {
  if (refused.length === 0) return [];
  const { slides, ...others } = JSON.parse(withoutByteOrderMark(jsonText)) as PlainRecord;
  const names = new Set(refused.map(([key, id]) => (key === 'slides' ? id : key)));
  const isRefused = ([name]: readonly [string, unknown]) => names.has(name);
  const usesIn = (part: unknown, slideId: string | null) =>
    filesIn(part).map((file): FileUse => [file, { kind: 'unread', slideId }]);
  return [
    ...Object.entries(slides ?? {})
      .filter(isRefused)
      .flatMap(([id, slide]) => usesIn(slide, id)),
    ...Object.entries(others)
      .filter(isRefused)
      .flatMap(([, part]) => usesIn(part, null)),
  ];
}
