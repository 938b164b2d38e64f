import { picturePath } from '../ports/hostProtocol'
import { drawAddress } from './drawings/drawAddress'
import { findAtHost } from './pictureServer'
import { mayHoldDrawing } from './placePicture'

/** A notification of money waits no longer for its picture. */
const patienceMs = 3000
const size = { width: 192, height: 192 }

/** For a notification, which the browser draws by itself: no drawing, and none of its servers' names. */
export const findIcon = async (address: string): Promise<string | undefined> => {
  const atHost = findAtHost(address, picturePath)
  if (!atHost && !mayHoldDrawing(address)) return address
  const drawing = drawAddress({ address, size }).then(
    ({ src }) => src,
    () => atHost,
  )
  return Promise.race([drawing, new Promise<undefined>((resolve) => setTimeout(resolve, patienceMs))])
}
