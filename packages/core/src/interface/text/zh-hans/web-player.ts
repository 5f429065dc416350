/** What a published presentation says to its viewers beside the words of a show. A publication carries these texts. */
import type { Section } from '../english.ts';
import { platformVerbs } from './platform-words.ts';

export const webPlayerText: Section<'webPlayer'> = (words) => {
  const verbs = platformVerbs(words.mac);
  return {
    webPlayer: {
      play: { label: '播放演示文稿', info: `自动播放演示文稿，无需${verbs.click}。` },
      stop: { label: '停止演示文稿', info: '停在这张幻灯片。' },
      fullScreen: {
        enter: '全屏幕',
        exit: '退出全屏幕',
        info: '进入或退出全屏幕。',
        refused: '无法在此浏览器中进入全屏幕。',
      },
      /** With the name of the application in it. */
      madeWith: '用 VelMora 制作',
      opening: '正在打开演示文稿…',
      failed: '无法打开此演示文稿。请重新载入页面来重试。',
      noScript: '请在浏览器中打开 JavaScript 来播放此演示文稿。',
      ended: { title: '此查看链接已失效', info: '请向发布者索取新链接。' },
      goToSlide: (number) => `前往幻灯片 ${number}`,
      webVideo: '网络视频',
    },
  };
};
