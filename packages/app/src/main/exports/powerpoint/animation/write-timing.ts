/**
 * The timing of a slide as PowerPoint writes it: one main sequence with a part for each click, and beside it the films and
 * sounds with their volumes. Each effect says by a number which of PowerPoint's own it is, and then all that it does.
 */
import { type Attributes, type Children, element, type XmlElement } from '../package/elements.ts';
import { fractionUnits } from '../units.ts';
import type { AnimationForm, Edge } from './animation-forms.ts';
import type { AnimationRecord } from './animation-records.ts';
import type { ClickSequences, MediaPlay, SequenceEntry } from './click-sequences.ts';
import type { PlayedLengths } from './media-lengths.ts';
import type { SlideSound } from './slide-sounds.ts';

/**
 * Nothing for a slide on which nothing plays.
 *
 * @param worded the shapes that PowerPoint lists as builds: those that can hold words
 */
export function slideTiming(
  { start, clicks }: ClickSequences,
  sounds: readonly SlideSound[],
  worded: ReadonlySet<symbol>,
  lengths: PlayedLengths,
): XmlElement | undefined {
  // A main sequence, a medium or a hand-played film each needs at least one entry here, so with
  // all three lists empty there is no tree to write.
  if (start.length === 0 && clicks.length === 0 && sounds.length === 0) return undefined;
  // One counter serves the whole slide, because the ids of its time nodes must differ from one
  // another.
  const time = new TimeNodes(worded, lengths);
  // The shapes of films and sounds that some entry of the sequences plays by command. A film among
  // them is left out of those that wait for a click on themselves.
  const played = new Set([start, ...clicks].flat().flatMap((entry) => ('plays' in entry ? [entry.plays] : [])));
  // This is the first call of node, so the root gets id 1. Whatever is made in its callback is
  // numbered from 2 on.
  const root = time.node({ dur: 'indefinite', restart: 'never', nodeType: 'tmRoot' }, () => {
    // These are functions and not elements yet: made here at once, the sequences would take the
    // ids from 2 on, before the main sequence that holds them.
    const sequences = [
      ...(start.length > 0 ? [() => time.sequence(start, true)] : []),
      ...clicks.map((entries) => () => time.sequence(entries, false)),
    ];
    // This must come before the media are made, since the main sequence has to be the node with id
    // 2. Without any sequence the number goes to the first medium, which does no harm: the start
    // sequence alone refers to it.
    const main = sequences.length > 0 ? [mainSequence(time, sequences)] : [];
    const media = sounds.map((sound) => time.medium(sound));
    // Shown films that no entry plays would otherwise stand still for the whole show. Sounds and
    // hidden films get no such part, as there is nothing of theirs to click on.
    const untouched = sounds.filter(({ kind, shape, visible }) => kind === 'video' && visible && !played.has(shape));
    return [
      element(
        'p:childTnLst',
        {},
        main,
        media,
        untouched.map(({ shape }) => time.playedByHand(shape)),
      ),
    ];
  });
  // The start comes first and then the clicks in turn, so the build list follows the order in
  // which the effects play.
  const records = [start, ...clicks].flat().flatMap((entry) => ('build' in entry ? [entry.build] : []));
  return element('p:timing', {}, element('p:tnLst', {}, element('p:par', {}, root)), buildList(records, worded));
}

/** The second time node of every slide that has one. */
const MAIN_SEQUENCE = 2;

/**
 * Runs the given functions inside its own node, so that the sequences are numbered after it. The
 * conditions for back and forward listen to the slide itself and not to a shape, so a click
 * anywhere or a key moves the sequence on.
 */
function mainSequence(time: TimeNodes, sequences: readonly (() => XmlElement)[]): XmlElement {
  const slide = element('p:tgtEl', {}, element('p:sldTgt'));
  return element(
    'p:seq',
    { concurrent: true, nextAc: 'seek' },
    time.node({ dur: 'indefinite', nodeType: 'mainSeq' }, () => [
      element(
        'p:childTnLst',
        {},
        sequences.map((make) => make()),
      ),
    ]),
    element('p:prevCondLst', {}, element('p:cond', { evt: 'onPrev', delay: 0 }, slide)),
    element('p:nextCondLst', {}, element('p:cond', { evt: 'onNext', delay: 0 }, slide)),
  );
}

/**
 * Rounds to whole milliseconds, so 0.0004 seconds become 0. Callers that need a length and not a
 * delay raise the result to at least 1.
 */
const milliseconds = (seconds: number) => Math.round(seconds * 1000);

/**
 * An indefinite delay means that the node waits until something else starts it. Further conditions
 * stand beside the first as alternatives: the node starts as soon as one of them holds.
 */
function startsAfter(delay: number | 'indefinite', ...others: Children): XmlElement {
  return element('p:stCondLst', {}, element('p:cond', { delay }), ...others);
}

/**
 * Makes the parts of one slide's timing that need an id. The methods share the running count, so
 * the order in which they are called decides the numbers, and an instance must not serve two
 * slides.
 */
class TimeNodes {
  #count = 0;
  readonly #worded: ReadonlySet<symbol>;
  readonly #lengths: PlayedLengths;

  constructor(worded: ReadonlySet<symbol>, lengths: PlayedLengths) {
    this.#worded = worded;
    this.#lengths = lengths;
  }

  /** Numbered as they stand in the file, so what is inside is made after its parent. */
  node(attributes: Attributes, inside: () => Children = () => []): XmlElement {
    // The id is kept in a constant before inside runs, because nodes made in there raise the count
    // further. For a slide with one click the root is 1, the main sequence 2, the two wrappers 3
    // and 4, the effect 5 and its first behavior 6.
    this.#count += 1;
    const id = this.#count;
    return element('p:cTn', { id, ...attributes }, ...inside());
  }

  /**
   * One step of the main sequence. In a click step the first entry is the one the click starts and
   * the others run with it; in the start step all run with it, since no click comes before them.
   * Entries that follow later do so by their own delay.
   */
  sequence(entries: readonly SequenceEntry[], isStart: boolean): XmlElement {
    const begins = isStart
      ? element('p:cond', { evt: 'onBegin', delay: 0 }, element('p:tn', { val: MAIN_SEQUENCE }))
      : undefined;
    // The step waits for the click, and the start step has a second condition: it also begins as
    // soon as the main sequence does. That is why it must name the id of that sequence.
    return this.#nested(startsAfter('indefinite', begins), () =>
      entries.map((entry, index) => this.#entry(entry, isStart || index > 0 ? 'withEffect' : 'clickEffect')),
    );
  }

  /** PowerPoint wants its effects at this depth. */
  #nested(begins: XmlElement, make: () => readonly XmlElement[]): XmlElement {
    // The inner node is made within the callback of the outer one, and the effects within that of
    // the inner one, which keeps the ids rising from parent to child.
    const outer = this.node({ fill: 'hold' }, () => {
      const inner = this.node({ fill: 'hold' }, () => [startsAfter(0), element('p:childTnLst', {}, make())]);
      return [begins, element('p:childTnLst', {}, element('p:par', {}, inner))];
    });
    return element('p:par', {}, outer);
  }

  #entry(entry: SequenceEntry, nodeType: string): XmlElement {
    return 'plays' in entry ? this.#play(entry, nodeType) : this.#effect(entry.build, nodeType);
  }

  // Films and sounds

  #play({ plays, delay, repeat }: MediaPlay, nodeType: string): XmlElement {
    // Repeats are counted in thousandths, so 3 plays are written as 3000. Without a repeat the
    // value stays undefined.
    const repeatCount = repeat && repeat.count * 1000;
    // The time between repeats goes before the film's own length: every 2.5 seconds gives 2500. If
    // neither is known the length is 0, which is raised to 1 millisecond.
    const dur = Math.max(1, milliseconds(repeat?.every ?? this.#lengths.get(plays) ?? 0));
    return this.#command('playFrom(0.0)', plays, 1, { repeatCount, nodeType }, milliseconds(delay), dur);
  }

  /**
   * Makes two nodes: the outer one is the effect with its delay, the inner one the behavior that
   * carries the command and its length. The given attributes are spread last, so they would win
   * over the common ones.
   */
  #command(
    cmd: string,
    shape: symbol,
    presetID: number,
    attributes: Attributes,
    delay: number,
    dur: number,
  ): XmlElement {
    const preset = { presetID, presetClass: 'mediacall', presetSubtype: 0, fill: 'hold', ...attributes };
    const effect = this.node(preset, () => [
      startsAfter(delay),
      element(
        'p:childTnLst',
        {},
        element(
          'p:cmd',
          { type: 'call', cmd },
          element('p:cBhvr', {}, this.node({ dur, fill: 'hold' }), target(shape)),
        ),
      ),
    ]);
    return element('p:par', {}, effect);
  }

  /**
   * The entry of a film or sound itself, apart from the commands that play it. Its start is
   * indefinite, so it lies idle until a command or a click reaches it; looping and volume are told
   * here and not with the command.
   */
  medium({ kind, shape, loop, volume, acrossSlides }: SlideSound): XmlElement {
    const lasts = { fill: 'hold', display: false, repeatCount: loop ? 'indefinite' : undefined };
    const slide = element('p:tgtEl', {}, element('p:sldTgt'));
    // Lets a sound end when PowerPoint asks for sounds to stop. It is put in for audio alone, so a
    // film has no such end.
    const stops = element('p:endCondLst', {}, element('p:cond', { evt: 'onStopAudio', delay: 0 }, slide));
    // The sign of a sound is for those who edit the slide.
    const shows = kind === 'audio' ? { showWhenStopped: false } : {};
    return element(
      `p:${kind}`,
      {},
      element(
        'p:cMediaNode',
        { vol: fractionUnits(volume), numSld: acrossSlides ? MOST_SLIDES : undefined, ...shows },
        this.node(lasts, () => [startsAfter('indefinite'), kind === 'audio' ? stops : undefined]),
        target(shape),
      ),
    );
  }

  /** A film that no click starts plays when somebody clicks on it. */
  playedByHand(shape: symbol): XmlElement {
    // The same condition is used twice: it starts the sequence, and it moves it on at a later
    // click on the film.
    const clicked = element('p:cond', { evt: 'onClick', delay: 0 }, target(shape));
    // A sequence of its own beside the main one, so clicks on the film don't count as steps of the
    // slide. Its one command toggles between playing and pausing, so further clicks halt the film
    // and let it go on.
    return element(
      'p:seq',
      { concurrent: true, nextAc: 'seek' },
      this.node(
        { restart: 'whenNotActive', fill: 'hold', evtFilter: 'cancelBubble', nodeType: 'interactiveSeq' },
        () => [
          element('p:stCondLst', {}, clicked),
          element('p:endSync', { evt: 'end', delay: 0 }, element('p:rtn', { val: 'all' })),
          element(
            'p:childTnLst',
            {},
            this.#nested(startsAfter(0), () => [
              this.#command('togglePause', shape, 2, { nodeType: 'clickEffect' }, 0, 1),
            ]),
          ),
        ],
      ),
      element('p:nextCondLst', {}, clicked),
    );
  }

  // Effects

  #effect(record: AnimationRecord, nodeType: string): XmlElement {
    const { shape, kind, delay, group, ease, pieces, form } = record;
    // The class follows from whether the object enters, leaves or is stressed, unless the preset
    // names another: the one for moving up counts as a path though it is used for emphasis.
    const { id, subtype = 0, type = CLASSES[kind], returns } = presetOf(record);
    // Zero easing and missing values become undefined, so that they aren't written. The group is
    // told for shapes in the build list alone, by the same set that buildList goes by, since the
    // two refer to each other.
    const attributes = {
      presetID: id,
      presetClass: type,
      presetSubtype: subtype,
      accel: ease.accel || undefined,
      decel: ease.decel || undefined,
      autoRev: returns,
      fill: 'hold',
      grpId: this.#worded.has(shape) ? group : undefined,
      nodeType,
    };
    // For effects that run through words or letters one after another. The pause between two
    // pieces is kept at 1 millisecond or more, even where it rounds to 0.
    const turns =
      pieces &&
      element(
        'p:iterate',
        { type: pieces.by, backwards: pieces.backwards || undefined },
        element('p:tmAbs', { val: Math.max(1, milliseconds(pieces.interval)) }),
      );
    // An effect that plays there and back takes its length twice, so half is written: 1 second
    // becomes 500 milliseconds each way.
    const dur = Math.max(1, milliseconds(record.duration / (returns ? 2 : 1)));
    const effect = this.node(attributes, () => [
      startsAfter(milliseconds(delay)),
      turns,
      element('p:childTnLst', {}, this.#behaviors(form, record, form.name === 'appear' ? 1 : dur)),
    ]);
    return element('p:par', {}, effect);
  }

  /**
   * What the effect does, as PowerPoint plays it; the preset number is merely the name shown for
   * it. Both are derived from the same form and must be changed together.
   */
  #behaviors(form: AnimationForm, record: AnimationRecord, dur: number): readonly XmlElement[] {
    const { kind } = record;
    const aim = target(record.shape, record.paragraph);
    // The common core of every behavior: a time node, the shape or paragraph it works on and the
    // attributes it changes. With no names the list of attributes is left out altogether.
    const behavior = (
      names: readonly string[],
      attributes: Attributes = { dur, fill: 'hold' },
      inside?: () => Children,
    ) =>
      element(
        'p:cBhvr',
        {},
        this.node(attributes, inside),
        aim,
        names.length > 0
          ? element(
              'p:attrNameLst',
              {},
              names.map((name) => element('p:attrName', {}, name)),
            )
          : undefined,
      );
    if (kind === 'emphasis') return emphasis(form, behavior);

    const isEntrance = kind === 'enter';
    // Switches the visibility at a given moment. An entrance needs it to bring the object in, an
    // exit to take it away for good.
    const shown = (delay: number) =>
      element(
        'p:set',
        {},
        behavior(['style.visibility'], { dur: 1, fill: 'hold' }, () => [startsAfter(delay)]),
        element('p:to', {}, element('p:strVal', { val: isEntrance ? 'visible' : 'hidden' })),
      );
    // A function, because its nodes are numbered when it runs: after the switch for an entrance,
    // before it for an exit.
    const moving = () => [
      ...motions(form, isEntrance).map(({ name, away, rest }) =>
        element(
          'p:anim',
          { calcmode: 'lin', valueType: 'num' },
          behavior([name]),
          values(
            isEntrance
              ? [
                  [0, away],
                  [100_000, rest],
                ]
              : [
                  [0, rest],
                  [100_000, away],
                ],
          ),
        ),
      ),
      ...filters(form).map((filter) =>
        element('p:animEffect', { transition: isEntrance ? 'in' : 'out', filter }, behavior([], { dur })),
      ),
    ];
    // An entrance shows the object first, so that the movement can be seen. An exit hides it in
    // the last millisecond: with a length of 500 the switch comes at 499. For one that merely
    // disappears the length is 1 and the switch comes at 0.
    return isEntrance ? [shown(0), ...moving()] : [...moving(), shown(dur - 1)];
  }
}

/** More than any presentation has. */
const MOST_SLIDES = 999;

/**
 * Paragraphs are counted from 0, so the check is against undefined; a test for truth would take
 * the first paragraph for the whole shape.
 */
function target(shape: symbol, paragraph?: number): XmlElement {
  const words = paragraph !== undefined && element('p:txEl', {}, element('p:pRg', { st: paragraph, end: paragraph }));
  return element('p:tgtEl', {}, element('p:spTgt', { spid: shape }, words || undefined));
}

/**
 * Times are in thousandths of a percent of the effect's length: 50,000 is its middle and 100,000
 * its end.
 */
function values(tavs: readonly (readonly [time: number, value: string])[]): XmlElement {
  return element(
    'p:tavLst',
    {},
    tavs.map(([tm, val]) => element('p:tav', { tm }, element('p:val', {}, element('p:strVal', { val })))),
  );
}

// PowerPoint's own effects

const CLASSES = { enter: 'entr', exit: 'exit', emphasis: 'emph' } as const;

/**
 * How PowerPoint names an effect in its own list. A missing subtype is written as 0, and a missing
 * type is taken from the kind of the effect.
 */
interface Preset {
  readonly id: number;
  readonly subtype?: number;
  readonly type?: 'path';
  /** It plays there and back. */
  readonly returns?: true;
}

/**
 * Number and filter stand side by side because presetOf takes the one and filters the other. If
 * they disagreed, PowerPoint would name another direction than it plays.
 */
const WIPES: Readonly<Record<Edge, { readonly subtype: number; readonly filter: string }>> = {
  top: { subtype: 1, filter: 'wipe(up)' },
  right: { subtype: 2, filter: 'wipe(right)' },
  bottom: { subtype: 4, filter: 'wipe(down)' },
  left: { subtype: 8, filter: 'wipe(left)' },
};

/**
 * The kind matters to zoom alone. Float is told apart by the sign of its vertical offset: from 0
 * upwards, which lies below the resting place, it is 42, and above it 47.
 */
function presetOf({ form, kind }: Pick<AnimationRecord, 'form' | 'kind'>): Preset {
  switch (form.name) {
    case 'appear':
      return { id: 1 };
    case 'fade':
      return { id: 10 };
    case 'wipe':
      return { id: 22, subtype: WIPES[form.edge].subtype };
    case 'zoom':
      return { id: 23, subtype: kind === 'exit' ? 32 : 16 };
    case 'float':
      return { id: form.y >= 0 ? 42 : 47 };
    case 'grow-shrink':
      return { id: 6, returns: true };
    case 'spin':
      return { id: 8 };
    case 'blink':
      return { id: 35 };
    case 'up':
      return { id: 64, type: 'path', returns: true };
  }
}

/**
 * One attribute that changes, with its value at the far end and at the object's own place. An
 * entrance runs from away to rest, an exit from rest to away.
 */
interface Motion {
  readonly name: string;
  readonly away: string;
  readonly rest: string;
}

/** Formulas over the shape's own place and size. Those of exits speak of them as they are at that moment. */
function motions(form: AnimationForm, isEntrance: boolean): readonly Motion[] {
  const own = (name: string) => (isEntrance ? `#${name}` : name);
  if (form.name === 'float') {
    return (['x', 'y'] as const).map((axis) => {
      const name = `ppt_${axis}`;
      // Six decimals at most. The smallest step left is 0.000001, which JavaScript still writes
      // without an exponent, and anything smaller becomes 0 and leaves the formula.
      const offset = Math.round(form[axis] * 1e6) / 1e6;
      // A negative number brings its own sign, a positive one needs a plus: 0.1 gives #ppt_y+0.1
      // for an entrance, and -0.1 gives #ppt_y-0.1.
      return {
        name,
        rest: own(name),
        away: offset === 0 ? own(name) : `${own(name)}${offset < 0 ? '' : '+'}${offset}`,
      };
    });
  }
  // Width and height are multiplied alike, so the proportions stay: a scale of 0.5 gives
  // 0.5*#ppt_w and 0.5*#ppt_h.
  if (form.name !== 'zoom') return [];
  return ['ppt_w', 'ppt_h'].map((name) => {
    return { name, rest: own(name), away: form.scale === 0 ? '0' : `${form.scale}*${own(name)}` };
  });
}

/**
 * A float or zoom that also fades gets this filter beside its motions; one that doesn't gets
 * motions alone.
 */
function filters(form: AnimationForm): readonly string[] {
  if (form.name === 'wipe') return [WIPES[form.edge].filter];
  return form.name === 'fade' || ('fades' in form && form.fades) ? ['fade'] : [];
}

function emphasis(form: AnimationForm, behavior: (names: readonly string[]) => XmlElement): readonly XmlElement[] {
  switch (form.name) {
    case 'grow-shrink': {
      // The way back isn't written here: the preset's returns makes the surrounding effect play in
      // reverse.
      const size = fractionUnits(form.scale);
      return [element('p:animScale', {}, behavior([]), element('p:by', { x: size, y: size }))];
    }
    case 'spin':
      // Angles are in sixty-thousandths of a degree, so this is one full turn of 21,600,000.
      return [element('p:animRot', { by: 360 * 60_000 }, behavior(['r']))];
    case 'up': {
      // Upwards is negative on a slide, hence the minus: a y of 0.1 gives M 0 0 L 0 -0.1, a tenth
      // of the slide's height.
      const path = `M 0 0 L 0 ${-Math.round(form.y * 1e6) / 1e6}`;
      const way = { origin: 'layout', path, pathEditMode: 'relative', ptsTypes: 'AA' };
      return [element('p:animMotion', way, behavior(['ppt_x', 'ppt_y']))];
    }
    // The value jumps and doesn't glide: the object is gone for the first half of the time and
    // back for the second.
    case 'blink':
      return [
        element(
          'p:anim',
          { calcmode: 'discrete', valueType: 'str' },
          behavior(['style.visibility']),
          values([
            [0, 'hidden'],
            [50_000, 'visible'],
          ]),
        ),
      ];
    default:
      return [];
  }
}

/** Each group of effects of a shape once, in the order of their first. */
function buildList(records: readonly AnimationRecord[], worded: ReadonlySet<symbol>): XmlElement | undefined {
  // The groups already listed, by shape, as two shapes may use the same group number.
  const builds = new Map<symbol, Map<number, XmlElement>>();
  const listed: XmlElement[] = [];
  for (const { shape, group, paragraph } of records) {
    const known = builds.get(shape) ?? new Map<number, XmlElement>();
    if (!worded.has(shape) || known.has(group)) continue;
    // The first record of a group decides whether it is built as a whole or by paragraphs; later
    // ones of that group are skipped before they get here.
    const kind = paragraph === undefined ? { animBg: true } : { build: 'p' };
    known.set(group, element('p:bldP', { spid: shape, grpId: group, ...kind }));
    builds.set(shape, known);
    listed.push(known.get(group)!);
  }
  // An empty list is left out and not written as an empty element.
  return listed.length > 0 ? element('p:bldLst', {}, listed) : undefined;
}
