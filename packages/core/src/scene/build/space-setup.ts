/** The 3D layer of a slide: what stands in it, the lights, the camera that looks at it and the World around it. */
import { DEFAULT_RENDER_EFFECTS_DISTANCE } from '../../objects/catalogue/camera.ts';
import { descriptorDefault } from '../../objects/catalogue/defaults.ts';
import { resolveSlideCamera } from '../../objects/geometry/camera.ts';
import { spaceFrames } from '../../objects/geometry/space-frames.ts';
import { CAMERA_ID, type ObjectType } from '../../objects/object-types.ts';
import type { ObjectOf } from '../../objects/records/object-record.ts';
import type { SpaceNode } from '../node-types.ts';
import { paintedColor, shownColor } from '../nodes/colors-and-fills.ts';
import type { NodeFrame, ShownObject, ShownObjectOf } from '../nodes/node-input.ts';
import { lightNodeOf, spaceNodeOf } from '../nodes/space.ts';
import type { LightRecord, SceneCamera, SceneContext, SceneWorld } from '../types.ts';
import { placedCamera, placedLight, placedSpaceNode } from './space-placement.ts';

export interface SpaceSetup {
  readonly nodes: readonly SpaceNode[];
  readonly lights: readonly LightRecord[];
  readonly camera: SceneCamera;
  readonly world: SceneWorld;
}

export function spaceSetup(objects: readonly ShownObject[], frame: NodeFrame): SpaceSetup {
  const { context } = frame;
  const frames = spaceFrames(objects);
  const only = <Type extends ObjectType>(...types: Type[]) =>
    objects.filter((object): object is ShownObjectOf<Type> => (types as ObjectType[]).includes(object.type));
  const nodes = only('model', 'shadow-catcher', 'floor').flatMap((object) => {
    const node = spaceNodeOf(object, frame);
    return node ? [placedSpaceNode(node, object, frames, context)] : [];
  });
  const [camera] = only('camera');
  const lights = only('light').flatMap((light) => {
    const record = lightNodeOf(light, frame); // also of a light that is off: its colour may be wrong
    return light.visible === false ? [] : [placedLight(record, light, frames, context)];
  });
  return {
    nodes,
    lights,
    camera: placedCamera(slideCamera(camera, context), CAMERA_ID, frames),
    world: slideWorld(only('world')[0], frame),
  };
}

function slideCamera(camera: ObjectOf<'camera'> | undefined, context: SceneContext): SceneCamera {
  const resolved = resolveSlideCamera(context.size, camera);
  const { motionBlur, renderEffects } = camera ?? {};
  const hasEffects = renderEffects && (renderEffects.globalIllumination || renderEffects.ambientOcclusion);
  const reach = renderEffects?.distance ?? DEFAULT_RENDER_EFFECTS_DISTANCE * context.defaultScale;
  return {
    ...resolved,
    ...(motionBlur && { motionBlur }),
    ...(hasEffects && { renderEffects: { ...renderEffects, distance: reach } }),
  };
}

/** A colour takes the place of the environment, so there is nothing left to turn. */
function slideWorld(world: ObjectOf<'world'> | undefined, frame: NodeFrame): SceneWorld {
  const intensity = world?.intensity ?? (descriptorDefault('world', 'intensity') as number);
  if (!world) return { intensity };
  const { color, environment, environmentRotation } = world;
  return {
    intensity,
    ...(color && {
      color: paintedColor(shownColor(color, frame, { object: world, property: 'color' }), frame.context.colorRoles),
    }),
    ...(environment && { environment }),
    ...(!color && environmentRotation && { rotation: environmentRotation }),
  };
}
