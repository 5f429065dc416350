/** Lists: of the selected paragraphs in an open text, or of all. */
import { sameData } from '@velmora/core/base/data/plain-data';
import { text } from '@velmora/core/interface/text/current-text';
import { List, ListIndentDecrease, ListIndentIncrease, ListOrdered } from 'lucide';
import { IconButton } from '../../../kit/controls/icon-button.tsx';
import { SelectRow } from '../../../kit/controls/rows.tsx';
import { ToggleGroup } from '../../../kit/controls/segmented-control.tsx';
import { DEFAULT_OPTION } from '../../../kit/fields/select-field.tsx';
import { encodeInfoRows } from '../../../kit/help/info-rows.ts';
import { textFacts, type TextList, themeWordsReason } from '../../plans/text-facts.ts';
import { useWordsFact } from '../moment/row-facts.ts';
import { useProperty, useRowEdits } from '../rows/row-edits.ts';
import { withDefault, rowHelp } from '../rows/selection-rows.tsx';
import { useFollowsTextStyle } from './text-kinds.ts';
import { useWordFormatting } from './word-formatting.ts';

export function ListRows() {
  const { list: words } = text.inspector.style.rows;
  const { words: open, session, formatTexts } = useWordFormatting();
  const { ofObjects, reason } = useWordsFact(({ objects, style, slide }) => {
    // A set leaves one entry when all objects agree on their kind of list. Objects that differ, or
    // a missing slide (a set made from null is empty), give null, and then neither list button is
    // lit.
    const kinds = new Set(slide && objects.map((object) => textFacts(object, style).list));
    // The buttons are blocked when each object has a reason, and the first one is shown. A single
    // object whose words can be changed keeps them usable. Without a slide the list is empty,
    // which gives no reason at all.
    const reasons = slide ? objects.map((object) => themeWordsReason(object, slide, 'text')) : [];
    return {
      ofObjects: kinds.size === 1 ? [...kinds][0]! : null,
      reason: reasons.every((each) => each !== undefined) ? reasons[0] : undefined,
    };
  });
  // While words are open, their paragraphs alone decide what is lit, even if the object as a whole
  // has mixed lists.
  const list = open ? open.list : ofObjects;
  // Pressing the lit button takes the list away: with "bullet" lit, bullet sends "none". With
  // "number" lit, bullet sends "bullet", which changes the kind in one step.
  const toggle = (kind: 'bullet' | 'number', icon: typeof List) => {
    const isOn = list === kind;
    // An open editor formats its selected paragraphs through its session. Otherwise the edit goes
    // to the whole texts of the selected objects.
    const press = () =>
      open ? session()?.formatList?.(isOn ? 'none' : kind) : formatTexts({ kind: 'list', list: isOn ? 'none' : kind });
    return (
      <IconButton
        icon={icon}
        {...words[kind]}
        pressed={isOn}
        disabled={reason !== undefined}
        data-info-reason={reason}
        onClick={() => void press()}
      />
    );
  };
  // The bullet rows are hidden for "none" alone. They stay for mixed lists, where the kind is
  // null, and for an open session that doesn't tell its kind.
  return (
    <>
      <div
        className="scene-property-row"
        data-info-title={words.label}
        data-info={words.info}
        data-preserve-text-selection=""
      >
        <span>{words.label}</span>
        <ToggleGroup label={words.label}>
          {toggle('bullet', List)}
          {toggle('number', ListOrdered)}
          <LevelButton move="outdent" list={list} reason={reason} />
          <LevelButton move="indent" list={list} reason={reason} />
        </ToggleGroup>
      </div>
      {list !== 'none' && (
        <>
          <BulletRow level={0} />
          <BulletRow level={1} />
        </>
      )}
    </>
  );
}

interface LevelButtonProps {
  readonly move: 'indent' | 'outdent';
  /**
   * Null comes from objects that don't agree, undefined from an open session that doesn't tell.
   */
  readonly list: TextList | null | undefined;
  /** The words are the theme's. */
  readonly reason: string | undefined;
}

/** Levels belong to single items, so they need a caret. */
function LevelButton({ move, list, reason: themes }: LevelButtonProps) {
  const { indent: words } = text.inspector.style.rows;
  const { words: open, session } = useWordFormatting();
  // Without open words there is no item whose level could change, so neither direction is
  // possible.
  const isPossible = open !== null && (move === 'indent' ? open.indents : open.outdents);
  // The first reason that applies wins: words of the theme, then no list, then no open editor.
  // Asking for an editor first would mislead where the text has no list to change.
  const reason = themes ?? (list === 'none' ? words.listReason : !open ? words.editReason : undefined);
  // Beyond the general reasons, only a blocked indent explains itself with a sentence about
  // levels. An outdent that isn't possible is disabled without one.
  return (
    <IconButton
      icon={move === 'indent' ? ListIndentIncrease : ListIndentDecrease}
      label={text.commands[`list-${move}`].label}
      info={words.info}
      data-info-keys={encodeInfoRows(words.rows)}
      disabled={reason !== undefined || !isPossible}
      data-info-reason={reason ?? (isPossible || move === 'outdent' ? undefined : words.levelReason)}
      onClick={() => session()?.formatList?.(move)}
    />
  );
}

/**
 * One kind of bullet for each level, the outermost first. The list may be shorter than the number
 * of levels.
 */
type Bullets = readonly string[];

/** What the deeper levels take is the last one of the list. */
const bulletAt = (bullets: Bullets, level: number): string | undefined => bullets[Math.min(level, bullets.length - 1)];

function BulletRow({ level }: { readonly level: 0 | 1 }) {
  const { rows, followsTextStyle } = text.inspector.style;
  const words = level === 0 ? rows.bullet : rows.subBullet;
  const reading = useProperty<Bullets>('bulletStyles');
  const edits = useRowEdits('bulletStyles', reading.ids);
  const { value, fallback, mixed, authored } = reading;
  const follows = useFollowsTextStyle('bulletStyles');
  // What this level has when the objects say nothing themselves. From a fallback with one entry,
  // level 1 takes index min(1, 0) = 0, so both rows show the same kind. An empty list gives
  // undefined.
  const given = fallback && bulletAt(fallback, level);
  const shown = value && bulletAt(value, level);
  // The property is authored as a whole, for all levels at once. Comparing this level with its
  // fallback lets a row show the default when only the other level was changed.
  const isOwn = authored && shown !== given;
  const options = Object.entries(text.textStyle.bullets).map(([kind, label]) => ({ value: kind, label }));
  // Works on the value that the update hands in, not on the one that was drawn, and changes one
  // level in it.
  const choose = (chosen: string) =>
    edits.update((now) => {
      // Spells out three levels before one is replaced, so that the deeper ones keep their kind.
      // From [a, b], setting level 1 to c gives [a, c, b]; without the padding it would be [a, c],
      // and level 2 would turn into c as well. A missing value starts as "disc".
      const next = [0, 1, 2].map((each) => bulletAt((now as Bullets | undefined) ?? [], each) ?? 'disc');
      next[level] = chosen === DEFAULT_OPTION ? (given ?? 'disc') : chosen;
      // A result that matches the fallback entry by entry becomes null, so that no copy of it is
      // stored.
      return sameData(next, fallback) ? null : next;
    });
  return (
    <SelectRow<string>
      label={words.label}
      info={text.notices.sentences([rowHelp(words, reading), ...(follows ? [followsTextStyle] : [])])}
      mixed={mixed}
      value={isOwn ? (shown ?? DEFAULT_OPTION) : DEFAULT_OPTION}
      options={withDefault(options, given, reading)}
      onChange={(chosen) => void choose(chosen)}
    />
  );
}
