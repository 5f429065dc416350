/** Commands that programs run: the operations of the editor, on the presentation itself whatever its window shows. */
import type { AgentCommandId, CommandParams } from '@velmora/core/automation/methods/command';
import type { OperationRecord } from '@velmora/core/edits/operations';
import { operationError } from '@velmora/core/messages/request-errors';
import type { MethodHandlers } from '../dispatcher.ts';
import { unknownSlide } from '../slide-inspection/view.ts';
import type { WindowContext } from '../window-context.ts';
import { besideAuthor } from './beside-author.ts';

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
  command: (params, context) => COMMANDS[params.id](params as never, context),
};

function operated(
  { runtime: { session } }: WindowContext,
  slideId: string,
  operation: OperationRecord,
): Promise<CommandAnswer> {
  return besideAuthor(session.host, async () => {
    if (!session.presentation.slides.some(({ id }) => id === slideId)) throw unknownSlide(slideId);
    const { status } = await session.mutate({ operation, isOutside: true }).catch((error: unknown) => {
      throw operationError(error);
    });
    return { status: status === 'applied' ? 'applied' : 'unchanged' };
  });
}
