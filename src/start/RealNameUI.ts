import { type Group, stage, TextInput } from '../engine';
import { box, DARK, picture, tappable, textButton, textLabel } from './build';
import { page } from './page';
import { StartDialog } from './StartDialog';

/** Asks for the player's real name and identity-card number, and passes them to the channel, which checks them. */
export class RealNameUI extends StartDialog {
  readonly nameInput = this.#input('请输入真实姓名');
  readonly cardInput = this.#input('请输入身份证号');

  constructor() {
    super({
      width: 640,
      height: 500,
      source: 'st_com_img_tckls_png',
      title: '实名验证',
      close: { source: 'st_com_btn_guanbi_png', x: 606, y: 32 },
    });
    this.name = 'RealNameUI';
    this.place(textLabel('姓名：', { size: 26, textColor: DARK, x: 50, y: 88 }));
    this.place(this.#field(this.nameInput, 128));
    this.place(textLabel('身份证：', { size: 26, textColor: DARK, x: 50, y: 218 }));
    this.place(this.#field(this.cardInput, 258));
    this.place(textButton('com_btn_red_1_png', '取消', () => this.close(), { width: 200, left: 110, bottom: 50 }));
    this.place(
      textButton('com_btn_yellow_1_png', '确认', () => this.doconfirmGp(), { width: 200, right: 110, bottom: 50 }),
    );
    const back = picture('com_btn_fanhui_png', { percentWidth: 100, percentHeight: 100 });
    this.place(tappable(84, 84, () => this.close(), { right: 10, bottom: -10 }, back));
  }

  static show(): RealNameUI {
    return stage.addChild(new RealNameUI());
  }

  #input(prompt: string): TextInput {
    return Object.assign(new TextInput(), { prompt, size: 20, left: 15, right: 15, percentHeight: 100 });
  }

  #field(input: TextInput, y: number): Group {
    return box(
      { x: 50, y, width: 540, height: 60 },
      picture('jgg_img_shurukuang_png', { percentWidth: 100, percentHeight: 100 }),
      input,
    );
  }

  doconfirmGp(): void {
    const onAnswer = (result: unknown) => console.log('实名认证返回', Boolean(result));
    page.KestraSdk?.['realName']?.(this.nameInput.text.trim(), this.cardInput.text.trim(), onAnswer);
  }

  override close(): void {
    this.removeFromParent();
  }
}
