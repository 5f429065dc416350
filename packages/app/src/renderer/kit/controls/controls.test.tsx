/*
 * Runs the controls in a real browser: a test mounts one with `show`, works it mostly through
 * `userEvent`, and then compares recorded calls, focus or DOM state with what is expected. The
 * mocks don't feed anything back into the props, so a controlled value stays as it was passed
 * until `render` is called again. Tests that install a page host, follow chosen menus or listen on
 * the document undo that themselves at their end, because the shared clean-up only hides what was
 * mounted.
 */
import type { FormEvent } from 'react';
import { afterEach, expect, test, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import { SelectField } from '../fields/select-field.tsx';
import { isTaken } from '../focus/taken-keys.ts';
import { followChosenMenus } from '../focus/chosen-menus.ts';
import { ReturnFocusContext } from '../focus/return-focus.ts';
import { installPageHost, noHost } from '../page/page-host.ts';
import '../page/page-setup.ts'; // brings the look
import { show, type Shown } from '../testing/show.ts';
import { MenuButton } from './menu-button.tsx';
import { messageRuns } from './message-text.tsx';
import { CheckboxRow, SwitchRow } from './rows.tsx';
import { SearchField } from './search-field.tsx';
import { InspectorSection } from './section.tsx';
import { SegmentedControl } from './segmented-control.tsx';

let shown: Shown;
// `shown` keeps its value between tests. After a test that mounts nothing, the control of an
// earlier one is hidden a second time, so `hide` has to bear repeated calls.
afterEach(() => shown?.hide());

test('one of several is reached by one Tab and chosen by arrow keys', async () => {
  const onSelect = vi.fn();
  const options = [
    { value: 'a', label: 'A' },
    { value: 'b', label: 'B', active: true, disabled: true },
    { value: 'c', label: 'C' },
  ];
  shown = show(<SegmentedControl radio label="One" options={options} onSelect={onSelect} />);
  const buttons = [...shown.element.querySelectorAll('button')];
  // B is the active choice but disabled, so it can't hold the only tab stop; that falls to A, the
  // first one that can be used.
  expect(buttons.map(({ tabIndex }) => tabIndex)).toEqual([0, -1, -1]);
  buttons[0]!.focus();
  await userEvent.keyboard('{ArrowLeft}');
  // Left from the first choice wraps round to the last: index 0 goes to index 2, and both the
  // selection and the focus move there.
  expect(onSelect.mock.calls).toEqual([['c']]);
  expect(document.activeElement).toBe(buttons[2]);
});

test('a search leaves the keys of an input method alone', () => {
  const onKeyDown = vi.fn();
  shown = show(<SearchField form="field" label="Search" value="" onChange={vi.fn()} onKeyDown={onKeyDown} />);
  // The same Enter is sent twice, first as part of a composition and then as a plain key. Only the
  // plain one may reach the handler, hence one call.
  for (const isComposing of [true, false]) {
    shown.find('input').dispatchEvent(new KeyboardEvent('keydown', { key: 'Enter', isComposing, bubbles: true }));
  }
  expect(onKeyDown).toHaveBeenCalledTimes(1);
});

test('a press beside a box or a switch and its name changes nothing', async () => {
  const onChange = vi.fn();
  const props = { label: 'On', checked: false, onChange };
  shown = show(
    <div style={{ width: 400 }}>
      <CheckboxRow {...props} />
      <SwitchRow {...props} />
    </div>,
  );
  for (const input of shown.element.querySelectorAll('input')) {
    const { top, height } = input.getBoundingClientRect();
    // The height comes from the viewport and the click position counts from the corner of the
    // body, so the two agree only while the body starts at the top of the viewport.
    const press = (x: number) => userEvent.click(document.body, { position: { x, y: top + height / 2 } });
    // The rows are 400 wide: 390 is close to their right end and 180 nearer the middle, both
    // beside the box, the switch and their names.
    await press(390);
    await press(180);
    expect(onChange).not.toHaveBeenCalled();
    // A press on the name is the counterpart: `checked` is false, so the handler hears `true`, and
    // exactly once.
    await userEvent.click(input.labels![0]!);
    expect(onChange).toHaveBeenCalledExactlyOnceWith(true);
    // Both rows share one mock. Without clearing it, the check for no calls would fail for the
    // second row.
    onChange.mockClear();
  }
});

test('a section opens and closes but for its switch, and stays when it may not', async () => {
  const onChange = vi.fn();
  const toggle = { info: 'A shadow.', checked: true, onChange };
  // `onPrepare` reads this variable at the time of the press, so assigning to it later changes the
  // answer without another render.
  let mayChange = false;
  shown = show(
    <InspectorSection title="Shadow" toggle={toggle} onPrepare={() => mayChange}>
      rows
    </InspectorSection>,
  );
  const section = shown.find<HTMLDetailsElement>('details');
  const press = async (selector: string) => {
    await userEvent.click(shown.find(selector));
    return section.open;
  };
  // The elements are awaited in order. The press on the switch leaves the section open, and the
  // press on the title is refused because `mayChange` is still false.
  expect([await press('input'), await press('summary > span')]).toEqual([true, true]);
  expect(onChange).toHaveBeenCalledExactlyOnceWith(false);
  mayChange = true;
  // Now that changes are allowed, the first press closes the section and the second opens it
  // again.
  expect([await press('summary > span'), await press('summary > span')]).toEqual([false, true]);
});

test('the name of a section that is switched off switches it on', async () => {
  const onChange = vi.fn();
  shown = show(
    <InspectorSection title="Shadow" toggle={{ info: 'A shadow.', checked: false, onChange }}>
      rows
    </InspectorSection>,
  );
  await userEvent.click(shown.find('summary > span'));
  // The press on the title asks for `true` and doesn't fold the section, which is still open
  // afterwards.
  expect([onChange.mock.calls, shown.find<HTMLDetailsElement>('details').open]).toEqual([[[true]], true]);
});

test('a menu is the shell’s, with names as they are, and nothing to choose means nothing to press', async () => {
  const popupContextMenu = vi.fn(async () => 'b');
  const remove = installPageHost({ ...noHost, popupContextMenu });
  const onChoose = vi.fn();
  // The follower writes into the same mock as the choice, so that one list of calls shows their
  // order: the choice is delivered first, the announcement comes after it.
  const unfollow = followChosenMenus(vi.fn(), () => onChoose('told afterwards'));
  const items = [
    { id: 'b', label: 'Salt & pepper', checked: true, accelerator: 'CmdOrCtrl+B' },
    { type: 'separator' as const },
  ];
  shown = show(<MenuButton label="Menu" items={items} onChoose={onChoose} />);
  await userEvent.click(shown.find('button'));
  await expect.poll(() => onChoose.mock.calls).toEqual([['b'], ['told afterwards']]);
  unfollow();
  // The ampersand goes to the shell unescaped, `enabled` is filled in as true, and an item that
  // has `checked` becomes a checkbox. `fromKeys` is false because the menu was opened with the
  // mouse.
  expect(popupContextMenu).toHaveBeenCalledWith(
    [
      {
        id: 'b',
        label: 'Salt & pepper',
        enabled: true,
        type: 'checkbox',
        checked: true,
        accelerator: 'CmdOrCtrl+B',
      },
      { type: 'separator' },
    ],
    expect.objectContaining({ fromKeys: false }),
  );
  // A separator can't be chosen, so a menu of nothing else leaves its button disabled.
  shown.render(<MenuButton label="Menu" items={[{ type: 'separator' }]} onChoose={onChoose} />);
  expect(shown.find<HTMLButtonElement>('button').disabled).toBe(true);
  remove();
});

test('a menu that closes leaves the keyboard where the author took it meanwhile', async () => {
  let close: (chosen: null) => void = () => undefined;
  // Each call for a menu stores its own resolver in `close`, so the test decides when that menu is
  // answered.
  const popupContextMenu = vi.fn(() => new Promise<null>((settle) => (close = settle)));
  const remove = installPageHost({ ...noHost, popupContextMenu });
  const giveBack = vi.fn(() => true);
  const told = vi.fn();
  const unfollow = followChosenMenus(vi.fn(), told);
  shown = show(
    <ReturnFocusContext value={giveBack}>
      <MenuButton label="Menu" items={[{ id: 'a', label: 'A' }]} onChoose={vi.fn()} />
      <input />
    </ReturnFocusContext>,
  );
  await userEvent.click(shown.find('button'));
  await userEvent.click(shown.find('input'));
  close(null);
  // The button decides about the focus only after the menu has been answered, so the test waits
  // for the announcement before it types.
  await expect.poll(() => told.mock.calls.length).toBe(1);
  await userEvent.keyboard('14');
  // The input had taken the focus while the menu was open. It is neither the element focused
  // before nor the body, so nothing is given back and the typed digits land in the input.
  expect([giveBack.mock.calls.length, shown.find<HTMLInputElement>('input').value]).toEqual([0, '14']);

  await userEvent.click(shown.find('button'));
  // Waiting for the second call matters: until then `close` still belongs to the first promise,
  // and settling that again would do nothing.
  await expect.poll(() => popupContextMenu.mock.calls.length).toBe(2);
  close(null);
  await expect.poll(() => giveBack.mock.calls.length).toBe(1);
  unfollow();
  remove();
});

test('values in a sentence stay in one piece', () => {
  // The marked name keeps its blank and loses its marks. The full stop after `photos` belongs to
  // the code because pieces are split only at blanks, while the one after `again` makes no code
  // since nothing follows it.
  expect(messageRuns('Couldn’t read \u2068my photo.png\u2069 in media/photos. Try again.')).toEqual([
    { text: 'Couldn’t read ', kind: 'words' },
    { text: 'my photo.png', kind: 'value' },
    { text: ' in ', kind: 'words' },
    { text: 'media/photos.', kind: 'code' },
    { text: ' Try again.', kind: 'words' },
  ]);
});

test('Escape closes an open list, and nobody else hears of it', async () => {
  // Records what `isTaken` says of each keydown that gets as far as the document, at the moment it
  // arrives there.
  const heard = vi.fn(isTaken);
  document.addEventListener('keydown', heard);
  shown = show(
    <>
      <style>{'select, ::picker(select) { appearance: base-select }'}</style>
      <SelectField aria-label="Letter" value="a" onChange={() => undefined}>
        <option value="a">A</option>
      </SelectField>
    </>,
  );
  const select = shown.find<HTMLSelectElement>('select');
  await userEvent.click(select);
  await expect.poll(() => select.matches(':open')).toBe(true);
  await userEvent.keyboard('{Escape}');
  // The second Escape must wait for the list to be closed, or it would be meant for the list as
  // well.
  await expect.poll(() => select.matches(':open')).toBe(false);
  await userEvent.keyboard('{Escape}');
  document.removeEventListener('keydown', heard);
  expect(heard.mock.results.map(({ value }) => value)).toEqual([false]); // only the second one
});

test('letters that lead over several choices choose the last one', async () => {
  const choose = vi.fn();
  shown = show(
    <SelectField aria-label="Language" value="English" onChange={choose}>
      {['English', 'Icelandic', 'Italian'].map((name) => (
        <option key={name}>{name}</option>
      ))}
    </SelectField>,
  );
  shown.find('select').focus();
  await userEvent.keyboard('it');
  // The letter `i` alone would fit Icelandic first, and `it` leads on to Italian. Nothing is
  // reported while typing, so the choice passed on the way is never heard of; leaving the field
  // reports the last one.
  expect(choose).not.toHaveBeenCalled();
  await userEvent.keyboard('{Tab}');
  expect(choose.mock.calls).toEqual([['Italian']]);
});

test('a number that is typed chooses what it stands before, also when its digits are alike', async () => {
  const choose = vi.fn();
  const numbers = Array.from({ length: 22 }, (_, index) => `${index + 1}. Question`);
  shown = show(
    <SelectField aria-label="Slide" value="1. Question" onChange={choose}>
      {numbers.map((name) => (
        <option key={name}>{name}</option>
      ))}
    </SelectField>,
  );
  const select = shown.find('select');
  // The same digit twice could also be taken for two steps through the choices that start with it.
  // Here `22` has to mean `22. Question`, not a later choice that starts with 2.
  for (const number of ['22', '11', '3']) {
    select.focus();
    await userEvent.keyboard(number);
    // Leaving the field ends each number, and one call is expected per number, not one per digit.
    select.blur();
  }
  expect(choose.mock.calls).toEqual([['22. Question'], ['11. Question'], ['3. Question']]);
});

test('Enter on a closed menu is for its form', async () => {
  // Without this the browser would submit the form for real and navigate away from the test page.
  const submit = vi.fn((event: FormEvent) => event.preventDefault());
  shown = show(
    <form onSubmit={submit}>
      <SelectField aria-label="Slide" value="1" onChange={() => {}}>
        <option>1</option>
      </SelectField>
    </form>,
  );
  shown.find('select').focus();
  await userEvent.keyboard('{Enter}');
  expect(submit).toHaveBeenCalledOnce();
});
