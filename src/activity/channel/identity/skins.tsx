import { Action, ALL, Card, Dialog, NAME } from '../../../../resource/skins/shared';

const Verification = ({ name, items, button, y }: { name: string; items: string; button: string; y: number }) => (
  <Card width={612} height={190} horizontalCenter={0} y={y}>
    <label text={name} {...NAME} x={22} y={18} />
    <group id={items} x={22} width={380} height={126} bottom={10} />
    <Action id={button} width={176} height={68} right={18} verticalCenter={14} />
  </Card>
);

export const AuthenticationMainSkin = () => (
  <skin {...ALL}>
    <Dialog height={530}>
      <Verification name="实名认证奖励" items="itemGrp1" button="getBtn1" y={94} />
      <Verification name="绑定手机奖励" items="itemGrp2" button="getBtn2" y={298} />
    </Dialog>
  </skin>
);
