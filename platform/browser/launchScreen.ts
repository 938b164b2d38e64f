import type { LaunchScreen } from '../ports/launchScreen'
import type { SyncStorage } from '../ports/syncStorage'

const fadeMs = 150

/** The page brings it along, as the element of this id, so that it is there before any script. */
const find = () => document.getElementById('launch-screen')

export const createLaunchScreen = ({ storage }: { storage: SyncStorage }): LaunchScreen => ({
  hold: () => undefined,
  hide: () => {
    performance.mark('app-visible')
    // What has come in beneath it needn't be seen to move.
    for (const move of document.getAnimations()) if (move instanceof CSSTransition) move.finish()
    const screen = find()
    const fading = screen?.animate({ opacity: 0 }, { duration: fadeMs, fill: 'forwards' })
    fading?.addEventListener('finish', () => screen?.remove())
  },
  setTheme: (theme) => {
    try {
      // `index.html` reads it.
      storage.set('launch_theme', theme)
    } catch {
      // A full disk must not keep the user out.
    }
  },
})
