/** Answers requests by their method, whoever makes them: another program, or the agent in the editor. */
import { isAbsolute } from 'node:path';
import type { AgentMethod } from '@velmora/core/automation/agent-method';
import {
  checkedParams,
  isMethodName,
  METHODS,
  type MethodName,
  type MethodsOf,
  type ParamsOf,
} from '@velmora/core/automation/method-table';
import { englishText } from '@velmora/core/interface/text/english';
import { interfacePlatform } from '@velmora/core/messages/interface-platform';
import { AgentError } from '@velmora/core/messages/request-errors';
import type { OrganizationPolicy } from '../../shared/contracts/settings.ts';
import type { WindowRuntimes } from '../runtime/window-runtimes.ts';
import type { PresentationTarget } from './targets.ts';
import { agentWindowContext, type RequestContext, type RequestFollower, type WindowContext } from './window-context.ts';

/** One for each method of the table: the compiler finds what is missing. */
export type MethodHandlers = {
  readonly [Name in MethodName]: (
    params: ParamsOf<Name>,
    context: Name extends MethodsOf<'presentation'> ? WindowContext : RequestContext,
  ) => unknown;
};

export interface AgentRequest {
  readonly method: string;
  /** Absent when the request gave none. */
  readonly params?: unknown;
  /** Finds the window that is meant, or says why there is none. Only methods that need a window call it. */
  readonly window: () => PresentationTarget;
  readonly signal?: AbortSignal;
  readonly follower?: RequestFollower;
}

export type AnswerRequest = (request: AgentRequest) => Promise<unknown>;

export interface DispatcherServices {
  readonly handlers: MethodHandlers;
  readonly runtimes: Pick<WindowRuntimes, 'runtimeIn'>;
  readonly policy: Pick<OrganizationPolicy, 'cloudAi'>;
}

export function agentMethodDispatcher({ handlers, runtimes, policy }: DispatcherServices): AnswerRequest {
  return async ({ method, params, window, signal, follower }) => {
    if (!isMethodName(method)) {
      const words = `This VelMora doesn’t serve "${method}": capabilities lists the methods it serves.`;
      throw new AgentError('unknown-method', words);
    }
    const { ai, kind }: AgentMethod = METHODS[method];
    if (ai && !policy.cloudAi) {
      throw new AgentError('refused', englishText(interfacePlatform()).ai.turnedOff);
    }
    const request = { signal, follower };
    const context = kind === 'presentation' ? agentWindowContext(runtimes, window(), request) : request;
    const handler = handlers[method] as (params: unknown, context: RequestContext) => unknown;
    return handler(checkedParams(method, params, isAbsolute), context);
  };
}
