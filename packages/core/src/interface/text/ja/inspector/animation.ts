/** The inspector for animation: text that arrives and leaves in pieces, and the Animate tab. */
import type { InterfaceText, Section } from '../../english.ts';
import { inputRow } from '../../entry-shapes.ts';
import { objectNameList } from '../../phrases.ts';
import { groupedNumber, listingWords } from '../phrases.ts';

/**
 * Supplies the Japanese wording for text that appears or disappears piece by piece, and for the
 * steps and slide transitions around it. `enter` and `exit` mirror each other field by field,
 * except that `enter` also has `delivery` and their effect lists differ, so a change of term in
 * one usually belongs in the other. The order names stand three times, in `textMotion.order`,
 * `enter.order` and `exit.order`, and must match for the help rows to explain the choices.
 * Functions occur just in `animate`, where counts and names enter a sentence. The platform words
 * are not needed, so the function declares no parameter.
 */
export const inspectorAnimationText: Section<
  'textMotion' | 'enter' | 'exit' | 'animate',
  InterfaceText['inspector']
> = () => ({
  textMotion: {
    basedOn: {
      rows: [
        inputRow('段落', '段落またはリスト項目ごと'),
        inputRow('単語', '単語ごと'),
        inputRow('文字', '文字または絵文字ごと'),
        inputRow('文字と空白', '空白も1つと数える'),
      ],
    },
    order: {
      rows: [
        inputRow('順方向', '最初から最後へ'),
        inputRow('逆方向', '最後から最初へ'),
        inputRow('中央から両端', '真ん中から外へ'),
        inputRow('両端から中央', '両端から内へ'),
        inputRow('ランダム', '順不同'),
      ],
    },
  },
  enter: {
    title: '開始',
    info: 'テキストを段落、単語、または文字ごとに表示します。',
    more: {
      label: '開始のその他の設定',
      info: '各部分の最初の見た目と、現れ方の設定を表示または非表示にします。',
    },
    basedOn: { label: '単位', info: '順に現れる部分です。', off: 'オフ' },
    effect: {
      label: 'エフェクト',
      info: '各部分の現れ方です。',
      rows: [
        inputRow('カット', 'その場に現れる'),
        inputRow('フェード', 'だんだん現れる'),
        inputRow('上昇', '上がってくる'),
        inputRow('落下', '落ちてくる'),
        inputRow('スケール', '大きくなって現れる'),
        inputRow('回転', '回転して現れる'),
        inputRow('ぼかし', '焦点が合って現れる'),
        inputRow('ワイプ', '端から順に見えてくる'),
        inputRow('カスタム', '設定した見た目から始まる'),
      ],
      custom: 'カスタム',
      effects: {
        cut: 'カット',
        fade: 'フェード',
        rise: '上昇',
        drop: '落下',
        scale: 'スケール',
        rotate: '回転',
        blur: 'ぼかし',
        wipe: 'ワイプ',
      },
    },
    delivery: {
      label: '進め方',
      info: '段落の現れ方です。',
      rows: [inputRow('一度に', '1つのステップで'), inputRow('段落ごと', '段落ごとに1クリック')],
      allAtOnce: '一度に',
      byParagraph: '段落ごと',
      duration: { label: '継続時間', info: '各段落が現れるまでにかかる時間です。' },
      firstParagraph: {
        label: '最初の段落はクリックなし',
        info: '最初の段落は、テキストボックスまたは図形と一緒に現れます。クリックは2つ目の段落から始まります。',
      },
    },
    offsetX: { label: 'オフセットX', info: '各部分が始まる位置の、右への距離です。フォントサイズ単位で指定します。' },
    offsetY: { label: 'オフセットY', info: '各部分が始まる位置の、下への距離です。フォントサイズ単位で指定します。' },
    lookScale: {
      label: '最初のスケール',
      info: '各部分の最初のスケールです。0では、何もないところから大きくなります。',
    },
    lookRotation: { label: '最初の回転', info: '各部分の最初の角度です。' },
    lookBlur: { label: '最初のぼかし', info: '各部分の最初のぼかしです。フォントサイズ単位で指定します。' },
    lookOpacity: { label: '最初の不透明度', info: '各部分の最初の不透明度です。' },
    lookWipe: {
      label: '最初のワイプ',
      info: '各部分が最初に見えている量です。オブジェクトの“ワイプの角度”と“ワイプの境界のぼかし”が使われます。',
    },
    ease: { label: '補間', info: '各部分が元の位置まで動く速さの変化です。' },
    springDampingRatio: {
      label: '減衰',
      ariaLabel: '開始の補間の減衰',
      info: '100%では、どの部分も行き過ぎません。減衰が小さいほど、大きく行き過ぎます。',
    },
    back: {
      label: '行き過ぎ',
      ariaLabel: '開始の補間の行き過ぎ',
      info: '各部分が後ろに引く、または行き過ぎる量です。',
    },
    amplitude: { label: '振幅', ariaLabel: '開始の補間の振幅', info: '各部分が揺れる幅です。' },
    bounciness: {
      label: '弾み',
      ariaLabel: '開始の補間の弾み',
      info: '各部分が弾む高さです。',
    },
    graph: { title: '補間のカーブ', info: '各時点での、各部分の動きの進み具合です。' },
    fade: {
      label: 'フェード',
      info: '動きのうちフェードが占める割合です。フェードは動きと同時に始まり、その補間に従います。',
    },
    order: {
      label: '順序',
      info: '最初に現れる部分です。',
      forward: '順方向',
      backward: '逆方向',
      'center-to-ends': '中央から両端',
      'ends-to-center': '両端から中央',
      random: 'ランダム',
    },
    seed: { label: 'シード', info: '変更すると、別の順序になります。' },
    spread: { label: '広がり', info: '同時に動く部分の数です。大きいほど滑らかになります。' },
    pause: {
      label: '間隔',
      info: '同時に始まらない段落の間で、テキストが待つ長さです。1は、ある部分の開始から次の部分の開始までの時間です。',
    },
    progress: { label: '進行度', ariaLabel: '開始の進行度（%）', info: 'テキストがどこまで現れたかを表します。' },
  },
  exit: {
    title: '終了',
    info: 'テキストを段落、単語、または文字ごとに消します。',
    more: {
      label: '終了のその他の設定',
      info: '各部分の最後の見た目と、消え方の設定を表示または非表示にします。',
    },
    basedOn: { label: '単位', info: '順に消える部分です。', off: 'オフ' },
    effect: {
      label: 'エフェクト',
      info: '各部分の消え方です。',
      rows: [
        inputRow('カット', 'その場で消える'),
        inputRow('フェード', 'だんだん消える'),
        inputRow('下降', '下がって消える'),
        inputRow('上昇', '上がって消える'),
        inputRow('スケール', '小さくなって消える'),
        inputRow('回転', '回転して消える'),
        inputRow('ぼかし', '焦点がぼけて消える'),
        inputRow('カスタム', '設定した見た目で終わる'),
      ],
      custom: 'カスタム',
      effects: {
        cut: 'カット',
        fade: 'フェード',
        sink: '下降',
        rise: '上昇',
        scale: 'スケール',
        rotate: '回転',
        blur: 'ぼかし',
      },
    },
    offsetX: { label: 'オフセットX', info: '各部分が終わる位置の、右への距離です。フォントサイズ単位で指定します。' },
    offsetY: { label: 'オフセットY', info: '各部分が終わる位置の、下への距離です。フォントサイズ単位で指定します。' },
    lookScale: { label: '最後のスケール', info: '各部分の最後のスケールです。0では、何もなくなるまで小さくなります。' },
    lookRotation: { label: '最後の回転', info: '各部分の最後の角度です。' },
    lookBlur: { label: '最後のぼかし', info: '各部分の最後のぼかしです。フォントサイズ単位で指定します。' },
    lookOpacity: { label: '最後の不透明度', info: '各部分の最後の不透明度です。' },
    lookWipe: {
      label: '最後のワイプ',
      info: '各部分が最後に見えている量です。オブジェクトの“ワイプの角度”と“ワイプの境界のぼかし”が使われます。',
    },
    ease: { label: '補間', info: '各部分が離れていく速さの変化です。' },
    springDampingRatio: {
      label: '減衰',
      ariaLabel: '終了の補間の減衰',
      info: '100%では、どの部分も行き過ぎません。減衰が小さいほど、大きく行き過ぎます。',
    },
    back: {
      label: '行き過ぎ',
      ariaLabel: '終了の補間の行き過ぎ',
      info: '各部分が後ろに引く、または行き過ぎる量です。',
    },
    amplitude: { label: '振幅', ariaLabel: '終了の補間の振幅', info: '各部分が揺れる幅です。' },
    bounciness: {
      label: '弾み',
      ariaLabel: '終了の補間の弾み',
      info: '各部分が弾む高さです。',
    },
    graph: { title: '補間のカーブ', info: '各時点での、各部分の動きの進み具合です。' },
    fade: {
      label: 'フェード',
      info: '動きのうちフェードが占める割合です。フェードは動きと同時に終わり、その補間に従います。',
    },
    order: {
      label: '順序',
      info: '最初に消える部分です。',
      forward: '順方向',
      backward: '逆方向',
      'center-to-ends': '中央から両端',
      'ends-to-center': '両端から中央',
      random: 'ランダム',
    },
    seed: { label: 'シード', info: '変更すると、別の順序になります。' },
    spread: { label: '広がり', info: '同時に動く部分の数です。大きいほど滑らかになります。' },
    pause: {
      label: '間隔',
      info: '同時に始まらない段落の間で、テキストが待つ長さです。1は、ある部分の開始から次の部分の開始までの時間です。',
    },
    progress: { label: '進行度', ariaLabel: '終了の進行度（%）', info: '終了がどこまで進んだかを表します。' },
  },
  animate: {
    // The counter 個 fits one object as well as many, so there is no case for 1: counts of 1 and 3
    // give '1個の' and '3個の' in the same sentence. Zero would report that nothing was skipped as if
    // it were news, so call it for a count above zero.
    skippedLocked: (count) => `ロックされた${groupedNumber(count)}個のオブジェクトをスキップしました。`,
    // Kept apart from `skippedLocked` as a full sentence with its own 。, so either can be shown
    // alone or the two one after the other. An object that is both locked and hidden would be told
    // twice if it were included in both counts.
    skippedHidden: (count) => `非表示の${groupedNumber(count)}個のオブジェクトをスキップしました。`,
    addEffect: {
      label: 'エフェクトを追加',
      info: '選択部分を表示する、目立たせる、または消すステップを追加します。選択したステップに選択部分の開始または終了エフェクトがあるときは、同じ種類の新しいエフェクトに置き換わります。',
      rows: {
        pulse: [inputRow('パルス', '大きくなって元に戻る')],
        bounce: [inputRow('バウンド', '跳ねる')],
        blink: [inputRow('点滅', '消えてまた現れる')],
        spin: [inputRow('スピン', '1回転する')],
        preview: [inputRow('エフェクトにポインタを合わせる', 'プレビュー')],
      },
    },
    enter: { label: '開始' },
    emphasis: { label: '強調' },
    exit: { label: '終了' },
    action: {
      label: 'アクションを追加',
      info: '3Dモデルのアクションを、選択したステップの再生ヘッドの位置に追加します。ステップを選択していないときは、そのアクションを再生するステップを追加します。',
      rows: [inputRow('アクションにポインタを合わせる', 'プレビュー')],
    },
    clip: {
      action: { label: 'アクション', info: 'クリップが再生するアクションです。' },
      start: { label: 'クリップの開始', info: 'ステップが始まってから、この秒数の後にアクションを始めます。' },
      loop: { label: 'ループ', info: 'アクションが終わるたびに、もう一度再生します。' },
      blendIn: { label: 'ブレンドイン', info: 'アクションが前の動きに溶け込むまでの秒数です。' },
      clipScale: {
        label: 'クリップのスケール',
        info: 'アクションを遅くするか速くします。2では半分の速さで再生します。',
        stride: 'アクションの速さは、モデルの移動距離で変わります。',
      },
    },
    steps: 'ステップ',
    preview: {
      label: 'プレビュー',
      info: '選択したステップをキャンバスで再生します。リストでステップを選択していないときは、選択部分の最初のステップを、オブジェクトも選択していないときはスライドの最初のステップを再生します。',
      stopInfo: 'ステップの再生を停止します。',
    },
    timing: { info: 'ステップのキーフレームを、キャンバスの下のタイムラインに表示します。' },
    // Explains why there is no step to act on. With steps on the slide, the user can help by
    // selecting one in the list; without them that advice would be useless, so the text says
    // instead that no step plays on this slide.
    noStep: (hasSteps) =>
      hasSteps ? '先にリストでステップを選択してください。' : 'このスライドで再生されるステップはありません。',
    addStep: { label: 'ステップを追加', info: '選択したステップの後、または最後に、空のステップを追加します。' },
    slideTransition: '次のスライドへのトランジション',
    transitionPreview: {
      label: 'トランジションをプレビュー',
      info: 'トランジションをキャンバスで再生します。',
      stopInfo: 'トランジションの再生を停止します。',
      skipped: '再生ではこのスライドをスキップします。このスライドからのトランジションは再生されません。',
      last: '再生はこのスライドで終わります。このスライドからのトランジションは再生されません。',
      none: '次のスライドへのトランジションをプレビューするには、エフェクトを選んでください。',
    },
    effect: {
      label: 'エフェクト',
      info: '次のスライドへの切り替わり方です。',
      rows: [
        inputRow('引き継ぎ', '共通のオブジェクトを新しい位置に動かす'),
        inputRow('プッシュ、ムーブイン、またはリビール', '一方または両方のスライドが画面を横切る'),
        inputRow('スクロール', 'スライドが動く間に、次のスライドの最初のステップが始まる'),
        inputRow('ワイプ', '端から次のスライドが見えてくる'),
        inputRow('ズーム', '次のスライドが中央から大きくなる'),
        inputRow('カラーでフェード', 'いったんカラーになり、次のスライドが現れる'),
      ],
      // Takes the effect's displayed name, not an identifier, and marks it in full-width brackets
      // without a space: 'ワイプ' gives 'ワイプ（デフォルト）'.
      presentationDefault: (effect) => `${effect}（デフォルト）`,
      // The same default told as a sentence. The quotation marks are added here, so pass the
      // displayed name bare, without the bracketed mark that `presentationDefault` appends.
      isDefault: (effect) => `プレゼンテーションのデフォルトは“${effect}”です。`,
    },
    duration: { label: '継続時間', ariaLabel: '継続時間（秒）', info: 'トランジションにかかる時間（秒単位）です。' },
    carryOver: {
      label: '引き継ぎ',
      // The count picks the wording but is not shown. 1 gives 'このオブジェクト', while 3, and zero as
      // well, give 'これらのオブジェクト'. The closing sentence about the transition moving the objects is
      // written in both branches, so an edit to it has to be made twice.
      info: (count) =>
        count === 1
          ? 'このオブジェクトを次のスライドの最初から表示します。トランジションがオブジェクトを動かします。'
          : 'これらのオブジェクトを次のスライドの最初から表示します。トランジションがオブジェクトを動かします。',
      // Takes the names themselves rather than a count, because the sentence says which objects
      // will vanish before the transition ends. They become the topic before は, so the list needs
      // at least one name for the sentence to make sense.
      builtIn: (names) => {
        // `objectNameList` is shared between languages; `listingWords` hands it the Japanese words
        // for joining names. The list is built before the branch, so one name and several go
        // through the same path.
        const objects = objectNameList(names, listingWords);
        // Japanese verbs do not change with number, so one name and several get the same sentence,
        // unlike `info` above, where the demonstrative differs. Keep the two branches in step when
        // rewording.
        return names.length === 1
          ? `${objects}は次のスライドの途中で現れるため、トランジションが終わるまでに見えなくなります。`
          : `${objects}は次のスライドの途中で現れるため、トランジションが終わるまでに見えなくなります。`;
      },
      // The label leaves out the objects, and so the count has no effect on its Japanese wording:
      // 1 and 3 both give '最初から表示'. The argument is there for the choice between singular and
      // plural.
      showFromStart: (count) => (count === 1 ? '最初から表示' : '最初から表示'),
    },
  },
});
