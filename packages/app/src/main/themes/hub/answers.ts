/**
 * What the theme hub answers, checked field by field. The hub is another program on another computer: an answer that isn't
 * exactly what it should be is worth no more than none, and is told in the same words.
 */
import { isRecord, type PlainRecord } from '@velmora/core/base/data/plain-data';
import { isSha256Hex } from '@velmora/core/base/digests';
import { text } from '@velmora/core/interface/text/current-text';
import { AuthorError } from '@velmora/core/messages/author-message';
import { isThemeCategory, type ThemeCategory } from '@velmora/core/themes/names';
import type { HubRating } from '../../../shared/contracts/theme-hub.ts';

export interface HubPicture {
  readonly url: string;
  readonly width: number;
  readonly height: number;
}

/** A theme in a list. */
export interface HubCard {
  readonly id: string;
  readonly name: string;
  readonly category: ThemeCategory | null;
  readonly tags: readonly string[];
  readonly author: string | null;
  readonly rating: HubRating;
  readonly installs: number;
  readonly release: { readonly id: string; readonly cover: HubPicture };
}

export interface HubRelease {
  readonly hubThemeId: string;
  readonly name: string;
  readonly author: string | null;
  readonly releaseId: string;
  readonly sha256: string;
  readonly bytes: number;
  readonly archiveUrl: string;
  readonly cover: HubPicture;
  readonly slides: readonly HubPicture[];
}

export function hubUnavailable(cause?: unknown): Error {
  return new AuthorError(text.hubThemes.unavailable, { cause });
}

const HUB_ID = /^[A-Za-z0-9][A-Za-z0-9_-]{0,63}$/;

export function isHubId(value: unknown): value is string {
  return typeof value === 'string' && HUB_ID.test(value);
}

// ——— Addresses

export interface HubPlace {
  /** Such as `https://themes.example`. Empty while there is no hub. */
  readonly origin: string;
  /** Further computers that hold the hub's pictures and packages, by their names. */
  readonly fileHosts?: readonly string[];
}

const THIS_COMPUTER = ['localhost', '127.0.0.1', '[::1]'];

/** The hub at an address as somebody wrote it. There is none where others on the way could read along. */
export function hubPlace(address: string): HubPlace {
  const given = URL.canParse(address.trim()) ? new URL(address.trim()) : undefined;
  const isSafe =
    given?.protocol === 'https:' || (given?.protocol === 'http:' && THIS_COMPUTER.includes(given.hostname));
  return { origin: isSafe ? given.origin : '' };
}

/**
 * The address of a file of the hub. An answer could name any address, also one inside of the author's own network, so only
 * the hub itself and its known file hosts are asked.
 */
function hubFileAddress({ origin, fileHosts = [] }: HubPlace, value: unknown): string {
  const given = typeof value === 'string' && URL.canParse(value, origin) ? new URL(value, origin) : undefined;
  const isPlain = given?.username === '' && given.password === '';
  const isOnHub = given?.origin === new URL(origin).origin;
  const isOnFileHost = given?.protocol === 'https:' && given.port === '' && fileHosts.includes(given.hostname);
  if (!given || !isPlain || !(isOnHub || (isOnFileHost && isPublicName(given.hostname)))) throw hubUnavailable();
  return given.href;
}

/** No number of a computer, and no name that only the author's own network knows. */
function isPublicName(host: string): boolean {
  return /\.[a-z][a-z0-9-]*$/.test(host) && !/\.(?:local|localhost|internal|home|lan)$/.test(host);
}

// ——— Fields

export function answerRecord(value: unknown): PlainRecord {
  return required(value, isRecord);
}

export function answerList<Item>(value: unknown, read: (item: unknown) => Item): Item[] {
  return required(value, (each): each is unknown[] => Array.isArray(each)).map(read);
}

export function answerText(value: unknown): string {
  return required(value, (each) => typeof each === 'string');
}

function answerId(value: unknown): string {
  return required(value, isHubId);
}

function line(value: unknown): string {
  return required(value, (each): each is string => typeof each === 'string' && /^[^\r\n\0]+$/.test(each));
}

export function isWhole(value: unknown, minimum = 0, maximum = Number.MAX_SAFE_INTEGER): value is number {
  return Number.isSafeInteger(value) && (value as number) >= minimum && (value as number) <= maximum;
}

function whole(value: unknown, minimum = 0): number {
  return required(value, (each) => isWhole(each, minimum));
}

function required<Kind>(value: unknown, fits: (value: unknown) => value is Kind): Kind {
  if (fits(value)) return value;
  throw hubUnavailable();
}

export function answerRating(value: unknown): HubRating {
  const { average, count } = answerRecord(value);
  const isAverage = (each: unknown): each is number | null =>
    each === null || (typeof each === 'number' && each >= 1 && each <= 5);
  return { average: required(average, isAverage), count: whole(count) };
}

function authorName(value: unknown): string | null {
  const { name } = answerRecord(value);
  return name === null ? null : line(name);
}

// ——— Themes

function picture(value: unknown, hub: HubPlace): HubPicture {
  const { url, width, height } = answerRecord(value);
  return { url: hubFileAddress(hub, url), width: whole(width), height: whole(height) };
}

export function answerCard(value: unknown, hub: HubPlace): HubCard {
  const { id, name, category, tags, author, rating, installs, release } = answerRecord(value);
  const { id: releaseId, cover } = answerRecord(release);
  return {
    id: answerId(id),
    name: line(name),
    category: isThemeCategory(category) ? category : null,
    tags: answerList(tags, line),
    author: authorName(author),
    rating: answerRating(rating),
    installs: whole(installs),
    release: { id: answerId(releaseId), cover: picture(cover, hub) },
  };
}

export function answerRelease(
  value: unknown,
  hub: HubPlace,
  theme: Pick<HubRelease, 'hubThemeId' | 'name' | 'author'>,
): HubRelease {
  const { id, sha256, bytes, archiveUrl, cover, slides } = answerRecord(value);
  return {
    ...theme,
    releaseId: answerId(id),
    sha256: required(sha256, isSha256Hex),
    bytes: whole(bytes, 1),
    archiveUrl: hubFileAddress(hub, archiveUrl),
    cover: picture(cover, hub),
    slides: answerList(slides, (each) => picture(each, hub)),
  };
}

/** What a release takes over from its theme, which must be the one that was asked for. */
export function answerTheme(value: unknown, hubThemeId: string): Pick<HubRelease, 'hubThemeId' | 'name' | 'author'> {
  const { id, name, author } = answerRecord(value);
  if (id !== hubThemeId) throw hubUnavailable();
  return { hubThemeId, name: line(name), author: authorName(author) };
}
