/** What a request is about, in a word. Where it can be left out it has a cross. */
import { text } from '@velmora/core/interface/text/current-text';
import { X } from 'lucide';
import { Icon } from '../../../kit/controls/icon.tsx';

export interface AgentChipProps {
  readonly label: string;
  /** The words are the author's own. */
  readonly authored?: boolean;
  readonly info?: string;
  readonly onRemove?: () => void;
}

export function AgentChip({ label, authored = false, info, onRemove }: AgentChipProps) {
  return (
    <span
      className="agent-chip"
      data-info-title={info && label}
      data-info-authored={authored && info ? '' : undefined}
      data-info={info}
    >
      <span className={`agent-chip-label${authored ? ' author-words' : ''}`}>{label}</span>
      {onRemove && (
        <button
          type="button"
          className="agent-chip-remove"
          aria-label={text.agent.view.chips.remove(label)}
          onClick={onRemove}
        >
          <Icon of={X} />
        </button>
      )}
    </span>
  );
}
