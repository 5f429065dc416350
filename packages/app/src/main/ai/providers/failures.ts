/**
 * Why a service with models didn't do what it was asked, in a sentence for the author. What the service said itself may
 * repeat the key that it was sent, so nothing of it leaves here unread.
 */
import type { CloudProvider } from '@velmora/core/ai/model-choices/role-choices';
import { isRecord } from '@velmora/core/base/data/plain-data';
import { providerName } from '@velmora/core/interface/naming/provider-names';
import { text } from '@velmora/core/interface/text/current-text';
import { AuthorError } from '@velmora/core/messages/author-message';
import { ProviderError } from '@velmora/core/messages/request-errors';

/** A request that wasn't answered, before there are words for it. */
export class Refusal extends Error {
  /** Absent when nobody answered, or nobody whose answer could be read. */
  readonly status: number | undefined;
  /** What the service said. */
  readonly detail: string;
  /** Its author's money or allowance has run out. */
  readonly limitReached: boolean;
  /** In seconds, as the service wants it. */
  readonly retryAfter: number | undefined;

  constructor({ status, detail = '', limitReached = false, retryAfter, cause }: RefusalFacts = {}) {
    super(detail, { cause });
    this.name = 'Refusal';
    this.status = status;
    this.detail = detail;
    this.limitReached = limitReached;
    this.retryAfter = retryAfter;
  }
}

export interface RefusalFacts {
  readonly status?: number | undefined;
  readonly detail?: string;
  readonly limitReached?: boolean;
  readonly retryAfter?: number | undefined;
  readonly cause?: unknown;
}

/** Worth trying again when it is a `ProviderError`. */
export function providerFailure(provider: CloudProvider, refusal: RefusalFacts, key?: string): AuthorError {
  const { status, detail = '', limitReached = false } = refusal;
  const sentence = providerSentence(providerName(provider), status, withoutKey(detail, key), limitReached);
  const isPassing = !limitReached && (status === undefined || isServerFailure(status));
  const cause = safeCause(refusal.cause, key);
  return isPassing ? new ProviderError(sentence, { cause }) : new AuthorError(sentence, { cause });
}

function providerSentence(name: string, status: number | undefined, detail: string, limitReached: boolean): string {
  const words = text.ai.provider;
  if (limitReached) return words.limitReached(name);
  if (status === undefined) return words.unreachable(name);
  if (status === 401) return words.keyRejected(name);
  if (status === 429) return words.rateLimited(name);
  if (status === 529 || status === 503) return words.overloaded(name);
  const told = quoted(detail);
  return status >= 400 && !isServerFailure(status)
    ? words.refused(name, status, told)
    : words.failed(name, status, told);
}

export const isServerFailure = (status: number): boolean => status >= 500;

const MAX_DETAIL = 300;

/** One line that ends without a full stop: the sentence around it has its own. */
export function quoted(detail: string): string | undefined {
  const line = detail.replaceAll(/\s+/g, ' ').trim().replace(/\.$/, '');
  return line === '' ? undefined : line.length > MAX_DETAIL ? `${line.slice(0, MAX_DETAIL).trimEnd()}…` : line;
}

/** What an error body says, in any of the forms that services use. */
export function detailOf(body: unknown): string {
  if (!isRecord(body)) return '';
  const { error, message } = body;
  if (typeof error === 'string') return error;
  if (isRecord(error) && typeof error.message === 'string') return error.message;
  return typeof message === 'string' ? message : '';
}

/** Services repeat a wrong key with its middle masked; such a word goes, too. */
export function withoutKey(told: string, key: string | undefined): string {
  const masked = told.replaceAll(/\S*\*{3,}\S*/g, '…');
  if (!key) return masked;
  const start = key.slice(0, Math.max(8, Math.ceil(key.length / 4)));
  return masked
    .replaceAll(key, '…')
    .split(/(\s+)/)
    .map((word) => (word.includes(start) ? '…' : word))
    .join('');
}

/** Errors of libraries carry requests, headers and bodies along. Only their words are kept. */
export function safeCause(cause: unknown, key: string | undefined, depth = 0): Error | undefined {
  if (!(cause instanceof Error) || depth > 3) return undefined;
  const { name, message, code } = cause as Error & { readonly code?: unknown };
  const kept = new Error(withoutKey(message, key), { cause: safeCause(cause.cause, key, depth + 1) });
  kept.name = name;
  return typeof code === 'string' ? Object.assign(kept, { code }) : kept;
}
