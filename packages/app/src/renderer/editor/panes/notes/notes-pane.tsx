/** What the presenter wants to say, below the slide. */
import { text } from '@velmora/core/interface/text/current-text';
import { useRuntime } from '../../state/editor-page.ts';
import { activeSlideOf } from '../../state/shown-objects.ts';

export function NotesPane() {
  const notes = useRuntime((state) => activeSlideOf(state)?.notes ?? '');
  return (
    <section className="scene-notes" aria-label={text.notes.title} data-info={text.notes.info}>
      <h2>{text.notes.title}</h2>
      <p className="author-words">{notes}</p>
    </section>
  );
}
