/** The gallery over and over, for measuring what grows with a presentation. */
import { cp, readFile, writeFile } from 'node:fs/promises';
import { join, resolve } from 'node:path';

export interface RepeatedGallery {
  readonly slides: number;
  /** How many more objects the first slide has. */
  readonly objects?: number;
  /** It has a lit model, too, and a step in which nothing moves yet. */
  readonly isStage?: boolean;
}

export async function writeRepeatedGallery(
  folder: string,
  { slides, objects = 0, isStage = false }: RepeatedGallery,
): Promise<void> {
  await cp(resolve('fixtures/gallery'), folder, { recursive: true });
  const [wordsFile, deckFile] = [join(folder, 'slides.md'), join(folder, 'presentation.velc')];
  const [front = '', ...parts] = (await readFile(wordsFile, 'utf8')).split(/^(?=<!-- (?:section|slide): )/m);
  const deck = JSON.parse(await readFile(deckFile, 'utf8'));
  const written: Record<string, { readonly objects?: readonly object[] }> = {};
  let words = front;
  for (let round = 0; Object.keys(written).length < slides; round += 1) {
    for (const part of parts) {
      const [, kind, id = ''] = /^<!-- (section|slide): (\S+)/.exec(part)!;
      const name = round === 0 ? id : `${id}-${round}`;
      if (kind === 'slide') written[name] = deck.slides[id];
      words += part.replace(id, name);
      if (Object.keys(written).length === slides) break;
    }
  }
  const { shapes } = written;
  const inSpace = isStage ? deck.slides.space.objects.slice(0, 3) : [];
  written.shapes = {
    ...shapes,
    ...(isStage && { steps: [{ id: 'moves', 'min-duration': 1 }] }),
    objects: [...inSpace, ...shapes!.objects!, ...Array.from({ length: objects }, (_, index) => box(index))],
  };
  await writeFile(wordsFile, words);
  await writeFile(deckFile, JSON.stringify({ ...deck, slides: written }, null, 2));
}

/** Small ones below everything else, side by side. */
function box(index: number): object {
  const frame = { x: 100 + (index % 50) * 34, y: 1000 + Math.floor(index / 50) * 7, width: 30, height: 5 };
  return { id: `box-${index}`, type: 'shape', frame };
}
