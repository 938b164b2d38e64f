/** What a site opens in the whole window is meant to take its own place, and that is a frame here. */
const isWholeWindow = (target: string | null | undefined) => /^_(top|parent)$/i.test(target ?? '')

export function stayInFrame(): void {
  const lead = (element: Element, attribute: 'target' | 'formtarget', usual?: string | null) => {
    if (isWholeWindow(element.getAttribute(attribute) || usual)) element.setAttribute(attribute, '_self')
  }
  const readUsual = () => document.querySelector('base[target]')?.getAttribute('target')
  window.addEventListener(
    'click',
    (event) => {
      for (const element of event.composedPath()) {
        if (element instanceof HTMLAnchorElement) lead(element, 'target', readUsual())
      }
    },
    true,
  )
  window.addEventListener(
    'submit',
    ({ target, submitter }) => {
      if (submitter) lead(submitter, 'formtarget')
      if (target instanceof HTMLFormElement) lead(target, 'target', readUsual())
    },
    true,
  )
}
