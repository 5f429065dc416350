/** Materials of texts that a wipe crosses, and of the shadows that these cast. */
import { Vector4, type Material } from 'three';
import { changeShader } from '../shaders/material-changes.ts';
import { patchedShader } from '../shaders/patch.ts';
import { WIPED_FRAGMENT, WIPED_VERTEX } from '../shaders/wipe.ts';

export interface WipePlane {
  value: Vector4;
}

type Shader = Parameters<Material['onBeforeCompile']>[0];

/** Everything lies on its near side. */
const ALL = new Vector4(0, 0, 0, 1);
const planes = new WeakMap<Material, WipePlane>();

/** @param plane in the space of the slide. Once a material has had one it stays as it was made. */
export function wipeMaterial(material: Material, plane: Vector4 | undefined): void {
  if (!plane && !planes.has(material)) return;
  const own = wipePlaneOf(material);
  own.value = plane ?? ALL;
  if (plane) changeShader(material, 'wipe', (shader) => patchWipe(shader, own));
}

export function wipePlaneOf(material: Material): WipePlane {
  const known = planes.get(material) ?? { value: ALL };
  planes.set(material, known);
  return known;
}

export function patchWipe(shader: Shader, plane: WipePlane): void {
  shader.uniforms.wipePlane = plane;
  shader.vertexShader = patchedShader(shader.vertexShader, WIPED_VERTEX);
  shader.fragmentShader = patchedShader(shader.fragmentShader, WIPED_FRAGMENT);
}
