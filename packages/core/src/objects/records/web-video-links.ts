/**
 * Addresses of videos on other sites, in all the forms in which their pages, players and share buttons give them.
 *
 * Two links to the same moment of the same video become the same text, so that pages, exports and messages can
 * compare them. What isn't known for certain is no video: a link must never open anything else in a player's place.
 */
import { isRecord, ownEntry } from '../../base/data/plain-data.ts';
import { placedRefusal, unknownValue } from '../../messages/author-message.ts';
import type { TextFormat } from '../../values/formats.ts';
import type { WebVideo } from './property-values.ts';

export type WebVideoLink = Omit<WebVideo, 'poster'>;

const YOUTUBE = 'www.youtube.com';
const YOUTUBE_WITHOUT_COOKIES = 'www.youtube-nocookie.com';
const VIMEO = 'vimeo.com';
const VIMEO_PLAYER = 'player.vimeo.com';

/** The sites whose pages play the videos. */
export const WEB_VIDEO_PLAYERS = [YOUTUBE, YOUTUBE_WITHOUT_COOKIES, VIMEO_PLAYER].map((host) => `https://${host}`);

const READERS: Readonly<Record<string, (link: URL) => WebVideoLink | undefined>> = {
  [YOUTUBE]: watchedVideo,
  'youtube.com': watchedVideo,
  'm.youtube.com': watchedVideo,
  'music.youtube.com': watchedVideo,
  [YOUTUBE_WITHOUT_COOKIES]: embeddedVideo,
  'youtube-nocookie.com': embeddedVideo,
  'youtu.be': sharedVideo,
  [VIMEO]: (link) => vimeoVideoLink(link, link.pathname),
  'www.vimeo.com': (link) => vimeoVideoLink(link, link.pathname),
  [VIMEO_PLAYER]: (link) => vimeoVideoLink(link, /^\/video(\/.*)$/.exec(link.pathname)?.[1]),
};

/** The video that the text is a link to. */
export function parseWebVideoUrl(value: unknown): WebVideoLink | undefined {
  if (typeof value !== 'string' || REREAD_BY_BROWSERS.test(value)) return undefined;
  const link = parsedUrl(value.trim());
  if (link?.protocol !== 'https:' || link.username || link.password || link.port) return undefined;
  if (['v', 'h', 't', 'start'].some((name) => link.searchParams.getAll(name).length > 1)) return undefined;
  return ownEntry(READERS, link.hostname)?.(link);
}

/** A browser passes over line breaks inside an address, and takes a backslash for a slash. */
const REREAD_BY_BROWSERS = /\\|\S\s+\S/;

function parsedUrl(text: string): URL | undefined {
  try {
    return new URL(text);
  } catch {
    return undefined;
  }
}

/** What files hold under "url": any link to a video, kept in its canonical spelling. */
export const WEB_VIDEO_URL: TextFormat = {
  kind: 'text',
  refused: (at) => ({ code: 'file.web-video-url', values: { at } }),
  check(text, at) {
    const link = parseWebVideoUrl(text);
    if (link) return link.url;
    const refused = placedRefusal(new TypeError(), { code: 'file.web-video-url', values: { at } }, at);
    throw text.startsWith('https://') ? unknownValue(refused) : refused; // a newer version may know more sites
  },
};

/** A stored web video as the address alone gives it, with the poster that the author chose. */
export function normalizeWebVideo(value: unknown): WebVideo | undefined {
  if (!isRecord(value)) return undefined;
  const link = parseWebVideoUrl(value.url);
  return link && (typeof value.poster === 'string' ? { ...link, poster: value.poster } : link);
}

// YouTube

function watchedVideo(link: URL): WebVideoLink | undefined {
  const id = link.pathname === '/watch' ? link.searchParams.get('v') : idInPath(link, /^\/(?:embed|shorts|live)\//);
  return youtubeVideoLink(link, id, YOUTUBE);
}

function embeddedVideo(link: URL): WebVideoLink | undefined {
  return youtubeVideoLink(link, idInPath(link, /^\/embed\//), YOUTUBE_WITHOUT_COOKIES);
}

function sharedVideo(link: URL): WebVideoLink | undefined {
  return youtubeVideoLink(link, idInPath(link, /^\//), YOUTUBE);
}

function idInPath({ pathname }: URL, folder: RegExp): string | undefined {
  return folder.test(pathname) ? pathname.replace(folder, '').replace(/\/$/, '') : undefined;
}

function youtubeVideoLink(
  { searchParams }: URL,
  id: string | null | undefined,
  embedHost: string,
): WebVideoLink | undefined {
  const start = startTime(searchParams.get('start'), searchParams.get('t'));
  if (!id || !/^[\w-]{11}$/.test(id) || start === undefined) return undefined;
  const embedUrl = `https://${embedHost}/embed/${id}${start ? `?start=${start}` : ''}`;
  const url = `https://${YOUTUBE}/watch?v=${id}${start ? `&t=${start}` : ''}`;
  return { provider: 'youtube', id, url: embedHost === YOUTUBE ? url : embedUrl, embedUrl };
}

// Vimeo

/** A video that isn't listed opens only with its hash, which stands in the path or beside it. */
function vimeoVideoLink(link: URL, path = ''): WebVideoLink | undefined {
  const [, id, hashInPath] = /^\/([1-9]\d*)(?:\/([a-z\d]+))?\/?$/i.exec(path) ?? [];
  const hashBeside = link.searchParams.get('h');
  const hash = hashInPath ?? hashBeside;
  if (!id || (hashBeside !== null && (hashBeside !== hash || !/^[a-z\d]+$/i.test(hashBeside)))) return undefined;

  const times = new URLSearchParams(link.hash.slice(1)).getAll('t');
  const start = startTime(times[0], link.searchParams.get('t'));
  if (times.length > 1 || start === undefined) return undefined;
  const time = start ? `#t=${start}s` : '';
  return {
    provider: 'vimeo',
    id,
    url: `https://${VIMEO}/${id}${hash ? `/${hash}` : ''}${time}`,
    embedUrl: `https://${VIMEO_PLAYER}/video/${id}${hash ? `?h=${hash}` : ''}${time}`,
  };
}

// Times

/** Where the video starts, in seconds. A link that names two different times names none. */
function startTime(...texts: readonly (string | null | undefined)[]): number | undefined {
  const times = texts.map(readLinkDuration);
  if (times.includes(undefined)) return undefined;
  const [start = 0, ...others] = new Set(times.filter((time) => time !== 0));
  return others.length > 0 ? undefined : start;
}

/** Seconds, as links write them: `90`, `90s`, `1h2m3s`. */
export function readLinkDuration(text: string | null | undefined): number | undefined {
  if (!text) return 0;
  const parts = /^(?:(\d+)h)?(?:(\d+)m)?(?:(\d+)s)?$/.exec(/^\d+$/.test(text) ? `${text}s` : text);
  if (!parts) return undefined;
  const [hours, minutes, seconds] = parts.slice(1).map((part = '0') => Number(part)) as [number, number, number];
  const total = hours * 3600 + minutes * 60 + seconds;
  return Number.isSafeInteger(total) ? total : undefined;
}
