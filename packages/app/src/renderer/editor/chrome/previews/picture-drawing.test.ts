/*
 * Stands in for the host with draws that are answered by hand, which lets the test decide what is
 * typed or held while a picture is on its way. It records which codes are asked for and which are
 * delivered.
 */
import { expect, test } from 'vitest';
import type { PictureDraft } from '../../../../shared/contracts/code-pictures.ts';
import { PictureDrawing } from './picture-drawing.ts';

test('fast typing draws the first and the last, and shows the last alone', async () => {
  const asked: { readonly code: string; readonly answer: (draft: PictureDraft) => void }[] = [];
  const delivered: string[] = [];
  const drawing = new PictureDrawing({
    draw: (code) => new Promise((answer) => asked.push({ code, answer })),
    deliver: (code) => delivered.push(code),
    failureWords: String,
  });
  const answerNext = async () => {
    asked.at(-1)!.answer({ status: 'refused', message: '' });
    // A timeout runs after pending promise callbacks, so by then the loop has delivered the draft
    // or asked for the next one.
    await new Promise((settle) => setTimeout(settle));
  };
  for (const code of ['a', 'ab', 'abc']) drawing.ask(code);
  await answerNext();
  await answerNext();
  expect(asked.map(({ code }) => code)).toEqual(['a', 'abc']);
  expect(delivered).toEqual(['abc']);

  drawing.ask('abcd');
  drawing.hold(true);
  await answerNext();
  expect(delivered).toEqual(['abc']);
  // The draft that came during the hold was dropped but its code was kept, so letting go asks for
  // 'abcd' a second time.
  drawing.hold(false);
  await answerNext();
  expect(delivered).toEqual(['abc', 'abcd']);
});
