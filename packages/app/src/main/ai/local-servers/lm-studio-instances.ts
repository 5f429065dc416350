/**
 * Models that LM Studio has in memory. Each load makes one more instance there, so all who need a model at once wait for
 * the same load, whoever of them leaves.
 */
import type { LocalSelection } from '@velmora/core/ai/chat-records';
import { untilAborted } from '@velmora/core/base/async';
import { isRecord, type PlainRecord, recordsIn } from '@velmora/core/base/data/plain-data';
import { isAuthorError } from '@velmora/core/messages/author-message';
import { detailOf } from '../providers/failures.ts';
import { jsonRequest, readJson } from '../providers/requests.ts';
import { LOCAL_CONTEXT_LENGTH, localFailure, localRequest } from './requests.ts';

/** There is one for the whole application. */
export class LmStudioLoader {
  /**
   * An entry stays only while its load is under way. Later calls ask the program again which
   * instances it has.
   */
  readonly #loads = new Map<string, Promise<string>>();

  /** The id of an instance that reads enough of a conversation. */
  instance(selection: LocalSelection, signal?: AbortSignal): Promise<string> {
    // localOnly is part of the key, so a caller who must stay on this computer never joins a load
    // that was begun without that limit.
    const place = JSON.stringify([selection.address, selection.model, selection.localOnly]);
    let load = this.#loads.get(place);
    if (!load) {
      // The load gets no signal, so an abort ends one caller's wait and not the load. The entry
      // also goes when the load fails, so that the next call tries afresh.
      load = loadLmStudioModel(selection).finally(() => this.#loads.delete(place));
      this.#loads.set(place, load);
    }
    return untilAborted(load, signal);
  }
}

async function loadLmStudioModel(selection: LocalSelection): Promise<string> {
  const { models } = await managed(selection, '/api/v1/models');
  const model = recordsIn(models).find(({ key }) => key === selection.model);
  if (!model) throw localFailure(selection, { status: 404 });
  const { max_context_length: longest, loaded_instances: instances } = model;
  // A model whose longest context is 8192 is asked for min(32768, 8192) = 8192, one with 131072
  // for 32768.
  const wanted = typeof longest === 'number' ? Math.min(LOCAL_CONTEXT_LENGTH, longest) : LOCAL_CONTEXT_LENGTH;
  for (const { id, config } of recordsIn(instances)) {
    const length = isRecord(config) ? config.context_length : undefined;
    // An instance that was loaded with a shorter context is passed over: with 32768 wanted, one of
    // 4096 leads to another load.
    if (typeof id === 'string' && typeof length === 'number' && length >= wanted) return id;
  }
  const load = { model: selection.model, context_length: wanted, echo_load_config: true };
  const { instance_id: loaded } = await managed(selection, '/api/v1/models/load', load);
  if (typeof loaded !== 'string') throw localFailure(selection, { status: 500 });
  return loaded;
}

async function managed(selection: LocalSelection, path: string, body?: PlainRecord): Promise<PlainRecord> {
  let response: Response;
  try {
    response = await localRequest(selection, path, body && jsonRequest(body));
  } catch (cause) {
    // The refusal to leave this computer is already an AuthorError and keeps its words. Without a
    // status, localFailure says that the program can't be reached.
    throw isAuthorError(cause) ? cause : localFailure(selection, { cause });
  }
  const answer = await readJson(response);
  const { ok, status } = response;
  // A good status with a body that can't be read fails too. It has no detail to quote, hence the
  // empty one.
  if (!ok || !answer) throw localFailure(selection, { status, detail: ok ? '' : detailOf(answer) });
  return answer;
}
