/**
 * The author's account with the maker: signed in with a code that came by e-mail, until the author signs out or the site
 * forgets the sign-in. What is known of the author is kept with it, so that it shows without a connection.
 */
import { isRecord, type PlainRecord } from '@velmora/core/base/data/plain-data';
import { text } from '@velmora/core/interface/text/current-text';
import { AuthorError } from '@velmora/core/messages/author-message';
import type { MakerAccount } from '../../shared/contracts/maker-account.ts';
import { SITE_ADDRESS } from '../../shared/site-addresses.ts';
import { accountCredential, type CredentialStore, isAccessToken } from '../stores/credentials.ts';
import { type AccountUser, accountSession } from './session-check.ts';

export interface AccountServices {
  /** Where the maker's site is; empty without one. */
  readonly origin: () => Promise<string>;
  readonly credentials: Pick<CredentialStore, 'load' | 'replaceAccount'>;
  /** An address under which pages can show a picture of the site. */
  readonly picture: (address: string) => string;
  /** Why the site couldn't be asked. */
  readonly report: (error: unknown) => void;
}

export interface SignIn {
  readonly email: string;
  readonly code: string;
  /** The author agreed to the licence, which needs none while the site has no address. */
  readonly terms: boolean;
}

interface SavedAccount {
  /** As it is stored. */
  readonly secret: string;
  readonly token: string;
  readonly id: string;
  readonly email: string;
  readonly name: string;
  readonly image: string | undefined;
}

/** In milliseconds. */
const PATIENCE = 20_000;

export class AccountSession {
  readonly #services: AccountServices;
  #signingIn: AbortController | undefined;
  #isOffered = false;

  constructor(services: AccountServices) {
    this.#services = services;
    this.#origin().catch(services.report);
  }

  /** Whether there is a site to have an account with. */
  get isOffered(): boolean {
    return this.#isOffered;
  }

  async #origin(): Promise<string> {
    const origin = await this.#services.origin();
    this.#isOffered = origin !== '';
    return origin;
  }

  /** Under which the author writes comments; null until the author has given one. */
  async authorName(): Promise<string | null> {
    return (await this.#saved())?.name || null;
  }

  /** Null while nobody is signed in. */
  async status(): Promise<MakerAccount | null> {
    const saved = await this.#saved();
    if (!saved) return null;
    const { id, name, email, image } = saved;
    return { id, name, email, photo: image === undefined ? null : this.#services.picture(image) };
  }

  /** The same, once the site has been asked. Without an answer what was known stays. */
  async refresh(signal: AbortSignal): Promise<MakerAccount | null> {
    const [saved, origin] = await Promise.all([this.#saved(), this.#origin()]);
    if (!saved || origin === '') return this.status();
    const answer = await accountSession(saved.token, origin, AbortSignal.any([signal, AbortSignal.timeout(PATIENCE)]));
    const { credentials } = this.#services;
    // Somebody may have signed in anew meanwhile: that stays.
    if (answer.status === 'signed-out') await credentials.replaceAccount('velmora', saved.secret, null);
    if (answer.status === 'signed-in') {
      const secret = secretOf(saved.token, answer.user, saved.email, origin);
      if (secret !== saved.secret) await credentials.replaceAccount('velmora', saved.secret, secret);
    }
    if (answer.status === 'unavailable' && !signal.aborted) this.#services.report(new Error(answer.detail));
    return this.status();
  }

  async sendCode(email: string, signal: AbortSignal): Promise<void> {
    await this.#ask('/api/auth/email-otp/send-verification-otp', { email, type: 'sign-in' }, signal);
  }

  /** Of several windows that sign in, the last one does. */
  async signIn({ email, code, terms }: SignIn, signal: AbortSignal): Promise<void> {
    const { accounts } = text;
    if (!terms && SITE_ADDRESS !== '') throw new AuthorError(accounts.termsRequired);
    this.#signingIn?.abort(new AuthorError(accounts.signInReplaced));
    const own = (this.#signingIn = new AbortController());
    const either = AbortSignal.any([signal, own.signal]);
    const { credentials } = this.#services;
    const before = (await credentials.load()).velmora ?? null;
    const origin = await this.#origin();
    const { token } = await this.#ask('/api/auth/sign-in/email-otp', { email, otp: code }, either);
    if (typeof token !== 'string' || !isAccessToken(token)) throw new AuthorError(accounts.connection.unreadable);
    try {
      const answer = await accountSession(token, origin, AbortSignal.any([either, AbortSignal.timeout(PATIENCE)]));
      either.throwIfAborted();
      if (answer.status === 'unavailable') throw new AuthorError(accounts.signInUnavailable);
      if (answer.status === 'signed-out') throw new AuthorError(accounts.signInFailed);
      const secret = secretOf(token, answer.user, email, origin);
      if (await credentials.replaceAccount('velmora', before, secret, either)) return; // it stands, also when stopped since
      either.throwIfAborted();
      throw new AuthorError(accounts.accountChanged);
    } catch (error) {
      void this.#forget(token, origin); // nobody has it
      throw error;
    }
  }

  /** Here at once. The site is told, too, as far as it can be reached: nobody waits for that. */
  async signOut(): Promise<void> {
    const saved = await this.#saved();
    if (!saved) return;
    await this.#services.credentials.replaceAccount('velmora', saved.secret, null);
    void this.#forget(saved.token, await this.#origin());
  }

  /** Where the author changes the account, in a browser. */
  async managementPage(): Promise<string> {
    const origin = await this.#origin();
    if (origin === '') throw new AuthorError(text.accounts.serviceUnavailable);
    return `${origin}/account/`;
  }

  /** A sign-in of another site is none here, and never goes there. */
  async #saved(): Promise<SavedAccount | null> {
    const { velmora: secret = '' } = await this.#services.credentials.load();
    const credential = accountCredential(secret);
    if (!credential) return null;
    const { site, profile } = JSON.parse(secret) as PlainRecord;
    if (site !== (await this.#origin())) return null;
    const { name, image } = isRecord(profile) ? profile : {};
    return {
      secret,
      token: credential.accessToken,
      id: credential.account.id,
      email: credential.account.name,
      name: typeof name === 'string' ? name : '',
      image: typeof image === 'string' ? image : undefined,
    };
  }

  async #forget(token: string, origin: string): Promise<void> {
    await fetch(`${origin}/api/auth/sign-out`, {
      ...requestOf({}, { authorization: `Bearer ${token}` }),
      signal: AbortSignal.timeout(PATIENCE),
    }).then(
      (response) => response.body?.cancel(),
      () => undefined, // it ends by itself one day
    );
  }

  async #ask(path: string, body: PlainRecord, signal: AbortSignal): Promise<PlainRecord> {
    const { connection, serviceUnavailable } = text.accounts;
    const origin = await this.#origin();
    if (origin === '') throw new AuthorError(serviceUnavailable);
    const patience = AbortSignal.timeout(PATIENCE);
    try {
      const response = await fetch(`${origin}${path}`, {
        ...requestOf(body),
        signal: AbortSignal.any([signal, patience]),
      });
      const answer: unknown = await response.json().catch(() => undefined);
      signal.throwIfAborted();
      if (!response.ok)
        throw new AuthorError(refusalWords(response.status, isRecord(answer) ? answer.code : undefined));
      if (!isRecord(answer)) throw new AuthorError(connection.unreadable);
      return answer;
    } catch (error) {
      signal.throwIfAborted();
      if (error instanceof AuthorError) throw error;
      throw new AuthorError(patience.aborted ? connection.timedOut : connection.failed, { cause: error });
    }
  }
}

const requestOf = (body: PlainRecord, headers: Readonly<Record<string, string>> = {}) => ({
  method: 'POST',
  redirect: 'error' as const,
  headers: { 'content-type': 'application/json', ...headers },
  body: JSON.stringify(body),
});

/** What `accountCredential` reads, and beside it what is shown of the author. */
function secretOf(token: string, user: AccountUser, typed: string, site: string): string {
  const { id, email = typed, name = '' } = user;
  const image = pictureAddress(user.image, site);
  const profile = { name, ...(image !== undefined && { image }) };
  return JSON.stringify({ provider: 'velmora', accessToken: token, account: { id, name: email }, site, profile });
}

/** Only the site itself is asked for pictures: an answer could also name an address inside of the author's network. */
function pictureAddress(image: string | undefined, site: string): string | undefined {
  const address = image !== undefined && URL.canParse(image, site) ? new URL(image, site) : undefined;
  return address?.origin === site ? address.href : undefined;
}

function refusalWords(status: number, code: unknown): string {
  const { accounts } = text;
  if (status === 429) return accounts.waitAMinute;
  switch (code) {
    case 'OTP_EXPIRED':
      return accounts.codeExpired;
    case 'TOO_MANY_ATTEMPTS':
      return accounts.tooManyAttempts;
    case 'INVALID_OTP':
      return accounts.codeIncorrect;
    case 'INVALID_EMAIL':
      return accounts.invalidEmail;
    default:
      return status >= 500 ? accounts.serviceUnavailable : accounts.signInFailed;
  }
}
