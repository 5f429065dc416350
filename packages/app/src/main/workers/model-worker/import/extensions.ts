/** What a file says in words that slides don't know goes, and its author hears of it. */
import type { Gltf } from '@velmora/core/media/models/gltf';
import { MODEL_EXTENSIONS } from '@velmora/core/media/models/gltf-checks';
import type { Document } from '@gltf-transform/core';
import { ALL_EXTENSIONS } from '@gltf-transform/extensions';

const known = new Set(ALL_EXTENSIONS.map(({ EXTENSION_NAME }) => EXTENSION_NAME));

/** The JSON as the library reads it: it would refuse what it doesn't know, and loses that instead. */
export function withoutUnknownDemands(json: Gltf): Gltf {
  const { extensionsRequired } = json;
  return extensionsRequired
    ? { ...json, extensionsRequired: extensionsRequired.filter((name) => known.has(name)) }
    : json;
}

export function unknownExtensions({ extensionsUsed = [] }: Gltf): string[] {
  return extensionsUsed.filter((name) => !known.has(name) && !MODEL_EXTENSIONS.has(name)).map(removed);
}

/** Slides would show these, but a file that has to be written anew can't keep them. */
export function lostExtensions({ extensionsUsed = [] }: Gltf): string[] {
  const lost = extensionsUsed.filter((name) => !known.has(name) && MODEL_EXTENSIONS.has(name));
  return lost.map((name) => `Removed what the glTF extension ${name} adds. The import can't keep it`);
}

/** How the data was packed. Taking that away changes nothing that anybody sees. */
const PACKINGS: ReadonlySet<string> = new Set(['EXT_meshopt_compression', 'KHR_draco_mesh_compression']);

export function dropForeignExtensions(document: Document): string[] {
  const changes: string[] = [];
  for (const extension of document.getRoot().listExtensionsUsed()) {
    const { extensionName } = extension;
    if (MODEL_EXTENSIONS.has(extensionName)) continue;
    extension.dispose();
    if (!PACKINGS.has(extensionName)) changes.push(removed(extensionName));
  }
  return changes;
}

const removed = (extension: string): string =>
  `Removed what the glTF extension ${extension} adds. Slides don't show it`;
