// `npm run bench [-- NAME]`: how long things take, and how that grows with their input.
//
// A `*.bench.ts` file exports `benchmarks`; each prepares an input of a size and gives the work to measure. Growth 1.0
// means twice the input takes twice the time, 2.0 that it takes four times as long. Figures are for reading, never for
// passing or failing.

import { execFileSync } from 'node:child_process';
import { join } from 'node:path';
import { fileURLToPath, pathToFileURL } from 'node:url';
import { bundleForNode } from './build.mjs';
import './use-scratch-state.mjs';

/**
 * @typedef {(size: number) => Work | Promise<Work>} Prepare
 * @typedef {(() => unknown) & {between?: () => unknown, done?: () => unknown}} Work what is measured; `between` runs untimed before each run, `done` cleans up
 * @typedef {'ms' | 'MB' | 'frames'} Figure what the work itself measures and gives back; without it, its time is measured
 * @typedef {{name: string, sizes: readonly number[], unit?: string, measures?: Figure, prepare: Prepare, reference?: {name: string, prepare: Prepare}}} Benchmark
 */

const root = fileURLToPath(new URL('..', import.meta.url));
const wanted = process.argv.slice(2).join(' ').toLowerCase();
const files = execFileSync('git', ['ls-files', '--cached', '--others', '--exclude-standard', '*.bench.ts'], {
  cwd: root,
  encoding: 'utf8',
})
  .split('\n')
  .filter(Boolean);

for (const file of files) {
  const bundle = join('.build/bench', file.replace(/\.ts$/, '.mjs'));
  await bundleForNode(file, bundle);
  /** @type {{benchmarks: readonly Benchmark[]}} */
  const { benchmarks } = await import(pathToFileURL(join(root, bundle)).href);
  for (const benchmark of benchmarks) {
    if (wanted && !`${file} ${benchmark.name}`.toLowerCase().includes(wanted)) continue;
    await report(benchmark);
  }
}

/** @param {Benchmark} benchmark */
async function report({ name, sizes, unit = '', measures, prepare, reference }) {
  process.stdout.write(`\n${name}\n`);
  /** @type {{size: number, figure: number} | undefined} */
  let before;
  for (const size of sizes) {
    const figure = await measure(prepare, size, measures);
    const growth = before ? Math.log(figure / before.figure) / Math.log(size / before.size) : undefined;
    const beside = reference ? `  ${reference.name} ${shown(await measure(reference.prepare, size))}` : '';
    const grown = growth === undefined ? '' : `growth ${growth.toFixed(2)}`;
    process.stdout.write(
      `  ${`${size} ${unit}`.trim().padEnd(16)}${shown(figure, measures).padStart(11)}  ${grown.padEnd(12)}${beside}\n`,
    );
    before = { size, figure };
  }
}

/** The median of several runs, after one that warms up. @param {Prepare} prepare @param {number} size @param {Figure} [measures] */
async function measure(prepare, size, measures) {
  const work = await prepare(size);
  const figures = [];
  const end = performance.now() + 1500;
  for (let run = 0; run < 30 && (run < 4 || performance.now() < end); run += 1) {
    await work.between?.();
    const begun = performance.now();
    const own = await work();
    figures.push(measures ? Number(own) : performance.now() - begun);
  }
  await work.done?.();
  const steady = figures.slice(1).sort((a, b) => a - b);
  return steady[Math.floor(steady.length / 2)] ?? 0;
}

/** @param {number} figure @param {Figure} [measures] */
function shown(figure, measures = 'ms') {
  return measures === 'ms' && figure < 1 ? `${(figure * 1000).toFixed(1)} µs` : `${figure.toFixed(1)} ${measures}`;
}
