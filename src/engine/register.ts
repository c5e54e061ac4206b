import { Armature } from './armature';
import { CheckBox, PushButton, RadioToggle, ToggleButton } from './button';
import { classes } from './classes';
import { Clip } from './clip';
import { Component } from './component';
import { Group } from './group';
import { Image, Rect } from './image';
import { ItemRenderer } from './item-renderer';
import { List } from './list';
import { Panel } from './panel';
import { Bar, SliderH, SliderV } from './range';
import { Scroller } from './scroller';
import { Shape } from './shape';
import { BitmapLabel, Label, TextInput } from './text';

/** The engine's own classes under the names that skins use. */
classes.add({
  Armature,
  BitmapLabel,
  PushButton,
  CheckBox,
  Clip,
  Component,
  Group,
  SliderH,
  Image,
  ItemRenderer,
  Label,
  List,
  Panel,
  Bar,
  RadioToggle,
  Rect,
  Scroller,
  Shape,
  TextInput,
  ToggleButton,
  SliderV,
});
