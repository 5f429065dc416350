/** What stands in the 3D layer: models, floors, shadow catchers and lights, each in what it hangs on. */
import { settledPose } from '../../animation/space/rig-pose.ts';
import { namedRecord, ownEntry } from '../../base/data/plain-data.ts';
import { preparedResourceKey, renderFileReference } from '../../base/names/resource-keys.ts';
import { descriptorDefault } from '../../objects/catalogue/defaults.ts';
import { FALLOFF_PER_CONE_ANGLE } from '../../objects/catalogue/lights.ts';
import type { ObjectProperty } from '../../objects/catalogue/object-properties.ts';
import { catcherPlaneMatrix, modelMeshMatrix, spaceObjectMatrix } from '../../objects/geometry/space-matrices.ts';
import { builtInLength } from '../../objects/paint/built-in-lengths.ts';
import type { SpacePoint } from '../../objects/records/property-values.ts';
import type { FloorNode, ModelNode, ShadowCatcherNode, SpaceNode } from '../node-types.ts';
import type { LightRecord } from '../types.ts';
import { paintedColor, shownColor } from './colors-and-fills.ts';
import { derivedNames } from './node-base.ts';
import { leaveOut, type NodeFrame, type ShownObjectOf } from './node-input.ts';

/**
 * Lights are not among these: they become records through `lightNodeOf`, not nodes.
 */
export type ShownSpaceObject = ShownObjectOf<'model' | 'shadow-catcher' | 'floor'>;
type Light = ShownObjectOf<'light'>;

export function spaceNodeOf(object: ShownSpaceObject, frame: NodeFrame): SpaceNode | undefined {
  // Defaults come in with `??`, so an opacity of 0 and a `visible` of false stay as they are set.
  const base = {
    id: object.id,
    ...derivedNames(object),
    opacity: object.opacity ?? (descriptorDefault(object.type, 'opacity') as number),
    locked: object.locked ?? false,
    visible: object.visible ?? true,
  };
  switch (object.type) {
    // Of the floor's position only the height is used.
    case 'floor':
      return {
        ...base,
        type: 'floor',
        height: object.position.y,
        shadowColor: shadowColor(object, frame),
        reflection: floorReflection(object, frame),
      };
    case 'shadow-catcher':
      return {
        ...base,
        type: 'shadow-catcher',
        plane: catcherPlaneMatrix(object),
        shadowColor: shadowColor(object, frame),
      };
    case 'model':
      return modelNodeOf(object, base, frame);
  }
}

/**
 * Goes one step further than the outlines do, which keep the name of a role: the colour is also
 * painted with the roles of the slide. `shownColor` has to come first, as it deals with roles that
 * the scheme lacks.
 */
function shadowColor(object: ShownObjectOf<'floor' | 'shadow-catcher'>, frame: NodeFrame): string {
  const color = object.shadowColor ?? (descriptorDefault(object.type, 'shadowColor') as string);
  return paintedColor(shownColor(color, frame, { object, property: 'shadow-color' }), frame.context.colorRoles);
}

/**
 * Only `reach` is a length, so only its default depends on the default scale. A strength of 0 is
 * kept.
 */
function floorReflection(floor: ShownObjectOf<'floor'>, { context }: NodeFrame): FloorNode['reflection'] {
  return {
    strength: floor.reflection ?? (descriptorDefault('floor', 'reflection') as number),
    roughness: floor.roughness ?? (descriptorDefault('floor', 'roughness') as number),
    reach: floor.reach ?? builtInLength('floor', 'reach', context.defaultScale),
  };
}

/**
 * Names only what all three kinds share. The fields from `derivedNames` are spread into the nodes
 * too, though this type doesn't list them.
 */
type SpaceBase = Pick<ShadowCatcherNode, 'id' | 'opacity' | 'locked' | 'visible'>;

function modelNodeOf(object: ShownObjectOf<'model'>, base: SpaceBase, frame: NodeFrame): ModelNode | undefined {
  const { id, file, scope = 'presentation', decorative = false, alt = '', castShadow, actionPose } = object;
  // An empty file name counts as missing too. The model is then left out with an error, before any
  // address is made from it.
  if (!file) {
    return leaveOut(frame, 'missing-key', { code: 'scene.model-file', values: { id } }, { object, property: 'file' });
  }
  const url = renderFileReference(scope, file);
  // The rig is looked up under a key made from the same address that the node carries. There may
  // be none for this model.
  const rig = ownEntry(frame.context.rigs, preparedResourceKey(url, 'model'));
  // With a rig the pose is settled against the actions it has. Without one the sampled pose goes
  // on unchanged, and if there is none, the node has no `pose`.
  const pose = rig ? settledPose(actionPose, rig.actions) : actionPose;
  // A decorative model has an empty `alt`, even if the object sets one.
  return {
    ...base,
    type: 'model',
    file: { path: file, url },
    world: modelMeshMatrix(spaceObjectMatrix(object), frame.context.unitScale),
    castShadow: castShadow ?? (descriptorDefault('model', 'castShadow') as boolean),
    alt: decorative ? '' : alt,
    decorative,
    colors: namedRecord(Object.entries(frame.context.colorRoles)),
    ...(pose && { pose }),
  };
}

// Lights

export function lightNodeOf(light: Light, frame: NodeFrame): LightRecord {
  const { id, lightType, position, pointOfInterest, intensity } = light;
  const color = shownColor(lightValue(light, 'color'), frame, { object: light, property: 'color' });
  // Fields that suit only some lights depend on the type. A directional light without an intensity
  // takes the default, others get 0. Only spot and point lights have a radius other than 0, and an
  // angle of 0 is left out of a directional light.
  return {
    id,
    lightType,
    color: paintedColor(color, frame.context.colorRoles),
    intensity: lightType === 'directional' ? lightValue(light, 'intensity') : (intensity ?? 0),
    position: copied(position),
    ...(pointOfInterest && { target: copied(pointOfInterest) }),
    ...(lightType === 'spot' && coneOf(light)),
    castShadow: lightValue(light, 'castShadow'),
    radius: lightType === 'spot' || lightType === 'point' ? lightValue(light, 'lightRadius') : 0,
    ...(lightType === 'directional' &&
      lightValue(light, 'lightAngle') > 0 && { angle: lightValue(light, 'lightAngle') }),
    ...(lightType === 'area' && areaOf(light, frame.context.defaultScale)),
  };
}

/** The light fades inside of its cone, from the edge to the middle at most. */
function coneOf(light: Light): Pick<LightRecord, 'coneAngle' | 'falloffAngle'> {
  const coneAngle = lightValue(light, 'coneAngle');
  // A light that doesn't set its falloff gets a fixed share of its cone.
  const falloffAngle = light.falloffAngle ?? coneAngle * FALLOFF_PER_CONE_ANGLE;
  // Half of the cone is the limit. With a cone of 40, a falloff of 30 becomes 20, and one of 10
  // stays 10.
  return { coneAngle, falloffAngle: Math.min(falloffAngle, coneAngle / 2) };
}

function areaOf(light: Light, defaultScale: number): Pick<LightRecord, 'areaShape' | 'sizeX' | 'sizeY'> {
  // The default size is a length and so is asked for at the default scale. Each side falls back on
  // its own.
  const { x, y } = descriptorDefault('light', 'size', defaultScale) as { readonly x: number; readonly y: number };
  return {
    areaShape: lightValue(light, 'shape'),
    sizeX: light.size?.x ?? x,
    sizeY: light.size?.y ?? y,
  };
}

/**
 * The type parameter keeps a property tied to the type of its value, so callers need no casts.
 */
function lightValue<Property extends keyof Light & ObjectProperty>(
  light: Light,
  property: Property,
): NonNullable<Light[Property]> {
  // Values of 0 and false are kept, such as a `castShadow` that is turned off. The cast relies on
  // the catalogue having a default for each property asked for here.
  return (light[property] ?? descriptorDefault('light', property)) as NonNullable<Light[Property]>;
}

/**
 * Makes a new point, so the record doesn't share one with the object of the slide.
 */
function copied({ x, y, z }: SpacePoint): SpacePoint {
  return { x, y, z };
}
