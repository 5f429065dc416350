/** What the library draws: meshes, lines and points, and the materials that they wear. */
import type { BufferGeometry, Material, Object3D } from 'three';

export interface DrawnObject extends Object3D {
  geometry: BufferGeometry;
  material: Material | Material[];
}

export function isDrawn(object: Object3D): object is DrawnObject {
  return 'geometry' in object && 'material' in object;
}

export function materialsOf(...roots: readonly Object3D[]): Set<Material> {
  const materials = new Set<Material>();
  for (const root of roots) {
    root.traverse((object) => {
      if (isDrawn(object)) for (const material of [object.material].flat()) materials.add(material);
    });
  }
  return materials;
}
