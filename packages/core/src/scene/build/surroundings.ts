/** What surrounds the objects of a slide in space: its camera and its World. */
import { DEFAULT_RENDER_EFFECTS_DISTANCE } from '../../objects/catalogue/camera.ts';
import { descriptorDefault } from '../../objects/catalogue/defaults.ts';
import { resolveSlideCamera } from '../../objects/geometry/camera.ts';
import type { ObjectOf } from '../../objects/records/object-record.ts';
import { paintedColor, shownColor } from '../nodes/colors-and-fills.ts';
import type { NodeFrame } from '../nodes/node-input.ts';
import type { SceneCamera, SceneContext, SceneWorld } from '../types.ts';

/**
 * Adds motion blur and render effects to the resolved camera, each only when it is in use, so a
 * missing key means off. Without a camera object, the result is just what the size of the slide
 * gives.
 */
export function slideCamera(camera: ObjectOf<'camera'> | undefined, context: SceneContext): SceneCamera {
  const resolved = resolveSlideCamera(context.size, camera);
  const { motionBlur, renderEffects } = camera ?? {};
  const hasEffects = renderEffects && (renderEffects.globalIllumination || renderEffects.ambientOcclusion);
  // The scale applies to the default alone: with a `defaultScale` of 0.5 the default is halved,
  // while a written distance of 300 stays 300.
  const reach = renderEffects?.distance ?? DEFAULT_RENDER_EFFECTS_DISTANCE * context.defaultScale;
  return {
    ...resolved,
    ...(motionBlur && { motionBlur }),
    ...(hasEffects && { renderEffects: { ...renderEffects, distance: reach } }),
  };
}

/** A colour takes the place of the environment, so there is nothing left to turn. */
export function slideWorld(world: ObjectOf<'world'> | undefined, frame: NodeFrame): SceneWorld {
  // Uses `??` so that a World turned down to 0 stays dark instead of falling back to the default.
  const intensity = world?.intensity ?? (descriptorDefault('world', 'intensity') as number);
  // Past this point a World exists, and its colour may add an issue to the frame.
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
