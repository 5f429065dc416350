/**
 * The skill that teaches coding agents to work with `velc`: a folder with a text, which agents look for in the author's
 * home folder. A skill of the same name that isn't ours stays as it is.
 */
import { mkdir, readdir, readFile, rm, rmdir } from 'node:fs/promises';
import { join } from 'node:path';
import { text } from '@velmora/core/interface/text/current-text';
import { AuthorError } from '@velmora/core/messages/author-message';
import { isMissingPath } from '@velmora/core/messages/caught-errors';
import type { Page } from '@velmora/shell/desktop-shell';
import { writeFileDurably } from '@velmora/storage/files/durable-writes';
import { pathExists } from '@velmora/storage/files/file-identity';
import type { agentSkillContract, AgentSkillStatus, SkillAgent } from '../../shared/contracts/agent-skill.ts';
import type { HandlersOf } from '../../shared/contracts/contract.ts';
import type { AuthorQuestions } from '../windows/author-questions.ts';

export interface AgentSkillServices {
  readonly questions: Pick<AuthorQuestions, 'openDialog'>;
  /** The files that ship with the application. */
  readonly shippedRoot: string;
  readonly home: string;
}

/** Where each agent looks for skills, in the home folder. */
const SKILLS_FOLDERS: Readonly<Record<SkillAgent, string>> = {
  'claude-code': '.claude/skills',
  codex: '.agents/skills',
  antigravity: '.gemini/config/skills',
};
/**
 * Also sets the order in which the status lists the agents.
 */
const AGENTS = Object.keys(SKILLS_FOLDERS) as readonly SkillAgent[];

const SKILL = 'velmora';
const SKILL_FILE = 'SKILL.md';
/** Stands beside the text of a skill that the application installed. */
const MARK_FILE = '.installed-by-velmora';

/**
 * Nothing about installed skills is kept in memory. Installing and removing both end by reading
 * the status from disk again, so the answer shows what is really there.
 */
export function agentSkillHandlers(services: AgentSkillServices): HandlersOf<typeof agentSkillContract, Page> {
  const { questions, home } = services;
  const placeOf = (agent: SkillAgent) => join(home, SKILLS_FOLDERS[agent]);
  const status = async (): Promise<AgentSkillStatus> => {
    const agents = AGENTS.map(async (agent) => {
      const folder = join(placeOf(agent), SKILL);
      return { agent, folder, held: await holderOf(folder) };
    });
    return { agents: await Promise.all(agents) };
  };
  return {
    agentSkillStatus: { handle: status },
    installAgentSkill: {
      validate: [(place) => (place === 'folder' ? place : skillAgent(place))],
      handle: async (page, place) => {
        // An agent has a fixed place, while "folder" asks the author. A dialog that yields no
        // folder installs nothing and answers with `folder: null`.
        const skills = place === 'folder' ? await chosenFolder(questions, page) : placeOf(place);
        const folder = skills === undefined ? null : await installSkill(skills, services);
        return { status: await status(), folder };
      },
    },
    removeAgentSkill: {
      validate: [skillAgent],
      handle: async (_, agent) => {
        await removeSkill(join(placeOf(agent), SKILL));
        return status();
      },
    },
  };
}

/** Takes the skill from every agent that has it from us. */
export async function removeAgentSkills(home: string): Promise<void> {
  // Covers the agents' own places only: a copy in a folder that the author chose isn't among them.
  await Promise.all(AGENTS.map((agent) => removeSkill(join(home, SKILLS_FOLDERS[agent], SKILL))));
}

function skillAgent(value: unknown): SkillAgent {
  const agent = AGENTS.find((each) => each === value);
  if (agent === undefined) throw new TypeError('Skill agent is not one that VelMora knows');
  return agent;
}

async function chosenFolder(questions: AgentSkillServices['questions'], page: Page): Promise<string | undefined> {
  const { dialogTitle, dialogButton } = text.settings.agentSkill.folder;
  const options = { title: dialogTitle, button: dialogButton, folders: true, mayCreate: true };
  return (await questions.openDialog(page, options))?.[0];
}

/**
 * The mark alone decides whose the skill is; the text isn't compared. Null means that nothing
 * stands at that path, so it is free to install to.
 */
async function holderOf(folder: string): Promise<'own' | 'other' | null> {
  if (await pathExists(join(folder, MARK_FILE))) return 'own';
  return (await pathExists(folder)) ? 'other' : null;
}

async function installSkill(skills: string, { shippedRoot }: AgentSkillServices): Promise<string> {
  const folder = join(skills, SKILL);
  // Must come before any writing: once the mark is in the folder, a foreign skill would count as
  // ours and could be removed.
  if ((await holderOf(folder)) === 'other') throw new AuthorError(text.settings.agentSkill.conflict(folder));
  // Read before the folder is made, so that a failure here leaves nothing behind.
  const skill = await readFile(join(shippedRoot, 'skill', SKILL_FILE));
  await mkdir(folder, { recursive: true });
  // The mark goes first. If writing the text then fails, the folder still counts as ours and can
  // be installed to again or removed; the other way round it would pass for a foreign skill.
  await writeFileDurably(join(folder, MARK_FILE), '');
  await writeFileDurably(join(folder, SKILL_FILE), skill);
  return folder;
}

/** What an author put beside our files stays. */
async function removeSkill(folder: string): Promise<void> {
  // Leaves foreign skills alone, and does nothing where there is none.
  if ((await holderOf(folder)) !== 'own') return;
  // One after the other, with the mark last: if removing the text fails, the mark remains and the
  // removal can be repeated. `force` passes over a file that is already gone.
  for (const file of [SKILL_FILE, MARK_FILE]) await rm(join(folder, file), { force: true });
  const left = await readdir(folder).catch((error: unknown) => {
    // Any entry will do here: the list only has to be nonempty, so that a folder that is already
    // gone isn't removed again.
    if (isMissingPath(error)) return [SKILL];
    throw error;
  });
  // `rmdir` takes only empty folders, so a file added since the listing makes it fail instead of
  // being lost.
  if (left.length === 0) await rmdir(folder);
}
