/*
 * Runs the pipeline on a pair whose `presentation` throws when it is read, so that each build
 * fails before any join and goes down the path for failures. The host is only as complete as that
 * path needs, and the published state tells how it ended.
 */
import { authored } from '@velmora/core/messages/author-message';
import { ICloudFileUnavailableError } from '@velmora/storage/files/read-errors';
import { expect, test, vi } from 'vitest';
import type { RenderState } from '../../../shared/contracts/runtime-snapshot.ts';
import type { BuildInput, BuildPipelineHost } from './build-host.ts';
import { BuildPipeline } from './pipeline.ts';

const away = new ICloudFileUnavailableError('/talk/media/sea.png');

// The last column is how often `report` is called: a file that is still to come is told on the
// slides but not logged.
test.each([
  ['a file that is on its way', away, 'Waiting for iCloud to download sea.png…', 0],
  ['the same inside another failure', new Error('join', { cause: away }), expect.stringContaining('Waiting'), 0],
  ['another refusal', authored(new Error('No room')), 'No room', 1],
  ['a fault', new TypeError('x is undefined'), 'x is undefined', 1],
])(
  'slides that can’t be drawn tell of %s, and the log only of what doesn’t pass',
  async (_, error, message, logged) => {
    const pair = {
      get presentation() {
        throw error;
      },
    };
    const report = vi.fn();
    const publish = vi.fn<(render: RenderState) => void>();
    const host: Partial<BuildPipelineHost> = {
      // Without a theme here, the failure is told directly, and no second join looks for issues of
      // the theme.
      input: () => ({ pair, revision: '1', themeRevision: '1' }) as unknown as BuildInput,
      activeSlideId: () => null,
      folderStands: async () => true,
      publish,
      report,
    };
    const pipeline = new BuildPipeline(host as BuildPipelineHost);
    pipeline.request();
    await vi.waitFor(() => expect(publish).toHaveBeenCalledOnce());
    expect(publish.mock.calls[0]![0]).toMatchObject({
      status: 'refused',
      issues: [{ code: 'render-failed', message }],
    });
    expect(report).toHaveBeenCalledTimes(logged);
    pipeline.dispose();
  },
);

test('slides are drawn anew when their theme has moved along with the folder', async () => {
  const pair = {
    get presentation() {
      throw new Error('no such folder');
    },
  };
  const theme = { selected: { themeRoot: '/talk/themes/basic' } };
  // The theme moves while the first failure is being handled: its input still has
  // `/talk/themes/basic`, the host by then `/next/themes/basic`, so the pipeline asks for another
  // build instead of publishing.
  const folderStands = vi.fn(async () => {
    theme.selected = { themeRoot: '/next/themes/basic' };
    return true;
  });
  const publish = vi.fn();
  const host: Partial<BuildPipelineHost> = {
    // The copy keeps the old `selected` in an input that was already given out; with the shared
    // object both sides would show the new root, and no move would be seen.
    input: () => ({ pair, revision: '1', themeRevision: '1', theme: { ...theme } }) as unknown as BuildInput,
    activeSlideId: () => null,
    folderStands,
    textSizes: { snapshot: new Map() } as unknown as BuildPipelineHost['textSizes'],
    publish,
    report: vi.fn(),
  };
  const pipeline = new BuildPipeline(host as BuildPipelineHost);
  pipeline.request();
  await vi.waitFor(() => expect(publish).toHaveBeenCalledOnce());
  expect(folderStands).toHaveBeenCalledTimes(2);
  pipeline.dispose();
});
