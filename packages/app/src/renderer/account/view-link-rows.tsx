/*
 * Draws one row for each published link, with its name, its day and a button to delete it. The
 * rows keep no state and delete nothing themselves: a click hands the whole link to onDelete, and
 * the caller blocks the buttons through disabled.
 */
import './account.css';
import { text } from '@velmora/core/interface/text/current-text';
import { pastDayWords } from '@velmora/core/interface/text/day-words';
import type { ViewLink } from '../../shared/contracts/maker-account.ts';
import { MiddleCutName } from '../kit/controls/middle-cut.tsx';

export interface ViewLinkRowsProps {
  readonly links: readonly ViewLink[];
  readonly disabled: boolean;
  readonly tabIndex: number;
  readonly onDelete: (link: ViewLink) => void;
}

export function ViewLinkRows({ links, disabled, tabIndex, onDelete }: ViewLinkRowsProps) {
  const words = text.settings.velmoraAccount.viewLinks;
  return links.map((link) => (
    <div key={link.presentation} className="view-link" data-view-link={link.presentation}>
      <div>
        <MiddleCutName name={link.name} className="view-link-name" />
        <span className="muted">{publishedWords(link.publishedAt)}</span>
      </div>
      <button
        type="button"
        className="button"
        disabled={disabled}
        tabIndex={tabIndex}
        data-info-title={words.delete.title}
        data-info={words.delete.info}
        onClick={() => onDelete(link)}
      >
        {words.delete.label}
      </button>
    </div>
  ));
}

function publishedWords(publishedAt: string): string {
  const { published } = text.settings.velmoraAccount.viewLinks;
  // An object brings the words for a day; a string names one of the near days, and one other than
  // 'yesterday' reads as today. The comparison is with the moment of rendering, so a row changes
  // its words only when it is drawn again.
  const day = pastDayWords(new Date(publishedAt), new Date(), 'long');
  if (typeof day === 'object') return published.on(day.words);
  return day === 'yesterday' ? published.yesterday : published.today;
}
