/**
 * Animation steps, their keyframes and their cues.
 */
import { quotedId } from '../../../../messages/any-message.ts';
import type { animationMessages as english } from '../../../../messages/english/animation.ts';
import type { MessageCatalogue } from '../../../../messages/format-message.ts';
import { list, seconds, groupedNumber } from '../phrases.ts';

/**
 * Gives the Japanese text for problems with animation steps, keyframes and cues, with one function
 * per message ID that receives the values to insert. The type takes its keys from the English
 * messages, so an ID that is missing or extra here fails type checking. Words in straight quotes,
 * such as "rotation-mode" or "after-previous", are spellings used in the file and must stay
 * untranslated, while curly quotes mark action names. In 'animation.setting-needed' the required
 * list defaults to empty, which removes the whole "を含む" phrase. Times go through seconds, and
 * repeat counts and limits through groupedNumber.
 */
export const animationMessages: Pick<MessageCatalogue, keyof typeof english> = {
  'animation.path-contour': ({ at }) => `"${at}"は、移動の開始から終了までの1本の輪郭にしてください。`,
  'animation.path-open': ({ at }) => `"${at}"は、1つ以上のセグメントからなる開いた輪郭にしてください。`,
  'animation.path-ends': ({ at }) => `"${at}"は、移動の開始0 0から終了1 0まで続くようにしてください。`,
  'animation.object-unknown': ({ id }) =>
    `アニメーションが指定する${id}というオブジェクトは、このスライドにありません。`,
  'animation.parameter': ({ at, parameter }) => `"${at}"："${parameter}"はアニメーションのパラメータではありません。`,
  'animation.parameter-type': ({ parameter, type, id }) =>
    `${type}${id}のパラメータ"${parameter}"はアニメーションにできません。`,
  'animation.setting-needed': ({ id, key, required = [] }) =>
    `このアニメーションを再生するには、${required.length > 0 ? `${list(required.map(quotedId))}を含む` : ''}"${key}"を${id}に追加してください。`,
  'animation.point-start': ({ at, parameter }) =>
    `"${at}"："${parameter}"に初期値は設定できません。要素ごとに設定してください。`,
  'animation.rotation-whole': ({ at }) =>
    `モデル、ライト、シャドウキャッチャー、カメラで"rotation-mode"が"quaternion"のとき、"${at}"はクォータニオン{ w, x, y, z }にしてください。これらに"rotation-mode"がないときは、"rotation.x"、"rotation.y"、"rotation.z"と軸ごとに書いてください。その他のオブジェクトでは、"${at}"は度単位の数値にしてください。`,
  'animation.rotation-number': ({ at }) => `"${at}"は度単位の数値にしてください。`,
  'animation.keyframe-start': ({ at }) => `"${at}"："begin"は"time"より前にしてください。`,
  'animation.interrupted-time': ({ at }) => `"${at}"："interrupted.time"は"time"以降にしてください。`,
  'animation.path-keyframe': ({ at }) =>
    `"${at}"："motion-path"を指定できるのは、"frame.position"、"translation"、"position"のキーフレームだけです。`,
  'animation.exponential-scale-keyframe': ({ at }) =>
    `"${at}"："exponential-scale"を指定できるのは、"scale"、"scale.x"、"scale.y"、"scale.z"、"crop.scale"のキーフレームだけです。`,
  'animation.target-repeated': ({ at }) => `"${at}"に、同じオブジェクトとパラメータが複数回あります。`,
  'animation.id-repeated': ({ at, id }) => `"${at}"："${id}"は、このステップの複数のキーフレームまたはキューのIDです。`,
  'animation.curve-keyframes': ({ at }) => `"${at}"には1つ以上のキーフレームが必要です。`,
  'animation.paragraph-id': ({ at }) => `"${at}"は"k3x9a2"のような段落のIDにしてください。`,
  'animation.paths-clash': ({ keyframe, id }) =>
    `キーフレーム"${keyframe}"への"translation"のパスと"frame.position"のパスが、どちらも${id}をパスの向きに回転させます。回転させるのは"frame.position"のパスだけです。`,
  'animation.curves-clash': ({ step, point, axis }) =>
    `ステップ${step}は"${point}"とその要素"${axis}"の両方を動かします。再生されるのは"${point}"だけです。`,
  'animation.effect-keys': ({ step, id, curve }) =>
    `ステップ${step}には、${id}のエフェクトと"${curve}"のキーフレームがあります。再生されるのはエフェクトだけです。`,
  'animation.effect-unseen': ({ id, step }) =>
    `マスクは輪郭だけを使うため、ステップ${step}の${id}のエフェクトは何も再生しません。エフェクトを取り除いてください。`,
  'animation.keyframes-same-time': ({ keyframe, next, name, step, time }) =>
    `ステップ${step}の"${name}"のキーフレーム"${keyframe}"と"${next}"は、どちらも${seconds(time)}にあります。再生されるのは"${next}"だけです。`,
  'animation.repeat-shares-click': ({ step }) =>
    `ステップ${step}は1回だけ再生されます。"repeat-count"のあるステップが繰り返されるのは、そのクリックで単独で再生されるときだけです。`,
  'animation.exit-joins-entrance': ({ id, step }) =>
    `${id}の終了を開始と同時には始められません。ステップ${step}の"start"を"after-previous"にしてください。`,
  'animation.keyed-before-entrance': ({ step, id }) =>
    `ステップ${step}のエフェクトで${id}が現れるため、それより前の初期値、キーフレーム、段落のキューでは、${id}を表示または非表示にしたり、エフェクトが初期値を決めるパラメータを設定したりできません。${id}の現れ方を変えるには、エフェクトを、同じ動きをする初期値とキーフレームに置き換えてください。`,
  'animation.repeat-count-limit': ({ step, plays, limit }) =>
    `ステップ${step}は${groupedNumber(plays)}回だけ再生されます。ステップは最長${groupedNumber(limit)}秒です。`,
  'animation.loop-start-past-end': ({ step, loopStart }) =>
    `ステップ${step}は${seconds(loopStart)}からループできません。ループの開始を早めるか、ステップに${seconds(loopStart)}より長い"min-duration"を設定してください。`,
  'animation.loop-empty': ({ step, name }) =>
    `ステップ${step}の"${name}"のループは最後のキーフレームから始まるため、何も繰り返されません。"loop-keyframe"に、それより前のキーフレームを指定してください。`,
  'cue.not-text': ({ id }) => `${id}はテキストボックスでも図形でもありません。`,
  'cue.no-text': ({ id }) => `${id}にテキストがありません。`,
  'cue.paragraph': ({ id, paragraph }) => `${id}に、IDが"${paragraph}"の段落がありません。`,
  'cue.media-type': ({ id }) => `${id}は、オーディオオブジェクト、ビデオ、Webビデオのいずれでもありません。`,
  'cue.not-model': ({ id }) => `${id}はモデルでも3Dテキストでもありません。`,
  'cue.text-stride': ({ id }) =>
    `${id}は3Dテキストです。"stride"を指定できるのはモデルのクリップだけです。"stride"を削除してください。`,
  'cue.link-letters-away': ({ action, id }) =>
    `“${action}”が終わると、${id}の文字が元の位置からずれています。ずれた文字をクリックしてもリンクは開きません。文字が元の位置に戻って終わるアクションを選んでください。`,
  'cue.unknown-action': ({ action, id }) =>
    `${id}のモデルファイルに“${action}”というアクションがないため、このクリップは何も再生しません。クリップに別のアクションを選んでください。`,
  'cue.extrusion-action': ({ action, id }) =>
    `${id}のためにVelMoraが作る文字にはアクションがないため、“${action}”のクリップは何も再生しません。クリップを削除してください。`,
};
