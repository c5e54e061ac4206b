import { envelopePictures } from './envelopes';
import type { Painters } from './painters';
import { sign } from './words';

/** Paints a tag without text, because the screen writes a changing one on it. */
const tag = (colour: string) => ({ ...sign(colour, ''), size: [92, 34] as [number, number] });

export const redPacketPictures: Painters = {
  tjhb_img_dhb3_png: envelopePictures['hb_img_jin1_png']!,
  tjhb_img_khb3_png: envelopePictures['hb_img_jin2_png']!,
  xjhb_img_bq1_png: tag('green'),
  xjhb_img_bq2_png: tag('red'),
};
