/** A model's JSON and its data, whether they came in one file or in several. */
import { text } from '@velmora/core/interface/text/current-text';
import { latin1 } from '@velmora/core/media/bytes';
import { readGlb, readGltfText } from '@velmora/core/media/models/glb';
import type { Gltf } from '@velmora/core/media/models/gltf';
import { AuthorError } from '@velmora/core/messages/author-message';
import { GLB_BUFFER } from '@gltf-transform/core';

export interface ModelSource {
  readonly json: Gltf & { readonly asset?: unknown };
  /** By their addresses in the JSON. */
  readonly resources: Readonly<Record<string, Uint8Array>>;
}

export function readSource(source: Uint8Array, beside: Readonly<Record<string, Uint8Array>>): ModelSource {
  if (latin1(source, 0, 4) !== 'glTF') return { json: renamedMeshopt(readGltfText(source)), resources: beside };
  const { json, bin } = readGlb(source);
  const outside = filesBeside(json);
  if (outside.length > 0) throw new AuthorError(text.modelImport.glbOutside(outside));
  return { json: renamedMeshopt(json), resources: bin ? { [GLB_BUFFER]: bin } : {} };
}

/** The same for the JSON of a glTF alone. */
export function filesBesideText(source: Uint8Array): string[] {
  try {
    return filesBeside(readGltfText(source));
  } catch (error) {
    throw new AuthorError(text.modelImport.malformed, { cause: error });
  }
}

/** The files that a model needs besides its own, each once. */
export function filesBeside({ buffers = [], images = [] }: Gltf): string[] {
  const addresses = [...buffers, ...images].flatMap(({ uri }) => (typeof uri === 'string' ? uri : []));
  return [...new Set(addresses)].filter((uri) => !/^data:/i.test(uri));
}

const NEW_NAME = 'KHR_meshopt_compression';
const KNOWN_NAME = 'EXT_meshopt_compression';

/** One compression goes by two names, and the library knows the older one. */
function renamedMeshopt(json: Gltf): Gltf {
  const { extensionsUsed, extensionsRequired, bufferViews, buffers } = json;
  if (!extensionsUsed?.includes(NEW_NAME)) return json;
  const names = (list: readonly string[]) => [...new Set(list.map((name) => (name === NEW_NAME ? KNOWN_NAME : name)))];
  const renamed = <Part extends object>(part: Part): Part => {
    const { extensions } = part as { extensions?: Readonly<Record<string, unknown>> };
    const { [NEW_NAME]: compression, ...others } = extensions ?? {};
    return compression === undefined ? part : { ...part, extensions: { ...others, [KNOWN_NAME]: compression } };
  };
  return {
    ...json,
    extensionsUsed: names(extensionsUsed),
    ...(extensionsRequired && { extensionsRequired: names(extensionsRequired) }),
    ...(bufferViews && { bufferViews: bufferViews.map(renamed) }),
    ...(buffers && { buffers: buffers.map(renamed) }),
  };
}
