/** What the settings of the account ask of the host. */
import type { BridgeOf } from '../../../shared/contracts/contract.ts';
import type { makerAccountContract } from '../../../shared/contracts/maker-account.ts';
import type { windowContract } from '../../../shared/contracts/window.ts';

export type MakerAccountHost = BridgeOf<typeof makerAccountContract> &
  Pick<BridgeOf<typeof windowContract>, 'openLink'>;
