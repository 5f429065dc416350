/**
 * Contracts: what a page may ask of the host, and what the host tells its pages. Both sides read the same table, so a
 * method that one side lacks or calls with other words doesn't compile.
 *
 * - `invoke`: the page waits for the answer
 * - `send`: the page expects no answer
 * - `port`: like `send`, for many messages of one kind
 * - `sendSync`: the page has the answer at once, since it came with the page
 * - `event`: the host tells the page
 */

type Words = readonly unknown[];

export interface InvokeEntry<Call extends (...words: never) => unknown> {
  readonly kind: 'invoke';
  readonly channel: string;
  readonly call?: Call;
}
export interface SendEntry<Sent extends Words> {
  readonly kind: 'send' | 'port';
  readonly channel: string;
  readonly words?: Sent;
}
export interface SyncEntry<Answer> {
  readonly kind: 'sendSync';
  readonly channel: string;
  readonly answer?: Answer;
}
export interface EventEntry<Payload> {
  readonly kind: 'event';
  readonly channel: string;
  readonly payload?: Payload;
}

export type ContractEntry =
  | InvokeEntry<(...words: never) => unknown>
  | SendEntry<Words>
  | SyncEntry<unknown>
  | EventEntry<unknown>;

export type Contract = Readonly<Record<string, ContractEntry>>;

export const invoke = <Call extends (...words: never) => unknown>(channel: string): InvokeEntry<Call> => ({
  kind: 'invoke',
  channel,
});
export const send = <Sent extends Words>(channel: string): SendEntry<Sent> => ({ kind: 'send', channel });
export const port = <Sent extends Words>(channel: string): SendEntry<Sent> => ({ kind: 'port', channel });
export const sendSync = <Answer>(channel: string): SyncEntry<Answer> => ({ kind: 'sendSync', channel });
export const event = <Payload>(channel: string): EventEntry<Payload> => ({ kind: 'event', channel });

/** The contract as the page calls it. */
export type BridgeOf<C extends Contract> = {
  readonly [Name in keyof C]: C[Name] extends InvokeEntry<infer Call>
    ? (...words: Parameters<Call>) => Promise<Awaited<ReturnType<Call>>>
    : C[Name] extends SendEntry<infer Sent>
      ? (...words: Sent) => void
      : C[Name] extends SyncEntry<infer Answer>
        ? () => Answer
        : C[Name] extends EventEntry<infer Payload>
          ? (listener: (payload: Payload) => void) => () => void
          : never;
};

/** Reads one argument as it arrived: gives a fresh value that holds only what is known, or throws. */
export type ArgumentChecker<Value> = (value: unknown) => Value;

type Checkers<Sent extends Words> = { readonly [Index in keyof Sent]: ArgumentChecker<Sent[Index]> };

type Handler<Origin, Sent extends Words, Answer> = Sent extends readonly []
  ? { readonly validate?: readonly []; readonly handle: (origin: Origin) => Answer }
  : { readonly validate: Checkers<Sent>; readonly handle: (origin: Origin, ...words: Sent) => Answer };

/** The contract as the host answers it. Events have no handler. */
export type HandlersOf<C extends Contract, Origin> = {
  readonly [Name in keyof C as C[Name]['kind'] extends 'event' ? never : Name]: C[Name] extends InvokeEntry<infer Call>
    ? Handler<Origin, Parameters<Call>, ReturnType<Call> | Promise<Awaited<ReturnType<Call>>>>
    : C[Name] extends SendEntry<infer Sent>
      ? Handler<Origin, Sent, unknown>
      : C[Name] extends SyncEntry<infer Answer>
        ? { readonly handle: (origin: Origin) => Answer }
        : never;
};
