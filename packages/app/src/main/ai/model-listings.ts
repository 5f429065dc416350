/** The models that a service offers to the owner of a key, as the service lists them: page by page, nothing changed. */
import type { CloudProvider } from '@velmora/core/ai/model-choices/role-choices';
import type { PlainRecord } from '@velmora/core/base/data/plain-data';
import { anthropicFacts, googleFacts, openAiFacts } from './providers/error-answers.ts';
import { Refusal } from './providers/failures.ts';
import type { ProviderHosts } from './providers/provider-hosts.ts';
import { cloudFetch, goodResponse, readJson } from './providers/requests.ts';

/** For all pages together, in milliseconds. */
const PATIENCE = 15_000;

interface Listing {
  readonly path: string;
  readonly headers: (key: string) => Readonly<Record<string, string>>;
  readonly member: 'data' | 'models';
  readonly facts: Parameters<typeof goodResponse>[2];
  /** What the next page is asked for with, after this one. */
  readonly next: (page: PlainRecord) => readonly [name: string, value: string] | null;
}

const LISTINGS: Readonly<Record<CloudProvider, Listing>> = {
  anthropic: {
    path: '/v1/models?limit=1000',
    headers: (key) => ({ 'x-api-key': key, 'anthropic-version': '2023-06-01' }),
    member: 'data',
    facts: anthropicFacts,
    next: ({ has_more: more, last_id: last }) =>
      more === true && typeof last === 'string' ? ['after_id', last] : null,
  },
  openai: {
    path: '/v1/models',
    headers: (key) => ({ authorization: `Bearer ${key}` }),
    member: 'data',
    facts: openAiFacts,
    next: () => null,
  },
  google: {
    path: '/v1beta/models?pageSize=1000',
    headers: (key) => ({ 'x-goog-api-key': key }),
    member: 'models',
    facts: googleFacts,
    next: ({ nextPageToken: token }) => (typeof token === 'string' && token !== '' ? ['pageToken', token] : null),
  },
};

/** Fails with a `Refusal`. */
export async function listVendorModels(
  provider: CloudProvider,
  key: string,
  hosts: ProviderHosts,
): Promise<readonly PlainRecord[]> {
  const { path, next } = LISTINGS[provider];
  const signal = AbortSignal.timeout(PATIENCE);
  const pages: PlainRecord[] = [];
  for (let query = ''; ;) {
    const page = await fetchListingPage(provider, `${hosts[provider]}${path}${query}`, key, signal);
    pages.push(page);
    const following = next(page);
    if (!following) return pages;
    query = `&${following[0]}=${encodeURIComponent(following[1])}`;
  }
}

async function fetchListingPage(
  provider: CloudProvider,
  address: string,
  key: string,
  signal: AbortSignal,
): Promise<PlainRecord> {
  const { headers, member, facts } = LISTINGS[provider];
  const asked = cloudFetch(address, { headers: headers(key), signal });
  // Time that has run out is nobody's wish here: it counts as no answer.
  const response = await goodResponse(asked, undefined, facts);
  const page = await readJson(response);
  const list = page?.[member];
  const isMissing = list === undefined && member === 'data';
  if (!page || isMissing || (list !== undefined && !Array.isArray(list))) {
    throw new Refusal(signal.aborted ? {} : { status: response.status });
  }
  return page;
}
