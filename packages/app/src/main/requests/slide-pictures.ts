/** Small pictures of slides, for the windows that show them. */
import type { Page } from '@velmora/shell/desktop-shell';
import type { HandlersOf } from '../../shared/contracts/contract.ts';
import type { slidePicturesContract, SlidePictureRequest } from '../../shared/contracts/slide-pictures.ts';
import type { SlidePictures } from '../capture/thumbnails/slide-pictures.ts';
import type { RunCache } from '../run-folders.ts';
import type { WindowRuntimes } from '../runtime/window-runtimes.ts';
import { requestRecord, requireIdText, requireSlideObjectId, requireString } from './argument-checkers.ts';
import { pageSignal } from './page-events.ts';

export interface SlidePictureServices {
  readonly runtimes: Pick<WindowRuntimes, 'sessionOf'>;
  readonly pictures: Pick<SlidePictures, 'kept' | 'picture'>;
  readonly spaceStills: Pick<RunCache, 'read' | 'write'>;
}

export function slidePictureHandlers({
  runtimes,
  pictures,
  spaceStills,
}: SlidePictureServices): HandlersOf<typeof slidePicturesContract, Page> {
  return {
    slidePicture: {
      validate: [pictureRequest],
      // The rest of the request, without `slideId` and `kept`, is what finds the runtime for this
      // page. With `kept` set, the request goes to `kept`, which gets no signal; otherwise
      // `picture` also receives the signal of the page.
      handle: (page, { slideId, kept, ...request }) => {
        const runtime = runtimes.sessionOf(page, request);
        return kept ? pictures.kept(runtime, slideId) : pictures.picture(runtime, slideId, pageSignal(page));
      },
    },
    spaceStill: {
      validate: [digest],
      // A still that the cache does not have is answered with null, not with an error.
      handle: async (_, key) => (await spaceStills.read(key, SPACE_STILL_TYPE))?.bytes ?? null,
    },
    keepSpaceStill: {
      validate: [digest, stillPicture],
      handle: async (_, key, picture) => void (await spaceStills.write(key, SPACE_STILL_TYPE, picture)),
    },
  };
}

export const SPACE_STILL_TYPE = 'webp';
/**
 * That is 16,777,216 bytes; a picture of exactly this length is still accepted.
 */
const LARGEST_STILL = 16 * 2 ** 20;

/**
 * Accepts exactly 64 hexadecimal digits in lower case. The same digest in upper case is refused,
 * and no dot or slash can get into the key that the cache is asked for.
 */
function digest(value: unknown): string {
  const key = requireString(value, 'Key');
  if (!/^[\da-f]{64}$/.test(key)) throw new TypeError('Key must be a digest');
  return key;
}

function stillPicture(value: unknown): Uint8Array {
  if (value instanceof Uint8Array && value.length <= LARGEST_STILL) return value;
  throw new TypeError('Picture must be the bytes of a file, and not too large');
}

/**
 * Only a literal `true` keeps the `kept` field. For false, or any other value, the spread adds
 * nothing, and the handler takes the `picture` branch.
 */
function pictureRequest(value: unknown): SlidePictureRequest {
  const { sessionId, slideId, kept } = requestRecord(
    value,
    'Slide picture request',
    ['sessionId', 'slideId'],
    ['kept'],
  );
  return {
    sessionId: requireIdText(sessionId, 'Session id'),
    slideId: requireSlideObjectId(slideId, 'Slide id'),
    ...(kept === true && { kept }),
  };
}
