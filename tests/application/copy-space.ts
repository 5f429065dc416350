/** A presentation of one slide: the one of the gallery that stands in space. Its model turns for a fifth of a second. */
import { cp, readFile, writeFile } from 'node:fs/promises';
import { join, resolve } from 'node:path';

export async function copySpace(folder: string): Promise<void> {
  await cp(resolve(import.meta.dirname, '../../fixtures/gallery'), folder, { recursive: true });
  const file = join(folder, 'presentation.velc');
  const deck = JSON.parse(await readFile(file, 'utf8'));
  for (const [id, slide] of Object.entries<{ skipped?: boolean }>(deck.slides))
    if (id !== 'space') slide.skipped = true;
  deck.slides.space.steps[0].curves['tree.rotation.y'].keyframes.round.time = 0.2;
  await writeFile(file, JSON.stringify(deck));
}
