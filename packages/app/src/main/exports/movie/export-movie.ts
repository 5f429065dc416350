/**
 * A presentation as a movie: the show that plays by itself, filmed frame by frame, with its sounds. H.264 is encoded by the
 * pages that film; ProRes, which can be transparent, by a program that gets their pixels.
 */
import { rm } from 'node:fs/promises';
import { dirname, join } from 'node:path';
import { type MovieExportOptions, movieFileEnding } from '@velmora/core/automation/movie-options';
import { text } from '@velmora/core/interface/text/current-text';
import { AuthorError, isAuthorError } from '@velmora/core/messages/author-message';
import { errnoCode, isDriveFull } from '@velmora/core/messages/caught-errors';
import { writingInto } from '@velmora/storage/files/drive-refusals';
import { publishFileByClaim, removeQuietly, replaceFile } from '@velmora/storage/files/durable-writes';
import { stagedFileName } from '@velmora/storage/files/staged-names';
import type { MovieProgress } from '../../../shared/contracts/exports.ts';
import type { FilmedMovie } from '../../../shared/contracts/movie-page.ts';
import { frameSeconds, MOVIE_FRAME_RATE } from '../../../shared/movie/movie-clock.ts';
import { movieTimeline } from '../../../shared/movie/movie-timeline.ts';
import type { HiddenWork } from '../../capture/hidden-page.ts';
import { checkExportDocument, type ExportDocument } from '../../output/export-document.ts';
import {
  type DocumentServices,
  exportDocumentOf,
  type JoinedPresentation,
  PIXELS_IN_FILES,
} from '../../output/staged-document.ts';
import { writeMp4 } from '../../video-files/mp4-file.ts';
import type { ExportResult } from '../png-folder.ts';
import { type Filming, filmPackets, filmPixels } from './film-movie.ts';
import { filmedMovie } from './movie-course.ts';
import { mediaTools, movieFiles } from './movie-files.ts';
import { movieSize } from './movie-size.ts';
import { mixedSound } from './sound/mix-sounds.ts';
import { CHANNELS, MOVIE_SAMPLE_RATE } from './sound/decoded-sound.ts';
import { type MovieSound, movieSounds } from './sound/movie-sounds.ts';
import { FedTool } from './tool-input.ts';

export interface MovieOrder {
  readonly place: string;
  readonly options: MovieExportOptions;
  /** The file must not be there yet. */
  readonly newFile?: boolean | undefined;
  readonly signal?: AbortSignal | undefined;
  readonly onProgress?: (progress: MovieProgress) => void;
}

/**
 * Nothing is written at `place` before the movie is complete: writeMovie fills a staged file, with
 * the scratch folder for what comes between, and only then is that file put in its place. A
 * failure or a cancel before that leaves what lies there as it was.
 */
export async function writeMovieExport(
  services: HiddenWork & DocumentServices,
  presentation: JoinedPresentation,
  { place, options, newFile = false, signal = new AbortController().signal, onProgress = () => undefined }: MovieOrder,
): Promise<ExportResult> {
  onProgress({ phase: 'preparing' });
  const { slides } = options;
  const choice = { state: 'authored', ...(slides && { slides }) } as const;
  const document = await exportDocumentOf(presentation, services, choice, { across: PIXELS_IN_FILES, signal });
  const scratch = await services.scratch.temporary('movie-');
  // In the folder of the destination, thus as a rule on the same file system, where a finished
  // file can be moved without copying it.
  const staged = join(dirname(place), stagedFileName());
  try {
    await checkExportDocument(document);
    const write = async () => {
      await writeMovie(services, document, { options, scratch, staged, signal, onProgress });
      // A cancel may come when the last encoder has just ended; here it still stops the export
      // before `place` is touched.
      signal.throwIfAborted();
      await (newFile ? publishFileByClaim(staged, place, { signal }) : replaceFile(staged, place, { signal }));
    };
    await writingInto(dirname(place), write, text.export.driveFull);
    return { outputFiles: [place] };
  } catch (error) {
    // After a cancel the tools fail in ways of their own; the caller gets the signal's reason
    // instead of these.
    signal.throwIfAborted();
    throw error;
  } finally {
    await removeQuietly(staged);
    // An error thrown in here would take the place of the result or of the first error, so a
    // scratch folder that can't be removed is passed over.
    await rm(scratch, { recursive: true, force: true }).catch(() => undefined);
    await document.cleanup();
  }
}

interface Writing extends Pick<MovieOrder, 'options'> {
  readonly signal: AbortSignal;
  readonly onProgress: (progress: MovieProgress) => void;
  readonly scratch: string;
  readonly staged: string;
}

/**
 * The order follows from what each step needs: the timeline takes the lengths of the files, the
 * course takes the timeline, and the sounds take the plays of the course. At the end the whole
 * movie lies at `staged`.
 */
async function writeMovie(
  hidden: HiddenWork,
  document: ExportDocument,
  { options, scratch, staged, signal, onProgress }: Writing,
): Promise<void> {
  const files = await movieFiles(document, signal);
  const durations = new Map(Array.from(files, ([source, { duration }]) => [source, duration]));
  const timeline = movieTimeline(document.slides, options, durations);
  const size = movieSize(document, options.resolution);
  const filmed = await filmedMovie(document, timeline, size, signal);
  const movie: FilmedMovie = { ...filmed, ...(options.transparentBackground && { transparent: true }) };
  const frames = Math.max(1, timeline.frames); // without delays a lone slide would leave at once
  const seconds = frameSeconds(frames);
  const sounds = movieSounds(movie.plays.flat(), document.soundtrack, files, seconds);
  const onFrames = (done: number) => onProgress({ phase: 'creating', fraction: done / frames });
  const filming = { hidden, document, movie, frames, signal, onFrames };
  // With sounds the pictures go into the scratch folder first, and addSound writes the staged file
  // from them. Without any, the filmed file is already the result, and nothing is left to do after
  // it.
  const silent = sounds.length > 0 ? join(scratch, 'silent') : staged;
  onFrames(0);
  try {
    await (options.codec === 'prores4444' ? filmProRes : filmH264)(filming, silent);
  } catch (error) {
    // Three kinds of errors pass as they are: those with a sentence for the author, those of the
    // system with a code, such as a full drive, which writingInto gets to see, and whatever
    // follows a cancel. The rest become one sentence, with the error as its cause.
    const isTold = isAuthorError(error) || errnoCode(error) !== undefined || signal.aborted;
    throw isTold ? error : new AuthorError(text.movie.encodingFailed, { cause: error });
  }
  onProgress({ phase: 'finishing' });
  if (sounds.length === 0) return;
  const onSound = (done: number) => onProgress({ phase: 'finishing', fraction: done / seconds });
  await addSound(silent, { path: staged, format: movieFileEnding(options) }, { sounds, seconds, signal, onSound });
}

async function filmH264(filming: Filming, path: string): Promise<void> {
  const request = { path, fps: MOVIE_FRAME_RATE, frames: filming.frames };
  await writeMp4(request, (write) => filmPackets(filming, write));
}

/**
 * Standard input carries frames or samples, so ffmpeg must not read it for key commands, and it
 * can't ask there whether to overwrite a file.
 */
const QUIET = ['-hide_banner', '-loglevel', 'error', '-nostdin', '-y'] as const;

/** Video editors take colours as television has them. */
const TELEVISION = [
  'scale=out_color_matrix=bt709:out_range=tv',
  'setparams=colorspace=bt709:color_primaries=bt709:color_trc=bt709:range=tv',
].join(',');

async function filmProRes(filming: Filming, path: string): Promise<void> {
  const { width, height } = filming.movie.size;
  // Raw pixels have no header, so their form, size and rate stand before the input. Each frame
  // must have exactly width × height × 4 bytes, 8,294,400 at 1920 × 1080; with another number all
  // later frames would be shifted.
  const pixels = ['-f', 'rawvideo', '-pix_fmt', 'rgba', '-s', `${width}x${height}`, '-r', String(MOVIE_FRAME_RATE)];
  const depth = filming.movie.transparent ? 'yuva444p10le' : 'yuv444p10le';
  const form = ['-vf', TELEVISION, '-pix_fmt', depth, '-c:v', 'prores_ks', '-profile:v', '4444', '-vendor', 'apl0'];
  const words = [...QUIET, ...pixels, '-i', 'pipe:0', ...form, '-f', 'mov', path];
  const encoder = new FedTool(mediaTools().ffmpeg, words, filming.signal);
  // filmPixels waits for each write, so an encoder that takes its time holds the pages back too.
  await filmPixels(filming, (frame) => encoder.write(frame));
  await encoder.finish();
}

interface AddedSound {
  readonly sounds: readonly MovieSound[];
  readonly seconds: number;
  readonly signal: AbortSignal;
  /** Hears up to which second it is mixed. */
  readonly onSound: (seconds: number) => void;
}

/** The pictures are copied as they are. */
async function addSound(
  silent: string,
  { path, format }: { readonly path: string; readonly format: 'mp4' | 'mov' },
  { sounds, seconds, signal, onSound }: AddedSound,
): Promise<void> {
  const { ffmpeg } = mediaTools();
  const samples = ['-f', 'f32le', '-ar', String(MOVIE_SAMPLE_RATE), '-ac', String(CHANNELS), '-i', 'pipe:0'];
  const form = ['-map', '0:v:0', '-map', '1:a:0', '-c:v', 'copy', '-c:a', 'aac', '-b:a', '192k'];
  const words = [...QUIET, '-i', silent, ...samples, ...form, '-movflags', '+faststart', '-f', format, path];
  try {
    const mixer = new FedTool(ffmpeg, words, signal);
    let mixed = 0;
    for await (const block of mixedSound(ffmpeg, sounds, seconds, signal)) {
      // Takes the whole buffer beneath the block, so a block must fill its buffer: of a part of a
      // larger one, the rest would be sent along.
      await mixer.write(new Uint8Array(block.buffer));
      // A block counts the samples of all channels: with 2 channels at 48,000 a second, 96,000 of
      // them would be one second.
      mixed += block.length / CHANNELS / MOVIE_SAMPLE_RATE;
      onSound(mixed);
    }
    await mixer.finish();
  } catch (error) {
    signal.throwIfAborted();
    // Passed on bare for writingInto, since the sentence about failed sound would hide that the
    // drive is full.
    if (isDriveFull(error)) throw error;
    throw new AuthorError(text.movie.soundFailed, { cause: error });
  }
}
