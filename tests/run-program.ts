/** Runs a program in a process of its own, for tests of several processes, and of some that are killed. */
import { spawn } from 'node:child_process';
import { once } from 'node:events';
import { writeFile } from 'node:fs/promises';
import { join } from 'node:path';
import { build } from 'rolldown';

/** @returns its exit code, or the signal that ended it */
export async function runProgram(folder: string, program: string, ...words: readonly string[]): Promise<unknown> {
  const input = join(folder, `program-${Math.random()}.ts`);
  const file = input.replace('.ts', '.mjs');
  await writeFile(input, program);
  await build({ input, platform: 'node', logLevel: 'warn', output: { file } });
  const [code, signal] = await once(spawn(process.execPath, [file, ...words], { stdio: 'inherit' }), 'exit');
  return signal ?? code;
}
