/**
 * The box in which a directional light casts shadows. Its light comes from everywhere at once, so the box must be told
 * how far the things reach that cast them, and what they fall on.
 */
import type { LightRecord } from '@velmora/core/scene/types';
import { Matrix4, Vector3, type Box3 } from 'three';
import type { PageFrame, PageNode } from '../frame/page-frame.ts';
import { CAMERA_PLANES } from '../values.ts';

/** The box around a model as its file has it; nothing while the file isn't there. */
export type RestBox = (url: string) => Box3 | undefined;

export interface DirectionalBox {
  /** Where the light looks from. */
  readonly origin: Vector3;
  /** From the middle to each side. */
  readonly half: number;
  readonly near: number;
  readonly far: number;
}

export function shadowBox(
  { position, target, angle = 0 }: LightRecord,
  frame: PageFrame,
  restBox: RestBox,
): DirectionalBox {
  const { width, height, nodes } = frame;
  const room = Math.max(width, height);
  const aim = new Vector3().copy(target ?? position);
  const toLight = new Vector3().copy(position).sub(aim).normalize();
  if (toLight.lengthSq() === 0) toLight.set(0, 0, 1);

  // A wide light casts a wider shadow with each step of the way.
  const spread = 2 * Math.sin((angle * Math.PI) / 720);
  let [half, before, past] = [room, 0, 0];
  for (const corner of nodes.flatMap((node) => castingCorners(node, frame, restBox))) {
    const way = corner.sub(aim);
    const along = way.dot(toLight);
    const blur = spread * way.length();
    half = Math.max(half, way.cross(toLight).length() + blur);
    before = Math.max(before, along + blur);
    past = Math.max(past, blur - along);
  }
  const distance = before + room;
  return {
    origin: aim.addScaledVector(toLight, distance),
    half,
    near: CAMERA_PLANES.near,
    far: distance + past + 2 * room,
  };
}

function castingCorners(node: PageNode, { height }: PageFrame, restBox: RestBox): Vector3[] {
  if (!('castShadow' in node) || !node.castShadow) return [];
  if (node.type === 'text-model') {
    const { frame, z } = node;
    return [frame.x, frame.x + frame.width].flatMap((x) =>
      [frame.y, frame.y + frame.height].map((y) => new Vector3(x, height - y, z)),
    );
  }
  const world = new Matrix4().fromArray(node.world);
  const box = restBox(node.file.url);
  if (!box || box.isEmpty()) return [];
  return [box.min.x, box.max.x].flatMap((x) =>
    [box.min.y, box.max.y].flatMap((y) => [box.min.z, box.max.z].map((z) => new Vector3(x, y, z).applyMatrix4(world))),
  );
}
