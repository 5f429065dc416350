/** Asks what a theme is to be called: a new one, or one that the presentation has. */
import { text } from '@velmora/core/interface/text/current-text';
import { useStore } from 'zustand';
import { runThemeOperation } from '../../commands/themes.ts';
import { themeDialogs, type ThemeNaming } from '../../state/theme-dialogs.ts';
import { NameDialog, type NameRequest } from './name-dialog.tsx';

/**
 * `naming` in the store opens and closes the dialog: null passes through as a null request, and
 * closing sets it back to null.
 */
export function ThemeNameDialog() {
  const naming = useStore(themeDialogs, (state) => state.naming);
  return <NameDialog request={naming && requestFor(naming)} onClose={() => themeDialogs.setState({ naming: null })} />;
}

/**
 * Both kinds use the same dialog and differ in their words, the name that it starts with and the
 * operation that it runs.
 */
function requestFor(naming: ThemeNaming): NameRequest {
  const { newTheme, renameTheme } = text.theme.workspace;
  if (naming.kind === 'new') {
    return {
      ...newTheme,
      initialName: newTheme.name,
      onConfirm: (name) => runThemeOperation({ operation: 'create', name }),
    };
  }
  // Renaming finds its theme by `themeKey`; the old name only fills the field.
  const { themeKey, name: initialName } = naming;
  const onConfirm = (name: string) => runThemeOperation({ operation: 'rename', themeKey, name });
  return { ...renameTheme, initialName, onConfirm };
}
