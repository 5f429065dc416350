/** Says above the slide which page of the theme is edited, and leads back to the slides. */
import { text } from '@velmora/core/interface/text/current-text';
import { ChevronRight } from 'lucide';
import { Icon } from '../../../kit/controls/icon.tsx';
import { dispatchCommand } from '../../commands/dispatch.ts';
import { canvasSlot } from '../../state/canvas-slots.ts';
import { useRuntime } from '../../state/editor-page.ts';
import { shownLayoutOf, useThemeShown } from '../../state/theme-editing.ts';

/**
 * Names the master or layout being edited in a bar above the canvas, with a button that leaves
 * theme editing. The layout key decides both the kind and the name that are shown, with null
 * standing for the master. All of it is read from the runtime, and the button only dispatches the
 * command.
 */
export function ThemeHeader() {
  const isShown = useThemeShown();
  const layout = useRuntime(shownLayoutOf);
  // A layout is found by its key, the master by its own document. With no snapshot or no match the
  // name is undefined, and React leaves the bold part empty.
  const name = useRuntime(({ snapshot }) =>
    layout === null ? snapshot?.master?.document.name : snapshot?.layouts.find(({ key }) => key === layout)?.name,
  );
  if (!isShown) return null;
  const words = text.app.theme;
  return (
    <header className="scene-canvas-header is-theme" onContextMenu={(event) => event.stopPropagation()}>
      <span className="scene-theme-breadcrumb">
        <span className="muted">{layout === null ? words.master : words.layout}</span>
        <Icon of={ChevronRight} />
        <b className="author-words">{name}</b>
      </span>
      <button
        type="button"
        className="button primary scene-theme-done"
        data-info-title={words.done.title}
        data-info={words.done.info}
        onClick={() => {
          // The keys are handed over before the command runs, since that takes this bar away.
          canvasSlot('viewport')?.takeKeys(); // this button goes
          void dispatchCommand('edit-theme');
        }}
      >
        {words.done.title}
      </button>
    </header>
  );
}
