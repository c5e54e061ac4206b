/** `bf1` and `bf2` contain the glow behind and in front of an awakened general. */
export const ModelSkin = () => (
  <skin width={100} height={156}>
    <image id="shadow" source="com_img_yingzi_png" width={84} height={26} x={8} y={121} />
    <group id="bf1" />
    <group id="bf2" />
  </skin>
);
