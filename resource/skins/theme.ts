/** Default skins by class. */
export const classes = {
  Button: 'ButtonSkin',
  ButtonTab: 'BtnTabSkin',
  RadioButton: 'RadioButtonSkin',
  CheckBox: 'CheckBoxSkin',
  ProgressBar: 'ProgressBarSkin',
  CommonProcessBar: 'CommonProcessBarSkin',
  HSlider: 'HSliderSkin',
  HorizontalSlider: 'HorizontalSliderSkin',
  DropDownList: 'DropDownListSkin',
  FastSelectValueItem: 'FastSelectValueItemSkin',
  HeroCommonDlgView: 'HeroCommonDlgSkin',
  WxKeFuIcon: 'WxKeFuIconSkin',
};
