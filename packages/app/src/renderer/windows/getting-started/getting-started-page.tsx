/** The first steps. What isn't there yet has no card. */
import './getting-started.css';
import { FolderOpen, Info, PenLine, Sparkles, Terminal } from 'lucide';
import { text } from '@velmora/core/interface/text/current-text';
import type { InfoRow } from '@velmora/core/interface/text/entry-shapes';
import { Icon, type IconNode } from '../../kit/controls/icon.tsx';
import { KeysRows } from '../../kit/help/info-view.tsx';
import { useEscapeClosesWindow } from '../../kit/page/escape-closes-window.ts';
import { pageHost } from '../../kit/page/page-host.ts';
import { useOrganizationPolicy } from '../../kit/stored/organization-policy.ts';

/**
 * What the list below draws from: the optional parts decide whether a card gets a table of keys or
 * a button.
 */
interface Card {
  readonly icon: IconNode;
  readonly title: string;
  readonly body: string;
  /**
   * Comes in with the spread of a text entry, where that has rows. The agent's card is put
   * together by hand and has none.
   */
  readonly rows?: readonly InfoRow[];
  /** The pane of the settings in which it begins. */
  readonly pane?: string;
}

interface GettingStartedProps {
  /**
   * Gets the `pane` of the card whose button was clicked: 'ai' or 'coding-agents'.
   */
  readonly openSettings: (pane: string) => Promise<void>;
}

/**
 * The cards are data and share one layout, so a new step needs only another entry in the array.
 * Both ways on are separate: a card's button opens the settings and leaves this window alone,
 * while the last button closes it.
 */
export function GettingStartedPage({ openSettings }: GettingStartedProps) {
  const {
    title,
    words,
    help,
    files,
    agent,
    codingAgents,
    openSettings: settings,
    continue: goOn,
  } = text.gettingStarted;
  // Picks one value out of the policy. Where it is false, the agent's card keeps its title and its
  // button but takes `localBody` as its text.
  const cloudAi = useOrganizationPolicy((policy) => policy.cloudAi);
  // Shown in this order. The titles serve as React keys, so no two may be alike. The array is made
  // anew at each render, which lets the agent's text follow the policy.
  const cards: readonly Card[] = [
    { icon: PenLine, ...words },
    { icon: Info, ...help },
    { icon: FolderOpen, ...files },
    { icon: Sparkles, title: agent.title, body: cloudAi ? agent.body : agent.localBody, pane: 'ai' },
    { icon: Terminal, ...codingAgents, pane: 'coding-agents' },
  ];
  useEscapeClosesWindow();
  return (
    <main className="getting-started">
      <h1>{title}</h1>
      <ul>
        {cards.map((card) => (
          <li key={card.title}>
            <Icon of={card.icon} />
            <h2>{card.title}</h2>
            <p>{card.body}</p>
            {card.rows && <KeysRows rows={card.rows} />}
            {card.pane !== undefined && (
              <button type="button" className="button" onClick={() => void openSettings(card.pane!)}>
                {settings}
              </button>
            )}
          </li>
        ))}
      </ul>
      <button type="button" className="button primary" autoFocus onClick={() => pageHost().closeWindow()}>
        {goOn}
      </button>
    </main>
  );
}
