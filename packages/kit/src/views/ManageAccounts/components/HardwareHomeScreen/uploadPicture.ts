/*
 * Opens the crop picker at the size of the device's screen, makes the device's pictures from the
 * result and caches them under the device's id. The new picture is returned for the caller to
 * select, but a list read from the cache earlier has to be read again to contain it.
 */
import { ImageCrop, PictureNotChosen } from '@components/index'
import { KelvraAppError } from '@shared/errors'
import { createDevicePictures } from '@shared/images/createDevicePictures'
import { ETranslations } from '@shared/locale/ETranslations'
import type { HomeScreenPicture } from './HomeScreenPicture'
import type { DeviceHomeScreens } from './loadHomeScreens'
import { UploadedHomeScreenCache } from './UploadedHomeScreenCache'

const USER_UPLOAD_PREFIX = 'user_upload__'

/** Lets the user choose a picture and the part of it that fits the device. Nothing when that is cancelled. */
export async function uploadPicture({
  device,
  size,
  thumbnailSize,
}: DeviceHomeScreens): Promise<HomeScreenPicture | undefined> {
  const { width, height } = size
  const chosen = await ImageCrop.openPicker({ width, height }).catch((error: unknown) => {
    if (error instanceof PictureNotChosen) return undefined
    throw new KelvraAppError({ message: 'No picture', key: ETranslations.home_screen_no_picture })
  })
  if (!chosen) return undefined
  // The time in milliseconds tells uploads apart, as the name is also the id and what removal goes
  // by.
  const name = `${USER_UPLOAD_PREFIX}${Date.now()}`
  // Comes before saving, so that a picture that couldn't be made never gets into the cache.
  const pictures = await createDevicePictures({ uri: chosen.data, size, thumbnailSize })
  const picture = { id: name, name, resType: 'custom', isUserUpload: true, ...pictures }
  UploadedHomeScreenCache.saveCache(device.id, picture)
  return picture
}
