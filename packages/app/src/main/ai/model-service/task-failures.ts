/** Why Meshy didn't do what it was asked, in a sentence for the author. */
import { text } from '@velmora/core/interface/text/current-text';
import { AuthorError } from '@velmora/core/messages/author-message';
import { ProviderError } from '@velmora/core/messages/request-errors';
import { isServerFailure, quoted, type RefusalFacts, safeCause, withoutKey } from '../providers/failures.ts';

/** Worth trying again when it is a `ProviderError`. */
export function meshyFailure({ status, detail = '', retryAfter, cause }: RefusalFacts, key: string): AuthorError {
  const words = text.ai.meshy;
  const told = quoted(withoutKey(detail, key));
  const options = { cause: safeCause(cause, key) };
  if (status === undefined) return new ProviderError(words.unreachable, options);
  if (status === 401) return new AuthorError(words.keyRejected, options);
  if (status === 402) return new AuthorError(words.tooFewCredits(told), options);
  // Who only asks too often is told when to ask again.
  if (status === 429 && retryAfter === undefined) return new ProviderError(words.tasksRunning, options);
  if (status === 429 || isServerFailure(status)) return new ProviderError(words.notAnswering, options);
  return new AuthorError(words.failed(status, told), options);
}

export interface MeshyTaskError {
  readonly message?: string;
  readonly type?: string;
  readonly code?: string;
}

const PASSING = ['server_error', 'service_unavailable', 'timeout'];
const STATES: Readonly<Record<string, string>> = { CANCELED: 'canceled', EXPIRED: 'expired' };

/** Of a task that ended without a result. */
export function meshyTaskFailure(status: string, { message = '', type = '', code }: MeshyTaskError): AuthorError {
  const { taskStopped, failed } = text.ai.meshy;
  const told = quoted(message);
  if (status !== 'FAILED') return new AuthorError(taskStopped(STATES[status] ?? 'failed', told));
  if (PASSING.includes(type)) return new ProviderError(taskStopped('failed', told));
  const isRefused = type === 'invalid_input' || code === 'moderation_blocked';
  return new AuthorError(isRefused ? failed(undefined, told) : taskStopped('failed', told));
}
