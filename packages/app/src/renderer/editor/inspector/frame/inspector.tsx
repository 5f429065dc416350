/** What is selected, and everything about it that can be changed. */
import { objectDisplayName } from '@velmora/core/interface/naming/object-names';
import { text } from '@velmora/core/interface/text/current-text';
import { useRuntime } from '../../state/editor-page.ts';
import { activeSlideOf, selectedObjectsOf } from '../../state/shown-objects.ts';

export function Inspector() {
  const title = useRuntime((state) => {
    const slide = activeSlideOf(state);
    const [first, ...others] = selectedObjectsOf(slide, state.snapshot?.document.selection.objectIds ?? []);
    if (first)
      return others.length === 0 ? objectDisplayName(first) : text.inspector.heading.objects(others.length + 1);
    return slide ? text.inspector.heading.slide : text.app.inspectorTarget.noSlide;
  });
  return (
    <div className="scene-inspector">
      <header className="scene-inspector-head">
        <h2 className="author-words">{title}</h2>
      </header>
    </div>
  );
}
