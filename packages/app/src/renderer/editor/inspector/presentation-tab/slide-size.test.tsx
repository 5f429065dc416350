/*
 * Shows SlideSizeRow in a real browser page and checks how it names a size and which typed sizes
 * it accepts. The shown row is shared through one variable, which is hidden after each test.
 */
import type { SlideSize } from '@velmora/core/themes/records';
import { afterEach, expect, test, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import { somethingStands } from '../../../kit/dialogs/dialog-stack.ts';
import { show, type Shown } from '../../../kit/testing/show.ts';
import { SlideSizeRow } from './slide-size.tsx';

let shown: Shown;
afterEach(() => shown.hide());

function showRow(size: SlideSize) {
  // The expectation runs at the moment of the call. If a dialog still stood, this async function
  // would reject, which the last line of the typing test looks for.
  const onChange = vi.fn<(size: SlideSize) => Promise<void>>(async () => {
    expect(somethingStands()).toBe(false); // no command would run
  });
  shown = show(<SlideSizeRow size={size} onChange={onChange} />);
  return { onChange, select: shown.find<HTMLSelectElement>('select') };
}

test('a usual size goes by its name, any other by its sides', () => {
  expect(showRow({ width: 1440, height: 1080 }).select.selectedOptions[0]!.label).toBe('Standard (4:3)');
  // The variable holds only the latest row, so the first has to go before another is shown.
  shown.hide();
  expect(showRow({ width: 1000, height: 700 }).select.selectedOptions[0]!.label).toBe('Custom (1000 × 700)');
});

test('a size is typed in whole pixels', async () => {
  const { onChange, select } = showRow({ width: 1920, height: 1080 });
  await userEvent.selectOptions(select, 'custom');
  const [width, height] = await vi.waitFor(() => {
    const fields = [...document.querySelectorAll<HTMLInputElement>('.flat-dialog input')];
    expect(fields).toHaveLength(2);
    return fields as [HTMLInputElement, HTMLInputElement];
  });
  const submit = document.querySelector<HTMLButtonElement>('.flat-dialog [type=submit]')!;
  // '0' is below the least side, '-5' and '12.5' are not plain digits, and '99999999' is beyond
  // the largest side.
  for (const typed of ['0', '-5', '12.5', '99999999']) {
    await userEvent.fill(height, typed);
    expect(submit.disabled, typed).toBe(true);
  }
  await userEvent.fill(width, '800');
  await userEvent.fill(height, ' 600 ');
  await userEvent.keyboard('{Enter}');
  await vi.waitFor(() => expect(onChange).toHaveBeenCalledWith({ width: 800, height: 600 }));
  // The call is recorded even when the mock rejects, so its result has to be checked as well.
  await expect(onChange.mock.results[0]!.value).resolves.toBeUndefined();
});
