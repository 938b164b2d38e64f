import type { AppExit } from '../ports/appExit'

let isHeldInVain = false

/** For when nothing is left that staying could save. */
export const letExitGo = (): void => {
  isHeldInVain = true
}

/** The browser asks in words of its own, and only once the user has done something in the page. */
export const createAppExit = (): AppExit => ({
  hold: () => {
    const ask = (event: BeforeUnloadEvent) => {
      if (!isHeldInVain) event.preventDefault()
    }
    window.addEventListener('beforeunload', ask)
    return () => window.removeEventListener('beforeunload', ask)
  },
  leave: () => window.history.go(-1),
})
