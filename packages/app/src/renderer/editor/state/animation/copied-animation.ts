/** The animation that was copied last in this window. */
import { createStore } from 'zustand/vanilla';
import type { CopiedAnimation } from '../../plans/animation/copying/copy.ts';

export const copiedAnimation = createStore<{ readonly copy: CopiedAnimation | null }>(() => ({ copy: null }));
