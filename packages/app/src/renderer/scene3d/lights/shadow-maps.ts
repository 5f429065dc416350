/** How finely and how far a light casts its shadow. */
import { DirectionalLight, PointLight, type SpotLight } from 'three';
import { CAMERA_PLANES, SHADOW_MAP_SIZE } from '../values.ts';
import type { DirectionalBox } from './directional-box.ts';

export type Caster = DirectionalLight | SpotLight | PointLight;

/** Surfaces are moved by so many pixels of the map before they are compared with it: else they shade themselves. */
const BIAS_PIXELS = 2;

/** What is nearer to a lamp than this part of its way casts no shadow: depths are told the better for it. */
const LEAST_REACH = 1 / 50;

/** @param distance from the lamp to what it shines at */
export function setLampShadow(caster: SpotLight | PointLight, distance: number, room: number): void {
  const isPoint = caster instanceof PointLight;
  const side = isPoint ? SHADOW_MAP_SIZE.full / 2 : SHADOW_MAP_SIZE.full;
  const across = 2 * distance * (isPoint ? 1 : Math.tan(caster.angle));
  const near = Math.max(CAMERA_PLANES.near, distance * LEAST_REACH);
  setShadow(caster, { side, across, near, far: distance + 4 * room });
}

export function setDirectionalShadow(caster: DirectionalLight, { half, near, far }: DirectionalBox): void {
  Object.assign(caster.shadow.camera, { left: -half, right: half, top: half, bottom: -half });
  setShadow(caster, { side: SHADOW_MAP_SIZE.full, across: 2 * half, near, far });
}

interface ShadowReach {
  /** Of the map, in pixels. */
  readonly side: number;
  /** What the map shows from side to side. */
  readonly across: number;
  readonly near: number;
  readonly far: number;
}

function setShadow({ shadow }: Caster, { side, across, near, far }: ShadowReach): void {
  shadow.mapSize.set(side, side);
  shadow.normalBias = (BIAS_PIXELS * across) / side;
  Object.assign(shadow.camera, { near, far });
  shadow.camera.updateProjectionMatrix();
}
