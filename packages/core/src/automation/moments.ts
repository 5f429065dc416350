/** Moments in a slide's motion, as requests name them. */
import type { JsonSchema } from '../values/json-schema.ts';
import { assertKeys, fieldRefusal, readId, readRecord, readSeconds } from './field-checks.ts';
import type { AgentMoment } from './measure-results.ts';
import { requestSchema } from './schemas.ts';

/**
 * The description comes after the spread, so it holds even if requestSchema sets one.
 */
export const MOMENT_SCHEMA: JsonSchema = {
  ...requestSchema(
    {
      stepId: { type: ['string', 'null'], description: 'The step, or null for Start, before the first one.' },
      time: { type: 'number', minimum: 0, description: 'Seconds into the step; 0 at Start.' },
      running: { const: true, description: 'The step still plays, also past its end.' },
    },
    ['stepId', 'time'],
  ),
  description: 'A moment in the slide’s motion.',
};

/**
 * Gives one of three shapes: Start, a step with its time, or a step that still runs.
 */
export function readAnimationMoment(value: unknown, at: string): AgentMoment {
  const words = 'must be { stepId, time }: { stepId: null, time: 0 } for Start, or a step’s id and seconds in it.';
  const moment = readRecord(value, at, words);
  assertKeys(moment, at, ['stepId', 'time'], ['running']);
  const { stepId, time, running } = moment;
  // Goes by the presence of the key, so running: false is refused instead of being read as left
  // out.
  if (Object.hasOwn(moment, 'running') && running !== true) throw fieldRefusal(`${at}.running`, 'must be true.');
  if (stepId !== null) {
    const named = { stepId: readId(stepId, `${at}.stepId`), time: readSeconds(time, `${at}.time`) };
    // running is added when true and otherwise has no key, as in the request.
    return running ? { ...named, running: true } : named;
  }
  // Start has no length, so { stepId: null, time: 2 } names no moment. The comparison is strict
  // and refuses the text "0" as well.
  if (time !== 0) throw fieldRefusal(`${at}.time`, 'must be 0 at Start, whose "stepId" is null.');
  if (running) throw fieldRefusal(`${at}.running`, 'needs a step. Name one in "stepId", or leave "running" out.');
  return { stepId: null, time: 0 };
}
