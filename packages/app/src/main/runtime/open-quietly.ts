/** For tests: a presentation open as a window has it, with nobody at the window. */
import { dirname, join } from 'node:path';
import { PresentationRuntime, type RuntimeOptions } from './presentation-runtime.ts';

/** @param options what the test watches or does itself. State and fonts lie beside the presentation's folder. */
export function openQuietly(
  folder: string,
  { document, ...options }: Partial<RuntimeOptions> = {},
): Promise<PresentationRuntime> {
  const home = dirname(folder);
  return PresentationRuntime.open(folder, {
    document: { stateDirectory: join(home, 'state'), autosaveDelay: 60_000, ...document },
    bundledFontsRoot: join(home, 'fonts'),
    report: () => undefined,
    seal: async () => undefined,
    updated: () => undefined,
    replaced: () => undefined,
    ...options,
  });
}
