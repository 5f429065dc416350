/**
 * A presentation that a cloud drive is still bringing: its two files are here, and its theme isn't, or not all of it. The
 * rest follows in a moment. Until then nobody is told that something is wrong with it: whoever chose another theme for
 * that reason would choose it for everybody.
 */
import { stat } from 'node:fs/promises';
import type { PairSnapshot } from '@velmora/storage/store/types';
import type { PairBuild } from './build-from-pair.ts';
import type { OwnSaves } from './own-saves.ts';
import { awaitedTheme, isWholeFor } from './theme-workspace.ts';

/** @param patience how long files may be on their way, in milliseconds */
export async function withAwaitedTheme(
  build: PairBuild,
  { jsonPath, json }: PairSnapshot,
  ownSaves: Pick<OwnSaves, 'has'>,
  patience: number,
): Promise<PairBuild> {
  const { theme, slides } = build.accepted.record;
  const used = slides.map(({ layout }) => layout);
  if (isWholeFor(build.theme.theme, used)) return build;
  const { ctimeMs } = await stat(jsonPath); // drives keep the time at which a file was written elsewhere
  const hasJustCome = Date.now() - ctimeMs < patience && !(await ownSaves.has(json.sha256));
  return hasJustCome ? { ...build, theme: awaitedTheme(theme) } : build;
}
