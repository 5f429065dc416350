/**
 * The author's account of one cloud drive. The author allows the connection in the browser and never tells the application
 * a password: the service gives it a long-lived token, which is kept encrypted, and for that short-lived ones.
 */
import { createHash, randomBytes } from 'node:crypto';
import { Turns } from '@velmora/core/base/async';
import { isRecord } from '@velmora/core/base/data/plain-data';
import { AuthorError, isAuthorError } from '@velmora/core/messages/author-message';
import type { SyncAccountStatus } from '../../../shared/contracts/sync-accounts.ts';
import type { CredentialStore } from '../../stores/credentials.ts';
import { loopbackRedirectListener } from '../loopback-redirect.ts';
import { askDrive, type DriveAccountService, DriveHttpError } from './drive-requests.ts';
import type { SyncProfile, SyncService } from './sync-services.ts';

export interface SyncAccountServices {
  readonly service: SyncService;
  readonly credentials: Pick<CredentialStore, 'load' | 'set' | 'clear' | 'replaceAccount'>;
  /** The organization lets authors connect accounts of this service. */
  readonly isAllowed: boolean;
  readonly openOutside: (address: string) => Promise<void>;
  /**
   * Called when connecting begins and ends, after disconnecting, and when a renewal finds the
   * permission gone.
   */
  readonly changed: (status: SyncAccountStatus) => void;
  readonly fetch?: typeof fetch;
}

interface SavedAccount {
  readonly account: SyncProfile;
  readonly refreshToken: string;
}

interface Tokens {
  readonly access: string;
  readonly refresh: string | undefined;
  /** In milliseconds since 1970. */
  readonly ends: number;
}

const REDIRECT_PATH = '/connected';
/** The author may have to look for a password. */
const PATIENCE = 10 * 60_000;
/** A token that ends now would be refused on its way. */
const MARGIN = 60_000;

/**
 * Keeps the refresh token in the credential store and the short-lived tokens in memory. Each
 * change of `#tokens` happens inside `#turns.take`, so that renewing, accepting a new account and
 * disconnecting don't mix.
 */
export class SyncAccount implements DriveAccountService {
  readonly #services: SyncAccountServices;
  readonly #turns = new Turns();
  #tokens: Tokens | undefined;
  /**
   * Present while an attempt is open; whoever calls `connect` meanwhile gets the same `done`.
   */
  #connecting: { readonly stop: AbortController; readonly done: Promise<void> } | undefined;

  constructor(services: SyncAccountServices) {
    this.#services = services;
  }

  get isConnectable(): boolean {
    return this.#services.service.clientId !== '';
  }

  async status(): Promise<SyncAccountStatus> {
    const account = await this.account();
    return {
      provider: this.#services.service.provider,
      account: account && { name: account.name, email: account.email },
      connecting: this.#connecting !== undefined,
    };
  }

  async account(): Promise<SyncProfile | null> {
    return (await this.#saved())?.account ?? null;
  }

  /**
   * Null when no account is saved or when the service has withdrawn the permission. Other failures
   * of the renewal reject, and the account stays.
   */
  accessToken({ fresh = false } = {}): Promise<string | null> {
    return this.#turns.take(async () => {
      const saved = await this.#saved();
      if (!saved) return null;
      if (fresh || !this.#tokens || this.#tokens.ends < Date.now()) await this.#refresh(saved);
      return this.#tokens?.access ?? null;
    });
  }

  // Connecting

  /** Settles when the author has answered. Windows that ask meanwhile wait for the same answer. */
  async connect(): Promise<void> {
    const { isAllowed, service } = this.#services;
    const { turnedOff, failed } = service.texts();
    if (!isAllowed) throw new AuthorError(turnedOff);
    if (!this.isConnectable) throw new AuthorError(failed);
    if (!this.#connecting) {
      const stop = new AbortController();
      // `#connecting` is cleared before the telling, so that the last status says that connecting
      // is over. As the telling is returned, `done` settles after it.
      const done = this.#connect(AbortSignal.any([stop.signal, AbortSignal.timeout(PATIENCE)])).finally(() => {
        this.#connecting = undefined;
        return this.#tell();
      });
      // Has to be set before `#tell`, whose status reads it. Even if the attempt fails at once,
      // the callback above runs only after this code has ended, so it can't be overtaken.
      this.#connecting = { stop, done };
      void this.#tell();
    }
    return this.#connecting.done;
  }

  stop(): void {
    this.#connecting?.stop.abort();
  }

  async disconnect(): Promise<void> {
    // Comes first, so that an attempt still waiting for its turn fails at `throwIfAborted` and
    // can't save an account after the clearing below.
    this.stop();
    await this.#turns.take(async () => {
      await this.#services.credentials.clear(this.#services.service.provider);
      this.#tokens = undefined;
    });
    await this.#tell();
  }

  /**
   * Turns every failure into a sentence for the author. Running out of time aborts the same signal
   * as `stop` and is therefore told as canceled too.
   */
  async #connect(signal: AbortSignal): Promise<void> {
    const { canceled, failed } = this.#services.service.texts();
    try {
      await this.#askAuthor(signal);
    } catch (error) {
      // Other errors may hold what the service said, which isn't for the log.
      throw isAuthorError(error) ? error : new AuthorError(signal.aborted ? canceled : failed);
    }
  }

  async #askAuthor(signal: AbortSignal): Promise<void> {
    const { service, openOutside } = this.#services;
    const { ports, texts } = service;
    // The listener is given `state` to go with the redirect. The service first sees only the
    // SHA-256 of `verifier`; the verifier itself follows with the code, which ties both requests
    // together. Its 48 bytes make 64 characters, within the 43 to 128 that PKCE allows.
    const [state, verifier] = [randomBytes(32).toString('base64url'), randomBytes(48).toString('base64url')];
    const listener = await loopbackRedirectListener({ ports, path: REDIRECT_PATH, state, signal, texts });
    try {
      // The listener must be open by now, since its port is part of this address. The same text is
      // sent again with the code, because OAuth requires both to be equal.
      const redirect = `http://127.0.0.1:${listener.port}${REDIRECT_PATH}`;
      const question = new URL(service.authorize);
      question.search = new URLSearchParams({
        client_id: service.clientId,
        response_type: 'code',
        redirect_uri: redirect,
        state,
        code_challenge: createHash('sha256').update(verifier).digest('base64url'),
        code_challenge_method: 'S256',
        ...service.asks,
      }).toString();
      await openOutside(question.href);
      const { query, answer } = await listener.redirect;
      const connected = this.#accept(query, { redirect_uri: redirect, code_verifier: verifier }, signal);
      // The outcome is first reduced to true or false, so that the browser gets its page after a
      // failure as well. Awaiting `connected` again afterwards passes the error on.
      const isConnected = await connected.then(
        () => true,
        () => false,
      );
      await answer(isConnected);
      await connected;
    } finally {
      listener.close();
    }
  }

  async #accept(query: URLSearchParams, proof: Readonly<Record<string, string>>, signal: AbortSignal): Promise<void> {
    const { service, credentials, fetch: fetcher } = this.#services;
    const code = query.get('code');
    if (code === null) throw new AuthorError(this.#refusal(query));
    const tokens = await this.#ask({ grant_type: 'authorization_code', code, ...proof }, signal);
    // Without it the connection would end with the first access token, so nothing is saved.
    if (tokens.refresh === undefined) throw new Error('The cloud drive gave no lasting token');
    const account = await service.profile(tokens.access, fetcher);
    await this.#turns.take(async () => {
      // The attempt may have been stopped while the profile was fetched or the turn was awaited.
      // This is the last check before anything is written.
      signal.throwIfAborted();
      const saved: SavedAccount = { account, refreshToken: tokens.refresh! };
      // Saved before the tokens are taken into use; if saving fails, the earlier ones stay in
      // memory.
      await credentials.set(service.provider, JSON.stringify(saved));
      this.#tokens = tokens;
    });
  }

  /** What the author or the service answered instead of a permission. */
  #refusal(query: URLSearchParams): string {
    const { canceled, failed, adminApproval } = this.#services.service.texts();
    const [error, description] = [query.get('error'), query.get('error_description') ?? ''];
    // Looked at before the error code, which may be a plain `access_denied` here too. The `\b`
    // keeps a longer number that merely begins with one of these from matching.
    if (adminApproval !== undefined && /AADSTS(?:90094|90095|65001)\b/.test(description)) return adminApproval;
    return error === 'access_denied' ? canceled : failed;
  }

  // Tokens

  async #refresh({ account, refreshToken }: SavedAccount): Promise<void> {
    const { credentials, service } = this.#services;
    // Dropped before asking, so that after a failure `accessToken` can't hand out the old token.
    this.#tokens = undefined;
    // Has the same order of keys as the text that `#accept` saved, so that both are equal as
    // strings.
    const before = JSON.stringify({ account, refreshToken } satisfies SavedAccount);
    try {
      const tokens = await this.#ask({ grant_type: 'refresh_token', refresh_token: refreshToken });
      // A service may exchange the refresh token at each use. The new one is saved before the
      // access token is used; if none comes, the saved one stays.
      if (tokens.refresh !== undefined && tokens.refresh !== refreshToken) {
        const after: SavedAccount = { account, refreshToken: tokens.refresh };
        await credentials.replaceAccount(service.provider, before, JSON.stringify(after));
      }
      this.#tokens = tokens;
    } catch (error) {
      // The author took the permission back at the service.
      if (!(error instanceof DriveHttpError) || !error.body.includes('invalid_grant')) throw error;
      // Null takes the place of a new text: the account is given up.
      await credentials.replaceAccount(service.provider, before, null);
      void this.#tell();
    }
  }

  /**
   * `ends` lies a minute before the real end: with `expires_in` 3600 a token is used for 59
   * minutes. A missing or unreadable number counts as 0, so the next `accessToken` renews at once.
   * Renewals pass no signal and aren't ended by `stop`.
   */
  async #ask(grant: Readonly<Record<string, string>>, signal?: AbortSignal): Promise<Tokens> {
    const { service, fetch: fetcher } = this.#services;
    const body = new URLSearchParams({ client_id: service.clientId, ...grant });
    const answer = await askDrive(service.tokens, { method: 'POST', body, ...(signal && { signal }) }, fetcher);
    const { access_token: access, refresh_token: refresh, expires_in: seconds } = isRecord(answer) ? answer : {};
    if (typeof access !== 'string') throw new Error('The cloud drive gave no token');
    return {
      access,
      refresh: typeof refresh === 'string' ? refresh : undefined,
      ends: Date.now() + (Number(seconds) || 0) * 1000 - MARGIN,
    };
  }

  async #saved(): Promise<SavedAccount | null> {
    // An account saved earlier counts as absent while the organization forbids it, but it isn't
    // deleted.
    if (!this.#services.isAllowed) return null;
    const secrets = await this.#services.credentials.load();
    return savedAccount(secrets[this.#services.service.provider]);
  }

  async #tell(): Promise<void> {
    // A status that can't be read is left untold, so that it doesn't turn a finished connection
    // into a failure.
    const status = await this.status().catch(() => undefined);
    if (status) this.#services.changed(status);
  }
}

function savedAccount(secret: string | undefined): SavedAccount | null {
  if (secret === undefined) return null;
  try {
    // A saved `null` throws here, as broken JSON does, and both end as no account.
    const { account, refreshToken }: Partial<SavedAccount> = JSON.parse(secret);
    return account && typeof refreshToken === 'string' ? { account, refreshToken } : null;
  } catch {
    return null;
  }
}
