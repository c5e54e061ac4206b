import { BitmapLabel, Label, parseMarkup, UIEvent } from '../../../src/engine';
import { ColorUtils, escapeText, RichText } from '../../../src/ui';
import { captionedGrid, gallery, page } from './gallery';

const label = (text: string, values: object = {}): Label =>
  Object.assign(new Label(text), { textColor: 0x66615c, ...values });

const LONG = '话说天下大势，分久必合，合久必分。周末七国分争，并入于秦。及秦灭之后，楚、汉分争，又并入于汉。';

function linked(): Label {
  const made = label('', { width: 640, size: 24 });
  made.textFlow = parseMarkup(
    "<font color='#479000'>赵云</font>加入<font color='#ad1800' size='30'>军团</font>，<font color='#2f6fb5'><u><a href='event:join'>点此欢迎</a></u></font>",
  );
  made.on(UIEvent.LINK, () => {
    made.text = '欢迎！';
  });
  return made;
}

/** Shows a chat line with a link, an item, an emoji, and markup that a player has typed. */
function message(): RichText {
  const made = new RichText(640);
  const link = "@style<font color='#479000'><u>前往比武场</u></font>|2100@";
  made.setParse(`${escapeText('<font size=60>张飞</font>')}邀你切磋，赢得@50001@！${link}@微笑@`, 1);
  return made;
}

gallery.add('text', () => {
  const fonts = gallery.resources.filter(name => name.endsWith('_fnt'));
  return page({
    字号: captionedGrid(
      Object.fromEntries([16, 20, 24, 30, 40].map(size => [String(size), label('三国', { size })])),
      120,
      50,
    ),
    品质: captionedGrid(
      Object.fromEntries(
        [1, 2, 3, 4, 5, 6, 7].map(quality => [
          String(quality),
          label('青龙偃月', { textColor: ColorUtils.getHexColorByQuality(quality) }),
        ]),
      ),
      120,
      30,
    ),
    描边: captionedGrid(
      {
        stroke: label('出征', { size: 30, textColor: 0xfffaf3, stroke: 2, strokeColor: 0x875d33 }),
        bold: label('出征', { size: 30, bold: true }),
        italic: label('出征', { size: 30, italic: true }),
        brush: label('逐鹿中原', { size: 40, fontFamily: 'brush', textColor: 0x8a4b22 }),
      },
      160,
      50,
    ),
    多行: label(LONG, { width: 640, lineSpacing: 6 }),
    居中: label(LONG, { width: 400, textAlign: 'center' }),
    链接: linked(),
    聊天: message(),
    数字: captionedGrid(
      Object.fromEntries(fonts.map(font => [font, Object.assign(new BitmapLabel(), { font, text: '12345' })])),
      320,
      60,
    ),
  });
});
