/** What the site of a video tells of it: its title, and the picture that it shows before it plays. */
import { isRecord } from '@velmora/core/base/data/plain-data';
import { text } from '@velmora/core/interface/text/current-text';
import { AuthorError } from '@velmora/core/messages/author-message';
import type { WebVideoLink } from '@velmora/core/objects/records/web-video-links';

export interface WebVideoFacts {
  readonly title: string;
  /** Absent when it can't be had. */
  readonly poster?: Uint8Array;
}

const ENDPOINTS: Readonly<Record<WebVideoLink['provider'], string>> = {
  youtube: 'https://www.youtube.com/oembed',
  vimeo: 'https://vimeo.com/api/oembed.json',
};

/** Milliseconds for the answer and the picture together. */
const PATIENCE = 5000;
/** Answers have a few kilobytes, pictures some hundred. Whoever sends more sends something else. */
const LONGEST_ANSWER = 1 << 20;
const LARGEST_POSTER = 16 << 20;

type Fetch = typeof globalThis.fetch;

/** The site didn't answer, so it didn't say either that there is no such video. */
export class NoAnswerError extends AuthorError {}

export async function fetchWebVideoFacts(
  { provider, url }: Pick<WebVideoLink, 'provider' | 'url'>,
  fetch: Fetch = globalThis.fetch,
): Promise<WebVideoFacts> {
  const signal = AbortSignal.timeout(PATIENCE);
  const query = new URLSearchParams({ url, format: 'json', maxwidth: '960' });
  const answer = readJson(await readWebVideoInfoText(fetch, `${ENDPOINTS[provider]}?${query}`, signal));
  if (answer.type !== 'video') throw new AuthorError(text.videoImport.notAVideo);
  const title = typeof answer.title === 'string' ? answer.title.replace(/\p{Cc}/gu, ' ').trim() : '';
  const poster = await fetchPoster(fetch, answer.thumbnail_url, signal).catch(() => undefined);
  return { title, ...(poster && { poster }) };
}

function readJson(body: string) {
  try {
    const answer: unknown = JSON.parse(body);
    if (isRecord(answer)) return answer;
  } catch {
    // told below
  }
  throw new AuthorError(text.videoImport.infoUnreadable);
}

async function readWebVideoInfoText(fetch: Fetch, address: string, signal: AbortSignal): Promise<string> {
  const response = await fetch(address, { signal }).catch((cause: unknown) => {
    throw new NoAnswerError(text.videoImport.notLoaded, { cause });
  });
  if (!response.ok) {
    await response.body?.cancel();
    throw new AuthorError(text.videoImport.notLoaded);
  }
  const bytes = await boundedBody(response, LONGEST_ANSWER).catch((cause: unknown) => {
    throw new NoAnswerError(text.videoImport.notLoaded, { cause });
  });
  if (!bytes) throw new AuthorError(text.videoImport.infoUnreadable);
  return new TextDecoder().decode(bytes);
}

async function fetchPoster(fetch: Fetch, address: unknown, signal: AbortSignal): Promise<Uint8Array | undefined> {
  if (typeof address !== 'string' || !address.startsWith('https://')) return undefined;
  const response = await fetch(address, { signal, redirect: 'error' });
  return response.ok ? boundedBody(response, LARGEST_POSTER) : undefined;
}

/** Nothing when there is more than that. */
async function boundedBody({ body }: Response, most: number): Promise<Uint8Array | undefined> {
  const chunks: Uint8Array[] = [];
  let length = 0;
  for await (const chunk of body ?? []) {
    length += chunk.length;
    if (length > most) return undefined;
    chunks.push(chunk);
  }
  return Buffer.concat(chunks);
}
