/**
 * How large the slide is shown. The author chose a scale, or lets the slide fit its pane, whatever the pane's size is. A
 * scale of 1 shows a unit of the slide as a pixel.
 */
import { createStore } from 'zustand/vanilla';

export interface ZoomState {
  readonly choice: 'fit' | number;
  /** The scale at which the slide fits its pane. The canvas measures it. */
  readonly fitScale: number;
}

const LEAST_ZOOM = 0.1;
const MOST_ZOOM = 8;
const STEPS = [0.1, 0.25, 0.33, 0.5, 0.67, 0.75, 1, 1.25, 1.5, 2, 3, 4, 6, 8];
/** Two scales that are told with the same percentage. */
const SAME = 0.005;

export const zoomStore = createStore<ZoomState>(() => ({ choice: 'fit', fitScale: 1 }));

export function viewScale({ choice, fitScale }: ZoomState = zoomStore.getState()): number {
  return choice === 'fit' ? fitScale : choice;
}

export function limitedZoom(scale: number): number {
  return Math.min(Math.max(scale, LEAST_ZOOM), MOST_ZOOM);
}

export function zoomTo(scale: number): void {
  zoomStore.setState({ choice: limitedZoom(scale) });
}

export function zoomToFit(): void {
  zoomStore.setState({ choice: 'fit' });
}

export function zoomIn(): void {
  const scale = viewScale();
  zoomTo(STEPS.find((step) => step > scale + SAME) ?? MOST_ZOOM);
}

export function zoomOut(): void {
  const scale = viewScale();
  zoomTo(STEPS.findLast((step) => step < scale - SAME) ?? LEAST_ZOOM);
}

export function setFitScale(fitScale: number): void {
  if (fitScale !== zoomStore.getState().fitScale) zoomStore.setState({ fitScale });
}
