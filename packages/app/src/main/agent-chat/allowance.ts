/**
 * What the agent may spend in a chat. Only its author fills the allowance, by answering a question that says what for.
 * A tool that pays takes its amount before anybody is paid, so two at once can't spend the same.
 */
import type { AgentCostUnit } from '../../shared/contracts/agent-chat.ts';

/** A refusal that the model reads as the result of its call. The turn goes on. */
export class ChatToolError extends Error {}

export interface Cost {
  readonly unit: AgentCostUnit;
  readonly amount: number;
}

/** An amount that was taken for a call under way. */
export interface HeldCost {
  /** The money is being spent: it stays taken, whatever comes of it, also when nobody waits for that any more. */
  paying(): void;
  /** The service reported how much it was. */
  paid(spent: number): void;
  /** Nobody waits for the call any more. What isn't being paid comes back. */
  end(): void;
}

interface Question {
  readonly id: string;
  readonly answer: (allowed: boolean) => void;
}

export class CreditApprovals {
  readonly #remaining: Record<AgentCostUnit, number> = { credits: 0, images: 0 };
  #question: Question | undefined;

  remaining(unit: AgentCostUnit): number {
    return this.#remaining[unit];
  }

  take({ unit, amount }: Cost): HeldCost {
    const left = this.#remaining[unit];
    if (amount > left) throw new ChatToolError(refusal({ unit, amount }, left));
    const add = (change: number): void => {
      this.#remaining[unit] = Math.max(0, this.#remaining[unit] + change);
    };
    add(-amount);
    let [isPaying, hasEnded] = [false, false];
    return {
      paying: () => {
        if (!isPaying && hasEnded) add(-amount);
        isPaying = true;
      },
      paid: (spent) => {
        if (isPaying && unit === 'credits') add(Math.max(0, amount - spent));
      },
      end: () => {
        if (!isPaying && !hasEnded) add(amount);
        hasEnded = true;
      },
    };
  }

  /** Whether the author allows it. The promise fails when the question is withdrawn. */
  ask(id: string, { unit, amount }: Cost, signal: AbortSignal): Promise<boolean> {
    signal.throwIfAborted();
    if (this.#question) throw new ChatToolError('The author hasn’t answered your last question yet. Wait for that.');
    return new Promise((settle, fail) => {
      const end = (): void => {
        signal.removeEventListener('abort', withdraw);
        this.#question = undefined;
      };
      const withdraw = (): void => {
        end();
        fail(signal.reason as Error);
      };
      signal.addEventListener('abort', withdraw);
      this.#question = {
        id,
        answer: (allowed) => {
          end();
          if (allowed) this.#remaining[unit] += amount;
          settle(allowed);
        },
      };
    });
  }

  /** Another question than the one that waits has no answer any more. */
  answer(id: string, allowed: boolean): void {
    if (this.#question?.id === id) this.#question.answer(allowed);
  }
}

function refusal({ unit, amount }: Cost, left: number): string {
  if (unit === 'images') return 'The author hasn’t allowed any more paid images. Ask with ask_author_to_pay first.';
  return `This costs about ${amount} credits, and the author has allowed ${left} more. Ask with ask_author_to_pay first.`;
}
