/** Asks the maker's site whether a sign-in still stands, and whose it is. It never fails: not knowing is an answer, too. */
import { isRecord, type PlainRecord } from '@velmora/core/base/data/plain-data';
import { isAccessToken } from '../stores/credentials.ts';

export interface AccountUser {
  readonly id: string;
  readonly emailVerified: boolean;
  readonly email?: string;
  readonly name?: string;
  /** The name under which the author publishes. */
  readonly alias?: string;
  /** The address of a picture. */
  readonly image?: string;
}

export type SessionAnswer =
  | { readonly status: 'signed-in'; readonly user: AccountUser }
  | { readonly status: 'signed-out' }
  /** The sign-in may still stand. The detail is for the log. */
  | { readonly status: 'unavailable'; readonly detail: string };

/** @param origin of the site, without a slash at its end */
export async function accountSession(token: string, origin: string, signal?: AbortSignal): Promise<SessionAnswer> {
  if (!isAccessToken(token)) return { status: 'signed-out' };
  let body: unknown;
  try {
    const response = await fetch(`${origin}/api/auth/get-session`, {
      headers: { authorization: `Bearer ${token}` },
      redirect: 'manual',
      ...(signal && { signal }),
    });
    if (response.status !== 200) {
      await response.body?.cancel();
      if (response.status === 401) return { status: 'signed-out' };
      return unavailable(`The account website answered ${response.status}`);
    }
    body = await response.json();
  } catch (error) {
    return unavailable(`The account website's session couldn't be read: ${String(error)}`);
  }
  if (body === null) return { status: 'signed-out' };
  const user = isRecord(body) ? accountUser(body.user) : undefined;
  return user
    ? { status: 'signed-in', user }
    : unavailable('The account website answered with a session in a shape it never sends');
}

const unavailable = (detail: string): SessionAnswer => ({ status: 'unavailable', detail });

const USER_ID = /^[\w-]{1,128}$/;

function accountUser(value: unknown): AccountUser | undefined {
  if (!isRecord(value) || typeof value.id !== 'string' || !USER_ID.test(value.id)) return undefined;
  if (typeof value.emailVerified !== 'boolean') return undefined;
  return { id: value.id, emailVerified: value.emailVerified, ...textsOf(value) };
}

function textsOf(value: PlainRecord): Partial<AccountUser> {
  const names = ['email', 'name', 'alias', 'image'] as const;
  return Object.fromEntries(names.flatMap((name) => (typeof value[name] === 'string' ? [[name, value[name]]] : [])));
}
