/**
 * Closes a run with one plain line, `N passed, N failed`. Failed imports and hooks count as failures too:
 * a file that can't be loaded holds tests that did not run.
 */
import type { Reporter, TestModule } from 'vitest/node';

export default class CountingReporter implements Reporter {
  onTestRunEnd(modules: readonly TestModule[], errors: readonly unknown[]): void {
    let passed = 0;
    let skipped = 0;
    let failed = errors.length;
    for (const module of modules) {
      let failedTests = 0;
      for (const test of module.children.allTests()) {
        const { state } = test.result();
        if (state === 'passed') passed += 1;
        else if (state === 'skipped') skipped += 1;
        else failedTests += 1;
      }
      const failedSuites = [...module.children.allSuites()].filter((suite) => suite.errors().length > 0).length;
      failed += failedTests + failedSuites + module.errors().length;
    }
    // The default reporter prints its summary in the same moment; ours must be the last line.
    process.once('exit', () => {
      process.stdout.write(`${passed} passed, ${failed} failed${skipped ? `, ${skipped} skipped` : ''}\n`);
    });
  }
}
