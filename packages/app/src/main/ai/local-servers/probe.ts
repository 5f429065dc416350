/** Whether a program with models runs at an address, and which models it has. */
import type { LocalProvider } from '@velmora/core/ai/model-choices/role-choices';
import { isRecord, type PlainRecord } from '@velmora/core/base/data/plain-data';
import type { LocalServer } from '../../../shared/contracts/ai-models.ts';
import { jsonRequest, readJson } from '../providers/requests.ts';
import { type LocalPlace, localRequest } from './requests.ts';

/** In milliseconds. */
const PATIENCE = 2000;

type LocalModel = LocalServer['models'][number];

export interface ProbeOptions {
  readonly signal?: AbortSignal;
  readonly localOnly?: boolean;
}

/** Only the abort of its caller makes it fail: what went wrong otherwise is its answer. */
export async function probeLocalServer(
  provider: LocalProvider,
  address: string,
  { signal, localOnly = false }: ProbeOptions = {},
): Promise<LocalServer> {
  // One deadline covers the whole probe. The list and all questions about single models share
  // these 2000 milliseconds.
  const place = {
    address,
    localOnly,
    signal: AbortSignal.any([AbortSignal.timeout(PATIENCE), ...(signal ? [signal] : [])]),
  };
  try {
    const models = await (provider === 'ollama' ? ollamaModels(place) : lmStudioModels(place));
    return { provider, address, state: 'running', models };
  } catch (error) {
    // Asks the caller's own signal, not the combined one, which also fires when the time is up. A
    // timeout therefore ends as missing, while an abort reaches the caller with its reason.
    signal?.throwIfAborted();
    return { provider, address, state: error instanceof BadAnswer ? 'failed' : 'missing', models: [] };
  }
}

interface ProbedPlace extends LocalPlace {
  readonly signal: AbortSignal;
}

/** Something answers there, but not what was looked for. */
class BadAnswer extends Error {}

async function ollamaModels(place: ProbedPlace): Promise<readonly LocalModel[]> {
  const { models } = await probed(place, '/api/tags');
  // Those with a remote host run elsewhere.
  const names = listOf(models).flatMap(({ name, remote_host: remote }) =>
    typeof name === 'string' && remote === undefined ? [name] : [],
  );
  // The questions go out together, and Promise.all keeps the order of the list.
  const described = await Promise.all(
    names.map(async (name) => ({ name, can: await ollamaCapabilities(place, name) })),
  );
  // Unknown capabilities keep a model, a list without completion removes it. With completion and
  // tools but no vision it stays, with agent false.
  return described
    .filter(({ can }) => !can || can.includes('completion'))
    .map(({ name, can = [] }) => ({
      model: name,
      label: name,
      agent: can.includes('tools') && can.includes('vision'),
    }));
}

/** Nothing when the program doesn't say. */
async function ollamaCapabilities(place: ProbedPlace, model: string): Promise<readonly unknown[] | undefined> {
  // A failure here costs only the capabilities of this one model. That holds for the timeout too:
  // the models are still listed, with agent false.
  const { capabilities } = await probed(place, '/api/show', { model }).catch((): PlainRecord => ({}));
  return Array.isArray(capabilities) ? capabilities : undefined;
}

async function lmStudioModels(place: ProbedPlace): Promise<readonly LocalModel[]> {
  const { models } = await probed(place, '/api/v1/models');
  return listOf(models).flatMap(({ type, key, display_name: label, capabilities }) => {
    // Entries of another type, or without a key to ask for them by, are left out.
    if (type !== 'llm' || typeof key !== 'string') return [];
    const { vision, trained_for_tool_use: tools } = isRecord(capabilities) ? capabilities : {};
    return [{ model: key, label: typeof label === 'string' ? label : key, agent: vision === true && tools === true }];
  });
}

/**
 * An empty list is a good answer: the program runs and has no models. Anything but a list is a
 * BadAnswer, and entries that aren't records are skipped.
 */
function listOf(models: unknown): readonly PlainRecord[] {
  if (!Array.isArray(models)) throw new BadAnswer();
  return models.filter(isRecord);
}

/**
 * The signal is taken out of the place because localRequest expects it among the options of the
 * request.
 */
async function probed({ signal, ...place }: ProbedPlace, path: string, body?: PlainRecord): Promise<PlainRecord> {
  const response = await localRequest(place, path, { signal, ...(body && jsonRequest(body)) });
  const answer = response.ok ? await readJson(response) : undefined;
  // Has to come before the check of the answer: if time ran out while the body was read, the
  // program is missing and not failed.
  signal.throwIfAborted();
  if (!answer) throw new BadAnswer();
  return answer;
}
