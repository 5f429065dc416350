/**
 * Pictures and videos of what a release brought. They lie on the maker's computer, which no page reaches by itself; the
 * host passes on what was asked for, and nothing of who asks.
 */
import type { ServedRequest, ServedResponse } from '@velmora/shell/desktop-shell';

const MEDIA = 'media';
const VERSION = /^\d{1,5}\.\d{1,5}\.\d{1,5}$/;
const FILE = /^[a-z0-9][a-z0-9-]{0,99}\.(?:avif|webp|png|jpg|mp4|webm)$/;
const PASSED_ON = ['content-type', 'content-length', 'content-range', 'accept-ranges', 'etag'];

const UNAVAILABLE: ServedResponse = { status: 502, headers: {}, body: new TextEncoder().encode('Unavailable') };

/** Null for everything that no release could have. */
export function releaseMediaAddress(
  { key, path, query }: Pick<ServedRequest, 'key' | 'path' | 'query'>,
  base: string,
): string | null {
  const [version = '', file = '', ...rest] = path.split('/');
  const isMedia = key === MEDIA && query === '' && rest.length === 0 && VERSION.test(version) && FILE.test(file);
  return isMedia ? new URL(`/releases/${version}/${file}`, base).href : null;
}

/** @param base the address from the settings. Empty: there is none */
export async function serveReleaseMedia(
  request: ServedRequest,
  base: string,
  fetcher: typeof fetch = fetch,
): Promise<ServedResponse> {
  if (!URL.canParse(base)) return UNAVAILABLE;
  const address = releaseMediaAddress(request, base);
  if (address === null) return { status: 404, headers: {}, body: new TextEncoder().encode('Not found') };
  const { method, range, signal } = request;
  // Unpacked on the way, it would have another length than it says.
  const headers = { 'accept-encoding': 'identity', ...(range !== null && { range }) };
  const response = await fetcher(address, { method, headers, redirect: 'error', signal }).catch(() => undefined);
  if (!response) return UNAVAILABLE;
  const told = PASSED_ON.flatMap((name): [string, string][] => {
    const value = response.headers.get(name);
    return value === null ? [] : [[name, value]];
  });
  const body = method === 'HEAD' ? null : response.body;
  return { status: response.status, headers: Object.fromEntries(told), ...(body && { body }) };
}
