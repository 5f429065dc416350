/**
 * The author's keys and sign-ins, encrypted. Older files may hold them plainly; those are encrypted as soon as they can
 * be, and nothing is ever written plainly or logged.
 */
import { Turns } from '@velmora/core/base/async';
import { isRecord, namedRecord, namedRecordOf, ownEntry, type PlainRecord } from '@velmora/core/base/data/plain-data';
import { text } from '@velmora/core/interface/text/current-text';
import { AuthorError } from '@velmora/core/messages/author-message';
import { readStateFile, writeStateFile } from '@velmora/storage/files/state-records';
import type { ProtectedStorage } from './protected-storage.ts';

const TYPE = 'credentials';

/** In the order in which they are read. Sign-ins are never taken from a plain entry. */
export const CREDENTIAL_PROVIDERS = [
  'openai',
  'gemini',
  'anthropic',
  'meshy',
  'velmora',
  'dropbox',
  'onedrive',
] as const;
export type CredentialProvider = (typeof CREDENTIAL_PROVIDERS)[number];
/**
 * A plain entry under one of these is passed over by `#secretOf`, so `load` neither returns it nor
 * encrypts it.
 */
const ENCRYPTED_ONLY: readonly CredentialProvider[] = ['velmora', 'dropbox', 'onedrive'];

/**
 * For an encrypted entry `value` is the base64 of the encrypted bytes, for a plain one the secret
 * itself. `#encrypted` makes only the first kind.
 */
interface CredentialEntry {
  readonly storage: 'encrypted' | 'plaintext';
  readonly value: string;
}
type CredentialEntries = Readonly<Record<string, CredentialEntry>>;

/**
 * A provider is absent when it has no entry, and also when its entry can't be used at the moment.
 */
export type Credentials = { readonly [Provider in CredentialProvider]?: string };

export class CredentialStore {
  readonly #path: string;
  readonly #storage: ProtectedStorage;
  /**
   * Reading, changing and writing the file happen within one turn, so that two changes can't start
   * from the same contents and lose one of them. The private methods take no turn themselves and
   * count on their caller's.
   */
  readonly #turns = new Turns();

  constructor(path: string, storage: ProtectedStorage) {
    this.#path = path;
    this.#storage = storage;
  }

  load(): Promise<Credentials> {
    return this.#turns.take(async () => {
      const entries = await this.#read();
      // With no entries the keyring isn't touched at all.
      if (Object.keys(entries).length === 0) return {};
      const isAvailable = await this.#storage.available();
      const secrets: [CredentialProvider, string][] = [];
      const restored = namedRecordOf(entries);
      for (const provider of CREDENTIAL_PROVIDERS) {
        const entry = ownEntry(entries, provider);
        const secret = entry && (await this.#secretOf(provider, entry, isAvailable));
        // A secret that can't be had is skipped and its entry left as it stands, so one bad entry
        // doesn't keep the others from loading.
        if (secret === undefined) continue;
        secrets.push([provider, secret]);
        // Without the keyring a plain key is still returned, but stays plain until a later load
        // finds the keyring available.
        if (entry?.storage === 'plaintext' && isAvailable) restored[provider] = await this.#encrypted(secret);
      }
      // Compared by identity: an entry that was encrypted just now is a new object, and an
      // untouched one must still be the object from `entries`. Otherwise the file would be written
      // at each load.
      const wasPlain = Object.keys(entries).some((provider) => restored[provider] !== entries[provider]);
      if (wasPlain) await this.#write(restored);
      return namedRecord(secrets);
    });
  }

  set(provider: CredentialProvider, secret: string): Promise<void> {
    return this.#turns.take(async () => {
      await this.#requireStorage();
      if (!isSecret(secret)) throw new Error('Credential data do not match the current format');
      await this.#write({ ...(await this.#read()), [provider]: await this.#encrypted(secret) });
    });
  }

  clear(provider: CredentialProvider): Promise<void> {
    // Removing needs no encryption, so this works with a locked keyring too.
    return this.#turns.take(async () => this.#write(without(await this.#read(), provider)));
  }

  /** Replaces the sign-in only when it is still the expected one. A new secret of null removes it. */
  replaceAccount(
    provider: CredentialProvider,
    expected: string | null,
    next: string | null,
    signal?: AbortSignal,
  ): Promise<boolean> {
    return this.#turns.take(async () => {
      if (signal?.aborted) return false;
      await this.#requireStorage();
      const entries = await this.#read();
      const entry = ownEntry(entries, provider);
      // A plain entry, or one that can't be decrypted, counts as no sign-in, which an `expected`
      // of null matches.
      const current = entry?.storage === 'encrypted' ? await this.#decrypted(entry) : undefined;
      // If 'b' is stored while the caller expects 'a', the result is false and the file stays
      // untouched. The signal is asked again because decrypting takes time; once writing has
      // begun, an abort no longer stops it.
      if ((current ?? null) !== expected || signal?.aborted) return false;
      const rest = without(entries, provider);
      await this.#write(next === null ? rest : { ...rest, [provider]: await this.#encrypted(next) });
      return true;
    });
  }

  async #requireStorage(): Promise<void> {
    if (await this.#storage.available()) return;
    const { keyringUnavailable, secureStorageUnavailable } = text.credentials;
    throw new AuthorError(process.platform === 'linux' ? keyringUnavailable : secureStorageUnavailable);
  }

  async #secretOf(
    provider: CredentialProvider,
    entry: CredentialEntry,
    isAvailable: boolean,
  ): Promise<string | undefined> {
    if (entry.storage === 'plaintext') {
      return ENCRYPTED_ONLY.includes(provider) || !isSecret(entry.value) ? undefined : entry.value;
    }
    return isAvailable ? this.#decrypted(entry) : undefined;
  }

  /** Nothing when another keyring encrypted it: the author enters it anew. */
  async #decrypted({ value }: CredentialEntry): Promise<string | undefined> {
    const secret = await this.#storage.decrypt(Buffer.from(value, 'base64')).catch(() => undefined);
    // What was decrypted has to pass the same check as a secret given to `set`.
    return secret !== undefined && isSecret(secret) ? secret : undefined;
  }

  async #encrypted(secret: string): Promise<CredentialEntry> {
    // `protectedStorage` takes a new nonce each time, so the same secret gives a different value
    // at each call. Stored values therefore can't be compared to find equal secrets;
    // `replaceAccount` decrypts first.
    return { storage: 'encrypted', value: Buffer.from(await this.#storage.encrypt(secret)).toString('base64') };
  }

  async #read(): Promise<CredentialEntries> {
    const reading = await readStateFile(this.#path, TYPE);
    // One invalid entry makes `credentialRecord` give null, and then the whole file counts as
    // empty.
    return (reading.standing === 'readable' && credentialRecord(reading.fields)) || {};
  }

  async #write(providers: CredentialEntries): Promise<void> {
    if (!credentialRecord({ providers })) throw new Error('Credential data do not match the current format');
    const accepts = (fields: PlainRecord) => credentialRecord(fields) !== null;
    // A refused write must become an error here, or the caller would believe that the secret was
    // kept.
    if (!(await writeStateFile(this.#path, TYPE, { providers }, { accepts }))) {
      throw new AuthorError(text.credentials.newerReadOnly);
    }
  }
}

/** The entries of a credential file, or null when anything about it is wrong. */
function credentialRecord(fields: PlainRecord): CredentialEntries | null {
  const { providers, ...others } = fields;
  if (!isRecord(providers) || Object.keys(others).length > 0) return null;
  // An empty record passes, which is what `clear` leaves after removing the last provider.
  const isValid = Object.entries(providers).every(
    ([provider, entry]) => CREDENTIAL_PROVIDERS.some((each) => each === provider) && isEntry(entry),
  );
  return isValid ? (providers as CredentialEntries) : null;
}

function isEntry(value: unknown): value is CredentialEntry {
  // Exactly two keys are allowed. The text of a plain entry isn't judged here but in `#secretOf`.
  if (!isRecord(value) || Object.keys(value).length !== 2 || typeof value.value !== 'string') return false;
  return value.storage === 'plaintext' || (value.storage === 'encrypted' && isBase64(value.value));
}

/**
 * Node's decoder skips invalid characters and tolerates missing padding, so only the round trip
 * shows whether the text is exact. 'QUI' decodes to 'AB', which encodes to 'QUI=', and is refused.
 */
const isBase64 = (value: string) => value !== '' && Buffer.from(value, 'base64').toString('base64') === value;

/** One line of printable characters, as keys and sign-ins are. */
function isSecret(value: string): boolean {
  // At most 65,536 UTF-16 units. Control characters fail, so a key pasted with a line break at its
  // end is refused, while spaces pass.
  return value.length > 0 && value.length <= 1 << 16 && /^[\x20-\x7E\u00A0-\u{10FFFF}]+$/u.test(value);
}

function without(entries: CredentialEntries, provider: CredentialProvider): CredentialEntries {
  return Object.fromEntries(Object.entries(entries).filter(([key]) => key !== provider));
}

export interface AccountCredential {
  readonly provider: 'velmora';
  readonly accessToken: string;
  readonly account: { readonly id: string; readonly name: string };
}

/** Reads the text that stands under the account's provider. */
export function accountCredential(value: string): AccountCredential | null {
  try {
    const parsed: unknown = JSON.parse(value);
    if (!isRecord(parsed) || parsed.provider !== 'velmora') return null;
    const { accessToken, account } = parsed;
    if (typeof accessToken !== 'string' || !isAccessToken(accessToken) || !isRecord(account)) return null;
    const { id, name } = account;
    if (typeof id !== 'string' || id === '' || typeof name !== 'string' || name === '') return null;
    // Built anew from the checked fields, so anything else in the text is dropped.
    return { provider: 'velmora', accessToken, account: { id, name } };
  } catch {
    return null;
  }
}

/**
 * Letters, digits, underscores and hyphens, at least 20 of them: 19 are too few, and a dot or a
 * space anywhere fails.
 */
export const isAccessToken = (value: string): boolean => /^[\w-]{20,}$/.test(value);
