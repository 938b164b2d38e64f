import { checkDrawing } from '@platform/common/drawings/checkDrawing'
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

/** With those inside it. */
function countPixels(picture: string): number {
  const [, parameters, text = ''] = /^data:([^,]*),(.*)$/is.exec(picture) ?? []
  if (parameters === undefined) return Infinity
  const file = decodeFile({ text, isBase64: /;\s*base64\s*$/i.test(parameters) })
  if (!/^\s*image\/svg/i.test(parameters)) return measurePicture(file)
  // Other alphabets than that of the web begin with these, and hide what is drawn.
  if (file.includes(0) || file.includes(0x1b)) return Infinity
  const drawing = file.toString()
  if (!checkDrawing(drawing)) return Infinity
  const inner = [...drawing.matchAll(/["'(]\s*(data:[^"'<>()]*)/gi)].map(([, address = '']) => address)
  return inner.reduce((sum, address) => sum + countPixels(address), 0)
}

/** Whether a page can show a picture that anybody may have sent. A small file can fill a phone's whole memory. */
export const checkIsDrawable = (picture: string): boolean => countPixels(picture) <= mostPixels
