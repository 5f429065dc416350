/** What authors and programs were told that making a picture would do. A token confirms it, once and not for long. */
import { randomUUID } from 'node:crypto';
import type { ImageGenerationPreparation } from '@velmora/core/ai/picture-requests/preparation';
import type { GenerationOptions } from '@velmora/core/ai/picture-requests/prepare';
import type { WritingModel } from '../model-choice-service.ts';

export interface HeldPreparation {
  readonly sessionId: string;
  readonly prepared: ImageGenerationPreparation;
  readonly options: GenerationOptions;
  /** Gives the picture its name. */
  readonly naming: (WritingModel & { readonly key?: string }) | undefined;
  /** The press that asked for a restyle. */
  readonly press: number | undefined;
}

/** In milliseconds. */
const LIFE = 600_000;

export class HeldPreparations {
  readonly #held = new Map<string, HeldPreparation & { readonly since: number }>();

  /** @returns its token */
  hold(preparation: HeldPreparation): string {
    this.#dropOld();
    const token = randomUUID();
    this.#held.set(token, { ...preparation, since: performance.now() });
    return token;
  }

  /** One that belongs to another window is spent by asking for it here. */
  find(token: string, sessionId: string): HeldPreparation | undefined {
    this.#dropOld();
    const held = this.#held.get(token);
    if (held?.sessionId === sessionId) return held;
    this.#held.delete(token);
    return undefined;
  }

  drop(token: string): void {
    this.#held.delete(token);
  }

  #dropOld(): void {
    const oldest = performance.now() - LIFE;
    for (const [token, { since }] of this.#held) {
      if (since >= oldest) return; // they stand in the order in which they came
      this.#held.delete(token);
    }
  }
}
