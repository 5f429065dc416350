/** What services say in their errors beside status and sentence, each in its own way. */
import { isRecord, type PlainRecord } from '@velmora/core/base/data/plain-data';
import type { RefusalFacts } from './failures.ts';

type ErrorReader = (status: number, body: unknown) => RefusalFacts;

const errorOf = (body: unknown): PlainRecord => (isRecord(body) && isRecord(body.error) ? body.error : {});

/** Who has no money left gets the same status as who asks too often. */
export const openAiFacts: ErrorReader = (_, body) => {
  const { type, code } = errorOf(body);
  return { limitReached: OPENAI_LIMITS.includes(type) || OPENAI_LIMITS.includes(code) };
};

const OPENAI_LIMITS: readonly unknown[] = ['insufficient_quota', 'billing_hard_limit_reached', 'billing_not_active'];

/** A wrong key counts as a wrong request there. */
export const googleFacts: ErrorReader = (status, body) => {
  const { details } = errorOf(body);
  const isKey = Array.isArray(details) && details.some((each) => isRecord(each) && each.reason === 'API_KEY_INVALID');
  return { status: isKey ? 401 : status };
};

/** @param type the error's own; the same error in the middle of an answer has no status */
export function anthropicLimit(status: number | undefined, { type, message, details }: PlainRecord): boolean {
  if (status === 402 || type === 'billing_error') return true;
  if (isRecord(details) && details.error_code === 'enforced_spend_limit_reached') return true;
  return (status === 400 || type === 'invalid_request_error') && /credit balance|usage limits?/i.test(String(message));
}

export const anthropicFacts: ErrorReader = (status, body) => ({ limitReached: anthropicLimit(status, errorOf(body)) });
