/** The settings of the application: panes on the left, with help below them, and the rows of one pane. */
import './settings.css';
import { CircleUserRound, FilePlus2, Settings2, SquareTerminal } from 'lucide';
import { useEffect, useRef, useState, type KeyboardEvent } from 'react';
import { useStore } from 'zustand';
import { text } from '@velmora/core/interface/text/current-text';
import { Icon, type IconNode } from '../../kit/controls/icon.tsx';
import { panelOf, tabOf } from '../../kit/controls/tabs.tsx';
import { radioArrowTarget } from '../../kit/focus/radio-arrows.ts';
import { describeAtFirst } from '../../kit/help/described.ts';
import { InfoViewFooter } from '../../kit/help/info-view.tsx';
import { useInfoView } from '../../kit/stored/info-view-state.ts';
import { AccountPane, type AccountsHost } from './account-pane.tsx';
import { CodingAgentsPane, type LauncherHost } from './coding-agents-pane.tsx';
import { DefaultsPane } from './defaults-pane.tsx';
import { GeneralPane, type ImageEditorHost } from './general-pane.tsx';
import { SettingsError } from './setting-row.tsx';
import { createSettingsStore, type SettingsHost, type SettingsStore } from './settings-store.ts';

const PANES = ['general', 'defaults', 'coding-agents', 'account'] as const;
type Pane = (typeof PANES)[number];

const ICONS: Readonly<Record<Pane, IconNode>> = {
  general: Settings2,
  defaults: FilePlus2,
  'coding-agents': SquareTerminal,
  account: CircleUserRound,
};
/** For panes that don't hold all yet that their words tell of. */
const ABOUT: { readonly [Name in Pane]?: () => { readonly info: string } } = {
  'coding-agents': () => text.settings.commandLine,
};
const TABS = 'settings';

export type SettingsWindowHost = SettingsHost & ImageEditorHost & LauncherHost & AccountsHost;

export interface SettingsWindowProps {
  readonly host: SettingsWindowHost;
  /** The pane that is asked for; another one than these shows the first. */
  readonly pane: string | null;
}

export function SettingsWindow({ host, pane }: SettingsWindowProps) {
  const [store] = useState(() => createSettingsStore(host));
  const [panes] = useState(() => PANES.filter((each) => each !== 'account' || host.connectableAccounts().length > 0));
  const [shown, setShown] = useState<Pane>('general');
  const [asked, setAsked] = useState<string | null>(null);
  if (pane !== asked) {
    setAsked(pane);
    setShown(panes.find((each) => each === pane) ?? 'general');
  }
  const infoView = useInfoView();
  const error = useStore(store, (state) => state.error);
  const side = useRef<HTMLElement>(null);
  useEffect(() => describeAtFirst(side.current!.querySelector('.is-selected')), []);
  useEffect(() => void store.readSettingsSnapshot(), [store]);
  return (
    <div className="settings">
      <aside ref={side} className="settings-side">
        <PaneTabs panes={panes} shown={shown} onShow={setShown} />
        <InfoViewFooter open={infoView.open} onToggle={infoView.toggle} />
      </aside>
      <main className="settings-pane" id={panelOf(TABS)} role="tabpanel" aria-labelledby={tabOf(TABS, shown)}>
        <h1>{text.settings.panes[shown].label}</h1>
        {error !== null && <SettingsError message={error} />}
        <ShownPane pane={shown} store={store} host={host} />
      </main>
    </div>
  );
}

interface ShownPaneProps {
  readonly pane: Pane;
  readonly store: SettingsStore;
  readonly host: SettingsWindowHost;
}

function ShownPane({ pane, store, host }: ShownPaneProps) {
  switch (pane) {
    case 'general':
      return <GeneralPane store={store} host={host} onRestart={() => void host.restartInInterfaceLanguage()} />;
    case 'defaults':
      return <DefaultsPane store={store} />;
    case 'coding-agents':
      return <CodingAgentsPane host={host} />;
    case 'account':
      return <AccountPane host={host} />;
  }
}

interface PaneTabsProps {
  readonly panes: readonly Pane[];
  readonly shown: Pane;
  readonly onShow: (pane: Pane) => void;
}

function PaneTabs({ panes, shown, onShow }: PaneTabsProps) {
  const move = (event: KeyboardEvent) => {
    if (event.altKey || event.ctrlKey || event.metaKey) return;
    const ends: Readonly<Record<string, number>> = { Home: 0, End: panes.length - 1 };
    const target = panes[ends[event.key] ?? radioArrowTarget(event.key, panes.indexOf(shown), panes.length) ?? -1];
    if (!target) return;
    event.preventDefault();
    onShow(target);
    document.getElementById(tabOf(TABS, target))?.focus();
  };
  return (
    <div
      className="settings-tabs"
      role="tablist"
      aria-label={text.settings.categories}
      aria-orientation="vertical"
      onKeyDown={move}
    >
      {panes.map((pane) => {
        const { label, info } = { ...text.settings.panes[pane], ...ABOUT[pane]?.() };
        const isShown = pane === shown;
        return (
          <button
            key={pane}
            id={tabOf(TABS, pane)}
            type="button"
            role="tab"
            className={isShown ? 'scene-list-row is-selected' : 'scene-list-row'}
            aria-selected={isShown}
            aria-controls={panelOf(TABS)}
            tabIndex={isShown ? 0 : -1}
            data-info-title={label}
            data-info={info}
            onClick={() => onShow(pane)}
          >
            <Icon of={ICONS[pane]} />
            {label}
          </button>
        );
      })}
    </div>
  );
}
