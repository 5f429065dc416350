/** What the author of a talk does with the mouse. The words of the interface are found in any language. */
import { readFile } from 'node:fs/promises';
import { join } from 'node:path';
import { expect } from 'vitest';
import { text } from '../../packages/core/src/interface/text/current-text.ts';
import { asks } from './export-menu.ts';
import { found } from './found.ts';
import type { PagePoint, TestWindow } from './start-application.ts';

const PATIENTLY = { timeout: 20_000 };

/** The middles of the cards on the slide, from 0 to 1. */
export const CARDS = [
  { words: 'Plan', x: 0.2, y: 0.3 },
  { words: 'Build', x: 0.5, y: 0.3 },
  { words: 'Show', x: 0.8, y: 0.3 },
];
/**
 * Half the size of a card, as a share of the slide. Plan reaches from 0.1 to 0.3 across and from
 * 0.15 to 0.45 down, and Build starts at 0.4, so the cards don't touch.
 */
const HALF = { x: 0.1, y: 0.15 };

/**
 * The folder has to be the one that begin types into the file dialog, because steps reads the
 * saved talk from there. It is first touched when steps is called, so it needn't exist yet.
 */
export function authorIn(window: TestWindow, folder: string) {
  const read = (script: string) => window.window.page.runScript(script);
  // The selector is put between single quotes, so it may contain double quotes only. A missing
  // element gives null.
  const boxOf = (selector: string) =>
    read(`document.querySelector('${selector}')?.getBoundingClientRect().toJSON() ?? null`) as Promise<DOMRect | null>;
  const count = (selector: string) => read(`document.querySelectorAll('${selector}').length`) as Promise<number>;
  // Turns shares of the slide into a point of the window: on a slide at x 200 that is 800 wide,
  // 0.5 gives 600. The box is read each time, as the slide may have moved since. It has to be on
  // the canvas already.
  const at = async ({ x, y }: PagePoint): Promise<PagePoint> => {
    const box = (await boxOf('.materialized-canvas-slide'))!;
    return { x: box.x + x * box.width, y: box.y + y * box.height };
  };
  /** Of the slide with the cards. */
  const steps = async (): Promise<readonly object[]> => {
    // Reads what is saved and not what is shown, so a poll on it also waits for the file. The
    // first slide that has steps counts.
    const { slides } = JSON.parse(await readFile(join(folder, 'presentation.velc'), 'utf8'));
    const saved = Object.values(slides) as { readonly steps?: readonly object[] }[];
    return saved.find((slide) => slide.steps)?.steps ?? [];
  };
  return {
    count,
    at,
    steps,
    /** Opens a slide, with what the inspector says of its animation. */
    async goTo(slide: number) {
      // Slides count from 1, the list from 0. The click is repeated until the thumbnail is the
      // active one.
      const click = async () => {
        await window.click(`.scene-thumbnail[data-number="${slide}"]`);
        return read(`document.querySelectorAll('.scene-thumbnail')[${slide - 1}].matches('.is-active')`);
      };
      await expect.poll(click, { ...PATIENTLY, interval: 300 }).toBe(true);
      await window.click('[role=tab][id$="-animate"]');
    },
    async middleOf(selector: string): Promise<PagePoint> {
      const { x, y, width, height } = await found(() => boxOf(selector));
      return { x: x + width / 2, y: y + height / 2 };
    },
    /** From the welcome screen to an empty second slide. */
    async begin() {
      await expect.poll(() => count('input[value="editorial"]'), PATIENTLY).toBe(1);
      await window.click(text.themes.examples.label);
      await window.click('input[value="editorial"]');
      await asks(window, text.fileDialog.newFolder);
      // What the field suggests is selected first, so that the folder replaces it.
      await window.press('Control+a');
      await window.type(folder);
      await window.press('Enter');
      await expect.poll(() => count('.materialized-canvas-slide:not([data-awaiting])'), PATIENTLY).toBe(1);
      await window.click(text.layouts.chooser.insert);
      await window.click('[data-layout-tile-key="blank"]');
      await expect.poll(() => count('.scene-thumbnail'), PATIENTLY).toBe(2);
      // The dialog has to be gone, or the next click would meet it instead of the slide.
      await expect.poll(() => count('[role=dialog]'), PATIENTLY).toBe(0);
    },
    /** Three cards that come in one after the other. */
    async makeCards() {
      for (const [index, { words, x, y }] of CARDS.entries()) {
        // The cards end at 0.45, so a click at 0.9 meets none of them.
        await window.click(await at({ x: 0.5, y: 0.9 }));
        await window.press('r');
        await window.pull(await at({ x: x - HALF.x, y: y - HALF.y }), await at({ x: x + HALF.x, y: y + HALF.y }));
        await expect.poll(() => count('.scene-layer[data-vq-layer^="shape-"]'), PATIENTLY).toBe(index + 1);
        for (const letter of words) await window.press(letter);
        await window.press('Escape');
      }
      for (const [index, card] of CARDS.entries()) {
        await window.click(await at(card));
        await window.click('[role=tab][id$="-animate"]');
        await window.click(text.inspector.animate.addEffect.label);
        await asks(window, text.effects.enter.rise);
        for (let row = 0; row < 3; row += 1) await window.press('ArrowDown');
        await window.press('Enter');
        // Waits for the saved step before the next card gets its own, which keeps the steps in the
        // order of the cards.
        await expect.poll(async () => (await steps()).length, PATIENTLY).toBe(index + 1);
      }
    },
    /** The last card goes below the second one in a step of its own. */
    async moveLastCard() {
      await window.click(`button[aria-label="${text.inspector.animate.addStep.label}"]`);
      await expect.poll(() => count('.scene-canvas-header.is-step'), PATIENTLY).toBe(1);
      // The card then covers 0.6 to 0.9 of the height, well below Build, which ends at 0.45.
      await window.pull(await at(CARDS[2]!), await at({ x: 0.5, y: 0.75 }));
    },
  };
}
