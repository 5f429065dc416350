/** What an editor window shows: a presentation with everything around it, or the same frame while one opens. */
import './editor.css';
import { type MouseEvent as ReactMouseEvent, useEffect } from 'react';
import { useDialogStands } from '../../kit/dialogs/dialog-stack.ts';
import { EditorHostContext } from '../../kit/editor-host.ts';
import { ReturnFocusContext } from '../../kit/focus/return-focus.ts';
import { usePaneWidth } from '../../kit/stored/pane-widths.ts';
import { failureSentence } from '../../session/failure-sentences.ts';
import { ThemeChooserDialog } from '../../theme-picker/chooser-dialog.tsx';
import { Inspector } from '../inspector/frame/inspector.tsx';
import { AgentChatPane } from '../panes/agent/agent-pane.tsx';
import { CommentsPane } from '../panes/comments/comments-pane.tsx';
import { openObjectMenu } from '../panes/canvas/context-menus.ts';
import { LayersPane } from '../panes/layers/layers-pane.tsx';
import { OutlinePane } from '../panes/outline/outline-pane.tsx';
import { MediaPane } from '../panes/media/media-pane.tsx';
import { LightTable } from '../panes/navigator/light-table.tsx';
import { SlideNavigator } from '../panes/navigator/slide-navigator.tsx';
import { ExportReportPane } from '../panes/export-report/export-report-pane.tsx';
import { VersionsPane } from '../panes/versions/versions-pane.tsx';
import { ThemePages } from '../panes/navigator/theme-pages.tsx';
import { windowSession, presentationsBridge, useRuntime } from '../state/editor-page.ts';
import { useEditorSettings } from '../state/editor-settings.ts';
import { useEditorUi } from '../state/editor-ui-store.ts';
import { useExportReport } from '../state/export-report.ts';
import { useThemeShown } from '../state/theme-editing.ts';
import { finishEdits } from '../state/typed-names.ts';
import { useView } from '../state/view-store.ts';
import { CanvasPane } from './canvas-pane.tsx';
import { giveKeysToCanvas, useHostOfControls, useKeysOfGonePanes } from './editor-host.ts';
import { ChangeThemeDialog } from './dialogs/change-theme-dialog.tsx';
import { CleanUpDialog } from './dialogs/clean-up-dialog.tsx';
import { ThemeNameDialog } from './dialogs/theme-name-dialog.tsx';
import { LayoutChooserDialog } from './choosers/layout-chooser.tsx';
import { ExportProgressDialog } from './dialogs/export-progress-dialog.tsx';
import { CodePictureDialog } from './dialogs/code-picture.tsx';
import { GoToSlideDialog } from './dialogs/go-to-slide-dialog.tsx';
import { LayoutNameDialog } from './dialogs/layout-name-dialog.tsx';
import { LinkEditor } from './dialogs/link-editor.tsx';
import { ModelSheetDialog } from './dialogs/model-sheet.tsx';
import { MovieExportDialog } from './dialogs/movie-export.tsx';
import { ShowPreparation } from './dialogs/show-preparation.tsx';
import { SaveVersionDialog } from './dialogs/save-version-dialog.tsx';
import { TextRevisionPreview } from './dialogs/text-revision.tsx';
import { PublishThemeDialog } from './dialogs/publish-theme.tsx';
import { ViewLinkDialog } from './dialogs/view-link.tsx';
import { WebVideoDialog } from './dialogs/web-video-dialog.tsx';
import { DialogNotices, NoticeHost } from './notices/notice-host.tsx';
import { usePaneArrangement } from './pane-arrangement.ts';
import { installPressGuard } from './press-guard.ts';
import { ShortcutsPanelHost } from './shortcuts-panel.tsx';
import { DocumentName } from './toolbar/document-name.tsx';
import { EditorToolbar, ToolbarFrame } from './toolbar/toolbar.tsx';
import { PaneToggle } from './toolbar/pane-toggle.tsx';
import { Workspace } from './workspace.tsx';

/**
 * An opening frame wins over a session: while something opens, the presentation isn't rendered
 * even if its id is already given. With both null neither shell stands, but the dialogs are still
 * mounted.
 */
export interface EditorRootProps {
  /** The presentation that is shown. */
  readonly session: string | null;
  /** What is being opened. */
  readonly openingFrame: { readonly name: string } | null;
}

/**
 * The order of nesting matters: the host of the controls, the return of focus and the dialog
 * notices are contexts, so whatever needs them has to stand inside.
 */
export function EditorRoot({ session, openingFrame }: EditorRootProps) {
  const host = useHostOfControls();
  // Both calls return the function that undoes them, and the cleanup runs the two when the
  // window's root unmounts. The empty list of dependencies keeps one press guard and one flush
  // binding for the root's whole life, whichever presentation is shown. Binding them in the shell
  // instead would tie them to a single session.
  useEffect(() => {
    const ends = [installPressGuard(window), windowSession().runtime.bindFlush(finishEdits)];
    return () => {
      for (const end of ends) end();
    };
  }, []);
  // The session is the key of the shell, so another presentation mounts a new shell and no local
  // state of the old one is carried over. The dialogs listed after it have no such key and outlive
  // the change. Each of them is always rendered here and gets no word from this component on
  // whether it is open.
  return (
    <EditorHostContext value={host}>
      <ReturnFocusContext value={giveKeysToCanvas}>
        <DialogNotices>
          {openingFrame ? <OpeningShell name={openingFrame.name} /> : session !== null && <AppShell key={session} />}
          <ExportProgressDialog />
          <MovieExportDialog />
          <ShowPreparation />
          <CleanUpDialog />
          <LayoutChooserDialog />
          <LayoutNameDialog />
          <SaveVersionDialog />
          <GoToSlideDialog />
          <ChangeThemeDialog />
          <ThemeNameDialog />
          <WebVideoDialog />
          <ViewLinkDialog />
          <PublishThemeDialog />
          <CodePictureDialog />
          <ModelSheetDialog />
          <ThemeChooserDialog host={presentationsBridge()} failureWords={failureSentence} />
        </DialogNotices>
      </ReturnFocusContext>
    </EditorHostContext>
  );
}

/**
 * Settles what each column shows and hands the finished panes to the workspace. Conditions are
 * tested in a fixed order, and the first that holds takes the column, so several may be true at
 * once.
 */
function AppShell() {
  const slidesVisible = useView((view) => view.slidesVisible);
  const sidebarView = useView((view) => view.sidebarView);
  const showAiTools = useEditorSettings((settings) => settings.showAiTools);
  const inspectorVisible = useEditorUi((ui) => ui.inspectorVisible);
  const lightTable = useEditorUi((ui) => ui.lightTable);
  const commentMode = useEditorUi((ui) => ui.commentMode);
  const versionsOpen = useEditorUi((ui) => ui.versionHistoryOpen);
  // The light table stands in the left column, so that column counts as visible for the
  // arrangement even when the slides are hidden. The workspace gets the two flags separately.
  const panes = usePaneArrangement(slidesVisible || lightTable, inspectorVisible);
  const isThemeShown = useThemeShown();
  // The report belongs to one session. Before there is a snapshot the id is undefined, and it is
  // passed on as such.
  const report = useExportReport(useRuntime(({ snapshot }) => snapshot?.sessionId));
  // React would write a false data attribute out as the text "false", which a selector for the
  // bare attribute still matches. Turning false into undefined leaves the attribute away.
  const isBehindDialog = useDialogStands();
  const layersOpen = useView((view) => view.layersOpen);
  const mediaOpen = useView((view) => view.mediaOpen);
  // The state of the panes becomes one string because the hook compares it by value; an array
  // would be a new one at each render. With only the slides and the inspector open, closing the
  // inspector turns one "true" into "false", and the hook then looks whether the keyboard was left
  // nowhere.
  useKeysOfGonePanes([slidesVisible, sidebarView, lightTable, inspectorVisible, layersOpen, mediaOpen].join(' '));
  // On the left the theme's pages go before the light table, and that before the sidebar's view.
  // An agent view with the AI tools switched off falls through to the slide navigator. On the
  // right versions go before comments, comments before an export report, and the inspector is what
  // remains; a report also gives way while the theme is shown. The light table replaces the canvas
  // pane in the middle, so it gets a notice host of its own. Layers and media each stand beside or
  // below, never both.
  return (
    <div className="scene-app-shell" data-behind-dialog={isBehindDialog || undefined}>
      <EditorToolbar panes={panes} />
      <Workspace
        panes={panes}
        lightTable={lightTable}
        slidesVisible={slidesVisible}
        inspectorVisible={inspectorVisible}
        navigation={
          <div className={`scene-navigation-pane${panes.mediaBeside ? ' has-media-beside' : ''}`}>
            {panes.mediaBeside && <MediaPane column={{ width: panes.widths.media, room: panes.mediaRoom }} />}
            {isThemeShown ? (
              <ThemePages />
            ) : lightTable ? (
              <LightTable />
            ) : sidebarView === 'agent' && showAiTools ? (
              <AgentChatPane />
            ) : sidebarView === 'outline' ? (
              <OutlinePane />
            ) : (
              <SlideNavigator />
            )}
            {panes.mediaBelow && <MediaPane />}
          </div>
        }
        inspector={
          <div className={`scene-properties-pane${panes.layersBeside ? ' has-layers-beside' : ''}`}>
            {panes.layersBeside && (
              <LayersPane
                column={{ width: panes.widths.layers, room: panes.layersRoom }}
                onObjectMenu={openLayerMenu}
              />
            )}
            {versionsOpen ? (
              <VersionsPane />
            ) : commentMode ? (
              <CommentsPane />
            ) : report && !isThemeShown ? (
              <ExportReportPane report={report} />
            ) : (
              <Inspector />
            )}
            {panes.layersBelow && <LayersPane onObjectMenu={openLayerMenu} />}
          </div>
        }
      >
        {lightTable ? (
          <div className="scene-light-table-notices">
            <NoticeHost />
          </div>
        ) : (
          <CanvasPane />
        )}
      </Workspace>
      <LinkEditor />
      <TextRevisionPreview />
      <ShortcutsPanelHost />
    </div>
  );
}

/**
 * Kept outside the component so that both places of the layers pane get the same function at each
 * render. The coordinates are those of the window's viewport, not of the row that was pressed.
 */
const openLayerMenu = ({ clientX: x, clientY: y }: ReactMouseEvent, objectId: string): void =>
  openObjectMenu({ x, y }, objectId);

/** The frame stands at once, and nothing moves when the presentation comes. */
function OpeningShell({ name }: { readonly name: string }) {
  // Widths and visibility come from the same stores that the real shell reads, so the columns
  // already have their final size. A hidden column counts as 0 in the toolbar.
  const widths = usePaneWidth((all) => all);
  const slidesVisible = useView((view) => view.slidesVisible);
  const inspectorVisible = useEditorUi((ui) => ui.inspectorVisible);
  // No arrangement is computed here: media and layers stay away, and infinite room means that the
  // window sets no limit to the columns. Both toggles are disabled, and aria-busy tells assistive
  // technology that the content is still to come.
  return (
    <div className="scene-app-shell" aria-busy="true">
      <ToolbarFrame
        startWidth={slidesVisible ? widths.left : 0}
        endWidth={inspectorVisible ? widths.right : 0}
        start={
          <>
            <PaneToggle column="sidebar" visible={slidesVisible} disabled />
            <DocumentName name={name} tag={null} />
          </>
        }
        end={<PaneToggle column="inspector" visible={inspectorVisible} disabled />}
      />
      <Workspace
        panes={{ widths, mediaBeside: false, layersBeside: false, leftRoom: Infinity, rightRoom: Infinity }}
        slidesVisible={slidesVisible}
        inspectorVisible={inspectorVisible}
        navigation={<nav className="scene-slide-navigation scene-slide-rail" />}
        inspector={<div className="scene-properties-pane" />}
      >
        <main className="scene-canvas-pane">
          <div className="scene-canvas-drop" />
        </main>
      </Workspace>
    </div>
  );
}
