/*
 * Two ways into the same cropping: bytes picked by the user, or bytes read from a path. Both end
 * in cropPicture, so they share its dialog and its result, and both reject when the user cancels
 * there.
 */
import { platform } from '@platform/index'
import { KelvraLocalError } from '@shared/errors'
import { readImageBytes } from '@shared/images/readImageBytes'
import { withStaticProperties } from '../utils/withStaticProperties'
import { cropPicture, type CropOptions, type CroppedPicture } from './cropPicture'
import { PictureNotChosen } from './PictureNotChosen'

/** One of the user's pictures, cut to size. Fails when the user doesn't choose any. */
async function openPicker(options: CropOptions = {}): Promise<CroppedPicture> {
  const bytes = await platform.photos.pick()
  if (!bytes) throw new PictureNotChosen()
  return cropPicture(bytes, options)
}

async function openCropImage(path: string, width: number, height: number): Promise<CroppedPicture> {
  if (!path) throw new KelvraLocalError('image.nativeUri is empty:')
  return cropPicture(await readImageBytes(path), { width, height })
}

/**
 * The component itself draws nothing and only carries the two functions.
 */
export const ImageCrop = withStaticProperties(() => null, { openPicker, openCropImage })
