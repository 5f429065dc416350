/**
 * Which of Meshy's tasks have made a model. The file remembers them, so that a later step goes on with Meshy's own copy as
 * long as there is one.
 */
import type { PlainRecord } from '@velmora/core/base/data/plain-data';
import { readCheckedGlb } from '@velmora/core/media/models/glb';
import { glbRecord } from '@velmora/core/media/models/glb-record';
import { readStableFileParts } from '@velmora/storage/files/stable-reads';
import { containedMediaFile } from '../../media/media-files.ts';
import type { FinishedTask } from './meshy-client.ts';

export interface ServiceRecord {
  /** The task that built the model. */
  readonly model?: string;
  readonly 'model-expires'?: string;
  /** The task that gave it a rig. */
  readonly rig?: string;
  readonly 'rig-expires'?: string;
}

const KEYS = ['model', 'model-expires', 'rig', 'rig-expires'] as const;

export async function serviceRecordOf(root: string, file: string): Promise<ServiceRecord> {
  const path = await containedMediaFile(root, file);
  const { value } = await readStableFileParts(path, 'Model', readCheckedGlb, { containmentRoot: root });
  return readServiceRecord(glbRecord(value));
}

function readServiceRecord(record: PlainRecord): ServiceRecord {
  return Object.fromEntries(KEYS.flatMap((key) => (typeof record[key] === 'string' ? [[key, record[key]]] : [])));
}

/** With the task that has made the model, or its rig. */
export const withTask = (
  record: ServiceRecord,
  made: 'model' | 'rig',
  { id, expires }: FinishedTask,
): ServiceRecord => {
  const { [`${made}-expires` as const]: _earlier, ...others } = record;
  return { ...others, [made]: id, ...(expires !== undefined && { [`${made}-expires`]: expires }) };
};

export const hasExpired = (expires: string | undefined): boolean =>
  expires !== undefined && Date.parse(expires) <= Date.now();
