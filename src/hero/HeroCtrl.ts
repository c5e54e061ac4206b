import { App } from '../core/App';
import { BaseCtrl } from '../core/base';
import type { GameEvent } from '../core/EventMgr';
import { merge } from '../core/merge';
import { HeroEvent } from './HeroEvent';

export class HeroCtrl extends BaseCtrl {
  constructor() {
    super();
    App.EventMgr.on(HeroEvent.EQUIP_COUNT_UPDATE, () => App.UserData.hero.updateEquips_(), this);
    App.EventMgr.on(HeroEvent.EQUIP_UPDATE, () => App.EventMgr.event(HeroEvent.EQUIP_COUNT_UPDATE), this);
    App.EventMgr.on(HeroEvent.UPDATE_ATTRIBUTE, this.updateAttri, this);
  }

  /** Parts of some generals' records, or a value that all of them share. */
  private updateAttri({ data: [key, value] }: GameEvent<[member: string, value: any]>): void {
    const { hero } = App.UserData;
    if (key !== 'ul') merge(hero, { [key]: value });
    else for (const part of value) merge(hero.get(part.id) ?? {}, part);
  }
}
