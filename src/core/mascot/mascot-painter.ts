/*
 * Paints one picture of a mascot from its render state onto a canvas. `mascotPainter` first fits
 * the coordinates, so that everything after it counts in hundredths of the mascot's edge. The
 * class then walks the layer tree: layer nodes set up a movement, paint their own shapes and go on
 * to their children while that movement still holds. All shapes end up in `drawShapes`, which
 * settles opacity and colour, and their outlines are kept between pictures. The state is read anew
 * at each painting, so one painter serves for many pictures.
 */
import type { Canvas, Painter } from '../design/painters/painter';
import type { MascotShapeSlot } from '../models/mascot';
import { mascotLayerTree, type MascotLayer, type PaintNode } from './layer-tree';
import type { MascotRenderState } from './render-state';
import { pivotOf, variantShapes } from './rig';
import type { MascotShape, Point } from './shapes';

/** How far jumps and spread wings leave the square, in hundredths of its edge. The style knows it too. */
const reach = { side: 12, above: 30 };

/** `groundShadow` is how dark the shadow at the feet is. On a dark ground there is none. */
export const mascotPainter =
  (state: MascotRenderState, groundShadow = 1): Painter =>
  (canvas, { width }) => {
    // The canvas is wider than the mascot by the reach on both sides, 124 hundredths in all. At a
    // width of 248 a unit is 2 pixels, and the mascot's own square begins 24 pixels from the left
    // and 60 from the top.
    const unit = width / (100 + 2 * reach.side);
    canvas.scale(unit, unit);
    // Comes after the scaling, so the reach is counted in hundredths too. Neither step is undone
    // here, so the canvas must arrive with a fresh transform for each picture.
    canvas.translate(reach.side, reach.above);
    new MascotPainter(canvas, state, groundShadow).paint();
  };

/** Draws one picture, in hundredths of the mascot's edge. */
class MascotPainter {
  constructor(
    private readonly canvas: Canvas,
    private readonly state: MascotRenderState,
    private readonly groundShadow: number,
  ) {
    canvas.miterLimit = 4; // else sharp strokes, such as the spirals of dizzy eyes, grow spikes
  }

  /**
   * The particles come last, so they lie over the mascot. They are also outside the tree, so a
   * jump or a turn of the root does not drag them along.
   */
  paint(): void {
    this.paintMascotLayers(mascotLayerTree);
    this.paintMascotParticles();
  }

  private paintMascotLayers(nodes: readonly PaintNode[]): void {
    for (const node of nodes) this.paintNode(node);
  }

  private paintNode(node: PaintNode): void {
    const { rig, transforms, breathLift, breathScaleY, headSway } = this.state;
    switch (node.kind) {
      case 'layer':
        return this.paintLayerNode(node.layer, node.children);
      case 'shapes':
        return this.paintFaceSlot(node.slot);
      // The `head` layer leaves out its own shapes, so they are painted here with that layer's
      // opacity, after what lies behind the head.
      case 'headGeometry':
        return this.drawShapes(rig.layers.head, transforms.head.opacity);
      // On a canvas y grows downwards, so a positive lift has to be negated to raise the arms.
      // They stretch around the pivot of the body, not their own.
      case 'breath':
        return this.moved(
          { pivot: pivotOf(rig, 'body'), y: -breathLift, scaleY: breathScaleY },
          () => this.paintMascotLayers(node.children),
        );
      // Added to whatever turn the `head` layer already has, as this node is nested in it.
      case 'sway':
        return this.moved({ pivot: pivotOf(rig, 'head'), rotate: headSway }, () =>
          this.paintMascotLayers(node.children),
        );
    }
  }

  /**
   * The movement is passed on to the children, but the opacity is not: it applies to the layer's
   * own shapes alone. Hiding `limbR`, for instance, does not hide a prop nested in it.
   */
  private paintLayerNode(layer: MascotLayer, children: readonly PaintNode[]): void {
    const { rig, transforms, lidLeft, lidRight } = this.state;
    const { x, y, rotate, scaleX, scaleY, opacity } = transforms[layer];
    // How high the root has jumped, from 0 on the ground to 1 at 10 units or more. With a root y
    // of -5 it is 0.5, so the shadow shrinks to 0.825 of its size and fades to 0.775 of its
    // darkness. A root pushed below the ground counts as 0, and so do all other layers, which
    // keeps their size at 1.
    const lifted = layer === 'shadow' ? Math.min(Math.max(-transforms.root.y / 10, 0), 1) : 0;
    const size = 1 - 0.35 * lifted;
    const pivot = pivotOf(rig, layer);
    const shade = layer === 'shadow' ? this.groundShadow * (1 - 0.45 * lifted) : 1;
    const move = { pivot, x, y, rotate, scaleX: scaleX * size, scaleY: scaleY * size };
    this.moved(move, () => {
      // Lids are drawn only as far as they are closed. The head is passed over, since its shapes
      // would otherwise be painted twice, the first time underneath `faceBack`.
      if (layer === 'lidL') this.drawLid(pivot, layer, lidLeft);
      else if (layer === 'lidR') this.drawLid(pivot, layer, lidRight);
      else if (layer !== 'head') this.drawShapes(rig.layers[layer], opacity * shade);
      // Has to stay inside the callback: once `moved` returns, the canvas has forgotten the
      // layer's transform.
      this.paintMascotLayers(children);
    });
  }

  /**
   * Unrolls the lid from its pivot: at 0.5 it has half its height. An open lid is skipped, and so
   * is a value below 0, which would turn the lid upside down. Values above 1 are capped, so that
   * an overshoot does not stretch it past the eye.
   */
  private drawLid(pivot: Point, layer: MascotLayer, closed: number): void {
    if (closed <= 0) return;
    const { rig, transforms } = this.state;
    this.moved({ pivot, scaleY: Math.min(closed, 1) }, () =>
      this.drawShapes(rig.layers[layer], transforms[layer].opacity),
    );
  }

  /**
   * Fades from one variant to the next. At a weight of 0.25 the previous one is drawn at 0.75 and
   * the new one over it at 0.25. Hands and props are painted here as well, and have a further
   * opacity of their own, which multiplies both.
   */
  private paintFaceSlot(slot: MascotShapeSlot): void {
    const { rig, faces, previousFaces, faceWeights, accessoryOpacity } = this.state;
    const [previous, weight] = [previousFaces[slot], faceWeights[slot]];
    const full = slot === 'hands' || slot === 'prop' ? accessoryOpacity : 1;
    // Without a previous variant, or once the weight has reached 1, there is nothing left to fade
    // out.
    if (previous !== null && weight < 1) {
      this.drawShapes(variantShapes(rig, slot, previous), (1 - weight) * full);
    }
    this.drawShapes(variantShapes(rig, slot, faces[slot]), weight * full);
  }

  private paintMascotParticles(): void {
    const { drawnParticles, drawnCount } = this.state;
    // Only the first `drawnCount` entries belong to the picture; whatever the array holds after
    // them must not be painted.
    for (const particle of drawnParticles.slice(0, drawnCount)) {
      const { shapes, color, opacity, x, y, rotate, scale } = particle;
      // With the pivot at the origin, x and y are simply where the particle's own origin lands,
      // and it turns and grows around that point.
      this.moved({ pivot: [0, 0], x, y, rotate, scaleX: scale, scaleY: scale }, () =>
        this.drawShapes(shapes, opacity, color),
      );
    }
  }

  /**
   * A layer the rig has no shapes for arrives as `undefined` and counts as empty. A given colour
   * replaces that of each shape, which is how particles get their tint.
   */
  private drawShapes(shapes: readonly MascotShape[] = [], factor: number, color?: string): void {
    for (const shape of shapes) {
      // Springs overshoot, and a canvas ignores an opacity above 1.
      const opacity = Math.min(shape.opacity * factor, 1);
      // Nothing at or below 0 may go on to the canvas: it ignores a negative opacity and would
      // keep the one of the shape before.
      if (opacity > 0) this.drawShape(shape, opacity, color ?? shape.color);
    }
  }

  /**
   * Sets everything the shape needs each time, since the canvas still holds the styles of the last
   * one.
   */
  private drawShape(shape: MascotShape, opacity: number, color: string): void {
    const { canvas } = this;
    canvas.globalAlpha = opacity;
    if (shape.style === 'fill') {
      canvas.fillStyle = color;
      canvas.fill(outlineOf(shape));
    } else {
      canvas.strokeStyle = color;
      canvas.lineWidth = shape.strokeWidth;
      canvas.lineCap = shape.cap;
      canvas.lineJoin = shape.join;
      canvas.stroke(outlineOf(shape));
    }
  }

  /**
   * Turns and scales around the pivot, then shifts by x and y. With a pivot of [50, 80] and a
   * `scaleY` of 0.5, the point [50, 60] lands at [50, 70], while the pivot stays where it is. All
   * callers draw inside the callback, so that `restore` brings back exactly what held before.
   */
  private moved(move: Move, draw: () => void): void {
    const { pivot, x = 0, y = 0, rotate = 0, scaleX = 1, scaleY = 1 } = move;
    // Nothing to move, so saving and restoring the canvas can be spared.
    if (x === 0 && y === 0 && rotate === 0 && scaleX === 1 && scaleY === 1) return draw();
    const { canvas } = this;
    canvas.save();
    canvas.translate(pivot[0] + x, pivot[1] + y);
    canvas.rotate((rotate * Math.PI) / 180);
    canvas.scale(scaleX, scaleY);
    // The canvas applies the last call to the points first: they are brought to the pivot, scaled,
    // turned and only then put in place. In another order the layer would swing around the wrong
    // point.
    canvas.translate(-pivot[0], -pivot[1]);
    draw();
    canvas.restore();
  }
}

/**
 * What is left out leaves that part unchanged: 0 for shifts and turns, 1 for scales.
 */
interface Move {
  readonly pivot: Point;
  readonly x?: number;
  readonly y?: number;
  /** In degrees. */
  readonly rotate?: number;
  readonly scaleX?: number;
  readonly scaleY?: number;
}

/**
 * Keyed by the shape object itself, so shapes must be kept and reused, not rebuilt for each
 * picture. They must not change either, as the path is read only once. An entry can go when its
 * shape is no longer used.
 */
const outlines = new WeakMap<MascotShape, Path2D>();

/** Made when it is first drawn: many faces are never shown. */
function outlineOf(shape: MascotShape): Path2D {
  const known = outlines.get(shape);
  if (known) return known;
  const outline = new Path2D(shape.path);
  outlines.set(shape, outline);
  return outline;
}
