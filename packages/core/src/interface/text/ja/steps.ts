/** Steps: their list, what each of them does, when it plays, and why a change of them can’t be made. */
import type { Section } from '../english.ts';
import { inputRow, commandRow } from '../entry-shapes.ts';
import { quote, groupedNumber, seconds } from './phrases.ts';

/**
 * Builds the Japanese text for steps, and ignores the argument that other sections use because
 * nothing here varies by platform. The text follows the work on a step: the list, the header while
 * animating, the summary of what plays, the timing controls, and the refusals that explain why a
 * change can't be made. Summary text is built in layers, with single verbs joined into an action
 * and actions attached to named parts. Names placed in timing and refusal sentences go through
 * `quote`, and times through `seconds`.
 */
export const stepsText: Section<'steps'> = () => ({
  steps: {
    list: {
      label: 'ステップ',
      start: {
        name: '最初のステップの前',
        // The first sentence is the same in both cases; the second, about setting initial values
        // by editing, is left out when the presentation is read-only.
        info: (readOnly) =>
          readOnly
            ? '観客が最初に見るスライドの状態です。'
            : '観客が最初に見るスライドの状態です。ここで編集すると、各オブジェクトの初期値が設定されます。',
      },
      delete: 'ステップを削除',
      menu: { delete: '削除' },
      remove: {
        label: (step) => `${quote(step)}を削除`,
        info: 'このステップを削除します。オブジェクトはスライドに残ります。',
      },
      empty: 'ステップはまだありません',
      // Both branches give the same text because the counter 個 has no plural.
      hidden: (count) =>
        count === 1
          ? `オブジェクトと一緒に${groupedNumber(count)}個のステップが非表示`
          : `オブジェクトと一緒に${groupedNumber(count)}個のステップが非表示`,
      unplayed: {
        title: '何も再生しない',
        name: '何も再生しないステップ',
        info: '再生ではこのステップをスキップします。',
      },
      step: {
        // `title` and `name` read the same in Japanese but remain separate entries, so either can
        // change without affecting the other.
        title: (number) => `ステップ${groupedNumber(number)}`,
        name: (number) => `ステップ${groupedNumber(number)}`,
        // A read-only list offers selecting a step, otherwise editing it, so the hint never
        // promises an edit that can't be made.
        info: (readOnly) => (readOnly ? 'クリックしてステップを選択します。' : 'クリックしてステップを編集します。'),
        rows: [
          inputRow(['option', '↑↓'], 'ステップを移動'),
          inputRow('ダブルクリック', '名前を付ける'),
          commandRow('delete', 'ステップを削除'),
        ],
      },
    },
    header: {
      animating: (number) => `ステップ${groupedNumber(number)}のアニメーション`,
      animatingStart: '最初のステップの前のアニメーション',
      note: 'スライドでの変更は、このステップで再生されます。',
      startNote: 'スライドでの変更は、各オブジェクトの初期値になります。',
      doneAnimating: {
        title: 'アニメーションを完了',
        info: 'スライド全体に戻ります。そこでの変更はアニメーションになりません。',
      },
      done: { title: '完了', info: 'スライド全体に戻ります。' },
    },
    summary: {
      pause: '休止',
      verbs: {
        appears: '出現',
        disappears: '消失',
        rotates: '回転',
        scales: 'スケール',
        comesIntoFocus: 'ぼかしイン',
        blurs: 'ぼかしアウト',
        fadesIn: 'フェードイン',
        fadesOut: 'フェードアウト',
        fades: 'フェード',
        rises: 'せり上がり',
        sinks: '沈み込み',
        scalesIn: 'スケールイン',
        scalesOut: 'スケールアウト',
        draws: '描画',
        arrives: '開始',
        leaves: '終了',
        grows: '伸長',
        plays: '再生',
        reveals: '表示',
        wipesIn: 'ワイプイン',
        wipesOut: 'ワイプアウト',
        movesInDepth: '奥行きの移動',
        morphs: '変形',
        changesColor: 'カラーの変更',
        changes: '変更',
        moves: '移動',
        resizes: 'サイズ変更',
        blinks: '点滅',
        pulses: 'パルス',
        bounces: 'バウンド',
        spins: 'スピン',
      },
      paragraph: (number) => `段落${groupedNumber(number)}`,
      playsAction: (name) => `“${name}”を再生`,
      // Expects words already in Japanese, such as those in `verbs`, and joins them with 、: 出現 and
      // 回転 give 出現、回転. An empty array gives an empty string.
      actions: (verbs) => verbs.join('、'),
      // The brackets keep each action with its part, which matters because an action may itself
      // contain 、. For example, 図 with 出現、回転 and 段落2 with フェード gives 図（出現、回転）、段落2（フェード）.
      parts: (parts) => parts.map(({ name, action }) => `${name}（${action}）`).join('、'),
    },
    timing: {
      start: {
        label: '開始',
        onClick: 'クリック時',
        withOthers: 'ほかと同時',
        afterOthers: 'ほかの後',
        partInfo: '選択部分を再生するタイミングです。',
        partRows: [
          inputRow('クリック時', '専用のステップで、専用のクリックで再生'),
          inputRow('ほかと同時', 'ステップの残りと同時に再生'),
          inputRow('ほかの後', '専用のステップで、残りが終わった後に再生'),
        ],
        withPrevious: '前のステップと同時',
        afterPrevious: '前のステップの後',
        info: 'クリックしたとき、前のステップと同時、またはその後です。',
        rows: [
          inputRow('前のステップと同時', '遅延は前のステップの開始から数える'),
          inputRow('前のステップの後', '遅延は前のステップの終了から数える'),
        ],
        afterTransition: 'トランジションの後',
        firstInfo: 'クリックしたとき、またはトランジションの後です。',
      },
      delay: {
        label: '遅延',
        partInfo: '選択部分を再生するまでの待ち時間です。',
        info: '選択した各ステップを再生するまでの待ち時間です。',
      },
      duration: {
        label: '継続時間',
        partInfo: '選択部分を再生する長さです。',
        info: '選択した各ステップを再生する長さです。新しい長さに合わせて、キーフレームとエフェクトが伸縮します。',
        keptInfo:
          '選択した各ステップを再生する長さです。次の場合、ステップの長さは変わりません。長さがアクションで決まるとき、“開始”の“継続時間”を使う段落だけを表示し、最後の段落が現れると終わるとき、または長さを変えるとロックされたオブジェクトのアニメーションが変わるときです。',
        clipInfo: 'アクションを1回再生する長さです。それに合わせて、アクションが速くなるか遅くなります。',
        paragraphs: '各段落は“開始”の“継続時間”を使います。',
        instant: 'このステップでは選択部分のすべてが同時に始まるため、伸縮できるものがありません。',
        clips:
          '選択した各ステップの長さは、そのアクションで決まります。アクションを再生する速さを変えるには、クリップを選択して“クリップのスケール”を使ってください。',
        kept: '選択した各ステップの長さは、そのアクション、または“開始”の“継続時間”で決まります。',
      },
      alignToPath: { label: 'パスの向きに合わせる', info: 'オブジェクトを動く方向に向けます。' },
      makeStraight: { label: '直線にする', info: 'オブジェクトをキーフレームの間でまっすぐ動かします。' },
      convertToKeyframes: {
        label: 'キーフレームに変換',
        info: '各エフェクトを、1つずつ編集できるキーフレームに置き換えます。スライドの再生は変わりません。',
        // The arguments come as effect, object, step, but the sentence uses object, step, effect
        // and then the object again, so match them by name when rewording. The advice is about
        // order: the later entrance has to be converted before this effect.
        entranceLater: (effect, object, step) =>
          `${quote(object)}は、後で${quote(step)}の${quote(effect)}エフェクトで現れます。このエフェクトを変換する前に、そのステップと${quote(object)}を選択してから、“キーフレームに変換”を選んでください。`,
        // The same situation seen from an exit effect: the object enters again afterwards, so that
        // later entrance has to be converted first. The sentence here begins with the step.
        entranceAfter: (effect, object, step) =>
          `${quote(step)}の${quote(effect)}エフェクトで${quote(object)}がまた現れます。この終了エフェクトを変換する前に、そのステップと${quote(object)}を選択してから、“キーフレームに変換”を選んでください。`,
      },
      stagger: { label: '時間差', info: 'オブジェクトが始まってから、次のオブジェクトが始まるまでの時間です。' },
      order: {
        label: '順序',
        custom: 'カスタム',
        forward: '順方向',
        backward: '逆方向',
        'center-to-ends': '中央から両端',
        info: '最初に始まるオブジェクトです。',
      },
      wholeStep: 'ステップ全体',
      repeat: {
        label: '繰り返し',
        info: 'ステップを再生する回数です。',
        increase: '再生回数を増やす',
        decrease: '再生回数を減らす',
        shared: '同じクリックで別のステップも再生されるため、このステップは繰り返せません。',
      },
      loop: {
        label: 'ループの開始',
        info: '次のクリックまで、この時間からステップの終わりまでをループします。ループしない場合は空のままにします。',
        off: 'オフ',
        paragraphs: 'このステップは段落を表示するだけのため、ループできません。',
        // Describes a loop that is already set but starts too late to play, and says how to clear
        // it; `loopPastEnd` under `refusals` is for turning such a time down.
        pastEnd: (time) =>
          `${seconds(time)}からのループは再生されません。ループを取り除くには、時間を消去してください。`,
      },
    },
    refusals: {
      startRemoved: '開始を変更する前に、このステップが削除されました。',
      // The loop has to begin before the step ends: for a step of 2 seconds, 1.5 seconds leaves
      // something to loop, whereas 3 seconds leaves nothing.
      loopPastEnd: (step, time) =>
        `ループはステップが終わる前に始まる必要があるため、${quote(step)}は${seconds(time)}からループできません。`,
      // States the rule behind the refusal: a repeating step has its click to itself.
      // `repeat.shared` gives the same rule from the other side, where a shared click rules out
      // repeating.
      repeatsBesideOthers: (step) =>
        `${quote(step)}は繰り返されます。繰り返すステップは、そのクリックで単独で再生されます。`,
      exitWithEntrance: (object) => `${quote(object)}の終了を開始と同時には始められません。`,
      splitRemoved: '選択部分を別のステップに分ける前に、このステップが削除されました。',
      // One message covers both repeating and looping steps. Since splitting is ruled out for
      // either, it points to editing the selected part's keyframes in the timeline.
      splitLoops: (step) =>
        `${quote(step)}が繰り返されるかループする間は、選択部分を専用のステップにできません。選択部分のキーフレームをタイムラインで編集してください。`,
      splitSelection:
        'オブジェクトを専用のステップにするには、このステップのオブジェクトの一部だけを選択してください。',
      beforeClick: 'キーフレームがクリックより前に始まることになります。',
      sameTime: '2つのキーフレームが同じ時間になります。もっと長い継続時間を選んでください。',
      delayRemoved: '遅延を変更する前に、このステップが削除されました。',
      delayNegative: '遅延を負の値にはできません。',
      durationRemoved: '継続時間を変更する前に、このステップが削除されました。',
      durationZero: '継続時間は0より長くしてください。',
      durationParagraphs: '段落が現れる時間が足りません。もっと長い継続時間を選んでください。',
      staggerRemoved: '時間差を変更する前に、このステップが削除されました。',
      staggerNegative: '時間差を負の値にはできません。',
      staggerObjects: '時間差には、2つ以上のオブジェクトを動かすステップが必要です。',
    },
  },
});
