/**
 * The agent in the editor: what its pane shows, and what its author says there. The records of a chat are also what is
 * kept of it on disk, so a field never changes its meaning.
 */
import type { CloudProvider, LocalProvider } from '@velmora/core/ai/model-choices/role-choices';
import { event, invoke } from './contract.ts';
import type { SessionRequest } from './runtime.ts';

// Chats

export interface AgentTurn {
  readonly id: string;
  readonly request: AgentTurnRequest;
  readonly status: 'running' | 'done' | 'stopped' | 'failed';
  /** In milliseconds since 1970. */
  readonly startedAt: number;
  readonly endedAt?: number;
  readonly steps: readonly AgentStep[];
  /** What was said and done, in that order. */
  readonly blocks: readonly AgentBlock[];
  /** Only the last turn can be `available`. */
  readonly undo: 'available' | 'unavailable' | 'undone';
  readonly partlyUndone?: true;
  /** Why it failed. */
  readonly error?: string;
  /** A reply that the author may want to send. */
  readonly suggestion?: string;
}

export interface AgentTurnRequest {
  readonly text: string;
  readonly context: AgentContext;
  readonly contextLabels: AgentContextLabels;
  readonly attachments: readonly AgentAttachmentRecord[];
}

/** What the request is about. */
export interface AgentContext {
  /** Null for the presentation as a whole. */
  readonly slideId: string | null;
  readonly objectIds: readonly string[];
  readonly at?: AgentPlayhead;
}

export interface AgentPlayhead {
  /** Null before the first step. */
  readonly stepId: string | null;
  /** In seconds. */
  readonly time: number;
  readonly running?: true;
}

/** How the pane named the context. Null for what wasn't part of it. */
export interface AgentContextLabels {
  readonly slide: string | null;
  readonly selection: string | null;
  /** The selection is one object, under its own name. */
  readonly selectionNamed: boolean;
  readonly playhead: string | null;
}

export interface AgentAttachmentRecord {
  readonly name: string;
  readonly mimeType: AgentPictureType;
}

export const AGENT_PICTURE_TYPES = ['image/png', 'image/jpeg', 'image/gif', 'image/webp'] as const;
export type AgentPictureType = (typeof AGENT_PICTURE_TYPES)[number];

export interface AgentStep {
  readonly label: string;
  readonly state: 'running' | 'failed' | 'done';
}

export type AgentBlock =
  | { readonly kind: 'text'; readonly text: string }
  | { readonly kind: 'change'; readonly change: AgentChange }
  | { readonly kind: 'cost'; readonly cost: AgentCost };

export interface AgentChange {
  readonly id: string;
  readonly slides: readonly { readonly slideId: string; readonly label: string }[];
  /** The slides that it made. */
  readonly created: readonly string[];
  readonly lines: readonly AgentChangeLine[];
  /** The step whose animation changed. */
  readonly play?: { readonly slideId: string; readonly stepId: string };
}

export interface AgentChangeLine {
  readonly said: string;
  readonly objects: readonly AgentChangedObject[];
}

export interface AgentChangedObject {
  readonly slideId: string;
  readonly objectId: string;
  readonly label: string;
  readonly gone?: true;
}

export type AgentCostUnit = 'credits' | 'images';

export interface AgentCost {
  readonly id: string;
  /** What would be bought, in the agent's words. */
  readonly purpose: string;
  readonly unit: AgentCostUnit;
  readonly amount: number;
  /** Absent until the author has answered. */
  readonly answer?: 'allowed' | 'declined';
}

export interface AgentChatSummary {
  readonly id: string;
  readonly title: string;
  /** The last words that were said. */
  readonly preview: string;
  readonly updatedAt: number;
}

export interface AgentChatState {
  readonly sessionId: string;
  /** Higher for each state that differs from the one before. */
  readonly revision: number;
  /** Null while nothing was said. */
  readonly chatId: string | null;
  readonly turns: readonly AgentTurn[];
  readonly running: boolean;
  /** The turn whose chat couldn't be saved. */
  readonly unkeptTurnId: string | null;
  readonly model: { readonly provider: CloudProvider | LocalProvider; readonly label: string } | null;
  /** Why there is no model. */
  readonly notice: string | null;
  /** The presentation's saved chats, newest first. */
  readonly chats: readonly AgentChatSummary[];
  /** What the agent changed last, while it works. */
  readonly working: readonly { readonly slideId: string; readonly objectId: string }[];
}

/** What is another since the state with the number `after`. */
export interface AgentChatNews {
  readonly sessionId: string;
  readonly after: number;
  readonly changed: Partial<Omit<AgentChatState, 'turns' | 'revision'>>;
  /** So many turns are as they were, and these follow them. */
  readonly keptTurns: number;
  readonly turns: readonly AgentTurn[];
}

// Requests

export interface AgentAttachment extends AgentAttachmentRecord {
  /** In base64. */
  readonly data: string;
}

export interface AgentChatRequest extends SessionRequest {
  readonly text: string;
  readonly context: AgentContext;
  readonly contextLabels: AgentContextLabels;
  readonly attachments: readonly AgentAttachment[];
}

export interface AgentChatChoice extends SessionRequest {
  readonly chatId: string;
}

export interface AgentTurnChoice extends SessionRequest {
  readonly turnId: string;
}

export interface AgentCostAnswer extends SessionRequest {
  readonly costId: string;
  readonly allowed: boolean;
}

/** A picture that the author chose among the files of this computer. */
export interface ChosenPicture {
  readonly name: string;
  readonly mimeType: string;
  readonly bytes: Uint8Array;
}

export const agentChatContract = {
  agentChatState: invoke<(request: SessionRequest) => AgentChatState>('agent-chat-state'),
  agentChatSend: invoke<(request: AgentChatRequest) => AgentChatState>('agent-chat-send'),
  agentChatStop: invoke<(request: SessionRequest) => void>('agent-chat-stop'),
  agentChatNew: invoke<(request: SessionRequest) => AgentChatState>('agent-chat-new'),
  agentChatOpen: invoke<(request: AgentChatChoice) => AgentChatState>('agent-chat-open'),
  agentChatDelete: invoke<(request: AgentChatChoice) => AgentChatState>('agent-chat-delete'),
  /** Takes back all that the turn changed. The publication with the number shows it. */
  agentChatUndo:
    invoke<(request: AgentTurnChoice) => AgentChatState & { readonly sequence: number }>('agent-chat-undo'),
  agentChatRetry: invoke<(request: AgentTurnChoice) => AgentChatState>('agent-chat-retry'),
  agentChatAnswerCost: invoke<(request: AgentCostAnswer) => void>('agent-chat-answer-cost'),
  chooseAgentPictures: invoke<(request: SessionRequest) => readonly ChosenPicture[]>('choose-agent-pictures'),
  onAgentChat: event<AgentChatNews>('agent-chat'),
};
