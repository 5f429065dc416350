/**
 * Shaders read only so many textures, on some GPUs sixteen. A material that has more leaves out those that are missed
 * least: with one too many it wouldn't be drawn at all.
 */
import { Texture, type Material } from 'three';

/** Nearly nobody sees the first ones missing. What isn't among them always stays. */
const LEAST_MISSED = [
  'iridescenceThicknessMap',
  'specularIntensityMap',
  'sheenRoughnessMap',
  'diffuseRoughnessMap',
  'clearcoatRoughnessMap',
  'anisotropyMap',
  'iridescenceMap',
  'specularColorMap',
  'clearcoatNormalMap',
  'thicknessMap',
  'sheenColorMap',
  'clearcoatMap',
  'transmissionMap',
  'bumpMap',
  'aoMap',
] as const;

/** What the lights of a scene read besides their shadows: tables, the World around it, and what the render effects add. */
const SCENE_TEXTURES = 6;

/**
 * So many shadows leave room for the textures that most materials have.
 *
 * @param textures how many the material has that has most of all that are drawn
 */
export function mostShadowsBeside(textureUnits: number, textures: number): number {
  return Math.max(1, textureUnits - SCENE_TEXTURES - Math.min(PLAIN_TEXTURES, textures));
}

/** Colour, normals, roughness, metal, light and occlusion. */
const PLAIN_TEXTURES = 6;

type Maps = Record<string, unknown>;
const own = new WeakMap<Material, ReadonlyMap<string, Texture>>();

/** @param shadows how many lights of the scene cast one */
export function fitTextures(material: Material, textureUnits: number, shadows: number): void {
  const textures = own.get(material) ?? texturesOf(material);
  own.set(material, textures);
  const excess = textures.size - (textureUnits - SCENE_TEXTURES - shadows);
  const left = new Set<string>(excess > 0 ? LEAST_MISSED.filter((name) => textures.has(name)).slice(0, excess) : []);
  const maps = material as unknown as Maps;
  for (const [name, texture] of textures) {
    const shown = left.has(name) ? null : texture;
    if (maps[name] === shown) continue;
    maps[name] = shown;
    material.needsUpdate = true;
  }
}

export function texturesOf(material: Material): Map<string, Texture> {
  const maps = Object.entries(material).filter((entry): entry is [string, Texture] => entry[1] instanceof Texture);
  return new Map(maps);
}
