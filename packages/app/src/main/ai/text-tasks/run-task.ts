/** Asks a model a single question. What is asked, and how the answer is read, is told by the task. */
import type { PictureData } from '@velmora/core/ai/chat-records';
import type { Ask, TextTask } from '@velmora/core/ai/text-task';
import { isLocalProvider } from '@velmora/core/ai/model-choices/role-choices';
import type { ProviderAccess } from '../chats/start-conversation.ts';
import type { Asking, ModelChoiceService, WritingModel } from '../model-choice-service.ts';
import { askAnthropic } from './anthropic.ts';
import { askGoogle } from './google.ts';
import { askOllama } from './ollama.ts';
import { askResponses } from './responses.ts';

/** In tokens, for tasks that name no limit. */
const MAX_OUTPUT = 8192;

export interface TaskOptions {
  readonly signal?: AbortSignal | undefined;
  readonly images?: readonly PictureData[];
}

export async function runTextTask<Input, Result>(
  { describe, maxOutputTokens = MAX_OUTPUT, run }: TextTask<Input, Result>,
  input: Input,
  ask: Ask,
  { signal, images }: TaskOptions = {},
): Promise<Result> {
  signal?.throwIfAborted();
  const prompt = describe(input);
  if (prompt.trim() === '') throw new TypeError('Task description must be non-empty text');
  if (!Number.isSafeInteger(maxOutputTokens) || maxOutputTokens < 1) {
    throw new RangeError('Task output token limit is invalid');
  }
  let answer: string;
  try {
    answer = await ask(prompt, { maxOutputTokens, ...(images && { images }), ...(signal && { signal }) });
  } catch (error) {
    signal?.throwIfAborted();
    throw error;
  }
  signal?.throwIfAborted();
  return run(input, answer);
}

/** @param key nothing for a model on the author's computer */
export function runTask<Input, Result>(
  access: ProviderAccess,
  model: WritingModel & { readonly key?: string | undefined },
  task: TextTask<Input, Result>,
  input: Input,
  options?: TaskOptions,
): Promise<Result> {
  return runTextTask(task, input, askOf(access, model), options);
}

function askOf(
  { hosts, loader }: ProviderAccess,
  { selection, reasoning, key = '' }: WritingModel & { readonly key?: string | undefined },
): Ask {
  const { provider } = selection;
  switch (provider) {
    case 'anthropic':
      return askAnthropic({ selection, reasoning, key, hosts });
    case 'google':
      return askGoogle({ selection, reasoning, key, hosts });
    case 'openai':
      return askResponses({ selection, key, hosts }, reasoning);
    case 'lmstudio':
      return askResponses({ selection, loader }, reasoning);
    case 'ollama':
      return askOllama(selection);
  }
}

export type WritingModels = Pick<ModelChoiceService, 'writingModelFor' | 'requireAiCredential'>;

/**
 * The model that the author chose for writing, with its key.
 *
 * @param asking nothing when its work may never begin
 */
export async function writingModel(
  models: WritingModels,
  asking: Asking | undefined,
): Promise<WritingModel & { readonly key?: string }> {
  const model = await models.writingModelFor(asking);
  const { provider } = model.selection;
  return isLocalProvider(provider) ? model : { ...model, key: await models.requireAiCredential(provider) };
}
