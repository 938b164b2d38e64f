import { createSignal } from '../portal/createSignal'

/** The browser's own bars take less than this when they slide in. */
const lowestKeyboard = 120

const isTextField = (element: Element | null) =>
  element instanceof HTMLTextAreaElement ||
  (element instanceof HTMLInputElement &&
    !['checkbox', 'radio', 'button', 'range', 'file'].includes(element.type)) ||
  (element instanceof HTMLElement && element.isContentEditable)

/** A page isn't told of the keyboard: it shows where a text field has the focus and the window lost height. */
function watchKeyboard() {
  const height = createSignal(0)
  const visibleHeight = () => window.visualViewport?.height ?? window.innerHeight
  let width = window.innerWidth
  let fullHeight = visibleHeight()

  const update = (event: Event) => {
    const isTyping = isTextField(document.activeElement)
    // Between two fields nothing has the focus, and the keyboard stays.
    const isResized = event.type === 'resize'
    if ((isResized && !isTyping) || width !== window.innerWidth) fullHeight = visibleHeight()
    width = window.innerWidth
    const lost = fullHeight - visibleHeight()
    height.set(isTyping && lost >= lowestKeyboard ? lost : 0)
  }
  const target = window.visualViewport ?? window
  target.addEventListener('resize', update)
  document.addEventListener('focusin', update)
  document.addEventListener('focusout', update)
  return height
}

let watched: ReturnType<typeof watchKeyboard> | undefined

/** The height that the soft keyboard takes, 0 while it is hidden. */
export const softKeyboardHeight = () => (watched ??= watchKeyboard())
