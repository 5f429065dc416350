/** How large the slide is shown. */
import { percentText } from '@velmora/core/base/locales/sentence-numbers';
import { text } from '@velmora/core/interface/text/current-text';
import { Minus, Plus } from 'lucide';
import { useStore } from 'zustand';
import { IconButton } from '../../kit/controls/icon-button.tsx';
import { encodeInfoRows } from '../../kit/help/info-rows.ts';
import { dispatchCommand } from '../commands/dispatch.ts';
import { viewScale, zoomStore } from '../state/zoom-store.ts';

/**
 * Shows the scale as a whole percentage between a minus and a plus button; pressing the number
 * fits the slide. Nothing is changed here: the presses send commands, and the new scale comes back
 * through `zoomStore`. Each button cancels the mouse down, so that zooming doesn't take the focus
 * from the canvas or a field.
 */
export function ZoomControl() {
  // Rounded inside the selector, so changes within the same whole percent don't render again:
  // 0.801 and 0.804 both give 80.
  const percent = useStore(zoomStore, (state) => Math.round(viewScale(state) * 100));
  const { zoom } = text.app;
  return (
    <div
      className="scene-zoom-control scene-canvas-zoom"
      data-info-title={zoom.title}
      data-info={zoom.info}
      data-info-keys={encodeInfoRows(zoom.rows)}
    >
      <IconButton
        label={text.commands['zoom-out'].label}
        icon={Minus}
        onMouseDown={(event) => event.preventDefault()}
        onClick={() => void dispatchCommand('zoom-out')}
      />
      <button
        type="button"
        className="scene-icon-button scene-zoom"
        aria-label={zoom.label(percent)}
        data-info-title={text.commands['zoom-fit'].label}
        onMouseDown={(event) => event.preventDefault()}
        onClick={() => void dispatchCommand('zoom-fit')}
      >
        {percentText(percent, text.language)}
      </button>
      <IconButton
        label={text.commands['zoom-in'].label}
        icon={Plus}
        onMouseDown={(event) => event.preventDefault()}
        onClick={() => void dispatchCommand('zoom-in')}
      />
    </div>
  );
}
