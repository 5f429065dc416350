/** Where things stand on a track. The styles put them there, by the seconds that the whole track shows. */
import type { CSSProperties } from 'react';

/** @param to where something ends that has a length */
export const at = (time: number, to?: number): CSSProperties => ({ '--t': time, '--to': to });
