/** The agent asks whether it may spend something, and what its author said to that. */
import { text } from '@velmora/core/interface/text/current-text';
import { Check, X } from 'lucide';
import type { AgentCost } from '../../../../shared/contracts/agent-chat.ts';
import { Icon } from '../../../kit/controls/icon.tsx';

/**
 * Shows one question about a cost in one of two shapes: a card with two buttons while it is open,
 * and a line with an icon once it is settled. The buttons only report through onAnswer. The card
 * gives way to the line when the parent passes a cost with an answer, or no longer waits.
 */
export interface AgentCostAnswerProps {
  readonly cost: AgentCost;
  /** The turn waits for the answer. */
  readonly waiting: boolean;
  readonly onAnswer: (allowed: boolean) => void;
}

export function AgentCostAnswer({ cost, waiting, onAnswer }: AgentCostAnswerProps) {
  const { purpose, unit, amount } = cost;
  // A given answer counts even while the turn still waits. Without one, waiting keeps this
  // undefined and shows the buttons, while a turn that has ended reads as declined, so no button
  // is left that nobody listens to.
  const answer = cost.answer ?? (waiting ? undefined : 'declined');
  const { cost: words } = text.agent.view;
  const ofUnit = words[unit];
  if (answer) {
    return (
      <p className="agent-cost-answer" role="status">
        <Icon of={answer === 'allowed' ? Check : X} />
        <span>
          <span className="author-words">{purpose}</span>
          <br />
          {answer === 'allowed' ? ofUnit.allowed(amount) : words.declined}
        </span>
      </p>
    );
  }
  return (
    <div className="agent-card" role="group" aria-label={purpose}>
      <b className="author-words">{purpose}</b>
      <p>{ofUnit.amount(amount)}</p>
      <div className="agent-after">
        <button
          type="button"
          className="button primary"
          data-info-title={words.allow}
          data-info={ofUnit.allowInfo}
          onClick={() => onAnswer(true)}
        >
          {words.allow}
        </button>
        <button
          type="button"
          className="button"
          data-info-title={words.decline}
          data-info={ofUnit.declineInfo}
          onClick={() => onAnswer(false)}
        >
          {words.decline}
        </button>
      </div>
    </div>
  );
}
