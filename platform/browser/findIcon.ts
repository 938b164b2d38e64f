import { drawPicture } from './pictures/drawPicture'
import { loadPicture } from './pictures/loadPicture'
import { isDark, isStrange } from './pictures/showPicture'

/** A notification of money waits no longer for its picture. */
const patienceMs = 3000
const size = { width: 192, height: 192 }

const toDataAddress = (picture: Blob) =>
  new Promise<string>((resolve) => {
    const reader = new FileReader()
    reader.addEventListener('load', () => resolve(String(reader.result)))
    reader.readAsDataURL(picture)
  })

const load = async (address: string): Promise<string | undefined> => {
  const picture = await loadPicture(address)
  await drawPicture(picture, () => ({ ...size, density: 1, isDark: isDark() }))
  // Addresses of the page's own memory mean nothing to the system.
  return picture.src?.startsWith('blob:')
    ? toDataAddress(await (await fetch(picture.src)).blob())
    : picture.src
}

/** For a notification, which the browser draws by itself: no drawing, and none of its servers' names. */
export const findIcon = async (address: string): Promise<string | undefined> => {
  if (!isStrange(address)) return address
  const patience = new Promise<undefined>((resolve) => setTimeout(resolve, patienceMs))
  return Promise.race([load(address).catch(() => undefined), patience])
}
