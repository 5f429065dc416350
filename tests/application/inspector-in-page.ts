/** The editor's page as it is, with hands that press whatever the inspector shows. */
import '../../packages/app/src/renderer/start.tsx';
import { sameData } from '../../packages/core/src/base/data/plain-data.ts';
import { windowSession, runtimeNow } from '../../packages/app/src/renderer/editor/state/editor-page.ts';
import { applySelection } from '../../packages/app/src/renderer/editor/state/selection.ts';
import type { MenuEntryItem, MenuSection } from '../../packages/app/src/renderer/kit/control-props.ts';
import { shellMenus } from '../../packages/app/src/renderer/kit/controls/menu-service.ts';
import { noticeState } from '../../packages/app/src/renderer/session/notices.ts';

/** They lead elsewhere, play something or choose what is edited, and change nothing by themselves. */
const LEADING = new RegExp(
  `^(${[
    'Replace…|Choose…|Choose frame…|Crop|Edit in image editor…|Reveal in Media',
    'Rewind audio|Play audio|Fast-forward audio|Preview|Add effect',
    'Edit anchor point|Edit path|Edit on canvas|Stop \\d+|Icon',
    'Change layout…|Edit layout|Change theme…|Edit theme|Slide size|(Camera|Light) .*',
  ].join('|')})$`,
);

const PATIENCE = 10_000;

async function until(isSo: () => boolean, patience = PATIENCE): Promise<boolean> {
  for (const end = performance.now() + patience; performance.now() < end;) {
    if (isSo()) return true;
    await new Promise((settle) => setTimeout(settle, 10));
  }
  return isSo();
}

const presentation = () => runtimeNow().snapshot!.document.presentation;
const ordinal = () => runtimeNow().snapshot!.document.ordinal;

/** Those that are there. */
const selected = () => {
  const { activeSlideId, objectIds } = runtimeNow().snapshot!.document.selection;
  const slide = presentation().slides.find(({ id }) => id === activeSlideId);
  return slide?.objects.filter(({ id }) => objectIds.includes(id)) ?? [];
};

interface Control {
  readonly element: HTMLElement;
  /** What it is called, with the name of its group. */
  readonly name: string;
}

function controls(): readonly Control[] {
  for (const more of document.querySelectorAll<HTMLElement>('.scene-section-more[aria-expanded=false]')) more.click();
  const found = document.querySelectorAll<HTMLElement>(
    '.scene-inspector-body :is(select, button, input[type=checkbox]):not(.scene-section-more, .scene-animation-keyframe, .scene-stepper *, select *)',
  );
  return Array.from(found)
    .filter((element) => element.checkVisibility() && element.ariaHidden !== 'true')
    .map((element) => {
      const group = element.closest('[role=radiogroup], [role=group]')?.ariaLabel ?? '';
      const { labels } = element as HTMLInputElement;
      const own = element.ariaLabel ?? labels?.[0]?.innerText ?? element.innerText;
      // What a colour or a font is called changes with it.
      return { element, name: `${group}: ${own.trim().replaceAll(/\s+/g, ' ').split(': ')[0]}` };
    });
}

const toldNow = (): string => {
  const { notice, refusal } = noticeState.getState();
  return (refusal ?? notice)?.message ?? '';
};

// Menus are drawn by the shell. Here the first entry is chosen that isn't chosen already.
shellMenus.menu = async (items, _place, chosen) => {
  const entries = (items as readonly (MenuEntryItem | MenuSection)[]).flatMap((item) =>
    'items' in item ? item.items : [item],
  );
  const entry = entries.find((item) => item.type !== 'separator' && item.enabled !== false && !item.checked);
  chosen((entry as { readonly id: string } | undefined)?.id ?? null);
};

/** Uses the control as an author does who wants something else than what is there. */
async function use(element: HTMLElement): Promise<void> {
  if (element instanceof HTMLSelectElement) {
    const other = [...element.options].find(({ disabled, selected }) => !disabled && !selected)!;
    Object.getOwnPropertyDescriptor(HTMLSelectElement.prototype, 'value')!.set!.call(element, other.value);
    element.dispatchEvent(new Event('change', { bubbles: true }));
    return;
  }
  element.click();
  if (!element.matches('.scene-color-button, [role=combobox]')) return;
  const choice = () =>
    document.querySelector<HTMLElement>(
      '.color-swatches button[aria-pressed=false], .scene-font-menu [role=option][aria-selected=false]',
    );
  await until(() => choice() !== null);
  choice()?.click();
  document.activeElement?.dispatchEvent(new KeyboardEvent('keydown', { key: 'Escape', bubbles: true }));
  await until(() => document.querySelector('.color-picker, .scene-font-menu') === null);
}

const tried = new Set<string>();

/**
 * Each control once, and then what it has brought with it: all have to change the presentation by one step, which undo
 * takes back, or to say why they can't.
 */
async function tryControls(tab: string, around: ReadonlySet<string> = new Set()): Promise<readonly string[]> {
  const faults: string[] = [];
  for (;;) {
    const shown = controls();
    const next = shown.find(({ name }) => !around.has(name) && !tried.has(`${tab} ${name}`));
    if (!next) return faults;
    const { element, name } = next;
    tried.add(`${tab} ${name}`);
    if (LEADING.test(name.slice(name.indexOf(': ') + 2)) || element.ariaChecked === 'true') continue;
    if (element.matches(':disabled')) {
      if (!element.closest('[data-info-reason]')) faults.push(`${name} doesn't say why it is disabled`);
      continue;
    }
    const [before, count, objects] = [presentation(), ordinal(), selected().length];
    noticeState.setState({ notice: null, refusal: null });
    await use(element);
    if (!(await until(() => ordinal() !== count))) {
      faults.push(`${name} does nothing. ${toldNow()}`);
      continue;
    }
    if (selected().length < objects) faults.push(`${name} takes the object away`);
    faults.push(...(await tryControls(tab, new Set(shown.map((each) => each.name)))));
    await windowSession().runtime.undo();
    if (!(await until(() => sameData(presentation(), before)))) faults.push(`${name} isn't undone in one step`);
  }
}

/** Texts that grow have their size once the window has measured them. */
const isMeasured = () =>
  presentation().slides.every(({ objects }) =>
    objects.every((object) => object.type !== 'text' || object.frame.height > 0),
  );

Object.assign(globalThis, {
  inspector: {
    isReady: () => runtimeNow().snapshot !== null && isMeasured(),
    async select(slideId: string, objectId?: string): Promise<readonly string[]> {
      const objectIds = objectId === undefined ? [] : [objectId];
      await applySelection({
        activeSlideId: slideId,
        selectedSlideIds: [slideId],
        objectIds,
        primaryObjectId: objectId ?? null,
      });
      return Array.from(document.querySelectorAll('.scene-inspector [role=tab]'), ({ id }) => id);
    },
    async tryTab(id: string): Promise<readonly string[]> {
      document.getElementById(id)!.click();
      await until(() => document.getElementById(id)?.ariaSelected === 'true');
      return tryControls(id);
    },
  },
});
