import { ALL, Dialog, NOTE } from '../../../resource/skins/shared';

/** A window with tabs in a strip. */
export const Strip = () => (
  <skin {...ALL}>
    <Dialog id="bg" height={980} tabs="listBtn">
      <group id="groups" x={24} width={612} top={92} bottom={102} />
    </Dialog>
  </skin>
);

/** A tab of tasks, and when they begin anew. */
export const TaskTab = () => (
  <skin {...ALL}>
    <label id="ltip" {...NOTE} horizontalCenter={0} y={4} />
    <group id="list" width="100%" top={36} bottom={8} />
  </skin>
);
