/*
 * Sets out the mascot's parts as a tree of paint nodes, which the painter walks from top to
 * bottom. A layer's movement carries everything nested in it, and what comes later in the tree is
 * painted over what came before. So a node's place decides both what it moves with and what it
 * hides. The shadow stands beside the root, not inside it, so it stays on the ground when the root
 * jumps.
 */
import type { MascotShapeSlot } from '../models/mascot';
import { enumeration } from '../records/enumeration';
import type { OneOf } from '../records/kinds';

/**
 * The order of these names is not the drawing order: here `body` comes before `feet` and `brows`
 * before `eyes`, while the tree paints them the other way round. To change what covers what,
 * change the tree.
 */
export const MascotLayer = enumeration('MascotLayer', [
  'root',
  'shadow',
  'bodyBack',
  'body',
  'feet',
  'limbL',
  'limbR',
  'head',
  'faceBack',
  'brows',
  'eyes',
  'lidL',
  'lidR',
  'glasses',
  'beak',
  'cheeks',
  'propAnchor',
  'headAnchor',
  'fx',
]);
export type MascotLayer = OneOf<typeof MascotLayer>;

/**
 * A `layer` is moved by its own transform and paints its own shapes before its children. `breath`
 * and `sway` have no shapes, and only add a movement around their children. `shapes` paints
 * whichever variant the slot shows at the moment, so it follows the layer it is nested in.
 */
export type PaintNode =
  | { readonly kind: 'layer'; readonly layer: MascotLayer; readonly children: readonly PaintNode[] }
  | { readonly kind: 'breath' | 'sway'; readonly children: readonly PaintNode[] }
  | { readonly kind: 'headGeometry' }
  | { readonly kind: 'shapes'; readonly slot: MascotShapeSlot };

/**
 * Without further arguments `children` is an empty array, so a leaf needs no special case in the
 * painter.
 */
const layer = (name: MascotLayer, ...children: PaintNode[]): PaintNode => ({
  kind: 'layer',
  layer: name,
  children,
});
const shapes = (slot: MascotShapeSlot): PaintNode => ({ kind: 'shapes', slot });

/**
 * Being a child of `body`, the breath moves the arms on top of the body's own transform, and does
 * not touch the shapes of the body itself. The prop hangs in `limbR` through its anchor, so
 * whatever turns the right arm turns the prop too.
 */
const arms: PaintNode = {
  kind: 'breath',
  children: [layer('limbL', shapes('hands')), layer('limbR', layer('propAnchor', shapes('prop')))],
};

/**
 * The order matters here. `faceBack` has to come before `headGeometry` to lie behind the head,
 * which is why the head's shapes have a node of their own instead of being painted by the `head`
 * layer. The lids follow the eyes so that they can cover them.
 */
const headContents: PaintNode = {
  kind: 'sway',
  children: [
    layer('faceBack', layer('headAnchor')),
    { kind: 'headGeometry' },
    layer('cheeks'),
    layer('eyes', shapes('eyes')),
    layer('lidL'),
    layer('lidR'),
    shapes('lids'),
    layer('brows', shapes('brows')),
    layer('glasses', shapes('glasses')),
    layer('beak', shapes('beak')),
  ],
};

/** What moves with what, in drawing order. */
export const mascotLayerTree: readonly [shadow: PaintNode, root: PaintNode] = [
  layer('shadow'),
  layer('root', layer('bodyBack'), layer('feet'), layer('body', arms), layer('head', headContents)),
];
