/** What a program waits for that edits a presentation in its window, among few slides and among many. */
import { mkdtemp, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { askApplication } from '../../packages/cli/src/app-connection.ts';
import type { MethodName } from '../../packages/core/src/automation/method-table.ts';
import { writeRepeatedGallery } from './repeated-gallery.ts';
import { startApplication } from './start-application.ts';

/**
 * The same work is measured at both sizes, so that a cost which grows with the number of slides
 * shows.
 */
const SLIDES = { sizes: [20, 500], unit: 'slides' };

async function opened(slides: number) {
  const home = await mkdtemp(join(tmpdir(), 'velmora-agent-bench-'));
  await writeRepeatedGallery(join(home, 'talk'), { slides });
  const application = await startApplication({ opens: join(home, 'talk') });
  const ask = async (method: MethodName, params: unknown) => {
    const outcome = await askApplication({ method, params }, { stateDirectory: application.state });
    // A refused request must stop the benchmark, or its quick failure would count as a fast
    // result.
    if ('error' in outcome) throw new Error(outcome.error.message);
  };
  await ask('presentations.open', { presentation: join(home, 'talk') });
  await ask('files.read', {}); // draws and measures everything
  // The title is remembered between calls, since each edit has to quote what the one before it
  // left.
  let title = 'Shapes';
  const edit = (count: number) => {
    // The edits of one call build on each other: Shapes to Figures, Figures to Shapes, and so on.
    // With an odd count such as 1 or 51 the call ends on the other title, so it always leaves a
    // real change.
    const edits = Array.from({ length: count }, () => {
      const old = `heading -->\n${title}`;
      title = title === 'Shapes' ? 'Figures' : 'Shapes';
      return { slideId: 'shapes', file: 'md', old, new: `heading -->\n${title}` };
    });
    return ask('files.edit', { edits });
  };
  const done = async () => {
    await application.stop();
    await rm(home, { recursive: true, force: true, maxRetries: 5 });
  };
  return { ask, edit, done };
}

const editing = (count: number) => async (slides: number) => {
  const { edit, done } = await opened(slides);
  // The result is itself the function to be measured, with the cleaning up attached as a property.
  return Object.assign(() => edit(count), { done });
};

export const benchmarks = [
  { name: 'Agents: one quoted edit', ...SLIDES, prepare: editing(1) },
  { name: 'Agents: 51 quoted edits in one call', ...SLIDES, prepare: editing(51) },
  {
    name: 'Agents: the deck read again after an edit',
    ...SLIDES,
    async prepare(slides: number) {
      const { ask, edit, done } = await opened(slides);
      // The edit is handed over separately as “between”, so the function itself only reads, and
      // each edit gives it a changed deck.
      return Object.assign(() => ask('files.read', {}), { between: () => edit(1), done });
    },
  },
];
