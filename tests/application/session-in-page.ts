/** What a test runs in a window's page: the session as the editor has it, with a connection of its own. */
import { PageConnection } from '../../packages/app/src/bridge/page-bridge.ts';
import { RuntimeStore } from '../../packages/app/src/renderer/session/runtime-store.ts';
import { flushContract } from '../../packages/app/src/shared/contracts/flush.ts';
import { runtimeEditsContract } from '../../packages/app/src/shared/contracts/runtime-edits.ts';
import { runtimeContract } from '../../packages/app/src/shared/contracts/runtime.ts';

const host = new PageConnection().bridge({ ...runtimeContract, ...runtimeEditsContract, ...flushContract });
const store = new RuntimeStore(host);
store.bindFlush(() => true);
Object.assign(globalThis, { store });
