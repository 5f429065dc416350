/**
 * Gives the islands of a model's textures room, so that no seam bleeds the colors of another place as the model shrinks.
 * A page does the work on the pictures; here is what it needs to know of the model, and what becomes of its answer.
 */
import type { Accessor, Document, Material, Primitive, Texture, TextureInfo } from '@gltf-transform/core';
import type {
  IslandMap,
  MapPicture,
  ModelPictureWork,
  RepackAnswer,
  RepackGeometry,
} from '../../../../shared/model-pictures.ts';

/** Has the page do one kind of its work. */
export type CallPictures = <Name extends keyof ModelPictureWork>(
  name: Name,
  request: Parameters<ModelPictureWork[Name]>[0],
) => Promise<ReturnType<ModelPictureWork[Name]>>;

/**
 * The number glTF gives to separate triangles. Strips and fans have others, and cornersOf takes
 * the indices three by three.
 */
const TRIANGLES = 4;
const PLACES = 'TEXCOORD_0';

/** What was done, or nothing for a model that has to stay as it is. */
export async function repackTextureIslands(call: CallPictures, document: Document): Promise<string[] | undefined> {
  // Each reason to give up comes before the first write to the document, so an answer of undefined
  // leaves the model untouched.
  const textures = usedTextures(document);
  if (!textures) return undefined;
  const materials = new Set(Array.from(textures.values()).flatMap((uses) => uses.map(({ material }) => material)));
  const primitives = document
    .getRoot()
    .listMeshes()
    .flatMap((mesh) => mesh.listPrimitives())
    .filter((primitive) => materials.has(primitive.getMaterial()!));
  if (primitives.length === 0 || !primitives.every(hasPlaces)) return undefined;

  // Primitives can share one accessor of places, which must be laid out only once. Accessors of
  // 100 and 50 places start at 0 and 100, and a later primitive that uses the first again finds 0.
  // The order of this map is also the order of the joined places and of the geometry.
  const starts = new Map<Accessor, number>();
  let total = 0;
  for (const primitive of primitives) {
    const places = placesOf(primitive);
    if (starts.has(places)) continue;
    starts.set(places, total);
    total += places.getCount();
  }
  // Indices count within the joined list from here on, no longer within the primitive's own
  // accessor.
  const triangles = primitives.map((primitive) => cornersOf(primitive, starts.get(placesOf(primitive))!));
  const geometry = repackGeometry(primitives, starts);
  const answer = await call('repack', {
    indices: Uint32Array.from(triangles.flat()),
    uv: joined([...starts.keys()], 2),
    ...(geometry && { geometry }),
    maps: Array.from(textures, ([texture, uses]) => islandMap(texture, uses, primitives, triangles)),
  });
  if (!answer) return undefined;
  // Cuts the answer back into the accessors it was joined from. One with 50 places that starts at
  // 100 takes the numbers 200 up to 300, two for each place. They are plain floats now, so the
  // normalized flag has to go.
  for (const [places, start] of starts) {
    places.setArray(answer.uv.slice(2 * start, 2 * (start + places.getCount()))).setNormalized(false);
  }
  // The page's maps are matched by position, in the order in which the textures were sent.
  for (const [index, texture] of [...textures.keys()].entries()) replacePicture(texture, answer.maps[index]!);
  return changesOf(answer);
}

/** Answers whether any of them changed. */
export async function rewriteJpegMaps(call: CallPictures, document: Document): Promise<boolean> {
  const textures = document
    .getRoot()
    .listTextures()
    .filter((texture) => texture.getMimeType() === 'image/jpeg' && texture.getImage());
  if (textures.length === 0) return false;
  const maps = await call('rewriteMaps', textures.map(pictureOf));
  // An empty entry means that this picture stays as it is; the others replace theirs by index.
  for (const [index, map] of maps.entries()) if (map) replacePicture(textures[index]!, map);
  return maps.some(Boolean);
}

// Textures

interface TextureUse {
  readonly material: Material;
  readonly kind: IslandMap['kind'];
}

const SLOTS: readonly {
  readonly kind: IslandMap['kind'];
  readonly read: (material: Material) => readonly [Texture | null, TextureInfo | null];
}[] = [
  { kind: 'color', read: (each) => [each.getBaseColorTexture(), each.getBaseColorTextureInfo()] },
  { kind: 'color', read: (each) => [each.getEmissiveTexture(), each.getEmissiveTextureInfo()] },
  { kind: 'normal', read: (each) => [each.getNormalTexture(), each.getNormalTextureInfo()] },
  { kind: 'data', read: (each) => [each.getMetallicRoughnessTexture(), each.getMetallicRoughnessTextureInfo()] },
  { kind: 'data', read: (each) => [each.getOcclusionTexture(), each.getOcclusionTextureInfo()] },
];

/** Nothing when one of them is laid on the model in a way of its own, or shown by what an extension adds. */
function usedTextures(document: Document): ReadonlyMap<Texture, readonly TextureUse[]> | undefined {
  const root = document.getRoot();
  const textures = new Map<Texture, TextureUse[]>();
  for (const material of root.listMaterials()) {
    for (const { kind, read } of SLOTS) {
      const [texture, info] = read(material);
      if (!texture || !info) continue;
      // The maps share one new layout, written to the first set of coordinates. A single map with
      // another set or a transform of its own would no longer fit, so it rules out the whole
      // model.
      if (info.getTexCoord() !== 0 || info.getExtension('KHR_texture_transform')) return undefined;
      textures.set(texture, [...(textures.get(texture) ?? []), { material, kind }]);
    }
  }
  // A texture without a picture can't be laid out anew, and one that no slot uses would keep the
  // old layout. A parent that is neither the root nor a material shows that something else, such
  // as an extension, holds the texture.
  const isPlain = (texture: Texture) =>
    textures.has(texture) &&
    texture.getImage() !== null &&
    texture.listParents().every((parent) => parent === root || parent.propertyType === 'Material');
  return textures.size > 0 && root.listTextures().every(isPlain) ? textures : undefined;
}

function islandMap(
  texture: Texture,
  uses: readonly TextureUse[],
  primitives: readonly Primitive[],
  triangles: readonly (readonly number[])[],
): IslandMap {
  const kinds = new Set(uses.map(({ kind }) => kind));
  const [only] = kinds;
  // A picture can serve several slots. Color wins wherever it is among them; a normal map that is
  // also read as data counts as data, and so gets neither scale nor flags.
  const kind = kinds.size === 1 ? only! : kinds.has('color') ? 'color' : 'data';
  const picture = pictureOf(texture);
  if (kind !== 'normal') return { ...picture, kind };
  const shown = new Set(uses.map(({ material }) => material));
  // One flag for each triangle, in the order of the indices sent: 12 corners give four flags, each
  // 1 if the primitive's material shows this normal map and 0 if not.
  const flags = primitives.flatMap((primitive, index) => {
    const isShown = shown.has(primitive.getMaterial()!) ? 1 : 0;
    return Array.from({ length: triangles[index]!.length / 3 }, () => isShown);
  });
  return { ...picture, kind, scale: uses[0]!.material.getNormalScale(), triangles: Uint8Array.from(flags) };
}

const pictureOf = (texture: Texture): MapPicture => ({ mimeType: texture.getMimeType(), data: texture.getImage()! });

function replacePicture(texture: Texture, { data, mimeType }: MapPicture): void {
  // The slice gives the texture bytes of its own, apart from the buffer the answer came in. The
  // type is set with them because it may differ from the old one.
  texture.setImage(data.slice()).setMimeType(mimeType);
}

// Geometry

const placesOf = (primitive: Primitive): Accessor => primitive.getAttribute(PLACES)!;

/**
 * A morph target that shifts the places would hold distances measured in the old layout, so it
 * rules the model out.
 */
const hasPlaces = (primitive: Primitive): boolean =>
  primitive.getMode() === TRIANGLES &&
  primitive.getAttribute(PLACES) !== null &&
  primitive.listTargets().every((target) => target.getAttribute(PLACES) === null);

/**
 * A primitive without indices uses its corners in order. Corners beyond the last full triangle are
 * cut, 8 becoming 6; otherwise the triangles of the primitives that follow would be read out of
 * step.
 */
function cornersOf(primitive: Primitive, start: number): number[] {
  const indices = primitive.getIndices()?.getArray() ?? Array.from({ length: placesOf(primitive).getCount() }).keys();
  const corners = Array.from(indices as Iterable<number>, (index) => start + index);
  return corners.slice(0, corners.length - (corners.length % 3));
}

/** Nothing unless each place in the texture is one place on the model. */
function repackGeometry(
  primitives: readonly Primitive[],
  starts: ReadonlyMap<Accessor, number>,
): RepackGeometry | undefined {
  // Each name ends in one of three ways: a full list, an empty list if no primitive has the
  // attribute, or undefined if only some have it or if primitives sharing places disagree.
  const [positions, normals, tangents] = ['POSITION', 'NORMAL', 'TANGENT'].map((name) => {
    const found = new Map<Accessor, Accessor | null>();
    for (const primitive of primitives) {
      const values = primitive.getAttribute(name);
      const known = found.get(placesOf(primitive));
      // Here undefined means that these places weren't met before, while null means that they were
      // met without this attribute. Only the latter can contradict.
      if (known !== undefined && known !== values) return undefined;
      found.set(placesOf(primitive), values);
    }
    const all = Array.from(starts.keys(), (places) => found.get(places) ?? null);
    return all.every((each) => each !== null) ? all : all.some((each) => each !== null) ? undefined : [];
  });
  // Positions and normals are required. Tangents may be absent throughout, but not in part.
  if (!positions?.length || !normals?.length || !tangents) return undefined;
  return {
    positions: joined(positions, 3),
    normals: joined(normals, 3),
    ...(tangents.length > 0 && { tangents: joined(tangents, 4) }),
  };
}

/** The values of all, one after the other, as plain numbers. */
function joined(accessors: readonly Accessor[], width: number): Float32Array {
  const values = new Float32Array(width * accessors.reduce((sum, accessor) => sum + accessor.getCount(), 0));
  const element: number[] = [];
  let at = 0;
  for (const accessor of accessors) {
    for (let index = 0; index < accessor.getCount(); index++, at += width) {
      // Reading by element rather than copying the array turns normalized integers into the
      // fractions they mean. The same small array is filled again each time.
      values.set(accessor.getElement(index, element), at);
    }
  }
  return values;
}

function changesOf({ islands, scale, seams }: RepackAnswer): string[] {
  const shrunk = scale < 1 ? `, shrinking them to ${Math.round(scale * 100)}% to fit` : '';
  const laidOut = `Laid out the ${islands} texture islands with room between them${shrunk}, so a seam keeps its own colors as the model shrinks`;
  if (seams === 0) return [laidOut];
  return [
    laidOut,
    `Made the normal map agree across ${seams} smooth seams, where Meshy’s bake broke the lighting into lines`,
  ];
}
