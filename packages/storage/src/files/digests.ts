/** SHA-256 digests of what is in memory, made by the system: many times faster than the core's, which runs in pages. */
import { createHash } from 'node:crypto';

/** The digest of the bytes, or of the text's UTF-8. */
export function sha256(content: Uint8Array | string): string {
  return createHash('sha256').update(content).digest('hex');
}
