/*
 * Checks the cutting of names first as plain text, then as drawn in the browser at fixed widths.
 * The drawn tests depend on timing: the first fit happens in a microtask, a later change of width
 * is noticed by a `ResizeObserver`.
 */
import { expect, test } from 'vitest';
import '../page/page-setup.ts'; // brings the look
import { show } from '../testing/show.ts';
import { MiddleCutName } from './middle-cut.tsx';
import { cutAt, middleCutCuts } from './middle-cuts.ts';

test('a quarter of what is kept stands before the ellipsis, and no blank beside it', () => {
  const letters = [...'abcdefghij'];
  // Of five letters kept, one stands in front and four behind; a single one goes to the end.
  expect([5, 1, 0].map((kept) => cutAt(letters, kept).shown)).toEqual(['a…ghij', '…j', '…']);
  // Four kept are `a` and ` cd`, and the blank next to the ellipsis is dropped.
  expect(cutAt([...'ab cd'], 4).shown).toBe('a…cd');
  const cuts = middleCutCuts('aa bb');
  expect(cuts.longest(({ shown }) => shown.length <= 3).shown).toBe('a…b');
  expect(cuts.longest(() => false).shown).toBe('…');
  // One more than four of five letters is the whole name, which has no parts.
  expect(cuts.longer(cutAt([...'aa bb'], 4)).parts).toBe(null);
});

test('a name is cut to its room and shown whole when there is enough', async () => {
  const name = 'A rather long name of a layer that nobody can read whole';
  const list = (width: number) => (
    <div style={{ width, font: '13px sans-serif' }}>
      <MiddleCutName name={name} />
      <MiddleCutName name="Short" />
    </div>
  );
  const shown = show(list(120));
  const drawn = () => [...shown.element.querySelectorAll('.scene-middle-cut-drawn')].map((each) => each.textContent);
  // One turn of the microtask queue lets the queued fitting run before the texts are read.
  await Promise.resolve();
  const [cut, short] = drawn();
  expect([short, cut]).toEqual(['Short', expect.stringMatching(/^A.*….*whole$/)]);
  expect(shown.find('.scene-middle-cut-drawn').getBoundingClientRect().width).toBeLessThanOrEqual(120);
  shown.render(list(900));
  await expect.poll(drawn).toEqual([name, 'Short']);
  shown.hide();
});

test('a name that runs both ways fills its room, too', async () => {
  const name = 'تقرير المبيعات السنوي (Q4)';
  const shown = show(
    <div style={{ width: 130, font: '13px sans-serif' }}>
      <MiddleCutName name={name} />
    </div>,
  );
  await Promise.resolve();
  const drawn = shown.find('.scene-middle-cut-drawn');
  expect(drawn.textContent).toMatch(/^ت.*….*\(Q4\)$/);
  // The lower bound catches a cut that fits but wastes room: more than 110 of the 130 pixels must
  // be filled.
  expect(drawn.getBoundingClientRect().width).toBeGreaterThan(110);
  shown.hide();
});
