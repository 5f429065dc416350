/** Small pictures of slides, for the windows that show them. */
import type { Page } from '@velmora/shell/desktop-shell';
import type { HandlersOf } from '../../shared/contracts/contract.ts';
import type { slidePicturesContract, SlidePictureRequest } from '../../shared/contracts/slide-pictures.ts';
import type { SlidePictures } from '../capture/thumbnails/slide-pictures.ts';
import type { WindowRuntimes } from '../runtime/window-runtimes.ts';
import { requestRecord, requireIdText, requireSlideObjectId } from './argument-checkers.ts';
import { pageSignal } from './page-events.ts';

export interface SlidePictureServices {
  readonly runtimes: Pick<WindowRuntimes, 'sessionOf'>;
  readonly pictures: Pick<SlidePictures, 'kept' | 'picture'>;
}

export function slidePictureHandlers({
  runtimes,
  pictures,
}: SlidePictureServices): HandlersOf<typeof slidePicturesContract, Page> {
  return {
    slidePicture: {
      validate: [pictureRequest],
      handle: (page, { slideId, kept, ...request }) => {
        const runtime = runtimes.sessionOf(page, request);
        return kept ? pictures.kept(runtime, slideId) : pictures.picture(runtime, slideId, pageSignal(page));
      },
    },
  };
}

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
