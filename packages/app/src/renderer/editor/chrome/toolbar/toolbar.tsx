/** The strip across the top: the presentation's name, the tools over the canvas, and what is done with the whole. */
import { text } from '@velmora/core/interface/text/current-text';
import { type CSSProperties, type KeyboardEvent, type ReactNode, useLayoutEffect, useRef } from 'react';
import { ApplicationMenuButton } from '../../../kit/controls/application-menu-button.tsx';
import { FOCUSABLE, isFocusable, isTextEntry } from '../../../kit/focus/elements.ts';
import { takeKey } from '../../../kit/focus/taken-keys.ts';
import { dispatchCommand } from '../../commands/dispatch.ts';
import { useEditorUi } from '../../state/editor-ui-store.ts';
import { useView } from '../../state/view-store.ts';
import type { PaneArrangement } from '../pane-arrangement.ts';
import { CanvasTools } from './canvas-tools.tsx';
import { centerTools } from './centering.ts';
import { CollaborationControl } from './collaboration-control.tsx';
import { DocumentNameControl } from './document-name.tsx';
import { PaneToggle } from './pane-toggle.tsx';
import { PresentButton } from './present-button.tsx';

/**
 * Lays the strip out in three parts and moves the focus within it. ToolbarFrame takes the parts as
 * nodes, with the widths that its start and end should match, and EditorToolbar fills it from the
 * view state and the pane arrangement. The toggles only send commands; the changed visibility
 * comes back through the stores and alters both the buttons and the widths.
 */
export interface ToolbarFrameProps {
  readonly startWidth: number;
  readonly endWidth: number;
  readonly start: ReactNode;
  readonly middle?: ReactNode;
  readonly end: ReactNode;
}

export function ToolbarFrame({ startWidth, endWidth, start, middle, end }: ToolbarFrameProps) {
  const header = useRef<HTMLElement>(null);
  // A layout effect runs once the header is in the page and before it is painted, so the ref is
  // set and the tools don't visibly jump. What `centerTools` returns is handed to React as the
  // cleanup.
  useLayoutEffect(() => centerTools(header.current!), []);
  const widths = { '--toolbar-start': `${startWidth}px`, '--toolbar-end': `${endWidth}px` };
  return (
    <header
      ref={header}
      className="scene-toolbar"
      role="toolbar"
      aria-label={text.toolbar.label}
      style={widths as CSSProperties}
      onKeyDownCapture={moveFocus}
    >
      <div className="scene-toolbar-start">
        <ApplicationMenuButton className="scene-tool" />
        {start}
      </div>
      <div className="scene-toolbar-middle">{middle}</div>
      <div className="scene-toolbar-end">{end}</div>
    </header>
  );
}

export function EditorToolbar({ panes }: { readonly panes: PaneArrangement }) {
  const slidesVisible = useView((view) => view.slidesVisible);
  const inspectorVisible = useEditorUi((ui) => ui.inspectorVisible);
  const lightTable = useEditorUi((ui) => ui.lightTable);
  const { widths, mediaBeside, layersBeside } = panes;
  // A pane counts only while it stands beside the column: with 220 for the left and 260 for media
  // this gives 480, or 220 when media is not beside it.
  const startWidth = widths.left + (mediaBeside ? widths.media : 0);
  const endWidth = widths.right + (layersBeside ? widths.layers : 0);
  // A hidden column gives its part the width 0, and so does the light table. On the light table
  // the sidebar's toggle reads as visible but can't be pressed.
  return (
    <ToolbarFrame
      startWidth={lightTable || !slidesVisible ? 0 : startWidth}
      endWidth={lightTable || !inspectorVisible ? 0 : endWidth}
      start={
        <>
          <PaneToggle
            column="sidebar"
            visible={slidesVisible || lightTable}
            disabled={lightTable}
            onToggle={() => void dispatchCommand('toggle-sidebar')}
          />
          <DocumentNameControl />
        </>
      }
      middle={<CanvasTools />}
      end={
        <>
          <CollaborationControl />
          <PresentButton />
          <PaneToggle
            column="inspector"
            visible={inspectorVisible}
            onToggle={() => void dispatchCommand('toggle-properties-pane')}
          />
        </>
      }
    />
  );
}

/** The arrow keys go from one control of the toolbar to the next, and round at its ends. In a field they move the caret. */
function moveFocus(event: KeyboardEvent): void {
  if (event.altKey || event.ctrlKey || event.metaKey || isTextEntry(event.target)) return;
  // Collected anew for each key, because controls such as the stop button come and go.
  const controls = [...event.currentTarget.querySelectorAll(FOCUSABLE)].filter(isFocusable);
  const place = controls.indexOf(event.target as HTMLElement);
  // React also passes on keys from popovers that are rendered elsewhere in the page. Their
  // controls are not inside the header, so they give -1 and keep their arrow keys.
  if (place < 0) return;
  // Adding the length before the remainder keeps the left step from going negative. With five
  // controls, right from 4 gives 0, and left from 0 gives 4.
  const targets: Readonly<Record<string, number>> = {
    Home: 0,
    End: controls.length - 1,
    ArrowRight: (place + 1) % controls.length,
    ArrowLeft: (place - 1 + controls.length) % controls.length,
  };
  const target = Object.hasOwn(targets, event.key) ? controls[targets[event.key]!] : undefined;
  if (!target) return;
  // This runs in the capture phase, so stopping the event here also keeps the key from the focused
  // control itself.
  takeKey(event);
  event.preventDefault();
  event.stopPropagation();
  target.focus();
}
