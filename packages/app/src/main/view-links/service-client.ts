/**
 * Talks to the publishing service. A publication begins with its list of files, and the service answers which of them it
 * lacks: so an update sends only what changed. Nothing is public before the last request.
 */
import { createReadStream } from 'node:fs';
import { join } from 'node:path';
import { isPlainRecord, type PlainRecord } from '@velmora/core/base/data/plain-data';
import { isSha256Hex } from '@velmora/core/base/digests';
import { text } from '@velmora/core/interface/text/current-text';
import { BUNDLED_FONT_FAMILIES } from '@velmora/core/media/fonts/shipped-fonts';
import { AuthorError } from '@velmora/core/messages/author-message';
import { isMessage } from '@velmora/core/messages/format-message';
import type { AuthorMessage } from '@velmora/core/messages/message-record';
import type { MakerAccount, ViewLink, ViewLinkList } from '../../shared/contracts/maker-account.ts';
import type {
  KnownPublications,
  PublicationProgress,
  PublicationStatus,
  PublishedLink,
} from '../../shared/contracts/view-links.ts';
import type { PublicationManifest } from '../../shared/web-publication/page-record.ts';
import { failureSentence } from '../windows/failure-words.ts';
import { uploadPublication } from './upload.ts';

/**
 * Each request asks for the origin and the token again, so signing out or in between two requests
 * takes effect with the next.
 */
export interface PublishingAccess {
  /** Empty without a service. */
  readonly origin: () => Promise<string>;
  readonly account: () => Promise<MakerAccount | null>;
  /** Of the account; nothing while nobody is signed in. */
  readonly token: () => Promise<string | undefined>;
  /** Asks the site whether the sign-in still stands, and forgets one that doesn't. */
  readonly recheck: (signal: AbortSignal) => Promise<unknown>;
}

/**
 * `folder` is where the paths in the manifest begin. The account and version are those the caller
 * knew when it gave the order.
 */
export interface Publication extends KnownPublications {
  readonly name: string;
  readonly folder: string;
  readonly manifest: PublicationManifest;
}

export class ViewLinkClient {
  readonly #access: PublishingAccess;

  constructor(access: PublishingAccess) {
    this.#access = access;
  }

  /**
   * Asks for whichever account is signed in now. A refusal comes back as `error` in the result; it
   * isn't thrown.
   */
  status(presentation: string, signal: AbortSignal): Promise<PublicationStatus> {
    return this.#status(presentation, { action: 'status', presentation }, signal);
  }

  /**
   * Unlike the status check this throws when the service refuses, and it sends nothing when
   * another account has signed in since.
   */
  unpublish({ presentation, accountId, version }: KnownPublications, signal: AbortSignal): Promise<PublicationStatus> {
    return this.#status(presentation, { action: 'unpublish', presentation, version }, signal, accountId);
  }

  /**
   * Three steps: `begin` sends the manifest and gets an upload id with the digests the service
   * lacks, then those files go out one after another, and `finish` makes the result public. A
   * failure in between leaves `finish` unsent.
   */
  async publish(
    { presentation, accountId, version, name, folder, manifest }: Publication,
    signal: AbortSignal,
    progress: (progress: PublicationProgress) => void,
  ): Promise<PublicationStatus> {
    // Checked before the first request, so that neither the name nor the manifest reaches an
    // account the author didn't mean.
    await this.#knownAccount(accountId);
    const order = { action: 'begin', presentation, version, name, manifest };
    const begun = await this.#ask(order, signal, text.viewLink.notAccepted);
    const { upload, missing } = begun;
    // Both values end up in request paths or decide what is sent, so their form is checked before
    // they are used.
    const isAnswer = isServiceId(upload) && Array.isArray(missing) && missing.every(isSha256Hex);
    if (!isAnswer) throw unreadable();
    const lacking = new Set(missing);
    // Goes by the manifest and not by the answer: a digest that the manifest doesn't hold is
    // ignored. With files a, b and c and an answer that lacks only b, one file is sent and the
    // total is the size of b.
    const files = manifest.files.filter(({ sha256 }) => lacking.has(sha256));
    const total = files.reduce((sum, { bytes }) => sum + bytes, 0);
    let done = 0;
    progress({ phase: 'uploading', done, total });
    for (const { path, sha256, bytes } of files) {
      await this.#send(`/${upload}/${sha256}`, { length: bytes, body: bytesOf(join(folder, path)) }, signal, {
        // `sent` is the size of one piece, and `done` runs on across files. Files of 100 and 50
        // bytes that go out in pieces of 64, 36 and 50 report 64, 100 and 150 of 150.
        progress: (sent) => progress({ phase: 'uploading', done: (done += sent), total }),
      });
    }
    progress({ phase: 'publishing', done: total, total });
    // The account is compared once more, because the author may have signed in as somebody else
    // during a long upload.
    return this.#status(presentation, { action: 'finish', presentation, upload }, signal, accountId);
  }

  /**
   * A refusal becomes the `error` of an empty list, and without an account the list is simply
   * empty. Other errors, such as the reason of an abort, are thrown on to the caller.
   */
  async list(signal: AbortSignal): Promise<ViewLinkList> {
    const account = await this.#access.account();
    if (!account) return { version: null, links: [] };
    try {
      const { version, publications } = await this.#ask({ action: 'list' }, signal);
      if (!isVersion(version) || !Array.isArray(publications)) throw unreadable();
      // Newest first. The dates are compared as times because any form that `Date.parse` reads is
      // accepted. One entry that can't be read makes the whole answer unreadable, so no link is
      // dropped unnoticed.
      const links = publications.map(listedLink).sort((a, b) => Date.parse(b.publishedAt) - Date.parse(a.publishedAt));
      return { account: { id: account.id }, version, links };
    } catch (error) {
      return { account: { id: account.id }, version: null, links: [], error: refusalWords(error) };
    }
  }

  /**
   * Sends an order whose answer is a status. With an `accountId` exactly that account must be
   * signed in; without one, having no account is an ordinary result.
   */
  async #status(
    presentation: string,
    order: PlainRecord,
    signal: AbortSignal,
    accountId?: string,
  ): Promise<PublicationStatus> {
    const account = accountId === undefined ? await this.#access.account() : await this.#knownAccount(accountId);
    const nothing = { presentation, version: null, publication: null, limit: 0, used: 0 };
    if (!account) return nothing;
    try {
      return { ...readStatus(presentation, await this.#ask(order, signal)), account };
    } catch (error) {
      // Only a check may put its failure into the result. Whoever deletes or publishes has to
      // learn that it didn't happen.
      if (order.action !== 'status') throw error;
      // A 401 makes `#send` recheck the sign-in, which may have been forgotten by now. Then this
      // is the signed-out state, and no error is shown.
      if (!(await this.#access.account())) return nothing; // its sign-in has ended
      return { ...nothing, account, error: refusalWords(error) };
    }
  }

  /**
   * Tells two cases apart: nobody is signed in, or somebody else is.
   */
  async #knownAccount(accountId: string): Promise<MakerAccount> {
    const account = await this.#access.account();
    if (!account) throw new AuthorError(text.viewLink.signInAgain);
    if (account.id !== accountId) throw new AuthorError(text.viewLink.accountChanged);
    return account;
  }

  /** @param refused says why the service may take the order for a bad one, when it says nothing itself */
  #ask(order: PlainRecord, signal: AbortSignal, refused?: string): Promise<PlainRecord> {
    // The length counts bytes, not characters: a name with "é" has one byte more than it has
    // letters, and a content length that is too small would break the request.
    const body = JSON.stringify(order);
    return this.#send('', { length: Buffer.byteLength(body), body, type: 'application/json' }, signal, { refused });
  }

  /**
   * The one way to the service, for orders and files alike. It returns the record of a successful
   * answer and throws an `AuthorError` for every other answer.
   */
  async #send(
    path: string,
    { length, body, type = 'application/octet-stream' }: SentBody,
    signal: AbortSignal,
    { refused, ...more }: { readonly progress?: (bytes: number) => void; readonly refused?: string | undefined } = {},
  ): Promise<PlainRecord> {
    const [origin, token] = await Promise.all([this.#access.origin(), this.#access.token()]);
    if (origin === '') throw new AuthorError({ code: 'publication.unavailable' });
    if (token === undefined) throw new AuthorError(text.viewLink.signInAgain);
    const headers = { authorization: `Bearer ${token}`, 'content-type': type, 'content-length': String(length) };
    const answer = await uploadPublication(`${origin}/api/publications${path}`, { signal, headers, body, ...more });
    const record = parsedRecord(answer.body);
    // A success without a JSON object isn't taken for one. It falls through to the error at the
    // end.
    if (answer.status >= 200 && answer.status < 300 && record) return record;
    if (answer.status === 401) await this.#access.recheck(signal);
    const told = serviceMessage(record?.authorMessage);
    // The service's own sentence comes first if it passes the check, then the caller's explanation
    // for a 400, and last the general one.
    throw new AuthorError(told ?? (answer.status === 400 ? refused : undefined) ?? text.viewLink.serviceUnavailable);
  }
}

/** Opens the file when its bytes are wanted: a request that is called off before that leaves nothing open. */
async function* bytesOf(path: string): AsyncGenerator<Uint8Array> {
  yield* createReadStream(path);
}

/**
 * `length` goes out as the content length, so it must be exactly the number of bytes that `body`
 * yields.
 */
interface SentBody {
  readonly length: number;
  readonly body: string | AsyncIterable<Uint8Array>;
  readonly type?: string;
}

// What the service answers

/** Somebody on the way has answered, or a service that is newer than this application. */
const unreadable = (): AuthorError => new AuthorError(text.viewLink.connection.unreadable);

/**
 * Only errors with words for the author become a sentence. Anything else is thrown on, so an abort
 * doesn't end up as a message in the window.
 */
function refusalWords(error: unknown): string {
  if (error instanceof AuthorError) return failureSentence(error);
  throw error;
}

/**
 * Text that isn't JSON and JSON that isn't an object, such as a list, both give undefined, so
 * callers have one case to handle.
 */
function parsedRecord(body: string): PlainRecord | undefined {
  try {
    const value: unknown = JSON.parse(body);
    return isPlainRecord(value) ? value : undefined;
  } catch {
    return undefined;
  }
}

/** Only sentences about publishing are taken from the service, with values that it can't make up. */
export function serviceMessage(value: unknown): AuthorMessage | undefined {
  if (!isPlainRecord(value) || typeof value.code !== 'string' || !value.code.startsWith('publication.'))
    return undefined;
  const { code, values } = value;
  const { family, limit } = isPlainRecord(values) ? values : {};
  // The family would stand in the author's sentence, so it must be one of the bundled names. Free
  // text in its place drops the whole message.
  const isShipped = BUNDLED_FONT_FAMILIES.some((each) => each.family === family);
  if (code === 'publication.font-unavailable' && !isShipped) return undefined;
  if (code === 'publication.capacity' && !isCount(limit)) return undefined;
  // Each of these two codes keeps its one checked value. For a limit of 2 with a further value
  // beside it, only the limit stays; other codes lose all their values.
  const kept =
    code === 'publication.font-unavailable' ? { family } : code === 'publication.capacity' ? { limit } : undefined;
  const message = { code, ...(kept && { values: kept }) };
  // The prefix alone isn't enough: `isMessage` decides at the end whether the code and its values
  // make up a message.
  return isMessage(message) ? message : undefined;
}

/**
 * Takes over only the known fields, each checked. A missing `publication` is refused as well,
 * since undefined isn't null.
 */
function readStatus(presentation: string, answer: PlainRecord): PublicationStatus {
  const { version, publication, limit, used, cleanupPending } = answer;
  if (!isVersion(version)) throw unreadable();
  if (publication !== null && !isPublishedLink(publication)) throw unreadable();
  if (!isCount(limit) || !isCount(used)) throw unreadable();
  // Anything but a plain true gives false, and spreading false adds no property.
  const pending = cleanupPending === true && ({ cleanupPending } as const);
  return { presentation, version, publication, limit, used, ...pending };
}

function isPublishedLink(value: unknown): value is PublishedLink {
  if (!isPlainRecord(value)) return false;
  const { url, generation, branding, slides, bytes, publishedAt, name } = value;
  // `canParse` comes first because `new URL` throws on a bad address. The pattern then lets only
  // web addresses through, not `file:` or `javascript:`.
  const isAddress = typeof url === 'string' && URL.canParse(url) && /^https?:$/.test(new URL(url).protocol);
  return (
    isAddress &&
    isServiceId(generation) &&
    typeof branding === 'boolean' &&
    isCount(slides) &&
    slides > 0 &&
    isCount(bytes) &&
    isDate(publishedAt) &&
    typeof name === 'string'
  );
}

function listedLink(value: unknown): ViewLink {
  // A value that isn't an object is read as an empty one, so it fails the same check as an object
  // with wrong fields.
  const { presentation, name, publishedAt } = isPlainRecord(value) ? value : {};
  if (!isServiceId(presentation) || typeof name !== 'string' || !isDate(publishedAt)) {
    throw unreadable();
  }
  return { presentation, name, publishedAt };
}

/**
 * Letters, digits, underscore and hyphen, 1 to 128 of them. Without slash, dot or percent sign
 * such an id can stand in a request path and stay one segment.
 */
export const isServiceId = (value: unknown): value is string =>
  typeof value === 'string' && /^[\w-]{1,128}$/.test(value);
const isVersion = (value: unknown): value is string | null => value === null || isServiceId(value);
/**
 * Refuses fractions, negative numbers, numbers written as text, and integers too large to be
 * exact.
 */
const isCount = (value: unknown): value is number => Number.isSafeInteger(value) && (value as number) >= 0;
const isDate = (value: unknown): value is string => typeof value === 'string' && !Number.isNaN(Date.parse(value));
