/**
 * What the editor's page itself is doing: its modes, the tool that waits for the canvas, and what stands open there.
 * What the author wants to see for good is in `view-store.ts`.
 */
import type { text } from '@velmora/core/interface/text/current-text';
import type { Crop } from '@velmora/core/objects/records/property-values';
import type { ImageNode } from '@velmora/core/scene/node-types';
import { useStore } from 'zustand';
import { createStore } from 'zustand/vanilla';
import type { SelectedPathPoint } from './canvas-slots.ts';

/** A kind of the shape library, lines among them. Pen and pencil draw instead of placing. */
export type PlacedShape = Exclude<keyof (typeof text)['shapeLibrary']['shapes'], 'pen' | 'pencil'>;

/** What a press on the canvas will place. */
export type PlacementTool = 'text' | PlacedShape | { readonly icon: string };

/** Whoever opened something on the canvas. Only they see and close it. */
export type CanvasOwner = object;

/** How an edit on the canvas ends: false when it can't. */
export type EndEdit = () => boolean;

type ScaleMode = ImageNode['scaleMode'];

/** What panels show of an open crop, and change of it. Another record comes with every change. */
export interface CropControls {
  readonly objectId: string;
  readonly scaleMode: ScaleMode;
  readonly crop: Crop;
  /** It differs from the crop that pictures have at first. */
  readonly canReset: boolean;
  setScaleMode(scaleMode: ScaleMode): void;
  /** Tried out until it is settled. */
  setScale(scale: number): void;
  /** What was tried out since becomes one step back inside the crop. */
  settle(): void;
  /** Back to what was settled last. */
  revert(): void;
  reset(): void;
  cancel(): void;
  commit(): boolean;
}

/** The crop of a picture as it is being edited. */
export interface OpenCrop {
  readonly controller: CropControls;
  commit(): boolean;
  cancel(): void;
}

export type CanvasOpen = { readonly by: CanvasOwner } & (
  | { readonly kind: 'text'; readonly id: string; readonly end: EndEdit }
  | { readonly kind: 'crop'; readonly crop: OpenCrop }
  | {
      readonly kind: 'path';
      readonly edit: { readonly objectId: string; readonly selected: Omit<SelectedPathPoint, 'objectId'> | null };
    }
);

export interface EditorUiState {
  readonly commentMode: boolean;
  readonly lightTable: boolean;
  readonly inspectorVisible: boolean;
  /** Below the canvas, whenever a step is selected. */
  readonly timelineVisible: boolean;
  /** The inspector shows what is selected, the settings of the presentation, or what some people can't read. */
  readonly inspectorMode: 'selection' | 'presentation' | 'accessibility';
  /** The accessibility check was asked for, and takes the keyboard as soon as it stands. */
  readonly checkAwaitsKeys: boolean;
  /** The style of generated pictures that the author wants to write in the settings, until its field stands. */
  readonly awaitedStyle: 'imageStyle' | 'backgroundImageStyle' | null;
  /** The author wants to write there, and types as soon as it stands. */
  readonly awaitedWords: 'notes' | 'outline' | null;
  /** The tab that was chosen last. An object without it shows another one. */
  readonly inspectorTab: string | null;
  readonly versionHistoryOpen: boolean;
  /** The presentation's name is a field. Another number is another field. */
  readonly renaming: number | null;
  /** The presentation lies where Obsidian can open it. */
  readonly inObsidianVault: boolean;
  /** The author types the number of the slide to go to. */
  readonly choosingSlide: boolean;

  readonly placementTool: PlacementTool | null;
  readonly pathDrawing: false | 'pen' | 'pencil';
  readonly primitiveLibrary: 'shape' | 'icon' | null;
  readonly mediaDropTargetId: string | null;
  /** The line of a gradient or the anchor point of an object, edited on the canvas. */
  readonly objectEditor: { readonly kind: 'gradient' | 'anchor'; readonly objectId: string } | null;
  readonly canvasOpen: CanvasOpen | null;
  /** A drawing that isn't finished. */
  readonly drawing: { readonly by: CanvasOwner; readonly end: EndEdit } | null;
  readonly guidesVisible: boolean;
  readonly gridVisible: boolean;
  /** The tool with which objects in space are moved. */
  readonly manipulatorTool: 'move' | 'rotate' | 'scale';
  /** A section is selected instead of slides. */
  readonly selectedSectionId: string | null;
}

export const INITIAL_UI: EditorUiState = {
  commentMode: false,
  lightTable: false,
  inspectorVisible: true,
  timelineVisible: false,
  inspectorMode: 'selection',
  checkAwaitsKeys: false,
  awaitedStyle: null,
  awaitedWords: null,
  inspectorTab: null,
  versionHistoryOpen: false,
  renaming: null,
  inObsidianVault: false,
  choosingSlide: false,
  placementTool: null,
  pathDrawing: false,
  primitiveLibrary: null,
  mediaDropTargetId: null,
  objectEditor: null,
  canvasOpen: null,
  drawing: null,
  guidesVisible: true,
  gridVisible: false,
  manipulatorTool: 'move',
  selectedSectionId: null,
};

export const editorUiStore = createStore<EditorUiState>(() => INITIAL_UI);

export const editorUi = (): EditorUiState => editorUiStore.getState();

/** Wakes nobody when everything is as it was. */
export function setEditorUi(change: Partial<EditorUiState>): void {
  const state = editorUi();
  const differs = Object.entries(change).some(([key, value]) => state[key as keyof EditorUiState] !== value);
  if (differs) editorUiStore.setState(change);
}

export function useEditorUi<Answer>(read: (state: EditorUiState) => Answer): Answer {
  return useStore(editorUiStore, read);
}

/** No tool waits for the canvas any more. */
export function putDownTool(): void {
  setEditorUi({ placementTool: null, pathDrawing: false });
}
