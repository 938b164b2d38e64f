import { createSignal, type Signal } from '../portal/createSignal'

/** Less than this are the browser's own bars, or rounding. */
const leastCover = 60

function watchCover(): Signal<number> {
  const cover = createSignal(0)
  const view = window.visualViewport
  const update = () => {
    const hidden = view ? window.innerHeight - view.height * view.scale - view.offsetTop : 0
    cover.set(hidden >= leastCover ? Math.round(hidden) : 0)
  }
  view?.addEventListener('resize', update)
  view?.addEventListener('scroll', update)
  update()
  return cover
}

let watched: Signal<number> | undefined

/** How much of the window lies under the soft keyboard. Most browsers make the window smaller instead: then it is 0. */
export const coveredHeight = (): Signal<number> => (watched ??= watchCover())
