/**
 * A theme says how long a unit of its slides is in space. Models, lights and shadows from a presentation with another
 * measure come as large as they were seen there.
 */
import {
  type SlideAnimation,
  transformAnimationValue,
  transformedAnimation,
  type ValueRule,
} from '@velmora/core/edits/animation-values';
import { rescaledObject, type Rescaling } from '@velmora/core/edits/slide-size';
import { isObjectType, isPresentationSpaceObject } from '@velmora/core/objects/object-types';
import { isSpaceParentType } from '@velmora/core/objects/parents';
import type { ObjectRecord } from '@velmora/core/objects/records/object-record';
import type { ClipboardObject } from './clipboard-object.ts';
import type { ObjectPayload } from './object-payload.ts';

/** Places on the slide stay what they are. */
const SAME_SLIDE: Rescaling['fit'] = { factor: 1, offsetX: 0, offsetY: 0, lens: 1 };

type Pasted = Pick<ObjectPayload, 'unitScale' | 'objects' | 'initial' | 'steps'>;

export function atUnitScale<Payload extends Pasted>(payload: Payload, unitScale: number): Payload {
  const { objects, initial = [], steps = [] } = payload;
  if (payload.unitScale === unitScale || !objects.some(isInSpace)) return payload;
  const scale = { fit: SAME_SLIDE, growth: unitScale / payload.unitScale };
  const hangs = ({ parentIndex = -1 }: ClipboardObject) => isSpaceParentType(objects[parentIndex]?.type);

  const rule: ValueRule = (target, value) => {
    const { objectIndex } = target as unknown as { readonly objectIndex: number };
    const object = objects[objectIndex];
    if (!object || !isInSpace(object)) return value;
    return transformAnimationValue(target, value, recordOf(object), { scale }, hangs(object));
  };
  const animation = transformedAnimation({ initial, steps } as unknown as SlideAnimation, rule);
  return {
    ...payload,
    ...animation,
    unitScale,
    objects: objects.map((object) =>
      isInSpace(object) ? rescaledObject(recordOf(object), scale, hangs(object)) : object,
    ),
  };
}

const isInSpace = ({ type }: ClipboardObject): boolean => isObjectType(type) && isPresentationSpaceObject({ type });

/** The rules look at single values only, which are those of a record already. */
const recordOf = (object: ClipboardObject): ObjectRecord => object as unknown as ObjectRecord;
