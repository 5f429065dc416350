/** The skill that teaches coding agents to make and change presentations. */
import { invoke } from './contract.ts';

const SKILL_AGENTS = ['claude-code', 'codex', 'antigravity'] as const;
export type SkillAgent = (typeof SKILL_AGENTS)[number];

export interface AgentSkillStatus {
  readonly agents: readonly {
    readonly agent: SkillAgent;
    /** Whose skill stands in the agent's folder, if any. */
    readonly held: 'own' | 'other' | null;
    /** Where the skill stands, or would. */
    readonly folder: string;
  }[];
}

export interface InstalledSkill {
  readonly status: AgentSkillStatus;
  /** Null when the author chose none. */
  readonly folder: string | null;
}

export const agentSkillContract = {
  agentSkillStatus: invoke<() => AgentSkillStatus>('agent-skill-status'),
  /** `folder` asks the author for one. */
  installAgentSkill: invoke<(place: SkillAgent | 'folder') => InstalledSkill>('install-agent-skill'),
  removeAgentSkill: invoke<(agent: SkillAgent) => AgentSkillStatus>('remove-agent-skill'),
};
