/** Who plans which operation. A type without an applier is unknown. */
import type { Appliers } from './operation-run.ts';
import { transformObjects } from './apply/transform-objects.ts';

export const APPLIERS: Appliers = {
  transformObjects,
};
