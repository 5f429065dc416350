/** The 3D layer of a slide: what stands in it, the lights, the camera that looks at it and the World around it. */
import { placedCamera, placeSpaceWithCamera, type CameraPlacing } from '../../animation/space/placed-camera.ts';
import { rigReader, spacePlacing } from '../../animation/space/placing-records.ts';
import type { SpringPlaces } from '../../animation/space/space-solver.ts';
import { DEFAULT_RENDER_EFFECTS_DISTANCE } from '../../objects/catalogue/camera.ts';
import { descriptorDefault } from '../../objects/catalogue/defaults.ts';
import { resolveSlideCamera } from '../../objects/geometry/camera.ts';
import type { ObjectType } from '../../objects/object-types.ts';
import type { ObjectOf } from '../../objects/records/object-record.ts';
import type { SpaceNode } from '../node-types.ts';
import { paintedColor, shownColor } from '../nodes/colors-and-fills.ts';
import { pushWarning, type NodeFrame, type ShownObject, type ShownObjectOf } from '../nodes/node-input.ts';
import { lightNodeOf, spaceNodeOf } from '../nodes/space.ts';
import type { LightRecord, SceneCamera, SceneContext, SceneWorld } from '../types.ts';
import { placedLight, placedSpaceNode } from './space-placement.ts';

/**
 * The springs travel with the frame because the solver needs them, not the making of single nodes.
 */
type SpaceFrame = NodeFrame & { readonly springs?: SpringPlaces | undefined };

export interface SpaceSetup {
  readonly nodes: readonly SpaceNode[];
  readonly lights: readonly LightRecord[];
  readonly camera: SceneCamera;
  readonly world: SceneWorld;
}

/**
 * Works in two passes: nodes, camera and light records are first made as if each stood alone, then
 * one solution of the whole space gives them their places. The solution must come before the
 * lights and the final nodes, which read their places from it.
 */
export function spaceSetup(objects: readonly ShownObject[], frame: SpaceFrame): SpaceSetup {
  const { context } = frame;
  // Narrows the type as well as the list, so the callers below get records of just the types they
  // asked for.
  const only = <Type extends ObjectType>(...types: Type[]) =>
    objects.filter((object): object is ShownObjectOf<Type> => (types as ObjectType[]).includes(object.type));
  // An object that yields no node, such as a model without a file, drops out here.
  const nodes = only('model', 'shadow-catcher', 'floor').flatMap((object) => {
    return spaceNodeOf(object, frame) ?? [];
  });
  // The first camera counts and further ones are ignored; without any, `record` is undefined and
  // the camera is resolved from the size of the slide. The World is chosen in the same way.
  const [record] = only('camera');
  const camera = slideCamera(record, context);
  const solution = solvedSpace(objects, nodes, camera, record, frame);
  const lights = only('light').flatMap((light) => {
    const shining = lightNodeOf(light, frame); // also of a light that is off: its colour may be wrong
    return light.visible === false ? [] : [placedLight(shining, light, solution.placed, context)];
  });
  return {
    nodes: nodes.map((node) => placedSpaceNode(node, solution.placed)),
    lights,
    camera: placedCamera(context.size, camera, solution),
    world: slideWorld(only('world')[0], frame),
  };
}

/**
 * Solves parents, aims, springs and the camera together. All objects go in, not just those that
 * became nodes, and what the solver finds wrong is added to the frame as warnings.
 */
function solvedSpace(
  objects: readonly ShownObject[],
  nodes: readonly SpaceNode[],
  camera: SceneCamera,
  record: ObjectOf<'camera'> | undefined,
  frame: SpaceFrame,
): CameraPlacing {
  const { rigs, unitScale, size } = frame.context;
  // Poses come from the finished nodes, so what hangs on a model follows the pose that the model
  // is shown in. Other kinds have none.
  const poses = new Map(nodes.map((node) => [node.id, node.type === 'model' ? node.pose : undefined]));
  const { placing } = spacePlacing(objects, { rig: rigReader(rigs), pose: (id) => poses.get(id), unitScale });
  const solution = placeSpaceWithCamera(placing, size, camera, { record, springs: frame.springs });
  for (const { code, message, objectId, property } of solution.placed.issues) {
    pushWarning(frame, code, message, { object: { id: objectId }, property });
  }
  return solution;
}

function slideCamera(camera: ObjectOf<'camera'> | undefined, context: SceneContext): SceneCamera {
  const resolved = resolveSlideCamera(context.size, camera);
  const { motionBlur, renderEffects } = camera ?? {};
  // A distance alone switches nothing on: unless one of the two effects is set, the camera gets no
  // `renderEffects`.
  const hasEffects = renderEffects && (renderEffects.globalIllumination || renderEffects.ambientOcclusion);
  // A written distance is used as it stands; only the default grows with the scale of the slide,
  // so at a `defaultScale` of 2 it reaches twice as far.
  const reach = renderEffects?.distance ?? DEFAULT_RENDER_EFFECTS_DISTANCE * context.defaultScale;
  return {
    ...resolved,
    ...(motionBlur && { motionBlur }),
    ...(hasEffects && { renderEffects: { ...renderEffects, distance: reach } }),
  };
}

/** A colour takes the place of the environment, so there is nothing left to turn. */
function slideWorld(world: ObjectOf<'world'> | undefined, frame: NodeFrame): SceneWorld {
  // Every slide gets an intensity, even one without a World, whose result holds nothing else. A
  // written 0 stays 0, because only a missing value takes the default.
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
