/*
 * Runs the space bar hand in a real page, with a button, a field and a canvas container side by
 * side, because the outcome depends on focus, the pointer and how focus was reached. Each test
 * gets a new SpacePan fed by a keydown listener on the document, while the page elements and the
 * click spy are shared. So each test clears the spy after its own set-up and before it presses
 * space.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import { createCanvasElements } from '../canvas-elements.ts';
import { SpacePan } from './pan.ts';

const page = document.createElement('div');
page.innerHTML = '<button>Align</button><input aria-label="Name"><div style="width:200px;height:200px"></div>';
const [button, field, container] = [...page.children] as [HTMLButtonElement, HTMLInputElement, HTMLElement];
const pressed = vi.fn();
button.addEventListener('click', pressed);

let end = () => {};
let viewport: HTMLElement;

beforeEach(() => {
  document.body.append(page);
  const elements = createCanvasElements(container);
  ({ viewport } = elements);
  viewport.style.cssText = 'width:200px;height:200px';
  const pan = new SpacePan(elements);
  const press = (event: KeyboardEvent): void => void pan.takesKey(event);
  document.addEventListener('keydown', press);
  end = () => {
    document.removeEventListener('keydown', press);
    pan.dispose();
    container.replaceChildren();
  };
});
afterEach(() => {
  end();
  page.remove();
});

/**
 * The attribute is read between press and release, as letting go of the key takes it away again.
 */
async function pansWithSpace(): Promise<boolean> {
  await userEvent.keyboard('{ >}');
  const isPanning = viewport.hasAttribute('data-panning');
  await userEvent.keyboard('{/ }');
  return isPanning;
}

test('the space bar is a hand over the slide, and doesn’t press again what was clicked before', async () => {
  await userEvent.click(button);
  pressed.mockClear();
  await userEvent.hover(viewport);
  expect(await pansWithSpace()).toBe(true);
  expect(pressed).not.toHaveBeenCalled();
});

test('it presses a button that somebody has gone to by key, and types into fields', async () => {
  await userEvent.hover(viewport);
  await userEvent.click(field);
  // Clicking the field took the pointer off the canvas. Back over it, only the focused field can
  // be what stops the hand.
  await userEvent.hover(viewport);
  expect(await pansWithSpace()).toBe(false);
  expect(field.value).toBe(' ');
  // Tabbing backwards from the field lands on the button, this time by key.
  await userEvent.tab({ shift: true });
  pressed.mockClear();
  expect(await pansWithSpace()).toBe(false);
  expect(pressed).toHaveBeenCalledOnce();
});
