/**
 * Edits a line that nobody sees, in steps: the browser then has compiled what the first letter on a slide needs. Runs as
 * work of its own between other work; whoever runs it may stop after any step.
 */
import { newSharedDocument } from '../../shared/document/crdt.ts';
import { SlideTextEditor } from './slide-text-editor.ts';

const SAMPLE = 'Words';

export function* warmUpTextEditor(): Generator<void, void> {
  const document = newSharedDocument();
  const text = document.getText('warm-up');
  text.applyDelta([{ insert: '\n', attributes: { block: 'paragraph' } }, { insert: SAMPLE }]);
  const editor = new SlideTextEditor({
    schema: 'rich-text',
    text,
    objectId: '',
    objectLabel: '',
    onBlur: () => undefined,
    onEscape: () => undefined,
  });
  try {
    editor.mount(globalThis.document.createElement('div'));
    yield;
    const { view } = editor.editor;
    const end = view.state.doc.content.size - 1;
    view.dispatch(view.state.tr.insertText('x', end));
    yield;
    view.dispatch(view.state.tr.delete(end, end + 1));
    yield;
  } finally {
    editor.destroy();
    document.destroy();
  }
}
