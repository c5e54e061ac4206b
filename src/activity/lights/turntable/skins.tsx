import { ALL, Card, DrawButton, Plate, TEXT } from '../../../../resource/skins/shared';
import { ring } from '../ring';

const SIZE = 76;
const DISC = 430;
const PLACES = ring({ count: 8, centre: [326, 228], radius: 152, size: SIZE });

export const Act10112Skin = () => (
  <skin {...ALL}>
    <image source="hd_bg_choujiang_jpg" width={652} height={446} />
    <image source="hd_img_lunpan8_png" width={DISC} height={DISC} x={326 - DISC / 2} y={228 - DISC / 2} />
    <image source="hd_img_lunxin_png" width={120} height={120} x={266} y={168} />
    {PLACES.map((place, index) => (
      <itemIconView id={`item${index}`} {...place} />
    ))}
    <Plate words="lbCd" x={8} y={10} width={250} />
    <button id="btnHelp" bgStr="com_btn_help_png" width={64} height={64} right={10} top={10} />
    <button id="btnReward" bgStr="hd_icon_chakan_png" width={76} height={76} right={14} y={356} />
    <Card width="100%" bottom={162} height={182}>
      <label id="lbTime" {...TEXT} x={20} y={10} />
      <commonProcessBar id="bar" horizontalCenter={0} y={116} clOffsetV={4} />
    </Card>
    <DrawButton button="btnOne" image="imgCost1" count="lbCost1" horizontalCenter={-132} bottom={40} />
    <DrawButton button="btnTen" image="imgCost2" count="lbCost2" horizontalCenter={132} bottom={40} />
  </skin>
);
