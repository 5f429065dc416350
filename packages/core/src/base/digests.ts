/** SHA-256 digests, in lowercase hexadecimal: the same in the host, in pages and in the command-line tool. */
import { sha256 as digest } from '@noble/hashes/sha2.js';
import { bytesToHex } from '@noble/hashes/utils.js';

/** The digest of the bytes, or of the text's UTF-8. */
export function sha256(content: Uint8Array | string): string {
  return bytesToHex(digest(utf8(content)));
}

export function sha256HexOfText(text: string): string {
  return sha256(text);
}

export function isSha256Hex(value: unknown): value is string {
  return typeof value === 'string' && /^[0-9a-f]{64}$/.test(value);
}

/**
 * The digest of a list of parts for one purpose, which the domain names. Each part's length goes in before it, so
 * that no other list, and no list of another domain, gives the same bytes.
 */
export function domainHash(domain: string, parts: Iterable<Uint8Array | string>): string {
  const hash = digest.create();
  for (const part of [domain, ...parts]) {
    const bytes = utf8(part);
    hash.update(utf8(`${bytes.length}:`)).update(bytes);
  }
  return bytesToHex(hash.digest());
}

function utf8(content: Uint8Array | string): Uint8Array {
  return typeof content === 'string' ? new TextEncoder().encode(content) : content;
}
