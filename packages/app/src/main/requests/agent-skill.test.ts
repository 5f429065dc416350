/*
 * Runs the skill handlers against a real temporary home folder and the skill that ships with the
 * application; only the dialog is replaced. The steps build on each other: a foreign skill blocks
 * one agent, another agent gets ours, and removal at the end must leave everything that others put
 * there.
 */
import { mkdir, mkdtemp, readdir, readFile, rm, writeFile } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import type { Page } from '@velmora/shell/desktop-shell';
import { expect, onTestFinished, test } from 'vitest';
import { agentSkillHandlers, removeAgentSkills } from './agent-skill.ts';

const page = {} as Page;

test('agents get the skill, keep what others put there, and give it back', async () => {
  const home = await mkdtemp(join(tmpdir(), 'velmora-skill-'));
  onTestFinished(() => rm(home, { recursive: true, force: true }));
  // The dialog's answers in order: first canceled, then one folder.
  const answers: (string[] | null)[] = [null, [join(home, 'elsewhere')]];
  const handlers = agentSkillHandlers({
    home,
    shippedRoot: join(import.meta.dirname, '../../../bundled'),
    questions: { openDialog: async () => answers.shift()! },
  });
  const install = (place: 'codex' | 'claude-code' | 'folder') => handlers.installAgentSkill.handle(page, place);
  const held = async () => (await handlers.agentSkillStatus.handle(page)).agents.map((agent) => agent.held);

  // A folder without our mark counts as foreign, even an empty one.
  const theirs = join(home, '.claude/skills/velmora');
  await mkdir(theirs, { recursive: true });
  await expect(install('claude-code')).rejects.toThrow('Another skill is already at');
  const { folder } = await install('codex');
  expect(folder).toBe(join(home, '.agents/skills/velmora'));
  expect(await readFile(join(folder!, 'SKILL.md'), 'utf8')).toContain('name: velmora');
  // In the order of the agents: Claude Code, Codex, Antigravity.
  expect(await held()).toEqual(['other', 'own', null]);

  expect(await install('folder')).toMatchObject({ folder: null });
  expect(await install('folder')).toMatchObject({ folder: join(home, 'elsewhere/velmora') });

  // Installing over our own copy is allowed.
  await install('codex');
  await writeFile(join(folder!, 'notes.md'), 'mine');
  await handlers.removeAgentSkill.handle(page, 'claude-code');
  await removeAgentSkills(home);
  expect(await readdir(folder!)).toEqual(['notes.md']);
  // The foreign folder is still there; `readdir` would fail otherwise.
  expect(await readdir(theirs)).toEqual([]);
});
