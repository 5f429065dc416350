/*
 * Checks the end of a `ProcessApplication` from outside, by the status its process leaves behind.
 * The program under test calls `process.exit` and sends a signal to its own `process.pid`, so it
 * is handed as text to `runProgram` and doesn't run among the tests themselves.
 */
import { join } from 'node:path';
import { expect } from 'vitest';
import { runProgram } from '../../../../tests/run-program.ts';
import { test } from '../../../../tests/scratch-folder.ts';

// Follows the order inside `exit`: the lock is released and the status kept before the work given
// to `afterwards` begins. That is why a second application can take the lock while the first still
// works.
test('last work holds the process but not its place, and the next signal ends it', async ({ folder }) => {
  // Paths go through `JSON.stringify` to become valid string literals in the program. Both
  // applications share one `stateFolder`, so they compete for the same lock. If the second gets
  // it, SIGTERM comes at once and the first one's handler, registered earlier, exits with its kept
  // status. If not, the signal would come after 60 seconds, but the work ends at 50 and exits with
  // 1.
  const program = `
    import { ProcessApplication } from ${JSON.stringify(join(import.meta.dirname, 'application.ts'))};
    const started = () => new ProcessApplication({ stateFolder: ${JSON.stringify(folder)} });
    const first = started();
    await first.takeInstanceLock({});
    first.afterwards(async () => {
      const isNext = await started().takeInstanceLock({});
      setTimeout(() => process.kill(process.pid, 'SIGTERM'), isNext ? 0 : 60_000);
      await new Promise((settle) => setTimeout(settle, 50_000));
      process.exit(1);
    });
    void first.exit(7);`;
  // 7 is the number given to `first.exit`, and it can only arrive by way of the signal: the last
  // work never finishes normally, as it ends in `process.exit(1)`. So 1 means that the lock was
  // still held or that the signal didn't end the process.
  expect(await runProgram(folder, program)).toBe(7);
});
