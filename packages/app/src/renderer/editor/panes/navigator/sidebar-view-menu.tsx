/** What the sidebar shows, as its title. Where there is a choice, the title opens a menu. */
import { APP_COMMANDS, commandMenuLabel } from '@velmora/core/interface/commands/command-catalogue';
import type { AppCommandId } from '@velmora/core/interface/commands/command-keys';
import { text } from '@velmora/core/interface/text/current-text';
import { MenuButton } from '../../../kit/controls/menu-button.tsx';
import { dispatchCommand, offersCommand } from '../../commands/dispatch.ts';
import { menuStateNow } from '../../commands/menu-state/menu-state.ts';
import { useEditorSettings } from '../../state/editor-settings.ts';

/**
 * Maps each view to the command that shows it. The satisfies clause checks the command ids but
 * keeps the literal keys, from which ShownSidebar is made.
 */
const VIEWS = {
  navigator: 'navigator-view',
  'light-table': 'light-table-view',
  outline: 'outline-view',
  agent: 'agent-view',
} as const satisfies Readonly<Record<string, AppCommandId>>;

export type ShownSidebar = keyof typeof VIEWS;

/**
 * The title names the view that is shown even when that view isn't among the choices.
 */
export function SidebarViewMenu({ view }: { readonly view: ShownSidebar }) {
  // A setting and not the command alone decides about the agent view, so switching the setting
  // redraws the menu.
  const hasAgent = useEditorSettings(({ showAiTools }) => showAiTools);
  const { slides, lightTable, outline, view: words } = text.slideList;
  const labels = { navigator: slides, 'light-table': lightTable, outline: outline.label, agent: text.agent.view.label };
  // The order of the keys in VIEWS is the order in the menu.
  const choices = (Object.keys(VIEWS) as ShownSidebar[]).filter(
    (each) => offersCommand(VIEWS[each]) && (hasAgent || each !== 'agent'),
  );
  // With one choice or none a menu would lead nowhere, so the title is a plain heading.
  if (choices.length < 2) return <h2>{labels[view]}</h2>;
  // The items carry command ids, so choosing one dispatches it directly. The lookup in
  // APP_COMMANDS guards the cast, as the menu hands back a plain string.
  return (
    <MenuButton
      className="scene-sidebar-view"
      label={labels[view]}
      ariaLabel={words.label}
      infoTitle={words.label}
      info={words.info}
      items={choices.map((each) => ({
        id: VIEWS[each],
        label: commandMenuLabel(VIEWS[each], menuStateNow()),
        checked: each === view,
      }))}
      onChoose={(id) => void (id in APP_COMMANDS && dispatchCommand(id as AppCommandId))}
    />
  );
}
