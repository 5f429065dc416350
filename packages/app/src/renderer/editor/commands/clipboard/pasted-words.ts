/** Words of other applications as a text of their own, with the lists, links and marks that a text can have. */
import { AuthorError } from '@velmora/core/messages/author-message';
import type { AuthorMessage } from '@velmora/core/messages/message-record';
import { SlideTextEditor } from '../../../rich-text-editor/slide-text-editor.ts';

/**
 * Markdown; empty when there are no words. Without `html` the words come as they would be typed. Refuses more of them than
 * a text can have.
 */
export function pastedWords({ html, text = '' }: { readonly html?: string; readonly text?: string }): string {
  let refusal: AuthorMessage | undefined;
  const editor = new SlideTextEditor({
    schema: 'rich-text',
    objectId: '',
    objectLabel: '',
    onBlur: () => undefined,
    onEscape: () => undefined,
    onRefusal: (message) => void (refusal = message),
  });
  try {
    editor.mount(document.createElement('div')); // beside the page: only an editor with an element reads a clipboard
    const { view } = editor.editor;
    if (html !== undefined) view.dom.dispatchEvent(pasteOf({ 'text/html': html, 'text/plain': text }));
    // A page may copy nothing that a text could take, and still tell its words.
    if (editor.markdown().trim() === '') view.pasteText(text);
    const words = withoutBlankEnds(editor.markdown());
    if (words === '' && refusal) throw new AuthorError(refusal);
    return words;
  } finally {
    editor.destroy();
  }
}

/** As if somebody pasted into the editor: it also looks for what only the plain text tells. */
function pasteOf(contents: Readonly<Record<string, string>>): ClipboardEvent {
  const clipboardData = new DataTransfer();
  for (const [type, words] of Object.entries(contents)) clipboardData.setData(type, words);
  return new ClipboardEvent('paste', { clipboardData, cancelable: true });
}

/** Pages often end with lines without words. A text of its own would only be higher for them. */
function withoutBlankEnds(markdown: string): string {
  const lines = markdown.trim().split('\n');
  const hasWords = (line: string): boolean => line !== '' && line !== '<br>';
  return lines.slice(lines.findIndex(hasWords), lines.findLastIndex(hasWords) + 1).join('\n');
}
