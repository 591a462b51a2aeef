import { ExtensionType, extensions, type GLTextureUploader, glUploadImageResource, TextureSource } from 'pixi.js';

/**
 * A picture that lies in the graphics memory alone. PixiJS asks for its pixels when it is to draw it and doesn't find it there:
 * the first time, after the picture was let go of (`unload`), and after all was lost.
 */
export abstract class Painted extends TextureSource {
  override uploadMethodId = 'painted';

  /** Its pixels, or null while they are on their way; until then nothing shows. */
  abstract paint(): ImageBitmap | OffscreenCanvas | null;
}

const uploader: GLTextureUploader = {
  id: 'painted',
  upload(source, texture, gl, ...more) {
    source.resource = (source as Painted).paint();
    if (source.resource) glUploadImageResource.upload(source, texture, gl, ...more);
    else gl.texImage2D(texture.target, 0, texture.internalFormat, 1, 1, 0, texture.format, texture.type, null);
    source.resource = null;
  },
};

extensions.add({ type: ExtensionType.TextureUploaderWebGL, name: uploader.id, ref: uploader });
