import { userEvent } from 'vitest/browser';
import { afterEach, expect, test } from 'vitest';
import type { TextEditorOptions } from './editor-options.ts';
import { SlideTextEditor } from './slide-text-editor.ts';

const host = document.createElement('div');
const root = host.attachShadow({ mode: 'open' });
let open: SlideTextEditor | undefined;
afterEach(() => {
  open?.destroy();
  root.replaceChildren();
  host.remove();
});

function opened(markdown: string, options: Partial<TextEditorOptions> = {}): SlideTextEditor {
  const words = document.createElement('div');
  words.style.whiteSpace = 'pre-wrap';
  root.append(words);
  document.body.append(host);
  open = new SlideTextEditor({
    schema: 'rich-text',
    markdown,
    objectId: 'title',
    objectLabel: 'Title',
    onBlur: () => undefined,
    onEscape: () => undefined,
    ...options,
  });
  open.mount(words);
  return open;
}

test('words are typed into a slide’s shadow root, with the marks around the caret', async () => {
  const editor = opened('A **bold** word');
  editor.focus({ kind: 'end' });
  await userEvent.keyboard('s{Enter}next');
  expect(editor.markdown()).toBe('A **bold** words\n\nnext');
});
