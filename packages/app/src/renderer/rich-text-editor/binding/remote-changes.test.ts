/*
 * Lets a change from elsewhere arrive after the browser has moved the caret but before the editor
 * has heard of it, then types to see which place counts. The editor is mounted and focused first,
 * since both the caret and the typing go through the page.
 */
import { expect, test } from 'vitest';
import { elementRegistry } from '../../../shared/document/element-registry.ts';
import { MadeHost } from '../../session/made-host.ts';
import { createWindowSession } from '../../session/window-session.ts';
import { SlideTextEditor } from '../slide-text-editor.ts';

const place = { slideId: 'one', objectId: 'title' };

test('a caret that its author has just moved stays there when others change the words', async () => {
  const host = new MadeHost({ one: { words: { title: 'one two' } } });
  const { runtime, dispose } = createWindowSession(host.port);
  await runtime.open('/deck');
  const { mirror } = runtime;
  const element = document.createElement('div');
  element.style.whiteSpace = 'pre-wrap';
  document.body.append(element);
  const editor = new SlideTextEditor({
    schema: 'rich-text',
    text: mirror.textFor(place),
    mirror,
    boundAt: place,
    objectId: 'title',
    objectLabel: 'Title',
    onBlur: () => undefined,
    onEscape: () => undefined,
  });
  editor.mount(element);
  editor.editor.view.focus();
  // Place 1 is before the first letter, so 5 to 8 selects "two".
  editor.editor.commands.setTextSelection({ from: 5, to: 8 });
  const arrives = new Promise<void>((resolve) => {
    const stop = host.documents.on(() => queueMicrotask(() => resolve(stop())));
  });
  // The browser moves the caret at once, and tells of it later.
  getSelection()!.collapseToEnd();
  host.change(({ doc }) => {
    const registry = elementRegistry(doc, 'one');
    registry.words(registry.text.get('title')!).insert(1, 'so ');
  });
  await arrives;
  // With the old selection put back, by now 8 to 11, the mark would replace "two" and leave "so
  // one !".
  document.execCommand('insertText', false, '!');
  await expect.poll(() => editor.markdown()).toBe('so one two!');
  editor.destroy();
  element.remove();
  dispose();
});
