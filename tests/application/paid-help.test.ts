/** Help that costs money, while its author deletes, closes and leaves what it was for. */
import { cp, readdir, readFile } from 'node:fs/promises';
import { join } from 'node:path';
import { expect, test, vi } from 'vitest';
import { writtenPng } from '../../packages/app/src/main/workers/image-generation-worker/write-png.ts';
import { type Answer, RESET, type Step } from '../ai-stand-in/maker.ts';
import { openWithModel } from './open-with-model.ts';
import { startApplication } from './start-application.ts';

const PATIENTLY = { timeout: 30_000 };
const LONG = 240_000;

/**
 * The answer is JSON within JSON: the inner text is what the model says, the outer object is how
 * the service wraps it.
 */
const said = (answer: object): string =>
  JSON.stringify({
    status: 'completed',
    output: [{ type: 'message', role: 'assistant', content: [{ type: 'output_text', text: JSON.stringify(answer) }] }],
  });

/**
 * A real picture, one grey throughout, with four bytes for each of its 96 by 54 pixels, which
 * makes 20,736 bytes.
 */
const PNG = writtenPng({ width: 96, height: 54 }, new Uint8Array(96 * 54 * 4).fill(120));
const DRAWN = JSON.stringify({ data: [{ b64_json: Buffer.from(PNG).toString('base64') }] });

/** What the service waits for before it answers. */
function gate(): { readonly opened: Promise<void>; readonly open: () => void } {
  let open = (): void => undefined;
  const opened = new Promise<void>((settle) => (open = settle));
  return { opened, open };
}

test(
  'what was paid for is kept, paid for once, and brings back nothing that its author deleted',
  async () => {
    const { application, window, place, folder, state, run, standIn } = await openWithModel({
      writing: { provider: 'openai', model: 'gpt-6-terra', tier: 'balanced' },
      image: { provider: 'openai', tier: 'best' },
    });
    const asked = (path: string) => standIn.asked.filter((each) => each.path.startsWith(path));
    // A request for a picture counts as a payment, whether or not its answer arrives. Each further
    // request must therefore be one that the author asked for.
    const paid = () => asked('/v1/images/').length;
    // The steps of an answer are sent in turn, and a promise among them holds back what follows
    // until it settles.
    const draws = (...body: readonly Step[]) => standIn.answer('openai', { to: '/v1/images/', body });
    const pictures = async () => (await readdir(join(folder, 'media'))).filter((name) => name.endsWith('.png'));
    const generate = async () => {
      const button = 'section[aria-label="Generate image"] .primary:enabled';
      await expect.poll(() => window.text(button), PATIENTLY).toBe('Generate');
      await window.click(button);
    };
    // Words and deck are joined into one string, so a single expectation covers both files.
    const written = async () => {
      const files = ['slides.md', 'presentation.velc'].map((name) => readFile(join(folder, name), 'utf8'));
      return (await Promise.all(files)).join('\n');
    };

    // A picture is being drawn and all slides are proofread, when its author deletes the first one.
    const both = gate();
    draws(both.opened, DRAWN);
    /** Names a picture, or says again what it was sent with one word put right. */
    const answerTo = (number: number): Answer => {
      // Answers are set up before anything is asked, so this one waits for the request with its
      // number. The last line of what was sent tells the kind: a string asks for a name, a list
      // holds paragraphs to proofread.
      const answer = async () => {
        await vi.waitUntil(() => asked('/v1/responses').length > number, { timeout: 100_000 });
        const [{ content }] = asked('/v1/responses')[number]!.body.input as [{ content: [{ text: string }] }];
        const sent = JSON.parse(content[0].text.split('\n').at(-1)!) as string | string[];
        if (typeof sent === 'string') return void steps.push(said({ name: 'Roof Garden' }));
        await both.opened;
        // Every paragraph goes back in its place, with "Texts" as the one that changes.
        steps.push(said({ paragraphs: sent.map((words) => (words === 'Texts' ? 'Words' : words)) }));
      };
      // The promise is the first step, and the answer adds the second to this same array before
      // the promise settles, so the array must not be copied beforehand. Answers that nobody asks
      // for run into their timeout, which is swallowed here.
      const steps: Step[] = [answer().catch(() => undefined)];
      return { to: '/v1/responses', body: steps };
    };
    standIn.answer('openai', ...Array.from({ length: 9 }, (_, number) => answerTo(number)));
    await run('Generate image');
    await window.click('.image-prompt');
    await expect.poll(() => window.text('[role=dialog]'), PATIENTLY).toContain('Image prompt');
    await window.type('A roof full of flowers');
    await window.click('[role=dialog] .primary');
    await expect.poll(paid, PATIENTLY).toBe(1);
    await expect.poll(() => window.text('[role=dialog]'), PATIENTLY).toBe('');
    await run('Proofread presentation');
    // At least three requests have been made before the slide is deleted, so the deletion falls
    // into work that is under way.
    await expect.poll(() => asked('/v1/responses').length, PATIENTLY).toBeGreaterThan(2);
    await window.click('[data-vq-slide=shapes]');
    await window.press('Delete');
    // The answers are let go only when the deletion is in the files, so what they bring meets a
    // presentation without the slide.
    await expect.poll(written, PATIENTLY).not.toContain('slide: shapes');
    both.open();
    await expect.poll(written, PATIENTLY).toContain('\nWords\n');
    await expect.poll(pictures, PATIENTLY).toEqual(['Roof Garden.png']);
    // The picture stays in the media folder because it was paid for, but neither the slide nor a
    // use of the picture comes back.
    expect(await written()).not.toMatch(/slide: shapes|Roof Garden/);

    // The slide comes back as it was left. The line breaks, and the author tries again.
    await window.press('Control+z');
    await window.press('Control+z');
    await expect.poll(written, PATIENTLY).toContain('\nShapes\n');
    await window.click('[data-vq-slide=shapes]');
    await window.click('[data-vq-layer]');
    // The answer breaks off after 99 characters. The count of two below shows that the application
    // did not quietly ask, and pay, once more.
    draws(DRAWN.slice(0, 99), RESET);
    await generate();
    await window.shows('You may be charged for it all the same.', PATIENTLY.timeout);
    expect(paid()).toBe(2);

    // His window closes over the next picture, which finds its place in the one that he opens then.
    const later = gate();
    draws(later.opened, DRAWN);
    await generate();
    await expect.poll(paid, PATIENTLY).toBe(3);
    // A copy in a second window keeps the application running when the first window closes, and
    // with it the request that is still open.
    await cp(folder, join(place, 'Other'), { recursive: true });
    application.launch({ arguments: ['Other'], folder: place });
    await expect.poll(() => application.windows().length, PATIENTLY).toBe(2);
    window.window.close();
    await expect.poll(() => application.windows().length, PATIENTLY).toBe(1);
    application.launch({ arguments: [folder], folder: place });
    await expect.poll(() => application.windows().length, PATIENTLY).toBe(2);
    const again = application.windows().at(-1)!;
    await again.shows('Shapes', PATIENTLY.timeout);
    later.open();
    // The first name is taken, so this picture gets a "-2". Finding it in the files, not just in
    // the folder, shows that it was placed on the slide after the presentation was opened again.
    await expect.poll(written, PATIENTLY).toContain('media/Roof Garden-2.png');

    // He has it drawn anew, leaves, and is back before it is there.
    const last = gate();
    draws(last.opened, DRAWN);
    await again.click('[data-vq-layer]');
    await again.click('Remove background');
    await expect.poll(paid, PATIENTLY).toBe(4);
    // This is taken while the last picture is still awaited, as the measure for the end: a picture
    // that comes after the author left must not change the presentation.
    const before = await written();
    await again.press('Control+q');
    expect(await application.ended).toBe(0);
    // The old application still has work to finish after it has ended. The answer is let go only
    // when the next one, with the same state folder, shows the slides.
    const lastWork = application.lastWork();
    await using next = await startApplication({ state, opens: folder, providerHosts: standIn.hosts });
    await next.windows()[0]!.shows('Shapes', PATIENTLY.timeout);
    last.open();
    await lastWork;
    expect(await pictures()).toEqual(['Roof Garden-2 Remove background.png', 'Roof Garden-2.png', 'Roof Garden.png']);
    await next.windows()[0]!.press('Control+q');
    expect(await next.ended).toBe(0);
    // Four payments mean that the next application did not ask again for what the old one was
    // waiting for.
    expect([await written(), paid()]).toEqual([before, 4]);
  },
  LONG,
);
