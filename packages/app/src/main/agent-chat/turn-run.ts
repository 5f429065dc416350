/** One turn of a chat while it runs: what the model says and does becomes steps, words and changes that its author sees. */
import type { ContentPart, PictureData, ToolCall, ToolResult } from '@velmora/core/ai/chat-records';
import { isMethodName, type MethodName, METHODS } from '@velmora/core/automation/method-table';
import { untilAborted } from '@velmora/core/base/async';
import { isPlainRecord, type PlainRecord } from '@velmora/core/base/data/plain-data';
import { text } from '@velmora/core/interface/text/current-text';
import { randomUUID } from 'node:crypto';
import type { AgentCost, AgentCostUnit, AgentStep } from '../../shared/contracts/agent-chat.ts';
import type { AgentRequest } from '../automation/dispatcher.ts';
import { wireError } from '../automation/wire-errors.ts';
import type { PresentationRuntime } from '../runtime/presentation-runtime.ts';
import { ChatToolError } from './allowance.ts';
import { changedObjects, chatEditRecord, concernedSlides, idsIn, withLandedChange } from './change-records.ts';
import { ATTACHMENT_TOOL, checkedOffer, COST_TOOL, IMPORT, offeredMethod, readCostQuestion } from './chat-tools.ts';
import type { OpenChat } from './open-chat.ts';
import { SlideNames } from './slide-names.ts';
import { STEP_LABELS } from './step-labels.ts';

/**
 * What a run needs from its surroundings. `changed` asks for a publication, which may wait a
 * little, while `landed` asks for a save.
 */
export interface TurnServices {
  readonly runtime: PresentationRuntime;
  /** Runs a method on the presentation of the chat. */
  readonly serve: (request: Pick<AgentRequest, 'method' | 'params' | 'signal' | 'follower'>) => Promise<unknown>;
  readonly pictureForModel: (picture: PictureData) => Promise<PictureData>;
  readonly attachmentPath: (name: string) => Promise<string | undefined>;
  /** Whether there is a key that pays for it. */
  readonly canPay: (unit: AgentCostUnit) => Promise<boolean>;
  /** The turn looks otherwise. */
  readonly changed: () => void;
  /** The presentation does, so the turn has to be kept. */
  readonly landed: () => void;
}

type Outcome = Omit<ToolResult, 'call'>;

/**
 * Belongs to a single turn. `say` and `run` are handed out as fields bound to the instance, and
 * write into the chat under the turn's id.
 */
export class TurnRun {
  readonly #chat: OpenChat;
  readonly #turn: string;
  readonly #signal: AbortSignal;
  readonly #services: TurnServices;
  /** It called a tool since it last said something. */
  #hasActed = false;
  /** What was changed last. */
  working: ReturnType<typeof changedObjects> = [];

  constructor(chat: OpenChat, turn: string, signal: AbortSignal, services: TurnServices) {
    this.#chat = chat;
    this.#turn = turn;
    this.#signal = signal;
    this.#services = services;
  }

  /** The model goes on saying something. After a change or a call it begins anew. */
  readonly say = (words: string): void => {
    this.#chat.changeBlocks(this.#turn, (blocks) => {
      const last = blocks.at(-1);
      // Words go on in the last block only if no tool was called since. "Hel" and "lo" make one
      // block "Hello"; with a call between them they make two, even if the call left no block
      // behind.
      const goesOn = last?.kind === 'text' && !this.#hasActed;
      const block = { kind: 'text', text: goesOn ? last.text + words : words } as const;
      return goesOn ? blocks.with(blocks.length - 1, block) : [...blocks, block];
    });
    this.#hasActed = false;
    this.#services.changed();
  };

  readonly run = async (call: ToolCall): Promise<Outcome> => {
    // Set before the call, so that it also counts when the call fails.
    this.#hasActed = true;
    const index = this.#begin(this.#label(call));
    let outcome: Outcome;
    try {
      outcome = { isError: false, content: await this.#called(call) };
    } catch (error) {
      // An abort ends the turn, so the error goes on to the caller once the step is marked. Other
      // errors become a result that the model reads and can respond to.
      if (this.#signal.aborted) {
        this.#end(index, 'failed');
        throw error;
      }
      outcome = {
        isError: true,
        content: [textPart(error instanceof ChatToolError ? error.message : wireError(error))],
      };
    }
    this.#end(index, outcome.isError ? 'failed' : 'done');
    return outcome;
  };

  #called({ name, input }: ToolCall): Promise<readonly ContentPart[]> {
    // The chat's own two tools come first; other names have to belong to a method that is offered
    // to the model.
    if (name === ATTACHMENT_TOOL.name) return this.#importAttachment(input);
    if (name === COST_TOOL.name) return this.#askToPay(input);
    const method = offeredMethod(name);
    if (!method) throw new ChatToolError(`You have no tool "${name}".`);
    return this.#method(method, input);
  }

  // Methods

  async #method(method: MethodName, input: PlainRecord): Promise<readonly ContentPart[]> {
    // The check and the hold on the allowance stand before the `try`: if either refuses, nothing
    // is held that would have to be released.
    const cost = checkedOffer(method, input);
    const held = cost && this.#chat.allowance.take(cost);
    try {
      // The follower reports when paying begins, and the hold is told then, not when the call
      // starts.
      const answer = await this.#served(method, input, () => held?.paying());
      // Passes on the actual credits if the answer names them.
      if (isPlainRecord(answer) && typeof answer.credits === 'number') held?.paid(answer.credits);
      return this.#told(method, answer);
    } finally {
      // Ends the hold in every case, also when the method fails or its picture can't be prepared
      // for the model.
      held?.end();
    }
  }

  /** What the method changed becomes a part of the turn, also when it failed after that. */
  async #served(method: string, params: PlainRecord, paying: () => void): Promise<unknown> {
    const { runtime, serve, landed } = this.#services;
    // Kept from before the call, since the change record compares it with the presentation
    // afterwards.
    const before = runtime.session.presentation;
    const steps: string[] = [];
    // Collects the id of each history step as it happens, so the steps are known even if no answer
    // comes.
    const follower = { stepped: (step: string) => void steps.push(step), paying };
    let answer: unknown;
    try {
      const work = serve({ method, params, signal: this.#signal, follower });
      // Work that may be left is given up at once on an abort. For the rest the wait goes on until
      // the method settles, so a change that is being written is still recorded in this turn.
      answer = await (mayBeLeft(method) ? untilAborted(work, this.#signal) : work);
      return answer;
    } finally {
      // No step means that nothing changed: no change block, no save. After a failure `answer` is
      // undefined, but the steps that landed are recorded all the same.
      if (steps.length > 0) {
        for (const step of steps) this.#chat.stepped(this.#turn, step);
        this.#recordChange(method, params, answer, before, steps.at(-1)!);
        landed();
      }
    }
  }

  #recordChange(
    method: string,
    params: PlainRecord,
    answer: unknown,
    before: PresentationRuntime['session']['presentation'],
    step: string,
  ): void {
    const { session } = this.#services.runtime;
    const now = session.presentation;
    this.#chat.changeBlocks(this.#turn, (blocks) => {
      // An edit of the files gets a record of its own, with the model's intent and the slides its
      // answer names; without an answer the list of slides is empty.
      if (method === 'files.edit') {
        const intent = typeof params.intent === 'string' ? params.intent : undefined;
        const slideIds = idsIn(isPlainRecord(answer) ? answer.slideIds : []);
        return [...blocks, { kind: 'change', change: chatEditRecord({ intent, slideIds }, before, now) }];
      }
      const slideIds = concernedSlides(params, before, now);
      const objectIds = [...idsIn(params.objectIds), ...idsIn(params.objectId)];
      // Names the change after the last step, as the undo history calls it. If the step isn't
      // found there, general words take its place.
      const name = session.steps('undo').find(({ id }) => id === step)?.name;
      const { steps, placed, view } = text.agent;
      const isPicture = method === 'images.generate';
      const done = name === undefined ? steps.changed : view.change.command(name);
      const said = isPicture ? placed.generated(new SlideNames(now).slide(slideIds[0])) : done;
      return withLandedChange(blocks, { said, slideIds, objectIds }, before, now);
    });
    // Overwritten by each change, so it holds the objects of the latest one.
    this.working = changedObjects(before, now);
  }

  /** The picture of a result goes to the model as a picture. */
  async #told(method: MethodName, answer: unknown): Promise<readonly ContentPart[]> {
    const { pictureField } = METHODS[method];
    if (pictureField === undefined || !isPlainRecord(answer)) return [textPart(answer)];
    // Takes the picture out of the facts, which would otherwise carry its data as text as well.
    const { [pictureField]: picture, ...facts } = answer;
    if (!isPlainRecord(picture)) return [textPart(answer)];
    const sent = await this.#services.pictureForModel(picture as unknown as PictureData);
    return [textPart(facts), { type: 'image', ...sent }];
  }

  // Tools of the chat

  async #importAttachment({ name }: PlainRecord): Promise<readonly ContentPart[]> {
    // The name comes from the model, so it is looked for among the attachments of this chat's
    // turns before a path is asked for. A match also ensures that it is a string.
    const attached = this.#chat.turns.some(({ request }) => request.attachments.some((each) => each.name === name));
    const path = attached ? await this.#services.attachmentPath(name as string) : undefined;
    if (path === undefined) throw new ChatToolError(`This chat has no attachment ${JSON.stringify(name)}.`);
    // Goes through `#served` like a method, so the import becomes a change of the turn. It costs
    // nothing, hence the empty `paying`.
    return [textPart(await this.#served(IMPORT, { path }, () => undefined))];
  }

  async #askToPay(input: PlainRecord): Promise<readonly ContentPart[]> {
    const { purpose, unit, amount } = readCostQuestion(input);
    // Checked before the question appears: the author isn't asked to allow a cost that no key
    // could pay.
    if (!(await this.#services.canPay(unit))) {
      const missing = unit === 'images' ? 'a model that makes images' : 'Meshy';
      throw new ChatToolError(`The author has no key for ${missing}. They can add one in “Settings › AI”.`);
    }
    const cost: AgentCost = { id: `cost-${randomUUID()}`, purpose, unit, amount };
    // Registered before the question is shown, so an answer finds it waiting.
    const asked = this.#chat.allowance.ask(cost.id, cost, this.#signal);
    this.#chat.changeBlocks(this.#turn, (blocks) => [...blocks, { kind: 'cost', cost }]);
    this.#services.changed();
    let isAllowed = false;
    try {
      isAllowed = await asked;
    } finally {
      // If the wait fails, for example because the turn was stopped, `isAllowed` is still false
      // and the question is closed as declined instead of staying open.
      const answer = isAllowed ? 'allowed' : 'declined';
      this.#chat.changeBlocks(this.#turn, (blocks) =>
        blocks.map((block) =>
          block.kind === 'cost' && block.cost.id === cost.id ? { ...block, cost: { ...cost, answer } } : block,
        ),
      );
      this.#services.changed();
    }
    // Read after the answer, so the model learns what is left in the whole chat and not just the
    // amount it asked for.
    const left = this.#chat.allowance.remaining(unit);
    const words = isAllowed
      ? `The author allowed ${amount} ${unit}. You may now use ${left} in this chat.`
      : `The author didn’t allow it. Go on without, and don’t ask for the same again.`;
    return [textPart(words)];
  }

  // Steps

  #label({ name, input }: ToolCall): string | undefined {
    const { steps } = text.agent;
    if (name === ATTACHMENT_TOOL.name) return steps.imported(String(input.name));
    if (name === COST_TOOL.name) return undefined; // its question tells it
    const method = offeredMethod(name);
    if (!method) return steps.unknownTool;
    // Built anew for each label, because earlier calls may have moved, added or removed slides.
    const names = new SlideNames(this.#services.runtime.session.presentation);
    return STEP_LABELS[method]?.(input, names) ?? steps.changed;
  }

  #begin(label: string | undefined): number | undefined {
    if (label === undefined) return undefined;
    const step: AgentStep = { label, state: 'running' };
    this.#chat.change(this.#turn, ({ steps }) => ({ steps: [...steps, step] }));
    this.#services.changed();
    // The new step is the last one: with two steps before it, the length is 3 and the index 2.
    // `#end` uses this index to find the step again.
    return this.#chat.turn(this.#turn)!.steps.length - 1;
  }

  #end(index: number | undefined, state: AgentStep['state']): void {
    // A call without a label, such as the question about a cost, has no step to finish, but the
    // window is told all the same.
    if (index !== undefined) {
      this.#chat.change(this.#turn, ({ steps }) => ({ steps: steps.with(index, { ...steps[index]!, state }) }));
    }
    this.#services.changed();
  }
}

/** Stopping waits for what is being written, but not for a reading, or minutes for paid work that goes on anyway. */
const mayBeLeft = (method: string): boolean =>
  isMethodName(method) && (METHODS[method].hints.readOnlyHint || METHODS[method].unhurried === true);

const textPart = (answer: unknown): ContentPart => ({
  type: 'text',
  text: typeof answer === 'string' ? answer : JSON.stringify(answer ?? null),
});
