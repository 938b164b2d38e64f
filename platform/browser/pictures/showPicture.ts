import { isOwnDrawing, ownDrawing } from '../../common/ownDrawing'
import type { Images } from '../../ports/images'
import { drawPicture } from './drawPicture'
import { findPicture, forgetPicture, loadPicture } from './loadPicture'
import type { Place } from './messages'

/** Browsers read an address in many ways: whatever is written otherwise may hold a drawing. */
const isPhoto = (address: string) => /^data:image\/(?!svg)[\w.+-]+[;,]/i.test(address)

/** Whether it may be a stranger's drawing, which could hold up the page for ever. */
export const isStrange = (address: string): boolean => {
  if (isOwnDrawing(address) || isPhoto(address) || !URL.canParse(address, location.href)) return false
  const { protocol, origin } = new URL(address, location.href)
  return protocol === 'data:' || (/^https?:$/.test(protocol) && origin !== location.origin)
}

export const isDark = (element: Element = document.documentElement): boolean =>
  getComputedStyle(element).colorScheme.includes('dark')

/** Of elements that aren't seen yet. */
const usualSide = 100

const findPlace = (image: HTMLImageElement): Place => ({
  width: image.clientWidth || usualSide,
  height: image.clientHeight || usualSide,
  density: devicePixelRatio,
  isDark: isDark(image.isConnected ? image : undefined),
})

export const showPicture: Images['show'] = ({ image, address }) => {
  if (!isStrange(address)) {
    image.src = address
    return () => undefined
  }
  let isOver = false
  const show = (src?: string) => {
    if (!isOver && src && image.getAttribute('src') !== src) image.src = src
  }
  const draw = async () => {
    const picture = await loadPicture(address)
    await drawPicture(
      picture,
      () => findPlace(image),
      () => !isOver,
    )
    show(picture.src)
    if (!isOver && picture.lastDrawn?.isThemed) themes.observe(document.documentElement, { attributes: true })
  }
  const update = () =>
    void draw().catch(() => {
      if (!isOver && !image.hasAttribute('src')) image.dispatchEvent(new Event('error'))
    })
  const themes = new MutationObserver(update)
  // What came may be the page of a network that asks for a login first.
  image.addEventListener('error', () => findPicture(address)?.src && forgetPicture(address))
  const before = findPicture(address)
  // Until there is one for this place. That for the other theme would flash.
  if (!before?.lastDrawn?.isThemed) show(before?.src)
  update()
  return () => {
    isOver = true
    themes.disconnect()
  }
}

/** As a drawing of the app's own, which the browser draws at once. */
export const findUndrawn: Images['findUndrawn'] = (address) => {
  const picture = findPicture(address)
  return picture?.text !== undefined && !picture.src ? ownDrawing(picture.text) : undefined
}
