/*
 * Mounts the curve editor in a page and drives its end handle with raw pointer and key events,
 * then checks which curves were committed. `openEditor` collects them in `written`, and `drawn`
 * lets React render between events, because the handlers see a drag only once its state is drawn.
 */
import type { ControlPoints, Easing } from '@velmora/core/objects/motion-defaults';
import { expect, onTestFinished, test } from 'vitest';
import { show } from '../../../kit/testing/show.ts';
import { CurveEditor } from './curve-editor.tsx';

/**
 * A third has no exact hundredths, so an unwanted rounding would show up as a change.
 */
const POINTS: ControlPoints = [0.42, 0, 1 / 3, 1];

function openEditor() {
  const written: Easing[] = [];
  const page = show(
    <div style={{ width: 138 }}>
      <CurveEditor
        points={POINTS}
        infoTitle=""
        info=""
        onPreview={() => undefined}
        onCommit={(curve) => written.push(curve) > 0}
      />
    </div>,
  );
  onTestFinished(() => page.hide());
  const end = page.find<HTMLElement>('.handle[aria-label^="End"]');
  end.setPointerCapture = () => undefined; // there is no real pointer
  const point = (type: string, clientX: number, clientY: number) =>
    end.dispatchEvent(new PointerEvent(type, { bubbles: true, clientX, clientY }));
  return { written, end, point };
}

const drawn = () => new Promise((settle) => setTimeout(settle));

test('a handle goes as far as the pointer, however quickly it is let go', async () => {
  const { written, point } = openEditor();
  point('pointerdown', 50, 50);
  await drawn();
  point('pointermove', 60, 50);
  // Half the graph to the right and half down: 1/3 + 0.5 is rounded to 0.83, and 1 - 0.5 gives
  // 0.5. The move to 60 must not count.
  point('pointerup', 50 + 108 / 2, 50 + 118 / 2);
  expect(written).toEqual([{ type: 'cubic-bezier', x1: 0.42, y1: 0, x2: 0.83, y2: 0.5 }]);
});

test('a press alone changes nothing, and arrow keys move a handle', async () => {
  const { written, end, point } = openEditor();
  point('pointerdown', 50, 50);
  await drawn();
  point('pointerup', 50, 50);
  await drawn();
  expect(written).toEqual([]);
  end.dispatchEvent(new KeyboardEvent('keydown', { key: 'ArrowUp', shiftKey: true, bubbles: true }));
  expect(written).toEqual([{ type: 'cubic-bezier', x1: 0.42, y1: 0, x2: 0.33, y2: 1.1 }]);
});
