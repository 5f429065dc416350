/** The library of shapes and icons, below the tool that opens it. What is chosen waits for a place on the canvas. */
import { Popover } from '@base-ui/react/popover';
import { text } from '@velmora/core/interface/text/current-text';
import { useRef } from 'react';
import { useSurface } from '../../../kit/dialogs/dialog-stack.ts';
import { focusAtOnce } from '../../../kit/focus/initial-focus.ts';
import { useGiveFocusBack } from '../../../kit/focus/return-focus.ts';
import { offersCommand } from '../../commands/dispatch.ts';
import { PrimitiveLibraryPicker } from '../../controls/primitive-library/primitive-library-picker.tsx';
import { setEditorUi, useEditorUi } from '../../state/editor-ui-store.ts';

/**
 * Opens the library whenever `primitiveLibrary` in the editor's UI state holds a noun, and closes
 * it by setting that to null. The selector finds the tool's button, which both anchors the popover
 * and is told apart from presses elsewhere. A choice is written to the same UI state as a
 * placement tool or a way of drawing paths, and then the library closes.
 */
const TOOL = '[data-placement-tool="shape"]';

export function LibraryPopover() {
  const noun = useEditorUi((ui) => ui.primitiveLibrary);
  const giveFocusBack = useGiveFocusBack();
  const popup = useRef<HTMLDivElement>(null);
  useSurface(noun !== null);
  const close = () => {
    setEditorUi({ primitiveLibrary: null });
    setTimeout(giveFocusBack, 0);
  };
  return (
    <Popover.Root
      open={noun !== null}
      onOpenChange={(open, { event }) => {
        // A press on the tool closes the library by itself.
        const isTool = event.target instanceof Element && event.target.closest(TOOL);
        // Only closing is handled here, because opening is up to the noun in the UI state.
        if (!open && !isTool) close();
      }}
    >
      <Popover.Portal>
        <Popover.Positioner
          className="popover-layer"
          side="bottom"
          sideOffset={8}
          anchor={() => document.querySelector(TOOL)}
        >
          <Popover.Popup
            ref={popup}
            className="popover"
            data-floating=""
            aria-label={text.objectLibrary.kinds.label}
            initialFocus={() => focusAtOnce(popup.current, popup.current?.querySelector('input'))}
          >
            {noun && (
              <PrimitiveLibraryPicker
                noun={noun}
                draws={offersCommand('draw-path')}
                onNoun={(primitiveLibrary) => setEditorUi({ primitiveLibrary })}
                onChoose={({ id, tool }) => {
                  // The two kinds of choice exclude each other, so each one clears the other's
                  // field. With a tool, path drawing is turned off. Without one, the id `pencil`
                  // gives the pencil and any other id gives the pen.
                  setEditorUi(
                    tool
                      ? { placementTool: tool, pathDrawing: false }
                      : { placementTool: null, pathDrawing: id === 'pencil' ? 'pencil' : 'pen' },
                  );
                  close();
                }}
              />
            )}
          </Popover.Popup>
        </Popover.Positioner>
      </Popover.Portal>
    </Popover.Root>
  );
}
