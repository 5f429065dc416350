/**
 * A conversation with a model, as whoever leads it knows it. All providers answer with the same records, so nobody has
 * to know which of them it is.
 *
 * The order of calls: `addUser`, `respond`; while an answer stops for tools, `addToolResults` and `respond` again.
 */
import type { CloudProvider, LocalProvider } from './model-choices/role-choices.ts';

/** The model that does a piece of work. */
export type ModelSelection = CloudSelection | LocalSelection;

export interface CloudSelection {
  readonly provider: CloudProvider;
  readonly model: string;
}

export interface LocalSelection {
  readonly provider: LocalProvider;
  readonly model: string;
  /** With scheme and port, without a slash at its end. */
  readonly address: string;
  /** Nothing may leave this computer. */
  readonly localOnly: boolean;
}

export interface TextPart {
  readonly type: 'text';
  readonly text: string;
}

/** Base64. */
export interface PictureData {
  readonly mimeType: string;
  readonly data: string;
}

export type ContentPart = TextPart | ({ readonly type: 'image' } & PictureData);

export interface ToolDefinition {
  readonly name: string;
  readonly description: string;
  /** A JSON Schema. */
  readonly inputSchema: Readonly<Record<string, unknown>>;
}

export interface ToolCall {
  readonly id: string;
  readonly name: string;
  readonly input: Readonly<Record<string, unknown>>;
}

export interface ToolResult {
  readonly call: ToolCall;
  readonly isError: boolean;
  readonly content: readonly ContentPart[];
}

export interface ChatRequest {
  readonly system: string;
  readonly tools: readonly ToolDefinition[];
  /** How long it thinks; a word of the model's own list. */
  readonly reasoning?: string;
  readonly signal: AbortSignal;
  /** Hears each piece of visible text as it comes. */
  readonly onText: (text: string) => void;
}

export interface ChatAnswer {
  readonly text: string;
  readonly calls: readonly ToolCall[];
  readonly stop: 'tools' | 'end';
  readonly usage?: TokenUsage;
}

export interface TokenUsage {
  /** Read at the full price. */
  readonly input: number;
  /** Read from the provider's memory of the conversation. */
  readonly cached: number;
  readonly output: number;
}

export interface Conversation {
  readonly provider: ModelSelection['provider'];
  readonly model: string;
  addUser(content: readonly ContentPart[]): void;
  addAssistantText(text: string): void;
  /** One for each call of the last answer. */
  addToolResults(results: readonly ToolResult[]): void;
  /** A request that fails or is refused leaves the conversation as it was. */
  respond(request: ChatRequest): Promise<ChatAnswer>;
}
