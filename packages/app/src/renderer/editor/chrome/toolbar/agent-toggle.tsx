/** Shows the agent in the sidebar, and whether it works. */
import { text } from '@velmora/core/interface/text/current-text';
import { Sparkles } from 'lucide';
import { Icon } from '../../../kit/controls/icon.tsx';
import { encodeInfoRows } from '../../../kit/help/info-rows.ts';
import { dispatchCommand } from '../../commands/dispatch.ts';
import { useMenuState } from '../../commands/menu-state/menu-state.ts';
import { useAgent } from '../../state/agent-chat.ts';
import { useEditorSettings } from '../../state/editor-settings.ts';
import { useEditorUi } from '../../state/editor-ui-store.ts';
import { useView } from '../../state/view-store.ts';

/**
 * Reads its state from four stores and keeps none itself. A click only dispatches the command, and
 * the pressed look follows once the view has changed.
 */
export function AgentToggle() {
  const isOffered = useEditorSettings(({ showAiTools }) => showAiTools);
  // Both are needed: the view can still name the agent while the sidebar itself is hidden.
  const isInSidebar = useView((view) => view.slidesVisible && view.sidebarView === 'agent');
  // In the light table the button isn't shown as pressed, even if the view still has the agent in
  // the sidebar.
  const isShown = useEditorUi(({ lightTable }) => !lightTable) && isInSidebar;
  const isBusy = useAgent(({ chat }) => chat?.running === true);
  // Being held only adds the reason to the help. The button isn't disabled by it, and a click
  // still dispatches the command.
  const isHeld = useMenuState((state) => state.frozen);
  // Stands after the hooks, since React needs the same hooks in the same order on every render.
  if (!isOffered) return null;
  const { title, info, rows } = text.agent.view.toolbar;
  return (
    <div className="is-agent">
      <button
        type="button"
        className={`scene-tool${isBusy ? ' is-busy' : ''}`}
        aria-label={title}
        aria-pressed={isShown || undefined}
        aria-busy={isBusy || undefined}
        data-info-title={title}
        data-info={info}
        data-info-keys={encodeInfoRows(rows)}
        data-info-reason={isHeld ? text.heldBySurface : undefined}
        onMouseDown={(event) => event.preventDefault()}
        onClick={() => void dispatchCommand('agent-view')}
      >
        <Icon of={Sparkles} />
        <span className="scene-tool-label">{title}</span>
      </button>
    </div>
  );
}
