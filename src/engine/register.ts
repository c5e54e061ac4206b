import { classes } from './classes';
import { CheckBox, PushButton, RadioToggle, ToggleButton } from './controls/button';
import { ItemRenderer } from './controls/item-renderer';
import { List } from './controls/list';
import { Panel } from './controls/panel';
import { Bar, SliderH } from './controls/range';
import { Scroller } from './controls/scroller';
import { Armature } from './display/armature';
import { Clip } from './display/clip';
import { Component } from './display/component';
import { Group } from './display/group';
import { Image, Rect } from './display/image';
import { Shape } from './display/shape';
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
});
