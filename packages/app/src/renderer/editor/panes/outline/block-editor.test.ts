/*
 * Drives an OutlineEditor through a real textarea against a small host that holds one text object.
 * Typing goes through beforeInput and input, the editor's writes come back through submitEdit, and
 * the host answers them in turn, applied or refused. The tests then compare what was written, what
 * the row was told to show and what stands in the field.
 */
import type { OperationOf } from '@velmora/core/edits/operations';
import { afterEach, expect, test, vi } from 'vitest';
import type { CommandResult } from '../../../../shared/contracts/runtime-edits.ts';
import { editorSessions } from '../../../kit/editor-sessions.ts';
import { type EditorPage, installEditorPageServices } from '../../state/editor-page.ts';
import { type BlockView, OutlineEditor } from './block-editor.ts';

const place = { slideId: 'one', objectId: 'note' };
const end = { kind: 'edge', edge: 'end' } as const;
const closes: (() => void)[] = [];
// Undone in reverse, so the editor closes while its field and the page services are still there.
// splice(0) also empties the list for the next test.
afterEach(() =>
  closes
    .splice(0)
    .reverse()
    .forEach((close) => close()),
);

/** An open block over words that a host keeps, which answers as it is told. */
function openBlock(words: string) {
  let object = { id: 'note', type: 'text', text: words };
  // Built anew at each call, so that the editor sees the object as it is now. Without a sessionId
  // the editor would write nothing.
  const snapshot = () => ({
    sessionId: 'session',
    document: { presentation: { slides: [{ id: 'one', objects: [object] }] } },
  });
  const host = { refuses: false, written: [] as string[], views: [] as BlockView[] };
  let turn = Promise.resolve<unknown>(null);
  type Produce = (shown: unknown) => Promise<OperationOf<'setText'> | null>;
  // Each edit waits for the one before, which the editor relies on: its producer awaits the answer
  // to its previous write.
  const submitEdit = (produce: Produce) => (turn = turn.then(() => edited(produce)));
  const edited = async (produce: Produce) => {
    const operation = await produce(snapshot());
    if (!operation) return null;
    if (host.refuses) return { status: 'refused' } as CommandResult;
    host.written.push(operation.value);
    // The object keeps the spelling where the operation has one, while host.written records the
    // plain value.
    object = { ...object, text: operation.spelling ?? operation.value };
    return { status: 'applied' } as CommandResult;
  };
  const session = { submitEdit, runtime: { getState: () => ({ snapshot: snapshot() }) } };
  const field = document.createElement('textarea');
  document.body.append(field);
  const editor = new OutlineEditor({
    ...place,
    field: { current: field },
    choose: () => undefined,
    goTo: () => undefined,
    show: (view) => {
      host.views.push(view);
      if (view.editing) field.value = view.editing.value;
    },
  });
  closes.push(
    installEditorPageServices({ session } as unknown as EditorPage),
    () => field.remove(),
    () => editor.close(),
  );
  editor.open(end);
  /** @param from what is written over; nothing is the end */
  const type = (from: string, to: string): void => {
    const at = from ? field.value.indexOf(from) : field.value.length;
    field.setSelectionRange(at, at + from.length);
    // Has to come before the field changes, because the editor notes the selection and the text
    // from before the edit here.
    editor.beforeInput(field, 'insertText');
    field.setRangeText(to, at, at + from.length, 'end');
    // The event carries no data, so the editor doesn't go on to complete numbers or code fences.
    editor.input(field, new InputEvent('input', { inputType: 'insertText' }));
  };
  const changed = (next: string): void => {
    object = { ...object, text: next };
    editor.takeIn();
  };
  return { host, editor, field, type, changed };
}

test('what others change meanwhile and what is typed both stand, also in the field', async () => {
  const { host, field, type, changed } = openBlock('a\nb\nc\nd\ne');
  type('b', 'B');
  // The typed B still waits for its pause, so takeIn leaves the field alone. The write merges both
  // changes, and the E enters the field once that is answered.
  changed('a\nb\nc\nd\nE');
  expect(field.value).toBe('a\nB\nc\nd\ne');
  await vi.waitFor(() => expect(host.written).toEqual(['a\nB\nc\nd\nE']));
  await vi.waitFor(() => expect(field.value).toBe('a\nB\nc\nd\nE'));
  expect(field.selectionStart).toBe(3);
});

test('words are written also while their author types on without a pause', async () => {
  vi.useFakeTimers();
  // Registered before the block opens and therefore undone last: the editor still closes under
  // fake timers.
  closes.push(() => vi.useRealTimers());
  const { host, type } = openBlock('a');
  // Letters come at 0, 200, 400 ms and so on, so the pause of 300 ms never passes. The limit of
  // 2000 ms, counted from the first, strikes after the tenth letter: with the original one that
  // makes 11. The last two are still waiting at 2400 ms.
  for (let letter = 0; letter < 12; letter += 1) {
    type('', 'a');
    await vi.advanceTimersByTimeAsync(200);
  }
  expect(host.written).toEqual(['a'.repeat(11)]);
});

test('refused words stay to be seen, and go with those that are typed next', async () => {
  const { host, editor, type } = openBlock('one');
  host.refuses = true;
  type('one', 'one two');
  expect(editorSessions.session?.dirty).toBe(true);
  editor.close();
  expect(editorSessions.session).toBeNull();
  // A refusal falls back to the last applied text, "one", so "one two" still differs from it and
  // stays. Opening again starts from there, not from the presentation.
  await vi.waitFor(() => expect(host.views.at(-1)).toEqual({ editing: null, typed: 'one two' }));

  host.refuses = false;
  editor.open(end);
  type('two', 'two three');
  editor.close();
  await vi.waitFor(() => expect(host.written.at(-1)).toBe('one two three'));
  await vi.waitFor(() => expect(host.views.at(-1)).toEqual({ editing: null, typed: null }));
});

test('a paragraph that comes back has the id that animations know it by', async () => {
  const { host, type } = openBlock('a <!-- id: aaaaaa -->\n\nb <!-- id: bbbbbb -->\n\nc');
  type('b\n\n', '');
  // Flush writes at once and leaves the block open, so both writes share one id keeper, which can
  // give the returning b its old id.
  editorSessions.session!.flush();
  await vi.waitFor(() => expect(host.written).toEqual(['a\n\nc']));
  type('c', 'c\n\nb');
  editorSessions.session!.flush();
  await vi.waitFor(() => expect(host.written.at(-1)).toBe('a\n\nc\n\nb <!-- id: bbbbbb -->'));
});
