/** Refuses a model before anything of it is unpacked. */
import { text } from '@velmora/core/interface/text/current-text';
import { elementSize, type Gltf } from '@velmora/core/media/models/gltf';
import { MODEL_EXTENSIONS } from '@velmora/core/media/models/gltf-checks';
import { checkModelLimits } from '@velmora/core/media/models/gltf-limits';
import { AuthorError } from '@velmora/core/messages/author-message';

/** The import itself takes these out. */
const HANDLED: ReadonlySet<string> = new Set([
  'EXT_meshopt_compression',
  'KHR_draco_mesh_compression',
  'KHR_lights_punctual',
  'KHR_texture_basisu',
]);

const INSTANCES = 'EXT_mesh_gpu_instancing';

/** A compressed list of numbers can be a thousand times as long as its bytes. */
const MOST_UNPACKED_BYTES = 2 ** 30;

/** Each costs kilobytes while the file is worked on. No model that slides can draw has as many. */
const MOST_PARTS = 100_000;

export function checkSource(json: Gltf): void {
  if (countParts(json) > MOST_PARTS) throw new AuthorError(text.modelImport.tooLarge);
  if (json.nodes?.some(({ extensions }) => extensions?.[INSTANCES])) {
    throw new AuthorError(text.modelImport.gpuInstances);
  }
  const refused = (json.extensionsRequired ?? []).filter((name) => !MODEL_EXTENSIONS.has(name) && !HANDLED.has(name));
  if (refused.length > 0) throw new AuthorError(text.modelImport.extensionsRequired(refused.map(String)));
  if (unpackedBytes(json) > MOST_UNPACKED_BYTES) throw new AuthorError(text.modelImport.tooLarge);
  checkModelLimits(json);
}

function countParts(json: Gltf): number {
  const lists = Object.values(json).filter((value): value is readonly unknown[] => Array.isArray(value));
  const channels = (json.animations ?? []).map((animation) => animation.channels ?? []);
  const primitives = (json.meshes ?? []).map((mesh) => mesh.primitives ?? []);
  return [...lists, ...channels, ...primitives].reduce((sum, { length }) => sum + length, 0);
}

function unpackedBytes({ accessors = [], bufferViews = [] }: Gltf): number {
  let bytes = 0;
  const add = (length: number) => {
    if (!(length >= 0)) throw new AuthorError(text.modelImport.malformed); // it would make room for another one
    bytes += length;
  };
  for (const accessor of accessors) add(accessor.count * elementSize(accessor));
  for (const { extensions } of bufferViews) {
    const { count, byteStride } = (extensions?.EXT_meshopt_compression ?? {}) as Record<string, unknown>;
    if (count !== undefined) add(Number(count) * Number(byteStride));
  }
  return bytes;
}
