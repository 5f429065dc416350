/**
 * What the space of a slide is solved from: for each object that can stand in it, its own place, what it hangs on and
 * what holds it.
 */
import type { Matrix4 } from '../../base/numbers/matrices.ts';
import { ownEntry } from '../../base/data/plain-data.ts';
import { preparedResourceKey, renderFileReference, type ResourceReference } from '../../base/names/resource-keys.ts';
import { posable, type ModelRig, type RigFacts } from '../../media/models/model-rig.ts';
import { WHOLE_SCALE } from '../../objects/catalogue/spatial-values.ts';
import {
  catcherPlaneMatrix,
  DEFAULT_UNIT_SCALE,
  lightLocalMatrix,
  spaceObjectMatrix,
} from '../../objects/geometry/space-matrices.ts';
import { spaceParentOf } from '../../objects/parents.ts';
import type { ObjectOf, ObjectRecord } from '../../objects/records/object-record.ts';
import type { Constraint, SpacePoint } from '../../objects/records/property-values.ts';
import type { ActionPose } from '../../scene/node-types.ts';
import type { SlideObject } from '../../scene/resolution-types.ts';
import type { ScaledModel } from '../values/object-values.ts';
import { settledPose } from './rig-pose.ts';

type SpaceParent = ReturnType<typeof spaceParentOf>;

export interface PlacingRecord extends SpaceParent {
  readonly id: string;
  readonly type: 'model' | 'light' | 'shadow-catcher' | 'camera';
  /** In what it hangs on, or else in the space of the slide. */
  readonly local: Matrix4;
  readonly constraints?: readonly Constraint[];
  /** The space in which it is held, in place of anything that it hangs on. */
  readonly frame?: Matrix4;

  // Models
  readonly unitScale?: number;
  /** The scale that it has in Base. */
  readonly base?: SpacePoint;
  /** Nothing while its file isn't read. */
  readonly rig?: ModelRig;
  readonly pose?: ActionPose;
}

export interface SpacePlacingOptions {
  readonly rig?: ((file: ResourceReference) => ModelRig | undefined) | undefined;
  /** The Actions that play on an object. */
  readonly pose?: ((id: string) => ActionPose | undefined) | undefined;
  readonly unitScale?: number | undefined;
}

export interface SpacePlacing {
  /** In the order of the objects. */
  readonly placing: readonly PlacingRecord[];
  /** Of the models whose rig is known, by object id. */
  readonly rigs: ReadonlyMap<string, ModelRig>;
}

/** The camera is placed by itself: it also depends on the size of the slide. */
export function spacePlacing(
  objects: readonly (ObjectRecord | SlideObject)[],
  options: SpacePlacingOptions = {},
): SpacePlacing {
  const rigs = new Map<string, ModelRig>();
  const placing = objects.flatMap((object): PlacingRecord[] => {
    switch (object.type) {
      case 'model': {
        const file = modelFile(object);
        const rig = file && options.rig?.(file);
        if (rig) rigs.set(object.id, rig);
        return [modelPlacing(object, rig, options)];
      }
      case 'light':
        return [{ ...common(object), type: 'light', local: lightLocalMatrix(object) }];
      case 'shadow-catcher':
        return [{ ...common(object), type: 'shadow-catcher', local: catcherPlaneMatrix(object) }];
      default:
        return [];
    }
  });
  return { placing, rigs };
}

function modelPlacing(
  model: ScaledModel,
  rig: ModelRig | undefined,
  { pose: poseOf, unitScale = DEFAULT_UNIT_SCALE }: SpacePlacingOptions,
): PlacingRecord {
  const { constraints, baseScale, scale = WHOLE_SCALE } = model;
  const pose = rig && settledPose(poseOf?.(model.id), rig.actions);
  return {
    ...common(model),
    type: 'model',
    local: spaceObjectMatrix(model),
    unitScale,
    base: baseScale ?? scale,
    ...(rig && { rig }),
    ...(pose && { pose }),
    ...(constraints && { constraints }),
  };
}

function common(object: ObjectOf<'model' | 'light' | 'shadow-catcher'>): SpaceParent & { readonly id: string } {
  return { id: object.id, ...spaceParentOf(object) };
}

/** The model file that an object shows: a model's own, or the one that was made of a text. */
export function modelFile(object: SlideObject): ResourceReference | undefined {
  if (object.type === 'text') {
    return object.model?.type === 'file' ? renderFileReference('presentation', object.model.file) : undefined;
  }
  if (object.type !== 'model' || !object.file) return undefined;
  return renderFileReference(object.scope ?? 'presentation', object.file);
}

/** What scenes know of their models, by the key of the file. Read with `ownEntry`, or with `rigReader`. */
export type RigTable = Readonly<Record<string, ModelRig | RigFacts>>;

/** Finds the rigs by which models can be posed. */
export function rigReader(rigs: RigTable | undefined): (file: ResourceReference) => ModelRig | undefined {
  return (file) => {
    const rig = ownEntry(rigs, preparedResourceKey(file, 'model'));
    return posable(rig) ? rig : undefined;
  };
}
