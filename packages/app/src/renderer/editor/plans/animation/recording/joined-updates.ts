/** Updates of one step that follow each other and touch different things: one is applied sooner than many. */
import type { PresentationStep } from '@velmora/core/animation/records';
import { presentationAnimationTargetKey } from '@velmora/core/animation/targets';
import type { OperationOf, OperationRecord } from '@velmora/core/edits/operations';

type KeyframeUpdate = OperationOf<'updateStep'> & {
  readonly keyframes: NonNullable<OperationOf<'updateStep'>['keyframes']>;
};

/** The operation at the index together with all after it that can be applied in the same go. */
export function joinableStepUpdates(
  operations: readonly OperationRecord[],
  index: number,
  steps: readonly Pick<PresentationStep, 'id' | 'loopStart'>[],
): readonly OperationRecord[] {
  const first = operations[index]!;
  // A loop is fitted anew to what each update leaves.
  const loops = (id: string) => steps.some((step) => step.id === id && step.loopStart !== undefined);
  if (!isKeyframeUpdate(first) || loops(first.stepId)) return [first];
  const taken = new Set(touchedBy(first));
  let end = index + 1;
  for (; end < operations.length; end += 1) {
    const next = operations[end]!;
    if (!isKeyframeUpdate(next) || next.slideId !== first.slideId || next.stepId !== first.stepId) break;
    const touched = touchedBy(next);
    if (touched.some((each) => taken.has(each))) break;
    for (const each of touched) taken.add(each);
  }
  return operations.slice(index, end);
}

export function joinedUpdate(run: readonly OperationRecord[]): OperationRecord {
  const [first] = run;
  if (run.length === 1) return first!;
  const keyframes = Object.fromEntries(run.flatMap((each) => Object.entries((each as KeyframeUpdate).keyframes)));
  return { ...(first as KeyframeUpdate), keyframes };
}

function isKeyframeUpdate(operation: OperationRecord): operation is KeyframeUpdate {
  return operation.type === 'updateStep' && Object.keys(operation).sort().join() === 'keyframes,slideId,stepId,type';
}

function touchedBy({ keyframes }: KeyframeUpdate): readonly string[] {
  return Object.entries(keyframes).flatMap(([id, entry]) => [
    `keyframe ${id}`,
    ...(entry ? [`target ${presentationAnimationTargetKey(entry.target)}`] : []),
  ]);
}
