/*
 * Mounts number fields in a browser and checks what reaches onCommit, the preview and the host.
 * showField gives the field a value of its own and returns the input with the list of committed
 * numbers; the host around it writes down the owner of each edit and the edits that were
 * cancelled. These lists are shared by the tests, so one that counts owners empties the list
 * first.
 */
import { useState } from 'react';
import { afterEach, expect, test, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import type { NumberFieldProps } from '../control-props.ts';
import { EditorHostContext, noEditor } from '../editor-host.ts';
import { editorSessions } from '../editor-sessions.ts';
import { show, type Shown } from '../testing/show.ts';
import { IntegerField } from './integer-field.tsx';
import { NumberField } from './number-field.tsx';

let shown: Shown;
// The slider test has already hidden its last field by then, so hide is called twice there.
afterEach(() => shown.hide());

const documentUndo = vi.fn();
const owners: string[] = [];
/**
 * Never emptied: the test that ends with Escape expects exactly one entry, so no test before it
 * may cancel an edit.
 */
const cancelled: string[] = [];
const host = {
  ...noEditor,
  documentUndo,
  withEditOwner: <Answer,>(id: string, run: () => Answer) => {
    owners.push(id);
    return run();
  },
  cancelEdit: (id: string) => void cancelled.push(id),
};

/** A field over a value of its own, as the presentation would hold it. */
function showField(first: number, props: Partial<NumberFieldProps> = {}, Field: typeof NumberField = NumberField) {
  const written: (number | null)[] = [];
  function Editor() {
    const [value, setValue] = useState<number | null>(first);
    const commit = (next: number | null) => {
      written.push(next);
      setValue(next);
      return true;
    };
    return (
      <EditorHostContext value={host}>
        <Field label="Size" value={value} onCommit={commit} {...props} />
      </EditorHostContext>
    );
  }
  shown = show(<Editor />);
  // With a slider in the row the range input stands first, so it is left out here.
  const input = shown.find<HTMLInputElement>('input:not([type="range"])');
  return { input, written };
}

test('undo and redo work inside of a field before they reach the presentation', async () => {
  const { input, written } = showField(10);
  await userEvent.click(input);
  await userEvent.keyboard('12');
  expect(editorSessions.session?.dirty).toBe(true);

  await userEvent.keyboard('{Control>}z{/Control}');
  expect(input.value).toBe('10');
  await userEvent.keyboard('{Control>}{Shift>}z{/Shift}{/Control}');
  expect(input.value).toBe('12');
  expect(written).toEqual([]);

  await userEvent.keyboard('{Enter}');
  expect(written).toEqual([12]);
  expect(editorSessions.session).toBe(null);

  // The session ended with Enter and nothing is typed in the new one, so undo has nothing to take
  // back in the field and goes to the document.
  await userEvent.click(document.body);
  await userEvent.click(input);
  await userEvent.keyboard('{Control>}z{/Control}');
  expect(documentUndo).toHaveBeenCalledExactlyOnceWith('undo');
});

test('arrow keys in a mixed field change each value by the same amount, as one edit', async () => {
  const steps: number[] = [];
  owners.length = 0;
  // push gives the new length, so the answer is true and the step counts as taken.
  const { input, written } = showField(10, { mixed: true, defaultValue: 100, onStepEach: (by) => steps.push(by) > 0 });
  await userEvent.click(input);
  await userEvent.keyboard('{ArrowUp}{Shift>}{ArrowDown}{/Shift}');
  expect([steps, written, new Set(owners).size]).toEqual([[1, -10], [], 1]);
});

// NumberField corrects instead of refusing: 900 becomes the max of 100, 7.4 rounds to 7, and an
// emptied field commits null.
test.each([
  ['1,5', {}, 1.5],
  ['−3 px', { unit: 'px' }, -3],
  ['900', { max: 100 }, 100],
  ['7.4', { integer: true }, 7],
  ['', {}, null],
])('%j is read as people mean it', async (typed, props, expected) => {
  const { input, written } = showField(10, props);
  await userEvent.fill(input, typed);
  await userEvent.keyboard('{Enter}');
  expect(written).toEqual([expected]);
});

test('what can not be read or is not allowed stays to be mended, and is dropped when the author leaves', async () => {
  const { input, written } = showField(10, { max: 20 }, IntegerField as never);
  // Each is refused for a reason of its own: no number, above the max of 20, and empty without
  // allowEmpty.
  for (const typed of ['ten', '21', '']) {
    await userEvent.fill(input, typed);
    await userEvent.keyboard('{Enter}');
    expect([input.value, input.ariaInvalid]).toEqual([typed, 'true']);
  }
  input.blur();
  await expect.poll(() => [input.value, input.ariaInvalid]).toEqual(['10', null]);
  expect(written).toEqual([]);
});

test('steps by arrow keys are one edit, which Escape takes back', async () => {
  owners.length = 0;
  const { input, written } = showField(1, { step: 0.1, digits: 2 });
  await userEvent.click(input);
  await userEvent.keyboard('{ArrowUp}{ArrowUp}{Shift>}{ArrowDown}{/Shift}');
  // The last step is Shift's ten times 0.1, so 1.2 - 1 has to come out as 0.2, without a
  // floating-point rest.
  expect(written).toEqual([1.1, 1.2, 0.2]);
  expect(new Set(owners).size).toBe(1);
  await userEvent.keyboard('{Escape}');
  expect(cancelled).toEqual([owners[0]]);
});

/** Drags the name of the field that is shown. */
function namePointer() {
  const name = shown.find('.scene-scrub');
  // A dispatched event has no active pointer behind it, and capturing such a pointer throws in a
  // browser.
  name.setPointerCapture = () => undefined;
  const point = (type: string, clientX: number) =>
    name.dispatchEvent(new PointerEvent(type, { bubbles: true, cancelable: true, pointerId: 1, clientX }));
  const pull = () => {
    // 102 is 2 pixels off, still below the 3 that start a drag; 124 makes 24 pixels, two whole
    // steps of 12.
    for (const x of [100, 102, 124]) point(x === 100 ? 'pointerdown' : 'pointermove', x);
    point('pointerup', 124);
  };
  return { point, pull };
}

test('a click on the sign in the box of a field opens the field', async () => {
  const { input, written } = showField(10, { compact: 'W' });
  await userEvent.click(shown.find('.scene-compact-icon'));
  // The click has selected the whole 10, so 26 replaces it.
  await userEvent.keyboard('26{Enter}');
  expect([input.value, written]).toEqual(['26', [26]]);
});

// When mixed, NumberField passes on neither the value nor the default of 100, so the press finds
// null.
test('the name of a mixed field can not be dragged: there is no number to begin with', () => {
  const { written } = showField(10, { mixed: true, defaultValue: 100 });
  namePointer().pull();
  expect(written).toEqual([]);
});

test('dragging the name changes the number in steps, and Escape lets go of it', () => {
  const onPreview = vi.fn();
  const { written } = showField(10, { integer: true, onPreview });
  const { point, pull } = namePointer();
  pull();
  expect(written).toEqual([12]);
  expect(onPreview).toHaveBeenCalledWith(12);

  point('pointerdown', 100);
  // 60 pixels are five steps, shown as 17 but not written.
  point('pointermove', 160);
  window.dispatchEvent(new KeyboardEvent('keydown', { key: 'Escape' }));
  // Escape has already let go, so this release finds nothing held.
  point('pointerup', 160);
  expect(written).toEqual([12]);
  expect(editorSessions.session).toBe(null);
});

test('a value that changes outside shows, but not under the caret', async () => {
  const field = (value: number) => <NumberField label="Size" value={value} onCommit={() => true} />;
  shown = show(field(10));
  const input = shown.find<HTMLInputElement>('input');
  shown.render(field(11));
  expect(input.value).toBe('11');
  await userEvent.click(input);
  await userEvent.keyboard('5');
  shown.render(field(12));
  expect(input.value).toBe('5');
});

test('a slider that goes both ways is filled from zero', () => {
  const levels = (value: number) => {
    showField(value, { slider: true, min: -100, max: 100 });
    const { style } = shown.find<HTMLInputElement>('input[type="range"]');
    const filled = ['--level-from', '--level'].map((name) => style.getPropertyValue(name));
    shown.hide();
    return filled;
  };
  // Zero lies at 50% between -100 and 100; 50 fills from there to 75%, -50 from 25% up to it.
  expect([0, 50, -50].map(levels)).toEqual([
    ['50%', '50%'],
    ['50%', '75%'],
    ['25%', '50%'],
  ]);
});

test('the field has the keyboard after a reset by keys, since the button goes', async () => {
  const { input } = showField(10, { authored: true, defaultValue: 5 });
  shown.find('.scene-reset').focus();
  await userEvent.keyboard('{Enter}');
  expect([document.activeElement, input.value]).toEqual([input, '5']);
});
