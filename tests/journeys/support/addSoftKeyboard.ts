import type { Page } from 'playwright-core'

declare global {
  interface Window {
    /** Missing where there is none. */
    softKeyboard?: 'hidden' | 'moving' | 'shown'
    moveSoftKeyboard: (isWanted: boolean) => Promise<void>
  }
}

/** What most phones' keyboards take. */
const keyboardHeight = 334

/** Runs in the page. */
const watchFocus = () => {
  if (window !== window.top) return
  const fields = 'textarea, input:not([type=checkbox], [type=radio], [type=range], [type=file])'
  let timer: ReturnType<typeof setTimeout>
  const move = async (started: typeof timer) => {
    const field = document.activeElement
    const isWanted = Boolean(field?.matches(fields) && field.matches(':read-write'))
    await window.moveSoftKeyboard(isWanted)
    // The page hears of it with its next frame, and puts its bars in order once it is idle. Browsers may never say so.
    await new Promise(requestAnimationFrame)
    await new Promise((resolve) => requestIdleCallback(resolve, { timeout: 500 }))
    if (started === timer) window.softKeyboard = isWanted ? 'shown' : 'hidden'
  }
  // Phones do it a moment later: while the focus goes from field to field, it stays.
  const moveSoon = () => {
    window.softKeyboard = 'moving'
    clearTimeout(timer)
    timer = setTimeout(() => move(timer), 250)
  }
  document.addEventListener('focusin', moveSoon, true)
  document.addEventListener('focusout', moveSoon, true)
  // That of the page before has to go.
  moveSoon()
}

/** From now on a soft keyboard comes and goes with the focus, and the window gets lower by it. */
export const addSoftKeyboard = async (page: Page): Promise<void> => {
  const full = page.viewportSize()
  if (!full) throw new Error('A window without a size of its own can’t get lower')
  await page.exposeFunction('moveSoftKeyboard', (isWanted: boolean) =>
    page.setViewportSize({ ...full, height: full.height - (isWanted ? keyboardHeight : 0) }),
  )
  await page.addInitScript(watchFocus)
  await page.evaluate(watchFocus)
}
