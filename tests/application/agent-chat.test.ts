/** An author asks the agent in the sidebar for a change, follows it and takes it back. The model is a stand-in. */
import { expect, test } from 'vitest';
import type { JsonRecord } from '../ai-stand-in/maker.ts';
import { calls, says, streamedResponse } from '../ai-stand-in/responses.ts';
import { openWithModel } from './open-with-model.ts';

const PATIENTLY = { timeout: 30_000 };

async function openWithAgent() {
  const opened = await openWithModel({
    agent: { provider: 'openai', model: 'gpt-6-terra', tier: 'balanced', label: 'Terra', reasoning: 'high' },
  });
  const { standIn } = opened;
  /** The next answers of the model, one for each time that it is asked. */
  const answers = (...contents: readonly (readonly JsonRecord[])[]) =>
    standIn.answer(
      'openai',
      ...contents.map((output) => ({ to: '/v1/responses', body: [streamedResponse({ output })] })),
    );
  // The text of the slide is in a shadow root, which a query on the document doesn't enter. The
  // walk compares whole text nodes without the space around them, so “Shapes” doesn't match a
  // longer sentence, and a missing word gives undefined. JSON.stringify makes the word a literal
  // in the script.
  const colorOf = (word: string) =>
    opened.read(`(() => {
      const root = document.querySelector('.materialized-slide-host').shadowRoot;
      const walker = document.createTreeWalker(root, NodeFilter.SHOW_TEXT);
      while (walker.nextNode()) {
        if (walker.currentNode.data.trim() === ${JSON.stringify(word)}) return getComputedStyle(walker.currentNode.parentElement).color;
      }
    })()`);
  return { ...opened, answers, colorOf };
}

/**
 * The edit quotes a piece of the file and repeats it with the colour added, so the id survives.
 * The intent is what the sidebar shows for the change.
 */
const redTitle = calls('files_edit', {
  edits: [{ slideId: 'shapes', file: 'velc', old: '"id":"heading"', new: '"id":"heading","color":"#ff0000"' }],
  intent: 'Made the title red',
});
const RED = 'rgb(255, 0, 0)';

test('the title becomes red at the author’s wish, and one Undo takes that back', async () => {
  const { window, read, answers, colorOf, placeOf, standIn } = await openWithAgent();
  const before = await colorOf('Shapes');
  await window.click('Agent');
  // The three answers are three turns: read, edit, then words. The first two each call a tool,
  // which makes the “2 actions” in the summary, and the last calls none and so ends the work.
  answers([calls('files_read', { slideIds: ['shapes'] })], [redTitle], [says('The title is **red** now.')]);
  await window.type('Make the title red');
  await window.press('Enter');
  // The asterisks are missing here because the answer is shown as formatted text; the bold word is
  // clicked further down.
  await window.shows('The title is red now.', PATIENTLY.timeout);
  await expect.poll(() => window.text('.agent-change'), PATIENTLY).toContain('Made the title red');
  await expect.poll(() => window.text('.agent-steps-summary'), PATIENTLY).toContain('2 actions');
  await expect.poll(() => colorOf('Shapes'), PATIENTLY).toBe(RED);
  // The model must have been sent a picture by its last turn, not text alone.
  expect(JSON.stringify(standIn.asked.at(-1)!.body.input)).toContain('image/jpeg');

  // The empty field leaves Undo to the presentation.
  await window.press('Control+z');
  await expect.poll(() => colorOf('Shapes'), PATIENTLY).toBe(before);
  await window.press('Control+Shift+z');
  await expect.poll(() => colorOf('Shapes'), PATIENTLY).toBe(RED);

  // The change was undone and redone by keyboard before, and the button must still take it back.
  await window.click('.agent-after .button');
  await expect.poll(() => colorOf('Shapes'), PATIENTLY).toBe(before);
  await window.shows('Undone');

  // With nothing left to undo the keyboard stays on the canvas, too.
  await window.click(await placeOf('Words in a shape'));
  const keys = () => read('document.activeElement.className');
  // The class of the focused element stands for where the keyboard is. It is noted before the two
  // presses and compared after them, when there may be nothing left to undo.
  const onCanvas = await keys();
  await window.press('Control+z');
  await window.press('Control+z');
  expect(await keys()).toBe(onCanvas);

  // Words of the answer are copied, and not the object that is selected.
  const copied = async () => {
    // The shortcut is pressed again at each try, so a copy that came too early doesn't fail the
    // test.
    await window.press('Control+c');
    return read('navigator.clipboard.readText()');
  };
  await window.click('.agent-words b', { count: 2 });
  await expect.poll(copied, PATIENTLY).toBe('red');
});

test('what is typed meanwhile stays, and turns that Undo off', async () => {
  const { window, answers, colorOf, placeOf } = await openWithAgent();
  await window.click(await placeOf('Words in a shape'));
  // From the canvas this shortcut brings the keyboard to the agent's field, so the request can be
  // typed without a click on “Agent”.
  await window.press('Control+Enter');
  answers([redTitle], [says('Done.')]);
  await window.type('Make the title red');
  await window.press('Enter');
  await window.shows('Done.', PATIENTLY.timeout);
  await expect.poll(() => window.text('.agent-after'), PATIENTLY).toContain('Undo');
  await window.click(await placeOf('Words in a shape'), { count: 2 });
  await window.press('End');
  // This is a change of the author's after the agent's, and the button can no longer take back the
  // agent's alone.
  await window.type('!');
  await expect.poll(() => window.text('.agent-after'), PATIENTLY).toBe('');
  // Only the offer to undo has gone; the red title itself stays.
  expect(await colorOf('Shapes')).toBe(RED);
});

test('nobody is asked any more once the window has closed', async () => {
  const { application, window, standIn } = await openWithAgent();
  standIn.answer('openai', { to: '/v1/responses', body: [new Promise(() => undefined)] });
  await window.click('Agent');
  await window.type('Make the title red');
  await window.press('Enter');
  const asked = () => standIn.asked.find(({ path }) => path === '/v1/responses');
  await expect.poll(asked, PATIENTLY).toBeDefined();
  await window.press('Control+w');
  // This settles only if the connection closes before the response is finished. Were the request
  // left running, the test would time out here.
  await asked()!.left;
  expect(await application.ended).toBe(0);
});
