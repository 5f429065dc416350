/*
 * Renders a real opacity row over a hand-made store of row facts and changes the selection while a
 * number is being typed. The store swaps its facts and then tells its listeners, as the row reads
 * them anew when told. Writes land in a list as object id and value, which shows whom each number
 * went to.
 */
import type { ResolvedSlide, SlideObject } from '@velmora/core/scene/resolution-types';
import { afterEach, expect, test, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import { show, type Shown } from '../../../kit/testing/show.ts';
import { NO_STYLE } from '../../plans/object-values.ts';
import { type InspectorContext, InspectorContextValue } from '../frame/context.ts';
import { type RowFacts, RowFactsContext } from '../moment/row-facts.ts';
import { SelectionNumberRow } from './selection-rows.tsx';

let shown: Shown;
afterEach(() => shown.hide());

/**
 * The object has no opacity of its own, so the row shows the default.
 */
const factsOf = (id: string): RowFacts => {
  const object = { id, type: 'shape' } as SlideObject;
  const slide = { id: 'slide', objects: [object], provenance: { objects: {} } } as unknown as ResolvedSlide;
  return { slide, selection: [object], objects: [object], editable: true, key: id, primary: object, style: NO_STYLE };
};

test('a half typed number is written to the object that it was typed for', async () => {
  let now = factsOf('first');
  const listeners = new Set<() => void>();
  const subscribe = (listener: () => void) => {
    listeners.add(listener);
    return () => listeners.delete(listener);
  };
  const select = (id: string) => {
    // The facts must change before the listeners run, or they would read the old selection.
    now = factsOf(id);
    for (const listener of listeners) listener();
  };
  const written: unknown[] = [];
  const onUpdate = vi.fn<InspectorContext['onUpdate']>((ids, [change]) => {
    written.push([...ids, (change as { readonly value: unknown }).value]);
    return true;
  });
  const inspector = { onUpdate, onStylePreview: () => undefined } as unknown as InspectorContext;
  shown = show(
    <RowFactsContext value={{ now: () => now, subscribe }}>
      <InspectorContextValue value={inspector}>
        <SelectionNumberRow property="opacity" words={{ label: 'Opacity' }} />
      </InspectorContextValue>
    </RowFactsContext>,
  );
  const field = () => shown.find<HTMLInputElement>('input');
  const unused = field();
  select('second');
  // Nobody uses the field yet, so a new selection keeps the same element.
  expect(field()).toBe(unused);

  await userEvent.click(field());
  await userEvent.keyboard('40');
  select('third');
  // The typed 40 goes to `second`, held since the field was taken up, though `third` is selected
  // by now.
  await vi.waitFor(() => expect(written).toEqual([['second', 0.4]]));
  // The field for `third` starts from the default and doesn't carry over the 40.
  expect(field().value).toBe('100');

  await userEvent.click(field());
  await userEvent.keyboard('70{Enter}');
  // The hold on `second` has ended, so the next entry goes to the current selection.
  expect(written.at(-1)).toEqual(['third', 0.7]);
});
