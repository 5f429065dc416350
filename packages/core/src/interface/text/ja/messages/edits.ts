/**
 * Edits that can’t be made.
 */
import type { editMessages as english } from '../../../../messages/english/edits.ts';
import type { MessageCatalogue } from '../../../../messages/format-message.ts';
import type { PlatformWords } from '../../platform-words.ts';
import { list, measure, seconds, groupedNumber } from '../phrases.ts';
import { rescaledSubject } from './words.ts';

/**
 * Gives the noun for the two objects a slide always has. The messages about hiding or locking,
 * copying and inserting share it.
 */
function fixedObject(type: string): string {
  // Anything other than "camera" is called the world, so callers should pass just those two types.
  // A third fixed type would need its own branch here.
  return type === 'camera' ? 'カメラ' : 'ワールド';
}

/**
 * Turns refused edits into Japanese sentences, using the platform's words for the paste verb in
 * 'edit.copy-too-far'. In 'edit.object-beside-kept-words' a message value also called words hides
 * that outer parameter. 'edit.slide-refused' receives a nested message as its reason and renders
 * it with the word callback. The tables for group looks and root-only types are constants declared
 * further down; that works because they are read when a message is rendered, after the module has
 * loaded.
 */
export const editMessages = (words: PlatformWords): Pick<MessageCatalogue, keyof typeof english> => ({
  'edit.object-locked': ({ id }) => `オブジェクト${id}はロックされています。`,
  'edit.object-beside-kept-words': ({ id, slide, group, words }) =>
    group
      ? `スライド${slide}のオブジェクト${id}はグループ${group}に入っており、以前のレイアウトから残ったスライドのテキストがファイル内でこのグループと同じIDを使っているため、変更できません。そのテキストはオブジェクト${words}として表示されています。オブジェクト${id}は、レイアウトまたはマスターで変更してください。`
      : `スライド${slide}のオブジェクト${id}は、以前のレイアウトから残ったスライドのテキストがファイル内で同じIDを使っているため、変更できません。そのテキストはオブジェクト${words}として表示されています。オブジェクト${id}は、レイアウトまたはマスターで変更してください。`,
  'edit.group-locked': ({ id }) => `グループ${id}はロックされています。`,
  'edit.slide-refused': ({ slide, reason }, word) => `スライド${slide}を編集できません。${word(reason)}`,
  'edit.inherited-words': ({ id, slide }) =>
    `スライド${slide}のオブジェクト${id}は、テーマ自体のテキストを表示しています。テキストはレイアウトまたはマスターで編集してください。`,
  'edit.layout-words': ({ id, layout }) =>
    `"${layout}"のスライドのオブジェクト${id}は、テーマ自体のテキストを表示しています。テキストはレイアウトまたはマスターで編集してください。`,
  'edit.text-not-owned': ({ id, slide }) =>
    `テキスト${id}を表示するテキストオブジェクトがスライド${slide}にないため、置換できません。`,
  'edit.text-changed': () => '検索した後にテキストが変更されました。もう一度検索してください。',
  'edit.words-changed': () => 'プレゼンテーションが変更されました。もう一度お試しください。',
  'edit.fixed-object-flags': ({ type }) => `${fixedObject(type)}は非表示にしたりロックしたりできません。`,
  'edit.own-object': ({ id }) => `オブジェクト${id}はスライド自体のもので、戻すレイアウトがありません。`,
  'edit.mixed-parenting': () =>
    'モデル、ライト、シャドウキャッチャー、カメラとその他のオブジェクトを一緒に移動して、グループや親を変えることはできません。モデル、ライト、シャドウキャッチャー、カメラとその他のオブジェクトを別々に移動してください。',
  'edit.inherited-dissolve': ({ id }) =>
    `グループ${id}はレイアウトまたはマスターのものなので、グループ解除できません。`,
  'edit.animated-ungroup': ({ id }) =>
    `グループ${id}にはアニメーションがあります。グループ解除する前にアニメーションを取り除いてください。`,
  'edit.styled-ungroup': ({ id, looks }) =>
    `グループ${id}には${list(looks.map((look) => GROUP_LOOK_WORDS[look]))}があるため、グループ解除できません。`,
  'edit.remove-fixed': ({ type }) =>
    type === 'camera'
      ? 'スライドには必ずカメラがあります。カメラの変更をなくすには、レイアウトに戻してください。'
      : 'スライドには必ずワールドがあります。ワールドをオフにするには、強度を0にしてください。',
  'edit.all-locked': ({ action, ids }) =>
    `オブジェクト${list(ids)}はロックされているため、${action === 'delete' ? '削除' : '複製'}できません。`,
  'edit.copy-fixed': ({ type }) => `${fixedObject(type)}はスライドに1つだけのため、コピーできません。`,
  'edit.copy-too-far': ({ action }) =>
    `スライドからそれほど離れた場所には${action === 'paste' ? words.standard.paste : '複製'}できません。`,
  'edit.reorder-locked': () => 'ロックされたオブジェクトどうしの重なり順は変更できません。',
  'edit.newer-slides': ({ ids }) =>
    `このバージョンのVelMoraでは、スライド${list(ids)}をコピーできません。VelMoraをアップデートしてから、もう一度お試しください。`,
  'edit.newer-objects': ({ action, ids }) =>
    `このバージョンのVelMoraでは、オブジェクト${list(ids)}を${action === 'copy' ? 'コピー' : '複製'}できません。VelMoraをアップデートしてから、もう一度お試しください。`,
  'edit.unread-objects-inherited': ({ change, ids }) => {
    // Both outcomes below need this phrase, one as the object of the sentence and one at its
    // start, so it carries no particle of its own.
    const objects = `オブジェクト${list(ids)}`;
    // Objects that can't be read are to be repaired in the file. This is the difference from
    // 'edit.newer-objects-inherited', where the remedy is an update of the app.
    const mend = 'presentation.velcで修正してから、もう一度お試しください。';
    // For a promotion the obstacle is on another slide that uses the layout; otherwise it is the
    // same ID in the new layout or theme. Any change besides "promotion" and "layout" is worded as
    // a theme change, and the target is named twice, so both inner choices must stay alike.
    return change === 'promotion'
      ? `このレイアウトを使う別のスライドに、読み取れない同じIDのオブジェクトがあるため、${objects}をレイアウトに追加できません。${mend}`
      : `${objects}を読み取れず、新しい${change === 'layout' ? 'レイアウト' : 'テーマ'}に同じIDがあるため、${change === 'layout' ? 'レイアウト' : 'テーマ'}を変更できません。${mend}`;
  },
  'edit.newer-objects-inherited': ({ change, ids }) => {
    // The list helper joins the IDs, so the prefix オブジェクト appears once however many there are.
    const objects = `オブジェクト${list(ids)}`;
    // Shared ending of both returns. It starts a new sentence, so the text before it has to end
    // with a full stop.
    const update = 'VelMoraをアップデートしてから、もう一度お試しください。';
    // Promotion returns early because its sentence blames another slide's object, and the target
    // word chosen below has no place in it.
    if (change === 'promotion') {
      // The conflict concerns two sets of objects: those to be added to the layout, and one with
      // the same ID on another slide that a newer version made.
      return `このレイアウトを使う別のスライドに、より新しいVelMoraで作られた同じIDのオブジェクトがあるため、このバージョンのVelMoraでは${objects}をレイアウトに追加できません。${update}`;
    }
    // With promotion already handled, whatever isn't "layout" is taken to be the theme.
    const target = change === 'layout' ? 'レイアウト' : 'テーマ';
    // The target appears twice, first as the place where the same ID exists and then as the thing
    // that can't be changed.
    return `${objects}がより新しいVelMoraで作られたもので、新しい${target}に同じIDのオブジェクトがあるため、このバージョンのVelMoraでは${target}を変更できません。${update}`;
  },
  'edit.import-overlap': ({ slides, sections, comments, settings, frontmatter }) => {
    // Collects the changed parts that aren't slides. A flag that isn't set adds nothing, and the
    // order here is the order in which the reader sees them.
    const others = [
      ...(sections ? ['セクション'] : []),
      ...(comments ? ['コメント'] : []),
      ...(settings ? ['プレゼンテーションの設定'] : []),
      ...(frontmatter ? ['フロントマター'] : []),
    ];
    // In a mixed list each slide needs its own prefix, or a bare number would stand next to a word
    // such as コメント. Slides 2 and 5 with comments give the items スライド2, スライド5 and コメント, while the
    // same slides alone share a single prefix before the list 2 and 5. With no slides and no other
    // parts, just the bare prefix would remain, so at least one change has to be passed.
    const changed =
      others.length > 0 ? list([...slides.map((slide) => `スライド${slide}`), ...others]) : `スライド${list(slides)}`;
    // The list is the subject of the first sentence, so it has to end in a noun that が can follow.
    // The second sentence tells the user that the folder will be read again, and asks for no
    // action.
    return `${changed}がフォルダと共有プレゼンテーションの両方で変更されました。共有プレゼンテーションの変更がフォルダに届くと、VelMoraはフォルダをもう一度読み込みます。`;
  },
  'edit.no-text': ({ id, slide }) => `スライド${slide}のオブジェクト${id}にはテキストがありません。`,
  'edit.placeholder-filled': ({ id, slide }) =>
    `スライド${slide}のプレースホルダ${id}には画像またはビデオがあります。画像またはビデオを取り除いてから、グラフまたは表で埋めてください。`,
  'edit.world-position': () => 'ワールドはあらゆる方向から照らすため、位置がありません。',
  'edit.no-axis-scale': ({ id }) => `オブジェクト${id}は軸ごとにスケールを変更できません。`,
  'edit.no-scale': ({ id }) => `オブジェクト${id}のスケールは変更できません。`,
  'edit.web-video-rotation': () => 'Webビデオは回転できません。',
  'edit.not-web-video': ({ id }) => `オブジェクト${id}はWebビデオではありません。`,
  'edit.not-media': ({ id }) => `オブジェクト${id}は、画像、ビデオ、オーディオオブジェクトのいずれでもありません。`,
  'edit.audio-replacement': () =>
    'オーディオはオーディオファイルにだけ差し替えられます。画像やビデオをオーディオに差し替えることはできません。',
  'edit.relink-type': () => 'ファイルは、同じ種類のファイルにだけ再リンクできます。',
  'edit.id-taken': ({ at, id }) => `"${at}"："${id}"はすでに使われています。`,
  'edit.slide-exists': ({ slide }) => `スライド"${slide}"はすでに存在します。`,
  'edit.rescale-limit': ({ value, maximum, ...subject }) =>
    `${rescaledSubject(subject)}は${measure(value)}になりますが、${measure(maximum)}を超えることはできません。`,
  'edit.rescale-overflow': (subject) => `${rescaledSubject(subject)}が大きくなりすぎます。`,
  'edit.group-scale-animated': ({ group, id }) =>
    `オブジェクト${id}がアニメーションの中でテキストスタイルを変更するかサイズを戻すため、グループ${group}のスケールを変更できません。スケールを変えずにグループのサイズを変更するには、Shiftキーを押したまま角をドラッグしてください。`,
  'edit.rescale-minimum': ({ value, minimum, ...subject }) =>
    `${rescaledSubject(subject)}は${measure(value)}になりますが、${measure(minimum)}より小さくはできません。`,
  'edit.keyframe-clash': ({ curve, time }) =>
    `"${curve}"の2つのキーフレームが、どちらも${seconds(time)}になります。間隔を空けてください。`,
  'edit.other-presentation': ({ file, shared }) =>
    `これらのファイルは別のプレゼンテーションのものです。そのIDは"${shared}"ではなく"${file}"です。`,
  'edit.group-depth': ({ maximum }) => `グループは${groupedNumber(maximum)}段までです。`,
  'edit.group-two': () => 'グループにするには、2つ以上のオブジェクトが必要です。',
  'edit.group-siblings': () =>
    'グループにできるのは、同じグループにあるオブジェクトどうし、またはグループに入っていないオブジェクトどうしです。',
  'edit.group-parent-cycle': () => 'グループにそのグループ自体を入れることはできません。',
  'edit.group-membership': ({ maximum }) =>
    `グループは${groupedNumber(maximum)}段までで、そのグループ自体を入れることはできません。`,
  'edit.root-only': ({ type }) => `${ROOT_ONLY_TYPE_WORDS[type]}はグループに入れられません。`,
  'edit.not-group': ({ id }) => `オブジェクト${id}はグループではありません。`,
  'edit.not-table': ({ id }) => `オブジェクト${id}は表ではありません。`,
  'edit.table-track-index': ({ axis, at, last }) =>
    `${axis === 'row' ? '行' : '列'}のインデックス${at}は範囲外です。0〜${last}のインデックスを使ってください。`,
  'edit.table-last-track': ({ axis }) => `表には1つ以上の${axis === 'row' ? '行' : '列'}が必要です。`,
  'edit.empty-group': () => '空のグループは、移動、サイズ変更、回転ができません。',
  'edit.proportional-group': () => 'このグループのサイズは、縦横比を保ったままでしか変更できません。',
  'edit.insert-fixed': ({ at, type }) => {
    // The noun is needed in both sentences below, so it is looked up once and can't differ between
    // them.
    const object = fixedObject(type);
    // States the refusal first and then where the change belongs: the master holds the one object,
    // and a slide adjusts it through "overrides", a key that stays in its file spelling.
    return `"${at}"を${object}にはできません。${object}はマスターに1つだけあり、スライドでは"overrides"で変更します。`;
  },
  'edit.replace-field': () => '置換後のテキストにフィールドは使えません。',
  'edit.unclosed-fence': () => 'テキストのコードブロックが閉じられないままになるため、VelMoraはこの変更を行えません。',
  'edit.text-too-long': ({ limit }) =>
    `VelMoraはこの変更を行えません。オブジェクトのテキストやスライドの発表者ノートのMarkdownは、最大${groupedNumber(limit)}文字までです。`,
  'parent.not-spatial': ({ id }) =>
    `${id}は、モデル、ライト、シャドウキャッチャー、カメラのいずれでもないため、3Dオブジェクトと一緒に動けません。`,
  'parent.invalid-target': ({ id }) => `${id}はモデルでもライトでもないため、一緒に動けません。`,
  'parent.nodes-need-model': () => '一緒に動くノードがあるのはモデルだけです。',
  'parent.cycle': ({ id, parent }) => `${parent}が${id}と一緒に動くため、${id}は${parent}と一緒に動けません。`,
  'parent.aim': ({ id, parent, model }) => {
    // Adds the missing link when the aiming model isn't the new parent itself. With parent A and
    // model B it reads "AはBと一緒に動きます。". When the two are the same, it stays empty, as the sentence
    // would otherwise say that an object moves with itself.
    const between = model === parent ? '' : `${parent}は${model}と一緒に動きます。`;
    // The order matters: the aim that causes the conflict, then the link between parent and model
    // if there is one, then the two ways out. The link ends with its own full stop, so it can be
    // empty without leaving a gap.
    return `${model}が${id}、または${id}と一緒に動くオブジェクトに向いているため、${id}は${parent}と一緒に動けません。${between}${model}のエイムを取り除くか、別の親を選んでください。`;
  },
  'parent.no-size': ({ parent }) =>
    `ここでは${parent}にサイズがないため、一緒に動くものを設定できません。${parent}にサイズがあるところで、もう一度お試しください。`,
  'parent.too-small': ({ id, parent }) =>
    `ここでは${parent}が小さすぎるため、${id}を${parent}の中に移動できません。${parent}がもっと大きいところで、もう一度お試しください。`,
  'parent.past-range': () =>
    'VelMoraはこの変更を行えません。すべてを元の場所に保つには、オブジェクトに設定できないサイズまたは位置を保存することになります。',
  'parent.too-large': ({ id, parent }) =>
    `ここでは${parent}が大きすぎるため、${id}を${parent}の外に移動できません。${parent}がもっと小さいところで、もう一度お試しください。`,
  'parent.rig-unreadable': ({ id }) => `VelMoraは、${id}のモデルファイルのノードを読み取れません。`,
  'parent.node-missing': ({ id, node }) => `${id}にノード“${node}”がありません。`,
  'parent.model-arriving': ({ id }) =>
    `${id}のモデルファイルはまだダウンロード中です。ダウンロードが終わってから、もう一度お試しください。`,
  'slides.anchor-section': () => '隣のスライドは、移動先のセクションのものにしてください。',
  'slides.first-section': () =>
    '最初のセクションだけを解除することはできません。スライドと一緒に削除するか、“すべてのセクションを解除”を使ってください。',
  'slides.into-section': () =>
    'プレゼンテーションにセクションがある場合は、すべてのスライドをセクションに入れてください。',
  'comment.invalid-text': ({ id, reply }) =>
    `${reply ? '返信' : 'コメント'}${id ? `"${id}"` : ''}は空にできません。また、改行とタブ以外の制御文字は使えません。`,
  'comment.reopen-to-reply': () => '返信するには、このスレッドをもう一度開いてください。',
  'comment.thread-deleted': () => 'このスレッドは削除されました。',
  'comment.reply-deleted': () => 'この返信は削除されました。',
});

/** Objects that stand outside all groups. */
const ROOT_ONLY_TYPE_WORDS = {
  audio: 'オーディオオブジェクト',
  'web-video': 'Webビデオ',
  model: 'モデル',
  light: 'ライト',
  'shadow-catcher': 'シャドウキャッチャー',
  floor: '床',
  world: 'ワールド',
  text: '3Dテキスト',
};

/** Looks that a group's objects can't take over when the group goes. */
const GROUP_LOOK_WORDS = {
  opacity: '100%未満の不透明度',
  blur: 'ぼかし',
  'blend-mode': '“パススルー”以外のブレンドモード',
  wipe: '100%未満のワイプ',
  tilt: '傾き',
  repeater: 'リピーター',
};
