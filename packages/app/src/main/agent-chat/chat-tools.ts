/**
 * What the agent in the editor can do: the methods by which other programs work with the open presentation, and two tools
 * of the chat. It reads slides, comments and files that anybody may have written. So none of its tools takes a path on
 * this computer.
 */
import type { ToolDefinition } from '@velmora/core/ai/chat-records';
import { toolNameOf } from '@velmora/core/automation/agent-method';
import { METHODS, type MethodName } from '@velmora/core/automation/method-table';
import { COMMANDS_WITHOUT_PLACES } from '@velmora/core/automation/methods/command';
import { requestSchema, textSchema } from '@velmora/core/automation/schemas';
import type { PlainRecord } from '@velmora/core/base/data/plain-data';
import { STEP_CREDITS } from '../../shared/contracts/model-sheet.ts';
import { ChatToolError, type Cost } from './allowance.ts';

interface OfferedMethod {
  /** Fields that name places on this computer. */
  readonly without?: readonly string[];
  /** Where it is told otherwise than to other programs. */
  readonly told?: Pick<ToolDefinition, 'description' | 'inputSchema'>;
  /** What a call takes of the allowance. */
  readonly cost?: Cost | ((input: PlainRecord) => Cost);
}

function credits(amount: number): Cost {
  return { unit: 'credits', amount };
}

/** Null for what the agent in the editor can't do: it has one presentation, and no files outside of it. */
const METHODS_OFFERED: { readonly [Name in MethodName]: OfferedMethod | null } = {
  capabilities: null,
  'presentations.open': null,
  'presentations.create': null,
  'presentations.close': null,
  'exports.run': null,
  reference: {},
  'files.read': {},
  'files.edit': {},
  command: { without: ['path'], told: COMMANDS_WITHOUT_PLACES },
  'media.import': { without: ['path'] },
  'slides.render': { without: ['output'] },
  'slides.measure3D': {},
  'slides.measureContrast': {},
  'slides.sample': {},
  'images.prepare': {},
  'models.build': {},
  'models.inspect': {},
  'models.generateImage': { cost: credits(STEP_CREDITS.picture) },
  'models.generate': { cost: credits(STEP_CREDITS.model) },
  'models.rig': { cost: credits(STEP_CREDITS.rig) },
  'models.animate': {
    cost: ({ actions }) => credits(STEP_CREDITS.action * (Array.isArray(actions) ? actions.length : 1)),
  },
  'models.libraryActions.list': {},
  'images.generate': { cost: { unit: 'images', amount: 1 } },
};

const OFFERED = new Map(
  (Object.entries(METHODS_OFFERED) as [MethodName, OfferedMethod | null][]).flatMap(([name, offered]) =>
    offered ? [[name, offered]] : [],
  ),
);

/** What brings an attachment in. */
export const IMPORT = 'media.import' satisfies MethodName;

export const ATTACHMENT_TOOL: ToolDefinition = {
  name: 'import_attachment',
  description:
    'Brings a picture that the author attached to this chat into the presentation’s media, and tells its file. Only do so ' +
    'when a slide will show it.',
  inputSchema: requestSchema({ name: textSchema('The attachment’s name, as the request tells it.') }, ['name']),
};

export const COST_TOOL: ToolDefinition = {
  name: 'ask_author_to_pay',
  description:
    'Asks the author to allow paid work, and waits for the answer. images_generate takes an image that was allowed each ' +
    'time. Models from Meshy take credits: about 9 for a preview, 30 for a model, 5 for a rig and 3 for each Action. Ask ' +
    'once for all that a request needs, either for images or for credits.',
  inputSchema: requestSchema(
    {
      purpose: textSchema('What the author gets for it, in a few words: “Photos of the square”.'),
      images: { type: 'integer', minimum: 1, description: 'How many images.' },
      credits: { type: 'integer', minimum: 1, description: 'How many Meshy credits.' },
    },
    ['purpose'],
  ),
};

/** @param cloudAi whether work may go to services outside */
export function chatTools({ cloudAi }: { readonly cloudAi: boolean }): readonly ToolDefinition[] {
  const methods = [...OFFERED.keys()].filter((name) => cloudAi || !METHODS[name].ai);
  return [...methods.map(methodTool), ATTACHMENT_TOOL, ...(cloudAi ? [COST_TOOL] : [])];
}

function methodTool(name: MethodName): ToolDefinition {
  const { without: hidden = [], told = METHODS[name] } = OFFERED.get(name)!;
  const { description, inputSchema } = told;
  const properties = Object.entries(inputSchema.properties ?? {}).filter(([field]) => !hidden.includes(field));
  return {
    name: toolNameOf(name),
    description,
    inputSchema: { ...inputSchema, properties: Object.fromEntries(properties) },
  };
}

const BY_TOOL = new Map(Array.from(OFFERED.keys(), (name) => [toolNameOf(name), name]));

export const offeredMethod = (tool: string): MethodName | undefined => BY_TOOL.get(tool);

/** What the call costs. Refuses fields that the agent wasn't offered. */
export function checkedOffer(method: MethodName, input: PlainRecord): Cost | undefined {
  const { without = [], cost } = OFFERED.get(method)!;
  const hidden = without.find((field) => Object.hasOwn(input, field));
  if (hidden !== undefined) throw new ChatToolError(`${toolNameOf(method)} takes no "${hidden}" here.`);
  return typeof cost === 'function' ? cost(input) : cost;
}

export interface CostQuestion extends Cost {
  readonly purpose: string;
}

export function readCostQuestion({ purpose, credits, images }: PlainRecord): CostQuestion {
  const given = [credits, images].filter((amount) => amount !== undefined);
  const [amount] = given;
  const isAmount = given.length === 1 && Number.isSafeInteger(amount) && (amount as number) > 0;
  if (typeof purpose !== 'string' || purpose.trim() === '' || !isAmount) {
    throw new ChatToolError(
      `${COST_TOOL.name} needs a purpose, and either credits or images as a whole number above 0.`,
    );
  }
  return { purpose: purpose.trim(), unit: credits === undefined ? 'images' : 'credits', amount: amount as number };
}
