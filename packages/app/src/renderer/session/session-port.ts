/** What the editing session of a window asks of the host, and hears from it. */
import type { BridgeOf } from '../../shared/contracts/contract.ts';
import type { flushContract } from '../../shared/contracts/flush.ts';
import type { runtimeEditsContract } from '../../shared/contracts/runtime-edits.ts';
import type { runtimeContract } from '../../shared/contracts/runtime.ts';

export type SessionPort = BridgeOf<typeof runtimeContract & typeof runtimeEditsContract & typeof flushContract>;
