/**
 * Secrets that only this author's session can read. The system's keyring holds one random key; what is encrypted with it
 * may lie in any file.
 */
import { createCipheriv, createDecipheriv, randomBytes } from 'node:crypto';
import { Turns } from '@velmora/core/base/async';

export interface ProtectedStorage {
  available(): Promise<boolean>;
  encrypt(text: string): Promise<Uint8Array>;
  decrypt(bytes: Uint8Array): Promise<string>;
}

const SERVICE = 'VelMora';
const ACCOUNT = 'storage-key';
const KEY_BYTES = 32;
const NONCE_BYTES = 12;
const TAG_BYTES = 16;

/** What holds the key. Fails when it is locked or missing. */
export interface Keyring {
  read(): Promise<Uint8Array | null>;
  write(key: Uint8Array): Promise<void>;
}

/** The keyring of the desktop. Without naming it, the kernel's memory would be taken, which forgets at a restart. */
export const systemKeyring: Keyring = {
  read: async () => {
    const secret = await (await keyringEntry()).getSecret();
    return secret && Uint8Array.from(secret);
  },
  write: async (key) => (await keyringEntry()).setSecret(key),
};

async function keyringEntry() {
  const { AsyncEntry } = await import('@napi-rs/keyring');
  return new AsyncEntry(SERVICE, ACCOUNT, { linux: { store: 'secret-service' } });
}

export function protectedStorage(keyring: Keyring = systemKeyring): ProtectedStorage {
  const turns = new Turns(); // two first uses make one key
  let known: Uint8Array | undefined;
  const key = () =>
    turns.take(async () => {
      known ??= (await keyring.read()) ?? undefined;
      if (known?.length === KEY_BYTES) return known;
      const fresh = randomBytes(KEY_BYTES);
      await keyring.write(fresh);
      known = fresh;
      return fresh;
    });
  return {
    available: () =>
      key().then(
        () => true,
        () => false,
      ),
    async encrypt(text) {
      const nonce = randomBytes(NONCE_BYTES);
      const cipher = createCipheriv('aes-256-gcm', await key(), nonce);
      const body = Buffer.concat([cipher.update(text, 'utf8'), cipher.final()]);
      return Buffer.concat([nonce, cipher.getAuthTag(), body]);
    },
    async decrypt(bytes) {
      const tagEnd = NONCE_BYTES + TAG_BYTES;
      const decipher = createDecipheriv('aes-256-gcm', await key(), bytes.subarray(0, NONCE_BYTES));
      decipher.setAuthTag(bytes.subarray(NONCE_BYTES, tagEnd));
      return Buffer.concat([decipher.update(bytes.subarray(tagEnd)), decipher.final()]).toString('utf8');
    },
  };
}
