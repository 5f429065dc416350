/** Windows that ask which models there are. */
import type { Page } from '@velmora/shell/desktop-shell';
import type { aiModelsContract } from '../../shared/contracts/ai-models.ts';
import type { HandlersOf } from '../../shared/contracts/contract.ts';
import type { ModelChoiceService } from '../ai/model-choice-service.ts';
import { requestRecord, requireFlag } from './argument-checkers.ts';

/**
 * Hands both questions to the service. `fresh` must be given as true or false, as leaving it out
 * is refused, and the checked record is rebuilt with that one key. The local models take nothing
 * from the page.
 */
export function aiModelHandlers(
  models: Pick<ModelChoiceService, 'aiModels' | 'localModels'>,
): HandlersOf<typeof aiModelsContract, Page> {
  return {
    aiModels: {
      validate: [(value) => ({ fresh: requireFlag(requestRecord(value, 'AI models', ['fresh']).fresh, 'Fresh') })],
      handle: (_, request) => models.aiModels(request),
    },
    localModels: { handle: () => models.localModels() },
  };
}
