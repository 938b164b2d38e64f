import { measurePicture } from './measurePicture'

/** Of one picture. A page may have a hundred. */
const mostPixels = 2048 * 2048

/** As browsers read it: whatever isn't written as "%" and two digits stays. */
function decodeFile({ text, isBase64 }: { text: string; isBase64: boolean }): Buffer {
  const written = Buffer.from(text).toString('latin1')
  const plain = written.replaceAll(/%([\da-f]{2})/gi, (_, digits: string) =>
    String.fromCharCode(Number.parseInt(digits, 16)),
  )
  return Buffer.from(plain, isBase64 ? 'base64' : 'latin1')
}

/**
 * Whether a page can show a picture that anybody may have sent. A small file can fill a phone's whole memory. Drawings
 * never reach the page as such.
 */
export const checkIsDrawable = (picture: string): boolean => {
  const [, parameters, text = ''] = /^data:([^,]*),(.*)$/is.exec(picture) ?? []
  if (parameters === undefined) return false
  if (/^\s*image\/svg/i.test(parameters)) return true
  return measurePicture(decodeFile({ text, isBase64: /;\s*base64\s*$/i.test(parameters) })) <= mostPixels
}
