/** The skill that teaches coding agents to work with presentations, and who has it. */
import { text } from '@velmora/core/interface/text/current-text';
import { useCallback, useState } from 'react';
import type { agentSkillContract, AgentSkillStatus } from '../../../shared/contracts/agent-skill.ts';
import type { BridgeOf } from '../../../shared/contracts/contract.ts';
import { MessageText } from '../../kit/controls/message-text.tsx';
import { useAsyncAnswer } from '../../kit/dialogs/async-answer.ts';
import { failureSentence, failureUnder } from '../../session/failure-sentences.ts';
import { ButtonRow, SettingsError } from './setting-row.tsx';

export type SkillHost = BridgeOf<typeof agentSkillContract>;

/**
 * The status has two sources: the first reading and the answer to each installation or removal,
 * which replaces it through `setStatus`. The rows thus change without a second reading.
 */
export function AgentSkillSection({ host }: { readonly host: SkillHost }) {
  const words = text.settings.agentSkill;
  // Stays the same function as long as the host does, so a render doesn't hand the hook a new
  // question.
  const load = useCallback(() => host.agentSkillStatus(), [host]);
  const {
    answer: status,
    failure: unread,
    settle: setStatus,
  } = useAsyncAnswer(load, { failed: (error) => failureUnder(words.readFailed, error) });
  // Set only after an installation into a folder. It swaps the hint at the bottom for a sentence
  // that names the folder.
  const [folder, setFolder] = useState<string | null>(null);
  const [failure, setFailure] = useState<string | null>(null);
  // One flag for all buttons of the section, so that two actions can't be started side by side
  // from here.
  const [isBusy, setBusy] = useState(false);

  // Wraps each action: it clears what the last one left behind, turns a rejection into a sentence
  // and frees the buttons in either case. An action may therefore simply throw, and what it would
  // have set after that point stays as it was.
  const act = async (action: () => Promise<void>) => {
    setBusy(true);
    setFolder(null);
    setFailure(null);
    await action().catch((error: unknown) => setFailure(failureSentence(error)));
    setBusy(false);
  };
  // A failed action goes before a failed reading. When the next action clears it, the failed
  // reading shows again if there is one.
  const problem = failure ?? unread;
  // Both are set after the host has answered, so a failure leaves the status alone and names no
  // folder.
  const installInFolder = async () => {
    const installed = await host.installAgentSkill('folder');
    setStatus(installed.status);
    setFolder(installed.folder);
  };
  return (
    <section>
      <h2>{words.title}</h2>
      {status?.agents.map((agent) => (
        <AgentRow
          key={agent.agent}
          {...agent}
          isBusy={isBusy}
          onInstall={() => void act(async () => setStatus((await host.installAgentSkill(agent.agent)).status))}
          onRemove={() => void act(async () => setStatus(await host.removeAgentSkill(agent.agent)))}
        />
      ))}
      <ButtonRow
        label={words.folder.label}
        button={{ ...words.folder, label: words.folder.button }}
        disabled={isBusy || !status}
        onClick={() => void act(installInFolder)}
      />
      {problem !== null && <SettingsError message={problem} />}
      <div className="settings-hint">
        <p>
          <MessageText message={folder === null ? words.hint : words.installedIn(folder)} />
        </p>
      </div>
    </section>
  );
}

/**
 * One entry of the status, spread into the row, with the section's flag and actions added.
 */
type AgentRowProps = AgentSkillStatus['agents'][number] & {
  readonly isBusy: boolean;
  readonly onInstall: () => void;
  readonly onRemove: () => void;
};

/**
 * `held` decides everything: 'own' offers removal, 'other' offers installation but gives the
 * conflict as the reason against it, and any other value offers plain installation.
 */
function AgentRow({ agent, held, folder, isBusy, onInstall, onRemove }: AgentRowProps) {
  const words = text.settings.agentSkill;
  const name = words.agents[agent];
  // Has to test the same condition as `onClick` below, or the label would promise one thing and
  // the click do the other.
  const { label, title, info } = held === 'own' ? words.remove : words.install;
  // Names the folder in question. While undefined, it leaves out the detail, the reason and the
  // error line together.
  const conflict = held === 'other' ? words.conflict(folder) : undefined;
  return (
    <>
      <ButtonRow
        label={name}
        detail={conflict && <span className="settings-detail">{words.blocked}</span>}
        button={{ label, title, info: info(name) }}
        disabled={isBusy}
        reason={conflict}
        onClick={held === 'own' ? onRemove : onInstall}
      />
      {conflict && <SettingsError message={conflict} />}
    </>
  );
}
