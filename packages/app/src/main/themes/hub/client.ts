/**
 * Asks the theme hub. Redirects are refused: whoever is asked is told by the address alone. The author's token goes to the
 * hub itself and nowhere else.
 */
import { createHash, randomUUID } from 'node:crypto';
import { open } from 'node:fs/promises';
import { basename, dirname, join } from 'node:path';
import { isRecord } from '@velmora/core/base/data/plain-data';
import { THEME_PACKAGE_EXTENSION } from '@velmora/core/base/names/member-paths';
import { text } from '@velmora/core/interface/text/current-text';
import { AuthorError } from '@velmora/core/messages/author-message';
import type { ThemeCategory } from '@velmora/core/themes/names';
import { removeQuietly, replaceFile, writeFully } from '@velmora/storage/files/durable-writes';
import type { HubRating } from '../../../shared/contracts/theme-hub.ts';
import type { HubPublishAnswer } from '../../../shared/contracts/theme-publishing.ts';
import {
  answerCard,
  answerList,
  answerRating,
  answerRecord,
  answerRelease,
  answerText,
  answerTheme,
  type HubCard,
  type HubPlace,
  type HubRelease,
  hubUnavailable,
  isHubId,
  isWhole,
} from './answers.ts';

export interface HubQuery {
  readonly sort: 'installs' | 'rating' | 'new';
  readonly q?: string;
  readonly category?: ThemeCategory | null;
  readonly cursor?: string | null;
}

export interface HubThemePage {
  readonly theme: HubCard & { readonly description: string };
  readonly release: HubRelease;
  readonly viewer: { readonly signedIn: boolean; readonly rating: number | null; readonly mine: boolean };
}

export interface OwnHubTheme {
  readonly id: string;
  readonly name: string;
  readonly category: ThemeCategory | null;
  /** The id that the theme has in presentations. */
  readonly themeId: string;
}

export type PublishAnswer =
  | Exclude<HubPublishAnswer, { readonly status: 'published' }>
  | { readonly status: 'published'; readonly hubThemeId: string };

/** In milliseconds. */
const PATIENCE = { request: 20_000, publish: 180_000, download: 300_000 };
/**
 * 4 << 20 is 4,194,304 bytes. `readAnswer` counts what really arrives, so the limit doesn't depend
 * on a length that the answer states. Packages aren't held to it; `download` has the size from the
 * release.
 */
const MAX_ANSWER_BYTES = 4 << 20;
/** Nobody on the way answers from memory. */
const FRESH = { 'cache-control': 'no-cache' };

/**
 * Requests for JSON go through `#ask`, which adds the headers and the time limit, and then through
 * `#reach`; `download` calls `#reach` directly. Connection failures and unfit answers become an
 * `AuthorError`. A 401 is an ordinary result in `mine`, `rate` and `setPublicName`, which look for
 * it before `refused` would throw. `publish` turns failures of the request and of its answer into
 * a status.
 */
export class ThemeHubClient {
  readonly #place: HubPlace;
  readonly #fetch: typeof fetch;

  constructor(place: HubPlace, fetcher: typeof fetch = fetch) {
    this.#place = place;
    this.#fetch = fetcher;
  }

  // ——— Looking

  async list({ sort, q = '', category, cursor }: HubQuery) {
    // Blank or absent words are left out of the address: sort 'new' with q ' blue ' and no
    // category gives `sort=new&q=blue`.
    const words = { sort, ...(q.trim() && { q: q.trim() }), ...(category && { category }), ...(cursor && { cursor }) };
    const answer = answerRecord(await this.#read(`?${new URLSearchParams(words)}`));
    const themes = answerList(answer.themes, (each) => answerCard(each, this.#place));
    const next = answer.next === null ? null : answerText(answer.next);
    // An empty cursor is left out of a query, so handing this one back would bring the first page
    // again. Null is the only accepted sign that nothing follows.
    if (next === '') throw hubUnavailable();
    return { themes, next };
  }

  async page(hubThemeId: string, releaseId?: string, token?: string): Promise<HubThemePage> {
    const path = themePath(hubThemeId, releaseId);
    const answer = answerRecord(await this.#read(path, { token }));
    const card = answerCard(answer.theme, this.#place);
    const theme = { ...card, description: answerText(answerRecord(answer.theme).description) };
    // `answerTheme` throws unless the answer is about the theme that was asked for, so a release
    // can't be filed under another theme's id.
    const current = answerRelease(answer.release, this.#place, answerTheme(answer.theme, hubThemeId));
    // The page comes with one release. A second request is made only when a different one was
    // asked for: with 'r2' in the answer, asking for 'r1' fetches it, while 'r2' or no id doesn't.
    const isOther = releaseId !== undefined && releaseId !== current.releaseId;
    // Unlike the theme, the viewer may be missing or malformed without failing the page: it then
    // counts as not signed in, and a rating outside 1 to 5 becomes null.
    const { signedIn, rating, mine } = isRecord(answer.viewer) ? answer.viewer : {};
    return {
      theme,
      release: isOther ? await this.release(hubThemeId, releaseId) : current,
      viewer: { signedIn: signedIn === true, rating: isWhole(rating, 1, 5) ? rating : null, mine: mine === true },
    };
  }

  async release(hubThemeId: string, releaseId: string): Promise<HubRelease> {
    // `themePath` checks both ids but returns only the theme's part. It throws before `releaseId`
    // is put into the address.
    const answer = answerRecord(await this.#read(`${themePath(hubThemeId, releaseId)}/releases/${releaseId}`));
    const release = answerRelease(answer.release, this.#place, answerTheme(answer.theme, hubThemeId));
    if (release.releaseId !== releaseId) throw hubUnavailable();
    return release;
  }

  /** Null when nobody is signed in. */
  async mine(token: string): Promise<readonly OwnHubTheme[] | null> {
    // The status has to be looked at before `refused`, which would turn a 401 into an error.
    const response = await this.#ask('/mine', { token });
    if (response.status === 401) return null;
    const { themes } = answerRecord(await readAnswer(refused(response)));
    return answerList(themes, (each) => {
      const { id, name, category } = answerCard(each, this.#place);
      return { id, name, category, themeId: answerText(answerRecord(each).setId) };
    });
  }

  // ——— Telling

  /** Takes the rating back when there are no stars. Null when nobody is signed in. */
  async rate(
    hubThemeId: string,
    stars: number | null,
    token: string,
  ): Promise<{ readonly rating: HubRating; readonly stars: number | null } | null> {
    // DELETE goes without a body, and so `#ask` sends no content type with it.
    const change = stars === null ? { method: 'DELETE' } : { method: 'PUT', body: JSON.stringify({ stars }) };
    const response = await this.#ask(`${themePath(hubThemeId)}/rating`, { ...change, token });
    if (response.status === 401) return null;
    // The body is read before the status is judged, because a refusal for the author's own theme
    // is told by its code. `refused` first would throw the general message instead.
    const answer = answerRecord(await readAnswer(response));
    if (answer.code === 'OWN_THEME') throw new AuthorError(text.themesWindow.rate.own);
    refused(response);
    if (answer.stars !== null && !isWhole(answer.stars, 1, 5)) throw hubUnavailable();
    return { rating: answerRating(answer.rating), stars: answer.stars };
  }

  /** Nobody waits for it, and nobody hears when it fails. */
  async countInstall(hubThemeId: string): Promise<void> {
    // Fetch also fulfils for statuses such as 404 or 500, and the response isn't looked at, so
    // those pass as silently as a lost connection.
    await this.#ask(`${themePath(hubThemeId)}/installs`, { method: 'POST' }).catch(() => undefined);
  }

  /** Offers a package as a new theme, or as a new release of one. */
  async publish(
    archive: Uint8Array<ArrayBuffer>,
    { description, tags }: { readonly description: string; readonly tags: readonly string[] },
    token: string,
    hubThemeId?: string,
  ): Promise<PublishAnswer> {
    const form = new FormData();
    const file = new Blob([archive], { type: 'application/octet-stream' });
    form.set('archive', file, `theme${THEME_PACKAGE_EXTENSION}`);
    form.set('description', description);
    form.set('tags', JSON.stringify(tags));
    // This stands before the `try`, so a malformed id rejects with the message for an unknown
    // theme and isn't reported as unanswered.
    const path = hubThemeId === undefined ? '' : `${themePath(hubThemeId)}/releases`;
    let response: Response;
    try {
      response = await this.#ask(path, { method: 'POST', body: form, token, patience: PATIENCE.publish });
    } catch {
      // After a timeout or a lost connection the hub may have taken the package all the same, so
      // this isn't called a refusal.
      return { status: 'unanswered' };
    }
    try {
      return publishAnswer(response, answerRecord(await readAnswer(response)), this.#place);
    } catch {
      // A success status with an unreadable body leaves the outcome open too. With an error status
      // the package was turned down, and only the reason is lost.
      return response.ok ? { status: 'unanswered' } : { status: 'refused', message: text.hubThemes.unavailable };
    }
  }

  /** Whether somebody is signed in, and has this name on all of their themes now. */
  async setPublicName(name: string, token: string): Promise<boolean> {
    const response = await this.#ask('/name', { method: 'PUT', body: JSON.stringify({ name }), token });
    if (response.status === 401) return false;
    refused(response);
    return true;
  }

  /** Where everybody can look at the theme. */
  pageAddress(hubThemeId: string): string {
    return new URL(`/themes/${hubThemeId}`, this.#place.origin).href;
  }

  // ——— Packages

  /** What stands at the destination is replaced by the whole package, or stays. */
  async download({ archiveUrl, bytes, sha256 }: HubRelease, destination: string): Promise<void> {
    // The one signal covers the headers and the whole body, so the 300 seconds are for the entire
    // download.
    const signal = AbortSignal.timeout(PATIENCE.download);
    // Not through `#ask`: `archiveUrl` is an absolute address that may lie on a file host, and no
    // token may go there.
    const response = await this.#reach(archiveUrl, { headers: FRESH, signal });
    if (!response.ok || !response.body) throw hubUnavailable();
    // It lies in the destination's folder, and the random part keeps two downloads of the same
    // package out of each other's file.
    const partial = join(dirname(destination), `.${basename(destination)}.${randomUUID()}.partial`);
    // 'wx' fails if the name is taken, and 0o600 leaves the file to its owner alone. Opening comes
    // before the `try`, so a failure here has nothing to remove.
    const file = await open(partial, 'wx', 0o600);
    try {
      const hash = createHash('sha256');
      let received = 0;
      try {
        for await (const chunk of response.body) {
          // Checked before writing, so the file never grows past the stated size: with 1000 bytes
          // stated and 900 received, a chunk of 200 is dropped whole.
          if (received + chunk.length > bytes) throw incomplete(); // which also ends the stream
          await writeFully(file, chunk, received);
          hash.update(chunk);
          received += chunk.length;
        }
      } catch (error) {
        // The error thrown above for too many bytes passes unchanged; a broken stream, a timeout
        // or a failed write is wrapped and kept as the cause.
        throw error instanceof AuthorError ? error : incomplete(error);
      } finally {
        // The file is closed on success and on failure, before it is moved or removed below.
        await file.close();
      }
      // A stream can end early without an error, so the count is compared too. `digest('hex')`
      // gives lower-case letters, which `sha256` has to match exactly.
      if (received !== bytes || hash.digest('hex') !== sha256) throw incomplete();
      await replaceFile(partial, destination);
    } catch (error) {
      // This also runs when `replaceFile` fails, so no partial file is meant to stay behind.
      await removeQuietly(partial);
      throw error;
    }
  }

  // ——— Requests

  async #read(path: string, options: HubRequest = {}): Promise<unknown> {
    // The status is judged first, so the body of a failed request is never parsed here.
    return readAnswer(refused(await this.#ask(path, options)));
  }

  /**
   * `token` and `patience` are taken out because fetch has no such options; what remains is the
   * method and the body.
   */
  #ask(path: string, { token, patience = PATIENCE.request, ...request }: HubRequest): Promise<Response> {
    const headers: Record<string, string> = { ...FRESH, accept: 'application/json' };
    if (token !== undefined) headers.authorization = `Bearer ${token}`;
    // A form gets no content type here: fetch writes it itself, with the boundary that separates
    // the parts.
    if (typeof request.body === 'string') headers['content-type'] = 'application/json';
    const signal = AbortSignal.timeout(patience);
    return this.#reach(`/api/themes${path}`, { ...request, headers, signal });
  }

  async #reach(address: string, request: RequestInit): Promise<Response> {
    const { origin } = this.#place;
    // An empty origin stands for having no hub, and nothing is sent then.
    if (origin === '') throw hubUnavailable();
    try {
      // `redirect` comes after the spread, so no caller can override it. An absolute address
      // ignores `origin`; a path is resolved against it. A status such as 500 doesn't reject here,
      // so callers have to check it.
      return await this.#fetch(new URL(address, origin), { ...request, redirect: 'error' });
    } catch (error) {
      throw hubUnavailable(error);
    }
  }
}

interface HubRequest {
  readonly method?: string;
  readonly body?: string | FormData;
  readonly token?: string | undefined;
  readonly patience?: number;
}

/** Ids come from links and from answers: what isn't one never becomes a part of an address. */
function themePath(hubThemeId: string, releaseId?: string): string {
  // A malformed id is reported as an unknown theme, without a request.
  if (!isHubId(hubThemeId) || (releaseId !== undefined && !isHubId(releaseId))) throw unknownTheme();
  return `/${hubThemeId}`;
}

function unknownTheme(): Error {
  return new AuthorError(text.hubThemes.unknown);
}

function incomplete(cause?: unknown): Error {
  return new AuthorError(text.hubThemes.download, { cause });
}

/**
 * Returns the response so that calls can be nested. 404 and 410 mean that the theme is unknown;
 * any other failure, 401 included, means that the hub is unavailable.
 */
function refused(response: Response): Response {
  if (response.status === 404 || response.status === 410) throw unknownTheme();
  if (!response.ok) throw hubUnavailable();
  return response;
}

/**
 * The chunks are joined before decoding, so a character split between two of them stays whole.
 * `fatal` makes invalid UTF-8 an error instead of replacement characters. An empty or absent body
 * fails in `JSON.parse` and ends as unavailable, like the rest.
 */
async function readAnswer({ body }: Response): Promise<unknown> {
  const chunks: Uint8Array[] = [];
  let size = 0;
  try {
    for await (const chunk of body ?? []) {
      size += chunk.length;
      if (size > MAX_ANSWER_BYTES) throw new Error('The answer is too long');
      chunks.push(chunk);
    }
    return JSON.parse(new TextDecoder('utf-8', { fatal: true }).decode(Buffer.concat(chunks)));
  } catch (error) {
    throw hubUnavailable(error);
  }
}

/**
 * From the hub's codes to the keys of the texts in `publish`; `as const` lets the compiler check
 * that each key exists there.
 */
const REFUSALS = {
  INVALID_LISTING: 'invalidListing',
  DUPLICATE: 'duplicate',
  OLDER_RELEASE: 'olderRelease',
  RATE_LIMITED: 'rateLimited',
  NOT_YOURS: 'notYours',
  REMOVED: 'removed',
  UNAVAILABLE: 'paused',
} as const;

function publishAnswer(
  { status }: Response,
  answer: Readonly<Record<string, unknown>>,
  place: HubPlace,
): PublishAnswer {
  const { unavailable, publish } = text.hubThemes;
  if (status === 200 || status === 201) {
    // The whole card is checked although only its id is used. If a field is wrong this throws, and
    // `publish` reports unanswered, since the status was a success.
    return { status: 'published', hubThemeId: answerCard(answer.theme, place).id };
  }
  const { code, themeId } = answer;
  switch (code) {
    case 'SIGNED_OUT':
      return { status: 'signed-out' };
    case 'NAME_REQUIRED':
      return { status: 'name-required' };
    case 'ALREADY_PUBLISHED':
      // Without a usable id there is no theme to point to, so it becomes a plain refusal with the
      // same reason.
      return isHubId(themeId)
        ? { status: 'already-published', hubThemeId: themeId }
        : { status: 'refused', message: publish.alreadyPublished };
    case 'REJECTED':
      return { status: 'rejected', reasons: texts(answer.reasons) };
    case 'INVALID_PACKAGE':
      return { status: 'refused', message: publish.invalid, problems: texts(answer.problems) };
    default: {
      // Searching the entries accepts a `code` of any type and finds no inherited names such as
      // 'toString', as a direct lookup would. An unlisted code gets the general message.
      const known = Object.entries(REFUSALS).find(([each]) => each === code)?.[1];
      return { status: 'refused', message: known ? publish[known] : unavailable };
    }
  }
}

/**
 * Unfit entries are dropped rather than failing the answer: ['a', 3, ''] gives ['a'], and anything
 * but a list gives none.
 */
function texts(value: unknown): readonly string[] {
  return Array.isArray(value) ? value.filter((each) => typeof each === 'string' && each !== '') : [];
}
