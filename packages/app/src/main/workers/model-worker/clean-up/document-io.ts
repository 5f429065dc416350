/** Models in the form in which they are changed, and back in the bytes of a file. */
import { readGlb } from '@velmora/core/media/models/glb';
import { type Document, Logger, WebIO } from '@gltf-transform/core';
import { ALL_EXTENSIONS } from '@gltf-transform/extensions';

/** It can read nothing that isn't given to it. */
export const modelIo = () =>
  new WebIO().registerExtensions(ALL_EXTENSIONS).setLogger(new Logger(Logger.Verbosity.SILENT));

export async function openDocument(glb: Uint8Array): Promise<Document> {
  const { asset } = readGlb(glb).json as { readonly asset?: object };
  const document = await modelIo().readBinary(glb as Uint8Array<ArrayBuffer>);
  Object.assign(document.getRoot().getAsset(), asset); // the library would put its own name there
  return document;
}

export function writtenDocument(document: Document): Promise<Uint8Array> {
  const root = document.getRoot();
  for (const accessor of root.listAccessors()) {
    if (accessor.listParents().every((parent) => parent === root)) accessor.dispose(); // keys that were replaced
  }
  return modelIo().writeBinary(document);
}
