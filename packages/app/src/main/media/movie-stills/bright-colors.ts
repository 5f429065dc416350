/** Colours of films for bright screens, as an ordinary screen shows them. */
import type { PictureSize } from '@velmora/core/media/pictures/types';

/** What such films count as the white of paper, in candela per square metre. */
const PAPER_WHITE = 203;
const STEPS = 65_536;

/** Turns a row of sixteen bits for each of green, blue and red, in planes, into one of eight bits. */
export function brightRow(pixels: Uint8Array, { width, height }: PictureSize, transfer: 'pq' | 'hlg', y: number) {
  const light = lightOf(transfer);
  const view = new DataView(pixels.buffer, pixels.byteOffset, pixels.byteLength);
  const row = new Uint8Array(width * 4);
  const at = (plane: number, x: number) => light[view.getUint16((plane * width * height + y * width + x) * 2, true)]!;
  for (let x = 0; x < width; x += 1) {
    const [green, blue, red] = [at(0, x), at(1, x), at(2, x)];
    // From the wide primaries of these films to those of the web.
    row[x * 4] = screenByte(1.6605 * red - 0.5876 * green - 0.0728 * blue);
    row[x * 4 + 1] = screenByte(-0.1246 * red + 1.1329 * green - 0.0083 * blue);
    row[x * 4 + 2] = screenByte(-0.0182 * red - 0.1006 * green + 1.1187 * blue);
    row[x * 4 + 3] = 255;
  }
  return row;
}

const tables = new Map<'pq' | 'hlg', Float32Array>();

/** The light of each stored step, with 1 for the white of paper. */
function lightOf(transfer: 'pq' | 'hlg'): Float32Array {
  let table = tables.get(transfer);
  if (!table) {
    const light = transfer === 'pq' ? perceptual : hybrid;
    table = Float32Array.from({ length: STEPS }, (_, step) => light(step / (STEPS - 1)) / PAPER_WHITE);
    tables.set(transfer, table);
  }
  return table;
}

/** SMPTE ST 2084. */
function perceptual(signal: number): number {
  const power = signal ** (1 / 78.84375);
  return 10_000 * (Math.max(0, power - 0.8359375) / (18.8515625 - 18.6875 * power)) ** (1 / 0.1593017578125);
}

/** ARIB STD-B67, on a screen of 1000 candela. */
function hybrid(signal: number): number {
  const scene = signal <= 0.5 ? signal ** 2 / 3 : (Math.exp((signal - 0.55991073) / 0.17883277) + 0.28466892) / 12;
  return 1000 * scene ** 1.2;
}

/** From here on bright light is pressed together, so that skies keep their clouds. */
const SHOULDER = 0.8;

function screenByte(light: number): number {
  const room = 1 - SHOULDER;
  const shown = light <= SHOULDER ? Math.max(0, light) : SHOULDER + room * (1 - Math.exp((SHOULDER - light) / room));
  return Math.round(255 * (shown <= 0.0031308 ? 12.92 * shown : 1.055 * shown ** (1 / 2.4) - 0.055));
}
