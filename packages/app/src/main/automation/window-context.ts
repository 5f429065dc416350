/** The open presentation on which a request works. It is looked up for each request, and never kept. */
import { AgentError } from '@velmora/core/messages/request-errors';
import type { PresentationRuntime } from '../runtime/presentation-runtime.ts';
import type { WindowRuntimes } from '../runtime/window-runtimes.ts';
import type { PresentationTarget } from './targets.ts';

export interface RequestContext {
  /** Aborted when nobody waits for the answer any more. What was applied by then stays applied. */
  readonly signal: AbortSignal | undefined;
  readonly follower?: RequestFollower | undefined;
}

/** Whoever keeps an account of what requests bring about. */
export interface RequestFollower {
  /** The request made this step of the presentation's history. */
  stepped(step: string): void;
  /** It costs money from now on, whatever comes of it. */
  paying(): void;
}

export interface WindowContext extends RequestContext {
  /** The id of the window's page. */
  readonly window: number;
  /** Its slides are edited through its `session`, whatever the window shows of them now. */
  readonly runtime: PresentationRuntime;
}

export function agentWindowContext(
  runtimes: Pick<WindowRuntimes, 'runtimeIn'>,
  { window }: PresentationTarget,
  request: RequestContext,
): WindowContext {
  const runtime = runtimes.runtimeIn(window);
  if (!runtime) throw new AgentError('busy', 'VelMora is still opening or closing the presentation.');
  runtime.assertOpen();
  return { ...request, window, runtime };
}
