/*
 * Shows the drawn block in a real browser page and checks what people who can't see it depend on:
 * its accessible name and its writing direction. Each test puts what it shows into one shared
 * variable, then renders other Markdown in its place, and the hook hides it afterwards.
 */
import { afterEach, expect, test } from 'vitest';
import { page } from 'vitest/browser';
import { show, type Shown } from '../../../kit/testing/show.ts';
import { OutlineDrawnBlock } from './drawn-block.tsx';

let shown: Shown;
afterEach(() => shown.hide());

const block = (markdown: string) => (
  <OutlineDrawnBlock
    objectId="a"
    markdown={markdown}
    fields={undefined}
    direction="auto"
    language={undefined}
    isTable={false}
    isTitle={false}
    label="Title"
    lock={undefined}
    current={false}
    takeKeys={() => false}
    open={() => true}
    onFocus={() => undefined}
    onStep={() => undefined}
  />
);

test('who hears the outline hears its words, and the name of a place without any', async () => {
  shown = show(block('Two *fine* words'));
  await expect.element(page.getByRole('button', { name: 'Two fine words' })).toBeInTheDocument();
  shown.render(block(''));
  await expect.element(page.getByRole('button', { name: 'Title' })).toBeInTheDocument();
});

test('lists hang on the side from which their words are read, wherever these lead', async () => {
  // The address has more Latin letters than the label has Arabic ones, yet only the label decides.
  shown = show(block('- [موقع الوزارة](https://www.example.com/en/annual-report)'));
  const list = page.getByRole('button');
  await expect.element(list).toHaveAttribute('dir', 'rtl');
  shown.render(block('- Words'));
  await expect.element(list).toHaveAttribute('dir', 'ltr');
});
