/**
 * Pictures of the theme hub. Pages reach no other computer, so they get addresses of ours, behind which the host fetches
 * the picture. Only addresses that were given out lead anywhere.
 */
import { schemeAddress } from '@velmora/shell/addresses';
import type { ServedRequest, ServedResponse } from '@velmora/shell/desktop-shell';
import { sha256 } from '@velmora/storage/files/digests';
import type { HubPicture } from './answers.ts';

/** The key of all pictures of the hub. */
const HUB_IMAGES = 'image';

const PICTURE_TYPES = ['image/jpeg', 'image/png', 'image/webp', 'image/avif'];

export class HubImageViews {
  readonly #addresses = new Map<string, string>();

  view({ url, width, height }: HubPicture): HubPicture {
    const key = sha256(url).slice(0, 32);
    this.#addresses.set(key, url);
    return { url: schemeAddress('vq-theme', HUB_IMAGES, key), width, height };
  }

  address({ key, path, query }: Pick<ServedRequest, 'key' | 'path' | 'query'>): string | null {
    return key === HUB_IMAGES && query === '' ? (this.#addresses.get(path) ?? null) : null;
  }

  async serve(request: ServedRequest, fetcher: typeof fetch = fetch): Promise<ServedResponse> {
    if (request.method !== 'GET') return { status: 405, headers: {} };
    const address = this.address(request);
    if (address === null) return { status: 404, headers: {} };
    const response = await fetcher(address, { redirect: 'error', signal: request.signal }).catch(() => undefined);
    const type = response?.headers.get('content-type')?.split(';', 1)[0]!.trim().toLowerCase() ?? '';
    if (!response?.ok || !response.body || !PICTURE_TYPES.includes(type)) {
      await response?.body?.cancel().catch(() => undefined);
      return { status: 502, headers: {} };
    }
    return { status: 200, headers: { 'content-type': type }, body: response.body };
  }
}
