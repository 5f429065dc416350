/** Why the agent can't be asked, and where that can be mended. */
import { text } from '@velmora/core/interface/text/current-text';
import { editorBridge } from '../../state/editor-page.ts';

export function AgentNotice({ message }: { readonly message: string }) {
  const { settings } = text.agent.view;
  return (
    <div className="agent-notice" role="status">
      <p>{message}</p>
      <button
        type="button"
        className="button"
        data-info-title={settings.label}
        data-info={settings.info}
        onClick={() => void editorBridge().openSettings('ai')}
      >
        {settings.label}
      </button>
    </div>
  );
}
