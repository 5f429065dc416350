/** How large a film is, as it is seen. Its first picture tells it, and slides need that one next. */
import type { SlideSize } from '@velmora/core/themes/records';
import { entryAt, nsFileFingerprint } from '@velmora/storage/files/file-identity';
import type { VideoStills } from './movie-stills/video-stills.ts';

/** Nothing for a film without a picture, and on a computer that can't read films. */
export async function videoSize(path: string, stills: Pick<VideoStills, 'get'>): Promise<SlideSize | undefined> {
  const entry = await entryAt(path);
  const still = entry && (await stills.get({ absolutePath: path, fingerprint: nsFileFingerprint(entry) }, 0));
  return still?.size;
}
