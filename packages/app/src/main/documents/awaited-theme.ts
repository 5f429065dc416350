/**
 * A presentation that a cloud drive is still bringing: its two files are here, and its theme isn't, or not all of it. The
 * rest follows in a moment. Until then nobody is told that something is wrong with it: whoever chose another theme for
 * that reason would choose it for everybody.
 */
import type { PairSnapshot } from '@velmora/storage/store/types';
import type { PairBuild } from './build-from-pair.ts';
import { hasJustCome } from './open-files.ts';
import type { OwnSaves } from './own-saves.ts';
import { awaitedTheme, isWholeFor } from './theme-workspace.ts';

/** @param arrival how long a cloud drive may take from one file to the next, in milliseconds */
export async function withAwaitedTheme(
  build: PairBuild,
  { jsonPath, json }: PairSnapshot,
  ownSaves: Pick<OwnSaves, 'has'>,
  arrival: number,
): Promise<PairBuild> {
  const { theme, slides } = build.accepted.record;
  const used = slides.map(({ layout }) => layout);
  if (isWholeFor(build.theme.theme, used)) return build;
  const isArriving = (await hasJustCome(jsonPath, arrival)) && !(await ownSaves.has(json.sha256));
  return isArriving ? { ...build, theme: awaitedTheme(theme) } : build;
}
