/**
 * The stop of a run that costs money. Its author asks for it at any moment; the run learns of it where it can act, may ask
 * back what it would cost, and then says what came of it.
 */

/** `continued`: the run goes on, and can be asked again. `done`: it had ended, or came to its end first. */
export type StopOutcome = 'stopped' | 'continued' | 'done';

/** Whether the author stops it although nothing is refunded any more. */
export type ConfirmStop = () => Promise<boolean>;

interface StopRequest {
  readonly confirm: ConfirmStop;
  readonly outcome: Promise<StopOutcome>;
  readonly answer: (outcome: StopOutcome) => void;
}

export class RunStop {
  #request: StopRequest | undefined;
  #final: StopOutcome | undefined;
  #wake = wakeCall();

  /** Whoever asks while somebody else's request is open gets the answer to that one. */
  async stop(confirm: ConfirmStop): Promise<StopOutcome> {
    if (this.#final) return this.#final;
    if (!this.#request) {
      let answer: StopRequest['answer'];
      const outcome = new Promise<StopOutcome>((settle) => (answer = settle));
      this.#request = { confirm, outcome, answer: answer! };
      this.#wake.call();
    }
    return this.#request.outcome;
  }

  get asked(): ConfirmStop | undefined {
    return this.#request?.confirm;
  }

  /** Settles when a stop is asked for. */
  get woken(): Promise<void> {
    return this.#wake.called;
  }

  /** For the run. Only `continued` may be followed by another outcome. */
  settle(outcome: StopOutcome): void {
    const request = this.#request;
    this.#request = undefined;
    if (outcome === 'continued') this.#wake = wakeCall();
    else this.#final ??= outcome;
    request?.answer(outcome);
  }
}

function wakeCall(): { readonly called: Promise<void>; readonly call: () => void } {
  let call: () => void;
  const called = new Promise<void>((settle) => (call = settle));
  return { called, call: call! };
}
