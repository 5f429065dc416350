/*
 * Feeds ffmpeg 4000 bytes while its output goes to a device that is always full: the write still
 * succeeds, and finish reports the failure as ENOSPC.
 */
import { expect, test } from 'vitest';
import { mediaTools } from './movie-files.ts';
import { FedTool } from './tool-input.ts';

test.runIf(process.platform === 'linux')('what finds no room on its drive isn’t taken for a file', async () => {
  const words = ['-loglevel', 'error', '-y', '-f', 'f32le', '-i', 'pipe:0', '-f', 'wav', '/dev/full'];
  const tool = new FedTool(mediaTools().ffmpeg, words, new AbortController().signal);
  await tool.write(new Uint8Array(4000));
  await expect(tool.finish()).rejects.toMatchObject({ code: 'ENOSPC' });
});
