/** Commands that are methods of the application: the request is checked here, and answered there. */
import { isAbsolute } from 'node:path';
import type { RequestOutcome } from '@velmora/core/automation/envelope';
import { toolNameOf } from '@velmora/core/automation/agent-method';
import { METHODS, type MethodName } from '@velmora/core/automation/method-table';
import type { CreateRequest } from '@velmora/core/automation/methods/presentations';
import type { ReferenceRequest } from '@velmora/core/automation/methods/reference';
import { type ToolRequest, toolRequest } from '@velmora/core/automation/tool-requests';
import { AgentError, RequestRefusedError } from '@velmora/core/messages/request-errors';
import { type AppAccess, askApplication, ConnectionError, connectionFailure } from './app-connection.ts';
import type { CommandContext, CommandIo } from './context.ts';
import { readRequest } from './request.ts';

/**
 * Gives the exit status. Mistakes in the request end as `usage` before anybody is asked; errors in
 * an answer and failures to connect go through `fail` too, and anything unexpected is thrown on.
 */
export async function runToolCommand(context: CommandContext, method: MethodName): Promise<number> {
  const { operands, flags, io, fail } = context;
  const usage = (message: string) => fail({ code: 'usage', message });
  const given = operands[0] === undefined ? {} : await readRequest(operands[0], io, toolNameOf(method));
  if (typeof given === 'string') return usage(given);
  // Even an `output` of `null` in the request counts as given, since the test is for the member
  // and not for its value.
  if (flags.output !== undefined && Object.hasOwn(given, 'output')) {
    return usage('Give --output or the request’s output, not both');
  }
  let request: ToolRequest;
  try {
    request = toolRequest(method, given, isAbsolute);
  } catch (error) {
    if (error instanceof RequestRefusedError) return usage(error.message);
    throw error;
  }
  const { pictureField } = METHODS[method];
  // Kept as a function because `runPictureCommand` has to look at the output place before the
  // request is sent.
  const ask = () => performRequest(request, io, flags.endpoint);
  try {
    if (flags.output !== undefined && pictureField !== undefined) {
      const { runPictureCommand } = await import('./picture-output.ts');
      // Awaited, not just returned: otherwise a `ConnectionError` out of `ask` would miss the
      // `catch` below.
      return await runPictureCommand(context, flags.output, pictureField, ask);
    }
    const outcome = await ask();
    if ('error' in outcome) return fail(outcome.error);
    io.out(JSON.stringify(outcome.result));
    return 0;
  } catch (error) {
    if (error instanceof ConnectionError) return fail(connectionFailure(error, request));
    throw error;
  }
}

/** Fails with a `ConnectionError` when nobody can answer. */
export async function performRequest(
  request: ToolRequest,
  io: CommandIo & Pick<AppAccess, 'signal'>,
  endpoint: string | undefined,
): Promise<RequestOutcome> {
  const access: AppAccess = { ...io, endpoint };
  const answerAlone = WITHOUT_APP[request.method];
  if (!answerAlone) return askApplication(request, access);
  if (!KNOWN_TO_TOOL.has(request.method)) {
    // Without `startApp`, asking can't start the application for work that the tool is able to do
    // itself.
    const { startApp: _startApp, ...running } = access;
    try {
      return await askApplication(request, running);
    } catch (error) {
      // Only `not-running` lets the tool take over. After another failure the application may
      // still be there, and doing the work here as well could do it twice.
      if (!(error instanceof ConnectionError) || error.code !== 'not-running') throw error;
    }
  }
  try {
    return { result: await answerAlone(request.params, io) };
  } catch (error) {
    if (!(error instanceof AgentError || error instanceof RequestRefusedError)) throw error;
    // Refusals take the same shape as an error that the application answers, so callers handle
    // both alike. The details of an `AgentError` lie beside `code` and `message`; for a
    // `RequestRefusedError` the spread gets `false` and adds nothing.
    return { error: { code: error.code, message: error.message, ...(error instanceof AgentError && error.details) } };
  }
}

/** What the tool answers itself also while the application runs: it would get the same answer. */
const KNOWN_TO_TOOL: ReadonlySet<MethodName> = new Set<MethodName>(['reference']);

/** What the tool does by itself while the application doesn't run. */
const WITHOUT_APP: Partial<Record<MethodName, (params: unknown, io: CommandIo) => Promise<unknown>>> = {
  reference: async (params, { bundledRoot }) => {
    const { readReference } = await import('./reference.ts');
    return readReference(params as ReferenceRequest, bundledRoot);
  },
  'presentations.create': async (params, io) => {
    // The locale is worked out at each call, so it follows the settings as they stand then; `io`
    // brings the other places.
    const { createPresentation, newPresentationLocale } = await import('./new-presentation.ts');
    return createPresentation(params as CreateRequest, { ...io, locale: await newPresentationLocale(io) });
  },
};
