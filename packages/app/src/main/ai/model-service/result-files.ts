/**
 * Fetches what a service has made. It names the address itself, so nothing is taken for granted: the file lies on the
 * internet and never in this network, has a size that slides can bear, and its host isn't told the author's key.
 */
import { lookup } from 'node:dns';
import { BlockList, isIP, type LookupFunction } from 'node:net';
import { setTimeout as pause } from 'node:timers/promises';
import { text } from '@velmora/core/interface/text/current-text';
import { ProviderError } from '@velmora/core/messages/request-errors';
import { isThisComputer } from '../local-servers/addresses.ts';

const MOST_BYTES = 2 ** 28;
/** Seconds before each further try. A result lies there for days. */
const PAUSES = [1, 5, 15];

/** @param service where its maker answers: that of tests is on this computer, and so are its files */
export async function resultFile(address: unknown, service: string): Promise<Uint8Array> {
  let failure: unknown;
  for (const seconds of [0, ...PAUSES]) {
    await pause(seconds * 1000);
    try {
      return await download(String(address), isThisComputer(service));
    } catch (error) {
      failure = error;
      if (error instanceof RefusedAddressError) break;
    }
  }
  throw new ProviderError(text.ai.meshy.downloadFailed, { cause: failure });
}

class RefusedAddressError extends Error {}

async function download(address: string, isTest: boolean): Promise<Uint8Array> {
  const { protocol, hostname } = URL.canParse(address) ? new URL(address) : { protocol: '', hostname: '' };
  const isOutside = protocol === 'https:' && !isInThisNetwork(hostname.replace(/^\[|\]$/g, ''));
  if (!isOutside && !(isTest && isThisComputer(address))) throw new RefusedAddressError('The result lies nowhere');
  const { Agent } = await import('undici');
  const agent = new Agent(isTest ? {} : { connect: { lookup: outsideLookup } });
  try {
    const dispatcher = agent as unknown as NonNullable<RequestInit['dispatcher']>;
    const response = await fetch(address, { redirect: 'error', dispatcher });
    if (!response.ok || !response.body) throw new Error(`The result answered ${response.status}`);
    return await boundedBytes(response.body);
  } finally {
    void agent.destroy();
  }
}

async function boundedBytes(body: ReadableStream<Uint8Array>): Promise<Uint8Array> {
  const chunks: Uint8Array[] = [];
  let length = 0;
  for await (const chunk of body) {
    length += chunk.length;
    if (length > MOST_BYTES) throw new Error('The result is too large');
    chunks.push(chunk);
  }
  return new Uint8Array(Buffer.concat(chunks));
}

/** Names are looked up once, so none can mean another place afterwards. */
const outsideLookup: LookupFunction = (hostname, options, found) => {
  lookup(hostname, { ...options, all: true }, (error, addresses) => {
    if (error) return found(error, []);
    if (addresses.some(({ address }) => isInThisNetwork(address))) {
      return found(new RefusedAddressError(`${hostname} lies in this network`), []);
    }
    if (options.all) return found(null, addresses);
    found(null, addresses[0]!.address, addresses[0]!.family);
  });
};

const OWN_NETWORKS = new BlockList();
for (const [network, bits] of [
  ['0.0.0.0', 8],
  ['10.0.0.0', 8],
  ['100.64.0.0', 10],
  ['127.0.0.0', 8],
  ['169.254.0.0', 16],
  ['172.16.0.0', 12],
  ['192.168.0.0', 16],
  ['224.0.0.0', 3],
] as const) {
  OWN_NETWORKS.addSubnet(network, bits);
}
for (const [network, bits] of [
  ['::', 127],
  ['fc00::', 7],
  ['fe80::', 10],
  ['ff00::', 8],
] as const) {
  OWN_NETWORKS.addSubnet(network, bits, 'ipv6');
}

/** Names that are no addresses are looked at when they are looked up. */
export function isInThisNetwork(address: string): boolean {
  const family = isIP(address);
  return family !== 0 && OWN_NETWORKS.check(address, family === 6 ? 'ipv6' : 'ipv4');
}
