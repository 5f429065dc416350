/**
 * Makes of what a provider sent a PNG with the proportions that were asked for. What can't be finished is kept as it
 * came, since it is paid for; but no slide may show it, because browsers draw half a picture without a word.
 */
import { text } from '@velmora/core/interface/text/current-text';
import { readFromBytes } from '@velmora/core/media/part-readings';
import { displayedSize, encodedPictureFacts } from '@velmora/core/media/pictures/encoded-pictures';
import { AuthorError } from '@velmora/core/messages/author-message';
import { reportUnexpectedError } from '@velmora/core/messages/caught-errors';
import type { HiddenPages } from '@velmora/shell/desktop-shell';
import { nameByContent } from '../../media/file-kinds.ts';
import { pictureDrawnAlone } from '../../media/redraw-picture.ts';
import type { ImageWork } from '../../workers/image-generation-worker/work.ts';
import type { TimedWorker } from '../../workers/timed-worker.ts';

export interface PictureWorkshop {
  /** Absent once the browser has ended. */
  readonly hiddenPages: HiddenPages | undefined;
  readonly worker: Pick<TimedWorker<ImageWork>, 'ask'>;
}

export interface FinishedPicture {
  readonly bytes: Uint8Array;
  readonly extension: string;
  /** A slide may show it. */
  readonly isWhole: boolean;
}

/** The largest pictures take some seconds, on a busy computer more. */
const SECONDS = 120;

/** @throws an `AuthorError` for what is no picture at all */
export async function finishedPicture(
  bytes: Uint8Array,
  aspectRatio: string,
  { hiddenPages, worker }: PictureWorkshop,
): Promise<FinishedPicture> {
  const { name, type } = nameByContent('picture.png', bytes.subarray(0, 16));
  const facts = readFromBytes(encodedPictureFacts(bytes.length, type.mime), bytes);
  if (!facts) throw new AuthorError(text.imageService.png.invalid);
  const asItCame = { bytes, extension: name.replace('picture.', ''), isWhole: false };
  const isPng = type.mime === 'image/png';
  if (!isPng && !hiddenPages) return asItCame;
  try {
    const png = isPng
      ? bytes
      : await pictureDrawnAlone(hiddenPages!, { bytes, mime: type.mime, drawnMime: 'image/png' }, displayedSize(facts));
    const whole = await worker.ask('normalize', { bytes: png, aspectRatio }, { seconds: SECONDS });
    return { bytes: whole, extension: 'png', isWhole: true };
  } catch (error) {
    reportUnexpectedError(error);
    return asItCame;
  }
}
