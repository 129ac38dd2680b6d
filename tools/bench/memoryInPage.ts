/** Runs in the page before its own scripts. Each function is sent there alone, so it uses nothing outside of itself. */

/** The memory that pictures take, in bytes. */
export interface PictureMemory {
  /** What the page makes the browser keep: bitmaps, canvases, and `<img>`s that are part of the document. */
  decoded: number;
  /** What other `<img>`s may have decoded: a browser that runs short of memory drops that, and decodes it again. */
  droppable: number;
  /** Textures on the graphics card. */
  textures: number;
}

declare global {
  var pictureMemory: () => PictureMemory;
  /** The most that `decoded` and `textures` have been together. */
  var highestMemory: number;
  /** Milliseconds by which each frame moves the page's clock on. */
  var frameMs: number;
}

/** Counts the memory of every picture that the browser gives to the page, until it is closed, deleted or collected. */
export function watchPictures(): void {
  type Surface = { width: number; height: number };
  type GL = WebGL2RenderingContext;

  function watched<T extends object>() {
    let all: WeakRef<T>[] = [];
    const known = new WeakSet<T>();
    const add = (one: T) => {
      if (!known.has(one)) all.push(new WeakRef(one));
      known.add(one);
    };
    const alive = () => {
      all = all.filter((ref) => ref.deref());
      return all.map((ref) => ref.deref()!);
    };
    return { add, alive };
  }
  const bytesOf = (width: number, height: number) => width * height * 4;
  const total = (sizes: number[]) => sizes.reduce((sum, size) => sum + size, 0);

  const surfaces = watched<Surface>();
  const images = watched<HTMLImageElement>();
  const textures = watched<WebGLTexture>();
  const textureBytes = new WeakMap<WebGLTexture, { first: number; all: number }>();

  globalThis.pictureMemory = () => {
    const imageBytes = (areSeen: boolean) =>
      total(
        images
          .alive()
          .filter(({ isConnected }) => isConnected === areSeen)
          .map(({ naturalWidth, naturalHeight }) => bytesOf(naturalWidth, naturalHeight)),
      );
    return {
      decoded: total(surfaces.alive().map(({ width, height }) => bytesOf(width, height))) + imageBytes(true),
      droppable: imageBytes(false),
      textures: total(textures.alive().map((texture) => textureBytes.get(texture)!.all)),
    };
  };

  globalThis.highestMemory = 0;
  const noteHighest = () => {
    const { decoded, textures: onCard } = pictureMemory();
    globalThis.highestMemory = Math.max(highestMemory, decoded + onCard);
  };
  const nextFrame = requestAnimationFrame;
  const watchFrames = () => {
    noteHighest();
    nextFrame(watchFrames);
  };
  nextFrame(watchFrames);

  // A bitmap that was closed has no width, so it counts as nothing.
  const decode = createImageBitmap as (...args: unknown[]) => Promise<ImageBitmap>;
  globalThis.createImageBitmap = async (...args: unknown[]) => {
    const bitmap = await decode(...args);
    surfaces.add(bitmap);
    noteHighest();
    return bitmap;
  };

  // Canvases for 2D drawing hold pictures. The one that shows the game is not counted.
  for (const { prototype } of [HTMLCanvasElement, OffscreenCanvas]) {
    const { getContext } = prototype;
    prototype.getContext = function (this: Surface, ...args: unknown[]) {
      if (args[0] === '2d') surfaces.add(this);
      return getContext.apply(this as never, args as never);
    } as never;
  }

  const src = Object.getOwnPropertyDescriptor(HTMLImageElement.prototype, 'src')!;
  Object.defineProperty(HTMLImageElement.prototype, 'src', {
    ...src,
    set(this: HTMLImageElement, address: string) {
      images.add(this);
      src.set!.call(this, address);
    },
  });

  for (const { prototype } of [WebGLRenderingContext, WebGL2RenderingContext]) {
    const gl = prototype as GL;
    const { texImage2D, texStorage2D, generateMipmap, deleteTexture } = gl;
    const note = (context: GL, target: number, bytes?: number) => {
      if (target !== context.TEXTURE_2D) return;
      const texture: WebGLTexture | null = context.getParameter(context.TEXTURE_BINDING_2D);
      if (!texture) return;
      const first = bytes ?? textureBytes.get(texture)?.first ?? 0;
      textures.add(texture);
      textureBytes.set(texture, { first, all: bytes === undefined ? (first * 4) / 3 : first });
    };
    gl.texImage2D = function (this: GL, ...args: unknown[]) {
      const { width, height } = args.length > 6 ? { width: args[3], height: args[4] } : (args[5] as Surface);
      if (args[1] === 0) note(this, Number(args[0]), bytesOf(Number(width), Number(height)));
      texImage2D.apply(this, args as never);
    } as typeof texImage2D;
    gl.generateMipmap = function (target) {
      note(this, target);
      generateMipmap.call(this, target);
    };
    gl.deleteTexture = function (texture) {
      if (texture) textureBytes.set(texture, { first: 0, all: 0 });
      deleteTexture.call(this, texture);
    };
    if (!texStorage2D) continue;
    gl.texStorage2D = function (target, levels, format, width, height) {
      note(this, target, bytesOf(width, height));
      if (levels > 1) note(this, target);
      texStorage2D.call(this, target, levels, format, width, height);
    };
  }
}

/**
 * Lets the page's clock and timers follow its frames, which are late on a busy machine. By the real clock, the page
 * would drop pictures after too few frames, and take its servers for lost.
 */
export function countTimeInFrames(): void {
  let now = performance.now();
  let lastTimer = 0;
  const timers = new Map<number, { due: number; run: () => void }>();
  const nextFrame = requestAnimationFrame;
  const tick = () => {
    nextFrame(tick);
    now += frameMs;
    for (const [timer, { due, run }] of timers) if (due <= now && timers.delete(timer)) run();
  };
  globalThis.frameMs = 1000 / 60;
  nextFrame(tick);
  performance.now = () => now;
  Object.defineProperty(Event.prototype, 'timeStamp', { get: () => now });
  globalThis.requestAnimationFrame = (run) => nextFrame(() => run(now));
  Object.assign(globalThis, {
    setTimeout(run: () => void, ms = 0) {
      timers.set(++lastTimer, { due: now + ms, run });
      return lastTimer;
    },
    clearTimeout: (timer: number) => timers.delete(timer),
  });
}

/** Turns drawing off. It makes no difference here, and without a graphics card it takes nearly all of the time. */
export function drawNothing(): void {
  for (const { prototype } of [WebGLRenderingContext, WebGL2RenderingContext])
    prototype.drawElements = prototype.drawArrays = () => {};
}
