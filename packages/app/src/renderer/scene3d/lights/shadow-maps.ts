/** How finely and how far a light casts its shadow. */
import { DirectionalLight, PointLight, type SpotLight } from 'three';
import { CAMERA_PLANES, SHADOW_MAP_SIZE } from '../values.ts';
import type { DirectionalBox } from './directional-box.ts';

export type Caster = DirectionalLight | SpotLight | PointLight;

/** Surfaces are moved by so many pixels of the map before they are compared with it: else they shade themselves. */
const BIAS_PIXELS = 2;

/** What is nearer to a lamp than this part of its way casts no shadow: depths are told the better for it. */
const LEAST_REACH = 1 / 50;

/** To each side. A map that is wider shows next to nothing of its middle. */
const WIDEST_SHADOW = (75 * Math.PI) / 180;

/**
 * @param distance from the lamp to what it shines at
 * @param radius of the lamp
 */
export function setLampShadow(caster: SpotLight | PointLight, distance: number, radius: number, room: number): void {
  const isPoint = caster instanceof PointLight;
  const side = isPoint ? SHADOW_MAP_SIZE / 2 : SHADOW_MAP_SIZE;
  const slope = isPoint ? 1 : Math.tan(Math.min(caster.angle, WIDEST_SHADOW));
  if (!isPoint) caster.shadow.focus = Math.min(1, WIDEST_SHADOW / caster.angle);
  const near = Math.max(CAMERA_PLANES.near, distance * LEAST_REACH);
  const far = distance + 4 * room;
  setShadow(caster, { side, across: 2 * distance * slope, near, far });
  // A spot's map counts from side to side, and its nearness grows with one over the distance.
  caster.shadow.radius = isPoint ? radius : (radius * (far - near)) / (2 * slope * near * far);
}

/** @param angle of the light's disc, as seen from the slide, in radians */
export function setDirectionalShadow(
  caster: DirectionalLight,
  angle: number,
  { half, near, far }: DirectionalBox,
): void {
  Object.assign(caster.shadow.camera, { left: -half, right: half, top: half, bottom: -half });
  setShadow(caster, { side: SHADOW_MAP_SIZE, across: 2 * half, near, far });
  caster.shadow.radius = (Math.tan(angle / 2) * (far - near)) / (2 * half);
}

interface ShadowReach {
  /** Of the map, in pixels. */
  readonly side: number;
  /** What the map shows from side to side. */
  readonly across: number;
  readonly near: number;
  readonly far: number;
}

/** The `radius` of a shadow says how much it is blurred for a gap of one between what casts it and what it falls on. */
function setShadow({ shadow }: Caster, { side, across, near, far }: ShadowReach): void {
  if (shadow.map && shadow.mapSize.x !== side) {
    shadow.map.dispose();
    shadow.map = null;
  }
  shadow.mapSize.set(side, side);
  shadow.normalBias = (BIAS_PIXELS * across) / side;
  Object.assign(shadow.camera, { near, far });
  shadow.camera.updateProjectionMatrix();
}
