/** Videos of the web on a slide. Their addresses are all that a presentation keeps of them. */
import { text } from '@velmora/core/interface/text/current-text';
import type { Point } from '@velmora/core/objects/records/property-values';
import { normalizeWebVideo } from '@velmora/core/objects/records/web-video-links';
import { showNotice } from '../../session/notices.ts';
import { mediaFrame } from '../plans/media-frames.ts';
import { editorSession, runtimeNow } from '../state/editor-page.ts';
import { slideSizeOf } from '../state/shown-objects.ts';
import type { MediaTarget } from './place-media.ts';

/** Says so when the address doesn't lead to a video that could play there. */
export async function insertWebVideo(address: string, { sessionId, slideId }: MediaTarget, at: Point): Promise<void> {
  const video = normalizeWebVideo({ url: address });
  if (!video) {
    showNotice(text.webVideo.invalid);
    return;
  }
  const frame = mediaFrame(undefined, at, slideSizeOf(runtimeNow()));
  const object = { type: 'web-video', url: video.url, frame } as const;
  await editorSession().submitEdit(({ sessionId: shown, document }) => {
    const isThere = shown === sessionId && document.presentation.slides.some(({ id }) => id === slideId);
    if (!isThere) showNotice(text.notices.webVideoLost.slide);
    return isThere ? { type: 'insertObject', slideId, object } : null;
  });
}
