/** Lets what fades cast no more of a shadow than there is of itself. */
import { MeshDepthMaterial, MeshDistanceMaterial, RGBADepthPacking, type Material, type Mesh } from 'three';
import type { DrawPart } from '../models/draw-parts.ts';
import { isDrawn } from '../models/drawn-objects.ts';
import { patchWipe, wipePlaneOf } from '../models/wiped-materials.ts';
import { PARTIAL_CASTING } from '../shaders/partial-casting.ts';
import { patchedShader } from '../shaders/patch.ts';

/** What takes the place of a material while shadows are drawn. */
interface ShadowMaterials {
  /**
   * Both shadow materials hold this very object as a uniform, so a new value counts without
   * compiling anything again. Replacing the object would cut them off from it.
   */
  readonly share: { value: number };
  readonly depth: MeshDepthMaterial;
  /** For lamps that shine to all sides. */
  readonly distance: MeshDistanceMaterial;
}

const made = new WeakMap<Material, ShadowMaterials>();

export function castByOpacity({ roots, opacity, isWiped }: DrawPart): void {
  for (const root of roots) {
    root.traverse((object) => {
      if (!isDrawn(object) || !object.castShadow) return;
      const mesh = object as unknown as Mesh;
      // Back at full opacity, the library's own shadow materials take over again; otherwise the
      // mesh would keep the last share it was given.
      if (opacity >= 1 && !isWiped) {
        delete mesh.customDepthMaterial;
        delete mesh.customDistanceMaterial;
        return;
      }
      // One material casts for the whole mesh: of a list, the first.
      const { share, depth, distance } = shadowMaterialsOf([object.material].flat()[0]!);
      share.value = opacity;
      mesh.customDepthMaterial = depth;
      mesh.customDistanceMaterial = distance;
    });
  }
}

function shadowMaterialsOf(material: Material): ShadowMaterials {
  const known = made.get(material);
  if (known) return known;
  const share = { value: 1 };
  const depth = new MeshDepthMaterial({ depthPacking: RGBADepthPacking });
  const distance = new MeshDistanceMaterial();
  for (const each of [depth, distance]) {
    each.onBeforeCompile = (shader) => {
      patchWipe(shader, wipePlaneOf(material));
      shader.uniforms.castShare = share;
      shader.fragmentShader = patchedShader(shader.fragmentShader, PARTIAL_CASTING);
    };
    // One key lets programs be shared between materials, which holds as long as the patched code
    // is the same for each and only uniforms differ.
    each.customProgramCacheKey = () => 'partial-casting';
    // The weak map lets go of the objects, but what they hold on the GPU is freed only by
    // disposing of them.
    material.addEventListener('dispose', () => each.dispose());
  }
  const materials = { share, depth, distance };
  made.set(material, materials);
  return materials;
}
