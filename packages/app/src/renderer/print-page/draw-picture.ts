/** Draws a picture anew, as slides show it: upright. */
import type { DrawnPicture, PictureToDraw } from '../../shared/contracts/slides-page.ts';

/** Nobody sees a difference, and the file is half as large as with the best. */
const QUALITY = 0.92;

export async function drawPicture({ bytes, mime, drawnMime = mime, size }: PictureToDraw): Promise<DrawnPicture> {
  const address = await addressOf(new Blob([new Uint8Array(bytes)], { type: mime }));
  const picture = new Image();
  picture.src = address;
  // Not `decode()`: it waits for the page to paint, which a hidden one may never do.
  const isLoaded = await new Promise((settle) => {
    picture.addEventListener('load', () => settle(true));
    picture.addEventListener('error', () => settle(false));
  });
  URL.revokeObjectURL(address);
  if (!isLoaded) return { error: 'decode' };

  const { width, height } = size;
  const canvas = new OffscreenCanvas(width, height);
  const drawing = canvas.getContext('2d');
  if (!drawing) return { error: 'size' };
  drawing.imageSmoothingQuality = 'high';
  drawing.drawImage(picture, 0, 0, width, height);

  const drawn = await canvas.convertToBlob({ type: drawnMime, quality: QUALITY }).catch(() => undefined);
  if (drawn?.type !== drawnMime) return { error: 'encode' };
  return { bytes: new Uint8Array(await drawn.arrayBuffer()) };
}

/**
 * SVG files come inside their own address. From any other one a canvas takes those that hold HTML, as many drawing
 * programs write them, for strangers' secrets, and gives no file.
 */
async function addressOf(file: Blob): Promise<string> {
  if (file.type !== 'image/svg+xml') return URL.createObjectURL(file);
  const reader = new FileReader();
  const isRead = new Promise((settle, fail) => {
    reader.addEventListener('load', settle);
    reader.addEventListener('error', () => fail(reader.error));
  });
  reader.readAsDataURL(file);
  await isRead;
  return reader.result as string;
}
