import { App } from '../../core/App';
import { BaseProxy } from '../../core/BaseProxy';
import type { AvatarInfo } from '../../player/AvatarModel';
import { PlayOpenConst } from './PlayOpenConst';

export class PlayOpenProxy extends BaseProxy {
  /** Saves on the server whether the panel is open (1) or closed (0). */
  playOpenChangeStateReq = this.request(2014, (pc: number) => ({ pc }), {
    gains: 'ob',
    store: ({ pc }: Pick<AvatarInfo, 'pc'>) => {
      App.UserData.avatar.avatarInfo.pc = pc;
    },
    event: PlayOpenConst.PLAYOPEN_CHANGE_STATE,
  });
}
