/*
 * Mounts dialogs in a page and checks what they do together: which one says the window's notice,
 * where the keyboard goes, which height is held, how a failure or a late answer shows, and how far
 * a title can be dragged. Each test keeps its tree in `shown` and changes it with `shown.render`,
 * so that what a dialog remembers from before is put to the test. Outcomes that come with effects
 * or observers are polled for. Where nothing may change, a short wait comes first, as a poll would
 * pass before anything had time to go wrong.
 */
import { Dialog } from '@base-ui/react/dialog';
import { afterEach, expect, test, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import { MenuButton } from '../controls/menu-button.tsx';
import { RunningButton } from '../controls/running-button.tsx';
import { keepKeyboardOffAnswers } from '../focus/initial-focus.ts';
import { ReturnFocusContext } from '../focus/return-focus.ts';
import { installPageHost, noHost } from '../page/page-host.ts';
import '../page/page-setup.ts'; // brings the look
import { show, type Shown } from '../testing/show.ts';
import { useAsyncAnswer } from './async-answer.ts';
import { DialogActions, WindowNoticeContext } from './dialog-actions.tsx';
import { DialogForm } from './dialog-form.tsx';
import { DialogPopup } from './dialog-popup.tsx';
import { dialogStands, frontDialogTakesHistory, useSurface } from './dialog-stack.ts';

let shown: Shown;
// The stack of what stands open is one store for the whole page, so a dialog left over from one
// test would count as standing in the next.
afterEach(() => shown.hide());

const box = (id: string) => document.getElementById(id);
/**
 * Reads the property on the element itself, which is written only when the dialog's measured
 * height grows past what is held.
 */
const heldHeight = () => box('list')?.style.getPropertyValue('--dialog-held-height');

/**
 * Every dialog made here browses, takes undo and can be moved, so one helper serves all these
 * rules. A row is 20 pixels high: 20 rows are 400, and with the actions below them the dialog is
 * higher than that.
 */
function Opened({
  id,
  title,
  open = true,
  rows = 3,
  surface = false,
}: {
  id: string;
  title?: string;
  open?: boolean;
  rows?: number;
  surface?: boolean;
}) {
  useSurface(surface);
  return (
    <Dialog.Root open={open}>
      <Dialog.Portal>
        <DialogPopup id={id} open={open} browser history movable>
          {title && <Dialog.Title>{title}</Dialog.Title>}
          <div style={{ height: rows * 20 }} />
          <DialogActions hint="Hint" />
        </DialogPopup>
      </Dialog.Portal>
    </Dialog.Root>
  );
}

// The second registers after the first and so stands in front. A notice takes the place of the
// hint, which is why one text is enough to tell which dialog has it. Once the second closes, its
// entry goes and the first is in front again.
test('only the dialog in front says what the window has to say', async () => {
  const both = (second: boolean) => (
    <WindowNoticeContext value="Notice">
      <Opened id="first" />
      <Opened id="second" open={second} />
    </WindowNoticeContext>
  );
  shown = show(both(true));
  await expect.poll(() => [box('first')?.textContent, box('second')?.textContent]).toEqual(['Hint', 'Notice']);
  expect([dialogStands(), frontDialogTakesHistory()]).toEqual([true, true]);
  shown.render(both(false));
  await expect.poll(() => box('first')?.textContent).toBe('Notice');
});

test('one Return too many stops nothing that a dialog waits for', async () => {
  const onOpenChange = vi.fn();
  const onStop = vi.fn();
  shown = show(
    <>
      <RunningButton running label="Build" onStop={onStop} />
      <Dialog.Root open onOpenChange={onOpenChange}>
        <Dialog.Portal>
          <DialogPopup id="export">
            <progress ref={keepKeyboardOffAnswers} />
            <Dialog.Close>Cancel</Dialog.Close>
          </DialogPopup>
        </Dialog.Portal>
      </Dialog.Root>
    </>,
  );
  // The click comes from script, so the backdrop can't catch it.
  shown.find('button').click(); // as Return does
  expect(onStop).not.toHaveBeenCalled();
  // The popup itself has the keyboard, not Cancel, so Return finds no button to press while Escape
  // still closes.
  await expect.poll(() => document.activeElement).toBe(box('export'));
  await new Promise((settle) => setTimeout(settle, 50)); // the base library gives the keyboard with the next picture
  await userEvent.keyboard('{Enter}');
  expect(onOpenChange).not.toHaveBeenCalled();
  await userEvent.keyboard('{Escape}');
  expect(onOpenChange).toHaveBeenCalledOnce();
});

test('why it failed stands until something else is typed', async () => {
  shown = show(
    <Dialog.Root open>
      <DialogForm
        title="Name"
        confirm={{ label: 'Save', info: '' }}
        cancelInfo=""
        onConfirm={() => Promise.reject(new Error('taken'))}
        failureWords={(error) => (error as Error).message}
        onClose={() => undefined}
      >
        <input />
      </DialogForm>
    </Dialog.Root>,
  );
  await userEvent.type(shown.find('input'), 'a{Enter}');
  await expect.poll(() => shown.find('form').textContent).toContain('taken');
  // The form listens to input from anything within it, so one more letter clears the failure
  // without another try.
  await userEvent.type(shown.find('input'), 'b');
  expect(shown.find('form').textContent).not.toContain('taken');
});

test('a dialog that browses never gets lower, and a popover over it keeps undo away', async () => {
  shown = show(<Opened id="list" rows={20} />);
  const height = () => box('list')?.offsetHeight;
  await expect.poll(height).toBeGreaterThan(400);
  const before = height();
  await expect.poll(heldHeight).toBe(`${before}px`);
  shown.render(<Opened id="list" rows={1} surface />);
  // Gives the resize observer time to measure the single row. The larger of the held and the
  // measured height wins, so the dialog stays as it was; undo is refused because a surface stands
  // beside the dialog.
  await new Promise((settle) => setTimeout(settle, 50));
  expect([height(), frontDialogTakesHistory()]).toEqual([before, false]);
});

test('a dialog that opens under a notice grows with its list, and then a notice leaves its height alone', async () => {
  const under = (notice: string | null, rows: number) => (
    <WindowNoticeContext value={notice}>
      <Opened id="list" rows={rows} />
    </WindowNoticeContext>
  );
  shown = show(under('Notice', 1));
  const height = () => box('list')?.offsetHeight;
  await expect.poll(height).toBeGreaterThan(0);
  await new Promise((settle) => setTimeout(settle, 50));
  shown.render(under('Notice', 20));
  await expect.poll(height).toBeGreaterThan(400);
  // Without the notice the height reached so far counts as settled. Only from then on does a
  // notice hold it: the 24 rows that come next would need 80 pixels more, and must not get them.
  shown.render(under(null, 20));
  await expect.poll(heldHeight).toBe(`${height()}px`);
  await new Promise((settle) => setTimeout(settle, 50));
  const before = height();
  shown.render(under('Notice', 24));
  await new Promise((settle) => setTimeout(settle, 50));
  expect(height()).toBe(before);
});

test('the keyboard comes back at once to where it was when the dialog opened, and may go on from there', async () => {
  const page = (open: boolean) => (
    <>
      <button type="button">Here</button>
      <input />
      <Opened id="dialog" open={open} />
    </>
  );
  shown = show(page(false));
  const button = shown.find('button');
  button.focus();
  shown.render(page(true));
  await expect.poll(() => box('dialog')?.contains(document.activeElement)).toBe(true);
  await userEvent.keyboard('{Tab}');
  shown.render(page(false));
  // Not polled on purpose: the keyboard has to be back as soon as the closing is rendered, not
  // when the popup is gone.
  expect(document.activeElement).toBe(button);
  const next = shown.find('input');
  next.focus();
  // The base library asks where the keyboard goes when the popup leaves. It must be told to do
  // nothing by then, or it would take the keyboard from the field.
  await expect.poll(() => box('dialog')).toBe(null);
  expect(document.activeElement).toBe(next);
});

test('the answer to the last request counts, and a failure keeps the answer before it', async () => {
  const answers: { resolve(answer: string): void; reject(error: Error): void }[] = [];
  const load = () => new Promise<string>((resolve, reject) => answers.push({ resolve, reject }));
  const failed = () => 'failed';
  const state = vi.fn();
  function Asking() {
    state(useAsyncAnswer(load, { failed }));
    return null;
  }
  shown = show(<Asking />);
  const last = () => state.mock.lastCall?.[0];
  await expect.poll(() => answers.length).toBe(1);
  window.dispatchEvent(new Event('focus'));
  // The later request is answered first, so the older answer arrives last and has to be dropped.
  answers[1]!.resolve('new');
  answers[0]!.resolve('old');
  await expect.poll(last).toMatchObject({ answer: 'new', failure: null });
  window.dispatchEvent(new Event('focus'));
  answers[2]!.reject(new Error('no'));
  await expect.poll(last).toMatchObject({ answer: 'new', failure: 'failed' });
});

test('an answer to which more is coming is asked for again until it is whole', async () => {
  const parts = ['a', 'ab', 'abc'];
  // The call being made is already counted here, so the first one gets index 0, `a`, and the third
  // gets `abc`, which ends the asking.
  const load = vi.fn(async () => parts[load.mock.calls.length - 1]!);
  const isWhole = (answer: string) => answer === 'abc';
  const Asking = () => <p id="answer">{useAsyncAnswer(load, { front: false, isWhole }).answer}</p>;
  shown = show(<Asking />);
  await expect.poll(() => box('answer')?.innerText).toBe('abc');
  expect(load).toHaveBeenCalledTimes(3);
});

test('a choice in a dialog leaves the keyboard there', async () => {
  const remove = installPageHost({ ...noHost, popupContextMenu: () => Promise.resolve('a') });
  const giveBack = vi.fn(() => true);
  const onChoose = vi.fn();
  const dialog = (open: boolean) => (
    <ReturnFocusContext value={giveBack}>
      <Dialog.Root open={open}>
        <Dialog.Portal>
          <DialogPopup id="choice" open={open}>
            <MenuButton label="Menu" items={[{ id: 'a', label: 'A' }]} onChoose={onChoose} />
          </DialogPopup>
        </Dialog.Portal>
      </Dialog.Root>
    </ReturnFocusContext>
  );
  shown = show(dialog(true));
  await expect.poll(() => box('choice')).not.toBeNull();
  await userEvent.click(box('choice')!.querySelector('button')!);
  await expect.poll(() => onChoose.mock.calls).toEqual([['a']]);
  await new Promise((settle) => setTimeout(settle));
  // The popup puts its own answer to giving back the keyboard around its content, so the one from
  // the page is never reached.
  expect(giveBack).not.toHaveBeenCalled();
  remove();
});

test('a dialog goes where its title is dragged, and stays in the window', async () => {
  shown = show(<Opened id="formula" title="Formula" />);
  await expect.poll(() => box('formula')).not.toBeNull();
  const dialog = box('formula')!;
  const title = dialog.querySelector('h2')!;
  // The browser throws when asked to capture a pointer that isn't really down.
  title.setPointerCapture = () => undefined; // these presses are made up
  const { left, top } = dialog.getBoundingClientRect();
  const send = (type: string, clientX: number, clientY: number) =>
    title.dispatchEvent(new PointerEvent(type, { bubbles: true, pointerId: 1, clientX, clientY }));
  send('pointerdown', 300, 100);
  send('pointermove', 290, 95);
  // The press at 300, 100 is the start, so a move to 290, 95 shifts the dialog by -10 and -5.
  expect(dialog.getBoundingClientRect()).toMatchObject({ left: left - 10, top: top - 5 });
  send('pointermove', -5000, -5000);
  send('pointerup', -5000, -5000);
  // The pointer is up, so this move is ignored; still dragging, it would bring the dialog back
  // from the corner to its own place.
  send('pointermove', 300, 100);
  expect(dialog.getBoundingClientRect()).toMatchObject({ left: 0, top: 0 });
});
