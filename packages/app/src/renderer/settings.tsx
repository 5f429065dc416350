/*
 * Draws the settings window into the page and turns it to the pane that is asked for. One bridge
 * to the host serves as the window's host and as its services. Everything is drawn through `show`:
 * first by the page's setup, with the pane from the address, and later by commands from the host.
 */
import { createRoot } from 'react-dom/client';
import { PageConnection } from '../bridge/page-bridge.ts';
import { agentSkillContract } from '../shared/contracts/agent-skill.ts';
import { aiModelsContract } from '../shared/contracts/ai-models.ts';
import { imageEditorContract } from '../shared/contracts/image-editor.ts';
import { launcherContract } from '../shared/contracts/launcher.ts';
import { makerAccountContract } from '../shared/contracts/maker-account.ts';
import { pageHostContract } from '../shared/contracts/page-host.ts';
import { setUpPage } from './kit/page/page-setup.ts';
import { WindowBoundary } from './kit/page/window-boundary.tsx';
import { SettingsWindow } from './windows/settings/settings-window.tsx';

const host = new PageConnection().bridge({
  ...pageHostContract,
  ...imageEditorContract,
  ...launcherContract,
  ...agentSkillContract,
  ...aiModelsContract,
  ...makerAccountContract,
});
const root = createRoot(document.getElementById('root')!);
/**
 * Rendering into the same root again updates the standing window instead of building a new one.
 */
const show = (pane: string | null) =>
  root.render(
    <WindowBoundary>
      <SettingsWindow
        host={host}
        services={{ ai: host, skill: host, ...(host.offersMakerAccount() && { maker: host }) }}
        pane={pane}
      />
    </WindowBoundary>,
  );

// A window that is open already is told which pane to show.
host.onCommand((request) => {
  // Commands without a pane are left alone.
  if ('pane' in request && request.pane !== undefined) show(request.pane);
});
void setUpPage(host, () => show(new URLSearchParams(location.search).get('pane')));
