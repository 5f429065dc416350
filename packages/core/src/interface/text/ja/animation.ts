/** Animation: keyframes, effects and transitions, and why a change of them can’t be made. */
import type { Section } from '../english.ts';
import { inputRow } from '../entry-shapes.ts';
import { quote, seconds, quotedList } from './phrases.ts';
import { platformVerbs } from './platform-words.ts';

/**
 * Has a block body, unlike a factory that returns its object directly, because the verb forms must
 * be worked out before the strings that use them. Those strings are fixed at this call. The
 * refusals further down share two helpers, `selectToChange` and `convertToChange`, which write the
 * closing advice, so that advice is changed in one place.
 */
export const animationText: Section<'animation' | 'effects' | 'transitions' | 'enter'> = (words) => {
  // Holds verb forms that fit inside a sentence, as in `${verbs.paste}には`, where the plain command
  // name from `words.standard.paste` would not serve. They depend on the platform flag alone.
  const verbs = platformVerbs(words.mac);
  return {
    animation: {
      keyframe: {
        // Names what a click will do. `initial` is tested first, because before the first step a
        // value is set or deleted and no keyframe is involved. In both cases 'here' means that
        // something exists and will be deleted; any other `where` sets or adds.
        action: (property, where, initial) => {
          if (initial) return `${property}の初期値を${where === 'here' ? '削除' : '設定'}`;
          return `${property}のキーフレームを${where === 'here' ? '削除' : '追加'}`;
        },
        // Explains the same button as `action`, but tells three positions apart. 'here' deletes
        // and 'elsewhere' adds a keyframe at the playhead. What remains means that the property
        // has no keyframe to join yet, so the text speaks of starting the movement from the
        // playhead. The property is accepted but not named, as the button's own label does that.
        info: (_property, where, initial) => {
          // With an initial value just 'here' matters; the other positions share one explanation.
          if (initial) return where === 'here' ? '初期値を削除します。' : '最初のステップの前で現在の値を使います。';
          if (where === 'here') return '再生ヘッドの位置のキーフレームを削除します。';
          return where === 'elsewhere'
            ? '再生ヘッドの位置にキーフレームを追加します。'
            : '再生ヘッドの位置のキーフレームから動かします。';
        },
        constant: (property) =>
          `${property}を編集するには、“アニメーションを完了”をクリックしてください。スライド全体で同じ値になります。`,
        effect: (property, step) =>
          `${quote(step)}がこのステップでオブジェクトを動かすため、${property}のキーフレームを追加できません`,
        // The step appears twice, first as the place of the entrance effect and then as the
        // boundary before which the property can't move. The object does not show until then. The
        // parameters come as property, effect, step, while the sentence starts with the step.
        entrance: (property, effect, step) =>
          `${quote(step)}の${quote(effect)}エフェクトでオブジェクトが現れるため、${quote(step)}より前に${property}を動かせません`,
        base: {
          // An animated property leads to the place where it moves; one that isn't leads to the
          // state before the first step.
          action: (property, animated) =>
            animated ? `${property}が動くところを表示` : `${property}のために“最初のステップの前”を選択`,
          // `settable` counts just when the property is not animated, since the first branch
          // returns before it is read. It decides whether the text may promise that editing there
          // sets an initial value.
          info: (animated, settable) => {
            if (animated)
              return 'プロパティに初期値がある場合は“最初のステップの前”を、ない場合はそのキーフレームがある最初のステップを選択します。';
            return settable
              ? '“最初のステップの前”を選択します。そこでプロパティを編集すると、初期値が設定されます。'
              : '“最初のステップの前”を選択します。';
          },
        },
      },
      refusals: {
        slideChanged: 'プレゼンテーションまたはスライドが先に変更されたため、変更できませんでした。',
        objectUnavailable: 'オブジェクトがないか、非表示か、ロックされています。',
        audioPosition:
          'オーディオの位置を編集するには、“アニメーションを完了”をクリックしてください。オーディオの音量は動かせます。',
        groupGeometry: 'グループには、動かせる見えるものがありません。',
        groupResize:
          'グループのスケールを変更するには、縦横比を保ってサイズを変更してください。または、“アニメーションを完了”をクリックしてからサイズを編集してください。',
        connectorAttachments: 'コネクタの接続を編集するには、“アニメーションを完了”をクリックしてください。',
        notAnimated: (label) =>
          `${label}を編集するには、“アニメーションを完了”をクリックしてください。このプロパティは動かせません。`,
        // A `step` of null stands for the initial value, which belongs to no step. The sentence
        // must then send the user to “最初のステップの前”, since there is no step name to quote.
        keyedBefore: (property, step) =>
          step === null
            ? `${property}には初期値があるため、この変更はここでは見えません。変更するには、“最初のステップの前”を選択してください。`
            : `${quote(step)}が${property}を動かすため、この変更はここでは見えません。変更するには、そのステップを選択してください。`,
        // Puts the sentence together from a reason, the fixed middle part and the advice from
        // `selectToChange`.
        memberKeyedBefore: (property, member, step, locked) => {
          // Both reasons end in a plain verb form without a full stop, because ため is attached
          // directly to them below. A polite ending such as ます would not fit the sentence as it is
          // built.
          const why =
            step === null
              ? `${quote(member)}の${property}には初期値がある`
              : `${quote(step)}が${quote(member)}の${property}を動かす`;
          // Uses the same null test as the reason above, so that the place to select agrees with
          // the cause just given.
          const place = step === null ? '“最初のステップの前”' : 'そのステップ';
          return `${why}ため、この変更はここでは見えません。${selectToChange(place, member, locked)}`;
        },
        // An effect drives the property here, not a keyframe, so selecting the step would not be
        // enough. The advice comes from `convertToChange`, which adds the conversion to keyframes.
        effectBefore: (property, member, step, effect, locked) =>
          `${quote(step)}の${quote(effect)}エフェクトが${quote(member)}の${property}を動かすため、この変更はここでは見えません。${convertToChange(member, locked)}`,
        keyedLater: (property, step) =>
          `${quote(step)}が${property}を動かした後は、この変更は見えません。変更するには、そのステップを選択してください。`,
        // The mirror of `memberKeyedBefore`: the edit would be lost once a later step moves the
        // property. An initial value comes before the steps and can't be that later cause, so
        // there is no null case and the place is a fixed “そのステップ”.
        memberKeyedLater: (property, member, step, locked) =>
          `${quote(step)}が${quote(member)}の${property}を動かした後は、この変更は見えません。${selectToChange('そのステップ', member, locked)}`,
        // Combines the later timing of `memberKeyedLater` with the conversion advice of
        // `effectBefore`.
        effectLater: (property, member, step, effect, locked) =>
          `${quote(step)}の${quote(effect)}エフェクトが${quote(member)}の${property}を動かした後は、この変更は見えません。${convertToChange(member, locked)}`,
        playedByEffect: (effect, object) =>
          `このステップでは、${quote(effect)}が${quote(object)}を動かします。${quote(object)}をキーフレームで動かすには、選択してから、“アニメーション”タブの“キーフレームに変換”を選んでください。`,
        // Names the object twice on purpose: the user has to select the later step and this object
        // together before converting, as the current step is not where the entrance plays.
        enteredLater: (effect, object, step) =>
          `${quote(object)}は、後で${quote(step)}の${quote(effect)}エフェクトで現れます。現れ方を変えるには、そのステップと${quote(object)}を選択してから、“アニメーション”タブの“キーフレームに変換”を選んでください。`,
        removeInBase: (what) => `${what}を削除するには、“アニメーションを完了”をクリックしてください。`,
        selectionMissing: '選択部分がないか、非表示か、ロックされています。',
        selectionUnavailable: '選択部分は非表示か、ロックされています。',
        selectedStepRemoved: '選択したステップは削除されました。',
        timingChanged: 'プレゼンテーションまたはステップが先に変更されたため、変更できませんでした。',
        stepRemovedBeforeTiming: 'ステップが削除されたため、変更できませんでした。',
        nothingToLoop: 'このプロパティには、このステップでループできるキーフレームがありません。',
        loopNeedsKeyframes: 'ループには、時間の異なる2つのキーフレーム、または遅延のあるキーフレームが必要です。',
        notLooping: 'このプロパティはループしません。先に“ループ”を“繰り返し”または“往復”にしてください。',
        keyframeChanged: 'キーフレームが先に削除または変更されたため、変更できませんでした。',
        exponentialScaleNeedsScale: '“指数スケール”を使えるのは、スケールのキーフレームだけです。',
        // One time is enough for two keyframes, because the clash is that both would land on it.
        // `seconds` formats it together with its unit.
        keyframesClash: (label, time) =>
          `${label}の2つのキーフレームが、どちらも${seconds(time)}になります。間隔を空けてください。`,
      },
      paste: {
        stepGone:
          'コピーしたアニメーションが使うステップがなくなりました。アニメーションをもう一度コピーしてください。',
        // Japanese does not mark singular and plural in this sentence, so both arms read the same.
        // A change of wording has to be made in both, or the text would start to depend on the
        // count.
        lockedOrHidden: (count) =>
          count === 1
            ? `選択したオブジェクトはロックされているか非表示です。${verbs.paste}には、ロックを解除するか表示してください。`
            : `選択したオブジェクトはロックされているか非表示です。${verbs.paste}には、ロックを解除するか表示してください。`,
        selectAnother: `アニメーションを${verbs.paste}先の別のオブジェクトを選択してください。`,
        // Takes all refused objects at once and lists them in one sentence.
        cannotTake: (objects) =>
          `コピーしたアニメーションは${quotedList(objects)}に${words.standard.paste}できません。`,
        nothing: `コピーしたアニメーションに、${verbs.paste}ものがありません。`,
      },
      motionPath: {
        noMove: 'この時間に終わる、このオブジェクトの移動はありません。',
        noPosition: 'このステップには、移動できるオブジェクトの位置がありません。',
        keyedApart:
          'このステップでは、オブジェクトの軸が一緒に動きません。キーフレームを同じ時間に置き、“補間”、“遅延”、“ループ”を同じにしてください。',
        takenOver:
          '同じクリックのもっと前のステップもこのオブジェクトを動かすため、このステップでは軸を一緒に動かせません。',
      },
    },
    effects: {
      enter: {
        appear: '出現',
        fade: 'フェードイン',
        rise: 'せり上がり',
        scale: 'スケールイン',
        blur: 'ぼかしイン',
        draw: '描画',
        wipe: 'ワイプ',
        grow: '伸長',
        paragraphs: '段落ごと',
        words: '単語ごと',
        typewriter: 'タイプライター',
      },
      exit: {
        disappear: '消失',
        fade: 'フェードアウト',
        sink: '沈み込み',
        scale: 'スケールアウト',
        blur: 'ぼかしアウト',
        paragraphs: '段落ごと',
        words: '単語ごと',
        typewriter: 'タイプライター',
      },
      emphasis: { pulse: 'パルス', bounce: 'バウンド', blink: '点滅', spin: 'スピン' },
      refusals: {
        cannotTake: (object) => `${quote(object)}にこのエフェクトは使えません。`,
        alreadyHidden: (object) => `${quote(object)}は、ここではすでに非表示です。`,
        notVisible: (object) => `${quote(object)}は、ここでは見えません。`,
        // Two causes of invisibility need different explanations. `hidden` means that the object
        // itself is switched off; otherwise its opacity is 0%. Either way the message says that
        // the chosen effect would leave that cause in place, so playing it would show nothing.
        staysInvisible: (object, hidden) =>
          hidden
            ? `${quote(object)}は、ここでは非表示です。このエフェクトで表示されることはありません。`
            : `${quote(object)}の不透明度は、ここでは0%です。このエフェクトは不透明度を変えません。`,
        trimmedToNothing: (object) =>
          `${quote(object)}は、ここではトリムされて何も見えません。このエフェクトはトリムを変えません。`,
        wipedToNothing: (object) =>
          `${quote(object)}は、ここではワイプされて何も見えません。このエフェクトはワイプを変えません。`,
        // An entrance needs something that is not yet on screen, hence the two ways out: let the
        // object leave first, or go to an earlier step.
        alreadyVisible: (object) =>
          `${quote(object)}は、ここではすでに見えています。先に終了エフェクトを追加するか、もっと前のステップを選択してください。`,
        noChange: (object) => `${quote(object)}は、ここでは変わりません。`,
        animatesLater: (object) =>
          `${quote(object)}は、後のステップですでに動きます。変更するにはそのステップを選択するか、そのステップの後にエフェクトを追加してください。`,
        // Refuses a second effect by pieces on an object that already has one in `step`, and
        // points to the setting that changes the existing effect.
        otherPieces: (object, step, pieces, entering) => {
          // Indexed directly and without a fallback, so `pieces` must be one of these three keys;
          // another value would put “undefined” into the sentence. A new kind of piece needs an
          // entry here.
          const piece = { paragraph: '段落ごとに', word: '単語ごとに', character: '文字ごとに' }[pieces];
          // The verb, the noun for the manner and the name of the phase are chosen together, so
          // they can't disagree. For 'word' and `entering` true the message reads
          // “単語ごとに現れます。現れ方を変えるには、“開始”の…”; for false it uses 消えます, 消え方 and “終了”.
          const [happens, how, phase] = entering ? ['現れます', '現れ方', '開始'] : ['消えます', '消え方', '終了'];
          return `${quote(object)}はすでに${quote(step)}で${piece}${happens}。${how}を変えるには、“${phase}”の“単位”を使ってください。`;
        },
      },
    },
    transitions: {
      effects: {
        none: 'なし',
        'cross-dissolve': 'クロスディゾルブ',
        'carry-over': '引き継ぎ',
        push: 'プッシュ',
        scroll: 'スクロール',
        'move-in': 'ムーブイン',
        reveal: 'リビール',
        wipe: 'ワイプ',
        zoom: 'ズーム',
        'fade-through-color': 'カラーでフェード',
      },
      direction: {
        label: '方向',
        left: '右から左',
        right: '左から右',
        up: '下から上',
        down: '上から下',
        info: 'トランジションが画面を移動する方向です。',
      },
      color: { label: 'カラー', info: 'スライドの間のカラーです。' },
      interpolation: {
        label: '補間',
        linear: '一定',
        easeIn: 'イーズイン',
        easeOut: 'イーズアウト',
        easeInOut: 'イーズイン/アウト',
        info: 'トランジションの速さの変化です。',
        scrollInfo:
          'トランジションの速さの変化です。両方のスライドのカメラがばねで同じオブジェクトに追従するときは、スライドがカメラと一緒に動きます。',
      },
      match: {
        label: '対応付け',
        object: 'オブジェクトごと',
        word: '単語ごと',
        character: '文字ごと',
        info: '両方のスライドにあるテキストの変わり方です。',
        rows: [
          inputRow('オブジェクトごと', '変わったテキストをディゾルブ'),
          inputRow('単語ごと', '共通の単語を動かす'),
          inputRow('文字ごと', '共通の文字を動かす'),
        ],
      },
      start: {
        label: 'トランジションの開始',
        onClick: 'クリック時',
        automatically: '自動',
        info: 'クリックしたとき、またはスライドのステップの後に自動で始まります。',
        rows: [inputRow('クリック時', 'クリックを待つ'), inputRow('自動', 'ステップと遅延の後に再生')],
      },
      videos: {
        awaited: 'ビデオがクリックを待つ間、プレゼンテーションも止まります。',
        cutOff: 'ビデオの再生中でも、遅延の後に次のスライドに進みます。',
        // A presentation that already plays by itself needs one change, “クリック時”. Otherwise the
        // video would still wait for a click, so the text asks for the self-playing type as well.
        whole: (isSelfPlaying) =>
          isSelfPlaying
            ? 'ビデオを最後まで再生するには、“クリック時”を選んでください。'
            : 'ビデオを自動で最後まで再生するには、ここで“クリック時”を、“プレゼンテーションの種類”で“自動再生”を選んでください。',
      },
      delay: {
        label: '遅延',
        ariaLabel: 'トランジションの遅延（秒）',
        info: 'スライドのステップからトランジションまでの時間です。',
      },
    },
    enter: {
      pieces: {
        paragraph: '段落',
        word: '単語',
        character: '文字',
        'character-and-space': '文字と空白',
      },
    },
  };
};

/**
 * Closing advice for values set by keyframes or as an initial value. `place` is inserted as it
 * comes, so a caller that wants quotation marks must include them, as “最初のステップの前” does, while
 * `member` is quoted here.
 */
function selectToChange(place: string, member: string, locked: string | null): string {
  if (locked === null) return `変更するには、${place}と${quote(member)}を選択してください。`;
  // `locked` is the name of what must be unlocked, not a flag. It is quoted separately from
  // `member`, so the two may differ. Unlocking comes first in the sentence because the selection
  // depends on it.
  return `変更するには、${quote(locked)}のロックを解除してから、${place}と${quote(member)}を選択してください。`;
}

/**
 * Closing advice for values that an effect drives. It takes no place, since an effect belongs to a
 * step and the text can say “そのステップ”.
 */
function convertToChange(member: string, locked: string | null): string {
  // Ends in し、 so that it runs on into the rest of the sentence; with nothing locked it is empty
  // and the sentence stays whole.
  const unlock = locked === null ? '' : `${quote(locked)}のロックを解除し、`;
  return `変更するには、${unlock}そのステップと${quote(member)}を選択してから、“アニメーション”タブの“キーフレームに変換”を選んでください。`;
}
