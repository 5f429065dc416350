/** What the settings of models ask of the host. */
import type { aiModelsContract } from '../../../shared/contracts/ai-models.ts';
import type { BridgeOf } from '../../../shared/contracts/contract.ts';
import type { settingsContract } from '../../../shared/contracts/settings.ts';
import type { windowContract } from '../../../shared/contracts/window.ts';

/**
 * Takes the models bridge whole but just one method each from the settings and window bridges, so
 * a small object can stand in as the host.
 */
export type AiHost = BridgeOf<typeof aiModelsContract> &
  Pick<BridgeOf<typeof settingsContract>, 'updateAppSettings'> &
  Pick<BridgeOf<typeof windowContract>, 'openLink'>;
