import { ALL, Dialog, NOTE } from '../../../resource/skins/shared';

/** Window with a strip of tabs. */
export const TabbedWindow = () => (
  <skin {...ALL}>
    <Dialog id="bg" height={980} tabs="listBtn">
      <group id="groups" x={24} width={612} top={92} bottom={102} />
    </Dialog>
  </skin>
);

/** Tab with tasks, and the time until they are reset. */
export const TaskTab = () => (
  <skin {...ALL}>
    <label id="ltip" {...NOTE} horizontalCenter={0} y={4} />
    <group id="list" width="100%" top={36} bottom={8} />
  </skin>
);
