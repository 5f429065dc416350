/** The menu of a field that can be edited, where its page has none: the edits of the browser, and writing tools. */
import { commandShortcut, type KeyboardLayout } from '@velmora/core/interface/commands/accelerators';
import { commandEnabled, commandMenuText } from '@velmora/core/interface/commands/command-catalogue';
import type { AppCommandId } from '@velmora/core/interface/commands/command-keys';
import type { MenuState } from '@velmora/core/interface/commands/menu-state';
import { text } from '@velmora/core/interface/text/current-text';
import type { Platform } from '@velmora/core/messages/interface-platform';
import type { FieldMenuRequest, MenuEntry } from '@velmora/shell/desktop-shell';
import { isEditorCommand } from '../../shared/editor-commands.ts';
import { fieldEdit } from './application-menu.ts';

export interface FieldMenuContext {
  readonly state: MenuState;
  readonly platform: Platform;
  readonly layout: KeyboardLayout;
  /** The window edits presentations: its rich text takes our commands. */
  readonly inEditor: boolean;
}

/**
 * `satisfies` checks each id against the catalogue's ids but keeps the literal types.
 */
const WRITING_TOOLS = ['proofread', 'rewrite', 'shorten', 'translate'] as const satisfies readonly AppCommandId[];

/**
 * Entries made by `fieldEdit` have role ids and are performed by the page, while those with a
 * command's id are dispatched. The caller tells the two apart by the id alone.
 */
export function textContextMenu(
  { field, selection }: Pick<FieldMenuRequest, 'field' | 'selection'>,
  context: FieldMenuContext,
): MenuEntry[] {
  const { state, platform, layout, inEditor } = context;
  // Rich text outside an editor window gets the browser's edits, like any other field.
  const isRich = inEditor && field === 'rich-text';
  // With AI tools shown in an editor window, rich text has them at once, a text area only when
  // `canReviseField` is set, and an `input` never.
  const mayTakeTools = state.showAiTools && inEditor && (isRich || (field === 'text-area' && state.canReviseField));
  const tools = WRITING_TOOLS.filter(isEditorCommand).map((id) => ({
    id,
    label: commandMenuText(id),
    enabled: commandEnabled(id, state),
  }));
  const match = 'paste-and-match-style';
  const accelerator = commandShortcut(match, platform, layout, false)?.accelerator;
  // The same words lead two ways: `paste-and-match-style` is our command for rich text, and the
  // role `pasteAndMatchStyle` is the browser's edit for other fields.
  const pasteAndMatch = isRich
    ? { id: match, label: commandMenuText(match), ...(accelerator !== undefined && { accelerator }) }
    : fieldEdit('pasteAndMatchStyle', accelerator);
  const canCopy = field === 'rich-text' || selection !== ''; // what is selected in rich text may have no words
  // Cut and copy stay in the menu when disabled, so the entries keep their places whatever is
  // selected.
  return [
    ...(mayTakeTools && tools.length > 0
      ? [{ label: text.writing.menu, submenu: tools }, { type: 'separator' as const }]
      : []),
    { ...fieldEdit('cut'), enabled: canCopy },
    { ...fieldEdit('copy'), enabled: canCopy },
    fieldEdit('paste'),
    pasteAndMatch,
    { type: 'separator' },
    fieldEdit('selectAll'),
  ];
}
