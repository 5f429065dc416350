/** Commands of the editor that programs may run on an open presentation. */
import { type AgentMethod, type RequestPlace, toolHints } from '../agent-method.ts';
import { assertKeys, readId, readList, readOneOf, readRecord, readText } from '../field-checks.ts';
import { requestSchema, textSchema } from '../schemas.ts';

/** What each command takes beside its id. One that enters here needs its row in the application, too. */
const COMMANDS = {
  'delete-slide'(request: Readonly<Record<string, unknown>>, at: string) {
    assertKeys(request, at, ['id', 'slideId']);
    return { id: 'delete-slide' as const, slideId: readId(request.slideId, `${at}.slideId`) };
  },
  'change-layout'(request: Readonly<Record<string, unknown>>, at: string) {
    assertKeys(request, at, ['id', 'slideId', 'layout']);
    return {
      id: 'change-layout' as const,
      slideId: readId(request.slideId, `${at}.slideId`),
      layout: readText(request.layout, `${at}.layout`),
    };
  },
  'render-picture'(request: Readonly<Record<string, unknown>>, at: string) {
    assertKeys(request, at, ['id', 'slideId', 'objectIds']);
    return {
      id: 'render-picture' as const,
      slideId: readId(request.slideId, `${at}.slideId`),
      objectIds: readList(request.objectIds, `${at}.objectIds`, readId),
    };
  },
};

type Commands = typeof COMMANDS;
export type AgentCommandId = keyof Commands;
export type CommandParams<Id extends AgentCommandId = AgentCommandId> = ReturnType<Commands[Id]>;

const IDS = Object.keys(COMMANDS) as AgentCommandId[];

export const RUN_COMMAND = {
  kind: 'presentation',
  title: 'Run a command',
  description:
    'Runs a command of the editor on the open presentation, as one step that the author can undo. delete-slide deletes ' +
    'the slide slideId with everything on it. change-layout gives that slide another layout, and its words their places. ' +
    'render-picture draws images of that slide whose source has LaTeX or Mermaid code, where their pictures don’t show it.',
  hints: toolHints(true, true, false, false),
  inputSchema: requestSchema(
    {
      id: { enum: IDS, description: 'The command.' },
      slideId: textSchema('The slide that the command is for.'),
      layout: textSchema('For change-layout: the key of the layout, which is the name of its file in the theme.'),
      objectIds: {
        type: 'array',
        items: { type: 'string' },
        description: 'For render-picture: the ids of the images.',
      },
    },
    ['id'],
  ),
  check(params, { at }: RequestPlace): CommandParams {
    const request = readRecord(params, at, 'takes { id, … }: the command’s id and what it takes.');
    return COMMANDS[readOneOf(request.id, `${at}.id`, IDS)](request, at);
  },
} satisfies AgentMethod;
