/** Decoding large pictures takes seconds, in which no window may stand still. */
import { answerRequests } from '../answer-requests.ts';
import { normalizedPicture } from './normalize.ts';
import type { ImageWork } from './work.ts';

answerRequests<ImageWork>({
  normalize(request, handOver) {
    const picture = normalizedPicture(request);
    handOver(picture);
    return picture;
  },
});
