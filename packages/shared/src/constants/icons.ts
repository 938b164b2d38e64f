/*
 * Holds two image sources: a logo on the asset host and an inline pixel that needs no request.
 */
import { ASSETS_URL } from './buildSettings'

export const KELVRA_LOGO_ICON_URL = `${ASSETS_URL}/static/logo/kelvra.png`

/** One transparent pixel. */
export const BLANK_ICON_BASE64 =
  'data:image/png;base64,iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAQAAAC1HAwCAAAAC0lEQVR42mNgYAAAAAMAASsJTYQAAAAASUVORK5CYII='
