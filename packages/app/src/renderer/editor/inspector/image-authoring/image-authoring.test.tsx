import type { ResolvedSlide } from '@velmora/core/scene/resolution-types';
import { afterEach, expect, test, vi } from 'vitest';
import { userEvent } from 'vitest/browser';
import type { ConfirmedGeneration, PreparedGeneration } from '../../../../shared/contracts/image-generation.ts';
import type { MenuEntryItem } from '../../../kit/control-props.ts';
import { MenuServiceContext } from '../../../kit/controls/menu-service.ts';
import { show, type Shown } from '../../../kit/testing/show.ts';
import { noticeState } from '../../../session/notices.ts';
import type { ImagesBridge } from '../../state/editor-page.ts';
import { makingOperation } from './background.tsx';
import type { AuthoredImage, MakingChanges } from './controller.ts';
import type { GenerationContext } from './generation-context.ts';
import { followImageGenerations } from '../../state/image-generations.ts';
import { AuthoredPicture, contextOf, PICTURE, READY, standInHost, STYLES } from './testing/stand-in.tsx';

const ends: (() => void)[] = [];
afterEach(() => {
  // Taking the entries out with splice leaves the list empty, so the next test doesn't undo the
  // same things twice.
  for (const end of ends.splice(0)) end();
});

interface Given {
  readonly image: AuthoredImage;
  readonly bridge?: Partial<ImagesBridge>;
  readonly context?: Partial<GenerationContext>;
}

/**
 * Mounts one picture and returns the handles for it. The image stays as given: writes land in
 * onWrite and don't flow back into the rows.
 */
function showPicture({ image, bridge, context: given }: Given) {
  const host = standInHost(bridge);
  const prepare = vi.spyOn(host.bridge, 'imageGenerationPrepare');
  const [onFailure, onWrite] = [vi.fn(), vi.fn()];
  // The test's own values come last and can replace the defaults, onFailure included.
  const context = contextOf(host.bridge, { onFailure, ...given });
  // A test sets choice before it clicks and reads items afterwards. Null stands for a menu closed
  // without a choice.
  const menu = { items: [] as readonly MenuEntryItem[], choice: null as string | null };
  // Answers without drawing a menu, so the tests depend on its entries and not on its looks.
  const menus = {
    after: async (ask: () => unknown, then: (answer: never) => unknown) => void (await then((await ask()) as never)),
    menu: async (items: unknown, _place: unknown, chosen: (id: string | null) => void) => {
      menu.items = items as readonly MenuEntryItem[];
      chosen(menu.choice);
    },
  };
  // A function of the context, so that change can draw the same picture again with other
  // circumstances.
  const rows = (now: GenerationContext) => (
    <MenuServiceContext value={menus}>
      <AuthoredPicture context={now} image={image} onWrite={onWrite} />
    </MenuServiceContext>
  );
  const shown = show(rows(context));
  // Without this listener nothing that tell sends would reach the rows. The session named here has
  // to be the one in the context.
  ends.push(
    followImageGenerations(host.bridge, () => 'session'),
    () => shown.hide(),
  );
  // Starts from the first context each time, so the changes of two calls don't add up.
  const change = (changed: Partial<GenerationContext>) => shown.render(rows({ ...context, ...changed }));
  return { ...host, shown, prepare, onFailure, onWrite, menu, change };
}

/**
 * Searches the whole document and takes the last match, which prefers a dialog's button to one of
 * the same name in the rows before it. A label that isn't there gives undefined, in spite of the
 * type.
 */
const button = (label: string): HTMLButtonElement =>
  [...document.querySelectorAll('button')].findLast((each) => each.textContent.includes(label))!;
/**
 * Looks inside the mounted rows for the exact label, so a button that merely contains the word
 * isn't taken.
 */
const generateButton = ({ element }: Shown) =>
  [...element.querySelectorAll('button')].find(({ textContent }) => textContent === 'Generate')!;

test('a picture is made from its prompt, and nobody presses twice meanwhile', async () => {
  const { shown, tell, prepare } = showPicture({ image: { prompt: 'A lighthouse' } });
  expect(shown.element.textContent).toContain('VelMora is checking the image model.');
  await expect.poll(() => generateButton(shown).disabled).toBe(false);
  expect(prepare).toHaveBeenLastCalledWith({ sessionId: 'session', target: PICTURE });

  generateButton(shown).click();
  await expect.poll(() => generateButton(shown).disabled).toBe(true);
  // A press asks the host once more, marked with again, and doesn't rely on the answer from
  // mounting.
  expect(prepare).toHaveBeenLastCalledWith({ sessionId: 'session', target: PICTURE, again: true });
  tell({ status: 'started' });
  await expect.poll(() => shown.element.querySelector('progress')).not.toBeNull();
  expect(shown.element.textContent).toContain('Studio Brush 2');

  tell({ status: 'failed', message: 'The provider sent back a damaged image.' } as never);
  await expect.poll(() => generateButton(shown).disabled).toBe(false);
  expect(noticeState.getState().notice?.message).toBe('The provider sent back a damaged image.');
});

test('the host is asked once the presentation rests, not for every edit', async () => {
  // Filled in when the rows subscribe; calling it then plays one revision of the presentation.
  let edit = (): void => undefined;
  const onRevision = (changed: () => void) => {
    edit = changed;
    return () => undefined;
  };
  const { shown, prepare } = showPicture({ image: { prompt: 'A lighthouse' }, context: { onRevision } });
  // Five edits in one go, with no pause between them, have to end in a single question, the one
  // from mounting included. The sixth comes after the rest and brings the second.
  for (let edits = 0; edits < 5; edits += 1) edit();
  await expect.poll(() => generateButton(shown).disabled).toBe(false);
  expect(prepare).toHaveBeenCalledOnce();
  edit();
  await expect.poll(() => prepare.mock.calls.length).toBe(2);
});

// Each row has a name, the host's answer to the confirmation, and a part of the message the author
// should get; undefined means that no failure is reported.
test.each<[string, ConfirmedGeneration, string | undefined]>([
  ['overtaken', { status: 'overtaken' }, undefined],
  ['refused', { status: 'refused', message: 'VelMora is already generating this image.' }, 'already generating'],
])('a start that was %s leaves the button usable', async (_, answer, told) => {
  const { shown, onFailure } = showPicture({
    image: { prompt: 'A lighthouse' },
    bridge: { imageGenerationConfirm: async () => answer },
  });
  await expect.poll(() => generateButton(shown).disabled).toBe(false);
  generateButton(shown).click();
  // Waiting for the disabled state first matters: the button is usable before the press as well,
  // so the next line alone could pass before anything has happened.
  await expect.poll(() => generateButton(shown).disabled).toBe(true);
  await expect.poll(() => generateButton(shown).disabled).toBe(false);
  expect(onFailure.mock.calls.map(([error]) => (error as Error).message)).toEqual(
    told === undefined ? [] : [expect.stringContaining(told)],
  );
});

test('the dialog writes what was changed of the prompt, and stays while the picture can’t be made', async () => {
  // Read anew at each question, so assigning it later changes the host's answer in the middle of
  // the test.
  let prepared: PreparedGeneration = { status: 'unavailable', reason: 'No key is set.', running: false };
  const { shown, onWrite, tell } = showPicture({
    image: { prompt: 'A lighthouse', imageStyle: 'Oil' },
    bridge: { imageGenerationPrepare: async () => prepared },
  });
  shown.find('.image-prompt').click();
  await expect.poll(() => document.querySelectorAll('.flat-dialog textarea')).toHaveLength(2);
  const [prompt, style] = document.querySelectorAll<HTMLTextAreaElement>('.flat-dialog textarea');
  // Blanks in the style field stand for no style, which is written as null below.
  await userEvent.fill(style!, '   ');
  button('Suggest from slide').click();
  await expect.poll(() => prompt!.value).toBe('A quiet harbor in the morning');
  // Undoes the suggestion, so the prompt equals the stored one again and must be missing from what
  // is written.
  button('Restore prompt').click();
  prompt!.focus();
  await userEvent.keyboard('{Control>}{Enter}{/Control}');
  await expect.poll(() => document.querySelector('.flat-dialog [role=alert]')?.textContent).toBe('No key is set.');
  // The write comes before the attempt to make the picture, so it has happened even though the
  // host refused.
  expect(onWrite.mock.calls).toEqual([[{ imageStyle: null }]]);

  prepared = READY;
  button('Generate').click();
  await expect.poll(() => document.querySelector('.flat-dialog')).toBeNull();
  expect(onWrite).toHaveBeenCalledOnce(); // it was written the first time
  tell({ status: 'started' });
  await expect.poll(() => shown.element.textContent).toContain('Studio Brush 2'); // the row hears of it, too
});

test('nothing opens while a field can’t be written', () => {
  // With onPrepareAction answering false, open returns without setting a dialog.
  const { shown } = showPicture({ image: { prompt: '' }, context: { onPrepareAction: () => false } });
  shown.find('.image-prompt').click();
  expect(document.querySelector('.flat-dialog')).toBeNull();
});

test('a style is shown as soon as it is chosen, and “None” gives the original back', async () => {
  // Holds the host's answer back until the test gives it, which leaves time to look at the row in
  // between.
  let answerPress = (_press: number): void => undefined;
  const press = vi.fn(() => new Promise<number>((answer) => (answerPress = answer)));
  const { shown, menu, prepare, onWrite } = showPicture({
    image: {
      file: 'media/new.png',
      restyledFrom: 'media/old.png',
      restyle: { prompt: 'Add fog', transparentBackground: false },
    },
    bridge: { imageGenerationPress: press },
  });
  const row = shown.find('[aria-haspopup=menu]');
  expect(row.textContent).toBe('Add fog');
  menu.choice = 'style:style-1';
  row.click();
  // The press is still unanswered here, so the name comes from the mark that applyRestyle sets
  // first.
  await expect.poll(() => row.textContent).toBe('Paper & ink');
  // An empty object matches whatever entry is in its place, so this checks the count of six, the
  // first entry and the last.
  expect(menu.items).toMatchObject([{ label: 'None', checked: false }, {}, {}, {}, {}, { id: 'choose' }]);
  expect(shown.element.querySelector('.scene-spinner')).not.toBeNull();
  // The restyle waits for this number and has to carry it into the preparation.
  answerPress(7);
  const { name, prompt, transparentBackground } = STYLES[1]!.definition;
  await expect
    .poll(() => prepare.mock.lastCall?.[0])
    .toMatchObject({ operation: 'restyle', press: 7, restyle: { name, prompt, transparentBackground } });

  menu.choice = 'none';
  row.click();
  await expect.poll(() => press.mock.lastCall).toEqual([{ sessionId: 'session', target: PICTURE, none: true }]);
  // This second press is never answered, so the restyle is seen to be cleared without waiting for
  // the host.
  await expect.poll(() => onWrite.mock.lastCall).toEqual([{ restyle: null }]);
});

test('where no model can be used, a restyled picture can only be given back', async () => {
  const restyle = { name: 'Clay miniature', prompt: 'Clay', transparentBackground: false };
  const { shown, menu, change } = showPicture({ image: { restyle }, context: { showAiTools: false } });
  shown.find('[aria-haspopup=menu]').click();
  // An entry without a label would show up as false, so the list also proves that nothing else is
  // offered.
  await expect.poll(() => menu.items.map((item) => 'label' in item && item.label)).toEqual(['None']);
  expect(button('Describe a change…')).toBeUndefined();
  change({ showAiTools: true });
  expect(button('Describe a change…')).toBeDefined();
});

test('a frame without a picture has nothing that could be drawn anew, and says so', () => {
  const { shown } = showPicture({ image: { prompt: 'A lighthouse' } });
  const controls = [...shown.find('[aria-label=Restyle]').querySelectorAll('button')];
  // A usable button gives false in place of a reason, so the comparison checks both that all three
  // are disabled and that they say why.
  const reasons = controls.map((each) => each.disabled && each.closest<HTMLElement>('[data-info]')?.dataset.infoReason);
  expect(reasons).toEqual(Array.from({ length: 3 }, () => 'Generate or choose an image first.'));
});

test('a background keeps its fill and its picture while another one is wished for', () => {
  const fill = { type: 'solid', color: '#102030' } as const;
  const restyle = { prompt: 'Add fog', transparentBackground: false };
  const written = (background: Partial<ResolvedSlide>, changes: MakingChanges) =>
    makingOperation({ id: 'one', ...background } as ResolvedSlide, changes);
  const own = { background: { fill, image: { file: 'media/new.png', restyledFrom: 'media/old.png', restyle } } };
  expect(written(own, { restyle: null })).toMatchObject({
    changes: [{ value: { fill, image: { file: 'media/new.png', restyledFrom: 'media/old.png' } } }],
  });
  // toMatchObject overlooks additional fields, so the absence of the restyle needs a check of its
  // own.
  expect(written(own, { restyle: null })).not.toHaveProperty('changes.0.value.image.restyle');
  // The slide has no background of its own here. Writing a prompt takes the inherited picture
  // along, marked with the scope 'theme', so it stays visible.
  expect(written({ inheritedBackground: { image: { file: 'sky.png' } } }, { prompt: 'Clouds' })).toMatchObject({
    changes: [{ value: { image: { file: 'sky.png', scope: 'theme', prompt: 'Clouds' } } }],
  });
});
