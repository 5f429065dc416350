/** Videos of the web on a slide. Their addresses are all that a presentation keeps of them. */
import type { ObjectPropertyChange, OperationRecord } from '@velmora/core/edits/operations';
import { text } from '@velmora/core/interface/text/current-text';
import { AuthorError } from '@velmora/core/messages/author-message';
import type { Point } from '@velmora/core/objects/records/property-values';
import { parseWebVideoUrl } from '@velmora/core/objects/records/web-video-links';
import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';
import type { PreparedWebVideo } from '../../../shared/contracts/media.ts';
import { showNotice } from '../../session/notices.ts';
import { mediaFrame } from '../plans/media-frames.ts';
import { slideHierarchy } from '../../../shared/plans/slide-hierarchy.ts';
import { arriving, landOn } from '../state/arrivals.ts';
import { mediaBridge, runtimeNow } from '../state/editor-page.ts';
import { activeSlide, slideSizeOf } from '../state/shown-objects.ts';
import { webVideoRequest } from '../state/web-video-request.ts';
import { type MediaTarget, mediaTarget, tellingFailures } from './place-media.ts';

/** @param objectId the video that gets another address */
export function openWebVideo(objectId?: string): void {
  // The dialog opens only when mediaTarget gives a target. Without an objectId the search below
  // matches no object, so the request starts with an empty address.
  const target = mediaTarget(objectId);
  const replaced = activeSlide()?.objects.find(({ id }) => id === objectId);
  // An object of another type counts as having no address, and so does a web video without a url.
  const address = replaced?.type === 'web-video' ? (replaced.webVideo?.url ?? '') : '';
  if (target) webVideoRequest.setState({ request: { ...target, address } });
}

/** Why the address leads to no video that slides can show; nothing when it does. */
export function webVideoRefusal(address: string): string | undefined {
  // An address that parses as it stands needs no sentence. Only one that fails gets the second try
  // below.
  if (parseWebVideoUrl(address)) return undefined;
  const secure = `https://${address.trim().replace(/^http:\/\//i, '')}`;
  return parseWebVideoUrl(secure) ? text.videoImport.enterUrl : text.webVideo.invalid;
}

/** An address that was dropped on the slide. */
export async function insertWebVideo(address: string, target: MediaTarget, at: Point): Promise<void> {
  const refusal = webVideoRefusal(address);
  // The objectId is taken out of the target, so a drop inserts a new video even where the target
  // names an object.
  if (refusal !== undefined) showNotice(refusal);
  else await tellingFailures(() => saveWebVideo(address, { ...target, objectId: undefined }, at));
}

/** Fails with a sentence when the site knows no such video, and when the slide doesn't take it. */
export const saveWebVideo = (address: string, target: MediaTarget, at?: Point): Promise<void> =>
  arriving(() => placeWebVideo(address, target, at));

/**
 * The video is prepared before the slide is looked at. The checks in place therefore run on the
 * slide as landOn hands it over, not as it was when the author asked.
 */
async function placeWebVideo(address: string, target: MediaTarget, at?: Point): Promise<void> {
  const { sessionId, slideId, objectId } = target;
  const video = await mediaBridge().prepareWebVideo({ sessionId, url: address });
  const { webVideoLost, webVideoNotSaved } = text.notices;
  // Starts as true, so that a landing that ends without calling place raises no error below.
  let isLost = true;
  // Each call sets isLost anew, so the last one decides.
  const place = (slide: ResolvedSlide) => {
    isLost = false;
    const lost = (sentence: string) => {
      isLost = true;
      showNotice(sentence);
      return null;
    };
    if (objectId === undefined) return insertion(video, slideId, at);
    // While the video was being prepared, the object may have been removed or locked. Either case
    // shows its own sentence and plans no operation.
    if (!slide.objects.some(({ id }) => id === objectId)) return lost(webVideoLost.video);
    if (slideHierarchy(slide).hasFlag(objectId, 'locked')) return lost(webVideoLost.locked);
    return replacement(video, { slideId, objectId });
  };
  const result = await landOn(target, place, webVideoLost.slide);
  // Throws only when place had an operation to give and nothing came of it. After a locked video,
  // for example, isLost is true and the notice has said enough.
  if (!result && !isLost) throw new AuthorError(webVideoNotSaved(objectId !== undefined));
}

function insertion({ url, title }: PreparedWebVideo, slideId: string, at?: Point): OperationRecord {
  const size = slideSizeOf(runtimeNow());
  // Without a point the video goes to the middle: on a slide of 1000 by 600 that is 500, 300.
  const frame = mediaFrame(undefined, at ?? { x: size.width / 2, y: size.height / 2 }, size);
  // An empty title leaves alt out altogether instead of storing an empty one.
  const object = { type: 'web-video', url, frame, ...(title !== '' && { alt: title }) } as const;
  return { type: 'insertObject', slideId, object };
}

/** What the old one was called doesn't fit any more. */
function replacement(
  { url, title }: PreparedWebVideo,
  on: { readonly slideId: string; readonly objectId: string },
): OperationRecord {
  const alt: ObjectPropertyChange =
    title === '' ? { property: 'alt', value: null, clear: true } : { property: 'alt', value: title };
  // Both changes travel in one batch, so the new address isn't made without its matching alt.
  return {
    type: 'batch',
    operations: [
      { type: 'replaceWebVideo', ...on, url },
      { type: 'updateObjectProperties', ...on, changes: [alt] },
    ],
  };
}
