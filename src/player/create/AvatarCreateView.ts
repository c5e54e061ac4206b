import { App } from '../../core/App';
import { BaseUiView } from '../../core/views/BaseUiView';
import { LoginUtil } from '../../start/LoginUtil';
import { UIUtils, withSkin } from '../../ui';
import { AvatarProxy } from '../AvatarProxy';
import { CreateConfig, SexType } from './CreateConfig';

/** Value of `type` while a new role is created. */
const CREATING = 1;
/** Step that is reported to the statistics of the channel. */
const SCREEN_OPENED = 70_000;

/** Screen where a new player chooses a lord or a lady, and a name. Unused, because the server creates the role. */
export class AvatarCreateView extends withSkin(BaseUiView, 'AvatarCreateSkin', 'release_createrole') {
  select: number = SexType.Man;
  type = CREATING;
  isFirst = true;

  override open(type = CREATING): void {
    super.open();
    this.type = type || CREATING;
    if (this.type === CREATING) LoginUtil.dataPlacement(SCREEN_OPENED);
    this.isFirst = true;
    this.scope.tap(this.login, this.onLogin, this);
    this.scope.tap(this.btnRandom, () => this.randomName());
    this.scope.tap(this.lord, () => this.#choose(SexType.Man));
    this.scope.tap(this.lady, () => this.#choose(SexType.Woman));
    this.randomName();
    this.#markChosen();
  }

  #choose(sex: number): void {
    this.select = sex;
    this.#markChosen();
    this.randomName();
  }

  #markChosen(): void {
    UIUtils.setGrayFilter(this.lord, this.select !== SexType.Man);
    UIUtils.setGrayFilter(this.lady, this.select !== SexType.Woman);
  }

  /** Fills in a name: the player's own at first, then a random one each time. */
  randomName(name = ''): void {
    const ownName = this.isFirst ? App.UserData.avatar.name : '';
    this.isFirst = false;
    this.nameInput.text = name || ownName || CreateConfig.randomAvatarName(this.select);
  }

  onLogin(): void {
    if (this.type === CREATING) AvatarProxy.inst().avatarCreateReq(this.nameInput.text, this.select, 0);
  }
}
