/** What the running application tells programs about itself. */
import { PRESENTATION_ANIMATION_INTERPOLATIONS } from '../objects/motion-defaults.ts';
import type { AgentMethod } from './agent-method.ts';
import { AUTOMATION_LIMITS } from './limits.ts';
import { METHOD_NAMES, METHODS, type MethodName } from './method-table.ts';

/** Changes when programs that worked with the application before would no longer do. */
const CONTRACT = 'velmora-automation-1';

/**
 * The lists, limits and names are all plain JSON values, so a program can be sent the whole record
 * as one line.
 */
export interface AgentCapabilities {
  readonly contract: string;
  readonly app: { readonly version: string };
  readonly methods: { readonly app: readonly MethodName[]; readonly presentation: readonly MethodName[] };
  readonly limits: Readonly<Record<string, number>>;
  readonly interpolations: readonly string[];
}

/**
 * Sorts the method names into two lists by the `kind` that the method table gives each, keeping
 * the order of `METHOD_NAMES`. A method of any third kind would show up in neither list.
 */
export function agentCapabilities(version: string): AgentCapabilities {
  const ofKind = (kind: AgentMethod['kind']) => METHOD_NAMES.filter((name) => METHODS[name].kind === kind);
  // Limits and interpolations are spread into new containers, so a caller who changes the answer
  // leaves the shared constants as they were.
  return {
    contract: CONTRACT,
    app: { version },
    methods: { app: ofKind('application'), presentation: ofKind('presentation') },
    limits: { ...AUTOMATION_LIMITS },
    interpolations: [...PRESENTATION_ANIMATION_INTERPOLATIONS],
  };
}
