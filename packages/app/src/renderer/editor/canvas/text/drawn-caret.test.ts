/*
 * Mounts editable words in a shadow root beside an overlay element, puts the selection somewhere,
 * and reads back where DrawnCaret drew its element. The words are 60px wide, so "hello world"
 * breaks by itself and one offset has two possible places. The caret's choice between them rests
 * on what it drew last and on the key that followed, so the order of steps matters.
 */
import { expect, onTestFinished, test } from 'vitest';
import { DrawnCaret } from './drawn-caret.ts';

const STYLE = 'position:absolute;left:100px;top:100px;width:60px;font:20px/24px monospace;white-space:pre-wrap';

function opened(rotation = 0) {
  const host = document.createElement('div');
  const root = host.attachShadow({ mode: 'open' }) as ShadowRoot & Pick<Document, 'getSelection'>;
  root.innerHTML = `<div contenteditable style="${STYLE};rotate:${rotation}deg"><p style="margin:0">hello world</p><p style="margin:0"><br></p></div>`;
  const overlays = document.createElement('div');
  // One unit is 0.5px and the scale is 0.5, so the two cancel out: a middle at x 100 becomes 200
  // units, which compute to 100px again.
  overlays.style.cssText = 'position:absolute;left:0;top:0;--vq-unit:0.5px';
  document.body.append(host, overlays);
  const words = root.querySelector('div')!;
  const caret = new DrawnCaret(words, overlays, () => ({ origin: { x: 0, y: 0 }, scale: 0.5, rotation }));
  onTestFinished(() => {
    caret.end();
    host.remove();
    overlays.remove();
  });
  const element = overlays.firstElementChild as HTMLElement;
  const at = async (node: Node, offset: number) => {
    // Without focus the caret finds no line and hides.
    words.focus();
    root.getSelection()!.collapse(node, offset);
    caret.paint();
    await Promise.resolve();
    const { left, top, height } = getComputedStyle(element);
    return { middle: [left, top].map((each) => Math.round(parseFloat(each))), height: Math.round(parseFloat(height)) };
  };
  return { root, words, element, at, text: words.querySelector('p')!.firstChild! };
}

test('the caret is as high as the letters and turns with them, also in an empty paragraph', async () => {
  const plain = opened();
  const first = await plain.at(plain.text, 0);
  expect(first.middle).toEqual([100, 112]);
  expect(first.height).toBeGreaterThan(18);
  // The node is the paragraph itself; where a range in it has no box, the one of its br counts.
  expect((await plain.at(plain.words.lastElementChild!, 0)).middle[0]).toBe(100);
  const turned = opened(90);
  // At 90 degrees the box lies on its side, so the height comes from its width, divided by a sine
  // of 1.
  expect((await turned.at(turned.text, 0)).height).toBe(first.height);
  expect(turned.element.style.rotate).toBe('90deg');
});

test('at a break the caret belongs to the line that its author went to, and selected words have none', async () => {
  const { root, words, element, at, text } = opened();
  await at(text, 1);
  // A dispatched key moves nothing. It only makes the caret remember the middle it shows, so one
  // must have been drawn before.
  words.dispatchEvent(new KeyboardEvent('keydown', { key: 'End' }));
  const selection = root.getSelection()!;
  selection.modify('move', 'forward', 'lineboundary');
  const end = selection.focusOffset;
  const behind = await at(text, end);
  // This key clears the remembered place, and the last box wins: that of the next line, 24px
  // lower.
  words.dispatchEvent(new KeyboardEvent('keydown', { key: 'ArrowRight' }));
  const before = await at(text, end);
  expect(before.middle[1]! - behind.middle[1]!).toBe(24);
  expect(behind.middle[0]).toBeGreaterThan(before.middle[0]!);

  selection.setBaseAndExtent(text, 0, text, 3);
  // Nobody asks for a paint here; the browser reports the changed selection later, hence the
  // polling.
  await expect.poll(() => element.hidden).toBe(true);
});
