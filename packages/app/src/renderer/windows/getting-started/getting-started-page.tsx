/** The first steps. What isn't there yet has no card. */
import './getting-started.css';
import { FolderOpen, Info, PenLine } from 'lucide';
import { text } from '@velmora/core/interface/text/current-text';
import type { InfoRow } from '@velmora/core/interface/text/entry-shapes';
import { Icon, type IconNode } from '../../kit/controls/icon.tsx';
import { KeysRows } from '../../kit/help/info-view.tsx';
import { useEscapeClosesWindow } from '../../kit/page/escape-closes-window.ts';
import { pageHost } from '../../kit/page/page-host.ts';

interface Card {
  readonly icon: IconNode;
  readonly title: string;
  readonly body: string;
  readonly rows?: readonly InfoRow[];
}

export function GettingStartedPage() {
  const { title, words, help, files, continue: goOn } = text.gettingStarted;
  const cards: readonly Card[] = [
    { icon: PenLine, ...words },
    { icon: Info, ...help },
    { icon: FolderOpen, ...files },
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
          </li>
        ))}
      </ul>
      <button type="button" className="button primary" autoFocus onClick={() => pageHost().closeWindow()}>
        {goOn}
      </button>
    </main>
  );
}
