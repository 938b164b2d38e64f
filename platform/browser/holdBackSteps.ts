type Options = {
  /** Whether the latest step was the app's own. */
  isOwnStep: () => boolean
  /** Whether anybody may want to use a press of Back. */
  isWatched: () => boolean
  press: () => boolean
}

const readPlace = (): number => window.history.state?.place ?? 0

/**
 * For browsers that tell of a step only once it was taken. A step back is undone before anybody else hears of it. Only
 * there, where all is as the user sees it, it is asked who uses it. If nobody does, it is taken once more.
 */
export function holdBackSteps({ isOwnStep, isWatched, press }: Options): void {
  const { history } = window
  const pushState = history.pushState.bind(history)
  const replaceState = history.replaceState.bind(history)
  const go = History.prototype.go.bind(history)
  let here = readPlace()
  let asked: number | undefined

  // The browser doesn't tell which way a step went.
  history.pushState = (state, title, url) => {
    here = readPlace() + 1
    asked = undefined
    pushState({ ...state, place: here }, title, url)
  }
  history.replaceState = (state, title, url) => replaceState({ ...state, place: readPlace() }, title, url)

  const onStep = (event: PopStateEvent) => {
    const place = readPlace()
    if (asked === undefined && (isOwnStep() || place >= here || !isWatched())) {
      here = place
      return
    }
    event.stopImmediatePropagation()
    if (place !== here) {
      asked ??= place
      go(here - place)
      return
    }
    const steps = (asked ?? here) - here
    asked = undefined
    if (!press()) history.go(steps)
  }
  window.addEventListener('popstate', onStep, true)
}
