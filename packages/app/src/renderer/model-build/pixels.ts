/** Pictures as numbers, and back. */
import type { MapPicture } from '../../shared/model-pictures.ts';

export interface Pixels {
  readonly width: number;
  readonly height: number;
  /** Red, green, blue and opacity of each. */
  readonly data: Uint8ClampedArray<ArrayBuffer>;
}

/** Exactly what the file says: no color profile, and no opacity worked into the colors. */
export async function pixelsOf({ data, mimeType }: MapPicture): Promise<Pixels> {
  const blob = new Blob([data as Uint8Array<ArrayBuffer>], { type: mimeType });
  const options = { colorSpaceConversion: 'none', premultiplyAlpha: 'none', imageOrientation: 'from-image' } as const;
  const bitmap = await createImageBitmap(blob, options);
  const { width, height } = bitmap;
  const context = new OffscreenCanvas(width, height).getContext('2d', { willReadFrequently: true })!;
  context.drawImage(bitmap, 0, 0);
  bitmap.close();
  return { width, height, data: context.getImageData(0, 0, width, height).data };
}

export async function pictureOf(
  { width, height, data }: Pixels,
  mimeType: string,
  quality: number,
): Promise<MapPicture> {
  const canvas = new OffscreenCanvas(width, height);
  canvas.getContext('2d')!.putImageData(new ImageData(data, width, height), 0, 0);
  const blob = await canvas.convertToBlob({ type: mimeType, quality });
  return { mimeType: blob.type, data: new Uint8Array(await blob.arrayBuffer()) };
}
