/*
 * Gathers the picture helpers in one object, so that callers need a single import; it adds no
 * logic.
 */
import { getBase64FromImageUriNative } from './getBase64FromImageUriNative'
import { getBase64ImageFromUrl } from './getBase64ImageFromUrl'
import { getUriFromRequiredImageSource } from './getUriFromRequiredImageSource'
import { resizeImage } from './resizeImage'

export const imageUtils = {
  resizeImage,
  getBase64ImageFromUrl,
  getBase64FromImageUriNative,
  getUriFromRequiredImageSource,
}
