/** Stands a model on the floor: services let it float, or sink in. */
import { readGlb } from '@velmora/core/media/models/glb';
import { glbVertexPoser } from '@velmora/core/media/models/posed-vertices';
import type { ImportedModel } from '../import/import-requests.ts';
import { openDocument, writtenDocument } from './document-io.ts';

/**
 * In the model's own units. Within it the same bytes are returned, not a file written anew.
 */
const LEAST_MOVE = 1e-6;

export async function groundModel(glb: Uint8Array): Promise<ImportedModel> {
  const lowest = glbVertexPoser(readGlb(glb)).lowest();
  if (!Number.isFinite(lowest) || Math.abs(lowest) <= LEAST_MOVE) return { glb, changes: [] };
  const document = await openDocument(glb);
  const root = document.getRoot();
  // Only the top nodes move, since those below follow them; moving both would count the height
  // twice. A file that names no default scene has its first one moved.
  for (const node of (root.getDefaultScene() ?? root.listScenes()[0])?.listChildren() ?? []) {
    const [x, y, z] = node.getTranslation();
    node.setTranslation([x, y - lowest, z]);
  }
  const change = `Stood the model on y = 0: moved it ${upOrDown(-lowest)}`;
  return { glb: await writtenDocument(document), changes: [change] };
}

/**
 * The sign becomes the word: 0.25 gives "up 0.250" and -0.3 gives "down 0.300".
 */
export const upOrDown = (offset: number): string => `${offset > 0 ? 'up' : 'down'} ${Math.abs(offset).toFixed(3)}`;
