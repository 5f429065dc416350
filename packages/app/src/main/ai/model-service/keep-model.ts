/**
 * Saves a model that was paid for. First it is saved as it came; then it is mended, and takes the place of that file. So
 * nothing that goes wrong with the mending, not even the end of this process, loses the model.
 */
import { text } from '@velmora/core/interface/text/current-text';
import { isAuthorError } from '@velmora/core/messages/author-message';
import { reportUnexpectedError } from '@velmora/core/messages/caught-errors';
import { ProviderError } from '@velmora/core/messages/request-errors';
import { replaceNewModel } from '../../media/imports.ts';
import type { ModelImports } from '../../media/model-imports.ts';
import type { CleanUpRequest } from '../../workers/model-worker/clean-up-request.ts';
import { keepPaidFile, type PaidFileHome } from '../keep-paid-file.ts';
import type { ServiceRecord } from './service-record.ts';

export interface SavedModel {
  /** Its path in the presentation. */
  readonly file: string;
  /** A sentence for each thing that isn't as the service made it. */
  readonly changes: readonly string[];
  /** The presentation couldn't take it: it is called like this among the author's documents. */
  readonly outside?: string;
}

export type ModelMender = Pick<ModelImports, 'cleanUp' | 'marked'>;

export async function keepModel(
  home: PaidFileHome,
  made: CleanUpRequest,
  record: ServiceRecord,
  mender: ModelMender,
): Promise<SavedModel> {
  if (!isGlb(made.source)) throw new ProviderError(text.ai.meshy.downloadFailed);
  // A record is worth less than the model.
  const first = await mender.marked(made.source, { ...record }).catch(() => made.source);
  const kept = await keepPaidFile(home, `${made.name}.glb`, first);
  if ('outside' in kept) return { file: kept.outside, changes: [], outside: kept.outside };
  const { file, host } = kept;
  try {
    const { glb, changes } = await mender.cleanUp(made);
    await replaceNewModel(host, file, first, await mender.marked(glb, { ...record }));
    return { file, changes };
  } catch (error) {
    if (!isAuthorError(error)) reportUnexpectedError(error);
    const reason = isAuthorError(error) ? `: ${error.message}` : '.';
    return { file, changes: [`Saved the model as Meshy made it, since it couldn't be cleaned up${reason}`] };
  }
}

const isGlb = (bytes: Uint8Array): boolean => Buffer.from(bytes.subarray(0, 4)).toString('latin1') === 'glTF';
