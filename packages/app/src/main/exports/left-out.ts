/** What an export or a publication would lack: all that can be told from the presentation, and from its files read whole. */
import type { CompositeRender } from '@velmora/core/render/join';
import { type LeftOut, leftOutOf } from '@velmora/core/render/left-out';
import { withCutOffPictures } from '@velmora/storage/resources/cut-off-pictures';

export { leftOutOf }; // for trials, which make no files

/** @param range the slides that are exported, by their numbers, when not all are */
export async function outputLacks(
  joined: CompositeRender,
  range?: Parameters<typeof leftOutOf>[1],
): Promise<readonly LeftOut[]> {
  return leftOutOf(await withCutOffPictures(joined), range);
}
