/** Films and sounds: those in the presentation's files, those of the web, and the soundtrack. */
import { renderFileReference } from '@velmora/core/base/names/resource-keys';
import { text } from '@velmora/core/interface/text/current-text';
import type { MediaTrim, Point } from '@velmora/core/objects/records/property-values';
import type { Soundtrack } from '@velmora/core/presentation/file/records';
import { movieFrameOf } from '@velmora/core/scene/movie-frame';
import type { AudioNode, VideoNode, WebVideoNode } from '@velmora/core/scene/node-types';
import { nameByContent } from '../../../media/file-kinds.ts';
import { mediaLength } from '../../../media-tools/media-length.ts';
import { movieOf } from '../../../output/file-addresses.ts';
import { objectShapeName, SOUNDTRACK_NAME } from '../element-names.ts';
import { type SlideContext, warnAbout } from '../export-context.ts';
import type { PackedFile } from '../package/elements.ts';
import type { MediaPlayback } from '../slide-records.ts';
import { addEmptyFrame, emptyPicture } from './empty-frame.ts';
import { addPicture } from './picture-element.ts';
import { pictureRecord } from './picture-records.ts';
import { AUDIO_MARKER_SIZE, audioMarker } from './pictures.ts';
import { type MediaResource, packed } from './read-resource.ts';

// Films

/** What PowerPoint plays on every computer. */
const PLAYED_VIDEO = 'video/mp4';

/**
 * The film hangs on a picture: the cover is placed under the node's shape name, the film goes
 * along as what it plays, and the picture record and the playback are stored under the same name.
 * A node marked as empty adds nothing and warns of nothing.
 */
export async function addVideo(node: VideoNode, slide: SlideContext): Promise<void> {
  if (node.empty) return;
  const { media } = slide.deck;
  const name = objectShapeName(node.id);
  const warn = warnAbout(node, slide);
  const [video, poster] = [await media.read(node.target, 'video'), await media.read(node.poster, 'poster')];
  // A still from the film is taken only where no poster could be read, as a given poster goes
  // before it.
  const cover = poster ?? (video && (await stillOf(node, video, slide)));
  const placed = { frame: node.frame, hidden: !node.visible };
  if (node.dropShadow && (video ?? cover)) warn(text.pptx.videoShadow);
  if (node.grayscale > 0 && node.grayscale < 1) warn(text.pptx.partialGrayscale);
  if (poster?.warning) warn(poster.warning);

  if (!video && !cover) {
    await addEmptyFrame('video', node, slide);
    return warn(text.pptx.unavailableMedia('video'));
  }
  // A film without poster or still needs some picture to hang on, so an empty one takes the
  // cover's place. If that can't be made either, nothing is added.
  const file = cover?.file ?? (await emptyPicture('video', node.frame, slide))?.file;
  if (!file) return;
  // The fades are worked into a copy of the film. Where there is no such copy the film goes in as
  // it was read, and the author is warned of the fades further down.
  const faded = video && (await fadedVideo(node, video, slide));
  const played = faded ?? video?.file;
  addPicture(slide, name, { file }, { ...placed, ...(played && { plays: { kind: 'video', file: played } }) });
  slide.pictures.set(name, pictureRecord(node.frame, cover?.size, node));
  // The cover has been placed by now without anything to play. The checks below need a film, so
  // they end here.
  if (!video) return warn(text.pptx.unavailableVideoPoster);

  if (!(await playsEverywhere(node, video, slide))) warn(text.pptx.videoFormat);
  if (!cover) warn(text.pptx.videoPoster);
  if ((node.fadeIn || node.fadeOut) && !faded) warn(text.pptx.videoFade);
  // Only the trim is passed on: the fades are in the sound already or have been warned of, and
  // would otherwise come twice. The copy with fades isn't cut, so times measured on the file that
  // was read hold for it too.
  await addPlayback(name, video, { mediaTrim: node.mediaTrim }, slide);
}

/** PowerPoint’s own fades would darken the picture, too, so those of the sound come in the file. */
async function fadedVideo(
  { fadeIn, fadeOut, mediaTrim }: VideoNode,
  { path, record }: MediaResource,
  { deck }: SlideContext,
): Promise<PackedFile | undefined> {
  // The film's pictures are copied unchanged into an MP4, so only a film that is one already is
  // taken.
  if ((!fadeIn && !fadeOut) || record.mime !== PLAYED_VIDEO) return undefined;
  const length = await mediaLength(path, deck.signal);
  if (length === null) return undefined;
  // The fades have to lie within what is played. A trim from 2 to 20 in a film of 10 seconds gives
  // a pass from 2 to 10, and a fade out of 3 seconds then starts at 7.
  const pass = { from: mediaTrim?.start ?? 0, to: Math.min(length, mediaTrim?.end ?? length) };
  return deck.made.fadedVideo(path, { fadeIn, fadeOut }, pass);
}

/** An MP4 may hold a picture that few can play, such as that of a phone. What the browser can't play counts as one. */
async function playsEverywhere(node: VideoNode, { record }: MediaResource, slide: SlideContext): Promise<boolean> {
  const movie = movieOf(record);
  if (record.mime !== PLAYED_VIDEO || !movie) return false;
  const still = await slide.deck.services.stills?.get(movie, node.posterTime ?? node.mediaTrim?.start ?? 0);
  // Only a still marked as unplayable counts against the film. Without the service for stills, or
  // without an answer from it, the film passes as playable.
  return !still?.unplayable;
}

type Cover = Pick<MediaResource, 'file' | 'size'>;

async function stillOf(node: VideoNode, { record }: MediaResource, slide: SlideContext): Promise<Cover | undefined> {
  const [frame, movie, { stills }] = [movieFrameOf(node), movieOf(record), slide.deck.services];
  // Each step needs the one before it: a frame to show, a movie to take it from, a still of that
  // moment and then its bytes. If one is missing there is no cover.
  const still = frame && movie && (await stills?.get(movie, frame.time));
  const bytes = still && (await stills?.read(still.hash));
  return bytes ? { file: packed(bytes, 'image/png'), size: still.size } : undefined;
}

/**
 * Places a picture alone, without anything to play, and so warns in every case. Without a poster
 * an empty frame marks the place.
 */
export async function addWebVideo(node: WebVideoNode, slide: SlideContext): Promise<void> {
  const warn = warnAbout(node, slide);
  const { media, services } = slide.deck;
  const { id, frame, rotation, opacity, visible, url } = node;
  const name = objectShapeName(id);
  const given = await media.read(node.poster, 'poster');
  // The poster kept for the address is asked for only when the node's own can't be read.
  const kept = given ? undefined : await services.posters?.get(url);
  const bytes = kept && (await services.posters?.read(kept.hash));
  const poster: Cover | undefined = given ?? (kept && bytes ? { file: webPoster(bytes), size: kept.size } : undefined);
  if (poster) {
    addPicture(slide, name, poster, { frame, hidden: !visible });
    slide.pictures.set(name, pictureRecord(frame, poster.size, { rotation, opacity }));
    if (given?.warning) warn(given.warning);
  } else {
    await addEmptyFrame('video', node, slide);
  }
  warn(text.pptx.webVideo);
}

function webPoster(bytes: Uint8Array): PackedFile {
  // The kept poster is read as mere bytes, so its type is told from the first 16 of them.
  const { mime } = nameByContent('poster', bytes.subarray(0, 16)).type;
  return packed(bytes, mime);
}

// Sounds

const RARELY_PLAYED = new Set(['audio/ogg', 'audio/flac']);

/**
 * Times in seconds. An audio node fits this as it is; films pass their trim alone and the
 * soundtrack its fades alone.
 */
interface Playing {
  readonly mediaTrim?: MediaTrim | undefined;
  readonly fadeIn?: number | undefined;
  readonly fadeOut?: number | undefined;
}

export async function addAudio(node: AudioNode, slide: SlideContext): Promise<void> {
  const { id, target, iconPosition, visible } = node;
  const warn = warnAbout(node, slide);
  const sound = await slide.deck.media.read(target, 'audio');
  const name = objectShapeName(id);
  // A sound whose sign can't be drawn is treated like one that can't be read, since it would have
  // nothing to hang on.
  if (!sound || !(await addSound(name, sound.file, iconPosition, slide, !visible))) {
    return warn(text.pptx.audioUnavailable);
  }
  if (RARELY_PLAYED.has(sound.record.mime ?? '')) warn(text.pptx.audioFormat);
  await addPlayback(name, sound, node, slide);
}

/** Answers whether there is a sign for it: PowerPoint has no sounds without one. */
async function addSound(
  name: string,
  file: PackedFile,
  { x, y }: Point,
  slide: SlideContext,
  hidden = false,
): Promise<boolean> {
  const marker = await audioMarker(slide);
  if (!marker) return false;
  const frame = { x, y, width: AUDIO_MARKER_SIZE, height: AUDIO_MARKER_SIZE };
  addPicture(slide, name, { file: marker }, { frame, hidden, plays: { kind: 'audio', file } });
  return true;
}

/** Its sign stands beside the slide, where the audience doesn't see it. */
export async function addSoundtrack({ files, fadeIn, fadeOut }: Soundtrack, slide: SlideContext): Promise<void> {
  const { media, made } = slide.deck;
  const references = files.map((file) => renderFileReference('presentation', file));
  // The answers keep the order of the files, whichever is read first, so the sounds are joined in
  // the order of the soundtrack.
  const sounds = await Promise.all(references.map((each) => media.read(each, 'audio')));
  const there = sounds.filter((sound) => sound !== undefined);
  const [first] = there;
  const isJoined = there.length > 1;
  const joined = isJoined
    ? await made.joinedSound(
        there.map(({ path }) => path),
        { fadeIn, fadeOut },
      )
    : undefined;
  // When joining fails there is no falling back to the first sound: the soundtrack is left out and
  // the warning below tells of it.
  const file = isJoined ? joined : first?.file;
  // A sign 60 wide that starts at -90 ends at -30, clear of the slide's left edge.
  const place = { x: -1.5 * AUDIO_MARKER_SIZE, y: 0 };
  const isAdded = file !== undefined && (await addSound(SOUNDTRACK_NAME, file, place, slide));
  // This also warns when some of the sounds are missing and the others do play.
  if (!isAdded || there.length < files.length) slide.warn(text.pptx.audioUnavailable);
  // A joined sound has its fades in the file already, so only a single one gets them as playback.
  if (!isAdded || isJoined || !first) return;
  if (RARELY_PLAYED.has(first.record.mime ?? '')) slide.warn(text.pptx.audioFormat);
  await addPlayback(SOUNDTRACK_NAME, first, { fadeIn, fadeOut }, slide);
}

// Playing

async function addPlayback(
  name: string,
  { path }: MediaResource,
  playing: Playing,
  { played, deck }: SlideContext,
): Promise<void> {
  const { mediaTrim, fadeIn, fadeOut } = playing;
  if (!mediaTrim && !fadeIn && !fadeOut) return;
  const seconds = await mediaLength(path, deck.signal);
  // Without a known length the trim at the end and the fit of the fades can't be reckoned, so
  // nothing is recorded.
  const playback = seconds === null ? undefined : mediaPlayback(playing, seconds);
  if (playback) played.set(name, playback);
}

/** What is played of a file that lasts so many seconds. Nothing when that is all of it, as it is. */
export function mediaPlayback(
  { mediaTrim, fadeIn = 0, fadeOut = 0 }: Playing,
  seconds: number,
): MediaPlayback | undefined {
  // Seconds come in and whole milliseconds go out. The trim changes its meaning on the way: it
  // becomes what is cut off at either end, so an end at 7.5 of 10 seconds turns into 2500.
  const { start: from = 0, end: to = seconds } = mediaTrim ?? {};
  const start = Math.round(Math.min(from, seconds) * 1000);
  const end = Math.max(0, Math.round((seconds - Math.min(to, seconds)) * 1000));
  // Rounded down, so that what is left never counts as longer than the file. Less than a
  // millisecond counts as nothing to play.
  const length = Math.floor(seconds * 1000) - start - end;
  if (length < 1) return { empty: true };
  // Both fades keep their proportion where the sound is shorter than they are together.
  const fit = Math.min(1, length / (1000 * (fadeIn + fadeOut)));
  // With 2000 ms left and fades of 3 and 1 seconds, the fit is 0.5 and they last 1500 and 500 ms.
  // Without fades the division gives infinity and the fit stays 1. Rounding down keeps both within
  // the length.
  const [rise, fall] = [fadeIn, fadeOut].map((each) => Math.floor(each * 1000 * fit)) as [number, number];
  const trim = { ...(start > 0 && { start }), ...(end > 0 && { end }) };
  const fade = { ...(rise > 0 && { in: rise }), ...(fall > 0 && { out: fall }) };
  const playback = {
    ...(Object.keys(trim).length > 0 && { trim }),
    ...(Object.keys(fade).length > 0 && { fade }),
  };
  return Object.keys(playback).length > 0 ? playback : undefined;
}
