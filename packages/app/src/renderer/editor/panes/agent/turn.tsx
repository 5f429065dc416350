/** One turn: what the author asked, what the agent did and said, and what can be done about it. */
import { text } from '@velmora/core/interface/text/current-text';
import { CircleAlert, Undo2 } from 'lucide';
import { memo, type ReactNode } from 'react';
import type { AgentBlock, AgentChange, AgentTurn, AgentTurnRequest } from '../../../../shared/contracts/agent-chat.ts';
import { Icon } from '../../../kit/controls/icon.tsx';
import { answerCost, retryTurn, sendReply, undoTurn } from '../../commands/agent.ts';
import { AgentChip } from '../../controls/agent/chip.tsx';
import { AgentChangeCard } from './change-card.tsx';
import { AgentCostAnswer } from './cost-answer.tsx';
import { AgentTurnSteps } from './turn-steps.tsx';
import { AgentWords } from './words.tsx';

/**
 * Draws one turn from top to bottom: the request with its chips, the steps, the cards made from
 * the agent's blocks, what went wrong, and the buttons to act on it. cardsOf turns the blocks into
 * cards, and CardView picks the component for each. The buttons call commands and change nothing
 * here, so what they bring about comes back as new props.
 */
export interface AgentTurnViewProps {
  readonly turn: AgentTurn;
  readonly isLast: boolean;
  /** The agent works, be it on this turn or not. */
  readonly isRunning: boolean;
  readonly isReadOnly: boolean;
  /** Its chat couldn't be saved. */
  readonly isUnkept: boolean;
}

/**
 * memo compares the props by identity, so a turn that changes has to arrive as a new object. One
 * changed in place wouldn't be drawn anew.
 */
export const AgentTurnView = memo(function AgentTurnView(props: AgentTurnViewProps) {
  const { turn, isLast, isRunning, isReadOnly, isUnkept } = props;
  const { request, status, blocks, undo, error, suggestion } = turn;
  const { view, unkept, failed } = text.agent;
  // Undo, retry and suggestion are offered on the last turn alone, and only when the agent is idle
  // and the presentation can be edited.
  const isFree = isLast && !isRunning && !isReadOnly;
  return (
    <article className="agent-turn">
      <Request request={request} />
      <AgentTurnSteps turn={turn} />
      {cardsOf(blocks).map((card, index) => (
        <CardView key={index} card={card} isRunning={status === 'running'} />
      ))}
      {status === 'failed' && <Refusal words={error ?? failed} />}
      {isUnkept && <Refusal words={unkept} />}
      {undo === 'undone' && <p className="agent-undone">{view.undone}</p>}
      {isFree && (
        <div className="agent-after">
          {undo === 'available' && (
            <After words={view.undo} onPress={() => void undoTurn(turn.id)}>
              <Icon of={Undo2} />
            </After>
          )}
          <GoOn turn={turn} />
          {suggestion !== undefined && (
            <After
              words={{ label: suggestion, info: view.suggestion.info }}
              authored
              onPress={() => void sendReply(suggestion)}
            />
          )}
        </div>
      )}
    </article>
  );
});

/**
 * Text and changes return first, so what is left carries a cost. isRunning means this very turn
 * here, not the agent as a whole, so a question in an ended turn stops waiting even while a later
 * turn runs.
 */
function CardView({ card, isRunning }: { readonly card: Card; readonly isRunning: boolean }) {
  if (card.kind === 'text') return <AgentWords text={card.text} />;
  if (card.kind === 'changes') return <AgentChangeCard changes={card.changes} />;
  const { cost } = card;
  const answer = (allowed: boolean) => void answerCost({ costId: cost.id, allowed });
  return <AgentCostAnswer cost={cost} waiting={isRunning} onAnswer={answer} />;
}

/** A turn that broke off is sent again, or goes on from what it has changed by then. */
function GoOn({ turn: { id, status, blocks } }: { readonly turn: AgentTurn }) {
  if (status !== 'failed' && status !== 'stopped') return null;
  const { retry, continue: goOn } = text.agent.view;
  // One change is enough. Sending the request again would then start over on slides that already
  // carry part of the work, so the author's next message is a request to go on.
  const hasChanged = blocks.some(({ kind }) => kind === 'change');
  if (hasChanged) return <After words={goOn} onPress={() => void sendReply(goOn.message)} />;
  return <After words={retry} onPress={() => void retryTurn(id)} />;
}

/**
 * The label doubles as the title of the help. With authored set, the button is marked as holding
 * words that aren't the interface's own, as with a suggestion.
 */
interface AfterProps {
  readonly words: { readonly label: string; readonly info: string };
  readonly authored?: boolean;
  readonly onPress: () => void;
  readonly children?: ReactNode;
}

function After({ words: { label, info }, authored = false, onPress, children }: AfterProps) {
  return (
    <button
      type="button"
      className={`button${authored ? ' author-words' : ''}`}
      data-info-title={label}
      data-info={info}
      onClick={onPress}
    >
      {children}
      {label}
    </button>
  );
}

/**
 * A failed turn in a chat that couldn't be saved shows two of these, one for each reason.
 */
const Refusal = ({ words }: { readonly words: string }) => (
  <p className="refusal">
    <Icon of={CircleAlert} />
    <span>{words}</span>
  </p>
);

function Request({ request: { text: words, contextLabels, attachments } }: { readonly request: AgentTurnRequest }) {
  const { slide, selection, selectionNamed, playhead } = contextLabels;
  // The slide, the selection and the playhead come first, then the attachments. A label of null
  // leaves no chip: a slide with no selection, no playhead and one file makes two chips. A
  // selection counts as the author's words only if selectionNamed says so.
  const chips = [
    { label: slide, authored: false },
    { label: selection, authored: selectionNamed },
    { label: playhead, authored: false },
    ...attachments.map(({ name }) => ({ label: name, authored: true })),
  ].flatMap(({ label, authored }) => (label === null ? [] : [{ label, authored }]));
  return (
    <div className="agent-request">
      <span className="author-words">{words}</span>
      {chips.length > 0 && (
        <div className="agent-chips">
          {chips.map((chip, index) => (
            <AgentChip key={index} {...chip} />
          ))}
        </div>
      )}
    </div>
  );
}

/**
 * The blocks as they are drawn: single changes never appear here, only runs of them, and a run
 * holds at least one change.
 */
type Card =
  | Exclude<AgentBlock, { readonly kind: 'change' }>
  | { readonly kind: 'changes'; readonly changes: readonly AgentChange[] };

/** Changes of the same slides that follow each other are one card. */
function cardsOf(blocks: readonly AgentBlock[]): readonly Card[] {
  const cards: Card[] = [];
  // The order of the slides counts too, so changes of "a b" and "b a" stay apart. Two changes
  // without slides share the empty place and are joined.
  const placeOf = ({ slides }: AgentChange) => slides.map(({ slideId }) => slideId).join(' ');
  for (const block of blocks) {
    // Only the card right before is looked at, so a text or a cost between two changes of the same
    // slide keeps them in separate cards, in the order in which they happened.
    const last = cards.at(-1);
    if (block.kind !== 'change') {
      // Blank text is dropped before it can become a card, so it doesn't break a run either: a
      // change, a blank text and a change of the same slide make one card.
      if (block.kind === 'cost' || block.text.trim() !== '') cards.push(block);
    } else if (last?.kind === 'changes' && placeOf(last.changes[0]!) === placeOf(block.change)) {
      // Comparing with the first change is enough, since all in a card share its place. The list
      // is readonly, so a longer copy takes the card's place.
      cards[cards.length - 1] = { ...last, changes: [...last.changes, block.change] };
    } else cards.push({ kind: 'changes', changes: [block.change] });
  }
  return cards;
}
