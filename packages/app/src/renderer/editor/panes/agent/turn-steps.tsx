/** What the agent did in a turn: a list while it works, and one line to be opened afterwards. */
import { text } from '@velmora/core/interface/text/current-text';
import { Check, ChevronRight, Sparkle, X } from 'lucide';
import { useState } from 'react';
import type { AgentTurn } from '../../../../shared/contracts/agent-chat.ts';
import { Icon } from '../../../kit/controls/icon.tsx';

/**
 * Shows the steps of a turn. While the turn runs the list stands open, and afterwards a button
 * with the number of steps and the time taken folds it out. StepList draws both, and adds a line
 * of its own when the agent works without any step running.
 */
const ICONS = { running: Sparkle, failed: X, done: Check } as const;

/**
 * An open question about a cost counts only while the turn runs, as nobody waits for it
 * afterwards.
 */
const isWaiting = ({ status, blocks }: AgentTurn): boolean =>
  status === 'running' && blocks.some((block) => block.kind === 'cost' && block.cost.answer === undefined);

export function AgentTurnSteps({ turn }: { readonly turn: AgentTurn }) {
  const [isOpen, setOpen] = useState(false);
  // Without an end the time is zero, which the summary raises to one second. 400 ms also gives 1,
  // and 2600 ms gives 3.
  const { status, steps, startedAt, endedAt = startedAt } = turn;
  const { view, stopped } = text.agent;
  // The open state isn't touched while the turn runs, so the list folds up when it ends.
  if (status === 'running') return <StepList turn={turn} />;
  const end = status === 'stopped' && <span>{stopped}</span>;
  // A turn without steps shows at most that it was stopped. For other ends this returns false,
  // which React draws as nothing.
  if (steps.length === 0) return end && <p className="agent-steps-summary">{end}</p>;
  const { actions, time, expand, collapse, title, info } = view.steps;
  return (
    <>
      <p className="agent-steps-summary">
        <button
          type="button"
          className="agent-disclosure"
          aria-expanded={isOpen}
          aria-label={isOpen ? collapse : expand}
          data-info-title={title}
          data-info={info}
          onClick={() => setOpen(!isOpen)}
        >
          <Icon of={ChevronRight} />
          {actions(steps.length)}
          <span>{time(Math.max(1, Math.round((endedAt - startedAt) / 1000)))}</span>
        </button>
        {end}
      </p>
      {isOpen && <StepList turn={turn} />}
    </>
  );
}

function StepList({ turn }: { readonly turn: AgentTurn }) {
  const { status, steps } = turn;
  // The extra line also stands before the first step, as every() holds for an empty list. It stays
  // away while the author is asked about a cost, since then the agent isn't working.
  const isThinking = status === 'running' && !isWaiting(turn) && steps.every(({ state }) => state !== 'running');
  return (
    <ol className="agent-steps">
      {steps.map(({ state, label }, index) => (
        <li key={index} className={`is-${state}`}>
          <Icon of={ICONS[state]} />
          <span>{label}</span>
        </li>
      ))}
      {isThinking && (
        <li className="is-running">
          <Icon of={Sparkle} />
          <span>{text.agent.view.working}</span>
        </li>
      )}
    </ol>
  );
}
