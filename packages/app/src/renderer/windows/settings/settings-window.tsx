/** The settings of the application: panes on the left, with help below them, and the rows of one pane. */
import type { AiHost } from './ai-host.ts';
import type { MakerAccountHost } from './maker-account-host.ts';
import './settings.css';
import { FilePlus2, Settings2, Sparkles, Terminal, UserRound } from 'lucide';
import { useEffect, useRef, useState } from 'react';
import { useStore } from 'zustand';
import { text } from '@velmora/core/interface/text/current-text';
import type { IconNode } from '../../kit/controls/icon.tsx';
import { panelOf, tabOf, Tabs } from '../../kit/controls/tabs.tsx';
import { onWindowFocus } from '../../kit/dialogs/async-answer.ts';
import { describeAtFirst } from '../../kit/help/described.ts';
import { InfoViewFooter } from '../../kit/help/info-view.tsx';
import { useInfoView } from '../../kit/stored/info-view-state.ts';
import { AccountPane, type AccountsHost } from './account-pane.tsx';
import { AgentSkillSection, type SkillHost } from './agent-skill-section.tsx';
import { AiPane } from './ai-pane.tsx';
import { CodingAgentsPane, type LauncherHost } from './coding-agents-pane.tsx';
import { DefaultsPane } from './defaults-pane.tsx';
import { GeneralPane, type ImageEditorHost } from './general-pane.tsx';
import type { LocalDataHost } from './local-data-section.tsx';
import type { KeysHost } from './provider-keys.tsx';
import { SettingsError } from './setting-row.tsx';
import { createSettingsStore, type SettingsHost, type SettingsStore } from './settings-store.ts';

/**
 * The order here is the order of the tabs. Pane is derived from this list, so a new entry also has
 * to get an icon in ICONS before the types agree.
 */
const PANES = ['general', 'defaults', 'ai', 'coding-agents', 'account'] as const;
type Pane = (typeof PANES)[number];

const ICONS: Readonly<Record<Pane, IconNode>> = {
  general: Settings2,
  defaults: FilePlus2,
  ai: Sparkles,
  'coding-agents': Terminal,
  account: UserRound,
};
const TABS = 'settings';

/**
 * One object has to satisfy the store and the panes together. SettingsWindow hands the same host
 * to createSettingsStore and to the panes that take one.
 */
export type SettingsWindowHost = SettingsHost &
  ImageEditorHost &
  LocalDataHost &
  KeysHost &
  LauncherHost &
  AccountsHost;

/** Services that a build may lack. What needs them isn't shown then. */
export interface SettingsServices {
  /**
   * Without it the AI tab stays, but paneWords gives it the provider hint as its help.
   */
  readonly ai?: AiHost;
  /**
   * Without it the coding agents pane leaves out its second section, and its help speaks of the
   * command line alone.
   */
  readonly skill?: SkillHost;
  /**
   * Without it the account pane can still be there, as long as the host names at least one
   * connectable account.
   */
  readonly maker?: MakerAccountHost;
}

export interface SettingsWindowProps {
  readonly host: SettingsWindowHost;
  readonly services?: SettingsServices;
  /** The pane that is asked for; another one than these shows the first. */
  readonly pane: string | null;
}

export function SettingsWindow({ host, services = NO_SERVICES, pane }: SettingsWindowProps) {
  // The initializer runs on the first render only, so the panes share one store for as long as the
  // window is mounted. A host that is passed later doesn't replace the one in the store.
  const [store] = useState(() => createSettingsStore(host));
  const hasAccounts = services.maker !== undefined || host.connectableAccounts().length > 0;
  const panes = PANES.filter((each) => each !== 'account' || hasAccounts);
  const [shown, setShown] = useState<Pane>('general');
  const [asked, setAsked] = useState<string | null>(null);
  // State is set while rendering, so React renders again before the old pane reaches the screen.
  // `asked` remembers the last request, so a request counts once: with 'ai' the AI pane opens, and
  // if the user then goes to 'defaults', further renders with 'ai' leave them there. Without the
  // comparison each render would undo the user's choice, and setting state would never end.
  if (pane !== asked) {
    setAsked(pane);
    // The search goes through the filtered panes, so 'account' without any accounts ends at
    // 'general', as an unknown name or null does.
    setShown(panes.find((each) => each === pane) ?? 'general');
  }
  const infoView = useInfoView();
  const error = useStore(store, (state) => state.error);
  const side = useRef<HTMLElement>(null);
  // The tab is looked up by a function, through the ref, so it is the one selected at the time of
  // the call and not the one of the first render.
  useEffect(() => describeAtFirst(() => side.current?.querySelector('.is-selected')), []);
  useEffect(() => {
    void store.readSettingsSnapshot();
    // What onWindowFocus returns becomes the cleanup of the effect, so the listener goes when the
    // window unmounts.
    return onWindowFocus(() => void store.readSettingsSnapshot()); // other windows change settings, too
  }, [store]);
  return (
    <div className="settings">
      <aside ref={side} className="settings-side">
        <Tabs
          vertical
          id={TABS}
          label={text.settings.categories}
          tabs={panes.map((each) => ({ id: each, icon: ICONS[each], ...paneWords(each, services) }))}
          shown={shown}
          onShow={setShown}
        />
        <InfoViewFooter open={infoView.open} onToggle={infoView.toggle} />
      </aside>
      <main className="settings-pane" id={panelOf(TABS)} role="tabpanel" aria-labelledby={tabOf(TABS, shown)}>
        <h1>{text.settings.panes[shown].label}</h1>
        {error !== null && <SettingsError message={error} />}
        <ShownPane pane={shown} store={store} host={host} services={services} />
      </main>
    </div>
  );
}

/**
 * One shared object, so the default is the same value on each render. It can stand below its use
 * because the default is read when the component renders, after the module has run.
 */
const NO_SERVICES: SettingsServices = {};

/** A pane that doesn't hold all that it could tells of what is there. */
function paneWords(pane: Pane, { ai, skill }: SettingsServices): { readonly label: string; readonly info: string } {
  const { panes, commandLine, providerHint } = text.settings;
  const { label, info } = panes[pane];
  if (pane === 'ai' && !ai) return { label, info: providerHint };
  return { label, info: pane === 'coding-agents' && !skill ? commandLine.info : info };
}

interface ShownPaneProps {
  readonly pane: Pane;
  readonly store: SettingsStore;
  readonly host: SettingsWindowHost;
  readonly services: SettingsServices;
}

/**
 * Each case renders another component, so changing the tab unmounts the previous pane together
 * with its local state. What has to outlast that belongs in the store, which the window holds.
 */
function ShownPane({ pane, store, host, services }: ShownPaneProps) {
  switch (pane) {
    case 'general':
      return <GeneralPane store={store} host={host} onRestart={() => void host.restartInInterfaceLanguage()} />;
    case 'defaults':
      return <DefaultsPane store={store} />;
    case 'ai':
      return <AiPane store={store} host={host} ai={services.ai} />;
    case 'coding-agents':
      return (
        <>
          <CodingAgentsPane host={host} />
          {services.skill && <AgentSkillSection host={services.skill} />}
        </>
      );
    case 'account':
      return <AccountPane host={host} maker={services.maker} />;
  }
}
