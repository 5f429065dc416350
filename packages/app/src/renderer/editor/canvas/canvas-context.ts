/** What the parts of one canvas share. */
import type { WindowSession } from '../../session/window-session.ts';
import type { SlideSurface } from '../../slide-surface/materializer.ts';
import type { CanvasEditController } from '../state/canvas-open.ts';
import type { CanvasElements } from './canvas-elements.ts';
import type { CanvasStore } from './canvas-store.ts';
import type { LiveSpace } from './painting/live-space.ts';
import type { CanvasPainter } from './painting/painter.ts';
import type { CanvasPorts } from './ports.ts';
import type { ShownPage } from './shown-page.ts';
import type { CanvasViewport } from './viewport/viewport.ts';

/**
 * One bundle for each canvas, so its parts can be handed a single argument and all work on the
 * same store, painter and viewport. The fields can't be reassigned through this type, but what
 * they refer to changes: read the store anew instead of keeping an old state.
 */
export interface CanvasContext {
  readonly session: WindowSession;
  readonly elements: CanvasElements;
  readonly store: CanvasStore;
  readonly surface: SlideSurface<ShownPage>;
  readonly painter: CanvasPainter;
  readonly space: LiveSpace;
  readonly viewport: CanvasViewport;
  readonly edits: CanvasEditController;
  readonly ports: CanvasPorts;
}
