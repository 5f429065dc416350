/**
 * A presentation that is shown before the host has answered is one that the host doesn't know yet. What the page asks
 * about it waits until then, so that panes and commands needn't know how far the opening is.
 */
import type { SessionPort } from './session-port.ts';

type OpeningPort = Pick<SessionPort, 'runtimeOpen' | 'onRuntimeOpening'>;
type Method = (...words: readonly unknown[]) => unknown;

export function holdingRequests<Bridge extends OpeningPort>(bridge: Bridge): Bridge {
  let answer: Promise<unknown> | undefined;
  let opening: string | undefined;
  bridge.onRuntimeOpening(({ snapshot }) => (opening = snapshot.sessionId));

  const runtimeOpen: OpeningPort['runtimeOpen'] = (request) => {
    const opened = bridge.runtimeOpen(request);
    const ended = () => {
      if (answer === settled) answer = opening = undefined;
    };
    const settled: Promise<unknown> = opened.then(ended, ended);
    answer = settled;
    return opened;
  };
  const holding = (method: Method): Method => {
    return (...words) => {
      const [request] = words as readonly [{ readonly sessionId?: unknown }?];
      const waits = opening !== undefined && request?.sessionId === opening;
      return waits ? answer!.then(() => method(...words)) : method(...words);
    };
  };
  const methods = Object.entries(bridge).map(([name, method]) => [name, holding(method as Method)] as const);
  return { ...Object.fromEntries(methods), runtimeOpen } as Bridge;
}
