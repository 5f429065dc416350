/** Changes to the shaders of one material. Several may meet there, as when a text is wiped that takes part in effects. */
import type { Material } from 'three';

type Change = (shader: Parameters<Material['onBeforeCompile']>[0]) => void;

const changes = new WeakMap<Material, Map<string, Change>>();

export function isChanged(material: Material, name: string): boolean {
  return changes.get(material)?.has(name) === true;
}

/** @param name materials with changes of the same names share their programs */
export function changeShader(material: Material, name: string, change: Change): void {
  if (isChanged(material, name)) return;
  const own = changes.get(material) ?? new Map<string, Change>();
  own.set(name, change);
  changes.set(material, own);
  material.onBeforeCompile = (shader) => own.forEach((each) => each(shader));
  material.customProgramCacheKey = () => [...own.keys()].toSorted().join(' ');
  material.needsUpdate = true;
}
