/**
 * Whether a model's JSON is glTF 2 of the kind that a presentation draws, and all that it names lies inside the file.
 * The first problem found is thrown; nothing is mended.
 */
import type { Gltf, GltfAccessor, GltfAnimation, GltfChannel, GltfPlace } from './gltf.ts';
import {
  COMPONENT_SIZES,
  elementSize,
  entryAt,
  FLOAT,
  nodeTargetCount,
  readGltf,
  UNSIGNED_BYTE,
  UNSIGNED_INT,
  UNSIGNED_SHORT,
} from './gltf.ts';
import { checkModelLimits } from './gltf-limits.ts';
import { ModelLimitError } from './model-refusal.ts';

/** The extensions that are drawn: a file may rely on them. All others are passed over where they can be. */
export const MODEL_EXTENSIONS: ReadonlySet<string> = new Set([
  'EXT_materials_bump',
  'EXT_texture_webp',
  'KHR_materials_anisotropy',
  'KHR_materials_clearcoat',
  'KHR_materials_diffuse_roughness',
  'KHR_materials_dispersion',
  'KHR_materials_emissive_strength',
  'KHR_materials_ior',
  'KHR_materials_iridescence',
  'KHR_materials_sheen',
  'KHR_materials_specular',
  'KHR_materials_transmission',
  'KHR_materials_unlit',
  'KHR_materials_volume',
  'KHR_mesh_quantization',
  'KHR_texture_transform',
]);

/** These put other data in the place of the file's own, so a model that uses them can't be drawn without them. */
const REFUSED_EXTENSIONS: ReadonlySet<string> = new Set([
  'EXT_mesh_gpu_instancing',
  'EXT_meshopt_compression',
  'EXT_texture_avif',
  'KHR_draco_mesh_compression',
  'KHR_meshopt_compression',
  'KHR_texture_basisu',
]);

/** The JSON as a model that can be drawn, given the length of the file's BIN chunk. */
export function checkGltf(json: unknown, binLength: number): Gltf {
  // The order matters. The shape comes first, as the rest reads typed fields; the counts and sizes
  // of accessors are settled before animations multiply them, and the limits are measured last, on
  // accessors already checked.
  const gltf = readGltf(json);
  checkExtensions(gltf);
  if (gltf.scene !== undefined && !entryAt(gltf.scenes, gltf.scene)) {
    throw new Error(`Scene ${gltf.scene} does not exist`);
  }
  checkInside(gltf);
  checkBufferViews(gltf, binLength);
  checkAccessors(gltf, binLength);
  checkIndices(gltf);
  checkAnimations(gltf);
  checkModelLimits(gltf);
  return gltf;
}

/**
 * An extension of the refused set stops the file even when it is merely used, and even when only a
 * buffer view, texture, node or primitive carries it without `extensionsUsed` saying so. One that
 * is in neither set passes as long as the file doesn't require it.
 */
function checkExtensions(gltf: Gltf): void {
  const { extensionsUsed = [], extensionsRequired = [], bufferViews = [], textures = [], nodes = [] } = gltf;
  const primitives = (gltf.meshes ?? []).flatMap((mesh) => mesh.primitives ?? []);
  const extended = [bufferViews, textures, nodes, primitives].flat();
  const inUse = [...extensionsUsed, ...extended.flatMap((each) => Object.keys(each.extensions ?? {}))];
  const refused = inUse.find((name) => REFUSED_EXTENSIONS.has(name));
  if (refused !== undefined) throw extensionRefusal('uses', refused);

  // The position is sought, not the entry, because an entry of the JSON may be no string: a 7 is
  // missing from the set too, but has no name to put in the refusal.
  const missing = extensionsRequired.findIndex((name) => !MODEL_EXTENSIONS.has(name));
  if (missing < 0) return;
  const extension: unknown = extensionsRequired[missing];
  if (typeof extension !== 'string') throw new Error('The file requires an extension it names by no string');
  throw extensionRefusal('requires', extension);
}

function extensionRefusal(verb: string, extension: string): ModelLimitError {
  const message = `The file ${verb} ${extension}, which a presentation's model doesn't use`;
  return new ModelLimitError(message, { kind: 'extension', extension });
}

/**
 * An image may carry its bytes in a data URI, but a buffer may have no URI of any kind, since its
 * bytes are to come from the BIN chunk. A `uri` that isn't a string is refused for both.
 */
function checkInside({ buffers = [], images = [] }: Gltf): void {
  const isData = (uri: unknown) => typeof uri === 'string' && uri.startsWith('data:');
  if (buffers.some(({ uri }) => uri !== undefined) || images.some(({ uri }) => uri !== undefined && !isData(uri))) {
    throw new Error('The file names data outside itself');
  }
}

/** The views share the BIN chunk: together they are no longer than it, though glTF would let them overlap. */
function checkBufferViews({ bufferViews = [] }: Gltf, binLength: number): void {
  // Two views of 60 bytes, both at offset 0 of a chunk of 100, each lie inside it, but the second
  // brings the total to 120 and is refused.
  let total = 0;
  for (const [index, { buffer, byteOffset = 0, byteLength, byteStride }] of bufferViews.entries()) {
    if (isCount(byteLength)) total += byteLength;
    const isInside = isCount(byteOffset) && isCount(byteLength) && byteOffset + byteLength <= binLength;
    if (total > binLength || buffer !== 0 || !isInside || !isStride(byteStride)) {
      throw new Error(`Buffer view ${index} is not within the file's BIN chunk`);
    }
  }
}

/**
 * Without a stride, elements lie end to end. A stride of 0 must not pass: `fits` would then find
 * room for however many elements in the bytes of one.
 */
function isStride(stride: number | undefined): boolean {
  return stride === undefined || (isCount(stride) && stride >= 4 && stride <= 252 && stride % 4 === 0);
}

function checkAccessors(gltf: Gltf, binLength: number): void {
  // Counts the bytes anew for accessors that read the same view, and also for those that have no
  // view and could otherwise claim zeros without end. In a chunk of 1200 bytes, one accessor of
  // 100 elements of 12 bytes leaves no room for another that isn't empty.
  let declared = 0;
  for (const [index, accessor] of (gltf.accessors ?? []).entries()) {
    const size = elementSize(accessor);
    if (!isCount(size) || !isCount(accessor.count)) throw new Error(`Accessor ${index} is not one glTF reads`);
    const problem = dataProblem(gltf, accessor, size) ?? sparseProblem(gltf, accessor, size);
    if (problem) throw new Error(`Accessor ${index}: ${problem}`);
    declared += accessor.count * size;
  }
  if (declared > binLength) throw new Error('The file declares more values than its BIN chunk holds');
}

/** An accessor without a buffer view holds zeros. */
function dataProblem(gltf: Gltf, accessor: GltfAccessor, size: number): string | undefined {
  if (accessor.bufferView === undefined) return undefined;
  const view = entryAt(gltf.bufferViews, accessor.bufferView);
  if (!view) return `buffer view ${accessor.bufferView} does not exist`;
  // A view without a stride passes undefined, for which `fits` takes the element's own size.
  return fits(gltf, accessor, accessor.count, size, view.byteStride) ? undefined : PAST_ITS_VIEW;
}

const PAST_ITS_VIEW = 'its values run past their buffer view';

const INDEX_TYPES: ReadonlySet<number | undefined> = new Set([UNSIGNED_BYTE, UNSIGNED_SHORT, UNSIGNED_INT]);

/**
 * Sparse values replace single elements, so there can be no more of them than the accessor has.
 * Their indices and their values are measured apart, each as a list that lies end to end.
 */
function sparseProblem(gltf: Gltf, { sparse, count }: GltfAccessor, size: number): string | undefined {
  if (sparse === undefined) return undefined;
  const indexType = sparse?.indices?.componentType;
  if (!isCount(sparse?.count) || sparse.count > count || !INDEX_TYPES.has(indexType)) {
    return "its sparse values are not glTF's";
  }
  const indexSize = COMPONENT_SIZES.get(indexType!)!;
  const isInside = fits(gltf, sparse.indices, sparse.count, indexSize) && fits(gltf, sparse.values, sparse.count, size);
  return isInside ? undefined : PAST_ITS_VIEW;
}

/** Whether so many elements of that size lie in the buffer view, one every `stride` bytes. */
function fits(gltf: Gltf, place: GltfPlace | undefined, count: number, size: number, stride = size): boolean {
  const view = entryAt(gltf.bufferViews, place?.bufferView);
  const start = place?.byteOffset ?? 0;
  // The last element needs its own size, not a whole stride: 3 elements of 12 bytes, one every 16,
  // take 16 * 2 + 12 = 44 bytes. For no elements the formula would give size - stride, so 0 is set
  // apart.
  const length = count === 0 ? 0 : stride * (count - 1) + size;
  return view !== undefined && isCount(start) && start + length <= view.byteLength;
}

function checkIndices(gltf: Gltf): void {
  for (const [index, { primitives = [] }] of (gltf.meshes ?? []).entries()) {
    for (const { indices } of primitives) {
      if (indices === undefined) continue;
      const list = entryAt(gltf.accessors, indices);
      if (!isList(gltf, list, 'SCALAR') || !INDEX_TYPES.has(list.componentType) || list.normalized === true) {
        throw new Error(`Mesh ${index}: a primitive's indices are not glTF's`);
      }
    }
  }
}

/** Whether the accessor holds elements of that type, one right after the other. */
function isList(gltf: Gltf, accessor: GltfAccessor | undefined, type: string): accessor is GltfAccessor {
  if (accessor?.type !== type) return false;
  // Even a stride equal to the element's size is refused. An accessor without a view has no
  // stride, so its zeros pass.
  return entryAt(gltf.bufferViews, accessor.bufferView)?.byteStride === undefined;
}

function checkAnimations(gltf: Gltf): void {
  for (const [index, animation] of (gltf.animations ?? []).entries()) {
    if (animation.parameters !== undefined) {
      throw new Error(`Animation ${index} names its keys by glTF 1's parameters`);
    }
    for (const channel of animation.channels ?? []) {
      const { node, path } = channel.target ?? {};
      // A channel without a node moves nothing, so its keys aren't looked at.
      if (node === undefined || isGltfChannel(gltf, animation, channel)) continue;
      throw new Error(`Animation ${index}: a channel keys node ${node}'s ${path} as glTF doesn't`);
    }
  }
}

/** What an animation can move, the type of its keys, and whether these may be kept as fractions in small integers. */
const KEYED_PATHS: ReadonlyMap<string | undefined, { readonly type: string; readonly fractions: boolean }> = new Map([
  ['translation', { type: 'VEC3', fractions: false }],
  ['rotation', { type: 'VEC4', fractions: true }],
  ['scale', { type: 'VEC3', fractions: false }],
  ['weights', { type: 'SCALAR', fractions: true }],
]);

function isGltfChannel(gltf: Gltf, animation: GltfAnimation, { sampler, target }: GltfChannel): boolean {
  const keyed = KEYED_PATHS.get(target?.path);
  const node = entryAt(gltf.nodes, target?.node);
  const keys = entryAt(animation.samplers, sampler);
  const input = entryAt(gltf.accessors, keys?.input);
  const output = entryAt(gltf.accessors, keys?.output);
  // Lookups that find nothing give undefined rather than throw, so a wrong path, node, sampler or
  // accessor ends here, with the caller's one message.
  if (!keyed || !node || !isList(gltf, input, 'SCALAR') || !isList(gltf, output, keyed.type)) return false;
  if (input.componentType !== FLOAT || input.normalized === true) return false;

  const width = target?.path === 'weights' ? nodeTargetCount(gltf, node) : 1;
  // A key of weights takes one scalar for each morph target, and a spline keeps three groups for
  // each key: 10 keys for 2 targets need 10 * 2 * 3 = 60 elements.
  const values = input.count * width * (keys?.interpolation === 'CUBICSPLINE' ? 3 : 1);
  // Without morph targets the product is 0, and an empty output would match it.
  if (width === 0 || output.count !== values) return false;
  if (output.normalized !== true) return output.componentType === FLOAT;
  // Fractions are left to turns and weights, in 1 or 2 bytes; normalized keys of 4 bytes fail
  // here, and so do sparse ones.
  return keyed.fractions && COMPONENT_SIZES.get(output.componentType)! <= 2 && output.sparse === undefined;
}

/**
 * Rules out what JSON can put in a count's place, such as 1.5, -1, a string or null, so that sums
 * and comparisons made with it hold.
 */
function isCount(value: unknown): value is number {
  return Number.isSafeInteger(value) && (value as number) >= 0;
}
