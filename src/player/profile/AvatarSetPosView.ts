import { AvatarConfig } from '../../common/players/AvatarConfig';
import { App } from '../../core/App';
import { ui } from '../../core/ui';
import { ItemRenderer, type ItemTap, type List, Rows, UIEvent } from '../../engine';
import { type Button, DialogView, withSkin } from '../../ui';
import { AvatarProxy } from '../AvatarProxy';

/** Pictures of the button beside a list, while the list is closed and while it is open. */
const CLOSED = 'com_btn_gx3_png';
const OPEN = 'com_btn_gx3b_png';
const NO_PLACE_TEXT = 1257;

/** Entry of a list: a province or a city. */
interface Place {
  text: string;
  /** Only for cities. */
  id?: number;
}

export class PositionItemRenderer extends withSkin(ItemRenderer<Place>, 'PositionItemRendererSkin') {
  protected override dataChanged(): void {
    this.labelText.text = this.data.text;
  }
}

/** Dialog for the player's location: a province and a city in it. */
export class AvatarSetPosView extends withSkin(DialogView, 'AvatarReNameSkin') {
  protected override readonly dialog = { title: 1229, backdrop: false };
  #province = '';
  #city = 0;

  protected override childrenCreated(): void {
    super.childrenCreated();
    // The skin has two states: the dialog for a new name (`n1`), and this one.
    this.currentState = 'n2';
    this.labelInputTitle.text = App.tr(1231);
    this.btnSuer.label = App.tr(1228);
    for (const list of [this.listProvnice, this.listCity]) list.renderer = PositionItemRenderer;
  }

  override open(): void {
    super.open();
    const { province = '', city, id = 0 } = AvatarConfig.location[App.UserData.avatar.area] ?? {};
    this.#choose(province, city, id);
    this.scope.tap(this.bg.rectBg, this.#closeLists, this);
    this.scope.tap(this.btnProvince, () => this.#toggle(this.listProvnice, this.#provinces()));
    this.scope.tap(this.btnCity, () => this.#toggle(this.listCity, this.#cities()));
    this.scope.listen(this.listProvnice, UIEvent.ITEM_TAP, ({ data }: { data?: ItemTap<Place> }) =>
      this.#choose(data!.item.text),
    );
    this.scope.listen(this.listCity, UIEvent.ITEM_TAP, ({ data }: { data?: ItemTap<Place> }) =>
      this.#choose(this.#province, data!.item.text, data!.item.id),
    );
    this.scope.tap(this.btnSuer, this.#confirm, this);
  }

  #choose(province: string, city = App.tr(NO_PLACE_TEXT), id = 0): void {
    this.#province = province;
    this.#city = id;
    this.textinputProvince.text = province || App.tr(NO_PLACE_TEXT);
    this.textinputCity.text = city;
    this.#closeLists();
  }

  #provinces(): Place[] {
    const names = Object.values(AvatarConfig.location).map(({ province }) => province);
    return [...new Set(names)].map(text => ({ text }));
  }

  #cities(): Place[] {
    return Object.values(AvatarConfig.location)
      .filter(({ province }) => province === this.#province)
      .map(({ city, id }) => ({ text: city, id }));
  }

  get #fields(): [List, Button][] {
    return [
      [this.listProvnice, this.btnProvince],
      [this.listCity, this.btnCity],
    ];
  }

  #closeLists(): void {
    for (const [list, button] of this.#fields) {
      list.rows = new Rows();
      button.bgStr = CLOSED;
    }
  }

  /** Opens or closes a list. Only one can be open. */
  #toggle(list: List, places: Place[]): void {
    const wasOpen = list.rows.length > 0;
    this.#closeLists();
    if (wasOpen || !places.length) return;
    list.rows = new Rows(places);
    this.#fields.find(([own]) => own === list)![1].bgStr = OPEN;
  }

  #confirm(): void {
    if (this.#city) void AvatarProxy.inst().avatarChooseAreaReq({ area: this.#city });
    else ui.toast(App.tr(1259));
  }
}
