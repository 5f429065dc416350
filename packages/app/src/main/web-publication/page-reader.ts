/**
 * Reads the record of a publication as the publishing service does: whoever uploads one could have written anything into it.
 * The first thing that doesn't belong there is refused by its place.
 */
import { setImmediate as othersTurn } from 'node:timers/promises';
import { checkShowSchedule } from '@velmora/core/animation/schedule/check-schedule';
import { isPlainRecord, type PlainRecord } from '@velmora/core/base/data/plain-data';
import { isSha256Hex } from '@velmora/core/base/digests';
import { isIconName } from '@velmora/core/base/icon-names';
import { canonicalLocale } from '@velmora/core/base/locales/locale-tags';
import { finiteNumber } from '@velmora/core/base/numbers/rounding';
import { LINE_BREAKS_AND_CONTROLS } from '@velmora/core/base/text/character-classes';
import { SERVED_FONT_FACES } from '@velmora/core/media/fonts/served-font-faces';
import { parseWebVideoUrl } from '@velmora/core/objects/records/web-video-links';
import {
  canonicalPresentationSelfPlaying,
  canonicalPresentationTransition,
} from '@velmora/core/presentation/file/settings';
import {
  PUBLICATION_FORMAT,
  type PublicationPage,
  publishedSlideId,
} from '../../shared/web-publication/page-record.ts';
import { playerTexts } from '../../shared/web-publication/player-texts.ts';
import { checkSection, type PublishedPaths } from './allowed-markup.ts';
import { readLayers } from './layer-reader.ts';
import { sectionStyle } from './publish-markup.ts';
import { demand, isAbove, isFile, isFrom, isObjectId, list, readNumbers, record, within } from './record-checks.ts';

/** The record as it is. Others get their turn after each slide. @param files the paths of all files that came with it */
export async function readPublicationPage(value: unknown, files: PublishedPaths): Promise<PublicationPage> {
  const page = record(value, 'page', PAGE, ['soundtrack', 'selfPlaying']);
  demand(page.format === PUBLICATION_FORMAT, 'format');
  demand(typeof page.locale === 'string' && canonicalLocale(page.locale) !== null, 'language');
  demand(typeof page.title === 'string' && ONE_LINE.test(page.title), 'title');
  readTexts(page.texts, 'texts', playerTexts());
  demand(isAbove(page.width, 0) && isAbove(page.height, 0), 'size');
  for (const [index, font] of list(page.fonts, 'fonts').entries()) readFont(font, `font ${index + 1}`);
  demand(page.css === sectionStyle(page.width, page.height), 'style sheet');

  const slides = list(page.slides, 'slides');
  const sections = list(page.sections, 'slides');
  demand(slides.length > 0 && slides.length === sections.length, 'slides');
  const layers: boolean[] = [];
  for (const [index, slide] of slides.entries()) {
    readSlide(slide, `slide ${index + 1}`, files);
    const section = sections[index];
    demand(typeof section === 'string', `section ${index + 1}`);
    layers.push(checkSection(section, publishedSlideId(index + 1), files).isLayered);
    await othersTurn();
  }
  within('schedule', () => checkShowSchedule(page.schedule, slides as never));
  readLayers(value as PublicationPage, layers, files);
  if (page.soundtrack !== undefined) readSoundtrack(page.soundtrack, files);
  if (page.selfPlaying !== undefined) {
    within('self-playing setting', () => canonicalPresentationSelfPlaying(page.selfPlaying));
  }
  const player = record(page.player, 'player', ['script', 'scene3d', 'css']);
  for (const name of ['script', 'scene3d', 'css']) demand(isSha256Hex(player[name]), `player.${name}`);
  return value as PublicationPage;
}

const PAGE = [
  'format',
  'locale',
  'title',
  'texts',
  'width',
  'height',
  'fonts',
  'css',
  'sections',
  'slides',
  'schedule',
  'player',
];
const ONE_LINE = new RegExp(`^[^${LINE_BREAKS_AND_CONTROLS}]{1,1000}$`, 'u');

/** As many words as the model has, and nothing else. */
function readTexts(value: unknown, place: string, model: object): void {
  const texts = record(value, place, Object.keys(model));
  for (const [name, part] of Object.entries(model)) {
    const here = `${place}.${name}`;
    if (typeof part === 'object') readTexts(texts[name], here, part);
    else demand(typeof texts[name] === 'string' && ONE_LINE.test(texts[name]), here);
  }
}

function readFont(value: unknown, place: string): void {
  const font = record(value, place, ['family', 'weight', 'style', 'sha256']);
  demand(typeof font.family === 'string', `${place}.family`);
  const isServed = SERVED_FONT_FACES.some((face) => {
    return (['family', 'weight', 'style', 'sha256'] as const).every((name) => face[name] === font[name]);
  });
  if (!isServed) throw new TypeError(`The published page’s font ${font.family} isn’t one the service serves`);
}

function readSoundtrack(value: unknown, files: PublishedPaths): void {
  const soundtrack = record(value, 'soundtrack', ['sources', 'loop', 'volume'], ['fadeIn', 'fadeOut']);
  const sources = list(soundtrack.sources, 'soundtrack.sources');
  demand(sources.length > 0 && sources.every((source) => isFile(source, files)), 'soundtrack.sources');
  readLoudness(soundtrack, 'soundtrack');
}

// A slide

function readSlide(value: unknown, place: string, files: PublishedPaths): void {
  const needed = ['motion', 'media', 'animationScene'];
  const { motion, media, animationScene, still } = record(value, place, needed, ['scene3d', 'still']);
  const { transition, automaticTransition } = record(
    motion,
    `${place}.motion`,
    [],
    ['transition', 'automaticTransition'],
  );
  if (transition !== undefined) within(`${place}.transition`, () => canonicalPresentationTransition(transition));
  if (automaticTransition !== undefined) {
    const { delay } = record(automaticTransition, `${place}.automaticTransition`, ['delay']);
    demand(isFrom(delay, 0), `${place}.automaticTransition.delay`);
  }
  for (const [index, medium] of list(media, `${place}.media`).entries()) {
    readMedium(medium, `${place}.media ${index}`, files);
  }
  readScene(animationScene, `${place}’s animation`, files);
  if (still !== undefined) readScene(still, `${place}’s still`, files);
}

const PLAYED = ['kind', 'objectId', 'src', 'autoplay', 'loop', 'volume'];
const PLAYED_MAYBE = ['fadeIn', 'fadeOut', 'mediaTrim', 'startsHidden'];

function readMedium(value: unknown, place: string, files: PublishedPaths): void {
  demand(isPlainRecord(value), place);
  switch (value.kind) {
    case 'gif': {
      const { target, src } = record(value, place, ['kind', 'target', 'src']);
      demand(isPlainRecord(target) && Object.keys(target).length === 1, `${place}.target`);
      demand(target.background === 'image' || isObjectId(target.objectId), `${place}.target`);
      return demand(isFile(src, files), `${place}.src`);
    }
    case 'web-video': {
      const { objectId, url, autoplay } = record(
        value,
        place,
        ['kind', 'objectId', 'url', 'autoplay'],
        ['startsHidden'],
      );
      demand(isObjectId(objectId), `${place}.objectId`);
      demand(typeof url === 'string' && parseWebVideoUrl(url)?.url === url, `${place}.url`);
      return demand(typeof autoplay === 'boolean', `${place}.autoplay`);
    }
    case 'audio':
      return readPlayed(record(value, place, PLAYED, PLAYED_MAYBE), place, files);
    case 'video': {
      const video = record(value, place, [...PLAYED, 'frame', 'scaleMode', 'crop'], [...PLAYED_MAYBE, 'flip']);
      readNumbers(video.frame, `${place}.frame`, ['x', 'y', 'width', 'height']);
      const { scale, focalPoint } = record(video.crop, `${place}.crop`, ['scale', 'focalPoint']);
      demand(finiteNumber(scale), `${place}.crop.scale`);
      readNumbers(focalPoint, `${place}.crop.focalPoint`, ['x', 'y']);
      return readPlayed(video, place, files);
    }
    default:
      return demand(false, `${place}.kind`);
  }
}

function readPlayed(medium: PlainRecord, place: string, files: PublishedPaths): void {
  const { objectId, src, autoplay, mediaTrim, startsHidden } = medium;
  demand(isObjectId(objectId), `${place}.objectId`);
  demand(isFile(src, files), `${place}.src`);
  demand(typeof autoplay === 'boolean', `${place}.autoplay`);
  demand(startsHidden === undefined || startsHidden === true, `${place}.startsHidden`);
  if (mediaTrim !== undefined) {
    const { start, end } = record(mediaTrim, `${place}.mediaTrim`, ['start'], ['end']);
    demand(isFrom(start, 0) && (end === undefined || isFrom(end, 0)), `${place}.mediaTrim`);
  }
  readLoudness(medium, place);
}

function readLoudness({ loop, volume, fadeIn = 0, fadeOut = 0 }: PlainRecord, place: string): void {
  demand(typeof loop === 'boolean', `${place}.loop`);
  demand(isFrom(volume, 0) && volume <= 1, `${place}.volume`);
  demand(isFrom(fadeIn, 0) && isFrom(fadeOut, 0), `${place}.fades`);
}

// What the player draws

const SCENE = ['objects', 'animation', 'scene', 'schemes', 'context', 'resources', 'actions', 'links'];

function readScene(value: unknown, place: string, files: PublishedPaths): void {
  const scene = record(value, place, SCENE);
  for (const object of list(scene.objects, `${place}.objects`)) {
    demand(isPlainRecord(object) && isObjectId(object.id), `${place}.objects`);
  }
  const { steps } = record(scene.animation, `${place}.animation`, ['steps'], ['autoStart', 'initial']);
  for (const step of list(steps, `${place}.steps`)) {
    demand(isPlainRecord(step) && /^p\d+$/.test(String(step.id)), `${place}.steps`);
  }
  const resources = record(scene.resources, `${place}.resources`, ['records', 'fonts', 'fontIssues', 'icons']);
  demand(list(resources.fonts, `${place}.fonts`).length === 0, `${place}.fonts`);
  const { icons, records } = resources;
  demand(isPlainRecord(icons) && isPlainRecord(records), `${place}.resources`);
  for (const name of Object.keys(icons)) demand(isIconName(name), `${place}’s icon ${name}`);
  for (const [key, file] of Object.entries(records)) readResource(file, `${place}’s picture ${key}`, files);
}

function readResource(value: unknown, place: string, files: PublishedPaths): void {
  const { image, url: model = '' } = record(value, place, ['status'], ['image', 'url', 'unplayable']);
  demand(model === '', place); // the player loads none
  if (image === undefined) return;
  const { url, size, orientation, layered } = record(image, place, ['url', 'size'], ['orientation', 'layered']);
  demand(isFile(url, files), place);
  readNumbers(size, place, ['width', 'height']);
  const isTurned = Number.isInteger(orientation) && isFrom(orientation, 2) && orientation <= 8;
  demand(orientation === undefined || isTurned, place);
  demand(layered === undefined || layered === true, place);
}
