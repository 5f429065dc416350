/** The three columns below the toolbar. The one in the middle keeps its least width, the others come and go. */
import { type ReactNode, useEffect, useRef, useState } from 'react';
import { type Pane, setPaneWidth } from '../../kit/stored/pane-widths.ts';
import { SidePaneDivider } from '../controls/side-pane-divider.tsx';
import type { PaneArrangement } from './pane-arrangement.ts';

export interface WorkspaceProps {
  readonly panes: Pick<PaneArrangement, 'widths' | 'mediaBeside' | 'layersBeside' | 'leftRoom' | 'rightRoom'>;
  /** The navigation takes the place of the canvas as well. */
  readonly lightTable?: boolean;
  readonly slidesVisible: boolean;
  readonly inspectorVisible: boolean;
  readonly navigation: ReactNode;
  readonly inspector: ReactNode;
  /** The canvas, with what stands below it. Over the light table only its notices are left. */
  readonly children: ReactNode;
}

export function Workspace(props: WorkspaceProps) {
  const { panes, lightTable = false, slidesVisible, inspectorVisible, navigation, inspector, children } = props;
  const { widths, mediaBeside, layersBeside, leftRoom, rightRoom } = panes;
  const layersWidth = layersBeside ? widths.layers : 0;
  return (
    <div className="scene-workspace">
      <WorkspacePane
        side="left"
        controls="left"
        visible={slidesVisible || lightTable}
        expanded={lightTable}
        width={widths.left}
        beside={mediaBeside ? widths.media : 0}
        room={leftRoom}
      >
        {navigation}
      </WorkspacePane>
      {children}
      <WorkspacePane
        side="right"
        controls="right"
        visible={inspectorVisible}
        width={widths.right}
        beside={layersWidth}
        room={rightRoom}
      >
        {inspector}
      </WorkspacePane>
    </div>
  );
}

interface WorkspacePaneProps {
  readonly side: 'left' | 'right';
  readonly controls: Pane;
  readonly visible: boolean;
  /** It takes the middle column, as wide as that is. */
  readonly expanded?: boolean;
  readonly width: number;
  /** The width of another pane on its left. */
  readonly beside: number;
  readonly room: number;
  readonly children: ReactNode;
}

/** A pane that hides slides away with what it shows, and lets go of that afterwards. */
function WorkspacePane(props: WorkspacePaneProps) {
  const { side, controls, visible, expanded = false, width, beside, room, children } = props;
  const element = useRef<HTMLDivElement>(null);
  const [isGone, setGone] = useState(!visible);
  const [isDragging, setDragging] = useState(false);
  if (visible && isGone) setGone(false);

  useEffect(() => {
    if (visible) return undefined;
    let isOver = false;
    const motions = element.current?.getAnimations() ?? [];
    void Promise.allSettled(motions.map(({ finished }) => finished)).then(() => {
      if (!isOver) setGone(true);
    });
    return () => {
      isOver = true;
    };
  }, [visible]);

  return (
    <div
      ref={element}
      className={`scene-workspace-pane is-${side}${expanded ? ' is-expanded' : ''}${isDragging ? ' is-resizing' : ''}`}
      style={expanded ? undefined : { width: visible ? width + beside : 0 }}
      data-pane-motion=""
      inert={!visible}
      aria-hidden={!visible || undefined}
    >
      <div className="scene-workspace-pane-content" style={{ width: expanded ? '100%' : width + beside }}>
        {!isGone && children}
      </div>
      {visible && !expanded && (
        <SidePaneDivider
          side={side}
          controls={controls}
          width={width}
          offset={side === 'right' ? beside : 0}
          room={() => room}
          onResize={setPaneWidth}
          onDraggingChange={setDragging}
        />
      )}
    </div>
  );
}
