/** A conversation with whichever model was chosen. */
import type { Conversation, ModelSelection } from '@velmora/core/ai/chat-records';
import type { LmStudioLoader } from '../local-servers/lm-studio-instances.ts';
import type { ProviderHosts } from '../providers/provider-hosts.ts';
import { AnthropicChat } from './anthropic.ts';
import { OllamaChat } from './ollama.ts';
import { ResponsesChat } from './responses.ts';

/** What every client of models needs beside the model. There is one for the whole application. */
export interface ProviderAccess {
  readonly hosts: ProviderHosts;
  readonly loader: LmStudioLoader;
}

/** In tokens, for each answer. */
const MAX_OUTPUT = 32_000;

/** @param key nothing for a model on the author's computer */
export function startConversation(
  { hosts, loader }: ProviderAccess,
  selection: ModelSelection,
  key = '',
  maxOutputTokens = MAX_OUTPUT,
): Conversation {
  const { provider } = selection;
  switch (provider) {
    case 'anthropic':
      return new AnthropicChat({ selection, key, maxOutputTokens, hosts });
    case 'openai':
      return new ResponsesChat({ selection, key, maxOutputTokens, hosts });
    case 'lmstudio':
      return new ResponsesChat({ selection, maxOutputTokens, loader });
    case 'ollama':
      return new OllamaChat({ selection, maxOutputTokens });
    case 'google':
      throw new TypeError('Nobody holds conversations with models of Google');
  }
}
