/** How long a film or a sound plays. */
import { positiveFinite } from '@velmora/core/base/numbers/rounding';
import { findMediaTools, INPUT_GUARD, inputFile, runTool } from './run-tool.ts';

/** In seconds. Null for what can't be read, and on a computer without the programs. */
export async function mediaLength(path: string, signal: AbortSignal): Promise<number | null> {
  const tools = findMediaTools();
  if (!tools) return null;
  const words = ['-v', 'error', '-show_entries', 'format=duration', '-of', 'csv=p=0', ...INPUT_GUARD, inputFile(path)];
  const seconds = Number(await runTool(tools.ffprobe, words, signal).catch(() => NaN));
  return positiveFinite(seconds) ? seconds : null;
}
