/**
 * What the host tells the agent's pane while a turn goes on, several times a second: only what is another than before.
 * A chat may have hundreds of turns, and the words that stream in belong to the last one.
 */
import type { AgentChatNews, AgentChatState } from './contracts/agent-chat.ts';

/** Null when all is as it was. */
export function agentChatNews(
  before: AgentChatState,
  { turns, ...now }: Omit<AgentChatState, 'revision'>,
): AgentChatNews | null {
  const changed = Object.entries(now).filter(([name, value]) => value !== before[name as keyof typeof now]);
  const first = turns.findIndex((turn, index) => turn !== before.turns[index]);
  const keptTurns = first < 0 ? turns.length : first;
  if (changed.length === 0 && keptTurns === before.turns.length && keptTurns === turns.length) return null;
  const { sessionId } = now;
  return {
    sessionId,
    after: before.revision,
    changed: Object.fromEntries(changed),
    keptTurns,
    turns: turns.slice(keptTurns),
  };
}

/** @param before the state after which the news came */
export function withAgentChatNews(before: AgentChatState, news: AgentChatNews): AgentChatState {
  const turns = [...before.turns.slice(0, news.keptTurns), ...news.turns];
  return { ...before, ...news.changed, turns, revision: news.after + 1 };
}
