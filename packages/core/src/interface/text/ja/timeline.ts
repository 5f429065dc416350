/** The timeline: keyframes, clips, effects and the graph. Names and times come as the panel writes them. */
import type { Section } from '../english.ts';
import { inputRow, commandRow } from '../entry-shapes.ts';

/**
 * No number is formatted here, so every time, value and name has to arrive ready for display, with
 * its unit. Rows come in two kinds: inputRow takes the text or keys of a gesture, while commandRow
 * takes the name of a command, such as paste or delete. Fixed key names come from words.keyCaps,
 * and the secondary click from words.secondaryClickStart.
 */
export const timelineText: Section<'timeline'> = (words) => ({
  timeline: {
    label: 'アニメーションのタイムライン',
    title: 'タイムライン',
    preview: { label: 'アニメーションをプレビュー', info: 'ステップをキャンバスで再生します。' },
    stop: { label: 'アニメーションを停止', info: 'ステップの再生を停止します。' },
    goToStart: { label: 'ステップの先頭に移動', info: '再生ヘッドを0秒に移動します。' },
    playheadTime: { label: '再生ヘッドの時間', info: '秒数を入力すると、再生ヘッドがその位置に移動します。' },
    onlySelected: {
      label: '選択部分のみ表示',
      info: '選択したオブジェクトの行だけを表示します。',
      nothingSelected: 'オブジェクトを選択すると、その行だけを表示できます。',
    },
    timeOffset: {
      label: '時間のオフセット',
      info: '各オブジェクトの選択したキーフレームを、前のオブジェクトよりこの時間だけ遅らせます。最初のオブジェクトのキーフレームは動きません。',
    },
    close: {
      label: 'タイムラインを閉じる',
      info: 'タイムラインを隠します。もう一度表示するには、“アニメーション”タブの“タイムライン”を使います。',
    },
    time: '時間',
    playhead: {
      label: 'アニメーションの再生ヘッド',
      title: '再生ヘッド',
      info: 'ドラッグして、ステップの中を移動します。',
      rows: [
        inputRow(['shift', 'ドラッグ'], 'キーフレームにスナップ'),
        inputRow('J', '前のキーフレーム'),
        inputRow('K', '次のキーフレーム'),
        inputRow(words.keyCaps.space, '再生または停止'),
      ],
    },
    // Nothing is added to the time, so 1.5秒 gives 待機中は1.5秒からループ, while a bare 1.5 would lack its
    // unit.
    loopsFrom: (time) => `待機中は${time}からループ`,
    loopNotPlaying: '再生されません',
    stretch: {
      // The side is a translated word for one end of the selection. An identifier such as left
      // would show through in the label.
      handle: (side) => `選択範囲の${side}を伸縮`,
      title: '選択範囲を伸縮',
      info: 'ドラッグして、選択したキーフレームを伸縮します。',
    },
    keyframes: {
      title: 'キーフレーム',
      info: 'ドラッグしてキーフレームを選択します。',
      rows: [inputRow('選択したキーフレームをドラッグ', '選択したキーフレームをすべて移動')],
    },
    // Object and property are joined by の, from the whole to its part: for 円 and 位置 it reads
    // 円の位置のキーフレーム.
    track: (object, property) => `${object}の${property}のキーフレーム`,
    keyframe: {
      // Names the object too, because this label has to identify the keyframe without its row. The
      // two titles below leave the object out.
      label: (object, property, time) => `${object}の${property}、${time}`,
      // Uses full-width brackets around the time, so 位置 at 2秒 reads 位置（2秒）.
      title: (property, time) => `${property}（${time}）`,
      infoTitle: (property) => `${property}のキーフレーム`,
      info: 'キーフレームを選択します。再生ヘッドがそこに移動します。',
      rows: [
        commandRow('paste', `再生ヘッドの位置に${words.standard.paste}`),
        inputRow(words.secondaryClickStart, 'キーフレームを削除'),
      ],
    },
    moveStart: {
      // Describes where a movement begins, which is not the same as the time of a keyframe when
      // there is a delay. It carries object and property like keyframe.label, and the words 移動開始
      // keep the two labels apart.
      label: (object, property, time) => `${object}の${property}、${time}に移動開始`,
      title: (time) => `${time}に移動開始`,
      info: 'ドラッグして、移動が始まる時間を変更します。',
    },
    empty: { selection: '選択部分に動くプロパティはありません', step: '動くプロパティはまだありません' },
    cue: {
      // The order is object, kind, time. All three are plain text to this function, so swapped
      // arguments would go unnoticed until someone reads the result.
      title: (object, kind, time) => `${object}の${kind}（${time}）`,
      info: 'メディアが始まるところ、または段落が現れるところです。',
    },
    clips: {
      label: 'アクション',
      // The title puts the name in quotation marks to set it off from the word クリップ. The bar below
      // has no such word and shows the name bare.
      title: (name) => `“${name}”クリップ`,
      info: 'クリップとそのモデルを選択します。クリップのアクションとタイミングは“アニメーション”タブにあります。',
      rows: [
        inputRow('ドラッグ', '時間を移動'),
        commandRow('delete', 'クリップを削除'),
        inputRow(words.secondaryClickStart, 'クリップを削除'),
      ],
      bar: (name, time) => `${name}（${time}）`,
      remove: 'クリップを削除',
    },
    effect: {
      // Mirrors clips.title, with the name in marks before the word for what it is.
      title: (name) => `“${name}”エフェクト`,
      info: 'エフェクトとそのオブジェクトを選択します。',
      rows: [
        inputRow('端をドラッグ', '継続時間を変更'),
        inputRow(words.secondaryClickStart, 'キーフレームに変換または削除'),
      ],
      // Has the same form as clips.bar, so clips and effects read alike on the timeline; a change
      // of format belongs in both.
      bar: (name, time) => `${name}（${time}）`,
      convert: 'キーフレームに変換',
      remove: 'エフェクトを削除',
    },
    interpolation: {
      label: '補間',
      mixed: '混在',
      severalInfo: '選択したキーフレームまでの値の変化のしかたです。',
      discreteInfo: '段階的に変えられないため、値はキーフレームで一度に変わります。',
      info: 'このキーフレームまでの値の変化のしかたです。',
    },
    deleteKeyframes: { label: words.standard.delete },
    graph: {
      label: 'グラフ',
      info: '値をカーブで表示します。',
      rows: [inputRow(['shift', 'ドラッグ'], '1つの軸に固定'), inputRow('ハンドルをドラッグ', 'カーブの形を変える')],
      mode: {
        label: 'グラフの表示',
        info: '値または速さです。',
        rows: [inputRow('値', '時間に沿った値'), inputRow('速さ', '時間に沿った速さ')],
        value: '値',
        speed: '速さ',
      },
      curves: 'グラフに表示するプロパティ',
      curve: { title: (name, detail) => `${name} (${detail})`, info: 'このプロパティだけをグラフに表示します。' },
      area: 'アニメーションのグラフ',
      // Adds the value to what track says, since a point in the graph stands for a time and a
      // value at once. For 円, 位置, 2秒 and 40 it reads 円の位置のキーフレーム（2秒、40）.
      keyframe: (object, property, time, value) => `${object}の${property}のキーフレーム（${time}、${value}）`,
      keyframeInfo: 'ドラッグして、値と時間を変更します。',
      keyframeRows: [
        inputRow(['shift', 'ドラッグ'], '1つの軸に固定'),
        inputRow(words.secondaryClickStart, 'キーフレームを削除'),
      ],
      handle: {
        // Index 0 is the outgoing side and any other index the incoming one, so the order of the
        // two handles matters to the caller. For 位置, index 0 gives 位置の出る側のハンドル and index 1 gives
        // 位置の入る側のハンドル.
        label: (name, index) => `${name}の${index === 0 ? '出る側' : '入る側'}のハンドル`,
        info: 'ドラッグしてカーブの形を変えます。',
        // The handle at the start of a movement has its own text because the words for outgoing
        // and incoming do not describe it.
        start: (name) => `${name}の移動の始まりのハンドル`,
      },
      empty:
        'グラフに表示できる数値のプロパティがありません。カラー、塗り、パス、表示状態のキーフレームは、行にだけ表示されます。',
    },
    keyframeValue: {
      label: '値',
      info: 'このキーフレームでのプロパティの値です。',
      severalInfo: '選択したキーフレームの値です。',
    },
    keyframeDelay: { label: '遅延', info: '移動が始まるまでの時間です。' },
    keyframeTime: { label: '時間', info: 'ステップの中でのキーフレームの時間（秒単位）です。' },
    loop: {
      label: 'ループ',
      info: '最後のキーフレームの後の動作です。',
      rows: [inputRow('繰り返し', 'キーフレームをもう一度再生'), inputRow('往復', 'キーフレームを行き来して再生')],
      none: 'なし',
      repeat: '繰り返し',
      pingPong: '往復',
    },
    loopKeyframe: {
      label: 'このキーフレームからループ',
      info: '各ループは、このキーフレームから始まります。遅延がある場合は、移動が始まるところからです。',
    },
    exponentialScale: { label: '指数スケール', info: '一定の割合で拡大または縮小します。' },
    back: { label: '行き過ぎ', info: '後ろに引く、または行き過ぎる量です。' },
    elasticAmplitude: {
      label: '振幅',
      ariaLabel: '伸縮の振幅',
      info: 'キーフレームを越えて揺れる幅です。',
    },
    period: {
      label: '周期',
      placeholder: '自動',
      info: '1回の揺れの長さです。キーフレームに合わせる場合は空のままにします。',
    },
    bounciness: { label: '弾み', info: '弾む高さです。' },
    springDampingRatio: {
      label: '減衰',
      info: '100%では、ばねが行き過ぎません。減衰が小さいほど、大きく行き過ぎます。',
    },
    response: {
      label: 'レスポンス',
      placeholder: '自動',
      info: '短いほど、ばねの動きが速くなります。キーフレームに合わせる場合は空のままにします。',
    },
  },
});
