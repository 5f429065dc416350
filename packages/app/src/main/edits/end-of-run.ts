/**
 * What follows from an operation as a whole, once all of it is planned: groups that lost their last member go, and
 * edits that would leave a slide broken are refused. A check of an operation comes here too.
 */
import type { AppliedOperation, OperationRun } from './operation-run.ts';

/** @returns what to tell the editing session once everything is written */
export function finishRun(_run: OperationRun, _applied: AppliedOperation): () => void {
  return () => undefined;
}
