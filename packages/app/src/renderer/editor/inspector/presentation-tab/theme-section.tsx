/*
 * Shows the name of the slides' theme, with buttons to swap that theme or edit it. ThemeSection
 * reads the snapshot and the hold reason, drops the commands that offersCommand turns down, and
 * renders a ThemeButton for each one left. Whether a button can be pressed comes from
 * useCommandEnabled, while the hold reason goes to the change button alone. A press on change runs
 * through dispatchCommand; a press on edit has to get past editorSessions.prepareForChange before
 * editTheme starts.
 */
import type { AppCommandId } from '@velmora/core/interface/commands/command-keys';
import { text } from '@velmora/core/interface/text/current-text';
import { InspectorTitle } from '../../../kit/controls/section.tsx';
import { editorSessions } from '../../../kit/editor-sessions.ts';
import { dispatchCommand, offersCommand } from '../../commands/dispatch.ts';
import { useRuntime } from '../../state/editor-page.ts';
import { editTheme } from '../../commands/theme-editing.ts';
import { RowGroup } from '../rows/row-group.tsx';
import { useCommandEnabled } from '../rows/command-buttons.tsx';
import { TextButton } from '../rows/text-button.tsx';
import { useThemeHeld } from './theme-held.ts';

/** Which theme the slides have, and the ways to another one and into it. One that is gone has no name. */
export function ThemeSection() {
  const { title, change, edit } = text.presentationSettings.theme;
  const name = useRuntime(({ snapshot }) => snapshot?.master?.document.name);
  // Kept apart from the name, which is undefined both without a snapshot and when the snapshot has
  // no master. Without a snapshot the section disappears; without a master it stays, untitled by
  // any name.
  const isShown = useRuntime(({ snapshot }) => snapshot !== null);
  const held = useThemeHeld();
  // This return has to come after the hooks above, because React needs the same hooks in the same
  // order on each render.
  if (!isShown) return null;
  const offered = (['change-theme', 'edit-theme'] as const).filter(offersCommand);
  return (
    <RowGroup>
      <InspectorTitle name={name}>{title}</InspectorTitle>
      {offered.length > 0 && (
        <div className="scene-pair">
          {offered.map((command) => (
            <ThemeButton
              key={command}
              command={command}
              words={command === 'change-theme' ? change : edit}
              reason={command === 'change-theme' ? held : undefined}
            />
          ))}
        </div>
      )}
    </RowGroup>
  );
}

interface ThemeButtonProps {
  readonly command: AppCommandId;
  readonly words: { readonly title: string; readonly info: string };
  readonly reason: string | undefined;
}

function ThemeButton({ command, words, reason }: ThemeButtonProps) {
  const isEnabled = useCommandEnabled(command);
  return (
    <TextButton
      {...words}
      label={text.commands[command].label}
      reason={reason}
      disabled={!isEnabled}
      onPress={() => {
        // When prepareForChange gives a falsy answer, the press ends here and the theme editor
        // isn't asked for.
        if (command === 'change-theme') void dispatchCommand(command);
        else if (editorSessions.prepareForChange()) void editTheme({ kind: 'master' });
      }}
    />
  );
}
