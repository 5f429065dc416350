/** What a dialog shows that chooses a theme: the catalogue, and the answers below it. */
import { Dialog } from '@base-ui/react/dialog';
import { text } from '@velmora/core/interface/text/current-text';
import type { MouseEvent, ReactNode } from 'react';
import { DialogActions } from '../kit/dialogs/dialog-actions.tsx';
import { useFullKeyboardAccess } from '../kit/focus/full-keyboard-access.ts';
import { ThemeCatalog, type ThemeCatalogProps } from './theme-catalog.tsx';

/**
 * The page sets these four itself. What the tiles call onActivate is onChooseTheme here, so that a
 * tile and the confirming button lead to the same function.
 */
type CatalogProps = Omit<ThemeCatalogProps, 'prefix' | 'fullKeyboardAccess' | 'returnCreates' | 'onActivate'>;

export interface ThemeDialogPageProps extends CatalogProps {
  readonly title: string;
  readonly description: string;
  readonly cancelInfo: string;
  /**
   * Without a title, the label also heads the button's info.
   */
  readonly confirm: { readonly label: string; readonly title?: string; readonly info: string };
  /** Why the selected theme can't be chosen. */
  readonly reason?: string | undefined;
  readonly leading: ReactNode;
  readonly status: ReactNode;
  readonly onContextMenu?: (event: MouseEvent) => void;
  /**
   * Called with the whole theme, by a double click or Return on a tile and by the confirming
   * button.
   */
  readonly onChooseTheme: NonNullable<ThemeCatalogProps['onActivate']>;
  readonly onClose: () => void;
}

/**
 * What isn't named here is passed to ThemeCatalog as it is. The reason is named, so it only
 * disables the confirming button and explains it; tiles learn of a refusal through standing. The
 * button is also disabled while busy or when no theme is selected.
 */
export function ThemeDialogPage({
  title,
  description,
  cancelInfo,
  confirm,
  reason,
  leading,
  status,
  onContextMenu,
  onChooseTheme,
  onClose,
  ...catalog
}: ThemeDialogPageProps) {
  const { fullKeyboardAccess } = useFullKeyboardAccess();
  // The rest of the props is called catalog and has a catalog of its own, the ShownCatalogue. Its
  // selected theme is what the button confirms, even if the author never picked one and it is just
  // the first shown.
  const { selected } = catalog.catalog;
  return (
    <>
      <Dialog.Title>{title}</Dialog.Title>
      <Dialog.Description className="dialog-description">{description}</Dialog.Description>
      <div className="dialog-body" onContextMenu={onContextMenu}>
        <ThemeCatalog
          {...catalog}
          prefix="theme-chooser"
          returnCreates
          fullKeyboardAccess={fullKeyboardAccess}
          onActivate={onChooseTheme}
        />
      </div>
      <DialogActions leading={leading} status={status}>
        <button
          type="button"
          className="button"
          data-info-title={text.dialog.cancel}
          data-info={cancelInfo}
          onClick={onClose}
        >
          {text.dialog.cancel}
        </button>
        <button
          type="button"
          className="button primary"
          disabled={catalog.busy || !selected || reason !== undefined}
          data-info-title={confirm.title ?? confirm.label}
          data-info={confirm.info}
          data-info-reason={reason}
          onClick={() => selected && onChooseTheme(selected)}
        >
          {confirm.label}
        </button>
      </DialogActions>
    </>
  );
}
