/** A chat while its window is open: its turns, and what is known of them only until then. */
import { randomUUID } from 'node:crypto';
import { shortName } from '@velmora/core/base/text/one-line-names';
import { text } from '@velmora/core/interface/text/current-text';
import type { AgentBlock, AgentTurn, AgentTurnRequest } from '../../shared/contracts/agent-chat.ts';
import { CreditApprovals } from './allowance.ts';
import type { SavedChat } from './chat-store.ts';
import { followSteps, type StepStacks, type TurnStep, undoStanding } from './turn-undo.ts';

export class OpenChat {
  readonly allowance = new CreditApprovals();
  readonly createdAt: number;
  /** Null until something was said. */
  id: string | null;
  title: string;
  /** The last turn when its chat couldn't be saved. */
  unkept: string | null = null;
  #turns: readonly AgentTurn[];
  /** What each turn changed, by its id. */
  readonly #steps = new Map<string, readonly TurnStep[]>();

  constructor(saved?: SavedChat) {
    this.id = saved?.id ?? null;
    this.title = saved?.title ?? '';
    this.createdAt = saved?.createdAt ?? Date.now();
    this.#turns = (saved?.turns ?? []).map(cutOff);
  }

  get turns(): readonly AgentTurn[] {
    return this.#turns;
  }

  get last(): AgentTurn | undefined {
    return this.#turns.at(-1);
  }

  turn(id: string): AgentTurn | undefined {
    return this.#turns.find((turn) => turn.id === id);
  }

  name(request: string): void {
    this.id = randomUUID();
    this.title = shortName(request);
  }

  start(request: AgentTurnRequest): AgentTurn {
    const turn: AgentTurn = {
      id: `turn-${randomUUID()}`,
      request,
      status: 'running',
      startedAt: Date.now(),
      steps: [],
      blocks: [],
      undo: 'unavailable',
    };
    const earlier = this.#turns.map((known): AgentTurn => {
      const { suggestion: _suggestion, ...before } = known;
      return before.undo === 'available' ? { ...before, undo: 'unavailable' } : before;
    });
    this.#turns = [...earlier, turn];
    return turn;
  }

  change(id: string, change: (turn: AgentTurn) => Partial<AgentTurn>): void {
    this.#turns = this.#turns.map((turn) => (turn.id === id ? { ...turn, ...change(turn) } : turn));
  }

  changeBlocks(id: string, change: (blocks: readonly AgentBlock[]) => readonly AgentBlock[]): void {
    this.change(id, ({ blocks }) => ({ blocks: change(blocks) }));
  }

  // What turns changed

  stepped(id: string, step: string): void {
    this.#steps.set(id, [...(this.#steps.get(id) ?? []), { id: step, isUndone: false }]);
  }

  undid(id: string, step: string): void {
    const steps = this.#steps.get(id) ?? [];
    this.#steps.set(
      id,
      steps.map((each) => (each.id === step ? { ...each, isUndone: true } : each)),
    );
  }

  /** The steps of the turn that stand, the newest first. */
  standingSteps(id: string): readonly string[] {
    const steps = this.#steps.get(id) ?? [];
    return steps.flatMap((step) => (step.isUndone ? [] : [step.id])).toReversed();
  }

  /** The presentation's history has moved. @returns whether that says something new about a turn */
  follow(stacks: StepStacks): boolean {
    const before = this.#turns;
    this.#turns = before.map((turn) => {
      const steps = this.#steps.get(turn.id);
      if (!steps || turn.status === 'running') return turn;
      const now = followSteps(steps, stacks);
      this.#steps.set(turn.id, now);
      const { undo, partlyUndone } = undoStanding(now, stacks, turn === before.at(-1));
      if (undo === turn.undo && partlyUndone === turn.partlyUndone) return turn;
      const { partlyUndone: _before, ...rest } = turn;
      return { ...rest, undo, ...(partlyUndone && { partlyUndone }) };
    });
    return this.#turns.some((turn, index) => turn !== before[index]);
  }
}

/** Nobody works any more on what was saved while it ran. */
function cutOff(turn: AgentTurn): AgentTurn {
  if (turn.status !== 'running') return turn;
  const steps = turn.steps.map((step) => (step.state === 'running' ? { ...step, state: 'failed' as const } : step));
  return { ...turn, status: 'failed', error: text.agent.interrupted, steps };
}
