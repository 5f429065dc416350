/** Shows or hides the column at one side of the window. */
import { text } from '@velmora/core/interface/text/current-text';
import { PanelLeft, PanelRight } from 'lucide';
import { Icon } from '../../../kit/controls/icon.tsx';

/**
 * Draws one button for either side column: `column` picks the icon, class and info texts, and
 * `visible` picks between the label for hiding and the one for showing. It keeps no state, so
 * after `onToggle` the parent has to pass the new `visible`. Cancelling the mouse down leaves the
 * focus where it was.
 */
export interface PaneToggleProps {
  readonly column: 'sidebar' | 'inspector';
  readonly visible: boolean;
  readonly disabled?: boolean;
  readonly onToggle?: () => void;
}

export function PaneToggle({ column, visible, disabled = false, onToggle }: PaneToggleProps) {
  const { toolbar } = text;
  const isSidebar = column === 'sidebar';
  const [hide, show] = isSidebar
    ? [toolbar.hideSidebar, toolbar.showSidebar]
    : [toolbar.hideInspector, toolbar.showInspector];
  return (
    <button
      type="button"
      className={`scene-tool ${isSidebar ? 'scene-navigation-toggle' : 'scene-panel-toggle'}`}
      aria-label={visible ? hide : show}
      aria-expanded={visible}
      disabled={disabled}
      data-info-title={toolbar[column].title}
      data-info={toolbar[column].info}
      onMouseDown={(event) => event.preventDefault()}
      onClick={onToggle}
    >
      <Icon of={isSidebar ? PanelLeft : PanelRight} />
    </button>
  );
}
