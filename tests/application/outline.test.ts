/** A talk is written in the outline, by keyboard alone, with a real host behind the window. */
import { readFile, writeFile } from 'node:fs/promises';
import { join } from 'node:path';
import { expect, test } from 'vitest';
import { openGallery } from './open-gallery.ts';

const PATIENTLY = { timeout: 20_000 };

async function openEditor(prepare?: (folder: string) => Promise<void>) {
  const { application, window, folder, read, placeOf } = await openGallery({ prepare });
  // Keys go one at a time, each awaited, so they arrive in the order in which they are written.
  const press = async (...keys: string[]) => {
    for (const key of keys) await window.press(key);
  };
  // It gives null when the focus is outside a text area, so a test can tell an empty field from no
  // field at all.
  const field = () => read(`document.activeElement.matches('textarea') ? document.activeElement.value : null`);
  // While no slide is there it gives an empty string, which lets a poll try again instead of
  // failing on undefined.
  const canvas = () => read(`document.querySelector('.materialized-slide-host')?.shadowRoot?.textContent ?? ''`);
  await expect.poll(canvas, PATIENTLY).toContain('Words in a shape');

  await press('Alt+3');
  // Without this wait the first keys of a test could go to whatever had the focus before the
  // outline.
  await expect.poll(() => read(`document.activeElement.matches('.outline-drawn')`), PATIENTLY).toBe(true);
  return { application, window, folder, read, press, field, canvas, placeOf };
}

test('a talk is typed slide after slide, the canvas follows, and undo goes back to where it was typed', async () => {
  const { application, window, folder, press, field, canvas } = await openEditor();
  await window.click('.outline-drawn');
  // Nobody waits for the new slide: the keys do.
  await Promise.all(['Control+Shift+d', ...'Trees', 'ArrowDown', ...'- cool'].map((key) => window.press(key)));
  // Tab makes "a lot" a nested point. The Enter behind it starts another nested point, and the
  // next one, on that empty point, steps back out, so "drink" stands level with "cool".
  await press('Enter', 'Tab', ...'a lot', 'Enter', 'Enter', ...'drink');
  // Three times Enter behind "drink" leaves the list and leads to a new slide, whose title takes
  // "Costs". One Enter behind a title goes on to the text below it.
  await press('Enter', 'Enter', 'Enter', ...'Costs', 'Enter', ...'Water');
  await expect.poll(field, PATIENTLY).toBe('Water');
  await expect.poll(canvas, PATIENTLY).toMatch(/Costs.*Water/s);

  // From "Water" the first key leads to the title "Costs", the second to the text of the slide
  // before.
  await press('ArrowUp', 'ArrowUp');
  await expect.poll(field, PATIENTLY).toBe('- cool\n  - a lot\n- drink');
  await expect.poll(canvas, PATIENTLY).toMatch(/Trees.*drink/s);
  // The focus is in the text of "Trees", but the last thing typed was "Water". One undo takes the
  // whole word away and puts the focus into its field, now empty.
  await press('Control+z');
  await expect.poll(field, PATIENTLY).toBe('');
  await press('Control+y');
  await expect.poll(field, PATIENTLY).toBe('Water');

  await press('Control+w');
  expect(await application.ended).toBe(0);
  const slides = await readFile(join(folder, 'slides.md'), 'utf8');
  // Each match runs from a title marker to the next slide marker or blank line, whichever comes
  // first. The first two are the typed slides. The name of the text below the title is left open
  // by \S+, and without a match the value is undefined, which fails the expectation.
  expect(
    slides
      .match(/<!-- text: title -->\n[^]*?(?=<!-- slide|\n\n)/g)
      ?.slice(0, 2)
      .join('\n'),
  ).toMatch(
    /^<!-- text: title -->\nTrees\n<!-- text: \S+ -->\n- cool\n {2}- a lot\n- drink\n<!-- text: title -->\nCosts\n<!-- text: \S+ -->\nWater$/,
  );
});

test('of lines that are pasted into the title of a new slide the first is the title, and the others stand below', async () => {
  const { application, window, folder, read, press, field, canvas } = await openEditor();
  await window.click('[data-outline-object=speech-bubble]');
  await press('Control+a');
  // The doubled backslashes leave \n for the script in the page, which turns it into line breaks.
  // The lines are put into the field so that the cut below can bring them to the clipboard.
  await read(`document.execCommand('insertText', false, '# Heat\\n\\n- What is it?\\n- Where does it go?')`);
  await press('Control+a', 'Control+x');
  const words = () => readFile(join(folder, 'slides.md'), 'utf8');
  // An object without words loses its entry in slides.md, marker included.
  await expect.poll(words, PATIENTLY).not.toContain('speech-bubble');
  expect(await field()).toBe(''); // the shape has no words any more, but its author may write others
  await press('Control+Shift+d');
  // The expression is false while the focus is not in a title, so the empty string stands for two
  // things: the title has the focus, and it is empty.
  await expect.poll(() => read(`document.activeElement.matches('.is-title') && document.activeElement.value`)).toBe('');
  await press('Control+v');
  await expect.poll(canvas, PATIENTLY).toMatch(/Heat.*Where does it go/s);
  // One undo takes back the title and the text below it together, but leaves the new slide, with
  // the focus in its title.
  await press('Control+z');
  await expect.poll(canvas, PATIENTLY).not.toMatch(/Heat|Where/);
  await expect.poll(() => read(`document.activeElement.matches('.is-title')`), PATIENTLY).toBe(true);
  await press('Control+y');
  await expect.poll(field, PATIENTLY).toBe('- What is it?\n- Where does it go?');
  // The mark typed at the end shows that the redo left a field that can be written in: the file
  // must end the list with "go?!".
  await press('Control+End', '!');
  await press('Control+w');
  expect(await application.ended).toBe(0);
  expect(await words()).toMatch(
    /<!-- text: title -->\nHeat\n<!-- text: \S+ -->\n- What is it\?\n- Where does it go\?!\n/,
  );
});

test('words are written on right behind an undo that leads back to them', async () => {
  const { window, press, field } = await openEditor();
  for (const object of ['rectangle', 'speech-bubble']) {
    await window.click(`[data-outline-object=${object}]`);
    await press('Control+End', '!');
  }
  // The first undo takes the mark from the speech bubble, the second from the rectangle. The caret
  // is then behind "shape": Backspace removes the "e", and "y it" makes it "shapy it". Nothing is
  // awaited between the undo and the typing except the keys themselves.
  await press('Control+z', 'Control+z', 'Backspace', ...'y it');
  await expect.poll(field, PATIENTLY).toBe('Words in a shapy it');
});

test('an undo that leads from the outline to words of the slide opens these', async () => {
  const { window, press, canvas, placeOf } = await openEditor();
  await window.click(await placeOf('Words'), { count: 2 });
  // These words are typed on the slide and the mark below in the outline, so the two undos cross
  // from one editor to the other. The result is therefore read from the canvas, not from a field.
  await press('End', ...' one');
  await window.click('[data-outline-object=speech-bubble]');
  await press('Control+End', '!', 'Control+z', 'Control+z', 'Backspace', ...'y it');
  await expect.poll(canvas, PATIENTLY).toContain('Words in a shapy it');
});

test('what is pasted right behind the keys for a new slide stands on that one', async () => {
  const { window, folder, read, press } = await openEditor();
  await read(`navigator.clipboard.writeText('Title\\n- one')`);
  await window.click('.outline-drawn');
  // No wait stands between the keys for a slide and the paste. Were a paste to land on the slide
  // before, the two would not be found as two titles, each with its own text.
  await press('Control+Shift+d', 'Control+v', 'Control+Shift+d', 'Control+v');
  const pasted = async () =>
    (await readFile(join(folder, 'slides.md'), 'utf8')).match(/ -->\nTitle\n<!-- text: \S+ -->\n- one\n/g)?.length;
  await expect.poll(pasted, PATIENTLY).toBe(2);
});

test('a paragraph that an effect brings in is cut and pasted behind the next one, and the effect still does', async () => {
  const { window, folder, read, press, field } = await openEditor(async (talk) => {
    const [words, deck] = [join(talk, 'slides.md'), join(talk, 'presentation.velc')];
    // The comment behind "Two" gives that paragraph the id to which the cue below refers.
    await writeFile(words, (await readFile(words, 'utf8')).replace('“Speak”', 'One\n\nTwo <!-- id: two -->\n\nThree'));
    const written = JSON.parse(await readFile(deck, 'utf8'));
    const cue = { time: 0, type: 'paragraph', object: 'speech-bubble', paragraph: 'two' };
    written.slides.shapes.steps = [{ id: 'in', cues: { a: cue } }];
    await writeFile(deck, JSON.stringify(written));
  });
  // It gives the number of further steps and the paragraph of the cue. A slide without steps gives
  // [0, undefined], the same as a step that has lost this cue.
  const cued = async () => {
    const [step, ...more] =
      JSON.parse(await readFile(join(folder, 'presentation.velc'), 'utf8')).slides.shapes.steps ?? [];
    return [more.length, step?.cues.a?.paragraph];
  };
  await window.click('[data-outline-object=speech-bubble]');
  await expect.poll(field, PATIENTLY).toBe('One\n\nTwo\n\nThree');
  // The field shows the words without the id comment. "One" and the blank line take 0 to 4, so 5
  // to 10 is "Two" with the blank line behind it, and the cut leaves "One", a blank line and
  // "Three".
  await read(`document.activeElement.setSelectionRange(5, 10)`);
  await press('Control+x');
  // The cue has to be gone from the file before the paste. Otherwise the "two" that is found
  // afterwards could be the one that was there from the start.
  await expect.poll(cued, PATIENTLY).toEqual([0, undefined]);
  await press('Control+End', 'Enter', 'Enter', 'Control+v');
  await expect.poll(cued, PATIENTLY).toEqual([0, 'two']);
  expect(await readFile(join(folder, 'slides.md'), 'utf8')).toContain('One\n\nThree\n\nTwo <!-- id: two -->\n');
});
