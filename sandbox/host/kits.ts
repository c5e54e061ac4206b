import type { Display } from '../../src/engine';
import type { HostPage, MiniRuntime } from '../../src/start/page';
import type { SdkData } from '../../src/start/types';

/**
 * Stand-ins for what the channels provide: kits, the shells of installed apps, runtimes of mini-games. They note what they
 * are asked, and answer as the mood says; but who asks once more for the login gets it, to see the rest in that mood too.
 * One that "waits" leaves the login to the player.
 */
export type Mood = 'kind' | 'refuses' | 'late' | 'twice' | 'never' | 'nonsense' | 'missing' | 'waits';

/** Who stands behind the kits: the sandbox's page, or a test. */
export interface Desk {
  /** How long an answer takes, in milliseconds. */
  pace: number;
  player(): SdkData;
  /** Answers whether the player has paid. An order without a number is the last one made. */
  pay(order: string, name: string, price: string): Promise<boolean>;
  say(title: string, words?: string): void;
  /** Takes away what covers the game until that shows something. */
  uncover(): void;
  /** Where the host draws the player's friends, and has drawn them. */
  frame(width: number, height: number): Display;
  drawFriends?(slots: FriendSlot[]): void;
  /** Lays a button over the game, at a place told in shares of the stage; answers how to take it away. */
  lay(place: Place, tapped: () => void): { destroy(): void };
}

/** Room for a friend's head, on the stage. */
export interface FriendSlot {
  measuredX: number;
  measuredY: number;
  imgW: number;
}

export type Place = [left: number, top: number, width: number, height: number];

export type Call = [operation: string, ...args: any[]];

type Answers = Record<string, (...args: any[]) => unknown>;

interface Shell {
  send(name: string, text: string): void;
  receive?: (name: string, text: string) => void;
}

const SHELLS = ['android', 'androidNew', 'androidTest', 'androidFanti', 'ios', 'ft_ios'];
/** They open the login by themselves. */
const EAGER = ['android', 'androidTest'];
const PUBLISHER = ['ft_h5', 'lumaro_h5'];
const MINI = ['wxgame', 'dovrel', 'tavik', 'morvane'];

const LATE_MS = 12_000;

const GIVEN = 'given';

/** Puts on the page what a platform's players have there; answers all that it will be asked. */
export function openChannel(
  page: HostPage & { appShell?: Shell | undefined },
  platform: string,
  desk: Desk,
  usual: Mood = 'kind',
): Call[] {
  const calls: Call[] = [];
  let logins = 0;
  const loginMood = (): Mood => (logins++ ? 'kind' : usual);

  /** Brings an answer to whoever waits for it. */
  const deliver = async (to: (answer: any) => void, answer: unknown, nonsense: unknown = 'nonsense', mood = usual) => {
    const told = mood === 'nonsense' ? nonsense : mood === 'refuses' ? {} : await answer;
    if (mood === 'never') return;
    setTimeout(to, mood === 'late' ? LATE_MS : desk.pace, told);
    if (mood === 'twice') setTimeout(to, desk.pace, told);
  };

  /** Operations that answer through the callback they are given, or at once. */
  const kit = (answers: Answers): Answers =>
    Object.fromEntries(
      Object.entries(answers).map(([name, answer]) => [
        name,
        (...args: unknown[]) => {
          calls.push([name, ...args]);
          const told = answer(...args);
          const callback = args.find(arg => typeof arg === 'function');
          if (callback) void deliver(callback as () => void, told);
          return callback ? undefined : told;
        },
      ]),
    );

  // ---- what most channels have -------------------------------------------------------------------------------------

  /** A friend was asked to play, and the game waits to hear of it. */
  let invited = () => {};
  const allowed = () => ({ data: { msg: { sp: true, follow: false } } });
  const success = () => ({ ret: 'SUCCESS' });

  const kestra = (): Answers => ({
    async pay({ game_no, order_name, order_money }) {
      return { ret: (await desk.pay(game_no, order_name, `${order_money / 100}`)) ? 'SUCCESS' : 'CANCEL' };
    },
    createRole: allowed,
    enterGame: allowed,
    roleUpLevel: allowed,
    share() {},
    goShare() {
      const adapter = page.platform as { shareCallback?(): void } | undefined;
      // The host's own word: it is good or does not come.
      if (usual !== 'never') setTimeout(() => adapter?.shareCallback?.(), desk.pace);
    },
    shareSdk: () => ({ cpStatus: 1 }),
    setShareCallback: () => ({ msg: 'success' }),
    subscribe: ({ apiType }) => ({ cpStatus: { enabled: 1, isSubscribe: 0 }[apiType as string] ?? 2, subscribe: 1 }),
    realname: success,
    bindphone: success,
    openShop: () => desk.say('渠道商城'),
    chatMonitor() {},
    checkWord: ({ cnt }) => cnt.replaceAll('外挂', '**'),
    requestSubscribeMessage: ([template]) => ({ [template]: 'accept' }),
    canIUse: () => true,
    setUserCloudStorage: () => ({}),
    getRealnameInfo: () => ({ data: { msg: { realname: true } } }),
    shareToFriend: () =>
      new Promise(resolve => {
        invited = () => resolve({ success: true });
      }),
    logout: () => desk.say('渠道账号已退出'),
    goCustomerService: () => desk.say('渠道客服'),
    dataPlacement() {},
    realName: success,
  });

  /** Its operations promise their answers. */
  const lumaro = (): Answers => {
    const purchase = async ({ game_no, product_desc, order_money }: Record<string, string>) => {
      const paid = await desk.pay(game_no!, product_desc!, `${Number(order_money) / 100}`);
      return new Promise(resolve => void deliver(resolve, { code: paid ? 0 : 1 }));
    };
    return {
      purchase,
      purchaseAsync: purchase,
      collect() {},
      async updateRole() {},
      showCustomerServiceView: () => desk.say('渠道客服'),
      fbPage: address => desk.say('粉丝专页', address),
    };
  };

  // ---- mini-games --------------------------------------------------------------------------------------------------

  const runtime = (): MiniRuntime => {
    const kept = new Map<string, unknown>([['cacheSize', 150]]);
    const folders = new Set(['g1001', 'g2005', 'wei', 'tmp']);
    const choices = (success: (answer: unknown) => void, answer: object) => void deliver(success, answer);
    const env: object = { USER_DATA_PATH: '/user' };
    const operations = kit({
      showModal: ({ title, content }) => desk.say(title, content),
      setStorage: ({ key, data }) => void kept.set(key, data),
      getStorageSync: key => kept.get(key),
      setStorageSync: (key, data) => void kept.set(key, data),
      getFileSystemManager: () => ({
        access: ({ success }: { success(): void }) => success(),
        readdirSync: () => [...folders],
        rmdirSync: (path: string) => folders.delete(path.split('/').at(-1)!),
      }),
      setClipboardData() {},
      triggerGC() {},
      getSetting: ({ success }) => choices(success, { subscriptionsSetting: { itemSettings: {} } }),
      subscribeAppMsg: ({ tmplIds, success }) => choices(success, { [tmplIds[0]]: 'accept' }),
      openCustomerServiceConversation: () => desk.say('渠道客服'),
      setMessageToFriendQuery() {},
    });
    return Object.assign(operations, { env, onShow() {} });
  };

  /** What the host of a mini-game brings itself. */
  const startCode = (): Partial<HostPage> => ({
    ...kit({ clearCache() {}, statFileSize: () => 100 }),
    authState: missing => void deliver(missing, {}),
    createAuthButton(width, height, callback, target, x, y, w, h, _image, done) {
      /** In a bad mood it says that it has the player's leave, and has not. */
      const heard = (answer: unknown) => {
        if (answer === GIVEN) done();
        callback.call(target);
      };
      const place: Place = [x / width, y / height, w / width, h / height];
      page.authButton = desk.lay(place, () => void deliver(heard, GIVEN));
    },
    createOpenDataContext: () => ({
      postMessage(message) {
        calls.push(['postMessage', message]);
        if ('from_type' in message && message.from_type === 'share') invited();
        if ('friendsPost' in message) desk.drawFriends?.(message.friendsPost as FriendSlot[]);
      },
      createDisplayObject: (_, width, height) => desk.frame(width, height),
    }),
  });

  // ---- shells of installed apps ------------------------------------------------------------------------------------

  const shell = (): Shell => {
    const say = (name: string, text = '', mood = usual) =>
      void deliver(() => app.receive?.(name, text), {}, undefined, mood);
    const login = () => {
      const mood = loginMood();
      const name = platform.endsWith('ios') ? 'sdkLogin' : 'loginSdkSuccess';
      const failed = mood === 'refuses' && !platform.endsWith('ios');
      if (failed) say('loginSdkFailed', '', mood);
      else say(name, ['nonsense', 'refuses'].includes(mood) ? '<html>' : JSON.stringify(desk.player()), mood);
    };
    /** Orders come as records, or as lines. */
    const pay = (text: string) => {
      const [number, price, line] = text.split('|');
      const { game_no, order_name, pay_money } = text.startsWith('{')
        ? JSON.parse(text)
        : { game_no: number, order_name: line, pay_money: price };
      void desk.pay(game_no, order_name, `${pay_money / 100}`);
    };
    const heeds: Record<string, (text: string) => void> = {
      sdkLogin: login,
      doSdkLogin: login,
      pay,
      doPay: pay,
      hideLoadPage: desk.uncover,
      doHideLoad: desk.uncover,
      logout() {
        say('onRefresh');
        if (EAGER.includes(platform)) login();
      },
      /** Of the pages that it opens, one takes payments. */
      doFeekBack(address) {
        if (address.includes('?')) void desk.pay('', '储值页面', '').then(() => say('payCallback'));
        else desk.say('客服页面', address);
      },
      showCustomerService: () => desk.say('渠道客服'),
      accManager: () => desk.say('账号管理'),
      fbShare: () => desk.say('分享'),
      fbPage: () => desk.say('粉丝专页'),
    };
    const app: Shell = {
      send(name, text) {
        calls.push([name, text]);
        heeds[name]?.(text);
      },
    };
    /** It begins when the page can hear it. */
    const begin = () => (app.receive ? login() : setTimeout(begin, desk.pace));
    if (EAGER.includes(platform) && usual !== 'waits') begin();
    return app;
  };

  if (SHELLS.includes(platform)) page.sdkLogin = undefined;
  else {
    const known = (data: SdkData) => {
      page.loginData = data;
    };
    page.sdkLogin = () => void deliver(known, desk.player(), undefined, loginMood());
    page.sdkLogin();
  }
  if (usual === 'missing') return calls;
  if (SHELLS.includes(platform) || platform === 'meizu') page.appShell = shell();
  if (PUBLISHER.includes(platform)) page.LumaroSdk = kit(lumaro());
  else if (!SHELLS.includes(platform)) page.KestraSdk = kit(kestra());
  if (MINI.includes(platform)) Object.assign(page, { wx: runtime() }, startCode());
  if (platform === 'qq') Object.assign(page, { qq: runtime() }, startCode());
  if (platform === 'oppo') page.qg = kit({ setLoadingProgress() {}, loadingComplete() {} });
  return calls;
}
