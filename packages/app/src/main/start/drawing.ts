/**
 * What slides are drawn with, in windows and beside them: the files of their folders, the pictures that stand for movies
 * and huge pictures, the letters of 3D texts, and the sizes of words.
 */
import { reportUnexpectedError } from '@velmora/core/messages/caught-errors';
import type { HiddenPages, Serving } from '@velmora/shell/desktop-shell';
import { stateFolder } from '@velmora/storage/files/state-folder';
import { LetterModels } from '../ai/text-models/letter-models.ts';
import { SlidePictures, type ShownSlides } from '../capture/thumbnails/slide-pictures.ts';
import { ThumbnailPainter } from '../capture/thumbnails/thumbnail-painter.ts';
import { findMediaTools } from '../media-tools/run-tool.ts';
import { VideoStills } from '../media/movie-stills/video-stills.ts';
import { StillWorkQueue } from '../media/movie-stills/work-queue.ts';
import { ShownPictures } from '../media/shown-pictures.ts';
import { WebVideoPosters } from '../media/web-video-posters.ts';
import { SPACE_STILL_TYPE } from '../requests/slide-pictures.ts';
import { endedSlideHtml } from '../runtime/build/ended-slides.ts';
import { MeasuringPage } from '../runtime/text-sizes/measuring-page.ts';
import { HeldFolders } from '../serving/held-folders.ts';
import { keptPictures } from './kept-pictures.ts';
import type { ApplicationParts } from './parts.ts';

/** How many pictures of movies are made side by side. */
const STILLS_AT_ONCE = 2;

/**
 * The set that the painter of thumbnails gets whole, and that exports and shows draw with too. One
 * set means shared caches and queues.
 */
export interface Drawing extends Pick<ApplicationParts, 'stills' | 'posters' | 'shownPictures' | 'scratch'> {
  readonly hiddenPages: HiddenPages;
  readonly serving: Serving;
  readonly heldFolders: HeldFolders;
  readonly measuringPage: MeasuringPage;
}

interface Needed extends Pick<ApplicationParts, 'shell' | 'stateFolder' | 'restGate' | 'quitState' | 'scratch'> {
  /** The script that works on 3D models. */
  readonly modelWorker: string;
  /** The presentation whose files have this key, while a window shows it. */
  readonly shownWith: (fileKey: string) => ShownSlides | undefined;
}

interface DrawingServices extends Pick<ApplicationParts, 'slidePictures' | 'spaceStills'> {
  readonly drawing: Drawing;
  readonly letterModels: LetterModels;
}

/**
 * Builds a circle: the held folders read slide pictures, whose painter draws with those same
 * folders. The folders therefore come first and reach slidePictures through a callback, which may
 * run only once this function is done.
 */
export function drawingServices({
  shell,
  stateFolder: folder,
  restGate,
  quitState,
  scratch,
  modelWorker,
  shownWith,
}: Needed): DrawingServices {
  const { hiddenPages, serving } = shell;
  const kept = keptPictures(folder);
  // Shares its cache with the stills of movies below.
  const posters = new WebVideoPosters(kept.stills);
  const stills = new VideoStills({
    tools: findMediaTools(),
    cache: kept.stills,
    queue: new StillWorkQueue(STILLS_AT_ONCE, restGate),
    report: reportUnexpectedError,
  });
  const shownPictures = new ShownPictures({
    hiddenPages,
    cache: kept.shown,
    queue: new StillWorkQueue(1, restGate),
    // The left side stops the report: once the application is ending, the error is dropped.
    report: (error) => quitState.ending || reportUnexpectedError(error), // pages that draw go with the application
  });
  const letters = stateFolder(folder, 'letter-models');
  const heldFolders = new HeldFolders(serving, {
    // The three sources are asked in turn, and the next one only when the one before has nothing.
    // A name found among the movie stills never reaches the posters or the shown pictures.
    readStill: async (name) =>
      (await stills.read(name)) ?? (await posters.read(name)) ?? (await shownPictures.read(name)),
    isAwaited: (picture) => shownPictures.isAwaited(picture),
    letters,
    // Answers only for a presentation that a window shows. For any other key it gives null without
    // looking for a kept picture.
    readSlide: async (key, slideId) => {
      const shown = shownWith(key);
      return shown ? slidePictures.kept(shown, slideId) : null;
    },
    // Only the bytes are passed on, and a picture that isn't kept becomes null.
    readSpace: async (name) => (await kept.spaces.read(name, SPACE_STILL_TYPE))?.bytes ?? null,
  });
  const measuringPage = new MeasuringPage(hiddenPages);
  const drawing = { hiddenPages, serving, heldFolders, measuringPage, stills, posters, shownPictures, scratch };
  // Made after the drawing because its painter needs it. As with other detached functions, paint
  // has to work without its object.
  const slidePictures = new SlidePictures({
    paint: new ThumbnailPainter(drawing).paint,
    ended: endedSlideHtml,
    kept: kept.slides,
    gate: restGate,
    report: reportUnexpectedError,
  });
  // Gets the same folder as the held folders above, so the two must stay in step: with different
  // folders, letters kept by one wouldn't be found by the other.
  const letterModels = new LetterModels(letters, modelWorker, measuringPage);
  return { drawing, letterModels, slidePictures, spaceStills: kept.spaces };
}
