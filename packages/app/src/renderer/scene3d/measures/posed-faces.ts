/** The faces of an object as it stands: posed, morphed and in its place. */
import { Mesh, Vector3, type Object3D } from 'three';
import { isDrawn } from '../models/drawn-objects.ts';

export interface PosedFaces {
  readonly points: readonly Vector3[];
  /** Three points for each face, by their places in the list. Lines and dots are faces without an area. */
  readonly corners: readonly number[];
}

export function posedFaces(object: Object3D): PosedFaces {
  const points: Vector3[] = [];
  const corners: number[] = [];
  object.traverseVisible((each) => {
    // A batch shows what its meshes are, and these are there themselves.
    if (!isDrawn(each) || 'isInstancedMesh' in each) return;
    const positions = each.geometry.getAttribute('position');
    if (!positions) return;
    const first = points.length;
    for (let vertex = 0; vertex < positions.count; vertex++) {
      const point = new Vector3();
      if (each instanceof Mesh) each.getVertexPosition(vertex, point);
      else point.fromBufferAttribute(positions, vertex);
      points.push(point.applyMatrix4(each.matrixWorld));
    }
    const { index } = each.geometry;
    const count = index?.count ?? positions.count;
    const cornerAt = (place: number) => first + (index ? index.getX(place) : place);
    if (each instanceof Mesh) {
      for (let place = 0; place < count - (count % 3); place++) corners.push(cornerAt(place));
    } else {
      for (let place = 0; place < count; place++) corners.push(cornerAt(place), cornerAt(place), cornerAt(place));
    }
  });
  return { points, corners };
}
