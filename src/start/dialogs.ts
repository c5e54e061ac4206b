import { Group, parseMarkup, Scroller, type TextRun, TouchEvent, tween, UIEvent, VerticalLayout } from '../engine';
import { readServers } from './account';
import { box, DARK, picture, textButton, textLabel } from './build';
import { LoginUtil } from './LoginUtil';
import { Feature, platform } from './platform';
import { record, text } from './read';
import { StartDialog } from './StartDialog';
import type { AccountReply, Partition, Server, ServiceInfo } from './types';

const TAB_WIDTH = 136;
/** Id of the tab with the player's own servers, in place of a partition's id. */
const OWN_SERVERS = -1;

/** Creates a column that scrolls. */
function column(
  x: number,
  y: number,
  width: number,
  height: number,
  gap: number,
): { scroller: Scroller; content: Group } {
  const content = Object.assign(new Group(), { layout: Object.assign(new VerticalLayout(), { gap }) });
  const scroller = Object.assign(new Scroller(), { x, y, width, height, scrollPolicyH: 'off', viewport: content });
  return { scroller, content };
}

/** Creates a placeholder for a reply that has not arrived yet. */
const placeholder = () => textLabel('…', { size: 22, textColor: DARK });

/** Tab of a partition of servers. */
export class ServerTab extends Group {
  readonly #on = picture('start_com_tab_xzl_png', { percentWidth: 100, percentHeight: 100, visible: false });
  readonly #off = picture('start_com_tab_ctl_png', { percentWidth: 100, percentHeight: 100 });
  readonly #label = textLabel('', {
    size: 24,
    stroke: 2,
    strokeColor: 0x515151,
    horizontalCenter: 0,
    verticalCenter: 0,
    maxWidth: TAB_WIDTH - 10,
    maxLines: 1,
  });

  constructor(readonly data: Partition) {
    super();
    Object.assign(this, { width: TAB_WIDTH, height: 60, touchChildren: false });
    for (const part of [this.#on, this.#off, this.#label]) this.addChild(part);
    this.setLabelText(data.name);
  }

  selectTab(): void {
    this.#show(true);
  }

  unSelectTab(): void {
    this.#show(false);
  }

  #show(on: boolean): void {
    this.#on.visible = on;
    this.#off.visible = !on;
  }

  setLabelText(text: string): void {
    this.#label.text = text;
  }
}

/** Row of a server, with the account's role on it. */
export class ServerLabel extends Group {
  constructor(readonly data: Server) {
    super();
    Object.assign(this, { width: 440, height: 80, touchChildren: false });
    const role = LoginUtil.getRoleByServerId(data.id);
    const line = { size: 20, textColor: DARK, verticalCenter: 0 };
    this.addChild(picture('start_com_img_klss_png', { percentWidth: 100, percentHeight: 100 }));
    this.addChild(textLabel(data.ne, { ...line, x: 18, width: 150, maxLines: 2 }));
    if (role) {
      // Fits seven characters, the longest name that players can choose.
      this.addChild(textLabel(role.name, { ...line, x: 184, width: 142, maxLines: 1 }));
      this.addChild(textLabel(LoginUtil.tr(25, role.lv), { ...line, x: 328, textColor: 0x986232 }));
    }
    this.addChild(picture(LoginUtil.getLabelTag2(data.label), { x: 384, verticalCenter: 0 }));
    this.addChild(
      textLabel(LoginUtil.getLabelTagText2(data.label), { size: 18, x: 410, verticalCenter: 0, textColor: 0x986232 }),
    );
  }
}

/** Lists all servers of the game, by partition. */
export class ServerDialog extends StartDialog {
  readonly serverTabs: ServerTab[] = [];
  curServerTab: ServerTab;
  serverList: ServerLabel[] = [];
  #tabs = column(18, 90, 140, 680, 10);
  #rows = column(175, 103, 440, 680, 10);
  /** Number of the last request. Late replies to earlier ones are ignored. */
  #lastRequest = 0;

  constructor(private readonly onChoose: (server: Server) => void) {
    super({
      width: 650,
      height: 837,
      source: 'start_com_img_tab2_png',
      title: LoginUtil.tr(14),
      close: { source: 'com_btn_close_start_png', x: 620, y: 36 },
    });
    this.place(picture('start_com_img_klsh_png', { x: 165, y: 93, width: 460, height: 700 }));
    this.place(this.#tabs.scroller);
    this.place(this.#rows.scroller);
    for (const partition of [{ id: OWN_SERVERS, name: LoginUtil.tr(15) }, ...LoginUtil.accountData.pl]) {
      const tab = this.#tabs.content.addChild(new ServerTab(partition));
      tab.on(TouchEvent.TAP, () => this.clickServerTab(tab), tab);
      this.serverTabs.push(tab);
    }
    this.curServerTab = this.serverTabs[0]!;
  }

  override open(parent: Group): void {
    super.open(parent);
    this.#tabs.content.scrollV = 0;
    this.#select(this.serverTabs[0]!);
  }

  clickServerTab(tab: ServerTab): void {
    if (tab !== this.curServerTab) this.#select(tab);
  }

  #select(tab: ServerTab): void {
    for (const other of this.serverTabs) other.unSelectTab();
    tab.selectTab();
    this.curServerTab = tab;
    this.updateServerList();
  }

  updateServerList(): void {
    this.#fill([]);
    this.#rows.content.addChild(placeholder());
    const request = ++this.#lastRequest;
    const { accURL, serverGroupURI, channel, version } = LoginUtil.gameCfg;
    const { uid } = LoginUtil.accountData;
    const partitionId = this.curServerTab.data.id;
    LoginUtil.ask(
      onReply => {
        const record = { uid, partitionId, channel, version, ...LoginUtil.deviceFields };
        LoginUtil.httpEncryptRequest(accURL + serverGroupURI, record, onReply);
      },
      reply => request !== this.#lastRequest || !this.isOpen || this.zoneRes(reply),
      () => this.close(),
    );
  }

  zoneRes(reply: AccountReply): boolean {
    const servers = reply.s === 0 ? readServers(reply.r) : undefined;
    if (servers) this.#fill(servers);
    else console.log('zone server list get error!');
    return Boolean(servers);
  }

  #fill(servers: Server[]): void {
    const { content } = this.#rows;
    content.removeChildren();
    content.scrollV = 0;
    this.serverList = servers.map(server => {
      const row = content.addChild(new ServerLabel(server));
      row.on(TouchEvent.TAP, () => this.#choose(server), row);
      return row;
    });
  }

  #choose(server: Server): void {
    this.onChoose(server);
    this.close();
  }
}

/** Shows the game's notice, one label for each line. */
export class NoticeDialog extends StartDialog {
  #lines = column(52, 405, 480, 300, 12);

  constructor() {
    super({
      width: 588,
      height: 830,
      source: 'com_img_gonggao_png',
      title: LoginUtil.tr(16),
      titleY: 360,
      close: { source: 'start_com_btn_X_png', x: 545, y: 330 },
    });
    this.place(this.#lines.scroller);
    this.place(
      textButton('start_com_btn_yellow_png', LoginUtil.tr(5), () => this.close(), { horizontalCenter: 0, top: 725 }),
    );
  }

  setNoticeContent(text: string): void {
    const { content } = this.#lines;
    content.removeChildren();
    content.scrollV = 0;
    for (const line of text.split(/\r\n|\r|\n/)) {
      content.addChild(textLabel(parseMarkup(line), { size: 20, width: 480, lineSpacing: 6, textColor: DARK }));
    }
  }
}

/** The three texts that the law requires. */
const LEGAL = {
  1: { key: 'user_agreement', title: 44 },
  2: { key: 'privacy_policy', title: 45 },
  3: { key: 'age_tips', title: 46 },
} as const;

export type LegalType = keyof typeof LEGAL;

const SEPARATOR = '#@#@';

export class AgreementDialog extends StartDialog {
  type: LegalType = 1;
  #pieces = column(34, 96, 520, 670, 14);

  constructor() {
    super({
      width: 588,
      height: 800,
      source: 'com_img_tc2_png',
      close: { source: 'com_btn_close_start_png', x: 558, y: 36 },
    });
    this.place(this.#pieces.scroller);
  }

  /** Opens at once with the title; the text appears when the reply arrives. */
  show(parent: Group, type: LegalType): void {
    this.type = type;
    this.open(parent);
    this.setTitle(LoginUtil.tr2(LEGAL[type].title));
    this.#pieces.content.removeChildren();
    this.#pieces.content.addChild(placeholder());
    const { accURL, channel } = LoginUtil.gameCfg;
    LoginUtil.ask(
      onReply => {
        const record = { channel, keys: LEGAL[type].key, ...LoginUtil.deviceFields };
        LoginUtil.httpEncryptRequest(`${accURL}/action/user/getChannelExpand`, record, onReply);
      },
      reply => this.type !== type || !this.isOpen || this.dealRes(reply),
      () => this.close(),
    );
  }

  dealRes(reply: AccountReply): boolean {
    const { key } = LEGAL[this.type];
    const legal = reply.s === 0 && record<Record<string, string>>({ [key]: text })(reply.r)?.[key];
    if (!legal) {
      console.log('账号服获取用户协议出错!');
      return false;
    }
    const { content } = this.#pieces;
    content.removeChildren();
    content.scrollV = 0;
    for (const piece of legal.split(SEPARATOR)) {
      content.addChild(textLabel(parseMarkup(piece), { size: 22, width: 520, lineSpacing: 8, textColor: DARK }));
    }
    return true;
  }

  override close(): void {
    super.close();
    this.#pieces.content.removeChildren();
  }
}

export class ServiceDialog extends StartDialog {
  constructor(info: ServiceInfo) {
    super({
      width: 690,
      height: 507,
      source: 'start_com_img_tab2_png',
      title: LoginUtil.tr(32),
      close: { source: 'com_btn_close_start_png', x: 660, y: 36 },
    });
    this.place(picture('start_com_img_klsh_png', { x: 44, y: 96, width: 600, height: 279 }));
    this.#contact(info.gz, info.gzNum, 33, info.btnName, platform.checkFuncON(Feature.serviceQQ) ? 200 : 222);
    this.#contact(info.qq, info.qqNum, 34, info.btnName, platform.checkFuncON(Feature.serviceAccount) ? 250 : 222);
    const text = info.content ? parseMarkup(info.content) : LoginUtil.tr2(39);
    this.place(
      textLabel(text, {
        size: 20,
        width: 438,
        textAlign: 'center',
        lineSpacing: 10,
        textColor: DARK,
        horizontalCenter: 0,
        bottom: 142,
      }),
    );
    this.place(
      textButton('start_com_btn_yellow_png', LoginUtil.tr(5), () => this.close(), { horizontalCenter: 0, top: 403 }),
    );
  }

  /** Adds a line with a contact and a link that copies it. By default, the line is the text `textId` with `value`. */
  #contact(line: string, value: string, textId: number, link: string, y: number): void {
    if (!line && !value) return;
    const copied = line ? (line.split('：')[1] ?? '') : value;
    const runs: TextRun[] = [
      { text: `${line || LoginUtil.tr(textId, value)}  ` },
      { text: link || LoginUtil.tr(35), underline: true, color: 0x479000, href: copied },
    ];
    const label = this.place(textLabel(runs, { size: 24, textColor: DARK, horizontalCenter: 0, y: y - 80 }));
    label.on(UIEvent.LINK, this.onCopyClick, this);
  }

  async onCopyClick({ data }: { data?: string }): Promise<void> {
    if (await platform.copyToClipboard(data ?? '')) this.#showCopied();
  }

  #showCopied(): void {
    const tag = box(
      { width: 341, height: 40, x: (this.width - 341) / 2, y: this.height / 2 - 20, touchEnabled: false },
      picture('start_img_tabs3_png'),
      textLabel(LoginUtil.tr(36), { size: 22, horizontalCenter: 0, verticalCenter: 0 }),
    );
    this.addChild(tag);
    tween(tag)
      .wait(200)
      .to({ alpha: 0, y: this.height * 0.4 }, 800)
      .call(() => tag.removeFromParent());
  }
}
