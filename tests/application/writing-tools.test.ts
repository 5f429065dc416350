/** An author has words revised by a model: in one text, with the changes shown first, and in the whole presentation. */
import { readFile, writeFile } from 'node:fs/promises';
import { join } from 'node:path';
import { expect, test, vi } from 'vitest';
import { tellPage } from '../../packages/app/src/main/requests/page-events.ts';
import { windowCommandsContract } from '../../packages/app/src/shared/contracts/window-commands.ts';
import type { Step } from '../ai-stand-in/maker.ts';
import { openWithModel } from './open-with-model.ts';

const PATIENTLY = { timeout: 20_000 };

/**
 * The answer of a model in the form of OpenAI's Responses API, with the text as its only content.
 */
const response = (text: string) => ({
  status: 'completed',
  output: [{ type: 'message', role: 'assistant', content: [{ type: 'output_text', text }] }],
});

async function openWithWords() {
  const writing = { provider: 'openai', model: 'gpt-6-terra', tier: 'balanced' } as const;
  // The callback changes slides.md inside the talk: `{{date}}` is the field, `mets` the mistake,
  // and `**in**` the formatting that has to survive.
  const opened = await openWithModel({ writing }, async (talk) => {
    const file = join(talk, 'slides.md');
    const words = await readFile(file, 'utf8');
    await writeFile(file, words.replace('Words in a shape', 'On {{date}} we mets **in** Berlin'));
  });
  const { window, folder, standIn } = opened;
  const answer = (...paragraphs: readonly string[]) => {
    // The paragraphs travel as JSON inside the text of the response: answer('Athens') sends the
    // text `{"paragraphs":["Athens"]}`.
    standIn.answer('openai', { to: '/v1/responses', body: response(JSON.stringify({ paragraphs })) });
  };
  const saved = async () => {
    await window.press('Control+s');
    // Takes the single line below the marker of the rectangle, or undefined if there is none. The
    // file may be read before the save has reached it, so callers that expect a change poll this.
    return /<!-- text: rectangle -->\n(.*)/.exec(await readFile(join(folder, 'slides.md'), 'utf8'))?.[1];
  };
  return { ...opened, answer, saved };
}

test('a text is proofread around its field, and one undo takes that back', async () => {
  const { window, placeOf, run, answer, saved, standIn } = await openWithWords();
  await window.click(await placeOf('mets'));
  // The answer has the field as a mark and no asterisks; the saved line must nevertheless have
  // `{{date}}` and the bold `in` again.
  answer('On ⟦field⟧ we met in Berlin');
  await run('Proofread');
  await window.shows('Revert');
  await expect.poll(() => window.text('.text-revision-words del'), PATIENTLY).toBe('mets');
  await window.click('Done');
  await expect.poll(saved, PATIENTLY).toBe('On {{date}} we met **in** Berlin');
  await window.press('Control+z');
  await expect.poll(saved, PATIENTLY).toBe('On {{date}} we mets **in** Berlin');

  // Here the field has moved from the second word to the end, a change that can't be carried over,
  // so a notice is expected.
  answer('We met in Berlin on ⟦field⟧');
  await run('Rewrite');
  await window.shows('Writing tools can’t make some changes around fields');
  await window.click('Revert');
  // One request for proofreading and one for rewriting: neither undo nor Revert asks the model
  // again.
  expect(standIn.asked.filter(({ path }) => path === '/v1/responses')).toHaveLength(2);
  expect(await saved()).toBe('On {{date}} we mets **in** Berlin');
});

test('selected words are translated while their text stays open', async () => {
  const { window, placeOf, run, answer, saved, standIn, read } = await openWithWords();
  const openText = () =>
    read(
      `document.querySelector('.materialized-slide-host').shadowRoot.querySelector('[data-vq-text-editor]') !== null`,
    );
  // The first double click opens the text for editing. The second, once the editor is there,
  // selects the word.
  await window.click(await placeOf('Berlin'), { count: 2 });
  await expect.poll(openText, PATIENTLY).toBe(true);
  await window.click(await placeOf('Berlin'), { count: 2 });
  await run('Translate');
  await window.shows('Language');
  // Opening the tool sends nothing yet; the request waits until a language is chosen.
  expect(standIn.asked.filter(({ path }) => path === '/v1/responses')).toEqual([]);
  answer('Athens');
  // Setting the value by script fires no event, so the change is dispatched by hand, after the
  // answer was queued.
  await read(`(() => {
    const select = document.querySelector('.text-revision select');
    select.value = 'el';
    select.dispatchEvent(new Event('change', { bubbles: true }));
  })()`);
  await expect.poll(() => window.text('.text-revision-words ins'), PATIENTLY).toBe('Athens');
  await window.press('Enter');
  // Only the selected word is replaced; the field and the bold type before it stay.
  await expect.poll(saved, PATIENTLY).toBe('On {{date}} we mets **in** Athens');
  expect(await openText()).toBe(true);
});

test('notes that are being written are revised where they stand', async () => {
  const { window, run, answer, folder } = await openWithWords();
  await run('Presenter notes');
  await window.click('.scene-notes-words');
  answer('Look for shapes.');
  const chosen = { command: 'shorten', activationId: 'menu' } as const; // the palette would take the keyboard away
  // Sends the command to the page directly, without opening the palette.
  tellPage(window.window.page, windowCommandsContract.onCommand, chosen);
  await expect.poll(() => window.text('.text-revision-words ins'), PATIENTLY).not.toBe('');
  await window.click('Done');
  const words = async () => {
    await window.press('Control+s');
    return readFile(join(folder, 'slides.md'), 'utf8');
  };
  await expect.poll(words, PATIENTLY).toContain('<!-- notes -->\nLook for shapes.\n');
});

test('words that are selected in the outline are revised with what was just typed there', async () => {
  const { window, read, answer, saved } = await openWithWords();
  await window.press('Alt+3');
  await window.click('[data-outline-object=rectangle]');
  await window.press('Control+End');
  await window.type(' todai');
  // Selects from `Berlin` to the end, which takes in the word just typed: `Berlin todai`.
  await read(`(() => {
    const field = document.activeElement;
    field.setSelectionRange(field.value.indexOf('Berlin'), field.value.length);
  })()`);
  answer('Berlin today');
  const chosen = { command: 'proofread', activationId: 'menu' } as const;
  tellPage(window.window.page, windowCommandsContract.onCommand, chosen);
  // `Berlin` is the same in the answer, so only the second word counts as inserted.
  await expect.poll(() => window.text('.text-revision-words ins'), PATIENTLY).toBe('today');
  await window.click('Done');
  await expect.poll(saved, PATIENTLY).toBe('On {{date}} we mets **in** Berlin today');
});

test('a whole presentation is proofread in one step, and notes are drafted behind those that are there', async () => {
  const { window, run, standIn, folder } = await openWithWords();
  const questions = () => standIn.asked.filter(({ path }) => path === '/v1/responses');
  /** Says again what it was sent, but for one word, or drafts notes. */
  const answerTo = (number: number) => {
    // Starts with one promise, and the answer is pushed behind it when that promise is about to
    // settle. The array is handed over before its answer exists, because the answer is made from
    // the request itself.
    const steps: Step[] = [];
    const asked = async () => {
      // Answer 0 waits for the first request, answer 1 for the second, and so on.
      await vi.waitUntil(() => questions().length > number, { timeout: 60_000 });
      const [{ content }] = questions()[number]!.body.input as [{ content: [{ text: string }] }];
      // The last line of the prompt is the JSON to work on: an object asks for notes, anything
      // else is put back as the list of paragraphs.
      const sent = content[0].text.split('\n').at(-1)!;
      const isDraft = sent.startsWith('{');
      const answer = isDraft ? '{"notes": "Point at the star."}' : `{"paragraphs": ${sent.replace('mets', 'met')}}`;
      steps.push(JSON.stringify(response(answer)));
    };
    // An answer that is never asked for runs into its timeout; the catch keeps that from becoming
    // an unhandled rejection.
    steps.push(asked().catch(() => undefined));
    return { to: '/v1/responses', body: steps };
  };
  standIn.answer('openai', ...Array.from({ length: 9 }, (_, number) => answerTo(number)));
  await run('Proofread presentation');
  await window.shows('Proofreading made 1 correction.');
  const words = async () => {
    await window.press('Control+s');
    return readFile(join(folder, 'slides.md'), 'utf8');
  };
  await expect.poll(words, PATIENTLY).toContain('On {{date}} we met **in** Berlin');

  await run('Draft presenter notes');
  // The draft follows the existing notes as a paragraph of its own and doesn't replace them.
  await expect.poll(words, PATIENTLY).toContain('What to look for: shapes.\n\nPoint at the star.\n');
  // The first undo takes back the drafted notes, the second the proofreading, so each command is
  // one step however many requests it made.
  await window.press('Control+z');
  await expect.poll(words, PATIENTLY).not.toContain('star.');
  await window.press('Control+z');
  await expect.poll(words, PATIENTLY).toContain('On {{date}} we mets **in** Berlin');
});
