/** Commands that programs run: the operations of the editor, on the presentation itself whatever its window shows. */
import type { AgentCommandId, CommandParams } from '@velmora/core/automation/methods/command';
import type { OperationRecord } from '@velmora/core/edits/operations';
import { reportUnexpectedError } from '@velmora/core/messages/caught-errors';
import { operationError } from '@velmora/core/messages/request-errors';
import type { MethodHandlers } from '../dispatcher.ts';
import { takeInFiles, unknownSlide } from '../slide-inspection/view.ts';
import type { WindowContext } from '../window-context.ts';

export interface CommandAnswer {
  readonly status: 'applied' | 'unchanged';
}

type Command<Id extends AgentCommandId> = (
  params: Extract<CommandParams, { readonly id: Id }>,
  context: WindowContext,
) => Promise<CommandAnswer>;

const COMMANDS: { readonly [Id in AgentCommandId]: Command<Id> } = {
  'delete-slide': ({ slideId }, context) => operated(context, slideId, { type: 'deleteSlides', slideIds: [slideId] }),
  'change-layout': ({ slideId, layout }, context) =>
    operated(context, slideId, { type: 'setSlideLayout', slideIds: [slideId], layout }),
};

export const agentCommandMethods: Pick<MethodHandlers, 'command'> = {
  command: async (params, context) => {
    await takeInFiles(context.runtime.session.host);
    return COMMANDS[params.id](params as never, context);
  },
};

/** Applies an operation, with the window paused: what its author typed last is there, and his caret stays. */
function operated(
  { runtime: { session } }: WindowContext,
  slideId: string,
  operation: OperationRecord,
): Promise<CommandAnswer> {
  const { host } = session;
  return host.lane.enqueue('external', async () => {
    const resume = await host.window.pause('outside-change', reportUnexpectedError);
    try {
      if (!session.presentation.slides.some(({ id }) => id === slideId)) throw unknownSlide(slideId);
      const { status } = await session.mutate({ operation, isOutside: true }).catch((error: unknown) => {
        throw operationError(error);
      });
      return { status: status === 'applied' ? 'applied' : 'unchanged' };
    } finally {
      await resume();
    }
  });
}
