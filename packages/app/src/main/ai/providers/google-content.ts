/** What Google's models make: words and pictures come in the same way. */
import { isRecord, type PlainRecord, recordsIn } from '@velmora/core/base/data/plain-data';
import { googleFacts } from './error-answers.ts';
import { Refusal } from './failures.ts';
import type { ProviderHosts } from './provider-hosts.ts';
import { cloudFetch, goodResponse, jsonRequest, readJson } from './requests.ts';

/**
 * The parts of all candidates, in their order. Fails with a `Refusal`.
 *
 * @param request `contents` and `generationConfig`
 */
export async function googleContent(
  { key, hosts }: { readonly key: string; readonly hosts: ProviderHosts },
  model: string,
  request: PlainRecord,
  signal?: AbortSignal,
): Promise<readonly PlainRecord[]> {
  signal?.throwIfAborted();
  const address = `${hosts.google}/v1beta/models/${encodeURIComponent(model)}:generateContent`;
  const options = { ...jsonRequest(request, { 'x-goog-api-key': key }), ...(signal && { signal }) };
  const body = await readJson(await goodResponse(cloudFetch(address, options), signal, googleFacts));
  signal?.throwIfAborted();
  if (!body) throw new Refusal(); // it broke off
  return recordsIn(body.candidates).flatMap(({ content }) => recordsIn(isRecord(content) ? content.parts : []));
}
