/** Combining shapes into one. */
import type { Section } from '../../english.ts';
import { inputRow } from '../../entry-shapes.ts';

/**
 * Takes no `words` argument because nothing here depends on the platform; TypeScript accepts a
 * function with fewer parameters. `info` tells the user to select first the shape whose style the
 * result should have, so selection order matters. The three refusals are separate: `cannot` lists
 * the conditions on the shapes themselves, `animated` asks for animations to be removed first, and
 * `empty` covers a combination that would leave nothing.
 */
export const mergeText: Section<'merge'> = () => ({
  merge: {
    title: '結合',
    info: '図形を1つにまとめます。結果に使いたいスタイルの図形を先に選択してください。',
    rows: [
      inputRow('結合', 'すべての図形を合わせる'),
      inputRow('交差', '重なりだけ'),
      inputRow('減算', '前面の図形を背面の図形から切り取る'),
      inputRow('除外', '重なり以外のすべて'),
    ],
    cannot:
      '結合するには、同じグループにあるかグループに入っていない、ロックされていない2つ以上の図形が必要です。同じマスクで切り抜かれているか、どれも切り抜かれていない必要もあります。マスク、リピーターを使う図形、テキストのある図形、レイアウトまたはマスターの図形は結合できません。',
    animated: '結合できるのは、アニメーションのない図形だけです。先にアニメーションを取り除いてください。',
    empty: 'これらの図形を結合すると、何も残りません。別の方法で結合してください。',
  },
});
