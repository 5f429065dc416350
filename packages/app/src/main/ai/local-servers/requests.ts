/**
 * Requests to programs that run models on the author's computer, or on one nearby. Where the organization keeps models
 * here, no request leaves: neither to another address nor by a redirect.
 */
import type { LocalSelection } from '@velmora/core/ai/chat-records';
import type { LocalProvider } from '@velmora/core/ai/model-choices/role-choices';
import { text } from '@velmora/core/interface/text/current-text';
import { AuthorError } from '@velmora/core/messages/author-message';
import { ProviderError } from '@velmora/core/messages/request-errors';
import { isServerFailure, quoted, type RefusalFacts } from '../providers/failures.ts';
import { patientFetch } from '../providers/requests.ts';
import { isThisComputer } from './addresses.ts';

/** So much a local model reads of a conversation, in tokens: its memory on the computer grows with it. */
export const LOCAL_CONTEXT_LENGTH = 32_768;

export type LocalPlace = Pick<LocalSelection, 'address' | 'localOnly'>;

/** @throws an `AuthorError` for a place where nothing may be sent */
export async function localRequest({ address, localOnly }: LocalPlace, path: string, options: RequestInit = {}) {
  if (localOnly && !isThisComputer(address)) throw new AuthorError(text.ai.turnedOff);
  return patientFetch(`${address}${path}`, { redirect: localOnly ? 'error' : 'follow', ...options });
}

const localName = (provider: LocalProvider): string => text.settings.providers[provider];

export function localFailure(
  { provider, model }: Pick<LocalSelection, 'provider' | 'model'>,
  { status, detail = '', cause }: RefusalFacts = {},
): AuthorError {
  const words = text.ai.local;
  if (status === undefined) return new ProviderError(words.unreachable[provider], { cause });
  if (status === 404) return new AuthorError(words.noModel(localName(provider), model), { cause });
  const Kind = isServerFailure(status) ? ProviderError : AuthorError;
  return new Kind(words.failed(localName(provider), status, quoted(detail)), { cause });
}
