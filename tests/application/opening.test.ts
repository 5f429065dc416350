/** A large presentation shows its first slide at once, and takes what its author does with it from the beginning. */
import { mkdtemp, readFile, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, onTestFinished, test, vi } from 'vitest';
import { DocumentHost } from '../../packages/app/src/main/documents/document-host.ts';
import { writeRepeatedGallery } from './repeated-gallery.ts';
import { type PagePoint, startApplication } from './start-application.ts';

const PATIENTLY = { timeout: 30_000 };
const SLIDES = 200;

test('what is done with the first slide while the rest is still being read stands when it has been', async () => {
  const place = await mkdtemp(join(tmpdir(), 'velmora-opening-'));
  const folder = join(place, 'Talk');
  await writeRepeatedGallery(folder, { slides: SLIDES });
  const open = DocumentHost.open.bind(DocumentHost);
  let goOn = (): void => undefined;
  const held = new Promise<void>((settle) => (goOn = settle));
  vi.spyOn(DocumentHost, 'open').mockImplementation(async (...words) => {
    await held;
    return open(...words);
  });
  const application = await startApplication({ opens: folder });
  onTestFinished(async () => {
    vi.restoreAllMocks();
    await application.stop();
    await rm(place, { recursive: true, force: true, maxRetries: 5 });
  });
  const window = application.windows()[0]!;
  const read = (script: string) => window.window.page.runScript(script);
  const object = (id: string) =>
    `document.querySelector('.materialized-slide-host')?.shadowRoot?.querySelector('[data-vq-object="${id}"]')`;
  const middleOf = (id: string) =>
    read(`(() => {
      const { x, y, width, height } = ${object(id)}.getBoundingClientRect();
      return { x: x + width / 2, y: y + height / 2 };
    })()`) as Promise<PagePoint>;
  await expect.poll(() => read(`Boolean(${object('ellipse')})`), PATIENTLY).toBe(true);
  const before = await middleOf('ellipse');

  await window.click(before);
  await window.press('Shift+ArrowRight');
  await window.click(await middleOf('heading'), { count: 2 });
  for (const key of 'Many') await window.press(key);
  goOn();

  const texts = () => read(`${object('heading')}.innerText`);
  await expect.poll(texts, PATIENTLY).toBe('Many');
  await expect.poll(() => readFile(join(folder, 'slides.md'), 'utf8'), PATIENTLY).toContain('\nMany\n');
  const { slides } = JSON.parse(await readFile(join(folder, 'presentation.velc'), 'utf8'));
  const ellipse = slides.shapes.objects.find(({ id }: { readonly id: string }) => id === 'ellipse');
  expect([Object.keys(slides).length, ellipse.frame.x]).toEqual([SLIDES, 461]);
});
