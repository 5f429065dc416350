/** Every theme for a new presentation. The chosen one is shown large on the stage, with the button that uses it. */
import { ChevronLeft } from 'lucide';
import type { ReactNode } from 'react';
import { text } from '@velmora/core/interface/text/current-text';
import type { NewPresentationTheme } from '../../../shared/contracts/new-presentations.ts';
import { IconButton } from '../../kit/controls/icon-button.tsx';
import { ThemeCatalog, type ThemeCatalogProps } from '../../theme-picker/theme-catalog.tsx';

/**
 * What is picked here reaches the catalog unchanged through the spread below. Another prop of the
 * catalog has to be added to this list before a caller can pass it.
 */
export interface AllThemesPaneProps extends Pick<
  ThemeCatalogProps,
  'themes' | 'catalog' | 'busy' | 'fullKeyboardAccess' | 'empty' | 'reveal' | 'onRevealed' | 'onChoose' | 'onDelete'
> {
  /**
   * Handed to the catalog as onActivate.
   */
  readonly onCreate: (theme: NewPresentationTheme) => void;
  readonly onBack: () => void;
  /**
   * Stands below the catalog, inside the section that is marked as busy.
   */
  readonly children: ReactNode;
}

/**
 * Whatever isn't taken out by name stays in `catalogue`. The pane itself reads two of those
 * values, `busy` and `fullKeyboardAccess`, and still passes them on. The props written after the
 * spread would win over spread ones of the same name.
 */
export function AllThemesPane({ onCreate, onBack, children, ...catalogue }: AllThemesPaneProps) {
  const { back, allThemes } = text.welcome;
  return (
    <section className="welcome-pane is-browsing" aria-busy={catalogue.busy}>
      <div className="welcome-catalog-head">
        <IconButton
          className="welcome-back"
          icon={ChevronLeft}
          label={back.label}
          info={back.info}
          tabIndex={catalogue.fullKeyboardAccess ? 0 : -1}
          onClick={onBack}
        />
        <h2>{allThemes.label}</h2>
      </div>
      <ThemeCatalog
        {...catalogue}
        prefix="welcome-catalog"
        label={text.themes.label}
        returnCreates
        info={({ name }) => text.themes.theme(name)}
        onActivate={onCreate}
      />
      {children}
    </section>
  );
}
