/** How programs name a 3D model of the presentation. */
import { isModelFilePath, isPresentationFilePath } from '../../base/names/member-paths.ts';
import { fieldRefusal } from '../field-checks.ts';
import { textSchema } from '../schemas.ts';

export const MODEL_FILE = textSchema('The model: a media/ or generated/ path ending in .glb.');

/**
 * Both tests must hold: a path of the presentation that isn't a model, such as media/a.png, is
 * refused under `at` just like a value that isn't a path.
 */
export function readModelFile(value: unknown, at: string): string {
  if (isPresentationFilePath(value) && isModelFilePath(value)) return value;
  throw fieldRefusal(at, 'must be a model of the presentation, a media/ or generated/ path ending in .glb.');
}
