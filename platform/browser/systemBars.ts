import type { SystemBars } from '../ports/systemBars'

/** The browser chooses the marks by itself, so that they stand out from the colour. */
export const createSystemBars = (): SystemBars => ({
  setStyle: ({ background }) => {
    for (const meta of document.querySelectorAll('meta[name="theme-color"]')) {
      meta.removeAttribute('media')
      meta.setAttribute('content', background)
    }
  },
})
