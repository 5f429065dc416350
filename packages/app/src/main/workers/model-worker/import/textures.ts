/** Textures come in as PNG, JPEG or WebP. Those that were packed for graphics cards are unpacked. */
import { text } from '@velmora/core/interface/text/current-text';
import { AuthorError } from '@velmora/core/messages/author-message';
import type { Document } from '@gltf-transform/core';
import { writtenPng } from '../../image-generation-worker/write-png.ts';
import { shownName } from './cameras-and-lights.ts';
import { transcodedPixels } from './ktx2-pixels.ts';

const ACCEPTED: ReadonlySet<string> = new Set(['image/png', 'image/jpeg', 'image/webp']);

/**
 * Works through the textures one after another, so the pixels of only one are unpacked at a time,
 * and changes them in place.
 */
export async function convertTextures(document: Document): Promise<string[]> {
  const root = document.getRoot();
  const converted: string[] = [];
  for (const texture of root.listTextures()) {
    if (texture.getMimeType() !== 'image/ktx2') continue;
    const { width, height, pixels } = await transcodedPixels(texture.getImage() ?? new Uint8Array());
    texture.setImage(writtenPng({ width, height }, pixels) as Uint8Array<ArrayBuffer>).setMimeType('image/png');
    converted.push(`${shownName(texture)} ${width}×${height}`);
  }
  // Once its textures are PNG the extension has no more use, and left in place it would still be
  // declared in the written file.
  for (const extension of root.listExtensionsUsed()) {
    if (extension.extensionName === 'KHR_texture_basisu') extension.dispose();
  }
  // This check comes after the conversion, or KTX2 textures would be refused here as well.
  const others = root.listTextures().filter((texture) => !ACCEPTED.has(texture.getMimeType()));
  if (others.length > 0) {
    // Each type is told once. A texture without a type still causes the refusal but adds nothing
    // to the list.
    const types = new Set(others.map((texture) => texture.getMimeType()));
    throw new AuthorError(text.modelImport.textureTypes([...types].filter((type) => type !== '')));
  }
  if (converted.length === 0) return [];
  const textures = converted.length === 1 ? 'texture' : 'textures';
  return [`Converted ${converted.length} KTX2 ${textures} to PNG: ${converted.join(', ')}`];
}
