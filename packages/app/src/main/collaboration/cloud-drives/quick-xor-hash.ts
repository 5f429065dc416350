const BYTES = 20;
const BITS = 8 * BYTES;
const SHIFT = 11;

/** Microsoft's QuickXorHash, by which OneDrive tells whether two files are the same, in Base64. */
export function quickXorHash(bytes: Uint8Array): string {
  const hash = Buffer.alloc(BYTES);
  let bit = 0;
  for (const byte of bytes) {
    const at = bit >> 3;
    const spread = byte << (bit & 7); // over two bytes of the hash
    hash[at]! ^= spread & 0xff;
    hash[(at + 1) % BYTES]! ^= spread >> 8;
    bit = (bit + SHIFT) % BITS;
  }
  const length = Buffer.alloc(8);
  length.writeBigUInt64LE(BigInt(bytes.length));
  for (const [index, byte] of length.entries()) hash[BYTES - length.length + index]! ^= byte;
  return hash.toString('base64');
}
