/** The inspector for 3D: places in space, lights, constraints and the scene.
 *
 * In space Y is measured from the slide’s bottom edge, and a positive turn about Z is counterclockwise. */
import type { InterfaceText, Section } from '../../english.ts';
import { inputRow } from '../../entry-shapes.ts';

/**
 * Nothing here varies by platform, so `words` is not taken. Terms are typed out wherever they
 * occur: renaming 点光源 means changing `light.type.rows`, `light.types.point` and
 * `scene.addLight.info`, and `position.baseOnly` quotes the label in `position.offset`. Each of X,
 * Y and Z in `space` has four descriptions, because a parent changes what the axis means: distance
 * from the slide, a direction turning with the parent, a direction the parent has set, or a
 * mixture across objects. In `aim.axis.choices` the keys use a plain hyphen, as in `-x`, while the
 * labels use the minus sign −.
 */
export const inspectorSpaceText: Section<
  'space' | 'light' | 'constraints' | 'aim' | 'position' | 'scene',
  InterfaceText['inspector']
> = () => ({
  space: {
    x: {
      label: 'X',
      info: 'スライドの左端からの距離です。',
      parentedInfo: 'Xは、親または親ノードと一緒に回転する方向に、オブジェクトを移動します。',
      freedInfo: 'Xは、親が決めた方向にオブジェクトを移動します。',
      mixedInfo:
        'Xは、オブジェクトごとに異なる方向に移動することがあります。親があるときは、その方向が親または親ノードと一緒に回転します。',
    },
    y: {
      label: 'Y',
      info: 'スライドの下端からの距離です。',
      parentedInfo: 'Yは、親または親ノードと一緒に回転する方向に、オブジェクトを移動します。',
      freedInfo: 'Yは、親が決めた方向にオブジェクトを移動します。',
      mixedInfo:
        'Yは、オブジェクトごとに異なる方向に移動することがあります。親があるときは、その方向が親または親ノードと一緒に回転します。',
    },
    z: {
      label: 'Z',
      info: 'スライドからの距離です。正の値で手前に来ます。',
      parentedInfo: 'Zは、親または親ノードと一緒に回転する方向に、オブジェクトを移動します。',
      freedInfo: 'Zは、親が決めた方向にオブジェクトを移動します。',
      mixedInfo:
        'Zは、オブジェクトごとに異なる方向に移動することがあります。親があるときは、その方向が親または親ノードと一緒に回転します。',
    },
    position: '位置',
    width: { label: '幅', info: 'シャドウキャッチャーの幅です。' },
    height: { label: '高さ', info: 'シャドウキャッチャーの高さです。平らに置くと、高さは手前に向かって伸びます。' },
    orientation: {
      label: '向き',
      info: '回転する前にシャドウキャッチャーが向いている方向です。',
      y: 'Y',
      z: 'Z',
      rows: [inputRow('Y', '上を向いて平らに置く'), inputRow('Z', '手前を向いて壁のように立てる')],
    },
    rotation: '回転',
    xRotation: { info: '水平の軸を中心に回転します。正の値で上側が手前に来ます。' },
    zRotation: { label: '回転Z', info: 'スライドの面で回転します。正の値は反時計回りです。' },
    scale: 'スケール',
    scaleAxis: {
      x: { label: 'X', info: 'モデルを幅に沿って伸ばすか縮めます。負の値で鏡像になります。' },
      y: { label: 'Y', info: 'モデルを高さに沿って伸ばすか縮めます。負の値で鏡像になります。' },
      z: { label: 'Z', info: 'モデルを奥行きに沿って伸ばすか縮めます。負の値で鏡像になります。' },
    },
    relations: '関係',
    parent: {
      label: '親',
      info: '一緒に動くモデルまたはライトです。“なし”では単独で動きます。',
      none: 'なし',
    },
    parentNode: {
      label: '親ノード',
      info: '一緒に動くノードです。“モデル全体”では、モデル全体と一緒に動きます。',
      wholeModel: 'モデル全体',
    },
    squashAndStretch: {
      label: 'スカッシュ&ストレッチ',
      mode: {
        label: 'モード',
        info: 'スケールを変更するときに、モデルの体積を保つ条件です。',
        rows: [
          inputRow('厳密', '常に体積を保つ'),
          inputRow('均一', 'モデル全体のスケールが均等に変わる間だけ体積を保つ'),
          inputRow('単一軸', '自由軸だけのスケールが変わる間だけ体積を保つ'),
        ],
      },
      volume: { label: 'ボリューム', info: '保つ体積です。1では、ベースのスケールでのモデルの体積になります。' },
      strength: {
        label: '強さ',
        info: 'モデルの体積を保つ強さです。0では、この制約は無効です。',
      },
      remove: { label: '“スカッシュ&ストレッチ”を削除', info: 'この制約とそのキーフレームを削除します。' },
      strict: '厳密',
      uniform: '均一',
      singleAxis: '単一軸',
      baseOnly: 'モード、自由軸、ボリュームは、ベースで変更してください。',
    },
    freeAxis: { label: '自由軸', info: 'スケールを変更する軸です。体積を保つように、ほかの2つの軸が伸縮します。' },
    castShadow: { label: 'シャドウを投影', info: '床、シャドウキャッチャー、モデルにシャドウを投影します。' },
    shadowColor: { label: 'シャドウのカラー', info: '受けるシャドウのカラーです。' },
    reflection: {
      label: '反射',
      info: '床が、上にある3Dオブジェクトを映す強さです。0%では何も映しません。',
    },
    roughness: { label: '粗さ', info: '反射のぼかしです。' },
    reach: {
      label: '反射の高さ',
      info: '床からこの高さまでの3Dオブジェクトが反射に映ります。高い部分ほど、反射が薄くなります。',
    },
    catcher: {
      title: 'シャドウキャッチャー',
      info: '落ちたシャドウだけが見える平面です。背後の3Dオブジェクトを隠します。',
    },
    floor: {
      title: '床',
      info: 'シャドウと反射だけが見える、どこまでも続く水平な平面です。下にある3Dオブジェクトを隠します。',
    },
    camera: { z: { label: 'Z', info: 'スライドからの距離です。遠いほど3Dオブジェクトが小さくなります。' } },
    target: {
      title: '目標点',
      x: { label: 'X', info: 'カメラが見る位置の、スライドの左からの距離です。' },
      y: { label: 'Y', info: 'カメラが見る位置の、スライドの下からの距離です。' },
      z: { label: 'Z', info: 'カメラが見る位置の、スライドから手前への距離です。負の値は奥です。' },
      add: { label: '目標点を追加', info: 'カメラが動いても、常に1つの点に向けます。' },
      remove: {
        label: '目標点を削除',
        info: '目標点とそのキーフレームを削除します。カメラは元の回転に戻ります。',
      },
      baseOnly: '目標点は、ベースで追加または削除してください。',
    },
  },
  light: {
    type: {
      label: 'タイプ',
      info: 'ライトの照らし方です。',
      rows: [
        inputRow('点光源', '全方向を照らす'),
        inputRow('平行光源', '一方向からシーン全体を照らす'),
        inputRow('スポット', '円錐状に照らす'),
        inputRow('面光源', '平らな形から照らす'),
      ],
      baseOnly: 'タイプは、ベースで変更してください。',
    },
    types: { point: '点光源', directional: '平行光源', spot: 'スポット', area: '面光源' },
    color: { label: 'カラー', info: 'ライトのカラーです。' },
    intensity: {
      label: '強度',
      info: 'ライトの明るさ（ワット単位）です。',
      directionalInfo: 'どの距離でも変わらない、ライトの明るさです。',
    },
    lightRadius: { label: 'ライトの半径', info: 'ライトの大きさです。大きいほどシャドウが柔らかくなります。' },
    lightAngle: { label: 'ライトの角度', info: 'ライトの大きさです。大きいほどシャドウが柔らかくなります。' },
    coneAngle: { label: 'コーン角度', info: 'スポットの円錐の広がりです。' },
    falloffAngle: { label: '減衰角度', info: '円錐の縁の内側で光が弱まる幅です。' },
    shape: { label: '形状', info: 'ライトの形です。', rectangle: '長方形', disc: '円盤' },
    sizeX: { label: 'サイズX', info: 'ライトの幅です。大きいほどシャドウが柔らかくなります。' },
    sizeY: { label: 'サイズY', info: 'ライトの高さです。' },
    target: {
      x: 'ライトが向く位置の、スライドの左からの距離です。',
      y: 'ライトが向く位置の、スライドの下からの距離です。',
      z: 'ライトが向く位置の、スライドから手前への距離です。負の値は奥です。',
    },
    addTarget: 'ライトが動いても、常に1つの点に向けます。',
    removeTarget: '目標点とそのキーフレームを削除します。ライトは元の回転に戻ります。',
  },
  constraints: {
    title: '制約',
    add: {
      label: '制約を追加',
      info: 'モデルをターゲットに向ける制約、またはスケールを変更しても体積を保つ制約を追加します。',
    },
    baseOnly: '制約は、ベースで追加または削除してください。',
  },
  aim: {
    title: 'エイム',
    remove: { label: '“エイム”を削除', info: 'この制約とそのキーフレームを削除します。' },
    node: {
      label: 'ノード',
      info: 'ターゲットに向くノードです。“モデル全体”では、モデル全体が向きます。',
      wholeModel: 'モデル全体',
    },
    target: {
      label: 'ターゲット',
      info: '向く先のカメラ、モデル、またはライトです。',
      missingReason: 'ターゲットがこのスライドにありません。別のターゲットを選んでください。',
    },
    targetNode: {
      label: 'ターゲットのノード',
      info: '向く先のターゲットのノードです。“モデル全体”では、ターゲット全体に向きます。',
      wholeModel: 'モデル全体',
    },
    axis: {
      label: '軸',
      info: 'ターゲットを指す軸です。モデルはZの方向を向いています。',
      choices: { x: 'X', y: 'Y', z: 'Z', '-x': '−X', '-y': '−Y', '-z': '−Z' },
    },
    strength: {
      label: '強さ',
      info: 'ノードまたはモデルがターゲットに向く強さです。0では、この制約は無効です。',
    },
    baseOnly: 'ノード、ターゲット、ターゲットのノード、軸は、ベースで変更してください。',
  },
  position: {
    title: '位置',
    add: {
      info: 'カメラをモデルまたはライトと一緒に動かす制約を追加します。',
      noTarget: '先にモデルまたはライトをスライドに追加してください。',
    },
    undoName: '位置の制約',
    remove: { label: '“位置”を削除', info: 'この制約とそのキーフレームを削除します。' },
    target: {
      label: 'ターゲット',
      info: 'カメラが追従するモデルまたはライトです。',
      missingReason: 'ターゲットがこのスライドにありません。別のターゲットを選んでください。',
    },
    targetNode: {
      label: 'ターゲットのノード',
      info: 'カメラが追従するノードです。“モデル全体”では、モデル全体に追従します。',
      wholeModel: 'モデル全体',
    },
    axes: { label: '軸', info: 'カメラがターゲットに追従する軸です。' },
    offset: {
      label: 'ターゲットからの相対位置',
      info: 'ターゲットからカメラまでの距離を、スライドの中心からカメラまでに設定した距離と同じにします。オフにすると、カメラがターゲットの位置に移動します。',
    },
    strength: {
      label: '強さ',
      info: 'カメラがターゲットに追従する強さです。0では、この制約は無効です。',
    },
    spring: {
      label: 'ばね',
      info: 'ターゲットの動きに遅れて付いていき、落ち着きます。カメラが同じターゲットにばねで追従するスライドの間で“スクロール”を使うと、スライドがカメラと一緒に動きます。',
    },
    dampingRatio: {
      label: '減衰',
      info: '100%では、カメラが行き過ぎずに落ち着きます。減衰が小さいほど、大きく行き過ぎます。',
    },
    response: { label: 'レスポンス', info: '短いほど、ばねの動きが速くなります。' },
    baseOnly: 'ターゲット、ターゲットのノード、軸、“ターゲットからの相対位置”、ばねは、ベースで変更してください。',
  },
  scene: {
    title: '3Dシーン',
    row: {
      camera: 'カメラを選択します。焦点距離、位置、モーションブラーは“カメラ”タブにあります。',
      light: 'ライトを選択します。カラー、強度、位置は“ライト”タブにあります。',
    },
    addLight: {
      label: 'ライトを追加',
      info: '点光源、平行光源、スポット、または面光源を追加します。1,000ピクセル離れた場所からスライドの中央を照らします。',
    },
    world: {
      title: 'ワールド',
      environment: {
        label: '環境',
        info: 'シーンを周囲全体から照らし、反射に映るものです。“カラー”では、1つのカラーでシーンを均一に照らします。',
        maps: { studio: 'スタジオ', 'photo-studio': '写真スタジオ', loft: 'ロフト', sky: '空', sunset: '夕焼け' },
        atStep: '環境は、ベースで変更してください。ここでは、“カラー”との切り替えだけができます。',
      },
      intensity: {
        label: '強度',
        info: 'シーンの周囲全体からの光の明るさです。0では光を加えません。',
      },
      color: { label: 'カラー', info: 'シーンの周囲全体からの光のカラーです。' },
      rotation: {
        label: '回転',
        info: '環境の光と反射を、シーンの周りで回転させる角度です。',
        colored: 'カラーは、シーンを全方向から均一に照らします。光を回転させるには、別の環境を選んでください。',
      },
    },
  },
});
