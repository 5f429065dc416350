/** The middle of the window: the canvas with what lies over its edge, and the notes below it. */
import '../panes/canvas/headers.css';
import { text } from '@velmora/core/interface/text/current-text';
import { CanvasHost } from '../canvas/canvas-host.tsx';
import { openCodePictureSheet } from '../commands/code-pictures.ts';
import { dispatchCommand } from '../commands/dispatch.ts';
import { insertToolObject } from '../commands/insert.ts';
import { canvasDrops } from '../commands/media-drag.ts';
import { openEmptyFrame } from '../commands/place-media.ts';
import { HistoryToolButtons } from '../controls/history-tool-button.tsx';
import { SpaceTools } from '../controls/space-tools.tsx';
import { AgentAsk } from '../panes/canvas/agent-ask.tsx';
import { CommentPins } from '../panes/canvas/comment-pins.tsx';
import { openCanvasMenu } from '../panes/canvas/context-menus.ts';
import { GuideHandles } from '../panes/canvas/guide-handles.tsx';
import { MotionPathOverlay } from '../panes/canvas/motion-path.tsx';
import { StepHeader } from '../panes/canvas/step-header.tsx';
import { ThemeHeader } from '../panes/canvas/theme-header.tsx';
import { RulerStrips } from '../panes/canvas/ruler-strips.tsx';
import { issuesOfUnshownSlide, UnavailableView } from '../panes/canvas/unavailable-view.tsx';
import { FindBar } from '../panes/find/find-bar.tsx';
import { Filmstrip } from '../panes/navigator/filmstrip.tsx';
import { NotesPane } from '../panes/notes/notes-pane.tsx';
import { useRuntime, useRuntimeData } from '../state/editor-page.ts';
import { useThemeShown } from '../state/theme-editing.ts';
import { useView } from '../state/view-store.ts';
import { TimelinePanel } from '../timeline/panel.tsx';
import { NoticeHost } from './notices/notice-host.tsx';
import { SpokenSelection } from './spoken-selection.tsx';
import { ZoomControl } from './zoom-control.tsx';

/** What a double click on an object opens, where the canvas has nothing for it. */
function openObject(objectId: string, kind: string): boolean {
  // The two kinds open different things: code brings up its sheet, and an empty frame is handed
  // over by its id.
  if (kind === 'code') openCodePictureSheet({ objectId });
  else if (kind === 'fill') openEmptyFrame(objectId);
  // The answer tells the caller whether the double click was used. For any other kind nothing has
  // been opened and it is false.
  return kind === 'code' || kind === 'fill';
}

/**
 * Three states decide what is shown. A refused render puts its issues in place of the canvas, even
 * when a slide is active; without a slide there is a short message; otherwise the canvas is
 * mounted. What belongs to a slide, such as rulers, comment pins and the timeline, needs both an
 * active slide and a render that wasn't refused. The theme header, guide handles, find bar,
 * notices and zoom control are mounted in all three states.
 */
export function CanvasPane() {
  // This wish alone isn't enough: the notes also need an active slide, and give way while the
  // theme is shown.
  const notesVisible = useView((view) => view.notesVisible);
  const rulersVisible = useView((view) => view.rulersVisible);
  // The strip steps in only where the sidebar isn't showing slides: when they are switched off, or
  // when the agent has the sidebar. With slides visible and another sidebar view, it stays away
  // even if switched on. The theme being shown hides it as well.
  const showsFilmstrip = useView(
    (view) => view.filmstripVisible && (!view.slidesVisible || view.sidebarView === 'agent'),
  );
  const isThemeShown = useThemeShown();
  // Only whether there is an active slide matters here, not which one. Before the first snapshot
  // this is false, so the message for no slide appears.
  const hasSlide = useRuntime((state) => Boolean(state.snapshot?.document.selection.activeSlideId));
  // The issues double as the flag: null means that the render wasn't refused, and anything else
  // replaces the canvas.
  const refused = useRuntime(({ snapshot }) => (snapshot?.render.status === 'refused' ? snapshot.render.issues : null));
  // Unlike a refusal, these issues leave the canvas mounted and are shown along with it. When the
  // render is refused they are held back, so the two views never appear together.
  const unshown = useRuntimeData(issuesOfUnshownSlide);
  return (
    <main className="scene-canvas-pane">
      <div className={`scene-canvas-drop${rulersVisible ? ' has-rulers' : ''}`}>
        {refused ? (
          <UnavailableView issues={refused} />
        ) : hasSlide ? (
          <CanvasHost
            openMenu={openCanvasMenu}
            openObject={openObject}
            editLink={() => void dispatchCommand('edit-link', { surface: 'objects' })}
            paste={() => void dispatchCommand('paste', { surface: 'objects' })}
            place={(tool, placed) => void insertToolObject(tool, placed)}
            drops={canvasDrops}
          />
        ) : (
          <p className="scene-canvas-empty">{text.app.inspectorTarget.noSlide}</p>
        )}
        {hasSlide && !refused && <RulerStrips />}
        {unshown && !refused && <UnavailableView issues={unshown} />}
        {hasSlide && !refused && <StepHeader />}
        <ThemeHeader />
        <GuideHandles />
        {hasSlide && !refused && <MotionPathOverlay />}
        {hasSlide && !refused && <CommentPins />}
        {hasSlide && !refused && <AgentAsk />}
        <FindBar />
        <SpokenSelection />
        <NoticeHost />
        <HistoryToolButtons />
        {hasSlide && !refused && <SpaceTools />}
        <ZoomControl />
      </div>
      {hasSlide && !refused && <TimelinePanel />}
      {showsFilmstrip && !isThemeShown && <Filmstrip />}
      {notesVisible && hasSlide && !isThemeShown && <NotesPane />}
    </main>
  );
}
