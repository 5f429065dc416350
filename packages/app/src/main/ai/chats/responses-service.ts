/** Who answers requests for responses: OpenAI, with the author's key, or LM Studio on the author's computer. */
import type { CloudSelection, LocalSelection } from '@velmora/core/ai/chat-records';
import { isRecord, type PlainRecord } from '@velmora/core/base/data/plain-data';
import type { AuthorError } from '@velmora/core/messages/author-message';
import type { LmStudioLoader } from '../local-servers/lm-studio-instances.ts';
import { localFailure, localRequest } from '../local-servers/requests.ts';
import { openAiFacts } from '../providers/error-answers.ts';
import { detailOf, providerFailure, Refusal, type RefusalFacts } from '../providers/failures.ts';
import type { ProviderHosts } from '../providers/provider-hosts.ts';
import { cloudFetch, goodResponse, jsonRequest } from '../providers/requests.ts';

/**
 * The two are told apart by `loader`, which only the local one has.
 */
export type ResponsesAccess =
  | { readonly selection: CloudSelection; readonly key: string; readonly hosts: ProviderHosts }
  | { readonly selection: LocalSelection; readonly loader: LmStudioLoader };

export interface ResponsesService {
  /** What the model is called in a request. It may have to be loaded first. */
  readonly modelName: (signal?: AbortSignal) => Promise<string>;
  /** Fails with a `Refusal`. */
  readonly post: (body: PlainRecord, accept: string, signal?: AbortSignal) => Promise<Response>;
  /**
   * Turns a refusal, from `post` or from the middle of a stream, into the error the author reads.
   */
  readonly failure: (refusal: RefusalFacts) => AuthorError;
}

const PATH = '/v1/responses';

/**
 * Hides from its caller which of the two services answers: both give the same three functions, and
 * differ in address, key, model name and the wording of failures.
 */
export function responsesService(access: ResponsesAccess): ResponsesService {
  // The signal is set only when there is one, so the options never hold it as undefined.
  const posted = (body: PlainRecord, headers: Readonly<Record<string, string>>, signal: AbortSignal | undefined) => ({
    ...jsonRequest(body, headers),
    ...(signal && { signal }),
  });
  if ('loader' in access) {
    const { selection, loader } = access;
    return {
      // The name is that of an instance the loader provides, not simply the model in the
      // selection, so it has to be asked for before the body is built.
      modelName: (signal) => loader.instance(selection, signal),
      post: (body, accept, signal) =>
        goodResponse(localRequest(selection, PATH, posted(body, { accept }, signal)), signal),
      failure: (refusal) => localFailure(selection, refusal),
    };
  }
  const { selection, key, hosts } = access;
  return {
    modelName: async () => selection.model,
    post: (body, accept, signal) => {
      const options = posted(body, { accept, authorization: `Bearer ${key}` }, signal);
      // `openAiFacts` goes along for reading an error answer in OpenAI's form. The local request
      // above does without it.
      return goodResponse(cloudFetch(`${hosts.openai}${PATH}`, options), signal, openAiFacts);
    },
    failure: (refusal) => providerFailure('openai', refusal, key),
  };
}

/**
 * An event in a stream has no status of its own, so the code stands for the one that the same
 * failure would have had as an answer.
 */
const STATUS_OF: Readonly<Record<string, number>> = {
  invalid_api_key: 401,
  insufficient_quota: 429,
  rate_limit_exceeded: 429,
  server_error: 500,
  server_is_overloaded: 503,
  slow_down: 503,
};

/** What an event in the middle of an answer says of its failure. */
export function streamedRefusal(event: PlainRecord): Refusal {
  const { response, error } = event;
  // Takes the first that is a record: the error inside `response`, then the event's own `error`.
  // If neither is, the event itself is read as the error.
  const told = [isRecord(response) ? response.error : undefined, error].find(isRecord) ?? event;
  const code = typeof told.code === 'string' ? told.code : undefined;
  // Without a code the status is 500, a listed code gives its own, and an unlisted one gives 400:
  // `slow_down` becomes 503. `Object.hasOwn` keeps a code such as `constructor` from finding an
  // inherited property. What `openAiFacts` returns is spread last, so it wins where the fields
  // overlap.
  return new Refusal({
    status: code === undefined ? 500 : Object.hasOwn(STATUS_OF, code) ? STATUS_OF[code] : 400,
    detail: detailOf(told),
    ...openAiFacts(0, { error: told }),
  });
}
