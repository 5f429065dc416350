/** Pictures of light in the Radiance format: each pixel has three parts and one exponent that they share. */

export interface LightPicture {
  readonly width: number;
  readonly height: number;
  /** Four numbers for each pixel, from the lowest row up. */
  readonly data: Float32Array;
}

export function radianceFile({ width, height, data }: LightPicture): Uint8Array {
  const header = new TextEncoder().encode(`#?RADIANCE\nFORMAT=32-bit_rle_rgbe\n\n-Y ${height} +X ${width}\n`);
  const file = new Uint8Array(header.length + 4 * width * height);
  file.set(header);
  for (let row = 0; row < height; row += 1) {
    for (let column = 0; column < width; column += 1) {
      const from = 4 * ((height - 1 - row) * width + column);
      file.set(sharedExponent(data.subarray(from, from + 3)), header.length + 4 * (row * width + column));
    }
  }
  return file;
}

function sharedExponent(parts: Float32Array): number[] {
  const most = Math.max(...parts);
  if (!(most > 1e-32)) return [0, 0, 0, 0];
  const exponent = Math.floor(Math.log2(most)) + 1;
  return [...Array.from(parts, (part) => Math.min(255, Math.max(0, part) * 2 ** (8 - exponent))), exponent + 128];
}
