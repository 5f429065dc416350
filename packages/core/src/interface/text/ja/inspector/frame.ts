/** The inspector: its heading and tabs, arranging, geometry, the Slide tab, and the names of properties. */
import type { InterfaceText, Section } from '../../english.ts';
import { inputRow } from '../../entry-shapes.ts';
import { groupedNumber, quote } from '../phrases.ts';

/**
 * Supplies the Japanese wording for the inspector's frame: what is selected, which tabs there are,
 * and the controls for arranging, geometry and the slide. Most entries are fixed strings; the
 * functions put a count, title or label into a sentence or choose a message by state. Tab hints
 * have variants under `space`, `codePicture` and `spaces`, since the same tab offers different
 * settings for those objects. `propertyNames` is a flat table whose names can stand without a
 * panel around them, such as '位置X' where the geometry field says just 'X'. The key `words` holds
 * interface texts and is no platform argument; this function takes none.
 */
export const inspectorFrameText: Section<
  | 'heading'
  | 'noCanvas'
  | 'tabs'
  | 'section'
  | 'sections'
  | 'words'
  | 'arrange'
  | 'geometry'
  | 'slide'
  | 'selection'
  | 'placeholder'
  | 'textModel'
  | 'kind'
  | 'propertyNames',
  InterfaceText['inspector']
> = () => ({
  heading: {
    slide: 'スライド',
    // One form serves every count, because 個 does not change between singular and plural: 1 gives
    // '1個のオブジェクト' and 12 gives '12個のオブジェクト'.
    objects: (count) => `${groupedNumber(count)}個のオブジェクト`,
    // The name is joined bare, without quotation marks, so it reads as part of the heading: '表'
    // gives '表のプロパティ'. `slideProperties` is the same pattern already filled in with スライド; keep
    // both alike when rewording.
    properties: (name) => `${name}のプロパティ`,
    slideProperties: 'スライドのプロパティ',
    objectActions: {
      label: 'オブジェクトの操作',
      info: 'オブジェクトをテーマの値に戻します。',
      addInfo: 'オブジェクトをレイアウトに追加します。',
    },
    // Two flags lead to three messages. Without `canAdd` the first is given whatever `noSlides`
    // says; with it, `noSlides` decides whether selecting a slide is offered next to adding one.
    // `noSlides` therefore matters just when slides can be added.
    noSelection: (canAdd, noSlides) => {
      // Has to come first, because both messages below tell the user to add a slide. Where that is
      // not possible they would ask for something the user cannot do, so this one states the
      // situation and gives no instruction.
      if (!canAdd) return '表示するスライドがありません。';
      // Reached just when a slide can be added. With no slides at all there is nothing to select,
      // so the text asks for adding alone; with slides present but none chosen, it offers both
      // ways out.
      return noSlides ? 'スライドを追加してください。' : 'スライドを追加するか、選択してください。';
    },
    issues: '問題',
  },
  noCanvas: '先にキャンバスにスライドを表示してください。',
  tabs: {
    style: { label: 'スタイル', info: '塗り、線、エフェクト、不透明度。' },
    text: { label: 'テキスト', info: 'フォント、サイズ、カラー、間隔。' },
    media: { label: 'メディア', info: 'ファイル、トリミング、スケールモード。' },
    audio: { label: 'オーディオ', info: '音量、フェード、ループ、トリム。' },
    'web-video': { label: 'Webビデオ', info: 'ビデオと、それを読み込むタイミング。' },
    animate: { label: 'アニメーション', info: 'トランジションとステップ。' },
    arrange: { label: '配置', info: '位置、サイズ、回転、重なり順。' },
    space: {
      model: {
        style: '不透明度、シャドウ、代替テキスト。',
        arrange: '位置、回転、スケール、関係、制約。',
      },
      'shadow-catcher': { style: 'シャドウのカラーと不透明度。', arrange: '位置、回転、サイズ、向き。' },
      floor: { style: 'シャドウのカラー、不透明度、反射。', arrange: '位置。' },
    },
    codePicture: { media: 'コード、カラー、代替テキスト。' },
    spaces: {
      style:
        '不透明度。変更できるすべてのオブジェクトにある場合は、“シャドウを投影”または“シャドウのカラー”も変更できます。',
      arrange: '位置。変更できるすべてのオブジェクトにある場合は、回転とスケールも変更できます。',
    },
    slide: { label: 'スライド', info: 'レイアウトと背景。' },
    camera: { label: 'カメラ', info: '焦点距離、位置、目標点、モーションブラー、レンダリングエフェクト。' },
    light: { label: 'ライト', info: 'タイプ、カラー、強度、形状、位置、目標点、関係。' },
    presentation: { label: '全体', info: 'テーマ、スライドのサイズ、サウンドトラック、デフォルト。' },
  },
  section: {
    // The title goes through `quote`, the Japanese helper for quoting, so that a section's name
    // stands out inside the running sentence. Pass it bare: a title that already has marks would
    // come out with two pairs.
    toggleInfo: (title) => `${quote(title)}の設定を表示または非表示にします。`,
    // Joins the title without quotation marks, as this is a short label and not a sentence:
    // 'エフェクト' gives 'エフェクトのその他の設定'. The fixed labels for more settings in the animation texts
    // follow the same pattern, '開始のその他の設定', and should change together with it.
    more: (title) => `${title}のその他の設定`,
  },
  sections: { text: 'テキスト', code: 'コード', effects: 'エフェクト', background: '背景' },
  words: { mixed: '混在', none: 'なし', useDefault: 'デフォルトを使用' },
  arrange: {
    constrainProportions: {
      label: '縦横比を固定',
      info: 'サイズを変更しても縦横比を保ちます。',
      generatingReason: 'グループ内の画像を生成している間は、グループの縦横比を変更できません。',
      forcedReason: '回転したオブジェクトや曲線のあるグループの縦横比は変更できません。',
    },
    fitToSlideInfo: 'スライドを埋めます。',
    fitToSlideReasons: {
      constrained: '“縦横比を固定”がオンの間は、グループを引き伸ばしてスライドを埋めることはできません。',
      generating: '生成中の画像や、それを含むグループを引き伸ばしてスライドを埋めることはできません。',
      members: '回転したオブジェクトや曲線のあるグループを引き伸ばしてスライドを埋めることはできません。',
      fills: '選択部分はすでにスライドを埋めています。',
      line: '線でスライドを埋めることはできません。',
      audio: 'オーディオでスライドを埋めることはできません。',
    },
    fitFrameToText: { label: 'ボックスをテキストに合わせる', info: 'ボックスの高さをテキストに合わせます。' },
    connection: {
      label: '接続',
      info: '線を直線、曲線、またはカギ線コネクタにします。',
      rows: [inputRow('端をオブジェクトにドラッグ', '接続')],
      straight: '直線',
      curved: '曲線',
      elbow: 'カギ線',
      startObject: {
        label: '始点の接続先',
        info: 'オブジェクトが動いても、線の始点をこのオブジェクトにつないでおきます。',
      },
      endObject: {
        label: '終点の接続先',
        info: 'オブジェクトが動いても、線の終点をこのオブジェクトにつないでおきます。',
      },
    },
    align: {
      title: '揃える',
      label: '揃える/均等配置',
      info: 'オブジェクトが1つならスライドに、複数なら互いに揃えます。',
      rows: [inputRow('均等配置', '3つ以上を等間隔に並べる'), inputRow('…', '基準のオブジェクトにサイズを合わせる')],
    },
    matchSize: { label: 'サイズを合わせる', alreadyMatching: 'サイズはすでに同じです。' },
    // Just two minimums have a wording: 2 gives '2つ以上' and anything else gives '3つ以上'. `least`
    // must therefore be 2 or 3, and a command that needs four objects would require another case.
    // Three is the minimum that the help row above states for 均等配置, which spaces objects evenly.
    tooFew: (least) => `先に${least === 2 ? '2つ' : '3つ'}以上のオブジェクトを選択してください。`,
    alreadyThere: '選択部分はすでにその位置にあります。',
    layer: 'レイヤー',
    order: { label: '重なり順', info: '選択部分をほかのオブジェクトの前面または背面に移動します。' },
    objectState: 'オブジェクトの状態',
    lock: 'ロック',
    unlock: 'ロック解除',
    show: '表示',
    hide: '非表示',
    hiddenInfo:
      '非表示のオブジェクトは、アニメーションのこの時点では、キャンバスにも、再生と書き出しでも表示されません。',
  },
  geometry: {
    x: 'X',
    y: 'Y',
    edgeInfo: {
      x: 'スライドの左端からオブジェクトのボックスの左端までの距離です。オブジェクトが回転して、またはボックスから離れて描かれることもあります。',
      y: 'スライドの上端からオブジェクトのボックスの上端までの距離です。オブジェクトが回転して、またはボックスから離れて描かれることもあります。',
    },
    width: '幅',
    height: '高さ',
    sizeInfo: { width: 'オブジェクトのボックスの幅です。', height: 'オブジェクトのボックスの高さです。' },
    startX: 'X1',
    startY: 'Y1',
    endX: 'X2',
    endY: 'Y2',
    endInfo: {
      startX: 'スライドの左端から線の始点までの距離です。線がその点から離れて描かれることもあります。',
      startY: 'スライドの上端から線の始点までの距離です。線がその点から離れて描かれることもあります。',
      endX: 'スライドの左端から線の終点までの距離です。線がその点から離れて描かれることもあります。',
      endY: 'スライドの上端から線の終点までの距離です。線がその点から離れて描かれることもあります。',
    },
    transform: '変形',
    threeD: '3D',
    angle: {
      label: '回転',
      info: 'スライドの面で回転します。正の値は時計回りです。',
    },
    scale: {
      label: 'スケール',
      info: 'テキストを折り返し直さずに拡大または縮小します。',
      x: { label: 'スケールX', info: 'テキストを折り返し直さずに、幅を伸ばすか縮めます。' },
      y: { label: 'スケールY', info: 'テキストを折り返し直さずに、高さを伸ばすか縮めます。' },
      constrain: { label: '縦横比を固定', info: 'スケールを変更しても縦横比を保ちます。' },
    },
    flip: { label: '反転', info: '選択部分を鏡像にします。文字は読めるままです。' },
    tiltX: { label: '傾きX', info: '水平の軸を中心に回転します。正の値で上側が奥に倒れます。' },
    tiltY: { label: '傾きY', info: '横向きに回転します。正の値で左側が手前に来ます。' },
    rotationX: { label: '回転X' },
    rotationY: { label: '回転Y', info: '横向きに回転します。正の値で左側が手前に来ます。' },
    focalLength: {
      label: '焦点距離',
      info: 'カメラのZを設定するまでは、短くすると3Dオブジェクトの遠近感が強くなります。Zを設定した後は、短くすると3Dオブジェクトが小さくなります。',
    },
    lensShift: { label: 'レンズシフト', info: 'カメラのレンズを上にずらす量です。' },
    motionBlur: {
      title: 'モーションブラー',
      on: {
        info: '書き出したムービーでだけ、動いている3Dオブジェクトをぼかします。',
        baseOnly: 'モーションブラーのオンとオフは、“アニメーションを完了”をクリックしてから切り替えてください。',
      },
      shutter: {
        label: 'シャッター',
        info: 'シャッターが開いている時間（フレーム単位）です。長いほどぼかしが強くなります。',
      },
      shutterPosition: {
        label: 'シャッターの位置',
        info: 'シャッターが開いている間の、各フレームの位置です。',
        choices: { start: 'フレームで開く', center: 'フレームを中心に', end: 'フレームで閉じる' },
      },
      samples: {
        label: 'サンプル数',
        info: '各フレームで3Dオブジェクトを描く回数です。多いほどぼかしが滑らかになり、書き出しが遅くなります。',
      },
    },
    renderEffects: {
      title: 'レンダリングエフェクト',
      globalIllumination: {
        label: 'グローバルイルミネーション',
        info: '光の当たった3Dの面から、近くの面に光を反射させます。',
      },
      ambientOcclusion: {
        label: 'アンビエントオクルージョン',
        info: '3Dの面が近いところでワールドの光を弱め、床やシャドウキャッチャーの上に物が立つところを暗くします。',
      },
      distance: { label: '距離', info: '面どうしが互いの光に影響する最大の距離です。' },
    },
    anchorPoint: {
      title: 'アンカーポイント',
      x: { label: 'アンカーX', info: '回転とスケールの中心です。0%は左端です。' },
      y: { label: 'アンカーY', info: '回転とスケールの中心です。0%は上端です。' },
      edit: {
        label: 'アンカーポイントを編集',
        info: 'スライドにアンカーポイントを表示してドラッグできるようにします。',
      },
      done: { label: '完了', info: 'アンカーポイントの編集を終えます。' },
    },
  },
  slide: {
    settings: 'スライドの設定',
    changeLayout: 'レイアウトを変更…',
    resetToLayoutUnavailable: '選択したスライドには、独自の配色も、レイアウトのオブジェクトへの変更もありません。',
    editLayout: {
      label: 'レイアウトを編集',
      info: 'このレイアウトを使うすべてのスライドのために、レイアウトを編集します。',
    },
    scheme: '配色',
    schemeInfo: '選択した各スライドが使う、テーマの配色です。',
    skip: {
      label: '再生と書き出しでスキップ',
      title: 'スライドをスキップ',
      info: '選択した各スライドを、再生と書き出しに含めません。',
    },
    background: {
      image: '画像',
      chooseImage: {
        title: '画像を選択',
        info: '背景を画像で埋めます。',
        choose: '選択…',
        replace: { label: '差し替え…', title: '差し替え' },
      },
      removeThemeImage: '画像を取り除きます。塗りは残ります。',
      opacity: {
        label: '画像の不透明度',
        ariaLabel: '画像の不透明度（%）',
        info: '画像を背景のカラーになじませます。',
      },
      position: {
        label: '焦点',
        ariaLabel: '背景画像の焦点',
        info: '画像のうち、常に表示される部分です。',
        positions: {
          center: '中央',
          top: '上',
          bottom: '下',
          left: '左',
          right: '右',
          'top-left': '左上',
          'top-right': '右上',
          'bottom-left': '左下',
          'bottom-right': '右下',
        },
        custom: 'カスタム',
      },
      applyToAll: {
        info: 'この背景をすべてのスライドで使います。',
        multipleInfo: '先にスライドを1枚選択してください。',
      },
      resetBackground: {
        label: '背景をリセット',
        info: '選択した各スライドで、レイアウトの背景を使います。',
        unavailable: '選択したスライドに独自の背景はありません。',
      },
    },
  },
  selection: {
    // Tells that a number applies to the whole selection. The label must be a bare noun, since the
    // particle の before it and です。 after it are part of the text: '不透明度' gives
    // '選択したすべてのオブジェクトの不透明度です。'
    numberInfo: (label) => `選択したすべてのオブジェクトの${label}です。`,
    resetInfo: '各オブジェクトのデフォルトを使います。',
    // Has the same Japanese wording as `numberInfo` but its own key, so a choice from a list can
    // be worded differently from a number. `colorInfo` and `fillInfo` are this sentence with the
    // noun already in place; reword all four together.
    selectInfo: (label) => `選択したすべてのオブジェクトの${label}です。`,
    shadowApart:
      '選択したオブジェクトのシャドウをまとめて変更できません。平面のテキストだけ、3Dのテキストだけ、またはその他のオブジェクトだけを選択してください。',
    colorInfo: '選択したすべてのオブジェクトのカラーです。',
    fillInfo: '選択したすべてのオブジェクトの塗りです。',
  },
  placeholder: {
    use: {
      label: 'プレースホルダとして使用',
      info: 'このレイアウトを使う各スライドが、このボックスに独自の内容を表示します。',
    },
  },
  textModel: {
    stale: '3Dモデルが、現在のテキストまたはフォントと一致していません。',
    askAgentInfo: 'テキストとフォントに合う新しい3Dモデルをエージェントに頼みます。',
  },
  kind: {
    shape: { label: '図形', ariaLabel: '図形の種類', info: '図形の種類です。' },
    icon: {
      label: 'アイコン',
      // Repeats the word from `label` and adds the icon's name after a full-width colon, the same
      // form as `labelled` in the general texts: 'star' gives 'アイコン：star'. The name is inserted as
      // it is, without translation; with an empty one the colon would end the text, so use `label`
      // when there is no name.
      named: (iconName) => `アイコン：${iconName}`,
      info: 'アイコンをライブラリの別のアイコンに置き換えます。新しいアイコンに代替テキストはありません。',
      keyedInfo: 'アイコンをライブラリの別のアイコンに置き換えます。',
    },
  },
  propertyNames: {
    width: '幅',
    height: '高さ',
    positionX: '位置X',
    positionY: '位置Y',
    positionZ: '位置Z',
    scaleX: 'スケールX',
    scaleY: 'スケールY',
    scaleZ: 'スケールZ',
    tilt: '傾き',
    squashAndStretch: 'スカッシュ&ストレッチ',
    aim: 'エイム',
    aimStrength: 'エイムの強さ',
    squashAndStretchStrength: 'スカッシュ&ストレッチの強さ',
    positionStrength: '位置の強さ',
    squashAndStretchVolume: 'スカッシュ&ストレッチのボリューム',
    parentInverse: '親の逆行列',
    castShadow: 'シャドウを投影',
    lightType: 'ライトのタイプ',
    intensity: '強度',
    coneAngle: 'コーン角度',
    falloffAngle: '減衰角度',
    lightRadius: 'ライトの半径',
    lightAngle: 'ライトの角度',
    size: 'ライトのサイズ',
    sizeX: 'ライトのサイズX',
    sizeY: 'ライトのサイズY',
    shadowColor: 'シャドウのカラー',
    target: '目標点',
    targetX: '目標点X',
    targetY: '目標点Y',
    targetZ: '目標点Z',
    textModel: '3Dモデル',
    latex: 'LaTeX',
    mermaid: 'Mermaid',
    offsetX: 'オフセットX',
    offsetY: 'オフセットY',
    offset: 'オフセット',
    visible: '表示状態',
    verticalAlign: '上下の揃え',
    pathOffset: 'パスのオフセット',
    textColor: 'テキストのカラー',
    textStrokeColor: 'テキストの線のカラー',
    textStrokeWeight: 'テキストの線の太さ',
    cropZoom: 'トリミングのスケール',
    cropX: '焦点X',
    cropY: '焦点Y',
    arrowDirection: '矢印の方向',
    tailX: '吹き出しの先X',
    tailY: '吹き出しの先Y',
    path: 'パス',
    repeaterPositionX: 'リピーターの位置X',
    repeaterPositionY: 'リピーターの位置Y',
    repeaterRotation: 'リピーターの回転',
    repeaterScale: 'リピーターのスケール',
    enterProgress: '開始の進行度',
    exitProgress: '終了の進行度',
    columnWidths: '列の幅',
    rowHeights: '行の最小の高さ',
    chartType: 'グラフの種類',
    generatedImage: '生成画像',
    poster: 'ポスター',
  },
});
