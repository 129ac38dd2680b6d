import { FrameAnimation } from '../anim/frames';
import { Skeleton } from '../anim/skeleton';
import { AudioSource } from '../audio';
import { Component } from '../core/component';
import { Node } from '../core/node';
import { Blocker } from '../ui/blocker';
import { Button } from '../ui/button';
import { Camera } from '../ui/camera';
import { EditBox } from '../ui/editBox';
import { Graphics } from '../ui/graphics';
import { Label } from '../ui/label';
import { Layout } from '../ui/layout';
import { Mask } from '../ui/mask';
import { ProgressBar } from '../ui/progressBar';
import { RichText } from '../ui/richText';
import { ScrollView } from '../ui/scrollView';
import { Sprite } from '../ui/sprite';
import { Toggle } from '../ui/toggle';
import { WebView } from '../ui/webView';
import { Widget } from '../ui/widget';
import { addFeature, featureOf } from './feature';
import { Prefab } from './prefab';

/**
 * Components of these classes are copied with all their settings; those of any other class begin anew. What they are just
 * doing is in their `#` fields, which no copy gets.
 */
const ENGINE_CLASSES: ReadonlySet<unknown> = new Set([
  ...[AudioSource, Blocker, Button, Camera, EditBox, FrameAnimation, Graphics, Label, Layout, Mask, ProgressBar],
  ...[RichText, ScrollView, Skeleton, Sprite, Toggle, WebView, Widget],
]);

const isOurs = (component: Component): boolean => ENGINE_CLASSES.has(component.constructor);

/** Fields that every component has for itself alone, so that they are never copied. */
const { name: _name, _enabled, ...own } = new Component();
const OWN_FIELDS: ReadonlySet<string> = new Set(Object.keys(own));

/** A new tree from a prefab, or a copy of a live node. The result has no parent yet. */
export function instantiate(source: Prefab | Node): Node {
  if (source instanceof Prefab) return source.build();
  const copies = new Map<Node | Component, Node | Component>();
  const copy = copyTree(source, copies);
  for (const [from, to] of copies) if (from instanceof Component) copySettings(from, to as Component, copies);
  // Places and sizes come last, because drawing components have changed the size of their nodes meanwhile.
  for (const [from, to] of copies) if (from instanceof Node) copyPlace(from, to as Node);
  return copy;
}

/** Copies nodes and components without their settings. `copies` leads from each old one to its new one. */
function copyTree(from: Node, copies: Map<Node | Component, Node | Component>): Node {
  const to = new Node(from.name);
  copies.set(from, to);
  for (const component of from.components) {
    const feature = featureOf(component);
    copies.set(component, isOurs(component) ? to.addComponent(feature.type) : addFeature(to, feature));
  }
  for (const child of from.children) to.addChild(copyTree(child, copies));
  return to;
}

function copySettings(from: Component, to: Component, copies: ReadonlyMap<unknown, unknown>): void {
  if (!isOurs(from)) return;
  for (const [key, value] of Object.entries(from)) {
    if (!OWN_FIELDS.has(key)) (to as unknown as Record<string, unknown>)[key] = copies.get(value) ?? value;
  }
}

function copyPlace(from: Node, to: Node): void {
  to.active = from.active;
  to.layer = from.layer;
  to.opacity = from.opacity;
  to.angle = from.angle;
  to.stopsOnPause = from.stopsOnPause;
  to.takesQuickTaps = from.takesQuickTaps;
  to.setScale(from.scaleX, from.scaleY);
  to.setAnchor(from.anchorX, from.anchorY);
  if (from.hasSize) to.setSize(from.width, from.height);
  to.position = from.position;
}
