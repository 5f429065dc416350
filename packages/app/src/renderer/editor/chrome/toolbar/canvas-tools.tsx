/** The tools over the canvas. Those whose command can't run yet aren't there. */
import type { AppCommandId } from '@velmora/core/interface/commands/command-keys';
import { commandAvailability, type MenuState } from '@velmora/core/interface/commands/menu-state';
import { text } from '@velmora/core/interface/text/current-text';
import type { InfoRow } from '@velmora/core/interface/text/entry-shapes';
import { Box, ChartColumn, Image, MessageSquare, Shapes, Table, Type } from 'lucide';
import { Icon, type IconNode } from '../../../kit/controls/icon.tsx';
import { encodeInfoRows } from '../../../kit/help/info-rows.ts';
import { readOnlyReason } from '../../canvas/pointer/read-only-reason.ts';
import { dispatchCommand, offersCommand } from '../../commands/dispatch.ts';
import { useMenuState } from '../../commands/menu-state/menu-state.ts';
import { useRuntime } from '../../state/editor-page.ts';
import { editorUi, setEditorUi, useEditorUi } from '../../state/editor-ui-store.ts';
import { AgentToggle } from './agent-toggle.tsx';
import { LibraryPopover } from './library-popover.tsx';

/**
 * The name does several jobs: it finds the words in the interface text, serves as the key in the
 * list, and is compared with the armed tool to show the button as pressed.
 */
interface CanvasTool {
  readonly name: 'text' | 'table' | 'chart' | 'shape' | 'media' | 'model' | 'comment';
  readonly command: AppCommandId;
  readonly icon: IconNode;
}

/**
 * The buttons appear in this order, less those whose command isn't offered.
 */
const INSERT_TOOLS: readonly CanvasTool[] = [
  { name: 'text', command: 'insert-text', icon: Type },
  { name: 'table', command: 'insert-table', icon: Table },
  { name: 'chart', command: 'insert-chart', icon: ChartColumn },
  { name: 'shape', command: 'shape-library', icon: Shapes },
  { name: 'media', command: 'insert-media', icon: Image },
  { name: 'model', command: 'import-model', icon: Box },
];
/**
 * Kept out of the list above because it has its own group, its own condition for being enabled,
 * and commentMode as its pressed state.
 */
const COMMENT_TOOL: CanvasTool = { name: 'comment', command: 'toggle-comments', icon: MessageSquare };

/** What is open over the page only holds the tools for a while: they look as before and say why they wait. */
const unheld = (state: MenuState) => commandAvailability({ ...state, frozen: false });

/** Why there is nothing that could take a new object. */
function missingPlace({ hasPresentation, lightTable, themeMode, hasSlide, hasSlides }: MenuState): string | null {
  // Without a presentation no reason is given at all. The order matters: the light table is asked
  // about before the slide, so its reason wins when both apply.
  if (!hasPresentation) return null;
  if (lightTable) return text.inspector.noCanvas;
  // A theme being edited takes new objects too, so no slide is needed there. Otherwise the words
  // depend on whether the presentation has no slides or just none at hand.
  return themeMode || hasSlide ? null : text.inspector.heading.noSelection(true, !hasSlides);
}

/**
 * Two different questions are answered here: a tool whose command isn't offered is left out, while
 * one that is offered but can't be used now stays and is disabled.
 */
export function CanvasTools() {
  const canInsert = useMenuState((state) => unheld(state).canvasInsertable && !state.lightTable);
  // Commenting asks for less than inserting: the command state must be available, but the canvas
  // needn't be able to take an object.
  const canComment = useMenuState((state) => unheld(state).available && !state.lightTable);
  // Any placement tool other than text counts as the shape tool, and so does drawing a path. With
  // the text tool armed, 'text' wins whatever the path state is.
  const armed = useEditorUi(({ placementTool, pathDrawing }) =>
    placementTool === 'text' ? 'text' : placementTool !== null || pathDrawing !== false ? 'shape' : null,
  );
  const isLibraryOpen = useEditorUi((ui) => ui.primitiveLibrary !== null);
  const commentMode = useEditorUi((state) => state.commentMode);
  // When nothing is left, the whole group goes, and the library popover with it.
  const insertTools = INSERT_TOOLS.filter(({ command }) => offersCommand(command));
  return (
    <>
      {insertTools.length > 0 && (
        <div className="is-insert" role="group" aria-label={text.canvasTools.label}>
          {insertTools.map((tool) => (
            <ToolButton
              key={tool.name}
              tool={tool}
              disabled={!canInsert}
              pressed={armed === tool.name || (tool.name === 'shape' && isLibraryOpen)}
            />
          ))}
          <LibraryPopover />
        </div>
      )}
      {offersCommand(COMMENT_TOOL.command) && (
        <div className="is-comment">
          <ToolButton tool={COMMENT_TOOL} disabled={!canComment} pressed={commentMode} />
        </div>
      )}
      <AgentToggle />
    </>
  );
}

/**
 * The caller decides both states, as they differ between inserting and commenting. The button
 * itself finds out why it is held or disabled.
 */
interface ToolButtonProps {
  readonly tool: CanvasTool;
  readonly disabled: boolean;
  readonly pressed: boolean;
}

function ToolButton({ tool: { name, command, icon }, disabled, pressed }: ToolButtonProps) {
  // The wider type makes rows optional for every tool, so that entries with and without them are
  // read in the same way.
  const words: { readonly title: string; readonly info: string; readonly rows?: readonly InfoRow[] } =
    text.canvasTools[name];
  const isHeld = useMenuState((state) => state.frozen);
  // A pause of the input is named before a reason for being read-only.
  const paused = useRuntime((state) => state.inputPausedReason ?? readOnlyReason(state));
  const missing = useMenuState(missingPlace);
  // Being held comes first, but not for a pressed tool. For an enabled tool, held gives the held
  // words if it isn't pressed and null if it is. A disabled tool that isn't held names the pause
  // or read-only reason, and the missing place only if there is neither.
  const reason = isHeld && !pressed ? text.heldBySurface : disabled ? (paused ?? missing) : null;
  return (
    <button
      type="button"
      className="scene-tool"
      aria-label={words.title}
      aria-pressed={pressed || undefined}
      disabled={disabled}
      data-placement-tool={name}
      data-info-title={words.title}
      data-info={words.info}
      data-info-keys={encodeInfoRows(words.rows)}
      data-info-reason={reason ?? undefined}
      onMouseDown={(event) => event.preventDefault()}
      onClick={() => {
        // With the library open, a second click on the shape tool closes it directly. It asks the
        // store at the time of the click, not a value from the last render.
        if (name === 'shape' && editorUi().primitiveLibrary) setEditorUi({ primitiveLibrary: null });
        else void dispatchCommand(command);
      }}
    >
      <Icon of={icon} />
      <span className="scene-tool-label">{words.title}</span>
    </button>
  );
}
