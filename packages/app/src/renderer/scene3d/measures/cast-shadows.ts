/**
 * Where the shadows of a model fall on floors and shadow catchers. Each light counts as a point: soft edges reach a
 * little farther.
 */
import type { LightRecord } from '@velmora/core/scene/types';
import { Vector3 } from 'three';
import type { PlacedCatcher } from '../catchers/planes.ts';
import type { PlacedScene } from '../scene/placer.ts';
import type { PosedFaces } from './posed-faces.ts';
import { cutFace, eachSeenFace, type Projection } from './projection.ts';
import { Silhouette } from './silhouettes.ts';

/** A light that shines flatter than this over a plane casts shadows without an end. */
const LEAST_SLOPE = 1e-3;

/** What all lights cast on all catchers. */
export function castShadows(
  { frame, catchers }: Pick<PlacedScene, 'frame' | 'catchers'>,
  faces: PosedFaces,
  onSlide: Projection,
): Silhouette {
  const shadow = new Silhouette(frame);
  for (const catcher of catchers) {
    const casts = frame.lights.flatMap((light) => shadowOnPlane(light, catcher) ?? []);
    if (catcher.node.opacity === 0 || casts.length === 0) continue;
    const onCatcher = new Silhouette(frame);
    for (const cast of casts) {
      eachSeenFace(
        faces,
        (face) => onSlide(cast(face)),
        (face) => onCatcher.addFace(face),
      );
    }
    const ground = new Silhouette(frame);
    ground.addFace(onSlide(outlineOf(catcher)));
    onCatcher.cutTo(ground);
    shadow.add(onCatcher);
  }
  return shadow;
}

function outlineOf({ plane }: PlacedCatcher): Vector3[] {
  const corners = [
    [-0.5, -0.5],
    [0.5, -0.5],
    [0.5, 0.5],
    [-0.5, 0.5],
  ] as const;
  return corners.map(([x, y]) => new Vector3(x, y, 0).applyMatrix4(plane.matrixWorld));
}

/** Lays a face on the plane, as the light casts it. Nothing when the light casts no shadow there. */
function shadowOnPlane(
  { castShadow, intensity, lightType, position, target }: LightRecord,
  { plane }: PlacedCatcher,
): ((face: readonly Vector3[]) => readonly Vector3[]) | undefined {
  if (!castShadow || intensity === 0) return undefined;
  const ground = new Vector3().setFromMatrixPosition(plane.matrixWorld);
  const up = new Vector3().setFromMatrixColumn(plane.matrixWorld, 2).normalize();
  const lamp = new Vector3().copy(position);
  if (lightType === 'directional') {
    const toLight = lamp.sub(target ?? ground).normalize();
    if (up.dot(toLight) < 0) up.negate();
    const slope = up.dot(toLight);
    if (!(slope > LEAST_SLOPE)) return undefined;
    const heightOf = (point: Vector3) => up.dot(point) - up.dot(ground);
    return (face) =>
      cutFace(face, heightOf).map((point) => point.clone().addScaledVector(toLight, -heightOf(point) / slope));
  }
  if (up.dot(lamp) < up.dot(ground)) up.negate();
  const heightOf = (point: Vector3) => up.dot(point) - up.dot(ground);
  const high = heightOf(lamp);
  if (!(high > 0)) return undefined;
  const belowLamp = (point: Vector3) => high * (1 - LEAST_SLOPE) - heightOf(point);
  return (face) =>
    cutFace(cutFace(face, heightOf), belowLamp).map((point) =>
      lamp.clone().lerp(point, high / (high - heightOf(point))),
    );
}
