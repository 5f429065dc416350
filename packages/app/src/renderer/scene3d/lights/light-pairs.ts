/**
 * A light of a slide as lights of the library: one that shines, and one that casts its shadow, which is the same for
 * most. Watts become the library's units so that each kind of light is as bright as the others.
 */
import type { Matrix4 } from '@velmora/core/base/numbers/matrices';
import { lazily } from '@velmora/core/base/caches/carried';
import { opaqueHexColor } from '@velmora/core/base/colors/colors';
import type { LightType } from '@velmora/core/objects/object-types';
import type { LightRecord } from '@velmora/core/scene/types';
import {
  DataTexture,
  DirectionalLight,
  MathUtils,
  PointLight,
  RectAreaLight,
  SpotLight,
  Vector3,
  Matrix4 as LibraryMatrix,
} from 'three';
import { RectAreaLightUniformsLib } from 'three/addons/lights/RectAreaLightUniformsLib.js';
import type { PageFrame } from '../frame/page-frame.ts';
import { LIT_LAYERS } from '../layers.ts';
import { shadowBox, type RestBox } from './directional-box.ts';
import { setDirectionalShadow, setLampShadow, type Caster } from './shadow-maps.ts';

export interface LightPair {
  readonly lightType: LightType;
  readonly light: LibraryLight;
  /** Casts the shadow. */
  readonly caster: Caster;
}

type LibraryLight = Caster | RectAreaLight;

/** Each call makes new tables, which stay on the GPU. */
const initAreaLights = lazily(() => RectAreaLightUniformsLib.init());

export function makeLightPair(lightType: LightType): LightPair {
  if (lightType === 'area') initAreaLights();
  const light = libraryLight(lightType);
  const caster = light instanceof RectAreaLight ? standIn() : light;
  for (const each of [light, caster]) for (const layer of LIT_LAYERS) each.layers.enable(layer);
  return { lightType, light, caster };
}

/** How far to each side the shadow of an area light reaches. */
const AREA_SHADOW_ANGLE = MathUtils.degToRad(65);

/** The mark of spots that only cast the shadow of an area light: shaders know them by having a map. */
const STAND_IN_MAP = new DataTexture(new Uint8Array(4).fill(255), 1, 1);
STAND_IN_MAP.needsUpdate = true;

function standIn(): SpotLight {
  const spot = new SpotLight('white', 0, 0, AREA_SHADOW_ANGLE);
  spot.map = STAND_IN_MAP;
  return spot;
}

function libraryLight(lightType: LightType): LibraryLight {
  switch (lightType) {
    case 'spot':
      return new SpotLight();
    case 'point':
      return new PointLight();
    case 'area':
      return new RectAreaLight();
    case 'directional':
      return new DirectionalLight();
  }
}

/** Puts the light where the frame has it, as bright and as wide as it is there. */
export function applyLight({ light, caster }: LightPair, from: LightRecord, frame: PageFrame, restBox: RestBox): void {
  const { position, target } = from;
  light.color.set(opaqueHexColor(from.color));
  light.intensity = libraryIntensity(from, frame.unitScale);
  for (const each of [light, caster]) {
    each.position.copy(position);
    if (!target || !('target' in each)) continue;
    each.target.position.copy(target);
    each.target.updateMatrixWorld();
  }
  if (light instanceof SpotLight) {
    const { coneAngle = 90, falloffAngle = 0 } = from;
    light.angle = MathUtils.degToRad(coneAngle / 2);
    light.penumbra = falloffAngle / (coneAngle / 2);
  }
  if (light instanceof RectAreaLight) {
    const { sizeX = 0, sizeY = 0 } = from;
    Object.assign(light, { width: sizeX, height: sizeY });
    light.userData.isDisc = from.areaShape === 'disc';
    if (from.frame) light.quaternion.setFromRotationMatrix(turnOf(from.frame));
    else if (target) light.lookAt(target.x, target.y, target.z);
  }
  caster.castShadow = from.castShadow;
  if (from.castShadow) applyShadow(caster, from, frame, restBox);
}

function applyShadow(caster: Caster, from: LightRecord, frame: PageFrame, restBox: RestBox): void {
  if (caster instanceof DirectionalLight) {
    const box = shadowBox(from, frame, restBox);
    caster.position.copy(box.origin);
    setDirectionalShadow(caster, MathUtils.degToRad(from.angle ?? 0), box);
    return;
  }
  const { width, height } = frame;
  const target = from.target ?? { x: width / 2, y: height / 2, z: 0 };
  const distance = caster.position.distanceTo(new Vector3().copy(target));
  setLampShadow(caster, distance, lampRadius(from), Math.max(width, height));
}

/** Of an area light, that of a disc as large. */
function lampRadius(light: LightRecord): number {
  return light.lightType === 'area' ? Math.sqrt(areaOf(light) / Math.PI) : light.radius;
}

/** A directional light of 1 makes a white surface white that faces it, and so do 4000 watts from 10 meters away. */
function libraryIntensity(light: LightRecord, unitScale: number): number {
  const { lightType, intensity } = light;
  if (lightType === 'directional') return Math.PI * intensity;
  if (lightType !== 'area') return intensity / (4 * Math.PI * unitScale ** 2);
  const area = areaOf(light) * unitScale ** 2;
  return area > 0 ? intensity / (Math.PI * area) : 0;
}

/** A disc fills its square but for the corners. */
function areaOf({ areaShape, sizeX = 0, sizeY = 0 }: LightRecord): number {
  return sizeX * sizeY * (areaShape === 'disc' ? Math.PI / 4 : 1);
}

function turnOf(frame: Matrix4): LibraryMatrix {
  return new LibraryMatrix().extractRotation(new LibraryMatrix().fromArray(frame));
}
