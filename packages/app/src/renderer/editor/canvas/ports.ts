/** What the canvas needs of those that lie above it in the order of the house. They hand it in. */
import type { Frame, LineEnd, Point } from '@velmora/core/objects/records/property-values';
import type { MenuPlace } from '@velmora/shell/desktop-shell';
import type { TableCell } from '../plans/table-tracks.ts';
import type { PlacementTool } from '../state/editor-ui-store.ts';
import type { OpenKind } from './pointer/open-kind.ts';

export type CanvasMenuTarget =
  /** With the cell of a table that was clicked. */
  | { readonly kind: 'object'; readonly objectId: string; readonly cell?: TableCell }
  /** On the empty slide, or beside it; `at` is the nearest place on the slide. */
  | { readonly kind: 'slide' | 'pasteboard'; readonly at: Point };

/** Where the author wants a new object: a frame or a line that was drawn, or a click. In units of the slide. */
export type Placed =
  | { readonly frame: Frame }
  | { readonly start: LineEnd; readonly end: LineEnd }
  | { readonly at: Point };

export interface CanvasPorts {
  /** The author asks for the menu of what is under the pointer. It is selected by then. */
  readonly openMenu?: (place: MenuPlace, target: CanvasMenuTarget) => void;
  /**
   * A double click opens the object: its words, its points, its picture. A click on a link opens it in its words. Answers
   * whether anything opened.
   */
  readonly openObject?: (objectId: string, kind: OpenKind | 'link', event: MouseEvent) => boolean;
  /** Opens the link of the selected object. */
  readonly editLink?: () => void;
  /** Puts what lies on the clipboard on the slide. */
  readonly paste?: () => void;
  /** Inserts what the tool is for. */
  readonly place?: (tool: PlacementTool, placed: Placed) => void;
  /** What is dropped on the slide. Answers false for what has no place there. */
  readonly drops?: CanvasDrops;
}

export interface CanvasDrops {
  /** Asked again and again while something is dragged over the slide: its data can't be read before it is dropped. */
  readonly takes: (data: DataTransfer) => boolean;
  /** @param objectId the picture or video that gets the file */
  readonly drop: (data: DataTransfer, at: Point, objectId: string | undefined) => void;
}
