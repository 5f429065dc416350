/** Films and sounds: those in the presentation's files, those of the web, and the soundtrack. */
import { renderFileReference, type ResourceReference } from '@velmora/core/base/names/resource-keys';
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
import type { MediaPlayback, Warn } from '../slide-records.ts';
import { addPicture } from './picture-element.ts';
import { pictureRecord } from './picture-records.ts';
import { addEmptyFrame, AUDIO_MARKER_SIZE, audioMarker } from './pictures.ts';
import { type MediaResource, packed } from './read-resource.ts';

// Films

/** What PowerPoint plays on every computer. */
const PLAYED_VIDEO = 'video/mp4';

export async function addVideo(node: VideoNode, slide: SlideContext): Promise<void> {
  if (node.empty) return;
  const { media } = slide.deck;
  const name = objectShapeName(node.id);
  const warn = warnAbout(node, slide);
  const [video, poster] = [await media.read(node.target, 'video'), await media.read(node.poster, 'poster')];
  const cover = poster ?? (video && (await stillOf(node, video, slide)));
  const placed = { frame: node.frame, hidden: !node.visible };
  if (node.dropShadow && (video ?? cover)) warn(text.pptx.videoShadow);
  if (node.grayscale > 0 && node.grayscale < 1) warn(text.pptx.partialGrayscale);
  if (poster?.warning) warn(poster.warning);

  if (!video && !cover) {
    addEmptyFrame(slide, name, node.frame, node.rotation);
    return warn(text.pptx.unavailableMedia('video'));
  }
  const file = cover?.file ?? (await blackPicture(slide));
  if (!file) return;
  addPicture(slide, name, { file }, { ...placed, ...(video && { plays: { kind: 'video', file: video.file } }) });
  slide.pictures.set(name, pictureRecord(node.frame, cover?.size, node));
  if (!video) return warn(text.pptx.unavailableVideoPoster);

  if (video.record.mime !== PLAYED_VIDEO) warn(text.pptx.videoFormat);
  if (!cover) warn(text.pptx.videoPoster);
  if (node.fadeIn || node.fadeOut) warn(text.pptx.videoFade);
  await addPlayback(name, video, { mediaTrim: node.mediaTrim }, slide);
}

type Cover = Pick<MediaResource, 'file' | 'size'>;

async function stillOf(node: VideoNode, { record }: MediaResource, slide: SlideContext): Promise<Cover | undefined> {
  const [frame, movie, { stills }] = [movieFrameOf(node), movieOf(record), slide.deck.services];
  const still = frame && movie && (await stills?.get(movie, frame.time));
  const bytes = still && (await stills?.read(still.hash));
  return bytes ? { file: packed(bytes, 'image/png'), size: still.size } : undefined;
}

/** PowerPoint wants a picture for each film. */
async function blackPicture({ deck }: SlideContext): Promise<PackedFile | undefined> {
  const bytes = Buffer.from(
    '<svg xmlns="http://www.w3.org/2000/svg" width="16" height="9"><path d="M0 0h16v9H0z"/></svg>',
  );
  const source = { bytes, mime: 'image/svg+xml', drawnMime: 'image/png' };
  const png = await deck.drawing?.redrawn(source, { width: 16, height: 9 });
  return png && packed(png, 'image/png');
}

export async function addWebVideo(node: WebVideoNode, slide: SlideContext): Promise<void> {
  const warn = warnAbout(node, slide);
  const { media, services } = slide.deck;
  const { id, frame, rotation, opacity, visible, url } = node;
  const name = objectShapeName(id);
  const given = await media.read(node.poster, 'poster');
  const kept = given ? undefined : await services.posters?.get(url);
  const bytes = kept && (await services.posters?.read(kept.hash));
  const poster: Cover | undefined = given ?? (kept && bytes ? { file: webPoster(bytes), size: kept.size } : undefined);
  if (poster) {
    addPicture(slide, name, poster, { frame, hidden: !visible });
    slide.pictures.set(name, pictureRecord(frame, poster.size, { rotation, opacity }));
    if (given?.warning) warn(given.warning);
  } else {
    addEmptyFrame(slide, name, frame);
  }
  warn(text.pptx.webVideo);
}

function webPoster(bytes: Uint8Array): PackedFile {
  const { mime } = nameByContent('poster', bytes.subarray(0, 16)).type;
  return packed(bytes, mime);
}

// Sounds

const RARELY_PLAYED = new Set(['audio/ogg', 'audio/flac']);

interface Playing {
  readonly mediaTrim?: MediaTrim | undefined;
  readonly fadeIn?: number | undefined;
  readonly fadeOut?: number | undefined;
}

export function addAudio(node: AudioNode, slide: SlideContext): Promise<void> {
  const { id, target, iconPosition, mediaTrim, fadeIn, fadeOut, visible } = node;
  const playing = { mediaTrim, fadeIn, fadeOut };
  return addSound(objectShapeName(id), target, iconPosition, playing, slide, warnAbout(node, slide), !visible);
}

async function addSound(
  name: string,
  target: ResourceReference,
  { x, y }: Point,
  playing: Playing,
  slide: SlideContext,
  warn: (sentence: string) => void,
  hidden = false,
): Promise<void> {
  const sound = await slide.deck.media.read(target, 'audio');
  const marker = sound && (await audioMarker(slide));
  if (!sound || !marker) return warn(text.pptx.audioUnavailable);
  const frame = { x, y, width: AUDIO_MARKER_SIZE, height: AUDIO_MARKER_SIZE };
  addPicture(slide, name, { file: marker }, { frame, hidden, plays: { kind: 'audio', file: sound.file } });
  if (RARELY_PLAYED.has(sound.record.mime ?? '')) warn(text.pptx.audioFormat);
  await addPlayback(name, sound, playing, slide);
}

/** Its sign stands beside the slide, where the audience doesn't see it. */
export async function addSoundtrack({ files, fadeIn, fadeOut }: Soundtrack, slide: SlideContext): Promise<void> {
  const place = { x: -1.5 * AUDIO_MARKER_SIZE, y: 0 };
  const warn: Warn = (sentence) => slide.warn(sentence);
  const [first] = files;
  if (first === undefined) return;
  const target = renderFileReference('presentation', first);
  await addSound(SOUNDTRACK_NAME, target, place, { fadeIn, fadeOut }, slide, warn);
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
  const playback = seconds === null ? undefined : mediaPlayback(playing, seconds);
  if (playback) played.set(name, playback);
}

/** What is played of a file that lasts so many seconds. Nothing when that is all of it, as it is. */
export function mediaPlayback(
  { mediaTrim, fadeIn = 0, fadeOut = 0 }: Playing,
  seconds: number,
): MediaPlayback | undefined {
  const { start: from = 0, end: to = seconds } = mediaTrim ?? {};
  const start = Math.round(Math.min(from, seconds) * 1000);
  const end = Math.max(0, Math.round((seconds - Math.min(to, seconds)) * 1000));
  const length = Math.floor(seconds * 1000) - start - end;
  if (length < 1) return { empty: true };
  // Both fades keep their proportion where the sound is shorter than they are together.
  const fit = Math.min(1, length / (1000 * (fadeIn + fadeOut)));
  const [rise, fall] = [fadeIn, fadeOut].map((each) => Math.floor(each * 1000 * fit)) as [number, number];
  const trim = { ...(start > 0 && { start }), ...(end > 0 && { end }) };
  const fade = { ...(rise > 0 && { in: rise }), ...(fall > 0 && { out: fall }) };
  const playback = {
    ...(Object.keys(trim).length > 0 && { trim }),
    ...(Object.keys(fade).length > 0 && { fade }),
  };
  return Object.keys(playback).length > 0 ? playback : undefined;
}
