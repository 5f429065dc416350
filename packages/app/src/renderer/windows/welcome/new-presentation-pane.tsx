/** The first three themes, the way to all of them, and below them whatever else opens a presentation. */
import { ChevronRight } from 'lucide';
import type { ReactNode, Ref } from 'react';
import { text } from '@velmora/core/interface/text/current-text';
import type { NewPresentationTheme } from '../../../shared/contracts/new-presentations.ts';
import { Icon } from '../../kit/controls/icon.tsx';
import { ExamplesCheckbox, type ExamplesCheckboxProps } from '../../theme-picker/examples-checkbox.tsx';
import { ThemeTileGroup } from '../../theme-picker/theme-tile-group.tsx';

export interface NewPresentationPaneProps {
  /**
   * The themes shown as tiles here, not all there are. The button to all themes appears when
   * themeCount is larger: with three tiles and three themes it is absent, with a fourth theme it
   * appears and shows 4.
   */
  readonly themes: readonly NewPresentationTheme[];
  /** How many there are in all. */
  readonly themeCount: number;
  /**
   * Null while no tile is selected. The pane doesn't keep the selection: onSelect reports a
   * change, and the caller passes the new id back.
   */
  readonly selectedId: string | null;
  readonly busy: boolean;
  /** Nothing stands below, so the first theme is shown large. */
  readonly roomy: boolean;
  readonly fullKeyboardAccess: boolean;
  /**
   * Handed to the tile group for when it has no themes to show.
   */
  readonly empty: ReactNode;
  readonly groupRef: Ref<HTMLDivElement>;
  readonly examples: ExamplesCheckboxProps;
  readonly onSelect: (id: string) => void;
  readonly onCreate: (theme: NewPresentationTheme) => void;
  readonly onAllThemes: () => void;
  /**
   * Gets the button that was clicked, so the caller can relate what it opens to that element.
   */
  readonly onOpen: (button: HTMLButtonElement) => void;
  readonly children: ReactNode;
}

/**
 * The tile group gets both onSelect and onCreate, the latter as its onActivate. While busy, the
 * section says so to assistive technology, the tile group is told, and the button that opens a
 * presentation is disabled; the button to all themes stays usable.
 */
export function NewPresentationPane(props: NewPresentationPaneProps) {
  const { themes, themeCount, busy, roomy, fullKeyboardAccess } = props;
  // `themes` is renamed because the props already use that name for the themes themselves; `tiles`
  // holds the texts about them. Their info counts from one, so the tile at index 0 is described
  // with "1".
  const { newPresentation, allThemes, openInfo, themes: tiles } = text.welcome;
  // Taken from the command's own text, so the button and the command have the same label.
  const open = text.commands['open-presentation'].label;
  const tabIndex = fullKeyboardAccess ? 0 : -1;
  return (
    <section className={roomy ? 'welcome-pane is-roomy' : 'welcome-pane'} aria-busy={busy}>
      <div className="welcome-heading">
        <h2>{newPresentation}</h2>
        {themeCount > themes.length && (
          <button
            type="button"
            className="scene-icon-button welcome-all-themes"
            tabIndex={tabIndex}
            data-info-title={allThemes.label}
            data-info={allThemes.info}
            onClick={props.onAllThemes}
          >
            {allThemes.label}
            <span className="welcome-all-themes-count">{themeCount}</span>
            <Icon of={ChevronRight} />
          </button>
        )}
      </div>
      <ThemeTileGroup
        prefix="welcome-theme"
        label={tiles.label}
        themes={themes}
        selectedId={props.selectedId}
        busy={busy}
        clickCreates
        returnCreates
        keys
        groupRef={props.groupRef}
        info={({ name }, index) => tiles.info(name, String(index + 1))}
        empty={props.empty}
        onSelect={props.onSelect}
        onActivate={props.onCreate}
      />
      <ExamplesCheckbox className="welcome-examples" {...props.examples} />
      {props.children}
      <div className="welcome-actions">
        <button
          type="button"
          className="button welcome-open"
          disabled={busy}
          tabIndex={tabIndex}
          data-info-title={open}
          data-info={openInfo}
          onClick={(event) => props.onOpen(event.currentTarget)}
        >
          {open}
        </button>
      </div>
    </section>
  );
}
