/** How the selected objects stand to one another and to the slide. */
import { commandEnabled } from '@velmora/core/interface/commands/command-catalogue';
import type { AppCommandId } from '@velmora/core/interface/commands/command-keys';
import { text } from '@velmora/core/interface/text/current-text';
import {
  AlignCenterHorizontal,
  AlignCenterVertical,
  AlignEndHorizontal,
  AlignEndVertical,
  AlignHorizontalSpaceAround,
  AlignStartHorizontal,
  AlignStartVertical,
  AlignVerticalSpaceAround,
  ArrowDown,
  ArrowDownToLine,
  ArrowUp,
  ArrowUpToLine,
  Ellipsis,
  type IconNode,
  SquaresExclude,
  SquaresIntersect,
  SquaresSubtract,
  SquaresUnite,
} from 'lucide';
import { MenuButton } from '../../../kit/controls/menu-button.tsx';
import { ToggleGroup } from '../../../kit/controls/segmented-control.tsx';
import { encodeInfoRows } from '../../../kit/help/info-rows.ts';
import { dispatchCommand, offersCommand } from '../../commands/dispatch.ts';
import { useMenuState } from '../../commands/menu-state/menu-state.ts';
import { type StackingDirection, stackingOrder } from '../../../../shared/plans/stacking.ts';
import { useRowFact } from '../moment/row-facts.ts';
import { CommandButton } from '../rows/command-buttons.tsx';
import { RowGroup } from '../rows/row-group.tsx';

/**
 * Draws the buttons that align, distribute, match, stack and combine the selected objects. Tables
 * pair each command with its icon, and the rows turn them into command buttons, so the work itself
 * is left to the commands. What the rows compute is when a group shows at all and which reason a
 * button gives when it can't act. These facts are read from the current selection through
 * useRowFact and useMenuState.
 */
type Buttons = readonly (readonly [command: AppCommandId, icon: IconNode])[];

/**
 * The align icons are named after the line on which the objects meet: left edges meet on a
 * vertical line, so 'align-left' has AlignStartVertical. The two for distributing are named after
 * the direction in which the objects are spread.
 */
const ALIGN: Buttons = [
  ['align-left', AlignStartVertical],
  ['align-center', AlignCenterVertical],
  ['align-right', AlignEndVertical],
  ['align-top', AlignStartHorizontal],
  ['align-middle', AlignCenterHorizontal],
  ['align-bottom', AlignEndHorizontal],
  ['distribute-horizontally', AlignHorizontalSpaceAround],
  ['distribute-vertically', AlignVerticalSpaceAround],
];
/**
 * The literal types let a chosen menu item be cast back to one of these commands.
 */
const MATCH = ['match-width', 'match-height', 'match-width-and-height'] as const;
/**
 * The third entry is the direction that stackingOrder understands. It links a button to the moves
 * that AlignRows finds possible.
 */
const ORDER: readonly (readonly [...Buttons[number], StackingDirection])[] = [
  ['bring-to-front', ArrowUpToLine, 'front'],
  ['bring-forward', ArrowUp, 'forward'],
  ['send-backward', ArrowDown, 'backward'],
  ['send-to-back', ArrowDownToLine, 'back'],
];
const COMBINE: Buttons = [
  ['unite-shapes', SquaresUnite],
  ['intersect-shapes', SquaresIntersect],
  ['subtract-shapes', SquaresSubtract],
  ['exclude-shapes', SquaresExclude],
];

export function AlignRows() {
  const { layer, order, alreadyThere } = text.inspector.arrange;
  const { merge } = text;
  // Combining takes at least two objects, and each has to be a shape or a path: a single text
  // among them hides the whole row.
  const combines = useRowFact(
    ({ objects }) => objects.length > 1 && objects.every(({ type }) => type === 'shape' || type === 'path'),
  );
  const moves = useRowFact(({ slide, selection }) => {
    const ids = selection.map(({ id }) => id);
    // A direction stays in the list only if stackingOrder gives a result for it. The buttons of
    // the others are drawn idle, with alreadyThere as the reason. Without a slide the list is
    // empty and all of them are idle.
    return ORDER.flatMap(([, , way]) => (slide && stackingOrder(slide.objects, ids, way) ? [way] : []));
  });
  return (
    <RowGroup>
      <AlignButtons />
      <div className="scene-property-row" data-info-title={order.label} data-info={order.info}>
        <span>{layer}</span>
        <ToggleGroup label={order.label}>
          {ORDER.map(([command, icon, direction]) => (
            <CommandButton
              key={command}
              command={command}
              icon={icon}
              info={order.info}
              idle={!moves.includes(direction)}
              reason={alreadyThere}
            />
          ))}
        </ToggleGroup>
      </div>
      {combines && offersCommand('unite-shapes') && (
        <div
          className="scene-property-row"
          data-info-title={merge.title}
          data-info={merge.info}
          data-info-keys={encodeInfoRows(merge.rows)}
        >
          <span>{merge.title}</span>
          <ToggleGroup label={merge.title}>
            {COMBINE.map(([command, icon]) => (
              <CommandButton key={command} command={command} icon={icon} info={merge.info} reason={merge.cannot} />
            ))}
          </ToggleGroup>
        </div>
      )}
    </RowGroup>
  );
}

/** Sounds have no edges to line up. */
function AlignButtons() {
  const { align, matchSize, tooFew, alreadyThere } = text.inspector.arrange;
  // Sounds don't count toward the least number that a command needs. Two shapes and a sound count
  // as 2, so distributing says that it takes three and matching sizes is not refused for too few.
  const count = useRowFact(({ objects }) => objects.filter(({ type }) => type !== 'audio').length);
  // The enabled commands are joined into one string, which compares by value where a new array
  // would differ each time. The menu splits it again. An empty string means that none is enabled,
  // and it splits into one empty entry that equals no command.
  const matches = useMenuState((state) => MATCH.filter((id) => commandEnabled(id, state)).join());
  // With nothing but sounds selected, or nothing at all, there is nothing to align.
  if (count === 0) return null;
  return (
    <div data-info-title={align.label} data-info={align.info} data-info-keys={encodeInfoRows(align.rows)}>
      <ToggleGroup label={align.label}>
        {ALIGN.map(([command, icon]) => (
          <CommandButton
            key={command}
            command={command}
            icon={icon}
            info={align.info}
            reason={command.startsWith('distribute') && count < 3 ? tooFew(3) : alreadyThere}
          />
        ))}
        <MenuButton
          label={matchSize.label}
          iconOnly
          icon={Ellipsis}
          reason={count < 2 ? tooFew(2) : matches === '' ? matchSize.alreadyMatching : undefined}
          items={MATCH.map((id) => ({ id, label: text.commands[id].label, enabled: matches.split(',').includes(id) }))}
          onChoose={(id) => void dispatchCommand(id as (typeof MATCH)[number], { surface: 'objects' })}
        />
      </ToggleGroup>
    </div>
  );
}
