/** An edit made outside of Base, told in keyframes of the step or in initial values. */
import type { TargetValue } from '@velmora/core/animation/values/object-values';
import { presentationAnimationTargetKey } from '@velmora/core/animation/targets';
import { batchMembers, joinOperations, type OperationRecord, type OperationType } from '@velmora/core/edits/operations';
import type { Recorded, Recorder, RecordingContext } from './context.ts';
import { recordProperties } from './properties.ts';
import { recordTransforms } from './transforms.ts';
import { recordVisibility } from './visibility.ts';
import { emitRecordedValues } from './write-keys.ts';

/** Whatever has no recorder here changes the slide in every scope alike. */
const RECORDERS: { readonly [Type in OperationType]?: Recorder<Type> } = {
  transformObjects: recordTransforms,
  updateObjectProperties: recordProperties,
  setObjectFlags: recordVisibility,
};

export interface RecordedEdit {
  readonly operation: OperationRecord | null;
  /** A part of the edit was left out, or all of it. */
  readonly refusal?: string;
}

export function recordEdit(operation: OperationRecord, context: RecordingContext): RecordedEdit {
  const edited = new Map<string, TargetValue>();
  const operations = batchMembers(operation).flatMap((member) => {
    const { operations: kept = [], values = [] } = recordOperation({ ...context, edited }, member);
    for (const value of values) edited.set(presentationAnimationTargetKey(value.target), value);
    return kept;
  });
  const { operation: written, refusal } = emitRecordedValues(context, [...edited.values()]);
  return {
    operation: joinOperations([...operations, ...(written ? [written] : [])]),
    ...(refusal !== undefined && { refusal }),
  };
}

function recordOperation(context: RecordingContext, operation: OperationRecord): Recorded {
  const recorder = RECORDERS[operation.type] as Recorder<OperationType> | undefined;
  const isHere = 'slideId' in operation && operation.slideId === context.slide.id;
  return recorder && isHere ? recorder(context, operation) : { operations: [operation] };
}
